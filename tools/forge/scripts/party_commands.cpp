// What scenes do with the party: who is in it, who walks behind it, which roles and beasts it knows.
#include "commands.h"

#include "core/text.h"
#include "data/divine_beasts.h"
#include "data/roles.h"

#include <algorithm>

namespace {

void show_leader(SceneWriter& scene)
{
    constexpr int leader = 8;
    scene.add_code(named("CSET", std::to_string(leader)));
    scene.add_code(call("z", {0}));
}
void change_party(SceneWriter& scene, const std::string& command, const Words& words)
{
    scene.add_code(named(command, std::to_string(number_of(words[1]))));
    show_leader(scene);
}
// Whoever joins walks behind the leader from now on. When the leader leaves, the next hero walks in front.
// They have not been idle: a level below the best.
void join(SceneWriter& scene, const Words& words)
{
    change_party(scene, "CON", words);
    scene.add_code(named("LSET", words[1] + ",0,-1"));
}
void leave(SceneWriter& scene, const Words& words) { change_party(scene, "COF", words); }
// A party that walks behind this hero already stays where it stands.
void lead(SceneWriter& scene, const Words& words)
{
    const int hero = number_of(words[1]);
    const std::string leads = scene.own_label();
    scene.jump_when(condition_text(Conditions{{Asked::word, word.leader_look, "=", hero}}), scene.label(leads));
    scene.set_locked({{word.leader_look, hero}});
    show_leader(scene);
    scene.place_label(leads);
}
// order HERO...: all who are in the party; they keep their places in battle
void order(SceneWriter& scene, const Words& words)
{
    for (std::size_t i = 1; i < words.size(); ++i)
        scene.set_locked({{word.formation[static_cast<int>(i) - 1], number_of(words[i])}});
    change_party(scene, "CON", words); // who is there already joins nobody, but the others follow
}
// party keep, party back
void keep_party(SceneWriter& scene, const Words& words)
{
    if (words[1] != "keep" && words[1] != "back") throw std::invalid_argument("party keep or party back");
    scene.add_code(named("PSAV", words[1] == "keep" ? "0" : "1"));
    show_leader(scene);
}
// guests LOOK [LOOK], guests none: they walk behind the party, on all maps
void guests(SceneWriter& scene, const Words& words)
{
    for (std::size_t i = 0; i < word.guests.length; ++i) {
        const bool comes = i + 1 < words.size() && words[i + 1] != "none";
        const int look = comes ? known(scene.stage.world.lexicon.looks, words[i + 1], "look") : 0;
        constexpr int last_main_character = 15;
        if (look > last_main_character) throw std::invalid_argument("guests are main characters, looks 2 to 15");
        scene.set_word(word.guests[static_cast<int>(i)], look);
    }
    scene.add_code(call("z", {0}));
}
// followers hide, followers show: scenes may place the heroes themselves
void followers(SceneWriter& scene, const Words& words)
{
    if (words[1] != "hide" && words[1] != "show") throw std::invalid_argument("followers hide or followers show");
    scene.add_code(call("z", {words[1] == "hide"}));
}
// role NAME: its hero can take it from now on; beast NAME: the party can call it
void open_role(SceneWriter& scene, const Words& words)
{
    const auto role = std::ranges::find(roleNameTbl, words[1], [](auto name) { return utf8(name); });
    if (role == roleNameTbl.end()) throw std::invalid_argument("no role \"" + words[1] + "\"");
    scene.add_code(named("ROLE_SET", std::to_string(role - roleNameTbl.begin())));
}
void open_beast(SceneWriter& scene, const Words& words)
{
    const auto beast =
        std::ranges::find(divine_beasts, words[1], [](const DivineBeast& one) { return utf8(one.name); });
    if (beast == divine_beasts.end()) throw std::invalid_argument("no divine beast \"" + words[1] + "\"");
    scene.set_word(beast->word, beast->at_least);
}

}

std::span<const Command> party_commands()
{
    static constexpr Command commands[]{
        {"join", 1, 1, join},        {"leave", 1, 1, leave},    {"leader", 1, 1, lead},
        {"party", 1, 1, keep_party}, {"guests", 1, 3, guests},  {"followers", 1, 1, followers},
        {"order", 2, 4, order},      {"role", 1, 1, open_role}, {"beast", 1, 1, open_beast},
    };
    return commands;
}
