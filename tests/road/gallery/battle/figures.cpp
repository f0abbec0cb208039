// The stage with everybody on it, as the rules would ask for it.
#include "battle/battle.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "data/battle_motions.h"
#include "data/battle_places.h"
#include "data/enemy_models.h"
#include "studio.h"

#include <chrono>
#include <cstdio>

using namespace engine;

namespace {

// Puts figures on a battle stage through the game's own requests and writes pictures of how they
// stand, move and change. The functions begin a place, ask for foes, motions or roles, step the
// game so that these take effect, and only then take a shot. Most collect their shots on a sheet
// and write it at the end; the plain scene writes a single picture and then prints timings.
// Numbers given as words fall back to a default where a word is absent.
int number(const Names& words, std::size_t at, int otherwise)
{
    return at < words.size() ? std::atoi(words[at].c_str()) : otherwise;
}

constexpr int third = studio_width / 3, third_height = studio_height / 3;

void measure_time(Studio& studio)
{
    using Clock = std::chrono::steady_clock;
    const auto milliseconds = [](Clock::time_point since) {
        return std::chrono::duration<double, std::milli>(Clock::now() - since).count();
    };
    const auto begins = Clock::now();
    studio.step(600);
    // Steps are timed alone first, before any painting of this measurement.
    const double step = milliseconds(begins) / 600;
    studio.shot(); // all programs and pictures are there
    const auto paints = Clock::now();
    constexpr int pictures = 100;
    // Each round also makes a step, so the second figure printed includes the first.
    for (int i = 0; i < pictures; ++i) studio.step(), studio.services.renderer->render(studio.services.scene, 1 / 60.0);
    studio.shot(); // waits for the last one
    std::printf("a step: %.3f ms; with its picture: %.1f ms; it has %d triangles in %d runs\n", step,
                milliseconds(paints) / pictures, studio.services.renderer->last_frame.triangles,
                studio.services.renderer->last_frame.runs);
}

}

void show_scene(Studio& studio, const Names& words)
{
    studio.begin(number(words, 0, 1), number(words, 1, 2));
    studio.usual_foes();
    studio.step(40);
    studio.write("scene", studio.shot());
    measure_time(studio);
}

void show_places(Studio& studio, const Names&)
{
    Sheet sheet{5, third, third_height, 3};
    // Each place begins the stage anew, so the foes have to be asked for again.
    for (int place = 0; place < backgrounds; ++place) {
        studio.begin(place);
        studio.usual_foes();
        studio.step(20);
        sheet.add(studio.shot());
    }
    studio.write("places", sheet.page);
}

void show_foes(Studio& studio, const Names&)
{
    Sheet sheet{4, third, third_height, 3};
    for (int look = 0; look < enemy_models; look += 4) {
        studio.begin(12);
        constexpr int cells[] = {6, 3, 4, 2};
        // The second bound cuts the last picture short: with ten models, the third would show only
        // looks 8 and 9.
        for (int i = 0; i < 4 && look + i < enemy_models; ++i) studio.foe(look + i, cells[i]);
        studio.step(20);
        sheet.add(studio.shot());
    }
    studio.write("foes", sheet.page);
}

void show_changes(Studio& studio, const Names&)
{
    gameSystem& game = studio.game;
    Sheet sheet{6, 419, 165, 2};
    // Fills one row of six pictures: watch(8) follows 48 steps and watch(15) follows 90.
    const auto watch = [&](int steps) {
        for (int i = 0; i < sheet.columns; ++i) studio.step(steps), sheet.add(studio.shot(), 150, 200);
    };
    studio.begin(2);
    studio.usual_foes();
    studio.step(5);
    BtlPlyAnimationSet(game, 0, hero_motion::attack, 0);
    BtlObjPositionChgReq(game, 0, {1.5f, 0, 10.5f}, 0, 20, 0, 1);
    BtlEmyAnimationReq(game, 2, enemy_motion::damage, 0, 0, 32);
    watch(8);
    // Undoes changes of opacity from the first row before the second begins.
    BtlChrAlphaReset(game);
    BtlObjPositionChgReq(game, 0, {-1.27f, 0, 10.3f}, 0, 20, 0, 1);
    // This 1 counts enemies, while the 10 below counts battlers with the heroes' places first;
    // both mean the second foe.
    BtlEmyAnimationSet(game, 1, enemy_motion::death, 0, 0);
    BtlObjAlphaChangeReq(game, 10, 0, 60, 20);
    // Health and the fallen mark are set by hand, to go with the motion and the fading asked for
    // above.
    game.btl_chr_hp[10] = 0;
    game.btl_chr_flg[10] |= mark::fallen;
    BtlPlyAnimationSet(game, 2, hero_motion::death, 0);
    BtlObjScaleChgReq(game, 12, 7, 7, 1, 40, 0);
    watch(15);
    game.btl_chr_flg2[1] |= mark2::doll;
    // Room is made before the doll's model is loaded.
    make_room_for_doll(game, 1);
    BtlHitogataFbxLoad(game, 1, 4);
    // Starts from nothing, so that the next request fades the new figure in.
    game.btl_chr_alpha[1] = 0;
    BtlObjAlphaChangeReq(game, 1, 100, 60, 20);
    watch(15);
    studio.write("changes", sheet.page);
}

void show_motions(Studio& studio, const Names& names)
{
    studio.begin(setting("PLACE", 1));
    studio.usual_foes();
    studio.step(20);
    Sheet sheet{4, 509, 220, 2};
    for (const std::string& name : names) {
        const auto play = [&](int slot, const auto& motions) {
            // A slot without a figure is skipped, so fewer than four foes do no harm.
            Object* const model = figure(studio.game, slot);
            if (!model) return;
            model->animator->rebind();
            for (const auto& motion : motions)
                if (motion.name == name)
                    motion.kind == Motion::lasting ? model->animator->set_bool(name, true)
                                                   : model->animator->set_trigger(name);
        };
        for (int slot = 0; slot < 4; ++slot) play(slot, hero_motions);
        for (int slot = first_enemy_slot; slot < first_enemy_slot + 4; ++slot) play(slot, enemy_motions);
        // Four pictures, 14 steps apart, follow each motion for 56 steps.
        for (int moment = 0; moment < sheet.columns; ++moment) studio.step(14), sheet.add(studio.shot(), 60, 180);
    }
    studio.write("motions", sheet.page);
}

void show_weapons(Studio& studio, const Names&)
{
    constexpr int roles = 10, moments = 2, cell = 150;
    Sheet sheet{roles, cell, cell};
    for (int hero = 0; hero < 4; ++hero) {
        studio.begin(setting("PLACE", 1));
        // Leaves only the hero whose weapons are shown.
        for (int other = 0; other < 4; ++other) show_figure(studio.game, other, other == hero);
        for (int role = 0; role < roles; ++role) {
            // Roles are numbered through all heroes, ten for each: role 3 of hero 2 is 23.
            BtlChrRoleChg(studio.game, hero, role + roles * hero);
            studio.step(12);
            // Read after the steps, when the hero's place on the screen is up to date. The cut is
            // centred sideways and keeps 130 pixels above the point and 20 below.
            const int left = studio.game.btl_chr_down_x[hero] - cell / 2, top = studio.game.btl_chr_down_y[hero] - 130;
            // Two rows for each hero, at rest above and striking below: role 3 of hero 1 is cell
            // 23, and its strike goes to cell 33.
            sheet.count = hero * moments * roles + role;
            sheet.add(studio.shot(), left, top);
            BtlPlyAnimationSet(studio.game, hero, hero_motion::attack, 0);
            studio.step(35);
            sheet.count += roles - 1;
            sheet.add(studio.shot(), left, top);
            // Lets the strike run out before the next role is put on.
            studio.step(60);
        }
    }
    studio.write("weapons", sheet.page);
}
