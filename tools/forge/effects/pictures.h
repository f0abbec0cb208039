// The pictures of single particles.
#pragma once
#include <filesystem>
#include <string>

bool has_picture(const std::string& name);
void paint_pictures(const std::filesystem::path& folder); // one file each
