#include "game_fixture.h"
#include "platform/platform.h"
#include "platform/windows.h"

#include <fstream>
#include <gtest/gtest.h>

TEST(platform, version_is_three_numbers)
{
    EXPECT_EQ(version_text(100), "1.0.0");
    EXPECT_EQ(version_text(7), "0.0.7");
    EXPECT_EQ(version_text(1234), "12.3.4");
}

TEST(platform, one_request_rumbles_once)
{
    TestGame test;
    int rumbles = 0;
    test.services.device.vibrate = [&](int) { ++rumbles; };
    test.game.vib_cnt = 1;
    vib_ctrl(test.game);
    vib_ctrl(test.game);
    EXPECT_EQ(rumbles, 1);
}

TEST(platform, news_come_with_the_games_data)
{
    TestGame test;
    std::ofstream(test.folder.path() / "news.txt") << "An island!\n\nWith penguins.\n";
    test.services.http = engine::make_http();
    test.services.device.download_host = engine::file_url(test.folder.path());
    const auto& news = platform_windows(test.game).news;
    for (int i = 0; i < 2000 && news.empty(); ++i, usleep(1000)) news_window_ctrl(test.game);
    EXPECT_EQ(news, (std::vector<std::u16string>{u"An island!", u"With penguins."}));
}

TEST(platform, agreement_is_asked_until_accepted)
{
    TestGame test;
    EXPECT_FALSE(isChangeEulaQuestion(test.game, 0)) << "nobody is there to ask";
    eulaInit(test.game);
    EXPECT_TRUE(isChangeEulaQuestion(test.game, 0));
    EXPECT_FALSE(isChangeEulaQuestion(test.game, 3)) << "options need no agreement";
    eulaCheckOK(test.game);
    EXPECT_FALSE(isChangeEulaQuestion(test.game, 0));
}
