/*
 * Plays short texts through the game's message code and compares the state they leave behind with
 * values worked out by hand. say() turns a string into script bytes and opens it as the current
 * message, and step() then sends keys and runs the reading, the codes and the drawing in that
 * order. The tests talk to that code through the shared game object, so whatever one message
 * leaves there is still present for the next one in the same test. Where stepping would get in the
 * way, a test reads one page and runs its codes directly, or hands text to the readers with a
 * recorder in place of a screen.
 */
#include "script_fixture.h"

#include "core/keys.h"
#include "core/phases.h"
#include "core/store.h"
#include "data/characters.h"
#include "effects/effects.h"
#include "field/floors.h"
#include "render/render.h"
#include "script/events.h"
#include "script/messages.h"
#include "script/text_reader.h"
#include "script/texts.h"

#include <gmock/gmock.h>
#include <random>

namespace {

using testing::ElementsAre;

// A message in a map's scripts, with a letter for each byte and no display.
class MessageTest : public ScriptTest {
protected:
    MessageTest()
    {
        // Letters map to themselves, so that expected pages can be written as plain literals. Byte
        // 0 is left out because say() uses it to separate lines.
        for (int i = 1; i < 128; ++i) game.uni[i] = static_cast<char16_t>(i);
        game.scr_hensu[word.field] = 3;
        game.fontHeight = 30;
        game.font_size = game.old_font_size = 23;
        set_screen_size(game);
        g2d_init(game, 960, 640);
        req_init(game);
        g2d_req_init(game, 1);
    }
    // Opens a text as the message between labels 1 and 2. A '|' becomes a zero byte, so "ab|cd\\E"
    // gives the two lines "ab" and "cd". The base and the reading position must both point at
    // label 1, and the base is kept as a short, so the label has to fit into 16 bits.
    void say(std::string_view text)
    {
        Bytes bytes = label(1);
        for (const char c : text) bytes.push_back(c == '|' ? 0 : static_cast<unsigned char>(c));
        load(bytes + label(2));
        game.scr_hensu[word.message_base] = static_cast<short>(game.scr_label[1]);
        game.scr_msg_idx = game.scr_label[1];
        scr_msg_clr(game);
        // One test may open many messages, so the wait remembered from the last one is dropped
        // here.
        game.old_scr_msg_wait = 0;
    }
    void step(long keys = 0) // one of the open message, and its drawing
    {
        // Both key fields get the same value, and the default of 0 lets go of the key in the next
        // step.
        game.joyCnt = game.joyTrg = keys;
        game.not_flip_cnt = 0;
        if (game.scr_msg_idx != -1 || game.scr_msg_wait != 0) message_step(game);
        if (game.scr_msg_draw_chk > 0) game.scr_msg_draw_chk = 0;
        // message_step may just have closed the message, so this is asked again before any codes
        // run or anything is drawn.
        if (!is_open()) return;
        scr_msg_code_set(game);
        scr_msg_draw(game);
    }
    void steps(int count)
    {
        for (int i = 0; i < count; ++i) step();
    }
    // A message counts as open while either its reading position or a wait remains, so a position
    // of -1 alone does not close it.
    bool is_open() const { return game.scr_msg_idx != -1 || game.scr_msg_wait != 0; }
    int flag_at(int place) const { return game.scr_flg[place]; }
};

constexpr long confirm = _KEY_DIR_SELECT;

TEST_F(MessageTest, APageIsRevealedAndAKeyEndsIt)
{
    say("ab|cd\\E");
    step();
    EXPECT_EQ(game.scr_msg[0], u"ab");
    EXPECT_EQ(game.scr_msg[1], u"cd");
    EXPECT_EQ(game.scr_msg_cnt_max, 80);
    // With the step above this makes fifteen, and they bring the count to 75 of 80, which is 5 a
    // step. The first press then completes the page but leaves it open, and it takes a second
    // press to close it.
    steps(14);
    EXPECT_EQ(game.scr_msg_put_cnt, 75);
    step(confirm);
    EXPECT_EQ(game.scr_msg_put_cnt, 80);
    EXPECT_EQ(game.joy_wait, 3);
    step(confirm);
    EXPECT_FALSE(is_open());
    EXPECT_EQ(game.name_win_cod, no_speaker);
}

TEST_F(MessageTest, CodesActOnceHoweverLongThePageStands)
{
    // The code f adds to a flag: 410 stands at 1 after forty steps on the first page and at 2
    // after the second. If codes ran again in each step, the flags would count the steps instead.
    say("%f(410,1)%%f(411,1)%abc\\Kdef%f(410,1)%\\E");
    steps(40);
    EXPECT_EQ(flag_at(410), 1);
    EXPECT_EQ(flag_at(411), 1);
    step(confirm);
    steps(40);
    // A code behind letters stays in the page's text, without its closing '%', and is acted on
    // from there.
    EXPECT_EQ(game.scr_msg[0], u"def%f(410,1)");
    EXPECT_EQ(flag_at(410), 2);
}

TEST_F(MessageTest, APageOfCodesNeedsNoKey)
{
    // The first page holds a code and no letters, so four steps without a key are enough to reach
    // "abc", which does wait.
    say("%F(410,7)%\\Kabc\\E");
    steps(4);
    EXPECT_EQ(flag_at(410), 7);
    EXPECT_EQ(game.scr_msg[0], u"abc");
    EXPECT_EQ(game.scr_msg_wait, waits_for_key);
}

TEST_F(MessageTest, WhoeverWasSpokenToTurnsBackAfterwards)
{
    constexpr int villager = 5, player = 0, to_player = 2;
    game.plyIdx = player;
    // Both figures start with the same two directions. The player still facing 2 at the end
    // therefore shows that the turn back to 3 is for the villager alone.
    for (const int one : {player, villager}) {
        game.gchr_image_num[one] = 20;
        game.gchr_make_muki[one] = 3;
        game.gchr_muki[one] = to_player;
    }
    game.eve_chr_num = villager;
    say("abc\\E");
    steps(20);
    EXPECT_EQ(game.gchr_muki[villager], to_player) << "while it speaks";
    step(confirm);
    EXPECT_EQ(game.gchr_muki[villager], 3);
    EXPECT_EQ(game.gchr_muki[player], to_player);
}

TEST_F(MessageTest, AChoiceLeadsToItsAnswer)
{
    // The question is a page of its own. The choices after it stand between \P marks and \U closes
    // their list. Answer 0 goes on at label 99000 and answer 1 at 99001, so one press down and a
    // confirm lead to "bad" and set flag 410 to 5.
    say("well?\\K\\Pyes\\P|\\Pno\\P\\U|\\99000|good\\E|\\99001|%F(410,5)%bad\\E");
    // Thirty steps reveal the whole question. On a page still being revealed, the single confirm
    // below would merely complete it.
    steps(30);
    step(confirm);
    steps(5);
    ASSERT_EQ(game.scr_msg_wait, offers_choice);
    EXPECT_EQ(game.uin_cnt_copy, 4);
    EXPECT_EQ(game.sel_scr_msg[0], u"well?"); // stays above the choices
    step(_KEY_DIR_DOWN);
    step(confirm);
    steps(20);
    EXPECT_EQ(game.scr_hensu[word.answer], 1);
    EXPECT_EQ(game.a_msg[0], u"bad");
    EXPECT_EQ(flag_at(410), 5);
}

TEST_F(MessageTest, TextsJumpOnConditions)
{
    // '#' separates the jumps, ':' stands before a jump's label and '&' joins conditions that must
    // both hold. Flag 410 at 1 leads to label 7. With 410 at 0, word 301 at 5 and flag 411 at 1
    // lead to label 8. If 411 is 0 as well, no jump is taken and reading goes on to "else".
    const std::string text = "%j(FEQ=410,1:7#HGE=301,5&FON=411:8)%\\K"
                             "else\\E|\\7|seven\\E|\\8|eight\\E|";
    struct Case {
        int flag, word, bit;
        std::u16string_view says;
    };
    for (const Case& c : {Case{1, 0, 0, u"seven"}, Case{0, 5, 1, u"eight"}, Case{0, 5, 0, u"else"}}) {
        game.scr_flg[410] = static_cast<sbyte>(c.flag);
        game.scr_flg[411] = static_cast<sbyte>(c.bit);
        game.scr_hensu[301] = static_cast<short>(c.word);
        say(text);
        steps(4);
        EXPECT_EQ(game.scr_msg[0], c.says);
    }
}

TEST_F(MessageTest, PartsReturnToWhereTheyWereCalled)
{
    // Z with a label calls that part, and Z(0) returns to just behind the call. What follows there
    // is an empty page, which needs no key, so "back" appears a few steps after "part" is
    // confirmed.
    say("%Z(5)%\\Kback\\E|\\5|part\\K%Z(0)%\\K");
    steps(30);
    EXPECT_EQ(game.scr_msg[0], u"part");
    step(confirm);
    steps(4);
    EXPECT_EQ(game.scr_msg[0], u"back");
}

// Codes as texts have them, with numbers that no text should have.
std::string any_text(int seed)
{
    // These lie at the edges of what a reader can hold: 70000 is too large for 16 bits, 2147483647
    // and -2147483648 are the ends of a 32-bit int, and 0xFFFFFFFF is beyond them. The empty entry
    // and the words stand where a number is expected.
    constexpr std::array numbers{"0",   "1",   "3",   "-1",   "7",     "99",         "190",         "201",
                                 "255", "257", "999", "9999", "70000", "2147483647", "-2147483648", "0xFFFFFFFF",
                                 "1.5", "'1F", "",    "L",    "D2",    "X255",       "PC"};
    constexpr std::array names{"SetScaleWH", "EFFECT", "HALF", "CON",    "COF",     "LSET",    "EQU_SET", "ROLE_SET",
                               "VCHAR",      "FUKI",   "MCKL", "PTRST",  "ICH",     "B_OFF",   "CSET",    "FRND",
                               "HRND",       "PSAV",   "MBIT", "CSTC",   "MBITCLR", "S_SOUBI", "FEQ",     "HBIT",
                               "IEQ2",       "SKLCHK", "ROLE", "SH_MSG", "YDPLT"};
    // Four of the ten joints are commas, so lists of several numbers stay common among the odd
    // separators.
    constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz@~",
                               escapes = "BCEFKkMNPQRSTUWx0", joints = ",,,,&:#=+.";
    // The seed alone decides the text, so a seed that fails can be played again.
    std::mt19937 random(static_cast<unsigned>(seed));
    const auto any = [&](const auto& list) { return list[random() % list.size()]; };
    std::string text;
    for (int i = 0; i < 8; ++i) {
        // Of eight kinds, two give a backslash code with a number, one gives a stray joint and a
        // bracket left open on a new line, and five give a percent code with at least seven
        // numbers.
        const auto kind = random() % 8;
        if (kind < 2) {
            text += std::string("\\") + any(escapes) + any(numbers);
        } else if (kind == 2) {
            text += std::string(1, any(joints)) + "|a(";
        } else {
            text += std::string("%") + any(letters) + (random() % 3 ? "" : any(numbers)) + '(';
            if (random() % 2) text += std::string(any(names)) + '=';
            for (int k = 0; k < 6; ++k) text += std::string(any(numbers)) + any(joints);
            text += "3)%";
        }
    }
    return text;
}

TEST_F(MessageTest, NoTextStopsTheGame)
{
    // Pages without letters wait for no key, so nothing in this text would end the circle. The
    // test passes by coming back from the steps.
    say("\\5|%Z(5)%\\K%J(5)%\\K"); // leads to itself
    steps(100);

    // All seeds play on one game, and what neither say() nor the lines at the end of the loop
    // reset is carried on. A failure may therefore need the seeds before it too.
    for (int seed = 0; seed < 4000; ++seed) {
        say(any_text(seed) + "\\E");
        // Every third step confirms, beginning with the first, and twelve steps are the limit for
        // a text that does not close by itself.
        for (int k = 0; k < 12 && is_open(); ++k) step(k % 3 ? 0 : confirm);
        // The next one starts in peace.
        game.wk_scr_gosub_cnt = game.move_aft_eve = -1;
        game.gamPha = game.mes_worp_flg = game.msg_jmp_flg = game.scr_msg_wait_time = 0;
        game.efe_draw_flg = game.efe_fade_draw_flg = game.tefe_lock_cnt = game.move_chr_cnt = game.fairy_end_flg = 0;
        game.MoveChr.fill(-1);
        game.msg_if_jyoken = -1;
        game.scr_hensu[word.facility] = game.rireki_disp_flg = 0;
    }
}

TEST_F(MessageTest, ABattleIsRepeatedAsItWasAndNothingWaitsForAScreenThatNobodyHas)
{
    constexpr int asked_for = 2, closed = 1, last_battle = 7, may_be_lost = 2, nobodys = 3;
    // These are references into the script's variables, so they show what msg_game_ctrl writes
    // there.
    short &state = game.scr_hensu[word.facility], &kind = game.scr_hensu[word.facility_kind];
    state = asked_for;
    kind = last_battle;
    game.last_battle_kind = may_be_lost;
    // The kind asked for, 7, is replaced by the kind kept from the last battle, 2, before the
    // phase changes. The answer is false here, and true below, where kind 3 opens nothing and the
    // request is closed at once so that the text can go on.
    EXPECT_FALSE(msg_game_ctrl(game));
    EXPECT_EQ(kind, may_be_lost);
    EXPECT_EQ(game.gamPha, phase_battle_setup);

    state = asked_for;
    kind = nobodys;
    EXPECT_TRUE(msg_game_ctrl(game));
    EXPECT_EQ(state, closed);
}

// What a reading draws, and which codes it hears.
struct Recorder : TextPen, TextActor {
    // Ten for each letter makes every position easy to work out by hand.
    int width(std::u16string_view run) override { return 10 * static_cast<int>(run.size()); }
    void write(std::u16string_view run, int x, int y, const TextLook& look) override
    {
        centred = look.centred;
        runs.push_back(std::u16string(run));
        places.push_back({x, y});
    }
    // A picture leaves a run but no place, so the two lists match by index only as long as no
    // picture is drawn.
    void picture(int, int, int, int) override { runs.push_back(u"*"); }
    void found_piece() override {}
    void act(const TextCode& code) override { codes += code.letter; }

    std::vector<std::u16string> runs;
    std::vector<std::array<int, 2>> places;
    std::u16string codes;
    bool centred = false;
};

TEST_F(MessageTest, TheKindOfReadingDecidesWhatIsDrawnAndWhatActs)
{
    // Codes part the five letters, so drawing everything gives five runs. C is not passed to
    // act(), while m is heard once although it has two brackets, which leaves "Fhm".
    const std::u16string text = u"a%F(1,2)b%C3c%h200d%m5(R3,S6)+(D2)e";
    struct Case {
        int reading;
        std::size_t runs;
        std::u16string_view codes;
    };
    for (const Case& c : {Case{0, 0, u""}, Case{3, 3, u""}, Case{draw_all, 5, u""}, Case{act_again, 0, u"Fhm"},
                          Case{act_first, 0, u"Fhm"}, Case{draw_and_act, 4, u"Fhm"}}) {
        Recorder recorder;
        read_text(game, recorder, recorder, text, 0, 0xFFFF, c.reading, {0, 0});
        EXPECT_EQ(recorder.runs.size(), c.runs) << c.reading;
        EXPECT_EQ(recorder.codes, c.codes) << c.reading;
    }
}

TEST_F(MessageTest, LinesAreCentredByTheirWholeWidth)
{
    Recorder recorder;
    // Four letters of 10 make 40, and half of that left of the middle of a 960 wide screen is 460.
    // The change at %C2 must not make "cd" a line of its own. When drawing and acting, the pen
    // instead gets the whole run at the middle, 480, with a look that says it is centred.
    game.cur_msg_len = 40;
    read_text(game, recorder, recorder, u"%G0ab%C2cd", 0, 0xFFFF, draw_all, {120, 7});
    EXPECT_THAT(recorder.places,
                ElementsAre(std::array{460, 7}, std::array{470, 7}, std::array{480, 7}, std::array{490, 7}));
    Recorder whole;
    read_text(game, whole, whole, u"%G0abcd", 0, 0xFFFF, draw_and_act, {120, 7});
    EXPECT_TRUE(whole.centred);
    EXPECT_THAT(whole.places, ElementsAre(std::array{480, 7}));
}

TEST(Texts, Numbers)
{
    struct Case {
        std::u16string_view text;
        int value, next, decimals;
    };
    // next is the place behind the end mark. A bare ")" gives the default 99 but is still passed,
    // while "12" without an end mark gives the default and stays at 0. Decimals are read as a
    // whole number, so ".05" is 5. Both "0x" and an apostrophe begin hexadecimal, so "'10" is 16.
    for (const Case& c :
         {Case{u"+7)", 7, 3, 0}, Case{u"-3,", -3, 3, 0}, Case{u")", 99, 1, 0}, Case{u"12.05,", 12, 6, 5},
          Case{u"0x1F)", 31, 5, 0}, Case{u"'10,", 16, 4, 0}, Case{u"12", 99, 0, 0}}) {
        const ReadNumber number = str_num_get(c.text, 0, u",)", 99);
        EXPECT_EQ(number.value, c.value) << c.value;
        EXPECT_EQ(number.next, c.next);
        EXPECT_EQ(number.decimals, c.decimals);
    }
    // A command takes numbers until the next name or the end, so A has two and B begins at
    // first.next. Here the decimals of 2.5 come as the fraction 0.5, unlike the plain 5 of
    // str_num_get.
    const std::u16string_view two = u"A=1,2.5,B=3)";
    const NamedCommand first = msg_cmd_get(two, 0, u",)"), second = msg_cmd_get(two, first.next, u",)");
    EXPECT_EQ(first.name, u"A");
    EXPECT_EQ(first.count, 2);
    EXPECT_FLOAT_EQ(first.fraction[1], 0.5f);
    EXPECT_EQ(second.name, u"B");
    EXPECT_EQ(second.number[0], 3);
    EXPECT_EQ(second.end, u')');
}

TEST_F(MessageTest, SpeakersKeepTheirSide)
{
    clearUpdateBustupPosition(game);
    // Choosing a place and showing the portrait there are two calls, and both are made for each
    // entrance, as when a speaker changes.
    const auto enters = [&](const char16_t* who) {
        const auto [place, portrait] = changeBustupPosition(game, who, 0);
        bup_set(game, portrait, place);
        return place;
    };
    EXPECT_EQ(enters(u"x01"), 2);
    EXPECT_EQ(enters(u"x03"), 1);
    EXPECT_EQ(enters(u"x01"), 2);
    EXPECT_EQ(game.bup_active_pos, 2);
    bup_set(game, 0, 3);
    EXPECT_FALSE(game.cptDrw & 0x200);
    EXPECT_EQ(enters(u"x03"), 1);
}

TEST_F(MessageTest, ANoticeWaitsShowsAndIsKept)
{
    msg_rireki_init(game);
    say("%T(100,50,0,0,0,30,120,0)%Dawn\\Kabc\\E");
    steps(4);
    EXPECT_EQ(game.scr_msg[0], u"abc");
    ASSERT_EQ(game.top_msg_tbl_cnt, 1);
    EXPECT_EQ(game.top_msg[0], u"Dawn");
    // The numbers 30 and 120 in the code are a delay and a time on show. After 149 draws the
    // notice still stands, and the 150th takes it away.
    for (int i = 0; i < 30 + 119; ++i) top_msg_draw(game);
    EXPECT_EQ(game.top_msg_tbl_cnt, 1);
    top_msg_draw(game);
    EXPECT_EQ(game.top_msg_tbl_cnt, 0);
    EXPECT_EQ(game.scr_keep_msg[0], u"Dawn");
}

TEST_F(MessageTest, PeopleWalkAsTheTextSays)
{
    game.gchr_flg[5] = game.gchr_flg[6] = 1;
    game.gchr_x[5] = 120;
    game.gchr_y[5] = 180;
    game.gchr_bas_spd[5] = 8;
    // Reads one page and runs its codes without stepping the game, so figure 5 stays at its start.
    // The answer is the number of stops of the first walk, or 0 if none was entered. Walks and
    // offsets are cleared first because they would otherwise add to the next program.
    const auto moves = [&](const char* program) {
        game.MoveChr.fill(-1);
        game.move_chr_cnt = 0;
        game.wk_scr_ofs_x = game.wk_scr_ofs_y = 0;
        say(program);
        scr_msg_clr(game);
        PageMarks marks;
        read_message(game, marks);
        scr_msg_code_set(game);
        return game.MoveChr[0] == -1 ? 0 : game.move_pos_cnt[0];
    };
    // One unit is 60: R3 leads from 120 to 300 and D2 from 180 to 300. The speed S6 from the first
    // bracket holds for the second as well.
    ASSERT_EQ(moves("%m5(R3,S6)+(D2)%a\\E"), 2);
    EXPECT_THAT((std::array{game.move_pos_x[0][0], game.move_pos_y[0][0], game.move_spd[0][0]}),
                ElementsAre(300, 180, 6));
    EXPECT_THAT((std::array{game.move_pos_x[0][1], game.move_pos_y[0][1], game.move_spd[0][1]}),
                ElementsAre(300, 300, 6));
    ASSERT_EQ(moves("%m5(R2)+(L2)+S00%a\\E"), 2);
    EXPECT_EQ(game.move_chr_cnt, 0) << "nobody waits for a stroll";
    // A direction without a number turns the figure and still counts as a stop. The second stop
    // has no S, so it keeps the figure's own speed of 8.
    ASSERT_EQ(moves("%m5(L)+(W30,*F(410,3),P12)%a\\E"), 2);
    EXPECT_EQ(game.move_muki[0][0], 2);
    EXPECT_EQ(game.move_wait[0][1], 30);
    EXPECT_EQ(game.move_spd[0][1], 8);
    EXPECT_EQ(game.move_fset_para[0][1][0][1], 3);
    EXPECT_EQ(game.move_pyon_cnt[0][1], 12);
    EXPECT_EQ(moves("%m0(B2,b1)%%m5(R1)%a\\E"), 1); // moved by what came before
    // R1 gives 120 + 60, and B2 from the code before adds another 120, which makes 300. In the
    // same way b1 takes 180 to 240.
    EXPECT_EQ(game.move_pos_x[0][0], 300);
    EXPECT_EQ(game.move_pos_y[0][0], 240);
    // B is no step for a figure, and it voids the whole walk, including the R1 behind it.
    EXPECT_EQ(moves("%m5(B2)+(R1)%a\\E"), 0);
    EXPECT_EQ(moves("%m7(R1)%a\\E"), 0); // nobody there
}

// The party of a text: hero 0 alone, until others join.
class PartyText : public MessageTest {
protected:
    PartyText()
    {
        // An empty place is -1. Zero would not do, since it is the number of hero 0, who alone is
        // put in below.
        std::fill_n(&game.scr_hensu[word.party_order], 6, short{-1});
        std::fill_n(&game.scr_hensu[word.formation], 8, short{-1});
        for (const Span& slot : word.worn) std::fill_n(&game.scr_hensu[slot], 8, short{-1});
        game.scr_hensu[word.party_order] = game.scr_hensu[word.formation] = 0;
        for (int c = 0; c < 5; ++c) {
            // Hit points of 1 out of 50 let a test see who has been healed.
            game.scr_hensu[word.max_hp_low[0][c]] = 50;
            game.scr_hensu[word.hp_low[c]] = 1;
        }
    }
    void command(const std::string& list)
    {
        say("%c(" + list + ")%\\E");
        PageMarks marks;
        read_message(game, marks);
        // The codes run twice, as on a page that stands for another step, so a command must not
        // take effect a second time.
        scr_msg_code_set(game);
        scr_msg_code_set(game);
    }
    std::array<int, 4> party() const
    {
        const short* order = &game.scr_hensu[word.party_order];
        return {order[0], order[1], order[2], order[3]};
    }
};

TEST_F(PartyText, HeroesComeAndGo)
{
    command("CON=2");
    // Hero 2 is already there and keeps his place, so only hero 1 is added at the end. When 2 and
    // 0 leave later, hero 1 moves up to the front, and PSAV=1 brings back the party and the order
    // that PSAV=0 kept.
    command("CON=1,CON=2");
    EXPECT_THAT(party(), ElementsAre(0, 2, 1, -1));
    command("PSAV=0");
    command("COF=2,COF=0");
    EXPECT_THAT(party(), ElementsAre(1, -1, -1, -1));
    command("PSAV=1");
    EXPECT_THAT(party(), ElementsAre(0, 2, 1, -1));
    command("YAD=0");
    EXPECT_EQ(game.scr_hensu[word.hp_low[2]], 50);
    EXPECT_EQ(game.scr_hensu[word.hp_low[3]], 1); // stayed away
}

TEST_F(PartyText, ABalloonOpensOverWhomTheTextMeans)
{
    command("FUKI=5,2,90");
    EXPECT_EQ(game.gchr_fuk[5], 2);
}

TEST_F(PartyText, TheMapIsTinted)
{
    command("HALF=1,16711680,40,0,30");
    // 16711680 is 0xFF0000, too large for one short, so it is read back through sint_get.
    EXPECT_EQ(sint_get(game.scr_hensu, word.tint), 0xFF0000);
    EXPECT_EQ(flag_at(flag.tint_strength), 40);
    EXPECT_EQ(game.data_FlgHalfDrawAlphaWait, 30);
    EXPECT_EQ(game.data_FlgHalfDrawAlphaObj, 0);
}

TEST_F(PartyText, ThePictureOfTheMapChanges)
{
    using Kind = engine::PostEffect::Kind;
    struct Case {
        const char *begins, *ends;
        Kind kind;
        float reached; // after ten steps
    };
    // Angles arrive as they are, while other strengths are hundredths: 40 becomes 0.4 and 120
    // becomes 1.2. An effect ends when its strength has run down to 0, even where the first number
    // is still 1, as in "TWIRL=1,0,10".
    for (const Case& c :
         {Case{"SEPIA=1,0,0", "SEPIA=0,0,0", Kind::sepia, 0}, Case{"INVERT=1,0,0", "INVERT=0,0,0", Kind::invert, 0},
          Case{"TWIRL=1,90,10", "TWIRL=1,0,10", Kind::twirl, 90},
          Case{"VORTEX=1,90,10", "VORTEX=1,0,10", Kind::vortex, 90},
          Case{"VIGNETTE=1,40,10", "VIGNETTE=1,0,10", Kind::vignette, 0.4f},
          Case{"BLOOM=1,50,10", "BLOOM=1,0,10", Kind::bloom, 0.5f},
          Case{"FadeEffect=1,10", "FadeEffect=0,10", Kind::fade, 1},
          Case{"WFOG_ON=10,70", "WFOG_OFF=10", Kind::white_fog, 0.7f},
          Case{"FOG_ON=0,120,20,5", "FOG_OFF=0", Kind::wave_fog, 1.2f}}) {
        const auto play = [&](const char* text) {
            // Eleven rounds: the first begins the change and ten more complete it. Saying the
            // command again in each round must not start it over.
            for (int i = 0; i <= 10; ++i) {
                ++game.sysTim;
                command(text); // a page says it anew in each step
                draw_image_effects(game);
            }
            return game.engine->scene.get(game.gcam_tbl[1])->camera->effect(c.kind);
        };
        const engine::PostEffect begun = play(c.begins);
        EXPECT_TRUE(begun.enabled) << c.begins;
        EXPECT_FLOAT_EQ(begun.a.x, c.reached) << c.begins;
        EXPECT_FALSE(play(c.ends).enabled) << c.ends;
    }
}

TEST_F(PartyText, ABeltCarriesWhomTheTextPutsOnIt)
{
    constexpr int figure = 7, belt_to_the_right = 281, autumn_capital = 5;
    game.scr_hensu[word.field] = autumn_capital;
    game.scr_max_x = game.scr_max_y = 600;
    // With 60 to a cell, a figure at 120 stands in row 2, so the belt lies under it in each of the
    // ten columns.
    for (int column = 0; column < 10; ++column) game.map_ex_data2[column][2] = belt_to_the_right;
    game.gchr_x[figure] = game.gchr_y[figure] = game.gchr_object_x[figure] = game.gchr_object_y[figure] = 120;
    const auto moves = [&] {
        // The figure's place is first set to that of its object, so the comparison shows what this
        // one call has moved.
        game.gchr_x[figure] = game.gchr_object_x[figure];
        jidou_yuka_mov_chk(game);
        return game.gchr_object_x[figure] > game.gchr_x[figure];
    };
    mov_yuka_chk_init(game);
    // Standing on the belt is not enough. The figure is carried once MYCS has named it, and until
    // MYCC names it again.
    EXPECT_FALSE(moves());
    command("MYCS=7");
    EXPECT_TRUE(moves());
    command("MYCC=7");
    EXPECT_FALSE(moves());
}

}
