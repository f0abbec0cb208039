// Figures of a battle do what the rules ask for, in the time that they ask for.
#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/enemies.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "data/battle_motions.h"
#include "data/enemy_models.h"
#include "effects/effects.h"
#include "game_fixture.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <set>

namespace {

// Two heroes and two enemies, as plain objects.
struct Stage : TestGame {
    // A short battle order: heroes 0 and 1, enemies 9 and 10, each with hp, full alpha, scale 1
    // and a figure. The places between them stay empty, and tests that need a doll put it there.
    Stage()
    {
        game.ply_speed = 1;
        game.btl_ply_max = 9;
        game.btl_ply_kara_num = 7;
        game.btl_chr_max = 11;
        for (const int battler : {0, 1, 9, 10}) {
            if (battler < 9) game.scr_hensu[word.formation + battler] = static_cast<short>(battler);
            game.btl_chr_hp[battler] = 100;
            game.btl_chr_alpha[battler] = 100;
            game.btl_chr_scale[battler] = {1, 1, 1};
            stand(battler);
        }
    }
    // One root bone and an empty list of clips are enough for position, scale and alpha. The table
    // keeps only the id, and the scene owns the object.
    engine::Object& stand(int slot)
    {
        const engine::Model nothing{{{"root"}}, std::make_shared<std::vector<engine::AnimationClip>>()};
        engine::Object& object = services.scene.instantiate(nothing, "figure");
        game.cobj3d_tbl[slot] = object.id;
        return object;
    }
    // What one frame does for the figures: glides first, then motions.
    void step()
    {
        run_glides(game);
        run_motions(game);
    }
};

TEST(Stage, AFadeTakesItsTimeAtEverySpeed)
{
    // The two times add up to 80 steps, which the speed divides: 80, 40 and, rounded up, 27. One
    // more step ends the request and frees its entry.
    for (const auto& [speed, steps] : {std::pair(1, 81), {2, 41}, {3, 28}}) {
        Stage stage;
        stage.game.ply_speed = static_cast<float>(speed);
        BtlObjAlphaChangeReq(stage.game, 9, 0, 60, 20);
        int taken = 0;
        while (stage.game.btl_chr_alpha_req[0].taken && taken < 200) stage.step(), ++taken;
        EXPECT_EQ(taken, steps) << "at speed " << speed;
        // The first value is the one the rules keep, the second the one that is shown. Both must
        // have arrived.
        EXPECT_EQ(stage.game.btl_chr_alpha[9], 0);
        EXPECT_FLOAT_EQ(stage.game.btl_chr_alpha_now[9], 0);
    }
}

TEST(Stage, GlidesBeginWhereTheFigureStandsThen)
{
    Stage stage;
    engine::Object& figure = *::figure(stage.game, 0);
    BtlObjPositionChgReq(stage.game, 0, {10, 0, 0}, 0, 20, 5, 1);
    // Moved after the request but before its wait of 5 steps is over. The glide has to start from
    // 6, not from where the figure stood when it was asked for.
    figure.position.x = 6;
    // The wait and half of the 20 steps. An even pace would have reached 8 by now; being past 9
    // shows that the glide slows down towards its end.
    for (int i = 0; i < 5 + 10; ++i) stage.step();
    EXPECT_GT(figure.position.x, 9) << "it arrives softly";
    EXPECT_TRUE(stage.game.chr_move_flg);
    // That makes 27 steps, past the 25 of wait and glide. The figure is exactly on its goal, and
    // the flag that something moves is off again.
    for (int i = 0; i < 12; ++i) stage.step();
    EXPECT_EQ(figure.position.x, 10);
    EXPECT_FALSE(stage.game.chr_move_flg);
    BtlObjPositionChgReq(stage.game, 0, {3, 0, 0}, 0, 0, 0, 0);
    stage.step();
    EXPECT_EQ(figure.position.x, 3) << "in no time at all";
}

TEST(Stage, WhoGrowsStopsHalfWayAndGoesOnFromTheWhole)
{
    Stage stage;
    BtlObjScaleChgReq(stage.game, 9, 1.2f, 1.2f, 1, 40, 0);
    for (int i = 0; i < 41; ++i) stage.step();
    // The figure shows about half of the growth, 0.1025 of 0.2, while btl_chr_scale holds the
    // whole 1.2. The two differ on purpose, so one cannot be read in place of the other.
    EXPECT_NEAR(figure(stage.game, 9)->scale.x, 1.1025, 1e-4);
    EXPECT_FLOAT_EQ(stage.game.btl_chr_scale[9][0], 1.2f);
}

TEST(Stage, OnlyDollsVanish)
{
    Stage stage;
    // A battler's number is not its place in the table of figures; this call translates one into
    // the other.
    const int doll = BtlChrObjIdxGet(stage.game, 5);
    stage.stand(doll);
    stage.game.btl_chr_flg2[5] = mark2::doll;
    // The same request goes to a hero, a doll and an enemy. Eleven steps cover its time of 10, and
    // the clean-up afterwards may take only the doll.
    for (const int battler : {0, 5, 9}) BtlObjDestroyReq(stage.game, battler, 10, 0);
    for (int i = 0; i < 11; ++i) stage.step();
    deleteModelObject(stage.game, 0, -1);
    EXPECT_TRUE(figure(stage.game, 0) && figure(stage.game, 9));
    EXPECT_FALSE(figure(stage.game, doll));
}

TEST(Stage, DollsThatFellWithTheLastFoeMissTheNextFight)
{
    Stage stage;
    const int doll = BtlChrObjIdxGet(stage.game, 5);
    stage.stand(doll);
    // Battler 5 gets a figure and the mark of a doll but, unlike the four of the constructor, no
    // hp. So it counts as fallen when the members of the next fight are made.
    stage.game.btl_chr_flg2[5] = mark2::doll;
    stage.game.btl_mayose_next_btl_flg = true;
    make_members(stage.game);
    stage.step();
    deleteModelObject(stage.game, 0, -1);
    EXPECT_FALSE(figure(stage.game, doll));
}

TEST(Stage, TheDesertGlaresAgainAfterTheQuestionWhetherToQuit)
{
    Stage stage;
    gameSystem& game = stage.game;
    constexpr int desert = 5;
    set_screen_size(game);
    // The size of the screen must be set first, since it is handed on here.
    g2d_init(game, game.screen_width, game.screen_height);
    game.sys_save[option.quality] = static_cast<sbyte>(Quality::best);
    game.keep_btl_field = desert;
    game.battle_flg = true;
    BtlBloomOn(game, desert);
    // The glare is switched on for the field and then off, so the check at the end of the dialog
    // is the only thing that can have brought it back.
    MapBloomOff(game);
    EndDialogBtlMapChk(game, true);
    EXPECT_TRUE(stage.services.scene.get(game.gcam_tbl[1])->camera->effect(engine::PostEffect::Kind::bloom).enabled);
}

TEST(Stage, NobodyTakesTheFigureOfAHero)
{
    Stage stage;
    for (const int i : {0, 1}) stage.game.scr_hensu[word.formation + i] = static_cast<short>(i + 1); // 0 and 3 are away
    // The places of all four heroes are taken from the start. An insertion then fails both when a
    // battler gets a hero's place and when two battlers share one.
    std::set<int> slots{0, 1, 2, 3};
    for (int battler = 2; battler < stage.game.btl_chr_max; ++battler)
        EXPECT_TRUE(slots.insert(BtlChrObjIdxGet(stage.game, battler)).second) << "battler " << battler;
}

TEST(Stage, MotionsWaitTheSameAtEverySpeed)
{
    // Unlike a fade, the wait of 6 steps is not divided by the speed: at 1 and at 3 alike the pose
    // changes with the seventh.
    for (const int speed : {1, 3}) {
        Stage stage;
        stage.game.ply_speed = static_cast<float>(speed);
        BtlPlyAnimationReq(stage.game, 0, hero_motion::death, 0, 0, 6);
        EXPECT_EQ(stage.game.cobj_ani_type[0], hero_motion::death) << "known at once";
        for (int i = 0; i < 6; ++i) stage.step();
        // The local variable hides the function of the same name, hence the leading colons.
        EXPECT_EQ(::stage(stage.game).figures[0].pose, "") << "at speed " << speed;
        stage.step();
        EXPECT_EQ(::stage(stage.game).figures[0].pose, "Death") << "at speed " << speed;
        BtlObjAnimationStopReq(stage.game, hero_motion::death, 0, 0);
        stage.step();
        EXPECT_EQ(::stage(stage.game).figures[0].pose, "");
    }
}

struct Variety {
    int model, colour;
    std::vector<int> may_change; // its entries
};

TEST(Stage, EnemiesDifferInWhatMayDiffer)
{
    const Variety all[]{{6, 0, {0}}, {6, 1, {0, 1}}, {6, 2, {}}, {18, 0, {0}}, {23, 0, {0, 1, 2}}, {0, 0, {}}};
    for (const Variety& kind : all) {
        TestGame test;
        Rules& rules = test.game;
        set_seed(rules, 0, 7);
        rules.normalBtlMode = true;
        // The model is in the low eight bits and the colour above them: model 6 in colour 2 is 6 +
        // 512 = 518.
        rules.monster_dat_tbl[0][0] = kind.model | kind.colour << 8;
        std::vector<bool> changed(10);
        // Many throws, so that each part that may change does so at least once. The checks after
        // the loop look at all throws together.
        for (int i = 0; i < 400; ++i) {
            BtlEmyBoneScaleChg(rules, 0);
            int worth = 0;
            for (std::size_t bone = 0; bone < changed.size(); ++bone) {
                if (!rules.kp_emy_chg_bone_flg[0][bone][0]) continue;
                changed[bone] = true;
                const auto& entry = mon_bone_idx_tbl[kind.model][bone];
                const float growth = rules.kp_emy_chg_bone_addScl[0][bone][0].x;
                // Growing and shrinking have limits of their own, and the change is measured
                // against the one on its side.
                const float most = growth > 0 ? entry.grow : entry.shrink;
                // Parts of kinds 2 to 5 may change but do not count. For the others the share of
                // the limit is added in percent with its sign: half of the greatest growth is 50,
                // half of the greatest shrinking -50.
                if (entry.kind < 2 || entry.kind > 5)
                    worth += static_cast<int>(std::lround(std::abs(growth / most) * 100)) * (growth > 0 ? 1 : -1);
            }
            ASSERT_EQ(rules.BtlEmySclPar[0], worth) << "what is seen tells how strong it is";
        }
        // Checked both ways: a part that never changed fails as much as one that should have
        // stayed as it was.
        for (int bone = 0; bone < 10; ++bone)
            EXPECT_EQ(changed[bone], std::ranges::count(kind.may_change, bone) > 0)
                << "model " << kind.model << " colour " << kind.colour << " part " << bone;

        const auto differs = [&] {
            return std::ranges::any_of(rules.kp_emy_chg_bone_flg[0], [](const auto& bone) { return bone[0]; });
        };
        // Throws until something differs, so that there is something to clear. Kinds that cannot
        // change would never get there, hence the limit of 50.
        for (int i = 0; i < 50 && !differs(); ++i) BtlEmyBoneScaleChg(rules, 0);
        rules.normalBtlMode = false;
        BtlEmyBoneScaleChg(rules, 0);
        EXPECT_FALSE(differs()) << "a foe of the story is no heir of the one before";
    }
}

}
