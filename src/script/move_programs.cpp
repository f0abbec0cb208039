// "%m5(R3,S6)+(D2,W30)": points that a figure or the view comes to one after the other, each with what it does there.
#include "core/table.h"
#include "field/field.h"
#include "field/view.h"
#include "figures/figures.h"
#include "party/party.h"
#include "script/cast.h"
#include "script/text_codes.h"
#include "script/texts.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace {

// 4096 stands for one whole in the fixed-point heights. The value none marks a setting that the
// point does not give, where 0 would be a real value.
constexpr int one = 4096, none = -1;
// Reading stops at this many points, and the closing point after joining somebody is added only if
// there is still room.
constexpr std::size_t most_points = 25;
// Numbers below these are figures or the view. From 210 to 248 they are fighters, and from 249 to
// 254 members of the event party, 249 being the first.
enum Target {
    fighters = 210,
    event_party = 249,
    caller = 255,
    event_leader_and_player = 256,
};
// A facing is 0 to 3. 127 stands in place of one, and turns_slowly is a bit added to one.
enum Facing { by_the_way = 127, turns_slowly = 0x10 };

// What one pair of parentheses asks for. Only position, speed and height pass from one point to
// the next; the rest goes back to these defaults, so a wait or a hop has to be written again where
// it is wanted.
struct Point {
    int x, y, speed, height;
    int wait = 0, facing = by_the_way, jump = 0, turns = 0;
    unsigned flags_on = 0, flags_off = 0;
    int hops = 0, hop_wait = 0, hop_turn = 0, hop_frames = 0, pull = 0, angle = 0, angle_count = 0;
    int offset_x = 0, offset_y = 0, alpha = none, alpha_time = 0;
    int blend = none, blend_count = 0, blend_time = 0;
    int rise = 0, rise_speed = 1, scale_time = 0;
    float scale_w = 1, scale_h = 1;
    int shakes = 0, shake_wait = 0, shake_image = 0, pattern = none, pattern_speed = 1;
    std::array<int, 7> effect{};
    std::array<int, 2> sound{99, 0}, flag{none, 0}, word{none, 0}, command{};
};

int pixels(const ReadNumber& n) { return in_units(n, cell_size); }
int fixed(const ReadNumber& n) { return in_units(n, one); }

struct Command {
    std::u16string_view name;
    void (*set)(Point&, const ReadNumber&);
};
using N = const ReadNumber&;
// A value of 1 switches the bit on, any other switches it off. A point without the command puts
// the bit in neither word.
template <unsigned Bit> void switch_flag(Point& p, N n) { (n.value == 1 ? p.flags_on : p.flags_off) |= Bit; }
// Two numbers in one: 1203 means 3 hops with a wait of 12.
void hop(Point& p, N n)
{
    p.hops = n.value % 100;
    p.hop_wait = n.value / 100;
}
// Unlike P, this also switches the figure's hopping flag, and 0 ends it without touching the
// counts.
void hop_on(Point& p, N n)
{
    if (n.value == 0) {
        p.flags_off |= figure_hops;
    } else {
        p.flags_on |= figure_hops;
        hop(p, n);
    }
}
void tremble(Point& p, N n)
{
    switch_flag<figure_trembles>(p, n);
    if (n.value == 1) p.pull = 1;
}
// The last digit is the direction and the rest the count: 32 turns 3 times by figure_spins. A
// direction that is not switched on is switched off, so 30 clears both.
void turn(Point& p, N n)
{
    p.turns = n.value / 10;
    const int way = n.value % 10;
    if (way == 1) p.flags_on |= figure_spins_back;
    if (way == 2) p.flags_on |= figure_spins;
    p.flags_off |= (figure_spins_back | figure_spins) & ~p.flags_on;
}
// One function for the eight commands that differ only in the angle they store.
template <int Angle> void rotate(Point& p, N n)
{
    p.angle = Angle;
    p.angle_count = n.value;
}
// 999 is no speed but a jump of kind 2. The speed from the point before is kept, so the next point
// can still use it.
void set_speed(Point& p, N n)
{
    constexpr int at_once = 999;
    if (n.value == at_once)
        p.jump = 2;
    else
        p.speed = n.value;
}

// Longer names stand before shorter ones that they begin with.
constexpr Command commands[]{
    {u"AAN", [](Point& p, N n) { p.blend = std::clamp(n.value, 0, 100); }},
    {u"AAC", [](Point& p, N n) { p.blend_count = std::max(n.value, 0); }},
    {u"AAS", [](Point& p, N n) { p.blend_time = std::max(n.value, 0); }},
    {u"AL", [](Point& p, N n) { p.alpha = std::clamp(n.value, 0, 100); }},
    {u"AS", [](Point& p, N n) { p.alpha_time = std::max(n.value, 0); }},
    {u"HIG", [](Point& p, N n) { p.height = n.value; }},
    {u"PTS", [](Point& p, N n) { p.pattern_speed = n.value; }},
    {u"PT", [](Point& p, N n) { p.pattern = n.value; }},
    {u"PR", [](Point& p, N n) { p.pull = n.value; }},
    {u"pr", tremble},
    {u"P", hop},
    {u"p", hop_on},
    {u"GMU", rotate<4>},
    {u"GMR", rotate<5>},
    {u"GMD", rotate<6>},
    {u"GML", rotate<7>},
    {u"GU", rotate<0>},
    {u"GR", rotate<1>},
    {u"GD", rotate<2>},
    {u"GL", rotate<3>},
    {u"zs", [](Point& p, N n) { p.rise_speed = fixed(n); }},
    {u"za", [](Point& p, N n) { p.rise = fixed(n); }},
    {u"R", [](Point& p, N n) { p.x += pixels(n); }},
    {u"L", [](Point& p, N n) { p.x -= pixels(n); }},
    {u"U", [](Point& p, N n) { p.y -= pixels(n); }},
    {u"D", [](Point& p, N n) { p.y += pixels(n); }},
    {u"S", set_speed},
    {u"W", [](Point& p, N n) { p.wait = n.value; }},
    {u"C", switch_flag<figure_hidden>},
    {u"Q", switch_flag<figure_slides>},
    {u"T", switch_flag<figure_blinks>},
    {u"H", switch_flag<figure_without_shadow>},
    {u"r", turn},
    {u"K", [](Point& p, N n) { p.hop_turn = n.value; }},
    {u"k", [](Point& p, N n) { p.hop_frames = n.value; }},
    {u"O", [](Point& p, N n) { p.offset_x = n.value; }},
    {u"o", [](Point& p, N n) { p.offset_y = n.value; }},
};

// Picks the axis with the greater distance: dx -40 and dy 10 give left. On a tie, standing on the
// same spot included, the caller's choice decides. y grows downwards.
int larger_way(int dx, int dy, int otherwise)
{
    if (std::abs(dx) == std::abs(dy)) return otherwise;
    return std::abs(dx) > std::abs(dy) ? (dx > 0 ? way::right : way::left) : (dy > 0 ? way::down : way::up);
}

// Finds the figure of the k-th member in two steps: the order table names a place, and the looks
// table gives the figure at that place. 99 in the order means its own place, so member 2 then
// takes place 2.
int event_member(const gameSystem& game, int k)
{
    constexpr int follows_order = 99;
    const int place = game.scr_hensu[word.event_leader + k];
    return row_or(game.scr_hensu, word.event_looks + (place == follows_order ? k : place));
}

// Turns the text of one program into the movement tables of a slot. read collects the points while
// a cursor runs over the text, and store writes them out, so read has to come first. The text is
// only viewed, so the code it came from must outlive the object.
class Program {
public:
    Program(gameSystem& game, const TextCode& code) : game(game), text(code.list), target(code.digit(0, 3))
    {
        // A member is resolved to a figure at once, so the code below deals with plain figures:
        // 251 becomes member 2.
        if (target >= event_party && target < caller) target = event_member(game, target - event_party);
        if (target == caller) target = game.wk_scr_gosub_chr;
        // The program is read once, from where the leader stands, and then stored for two movers.
        with_player = target == event_leader_and_player;
        if (with_player) target = event_member(game, 0);
    }

    void read()
    {
        for (bool more = true; more && points.size() < most_points;) {
            points.push_back(next_point());
            read_point(points.back());
            // The cursor can lie beyond the end after a cut-off command, and substr throws there,
            // hence the limit.
            more = text.substr(std::min<std::size_t>(at, text.size())).starts_with(u"+(");
            if (more) at += 2;
        }
        // Whoever joins somebody gets one more point, a jump to 0, 0 without the cursor moving, so
        // the figure leaves the spot where it met the other.
        if (joins_somebody && points.size() < most_points) {
            Point gone = next_point();
            gone.x = gone.y = 0;
            gone.jump = 1;
            points.push_back(gone);
        }
        // A plus sign that no parenthesis follows is the ending, as in "+E". It takes two
        // characters, so a lone plus means nothing.
        const auto ending = text.substr(std::min<std::size_t>(at, text.size()));
        if (ending.size() > 1 && ending[0] == u'+') how_it_ends = ending[1];
    }

    void store()
    {
        // A program that sets offsets is done once it has been read, since offsets() wrote them
        // straight into the game.
        if (sets_offsets || is_fighter()) return; // scripts rest while the party fights
        // The offsets are read here, after the program was read.
        store_for(target + game.wk_scr_ofs_chr);
        if (with_player) store_for(game.wk_scr_ofs_chr);
    }

private:
    bool is_figure() const { return target >= 0 && target < figures; }
    bool is_fighter() const { return target >= fighters && target < event_party; }
    bool is_view() const { return target >= view_goes && target <= view_returns; }

    // The point that a new one starts from: the last one read, or for the first the place where
    // the target is now. This is what lets "R3" count from the previous point.
    Point next_point()
    {
        if (!points.empty()) {
            const Point& last = points.back();
            return {.x = last.x, .y = last.y, .speed = last.speed, .height = last.height};
        }
        // The speed is the figure's basic one, not the one it happens to have at the moment.
        if (is_figure())
            return {.x = game.gchr_x[target],
                    .y = game.gchr_y[target],
                    .speed = game.gchr_bas_spd[target],
                    .height = game.gchr_height[target][0]};
        if (!is_view()) return {.x = 0, .y = 0, .speed = 8, .height = 0};
        constexpr int as_it_scrolls = 9999;
        int x = game.scr_now_x, y = game.scr_now_y;
        // A view that was moved before goes on from the position kept for it, unless 9999 says
        // that none is kept. A returning view starts from the present scroll.
        if (target != view_returns && game.scrViewX != as_it_scrolls) {
            x = game.scrViewX;
            y = game.scrViewY;
        }
        return {.x = x, .y = y, .speed = step_size(game), .height = 0};
    }

    bool starts(std::u16string_view name) const { return text.substr(at).starts_with(name); }
    // Reads up to a comma or parenthesis and steps past it. Which of the two it was stays in
    // last_end, where read_point and the longer commands look for the end of the point. Without an
    // ending the cursor goes to the end of the text.
    ReadNumber number()
    {
        const ReadNumber read = str_num_get(text, at, u",)", 0);
        at = read.end ? read.next : static_cast<int>(text.size());
        last_end = read.end;
        return read;
    }
    // For commands without a number, or with text left over. Running out of text counts as a
    // closing parenthesis, so the point ends there.
    void skip_to_end()
    {
        while (at < static_cast<int>(text.size()) && text[at] != u',' && text[at] != u')') ++at;
        last_end = at < static_cast<int>(text.size()) ? text[at++] : u')';
    }

    // Reads commands until one of them ends with a closing parenthesis or the text runs out.
    void read_point(Point& point)
    {
        last_end = 0;
        while (at < static_cast<int>(text.size()) && last_end != u')') read_command(point);
        // A figure whose basic speed is 0 still has to reach another place, so it gets a speed of
        // its own for that.
        if (is_figure() && point.speed == 0 && (point.x != game.gchr_x[target] || point.y != game.gchr_y[target]))
            point.speed = 12;
    }

    // The special forms come before the table because they share letters with it: "PC" would
    // otherwise be read as the hop "P", "KO" as "K", and a lone "R" as a step of zero. Each of
    // them leaves the cursor alone when it declines.
    void read_command(Point& point)
    {
        if (turns_only(point) || goes_to_somebody(point) || places(point) || fades_or_scales(point) || tells(point))
            return;
        for (const Command& command : commands)
            if (starts(command.name)) {
                at += static_cast<int>(command.name.size());
                return command.set(point, number());
            }
        // An unknown command is skipped with its number. Moving by at least one character keeps
        // read_point from standing still.
        ++at;
        number();
    }

    // A letter without a number only turns the figure, while "R3" goes on to the table as a step.
    // The place in RULD is the facing, so R is 0 and D is 3.
    bool turns_only(Point& point)
    {
        constexpr std::u16string_view ways = u"RULD";
        const auto way = ways.find(text[at]);
        const char16_t next = static_cast<std::size_t>(at + 1) < text.size() ? text[at + 1] : u')';
        if (way == ways.npos || (next != u',' && next != u')')) return false;
        point.facing = static_cast<int>(way);
        ++at;
        skip_to_end();
        return true;
    }

    // The offsets are taken off here because write adds them to each position; without this the
    // figure would stand beside its goal.
    void stand_with(Point& point, int character)
    {
        const int other = std::clamp(character, 0, figures - 1);
        point.x = game.gchr_x[other] - game.wk_scr_ofs_x;
        point.y = game.gchr_y[other] - game.wk_scr_ofs_y;
    }

    // Positions of others, and ways towards them.
    bool goes_to_somebody(Point& point)
    {
        const int player = game.plyIdx;
        // These only note that somebody is joined and leave the point as it is. They are tested
        // first because "PC" and "PD" would match them too.
        if (starts(u"PCN") || starts(u"PDN")) {
            joins_somebody = true;
        } else if (starts(u"PC") || starts(u"PD")) {
            // The position before is kept so that the facing can follow the way walked. Without
            // any distance a figure keeps the facing it has.
            const int x = point.x, y = point.y;
            stand_with(point, starts(u"PC") ? player : event_member(game, 0));
            point.facing = larger_way(point.x - x, point.y - y, is_figure() ? game.gchr_muki[target] : int{way::down});
            joins_somebody = true;
        } else if (starts(u"PO")) {
            // Takes over the place and facing of the player by a jump, without walking there.
            stand_with(point, player);
            point.facing = game.gchr_muki[player];
            point.jump = 1;
        } else if (starts(u"MC")) {
            // Returns at once, because number() has already moved past the end of this command.
            return measures_by(point);
        } else {
            return false;
        }
        skip_to_end();
        return true;
    }

    // Takes a coordinate or a facing from another figure, as in "MCX=12". X takes only x, Y only
    // y, and other letters except M take both. Without an equals sign it declines before moving
    // the cursor.
    bool measures_by(Point& point)
    {
        const auto equals = text.find(u'=', at);
        if (equals == text.npos) return false;
        const char16_t what = text[at + 2];
        at = static_cast<int>(equals) + 1;
        const int other = std::clamp(number().value, 0, figures - 1);
        const int x = game.gchr_x[other], y = game.gchr_y[other];
        if (what == u'M') {
            // Adding 2 turns a facing around: 1 becomes 3. It is used when both distances are
            // equal, so that the two then look at each other.
            const int opposite = (game.gchr_muki[other] + 2) & 3;
            point.facing = larger_way(x - point.x, y - point.y, opposite) | turns_slowly;
            return true;
        }
        if (what != u'Y') point.x = x;
        if (what != u'X') point.y = y;
        return true;
    }

    // Commands that set a place outright. "BU" has to be tested before "B", which would read it as
    // an offset.
    bool places(Point& point)
    {
        if (starts(u"J")) {
            point.jump = 1;
            return skip_to_end(), true;
        }
        if (starts(u"F")) { // where a warp led the player
            point.x = game.scr_hensu[word.arrival_x] - game.wk_scr_ofs_x;
            point.y = game.scr_hensu[word.arrival_y] - game.wk_scr_ofs_y;
            // Only the low byte of the variable holds the facing.
            point.facing = game.scr_hensu[word.arrival_facing] & 0xFF;
            point.jump = 1;
            return skip_to_end(), true;
        }
        if (starts(u"V")) return leaves_screen(point), true;
        if (starts(u"X") || starts(u"Y")) return coordinate(point), true;
        if (starts(u"BU") || starts(u"KO")) return shakes_head(point), true;
        if (starts(u"B") || starts(u"b") || starts(u"c")) return offsets(), true;
        return false;
    }

    // Puts the point outside the visible part of the map, "VU2" one cell and two more above its
    // upper edge. Only the axis of the letter changes. If the letter is missing, up is taken.
    void leaves_screen(Point& point)
    {
        const char16_t way = static_cast<std::size_t>(at + 1) < text.size() ? text[at + 1] : u'U';
        at += 2;
        const int far = pixels(number());
        if (way == u'U') point.y = game.scr_y - cell_size - far;
        if (way == u'D') point.y = game.scr_y + game.v2_scr_put_dot_size_y[0] + far;
        if (way == u'L') point.x = game.scr_x - cell_size - far;
        if (way == u'R') point.x = game.scr_x + game.v2_scr_put_dot_size_x[0] + far;
    }

    // Sets one axis to a number of cells, or to where the player, the leader or the event is when
    // the number is 255, 256 or 257.
    void coordinate(Point& point)
    {
        enum { of_player = 255, of_leader = 256, of_event = 257 };
        const bool across = text[at++] == u'X';
        int& value = across ? point.x : point.y;
        const ReadNumber n = number();
        const auto of = [&](int c) { return across ? game.gchr_x[c] : game.gchr_y[c]; };
        const int player = game.plyIdx;
        if (n.value == of_player) {
            // Works out both axes at once, whichever letter was read.
            if (target == view_returns) return centre_player(point);
            value = of(player) - (across ? game.wk_scr_ofs_x : game.wk_scr_ofs_y);
            // Figure 0 is put on the cell's edge, so it does not stop between two cells.
            if (target == 0) value = value / cell_size * cell_size;
            // Forgets the kept position, so the next program for the view starts from the scroll
            // itself.
            if (across && is_view()) game.scrViewX = 9999;
        } else if (n.value == of_leader) {
            const int leader = std::clamp(event_member(game, 0), 0, figures - 1);
            value = of(leader);
            point.facing = game.gchr_muki[leader];
        } else if (n.value == of_event) {
            const int event = std::clamp(game.eve_chr_num, 0, figures - 1);
            const int size = across ? game.gchr_atr_size_x[event] : game.gchr_atr_size_y[event];
            // Goes to the middle cell of the event's area, rounding down: from cell 4 and three
            // cells wide it is cell 5. Whether the player is already on that axis is kept for
            // facing_of.
            value = (of(event) / cell_size + size / cell_size / 2) * cell_size;
            (across ? middle_x : middle_y) = value == of(player);
        } else {
            value = pixels(n);
        }
    }

    void centre_player(Point& point)
    {
        // After the first of "X255,Y255" has moved the point, the second finds it changed and
        // leaves it.
        if (point.x != game.scr_now_x) return;
        const Pos2Int centred = GetPlayerScrollPointerViewMove(game, {game.scr_now_x, game.scr_now_y});
        point.x = centred.x;
        point.y = centred.y;
    }

    void shakes_head(Point& point)
    {
        const int image = starts(u"BU") ? 98 : 100;
        at += 2;
        const int count = number().value;
        // The number has been read by now, so the cursor is right even when nothing is shaken.
        if (in_disguise(game)) return;
        // Two are added to the count in the text: "BU3" stores 5.
        point.shakes = count + 2;
        point.shake_wait = 10;
        point.shake_image = image;
    }

    // Shifts of x, y and of the figure's number for programs that are read later. They go into the
    // game at once, and the note at the end keeps store from making a mover out of this program.
    void offsets()
    {
        const char16_t what = text[at++];
        const ReadNumber n = number();
        if (what == u'B') game.wk_scr_ofs_x = pixels(n);
        if (what == u'b') game.wk_scr_ofs_y = pixels(n);
        if (what == u'c') game.wk_scr_ofs_chr = n.value;
        sets_offsets = true;
    }

    bool fades_or_scales(Point& point)
    {
        if (starts(u"f")) {
            constexpr int usual_time = 12;
            at += 2;
            // Read without moving the cursor and with none as the default, so that a missing
            // number differs from an alpha of 0. The next call then moves past it.
            const ReadNumber alpha = str_num_get(text, at, u",)", none);
            number();
            int time = usual_time;
            // After the comma there may be a time or another command, and only a digit tells them
            // apart. Without one the usual time stays.
            if (last_end == u',' && at < static_cast<int>(text.size()) && text[at] >= u'0' && text[at] <= u'9')
                time = number().value;
            if (alpha.value == none) return true;
            point.wait = -1;
            point.alpha = alpha.value;
            point.alpha_time = time;
            return true;
        }
        if (!starts(u"Z")) return false;
        ++at;
        std::array<int, 3> value{100, 100, 1}; // "Z150h80t30"
        // Each number has its own ending letter. The first one that comes back without its ending
        // stops the loop and leaves the remaining defaults: full size and a time of 1.
        for (int i = 0; i < 3; ++i) {
            const ReadNumber n = str_num_get(text, at, i == 0 ? u"h" : i == 1 ? u"t" : u",)", value[i]);
            if (!n.end) break;
            value[i] = n.value;
            at = n.next;
            last_end = n.end;
        }
        if (last_end != u',' && last_end != u')') skip_to_end();
        // Percent become factors: 150 gives 1.5 and 80 gives 0.8.
        point.scale_w = static_cast<float>(value[0]) / 100;
        point.scale_h = static_cast<float>(value[1]) / 100;
        point.scale_time = std::max(value[2], 1);
        return true;
    }

    // What happens besides: "*U(410)", "*F(410,3)", "*H(301,5)", "*E(13,20,0,0,0)", "*V10", "*M125".
    bool tells(Point& point)
    {
        // Needs the letter and at least one character after it, so the reads below stay inside the
        // text.
        if (!starts(u"*") || static_cast<std::size_t>(at + 2) >= text.size()) return false;
        constexpr int vibrates = 86;
        const char16_t what = text[at + 1];
        at += 2;
        if (what == u'V' || what == u'M') {
            const int value = number().value;
            // "*V10" stores the pair 86 and 10, while "*M125" splits its number into sound 1 and
            // 25.
            if (what == u'V')
                point.command = {vibrates, value};
            else
                point.sound = {value / 100, value % 100};
            return true;
        }
        ++at; // the parenthesis
        // Numbers that are not written stay 0.
        std::array<int, 5> value{};
        for (int i = 0; i < 5; ++i) {
            value[i] = number().value;
            if (last_end != u',') break;
        }
        // U and D are short forms of F: "*U(410)" sets flag 410 to 1, and D sets it to 0.
        if (what == u'D' || what == u'U') point.flag = {value[0], what == u'U'};
        if (what == u'F') point.flag = {value[0], value[1]};
        if (what == u'H') point.word = {value[0], value[1]};
        if (what == u'E') set_effect(point, value);
        // The inner parenthesis is now in last_end and would end the whole point. Skipping to the
        // next comma or parenthesis puts the real ending there.
        skip_to_end();
        return true;
    }

    // The first five entries are the numbers as written. Entries 5 and 6 carry the bits above the
    // lowest eight of large ones: for a colour of 0x123456 they are 0x1234 and 0x12, for an iris
    // the upper parts of its third and fourth numbers.
    static void set_effect(Point& point, const std::array<int, 5>& value)
    {
        enum { iris_open = 11, iris_close = 12, colour = 17 };
        std::copy(value.begin(), value.end(), point.effect.begin());
        const int kind = value[0];
        const bool iris = kind == iris_open || kind == iris_close;
        if (kind == colour || iris) point.effect[5] = (iris ? value[2] : value[3]) >> 8;
        if (kind == colour || iris) point.effect[6] = value[3] >> (iris ? 8 : 16);
    }

    // Matters only for programs that went to an event's middle. If the player is on both axes
    // already, there is no way to walk, so the event's facing is taken; otherwise the way decides.
    // This holds for each point of the program.
    int facing_of(const Point& point) const
    {
        if (!middle_x && !middle_y) return point.facing;
        const bool both = middle_x.value_or(false) && middle_y.value_or(false);
        return both ? game.gchr_muki[std::clamp(game.eve_chr_num, 0, figures - 1)] : int{by_the_way};
    }

    // Claims a slot for one mover and fills it. A negative slot means that none was to be had, and
    // the program is dropped for this mover.
    void store_for(int mover)
    {
        const int slot = move_chr_make_idx_get(game, mover);
        if (slot < 0) return;
        // The endings: E leads on to an event with this mover, A and E both set the act bit, L
        // repeats the program, S lets the figure stroll.
        if (how_it_ends == u'E') game.move_aft_eve = mover;
        if (how_it_ends == u'A' || how_it_ends == u'E') game.move_act_flg |= 1;
        if (how_it_ends == u'L') game.move_lop_chr = mover;
        const bool strolls = how_it_ends == u'S'; // again and again, and nobody waits for it
        game.move_lop_flg[slot] = strolls ? mover_strolls : how_it_ends == u'L';
        // Takes the stroller out of the count of movers.
        if (strolls) --game.move_chr_cnt;
        game.move_wait_time[slot] = game.move_pos_idx[slot] = 0;
        game.move_pos_cnt[slot] = static_cast<int>(points.size());
        if (mover >= view_goes && mover <= view_returns) {
            game.scr_flg[flag.view_stays] = 1;
            // A first point that jumps is where the view begins; otherwise it sets out from the
            // present scroll.
            game.view_now_x = game.view_object_x = points.front().jump ? points.front().x : game.scr_now_x;
            game.view_now_y = game.view_object_y = points.front().jump ? points.front().y : game.scr_now_y;
        } else if (mover < figures) {
            // Keeps the speed the figure has before the program changes it.
            game.move_chr_spd_mem[slot] = game.gchr_spd[mover];
        }
        for (std::size_t i = 0; i < points.size(); ++i) {
            write(slot, static_cast<int>(i), points[i]);
            if (mover < figures && (game.gchr_x[mover] != points[i].x || game.gchr_y[mover] != points[i].y))
                game.scr_move_set = 2;
        }
    }

    // Copies one point into column i of the slot's row in each table. Offsets are added here and
    // nowhere else, so the readers above work without them.
    void write(int slot, int i, const Point& p)
    {
        const auto put = [&](auto& table, auto value) {
            // The tables differ in their element types, so each value is cast to the type of the
            // one it goes into.
            table[slot][i] = static_cast<std::remove_reference_t<decltype(table[slot][i])>>(value);
        };
        put(game.move_pos_x, p.x + game.wk_scr_ofs_x);
        put(game.move_pos_y, p.y + game.wk_scr_ofs_y);
        put(game.move_spd, p.speed);
        put(game.move_wait, p.wait);
        put(game.move_muki, facing_of(p));
        put(game.move_jmp, p.jump);
        put(game.move_flg_set, p.flags_on);
        put(game.move_flg_clr, p.flags_off);
        put(game.move_muki_cnt, p.turns);
        put(game.move_pyon_cnt, p.hops);
        put(game.move_pyon_wait, p.hop_wait);
        put(game.move_pyon_rot, p.hop_turn);
        put(game.move_pyon_rot_frame, p.hop_frames);
        put(game.move_pru_cnt, p.pull);
        put(game.move_ang, p.angle);
        put(game.move_ang_cnt, p.angle_count);
        put(game.move_alpha, p.alpha);
        put(game.move_alpha_time, p.alpha_time);
        put(game.move_draw_ofx, p.offset_x);
        put(game.move_draw_ofy, p.offset_y);
        put(game.move_blend_add, p.blend);
        put(game.move_blend_add_cnt, p.blend_count);
        put(game.move_blend_add_time, p.blend_time);
        put(game.move_pos_z, p.rise);
        put(game.move_zspd, p.rise_speed);
        put(game.move_scaleW, p.scale_w);
        put(game.move_scaleH, p.scale_h);
        put(game.move_scale_time, p.scale_time);
        put(game.move_height, p.height);
        put(game.move_kubifuri_cnt, p.shakes);
        put(game.move_kubifuri_wait, p.shake_wait);
        put(game.move_kubifuri_img, p.shake_image);
        put(game.move_ptn_num, p.pattern);
        put(game.move_ptn_spd, p.pattern_speed);
        const auto copy = [](auto& to, const auto& from) {
            // The length comes from the point's array, so the table's entry must hold at least as
            // many.
            for (std::size_t k = 0; k < from.size(); ++k)
                to[k] = static_cast<std::remove_reference_t<decltype(to[k])>>(from[k]);
        };
        copy(game.move_efe_para[slot][i], p.effect);
        copy(game.move_snd_para[slot][i], p.sound);
        // Flags, variables and commands have one more index in their tables, and a point fills
        // only the first entry.
        copy(game.move_fset_para[slot][i][0], p.flag);
        copy(game.move_hset_para[slot][i][0], p.word);
        copy(game.move_cmd_para[slot][i][0], p.command);
    }

    gameSystem& game;
    std::u16string_view text;
    // The cursor may pass the end of the text, so it is checked before text is read through it.
    int target, at = 0;
    // The character that ended the last number or skip. Zero means that none was found.
    char16_t last_end = 0, how_it_ends = 0;
    bool with_player = false, joins_somebody = false, sets_offsets = false;
    std::optional<bool> middle_x, middle_y; // of an event: does the player stand there
    std::vector<Point> points;
};

}

void move_program(GameActor& actor, const TextCode& code)
{
    // Later readings only keep the offsets, which the first one has set already.
    if (!code.first) return;
    // The constructor settles who moves. read may still change the offsets, and store uses them as
    // they are afterwards.
    Program program(actor.game, code);
    program.read();
    program.store();
}
