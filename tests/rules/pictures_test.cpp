/*
 * Checks how pictures and models come into numbered slots, are replaced there, and leave. The
 * tests write blank pictures with lists of cuts into the fixture's folder, load them through the
 * game's calls and read slots and patterns back from the game state. Leaving is put off: a deleted
 * picture or model can still be taken up again, until calls of deleteModelObject let it go.
 */
#include "core/store_words.h"
#include "drawing_fixture.h"
#include "resources/work.h"

#include <fstream>

namespace {

class PictureSlots : public Drawing {
protected:
    // The pixels are all zero, as the tests look at sizes and not at colours. Each line of cuts
    // describes one pattern, with its width and height as the last two numbers.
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
    // Number 7 becomes the file set_007, and its patterns are numbered from 504, so the second
    // line of cuts is 505.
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
    // Four numbers are kept for a pattern, the height last: 2501 * 4 + 3 = 10007.
    EXPECT_EQ(game.all_ptn[10007], 20) << "patterns past the last number are dropped";
    EXPECT_EQ(image_set_png(game, "none", 500), -1);
}

TEST_F(PictureSlots, APauseBringsBackWhatEachSlotHeld)
{
    for (const char* name : {"set1_003", "set1_010"}) give_file(name, 8, 8, "0 0 8 8");
    image_ptn_set_name_png(game, "set1", 5, 1742, 3);
    image_ptn_set_name_png(game, "set1", 6, 1800, 10); // two speakers at once
    const auto shown = [&](int slot) { return texture(game, game.shared_data.all_img[slot]) != nullptr; };
    map_img_free(game);
    EXPECT_FALSE(shown(5) || shown(6));
    // The game's own counter is the loop variable, because map_img_set reads from it which step of
    // the return is due.
    for (game.map_img_set_cnt = 1; game.map_img_set_cnt <= 4; ++game.map_img_set_cnt) map_img_set(game);
    EXPECT_TRUE(shown(5) && shown(6));
    EXPECT_EQ(get_ptn_width(game, 1742), 8);
}

TEST_F(PictureSlots, APictureThatIsWantedAgainAtOnceIsStillThere)
{
    give_file("set_013", 8, 8, "0 0 8 8");
    image_ptn_set_name_png(game, "set", 59, 1507, 13);
    // A weak pointer watches the texture without keeping it alive, so the test can tell when the
    // game has let go.
    const std::weak_ptr<engine::Texture> first = texture(game, 59);
    image_delete(game, 59);
    image_ptn_set_name_png(game, "set", 59, 1507, 13);
    EXPECT_EQ(texture(game, 59), first.lock());

    image_delete(game, 59);
    for (int step = 0; step < 600; ++step) deleteModelObject(game, 0, -1);
    EXPECT_TRUE(first.expired());
}

TEST_F(PictureSlots, ModelsAreReadOnceAndLeaveBeforeTheNextStep)
{
    auto model = std::make_shared<engine::Model>();
    model->nodes = {{.name = "root"}, {.name = "shadow", .parent = 0}};
    // Planted as already read by slot 9, so that slot 10 finds the model by its name and needs no
    // file.
    kept(game).templates[9] = {model, "mon/mon05"};
    ASSERT_TRUE(fbx_data_read(game, 10, "mon/mon05"));
    EXPECT_TRUE(ObjBoneTransGet(game, 10, "shadow"));
    EXPECT_FALSE(ObjBoneTransGet(game, 10, "head"));

    // An id can still be looked up after its object is gone, which a pointer could not.
    const ObjectId first = game.cobj3d_tbl[10];
    deleteModelObjectRec(game, 10);
    ASSERT_TRUE(fbx_data_read(game, 10, "mon/mon05")) << "which cancels its leave";
    EXPECT_FALSE(test.services.scene.get(first)) << "no second one stays in the scene";
    deleteModelObject(game, 0, -1);
    EXPECT_TRUE(isCobj3dLoad(game, 10));

    deleteModelObjectRec(game, 10);
    // The request alone removes nothing; the slot is emptied by the deleteModelObject that
    // follows.
    EXPECT_TRUE(isCobj3dLoad(game, 10));
    deleteModelObject(game, 0, -1);
    EXPECT_FALSE(isCobj3dLoad(game, 10));
    EXPECT_EQ(fbx_read_chk(game, "mon/mon05"), 9) << "another slot owns what was read";
    EXPECT_FALSE(fbx_data_read(game, 11, "mon/none"));
}
