// The small faces in the panels of the party, and what they feel.
#include "battle/screens/shared.h"
#include "core/table.h"

// Draws a party member's small face and, for moods 1 to 3 of characters 0 to 3, lays matching eyes
// and a mouth over it.
void BtlBupDraw(gameSystem& game, int x, int y, int character, int mood, bool grey)
{
    struct Offsets {
        Pos2Int eyes, mouth;
    };
    constexpr std::array<Offsets, 4> btlHyoujyouOfsTbl{
        {{{19, 24}, {42, 63}}, {{0, 2}, {9, 40}}, {{22, 18}, {44, 60}}, {{34, 29}, {58, 65}}}};
    constexpr int first_face = 1511, eyes = 1514, mouths = 1526;
    const int brightness = grey ? 50 : 100;
    draw_picture(game, first_face + character, x, y, 100, brightness);
    if (mood < 1 || mood > 3 || character < 0 || character > 3) return;
    const auto& [eyes_at, mouth_at] = btlHyoujyouOfsTbl[character];
    // Moods start at 1, so the bases lie one below the first picture: character 2 in mood 1 gets
    // eyes 1514 + 6 + 1 = 1521.
    draw_picture(game, eyes + 3 * character + mood, x + eyes_at.x, y + eyes_at.y, 100, brightness);
    draw_picture(game, mouths + 3 * character + mood, x + mouth_at.x, y + mouth_at.y, 100, brightness);
}
