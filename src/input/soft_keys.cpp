// Touch rectangles that screens register in every step, and the fingers on them.
#include "input/soft_keys.h"

#include "core/fixed_math.h"
#include "input/key_cursor.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int last_leaving_row = 54; // the whole-table row 55 never leaves by itself
// The pad has a track of its own, so a second finger on a button does not overwrite which key the
// walking finger holds.
enum Track { pad_finger, other_finger };

bool contains(const SoftKey& key, int x, int y)
{
    return registered(key) && x >= key.x && x <= key.x + key.w && y >= key.y && y <= key.y + key.h;
}

int touch_posi_key_chk(const gameSystem& game, int x, int y)
{
    // Where rectangles overlap or share an edge, the lowest row wins, since contains counts both
    // edges as inside.
    const auto hit = std::ranges::find_if(game.sys_button_key, [&](const SoftKey& key) { return contains(key, x, y); });
    return hit == game.sys_button_key.end() ? -1 : static_cast<int>(hit - game.sys_button_key.begin());
}

Track track_of(const gameSystem& game, int x, int y)
{
    return contains(game.sys_button_key[KEY_DIR_MOVE], x, y) ? pad_finger : other_finger;
}

void release_pad(gameSystem& game) { game.shared_data.analog_key_dir_flg = 0; }

void set_pad(gameSystem& game, long direction) { game.shared_data.analog_key_dir_flg = direction; }

// Turns the finger's place around the pad's centre into a direction. A press is read from
// points[0], a move from points[2], and a release only clears the direction.
void pad_handler(gameSystem& game, const SoftKey& key, KeyEvent event)
{
    if (event == key_released) return release_pad(game);
    const Pos2Int finger = key.points[event == key_pressed ? 0 : 2];
    // Adding the cut part back gives the middle of the pad as it was asked for. With 200 units of
    // width and 40 cut off, the centre is x + 40 + (40 + 160) / 2 - 40 = x + 100.
    const int centre_x = key.registered.x + (key.cut_x + key.registered.width) / 2 - key.cut_x;
    const int centre_y = key.registered.y + (key.cut_y + key.registered.height) / 2 - key.cut_y;
    const int distance = static_cast<int>(std::hypot(finger.x - centre_x, finger.y - centre_y));
    if (distance > key.registered.width) {
        set_pad(game, 0);
        game.old_key = 0;
        game.shared_data.key_deg = -1;
    } else if (distance <= 19) { // at rest: the last direction once more
        set_pad(game, game.old_key);
        game.old_key = 0;
    } else {
        const int angle = search_deg4096(centre_x, centre_y, finger.x, finger.y);
        // Adding 303, about half of a straight sector, puts angle 0 in the middle of the right
        // one: 0 becomes 303 and 4,000 becomes 207, both below 607.
        const int turned = (angle + 303) % 4096;
        game.shared_data.key_deg = angle;
        game.old_key = pad_direction(turned);
        set_pad(game, game.old_key);
    }
}

void gauge_handler(gameSystem& game, int row, KeyEvent event)
{
    // A release leaves the last gauge position standing; free_row is what sets it back to 0.
    if (row < KEY_DIR_ANA_ALL || row > KEY_DIR_ANA_ALL4 || event == key_released) return;
    const Pos2Int at = game.sys_button_key[row].points[2];
    game.shared_data.analog_gage_x_w[row - KEY_DIR_ANA_ALL] = at.x;
    game.shared_data.analog_gage_y_w[row - KEY_DIR_ANA_ALL] = at.y;
}

// Only proc 2 and 3 have a handler. A key with another value works through the masks alone.
void handle(gameSystem& game, int row, KeyEvent event)
{
    const SoftKey& key = game.sys_button_key[row];
    if (key.proc == 2) gauge_handler(game, row, event);
    if (key.proc == 3) pad_handler(game, key, event);
}

// A finger leaves a key: lifted, or slid off it.
void let_go(gameSystem& game, int row, int track, int x, int y)
{
    SoftKey& key = game.sys_button_key[row];
    key.points[1] = key.points[2] = {x, y};
    handle(game, row, key_released);
    // The bits go into the off buffer and stay in sys_on_key_buff, so the key is still held when
    // sys_key_ctrl reads it. end_key_registration removes them afterwards.
    game.sys_off_key_buff |= mask_of(row) | game.last_sys_key_buff[track];
    game.last_sys_key_buff[track] = 0;
    key.state = key_idle;
}

// How far a point lies beside a rectangle along one axis.
int beside(int at, int from, int size) { return at < from ? from - at : std::max(at - (from + size), 0); }

void free_row(gameSystem& game, int row)
{
    SoftKey& key = game.sys_button_key[row];
    // Gauge rows also lose their stored position, so that a screen without the gauge does not read
    // an old one.
    if (row >= KEY_DIR_ANA_ALL && row <= KEY_DIR_ANA_ALL4) {
        game.shared_data.analog_gage_x_w[row - KEY_DIR_ANA_ALL] = 0;
        game.shared_data.analog_gage_y_w[row - KEY_DIR_ANA_ALL] = 0;
        game.shared_data.analog_gage_y = 0;
        key.points[2] = {-1, -1};
    }
    if (row == KEY_DIR_MOVE) release_pad(game);
    game.sys_off_key_buff |= mask_of(row);
    // Unlike a key that was let go, a freed row stops being held at once.
    game.sys_on_key_buff &= ~mask_of(row);
    key.x = key.y = key.w = key.h = -1;
    key.registered = {-1, -1, -1, -1};
    key.cut_x = key.cut_y = 0;
}

void place_row(gameSystem& game, int row, int x, int y, int w, int h)
{
    SoftKey& key = game.sys_button_key[row];
    // Cuts off what lies left of -screen_ofx or above 0. With screen_ofx = 10 and x = -30, 20
    // units go: the key starts at -10 and is 20 narrower. The cut is kept because pad_handler
    // needs the uncut centre.
    key.cut_x = std::max(-game.screen_ofx - x, 0);
    key.cut_y = std::max(-y, 0);
    key.registered = {x + key.cut_x, y + key.cut_y, w - key.cut_x, h - key.cut_y};
    key.x = key.registered.x;
    key.y = key.registered.y;
    key.w = key.registered.width;
    key.h = key.registered.height;
}

// Places or frees one row, or all of them when row is negative. Four values of -1 ask for release.
// Any request clears leaves, which is how a row survives end_key_registration.
void sys_key_req_sub(gameSystem& game, int row, int x, int y, int w, int h, int proc)
{
    const bool release = x == -1 && y == -1 && w == -1 && h == -1;
    const int first = std::max(row, 0), last = row < 0 ? KEY_DIR_MAX - 1 : row;
    for (int r = first; r <= last; ++r) {
        SoftKey& key = game.sys_button_key[r];
        const bool was_free = !registered(key);
        key.leaves = false;
        if (release)
            free_row(game, r);
        else
            place_row(game, r, row < 0 ? x : x + game.screen_ofx, y, w, h);
        // Only a row that was free starts idle. One that is registered again in the next step
        // keeps its state, so a press goes on across steps.
        if (was_free) key.state = key_idle;
        key.proc = proc;
        key.request = row;
        key.number = game.sys_key_req_num;
        key.tag = game.sys_key_req_tag;
        key.enabled = true;
    }
    // Number and tag hold for a single request, so they go back to their defaults here and do not
    // stick to the next key.
    game.sys_key_req_num = -1;
    game.sys_key_req_tag = 0;
}

void touch_ctrl_init(gameSystem& game)
{
    game.next_key_trg = game.end_off_key = 0;
    double_touch_init(game, 0);
}

void clear_buffers(gameSystem& game)
{
    game.sys_on_key_buff = game.up_sys_key_buff = 0;
    game.last_sys_key_buff = {};
    // All bits set means that no key counts as held on; a press takes its own bits out again.
    game.sys_off_key_buff = -1;
}

void free_all(gameSystem& game)
{
    clear_buffers(game);
    for (SoftKey& key : game.sys_button_key) {
        key = {.x = -1, .y = -1, .w = -1, .h = -1, .registered = {-1, -1, -1, -1}, .number = -1, .state = key_idle};
        key.points.fill({-1, -1});
    }
    game.held_row.fill(-1);
    game.sys_key_req_num = -1;
    game.sys_key_req_tag = 0;
}

}

// Straight directions cover 607 of 4,096 steps, diagonals 417.
long pad_direction(int steps)
{
    struct Sector {
        int end;
        long direction;
    };
    static constexpr Sector sectors[] = {{607, _KEY_DIR_RIGHT}, {1024, _KEY_DIR_RIGHT | _KEY_DIR_DOWN},
                                         {1631, _KEY_DIR_DOWN}, {2048, _KEY_DIR_DOWN | _KEY_DIR_LEFT},
                                         {2655, _KEY_DIR_LEFT}, {3072, _KEY_DIR_LEFT | _KEY_DIR_UP},
                                         {3679, _KEY_DIR_UP},   {4096, _KEY_DIR_UP | _KEY_DIR_RIGHT}};
    // The first sector that ends above steps is taken, so 700 passes 607 and gives right and down.
    // steps must be below 4,096, which the modulo in pad_handler ensures, or there is no sector to
    // read.
    return std::ranges::find_if(sectors, [&](const Sector& s) { return steps < s.end; })->direction;
}

// An x of -1 alone marks a free row, which is why free_row and free_all write it.
bool registered(const SoftKey& key) { return key.x != -1; }

long mask_of(int row)
{
    // Rows 1, 2, 4 and 5 are diagonals and set the bits of two straight directions. Negative rows
    // and those above 54 give 0, so a touch on them changes no mask.
    switch (row) {
    case 1: return _KEY_DIR_UP | _KEY_DIR_RIGHT;
    case 2: return _KEY_DIR_UP | _KEY_DIR_LEFT;
    case 4: return _KEY_DIR_DOWN | _KEY_DIR_RIGHT;
    case 5: return _KEY_DIR_DOWN | _KEY_DIR_LEFT;
    default: return row >= 0 && row <= 54 ? 1L << row : 0;
    }
}

// Starts a press on the key under the finger. held_row is written even when there is none, so that
// a later move on this track does not act on an old key.
void sys_key_button_on(gameSystem& game, int x, int y)
{
    if (game.shared_data.sys_key_req_wait != 0) return;
    const Track track = track_of(game, x, y);
    const int row = touch_posi_key_chk(game, x, y);
    game.held_row[track] = row;
    game.icade_btn_on_cnt = std::min(game.icade_btn_on_cnt, 2);
    game.touch_mode = 1;
    if (row < 0) return;
    SoftKey& key = game.sys_button_key[row];
    key.points[0] = {x, y};
    key.points[1] = {-1, -1};
    if (key.state == key_idle) key.points[2] = {x, y};
    handle(game, row, key_pressed);
    // Taking the bit out of the off buffer keeps a key held that is let go and pressed again
    // within one step.
    game.sys_off_key_buff &= ~mask_of(row);
    game.sys_on_key_buff |= mask_of(row);
    game.last_sys_key_buff[track] = mask_of(row);
    key.state = key_pressed;
}

// Keeps a pressed key alive while its finger stays on it and lets it go when the finger slides
// off. The track depends on where the finger is now, so one that left the pad is handled as
// other_finger.
void sys_key_button_move(gameSystem& game, int x, int y)
{
    if (game.shared_data.sys_key_req_wait != 0) return;
    const Track track = track_of(game, x, y);
    const int under = touch_posi_key_chk(game, x, y), held = game.held_row[track];
    if (under < 0 && held < 0) {
        // The finger has no known key, as when it jumped off the pad and changed track. Registered
        // keys within 319 units on both axes are let go instead, as one of them may have been its
        // own.
        for (int row = 0; row < static_cast<int>(game.sys_button_key.size()); ++row) {
            const SoftKey& key = game.sys_button_key[row];
            if (registered(key) && beside(x, key.x, key.w) <= 319 && beside(y, key.y, key.h) <= 319)
                let_go(game, row, track, x, y);
        }
    } else if (held >= 0 && held != under && held != KEY_DIR_MOVE) {
        let_go(game, held, track, x, y);
    }
    // Forgotten first and set again at the end, so the early returns leave no key held on this
    // track.
    game.held_row[track] = -1;

    const int row = held == KEY_DIR_MOVE ? held : under;
    if (row < 0 || !contains(game.sys_button_key[row], x, y)) return;
    SoftKey& key = game.sys_button_key[row];
    const bool pressed = key.state == key_pressed || key.state == key_moved;
    if (!pressed) { // a finger may slide onto the pad, but onto nothing else
        if (row == KEY_DIR_MOVE) sys_key_button_on(game, x, y);
        return;
    }
    game.sys_on_key_buff |= mask_of(row);
    game.last_sys_key_buff[track] = mask_of(row);
    key.state = key_moved;
    key.points[2] = {x, y};
    handle(game, row, key_moved);
    game.held_row[track] = row;
}

// Ends a press on the key under the finger or, if there is none, on the one that its track holds.
void sys_key_button_off(gameSystem& game, int x, int y)
{
    if (game.shared_data.sys_key_req_wait != 0) return;
    const Track track = track_of(game, x, y);
    const int under = touch_posi_key_chk(game, x, y);
    const int row = under >= 0 ? under : game.held_row[track];
    if (row >= 0) {
        let_go(game, row, track, x, y);
        game.held_row[track] = -1;
        // Only a finger lifted on a key reports it as up. One that slid off first lets go without
        // a trigger in joyTrg, so a press can be called off.
        if (under >= 0) game.up_sys_key_buff |= mask_of(row);
        return;
    }
    for (int r = 0; r < static_cast<int>(game.sys_button_key.size()); ++r) {
        const SoftKey& key = game.sys_button_key[r];
        if (!registered(key)) continue;
        const int dx = beside(x, key.x, key.w), dy = beside(y, key.y, key.h);
        if (dx > 0 && dy > 0 && dx <= 159 && dy <= 159) let_go(game, r, track, x, y);
    }
}

// A pad whose finger got lost must not walk on for ever.
void stuck_pad_guard(gameSystem& game)
{
    // Compares the pad with the last places of the three finger slots. If none lies inside while a
    // direction is set, the direction and all held bits are dropped.
    const SoftKey& pad = game.sys_button_key[KEY_DIR_MOVE];
    if (!registered(pad) || game.shared_data.analog_key_dir_flg == 0) return;
    const RectInt& area = pad.registered;
    for (int slot = 0; slot < 3; ++slot) {
        const int x = game.old_mv_x[slot], y = game.old_mv_y[slot];
        if (x != -1 && x >= area.x && x < area.x + area.width && y >= area.y && y < area.y + area.height) return;
    }
    release_pad(game);
    game.sys_on_key_buff = 0;
}

// A key that was let go still counts as held in its last step.
long sys_key_ctrl(gameSystem& game, long& up)
{
    const int down = static_cast<int>(std::ranges::count_if(game.old_mv_x, [](int x) { return x != -1; }));
    // Two steps in a row without a finger are needed, since a key lifted in this step must still
    // be reported once.
    if (down == 0 && game.down_slots_before == 0) {
        release_pad(game);
        game.sys_on_key_buff = 0;
    }
    game.down_slots_before = down;
    const long on = game.sys_on_key_buff;
    // Remembered before the off buffer is emptied, because end_key_registration needs to know
    // which bits to end.
    game.end_off_key = on & game.sys_off_key_buff;
    up = on & game.up_sys_key_buff;
    game.sys_off_key_buff = game.up_sys_key_buff = 0;
    if (game.shared_data.sys_key_req_wait <= 0) return on;
    // During the wait the caller gets -1 in place of the mask. The buffers above were emptied all
    // the same, so releases from that time do not show up later.
    --game.shared_data.sys_key_req_wait;
    return -1;
}

// Marks the rows as leaving before the screens ask for theirs. Requests take the mark away, and
// end_key_registration frees the rows that still have it, so a screen must ask for its keys again
// in each step.
void begin_key_registration(gameSystem& game)
{
    for (int row = 0; row <= last_leaving_row; ++row) game.sys_button_key[row].leaves = true;
    for (auto& area : game.drag) area.drag_reset_flg = 1;
}

void end_key_registration(gameSystem& game)
{
    for (int row = 0; row <= last_leaving_row; ++row)
        if (game.sys_button_key[row].leaves) sys_key_req_sub(game, row, -1, -1, -1, -1, 0);
    // Must come after sys_key_ctrl has read the mask, or a key let go in this step would never be
    // seen as held.
    game.sys_on_key_buff &= ~game.end_off_key;
    for (auto& area : game.drag)
        if (area.drag_set_flg && area.drag_reset_flg) forget_drag_area(area);
}

void sys_key_req(gameSystem& game, int row, int x, int y, int w, int h, int proc_prog)
{
    // Negative rows pass, as they mean the whole table.
    if (row >= KEY_DIR_MAX) return;
    // With the flag set, small keys grow to 40 around their middle: x = 100 and w = 20 become 90
    // and 40, both centred on 110. The test for w > 0 keeps the -1 of a release request intact.
    if (game.sys_key_req_hosei_flg && w > 0 && w < 40) {
        x -= (40 - w) / 2;
        w = 40;
    }
    if (game.sys_key_req_hosei_flg && h > 0 && h < 40) {
        y -= (40 - h) / 2;
        h = 40;
    }
    sys_key_req_sub(game, row, x, y, w, h, proc_prog);
}

// Must be called before the request it belongs to, which uses up both values.
void sys_key_req_num_tag(gameSystem& game, int num, int tag)
{
    game.sys_key_req_num = num;
    game.sys_key_req_tag = tag;
    if (tag == 1) game.dim_key_flg = 1;
}

// Lets go of the keys but leaves them registered. The handlers hear of the release first, so the
// pad stops, and then the buffers are emptied.
void sys_key_req_init(gameSystem& game)
{
    touch_ctrl_init(game);
    for (int row = 0; row < static_cast<int>(game.sys_button_key.size()); ++row)
        if (registered(game.sys_button_key[row])) handle(game, row, key_released);
    clear_buffers(game);
    game.shared_data.sys_key_req_wait = 0;
}

void sys_key_work_init(gameSystem& game)
{
    touch_ctrl_init(game);
    free_all(game);
    reset_key_cursor(game);
}

// Besides the keys, the remembered finger places go, so a finger that is still down counts as
// unseen and can be pressed anew by the touch code.
void key_buf_clear(gameSystem& game)
{
    release_pad(game);
    game.sys_key_old_cnt = 0;
    touch_ctrl_init(game);
    free_all(game);
    game.old_mv_x.fill(-1);
    game.old_mv_y.fill(-1);
}

void _setSoftLabel(gameSystem& game, int mode, std::u16string_view text, int code)
{
    // Any mode but 0 selects the second soft key. read_soft_labels later looks up the text stored
    // here.
    const int which = mode == 0 ? 0 : 1;
    game.soft_label[which] = text;
    game.c_menu_return[which] = static_cast<sbyte>(code);
}
