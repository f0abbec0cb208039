// The common script is written opcode by opcode.
#pragma once

#include <string>

std::string assemble(const std::string& path);
