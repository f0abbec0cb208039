// The three portraits beside a message: who stands where, with which face, and who speaks.
#include "data/portraits.h"
#include "core/table.h"
#include "data/characters.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/messages.h"

#include <algorithm>

namespace {

// all_places is the number of places and also, as pos in bup_set, the request to clear all three.
enum { middle, left, right, all_places };
constexpr int unknown = -1, nobody = 30, dog = 2;
constexpr int first_picture_file = 17; // of whole pictures and guests; it follows the main characters' sheets

// The dog's expressions fill a picture of their own. It stays while he is shown.
void free_expressions(gameSystem& game)
{
    // Looks at bupImg, so a change of portrait has to be entered there before this is called.
    if (std::ranges::find(game.bupImg, dog) == game.bupImg.end()) image_delete(game, image_slot::expressions);
}
void load(gameSystem& game, SystemPictureId id, int slot)
{
    const SystemPicture& picture = row(system_pictures, id);
    image_ptn_set_name_png(game, picture.set, slot, picture.first_pattern, picture.number);
}
// Main characters count from 1 and have pictures of their own. Guests get their file from their
// number but their patterns from the slot, so the same guest uses other patterns at another place.
void load_portrait(gameSystem& game, int portrait, int slot)
{
    if (is_guest(portrait))
        return image_ptn_set_name_png(game, "set1", slot, row(guest_patterns, slot - image_slot::portrait),
                                      portrait + first_picture_file);
    load(game, static_cast<SystemPictureId>(bup00_ptn + portrait - 1), slot);
    if (portrait == dog) load(game, bup10_ptn, image_slot::expressions);
}

void load_picture(gameSystem& game, int picture)
{
    game.bup_read_idx = static_cast<short>(picture + first_picture_file);
    // Whole pictures always go into the first portrait slot, whatever place was asked for; bup_set
    // measures the texture there.
    image_ptn_set_name_png(game, "set1", image_slot::portrait, -1, game.bup_read_idx);
}

void bup_clr(gameSystem& game, int place)
{
    game.bupNum[place] = 0;
    game.bupChr[place] = nobody;
    game.bupOldNum[place] = game.bupImg[place] = 0;
    if (game.bup_active_pos == place) game.bup_active_pos = -1;
    // A first pattern of 0 means an empty place. Once all are empty, the request to draw portraits
    // is withdrawn.
    if (std::ranges::all_of(game.bupNum, [](short first) { return first == 0; })) game.cptDrw &= ~ask_portraits;
}

void show(gameSystem& game, int portrait, int place, int first_pattern)
{
    if (game.bupImg[place] == portrait) return;
    // Guests at one place share their patterns, so an equal first pattern doesn't prove that the
    // right image is loaded; for them it is loaded again.
    const bool other = game.bupNum[place] != first_pattern || is_guest(portrait);
    // Has to be entered before free_expressions runs, which would otherwise still find a dog that
    // is just being replaced, or miss one that is arriving.
    game.bupImg[place] = static_cast<sbyte>(portrait);
    if (!is_portrait(portrait)) return load_picture(game, portrait);
    if (!other) return;
    image_delete(game, place + image_slot::portrait);
    free_expressions(game);
    game.bup_read_idx = static_cast<short>(portrait - 1);
    load_portrait(game, portrait, place + image_slot::portrait);
}

}

// Resets the records only; no image is deleted here.
void bup_init(gameSystem& game)
{
    game.bupNum = {};
    game.bupImg = game.bupOldNum = {};
    game.bupChr.fill(nobody);
    for (int place = middle; place < all_places; ++place) clear_face(game, place);
    game.bup_active_pos = -1;
}

void clear_face(gameSystem& game, int place)
{
    // 0 stands for no part: msg_bup_draw lays eyes and mouth over the portrait from 1 on.
    game.face_type[place] = game.mouth_type[place] = game.tere_type[place] = 0;
}

// A num of 0 or less clears pos, or all places if pos is 3. Otherwise num is a main character, a
// guest or a whole picture, and pos must be one of the three places.
void bup_set(gameSystem& game, int num, int pos)
{
    game.map_rewrite_flg = 1;
    if (num <= 0) {
        for (int place = middle; place < all_places; ++place)
            if (pos == all_places || pos == place) bup_clr(game, place);
        return;
    }
    if (pos < middle || pos >= all_places) return;
    const int character = is_guest(num) ? guest_looks : is_portrait(num) ? num - 1 : main_portraits;
    const int first = is_guest(num) ? row(guest_patterns, pos) : row(portraits, character).first_pattern;
    // Must come before bupNum is written, because show compares the old first pattern with the new
    // one to decide whether to load.
    show(game, num, pos, first);
    game.bupNum[pos] = static_cast<short>(first);
    game.bupChr[pos] = static_cast<short>(character);
    game.bupOldNum[pos] = static_cast<sbyte>(num);
    // A whole picture has no speaker, so no place is active then.
    game.bup_active_pos = static_cast<short>(is_portrait(num) ? pos : -1);
    if (is_portrait(num)) {
        // Centred on the column of its place and standing on y 640: a portrait 300 wide around 480
        // starts at x 330, and one 500 high at y 140.
        game.bupPosX[pos] = static_cast<short>(row(bup_pos_tbl, pos) - get_ptn_width(game, first) / 2);
        game.bupPosY[pos] = static_cast<short>(640 - get_ptn_height(game, first));
    } else {
        const int texture = game.shared_data.all_img[image_slot::portrait];
        game.bupPosX[pos] = static_cast<short>(480 - tex_getWidth(game, texture) / 2);
        game.bupPosY[pos] = 0;
    }
    game.cptDrw |= ask_portraits;
    game.m_IsBupKeep = true;
}

void msg_bup_draw(gameSystem& game, int x, int y, int character, int portrait, int face, int mouth, int blush,
                  int rgb_alpha)
{
    const bool mirrored = game.shared_data.sprite_hanten_flg != 0;
    const int width = get_ptn_width(game, portrait);
    const auto draw = [&](int pattern, int part_x, int part_y) {
        // In a mirrored portrait a part keeps its distance from the opposite edge: in a width of
        // 300, a part 60 wide at 40 moves to 200.
        if (mirrored) part_x = width - part_x - get_ptn_width(game, pattern);
        draw_ptn_sub2(game, pattern, x + part_x, y + part_y, 100, 100, 0, 100, rgb_alpha);
    };
    const auto expression = [&](int from, int number) { return portrait + row_or(face_ptn_ofs_tbl, from + number, 0); };
    // The portrait goes first, since eyes, blush and mouth are laid over it.
    draw_ptn_sub2(game, portrait, x, y, 100, 100, 0, 100, rgb_alpha);
    const Portrait places = row_or(portraits, character);
    if (face >= 1) draw(expression(0, face - 1), places.eyes_x, places.eyes_y);
    if (blush != 0) draw(portrait + blush_pattern, places.eyes_x, places.eyes_y);
    if (mouth >= 1) draw(expression(first_mouth, mouth - 1), places.mouth_x, places.mouth_y);
}

// Which side a character takes: the one where it was seen last. Newcomers begin on the right.

namespace {

// Gives a reference, so callers also write through it. Numbers beyond the table share its last
// entry.
int& remembered(gameSystem& game, int portrait)
{
    return game.charBusupPosion[std::clamp(portrait, 0, static_cast<int>(game.charBusupPosion.size()) - 1)];
}

// A side is open to a portrait that was there last, or if no portrait remembers it.
bool may_take(gameSystem& game, int portrait, int place) // isUseCharBustupPosition
{
    return remembered(game, portrait) == place ||
           std::ranges::find(game.charBusupPosion, place) == game.charBusupPosion.end();
}

// Notes the side and sets updateBustupPosion to the opposite one. The first side taken after a
// clear also becomes the default, with its opposite in firstBustupPosion. The middle leaves these
// three alone.
int take(gameSystem& game, int portrait, int place) // setUpdateBustupPosition
{
    remembered(game, portrait) = place;
    if (place != left && place != right) return place;
    const int other_side = place == left ? right : left;
    game.updateBustupPosion = other_side;
    if (game.firstBustupPosion == unknown) {
        game.firstBustupPosion = other_side;
        game.defBustupPosion = place;
    }
    return place;
}

// Comes into play when both sides are occupied. A remembered side wins; otherwise the newcomer
// gets the side that was taken first: after right, firstBustupPosion is left, and the answer is
// right.
int side_of_newcomer(gameSystem& game, int portrait) // getUpdateBustupPosition
{
    if (const int place = remembered(game, portrait); place != unknown) return place;
    const bool first = game.updateBustupPosion < 1;
    return take(game, portrait, first ? game.defBustupPosion : game.firstBustupPosion == right ? left : right);
}

// A portrait already shown keeps its side. Without make this is only a question, and unknown means
// not shown; with make a side is chosen and may be noted, an empty one before an occupied one.
int getBustupPosition(gameSystem& game, int portrait, bool make)
{
    int empty = unknown, allowed = unknown;
    for (const int place : {right, left}) {
        if (game.bupImg[place] == portrait) return place;
        if (game.bupImg[place] != 0) continue;
        if (empty == unknown) empty = place;
        if (allowed == unknown && may_take(game, portrait, place)) allowed = place;
    }
    if (!make) return unknown;
    // The remembered side goes first, even if the empty side found above is the other one.
    if (allowed != unknown)
        return remembered(game, portrait) != unknown ? remembered(game, portrait) : take(game, portrait, allowed);
    return empty != unknown ? take(game, portrait, empty) : side_of_newcomer(game, portrait);
}

}

void clearUpdateBustupPosition(gameSystem& game)
{
    game.charBusupPosion.fill(unknown);
    game.defBustupPosion = right;
    game.updateBustupPosion = game.firstBustupPosion = unknown;
}

PortraitPlace changeBustupPosition(gameSystem& game, std::u16string_view text, int at)
{
    const auto digit = [&](int i) {
        const std::size_t k = at + i;
        // Missing characters and anything but digits read as 0, so "x1" asks for portrait 10.
        return k < text.size() && text[k] >= u'0' && text[k] <= u'9' ? text[k] - u'0' : 0;
    };
    const int portrait = digit(1) * 10 + digit(2);
    const char16_t place = static_cast<std::size_t>(at) < text.size() ? text[at] : u'0';
    if (place >= u'0' && place <= u'9') {
        // "300" also forgets which side everybody had.
        if (place == u'3' && portrait == 0 && game.updateBustupPosion != unknown) clearUpdateBustupPosition(game);
        return {place - u'0', portrait};
    }
    // w sends a portrait away: its place comes back with portrait 0, the number for which bup_set
    // clears, and its side is forgotten. If it isn't shown, the place is unknown.
    if (place == u'w') {
        const int shown = getBustupPosition(game, portrait, false);
        if (shown != unknown) remembered(game, portrait) = unknown;
        return {shown, shown != unknown ? 0 : portrait};
    }
    constexpr std::array<int, 3> blushes{0, 4, 7}; // x, y, z
    if (place < u'x' || place > u'z') return {unknown, portrait};
    // The sum carries both side and blush: y with a portrait on the right gives 2 + 4 = 6.
    return {getBustupPosition(game, portrait, true) + row(blushes, place - u'x'), portrait};
}

// Speakers can have a portrait of their own, which their name brings along.

namespace {

// Entries fill up from the front, so the first unknown name ends the search. It is the free entry
// if or_free is set; a full list gives unknown.
int entry_of(const gameSystem& game, int name, bool or_free)
{
    for (unsigned i = 0; i < game.def_face_name.size(); ++i) {
        if (game.def_face_name[i] == name) return static_cast<int>(i);
        if (game.def_face_name[i] == unknown) return or_free ? static_cast<int>(i) : unknown;
    }
    return unknown;
}

}

void req_name_bust_up(gameSystem& game, int name, int portrait, int place, const Face& face)
{
    const int i = name == unknown ? unknown : entry_of(game, name, true);
    // A name keeps the portrait it was first given. Asking again with the same portrait renews
    // place and face, with another one it changes nothing.
    if (i == unknown || (game.def_face_name[i] == name && game.def_face_chr[i] != portrait)) return;
    game.def_face_name[i] = name;
    game.def_face_chr[i] = portrait;
    // Values below 0 are stored as 0, here the middle, so set_name_bust_up can use the place as an
    // index after checking only the upper end.
    game.def_face_posi[i] = std::max(place, 0);
    game.def_face_type[i] = std::max(face.eyes, 0);
    game.def_face_mouth[i] = std::max(face.mouth, 0);
    game.def_face_tere[i] = std::max(face.blush, 0);
    game.def_face_sub_type[i] = std::max(face.eyes_kind, 0);
    game.def_face_mouth_sub_type[i] = std::max(face.mouth_kind, 0);
}

void set_name_bust_up(gameSystem& game, int name)
{
    const int i = name == unknown ? unknown : entry_of(game, name, false);
    if (i == unknown) return;
    const int place = game.def_face_posi[i];
    if (place < all_places) {
        game.face_type[place] = static_cast<sbyte>(game.def_face_type[i]);
        game.mouth_type[place] = static_cast<sbyte>(game.def_face_mouth[i]);
        game.tere_type[place] = static_cast<sbyte>(game.def_face_tere[i]);
    }
    bup_set(game, game.def_face_chr[i], place);
}

// Clearing the names is enough, since entry_of stops at the first unknown one and the other
// columns are reached through it.
void init_name_bust_up(gameSystem& game) { game.def_face_name.fill(unknown); }

void HoseiBupNameEnN(gameSystem& game)
{
    // Looks at the lines up to and including scr_msg_line, ten at most; hence the + 1 for the open
    // end.
    const bool ends_effect =
        std::any_of(game.scr_msg.begin(), game.scr_msg.begin() + std::min(game.scr_msg_line, 9) + 1,
                    [](const std::u16string& line) { return line.find(u"*E(") != line.npos; });
    if (game.m_IsBupKeep && !ends_effect)
        game.bup_not_clr = true;
    else
        game.name_win_cod = speaker_again;
}

void name_bup_init(gameSystem& game, int character)
{
    if (character < 0 || character > 3) return;
    // Portraits count from 1 and characters from 0, while bup_read_idx keeps the number from 0, as
    // in show.
    load_portrait(game, character + 1, image_slot::portrait);
    game.bup_read_idx = static_cast<short>(character);
}
