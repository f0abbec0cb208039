#pragma once
#include "creature.h"

// Body parts that several creatures share. All lengths in sprite pixels.

const Paint ink{"ink", Surface::Glow}, white{"white"}, rose{"rose"};

// A pair of eyes laid on a head.
void add_eyes(Creature& c, const Picture& eye, const Globe& head, float azimuth, float elevation, glm::vec2 radii,
              int layer = 1);

// The left wing, starting at the shoulder in the origin and reaching `span` to the side; joints `wing` and `wingtip`.
void add_feather_wing(Creature& c, const Paint& cover, const Paint& feathers, float span, const std::string& parent);
void add_skin_wing(Creature& c, const Paint& skin, const Paint& arm, float span, const std::string& parent);

// Tubes between neighbouring hoops, each on a joint of its own hanging on the one before: NAME1, NAME2 ...
void add_chain(Creature& c, const Paint& paint, const std::vector<Hoop>& hoops, const std::string& name,
               const std::string& parent);
// Lets the joints of a chain follow each other like a wave.
void sway_chain(Creature& c, const std::string& name, int count, glm::vec3 turn, float phase = 0, int beats = 1);

// Directions around the creature (0 = front, 90 = left) and around an upright wheel (0 = up, 90 = left).
glm::vec3 around(float degrees);
glm::vec3 upright(float degrees);

// A closed ring in the plane of two vectors, which are its radii.
void add_ring(Creature& c, const Paint& paint, glm::vec3 centre, glm::vec3 across, glm::vec3 up, float thickness,
              int corners = 12);
// A hoop around something upright, open above and below.
void add_band(Creature& c, const Paint& paint, glm::vec3 centre, glm::vec2 radii, float height);

// A rounded block, somewhere between a ball and a box.
void add_block(Creature& c, const Paint& paint, glm::vec3 centre, glm::vec3 radii, float roundness = 0.55f);

// A row of pointed teeth, hair tufts or petals: `at` gives root and tip for the part 0 to 1 of the row.
void add_spikes(Creature& c, const Paint& paint, int count, float width,
                const std::function<std::pair<glm::vec3, glm::vec3>(float)>& at);
