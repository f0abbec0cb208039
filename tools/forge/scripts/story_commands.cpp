// What scenes do with the story: where they go on, what it remembers, things and quests.
#include "commands.h"
#include "texts.h"

#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/quests.h"

#include <sstream>

namespace {

constexpr int first_quest_state = 400; // flags

void end_scene(SceneWriter& scene, const Words&) { scene.end(); }
// goto LABEL
void go_to(SceneWriter& scene, const Words& words) { scene.go_to(scene.label(words[1])); }
// scene NAME
void other_scene(SceneWriter& scene, const Words& words)
{
    const auto found = scene.stage.scenes.find(words[1]);
    if (found == scene.stage.scenes.end()) throw std::invalid_argument("no scene \"" + words[1] + "\" on this map");
    scene.go_to(found->second);
}
// if CONDITION -> LABEL
void jump_if(SceneWriter& scene, const Words& words)
{
    if (words.size() < 4 || words[words.size() - 2] != "->") throw std::invalid_argument("if CONDITION -> LABEL");
    const Conditions asked =
        read_conditions({words.begin() + 1, words.end() - 2}, scene.stage.world.lexicon, scene.stage.counts);
    scene.jump_when(condition_text(asked), scene.label(words.back()));
}

// What decides who is on the map changes when the moves of the page have ended.
void after_moves(SceneWriter& scene)
{
    if (scene.somebody_moves) scene.close_page();
}
// The game keeps the memo, and all that the story opens, in step with the chapter.
void set_chapter(SceneWriter& scene, const Words& words)
{
    after_moves(scene);
    scene.set_word(word.chapter, number_of(words[1]));
}
void store_flag(SceneWriter& scene, const std::string& name, int value)
{
    after_moves(scene);
    constexpr int last_free = 599;
    const int number = known(scene.stage.world.lexicon.flags, name, "flag");
    if (number > last_free) scene.set_word(SceneWriter::lock, 1);
    scene.add_code(call("F", {number, value}));
    if (number > last_free) scene.set_word(SceneWriter::lock, 0);
    if (const auto copy = scene.stage.flag_words.find(number); copy != scene.stage.flag_words.end())
        scene.set_word(copy->second, value);
}
void set_flag(SceneWriter& scene, const Words& words) { store_flag(scene, words[1], 1); }
void clear_flag(SceneWriter& scene, const Words& words) { store_flag(scene, words[1], 0); }
// count NAME = 3, count NAME + 1
void count(SceneWriter& scene, const Words& words)
{
    const int place = count_word(scene.stage.counts, words[1]), value = number_of(words[3]);
    if (words[2] == "=")
        scene.set_word(place, value);
    else if (words[2] == "+" || words[2] == "-")
        scene.add_code(call("A", {place, words[2] == "+" ? value : -value}));
    else
        throw std::invalid_argument("count NAME = N, count NAME + N or count NAME - N");
}

void give(SceneWriter& scene, int item, int count)
{
    const auto [group, index] = item_place(item);
    // The codes of the page act before its text is drawn, which shows the item's picture and colour.
    const std::string amount = count > 1 ? "×" + utf8(get_str_large_numL(count, 1)) : "";
    scene.add_page(code("N999") + call("i", {group, index, count}) + code("M314") + code("C7") +
                   shift_jis(utf8(row(item_nam_tbl, item))) + code("C0") + shift_jis(amount + "を手に入れた！"));
}
void give(SceneWriter& scene, const Words& words) { give(scene, item_number(words[1]), number_of(words[2])); }
void take_item(SceneWriter& scene, const Words& words)
{
    const auto [group, index] = item_place(item_number(words[1]));
    scene.add_code(call("I", {group, index, number_of(words[2])}));
}

// The next choice shows the quest's card.
void show_quest(SceneWriter& scene, const Words& words)
{
    scene.set_word(word.quest_offered, number_of(words[1]) + 1);
    scene.close_page();
    scene.quest_card = true;
}
int quest_word(const Words& words) { return word.side_quest[number_of(words[1]) - first_quest]; }
void accept(SceneWriter& scene, const Words& words)
{
    constexpr int in_progress = 1;
    scene.set_word(quest_word(words), quest_accepted);
    scene.add_code(call("F", {first_quest_state + number_of(words[1]), in_progress}));
}
void fulfil(SceneWriter& scene, const Words& words) // some quests have a last stage of their own
{
    scene.set_word(quest_word(words), words.size() > 2 ? number_of(words[2]) : quest_fulfilled);
}
std::string spaced(std::string list)
{
    const std::string comma = "、";
    for (std::size_t at; (at = list.find(comma)) != list.npos;) list.replace(at, comma.size(), " ");
    return list;
}
// What the client asked for goes, what the quest's card promises comes.
void pay(SceneWriter& scene, const Words& words)
{
    constexpr int rewarded = 3, reward_line = 5, coins = 10;
    const int number = number_of(words[1]), quest = number - first_quest;
    if (quest < 0 || quest >= 15) throw std::invalid_argument("the quests from 130 to 144 have a reward");
    for (const QuestTerm& term : sub_quest_clear_tbl[static_cast<std::size_t>(quest)]) {
        if (term.kind != quest_value::item) continue;
        const auto [group, index] = item_place(term.index);
        scene.add_code(call("I", {group, index, term.at_least}));
    }
    scene.set_word(quest_word(words), quest_paid);
    scene.add_code(call("F", {first_quest_state + number, rewarded}));
    std::istringstream rewards(spaced(utf8(quest_setumei_tbl[static_cast<std::size_t>(number)][reward_line])));
    for (std::string reward; rewards >> reward;) {
        const std::size_t times = reward.find("×");
        const std::string name = reward.substr(0, times);
        if (name == "ギルドコイン") {
            scene.add_code(call("K", {coins}));
            scene.add_page(code("N999") + shift_jis("ギルドコイン×１０を手に入れた！"));
        } else {
            // Full-width digits: the last byte is 0x90 to 0x99.
            give(scene, item_number(name), times == reward.npos ? 1 : static_cast<unsigned char>(reward.back()) - 0x90);
        }
    }
}

}

std::span<const Command> story_commands()
{
    static constexpr Command commands[]{
        {"end", 0, 0, end_scene},       {"goto", 1, 1, go_to},
        {"if", 3, 99, jump_if},         {"scene", 1, 1, other_scene},
        {"chapter", 1, 1, set_chapter}, {"flag", 1, 1, set_flag},
        {"clear", 1, 1, clear_flag},    {"count", 3, 3, count},
        {"give", 2, 2, give},           {"take", 2, 2, take_item},
        {"quest", 1, 1, show_quest},    {"accept", 1, 1, accept},
        {"fulfil", 1, 2, fulfil},       {"pay", 1, 1, pay},
    };
    return commands;
}
