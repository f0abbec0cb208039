// Making figures, and how they and the map are drawn.
#include "drawing_fixture.h"
#include "field/field.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"

#include <algorithm>

namespace {

// A map of 40 by 30 cells with the same ground everywhere and nothing on top of it. Figure 0 is
// the player, whom the view follows, so each test makes that one first.
class MapFigures : public Drawing {
protected:
    MapFigures()
    {
        game.scr_hensu[word.field] = 1;
        game.cel_move_cnt = 10;
        game.plyIdx = 0;
        game.layer_zoom[1] = 1;
        game.map_rewrite_flg = 1;
        game.scr_msg_idx = -1;
        game.map_size_x = 40;
        game.map_size_y = 30;
        gctrl_gchr_init(game);
        gchr_init(game);
        for (unsigned i = 1; i < game.image_ptn.size(); ++i) game.image_ptn[i] = chr_look(i);
        // Pictures 50 and 51 hold the map and 12 the people; the tests tell quads apart by these
        // numbers.
        give_picture(50, 1020, 1020);
        give_picture(51, 1020, 1020);
        give_picture(0, 1024, 1024);
        give_picture(12, 1024, 1024);
        for (auto& column : game.map_data_put) column.fill(1);
        // -1 means that nothing lies on a cell; a test puts in single tiles where it needs them.
        for (auto* layer : {&game.map_ex_data, &game.map_ex_data2, &game.map_ex2_data})
            for (auto& column : *layer) column.fill(-1);
        for (auto& column : game.mapMoveData) column.fill(-1);
    }
    // Images 16 to 31 lead to looks 0 to 15, so the townsman's image 16 is look 0. Lower images
    // all get 72, higher ones none.
    static short chr_look(unsigned image) { return static_cast<short>(image < 16 ? 72 : image < 32 ? image - 16 : -1); }

    // The figure goes to the next free index, and the counter moves on only after it is made. The
    // answer is that index.
    int make(const NewFigure& figure)
    {
        gchr_Chara(game, game.eveChrCnt, figure);
        return game.eveChrCnt++;
    }
    // Places are given in cells of 60 units: x = 3 ends up at 180.
    static NewFigure townsman(int x, int y)
    {
        return {.x = x, .y = y, .image = 16, .facing = 3, .kind = 9, .str = 1, .def1 = 1};
    }
    void look_at_player()
    {
        set_up_views(game);
        gctrl_char_view_change(game, game.plyIdx);
        begin();
        gctrl_v2_ctrl_draw(game);
    }

    // Draws one view and answers the quads of a texture, from the first drawn to the last.
    std::vector<Quad> drawn(int texture)
    {
        // The view has to be chosen and scrolled to the player before anything is drawn, since the
        // map passes and the figures use that scroll. The passes run from the ground up, so the
        // order of the quads tells what covers what.
        set_up_views(game);
        gctrl_char_view_change(game, game.plyIdx);
        v2_scr_push(game, 0);
        game.v2_scr_chr = game.plyIdx;
        gctrl_scroll_map(game, game.gchr_x[0], game.gchr_y[0], game.screen_width, game.screen_height);
        begin();
        gctrl_scr_map_write(game, MapPass::ground);
        gctrl_scr_map_write(game, MapPass::below_figures);
        char_disp(game);
        gctrl_scr_map_write(game, MapPass::above_figures);
        std::vector<Quad> found;
        // The full list stays in quads(), so a test may ignore the answer and look at the last
        // quad of all.
        for (const Quad& quad : quads())
            if (quad.texture == texture) found.push_back(quad);
        return found;
    }
};

TEST_F(MapFigures, AreMadeAsAsked)
{
    make(townsman(0, 0)); // the player
    // 0 means fully visible and 1 not at all. Above 100 the figure loses its shadow and the rest
    // is its alpha: 150 gives 50, while 210 stops at 100.
    struct {
        int alpha, shown;
        bool shadow;
    } const alphas[] = {{0, 100, true},  {1, 0, true},     {50, 50, true},
                        {101, 0, false}, {150, 50, false}, {210, 100, false}};
    for (const auto& [alpha, shown, shadow] : alphas) {
        NewFigure figure = townsman(3, 4);
        // In a signed byte 150 turns into -106 and 210 into -46, and the figure must still come
        // out right.
        figure.alpha = static_cast<sbyte>(alpha); // as scripts hand it over
        const int i = make(figure);
        EXPECT_EQ(game.gchr_alpha[i], shown) << alpha;
        EXPECT_EQ(!(game.gchr_flg[i] & figure_without_shadow), shadow) << alpha;
        EXPECT_EQ(game.gchr_x[i], 180);
    }
    NewFigure shifted = townsman(1, 1);
    // The fields serve other ends here: def2 adds 30 to x, which makes 60 + 30 = 90, a speed of
    // 110 becomes an offset of 10, and an angle of 150 a scale of 1.5. A facing of 15 ends as 3.
    shifted.def2 = 30, shifted.speed = 110, shifted.facing = 15, shifted.angle = 150;
    const int i = make(shifted);
    EXPECT_EQ(game.gchr_x[i], 90);
    EXPECT_EQ(game.gchr_y[i], 60);
    EXPECT_EQ(game.gchr_ofs_y[i], 10);
    EXPECT_EQ(game.gchr_muki[i], 3);
    EXPECT_FLOAT_EQ(game.gchr_scaleW[i], 1.5f);
    gchr_Chara(game, figures, shifted); // no such figure

    constexpr int hops = 7;
    NewFigure lively = townsman(5, 5);
    lively.thinking = hops;
    const int hopper = make(lively);
    for (int i = 0; i < 5; ++i) drawn(0); // which moves it
    EXPECT_GT(game.gchr_z[hopper], 0);
}

TEST_F(MapFigures, PlaceholdersWaitUnseen)
{
    make(townsman(0, 0));
    NewFigure placeholder = townsman(2, 2);
    placeholder.kind = kind_placeholder;
    // The placeholders become figures 1 to 4. The first of a movement is the one remembered:
    // figure 4 repeats movement 1 and does not replace figure 2.
    for (const int movement : {0, 1, 2, 1}) placeholder.movement = movement, make(placeholder);
    EXPECT_EQ(game.worp_chr_idx, 1);
    EXPECT_EQ(game.mst_chr_idx, 2);
    EXPECT_EQ(game.obj_chr_idx, 3);
    EXPECT_FALSE(gchr_chk_life(game, 1));
}

TEST_F(MapFigures, PlayerWalksInFromBehindTheWarp)
{
    game.worpFlg = 1;
    game.worpPosX = 600, game.worpPosY = 1200, game.worpMuki = 1;
    game.worpWalk = 8;
    make(townsman(1, 1));
    // The target stays 1200, while the figure starts 120 beyond it and has that way to walk. The
    // flag is cleared, so the next figure made is not sent to the warp as well.
    EXPECT_EQ(game.gchr_make_y[0], 1200);
    EXPECT_EQ(game.gchr_y[0], 1320);
    EXPECT_EQ(game.worpFlg, 0);
    EXPECT_EQ(game.scr_hensu[word.arrival_x], 60);
}

TEST_F(MapFigures, LastingOnesStandWhereTheyWereLeft)
{
    make(townsman(0, 0));
    NewFigure stone = townsman(5, 5);
    stone.kind = kind_stone;
    const int i = make(stone);
    game.gchr_x[i] = 420;
    // There is something to save only while the place differs from the saved one, so a second save
    // would have nothing to do.
    EXPECT_TRUE(sp_chr_save_chk(game));
    sp_chr_save(game);
    EXPECT_FALSE(sp_chr_save_chk(game));
    gchr_Chara(game, i, stone);
    // Made again from the same description, which says 300, it still takes the saved place. Once
    // sp_chr_init has forgotten that, 5 * 60 = 300 holds again.
    EXPECT_EQ(game.gchr_x[i], 420);
    sp_chr_init(game); // another visit
    gchr_Chara(game, i, stone);
    EXPECT_EQ(game.gchr_x[i], 300);
}

// Who stands lower on the screen covers the others; what lies over people covers them all.
TEST_F(MapFigures, NearerOnesCoverFartherOnes)
{
    // Made out of order, with rows 15, 17 and 14, so that drawing them in the order of making
    // would fail.
    make(townsman(20, 15));
    make(townsman(21, 17));
    make(townsman(20, 14));
    make(townsman(60, 14)); // far outside the view
    const std::vector<Quad> people = drawn(12);
    std::vector<float> feet;
    // The body of a figure is 78 high, which sets it apart from other quads of the same picture.
    // The one outside the view must leave none.
    for (const Quad& quad : people)
        if (box(quad)[3] - box(quad)[1] == 78) feet.push_back(box(quad)[3]);
    ASSERT_EQ(feet.size(), 3u);
    EXPECT_TRUE(std::ranges::is_sorted(feet));

    // This is the cell the player stands on. 289 is drawn after the people and 288 before them, so
    // the two numbers lie on either side of the border.
    game.map_ex_data[20][15] = 289;
    drawn(51);
    EXPECT_EQ(quads().back().texture, 51);
    game.map_ex_data[20][15] = 288;
    drawn(51);
    EXPECT_EQ(quads().back().texture, 12);
}

TEST_F(MapFigures, HiddenPassagesShowWhileTheEffectLasts)
{
    make(townsman(20, 15));
    for (auto& column : game.map_data_put) column.fill(92);
    // The texture coordinate of the first ground quad tells which tile was taken, as the whole map
    // holds the same one.
    const auto shown = [&] { return drawn(50).front().uv[0].x; };
    const float hidden = shown();
    game.scr_hensu[word.effect_steps] = 1;
    EXPECT_NE(shown(), hidden);
    game.scr_hensu[word.effect_steps] = 0;
    EXPECT_EQ(shown(), hidden);
}

TEST_F(MapFigures, MapCoversTheWholeView)
{
    make(townsman(20, 15));
    // Moves the view off the grid of cells, so the tiles at the borders are cut. Only with exact
    // cuts do the areas add up to 960 * 640 = 614400, which a float holds exactly.
    game.gchr_x[0] += 17;
    game.gchr_y[0] += 41;
    float area = 0;
    for (const Quad& quad : drawn(50)) area += (box(quad)[2] - box(quad)[0]) * (box(quad)[3] - box(quad)[1]);
    EXPECT_EQ(area, 960 * 640);
}

}
