// Small maps, compiled with the common script of the game and run by its machine.
#include "script_fixture.h"

#include "assembler.h"
#include "field.h"
#include "texts.h"

#include "data/fields.h"
#include "script/events.h"

#include <fstream>

namespace {

const Lexicon lexicon{{{"met", 205}, {"late", 6000}}, {{"elder", 17}}};
const std::string head = "field 1 town\nplayer at bed down\nperson elder at door up\n";

class MapTest : public ScriptTest {
protected:
    std::string compile(const std::string& source)
    {
        const std::filesystem::path path = whole.folder.path() / "village.script";
        std::ofstream(path) << source;
        // Entry event 7 gives the scene "morning" the message 10000 + 7 = 10007, while scenes at a
        // place count from 1000.
        World world{.maps = {}, .places = {}, .names = {}, .lexicon = lexicon, .entry_events = {{"morning", 7}}};
        world.places["town"] = {{"bed", {3, 4, 1, 1}}, {"door", {6, 2, 1, 1}}, {"gate", {0, 8, 1, 2}}};
        const MapScript script = read_map_script({path}, lexicon);
        world.maps[script.name] = script;
        return compile_map(script, world);
    }
    std::string complaint(const std::string& source)
    {
        try {
            compile(source);
        } catch (const Fault& fault) {
            const std::string what = fault.what();
            // Cuts off the path and the eight characters of ".script:", so the result begins with
            // the line number wherever the temporary folder lies.
            return what.substr(what.find(".script:") + 8);
        }
        return "none";
    }
    void enter(const std::string& source)
    {
        // The map's code lies right behind the common script, and scr_init is told where it begins
        // and ends. The game is not made anew, so what one visit leaves behind can matter in the
        // next.
        const std::string common = assemble(SCRIPTS "/common"), all = common + compile(source);
        std::copy(all.begin(), all.end(), game.scr_data.begin());
        game.scr_hensu[word.field] = 1;
        scr_init(game, static_cast<int>(common.size()), static_cast<int>(all.size()));
        game.scr_hensu[word.event_go] = 3;
        scr_go(game);
    }
    // The number of the message that begins within a second, or -1.
    int next_message()
    {
        // A message still open would be reported again, so end_message has to come between two
        // calls.
        for (int i = 0; i < 60; ++i) {
            scr_go(game);
            if (game.scr_msg_idx != -1) return game.scr_now_chk_msg;
        }
        return -1;
    }
    // As if the player had read all of it.
    void end_message()
    {
        // The steps that follow let the scene act out its remaining codes, such as a flag to set.
        game.scr_msg_idx = -1;
        game.scr_msg_wait = 0;
        for (int i = 0; i < 60; ++i) scr_go(game);
    }
};

TEST_F(MapTest, FiguresStandThereInTheFirstStep)
{
    enter(head);
    EXPECT_NE(game.makFlgIdx[0], 0); // the player
    EXPECT_NE(game.makFlgIdx[4], 0); // the marker of warps
    // Slot 5 holds the elder, the map's first person: look 17 from the lexicon, then the door's x,
    // 6.
    EXPECT_EQ(get_byte_code(game, game.makFlgIdx[5] + 1), 17);
    EXPECT_EQ(get_byte_code(game, game.makFlgIdx[5] + 4), 6);
    EXPECT_FALSE(Scr_lock_chk(game));
}

TEST_F(MapTest, TheFirstSceneThatFitsIsPlayed)
{
    // Scenes are numbered as written: "again" is 1000, "first" is 1001. While the flag is down
    // only the second fits.
    enter(head +
          "scene again at door when flag met\n@- \nまた。\n! end\nscene first at door when chapter < 3\n@-\nやあ。\n! "
          "flag met\n! end\n");
    game.scr_hensu[word.event_character] = 0;
    ASSERT_TRUE(Scr_event_go_chk_sub(game, 5, 0));
    EXPECT_EQ(next_message(), 1001);
    end_message();
    EXPECT_FALSE(Scr_lock_chk(game)) << "the event is over";

    // Now both fit, as the chapter is still below 3, and the earlier one wins.
    game.scr_flg[205] = 1;
    ASSERT_TRUE(Scr_event_go_chk_sub(game, 5, 0));
    EXPECT_EQ(next_message(), 1000);
    end_message();
    game.scr_flg[205] = 0;
    game.scr_hensu[word.chapter] = 3;
    EXPECT_FALSE(Scr_event_go_chk_sub(game, 5, 0));
}

TEST_F(MapTest, ASceneOnEntryIsPlayedOnce)
{
    const std::string map = head + "scene morning on entry when chapter < 1\n@-\n朝だ。\n! end\n";
    enter(map);
    EXPECT_TRUE(Scr_lock_chk(game));
    EXPECT_EQ(next_message(), 10007);
    end_message();
    // The scene leaves the chapter alone, so its condition still holds; only the memory of having
    // been played keeps it silent.
    enter(map);
    EXPECT_EQ(next_message(), -1);
}

TEST_F(MapTest, ArloLeadsWhereTheStoryHasHimAct)
{
    const std::string begins = head + "scene morning on entry\n\n",
                      chats = "! move player up 1\n@アルロ smile talk\n……。\n\n";
    // Each pair differs just in the leader line, which must change nothing where the scene sets
    // the chapter, but must matter where it does not.
    EXPECT_EQ(compile(begins + chats + "! chapter 1\n! end\n"),
              compile(begins + "! leader 0\n" + chats + "! chapter 1\n! end\n"));
    EXPECT_NE(compile(begins + chats + "! end\n"), compile(begins + "! leader 0\n" + chats + "! end\n"));
}

TEST_F(MapTest, MusicComesBackAfterAFightThatLeftSilence)
{
    const std::string fight = head + "scene duel at door\n\n! battle 1\n! music stop\n@-\n……。\n\n";
    const int of_village = field_data(1).music;
    // The scene itself has stopped the music, so "back" has to mean the tune of field 1, fixed
    // when the map is compiled.
    EXPECT_EQ(compile(fight + "! music back\n! end\n"),
              compile(fight + "! music " + std::to_string(of_village) + "\n! end\n"));
}

TEST_F(MapTest, ListsAskForHighFlagsToo)
{
    const std::string map = head + "scene late at door when flag late\n@-\n遅い。\n! clear late\n! end\n";
    game.scr_hensu[word.event_character] = 0;
    enter(map);
    EXPECT_FALSE(Scr_event_go_chk_sub(game, 5, 0));
    // Written directly, the flag does not reach the copy that the lists ask; entering again brings
    // that up to date.
    game.scr_flg[6000] = 1;
    enter(map);
    EXPECT_TRUE(Scr_event_go_chk_sub(game, 5, 0));
}

TEST_F(MapTest, FaultsAreToldWithTheirLine)
{
    const std::string scene = head + "scene one at door\n";
    const std::string long_line = "０１２３４５６７８９０１２３４５６７８９０１２３４";
    const struct {
        std::string source, complaint;
    } cases[] = {
        {"field 1 town\nperson nobody at door up\n", "2: no look \"nobody\""},
        {head + "exit gate left to village/well left\n", "4: no place \"well\""},
        {head + "scene one at gate\n", "4: nobody and nothing stands at \"gate\""},
        {scene + "@村長 ヤナギ smile hum\n", "5: no mouth \"hum\""},
        {scene + "@-\n" + long_line + "\n", "6: the line is longer than 24 characters"},
        {scene + "@-\na\nb\nc\nd\n", "9: a page has three lines"},
        {scene + "@-\na\n\n? はい -> there\n! end\n", "4: \"there\" stands nowhere in the scene"},
        {scene + "! give 600 1\n", "5: there is no item \"600\""},
        {scene + "! flag unknown\n", "5: no flag \"unknown\""},
    };
    for (const auto& [source, what] : cases) EXPECT_EQ(complaint(source), what) << source;
}

TEST(ScriptImage, NothingIsMistakenForALabel)
{
    // A number in an operand is refused at once, a word among data only at finish.
    ScriptImage operand(0);
    EXPECT_THROW(operand.number(508), std::runtime_error); // its low byte is 252
    ScriptImage data(0);
    data.place("cells");
    data.word(0xFF00);
    data.reference("cells");
    EXPECT_THROW(data.finish(), std::runtime_error);
}

TEST(Texts, HeroesNamesCountFive)
{
    // Two names of 5 and the one character between them.
    EXPECT_EQ(text_width("%P0と%P1"), 11);
    EXPECT_EQ(message_text("%P1a"), "%n1A%a");
    EXPECT_THROW(message_text("%P7"), std::invalid_argument);
}

}
