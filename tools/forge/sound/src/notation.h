// Reads a piece of music from its text notation (described in README.md).
#pragma once

#include <filesystem>
#include <string>
#include <vector>

inline constexpr int ticks_per_whole = 192;

struct Note {
    int start = 0, length = 0; // ticks
    int pitch = 0;             // MIDI number; for the drum kit the letter of the drum
    double velocity = 1;
    double delay = 0;   // seconds; spreads the tones of a strummed chord
    bool named = false; // written as a pitch, not taken from the harmony
};

struct Chord {
    int start = 0, length = 0;   // ticks
    int bass = 0;                // pitch classes, c = 0
    std::vector<int> tones = {}; // root, third, fifth, ...

    bool contains(int pitch) const;
};

struct Voice {
    std::string name, instrument;
    double level = 0;  // loudness in d_b, 0 = a solo melody
    double pan = 0;    // -100 left to 100 right
    double room = 20;  // per cent sent to the reverb
    bool wide = false; // played twice, once on each side
    std::vector<Note> notes;
};

struct Score {
    std::string title;
    double tempo = 120; // quarter notes a minute
    double swing = 50;  // per cent of a beat taken by its first half
    int bar_ticks = ticks_per_whole, beat_ticks = ticks_per_whole / 4;
    int loop_start = 0, end = 0; // ticks
    bool loops = true;
    std::vector<Voice> voices;
    std::vector<Chord> harmony;

    double seconds_at(double tick) const;
    std::string place_of(int tick) const; // "bar 3 beat 2"
};

// Throws std::runtime_error naming the file, section and voice of a mistake. Bar lines are checked, and
// every voice must fill its section exactly, so all voices end on the same beat.
Score read_score(const std::filesystem::path& file);

struct HarmonyReport {
    int chord_tones = 0, passing_tones = 0;
    std::vector<std::string> clashes; // tones that neither fit the chord nor move on by step
};
HarmonyReport check_harmony(const Score& score);
