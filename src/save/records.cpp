// Numbered records in the data folder, and the two small settings that are read before there is a game.
#include "core/text.h"
#include "engine/services.h"
#include "save/checks.h"
#include "save/save.h"

#include <algorithm>

namespace {

constexpr int attempts = 5, none_stored = 99;

std::string record_name(int num) { return "savedata" + std::to_string(num); }

int read_setting(const gameSystem& game, std::string_view name)
{
    const auto bytes = game.engine->data_folder.read(name);
    return bytes && !bytes->empty() ? bytes->front() : none_stored;
}

}

int getRecord(gameSystem& game, int num, std::span<sbyte> buffer)
{
    const std::string name = record_name(num);
    const engine::Folder& folder = game.engine->data_folder;
    for (int attempt = 0; attempt < attempts && folder.exists(name); ++attempt) {
        const auto bytes = folder.read(name);
        if (!bytes) continue;
        const std::size_t count = std::min(bytes->size(), buffer.size());
        std::copy_n(bytes->begin(), count, buffer.begin());
        return static_cast<int>(count);
    }
    return -1;
}

int setRecord(gameSystem& game, int num, std::span<const sbyte> buffer)
{
    if (!game.engine) return -1; // a game of rules alone keeps nothing
    const engine::ByteView bytes(reinterpret_cast<const std::uint8_t*>(buffer.data()), buffer.size());
    const engine::Folder& folder = game.engine->data_folder;
    // Each writing waits for the disk, and the options seldom change from one save to the next.
    if (const auto stored = folder.read(record_name(num)); stored && std::ranges::equal(*stored, bytes))
        return static_cast<int>(buffer.size());
    for (int attempt = 0; attempt < attempts; ++attempt)
        if (folder.write(record_name(num), bytes)) return static_cast<int>(buffer.size());
    engine::log_once("cannot write " + record_name(num) + ": is the disk full, or may nobody write there?");
    return -1;
}

int load_shorts(gameSystem& game, int num, std::span<short> values)
{
    std::vector<sbyte> bytes(values.size() * 2);
    const int count = std::max(getRecord(game, num, bytes), 0) / 2;
    for (int i = 0; i < count; ++i) values[i] = static_cast<short>(bdat_get(bytes, 2 * i, 2));
    return count;
}

int save_shorts(gameSystem& game, int num, std::span<const short> values)
{
    std::vector<sbyte> bytes(values.size() * 2);
    for (std::size_t i = 0; i < values.size(); ++i) bdat_set(bytes, static_cast<int>(2 * i), values[i], 2);
    return setRecord(game, num, bytes);
}

// A record that is there but cannot be used is kept under another name: the first start's options must not replace it.
void _initRecordStore(gameSystem& game)
{
    const engine::Folder& folder = game.engine->data_folder;
    const std::string name = record_name(system_record);
    Array<sbyte, 356> record{};
    const int length = getRecord(game, system_record, record);
    const bool usable = length > 0 && record[option.written] == 1 && options_look_sound(record);
    if (!usable && folder.exists(name)) {
        engine::log_once("the options could not be read; they are kept as " + name + ".damaged");
        folder.rename(name, name + ".damaged");
    }
    game.shared_data.gamIniFlg = !usable;
}

int getLanguage(const gameSystem& game) { return read_setting(game, "language"); }

void setLanguage(gameSystem& game, int value, bool keep)
{
    if (keep && getLanguage(game) == 2) return;
    const std::uint8_t byte = static_cast<std::uint8_t>(value);
    game.engine->data_folder.write("language", {&byte, 1});
}

int getQuality(const gameSystem& game) { return read_setting(game, "Quality"); }

// The file has a coding of its own: 1 speed, 0 standard, 2 high.
void setQuality(gameSystem& game, int quality)
{
    static constexpr std::uint8_t levels[] = {1, 0, 2};
    const std::uint8_t level = levels[std::clamp(quality, 0, 2)];
    game.engine->data_folder.write("Quality", {&level, 1});
    game.qualityLevel = level;
}
