// How texts write what they do: codes between per cent signs, and conditions.
#pragma once

#include "reader.h"

#include <initializer_list>
#include <string>

constexpr char turn_letters[] = "RULD"; // by facing
constexpr char nobody[] = "h300";       // stands beside the message

std::string two_digits(int number);
std::string code(const std::string& command);
std::string call(const std::string& letter, std::initializer_list<int> numbers);
std::string named(const std::string& command, const std::string& numbers);
std::string condition_text(const Conditions& conditions);
