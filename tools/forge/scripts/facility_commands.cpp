// Battles, shops, inns, the arena and save points: the message waits until the player comes back from them.
#include "commands.h"
#include "texts.h"

#include "core/table.h"
#include "core/text.h"
#include "data/enemy_groups.h"
#include "data/side_games.h"

#include <algorithm>
#include <tuple>

namespace {

void open(SceneWriter& scene, const std::string& facility) { scene.add_page("\\G(" + facility + ")"); }

// Who comes alone, best in the middle, or else was made first.
int leader_of(int group)
{
    // The tuples are compared part by part, and false comes before true: real monsters before
    // empty places, then the rarest, then the one in the middle, then the lowest number. Of 7, 7
    // and 3, the 3 leads.
    constexpr int middle = 4;
    const Formation formation = row_or(formation_tbl, group - random_groups, {});
    return std::ranges::min(formation, {}, [&](int monster) {
        return std::tuple(monster <= 0, std::ranges::count(formation, monster), monster != formation[middle], monster);
    });
}
// The view goes to the foe, it stirs, and its name appears.
void introduce(SceneWriter& scene, const std::string& name, int monster)
{
    const auto& figures = scene.stage.script.figures;
    // A figure without a name of its own is found by its place.
    const auto found = std::ranges::find_if(
        figures, [&](const Figure& one) { return one.name == name || (one.name.empty() && one.place == name); });
    if (found == figures.end()) throw std::invalid_argument("no figure \"" + name + "\" on this map");
    // Codes on one page act together, so each step closes its page before the next begins;
    // otherwise the foe would stir while the view is still on its way.
    scene.close_page();
    scene.act({"portraits", "away"});
    scene.act({"camera", found->place, "14"});
    scene.close_page();
    scene.act({"move", name, "hop", "1"});
    scene.add_code(code("V08"));
    scene.close_page();
    scene.add_code(named("FOE", std::to_string(monster)));
    scene.act({"wait", "120"});
    scene.close_page();
}
// battle GROUP [at PLACE] [against FIGURE]
void battle(SceneWriter& scene, const Words& words)
{
    // `at` and `against` may come in either order, each with one word behind it; a word left alone
    // is refused.
    std::string place, foe;
    for (std::size_t i = 2; i < words.size(); i += 2) {
        if (i + 1 == words.size() || (words[i] != "at" && words[i] != "against"))
            throw std::invalid_argument("battle GROUP at PLACE against FIGURE");
        (words[i] == "at" ? place : foe) = words[i + 1];
    }
    const int group = number_of(words[1]);
    if (!foe.empty()) introduce(scene, foe, leader_of(group));
    // "battle 150 at 3" opens "G=0,P=150,F=3".
    open(scene, "G=0,P=" + std::to_string(group) + (place.empty() ? "" : ",F=" + std::to_string(number_of(place))));
    // The view returns only if `introduce` has moved it, and not if the scene soon moves it by
    // itself.
    if (!foe.empty() && !scene.follows("camera")) scene.act({"camera", "back", "60"});
    scene.silent = true;
}

// arena LABEL: where the scene goes on when a cup and a rank were chosen and paid for.
void arena(SceneWriter& scene, const Words& words)
{
    constexpr int nobody_entered = 99;
    open(scene, "G=5");
    // Any cup other than 99 leads to the label; with 99 the scene goes on with its next line.
    scene.jump_when("HNE=" + std::to_string(int{word.arena_cup}) + ',' + std::to_string(nobody_entered),
                    scene.label(words[1]));
}
// bouts WON LOST: three teams in a row; who wins gets the coins, and the next rank opens.
void bouts(SceneWriter& scene, const Words& words)
{
    constexpr int first_team = 210, cups = 4, ranks = 3;
    // All labels of this command begin with the same text, taken once at the start, such as
    // "#12over" and "#12won3".
    const std::string hall = scene.own_label(), over = hall + "over";
    const auto is = [](int place, int value) { return "HEQ=" + std::to_string(place) + ',' + std::to_string(value); };
    for (int cup = 0; cup < cups; ++cup) {
        const std::string next = hall + "after" + std::to_string(cup);
        // Each cup is a block that is jumped over unless it is the chosen one. Its three teams
        // begin at 210, 213, 216 or 219, and after the fights all blocks meet at `over`.
        scene.jump_when("HNE=" + std::to_string(int{word.arena_cup}) + ',' + std::to_string(cup), scene.label(next));
        open(scene, "G=2,P=" + std::to_string(first_team + 3 * cup));
        scene.go_to(scene.label(over));
        scene.place_label(next);
    }
    scene.place_label(over);
    scene.add_code(call("F", {int{flag.arena}, 0}));
    scene.jump_when("FEQ=" + std::to_string(int{flag.battle_lost}) + ",1", scene.label(words[2]));
    // A match is numbered by cup and rank together, cup * 3 + rank: match 7 is cup 2, rank 1. All
    // tests come first and lead to the prizes, which are written behind them in the same order.
    for (int match = 0; match < cups * ranks; ++match) {
        scene.jump_when(is(word.arena_cup, match / ranks) + '&' + is(word.arena_rank, match % ranks),
                        scene.label(hall + "won" + std::to_string(match)));
    }
    for (int match = 0; match < cups * ranks; ++match) {
        // The table of prizes must have an entry for each of the twelve matches.
        const int coins = tougijyou_syouhin_coin_num[static_cast<std::size_t>(match)];
        scene.place_label(hall + "won" + std::to_string(match));
        scene.add_code(call("K", {coins}));
        const bool last = match + 1 == cups * ranks;
        // Winning match 2 opens match 3, the first rank of the next cup. The last match has no
        // successor, so it sets another flag, and `arena_ranks` isn't read beyond its end.
        scene.add_code(call("F", {last ? int{flag.arena_mastered} : flag.arena_ranks[match + 1], last ? 4 : 1}));
        scene.add_page(code("N999") +
                       shift_jis("ギルドコイン×" + utf8(get_str_large_numL(coins, 1)) + "を手に入れた！"));
        scene.go_to(scene.label(words[1]));
    }
}

// Buying, selling equipment, selling other things, until the back key leaves. Shop 0 opens inside the message; the
// others when the scene has ended.
void shop(SceneWriter& scene, const Words& words)
{
    constexpr int opens_later = 301;
    enum { buy = 1, sell };
    const bool equipment = words[1] == "equipment";
    if (!equipment && words[1] != "items") throw std::invalid_argument("a shop sells items or equipment");
    const int shop = number_of(words[2]);

    // The scene comes back to this label after each deal, so the question is asked again until the
    // player leaves.
    const std::string counter = scene.own_label();
    scene.place_label(counter);
    // `equipment` is written as 0 or 1. The kind for selling starts from 0 on each return, as the
    // rows below set it anew.
    scene.set_locked({{word.shop_buy_kind, equipment}, {word.shop_sell_kind, 0}});
    scene.set_word(word.shopkeeper, shop);
    scene.add_code(code("N999") + named("SH_MSG", "1")); // the question has no name over it, as after a purchase
    scene.close_page();

    std::vector<Choice> rows;
    // Each row leads to the label made of the counter's and its own name, as in "#5buy"; those
    // labels are placed further down.
    for (const char* row : {"buy", "equipment", "others"}) rows.push_back({"　", scene.label(counter + row)});
    rows.push_back({"", scene.label(counter + "leave")});
    scene.ask(rows);

    scene.place_label(counter + "buy");
    scene.add_code(named("SH_MSG", "0"));
    // Only buying makes this difference. A shop that opens later ends the scene here, so there is
    // no way back to the counter; selling opens inside the message for all shops.
    if (shop != 0) {
        scene.set_word(opens_later, 1);
        scene.end();
    } else {
        open(scene, "G=1,P=" + std::to_string(buy));
        scene.go_to(scene.label(counter));
    }
    // The kind must be set before the facility opens: 1 for equipment, 2 for the rest.
    for (const int kind : {1, 2}) {
        scene.place_label(counter + (kind == 1 ? "equipment" : "others"));
        scene.set_locked({{word.shop_sell_kind, kind}});
        scene.add_code(named("SH_MSG", "0"));
        open(scene, "G=1,P=" + std::to_string(sell));
        scene.go_to(scene.label(counter));
    }
    scene.place_label(counter + "leave");
    // Each way away from the question sets SH_MSG back to 0, after the 1 at the counter.
    scene.add_code(named("SH_MSG", "0"));
    scene.close_page();
}

// The pages keep the order: first the picture goes dark, then the codes of the night act with the
// jingle, "M315", and only then does the picture return.
void sleep(SceneWriter& scene)
{
    constexpr int to_black = 14, from_black = 13, steps = 20, inn_jingle = 15;
    scene.add_code(call("E", {to_black, steps, 0, 0, 0}));
    scene.close_page();
    scene.add_code(named("YAD", "0"));
    scene.add_code(code("M3" + two_digits(inn_jingle)));
    scene.add_code(code("m(w150)"));
    scene.close_page();
    scene.add_code(call("E", {from_black, steps, 0, 0, 0}));
    scene.close_page();
}
void rest(SceneWriter& scene, const Words&) { sleep(scene); }
// inn GOLD else LABEL
void inn(SceneWriter& scene, const Words& words)
{
    const int price = number_of(words[1]);
    if (words[2] != "else") throw std::invalid_argument("inn GOLD else LABEL");
    // The jump stands before the payment, so whoever is sent to the label has paid nothing.
    scene.jump_when("GLE=" + std::to_string(price - 1), scene.label(words[3]));
    scene.add_code(call("y", {-price}));
    sleep(scene);
}

void lure(SceneWriter& scene, const std::string& kind) // whoever was lured comes at once
{
    constexpr int lured_battle = 199;
    // If the flag is still 0 after the facility closes, the jump passes over the battle; both ways
    // meet at this label.
    const std::string none_lured = scene.own_label();
    open(scene, kind);
    scene.jump_when("FEQ=" + std::to_string(int{flag.saves_after_battle}) + ",0", scene.label(none_lured));
    open(scene, "G=0,P=" + std::to_string(lured_battle));
    scene.place_label(none_lured);
}
// Where monsters live, the pillar also calls them.
void save(SceneWriter& scene, const Words& words) // `plain`: the scene has asked already
{
    // `leaves` is the row that the back key chooses, counted from 0: the third one, which does
    // nothing.
    constexpr int first_wild_field = 19, leaves = 2;
    const std::string pillar = scene.own_label();
    // With `plain`, or in a field below 19, no question is written and the scene goes straight to
    // saving.
    if (words.size() == 1 && scene.stage.script.field >= first_wild_field) {
        scene.ask({{"セーブする", scene.label(pillar)},
                   {"魔物の気配の調整", scene.label(pillar + "lures")},
                   {"何もしない", scene.label(pillar + "over")}},
                  leaves);
        scene.place_label(pillar + "lures");
        // DE includes the value, so from chapter 60 on the second facility opens in place of the
        // first.
        scene.jump_when("HDE=" + std::to_string(int{word.chapter}) + ",60", scene.label(pillar + "all"));
        lure(scene, "G=11");
        scene.go_to(scene.label(pillar + "over"));
        scene.place_label(pillar + "all"); // later on it knows every rate
        lure(scene, "G=12");
        scene.go_to(scene.label(pillar + "over"));
    }
    // Reached from the first row or directly. Both ways through the lures jump to "over" behind
    // it, so luring doesn't save.
    scene.place_label(pillar);
    scene.set_word(word.save_point_request, 1);
    scene.place_label(pillar + "over");
}
void open_facility(SceneWriter& scene, const Words& words)
{
    static const std::map<std::string, std::string> facilities{
        {"roles", "G=14"}, {"world-map", "G=13"}, {"exchange", "G=1,P=7"}};
    // The lures aren't in the table because a battle may have to follow them, which `lure` writes.
    if (words[1] == "lures") return lure(scene, "G=11");
    if (words[1] == "all-lures") return lure(scene, "G=12");
    const auto found = facilities.find(words[1]);
    if (found == facilities.end()) throw std::invalid_argument("no facility \"" + words[1] + "\"");
    if (words[1] == "roles") scene.add_code(named("ROLE_SET", "0")); // the crystals in the bag become roles
    open(scene, found->second);
}

}

std::span<const Command> facility_commands()
{
    // The numbers are the fewest and the most words behind the name, and the functions rely on
    // them when they read `words[1]` and further. Five for a battle are the group and two pairs.
    // The table is static because the span returned points into it.
    static constexpr Command commands[]{
        {"battle", 1, 5, battle}, {"facility", 1, 1, open_facility},
        {"arena", 1, 1, arena},   {"bouts", 2, 2, bouts},
        {"shop", 2, 2, shop},     {"inn", 3, 3, inn},
        {"rest", 0, 0, rest},     {"save-point", 0, 1, save},
    };
    return commands;
}
