// The figures in their slots: loaded, shown, placed, coloured, and dropped.
#include "battle/rules/who.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "effects/playing.h"
#include "resources/images.h"

#include <algorithm>
#include <utility>

namespace {

// Keeps the battle's figures in numbered slots and makes them follow the records of the rules.
// Methods take a slot, or a battler whose slot BtlChrObjIdxGet finds; figure then looks up the
// object, and null means that there is nothing to change. StageWork remembers for each slot what
// was last shown, such as pose, tint, colour, turn and HP. follow_record compares that memory with
// the records and acts on the differences, so whoever changes a figure directly must keep the
// memory true as well.
constexpr int hidden_layer = 20; // no camera sees it

// Keeps a spot under a bone.
struct GroundSpot final : engine::Behaviour {
    // The owner's scale at this moment counts as its normal size, so it must be resized before it
    // gets a spot, as load_enemy does.
    GroundSpot(engine::Scene& scene, ObjectId bone, const engine::Object& owner, const Spot& spot)
        : scene(scene), bone(bone), owner(owner.id), size_at_first(owner.scale.y), spot(spot)
    {
    }
    void late_frame(double) override
    {
        // Bone and owner are kept as ids and looked up each time, because either may be gone
        // before the spot is.
        const engine::Object* const above = scene.get(bone);
        if (!above) return;
        const engine::Vec3 place = above->world_position();
        // The height stays as it was, so the spot remains on the ground when the bone goes up.
        object->position = {place.x + spot.x, object->position.y, place.z + spot.z};
        // Width 0 means that the spot takes its size from the bone, at twice its scale.
        if (spot.width == 0) object->scale = above->scale * 2.0f;
        // Otherwise it grows with the owner: from scale 1 to 1.5 the spot becomes half as large
        // again. y is compared because x is negative for a turned figure; the test above 0 keeps
        // the division sound.
        if (const engine::Object* const figure = scene.get(owner); figure && spot.width > 0 && size_at_first > 0)
            object->scale = engine::Vec3(spot.width, spot.depth, 1) * (figure->scale.y / size_at_first);
    }
    engine::Scene& scene;
    ObjectId bone, owner;
    float size_at_first;
    Spot spot;
};

}

bool hard_shadow_chk(const gameSystem& game, int mode)
{
    constexpr std::string_view too_weak[]{"Tegra", "Adreno (TM) 205", "Adreno (TM) 220", "PowerVR"};
    // Another mode, or no engine to ask, counts as strong enough.
    if (mode != 0 || !game.engine) return true;
    const std::string device = game.engine->renderer->device_name();
    // The names are looked for anywhere in the device's name, so a longer name that contains one
    // of them is refused too.
    return std::ranges::none_of(too_weak,
                                [&](std::string_view name) { return device.find(name) != std::string::npos; });
}

StageWork& stage(gameSystem& game)
{
    // Made at the first call, and the device is asked about shadows only then.
    if (!game.stage) {
        game.stage = std::make_shared<StageWork>();
        game.stage->shadow_use_flg = hard_shadow_chk(game, 0);
    }
    return *game.stage;
}

engine::Object* figure(const gameSystem& game, int slot)
{
    return game.engine ? game.engine->scene.get(row_or(game.cobj3d_tbl, slot)) : nullptr;
}

bool read_figure(gameSystem& game, int slot, const std::string& name)
{
    // Forgotten before the model is read, and so even if reading fails. With the old memory
    // set_colour could take the new model for coloured already and skip it.
    stage(game).figures[slot] = {};
    if (!fbx_data_read(game, slot, name)) return false;
    figure(game, slot)->animator->speed = static_cast<float>(game.ply_speed);
    start_anywhere(game, slot);
    return true;
}

void drop_figure(gameSystem& game, int slot) { deleteModelObjectRec(game, slot); }

void move_figure(gameSystem& game, int from, int to)
{
    move_model(game, from, to);
    // The memory moves with the model, and the slot it leaves starts blank.
    stage(game).figures[to] = std::exchange(stage(game).figures[from], {});
}

void show_figure(gameSystem& game, int slot, bool shown)
{
    if (engine::Object* const object = figure(game, slot)) object->active = shown;
}

void rebind_figure(gameSystem& game, int slot)
{
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    object->animator->rebind();
    object->animator->speed = static_cast<float>(game.ply_speed);
    // With "Death" still remembered, fall_or_rise would think that a fallen enemy lies there
    // already and would not lay it down again.
    stage(game).figures[slot].pose.clear();
    start_anywhere(game, slot);
}

void start_anywhere(gameSystem& game, int slot)
{
    // A random start from 0 up to 1, so that figures of the same kind do not move in step.
    if (engine::Object* const object = figure(game, slot))
        object->animator->restart(std::uniform_real_distribution<float>()(stage(game).chance));
}

void make_spot(gameSystem& game, int slot, std::string_view bone, const Spot& spot)
{
    const int shadow = slot + first_shadow_slot;
    // The spot is a figure of its own in the owner's shadow slot. Without an owner none is read.
    if (!figure(game, slot) || !read_figure(game, shadow, "chr/S")) return;
    engine::Object& object = *figure(game, shadow);
    object.add<GroundSpot>(game.engine->scene, ObjBoneTransGet(game, slot, bone), *figure(game, slot), spot);
    // Lays the flat picture on the ground.
    object.rotation = engine::from_euler({-90, 0, 0});
    object.scale = engine::Vec3(0); // until it has found its figure
}

void M_postTranslate2(gameSystem& game, int slot, float x, float y, float z)
{
    if (engine::Object* const object = figure(game, slot)) object->position = {x, y, z};
}

void M_postRotate(gameSystem& game, int slot, float x, float y, float z)
{
    // Replaces the rotation, measured in the world; M_postRotate2 instead adds a turn to the one
    // the object has.
    if (engine::Object* const object = figure(game, slot)) object->set_world_rotation(engine::from_euler({x, y, z}));
}

void M_postRotate2(gameSystem& game, int slot, float x, float y, float z)
{
    if (engine::Object* const object = figure(game, slot))
        object->rotation = object->rotation * engine::from_euler({x, y, z});
}

void M_postScale(gameSystem& game, int slot, float x, float y, float z)
{
    if (engine::Object* const object = figure(game, slot)) object->scale = {x, y, z};
}

void BtlObjTransformReset(gameSystem& game, int battler, float ofsx, float sx, float sy, float sz)
{
    const int slot = BtlChrObjIdxGet(game, battler);
    // Only the party has rows here: three numbers for the place, then three angles.
    if (battler >= party_slots) return;
    const auto& home = game.btl_chr_pos_dat[battler];
    M_postTranslate2(game, slot, home[0] + ofsx, home[1], home[2]);
    M_postRotate(game, slot, home[3], home[4], home[5]);
    resize(game, battler, sx, sy, sz);
}

void resize(gameSystem& game, int battler, float x, float y, float z)
{
    const int slot = BtlChrObjIdxGet(game, battler);
    if (!figure(game, slot)) return;
    // Noted here because the sign is applied just below; otherwise follow_record would see a
    // change and turn the figure back.
    stage(game).figures[slot].turned = game.btl_chr_vector[battler];
    // Turning is mirroring: a width of 1.2 becomes -1.2.
    M_postScale(game, slot, game.btl_chr_vector[battler] ? -x : x, y, z);
}

// Enemies go down with their last HP and get up when they are called back; boxes have no way to fall.
void fall_or_rise(gameSystem& game, int battler, int slot)
{
    constexpr std::string_view lies = "Death";
    // Agility 0 marks those who cannot fall, even with no HP left.
    const bool falls = game.btl_chr_hp_write[battler] <= 0 && game.btl_chr_agl[battler] != 0;
    // Compared with the remembered pose, so nothing is asked for while record and pose agree.
    if (const bool fell = stage(game).figures[slot].pose == lies; falls == fell) return;
    falls ? BtlObjAnimationSet(game, slot, lies) : BtlObjAnimationStop(game, slot, lies);
}

// What ails somebody colours them.
void show_ailment(gameSystem& game, int slot, int state)
{
    static constexpr std::pair<int, engine::Vec4> colours[] = {{status::frozen, {0.55f, 0.85f, 1.35f, 1}},
                                                               {status::frostbite, {0.75f, 0.92f, 1.2f, 1}},
                                                               {status::paralysis, {1.15f, 1.05f, 0.55f, 1}},
                                                               {status::poison, {0.85f, 0.7f, 1.05f, 1}},
                                                               {status::curse, {0.65f, 0.6f, 0.75f, 1}}};
    constexpr engine::Vec4 well(1);
    // The first match wins, so the order of the table is a ranking: somebody both frozen and
    // poisoned looks frozen.
    const auto ailment = std::ranges::find_if(colours, [=](const auto& one) { return (state & one.first) != 0; });
    const engine::Vec4 wanted = ailment == std::end(colours) ? well : ailment->second;
    // Written at each call while something ails the battler, and once more when it is over, to
    // restore white. A healthy figure that was healthy before costs nothing.
    if (std::exchange(stage(game).figures[slot].tint, wanted) != well || wanted != well) // flashes take it away
        set_parameter(*figure(game, slot), "_TintColor", wanted);
}

bool is_last_foe(const gameSystem& game, int battler)
{
    if (battler < game.btl_ply_max || game.btl_chr_hp_write[battler] > 0) return false;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
        if (game.btl_chr_hp_write[i] > 0) return false;
    return true;
}

// A fight that goes on by itself shows no skills, but whom they strike; others hold their breath at the last blow.
void show_blow(gameSystem& game, int battler, int& hp)
{
    constexpr int struck_in_passing = 89, last_blow = 90;
    // The memory is brought up to date before any test, so that a loss suffered with effects
    // switched off is not shown later. From 120 to 90 is a blow, from 90 to 120 only an update.
    const int before = std::exchange(hp, game.btl_chr_hp_write[battler]);
    if (hp >= before || game.sys_save[option.effects_shown] < 1) return;
    EffectsPlaying& effects = effects_playing(game);
    if (game.btl_auto_flg)
        effects.begin(EffectStart{.number = struck_in_passing, .target = battler});
    else if (is_last_foe(game, battler) && !effects.plays(last_blow)) // several may fall together
        effects.begin(EffectStart{.number = last_blow, .target = battler});
}

void follow_record(gameSystem& game, int battler)
{
    const int slot = BtlChrObjIdxGet(game, battler), stat = game.btl_chr_stat[battler];
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    // Frozen figures stop unless stop_motion is set as well; then the animator runs on at the
    // usual speed.
    const bool stands_still = stat & status::frozen && !(stat & status::stop_motion);
    object->animator->speed = stands_still ? 0 : game.ply_speed;
    show_ailment(game, slot, stat);
    StageWork::Figure& shown = stage(game).figures[slot];
    // Only the sign changes, so the size given by resize is kept.
    if (const bool turned = game.btl_chr_vector[battler]; std::exchange(shown.turned, turned) != turned)
        object->scale.x = -object->scale.x;
    show_blow(game, battler, shown.hp);
    if (battler >= game.btl_ply_max) fall_or_rise(game, battler, slot);
    const bool member = battler < members_of(game);
    if (member && std::exchange(shown.role, game.btl_chr_role_idx[battler]) != shown.role) dress(game, battler);
}

void set_parameter(engine::Object& figure, std::string_view name, engine::Vec4 value)
{
    figure.each([&](engine::Object& part) {
        if (!part.mesh) return;
        // A value already set under this name is replaced, so the list does not grow with repeated
        // calls.
        const auto known = std::ranges::find(part.overrides, name, &std::pair<std::string, engine::Vec4>::first);
        if (known != part.overrides.end())
            known->second = value;
        else
            part.overrides.emplace_back(name, value);
    });
}

void set_colour(gameSystem& game, int slot, engine::Vec4 colour)
{
    engine::Object* const object = figure(game, slot);
    // Spares the walk through all parts when the colour is the same.
    if (!object || stage(game).figures[slot].colour == colour) return;
    stage(game).figures[slot].colour = colour;
    set_parameter(*object, "_Color", colour);
}

void g3d_col_set_chr_sub(gameSystem& game, int battler, float r, float g, float b, float alpha)
{
    set_colour(game, BtlChrObjIdxGet(game, battler), {r, g, b, alpha});
    // The shadow stays white and takes only the alpha, so it fades together with its figure.
    set_colour(game, BtlChrObjIdxGetKage(game, battler), {1, 1, 1, alpha});
    // is_shown reads this: at 0 or below the battler is no longer drawn.
    game.btl_chr_alpha_now[battler] = alpha;
}

void g3d_del_req(gameSystem& game, int slot)
{
    // The figure stays loaded and active in its slot; only its layer changes.
    if (engine::Object* const object = figure(game, slot)) object->set_layer(hidden_layer);
}

void BtlPlyObjLayerAllOff(gameSystem& game)
{
    for (int i = 0; i < party_slots; ++i)
        for (const int slot : {i, first_doll_slot + i}) g3d_del_req(game, slot);
}
