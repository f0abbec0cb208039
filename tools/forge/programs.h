#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

// What each program made, by the program's name. None, after a message, when one of them failed.
using Made = std::map<std::string, std::filesystem::path>;
std::optional<Made> run_programs(const std::filesystem::path& content, const std::filesystem::path& programs);
