#include "scenes.h"

#include "core/table.h"
#include "core/text.h"
#include "data/divine_beasts.h"
#include "data/enemy_groups.h"
#include "data/fields.h"
#include "data/items.h"
#include "data/portraits.h"
#include "data/quests.h"
#include "data/roles.h"
#include "data/side_games.h"
#include "data/story.h"
#include "image.h"
#include "texts.h"

#include <algorithm>
#include <sstream>
#include <tuple>
#include <utility>

namespace {

constexpr int lines_a_page = 3, choices_a_page = 4, codes_a_page = 32, steps_a_move = 25, first_answer = 99000;
constexpr int lock = 9999, first_quest_state = 400; // a word; flags
constexpr char turn_letters[] = "RULD";             // by facing
constexpr char nobody[] = "h300";                   // stands beside the message

const std::vector<std::string> eyes{"neutral",   "smile", "happy",  "closed", "angry", "resolute", "sad",     "worried",
                                    "surprised", "wink",  "sleepy", "aside",  "down",  "tearful",  "squeezed"};
const std::vector<std::string> mouths{"neutral", "smile", "laugh", "grin",  "talk",  "speak", "oh",  "sad",
                                      "pout",    "stern", "shout", "teeth", "smirk", "cat",   "wavy"};

std::string two_digits(int number)
{
    return {static_cast<char>('0' + number / 10), static_cast<char>('0' + number % 10)};
}
std::string three_digits(int number) { return static_cast<char>('0' + number / 100) + two_digits(number % 100); }
std::string header(int number) { return '\\' + std::to_string(number) + '\0'; }
std::string code(const std::string& command) { return '%' + command + '%'; }
std::string call(const std::string& letter, std::initializer_list<int> numbers)
{
    std::string list;
    for (const int number : numbers) list += (list.empty() ? "" : ",") + std::to_string(number);
    return code(letter + '(' + list + ')');
}
std::string named(const std::string& command, const std::string& numbers)
{
    return code("c(" + command + '=' + numbers + ')');
}

int expression(const std::vector<std::string>& names, const std::string& name, const char* kind)
{
    const auto found = std::ranges::find(names, name);
    if (found == names.end()) throw std::invalid_argument("no " + std::string(kind) + " \"" + name + "\"");
    return static_cast<int>(found - names.begin()) + 1;
}

std::string cells(double value)
{
    std::ostringstream text;
    text << value;
    return text.str();
}

class SceneWriter {
public:
    SceneWriter(const Scene& scene, Stage& stage, int& next_label)
        : scene_(scene), stage_(stage), next_label_(next_label)
    {
    }

    std::string write()
    {
        bytes_ = header(stage_.scenes.at(scene_.name));
        if (is_long()) bytes_ += call("F", {flag.no_skipping, 0});
        for (at_ = 0; at_ < scene_.lines.size(); ++at_) {
            const Line& line = scene_.lines[at_];
            try {
                take(line.text);
            } catch (const std::exception& fault) {
                throw fault_in(stage_.script, line.number, fault.what());
            }
        }
        if (!ended_) end();
        for (const auto& [label, number] : labels_)
            if (!placed_.contains(label))
                throw fault_in(stage_.script, scene_.line, "\"" + label + "\" stands nowhere in the scene");
        return bytes_;
    }

private:
    using Words = std::vector<std::string>;

    // Whoever has seen a long scene may skip it. A few words are read as fast.
    bool is_long() const
    {
        constexpr int pages = 6;
        const auto speaks = [](const Line& line) { return line.text.starts_with('@'); };
        return std::ranges::count_if(scene_.lines, speaks) >= pages && !scene_.lines[0].text.starts_with(": ");
    }

    void take(const std::string& line)
    {
        break_silence(line);
        if (!line.starts_with("? ") && !choices_.empty()) write_choices();
        if (line.empty()) return close_page();
        if (line.starts_with('@')) return speak(line.substr(1));
        if (line.starts_with("? ")) return add_choice(line.substr(2));
        if (line.starts_with(": ")) return place_label(line.substr(2));
        if (line.starts_with("! ")) return act(words_of(line.substr(2)));
        add_text(line);
    }

    // --- Pages ---

    void close_page(const char* how = "\\K")
    {
        if (!text_.empty() && lines_ == 0) throw std::invalid_argument("a speaker without a word");
        if (text_.empty() && codes_.empty()) return;
        const bool keeps_picture = picture_ && text_.empty() && std::string_view(how) == "\\K";
        bytes_ += text_ + codes_ + (keeps_picture ? "\\B" : how);
        text_.clear();
        codes_.clear();
        lines_ = code_count_ = 0;
        somebody_moves_ = false;
    }

    void speak(const std::string& line)
    {
        close_page();
        ended_ = false;
        Words words = words_of(line);
        if (words.size() == 1 && words[0] == "-") {
            text_ = code("N999") + shown_picture();
            return;
        }
        if (words.size() < 3) throw std::invalid_argument("a page begins with @NAME EYES MOUTH");
        int blush = 0;
        if (words.back() == "rosy" || words.back() == "deep") {
            blush = words.back() == "rosy" ? 1 : 2;
            words.pop_back();
        }
        const int mouth = expression(mouths, words.back(), "mouth"),
                  look = expression(eyes, words[words.size() - 2], "eyes");
        std::string name = words[0];
        for (std::size_t i = 1; i + 2 < words.size(); ++i) name += ' ' + words[i];
        const int speaker = speaker_number(name);
        text_ = code('N' + three_digits(speaker));
        const int portrait = portrait_of(speaker);
        text_ += shown_picture();
        if (picture_) return; // nobody stands before it
        if (portrait)
            text_ +=
                code(std::string("l") + "xyz"[blush] + two_digits(portrait) + two_digits(look) + two_digits(mouth));
        else if (face_shown_) // whoever has no portrait speaks alone: another's face would seem to say it
            text_ += code(nobody);
        face_shown_ = portrait != 0;
    }

    void add_text(const std::string& line)
    {
        if (text_.empty()) throw std::invalid_argument("a text without a speaker");
        if (++lines_ > lines_a_page) throw std::invalid_argument("a page has three lines");
        if (text_width(line) > line_width) throw std::invalid_argument("the line is longer than 24 characters");
        if (lines_ > 1) text_ += '\0';
        text_ += message_text(line);
    }

    void add_code(const std::string& codes)
    {
        if (!text_.empty()) close_page();
        ended_ = false;
        if (++code_count_ > codes_a_page)
            throw std::invalid_argument("too many commands at once: part them by an empty line");
        codes_ += codes;
    }

    void end()
    {
        if (text_.empty() && codes_.empty()) codes_ = "%o(0)%"; // an end right after a page would leave things open
        close_page("\\E");
        ended_ = true;
    }

    // --- Choices ---

    int label(const std::string& name)
    {
        const auto [found, is_new] = labels_.try_emplace(name, next_label_);
        next_label_ += is_new;
        return found->second;
    }
    void place_label(const std::string& name)
    {
        close_page();
        if (!placed_.emplace(name, true).second) throw std::invalid_argument("\"" + name + "\" stands twice");
        bytes_ += header(label(name));
        ended_ = false;
    }
    void jump(int number) { add_code(call("J", {number})); }

    void add_choice(const std::string& line)
    {
        close_page();
        const std::size_t arrow = line.find(" -> ");
        if (arrow == line.npos) throw std::invalid_argument("a choice is ? TEXT -> LABEL");
        std::string text = line.substr(0, arrow);
        if (text.ends_with('*')) {
            text.pop_back();
            cancel_ = static_cast<int>(choices_.size());
        }
        if (choices_.size() == choices_a_page) throw std::invalid_argument("a page has four choices");
        if (text_width(text) > line_width) throw std::invalid_argument("the choice is longer than 24 characters");
        choices_.push_back({text, label(line.substr(arrow + 4))});
    }

    // The back key answers like the fourth choice.
    void write_choices()
    {
        const int count = static_cast<int>(choices_.size());
        const auto rows = std::ranges::count_if(choices_, [](const Choice& choice) { return !choice.text.empty(); });
        if (count == choices_a_page && cancel_ >= 0 && cancel_ != count - 1)
            throw std::invalid_argument("of four choices the last one is for the back key");
        bytes_ += "\\M" + std::to_string(rows) + "\\S0";
        for (const auto& [text, target] : choices_)
            if (!text.empty()) bytes_ += "%G0%\\P" + message_text(text) + "\\P" + '\0';
        if (std::exchange(quest_card_, false)) bytes_ += "\\Q";
        bytes_ += "\\C" + std::to_string(std::max(cancel_, 0)) + "\\U";
        for (int i = 0; i < choices_a_page; ++i) {
            const int taken = i < count ? i : cancel_ >= 0 ? cancel_ : count - 1;
            bytes_ += header(first_answer + i) + call("J", {choices_[taken].target}) + "\\K";
        }
        choices_.clear();
        cancel_ = -1;
        ended_ = true;
    }

    // --- Commands ---

    int figure(const std::string& name) const
    {
        const auto found = stage_.figures.find(name);
        if (found == stage_.figures.end()) throw std::invalid_argument("no figure \"" + name + "\" on this map");
        return found->second;
    }
    Place place(const std::string& where) const { return find_place(stage_.places, where); }

    void act(const Words& words)
    {
        if (words.empty()) throw std::invalid_argument("an empty command");
        struct Command {
            const char* name;
            std::size_t least, most; // words behind it
            void (SceneWriter::*run)(const Words&);
        };
        static const std::vector<Command> commands{
            {"end", 0, 0, &SceneWriter::end_scene},
            {"goto", 1, 1, &SceneWriter::go_to},
            {"if", 3, 99, &SceneWriter::jump_if},
            {"chapter", 1, 1, &SceneWriter::set_chapter},
            {"flag", 1, 1, &SceneWriter::set_flag},
            {"clear", 1, 1, &SceneWriter::clear_flag},
            {"give", 2, 2, &SceneWriter::give},
            {"take", 2, 2, &SceneWriter::take_item},
            {"quest", 1, 1, &SceneWriter::show_quest},
            {"accept", 1, 1, &SceneWriter::accept},
            {"fulfil", 1, 2, &SceneWriter::fulfil},
            {"join", 1, 1, &SceneWriter::join},
            {"role", 1, 1, &SceneWriter::open_role},
            {"beast", 1, 1, &SceneWriter::open_beast},
            {"battle", 1, 5, &SceneWriter::battle},
            {"facility", 1, 1, &SceneWriter::open_facility},
            {"arena", 1, 1, &SceneWriter::arena},
            {"bouts", 2, 2, &SceneWriter::bouts},
            {"shop", 2, 2, &SceneWriter::shop},
            {"inn", 3, 3, &SceneWriter::inn},
            {"rest", 0, 0, &SceneWriter::rest},
            {"save-point", 0, 1, &SceneWriter::save},
            {"scene", 1, 1, &SceneWriter::other_scene},
            {"warp", 2, 2, &SceneWriter::warp},
            {"move", 2, 200, &SceneWriter::move},
            {"stroll", 2, 200, &SceneWriter::stroll},
            {"camera", 1, 2, &SceneWriter::camera},
            {"balloon", 2, 2, &SceneWriter::balloon},
            {"sound", 1, 1, &SceneWriter::sound},
            {"jingle", 1, 1, &SceneWriter::jingle},
            {"music", 1, 1, &SceneWriter::music},
            {"wait", 1, 1, &SceneWriter::wait},
            {"fade", 2, 2, &SceneWriter::fade},
            {"light", 1, 2, &SceneWriter::light},
            {"shake", 1, 1, &SceneWriter::shake},
            {"picture", 1, 1, &SceneWriter::picture},
            {"leave", 1, 1, &SceneWriter::leave},
            {"leader", 1, 1, &SceneWriter::lead},
            {"order", 2, 4, &SceneWriter::order},
            {"party", 1, 1, &SceneWriter::keep_party},
            {"pay", 1, 1, &SceneWriter::pay},
            {"count", 3, 3, &SceneWriter::count},
            {"travel", 2, 2, &SceneWriter::travel},
            {"ship", 1, 2, &SceneWriter::ship},
            {"airship", 1, 2, &SceneWriter::airship},
            {"ending", 2, 2, &SceneWriter::ending},
            {"followers", 1, 1, &SceneWriter::followers},
            {"guests", 1, 3, &SceneWriter::guests},
            {"look", 2, 2, &SceneWriter::change_look},
            {"forbid", 1, 1, &SceneWriter::forbid},
            {"allow", 1, 1, &SceneWriter::forbid},
            {"portraits", 1, 1, &SceneWriter::portraits},
            {"weather", 1, 1, &SceneWriter::weather},
            {"fog", 1, 2, &SceneWriter::fog},
            {"effect", 2, 3, &SceneWriter::effect},
            {"glow", 3, 4, &SceneWriter::glow},
            {"particle", 3, 6, &SceneWriter::particle},
        };
        for (const Command& command : commands) {
            if (words[0] != command.name) continue;
            if (words.size() - 1 < command.least || words.size() - 1 > command.most)
                throw std::invalid_argument("\"" + words[0] + "\" wants other words behind it");
            return (this->*command.run)(words);
        }
        throw std::invalid_argument("there is no command \"" + words[0] + "\"");
    }

    // --- Where the scene goes on, and what the story remembers ---

    void end_scene(const Words&) { end(); }
    void go_to(const Words& words)
    {
        jump(label(words[1]));
        close_page();
        ended_ = true;
    }
    // if CONDITION -> LABEL
    void jump_if(const Words& words)
    {
        if (words.size() < 4 || words[words.size() - 2] != "->") throw std::invalid_argument("if CONDITION -> LABEL");
        const Conditions asked =
            read_conditions({words.begin() + 1, words.end() - 2}, stage_.world.lexicon, stage_.counts);
        conditional_jump(condition_text(asked), label(words.back()));
    }
    static std::string condition_text(const Conditions& conditions)
    {
        std::string text;
        for (const Condition& condition : conditions) text += (text.empty() ? "" : "&") + condition_text(condition);
        return text;
    }
    static std::string condition_text(const Condition& asked)
    {
        static const std::map<std::string, std::string> names{{"=", "EQ"},  {"!=", "NE"}, {"<", "SE"},
                                                              {"<=", "SE"}, {">", "DE"},  {">=", "DE"}};
        const std::string how = names.at(asked.comparison);
        const int value = asked.value + (asked.comparison == ">") - (asked.comparison == "<");
        const auto joined = [](std::initializer_list<int> numbers) {
            std::string list;
            for (const int number : numbers) list += (list.empty() ? "" : ",") + std::to_string(number);
            return list;
        };
        constexpr int in_party = 403;
        switch (asked.what) {
        case Asked::flag: return 'F' + how + '=' + joined({asked.number, value});
        case Asked::word: return 'H' + how + '=' + joined({asked.number, value});
        case Asked::item: {
            const ItemPlace item = item_place(asked.number);
            return 'I' + how + "2=" + joined({item.group, item.index, value});
        }
        case Asked::gold:
            if (how == "NE") throw std::invalid_argument("gold is compared with =, <, >, <= or >=");
            return 'G' + how + '=' + std::to_string(value);
        case Asked::hero: return (asked.value ? "HEQ=" : "HNE=") + joined({in_party, asked.number});
        }
        return {};
    }
    void conditional_jump(const std::string& condition, int target)
    {
        close_page();
        add_code(code("j(" + condition + ':' + std::to_string(target) + ')'));
        close_page();
    }

    // What decides who is on the map changes when the moves of the page have ended.
    void after_moves()
    {
        if (somebody_moves_) close_page();
    }
    // The game keeps the memo, and all that the story opens, in step with the chapter.
    void set_chapter(const Words& words)
    {
        after_moves();
        set_word(word.chapter, number_of(words[1]));
    }
    void set_flag(const Words& words) { store_flag(words[1], 1); }
    void clear_flag(const Words& words) { store_flag(words[1], 0); }
    void store_flag(const std::string& name, int value)
    {
        after_moves();
        constexpr int last_free = 599;
        const int number = known(stage_.world.lexicon.flags, name, "flag");
        if (number > last_free) set_word(lock, 1);
        add_code(call("F", {number, value}));
        if (number > last_free) set_word(lock, 0);
        if (const auto copy = stage_.flag_words.find(number); copy != stage_.flag_words.end())
            set_word(copy->second, value);
    }
    // count NAME = 3, count NAME + 1
    void count(const Words& words)
    {
        const int place = count_word(stage_.counts, words[1]), value = number_of(words[3]);
        if (words[2] == "=")
            set_word(place, value);
        else if (words[2] == "+" || words[2] == "-")
            add_code(call("A", {place, words[2] == "+" ? value : -value}));
        else
            throw std::invalid_argument("count NAME = N, count NAME + N or count NAME - N");
    }

    void give(const Words& words) { give(item_number(words[1]), number_of(words[2])); }

    // --- Things and quests ---

    void give(int item, int count)
    {
        const auto [group, index] = item_place(item);
        close_page();
        // The codes of the page act before its text is drawn, which shows the item's picture and colour.
        const std::string amount = count > 1 ? "×" + utf8(get_str_large_numL(count, 1)) : "";
        bytes_ += code("N999") + call("i", {group, index, count}) + code("M314") + code("C7") +
                  shift_jis(utf8(row(item_nam_tbl, item))) + code("C0") + shift_jis(amount + "を手に入れた！") + "\\K";
        ended_ = false;
    }
    void take_item(const Words& words)
    {
        const auto [group, index] = item_place(item_number(words[1]));
        add_code(call("I", {group, index, number_of(words[2])}));
    }

    // The next choice shows the quest's card.
    void show_quest(const Words& words)
    {
        constexpr int shown = 249;
        set_word(shown, number_of(words[1]) + 1);
        close_page();
        quest_card_ = true;
    }
    static int quest_word(const Words& words) { return word.side_quest[number_of(words[1]) - first_quest]; }
    void accept(const Words& words)
    {
        constexpr int in_progress = 1;
        set_word(quest_word(words), quest_accepted);
        add_code(call("F", {first_quest_state + number_of(words[1]), in_progress}));
    }
    void fulfil(const Words& words) // some quests have a last stage of their own
    {
        set_word(quest_word(words), words.size() > 2 ? number_of(words[2]) : quest_fulfilled);
    }

    // What the client asked for goes, what the quest's card promises comes.
    void pay(const Words& words)
    {
        constexpr int rewarded = 3, reward_line = 5, coins = 10;
        const int number = number_of(words[1]), quest = number - first_quest;
        if (quest < 0 || quest >= 15) throw std::invalid_argument("the quests from 130 to 144 have a reward");
        for (const QuestTerm& term : sub_quest_clear_tbl[static_cast<std::size_t>(quest)]) {
            if (term.kind != quest_value::item) continue;
            const auto [group, index] = item_place(term.index);
            add_code(call("I", {group, index, term.at_least}));
        }
        set_word(quest_word(words), quest_paid);
        add_code(call("F", {first_quest_state + number, rewarded}));
        std::istringstream rewards(spaced(utf8(quest_setumei_tbl[static_cast<std::size_t>(number)][reward_line])));
        for (std::string reward; rewards >> reward;) {
            const std::size_t times = reward.find("×");
            const std::string name = reward.substr(0, times);
            if (name == "ギルドコイン") {
                add_code(call("K", {coins}));
                close_page();
                bytes_ += code("N999") + shift_jis("ギルドコイン×１０を手に入れた！") + "\\K";
            } else {
                // Full-width digits: the last byte is 0x90 to 0x99.
                give(item_number(name), times == reward.npos ? 1 : static_cast<unsigned char>(reward.back()) - 0x90);
            }
        }
    }
    static std::string spaced(std::string list)
    {
        const std::string comma = "、";
        for (std::size_t at; (at = list.find(comma)) != list.npos;) list.replace(at, comma.size(), " ");
        return list;
    }

    // --- The party ---

    // Whoever joins walks behind the leader from now on. When the leader leaves, the next hero walks in front.
    // They have not been idle: a level below the best.
    void join(const Words& words)
    {
        change_party("CON", words);
        add_code(named("LSET", words[1] + ",0,-1"));
    }
    void leave(const Words& words) { change_party("COF", words); }
    void change_party(const std::string& command, const Words& words)
    {
        add_code(named(command, std::to_string(number_of(words[1]))));
        show_leader();
    }
    void show_leader()
    {
        constexpr int leader = 8;
        add_code(named("CSET", std::to_string(leader)));
        add_code(call("z", {0}));
    }
    // role NAME: its hero can take it from now on; beast NAME: the party can call it
    void open_role(const Words& words)
    {
        const auto role = std::ranges::find(roleNameTbl, words[1], [](auto name) { return utf8(name); });
        if (role == roleNameTbl.end()) throw std::invalid_argument("no role \"" + words[1] + "\"");
        add_code(named("ROLE_SET", std::to_string(role - roleNameTbl.begin())));
    }
    void open_beast(const Words& words)
    {
        const auto beast =
            std::ranges::find(divine_beasts, words[1], [](const DivineBeast& one) { return utf8(one.name); });
        if (beast == divine_beasts.end()) throw std::invalid_argument("no divine beast \"" + words[1] + "\"");
        set_word(beast->word, beast->at_least);
    }
    // A party that walks behind this hero already stays where it stands.
    void lead(const Words& words)
    {
        const int hero = number_of(words[1]);
        const std::string leads = own_label();
        conditional_jump(condition_text({Asked::word, word.leader_look, "=", hero}), label(leads));
        set_locked({{word.leader_look, hero}});
        show_leader();
        place_label(leads);
    }
    // order HERO...: all who are in the party; they keep their places in battle
    void order(const Words& words)
    {
        for (std::size_t i = 1; i < words.size(); ++i)
            set_locked({{word.formation[static_cast<int>(i) - 1], number_of(words[i])}});
        change_party("CON", words); // who is there already joins nobody, but the others follow
    }
    // guests LOOK [LOOK], guests none: they walk behind the party, on all maps
    void guests(const Words& words)
    {
        for (std::size_t i = 0; i < word.guests.length; ++i) {
            const bool comes = i + 1 < words.size() && words[i + 1] != "none";
            const int look = comes ? known(stage_.world.lexicon.looks, words[i + 1], "look") : 0;
            constexpr int last_main_character = 15;
            if (look > last_main_character) throw std::invalid_argument("guests are main characters, looks 2 to 15");
            set_word(word.guests[static_cast<int>(i)], look);
        }
        add_code(call("z", {0}));
    }
    // followers hide, followers show: scenes may place the heroes themselves
    void followers(const Words& words)
    {
        if (words[1] != "hide" && words[1] != "show") throw std::invalid_argument("followers hide or followers show");
        add_code(call("z", {words[1] == "hide"}));
    }
    // look FIGURE LOOK
    void change_look(const Words& words)
    {
        const int look = known(stage_.world.lexicon.looks, words[2], "look");
        add_code(named("ICH", std::to_string(figure(words[1])) + ',' + std::to_string(look)));
    }
    // party keep, party back
    void keep_party(const Words& words)
    {
        if (words[1] != "keep" && words[1] != "back") throw std::invalid_argument("party keep or party back");
        add_code(named("PSAV", words[1] == "keep" ? "0" : "1"));
        show_leader();
    }

    // --- Battles, shops and other facilities ---

    void facility(const std::string& parameters)
    {
        close_page();
        bytes_ += "\\G(" + parameters + ")\\K";
        ended_ = false;
    }
    // battle GROUP [at PLACE] [against FIGURE]
    void battle(const Words& words)
    {
        std::string place, foe;
        for (std::size_t i = 2; i < words.size(); i += 2) {
            if (i + 1 == words.size() || (words[i] != "at" && words[i] != "against"))
                throw std::invalid_argument("battle GROUP at PLACE against FIGURE");
            (words[i] == "at" ? place : foe) = words[i + 1];
        }
        const int group = number_of(words[1]);
        if (!foe.empty()) introduce(foe, leader_of(group));
        facility("G=0,P=" + std::to_string(group) + (place.empty() ? "" : ",F=" + std::to_string(number_of(place))));
        if (!foe.empty() && !follows("camera")) camera({"camera", "back", "60"});
        silent_ = true;
    }
    // Who comes alone, best in the middle, or else was made first.
    static int leader_of(int group)
    {
        constexpr int first_group = 150, middle = 4;
        const Formation formation = row_or(formation_tbl, group - first_group, {});
        return std::ranges::min(formation, {}, [&](int monster) {
            return std::tuple(monster <= 0, std::ranges::count(formation, monster), monster != formation[middle],
                              monster);
        });
    }
    // The view goes to the foe, it stirs, and its name appears.
    void introduce(const std::string& name, int monster)
    {
        const auto& figures = stage_.script.figures;
        const auto found = std::ranges::find_if(
            figures, [&](const Figure& one) { return one.name == name || (one.name.empty() && one.place == name); });
        if (found == figures.end()) throw std::invalid_argument("no figure \"" + name + "\" on this map");
        close_page();
        portraits({"portraits", "away"});
        camera({"camera", found->place, "14"});
        close_page();
        move({"move", name, "hop", "1"});
        add_code(code("V08"));
        close_page();
        add_code(named("FOE", std::to_string(monster)));
        wait({"wait", "120"});
        close_page();
    }
    bool follows(const std::string& command) const // before anybody speaks again
    {
        for (std::size_t i = at_ + 1; i < scene_.lines.size(); ++i) {
            const std::string& next = scene_.lines[i].text;
            if (next.starts_with("! " + command + ' ')) return true;
            if (!next.empty() && !next.starts_with("! ")) break;
        }
        return false;
    }
    // After a fight there is no music until somebody asks for it.
    void break_silence(const std::string& line)
    {
        if (!silent_ || line.empty()) return;
        silent_ = false;
        for (std::size_t i = at_; i < scene_.lines.size(); ++i) { // what follows before anybody speaks again
            const std::string& next = scene_.lines[i].text;
            forgot_music_ = next == "! music stop";
            if (next.starts_with("! music") || next.starts_with("! battle")) return;
            if (!next.empty() && !next.starts_with("! ")) break;
        }
        const int music = field_data(stage_.script.field).music;
        if (music < 0) return;
        close_page();
        add_code(code("M0" + two_digits(music)));
        close_page();
    }
    void open_facility(const Words& words)
    {
        static const std::map<std::string, std::string> facilities{
            {"roles", "G=14"}, {"world-map", "G=13"}, {"exchange", "G=1,P=7"}};
        if (words[1] == "lures") return lure("G=11");
        if (words[1] == "all-lures") return lure("G=12");
        const auto found = facilities.find(words[1]);
        if (found == facilities.end()) throw std::invalid_argument("no facility \"" + words[1] + "\"");
        if (words[1] == "roles") add_code(named("ROLE_SET", "0")); // the crystals in the bag become roles
        facility(found->second);
    }
    void lure(const std::string& kind) // whoever was lured comes at once
    {
        constexpr int lured_battle = 199;
        const std::string none_lured = own_label();
        facility(kind);
        conditional_jump("FEQ=" + std::to_string(int{flag.saves_after_battle}) + ",0", label(none_lured));
        facility("G=0,P=" + std::to_string(lured_battle));
        place_label(none_lured);
    }
    // arena LABEL: where the scene goes on when a cup and a rank were chosen and paid for.
    void arena(const Words& words)
    {
        constexpr int nobody_entered = 99;
        facility("G=5");
        conditional_jump("HNE=" + std::to_string(int{word.arena_cup}) + ',' + std::to_string(nobody_entered),
                         label(words[1]));
    }
    // bouts WON LOST: three teams in a row; who wins gets the coins, and the next rank opens.
    void bouts(const Words& words)
    {
        constexpr int first_team = 210, cups = 4, ranks = 3;
        const std::string hall = own_label(), over = hall + "over";
        const auto is = [](int place, int value) {
            return "HEQ=" + std::to_string(place) + ',' + std::to_string(value);
        };
        for (int cup = 0; cup < cups; ++cup) {
            const std::string next = hall + "after" + std::to_string(cup);
            conditional_jump("HNE=" + std::to_string(int{word.arena_cup}) + ',' + std::to_string(cup), label(next));
            facility("G=2,P=" + std::to_string(first_team + 3 * cup));
            jump(label(over));
            place_label(next);
        }
        place_label(over);
        add_code(call("F", {int{flag.arena}, 0}));
        conditional_jump("FEQ=" + std::to_string(int{flag.battle_lost}) + ",1", label(words[2]));
        for (int match = 0; match < cups * ranks; ++match) {
            conditional_jump(is(word.arena_cup, match / ranks) + '&' + is(word.arena_rank, match % ranks),
                             label(hall + "won" + std::to_string(match)));
        }
        for (int match = 0; match < cups * ranks; ++match) {
            const int coins = tougijyou_syouhin_coin_num[static_cast<std::size_t>(match)];
            place_label(hall + "won" + std::to_string(match));
            add_code(call("K", {coins}));
            const bool last = match + 1 == cups * ranks;
            add_code(call("F", {last ? int{flag.arena_mastered} : flag.arena_ranks[match + 1], last ? 4 : 1}));
            close_page();
            bytes_ += code("N999") +
                      shift_jis("ギルドコイン×" + utf8(get_str_large_numL(coins, 1)) + "を手に入れた！") + "\\K";
            ended_ = false;
            jump(label(words[1]));
        }
        ended_ = true;
    }
    std::string own_label() { return "#" + std::to_string(next_label_); }
    void set_word(int place, int value) { add_code(call("H", {place, value})); }
    // Some words keep their value unless another one unlocks them.
    void set_locked(std::initializer_list<std::pair<int, int>> words)
    {
        set_word(lock, 1);
        for (const auto& [place, value] : words) set_word(place, value);
        set_word(lock, 0);
    }

    // Buying, selling equipment, selling other things, until the back key leaves. Shop 0 opens inside the message; the
    // others when the scene has ended.
    void shop(const Words& words)
    {
        constexpr int goods = 464, sells = 448, keeper = 250, opens_later = 301;
        enum { buy = 1, sell };
        const bool equipment = words[1] == "equipment";
        if (!equipment && words[1] != "items") throw std::invalid_argument("a shop sells items or equipment");
        const int shop = number_of(words[2]);

        const std::string counter = own_label();
        place_label(counter);
        set_locked({{goods, equipment}, {sells, 0}});
        set_word(keeper, shop);
        add_code(code("N999") + named("SH_MSG", "1")); // the question has no name over it, as after a purchase
        close_page();

        for (const char* row : {"buy", "equipment", "others"}) choices_.push_back({"　", label(counter + row)});
        choices_.push_back({"", label(counter + "leave")});
        write_choices();

        place_label(counter + "buy");
        add_code(named("SH_MSG", "0"));
        if (shop != 0) {
            set_word(opens_later, 1);
            end();
        } else {
            facility("G=1,P=" + std::to_string(buy));
            jump(label(counter));
        }
        for (const int kind : {1, 2}) {
            place_label(counter + (kind == 1 ? "equipment" : "others"));
            set_locked({{sells, kind}});
            add_code(named("SH_MSG", "0"));
            facility("G=1,P=" + std::to_string(sell));
            jump(label(counter));
        }
        place_label(counter + "leave");
        add_code(named("SH_MSG", "0"));
        close_page();
    }

    void sleep()
    {
        constexpr int to_black = 14, from_black = 13, steps = 20, inn_jingle = 15;
        add_code(call("E", {to_black, steps, 0, 0, 0}));
        close_page();
        add_code(named("YAD", "0"));
        add_code(code("M3" + two_digits(inn_jingle)));
        add_code(code("m(w150)"));
        close_page();
        add_code(call("E", {from_black, steps, 0, 0, 0}));
        close_page();
    }
    void rest(const Words&) { sleep(); }
    // inn GOLD else LABEL
    void inn(const Words& words)
    {
        const int price = number_of(words[1]);
        if (words[2] != "else") throw std::invalid_argument("inn GOLD else LABEL");
        conditional_jump("GLE=" + std::to_string(price - 1), label(words[3]));
        add_code(call("y", {-price}));
        sleep();
    }
    // Where monsters live, the pillar also calls them.
    void save(const Words& words) // `plain`: the scene has asked already
    {
        constexpr int first_wild_field = 19, leaves = 2;
        const std::string pillar = own_label();
        if (words.size() == 1 && stage_.script.field >= first_wild_field) {
            choices_ = {{"セーブする", label(pillar)},
                        {"魔物の気配の調整", label(pillar + "lures")},
                        {"何もしない", label(pillar + "over")}};
            cancel_ = leaves;
            write_choices();
            place_label(pillar + "lures");
            conditional_jump("HDE=" + std::to_string(int{word.chapter}) + ",60", label(pillar + "all"));
            lure("G=11");
            jump(label(pillar + "over"));
            place_label(pillar + "all"); // later on it knows every rate
            lure("G=12");
            jump(label(pillar + "over"));
        }
        place_label(pillar);
        add_code(call("H", {word.save_point_request, 1}));
        place_label(pillar + "over");
    }

    // --- To other scenes and places ---

    void other_scene(const Words& words)
    {
        const auto found = stage_.scenes.find(words[1]);
        if (found == stage_.scenes.end()) throw std::invalid_argument("no scene \"" + words[1] + "\" on this map");
        jump(found->second);
        close_page();
        ended_ = true;
    }
    // warp PLACE FACING, on the same map, when the scene ends
    void warp(const Words& words)
    {
        const Place to = place(words[1]);
        add_code(code(std::string("t(") + turn_letters[facing_of(words[2])] + ",X" + std::to_string(to.x) + ",Y" +
                      std::to_string(to.y) + ')'));
    }

    Arrival arrival(const std::string& where, int facing) const
    {
        const std::size_t slash = where.find('/');
        if (slash == where.npos) throw std::invalid_argument("another map's place is MAP/PLACE");
        return find_arrival(stage_.world, where.substr(0, slash), where.substr(slash + 1), facing);
    }
    // travel MAP/PLACE FACING: the scene ends there, on another map
    void travel(const Words& words)
    {
        constexpr int name_shows = 71, steps = 20;
        const int facing = facing_of(words[2]);
        const Arrival to = arrival(words[1], facing);
        if (!dark_) fade({"fade", "out", std::to_string(steps)});
        set_word(word.place_name, to.field);
        if (const int point = field_data(to.field).travel.point; point >= 0)
            add_code(named("MBIT", std::to_string(point + 1)));
        add_code(call("F", {name_shows, 1}));
        add_code(code(std::string("t(") + turn_letters[facing] + ",X" + std::to_string(to.x) +
                      (to.right_half ? ".5" : "") + ",Y" + std::to_string(to.y) + (to.lower_half ? ".5" : "") + ",0x" +
                      hexadecimal(to.field * 4) + ')'));
        end();
    }
    static std::string hexadecimal(int number)
    {
        std::ostringstream text;
        text << std::hex << number;
        return text.str();
    }

    // forbid travel, allow travel: by the map of the world
    void forbid(const Words& words)
    {
        constexpr int travel_forbidden = 418;
        if (words[1] != "travel") throw std::invalid_argument("forbid travel or allow travel");
        set_word(travel_forbidden, words[0] == "forbid");
    }

    // ship PLACE, of the world map; ship away
    void ship(const Words& words) { leave_vehicle(words, flag.parked_ship, word.ship_x, word.ship_y); }
    void airship(const Words& words) { leave_vehicle(words, flag.parked_airship, word.airship_x, word.airship_y); }
    void leave_vehicle(const Words& words, int parked, int x, int y)
    {
        constexpr int cell = 60;
        if (words.back() != "away") {
            const Place at = find_place(stage_.world.places.at("w_map"), words.back());
            set_word(x, at.x * cell);
            set_word(y, at.y * cell);
        }
        add_code(call("F", {parked, words.back() != "away"}));
    }

    // ending MAP/PLACE FACING: the last text scrolls by; a saved game goes on there
    void ending(const Words& words)
    {
        constexpr int shows_ending = 10;
        const Arrival to = arrival(words[1], facing_of(words[2]));
        set_word(word.clear_start[0], to.field);
        set_word(word.clear_start[1], to.x * 60);
        set_word(word.clear_start[2], to.y * 60);
        set_word(word.clear_start[3], facing_of(words[2]));
        set_word(word.chapter, after_the_story);
        add_code(named("CLRSAV", "0"));
        close_page();
        set_word(word.exit_request, shows_ending);
        end();
    }

    // --- Figures, view and sound ---

    // move NAME right 3 speed 6 then face left then wait 30
    void move(const Words& words)
    {
        add_code(code(program(words)));
        somebody_moves_ = true;
    }
    // stroll NAME STEP then STEP: again and again
    void stroll(const Words& words) { add_code(code(program(in_short_steps(words)) + "+S00")); }
    // Cell by cell: whoever is on the way to somewhere far answers nobody.
    static Words in_short_steps(const Words& words)
    {
        Words result(words.begin(), words.begin() + 2);
        for (auto step = words.begin() + 2; step < words.end();) {
            const auto end = std::find(step, words.end(), "then");
            const bool walks =
                end - step >= 2 && (*step == "left" || *step == "right" || *step == "up" || *step == "down");
            const auto wait = std::find(step, end, "wait");
            for (int cells = walks ? number_of(step[1]) : 1; cells > 1; --cells) {
                result.insert(result.end(), {*step, "1"});
                result.insert(result.end(), step + 2, wait);
                result.push_back("then");
            }
            if (walks) result.insert(result.end(), {*step, "1"});
            result.insert(result.end(), walks ? step + 2 : step, end);
            if (end == words.end()) break;
            result.push_back("then");
            step = end + 1;
        }
        return result;
    }
    std::string program(const Words& words) const
    {
        std::string program = "m" + std::to_string(figure(words[1])) + '(';
        int steps = 1;
        bool first = true;
        for (std::size_t i = 2; i < words.size(); ++i) {
            if (words[i] == "then") {
                if (first) throw std::invalid_argument("an empty step");
                if (++steps > steps_a_move) throw std::invalid_argument("a move has at most 25 steps");
                program += ")+(";
                first = true;
                continue;
            }
            if (!first) program += ',';
            program += step(words, i);
            first = false;
        }
        if (first) throw std::invalid_argument("an empty step");
        return program + ')';
    }
    std::string step(const Words& words, std::size_t& i) const
    {
        static const std::map<std::string, std::string> plain{{"hide", "C1"}, {"show", "C0"}, {"at-once", "J"}},
            numbered{{"right", "R"}, {"up", "U"},   {"left", "L"}, {"down", "D"},
                     {"speed", "S"}, {"wait", "W"}, {"hop", "P"}};
        const std::string& word = words[i];
        if (const auto found = plain.find(word); found != plain.end()) return found->second;
        if (++i >= words.size()) throw std::invalid_argument("\"" + word + "\" wants one more word");
        if (const auto found = numbered.find(word); found != numbered.end())
            return found->second + std::to_string(number_of(words[i]));
        if (word == "face") return std::string(1, turn_letters[facing_of(words[i])]);
        if (word == "to") {
            const Place to = place(words[i]);
            return 'X' + std::to_string(to.x) + ",Y" + std::to_string(to.y);
        }
        throw std::invalid_argument("no figure can \"" + word + "\"");
    }

    // camera PLACE [SPEED], camera back
    void camera(const Words& words)
    {
        const std::string speed = words.size() > 2 ? std::to_string(number_of(words[2])) : "8";
        if (words[1] == "back") return add_code(code("m202(X255,Y255,S" + speed + ')'));
        const Place to = place(words[1]);
        const double half_screen_x = 7.5, half_screen_y = 5; // in cells, to the corner of the middle one
        add_code(code("m200(X" + cells(std::max(0.0, to.x - half_screen_x)) + ",Y" +
                      cells(std::max(0.0, to.y - half_screen_y)) + ",S" + speed + ')'));
    }
    void balloon(const Words& words)
    {
        static const std::map<std::string, int> kinds{{"thought", 1}, {"surprise", 2}, {"question", 3}, {"song", 4}};
        const int kind = known(kinds, words[2], "balloon");
        add_code(named("FUKI", std::to_string(figure(words[1])) + ',' + std::to_string(kind) + ",90"));
    }

    void sound(const Words& words) { add_code(code("M1" + two_digits(number_of(words[1])))); }
    void jingle(const Words& words) { add_code(code("M3" + two_digits(number_of(words[1])))); }
    void music(const Words& words)
    {
        constexpr int remembered = 98, stop = 99;
        int number = stop;
        if (words[1] == "back") {
            const int of_map = field_data(stage_.script.field).music;
            number = std::exchange(forgot_music_, false) && of_map >= 0 ? of_map : remembered;
        } else if (words[1] != "stop") {
            number = number_of(words[1]);
        }
        add_code(code("M0" + two_digits(number)));
    }
    void wait(const Words& words) { add_code(code("m(w" + std::to_string(number_of(words[1])) + ')')); }

    void fade(const Words& words)
    {
        static const std::map<std::string, int> kinds{{"in", 13}, {"out", 14}, {"white-in", 15}, {"white-out", 16}};
        close_page();
        if (picture_ && words[1].ends_with("in")) add_code(shown_picture()); // it comes out of the dark, not the map
        add_code(call("E", {known(kinds, words[1], "fade"), number_of(words[2]), 0, 0, 0}));
        close_page();
        dark_ = words[1].ends_with("out");
        // What comes next is told over the dark, or the white: only the map stays covered.
        if (dark_) portraits({"portraits", "away"});
        constexpr int field_black = 2, field_white = 4;
        if (dark_) add_code(call("F", {flag.screen_covered, words[1] == "out" ? field_black : field_white}));
    }

    // --- Light, weather and pictures ---

    // light RRGGBB PERCENT, light evening, light back
    void light(const Words& words)
    {
        if (words[1] == "back")
            return last_that_fits(
                stage_.script.lights, [](const Light& light) { return lit(light.colour, light.percent); },
                call("H", {word.bloom, 0}) + no_tint);
        if (words.size() != (words[1] == evening ? 2 : 3)) throw std::invalid_argument("light RRGGBB PERCENT");
        add_code(lit(words[1], words.back()));
    }
    inline static const std::string no_tint = named("HALF", "0,30");
    // The low sun is a glow of the map and no colour over it: lamps and the small map stay as by day.
    static std::string lit(const std::string& colour, const std::string& percent)
    {
        constexpr int low_sun = 2;
        if (colour == evening) return call("H", {word.bloom, low_sun}) + no_tint;
        return call("H", {word.bloom, 0}) + named("HALF", "1," + std::to_string(number_of("0x" + colour)) + ',' +
                                                              std::to_string(number_of(percent)));
    }
    // fog PERCENT [STEPS], fog none [STEPS], fog back: it drifts over the map
    void fog(const Words& words)
    {
        const std::string steps = words.size() > 2 ? std::to_string(number_of(words[2])) : "60";
        const std::string none = named("WFOG_OFF", steps);
        if (words[1] == "back")
            return last_that_fits(
                stage_.script.fogs, [](const Light& fog) { return named("WFOG_ON", "0," + fog.percent); }, none);
        add_code(words[1] == "none" ? none : named("WFOG_ON", steps + ',' + std::to_string(number_of(words[1]))));
    }
    // The last light or fog of the map that fits, or none. One page asks for all: whoever enters the map waits for it.
    template <class Write> void last_that_fits(const std::vector<Light>& lights, Write write, const std::string& none)
    {
        const std::string name = own_label();
        const auto always =
            std::ranges::find_if(lights.rbegin(), lights.rend(), [](const Light& light) { return light.when.empty(); });
        std::string questions;
        for (auto light = lights.rbegin(); light != always; ++light)
            questions += (questions.empty() ? "" : "#") + condition_text(light->when) + ':' +
                         std::to_string(label(name + std::to_string(light - lights.rbegin())));
        if (!questions.empty()) {
            close_page();
            add_code(code("j(" + questions + ')'));
            close_page();
        }
        add_code(always == lights.rend() ? none : write(*always));
        if (questions.empty()) return;
        for (auto light = lights.rbegin(); light != always; ++light) {
            jump(label(name + "end"));
            place_label(name + std::to_string(light - lights.rbegin()));
            add_code(write(*light));
        }
        place_label(name + "end");
    }
    // What happens to the whole picture of the map: effect KIND AIM STEPS. It stays until its aim is 0.
    void effect(const Words& words)
    {
        constexpr const char* names[]{"SEPIA", "INVERT", "TWIRL", "VORTEX", "BLOOM", "VIGNETTE", "FadeEffect"};
        static const Numbers kinds{{"sepia", 0}, {"negative", 1}, {"twirl", 2}, {"vortex", 3},
                                   {"glow", 4},  {"corners", 5},  {"cover", 6}};
        const std::string name = names[known(kinds, words[1], "effect")], steps = words.size() > 3 ? words[3] : "0";
        const int aim = number_of(words[2]);
        if (name == "FadeEffect") return add_code(named(name, (aim ? "1," : "0,") + steps));
        add_code(named(name, (aim || steps != "0" ? "1," : "0,") + std::to_string(aim) + ',' + steps));
    }
    // glow FIGURE PERCENT STEPS [COLOUR]
    void glow(const Words& words)
    {
        constexpr int keeps = 4;
        static const std::map<std::string, int> colours{{"white", 0}, {"yellow", 1}, {"cyan", 2}, {"black", 3}};
        const int colour = words.size() > 4 ? known(colours, words[4], "colour") : keeps;
        add_code(named("EFFECT", "1," + std::to_string(figure(words[1])) + ',' + words[2] + ',' + words[3] + ',' +
                                     std::to_string(colour)));
    }
    // particle EFFECT at PLACE [to PLACE STEPS]
    void particle(const Words& words)
    {
        if (words[2] != "at" || (words.size() != 4 && words.size() != 7))
            throw std::invalid_argument("particle EFFECT at PLACE [to PLACE STEPS]");
        const Place from = place(words[3]), to = words.size() > 4 ? place(words[5]) : from;
        const auto middle = [](const Place& of) {
            return ',' + std::to_string(of.x) + ".5," + std::to_string(of.y) + ".5";
        };
        add_code(named("M_PARTICLE",
                       words[1] + ",0,0" + middle(from) + middle(to) + ',' + (words.size() > 4 ? words[6] : "0")));
    }
    // weather snow, weather back: until then it falls all over the map
    void weather(const Words& words)
    {
        static const std::map<std::string, int> kinds{{"back", 0}, {"snow", 1}, {"blossoms", 2}, {"leaves", 3}};
        const int kind = known(kinds, words[1], "weather");
        add_code(call("F", {flag.weather_chosen, kind}) + call("F", {flag.weather_everywhere, kind != 0}));
    }
    // portraits away: until somebody speaks again
    void portraits(const Words& words)
    {
        if (words[1] != "away") throw std::invalid_argument("portraits away");
        add_code(code(nobody));
    }
    std::string shown_picture()
    {
        const bool ended = std::exchange(picture_ended_, false);
        return picture_ || ended ? code("h0" + two_digits(picture_)) : "";
    }
    // picture NAME, picture none: all pages from here on show it
    void picture(const Words& words)
    {
        close_page();
        picture_ended_ = picture_ && words[1] == "none";
        picture_ = words[1] == "none" ? 0 : known(stage_.world.lexicon.pictures, words[1], "picture");
    }
    void shake(const Words& words) { add_code(code('V' + two_digits(number_of(words[1])))); }

    struct Choice {
        std::string text;
        int target;
    };
    const Scene& scene_;
    Stage& stage_;
    int& next_label_;
    std::size_t at_ = 0;                       // of the scene's lines
    bool face_shown_ = false, silent_ = false; // silent after a fight
    bool forgot_music_ = false;                // and is to stay so: no music is remembered
    std::string bytes_, text_, codes_;
    int lines_ = 0, code_count_ = 0, cancel_ = -1, picture_ = 0;
    bool ended_ = true, quest_card_ = false, dark_ = false, somebody_moves_ = false, picture_ended_ = false;
    std::vector<Choice> choices_;
    std::map<std::string, int> labels_;
    std::map<std::string, bool> placed_;
};

}

std::string scene_messages(const Scene& scene, Stage& stage, int& next_label)
{
    return SceneWriter(scene, stage, next_label).write();
}
