// Which effects belong to which skill and item, and when their hits count.
#pragma once

#include <filesystem>
#include <map>
#include <string>

struct Family {
    int number; // the first of them
    double hit; // seconds until its blow counts
};
using Families = std::map<std::string, Family, std::less<>>;

void write_chains(const Families& families, const std::filesystem::path& path);
