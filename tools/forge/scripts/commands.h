// The commands of scenes: a table and a file for each subject. They write into the message that a scene becomes.
#pragma once

#include "codes.h"
#include "scenes.h"

#include <span>
#include <stdexcept>
#include <utility>

using Words = std::vector<std::string>; // of a line; the first one names the command

struct Choice {
    std::string text;
    int target;
};

// Pages of text or of codes that act together, choices, and labels where they lead.
class SceneWriter {
public:
    SceneWriter(const Scene& scene, Stage& stage, int& next_label)
        : stage(stage), scene_(scene), next_label_(next_label)
    {
    }
    std::string write();
    void act(const Words& words);

    void add_code(const std::string& codes);
    void close_page(const char* how = "\\K");
    void add_page(const std::string& codes); // of its own
    std::string shown_picture();             // the code for what `picture` says
    void end();

    int label(const std::string& name);
    std::string own_label() const { return "#" + std::to_string(next_label_); }
    void place_label(const std::string& name);
    void go_to(int label);
    void jump_when(const std::string& condition, int label);
    void ask(std::vector<Choice> choices, int cancel = -1);

    void set_word(int place, int value) { add_code(call("H", {place, value})); }
    static constexpr int lock = 9999; // some words and flags keep their value unless this one is set
    void set_locked(std::initializer_list<std::pair<int, int>> words);

    int figure(const std::string& name) const;
    bool follows(const std::string& command) const; // before anybody speaks again
    Place place(const std::string& where) const { return find_place(stage.places, where); }

    Stage& stage;
    // What the lines before have left.
    int picture = 0;
    bool picture_ended = false, dark = false, somebody_moves = false, quest_card = false, silent = false;
    bool forgot_music = false; // silent after a fight, and to stay so: no music is remembered

private:
    bool is_long() const;
    void take(const std::string& line);
    void break_silence(const std::string& line);
    void speak(const std::string& line);
    void add_text(const std::string& line);
    void add_choice(const std::string& line);
    void write_choices();

    const Scene& scene_;
    int& next_label_;
    std::size_t at_ = 0; // of the scene's lines
    std::string bytes_, text_, codes_;
    int lines_ = 0, code_count_ = 0, cancel_ = -1;
    bool ended_ = true, face_shown_ = false;
    std::vector<Choice> choices_;
    std::map<std::string, int> labels_;
    std::map<std::string, bool> placed_;
};

struct Command {
    const char* name;
    std::size_t least, most; // words behind it
    void (*run)(SceneWriter& scene, const Words& words);
};
std::span<const Command> story_commands();
std::span<const Command> party_commands();
std::span<const Command> facility_commands();
std::span<const Command> travel_commands();
std::span<const Command> figure_commands();
std::span<const Command> picture_commands();
