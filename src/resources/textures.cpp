// Textures by number, and the picture sets in their slots.
#include "core/table.h"
#include "resources/images.h"
#include "resources/packed.h"
#include "resources/work.h"

#include <algorithm>
#include <charconv>

namespace {

// texture_count must equal the length of ResourceWork::textures, because is_texture is the only
// guard before that array is indexed.
constexpr int texture_count = 200, last_pattern = 2501;

bool is_texture(int no) { return no >= 0 && no < texture_count; }
bool is_slot(const gameSystem& game, int slot)
{
    return slot >= 0 && slot < static_cast<int>(game.img_type_tbl.size());
}

// Pads to three digits: "set" and 2 give "set_002", while a longer number keeps all its digits.
std::string numbered(std::string_view name, int number)
{
    const std::string digits = std::to_string(number);
    return std::string(name) + '_' + std::string(digits.size() < 3 ? 3 - digits.size() : 0, '0') + digits;
}

// A line for each cut: x, y, width, height.
std::vector<RectInt> read_cuts(const gameSystem& game, std::string_view name)
{
    std::vector<RectInt> cuts;
    const auto bytes = read_asset(game, name, engine::AssetKind::cuts);
    if (!bytes) return cuts;
    const char* at = reinterpret_cast<const char*>(bytes->data());
    const char* const end = at + bytes->size();
    // Only a failed number ends the loop: the end of the data, or anything that is no integer. A
    // cut with fewer than four numbers is dropped, and the complete ones before it are returned.
    while (true) {
        RectInt cut;
        // Line breaks are skipped like blanks, so only the order of the numbers counts, not their
        // lines.
        for (int* value : {&cut.x, &cut.y, &cut.width, &cut.height}) {
            while (at < end && static_cast<unsigned char>(*at) <= ' ') ++at;
            const auto [next, error] = std::from_chars(at, end, *value);
            if (error != std::errc()) return cuts;
            at = next;
        }
        cuts.push_back(cut);
    }
}

void set_patterns(gameSystem& game, std::string_view name, int slot, int first)
{
    int ptn = first;
    for (const RectInt& cut : read_cuts(game, name)) {
        // Cuts beyond the last pattern are dropped, which keeps the writes inside the tables.
        if (ptn > last_pattern) return;
        game.all_idx[ptn] = static_cast<short>(slot);
        const std::array cells{cut.x, cut.y, cut.width, cut.height};
        // Four shorts for each pattern: pattern 10 fills 40 to 43. The increment sits in this
        // line, so all_idx has to be written before it.
        std::ranges::transform(cells, &game.all_ptn[4 * ptn++], [](int value) { return static_cast<short>(value); });
    }
}

}

engine::TexturePtr load_picture(gameSystem& game, std::string_view name)
{
    if (!game.engine) return nullptr;
    const auto& released = kept(game).released;
    // A picture released shortly before is shared again without reading its file. The entry stays
    // in the list, so another slot can take it as well.
    if (const auto again = std::ranges::find(released, name, &ResourceWork::Released::file); again != released.end())
        return again->picture;
    auto png = read_asset(game, name, engine::AssetKind::picture);
    if (!png) return nullptr;
    const engine::TexturePtr picture = game.engine->renderer->read(std::move(*png));
    // Only a file that is there but cannot be decoded is logged; a missing one just gives null.
    if (!picture) engine::log_once("damaged picture \"" + std::string(name) + '"');
    return picture;
}

// Creates the store on first use, so callers need no set-up. texture() has a const game and cannot
// do that, hence its own test for null.
ResourceWork& kept(gameSystem& game)
{
    if (!game.resources) game.resources = std::make_shared<ResourceWork>();
    return *game.resources;
}

int makeTexture_png(gameSystem& game, int no, std::string_view name)
{
    if (!is_texture(no)) return -1;
    // The old picture goes first, and thereby into the released list: loading the same file again
    // finds it there. When the load fails, the number stays empty.
    deleteTexture2(game, no);
    const engine::TexturePtr picture = load_picture(game, name);
    if (!picture) return -1;
    kept(game).textures[no].picture = picture;
    kept(game).textures[no].file = name;
    game.isTexLoadSuccess[no] = true;
    game.tex_width[no] = picture->width;
    game.tex_height[no] = picture->height;
    return no;
}

void deleteTexture2(gameSystem& game, int no)
{
    if (!is_texture(no)) return;
    ResourceWork::Texture& own = kept(game).textures[no];
    // A picture given back by map_img_free is null by now and has nothing to keep for later.
    if (own.picture) kept(game).released.push_back({own.file, own.picture});
    // Clears the file, the shared name and the leaving mark along with the picture.
    own = {};
    game.isTexLoadSuccess[no] = false;
}

std::shared_ptr<engine::Texture> texture(const gameSystem& game, int no)
{
    return game.resources && is_texture(no) ? game.resources->textures[no].picture : nullptr;
}

// The slot number serves as the texture number too. A negative ptnIdx loads the picture alone;
// otherwise its cuts fill the patterns from ptnIdx on.
void image_ptn_set_name_png(gameSystem& game, std::string_view name, int imgIdx, int ptnIdx, int num)
{
    if (!is_slot(game, imgIdx)) return;
    const std::string file = numbered(name, num);
    Iimage_free(game, imgIdx);
    game.shared_data.all_img[imgIdx] = makeTexture_png(game, imgIdx, file);
    if (game.shared_data.all_img[imgIdx] != -1 && ptnIdx >= 0) set_patterns(game, file, imgIdx, ptnIdx);
    game.img_type_tbl[imgIdx] = 1;
}

std::vector<RectInt> picture_cuts(const gameSystem& game, std::string_view name, int num)
{
    return read_cuts(game, numbered(name, num));
}

int image_set_png(gameSystem& game, std::string_view name, int imgIdx)
{
    if (!is_slot(game, imgIdx)) return -1;
    Iimage_free(game, imgIdx);
    const int loaded = game.shared_data.all_img[imgIdx] = makeTexture_png(game, imgIdx, name);
    if (loaded != -1) game.img_type_tbl[imgIdx] = 1;
    return loaded;
}

void image_delete(gameSystem& game, int imgIdx)
{
    if (!is_slot(game, imgIdx)) return;
    Iimage_free(game, imgIdx);
    game.img_type_tbl[imgIdx] = 0;
}

// Leaves img_type_tbl alone, unlike image_delete. The -1 written at the end makes a second call do
// nothing.
void Iimage_free(gameSystem& game, int slot)
{
    const int held = row_or(game.shared_data.all_img, slot, -1);
    if (held == -1) return;
    deleteTexture2(game, held);
    game.shared_data.all_img[slot] = -1;
}

// The answer may differ from `no`: if the name is already held by 12, a call with 30 loads nothing
// and returns 12. Callers must use the returned number.
int model_texture(gameSystem& game, int no, std::string_view name)
{
    const auto& textures = kept(game).textures;
    for (int i = 0; i < texture_count; ++i)
        if (textures[i].name == name) return i;
    makeTexture_png(game, no, name);
    // Has to follow the load, because deleteTexture2 inside it resets the whole entry, name
    // included.
    if (is_texture(no)) kept(game).textures[no].name = name; // also of a missing one: it is not looked for again
    return no;
}

void deleteTexRec(gameSystem& game, int no)
{
    // Only marks the texture; its picture and number stay usable for now.
    if (row_or(game.isTexLoadSuccess, no)) kept(game).textures[no].leaves = true;
}

// Without names the next model_texture loads afresh, and map_img_free counts these textures as
// pictures.
void keep_read_tex_name_reset(gameSystem& game)
{
    for (ResourceWork::Texture& one : kept(game).textures) one.name.clear();
}
