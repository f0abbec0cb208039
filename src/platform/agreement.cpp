/*
 * Remembers which agreement the player accepted by storing its version string in the data folder
 * and comparing it with the current one. The free functions are the game's way in: eulaInit has to
 * run once an engine exists, and until then the others do nothing, answer false or return an empty
 * text.
 */
#include "platform/agreement.h"

#include "core/text.h"
#include "platform/platform.h"

namespace {

constexpr std::string_view version = "1.0"; // raise it with every change of content/texts/agreement.html
constexpr std::string_view accepted = "agreement";

}

bool zarunEulaClass::EulaUpCheck() const
{
    const auto kept = services_.data_folder.read(accepted);
    // A missing record counts as not accepted. All bytes are compared, so a kept "1.0" passes,
    // while "0.9" or "1.0" with a line end does not.
    return !kept || std::string_view(reinterpret_cast<const char*>(kept->data()), kept->size()) != version;
}

void zarunEulaClass::EulaUpCheckOK()
{
    services_.data_folder.write(accepted, {reinterpret_cast<const std::uint8_t*>(version.data()), version.size()});
}

std::string zarunEulaClass::EulaVerCheck() const { return std::string(version); }

void zarunEulaClass::showEula() const { services_.device.open_page(services_.assets.path() / "assets/agreement.html"); }

void eulaInit(gameSystem& game)
{
    if (!game.eulaAndroid && game.engine) game.eulaAndroid = std::make_shared<zarunEulaClass>(*game.engine);
}

bool isChangeEulaQuestion(const gameSystem& game, int choice)
{
    return choice >= 0 && choice <= 2 && game.eulaAndroid && game.eulaAndroid->EulaUpCheck();
}

void eulaCheckOK(gameSystem& game)
{
    if (game.eulaAndroid) game.eulaAndroid->EulaUpCheckOK();
}

std::u16string eulaVer(const gameSystem& game)
{
    return game.eulaAndroid ? utf16(game.eulaAndroid->EulaVerCheck()) : std::u16string();
}

void eulaView(const gameSystem& game)
{
    if (game.eulaAndroid) game.eulaAndroid->showEula();
}
