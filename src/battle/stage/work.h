// What only the stage knows of its figures, from one step to the next.
#pragma once

#include "battle/stage/stage.h"
#include "engine/services.h"

#include <optional>
#include <random>

struct StageWork {
    struct Figure {
        std::string pose;       // the lasting motion that is on
        engine::Vec4 colour{0}; // as its parts show it
        engine::Vec4 tint{1};   // of what ails it
        int role = -1;          // whose clothes and arms it has
        bool turned = false;
        int hp = 0; // as last shown
    };
    std::array<Figure, figure_slots> figures;
    std::minstd_rand chance;              // for what only has to look random: the rules' dice must not notice
    ObjectId sky;                         // what falls from it
    int seen_width = 0;                   // of the screen on which the battlers' places were found
    engine::Vec3 looked_at;               // the middle of the monster in the bestiary
    float looked_at_reach;                // from there to its edge, for a square window
    engine::Vec3 closer{0};               // how far the camera stands beside its place, and how much nearer it looks
    std::optional<Quality> place_quality; // of the place that stands there
    bool shadow_use_flg = true;           // the graphics device can paint real shadows
};
StageWork& stage(gameSystem& game);

bool read_figure(gameSystem& game, int slot, const std::string& name);
void drop_figure(gameSystem& game, int slot);         // before the next step
void move_figure(gameSystem& game, int from, int to); // whoever stood there leaves
void show_figure(gameSystem& game, int slot, bool shown);
void rebind_figure(gameSystem& game, int slot);                                        // back to idling
void start_anywhere(gameSystem& game, int slot);                                       // so that no two idle in step
void set_parameter(engine::Object& figure, std::string_view name, engine::Vec4 value); // of all its parts
void set_colour(gameSystem& game, int slot, engine::Vec4 colour);
void place_enemy(gameSystem& game, int battler);                       // on its cell
void resize(gameSystem& game, int battler, float x, float y, float z); // a battler that is turned stays so

// A dark spot under a bone, where no real shadows fall. Without a width it is as large as the bone says.
struct Spot {
    float x, z, width, depth;
};
void make_spot(gameSystem& game, int slot, std::string_view bone, const Spot& spot);

// The steps of a battle's picture.
void load_enemy(gameSystem& game, int battler);
void load_doll(gameSystem& game, int battler);
void set_aside(gameSystem& game, int battler);       // a doll comes in its place
void show_bone_changes(gameSystem& game, int enemy); // what BtlEmyBoneScaleChg rolled
void measure(gameSystem& game, int battler);
void run_glides(gameSystem& game);
void send_home(gameSystem& game);
void run_motions(gameSystem& game);
void follow_record(gameSystem& game, int battler); // its pace, clothes and direction
void pass_the_time(gameSystem& game);              // heroes who wait do something of their own now and then
void dress(gameSystem& game, int battler);
void look(gameSystem& game); // through the camera
void draw_place(gameSystem& game);
void draw_weather(gameSystem& game);
void end_glow(gameSystem& game); // the field shows its own
void load_place(gameSystem& game, int number);
void show_place(gameSystem& game);
