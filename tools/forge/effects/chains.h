// Which effects belong to which skill and item, and when their hits count.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

struct Family {
    int number;              // the first of them
    double hit;              // seconds until its blow counts
    bool for_all = false;    // one for all targets, in a place of its own
    std::vector<int> skills; // that show it, whatever their element says
};
using Families = std::map<std::string, Family, std::less<>>;

void write_chains(const Families& families, const std::filesystem::path& path);
