// The bytes of a script file: code, data and texts behind labels, which references name before or after they are
// placed.
#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

struct Fault : std::runtime_error {
    Fault(const std::string& file, int line, const std::string& what)
        : std::runtime_error(file + ":" + std::to_string(line) + ": " + what)
    {
    }
};

// Labels of the common file go up to 99; a map's own begin behind them.
constexpr int map_labels = 100, label_limit = 200;

class ScriptImage {
public:
    explicit ScriptImage(int first_label) : next_label_(first_label) {}

    void place(const std::string& label);
    void share(const std::string& label, int number); // one that another file places, or that it knows by number

    void byte(int value);
    void word(int value);   // 16 bits of data
    void number(int value); // an operand
    void reference(const std::string& label);
    void text(const std::string& bytes);

    const std::string& finish(); // throws when a reader would mistake something

private:
    int number_of(const std::string& label);

    std::string bytes_;
    std::map<std::string, int> labels_, placed_;
    std::vector<std::size_t> markers_;
    std::vector<std::string> shared_;
    int next_label_;
};
