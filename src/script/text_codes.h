// What the codes of texts do in the game.
#pragma once

#include "script/messages.h"
#include "script/text_reader.h"

class GameActor final : public TextActor {
public:
    explicit GameActor(gameSystem& game) : game(game) {}
    void act(const TextCode& code) override;

    gameSystem& game;
    // Of the speaker in this line.
    bool only_voice = false; // later portraits are remembered, not shown
    int name = -1, portrait = -1;
    Face face{-1, -1, -1, 0, 0};
};

// Each does what a whole family of codes asks for.
void speaker_name(GameActor& actor, const TextCode& code);
void speaker_portrait(GameActor& actor, const TextCode& code);
void speaker_face(GameActor& actor, const TextCode& code);
void warp_code(GameActor& actor, const TextCode& code);
void jump_code(GameActor& actor, const TextCode& code);
void part_code(GameActor& actor, const TextCode& code); // goes to a part of the text and comes back
void conditional_jump(GameActor& actor, const TextCode& code);
void move_program(GameActor& actor, const TextCode& code);
void named_commands(GameActor& actor, const TextCode& code);

// Texts are read in every step, and their codes act once a page: the first 32 of a kind, in the order of the text.
inline bool acts_now(int& acted, int& done)
{
    const unsigned bit = 1u << (acted & 31);
    if (static_cast<unsigned>(done) & bit) return false;
    done = static_cast<int>(static_cast<unsigned>(done) | bit);
    ++acted;
    return true;
}
