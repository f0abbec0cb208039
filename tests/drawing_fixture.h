// A game with an open layer, whose pictures, rectangles and letters can be looked at before they are painted.
#pragma once

#include "game_fixture.h"
#include "render/requests.h"
#include "resources/images.h"

#include <gtest/gtest.h>

// Gives tests a recording renderer of a chosen size and a fresh request layer, so that painting
// calls leave quads which can be read back. Opening sets the renderer's size before the game's own
// screen size, hands that on to the 2D set-up, and begins a layer; pictures, patterns and a font
// are then put straight into the game's tables.
class Drawing : public testing::Test {
protected:
    Drawing() { open(960, 640); }

    void open(int width, int height)
    {
        test.services.renderer->width = width;
        test.services.renderer->height = height;
        game.shared_data.all_img.fill(-1);
        set_screen_size(game);
        g2d_init(game, game.screen_width, game.screen_height);
        begin();
    }
    void begin()
    {
        req_init(game);
        g2d_req_init(game, 1);
    }

    // An empty picture in a slot, as if it had been loaded.
    void give_picture(int slot, int width, int height)
    {
        // The slot serves as its own image number and replaces the -1 from open(), so opening
        // again forgets it.
        game.shared_data.all_img[slot] = slot;
        game.img_type_tbl[slot] = 1;
        game.isTexLoadSuccess[slot] = true;
        game.tex_width[slot] = width;
        game.tex_height[slot] = height;
    }
    void give_pattern(int number, int slot, RectInt cut)
    {
        game.all_idx[number] = static_cast<short>(slot);
        const short values[] = {static_cast<short>(cut.x), static_cast<short>(cut.y), static_cast<short>(cut.width),
                                static_cast<short>(cut.height)};
        // Four shorts in a row per pattern: number 3 fills entries 12 to 15.
        std::copy(std::begin(values), std::end(values), &game.all_ptn[number * 4]);
    }
    void give_font()
    {
        const auto folder = test.folder.path() / "assets" / "font";
        std::filesystem::create_directories(folder);
        // Throws when the target exists, so a test can call this once.
        std::filesystem::copy_file("/usr/share/fonts/truetype/motoya-l-maruberi/MTLmr3m.ttf",
                                   folder / "PixelMplusRegular_0.ttf");
        text_font_reload(game);
        ASSERT_TRUE(drawing(game).letters);
    }

    const std::vector<Quad>& quads() { return drawing(game).quads; }
    static std::array<float, 4> box(const Quad& quad) // left, top, right, bottom
    {
        return {quad.corner[0].x, quad.corner[0].y, quad.corner[2].x, quad.corner[2].y};
    }
    using Box4 = std::array<float, 4>;

    TestGame test;
    // Bound after test, which is declared first.
    gameSystem& game = test.game;
};
