// Fingers become slots, and slots become events for the soft keys.
#include "effects/effects.h"
#include "engine/services.h"
#include "input/devices.h"
#include "input/soft_keys.h"

#include <algorithm>
#include <cmath>

namespace {

using engine::Touch;
using engine::TouchPhase;

// no_reference stands for a distance not measured yet, so real distances are expected to stay
// below it.
constexpr int finger_max = 3, no_reference = 9999;
enum TouchKind { touch_down, touch_move, touch_up };

// The picture may have fewer pixels than the window that it fills. Its y runs down, that of touches up.
engine::Vec2 painted_pixel(const engine::Renderer& renderer, const Touch& touch)
{
    // A 960 pixel picture in a 1,920 pixel window gives 0.5, so with a height of 540 a touch at
    // 200, 100 lands on 100, 490. A width of 0 leaves the scale at 1 and avoids the division.
    const float scale = renderer.window_width > 0 ? float(renderer.width) / float(renderer.window_width) : 1;
    return {touch.x * scale, float(renderer.height) - touch.y * scale};
}

// An x of -1 marks a free slot, which is why onTouchEventSub writes it when a finger goes up.
bool is_down(const gameSystem& game, int slot) { return game.old_mv_x[slot] != -1; }
bool has_ended(const Touch& touch) { return touch.phase == TouchPhase::ended || touch.phase == TouchPhase::cancelled; }

Pos2Int clamped(const gameSystem& game, int x, int y)
{
    return {std::clamp(x, 0, game.disp_width), std::clamp(y, 0, game.disp_height)};
}

void set_touch_pos(gameSystem& game, int slot, int x, int y)
{
    const Pos2Int at = clamped(game, x, y);
    game.touch_pos_x[slot] = at.x;
    game.touch_pos_y[slot] = at.y;
}

// Fingers keep their slot by staying near it: moving ones within 80 units, others within 52.
int getPointerId(const gameSystem& game, int x, int y, int ofs, int ofs_add)
{
    // The point 0, 0 counts as no touch and gets no slot.
    if (x == 0 && y == 0) return -1;
    int free_slot = -1, nearest = -1, nearest_distance = no_reference;
    for (int slot = 0; slot < finger_max; ++slot) {
        if (!is_down(game, slot)) {
            if (free_slot < 0) free_slot = slot;
            continue;
        }
        const int dx = std::abs(game.old_mv_x[slot] - x), dy = std::abs(game.old_mv_y[slot] - y);
        // The first slot in reach is taken, not the nearest. The distance only matters when no
        // slot is in reach.
        if (dx <= ofs + ofs_add && dy <= ofs + ofs_add) return slot;
        if (dx + dy < nearest_distance) {
            nearest = slot;
            nearest_distance = dx + dy;
        }
    }
    // An ofs of 0 means a moving finger, which must already have a slot and so gets the nearest
    // one. Others may open a free slot. With nothing to choose from, the result is -1.
    return ofs != 0 && free_slot >= 0 ? free_slot : nearest;
}

int slot_of(const gameSystem& game, const Touch& touch, int x, int y)
{
    const bool moved = touch.phase == TouchPhase::moved;
    const int ofs = moved ? 0 : 26, ofs_add = moved ? 80 : 26;
    // With the option on, nearness alone decides. Otherwise the finger's own number is its slot,
    // and nearness only serves numbers out of range, first with the normal reach and then with
    // twice that, 104 in place of 52. Slot 2 is the last resort.
    if (game.sys_save[option.touch_by_nearness] != 0) return getPointerId(game, x, y, ofs, ofs_add);
    if (touch.finger >= 0 && touch.finger < finger_max) return touch.finger;
    for (int wider = 1; wider <= 2; ++wider)
        if (const int slot = getPointerId(game, x, y, ofs * wider, ofs_add * wider); slot >= 0) return slot;
    return 2;
}

void onTouchEventSub(gameSystem& game, int slot, int x, int y, TouchKind kind)
{
    const bool still = std::abs(game.old_mv_x[slot] - x) <= 2 && std::abs(game.old_mv_y[slot] - y) <= 2;
    // The old place stays as it was, so a slow drift adds up until it passes 2 units and is then
    // reported.
    if (kind == touch_move && still) return;
    game.sys_touch_on_buff[game.sys_touch_on_cnt] = {kind, x, y};
    game.sys_touch_on_cnt = (game.sys_touch_on_cnt + 1) % static_cast<int>(game.sys_touch_on_buff.size());
    game.old_mv_x[slot] = kind == touch_up ? -1 : x;
    game.old_mv_y[slot] = kind == touch_up ? -1 : y;
}

void mark_tap(gameSystem& game, int x, int y)
{
    if (game.sys_save[option.touch_particle] != 0) make_touch_particle(game, x, y);
}

// Also presses what began unseen.
void press(gameSystem& game, const std::vector<Touch>& touches, int n, int i)
{
    // After key_old_posi_work_init the count is -1, so it is raised to 0 before fingers are added.
    game.sys_key_old_cnt = std::max(game.sys_key_old_cnt, 0L);
    // Goes through all fingers and not just i, so the first call presses them all and a later one
    // in the same step finds their slots taken.
    for (int j = 0; j < n; ++j) {
        const int slot = game.key_newidx[j];
        if (slot < 0 || is_down(game, slot) || has_ended(touches[j])) continue;
        onTouchEventSub(game, slot, game.key_newx[j], game.key_newy[j], touch_down);
        ++game.sys_key_old_cnt;
    }
    if (i >= 2) return;
    const int slot = game.key_newidx[i], x = game.key_newx[i], y = game.key_newy[i];
    mark_tap(game, game.key_newx[n - 1], game.key_newy[n - 1]);
    set_touch_pos(game, slot, x, y);
    // A resting finger refreshes the current position only; the first one belongs to the start of
    // the touch.
    if (touches[i].phase != TouchPhase::began) return;
    const Pos2Int at = clamped(game, x, y);
    game.first_touch_pos_x[slot] = at.x;
    game.first_touch_pos_y[slot] = at.y;
}

void lift(gameSystem& game, int n, int i)
{
    const int own = game.key_newidx[i];
    // The release is reported at the slot's last known place, not at the point where the finger
    // ended.
    const auto up = [&](int slot) { onTouchEventSub(game, slot, game.old_mv_x[slot], game.old_mv_y[slot], touch_up); };
    // Fewer counted presses than fingers means that the count cannot be relied on, so only the
    // finger's own slot goes up.
    if (game.sys_key_old_cnt < n) {
        if (is_down(game, own)) up(own);
        game.sys_key_old_cnt = n;
    } else {
        const auto held = [&](int slot) {
            for (int j = 0; j < n; ++j)
                if (j != i && game.key_newidx[j] == slot) return true;
            return false;
        };
        int lifted = 0;
        // Frees the slots that no other finger claims, including any left over from earlier. With
        // two fingers and the first ending, slot 1 is still held, slot 0 goes up and the count
        // becomes 2 - 1 = 1.
        for (int slot = 0; slot < finger_max; ++slot) {
            if (!is_down(game, slot) || held(slot)) continue;
            up(slot);
            ++lifted;
        }
        game.sys_key_old_cnt = n - lifted;
    }
    const Pos2Int at = clamped(game, game.key_newx[i], game.key_newy[i]);
    game.last_touch_pos_x[own] = at.x;
    game.last_touch_pos_y[own] = at.y;
}

// Called for each finger with a slot, whatever its phase. If finger i did not move itself, the
// others are still followed when their place changed.
void move(gameSystem& game, const std::vector<Touch>& touches, int n, int i)
{
    const bool moved = touches[i].phase == TouchPhase::moved;
    for (int j = 0; j < n; ++j) {
        const int slot = game.key_newidx[j], x = game.key_newx[j], y = game.key_newy[j];
        if (slot < 0 || !is_down(game, slot) || (j == i && !moved)) continue;
        if (!moved && x == game.old_mv_x[slot] && y == game.old_mv_y[slot]) continue;
        onTouchEventSub(game, slot, x, y, touch_move);
        // Only the first two fingers leave marks and positions, though the third still sends its
        // events.
        if (j >= 2) continue;
        mark_tap(game, x, y);
        set_touch_pos(game, slot, x, y);
    }
}

// A finger that left while the game was away was never seen to leave: it lets go outside every key.
void release_lost(gameSystem& game)
{
    // The point lies far from the keys, so the soft keys let go of a held key without reporting it
    // as up, and nothing is triggered.
    constexpr int outside = -no_reference;
    for (int slot = 0; slot < finger_max; ++slot)
        if (is_down(game, slot)) onTouchEventSub(game, slot, outside, outside, touch_up);
    game.sys_key_old_cnt = 0;
}

// pinch_flg is 0 without a pinch, 1 while the distance is steady, 2 when it shrinks and 3 when it
// grows. Distances are in touch units, not in those of the game's view.
void pinch(gameSystem& game, const std::vector<Touch>& touches)
{
    if (touches.size() < 2) {
        if (game.pinch_flg != 0) touch_pos_clr(game);
        game.pinch_flg = 0;
        game.pinch_old_dist = no_reference;
        return;
    }
    game.pinch_dist = std::hypot(touches[0].x - touches[1].x, touches[0].y - touches[1].y);
    if (game.pinch_old_dist == no_reference) game.pinch_old_dist = game.pinch_dist;
    const float change = game.pinch_dist - game.pinch_old_dist;
    if (game.pinch_flg != 0) {
        game.pinch_flg = change > 3 ? 3 : change < -3 ? 2 : 1;
        // During a pinch each step is compared with the one before. Until it starts, the reference
        // stays put, so small changes add up: from 200, a distance of 240 does nothing, 260 starts
        // the pinch, and 265 then gives 3.
        game.pinch_old_dist = game.pinch_dist;
    } else if (std::abs(change) > 50) {
        game.pinch_flg = 1;
        game.pinch_old_dist = game.pinch_dist;
        // Clearing the positions keeps the fingers of a starting pinch from being read as touches
        // as well.
        touch_pos_clr(game);
    }
}

}

// -1 means that there was no such touch. onTouchEvent clears the positions first, so they describe
// one step only.
void touch_pos_clr(gameSystem& game)
{
    for (auto* positions : {&game.touch_pos_x, &game.touch_pos_y, &game.first_touch_pos_x, &game.first_touch_pos_y,
                            &game.last_touch_pos_x, &game.last_touch_pos_y})
        positions->fill(-1);
}

void key_old_posi_work_init(gameSystem& game)
{
    game.old_mv_x.fill(-1);
    game.old_mv_y.fill(-1);
    game.sys_key_old_cnt = -1;
}

// Turns the touches of a step into queued events, which sys_touch_ctrl later hands to the soft
// keys. Of the back key, the menu key and the other key events, one branch runs per step.
void onTouchEvent(gameSystem& game)
{
    const engine::Input& input = game.engine->input;
    touch_pos_clr(game);
    if (input.went_down(engine::Key::escape))
        onKeyEventBack(game, 0);
    else if (input.went_down(engine::Key::menu))
        onKeyEventMenu(game);
    else
        icade_key_event_chk(game);

    const std::vector<Touch>& touches = input.touches();
    if (touches.empty()) release_lost(game);
    const int n = std::min(static_cast<int>(touches.size()), finger_max);
    // All slots and places must be known before the second loop, because press, lift and move look
    // at the other fingers too.
    for (int i = 0; i < n; ++i) {
        const engine::Vec2 at = painted_pixel(*game.engine->renderer, touches[i]);
        // Takes off the margin of the view and then its scale: a pixel at 100 with view_x = 20 and
        // a scale of 2 becomes 40.
        game.key_newx[i] = static_cast<int>((at.x - game.view_x) / game.view_scale);
        game.key_newy[i] = static_cast<int>((at.y - game.view_y) / game.view_scale);
        game.key_newidx[i] = slot_of(game, touches[i], game.key_newx[i], game.key_newy[i]);
    }
    for (int i = 0; i < n; ++i) {
        if (game.key_newidx[i] < 0) continue;
        if (has_ended(touches[i]))
            lift(game, n, i);
        else if (touches[i].phase != TouchPhase::moved)
            press(game, touches, n, i);
        // Also runs after a lift or a press. A slot that has just gone up is free by then and is
        // skipped.
        move(game, touches, n, i);
    }
    pinch(game, touches);
}

void sys_touch_ctrl(gameSystem& game)
{
    for (int i = 0; i < game.sys_touch_on_cnt; ++i) {
        const TouchEvent& event = game.sys_touch_on_buff[i];
        if (event.kind == touch_down)
            sys_key_button_on(game, event.x, event.y);
        else if (event.kind == touch_move)
            sys_key_button_move(game, event.x, event.y);
        else
            sys_key_button_off(game, event.x, event.y);
    }
    game.sys_touch_on_cnt = 0;
    // The guard comes last, when the pad's direction reflects the events above.
    stuck_pad_guard(game);
}

// Mode 0 turns the check off. The states are cleared either way, so a first tap from before does
// not count.
void double_touch_init(gameSystem& game, int mode)
{
    game.double_touch_chk_flg = mode != 0;
    game.double_touch_stat = {};
    game.double_touch_chk_time = {};
}

void double_touch_ctrl(gameSystem& game)
{
    if (!game.double_touch_chk_flg) return;
    // A finished double tap, state 2, lasts for one step and is cleared before new touches are
    // looked at.
    for (ubyte& state : game.double_touch_stat)
        if (state == 2) state = 0;
    const double now = game.engine->clock->seconds();
    const auto seen = [&](int finger, bool pressed) {
        if (finger < 0 || finger >= finger_max) return;
        ubyte& state = game.double_touch_stat[finger];
        double& since = game.double_touch_chk_time[finger];
        // From 0.3 seconds on, the earlier tap is too old and the time starts anew. Presses at 1.0
        // and 1.2 make a double tap; presses at 1.0 and 1.5 leave state 1, counted from 1.5.
        if (state == 1 && now - since >= 0.3) {
            since = now;
        } else if (pressed) {
            state = state == 1 ? 2 : 1;
            since = state == 2 ? 0 : now;
        }
    };
    const std::vector<Touch>& touches = game.engine->input.touches();
    for (const Touch& touch : touches) seen(touch.finger, touch.phase == TouchPhase::began);
    if (touches.empty() && Input_GetButtonDown(game, pad_y)) seen(0, true); // it turns no pages
}

bool double_touch_chk(const gameSystem& game, int finger)
{
    if (!game.double_touch_chk_flg) return false;
    // A number outside the three slots, such as -1, asks whether any finger has tapped twice.
    if (finger >= 0 && finger < finger_max) return game.double_touch_stat[finger] == 2;
    return std::ranges::count(game.double_touch_stat, 2) > 0;
}
