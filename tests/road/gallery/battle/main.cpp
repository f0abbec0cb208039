// Pictures of battles that nobody fights:
//   battle_gallery DATA_SET FOLDER places                  all places, small
//   battle_gallery DATA_SET FOLDER scene [PLACE [QUALITY]] heroes and foes, in full, and what a picture costs
//   battle_gallery DATA_SET FOLDER changes                 fades, glides, growth, dolls, falls: a row of moments each
//   battle_gallery DATA_SET FOLDER foes                    each kind of enemy
//   battle_gallery DATA_SET FOLDER motions NAME...         everybody plays parameters such as Attack, Win or Death
//   battle_gallery DATA_SET FOLDER weapons                 what the heroes hold in each role, and how they strike
//   battle_gallery DATA_SET FOLDER effects [NAME...]       families of effects; MOMENTS=n of each, WHOLE=1 in full
//   battle_gallery DATA_SET FOLDER screens [PAGE...]       commands, targets, victory ...
// PLACE=n chooses the place of the last four.
#include "studio.h"

#include <algorithm>
#include <cstdio>

int main(int count, char** words)
{
    static constexpr std::pair<const char*, void (*)(Studio&, const Names&)> shows[] = {
        {"places", show_places},   {"scene", show_scene},     {"changes", show_changes}, {"foes", show_foes},
        {"motions", show_motions}, {"weapons", show_weapons}, {"effects", show_effects}, {"screens", show_screens}};
    const auto* const show = count < 4 ? std::end(shows)
                                       : std::ranges::find(shows, std::string_view(words[3]),
                                                           [](const auto& one) { return std::string_view(one.first); });
    if (show == std::end(shows))
        return std::fprintf(stderr, "battle_gallery DATA_SET FOLDER places | scene | changes | foes | motions | "
                                    "weapons | effects | screens [...]\n"),
               2;
    Studio studio(words[1], words[2]);
    show->second(studio, Names(words + 4, words + count));
}
