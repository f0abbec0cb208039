// Where the player is, how far the story has come, and what lies in the bag.
#include "app/app.h"
#include "app/road/player.h"
#include "core/phases.h"
#include "data/fields.h"
#include "extras/extras.h"
#include "field/field.h"
#include "party/party.h"
#include "save/save.h"

// The walker gets its steps from frames(), so fights, filming and the watch over the flag go on
// while it walks. Each word makes a new one, and nothing of a walk is kept for the next.
Walker Player::walker()
{
    return {*game_, services_.input, [this](int steps) { frames(steps); }};
}

// To a cell of any field, as a warp leads there.
std::string Player::go(std::istringstream& in)
{
    int field = 0, x = 0, y = 0;
    if (!(in >> field >> x >> y) || field < 0 || field >= static_cast<int>(fields.size()))
        return "go to which field and cell?";
    // Cells are 60 units wide and high, and a field counts four in worpMap: field 5, cell 7 3
    // gives 20, 420 and 180.
    game_->worpMap = field * 4;
    game_->worpPosX = x * 60;
    game_->worpPosY = y * 60;
    game_->worpMuki = 3;
    game_->worpFlg = 4;
    game_->scr_hensu[word.exit_request] = exit_to_map;
    // until() looks before it lets a step pass. Without these two steps it could still find the
    // phase of the old field and take that for the arrival.
    frames(2);
    std::istringstream arrival("phase 13");
    return until(arrival);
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

// From here on the flag of the map of the world must have led to where each chapter ends, unless that is on the way.
std::string Player::aims(std::istringstream&)
{
    // It begins as already led, because the road may join a chapter in its middle; only the
    // chapters after this one are judged. The place stays 0 until a field with a sign is entered.
    followed_ = Chapter{game_->scr_hensu[word.chapter], 0, true};
    return {};
}

// Called by frames() after each step while followed_ is set. Trouble is only noted in lost_, and
// play() hands it out when a word has otherwise gone well.
void Player::look_at_flag()
{
    const auto& words = game_->scr_hensu;
    const int field = words[word.field], chapter = words[word.chapter];
    Chapter& now = *followed_;
    if (chapter != now.number) {
        // Judged in the step in which the chapter changes, before the new one replaces it. In
        // field 0 nothing is reported, but the new chapter begins all the same.
        if (!now.led_here && field != 0) lost_ = "the flag of chapter " + std::to_string(now.number) + " led elsewhere";
        now = {chapter, now.place, false};
    }
    const auto sign = [](int of) { return field_data(of).travel.sign; };
    // Fields without a sign on the map of the world leave the place as it was, so a house counts
    // as the last place outside it that has one.
    if (field > 0 && sign(field).x != off_the_map) now.place = field;
    const int aim = aim_of_story(*game_);
    // Once true it stays true for the chapter: the flag needs to have pointed at the player's
    // place in one step only. Signs are compared, not fields, as several fields may share one.
    now.led_here |= aim > 0 && sign(aim) == sign(now.place);
}

// As when the story has come that far.
std::string Player::chapter(std::istringstream& in)
{
    int number = 0;
    if (!(in >> number) || number < 0) return "which chapter?";
    begin_chapter(*game_, number);
    return {};
}

std::string Player::dice(std::istringstream& in)
{
    int number = 0;
    if (!(in >> number)) return "which dice?";
    set_seed(*game_, 0, number);
    return {};
}

std::string Player::set(std::istringstream& in)
{
    std::string store;
    int index = 0, number = 0;
    in >> store;
    // Stones take a number but no index, so they must be handled before the common reading of two
    // numbers.
    if (store == "stones" && in >> number) {
        kakin_dat_set(*game_, number, true);
        return {};
    }
    // Only the lower bound is common; each store below has its own upper one. Values are narrowed
    // to what the store holds: 200 written to a flag becomes -56.
    if (!(in >> index >> number) || index < 0) return "set word|flag|option INDEX VALUE, or set stones NUMBER";
    if (store == "word" && index < 9000)
        game_->scr_hensu[index] = static_cast<short>(number);
    else if (store == "flag" && index < 7000)
        game_->scr_flg[index] = static_cast<sbyte>(number);
    else if (store == "option" && index < 356)
        game_->sys_save[index] = static_cast<sbyte>(number);
    else
        return "no such place";
    // The mark is raised only for the quality option, and one raised earlier is kept.
    game_->qualityLevelSetFlg |= store == "option" && index == option.quality;
    return {};
}

std::string Player::give(std::istringstream& in)
{
    // A line that names just the item gives one of it.
    int item = -1, count = 1;
    if (!(in >> item)) return "give which item?";
    in >> count;
    AddItem(*game_, item, count);
    return {};
}

std::string Player::save(std::istringstream& in)
{
    int slot = 0;
    if (!(in >> slot) || slot < 0 || slot > 5) return "save into which slot?";
    return game_save(*game_, 3'723'000, slot) > 0 ? "" : "it could not be saved";
}
