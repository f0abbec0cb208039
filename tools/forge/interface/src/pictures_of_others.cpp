#include "pictures_of_others.hpp"

#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

struct Part {
    int x, y, width, height, left, top;  // place on the sheet, then in the figure
};

std::map<std::string, Part> read_parts(const fs::path& path)
{
    std::map<std::string, Part> parts;
    std::ifstream file(path);
    std::string name;
    for (Part part; file >> name >> part.x >> part.y >> part.width >> part.height >> part.left >> part.top;)
        parts[name] = part;
    return parts;
}

void report_missing(const std::string& name)
{
    static std::mutex lock;
    static std::set<std::string> named;
    const std::lock_guard guard(lock);
    if (named.insert(name).second)
        std::cerr << "interface-forge: no picture " << name << ", its place stays empty\n";
}

}  // namespace

fs::path PicturesOfOthers::file(const std::string& name) const
{
    for (const fs::path& folder : folders_)
        for (const fs::path& place : {folder / name, folder / "face" / name})
            if (fs::exists(place))
                return place;
    return {};
}

Picture PicturesOfOthers::find(const std::string& name) const
{
    if (name.find(':') != std::string::npos)
        return portrait(name);
    const fs::path path = file(name);
    if (!path.empty())
        return read_png(path);
    report_missing(name);
    return Picture(1, 1);
}

Picture PicturesOfOthers::portrait(const std::string& name) const
{
    std::istringstream words(name);
    std::string who;
    std::getline(words, who, ':');
    const fs::path path = file(who + "-portrait.png");
    if (path.empty()) {
        report_missing(who + "-portrait.png");
        return Picture(1, 1);
    }
    const Picture sheet = read_png(path);
    const auto parts = read_parts(file(who + "-portrait.cuts"));
    Picture figure(parts.at("figure").width, parts.at("figure").height);
    std::vector<std::string> worn{"figure"};
    for (std::string part; std::getline(words, part, ':');)
        worn.push_back(part);
    for (const std::string& wanted : worn) {
        if (!parts.contains(wanted))
            throw std::runtime_error(who + " has no " + wanted);
        const Part& part = parts.at(wanted);
        for (int y = 0; y < part.height; ++y)
            for (int x = 0; x < part.width; ++x)
                if (figure.holds(part.left + x, part.top + y))
                    lay_over(figure.at(part.left + x, part.top + y), sheet.at(part.x + x, part.y + y));
    }
    return figure;
}
