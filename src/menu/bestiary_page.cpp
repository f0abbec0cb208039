// The bestiary: all habitats with their monsters, and the chosen one as it is met.
#include "battle/battle.h"
#include "core/table.h"
#include "core/text.h"
#include "data/bestiary.h"
#include "data/elements.h"
#include "data/enemies.h"
#include "data/enemy_models.h"
#include "data/extras_texts.h"
#include "data/items.h"
#include "data/new_pieces.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "field/travel.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/world_picture.h"
#include "party/pieces.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// What the page remembers between steps. A countdown above 0 and a standing figure exclude each
// other: look_at removes the figure before it starts the countdown, and show_figure sets the
// figure when the countdown has reached 0.
struct BestiaryScreen {
    int countdown = 0;                                       // steps until the figure is loaded
    int figure = -1;                                         // the monster that stands there
    int turned = 0;                                          // steps since it does
    std::array<bool, mon_zukan_narabi_tbl2.size()> is_new{}; // by entry
};

namespace {

constexpr int rows = 8, pitch = 57, row_width = 410, search_key = 26, place_key = 27;
constexpr std::u16string_view unknown = u"？？？？？？？？";

// Made at the first call and kept afterwards, so menu_zukan_init has to clear what an earlier
// visit left in it.
BestiaryScreen& screen(gameSystem& game)
{
    if (!game.bestiary_screen) game.bestiary_screen = std::make_shared<BestiaryScreen>();
    return *game.bestiary_screen;
}

RectInt rect(gameSystem& game, const char* name)
{
    return layout_rect(game, std::string("zukanMenuLayoutData.") + name);
}

int entries(const gameSystem& game) { return game.have_item_list_max; }
int last_top(const gameSystem& game) { return entries(game) - rows; }
// The list mixes three kinds of entry: below -1 a heading, -1 a monster not yet known, from 0 a
// monster's number. A place outside the list also reads as -1, so it passes for an unknown monster
// and not for a heading.
int entry(const gameSystem& game, int at) { return row_or(game.have_item_list, at, -1); }
bool is_heading(const gameSystem& game, int at) { return entry(game, at) < -1; }

// Walks up from the entry to the nearest heading, whose value tells the area. A heading finds
// itself. The walk ends at place 0 at the latest, so the list has to begin with a heading.
int area_of(const gameSystem& game, int at)
{
    while (at > 0 && !is_heading(game, at)) --at;
    return bestiary_area(entry(game, at));
}

std::u16string_view name_of_area(const gameSystem& game, int at, std::u16string_view hidden)
{
    const int area = area_of(game, at);
    return zukan_list_kaihou_chk(game, area) ? row_or(seisoku_point_name, area) : hidden;
}

// --- Where the monster lives, on the map of the world ---

void menu_habitat_ctrl(gameSystem& game) { ++screen(game).turned; }

// Twenty straight chords of 18 degrees each stand in for the circle; each one ends where the next
// begins.
void draw_circle(gameSystem& game, Pos2Int middle, int radius)
{
    constexpr int chords = 20, width = 3;
    const auto x = static_cast<float>(middle.x), y = static_cast<float>(middle.y), far = static_cast<float>(radius);
    constexpr float turn = 2 * std::numbers::pi_v<float> / chords;
    for (int i = 0; i < chords; ++i) {
        const float from = turn * static_cast<float>(i), to = from + turn;
        drawLine(game, x + far * std::cos(from), y + far * std::sin(from), x + far * std::cos(to),
                 y + far * std::sin(to), {1, 1, 1, 1}, width, 0);
    }
}

// The ring round the habitat grows by one pixel a step from radius 0 to 30 and starts again, since
// turned is taken modulo 31. An area with no cell on the map gets no ring, but the rest of the
// page is drawn.
void menu_habitat_draw(gameSystem& game)
{
    constexpr int widest = 30;
    constexpr WorldPicture world{224, 96, 100};
    draw_raised_window(game, {0, 8, 960, 520}, window_panel);
    window_draw(game, {95, 20, 770, 50}, window_band);
    set_black_outlines(game);
    __setColor(game, white);
    game.font_size = 19;
    drawString_sub(game, u"出現場所：" + std::u16string(name_of_area(game, game.itemIdx, unknown)), 480, 34,
                   text_centred | text_outlined);
    draw_win_line(game, 67, 78, 820, 100);
    draw_world_picture(game, world, list_travel_points(game));
    const MapCell home = habitat_cell(area_of(game, game.itemIdx));
    if (home.x != off_the_map) draw_circle(game, world.at(home.x, home.y), screen(game).turned % (widest + 1));
}

void menu_habitat_ret(gameSystem& game)
{
    image_delete(game, image_slot::screen);
    kill_menu(game);
}

// An area that is not yet open is refused without a sound. The world picture is loaded before the
// menu that draws it is added.
void show_habitat(gameSystem& game)
{
    if (!zukan_list_kaihou_chk(game, area_of(game, game.itemIdx))) return;
    snd_req_sub(game, confirm_sound, 1);
    load_world_picture(game);
    add_menu(game, menu_habitat_ctrl, menu_habitat_draw, menu_habitat_ret);
}

// --- Keys ---

void remove_figure(gameSystem& game)
{
    // The image is given back only if a figure stands; during the countdown none has been loaded
    // yet.
    if (screen(game).figure >= 0) zukan_mon_img_del(game);
    screen(game).figure = -1;
    screen(game).countdown = 0;
}

// The figure comes when the cursor has come to rest: who only scrolls by loads nothing.
void look_at(gameSystem& game)
{
    constexpr int rest = 5;
    remove_figure(game);
    const int monster = entry(game, game.itemIdx);
    // Headings and unknown monsters are both negative: they get neither a figure nor a countdown.
    if (monster < 0) return;
    look_at_monster(game, monster);
    screen(game).countdown = rest;
}

// Runs once a step and brings the figure when the countdown ends. After look_at sets 5, the fifth
// call loads it. If the image can't be had, the countdown stays at 0 and the next call starts over
// through look_at, so loading is tried again until it succeeds or the cursor moves on.
void show_figure(gameSystem& game)
{
    BestiaryScreen& shown = screen(game);
    const int monster = entry(game, game.itemIdx);
    if (monster < 0 || shown.figure >= 0) return;
    // While the drag check holds, the countdown is kept at 0, so afterwards the full wait begins
    // anew.
    if (drag_button_stat_chk(game, 0)) {
        shown.countdown = 0;
        return;
    }
    if (shown.countdown == 0) return look_at(game);
    // The order matters: the image is asked for only once the countdown has reached 0.
    if (--shown.countdown > 0 || !zukan_mon_img_get(game, monster)) return;
    shown.figure = monster;
    shown.turned = 0;
}

// Headings are passed over; the first one leaves the screen only upwards.
void step_off_heading(gameSystem& game, int from)
{
    int &at = game.itemIdx, &top = game.itemIdxSta;
    if (!is_heading(game, at)) return;
    // A jump of a whole window or more is taken for going round the end. From 9 to a heading at 8
    // is up and goes on to 7; from 50 to the heading at 0 is not, and goes on to 1.
    const bool up = at < from && from - at < rows;
    at += up ? -1 : 1;
    // Going up from entry 1 meets the heading at 0 with nothing above it: the cursor returns to 1,
    // and the window moves to 0 so that the heading shows.
    if (at < 0) at = 1, top = 0;
    // Keeps the cursor inside the eight visible rows: at 20, the top may lie from 13 to 20. The
    // upper bound also stops at the last full window, and is held at 0 for a list shorter than
    // that.
    top = std::clamp(top, std::max(0, at - rows + 1), std::max(0, std::min(at, last_top(game))));
    drag_button_idx_chk(game, 0, top);
}

// Goes to the first entry below the next heading, and from the last area round to the first. The
// heading becomes the top row, except near the end of the list, where the window stops at its last
// full position.
void go_to_next_area(gameSystem& game)
{
    const int next = (area_of(game, game.itemIdx) + 1) % bestiary_areas;
    const int heading = mon_zukan_atama_tbl2[static_cast<std::size_t>(next)];
    snd_req_sub(game, confirm_sound, 1);
    game.itemIdx = heading + 1;
    game.itemIdxSta = std::min(heading, last_top(game));
    drag_button_idx_chk(game, 0, game.itemIdxSta);
}

void menu_zukan_ctrl(gameSystem& game)
{
    constexpr int bar_top = 111, bar_length = 400;
    // Taken before anything moves the cursor: step_off_heading reads the direction from it, and
    // look_at is called only when the cursor ends up elsewhere.
    const int before = game.itemIdx;
    // A held direction key wins over the search key, so the cursor isn't moved twice in one step.
    const bool moves = game.joy & DEF_KEY_MOVE;
    if (!moves && (game.joyOldOffTrg & list_key(search_key) || Input_GetButtonDown(game, pad_x))) {
        go_to_next_area(game);
    } else {
        // Entry 1 is the topmost a cursor can rest on, but the list control goes round from 0. If
        // it does not move the cursor, step_off_heading takes 0 back to 1.
        if (game.joyCnt & _KEY_DIR_UP && game.itemIdx == 1) game.itemIdx = game.itemIdxSta = 0; // goes round
        const bool chosen = drag_list_ctrl(game, bar_top, bar_length, entries(game), rows);
        step_off_heading(game, before);
        if (chosen || game.joyOldOffTrg & list_key(place_key)) return show_habitat(game);
    }
    if (game.itemIdx != before) look_at(game);
    show_figure(game);
    ++screen(game).turned;
}

// --- What is known of the monster ---

void draw_drop(gameSystem& game, int grade, int item, bool met, int y)
{
    constexpr int medal = 668, star = 761, x = 577;
    draw_ptn_sub(game, medal + grade, x, y - 4, 100, 100, 0);
    // One star more than the grade: grade 2 draws three, at x 608, 615 and 622.
    for (int i = 0; i <= grade; ++i) draw_ptn_sub(game, star, x + 31 + 7 * i, y, 60, 60, 0);
    std::u16string text = u"：" + std::u16string(!met ? unknown : item < 0 ? u"なし" : GetItemName(item));
    // Weapons with two or three stars also show the bonus they start from, taken from
    // lv_hoshou_tbl by grade.
    if (met && is_in(weapons, item) && (grade == 1 || grade == 2))
        text += u"＋" + get_str_large_numL(lv_hoshou_tbl[static_cast<std::size_t>(grade)], 0) + u"～";
    drawString_sub(game, text, x + 62, y, text_plain);
}

// Four lines of values at y 366 to 468, then three drops at 502, 536 and 570. For a heading or an
// unknown monster no facts are looked up; an empty MonsterFacts stands in and question marks are
// written instead.
void draw_facts(gameSystem& game)
{
    constexpr int x = 577, first_y = 366, step = 34, bottomless = 374;
    constexpr std::u16string_view labels[] = {u"弱点　　：", u"ＨＰ　　：", u"ＥＸＰ　：", u"ＧＯＬＤ："};
    const int monster = entry(game, game.itemIdx);
    const bool met = monster >= 0;
    const MonsterFacts facts = met ? monster_facts(game, monster) : MonsterFacts{};
    const auto number = [](long value) {
        // A value of 0 is written as dashes.
        return value == 0 ? std::u16string(u"－－－－－－－") : get_str_large_numL(static_cast<int>(value), 0);
    };
    // Matched with labels by position, so both arrays must keep the same order. One monster,
    // bottomless, shows an infinity sign in place of its HP.
    const std::u16string values[] = {met ? std::u16string(row_or(zokuNameTbl, facts.element)) + u"属性" : u"？？？",
                                     !met                    ? std::u16string(unknown)
                                     : monster == bottomless ? u"∞"
                                                             : number(facts.hp),
                                     met ? number(facts.exp) : std::u16string(unknown),
                                     met ? number(facts.gold) : std::u16string(unknown)};
    __setColor(game, brown);
    game.font_size = 15;
    for (int i = 0; i < 4; ++i)
        drawString_sub(game, std::u16string(labels[i]) + values[i], x, first_y + step * i, text_plain);
    for (int i = 0; i < 3; ++i)
        draw_drop(game, i, facts.drops[static_cast<std::size_t>(i)], met, first_y + step * (4 + i));
}

// --- The list ---

void draw_heading(gameSystem& game, int at, int x, int y)
{
    constexpr int wing = 810;
    draw_win_line(game, x, y + 39, row_width, 100);
    draw_ptn_sub(game, wing, x + 8, y + 6, 50, 50, 0);
    __setColor(game, brown);
    game.font_size = 19;
    drawString_sub(game, name_of_area(game, at, u"未発見のエリア"), x + 48, y + 13, text_plain);
}

// Draws one entry that is not a heading; the plate's layout is relative to the cell. An unknown
// monster ends early with question marks, before the tables that need a valid number are read.
void draw_monster(gameSystem& game, int at, int x, int y, bool cursor)
{
    constexpr int mark_of_new = 677, long_name = 13;
    const RectInt plate = rect(game, "name_back_win");
    const int monster = entry(game, at);
    draw_raised_window(game, {x, y, row_width, 52}, cursor ? window_lit_cell : window_cell);
    window_draw(game, {x + 16, y + 6, 40, 40}, window_inset);
    window_draw(game, {x + plate.x, y + plate.y, plate.width, plate.height}, window_inset);
    __setColor(game, cursor ? yellow : white);
    game.font_size = 17;
    if (monster < 0) {
        drawString_sub(game, u"？", x + 36, y + 16, text_centred | text_outlined);
        return drawString_sub(game, u"？？？？？？？？？？？", x + 80, y + 16, text_outlined);
    }
    draw_ptn_sub(game, row_or(emySyuzokuIconTbl_Big, monster_data(monster).race, emySyuzokuIconTbl_Big[0]), x + 19,
                 y + 9, 50, 50, 0);
    const std::u16string name = get_pname_chg(game, row_or(monster_name_tbl, monster));
    // From 13 characters on, the name is written at 15 instead of 17.
    if (name.size() >= long_name) game.font_size = 15;
    drawString_sub(game, name, x + 80, y + 16, text_outlined);
    // Marks are kept by place in the list, not by monster number.
    if (screen(game).is_new[static_cast<std::size_t>(at)])
        draw_ptn_sub(game, mark_of_new, x + 350, y + 15, 100, 100, 0);
}

void draw_list(gameSystem& game)
{
    constexpr int x = 30, top = 80, bar_step = 76;
    drag_area_set_sub(game, 0, {x, top, row_width, pitch * rows},
                      {.max = rows, .width = row_width, .height = 50, .addy = pitch});
    int y = top, first = game.itemIdxSta;
    const bool moves = drag_button_draw_ctrl(game, 0, y, first);
    setClipPush(game);
    // Clips from y 76 down to 538, between the two lines that menu_zukan_draw puts at 74 and 538,
    // so rows in motion are cut off there.
    setClip(game, x, top - 4, row_width + 4, 462);
    // While the list moves, a ninth row is drawn, because the first and last are then partly cut
    // off. No row is lit during that time.
    for (int r = 0; r < rows + moves && first + r < entries(game); ++r) {
        const int at = first + r;
        if (is_heading(game, at))
            draw_heading(game, at, x, y + pitch * r);
        else
            draw_monster(game, at, x, y + pitch * r, !moves && at == game.itemIdx);
    }
    setClipPop(game);
    // 532 is seven bar steps. With 100 entries the total is 7068; the last top, 92, gives 6992,
    // exactly one step short of it, so the bar ends flush.
    draw_item_bar_analog(game, 481, 111, 400, entries(game) * bar_step - 532, bar_step, game.itemIdxSta * bar_step);
}

void draw_window(gameSystem& game, const RectInt& at) { draw_raised_window(game, at, window_panel); }

// Draws the frames first, then facts and list, and last the picture window. That shows one of
// three things: the figure, the loading note while the countdown runs, or a large faint question
// mark.
void menu_zukan_draw(gameSystem& game)
{
    constexpr int magnifier = 831, search = 844;
    const RectInt list = rect(game, "list_win"), picture = rect(game, "img_win"), facts = rect(game, "info_win");
    const RectInt place = rect(game, "place_win");
    for (const RectInt& window : {list, picture, facts}) draw_window(game, window);
    for (const int y : {74, 538}) draw_win_line(game, 22, y, 500, 100);
    for (int i = 0; i < 5; ++i) draw_win_line(game, 570, 383 + 34 * i, 360, 100);
    for (const int y : {553, 587}) draw_win_line(game, 570, y, 300, 100);
    set_black_outlines(game);

    window_draw(game, {list.x + place.x, list.y + place.y, place.width, place.height}, window_band);
    __setColor(game, white);
    game.font_size = 19;
    const Pos2Int text = layout_point(game, "zukanMenuLayoutData.place_str_pos");
    drawString_sub(game, u"出現場所：" + std::u16string(name_of_area(game, game.itemIdx, unknown)),
                   list.x + place.x + text.x, list.y + place.y + text.y, text_outlined);
    // The same condition as in show_habitat: the pin and the touch area appear only where pressing
    // them opens the map.
    if (zukan_list_kaihou_chk(game, area_of(game, game.itemIdx))) {
        constexpr int pin = 716;
        draw_ptn_sub(game, pin, list.x + place.x + place.width - 38, list.y + place.y + 6, 50, 50, 0);
        sys_key_req(game, KEY_DIR_0 + place_key, list.x + place.x, list.y + place.y, place.width, place.height, 2);
    }
    draw_facts(game);
    draw_list(game);
    menuSoftButtonDraw(game, magnifier, search, 1, KEY_DIR_0 + search_key, 100);
    if (screen(game).countdown > 0) {
        window_draw(game, {648, 156, 200, 36}, window_band);
        __setColor(game, white);
        game.font_size = 17;
        drawString_sub(game, u"読み込み中...", 748, 164, text_centred | text_outlined);
    }
    // Twelve pixels inside the picture window on every side. The screen offsets are added here,
    // unlike in the other calls of this method.
    const RectInt inside{game.screen_ofx + picture.x + 12, game.screen_ofy + picture.y + 12, picture.width - 24,
                         picture.height - 24};
    if (screen(game).figure >= 0) return draw_looked_at(game, inside, screen(game).turned);
    if (screen(game).countdown > 0) return;
    constexpr int faint = 0xD8C394;
    __setColor(game, faint);
    game.font_size = 150;
    drawString_sub(game, u"？", picture.x + picture.width / 2, picture.y + picture.height / 2 - 75, text_centred);
    // The font size stays in game after a call, so the 150 must not be left behind for whatever is
    // drawn next.
    game.font_size = 19;
}

// Takes back what menu_zukan_init set, and removes the figure so that its image does not outlive
// the page.
void menu_zukan_ret(gameSystem& game)
{
    remove_figure(game);
    game.systemMenuDrawFlg = true;
    game.sub_cock_draw_cancel_flg = 0;
    set_top_cursor(game, game.selSys);
    kill_menu(game);
}

}

void menu_zukan_init(gameSystem& game)
{
    // Comes before any flag is changed, so when loading fails the menu stays as it was.
    if (!load_enemy_parameters(game)) return;
    game.systemMenuDrawFlg = false;
    game.sub_cock_draw_cancel_flg = 1;
    zukan_data_touroku(game);
    screen(game) = {};
    // The marks are read once, before look_at is called, and stay as they are while the page is
    // open. The list must not hold more entries than is_new has places.
    for (int i = 0; i < entries(game); ++i)
        screen(game).is_new[static_cast<std::size_t>(i)] = is_new_in_bestiary(game, entry(game, i));
    game.itemIdxSta = 0;
    // Place 0 is a heading, so the cursor starts on the entry below it.
    game.itemIdx = 1;
    drag_button_init(game, 0, row_width, pitch, entries(game), rows, 1, 0);
    add_menu(game, menu_zukan_ctrl, menu_zukan_draw, menu_zukan_ret);
    look_at(game);
}
