// The version, the rumble, and what the title opens outside the game.
#include "core/text.h"
#include "data/links.h"
#include "engine/services.h"
#include "platform/platform.h"

namespace {

constexpr int versionCode = 100;
constexpr int short_rumble = 400; // milliseconds

void open(const gameSystem& game, const std::string& address)
{
    if (game.engine) game.engine->device.open_url(address);
}

}

std::string version_text(int code)
{
    // Units and tens give the last two parts, all the rest the first: 100 is "1.0.0" and 1234 is
    // "12.3.4".
    return std::to_string(code / 100) + "." + std::to_string(code % 100 / 10) + "." + std::to_string(code % 10);
}

std::string ver_str_get(const gameSystem&)
{
    engine::log_once("### Version=" + std::to_string(versionCode));
    return version_text(versionCode);
}

void vib_ctrl(gameSystem& game)
{
    // One call uses up one waiting rumble, so a count of 3 takes three calls. The count falls even
    // without an engine.
    if (game.vib_cnt <= 0) return;
    --game.vib_cnt;
    if (game.engine) game.engine->device.vibrate(short_rumble);
}

void otoiawase_req(gameSystem& game)
{
    if (support_address.empty()) return;
    // %5B and %5D are the escaped square brackets around the code in the subject.
    open(game, "mailto:" + std::string(support_address) + "?subject=%5B" + std::string(inquiry_code) + "%5D");
}

void open_social_page(gameSystem& game)
{
    if (!social_page.empty()) open(game, std::string(social_page));
}
