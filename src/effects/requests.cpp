// Rules ask for effects here; what has come due starts when the next picture is drawn. A battle that nobody watches
// asks for nothing.
#include "battle/rules/requests.h"
#include "battle/battle.h"
#include "battle/rules/rewards.h"
#include "core/store_words.h"
#include "effects/effects.h"
#include "effects/playing.h"
#include "effects/spots.h"
#include "effects/timing.h"
#include "engine/services.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {

// Stands for no slot as well as for no battler.
constexpr int none = -1;
// Three borders in the numbers that rules ask with: from 3000 on efe_req does not count an effect
// as awaited, from 4000 on request_by_number takes 4000 off, and from 5100 on the number means a
// list of links.
constexpr int first_that_never_waits = 3000, first_marked = 4000, first_list = 5100;

// Counts 60 steps to a second and drops the rest: 6 steps give 10 hundredths, 7 give 11.
int as_hundredths(int steps) { return steps * 100 / 60; }

// ---- what an action shows only once

bool shown_before(const Rules& game, int number, int wait)
{
    // Only the first one_draw_count entries belong to this action; what lies behind them is left
    // from earlier ones. The wait counts too, so one effect may show twice in an action at
    // different times.
    return std::any_of(game.one_draw_efe_idx.begin(), game.one_draw_efe_idx.begin() + game.one_draw_count,
                       [=](const auto& shown) { return shown.number == number && shown.wait == wait; });
}

void note_as_shown(Rules& game, int number, int wait)
{
    // When the table is full the effect stays unnoted, and a later target of the same action shows
    // it again.
    if (game.one_draw_count >= game.one_draw_efe_idx.size()) return;
    game.one_draw_efe_idx[game.one_draw_count++] = {static_cast<short>(number), static_cast<short>(wait)};
}

// ---- places of the table

int efe_req(Rules& game, EffectRequest request)
{
    // Until draw_req_effect has run once with an engine, every request is refused here and no
    // counter moves.
    if (!game.effects_are_seen) return none;
    const auto free =
        std::ranges::find(game.effect_requests, EffectRequest::ended, [](const EffectRequest& r) { return r.state; });
    if (free == game.effect_requests.end()) return none;
    request.state = EffectRequest::waits;
    request.actor = game.acting_battler;
    request.serial = ++game.effect_serial;
    // Kept effects and numbers from 3000 on must not hold up the rules, so they stay out of
    // req_efe_idx, which efe_control watches.
    request.awaited = !request.kept && request.number < first_that_never_waits;
    *free = request;
    // This one counts the slots in use, the next only the requests that still wait to start;
    // free_slot and draw_req_effect lower them at different times.
    ++game.effect_req_cnt;
    ++game.requestEfectCounter;
    game.req_efe_idx += request.awaited;
    return static_cast<int>(free - game.effect_requests.begin());
}

// Clears the mark as it reads it, so a second call for the same request cannot lower req_efe_idx
// twice.
void await_no_longer(Rules& game, EffectRequest& request)
{
    if (std::exchange(request.awaited, false) && game.req_efe_idx > 0) --game.req_efe_idx;
}

void free_slot(Rules& game, EffectRequest& request)
{
    if (request.state == EffectRequest::ended) return;
    // One that plays left requestEfectCounter when draw_req_effect started it, so only a waiting
    // one is taken off here.
    if (request.state == EffectRequest::waits) {
        --game.requestEfectCounter;
        await_no_longer(game, request);
    }
    request = {};
    if (game.effect_req_cnt > 0) --game.effect_req_cnt;
}

// ---- numbers that stand for several effects

void target_waits_no_longer(Rules& game, int target)
{
    if (target >= 0) game.btl_req_wait_time[target] = 0;
}

// Asks for each link of a list and returns the slot of the last one asked for, or none. Of several
// slots the caller thus knows only one.
int ani_link_req(Rules& game, int list, EffectRequest request)
{
    if (!game.effect_work) return none;
    // Worked out before the loop, because the loop writes over request.wait.
    const int later = as_hundredths(request.wait);
    int slot = none;
    for (const EffectAnimeLinkData& link : game.effect_work->GetSkillData(list).anime_link) {
        const int number = std::abs(link.efeID);
        if (shown_before(game, number, link.wait)) continue;
        // Below 0 the link shows once for an action: a request that does not lead skips it, and
        // the one that leads notes it, so that later targets find it in shown_before.
        if (link.efeID < 0) {
            if (!request.leads) continue;
            note_as_shown(game, number, link.wait);
            target_waits_no_longer(game, request.target);
        }
        request.number = static_cast<short>(number);
        // The sign tells the two clocks apart. A link of 50 with a request of 6 steps becomes -(50
        // + 10) = -60, which draw_req_effect does not count down but hands to begin at once. A
        // link of -30 becomes 30, which is counted down in steps.
        request.wait = static_cast<short>(-(link.wait < 0 ? link.wait : link.wait + later));
        slot = efe_req(game, request);
    }
    return slot;
}

// 4012 and -4012 both ask for effect 12. Only the negative one is noted as shown, and only when
// the request leads; one that does not lead still gets its effect if it was not noted before.
int ani_link_req2(Rules& game, int number, EffectRequest request)
{
    request.number = static_cast<short>(std::abs(number) - first_marked);
    if (shown_before(game, request.number, 0)) return none;
    if (number < 0 && request.leads) {
        note_as_shown(game, request.number, 0);
        target_waits_no_longer(game, request.target);
    }
    request.wait = static_cast<short>(-as_hundredths(request.wait));
    return efe_req(game, request);
}

// Lists must be tested first, since their numbers also lie above 4000: 5103 is list 3, -4012 is
// effect 12 and 57 is itself. A plain number keeps its wait in steps.
int request_by_number(Rules& game, int number, const EffectRequest& request)
{
    if (number >= first_list) return ani_link_req(game, number - first_list, request);
    if (std::abs(number) >= first_marked) return ani_link_req2(game, number, request);
    EffectRequest one = request;
    one.number = static_cast<short>(number);
    return efe_req(game, one);
}

KeptEffect keep(Rules& game, EffectRequest request)
{
    request.leads = request.kept = true;
    request.size = 1;
    const int slot = efe_req(game, request);
    // efe_req has just raised effect_serial for this request, so it is the request's own serial; 0
    // says that no slot was given.
    return {slot == none ? 0 : game.effect_serial};
}

// Looks for the serial and not for a slot, because the slot may have gone to another request
// since. An empty effect finds nothing, whatever the slots hold.
EffectRequest* find(Rules& game, KeptEffect effect)
{
    const auto found = std::ranges::find(game.effect_requests, effect.serial, &EffectRequest::serial);
    return effect && found != game.effect_requests.end() ? &*found : nullptr;
}

Vec3f units(int x, int y, int z) { return {x / 100.0f, y / 100.0f, z / 100.0f}; }

}

int effect_request_sub(Rules& game, int effect, int x, int y, int z, int mode, int wait, int, float size, int, int,
                       int area, bool first)
{
    // Places come in hundredths, so 250 is 2.5 units. The mode counts targets from 1, and 0
    // becomes -1, no target.
    return request_by_number(game, effect,
                             {.leads = first,
                              .target = static_cast<sbyte>(mode - 1),
                              .area = static_cast<sbyte>(area),
                              .wait = static_cast<short>(wait),
                              .size = size,
                              .place = units(x, y, z)});
}

int effect_request2(Rules& game, int effect, int battler, int wait)
{
    return request_by_number(game, effect,
                             {.leads = true,
                              .target = static_cast<sbyte>(battler),
                              .wait = static_cast<short>(wait),
                              .size = 1,
                              .place = tag_pos_vec_get(game, battler)});
}

KeptEffect keep_effect(Rules& game, int effect, int battler, Vec3f beside)
{
    const Vec3f place = tag_pos_vec_get(game, battler);
    return keep(game, {.target = static_cast<sbyte>(battler),
                       .number = static_cast<short>(effect),
                       .place = {place.x + beside.x, place.y + beside.y, place.z + beside.z}});
}

KeptEffect keep_effect_on_picture(Rules& game, int effect, int x, int y)
{
    return keep(game, {.on_picture = true,
                       .target = none,
                       .number = static_cast<short>(effect),
                       .place = {static_cast<float>(x), static_cast<float>(y), 0}});
}

// Ends it at once. The caller's effect is emptied even if its request is gone already, so a second
// call does nothing.
void end_effect(Rules& game, KeptEffect& effect)
{
    if (EffectRequest* const request = find(game, effect)) free_slot(game, *request);
    effect = {};
}

// Leaves the request in its slot and only marks how it is to go. The caller gives up its hold and
// cannot end it sooner through this effect.
void end_effect_in(Rules& game, KeptEffect& effect, int steps, int taker)
{
    if (EffectRequest* const request = find(game, effect)) {
        request->leaves = true;
        request->leaves_in = static_cast<short>(steps);
        request->taker = static_cast<sbyte>(taker);
    }
    effect = {};
}

void send_effect_to_party(Rules& game, KeptEffect& effect, int steps)
{
    end_effect_in(game, effect, steps, LivingChrGet(game));
}

void efe_kill(Rules& game, int effect)
{
    if (effect >= 0) free_slot(game, game.effect_requests[static_cast<std::size_t>(effect)]);
}

// Waiting requests also leave the counts of what waits and what is awaited; those that play leave
// req_efe_idx as it is.
void efe_all_reset(Rules& game)
{
    for (EffectRequest& request : game.effect_requests) free_slot(game, request);
    game.effect_req_cnt = 0;
}

bool IsBtlEffectDrawEnd(const Rules& game)
{
    if (game.battle_efe_idx < 0) return true;
    const EffectRequest& request = game.effect_requests[static_cast<std::size_t>(game.battle_efe_idx)];
    // A kept effect counts as ended, since it lasts until somebody ends it and waiting for it
    // could go on without end.
    return request.state == EffectRequest::ended || request.kept;
}

bool IsBtlEffectDrawOk(const Rules& game) { return !game.btl_auto_flg && game.sys_save[option.effects_shown] >= 1; }

// Must come before the requests of an action: efe_req copies acting_battler into each, and what
// the last action noted would otherwise suppress effects of this one.
void BtlEffectRequestInit(Rules& game, int actor)
{
    game.acting_battler = static_cast<sbyte>(actor);
    game.one_draw_count = 0;
}

void BtlEffectWaitSet(Rules& game)
{
    constexpr int from_one_to_the_next = 6;
    if (!IsBtlEffectDrawOk(game)) return;
    std::array<bool, 18> has_its_wait{};
    short wait = 0;
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int target = game.btl_tag_set_tbl[i];
        // A battler struck several times keeps the wait of his first place. Targets 4, 4, 7 give
        // battler 4 a wait of 0 and battler 7 one of 6.
        if (target < 0 || std::exchange(has_its_wait[target], true)) continue;
        game.btl_req_wait_time[target] = wait;
        wait += from_one_to_the_next;
    }
}

void BtlEffectWaitClear(Rules& game) { game.btl_req_wait_time = {}; }

// ---- the player

void efe_control(Rules& game)
{
    // While anything awaited is left, no slot is cleared. After that the played requests give back
    // their slots together, and kept ones stay.
    game.now_effect_draw_flg = game.req_efe_idx > 0;
    if (game.now_effect_draw_flg) return;
    for (EffectRequest& request : game.effect_requests)
        if (request.state == EffectRequest::plays && !request.kept) free_slot(game, request);
    game.req_efe_idx = 0;
}

void end_effects_on_stage(gameSystem& game)
{
    if (game.effects) effects_playing(game).end_those_on_stage();
}

// The zoom multiplies the field of view, so a smaller one enlarges: 0.8 makes things 1.25 times as
// large.
float enlarged_by_effects(gameSystem& game) { return game.effects ? 1 / effects_playing(game).led.zoom : 1; }

// Effects move the camera after the game's step, so it stands where it was.
Vec3f seen_on_stage(gameSystem& game, float aspect, Vec3f place)
{
    engine::Object* const eye = game.engine->scene.get(game.gcam);
    if (!eye) return {};
    const Nudge led = game.effects ? effects_playing(game).led : Nudge{};
    const engine::Vec3 home = eye->position;
    const float field_of_view = eye->camera->field_of_view;
    // Moves the camera only to measure and puts it back below; without that, each call would add
    // the nudge again.
    eye->position += led.move;
    eye->camera->field_of_view *= led.zoom;
    const engine::Vec3 seen = engine::to_viewport(*eye, aspect, {place.x, place.y, place.z});
    eye->position = home;
    eye->camera->field_of_view = field_of_view;
    return {seen.x, seen.y, seen.z};
}

void draw_req_effect(gameSystem& game)
{
    if (!game.engine) return;
    // The first call with an engine reads the table of links and from then on lets efe_req take
    // requests.
    if (!game.effects_are_seen) {
        game.effect_work = std::make_shared<EffectWorkTable>(EffectWorkTable::read(game.engine->assets));
        game.effects_are_seen = true;
    }
    if (game.battle_flg) effects_playing(game); // the camera sways
    if (game.requestEfectCounter <= 0) return;
    const int speed = static_cast<int>(battle_speed(game));
    game.efe_req_wait_chk = 0;
    for (EffectRequest& request : game.effect_requests) {
        if (request.state != EffectRequest::waits) continue;
        // A wait of 6 at speed 3 goes to 3, then to 0, and starts in the third call. Waits below 0
        // pass straight on to begin.
        if (request.wait > 0) {
            request.wait = static_cast<short>(std::max(0, request.wait - speed));
            game.efe_req_wait_chk = 1;
            continue;
        }
        request.state = EffectRequest::plays;
        --game.requestEfectCounter;
        // When nothing began, nobody must wait for it, or efe_control would never see req_efe_idx
        // reach 0. The slot itself is cleared there.
        if (!effects_playing(game).begin(request)) await_no_longer(game, request);
    }
}
