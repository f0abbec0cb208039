/*
 * Plays the game from a script, called a road, in which each line is a word with its arguments.
 * Player looks the word up in a table and runs the method for it, which feeds in touches, keys or
 * pad input, or writes the game state directly, and lets time pass through frames(). An empty
 * string means success; other text says what went wrong, ends the road and is passed up with file
 * and line number. Instead of a file, the lines can also come from standard input, where trouble
 * is answered and the next line is read.
 */
#include "app/road.h"

#include "app/app.h"
#include "app/walker.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "core/text.h"
#include "data/enemy_groups.h"
#include "engine/window.h"
#include "extras/extras.h"
#include "party/party.h"
#include "party/trial_party.h"
#include "save/save.h"
#include "script/script.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <utility>
#include <vector>

namespace {

// One minute of game time, as frames() advances a sixtieth of a second per step. The methods read,
// answer and turn give up after as many rounds.
constexpr int patience = 60 * 60; // steps that `until` waits

// Counts the phases around the fight too, from setup through game over to the result, so
// fight_through() doesn't stop between a lost fight and its repetition.
bool in_fight(const gameSystem& game)
{
    constexpr std::array phases{phase_battle_setup,  phase_battle_again, phase_battle_pictures, phase_battle_data,
                                phase_battle_models, phase_battle_party, phase_battle_enemies,  phase_battle_opens,
                                phase_battle,        phase_game_over,    phase_game_over_runs,  phase_after_last_blow,
                                phase_battle_result, phase_after_battle};
    return std::ranges::find(phases, game.gamPha) != phases.end();
}

// Runs one game and holds what the words of a road share. It keeps only a reference to the
// services, which have to outlive it, while the game itself belongs to it.
class Player {
public:
    Player(engine::Services& services, std::filesystem::path pictures)
        : services_(services), pictures_(std::move(pictures)), game_(start_game(services))
    {
        // Quitting only sets a flag: frames() then does nothing more, but the road goes on, so
        // that it can check "expect quit 1". The callback holds this and is valid only as long as
        // the Player lives.
        services_.device.quit = [this] { quit_ = true; };
    }

    // Empty when every line could be done; else the one that could not, and why.
    std::string follow(const std::filesystem::path& road);
    void converse();

private:
    std::string play(const std::string& line);
    std::string road(std::istringstream& in);
    std::string both(std::istringstream& in);
    std::string read(std::istringstream& in);
    std::string answer(std::istringstream& in);
    std::string wait(std::istringstream& in);
    std::string until(std::istringstream& in);
    std::string expect(std::istringstream& in);
    std::string tap(std::istringstream& in);
    std::string drag(std::istringstream& in);
    std::string key(std::istringstream& in);
    std::string hold(std::istringstream& in);
    std::string pad(std::istringstream& in);
    std::string shot(std::istringstream& in);
    std::string film(std::istringstream& in);
    std::string take_picture(const std::string& name);
    std::string set(std::istringstream& in);
    std::string give(std::istringstream& in);
    std::string away(std::istringstream& in);
    std::string chapter(std::istringstream& in);
    std::string go(std::istringstream& in);
    std::string walk(std::istringstream& in);
    std::string leave(std::istringstream& in);
    std::string talk(std::istringstream& in);
    std::string board(std::istringstream& in);
    std::string land(std::istringstream& in);
    std::string unfocus(std::istringstream& in);
    std::string save(std::istringstream& in);
    std::string window(std::istringstream& in);
    std::string fight(std::istringstream& in);
    std::string fights(std::istringstream& in);
    std::string party(std::istringstream& in);
    std::string role(std::istringstream& in);
    std::string orbs(std::istringstream& in);
    std::string turn(std::istringstream& in);

    Walker walker();
    void frames(int count);
    void fight_through();
    void read_notice();
    bool skips_scene_here();
    void touch(engine::TouchPhase phase, int x, int y);
    void touch_briefly(int x, int y);
    std::optional<long> value(std::istringstream& in) const;

    engine::Services& services_;
    // folder_ is where the road being played lies; names of further roads are looked up relative
    // to it.
    std::filesystem::path pictures_, folder_; // of the road
    std::unique_ptr<gameSystem> game_;
    bool quit_ = false;
    // Zero for film_every_ means that nothing is filmed.
    int film_every_ = 0, filmed_ = 0; // steps
    bool skips_ = false;              // every scene that may be skipped
    int skipped_ = 0;
    // What frames() does about a fight: are_won ends it with win_battle, run_by_themselves calls
    // fight_by_itself in each battle step, are_real hands it to fight_through(), and are_played
    // leaves it to the words of the road.
    enum { are_won, run_by_themselves, are_real, are_played } fights_ = are_won;
};

// The one place where game time passes, so whatever must happen in each step, such as handling
// fights and filming, belongs here. A count of 60 is one second of game time, however long it
// really takes.
void Player::frames(int count)
{
    constexpr double step = 1.0 / 60;
    for (int i = 0; i < count && !quit_; ++i) {
        if (game_->gamPha == phase_battle && fights_ == are_won) win_battle(*game_);
        if (game_->gamPha == phase_battle && fights_ == run_by_themselves) fight_by_itself(*game_);
        // The cast is unchecked: the services must have been set up with a SteppedClock. Moving it
        // by the same step as the scene keeps the two together.
        static_cast<engine::SteppedClock&>(*services_.clock).advance(step);
        services_.scene.frame(step);
        services_.input.end_frame();
        // With film_every_ 10, steps 10 and 20 give the pictures numbered 1 and 2.
        if (film_every_ > 0 && ++filmed_ % film_every_ == 0)
            take_picture("film_" + zero_fill(filmed_ / film_every_, 5) + ".png");
        // Handled after the step, once the phase shows that a fight has begun. The call returns
        // only when the fight is over or has been given up, so a single step of a road may contain
        // a whole fight.
        if (fights_ == are_real && in_fight(*game_)) fight_through();
    }
}

// Except for boots that begin a fight with every step.
void wear_best(Rules& game, int character)
{
    constexpr int body = 1, boots = 164, thrown_away = 2;
    saikyou_soubi_set(game, character);
    // Only the body slot is checked. If the automatic choice put on these boots, they are taken
    // off as thrown_away and the choice is made again without them.
    if (game.scr_hensu[word.worn[body][character]] != boots) return;
    item_soubi_sub(game, body, take_off, character, -1, 1, thrown_away);
    saikyou_soubi_set(game, character);
}

// Whoever thinks wins a fight that the party lost by itself: it strikes harder and stands longer.
void lend_strength(Rules& game)
{
    // Whoever has no hit points left is passed over, so nobody is revived. Indices below
    // btl_ply_max are the party, which is filled up to its maximum; the living enemies behind them
    // are cut to 1.
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (game.btl_chr_hp[i] > 0) game.btl_chr_hp[i] = i < game.btl_ply_max ? game.btl_chr_hp_max[i] : 1;
}

// The party fights by itself, with the best that it has; no word of the road takes notice. A lost fight is told, begun
// anew and won.
void Player::fight_through()
{
    // The limit is ten minutes of game time, and again and yes are the heights at which the two
    // questions after a defeat are touched.
    constexpr int longest = 10 * 60 * 60, again = 349, yes = 323;
    for (int character = 0; character < 4; ++character) wear_best(*game_, character);
    const int level = ChrLvAverageGet(*game_);
    // frames() is called in the loop below, and with are_real still set it would enter this method
    // again. The mode is put back after the loop.
    fights_ = run_by_themselves;
    int steps = 0, losses = 0;
    for (; in_fight(*game_) && steps < longest && !quit_; ++steps) {
        const bool asks = game_->gamPha == phase_game_over_runs && game_->q_active && game_->efe_draw_flg == 0;
        // This counts touches, not fights: a defeat that is answered first with again and then
        // with yes brings losses to 2. From the first touch on the party gets lend_strength(), and
        // above 2 the fight is simply won.
        if (asks) ++losses, touch_briefly(480, game_->q_active2 == 0 ? again : yes);
        if (game_->gamPha == phase_battle && (game_->btl_pha == btl::shows_results || losses > 2)) win_battle(*game_);
        if (game_->gamPha == phase_battle && losses > 0) lend_strength(*game_);
        frames(1);
    }
    fights_ = are_real;
    std::printf("battle %d at level %d, %d steps%s\n", game_->scr_hensu[word.battle_id], level, steps,
                losses ? ", lost at first" : "");
    if (game_->scr_hensu[word.battle_id] < random_groups) read_notice(); // after others the story goes on
}

// What a fight taught or opened is told on the map; whoever walks on stands still for it.
void Player::read_notice()
{
    constexpr int comes_within = 30;
    std::vector<engine::Key> held;
    // The keys are released so that the walker stands still, and pressed again at the end, so that
    // a hold or a walk that the fight interrupted goes on as if nothing had happened.
    for (const engine::Key key : {engine::Key::up, engine::Key::down, engine::Key::left, engine::Key::right})
        if (services_.input.held(key)) held.push_back(key);
    for (const engine::Key key : held) services_.input.key(key, false);
    frames(comes_within);
    // The stream is empty on purpose: without a number, read() goes on until nobody has talked for
    // a while.
    if (std::istringstream all; game_->scr_msg_wait != 0) read(all);
    for (const engine::Key key : held) services_.input.key(key, true);
}

// Positions on a road are those of the design area, as in the code.
void Player::touch(engine::TouchPhase phase, int x, int y)
{
    // From design area to window: shift by the side margin, scale, then add the corner of the
    // view. With a scale of 2, no margin and a view at 0, 0, the point 480, 300 becomes 960, 600.
    const float px = game_->view_x + static_cast<float>(x + game_->screen_ofx) * game_->view_scale;
    const float py = game_->view_y + static_cast<float>(y) * game_->view_scale;
    // The input counts y from the bottom edge, hence the subtraction: in a window 1280 high, 600
    // from the top is passed on as 680.
    services_.input.touch(0, phase, px, static_cast<float>(services_.renderer->height) - py);
    frames(1);
}

std::string Player::wait(std::istringstream& in)
{
    int steps = 0;
    if (!(in >> steps)) return "wait how many steps?";
    frames(steps);
    return {};
}

// "phase", "mode", "field", "word 469", "flag 59", "option 2", or a named word: gold, level ...
std::optional<long> Player::value(std::istringstream& in) const
{
    // Takes the name, and an index if the name needs one, and leaves the stream just behind them,
    // where until and expect read the wanted number. No value comes back for an unknown name or an
    // index outside its store.
    std::string name;
    in >> name;
    int index = 0;
    const auto element = [&](const auto& store) -> std::optional<long> {
        if (!(in >> index) || index < 0 || index >= static_cast<int>(store.size())) return std::nullopt;
        return store[index];
    };
    if (name == "phase") return game_->gamPha;
    if (name == "mode") return game_->gamMod;
    if (name == "state") return game_->btl_pha; // of a battle
    if (name == "command") return game_->btl_pha == btl::chooses && IsBtlCommandDraw(*game_);
    if (name == "orbs") return game_->chrActOrb;
    if (name == "hp") return element(game_->btl_chr_hp); // in a battle; the party comes first
    if (name == "cursor") return game_->selNum;
    if (name == "menu") return game_->mnuFlg;
    if (name == "dialog") return game_->dialogFlg;
    if (name == "quit") return quit_;
    if (name == "leaving") return game_->game_end_flg; // 3: the question whether to leave is open
    if (name == "pad") return game_->sys_save[option.pad_used];
    if (name == "music") return game_->shared_data.bgm_no;
    if (name == "message") return game_->scr_msg_wait;
    if (name == "x") return game_->gchr_x[game_->plyIdx];
    if (name == "y") return game_->gchr_y[game_->plyIdx];
    // Runs from 0 to 95, so a mapTim of 200 reads as 8.
    if (name == "beat") return game_->mapTim % 96; // the round of the vents
    if (name == "field") return game_->scr_hensu[word.field];
    if (name == "gold") return sint_get(game_->scr_hensu, word.gold);
    if (name == "stones") return kakin_dat_get(*game_);
    if (name == "item") return in >> index ? std::optional<long>(get_have_item_num(*game_, index, 0)) : std::nullopt;
    if (name == "word") return element(game_->scr_hensu);
    if (name == "flag") return element(game_->scr_flg);
    if (name == "option") return element(game_->sys_save);
    return std::nullopt;
}

bool Player::skips_scene_here()
{
    constexpr int offer = 9;
    // Skipping needs the mode switched on by both(), the offer showing and a message that waits
    // for a key.
    if (!skips_ || game_->sftKeyNum != offer || game_->scr_msg_wait != 1) return false;
    // Each touch takes 7 steps, so 14 have passed when this returns true; callers therefore go on
    // to their next round without a step of their own.
    for (int tap = 0; tap < 2; ++tap) touch_briefly(700, 20);
    ++skipped_;
    return true;
}

// Turns so many pages, or all until nobody has said anything for a while.
std::string Player::read(std::istringstream& in)
{
    // A number is obeyed only while scenes are not skipped, since a skipped scene no longer has
    // the pages that were counted.
    if (int pages = 0; in >> pages && !skips_) {
        for (; pages > 0; --pages) {
            std::istringstream waits_for_key("message 1");
            if (const std::string trouble = until(waits_for_key); !trouble.empty()) return trouble;
            // The page is touched only when the whole text has been put out, or when patience is
            // used up.
            for (int step = 0; step < patience && game_->scr_msg_put_cnt < game_->scr_msg_cnt_max; ++step) frames(1);
            frames(20);
            touch_briefly(480, 300);
            frames(2);
        }
        return {};
    }
    constexpr int silence = 60;
    for (int steps = 0, quiet = 0; steps < patience; ++steps) {
        if (quiet == silence || (skips_ && game_->scr_msg_wait == 2)) return {}; // at a choice nothing is skipped
        const bool talks = game_->scr_msg_wait != 0 || Scr_lock_chk(*game_);
        // Any talk or script lock starts the count again, so a short gap between two speakers
        // doesn't end the reading; 60 quiet steps in a row do.
        quiet = talks ? 0 : quiet + 1;
        if (skips_scene_here()) continue;
        if (talks && steps % 20 == 0)
            touch_briefly(480, 560);
        else
            frames(1);
    }
    return "the talk does not end";
}

// Turns pages until there is a choice, and takes the first, second ...
std::string Player::answer(std::istringstream& in)
{
    constexpr int choice = 2, opens = 30;
    int which = 0;
    if (!(in >> which) || which < 1) return "which answer?";
    for (int steps = 0; game_->scr_msg_wait != choice; ++steps) {
        if (steps == patience) return "nobody asks";
        if (skips_scene_here()) continue;
        if (steps % 20 == 0)
            touch_briefly(480, 560);
        else
            frames(1);
    }
    // Gives the choice half a second to open before the first key is pressed.
    frames(opens);
    const auto press = [&](const char* name) {
        std::istringstream word(name);
        key(word);
    };
    // The first answer takes down, up, confirm; the second down, confirm; the third down, down,
    // confirm.
    press("down"); // the first key shows the cursor
    if (which == 1) press("up");
    for (; which > 2; --which) press("down");
    press("confirm");
    // Waits for the choice to close, so that the next line of the road doesn't meet it still open.
    for (int steps = 0; game_->scr_msg_wait == choice; ++steps) {
        if (steps == patience) return "the choice stays open";
        frames(1);
    }
    return {};
}

std::string Player::until(std::istringstream& in)
{
    // The condition is read anew in every step, as value() consumes it. The position is kept here,
    // and clear() has to come before seekg() because reading up to the end of the line leaves
    // error bits set.
    const std::streampos condition = in.tellg();
    for (int step = 0; step < patience; ++step) {
        in.clear();
        in.seekg(condition);
        const auto actual = value(in);
        long wanted = 0;
        if (!actual || !(in >> wanted)) return "until which value?";
        // Tested before a step is made, so a condition that already holds costs no time.
        if (*actual == wanted) return {};
        if (skips_ && step == 600 && game_->scr_msg_wait == 0) return {}; // it waited for the rest of a scene
        frames(1);
    }
    in.clear();
    in.seekg(condition);
    return "waited a minute in vain; it is " + std::to_string(value(in).value_or(-1)) + ", phase " +
           std::to_string(game_->gamPha);
}

std::string Player::expect(std::istringstream& in)
{
    const auto actual = value(in);
    std::string word;
    const std::streampos behind = in.tellg();
    const bool above = in >> word && word == "above";
    // Without "above" the word just read was the wanted number itself, so the stream goes back to
    // read it again as one. "gold above 100" holds at 101 but not at 100, while "gold 100" needs
    // exactly 100.
    if (!above) in.clear(), in.seekg(behind);
    long wanted = 0;
    if (!actual || !(in >> wanted)) return "expect which value?";
    return (above ? *actual > wanted : *actual == wanted) ? "" : "it is " + std::to_string(*actual);
}

std::string Player::tap(std::istringstream& in)
{
    int x = 0, y = 0;
    if (!(in >> x >> y)) return "tap where?";
    touch_briefly(x, y);
    return {};
}

void Player::touch_briefly(int x, int y)
{
    // Seven steps altogether, one for each touch event plus the 3 and 2 in between, so that the
    // game sees the finger down for a while and then gone.
    touch(engine::TouchPhase::began, x, y);
    frames(3);
    touch(engine::TouchPhase::ended, x, y);
    frames(2);
}

std::string Player::drag(std::istringstream& in)
{
    // The number of steps may be left out and is then 10. From x 100 to 200 the moves go to 110,
    // 120 and so on up to 200; multiplying before dividing keeps the whole numbers from losing the
    // fraction.
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0, steps = 10;
    if (!(in >> x0 >> y0 >> x1 >> y1)) return "drag from where to where?";
    in >> steps;
    touch(engine::TouchPhase::began, x0, y0);
    for (int i = 1; i <= steps; ++i)
        touch(engine::TouchPhase::moved, x0 + (x1 - x0) * i / steps, y0 + (y1 - y0) * i / steps);
    touch(engine::TouchPhase::ended, x1, y1);
    frames(2);
    return {};
}

const std::map<std::string, engine::Key>& keys()
{
    using engine::Key;
    static const std::map<std::string, Key> names{{"back", Key::escape}, {"menu", Key::menu}, {"confirm", Key::enter},
                                                  {"up", Key::up},       {"down", Key::down}, {"left", Key::left},
                                                  {"right", Key::right}, {"a", Key::a},       {"b", Key::b},
                                                  {"x", Key::x},         {"r", Key::r},       {"l", Key::l},
                                                  {"m", Key::m}};
    return names;
}

const std::map<std::string, engine::PadButton>& pad_buttons()
{
    using engine::PadButton;
    static const std::map<std::string, PadButton> names{{"a", PadButton::a}, {"b", PadButton::b}, {"x", PadButton::x},
                                                        {"y", PadButton::y}, {"l", PadButton::l}, {"r", PadButton::r}};
    return names;
}

std::string Player::key(std::istringstream& in)
{
    std::string name;
    in >> name;
    const auto found = keys().find(name);
    if (found == keys().end()) return "no key " + name;
    // Held for 4 steps and released for 4, so that two equal keys in a row arrive as two presses.
    services_.input.key(found->second, true);
    frames(4);
    services_.input.key(found->second, false);
    frames(4);
    return {};
}

std::string Player::hold(std::istringstream& in)
{
    std::string name;
    int steps = 0;
    // An unreadable number and an unknown key both end up as end(), and share one message.
    const auto found = in >> name >> steps ? keys().find(name) : keys().end();
    if (found == keys().end()) return "hold which key for how many steps?";
    services_.input.key(found->second, true);
    frames(steps);
    services_.input.key(found->second, false);
    frames(2);
    return {};
}

std::string Player::pad(std::istringstream& in)
{
    std::string name;
    in >> name;
    // The cross is reported as an axis and not as buttons: up and right are +1, down and left -1,
    // and letting go sets the axis to 0.
    const std::map<std::string, std::pair<engine::PadAxis, float>> cross{{"up", {engine::PadAxis::dpad_y, 1.0f}},
                                                                         {"down", {engine::PadAxis::dpad_y, -1.0f}},
                                                                         {"right", {engine::PadAxis::dpad_x, 1.0f}},
                                                                         {"left", {engine::PadAxis::dpad_x, -1.0f}}};
    const auto direction = cross.find(name);
    const auto button = pad_buttons().find(name);
    if (direction == cross.end() && button == pad_buttons().end()) return "no pad button " + name;
    const auto press = [&](bool down) {
        if (direction != cross.end())
            services_.input.axis(direction->second.first, down ? direction->second.second : 0);
        else
            services_.input.button(button->second, down);
        frames(4);
    };
    press(true);
    press(false);
    return {};
}

std::string Player::shot(std::istringstream& in)
{
    std::string name;
    return in >> name ? take_picture(name) : "a shot needs a name";
}

std::string Player::film(std::istringstream& in)
{
    // "film 0" stops the filming, because frames() takes pictures only for numbers above zero.
    return in >> film_every_ ? "" : "film a picture every how many steps?";
}

std::string Player::take_picture(const std::string& name)
{
    // The scene is painted here on demand with a time step of 0, so taking a picture doesn't move
    // the game on.
    services_.renderer->render(services_.scene, 0);
    const engine::Picture picture = services_.renderer->screenshot();
    if (picture.rgba.empty()) return {}; // a quick run paints nothing
    std::filesystem::create_directories(pictures_);
    return engine::write_png(pictures_ / name, picture) ? "" : "cannot write " + name;
}

std::string Player::set(std::istringstream& in)
{
    std::string store;
    int index = 0, number = 0;
    in >> store;
    // Stones take no index and go through kakin_dat_set, so they are dealt with before the indexed
    // stores.
    if (store == "stones" && in >> number) {
        kakin_dat_set(*game_, number, true);
        return {};
    }
    // The bounds below keep the index inside its store. The number itself is not checked but
    // narrowed: as a word, 70000 is stored as 4464.
    if (!(in >> index >> number) || index < 0) return "set word|flag|option INDEX VALUE, or set stones NUMBER";
    if (store == "word" && index < 9000)
        game_->scr_hensu[index] = static_cast<short>(number);
    else if (store == "flag" && index < 7000)
        game_->scr_flg[index] = static_cast<sbyte>(number);
    else if (store == "option" && index < 356)
        game_->sys_save[index] = static_cast<sbyte>(number);
    else
        return "no such place";
    // A new quality also has to raise this flag; the |= leaves a flag alone that was already set.
    game_->qualityLevelSetFlg |= store == "option" && index == option.quality;
    return {};
}

std::string Player::give(std::istringstream& in)
{
    int item = -1, count = 1;
    if (!(in >> item)) return "give which item?";
    in >> count;
    AddItem(*game_, item, count);
    return {};
}

// As when the story has come that far.
std::string Player::chapter(std::istringstream& in)
{
    int number = 0;
    if (!(in >> number) || number < 0) return "which chapter?";
    begin_chapter(*game_, number);
    return {};
}

// To a cell of any field, as a warp leads there.
std::string Player::go(std::istringstream& in)
{
    int field = 0, x = 0, y = 0;
    // A cell is 60 units wide, so cell 5 becomes position 300. The exit request is written last,
    // once the target is complete.
    if (!(in >> field >> x >> y) || field < 0 || field > 49) return "go to which field and cell?";
    game_->worpMap = field * 4;
    game_->worpPosX = x * 60;
    game_->worpPosY = y * 60;
    game_->worpMuki = 3;
    game_->worpFlg = 4;
    game_->scr_hensu[word.exit_request] = 6;
    // until() tests before it steps, so if the game is in phase 13 already, it would return before
    // the request had any effect.
    frames(2);
    std::istringstream arrival("phase 13");
    return until(arrival);
}

Walker Player::walker()
{
    // The walker lets time pass only through this callback, so fights and filming are handled on
    // its way as well.
    return {*game_, services_.input, [this](int steps) { frames(steps); }};
}

std::string Player::walk(std::istringstream& in)
{
    Goal goal;
    return in >> goal.cell.x >> goal.cell.y ? walker().walk(goal) : "walk to which cell?";
}

// Through the way out that leads to another field.
std::string Player::leave(std::istringstream& in)
{
    Goal goal;
    if (!(in >> goal.field)) return "leave for which field?";
    return walker().walk(goal);
}

std::string Player::talk(std::istringstream& in)
{
    Pos2Int cell{};
    return in >> cell.x >> cell.y ? walker().talk(cell) : "talk to whom, on which cell?";
}

std::string Player::board(std::istringstream& in)
{
    std::string name;
    in >> name;
    return name == "ship" || name == "airship" ? walker().board(name == "airship") : "board ship or airship?";
}

std::string Player::land(std::istringstream& in)
{
    Pos2Int cell{};
    return in >> cell.x >> cell.y ? walker().land(cell) : "land on which cell?";
}

std::string Player::away(std::istringstream& in)
{
    int steps = 0;
    if (!(in >> steps)) return "away for how many steps?";
    // The frames go on while the scene is paused, unlike with unfocus, which takes away the focus
    // and lets go of all input.
    services_.scene.pause(true);
    frames(steps);
    services_.scene.pause(false);
    return {};
}

std::string Player::follow(const std::filesystem::path& road)
{
    std::ifstream file(road);
    if (!file) return road.string() + ": no such road";
    // A road may call another in a different folder; the caller's folder is put back when the
    // inner road is finished.
    const std::filesystem::path caller = std::exchange(folder_, road.parent_path());
    std::string line;
    // Trouble in an inner road is wrapped once per level, as in "a.txt:3: road b.txt: b.txt:7:
    // tap: tap where?".
    for (int number = 1; std::getline(file, line); ++number)
        if (const std::string trouble = play(line); !trouble.empty())
            return road.string() + ":" + std::to_string(number) + ": " + line + ": " + trouble;
    folder_ = caller;
    return {};
}

// Somebody plays word by word: each is answered, and one that cannot be done ends nothing.
void Player::converse()
{
    // Fights are left alone here, since the one who types the words plays them too. Each answer is
    // flushed at once, so that the other side can wait for it before sending the next word.
    fights_ = are_played;
    for (std::string line; !quit_ && std::getline(std::cin, line);) {
        const std::string trouble = play(line);
        std::cout << (trouble.empty() ? "done" : trouble) << std::endl;
    }
}

std::string Player::road(std::istringstream& in)
{
    std::string name;
    return in >> name ? follow(folder_ / name) : "which road?";
}

// What a scene leaves behind: all that is saved, where the player stands, and the music.
struct Traces {
    // The words come first, so their indices are the same as in scr_hensu; then come the flags,
    // then the position, the music and the skipping flag. Both sides of a comparison must come
    // from traces_of(), which gives them the same length.
    std::vector<long> values;
    std::string difference(const Traces& other) const
    {
        std::string told;
        int many = 0;
        for (std::size_t i = 0; i < values.size(); ++i)
            if (values[i] != other.values[i] && ++many <= 40)
                told += "\n  " + std::to_string(i) + ": " + std::to_string(values[i]) + ", " +
                        std::to_string(other.values[i]);
        return told;
    }
};

Traces traces_of(const gameSystem& game)
{
    Traces traces;
    traces.values.assign(game.scr_hensu.begin(), game.scr_hensu.end());
    constexpr int steps = 1258, steps_between = 4815; // nobody walks the same way twice, nor as fast
    // These change with time or with the steps taken, so two runs of the same road would differ in
    // them without any fault. They are zeroed before the flags are appended, while a position
    // still equals the number of a word.
    for (const int counted : {int{word.play_time[0]}, int{word.play_time[1]}, int{word.play_hours},
                              int{word.play_seconds}, int{word.encounter_window}, int{word.encounter_point}, steps,
                              steps_between})
        traces.values[static_cast<std::size_t>(counted)] = 0;
    traces.values.insert(traces.values.end(), game.scr_flg.begin(), game.scr_flg.end());
    for (const long value : {long{game.gchr_x[game.plyIdx]}, long{game.gchr_y[game.plyIdx]},
                             long{game.shared_data.bgm_no}, long{game.scr_flg[flag.skipping]}})
        traces.values.push_back(value);
    return traces;
}

// Plays a road twice from here, and the second time skips all scenes that may be skipped.
std::string Player::both(std::istringstream& in)
{
    std::string name;
    if (!(in >> name)) return "which road?";
    // Copies of the whole stores, taken before the first run, so that both runs start from the
    // same words and flags.
    const auto words = game_->scr_hensu;
    const auto flags = game_->scr_flg;
    const int p = game_->plyIdx, x = game_->gchr_x[p] / 60, y = game_->gchr_y[p] / 60;
    const std::string back = "go " + std::to_string(words[word.field]) + ' ' + std::to_string(x) + ' ' + std::to_string(y);
    const auto run = [&](bool skips) {
        std::string trouble = play(back); // off the map that the old words don't fit
        frames(60);
        game_->scr_hensu = words;
        game_->scr_flg = flags;
        // Goes there a second time, so that the field is entered with the restored words and flags
        // in force.
        if (trouble.empty()) trouble = play(back);
        frames(60);
        skips_ = skips;
        if (trouble.empty()) trouble = follow(folder_ / name);
        // Still with the skipping of this run, so that a scene which starts at the end is finished
        // before the traces are taken.
        if (trouble.empty()) trouble = play("read"); // what has begun meanwhile
        skips_ = false;
        return trouble;
    };
    if (const std::string trouble = run(false); !trouble.empty()) return trouble;
    const Traces read = traces_of(*game_);
    skipped_ = 0;
    const std::string trouble = run(true);
    if (!trouble.empty()) return "when skipped: " + trouble;
    std::printf("%d scenes skipped\n", skipped_);
    // A road in which nothing was skipped counts as trouble too, as the comparison would then
    // prove nothing.
    return skipped_ ? read.difference(traces_of(*game_)) : "no scene could be skipped";
}

std::string Player::unfocus(std::istringstream& in)
{
    int steps = 0;
    if (!(in >> steps)) return "unfocus for how many steps?";
    services_.scene.focus(false);
    services_.input.release_all();
    frames(steps);
    services_.scene.focus(true);
    return {};
}

std::string Player::window(std::istringstream& in)
{
    int width = 0, height = 0;
    if (!(in >> width >> height) || width < 1 || height < 1) return "a window of which size?";
    services_.renderer->width = width;
    services_.renderer->height = height;
    fit_to_window(*game_);
    frames(1);
    return {};
}

// Against a group of enemies, as met on the way.
std::string Player::fight(std::istringstream& in)
{
    int battle = 0;
    if (!(in >> battle)) return "fight which battle?";
    game_->scr_hensu[word.battle_id] = static_cast<short>(battle);
    // Sets the phase directly, without an encounter on the map. With real fights, the single step
    // below goes through frames() into fight_through(), so the whole fight may be over when this
    // returns.
    game_->gamPha = phase_battle_setup;
    frames(1);
    return {};
}

// Whoever walks a road for something else wins all fights at once.
std::string Player::fights(std::istringstream& in)
{
    std::string how;
    in >> how;
    if (how == "won")
        fights_ = are_won;
    else if (how == "automatic")
        fights_ = run_by_themselves;
    else if (how == "real")
        fights_ = are_real;
    else if (how == "played")
        fights_ = are_played;
    else
        return "fights won, automatic, real or played?";
    return {};
}

// So many heroes, all of a level.
std::string Player::party(std::istringstream& in)
{
    int members = 0, level = 0;
    if (!(in >> members >> level) || members < 1 || members > 4 || level < 1) return "how many, of which level?";
    make_trial_party(*game_, members, level);
    return {};
}

std::string Player::role(std::istringstream& in)
{
    int role = -1;
    return in >> role && take_role(*game_, role) ? "" : "which role?";
}

std::string Player::orbs(std::istringstream& in)
{
    int count = 0;
    if (!(in >> count) || count < 0 || count > 3) return "how many orbs, up to 3?";
    game_->chrActOrb = static_cast<sbyte>(count);
    return {};
}

// The others fight by themselves until this member is asked what to do.
std::string Player::turn(std::istringstream& in)
{
    int member = -1;
    if (!(in >> member)) return "whose turn?";
    for (int step = 0; step < patience; ++step) {
        // The head of the queue is the one who acts. While it is somebody else the automatic mode
        // is kept on, and it is switched off as soon as the member comes up.
        const bool comes = game_->btl_act_que_tbl[0] == member;
        game_->btl_auto_flg_keep = !comes;
        // Returns without a further step, so the next word of the road meets the open command.
        if (comes && !game_->btl_auto_flg && game_->btl_pha == btl::chooses && IsBtlCommandDraw(*game_)) return {};
        frames(1);
    }
    return "it never comes; the battle is in state " + std::to_string(game_->btl_pha);
}

std::string Player::save(std::istringstream& in)
{
    int slot = 0;
    if (!(in >> slot) || slot < 0 || slot > 5) return "save into which slot?";
    // Only a result above zero from game_save counts as saved.
    return game_save(*game_, 3'723'000, slot) > 0 ? "" : "it could not be saved";
}

std::string Player::play(const std::string& line)
{
    using Act = std::string (Player::*)(std::istringstream&);
    // A new word needs an entry here and a method of exactly this signature, which gets the stream
    // standing behind the word.
    static const std::map<std::string, Act> acts{
        {"wait", &Player::wait},     {"until", &Player::until}, {"expect", &Player::expect},
        {"tap", &Player::tap},       {"drag", &Player::drag},   {"key", &Player::key},
        {"hold", &Player::hold},     {"pad", &Player::pad},     {"shot", &Player::shot},
        {"film", &Player::film},     {"set", &Player::set},     {"away", &Player::away},
        {"go", &Player::go},         {"road", &Player::road},   {"unfocus", &Player::unfocus},
        {"read", &Player::read},     {"save", &Player::save},   {"chapter", &Player::chapter},
        {"walk", &Player::walk},     {"leave", &Player::leave}, {"talk", &Player::talk},
        {"board", &Player::board},   {"land", &Player::land},   {"answer", &Player::answer},
        {"window", &Player::window}, {"fight", &Player::fight}, {"fights", &Player::fights},
        {"party", &Player::party},   {"role", &Player::role},   {"give", &Player::give},
        {"both", &Player::both},     {"orbs", &Player::orbs},     {"turn", &Player::turn}};
    // Everything from the first # on is a remark, so no argument can contain one. A line with
    // nothing before it counts as done.
    std::istringstream in(line.substr(0, line.find('#')));
    std::string name;
    if (!(in >> name)) return {};
    const auto act = acts.find(name);
    return act == acts.end() ? "nobody knows how to " + name : (this->*act->second)(in);
}

}

bool run_road(engine::Services& services, const std::filesystem::path& road, const std::filesystem::path& pictures)
{
    Player player(services, pictures);
    if (road == "-") {
        // A dialogue returns true whatever was answered on the way; only a road from a file can
        // fail, and its trouble goes to stderr.
        player.converse();
        return true;
    }
    const std::string trouble = player.follow(road);
    if (!trouble.empty()) std::fprintf(stderr, "%s\n", trouble.c_str());
    return trouble.empty();
}
