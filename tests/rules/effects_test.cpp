// Effects: who may wait for them, and that nothing waits for ever.
#include "battle/rules/requests.h"
#include "core/store_words.h"
#include "effects/effects.h"
#include "effects/playing.h"
#include "effects/timing.h"
#include "effects/words.h"
#include "started_game.h"

#include <fstream>
#include <gtest/gtest.h>

namespace {

// The place of the foe in the tables of characters and figures, just behind the nine players.
constexpr int foe = 9;

struct Requests : testing::Test {
    TestGame test;
    gameSystem& game = test.game;
    Requests()
    {
        // Without this flag no request is taken, so the other tests depend on it; -1 means that
        // the battle waits for no effect.
        game.effects_are_seen = true;
        game.btl_ply_max = 9;
        game.btl_chr_area[foe] = 13;
        game.battle_efe_idx = -1;
    }
    int ask(int effect, int wait = 0, bool first = true, int target = foe)
    {
        // The target is passed counted from one, hence the addition.
        return effect_request_sub(game, effect, 0, 0, 0, target + 1, wait, 0, 1, 0, 0, 0, first);
    }
};

TEST_F(Requests, AskingCostsNothingWhereNobodyWatches)
{
    game.effects_are_seen = false;
    game.battle_efe_idx = ask(600);
    EXPECT_EQ(game.battle_efe_idx, -1);
    EXPECT_TRUE(IsBtlEffectDrawEnd(game));
    EXPECT_EQ(game.req_efe_idx, 0);
}

TEST_F(Requests, AFullTableRefusesAndAFreedPlaceIsTakenAgain)
{
    // Even places get 3000 and odd ones 2999, so only 100 of the 200 are counted as being waited
    // for. Place 5 is one of these, which is why killing it lowers the count.
    for (int i = 0; i < 200; ++i) ASSERT_EQ(ask(i % 2 ? 2999 : 3000), i);
    EXPECT_EQ(ask(600), -1);
    EXPECT_EQ(game.req_efe_idx, 100) << "those from 3000 on hold nobody up";
    efe_kill(game, 5);
    EXPECT_EQ(game.req_efe_idx, 99) << "nobody waits for what never began";
    EXPECT_EQ(ask(600), 5);
    efe_all_reset(game);
    EXPECT_EQ(game.req_efe_idx, 0);
    EXPECT_EQ(game.requestEfectCounter, 0);
}

TEST_F(Requests, AListGivesItsWaitsAndShowsSomeThingsOnce)
{
    game.effect_work = std::make_shared<EffectWorkTable>(
        EffectWorkTable::read("[skills.3]\nchain = [[-636, 0], [603, 30], [610, -8]]\ndamage = [20, 8]\n"));
    const auto waits = [&] {
        std::vector<std::pair<int, int>> all;
        for (const EffectRequest& request : game.effect_requests)
            if (request.state == EffectRequest::waits) all.emplace_back(request.number, request.wait);
        return all;
    };
    ask(5103, 12);
    // The distance of 30 in the list stays between 636 and 603, and waits below zero are delays:
    // -20 and -50.
    EXPECT_EQ(waits(), (std::vector<std::pair<int, int>>{{636, -20}, {603, -50}, {610, 8}}));
    ask(5103, 0, false, foe + 1);
    EXPECT_EQ(waits().size(), 5u) << "the first one is not shown for a second target";
    // Clears the memory of what was shown but not the requests themselves, so three new ones join
    // the five.
    BtlEffectRequestInit(game, 0);
    ask(5103);
    EXPECT_EQ(waits().size(), 8u) << "but again in the next action";
    // Damage starts at 20 and comes 8 later for each hit: 20 + 2 * 8 = 36.
    EXPECT_EQ(SkillDrawDamageWaitGet(game, 3, 2), 36);
}

TEST_F(Requests, TargetsFollowOneAnother)
{
    // The empty entry -1 and the second 3 take no turn of their own, so the three different
    // targets wait 0, 6 and 12.
    const short targets[] = {3, -1, 3, 1, 0};
    std::copy(std::begin(targets), std::end(targets), game.btl_tag_set_tbl.begin());
    game.tag_set_idx_max = 5;
    game.sys_save[option.effects_shown] = 1;
    BtlEffectWaitSet(game);
    EXPECT_EQ(game.btl_req_wait_time[3], 0);
    EXPECT_EQ(game.btl_req_wait_time[1], 6);
    EXPECT_EQ(game.btl_req_wait_time[0], 12);
}

// A data set with nothing but these effects.
struct Playing : Requests {
    engine::Scene& scene = test.services.scene;
    Playing()
    {
        // The data and the figure must exist before the effects are set up. The blow stops the
        // scene from 0.05 to 0.15 seconds and pushes its target back for 0.3; the aura has a
        // length of 0 and so no end.
        std::filesystem::create_directories(test.folder.path() / "assets/efe");
        std::ofstream(test.folder.path() / "assets/efe/families.toml")
            << "[blow]\nnumbers = [600]\nseconds = 0.2\nsteps = [{at = 0.05, pace = 0, for = 0.1}, "
               "{at = 0.0, target = \"back\", for = 0.3}]\n[aura]\nnumbers = [471]\nseconds = 0\nsteps = [{at = 0.0, spray = \"flames\"}]\n";
        game.cobj3d_tbl[9] = scene.create("foe").id;
        effects_playing(game);
    }
    void steps(int count)
    {
        // One step is one frame at 60 a second, in the order of request control, drawing and
        // scene.
        for (int i = 0; i < count; ++i) {
            efe_control(game);
            draw_req_effect(game);
            scene.frame(1 / 60.0);
        }
    }
    engine::Object& figure() { return *scene.get(game.cobj3d_tbl[9]); }
};

TEST_F(Playing, ABlowHoldsTheSceneAndEverythingComesBack)
{
    game.battle_efe_idx = ask(600);
    // Seven frames are 0.12 seconds, inside the hold of the blow.
    steps(7);
    EXPECT_EQ(scene.pace, 0);
    EXPECT_GT(figure().position.x, 0);
    EXPECT_FALSE(IsBtlEffectDrawEnd(game));
    steps(40);
    EXPECT_EQ(scene.pace, 1);
    EXPECT_EQ(figure().position.x, 0);
    EXPECT_TRUE(IsBtlEffectDrawEnd(game));
    EXPECT_EQ(game.effect_req_cnt, 0);
}

TEST_F(Playing, EffectsLeaveWithTheStage)
{
    game.battle_efe_idx = ask(600);
    steps(7);
    // Ending in the middle of the push must also put the figure back, which would otherwise stay
    // displaced.
    end_effects_on_stage(game);
    steps(1);
    EXPECT_FALSE(scene.find("ef600(Clone)"));
    EXPECT_EQ(figure().position.x, 0);
    EXPECT_TRUE(IsBtlEffectDrawEnd(game));
}

TEST_F(Playing, ABlowDoesNotDelayTheNextOne)
{
    ask(600);
    // A wait of -20 is 0.2 seconds, to which the blow adds 0.05 before its hold. Frames of the
    // first hold count too, so the second begins near frame 15 and shows at frame 16.
    ask(600, -20, true, foe + 1);
    steps(9); // the first one holds the scene
    EXPECT_EQ(scene.pace, 0);
    steps(3);
    EXPECT_EQ(scene.pace, 1);
    steps(4);
    EXPECT_EQ(scene.pace, 0) << "0.25 seconds after both were asked for";
}

TEST_F(Playing, AFlurryHoldsTheSceneOnce)
{
    ask(600);
    ask(600, -20);
    steps(9);
    EXPECT_EQ(scene.pace, 0);
    steps(7);
    // This is again frame 16, but both blows hit the same target, so the second does not stop the
    // scene.
    EXPECT_EQ(scene.pace, 1);
}

TEST_F(Playing, NobodyWaitsForWhatShowsNothingOrHasNoEnd)
{
    // The first number belongs to no family, and the second never ends by itself.
    for (const int effect : {1234, 471}) {
        game.battle_efe_idx = ask(effect);
        steps(90);
        EXPECT_TRUE(IsBtlEffectDrawEnd(game)) << effect;
    }
}

TEST_F(Playing, AKeptOneStaysUntilItIsEnded)
{
    KeptEffect aura = keep_effect(game, 471, foe, {});
    steps(300);
    EXPECT_TRUE(scene.find("ef471(Clone)"));
    EXPECT_EQ(game.req_efe_idx, 0) << "and holds nobody up";
    figure().position.x += 2;
    steps(1);
    EXPECT_EQ(scene.find("ef471(Clone)")->position.x, 2) << "it goes with its figure";
    end_effect(game, aura);
    steps(3);
    EXPECT_FALSE(scene.find("ef471(Clone)"));
}

TEST_F(Playing, EffectsOverPicturesStartInTheirTurn)
{
    draw_2d_req(game, 600, 10, 20, 0, 0, 1);
    draw_2d_req(game, 471, 10, 20, 0, 3, 1);
    // The second effect has a delay of 3, so one request stays open for three calls and starts on
    // the fourth.
    for (const bool last : {false, false, false, true}) {
        draw_2d_req_draw_sub(game, 2);
        EXPECT_EQ(game.requestEfectCounter2D, !last);
    }
    draw_2d_req(game, 5102, 0, 0, 0, 0, 1);
    EXPECT_EQ(game.req_efe_idx, 2) << "a chain counts by itself";
    draw_2d_req_init(game);
    EXPECT_EQ(game.req_efe_idx, 0);
}

// The game steps from the main camera.
struct Walks : engine::Behaviour {
    explicit Walks(engine::Object& figure) : figure(figure) {}
    void frame(double) override { figure.position.x += 1; }
    engine::Object& figure;
};

TEST(Shoved, FiguresStillGoWhereTheGameSendsThem)
{
    StartedGame started;
    engine::Scene& scene = started.services.scene;
    engine::Object& figure = scene.create("foe");
    scene.find("MainCamera")->add<Walks>(figure);
    started.game.btl_ply_max = foe;
    started.game.cobj3d_tbl[foe] = figure.id;
    const EffectFamilies families("[blow]\nseconds = 1\nsteps = [{at = 0.0, target = \"shake\", for = 0.5}]",
                                  effect_words());
    effects_playing(started.game).begin(*families.named("blow"), {.target = foe});
    started.frames(10);
    // After ten frames the shake of 0.5 seconds is still running. It must lie on top of the game's
    // movement: restoring a remembered position would undo the ten steps.
    EXPECT_NEAR(figure.position.x, 10, 0.5);
}

}
