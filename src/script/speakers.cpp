// Who speaks in a text, and the faces that go with it.
#include "data/characters.h"
#include "data/portraits.h"
#include "script/text_codes.h"

namespace {

enum Place { all_places = 3, blushes = 4, blushes_more = 7 };

struct Target {
    int slot, blush;
};
Target target(int place)
{
    if (place < blushes) return {place, 0};
    return {(place - blushes) % 3, place < blushes_more ? 1 : 2};
}

bool clear_all_once(gameSystem& game)
{
    if (game.bup_all_clr_flg) return false;
    game.bup_all_clr_flg = 1;
    for (int slot = 0; slot < all_places; ++slot) clear_face(game, slot);
    return true;
}

// True when the portrait stands there already.
bool keeps_portrait(gameSystem& game, int slot, int portrait)
{
    if (game.bupOldNum[slot] != portrait || portrait == 0) return false;
    game.cptDrw |= ask_portraits | ask_portraits_mark;
    if (is_portrait(portrait)) game.bup_active_pos = static_cast<short>(slot);
    game.m_IsBupKeep = true;
    return true;
}

}

void speaker_name(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    const int name = actor.name = code.digit(0, 3);
    if (actor.only_voice || game.msg_not_clr_cnt != 0 || name == game.name_win_cod) return;
    game.name_win_cod = static_cast<short>(name);
    game.bup_active_pos = -1; // whoever speaks without a portrait leaves the others in the dark
    if (name == no_speaker) return;
    game.name_win_idx = static_cast<short>(name);
    set_name_bust_up(game, name);
}

void speaker_portrait(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    const auto [place, portrait] = changeBustupPosition(game, code.digits, 0);
    if (place < 0) return;
    if (place == all_places) {
        if (clear_all_once(game)) bup_set(game, 0, all_places);
        return;
    }
    const auto [slot, blush] = target(place);
    clear_face(game, slot);
    if (blush) game.tere_type[slot] = 1;
    if (!keeps_portrait(game, slot, portrait)) bup_set(game, portrait, slot);
}

void speaker_face(GameActor& actor, const TextCode& code)
{
    if (!code.first) return;
    gameSystem& game = actor.game;
    const auto [place, portrait] = changeBustupPosition(game, code.digits, 0);
    if (place < 0) return;
    if (place == all_places && !actor.only_voice) {
        if (clear_all_once(game)) bup_set(game, 0, all_places);
        return;
    }
    const int eyes = code.digit(3, 2), mouth = code.digit(5, 2);
    const auto [slot, blush] = target(place);
    Face face{eyes, mouth, blush, 0, 0};
    if (blush == 2) face = {eyes % 10, mouth % 10, blush, eyes / 10, mouth / 10};
    if (actor.only_voice) {
        if (place < blushes) face.blush = actor.face.blush;
        face.eyes_kind = face.mouth_kind = 0;
        req_name_bust_up(game, actor.name, place < blushes ? portrait : actor.portrait, place < blushes ? place : slot,
                         face);
        return;
    }
    game.face_type[slot] = static_cast<sbyte>(face.eyes);
    game.mouth_type[slot] = static_cast<sbyte>(face.mouth);
    game.tere_type[slot] = static_cast<sbyte>(face.blush);
    actor.face = face;
    actor.portrait = portrait;
    if (keeps_portrait(game, slot, portrait)) return;
    req_name_bust_up(game, actor.name, portrait, slot, face);
    bup_set(game, portrait, slot);
}
