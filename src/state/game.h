// The one record of a running game. Every subsystem declares its share in a header of its own; a field has one owner
// and stands in one share only. Fields have no initialisers: make_game() zeroes them all at once.
#pragma once

#include "core/store.h"
#include "core/store_words.h"
#include "state/battle/battle_state.h"
#include "state/battle/entry.h"
#include "state/draw_state.h"
#include "state/effects_state.h"
#include "state/extras_state.h"
#include "state/field_state.h"
#include "state/figures_state.h"
#include "state/frame_state.h"
#include "state/key_state.h"
#include "state/menu_state.h"
#include "state/party_state.h"
#include "state/platform_state.h"
#include "state/resources_state.h"
#include "state/save_state.h"
#include "state/script_state.h"
#include "state/shared_data.h"
#include "state/sound_state.h"

#include <memory>

namespace engine {
struct Services;
}

// What the rules of the game know. A function that takes it cannot draw, play or read a key, and needs no engine.
struct Rules : FrameState,
               MenuState,
               SaveState,
               PartyState,
               FieldState,
               FiguresState,
               ScriptState,
               BattleState,
               BattleEntry,
               EffectsState,
               ExtrasState {};

struct GameLib : Rules, DrawState, ResourcesState, KeyState, SoundState, PlatformState {};

struct gameSystem : GameLib {
    SHARED_DATA shared_data;
    GameWork gameWork;
    engine::Services* engine; // none in tests of pure rules

    // What a subsystem keeps of the engine (textures, clips, models ...); each type is its folder's own business.
    std::shared_ptr<struct RenderWork> render;
    std::shared_ptr<struct SoundWork> sound;
    std::shared_ptr<struct ResourceWork> resources;
    std::shared_ptr<struct FiguresWork> figures_work;
    std::shared_ptr<struct StageWork> stage;
    std::shared_ptr<struct ScriptWork> script;
    std::shared_ptr<struct MenuWork> menus;
    std::shared_ptr<struct EffectsWork> effects;
    std::shared_ptr<struct DownloadWork> download;
    std::shared_ptr<struct SaveScreen> save_screen;
    std::shared_ptr<struct BattleScreens> battle_screens;
    std::shared_ptr<struct GrowthScreens> growth_screens; // divine beasts, sublimation, the pot, rings
    std::shared_ptr<struct ForgeScreens> forge_screens;
    std::shared_ptr<struct ArenaScreens> arena_screens;
    std::shared_ptr<struct LureScreen> lure_screen;
    std::shared_ptr<struct BestiaryScreen> bestiary_screen;
    std::shared_ptr<struct PlatformWindows> platform_windows; // sharing, news
    std::shared_ptr<struct MapLights> map_lights;
    std::shared_ptr<struct FloorsWork> floors_work; // plates that break
};

std::unique_ptr<gameSystem> make_game(engine::Services* engine = nullptr);
