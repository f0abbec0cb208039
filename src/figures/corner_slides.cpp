// A figure that brushes against a corner slides past it.
#include "figures/walkers.h"

namespace {

// Looks for a place beside an obstacle from which a figure can go on. chr_nuru_move_chk takes the
// candidates from slide_tests in order; slide_to writes each into nuru_xw, nuru_yw and nuru_vec,
// and look_beside judges what is there. On an answer of slides or pushes those fields hold the
// place found; on no_slide they may hold a rejected one and must not be used.
constexpr int no_slide = 0, slides = 1, pushes = 2;

// With none the search goes on to the next candidate; each of the others ends it.
enum class Side { none, free, refused, pushes };

bool may_slide(gameSystem& game, int character, int movement)
{
    const bool locked = game.m_IsLockNuruMoveCheck;
    // The lock is cleared on each call, whatever the answer, so it holds for one question only. A
    // diagonal movement ignores it.
    game.m_IsLockNuruMoveCheck = false;
    if (locked && movement < 4) return false;
    // While a tapped goal is being walked to, the figure doesn't slide.
    const bool tapped = game.sys_save[option.control_mode] == control_tap && game.ply_next_pos_x != -1;
    return !tapped && game.gchr_char_type[character] == kind_person &&
           !(game.gchr_flg[character] & (figure_gives_way | figure_ignores_map)) && game.worpWalkOld <= 0 &&
           !(game.scr_hensu[word.party_status] & moves_partner);
}

void slide_to(gameSystem& game, int character, const SlideTest& test)
{
    // The place is put on the grid of single steps, whatever the speed of the figure.
    const int grid = step_size(game);
    game.nuru_xw = static_cast<short>(down_to_grid(game.gchr_x[character] + test.x, grid));
    game.nuru_yw = static_cast<short>(down_to_grid(game.gchr_y[character] + test.y, grid));
    game.nuru_vec = test.direction;
}

// Beside the obstacle, is the way ahead free?
Side look_beside(gameSystem& game, int character)
{
    const int direction = game.gchr_move_muki[character];
    // A diagonal direction adds nothing, so then the candidate itself is tested and not the place
    // a step beyond it.
    const Pos2Int way = direction < 4 ? way_of(direction) : Pos2Int{};
    const int step = step_size(game);
    const int x = game.nuru_xw + way.x * step, y = game.nuru_yw + way.y * step;
    if (land_hit_chk(game, character, x, y) == 0) return Side::none;

    const int other = squ_hit_chk(game, character, x, y, 0);
    // Without a figure in the way only a warp can refuse.
    if (other == -1) return gctrl_ex_worp_hit_chk(game, character, x, y) == 0 ? Side::refused : Side::free;
    if (game.gchr_char_type[other] == kind_stone || game.scr_flg[flag.no_saving]) return Side::refused;
    if (game.gchr_image_num[other] != 1) return Side::none;
    // Only a townsman can be pushed, and only by a person; the direction tested is the one
    // slide_to left in nuru_vec.
    const bool may_push = game.gchr_char_type[other] == kind_townsman &&
                          game.gchr_char_type[character] == kind_person &&
                          char_atr_chk(game, game.plyIdx, game.nuru_vec, other);
    return may_push ? Side::pushes : Side::refused;
}

bool goes_straight(gameSystem& game, int character, int movement)
{
    // The last argument is mode 0, so a free way also stores the new heights of the corners.
    return !is_blocked(game, mov_hit_chk(game, character, game.nuru_xw, game.nuru_yw, movement & 3, 0));
}

}

int chr_nuru_move_chk(gameSystem& game, int character, int movement, int speed)
{
    if (!may_slide(game, character, movement)) return no_slide;
    const auto& tests = slide_tests(game, movement & 7);
    // Who runs may still have room for a single step.
    if (speed > step_size(game)) {
        // Entry 0 serves this case alone; the loop below starts at entry 2.
        slide_to(game, character, tests[0]);
        if (goes_straight(game, character, movement)) return slides;
    }
    constexpr std::size_t first_side = 2;
    for (std::size_t i = first_side; i < tests.size(); ++i) {
        // An x of -1 marks an entry without a candidate.
        if (tests[i].x == -1) continue;
        slide_to(game, character, tests[i]);
        const Side found = look_beside(game, character);
        if (found == Side::free) return slides;
        if (found == Side::pushes) return pushes;
        if (found == Side::refused) return no_slide;
    }
    return no_slide;
}
