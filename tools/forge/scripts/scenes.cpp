/*
 * Turns the lines of one scene into the bytes of its messages. SceneWriter::write walks the lines,
 * and take sends each by its first characters to speak, add_text, add_choice, place_label or act,
 * whose commands call back into the writer. Text and codes gather in text_ and codes_ until
 * close_page moves them to bytes_, so whatever adds to bytes_ itself needs the page closed before.
 * ended_ tells whether the way through the scene has stopped at an end, a jump or a question; if
 * not, write adds the end.
 */
#include "scenes.h"

#include "commands.h"
#include "texts.h"

#include "data/fields.h"
#include "data/portraits.h"

#include <algorithm>

namespace {

constexpr int lines_a_page = 3, choices_a_page = 4, codes_a_page = 32, first_answer = 99000;

// The order of both lists is part of the output: a name is written as its position counted from 1,
// so new names can only go to the end.
const std::vector<std::string> eyes{"neutral",   "smile", "happy",  "closed", "angry", "resolute", "sad",     "worried",
                                    "surprised", "wink",  "sleepy", "aside",  "down",  "tearful",  "squeezed"};
const std::vector<std::string> mouths{"neutral", "smile", "laugh", "grin",  "talk",  "speak", "oh",  "sad",
                                      "pout",    "stern", "shout", "teeth", "smirk", "cat",   "wavy"};

// The zero byte ends the number. It is part of the message, so these strings must not pass through
// anything that stops at a zero.
std::string header(int number) { return '\\' + std::to_string(number) + '\0'; }
// Works from 0 to 999; from 1000 on the first character would no longer be a digit.
std::string three_digits(int number) { return static_cast<char>('0' + number / 100) + two_digits(number % 100); }

int expression(const std::vector<std::string>& names, const std::string& name, const char* kind)
{
    const auto found = std::ranges::find(names, name);
    if (found == names.end()) throw std::invalid_argument("no " + std::string(kind) + " \"" + name + "\"");
    return static_cast<int>(found - names.begin()) + 1;
}

}

std::string SceneWriter::write()
{
    bytes_ = header(stage.scenes.at(scene_.name));
    if (is_long()) bytes_ += call("F", {flag.no_skipping, 0});
    // The position is a member because follows and break_silence look ahead from it.
    for (at_ = 0; at_ < scene_.lines.size(); ++at_) {
        const Line& line = scene_.lines[at_];
        try {
            take(line.text);
        } catch (const std::exception& fault) {
            throw fault_in(stage.script, line.number, fault.what());
        }
    }
    if (!ended_) end();
    // A label gets its number when it is first mentioned, perhaps long before it is placed. Only
    // here, after the last line, is it certain that one is missing.
    for (const auto& [label, number] : labels_)
        if (!placed_.contains(label))
            throw fault_in(stage.script, scene_.line, "\"" + label + "\" stands nowhere in the scene");
    return bytes_;
}

// Whoever has seen a long scene may skip it. A few words are read as fast.
bool SceneWriter::is_long() const
{
    constexpr int pages = 6;
    const auto speaks = [](const Line& line) { return line.text.starts_with('@'); };
    // The count is checked first, so lines[0] is read only where there are lines. Only lines that
    // begin with @ count, however much text follows them.
    return std::ranges::count_if(scene_.lines, speaks) >= pages && !scene_.lines[0].text.starts_with(": ");
}

void SceneWriter::take(const std::string& line)
{
    break_silence(line);
    // Choices are collected until a line comes that is none. They must be written before that line
    // is handled, or it would land in front of its question.
    if (!line.starts_with("? ") && !choices_.empty()) write_choices();
    if (line.empty()) return close_page();
    if (line.starts_with('@')) return speak(line.substr(1));
    if (line.starts_with("? ")) return add_choice(line.substr(2));
    if (line.starts_with(": ")) return place_label(line.substr(2));
    if (line.starts_with("! ")) return act(words_of(line.substr(2)));
    // The marks need their blank: "!Hello" is text and no command.
    add_text(line);
}

// The first command of that name decides; if its number of words does not fit, no other is tried.
// least and most count the words behind the name. Commands may call this themselves, as fade does.
void SceneWriter::act(const Words& words)
{
    if (words.empty()) throw std::invalid_argument("an empty command");
    for (const auto& commands : {story_commands(), party_commands(), facility_commands(), travel_commands(),
                                 figure_commands(), picture_commands()})
        for (const Command& command : commands) {
            if (words[0] != command.name) continue;
            if (words.size() - 1 < command.least || words.size() - 1 > command.most)
                throw std::invalid_argument("\"" + words[0] + "\" wants other words behind it");
            return command.run(*this, words);
        }
    throw std::invalid_argument("there is no command \"" + words[0] + "\"");
}

void SceneWriter::close_page(const char* how)
{
    if (!text_.empty() && lines_ == 0) throw std::invalid_argument("a speaker without a word");
    // With nothing gathered no ending is written either, so calling this twice in a row does no
    // harm.
    if (text_.empty() && codes_.empty()) return;
    // While a picture is shown, a page made of codes alone ends with \B in place of \K. Pages with
    // text and other endings stay as they are.
    const bool keeps_picture = picture && text_.empty() && std::string_view(how) == "\\K";
    bytes_ += text_ + codes_ + (keeps_picture ? "\\B" : how);
    text_.clear();
    codes_.clear();
    lines_ = code_count_ = 0;
    somebody_moves = false;
}

void SceneWriter::speak(const std::string& line)
{
    close_page();
    ended_ = false;
    Words words = words_of(line);
    if (words.size() == 1 && words[0] == "-") {
        // The page begins with the code for its speaker, so text_ is no longer empty. That is how
        // add_text knows that somebody speaks, and close_page that the words are still to come.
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
    // The name is all that stands before the last two words, so it may have blanks. "@Old Man
    // smile talk rosy" gives blush 1, mouth "talk", eyes "smile" and the name "Old Man".
    for (std::size_t i = 1; i + 2 < words.size(); ++i) name += ' ' + words[i];
    const int speaker = speaker_number(name);
    text_ = code('N' + three_digits(speaker));
    const int portrait = portrait_of(speaker);
    text_ += shown_picture();
    if (picture) return; // nobody stands before it
    // The letter carries the blush: x for none, y for rosy, z for deep. The numbers for portrait,
    // eyes and mouth follow; "smile talk" gives 2 and 5.
    if (portrait)
        text_ += code(std::string("l") + "xyz"[blush] + two_digits(portrait) + two_digits(look) + two_digits(mouth));
    else if (face_shown_) // whoever has no portrait speaks alone: another's face would seem to say it
        text_ += code(nobody);
    face_shown_ = portrait != 0;
}

void SceneWriter::add_text(const std::string& line)
{
    if (text_.empty()) throw std::invalid_argument("a text without a speaker");
    if (++lines_ > lines_a_page) throw std::invalid_argument("a page has three lines");
    if (text_width(line) > line_width) throw std::invalid_argument("the line is longer than 24 characters");
    // A zero byte parts the lines of a page; none stands after the last.
    if (lines_ > 1) text_ += '\0';
    text_ += message_text(line);
}

// Text and codes never share a page: an open text is closed first. The limit counts calls of this
// method, not codes, as one call may bring several.
void SceneWriter::add_code(const std::string& codes)
{
    if (!text_.empty()) close_page();
    ended_ = false;
    if (++code_count_ > codes_a_page)
        throw std::invalid_argument("too many commands at once: part them by an empty line");
    codes_ += codes;
}

// Writes a finished page past codes_, so neither the limit nor the \B for pictures applies to it.
void SceneWriter::add_page(const std::string& codes)
{
    close_page();
    bytes_ += codes + "\\K";
    ended_ = false;
}

void SceneWriter::end()
{
    // close_page writes nothing for an empty page, not even \E, so there must be something on it.
    if (text_.empty() && codes_.empty()) codes_ = "%o(0)%"; // an end right after a page would leave things open
    close_page("\\E");
    ended_ = true;
}

int SceneWriter::label(const std::string& name)
{
    const auto [found, is_new] = labels_.try_emplace(name, next_label_);
    // Moves on only when the name is new; asking again gives the same number.
    next_label_ += is_new;
    return found->second;
}
void SceneWriter::place_label(const std::string& name)
{
    close_page();
    if (!placed_.emplace(name, true).second) throw std::invalid_argument("\"" + name + "\" stands twice");
    bytes_ += header(label(name));
    // Others can jump here, so the scene needs an end from here on even if the lines before it had
    // one.
    ended_ = false;
}

void SceneWriter::go_to(int label)
{
    add_code(call("J", {label}));
    close_page();
    // Must come after add_code, which sets it to false.
    ended_ = true;
}
// The jump gets a page to itself. Where the condition does not hold, the scene goes on with the
// next page.
void SceneWriter::jump_when(const std::string& condition, int label)
{
    close_page();
    add_code(code("j(" + condition + ':' + std::to_string(label) + ')'));
    close_page();
}

void SceneWriter::add_choice(const std::string& line)
{
    close_page();
    const std::size_t arrow = line.find(" -> ");
    if (arrow == line.npos) throw std::invalid_argument("a choice is ? TEXT -> LABEL");
    std::string text = line.substr(0, arrow);
    if (text.ends_with('*')) {
        // The star stands right before the arrow and marks the choice for the back key. Its index
        // is the number of choices so far, as this one is added below.
        text.pop_back();
        cancel_ = static_cast<int>(choices_.size());
    }
    if (choices_.size() == choices_a_page) throw std::invalid_argument("a page has four choices");
    if (text_width(text) > line_width) throw std::invalid_argument("the choice is longer than 24 characters");
    choices_.push_back({text, label(line.substr(arrow + 4))});
}

// The back key answers like the fourth choice.
void SceneWriter::write_choices()
{
    const int count = static_cast<int>(choices_.size());
    // A choice without text gets an answer but no row on the screen.
    const auto rows = std::ranges::count_if(choices_, [](const Choice& choice) { return !choice.text.empty(); });
    if (count == choices_a_page && cancel_ >= 0 && cancel_ != count - 1)
        throw std::invalid_argument("of four choices the last one is for the back key");
    bytes_ += "\\M" + std::to_string(rows) + "\\S0";
    for (const auto& [text, target] : choices_)
        if (!text.empty()) bytes_ += "%G0%\\P" + message_text(text) + "\\P" + '\0';
    if (std::exchange(quest_card, false)) bytes_ += "\\Q";
    bytes_ += "\\C" + std::to_string(std::max(cancel_, 0)) + "\\U";
    for (int i = 0; i < choices_a_page; ++i) {
        // All four answers are always written. Those beyond the last choice lead to the one with
        // the star, or else to the last: two choices without a star give 0, 1, 1, 1, and with a
        // star on the first 0, 1, 0, 0.
        const int taken = i < count ? i : cancel_ >= 0 ? cancel_ : count - 1;
        bytes_ += header(first_answer + i) + call("J", {choices_[taken].target}) + "\\K";
    }
    choices_.clear();
    cancel_ = -1;
    ended_ = true;
}

// Takes one to four choices. The question goes straight into bytes_, so a page still open would
// come out behind it.
void SceneWriter::ask(std::vector<Choice> choices, int cancel)
{
    choices_ = std::move(choices);
    cancel_ = cancel;
    write_choices();
}

int SceneWriter::figure(const std::string& name) const
{
    const auto found = stage.figures.find(name);
    if (found == stage.figures.end()) throw std::invalid_argument("no figure \"" + name + "\" on this map");
    return found->second;
}

// Looks through the commands and empty lines behind the current one and stops at the first speech,
// text, label or choice. The blank after the name means that a command without further words is
// not found.
bool SceneWriter::follows(const std::string& command) const
{
    for (std::size_t i = at_ + 1; i < scene_.lines.size(); ++i) {
        const std::string& next = scene_.lines[i].text;
        if (next.starts_with("! " + command + ' ')) return true;
        if (!next.empty() && !next.starts_with("! ")) break;
    }
    return false;
}

// After a fight there is no music until somebody asks for it.
void SceneWriter::break_silence(const std::string& line)
{
    // An empty line decides nothing; the silence waits for the next line that says something.
    if (!silent || line.empty()) return;
    silent = false;
    for (std::size_t i = at_; i < scene_.lines.size(); ++i) { // what follows before anybody speaks again
        const std::string& next = scene_.lines[i].text;
        // Set anew for each line, so it stays true only if the search stops at exactly this
        // command.
        forgot_music = next == "! music stop";
        if (next.starts_with("! music") || next.starts_with("! battle")) return;
        if (!next.empty() && !next.starts_with("! ")) break;
    }
    const int music = field_data(stage.script.field).music;
    if (music < 0) return;
    close_page();
    add_code(code("M0" + two_digits(music)));
    close_page();
}

// Some words keep their value unless another one unlocks them.
void SceneWriter::set_locked(std::initializer_list<std::pair<int, int>> words)
{
    set_word(lock, 1);
    for (const auto& [place, value] : words) set_word(place, value);
    set_word(lock, 0);
}

std::string SceneWriter::shown_picture()
{
    // After "picture none" the code is written once more, with 0, to take the picture away; from
    // then on there is none until another is chosen.
    const bool ended = std::exchange(picture_ended, false);
    return picture || ended ? code("h0" + two_digits(picture)) : "";
}

// Each scene gets a writer of its own, so an open page, a shown face or a picture does not carry
// over to the next.
std::string scene_messages(const Scene& scene, Stage& stage, int& next_label)
{
    return SceneWriter(scene, stage, next_label).write();
}
