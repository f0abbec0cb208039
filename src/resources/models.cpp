// Models by slot: what was read, and the instance that stands in the scene.
#include "data/battle_motions.h"
#include "resources/images.h"
#include "resources/packed.h"
#include "resources/work.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int slot_count = ResourceWork::model_slots, hidden_layer = 20;
constexpr int first_model_texture = 100, last_model_texture = 124;

bool is_slot(int no) { return no >= 0 && no < slot_count; }
bool is_enemy(int slot) { return slot >= 9 && slot <= 17; }

// Gives null without an engine or for a slot outside the table, which is why the functions built
// on it need no range check of their own.
engine::Object* instance(const gameSystem& game, int slot)
{
    if (!game.engine || slot < 0 || slot >= static_cast<int>(game.cobj3d_tbl.size())) return nullptr;
    return game.engine->scene.get(game.cobj3d_tbl[slot]);
}

// Does not check the slot: callers have to pass one within the table.
void destroy_instance(gameSystem& game, int slot)
{
    if (game.engine && game.cobj3d_tbl[slot]) game.engine->scene.destroy(game.cobj3d_tbl[slot]);
    game.cobj3d_tbl[slot] = {};
}

template <std::size_t count> std::vector<engine::Animator::Motion> clips_of(const std::array<MotionClip, count>& table)
{
    std::vector<engine::Animator::Motion> motions;
    for (const MotionClip& one : table) motions.push_back({one.parameter, one.clip, one.then, one.stays});
    return motions;
}

void name_motions(engine::Animator& animator, int slot)
{
    // Built at the first call and kept, so later models do not convert the tables again.
    static const auto heroes = clips_of(hero_clips), enemies = clips_of(enemy_clips);
    animator.motions = is_enemy(slot) ? enemies : heroes;
}

// The materials of the model file belong to all instances: this object gets its own.
void own_materials(engine::Object& object)
{
    if (!object.materials.empty()) return;
    // One copy per run of the mesh, in the same order. An object that already has its own is left
    // alone, so earlier changes to them survive.
    for (const engine::Mesh::Run& run : object.mesh->runs)
        object.materials.push_back(std::make_shared<engine::Material>(*run.material));
}

// use receives the pointer itself by reference, so it can change the material or put another in
// its place, as set_material does. Without hidden_too, parts that are not active are passed over.
template <class Use> void each_material(engine::Object& model, bool hidden_too, Use use)
{
    model.each([&](engine::Object& object) {
        if (!object.mesh || (!hidden_too && !object.active_in_tree())) return;
        own_materials(object);
        for (engine::MaterialPtr& material : object.materials) use(material);
    });
}

void sweep(gameSystem& game)
{
    ResourceWork& work = kept(game);
    // steps is the number of sweeps an entry outlives: with 2 it counts down to 1, then 0, and is
    // erased in the third sweep at -1.
    std::erase_if(work.released, [](ResourceWork::Released& one) { return --one.steps < 0; });
    for (int no = first_model_texture; no <= last_model_texture; ++no)
        if (work.textures[no].leaves) deleteTexture2(game, no);
    for (int slot = 0; slot < slot_count; ++slot) {
        if (!work.model_leaves[slot]) continue;
        destroy_instance(game, slot);
        // Drops the template and clears the mark as well, so the next sweep passes this slot by.
        deleteModelObject(game, slot, 0);
    }
}

bool makeModelObject(gameSystem& game, int no, std::string_view name)
{
    if (!is_slot(no) || !game.engine) return false;
    // The old template goes before the read, so the slot is left empty if that fails.
    deleteModelObject(game, no, 0);
    const auto glb = read_asset(game, name, engine::AssetKind::model);
    const engine::ModelPtr model = glb ? engine::load_model(*game.engine->renderer, *glb) : nullptr;
    // A file that is not found is no cause for a message here; one that was read but gives no
    // model is.
    if (glb && !model) engine::log_once("damaged model \"" + std::string(name) + '"');
    if (model) kept(game).templates[no] = {model, std::string(name)};
    return model != nullptr;
}

}

int fbx_read_chk(const gameSystem& game, std::string_view name)
{
    // Empty slots hold an empty name, so searching for one would find a slot without a model.
    if (!game.resources || name.empty()) return -1;
    const auto& templates = game.resources->templates;
    const auto found =
        std::find_if(templates.begin(), templates.end(), [=](const auto& one) { return one.name == name; });
    return found == templates.end() ? -1 : static_cast<int>(found - templates.begin());
}

bool fbx_data_read(gameSystem& game, int obj_idx, std::string_view name)
{
    if (!is_slot(obj_idx) || !game.engine) return false;
    destroy_instance(game, obj_idx);
    // Cancels an earlier request to leave; otherwise the next sweep would destroy the new
    // instance.
    kept(game).model_leaves[obj_idx] = false;
    // The template may sit in another slot: if slot 9 holds this name, slot 12 gets an instance of
    // it and reads no file.
    int holder = fbx_read_chk(game, name);
    if (holder == -1 && makeModelObject(game, obj_idx, name)) holder = obj_idx;
    if (holder == -1) return false;
    engine::Object& object = game.engine->scene.instantiate(*kept(game).templates[holder].model, std::string(name));
    object.set_layer(hidden_layer);
    name_motions(*object.animator, obj_idx);
    game.cobj3d_tbl[obj_idx] = object.id;
    return true;
}

bool isCobj3dLoad(const gameSystem& game, int slot) { return instance(game, slot) != nullptr; }

ObjectId ObjBoneTransGet(const gameSystem& game, int slot, std::string_view bone)
{
    engine::Object* const model = instance(game, slot);
    engine::Object* const found = model ? model->find(bone) : nullptr;
    return found ? found->id : ObjectId{};
}

// Just sets a mark, and only where an instance stands; deleteModelObject with mode -1 carries it
// out.
void deleteModelObjectRec(gameSystem& game, int no)
{
    if (is_slot(no) && isCobj3dLoad(game, no)) kept(game).model_leaves[no] = true;
}

void move_model(gameSystem& game, int from, int to)
{
    if (!is_slot(from) || !is_slot(to)) return;
    destroy_instance(game, to);
    // The instance alone changes slots. Templates stay where they were read, and the motions stay
    // those given for the old slot.
    game.cobj3d_tbl[to] = std::exchange(game.cobj3d_tbl[from], {});
    // A pending request to leave follows the instance, and replaces the mark of the one destroyed.
    kept(game).model_leaves[to] = std::exchange(kept(game).model_leaves[from], false);
}

void deleteModelObject(gameSystem& game, int no, int mode)
{
    if (mode == -1) return sweep(game);
    if (!is_slot(no)) return;
    // The instance in the scene is not touched, but a pending request for it to leave is
    // forgotten.
    kept(game).templates[no] = {};
    kept(game).model_leaves[no] = false;
}

void set_material(gameSystem& game, int slot, int texture_no)
{
    engine::Object* const model = instance(game, slot);
    if (!model) return;
    const engine::TexturePtr picture = texture(game, texture_no);
    engine::MaterialPtr shared; // all parts of an enemy change colour together
    each_material(*model, is_enemy(slot), [&](engine::MaterialPtr& material) {
        if (is_enemy(slot)) {
            // The first material visited becomes that of the whole model: with three runs, the
            // second and third pointers are turned to the first. Hidden parts are included for
            // enemies, so they match when they appear.
            if (!shared) shared = material;
            material = shared;
        }
        material->texture = picture;
    });
}

void material_del_tex(gameSystem& game, int slot)
{
    // Includes hidden parts, so that none of them holds on to the texture. each_material makes own
    // copies first, which leaves the materials of the model file as they are.
    if (engine::Object* const model = instance(game, slot))
        each_material(*model, true, [](engine::MaterialPtr& material) { material->texture = nullptr; });
}
