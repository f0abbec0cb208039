// Families of effects, a row of moments each, over a real place of battle.
#include "core/text.h"
#include "effects/playing.h"
#include "render/render.h"
#include "studio.h"

#include <algorithm>
#include <cmath>
#include <toml++/toml.h>

using namespace engine;

namespace {

// Plays effects on a battle stage and writes pages of pictures, one row for each family. Families
// are read from a data record, filtered by the given names, started one at a time on a hero or a
// foe, and photographed at moments that lie closer together near the start. A full page is written
// before the next begins.
constexpr int hero = 0, helped = 1, foe = 9; // battlers

struct Family {
    std::string name;
    int number;
    double seconds;
    bool helps; // shown on a hero
};

std::vector<Family> all_families(const Assets& assets)
{
    std::vector<Family> families;
    const auto file = assets.read("efe/families", AssetKind::record);
    // Without the record there are no families, and so no pages.
    if (!file) return families;
    const toml::table all = toml::parse(std::string_view(reinterpret_cast<const char*>(file->data()), file->size()));
    // The parser keeps keys sorted, so rows follow the names and not the record's order.
    for (const auto& [key, value] : all) {
        const toml::table& family = *value.as_table();
        families.push_back({std::string(key.str()), family["numbers"][0].value_or(0), family["seconds"].value_or(1.0),
                            family["helps"].value_or(false)});
    }
    return families;
}

void show(Studio& studio, Sheet& sheet, const Family& family, bool whole)
{
    const int target = family.helps ? helped : foe;
    const ObjectId root =
        effects_playing(studio.game).begin(EffectStart{.number = family.number, .target = target, .actor = hero});
    // A length of zero or less is replaced by 1.2 seconds.
    const double length = (family.seconds > 0 ? family.seconds : 1.2) + 0.1;
    int at = 0;
    for (int moment = 0; moment < sheet.columns; ++moment) {
        // With four columns and 1.0 seconds, the pictures come after 6, 21, 38 and 58 steps in
        // all.
        const double until = 60 * length * std::pow((moment + 0.6) / sheet.columns, 1.3); // the beginning matters most
        for (; at < until; ++at) studio.step();
        const int middle = family.helps ? 760 : 330;
        sheet.add(studio.shot(), whole ? 0 : middle - sheet.width, whole ? 0 : 130);
    }
    // Ends what still plays, then lets a second pass before the next family.
    studio.services.scene.destroy(root);
    studio.step(60);
}

}

void show_effects(Studio& studio, const Names& names)
{
    studio.begin(setting("PLACE", 1));
    studio.usual_foes();
    studio.step(20);
    const bool whole = setting("WHOLE", 0);
    const Sheet empty = whole ? Sheet{setting("MOMENTS", 4), studio_width / 3, studio_height / 3, 3}
                              : Sheet{setting("MOMENTS", 4), 284, 190, 2};
    constexpr int rows = 6;
    Sheet sheet = empty;
    int page = 0;
    // Writes nothing for an empty sheet, so the last call adds no blank page after a full one.
    const auto finish_page = [&] {
        if (sheet.count) studio.write("effects_" + zero_fill(page++, 2), sheet.page);
        sheet = empty;
    };
    for (const Family& family : all_families(studio.services.assets)) {
        if (!names.empty() && std::ranges::find(names, family.name) == names.end()) continue;
        std::printf("%s\n", family.name.c_str()); // in the order of the rows
        show(studio, sheet, family, whole);
        if (sheet.count == rows * sheet.columns) finish_page();
    }
    finish_page();
}
