/*
 * Holds the fixed wording of the start screens and of the lines that roll before the credits. The
 * header's extern declarations give these constexpr tables external linkage; without the include
 * they would be local here.
 */
#include "data/start_texts.h"

// The full-width space stretches the two characters of the middle label to three, as many as 高品質
// has.
constexpr std::array<StartChoice, 3> graphic_setumei{{
    {u"速度重視", u"『速度重視』", u"負荷の高い処理を減らす事で、動作速度を向上させます。"},
    {u"標　準", u"『標　準』", u"標準的な設定です。"},
    {u"高品質", u"『高品質』", u"負荷は高くなりますが、グラフィックが向上します。"},
}};

constexpr std::array<StartChoice, 4> nannido_setumei{{
    {u"イージー", u"『イージー』", u"敵が弱く、不意打ちなどの危険が発生しない優しいモードです。"},
    {u"ノーマル", u"『ノーマル』", u"標準的な設定です。"},
    {u"ハード", u"『ハード』", u"敵が強く、ＥＸＰやＲＰ(ロールポイント)やＧＯＬＤ、レアドロップなどが少し増えます。"},
    {u"カオス", u"『カオス』", u"最高難易度で、ＥＸＰやＲＰ(ロールポイント)やＧＯＬＤ、激レアドロップなどが増えます。"},
}};

constexpr std::array<std::u16string_view, 2> res_down_str{u"本体にダウンロード", u"キャンセル"};
constexpr std::array<std::u16string_view, 2> res_redown_str{u"再ダウンロード", u"キャンセル"};

// One sentence runs across the seventh and eighth entries, so reword both together.
constexpr std::array<std::u16string_view, 13> eula_qes_msg_str{
    u"",
    u"",
    u"",
    u"",
    u"",
    u"",
    u"このアプリをプレイするには、エンドユーザライセンス同意書",
    u"(ＥＵＬＡ)への同意が必要です。",
    u"",
    u"",
    u"",
    u"※ＥＵＬＡおよびプライバシーポリシーは",
    u"オプション画面からいつでも確認できます。"};
constexpr std::array<std::u16string_view, 2> eula_qes_str{u"同意しない", u"同意する"};
constexpr std::array<std::u16string_view, 2> eula_pp_str{u"ＥＵＬＡおよびプライバシーポリシー", u"(ver.{0})"};

// The header repeats the count of 12, so a new line changes both.
constexpr std::array<RollingLine, 12> prologue2_str{{
    {1, u"年の終わりに、休符がひとつ打たれた。"},
    {1, u"三百年ぶりに、時が息をつぐ。"},
    {1, u""},
    {1, u"春の国に、はじめての雪が降った。"},
    {1, u"夏の国では、夕焼けに虫が鳴いた。"},
    {1, u"秋の国は、お祭りの朝をむかえ、"},
    {1, u"冬の国では、雪の下で芽が出た。"},
    {1, u""},
    {1, u"さよならは、次の一歩のための休み。"},
    {1, u"だからまた、手を振れる。"},
    {1, u""},
    {1, u"来年も、ここで踊ろう。"},
}};
