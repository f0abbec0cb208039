#include "core/store_words.h"
#include "drawing_fixture.h"
#include "resources/work.h"

#include <fstream>

namespace {

class PictureSlots : public Drawing {
protected:
    void give_file(const std::string& name, int width, int height, const std::string& cuts)
    {
        const auto folder = test.folder.path() / "assets";
        std::filesystem::create_directories(folder);
        engine::write_png(folder / (name + ".png"),
                          {width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width * height) * 4)});
        std::ofstream(folder / (name + ".cuts")) << cuts;
    }
};

}

TEST_F(PictureSlots, ASetBringsItsPatterns)
{
    give_file("set_007", 64, 32, "1 2 10 20\n12 2 11 21\n");
    image_ptn_set_name_png(game, "set", 18, 504, 7);
    EXPECT_EQ(game.shared_data.all_img[18], 18);
    EXPECT_EQ(tex_getWidth(game, 18), 64);
    EXPECT_EQ(get_ptn_width(game, 505), 11);
    EXPECT_EQ(get_ptn_height(game, 505), 21);
    EXPECT_EQ(get_ptn_width(game, 506), 0);

    image_ptn_set_name_png(game, "set", 18, 504, 8);
    EXPECT_EQ(game.shared_data.all_img[18], -1) << "a missing set still takes the place of the old one";
    EXPECT_EQ(game.img_type_tbl[18], 1);
    EXPECT_EQ(get_ptn_width(game, 505), 0);

    image_ptn_set_name_png(game, "set", 18, 2501, 7);
    EXPECT_EQ(game.all_ptn[10007], 20) << "patterns past the last number are dropped";
    EXPECT_EQ(image_set_png(game, "none", 500), -1);
}

TEST_F(PictureSlots, ASuspendedFieldComesBack)
{
    for (const char* name : {"set_007", "set_012", "set1_025", "set1_003", "sousa_button"})
        give_file(name, 8, 8, "0 0 8 8");
    game.gamPha = 13;
    game.bup_read_idx = 3;
    game.bup_read_img_idx = 1;
    const auto expect_loaded = [&](bool loaded) {
        for (const int slot : {18, 8, 39, 5}) EXPECT_EQ(game.shared_data.all_img[slot] == slot, loaded) << slot;
        EXPECT_EQ(game.shared_data.sys_tex_font[0], loaded ? 74 : -1);
    };
    char_font_set(game, 0x181);
    for (game.map_img_set_cnt = 1; game.map_img_set_cnt <= 4; ++game.map_img_set_cnt) map_img_set(game);
    expect_loaded(true);
    map_img_free(game);
    expect_loaded(false);
    for (game.map_img_set_cnt = 1; game.map_img_set_cnt <= 4; ++game.map_img_set_cnt) map_img_set(game);
    expect_loaded(true);
    EXPECT_EQ(get_ptn_width(game, 1742), 8) << "the portrait that was speaking";
}

TEST_F(PictureSlots, ModelsAreReadOnceAndLeaveBeforeTheNextStep)
{
    auto model = std::make_shared<engine::Model>();
    model->nodes = {{.name = "root"}, {.name = "shadow", .parent = 0}};
    kept(game).templates[9] = {model, "mon/mon05"};
    ASSERT_TRUE(fbx_data_read(game, 10, "mon/mon05"));
    EXPECT_TRUE(ObjBoneTransGet(game, 10, "shadow"));
    EXPECT_FALSE(ObjBoneTransGet(game, 10, "head"));

    const ObjectId first = game.cobj3d_tbl[10];
    deleteModelObjectRec(game, 10);
    ASSERT_TRUE(fbx_data_read(game, 10, "mon/mon05")) << "which cancels its leave";
    EXPECT_FALSE(test.services.scene.get(first)) << "no second one stays in the scene";
    deleteModelObject(game, 0, -1);
    EXPECT_TRUE(isCobj3dLoad(game, 10));

    deleteModelObjectRec(game, 10);
    EXPECT_TRUE(isCobj3dLoad(game, 10));
    deleteModelObject(game, 0, -1);
    EXPECT_FALSE(isCobj3dLoad(game, 10));
    EXPECT_EQ(fbx_read_chk(game, "mon/mon05"), 9) << "another slot owns what was read";
    EXPECT_FALSE(fbx_data_read(game, 11, "mon/none"));
}
