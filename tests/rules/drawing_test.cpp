/*
 * Checks drawing calls by the geometry they leave behind: a test gives the game pictures, patterns
 * or a font, calls a drawing function, and reads back the quads with their corners, texture
 * coordinates and colours. Patterns are often laid out so that a texture coordinate reveals which
 * pattern was drawn. Quads pile up within a test until begin or open starts afresh, so indices
 * into quads() depend on the calls before them. The first tests need no game and check screen
 * sizes, clipping and the code table directly.
 */
#include "drawing_fixture.h"
#include "menu/menu.h"
#include "render/clipping.h"
#include "render/code_table.h"

using engine::Vec2;

TEST(LogicalScreen, IsAsWideAsTheWindowWithinLimits)
{
    struct Case {
        float aspect;
        int width, offset;
        bool round_corners, bars, extremely_wide;
    };
    // The height is 640 and the width follows the aspect: 640 * 16 / 9 gives 1138, and the design
    // area of 960 leaves (1138 - 960) / 2 = 89 on each side. Below 960 and for very wide windows
    // the width stays fixed and bars appear.
    for (const Case& c : {Case{16 / 9.0f, 1138, 89, false, false, false}, Case{2, 1280, 160, true, false, false},
                          Case{1.5f, 960, 0, false, false, false}, Case{4 / 3.0f, 960, 0, false, true, false},
                          Case{2.179f, 1395, 217, true, false, false}, Case{2.4f, 1386, 213, true, true, true}}) {
        const LogicalScreen screen = logical_screen(c.aspect);
        EXPECT_EQ(screen.width, c.width) << c.aspect;
        EXPECT_EQ(screen.offset_x, c.offset) << c.aspect;
        EXPECT_EQ(screen.round_corners, c.round_corners) << c.aspect;
        EXPECT_EQ(screen.bars, c.bars) << c.aspect;
        EXPECT_EQ(screen.extremely_wide, c.extremely_wide) << c.aspect;
    }
}

TEST(LogicalScreen, LiesInTheMiddleOfTheWindowOnWholePixels)
{
    const ScreenPixels wide = screen_pixels(1280, 720, 1138, 640);
    EXPECT_EQ(wide.height, 720);
    EXPECT_EQ(wide.scale, 1.125f);
    const ScreenPixels square = screen_pixels(1000, 1000, 960, 640);
    EXPECT_EQ(square.width, 1000);
    // The width decides here: 640 * 1000 / 960 is 666.7, rounded to 667, and half of the remaining
    // 333 rows, cut to 166, lies above.
    EXPECT_EQ(square.height, 667);
    EXPECT_EQ(square.y, 166);
}

TEST(Clipping, MirroredPicturesLoseTheOtherEndOfTheirCut)
{
    const RectInt clip{50, 0, 100, 100};
    // The clip spans x from 50 to 150. The doubled picture covers 100 to 180 and loses 30 on the
    // screen, which is 15 of its cut; mirrored, it loses them at the start, so u goes from 8 to
    // 23.
    PlacedCut plain{0, 10, 8, 0, 100, 20, 1, 1}, mirrored = plain, doubled{100, 10, 8, 0, 40, 20, 2, 1};
    ASSERT_TRUE(clip_picture(plain, clip, 0));
    EXPECT_EQ(plain.x, 50);
    EXPECT_EQ(plain.u, 58) << "the right half is left";
    EXPECT_EQ(plain.w, 50);
    ASSERT_TRUE(clip_picture(mirrored, clip, 1));
    EXPECT_EQ(mirrored.u, 8) << "whose mirror image shows the left half of the cut";
    ASSERT_TRUE(clip_picture(doubled, clip, 1));
    EXPECT_EQ(doubled.w, 25);
    EXPECT_EQ(doubled.u, 23);
    PlacedCut outside{200, 10, 0, 0, 10, 10, 1, 1};
    EXPECT_FALSE(clip_picture(outside, clip, 0));
}

TEST(CodeTable, ReadsPairsAndPassesOverDamage)
{
    std::vector<char16_t> table(0x10000);
    EXPECT_TRUE(read_code_table("8140\t3000\r\n\n41\t0041\n88A0\t4E9C", table));
    EXPECT_EQ(table[0x8140], 0x3000);
    EXPECT_EQ(table[0x88A0], 0x4E9C) << "the last line needs no end";
    // A bad line makes the result false, but reading goes on, so the good line after it still gets
    // into the table.
    EXPECT_FALSE(read_code_table("8141 \t3001\n8142\t3002", table)) << "a space belongs to the number";
    EXPECT_EQ(table[0x8142], 0x3002);
}

TEST_F(Drawing, OneRunForEachChangeOfPicture)
{
    give_picture(3, 64, 64);
    SprReq(game, 3, 0, 0, -1, 0, 0, 0, 100, 100);
    SprReq(game, 3, 0, 0, -1, 0, 0, 0, 100, 100);
    // A filled rectangle uses another material and so splits the run; the two sprites before it
    // share one run of 2 * 6 indices.
    _fillRect(game, 0, 0, 10, 10);
    SprReq(game, 3, 0, 0, -1, 0, 0, 0, 100, 100);
    req_flush(game);
    const engine::Mesh& mesh = *test.services.scene.get(game.gobj2d_tbl[1])->mesh;
    ASSERT_EQ(mesh.runs.size(), 3u);
    EXPECT_EQ(mesh.runs[0].count, 12);
    EXPECT_EQ(mesh.runs[0].material, mesh.runs[2].material);
    EXPECT_EQ(mesh.vertices[0].v, 1) << "the top row of a picture";
    EXPECT_EQ(game.cam_layer, 2);
    // Nothing is drawn between this and the flush, so the layer number must not move on.
    g2d_req_init(game, 1);
    req_flush(game);
    EXPECT_EQ(game.cam_layer, 2) << "an empty layer is used again";
    EXPECT_TRUE(mesh.runs.size() == 3u) << "and the filled one keeps its picture";
}

TEST_F(Drawing, NeitherTooManyPicturesNorTooManyLayersDoHarm)
{
    for (int i = 0; i < max_quads + 10; ++i) fillRect(game, 0, 0, 10, 10);
    // The ten quads beyond the limit are dropped and not written past the end.
    EXPECT_EQ(quads().size(), std::size_t{max_quads});
    for (int i = 0; i < 10; ++i) back_mesh_draw(game, 100);
    req_flush(game);
    req_end(game);
    EXPECT_EQ(game.end_cam_layer, last_layer);
    // Six indices make a quad, so five quads have gathered on the last layer.
    EXPECT_EQ(test.services.scene.get(game.gobj2d_tbl[last_layer])->mesh->indices.size(), 5u * 6)
        << "what no layer is left for lies on the last one";
}

TEST_F(Drawing, ModelsHaveALayerOfTheirOwn)
{
    engine::Object& figure = test.services.scene.create("figure");
    engine::Object& arm = test.services.scene.create("arm", &figure);
    fillRect(game, 0, 0, 10, 10);
    req_flush(game);
    g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, false);
    g3d_req(game, figure.id);
    // An empty id is passed over and does not count as a request.
    g3d_req(game, {});
    EXPECT_EQ(game.g3d_req_cnt, 1);
    // The layer is handed down to children, or the arm would be missing from the camera that shows
    // the figure.
    EXPECT_EQ(arm.layer, 2);
    EXPECT_FALSE(test.services.scene.get(game.gcam)->camera->orthographic);
    req_flush(game);
    EXPECT_EQ(game.cam_layer, 3) << "though nothing flat was drawn on it";

    game.cam_shake_flg = true;
    std::vector<float> heights;
    // The shake repeats after eight calls: up for two, level for two, down for two, level for two.
    for (int i = 0; i < 8; ++i) heights.push_back(shake_cam_chk(game, {0, 0, 0}).y);
    EXPECT_EQ(heights, (std::vector<float>{0.1f, 0.1f, 0, 0, -0.1f, -0.1f, 0, 0}));
}

TEST_F(Drawing, AFullDesignAreaCoversTheWholeScreen)
{
    open(1280, 640);
    _fillRect(game, 0, 0, 960, 640);
    // One row less than the design area is enough to lose the stretching; the rectangle is then
    // only shifted by the offset of 160.
    _fillRect(game, 0, 0, 960, 639);
    fillRectRGB(game, 0, 0, 960, 640, 0);
    EXPECT_EQ(box(quads()[0]), (Box4{0, 0, 1280, 640}));
    EXPECT_EQ(box(quads()[1]), (Box4{160, 0, 1120, 639}));
    EXPECT_EQ(box(quads()[2]), (Box4{0, 0, 1280, 640}));
}

TEST_F(Drawing, LinesCoverWholePixels)
{
    drawLine(game, 10, 20, 110, 20);
    drawLine(game, 10, 20, 10, 60);
    const Box4 across = box(quads()[0]);
    // A line is one unit thick and centred on its coordinates, so it starts half a unit before
    // them. Its far end reaches 0.9 beyond, which makes it cover the last pixel.
    EXPECT_FLOAT_EQ(across[0], 9.5f);
    EXPECT_FLOAT_EQ(across[1], 19.5f);
    EXPECT_FLOAT_EQ(across[2], 110.9f);
    const Quad& down = quads()[1];
    EXPECT_NEAR(down.corner[0].x, 10.5f, 1e-3);
    EXPECT_NEAR(down.corner[2].x, 9.5f, 1e-3);
    EXPECT_NEAR(down.corner[1].y, 60.9f, 1e-3);
}

TEST_F(Drawing, TheClipStackHoldsTen)
{
    // The eleventh push, with x = 10, finds the stack full and is lost, so the first pop brings
    // back 9. Popping an empty stack is harmless and leaves x at 0.
    for (int i = 0; i < 11; ++i) {
        setClip(game, i, 0, 100, 100);
        setClipPush(game);
    }
    // The part left of the screen is cut off: 600 wide from -500 leaves 100 from 0.
    setClip(game, -500, 0, 600, 100);
    EXPECT_EQ(game.clip_x, 0);
    EXPECT_EQ(game.clip_w, 100) << "nothing lies left of the screen";
    setClipPop(game);
    EXPECT_EQ(game.clip_x, 9);
    for (int i = 0; i < 20; ++i) setClipPop(game);
    EXPECT_EQ(game.clip_x, 0);
}

TEST_F(Drawing, PatternsTurnMirrorAndTint)
{
    give_picture(18, 100, 100);
    give_pattern(504, 18, {10, 20, 40, 20});
    game.trans_mode = 4;
    draw_ptn_sub(game, 504, 100, 100, 100, 100, 0);
    draw_ptn_sub2(game, 504, 100, 100, 100, 100, 0, 255, 50);
    // The cut runs from 10 to 50 on a sheet 100 wide, so a mirrored picture starts at 0.5 and a
    // plain one at 0.1.
    EXPECT_EQ(quads()[0].uv[0], Vec2(0.5f, 0.2f)) << "mirrored";
    EXPECT_EQ(quads()[1].uv[0], Vec2(0.1f, 0.2f)) << "the mirror served once";
    // A brightness of 50 percent is 0x80 in each channel, and an opacity of 255 percent stops at
    // 0xFF.
    EXPECT_EQ(quads()[1].colour[0], 0xFF7F7F7Fu + 0x010101) << "more than 100 % is opaque";

    game.trans_mode = 1;
    draw_ptn_sub(game, 504, 100, 100, 100, 100, 0);
    // The middle lies at (120, 110). A quarter turn takes the top left corner from 20 left and 10
    // above it to 10 right and 20 above, which is (130, 90).
    EXPECT_NEAR(quads()[2].corner[0].x, 130, 1e-3) << "turned about its middle, clockwise";
    EXPECT_NEAR(quads()[2].corner[0].y, 90, 1e-3);
    game.trans_mode = 0;

    draw_ptn_sub_rgb(game, 504, 0, 0, 100, 100, 2, 0xFF0000, 80);
    draw_ptn_sub_rgb(game, 504, 0, 0, 100, 100, 2, 0xFF0000, 100);
    EXPECT_FALSE(quads()[3].light);
    EXPECT_TRUE(quads()[4].light);

    image_delete(game, 18);
    // Patterns of a deleted picture and unknown pattern numbers have no size and draw nothing, so
    // the count stays at five.
    EXPECT_EQ(get_ptn_width(game, 504), 0);
    draw_ptn_sub2(game, 504, 0, 0, 100, 100, 0, 100, 100);
    draw_ptn_sub2(game, 99999, 0, 0, 100, 100, 0, 100, 100);
    EXPECT_EQ(quads().size(), 5u);
}

// A magnified cut stays half a pixel inside its rectangle, so that its neighbours on the sheet do not shine in.
TEST_F(Drawing, StretchedPiecesKeepToThemselves)
{
    give_picture(18, 100, 100);
    SprReq(game, 18, 0, 0, 20, 20, 10, 10, 1000, 100);
    // At ten times the size the inset is 0.5 - 0.05 = 0.45 sheet pixels on both sides, so 20 to 30
    // becomes 20.45 to 29.55. The height is not magnified and keeps its edge.
    EXPECT_NEAR(quads()[0].uv[0].x, 0.2045f, 1e-5);
    EXPECT_NEAR(quads()[0].uv[1].x, 0.2955f, 1e-5);
    EXPECT_EQ(quads()[0].uv[0].y, 0.2f);
}

TEST_F(Drawing, LettersLieOnWholePixelsOfAnyWindow)
{
    give_font();
    for (const auto& [width, height] : {std::pair{960, 640}, {1280, 720}, {1920, 1080}, {1366, 768}}) {
        open(width, height);
        drawString_sub(game, u"銀砂のロンド", 33, 47, 0);
        ASSERT_EQ(quads().size(), 6u);
        const ScreenPixels& at = drawing(game).pixels;
        for (const Quad& quad : quads())
            for (const Vec2 corner : {quad.corner[0], quad.corner[2]}) {
                const Vec2 pixel =
                    (corner - Vec2(game.disp_width / 2, 320)) * at.scale + Vec2(at.width, at.height) / 2.0f;
                EXPECT_NEAR(pixel.x, std::round(pixel.x), 1e-2) << width;
                EXPECT_NEAR(pixel.y, std::round(pixel.y), 1e-2) << width;
            }
    }
}

TEST_F(Drawing, TextStyles)
{
    give_font();
    game.huti_alpha = game.shadow_alpha = 255;
    game.huti_col = 0x0000FF, game.shadow_col = 0x00FF00;
    struct Case {
        int type;
        std::size_t passes;
        std::uint32_t first, last;
    };
    // Colours in the mesh have red in the lowest byte, so blue, set as 0x0000FF, appears here as
    // 0xFFFF0000.
    constexpr std::uint32_t white = 0xFFFFFFFF, blue = 0xFFFF0000, green = 0xFF00FF00;
    // A pass draws both letters once. An outline takes eight passes below the letter, a shadow
    // one; 0x14 leaves out the letter itself.
    for (const Case& c : {Case{0, 1, white, white}, Case{3, 2, white, white}, Case{4, 9, blue, white},
                          Case{0x14, 8, blue, blue}, Case{8, 2, green, white}}) {
        begin();
        __setColor(game, 0xFFFFFF);
        drawString_sub(game, u"あい", 100, 100, c.type);
        ASSERT_EQ(quads().size(), 2 * c.passes) << c.type;
        EXPECT_EQ(quads().front().colour[0], c.first) << c.type;
        EXPECT_EQ(quads().back().colour[0], c.last) << c.type;
    }
    // An empty text returns 0 and not its starting x; two letters of 20 units from 100 on return
    // 140.
    EXPECT_EQ(drawString_sub(game, {}, 100, 100, true, 0), 0);
    EXPECT_EQ(drawString_sub(game, u"あい", 100, 100, true, 0), 140);
}

TEST_F(Drawing, LettersAreCutAtTheClipRectangleOfTheirTime)
{
    give_font();
    setClip(game, 0, 0, 110, 640);
    drawString_sub(game, u"国国", 100, 100, 0);
    // Opening the clip again before the quads are read shows that the clip counts at the moment of
    // the call. The first letter is halved at 110, and the second, starting at 120, is gone.
    setClip(game, 0, 0, 960, 640);
    ASSERT_EQ(quads().size(), 1u);
    EXPECT_EQ(quads()[0].corner[1].x, 110);
    EXPECT_GT(quads()[0].uv[1].x, 0.4f);
    EXPECT_LT(quads()[0].uv[1].x, 0.6f);
}

TEST_F(Drawing, NumbersEndWhereTheyAreAskedTo)
{
    give_picture(18, 100, 100);
    // The left edge of each cut encodes its pattern number, which is read back below as uv.x * 100
    // + 504.
    for (int ptn = 504; ptn < 620; ++ptn) give_pattern(ptn, 18, {ptn - 504, 0, 10, 13});
    struct Case {
        long value;
        int digits, style, sign, centred;
        std::vector<std::pair<int, float>> patterns; // and where they stand, from the last digit on
    };
    // Digits run from the last to the first, each 10 further left. Zero is pattern 569 in style 0
    // and 504 in style 1, whose step is 7. Without the sign flag -5 shows only its 5; centred,
    // three digits span 85 to 115 around 100.
    for (const Case& c :
         {Case{7, 3, 0, 0, 0, {{576, 100}, {569, 90}, {569, 80}}}, Case{0, 0, 0, 0, 0, {{569, 100}}},
          Case{-5, 0, 0, 0, 0, {{574, 100}}}, Case{-5, 0, 0, 1, 0, {{574, 100}, {581, 90}}},
          Case{123, 0, 0, 0, 1, {{572, 105}, {571, 95}, {570, 85}}}, Case{34, 0, 1, 0, 0, {{508, 99}, {507, 92}}}}) {
        begin();
        draw_kazu_img_sub(game, c.value, c.digits, 100, 0, 100, 100, 0, c.style, 0, c.sign, c.centred, 255);
        ASSERT_EQ(quads().size(), c.patterns.size()) << c.value;
        for (std::size_t i = 0; i < c.patterns.size(); ++i) {
            EXPECT_NEAR(quads()[i].uv[0].x * 100 + 504, c.patterns[i].first, 1e-3) << c.value;
            EXPECT_EQ(quads()[i].corner[0].x, c.patterns[i].second) << c.value;
        }
    }
    EXPECT_EQ(get_str_large_num(-42, 3), u"－０４２");
}

TEST_F(Drawing, PagesOfAFullBagHaveTheirDotsInItsWindow)
{
    constexpr int dot = 917, weapons_and_armour = 300;
    give_picture(18, 100, 100);
    for (const int ptn : {dot, dot + 1}) give_pattern(ptn, 18, {0, 0, 16, 16});
    game.have_item_list_max = weapons_and_armour;
    game.menu_flick_jump_idx = -1;
    page_slot_draw(game, 480, 453, 8);
    // 300 places at eight to a page need 38 pages, each with at least one dot.
    ASSERT_GE(quads().size(), 38u);
    float left = 960, right = 0;
    for (const Quad& quad : quads()) left = std::min(left, box(quad)[0]), right = std::max(right, box(quad)[2]);
    EXPECT_GT(left, 62);
    EXPECT_LT(right, 898);
    EXPECT_NEAR(left + right, 2 * 480, 4);
}

TEST_F(Drawing, WrittenNumbersPutAllOutlinesBelow)
{
    give_font();
    game.huti_alpha = 255;
    __setColor(game, 0xFFFFFF);
    EXPECT_EQ(draw_kazu_str_sub(game, -10, 0, 200, 0, 0, 4, 10, 0), 180) << "the place of the minus sign";
    ASSERT_EQ(quads().size(), 3u * 9);
    // With three characters the first 3 * 8 quads are outlines and the last three the faces, so no
    // outline covers a neighbouring character.
    for (std::size_t i = 0; i < quads().size(); ++i)
        EXPECT_EQ(quads()[i].colour[0], i < 24 ? 0xFF000000 : 0xFFFFFFFF) << i;
    // Four digits stand at 200, 190, 180 and 170, and the place of the leftmost is returned.
    EXPECT_EQ(draw_kazu_str_sub(game, 10, 4, 200, 0, 0, 0, 10, 0), 170);
}

TEST_F(Drawing, WindowsArePutTogetherFromTheirPieces)
{
    give_picture(18, 1000, 100);
    for (int ptn = 504; ptn < 1003; ++ptn) give_pattern(ptn, 18, {ptn - 504, 0, 20, 20});
    const auto pieces = [&](int mode, int back) {
        begin();
        window_draw(game, 100, 50, 200, 100, mode, back, 100, 100);
        std::vector<int> drawn;
        // A stretched piece is drawn with its cut inset by up to half a pixel; taking off 0.4
        // before rounding brings it back to the number of its pattern.
        for (const Quad& quad : quads())
            drawn.push_back(static_cast<int>(std::lround(quad.uv[0].x * 1000 - 0.4f)) + 504);
        return drawn;
    };
    const std::vector<int> frame{870, 876, 872, 874, 869, 871, 877, 875};
    EXPECT_EQ(pieces(0x20, 0), frame);
    // This and the next check look at the quads of the last call to pieces, so no other call may
    // come between.
    EXPECT_EQ(box(quads()[0]), (Box4{120, 50, 280, 70})) << "the top edge reaches from corner to corner";
    EXPECT_EQ(box(quads()[7]), (Box4{100, 130, 120, 150}));
    EXPECT_EQ(pieces(0, 1), std::vector<int>{});
    EXPECT_EQ(pieces(0x20000, 1).size(), 8u) << "without its left edge";
    EXPECT_EQ(pieces(0x80000 | 0x800000, 1).size(), 9u) << "never highlighted";
    EXPECT_EQ(pieces(0x1000000, 1), (std::vector<int>{927, 932, 929, 930, 926, 928, 933, 931}));
    EXPECT_EQ(pieces(0x40 | 0x800000, 1), (std::vector<int>{725, 724, 726}));
    game.sysTim = 4;
    EXPECT_EQ(pieces(0x2800020, 1).size(), 9u) << "the highlight blinks";
    game.sysTim = 8;
    // Nine pieces of window and eight of highlight.
    EXPECT_EQ(pieces(0x2800020, 1).size(), 17u);
}

TEST_F(Drawing, ImageControlsGlideToTheirTarget)
{
    reqImgCtrl(game, u"notice", {0, 0}, {100, 100}, 0, 0xFF8000, 0.25f);
    reqImgCtrl(game, u"notice", {300, 0}, {100, 100}, 100, 0xFF8000, 0.25f);
    const ImgCtrl* notice = getClassImgCtrl(game, u"notice");
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->alp, 0) << "the first request places it, the second moves it";
    execImgCtrl(game);
    // Steady steps of a quarter would give 75, so passing 100 shows that the movement eases out.
    // Position and opacity later arrive exactly at the target.
    EXPECT_GT(notice->pos.x, 100) << "fast at first";
    EXPECT_LT(notice->pos.x, 200);
    for (int i = 0; i < 20; ++i) execImgCtrl(game);
    EXPECT_EQ(notice->pos.x, 300);
    EXPECT_EQ(notice->alp, 100);
    EXPECT_EQ(static_cast<unsigned>(notice->GetRGBA()), 0xFFFF8000);

    // The notice still holds one of the sixteen places, so a to o fit and p is turned away.
    for (int i = 0; i < 16; ++i) reqImgCtrl(game, std::u16string(1, u'a' + i), {}, {}, 0, 0, 0);
    EXPECT_FALSE(getClassImgCtrl(game, u"p")) << "there are sixteen";
    offImgCtrl(game, u"notice");
    EXPECT_FALSE(getClassImgCtrl(game, u"notice"));
    // Switching the notice off frees the first place, which the next new name takes.
    EXPECT_EQ(getIdxImgCtrl(game, u"new", 0), 0);
}
