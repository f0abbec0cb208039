/*
 * Runs the data check and download as a state machine in gamMod, one state per call of
 * data_download_ctrl. scan leads to a question when no archive is there, to verify when the stored
 * version is current, and otherwise to refresh_digests, which compares editions with the host. A
 * confirmed question starts downloading, where step_transfers works through the wanted list with
 * one Fetch at a time. data_download_init creates the DownloadWork that the states share, and
 * leave destroys it, so nothing may call work() after leave.
 */
#include "resources/download.h"

#include "core/phases.h"
#include "core/text.h"
#include "data/downloads.h"
#include "data/pictures.h"
#include "data/start_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "resources/archives.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>
#include <array>
#include <future>
#include <numeric>
#include <optional>
#include <span>
#include <vector>

// What this screen alone remembers.
struct DownloadWork {
    std::vector<ArchiveFile> wanted; // what to fetch; the parts of an archive in a row
    std::vector<int> stale;          // outdated or damaged archives
    std::size_t at = 0;              // the one on its way
    int failures = 0;                // of this one in a row
    double retry_at = 0;
    float shown = 0; // the bar never goes back
    std::unique_ptr<Fetch> fetch;
    int next = 0; // the state after the fade
};

namespace {

// `gamMod`
enum State {
    scan = 23,
    verify = 25,
    ask_download = 26,
    ask_again = 27,
    downloading = 28,
    cancelled = 29,
    failed = 30,
    finished = 31,
    refresh_digests = 32,
    fade = 33,
};
constexpr int current_version = 12, most_failures = 4, fade_steps = 5;
constexpr double retry_seconds = 3;
constexpr int logo = 1485;

DownloadWork& work(gameSystem& game) { return *game.download; }

void draw_ground(gameSystem& game)
{
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
    const bool wide = game.screen_ofx >= 214;
    // 2 * screen_ofx + 960 is the full visible width, and 1386 is that width at an offset of 213.
    // An offset of 300 gives 1560 * 100 / 1386 = 112 percent.
    const int zoom = wide ? (2 * game.screen_ofx + 960) * 100 / 1386 : 100;
    SprReqSub(game, game.shared_data.all_img[image_slot::title_view], wide ? -game.screen_ofx : -213, -71, -1, 0, 0, 0,
              zoom, 100, 0, 0, 100, 100);
    draw_ptn_sub(game, logo, 460, 6 - game.screen_ofy, 100, 100, 0);
}

void draw_splash(gameSystem& game)
{
    init_start_draw(game);
    // Multiplied before dividing, since the integer division would otherwise give 0 for the early
    // steps: step 1 gives 51 and step 5 gives 255, moved into the top byte over a colour of 0. The
    // minimum holds later counts at 255.
    if (game.fade_cnt > 0)
        fillRectRGB(game, 0, 0, 960, 640, std::min(game.fade_cnt, fade_steps) * 255 / fade_steps << 24);
}

void open_question(gameSystem& game, int answers)
{
    game.selAsk = game.selNum = game.selVec = game.selLoopMode = 0;
    game.selMax = answers;
    game.selXlen = 1;
}

// Once the fade has run its full length it is not repeated: verify can be reached again after
// refresh_digests, and then the next state follows at once.
void go_after_fade(gameSystem& game, State next)
{
    work(game).next = next;
    game.gamMod = game.fade_cnt < fade_steps ? fade : next;
}

void leave(gameSystem& game)
{
    game.gamPha = phase_splash;
    game.back_enable_flg = 0;
    game.fade_cnt = -1;
    game.fade_read_flg = false;
    // Frees what work() refers to, so callers return straight after this.
    game.download.reset();
}

// Called once the downloads are complete, or when the refresh finds nothing to fetch. From then on
// scan goes to verify instead of asking the host for digests.
void store_version(gameSystem& game)
{
    bdat_set(game.sys_save, option.data_version, current_version, 4);
    setRecord(game, system_record, game.sys_save);
}

// Missing or damaged ones. All processors share the work.
std::vector<int> bad_archives(gameSystem& game)
{
    std::array<std::future<bool>, archive_count> whole;
    // std::async copies its arguments, hence std::cref for the folder. The part has to be passed
    // too, because a default argument does not work through a function pointer.
    for (int no = 0; no < archive_count; ++no)
        whole[no] = std::async(std::launch::async, chk_md5, std::cref(game.engine->data_folder), no, whole_archive);
    std::vector<int> bad;
    // A second loop, so that all checks are already running before the first get waits. The call
    // blocks until the last one is through, and the numbers come out in ascending order.
    for (int no = 0; no < archive_count; ++no)
        if (!whole[no].get()) bad.push_back(no);
    return bad;
}

// Without newer data the old will do, as long as it is whole.
void stop(gameSystem& game, State notice) { bad_archives(game).empty() ? leave(game) : void(game.gamMod = notice); }

void start_download(gameSystem& game)
{
    // Keeps the list and sets everything else back, so that position, failures and bar start from
    // nothing after a refresh.
    work(game) = {.wanted = std::move(work(game).wanted)};
    game.gamMod = downloading;
}

// What has to come for these archives. Parts that came earlier stay, and are joined when no other is missing; without
// room for that on the disk there is no answer.
std::optional<std::vector<ArchiveFile>> missing_files(gameSystem& game, const std::vector<int>& archives)
{
    const engine::Folder& folder = game.engine->data_folder;
    std::vector<ArchiveFile> files;
    for (const int no : archives) {
        const int parts = game.archive_parts[no];
        if (parts < 2) {
            files.push_back({no});
            continue;
        }
        // Joining comes first, because earlier downloads may have left a full set. If the joined
        // archive disagrees with its digest, join_parts has removed the parts, and the loop below
        // lists them all.
        const Joined joined = join_parts(folder, no, parts);
        if (joined == Joined::write_error) return {};
        // With three parts of which 0 and 2 are sound, just part 1 is listed. The files of one
        // archive stay next to each other, which step_transfers needs to find the first and last
        // part.
        for (int part = 0; part < parts && joined != Joined::yes; ++part)
            if (!chk_md5(folder, no, part)) files.push_back({no, part});
    }
    return files;
}

void run_scan(gameSystem& game)
{
    std::vector<int> all(archive_count);
    std::iota(all.begin(), all.end(), 0);
    if (!any_archive(game.engine->data_folder)) {
        work(game).wanted = missing_files(game, all).value_or(std::vector<ArchiveFile>());
        open_question(game, 2);
        return go_after_fade(game, ask_download);
    }
    if (bdat_get(game.sys_save, option.data_version, 4) == current_version) {
        game.gamMod = verify;
        return;
    }
    // Listed as whole archives, but refresh_digests fetches no more than their digests.
    for (const int no : all) work(game).wanted.push_back({no});
    go_after_fade(game, refresh_digests);
}

void run_verify(gameSystem& game)
{
    auto missing = missing_files(game, bad_archives(game));
    // No answer means that joining could not write. stop still lets the game go on if the archives
    // prove whole.
    if (!missing) return stop(game, failed);
    if (missing->empty()) {
        // With nothing missing, leftover parts and joined files have no more use.
        for (int no = 0; no < archive_count; ++no) remove_parts(game.engine->data_folder, no, game.archive_parts[no]);
        return leave(game);
    }
    work(game).wanted = std::move(*missing);
    open_question(game, 2);
    go_after_fade(game, ask_again);
}

// --- Transfers ---

enum class Progress { running, all_done, given_up };

// `digest` is that of the host's archive: the player's may be older, and so may parts that came for a new one.
void compare_edition(gameSystem& game, int no, const engine::Bytes& digest)
{
    const engine::Folder& folder = game.engine->data_folder;
    // An unreadable digest file gives an empty optional, which differs from any digest, so a
    // missing archive counts as stale too.
    if (folder.read(digest_name(no)) != digest || !chk_md5(folder, no)) work(game).stale.push_back(no);
    // Parts are kept only if the digest stored with them is the host's; otherwise they would be
    // mixed with parts of another edition.
    if (folder.read(digest_name(no, newest_archive)) != digest) remove_parts(folder, no, game.archive_parts[no]);
}

Progress step_transfers(gameSystem& game, Fetch::Wanted kind)
{
    DownloadWork& w = work(game);
    const double now = game.engine->clock->seconds();
    if (w.at == w.wanted.size()) return Progress::all_done;
    const auto [no, part] = w.wanted[w.at];
    const auto of_this_archive = [&](std::size_t at) { return at < w.wanted.size() && w.wanted[at].no == no; };
    if (!w.fetch) {
        // After a failure the screen keeps being drawn while this waits; retry_at is 0 at the
        // start, so the first fetch begins at once.
        if (now < w.retry_at) return Progress::running;
        // At position 0 the subtraction wraps to the largest std::size_t, which fails the bounds
        // test in of_this_archive, so the first entry counts as a first part as well.
        if (part != whole_archive && !of_this_archive(w.at - 1)) kind = Fetch::Wanted::first_part;
        w.fetch = std::make_unique<Fetch>(*game.engine, game.engine->device.download_host, w.wanted[w.at], kind);
    }
    const Fetch::Result result = w.fetch->poll();
    if (result == Fetch::Result::running) return Progress::running;
    // Taken out of the work, so that the next call creates a new Fetch, while the digest of this
    // one can still be read below.
    const auto fetch = std::move(w.fetch);
    if (result == Fetch::Result::done) {
        if (kind == Fetch::Wanted::digest) compare_edition(game, no, fetch->digest());
        ++w.at;
        // at has already moved on, so this asks whether the next entry belongs to another archive
        // or the list has ended. Then all parts should be there to be joined.
        const bool last_part = part != whole_archive && !of_this_archive(w.at);
        if (last_part && join_parts(game.engine->data_folder, no, game.archive_parts[no]) != Joined::yes)
            return Progress::given_up;
        w.failures = 0;
        return w.at == w.wanted.size() ? Progress::all_done : Progress::running;
    }
    // Failures 1 to 3 each wait three seconds and try the same file again; the fourth in a row
    // gives up. A disk that cannot be written counts like a broken connection.
    if (++w.failures == most_failures) return Progress::given_up;
    w.retry_at = now + retry_seconds;
    return Progress::running;
}

void draw_progress(gameSystem& game, std::u16string_view text)
{
    constexpr int x = 200, y = 380, width = 560, height = 50;
    DownloadWork& w = work(game);
    const float part = w.fetch ? w.fetch->progress() : 0;
    // Two files done and half of the third out of five make 2.5 / 5 = 0.5, or 280 of 560 pixels. A
    // failed fetch loses its share, and the maximum keeps the bar where it was.
    if (!w.wanted.empty())
        w.shown = std::max(w.shown, (static_cast<float>(w.at) + part) / static_cast<float>(w.wanted.size()));
    const int filled = static_cast<int>(w.shown * width);
    constexpr int gold = 0xC0852A, pale_gold = 0xF0CB72, night = 0x1F2A4D;
    fillRectGradationRGB(game, x, y, width, height, gold, pale_gold, 100, 100, 1);
    __setColor(game, night);
    // The gradient was drawn over the full width, and the dark part now covers what is still to
    // come.
    if (filled < width) _fillRect(game, x + filled, y, width - filled, height);
    window_draw(game, x - 5, y - 5, width + 10, height + 10, window_band, 0, 100, 100);
    __setColor(game, white);
    drawString_sub(game, text, 480, 394, 5);
}

std::u16string count_text(const DownloadWork& w)
{
    // The file on its way counts from 1: position 0 of 3 shows 1/3. After the last one the
    // position is 3, and the minimum keeps 3/3.
    const std::size_t now = std::min(w.at + 1, w.wanted.size());
    return u"(" + number_text(static_cast<long>(now)) + u"/" + number_text(static_cast<long>(w.wanted.size())) + u")";
}

void run_download(gameSystem& game)
{
    const Progress progress = step_transfers(game, Fetch::Wanted::archive);
    // Drawn before the result is looked at, because stop may leave the screen and free the work.
    draw_progress(game, u"ファイルをダウンロードしています。" + count_text(work(game)));
    if (progress == Progress::given_up) return stop(game, failed);
    if (progress != Progress::all_done) return;
    store_version(game);
    game.gamMod = finished;
}

void run_refresh(gameSystem& game)
{
    const Progress progress = step_transfers(game, Fetch::Wanted::digest);
    draw_progress(game, u"外部データのバージョンをチェックしています。" + count_text(work(game)));
    if (progress == Progress::given_up) return stop(game, failed);
    if (progress != Progress::all_done) return;
    // Stale archives may still need nothing, when parts from an earlier run can be joined now.
    auto missing = missing_files(game, work(game).stale);
    if (!missing) return stop(game, failed);
    if (missing->empty()) {
        store_version(game);
        game.gamMod = verify;
        return;
    }
    work(game).wanted = std::move(*missing);
    open_question(game, 2);
    game.gamMod = ask_again;
}

// --- Questions and notices ---

struct Notice {
    int y, height;                              // of the window
    std::span<const std::u16string_view> lines; // 28 pixels apart
    int first_line;
    std::span<const std::u16string_view> buttons; // 120 pixels apart
    int first_button;
};

// The offset that draw_win_cur_area returns moves band and text together, so the label stays in
// its place on the button.
void draw_button(gameSystem& game, const Notice& notice, int i)
{
    const int y = notice.first_button + 120 * i;
    const bool chosen = i == game.selAsk;
    const int sunk = draw_win_cur_area(game, 138, y, 684, 80, chosen ? window_lit_cell : window_cell, KEY_DIR_0 + i);
    window_draw(game, 152 + sunk, y + 12 + sunk, 656, 56, window_band, 1, 100, 100);
    __setColor(game, chosen ? yellow : white);
    game.huti_col = 0;
    game.huti_alpha = 255;
    drawString_sub(game, notice.buttons[i], 480 + sunk, y + 28 + sunk, 5);
}

// The answer that was confirmed, -1 while there is none.
int ask(gameSystem& game, const Notice& notice)
{
    const int answers = static_cast<int>(notice.buttons.size());
    if (answers == 1) game.selAsk = 0; // whatever the question before left there
    window_draw(game, 138, notice.y, 684, notice.height, window_box, 1, 100, 100);
    __setColor(game, brown);
    int y = notice.first_line;
    for (const std::u16string_view line : notice.lines) {
        _drawStringWidthCenter(game, line, 480, y);
        y += 28;
    }
    for (int i = 0; i < answers; ++i) draw_button(game, notice, i);
    if (answers > 1) game.sftKeyChg = label_back; // "back" means the last answer

    int answer = -1;
    // A key of an answer that is not chosen yet moves the choice there; pressed on the chosen one,
    // it confirms. With a single answer the first press therefore confirms.
    for (int i = 0; i < answers; ++i) {
        if (!(game.joyTrg & list_key(i))) continue;
        if (i == game.selAsk)
            answer = i;
        else
            snd_req_sub(game, cursor_sound, 1);
        game.selAsk = game.selNum = i;
    }
    if (answers > 1 && game.joyTrg & _KEY_DIR_SOFT1) answer = game.selAsk = answers - 1;
    // Counts only when neither an answer's own key nor "back" has decided already.
    if (answer == -1 && game.joyTrg & _KEY_DIR_SELECT) answer = game.selAsk;
    if (answer == -1) {
        if (answers > 1) game.selAsk = sel_ctrl(game);
        return -1;
    }
    snd_req_sub(game, confirm_sound, 1);
    // Takes the "back" label away again, so that it does not stay on the screen that follows.
    game.sftKeyChg = label_none;
    return answer;
}

void run_ask_download(gameSystem& game)
{
    // Needs a name of its own, since lines holds just a view of it and a temporary would be gone
    // before ask draws the text.
    const std::u16string size = u"約" + number_text(download_megabytes) + u"MBのデータがダウンロードされますので、";
    const std::u16string_view lines[] = {u"アプリに必要なデータをダウンロードします。", size,
                                         u"容量を充分に確保し、通信状況のよい環境で実行するようお願いします。",
                                         u"また、Wi-Fi環境でのご利用を推奨します。"};
    const int answer = ask(game, {239, 134, lines, 254, res_down_str, 414});
    if (answer == 0) start_download(game);
    // Goes to the notice without stop: this question comes up when scan found no archive to play
    // with.
    if (answer == 1) game.gamMod = cancelled;
}

void run_ask_again(gameSystem& game)
{
    static constexpr std::u16string_view lines[] = {u"データが破損しているか、見つからない。",
                                                    u"または古いデータが存在します。",
                                                    u"データの再ダウンロードを行う必要があります。"};
    const int answer = ask(game, {244, 120, lines, 266, res_redown_str, 408});
    if (answer == 0) start_download(game);
    // Unlike the first question, old archives may be here, so stop checks whether they will do.
    if (answer == 1) stop(game, cancelled);
}

constexpr std::u16string_view quit_button[] = {u"終了"}, play_button[] = {u"ゲームを始める"};

void run_cancelled(gameSystem& game)
{
    static constexpr std::u16string_view lines[] = {u"キャンセルしました。アプリを終了します。"};
    if (ask(game, {230, 152, lines, 288, quit_button, 470}) == 0) game.engine->device.quit();
}

void run_failed(gameSystem& game)
{
    static constexpr std::u16string_view lines[] = {u"エラーが発生しました。", u"本体に充分な空き容量があるか、",
                                                    u"また、通信状態が良好であるかご確認ください。"};
    if (ask(game, {230, 152, lines, 260, quit_button, 470}) == 0) game.engine->device.quit();
}

void run_finished(gameSystem& game)
{
    static constexpr std::u16string_view lines[] = {u"データのダウンロードが終了しました。"};
    if (ask(game, {290, 120, lines, 338, play_button, 478}) == 0) leave(game);
}

void run_fade(gameSystem& game)
{
    // Drawn before counting: from 0 the five frames cover with 0, 51, 102, 153 and 204, and then
    // the next state takes over.
    draw_splash(game);
    if (++game.fade_cnt >= fade_steps) game.gamMod = work(game).next;
}

}

void data_download_init(gameSystem& game)
{
    game.download = std::make_shared<DownloadWork>();
    // Further frames go to data_download_ctrl, which needs the work created above; leave sets the
    // phase and the back flag anew.
    game.gamPha = phase_download_runs;
    game.gamMod = scan;
    game.fade_cnt = 0;
    game.back_enable_flg = 1;
    snd_enable(game, true);
    image_ptn_set_name_png(game, "set", image_slot::title_view, -1, 3);
    load_system_picture(game, title_new_ptn);
}

void data_download_ctrl(gameSystem& game)
{
    draw_ground(game);
    // Handled ahead of the states, and cleared so that it acts once. The Fetch is dropped first,
    // so no transfer goes on behind the notice.
    if (game.dataDownLoadCancel) {
        game.dataDownLoadCancel = false;
        work(game).fetch.reset();
        return stop(game, cancelled);
    }
    switch (game.gamMod) {
    case scan: draw_splash(game); return run_scan(game);
    case verify: draw_splash(game); return run_verify(game);
    case ask_download: return run_ask_download(game);
    case ask_again: return run_ask_again(game);
    case downloading: return run_download(game);
    case refresh_digests: return run_refresh(game);
    case cancelled: return run_cancelled(game);
    case failed: return run_failed(game);
    case finished: return run_finished(game);
    case fade: return run_fade(game);
    }
}
