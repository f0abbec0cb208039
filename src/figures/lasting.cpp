// Figures that keep their place and look while the player stays on the map, also through a saved game.
#include "field/field.h"
#include "field/floors.h"
#include "figures/inside.h"

#include <algorithm>

namespace {

// The entry of a figure, -1 none.
int entry_of(const gameSystem& game, int character)
{
    // Only slots below the count are searched, so what sp_chr_init leaves in the coordinate words
    // is not read. A cleared slot holds 0, so character 0 matches nothing.
    for (int i = 0; i < game.scr_hensu[word.lasting_count]; ++i)
        if (character != 0 && game.scr_hensu[word.lasting_figure[i]] == character) return i;
    return -1;
}

// The image is cut to its low byte here, and sp_chr_save_chk compares with the same cut; change
// both together.
void note(gameSystem& game, int entry, int character, Pos2Int at)
{
    game.scr_hensu[word.lasting_x[entry]] = static_cast<short>(at.x);
    game.scr_hensu[word.lasting_y[entry]] = static_cast<short>(at.y);
    game.scr_hensu[word.lasting_image[entry]] = game.gchr_image_num[character] & 0xFF;
    game.scr_hensu[word.lasting_facing[entry]] = game.gchr_muki[character];
}

}

void sp_chr_init(gameSystem& game)
{
    for (int i = 0; i < word.lasting_figure.length; ++i) game.scr_hensu[word.lasting_figure[i]] = 0;
    game.scr_hensu[word.lasting_count] = 0;
    std::fill_n(&game.scr_hensu[word.floor_places], word.floor_places.length, short{0});
}

void sp_chr_req(gameSystem& game, int i)
{
    if (const int entry = entry_of(game, i); entry >= 0) {
        // Place and target get the same value, so a restored figure has no move left to finish.
        game.gchr_x[i] = game.gchr_object_x[i] = game.scr_hensu[word.lasting_x[entry]];
        game.gchr_y[i] = game.gchr_object_y[i] = game.scr_hensu[word.lasting_y[entry]];
        game.gchr_image_num[i] = game.scr_hensu[word.lasting_image[entry]] & 0xFF;
        game.gchr_muki[i] = game.gchr_move_muki[i] = static_cast<sbyte>(game.scr_hensu[word.lasting_facing[entry]] & 3);
        return;
    }
    short& count = game.scr_hensu[word.lasting_count];
    // When every slot is taken the figure still stands on the map, but its place is not kept.
    if (count < 0 || count >= word.lasting_figure.length) return;
    game.scr_hensu[word.lasting_figure[count]] = static_cast<short>(i);
    // count refers to the stored word itself, so count++ hands note the free slot and raises the
    // stored count in one go.
    note(game, count++, i, {game.gchr_object_x[i], game.gchr_object_y[i]});
}

void sp_chr_hensu_set(gameSystem& game, int character)
{
    // The current place is noted, not the target, so a figure in the middle of a move is kept
    // where it is.
    if (const int entry = entry_of(game, character); entry >= 0 && character < figures)
        note(game, entry, character, {game.gchr_x[character], game.gchr_y[character]});
}

void sp_chr_save(gameSystem& game)
{
    for (int i = 0; i < game.scr_hensu[word.lasting_count]; ++i)
        sp_chr_hensu_set(game, game.scr_hensu[word.lasting_figure[i]]);
    keep_moving_floors(game);
}

bool sp_chr_save_chk(const gameSystem& game)
{
    for (int i = 0; i < game.scr_hensu[word.lasting_count]; ++i) {
        // A slot without a valid figure has nothing to compare and does not count as a change.
        const int c = game.scr_hensu[word.lasting_figure[i]];
        if (c <= 0 || c >= figures) continue;
        if (game.scr_hensu[word.lasting_x[i]] != game.gchr_x[c] ||
            game.scr_hensu[word.lasting_y[i]] != game.gchr_y[c] ||
            game.scr_hensu[word.lasting_image[i]] != (game.gchr_image_num[c] & 0xFF) ||
            game.scr_hensu[word.lasting_facing[i]] != game.gchr_muki[c])
            return true;
    }
    return false;
}
