/*
 * Gathers the bytes of a script and gives each label a number the first time it is named or
 * placed. A label is placed as FF FC and its number, and named as FC and its number. finish()
 * comes last: it checks that each label is placed or shared, and that no other bytes look like a
 * placed one.
 */
#include "image.h"

#include <algorithm>

int ScriptImage::number_of(const std::string& label)
{
    const auto [found, is_new] = labels_.try_emplace(label, next_label_);
    if (is_new && ++next_label_ > label_limit) throw std::runtime_error("a script has no more than 200 labels");
    return found->second;
}

void ScriptImage::place(const std::string& label)
{
    const int number = number_of(label);
    if (!placed_.try_emplace(label, number).second) throw std::runtime_error("\"" + label + "\" stands twice");
    markers_.push_back(bytes_.size());
    bytes_ += {'\xFF', '\xFC', static_cast<char>(number)};
}

void ScriptImage::share(const std::string& label, int number)
{
    labels_[label] = number;
    shared_.push_back(label);
}

void ScriptImage::byte(int value)
{
    if (value < 0 || value > 255) throw std::runtime_error(std::to_string(value) + " does not fit in a byte");
    bytes_ += static_cast<char>(value);
}

void ScriptImage::word(int value)
{
    if (value < -32768 || value > 65535) throw std::runtime_error(std::to_string(value) + " is too large");
    bytes_ += {static_cast<char>(value), static_cast<char>(value >> 8)};
}

void ScriptImage::number(int value)
{
    const int low = value & 255;
    // Only the low byte matters: 508 is refused because it ends in 252, while 251 and 255 pass.
    if (low >= 252 && low <= 254)
        throw std::runtime_error(std::to_string(value) + " would be read as a label: keep it in a cell");
    word(value);
}

void ScriptImage::reference(const std::string& label) { bytes_ += {'\xFC', static_cast<char>(number_of(label))}; }

void ScriptImage::text(const std::string& bytes) { bytes_ += bytes; }

const std::string& ScriptImage::finish()
{
    place("end of the file"); // what runs up to the next label ends here
    for (const auto& [label, number] : labels_)
        if (!placed_.contains(label) && std::ranges::find(shared_, label) == shared_.end())
            throw std::runtime_error("\"" + label + "\" is named and stands nowhere");
    for (std::size_t at = 0; (at = bytes_.find("\xFF\xFC", at)) != bytes_.npos;) {
        // Positions were added while the bytes grew, so they are sorted, as the search needs. A
        // byte of 255 right before a reference is one way to fail here.
        if (!std::ranges::binary_search(markers_, at))
            throw std::runtime_error("byte " + std::to_string(at) + " would be read as a label");
        at += 3;
    }
    return bytes_;
}
