// Turns content/ into the data set that the game reads: runs every program whose tool or sources changed, keeps what
// they made in a cache that all checkouts share, and lays it out under the names of the game.
#include "archives.h"
#include "layout.h"
#include "programs.h"
#include "wanted.h"

#include <cstdio>

int main(int count, char** words)
{
    if (count != 4) {
        std::fputs("usage: forge CONTENT PROGRAMS OUTPUT\n", stderr);
        return 2;
    }
    const std::filesystem::path content = words[1], programs = words[2], output = words[3];
    const auto made = run_programs(content, programs);
    if (!made) return 1;
    const DataSet set = lay_out(*made, content);
    const std::vector<std::string> missing = missing_files(set);
    for (const std::string& name : missing) std::fprintf(stderr, "missing: %s\n", name.c_str());
    if (!missing.empty()) return 1;
    if (!write_data_set(set, output / "assets", output / "places") || !write_archives(set, output)) return 1;
    // What the title tells comes from the same host.
    std::filesystem::copy_file(content / "news.txt", output / "download/news.txt",
                               std::filesystem::copy_options::overwrite_existing);
    std::fprintf(stderr, "%zu files in %s\n", set.assets.size(), output.c_str());
    return 0;
}
