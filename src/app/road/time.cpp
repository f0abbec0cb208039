// Steps that pass, and what the game has come to meanwhile.
#include "app/app.h"
#include "app/road/player.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "core/text.h"
#include "party/party.h"
#include "render/render.h"
#include "state/battle/marks.h"

// The one place in this class where time passes; the words wait through it. The battle is steered
// before the scene moves, and the flag, the film and new fights are looked at afterwards, when the
// step's outcome is there.
void Player::frames(int count)
{
    constexpr double step = 1.0 / 60;
    // Once the game has quit no more steps pass, so loops that wait must have a limit of their
    // own.
    for (int i = 0; i < count && !quit_; ++i) {
        if (game_->gamPha == phase_battle && fights_ == are_won) win_battle(*game_);
        if (game_->gamPha == phase_battle && fights_ == run_by_themselves) fight_by_itself(*game_);
        // The cast is not checked: a road needs services with a SteppedClock. The clock moves
        // first, so that the scene finds the new time in its step of a sixtieth of a second.
        static_cast<engine::SteppedClock&>(*services_.clock).advance(step);
        services_.scene.frame(step);
        services_.input.end_frame();
        if (followed_) look_at_flag();
        // Steps are counted only while filming is on. With a picture every 30 steps, step 60 gives
        // picture number 2.
        if (film_every_ > 0 && ++filmed_ % film_every_ == 0)
            take_picture("film_" + zero_fill(filmed_ / film_every_, 5) + ".png");
        // fight_through() calls frames() again, but changes fights_ first, so this line does not
        // start it a second time. Its steps come on top of count: a wait of 10 can last a whole
        // fight longer.
        if (fights_ == are_real && in_fight(*game_)) fight_through();
    }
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
    std::string name;
    in >> name;
    int index = 0;
    // Reads the index that follows the name and checks it against the size of the store, so a bad
    // index gives no value instead of a read outside. All stores are widened to long.
    const auto element = [&](const auto& store) -> std::optional<long> {
        if (!(in >> index) || index < 0 || index >= static_cast<int>(store.size())) return std::nullopt;
        return store[index];
    };
    if (name == "phase") return game_->gamPha;
    if (name == "mode") return game_->gamMod;
    if (name == "state") return game_->btl_pha; // of a battle
    // Yes and no come out as 1 and 0, so a road writes "until command 1".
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
    if (name == "beat") return game_->mapTim % 96; // the round of the vents
    if (name == "field") return game_->scr_hensu[word.field];
    if (name == "gold") return sint_get(game_->scr_hensu, word.gold);
    if (name == "stones") return kakin_dat_get(*game_);
    if (name == "item") return in >> index ? std::optional<long>(get_have_item_num(*game_, index, 0)) : std::nullopt;
    if (name == "word") return element(game_->scr_hensu);
    if (name == "flag") return element(game_->scr_flg);
    if (name == "option") return element(game_->sys_save);
    // An unknown name and a bad index look alike to the callers, which answer with their question.
    return std::nullopt;
}

std::string Player::until(std::istringstream& in)
{
    // Name, index and wanted number are read anew in each round, so the place where they begin is
    // kept. The stream has met its end by then and must be cleared before it goes back.
    const std::streampos condition = in.tellg();
    for (int step = 0; step < patience; ++step) {
        in.clear();
        in.seekg(condition);
        const auto actual = value(in);
        long wanted = 0;
        if (!actual || !(in >> wanted)) return "until which value?";
        // Tested before a step passes: what is already so costs no time.
        if (*actual == wanted) return {};
        // Skipping a scene may also skip the state that the road waits for. After 600 steps with
        // no message open, the wait therefore counts as done; this is tried at that one step only.
        if (skips_ && step == 600 && game_->scr_msg_wait == 0) return {}; // it waited for the rest of a scene
        frames(1);
    }
    // The value is read once more for the report, as the loop has let a last step pass since its
    // test.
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
    // The word after the value may be "above" or already the number; if it is the number, the
    // stream goes back and reads it as such. "expect gold above 100" holds at 101 but not at 100,
    // while "expect gold 100" holds at exactly 100.
    const bool above = in >> word && word == "above";
    if (!above) in.clear(), in.seekg(behind);
    long wanted = 0;
    if (!actual || !(in >> wanted)) return "expect which value?";
    return (above ? *actual > wanted : *actual == wanted) ? "" : "it is " + std::to_string(*actual);
}

std::string Player::away(std::istringstream& in)
{
    int steps = 0;
    if (!(in >> steps)) return "away for how many steps?";
    // Steps go on being counted while the scene is paused, so it is told of the return after
    // exactly so many, unless the game quits.
    services_.scene.pause(true);
    frames(steps);
    services_.scene.pause(false);
    return {};
}

std::string Player::unfocus(std::istringstream& in)
{
    int steps = 0;
    if (!(in >> steps)) return "unfocus for how many steps?";
    services_.scene.focus(false);
    // Unlike away(), this leaves the scene unpaused but lets go of all input, so a key held before
    // does not stay down through the steps without focus.
    services_.input.release_all();
    frames(steps);
    services_.scene.focus(true);
    return {};
}

std::string Player::window(std::istringstream& in)
{
    int width = 0, height = 0;
    if (!(in >> width >> height) || width < 1 || height < 1) return "a window of which size?";
    // touch() reads the height anew for each touch, so the size must be set before the next word
    // taps.
    services_.renderer->width = width;
    services_.renderer->height = height;
    follow_screen_size(*game_);
    frames(1);
    return {};
}

std::string Player::shot(std::istringstream& in)
{
    std::string name;
    return in >> name ? take_picture(name) : "a shot needs a name";
}

std::string Player::film(std::istringstream& in)
{
    // A number of 0 or less ends the filming, since frames() takes pictures only above 0.
    return in >> film_every_ ? "" : "film a picture every how many steps?";
}

// Draws the scene as it stands and lets no step pass, so a shot does not change how the road goes
// on. The folder is made when the first picture needs it.
std::string Player::take_picture(const std::string& name)
{
    services_.renderer->render(services_.scene, 0);
    const engine::Picture picture = services_.renderer->screenshot();
    if (picture.rgba.empty()) return {}; // a quick run paints nothing
    std::filesystem::create_directories(pictures_);
    return engine::write_png(pictures_ / name, picture) ? "" : "cannot write " + name;
}
