/*
 * Finds pictures in a list of output folders and hands them out whole or put together. A name with
 * a colon leads to a portrait: the sheet is cut by its list, and the wanted parts are laid over
 * the figure. Other names are read as one file. A missing file is reported and replaced by a
 * one-pixel picture or an empty map, so callers can go on.
 */
#include "pictures_of_others.h"

#include <fstream>
#include <iostream>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

void report_missing(const std::string& name)
{
    // Static, so that all instances share one set of names; the lock keeps it whole when several
    // threads miss pictures at once.
    static std::mutex lock;
    static std::set<std::string> named;
    const std::lock_guard guard(lock);
    if (named.insert(name).second) std::cerr << "forge-interface: no picture " << name << ", its place stays empty\n";
}

} // namespace

fs::path PicturesOfOthers::file(const std::string& name) const
{
    // The first hit wins: folders count in the order given, and a file in the folder itself comes
    // before one in its "face".
    for (const fs::path& folder : folders_)
        for (const fs::path& place : {folder / name, folder / "face" / name})
            if (fs::exists(place)) return place;
    return {};
}

Picture PicturesOfOthers::find(const std::string& name) const
{
    if (name.find(':') != std::string::npos) return portrait(name);
    const fs::path path = file(name);
    if (!path.empty()) return read_png(path);
    report_missing(name);
    return Picture(1, 1);
}

std::map<std::string, PortraitPart> PicturesOfOthers::portrait_parts(const std::string& who) const
{
    std::map<std::string, PortraitPart> parts;
    const fs::path path = file(who + "-portrait.png");
    if (path.empty()) {
        report_missing(who + "-portrait.png");
        return parts;
    }
    const Picture sheet = read_png(path);
    std::ifstream cuts(file(who + "-portrait.cuts"));
    std::string name;
    for (int x, y, width, height, left, top; cuts >> name >> x >> y >> width >> height >> left >> top;)
        parts[name] = {cropped(sheet, x, y, width, height), left, top};
    return parts;
}

Picture PicturesOfOthers::portrait(const std::string& name) const
{
    std::istringstream words(name);
    std::string who, wanted;
    std::getline(words, who, ':');
    const auto parts = portrait_parts(who);
    if (parts.empty()) return Picture(1, 1);
    Picture figure = parts.at("figure").picture;
    // Later parts cover earlier ones, so the order in the name matters.
    while (std::getline(words, wanted, ':')) {
        if (!parts.contains(wanted)) throw std::runtime_error(who + " has no " + wanted);
        const PortraitPart& part = parts.at(wanted);
        lay_over(part.picture, part.left, part.top, figure);
    }
    return figure;
}
