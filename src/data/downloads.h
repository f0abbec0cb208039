// Which pictures lie in which of the archives that the first start downloads.
#pragma once

#include "data/list.h"

#include <string_view>

constexpr int archive_count = 22;
constexpr std::string_view download_product = "QB73640581"; // the folder of these archives on the host
constexpr int download_megabytes = 32;                      // of all of them, as the player is told
constexpr int second_music_archive_from = 7;                // music 0 to 6 lies in archive 0, the rest in archive 1
constexpr int first_picture_archive = 2;
extern const std::array<List<std::string_view, 5>, 20> data_in_bundle_tbl;
int picture_archive(std::string_view name); // -1: in none

// How many parts a large archive is delivered in: "X00data05.bin", "X01data05.bin" ... 1: it comes whole.
constexpr std::array<short, archive_count> sub_download_file_tbl{1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1,
                                                                 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1};
