// Reading an asset wherever it lies: in one of the archives of the first start, or in the data set.
#pragma once

#include "engine/assets.h"
#include "state/game.h"

std::optional<engine::Bytes> read_asset(const gameSystem& game, std::string_view name, engine::AssetKind kind);
std::optional<engine::Bytes> read_music(const gameSystem& game, int no, std::string_view name);
