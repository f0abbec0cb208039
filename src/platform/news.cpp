// News over the title's lower edge, a line at a time. Without a page there is none.
#include "core/text.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "platform/platform.h"
#include "platform/windows.h"
#include "render/render.h"

#include <sstream>

namespace {

constexpr std::size_t largest_page = 4096, most_lines = 6, longest_line = 36;

std::vector<std::u16string> read_page(const engine::Bytes& page)
{
    std::istringstream text(std::string(page.begin(), page.end()));
    std::vector<std::u16string> lines;
    // Empty lines are skipped and do not count towards the six. A line is cut after its
    // conversion, so the limit of 36 counts UTF-16 units and not bytes.
    for (std::string line; std::getline(text, line) && lines.size() < most_lines;)
        if (!line.empty()) lines.push_back(utf16(line).substr(0, longest_line));
    return lines;
}

void fetch(gameSystem& game)
{
    PlatformWindows& windows = platform_windows(game);
    const std::string& host = game.engine->device.download_host;
    // Nothing here clears news_asked, so the page is asked for once, even when it turns out empty.
    if (!windows.news_asked && !host.empty()) {
        windows.news_asked = true;
        windows.news_request = game.engine->http->get(host + "/news.txt", {.bytes = largest_page});
    }
    if (!windows.news_request) return;
    // One poll per call, so the title keeps running while the page loads.
    windows.news_request->poll();
    if (!windows.news_request->done()) return;
    windows.news = read_page(windows.news_request->take_body());
    windows.news_request.reset();
}

void draw_line(gameSystem& game, std::u16string_view line)
{
    constexpr int left = 8, top = 604, width = 540, height = 32;
    // A widened screen begins at -screen_ofx, so the band stays 8 pixels from its left edge.
    const int x = left - game.screen_ofx;
    window_draw(game, x, top, width, height, window_band, 1, 100, 100);
    __setColor(game, white);
    game.font_size = 15;
    drawString_sub(game, line, x + 20, top + 8, 4);
    // Leaves the size at 19, whatever it was before.
    game.font_size = 19;
}

}

PlatformWindows& platform_windows(gameSystem& game)
{
    if (!game.platform_windows) game.platform_windows = std::make_shared<PlatformWindows>();
    return *game.platform_windows;
}

void news_window_ctrl(gameSystem& game)
{
    constexpr long line_time = 5 * 60;
    if (!game.engine) return;
    fetch(game);
    PlatformWindows& windows = platform_windows(game);
    // Besides having nothing to draw, an empty list would make the remainder below divide by zero.
    if (windows.news.empty()) return;
    if (windows.news_since < 0) windows.news_since = game.sysTim;
    const auto line = static_cast<std::size_t>((game.sysTim - windows.news_since) / line_time);
    draw_line(game, windows.news[line % windows.news.size()]);
}

// The next showing starts at the first line; the lines themselves are kept.
void news_window_release(gameSystem& game) { platform_windows(game).news_since = -1; }
