// The pictures of the interface: which file goes into which image slot, and the numbers that its patterns get. The
// rectangles of the patterns belong to the drawings: the data set holds them, beside each picture.
#pragma once

#include <array>
#include <string_view>

// Slots 0 to 73 are also the numbers of their textures. The others are those of `system_pictures`.
namespace image_slot {
enum {
    main_people = 0, // sheets of figures
    villagers = 12,
    people_of_season = 17,
    things = 11,
    story_figures = 22, // loaded when the first of them is shown
    screen = 1,         // a picture that fills one screen: the map of the world, the ending
    title_view = 2,
    title_band = 3,
    logo = 9,
    logo_second_line = 20,
    logo_stars = 21,
    portrait = 4, // who speaks, three places
    expressions = 7,
    menu_left = 8, // the view behind full-screen menus
    menu_right = 16,
    lesson = 30, // also charts and the end of a lost battle
    brush_strokes = 39,
    ground = 50, // sheets of the map; their bumps lie three slots on
    overlay = 51,
    canopy = 52,
    mini_map = 60,
    wheel_hub = 66,
    wheel_arrow = 67,
};
}

struct SystemPicture {
    std::string_view set; // the file is set_NNN
    short number;         // -1 where the screen chooses it
    short slot;
    short first_pattern, patterns;
};

enum SystemPictureId {
    nsys00_ptn, // general
    sys01_ptn,  // main menu and battle
    sys02_ptn,  // forging ranks
    sys03_ptn,  // pot
    sys05_ptn,  // save point, forging, roulette
    sys06_ptn,  // buttons
    sys12_ptn,
    title_new_ptn, // logo of the download screen
    tap_start_ptn, // start prompt of the title
    kumo01_ptn,    // drifting things above the world map,
    kumo00_ptn,    // above fields,
    st_bup00_ptn,  // the party members' small busts
    st_bup01_ptn,
    st_bup02_ptn,
    st_bup03_ptn,
    st_bup_p_ptn, // party portraits
    bup00_ptn,    // big portraits: the slot is that of the left place, the others follow
    bup01_ptn,    // needs bup10_ptn, its expressions
    bup02_ptn,
    bup03_ptn,
    bup04_ptn,
    bup05_ptn,
    bup06_ptn,
    bup07_ptn,
    bup08_ptn,
    bup09_ptn,
    bup10_ptn,
    help_ptn, // by help topic
    help_second_ptn,
    w_mapt_ptn, // signs of the world map
    system_picture_count
};

extern const std::array<SystemPicture, system_picture_count> system_pictures;

// Pictures that are textures of their own, loaded as texture 74 and up: pad, buttons and arrows.
struct SystemTexture {
    std::string_view name;
    short width, height;
};
constexpr int first_system_texture = 74;
extern const std::array<SystemTexture, 13> texture_tbl;
