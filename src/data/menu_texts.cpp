/*
 * Holds the fixed wording of tabs, hero profiles, the review prompt and the shop, looked up by
 * row. The header has to come first: its extern declarations give these constexpr arrays external
 * linkage, which const objects otherwise lack.
 */
#include "data/menu_texts.h"

// Full-width spaces stretch two-character names to three, so the labels keep one width.
constexpr std::array<std::u16string_view, 5> item_tab_str{u"消耗品", u"武　器", u"防　具", u"装飾品", u"貴重品"};
constexpr std::array<std::u16string_view, 5> item_tab_str2{u"消耗品", u"武器", u"防具", u"装飾品", u"貴重品"};
// Accessories stand twice because the row is the slot, and two slots take them.
constexpr std::array<std::u16string_view, 5> soubi_tab_str2{u"武器", u"鎧・服", u"頭装備", u"装飾品", u"装飾品"};
constexpr std::array<std::u16string_view, 3> okiniiriTabStr{u"武　器", u"服･鎧", u"頭"};

constexpr std::array<std::u16string_view, 6> personal_data_idx{u"　身　長　：", u"　体　重　：", u"好きなもの：",
                                                               u"嫌いなもの：", u"最近の趣味：", u"欲しいもの："};

// Facts follow the order of personal_data_idx, so both change together.
constexpr std::array<Profile, 4> personal_data{{
    {u"男／１７歳／フリュー村配属 神官",
     {u"１７１ｃｍ", u"６２ｋｇ", u"子どもの笑顔", u"子どもを利用する大人", u"村の特産品の考案", u"運"}},
    {u"オス／？？歳／%P0の相棒",
     {u"すごく大きい", u"意外と軽い", u"肉", u"「待て」", u"肉の欠片を植える", u"無限に食べられる肉"}},
    {u"女／１８歳／スフリ国 王女",
     {u"１５６ｃｍ", u"４４ｋｇ", u"平和と国民の笑顔", u"国民を悲しませる存在", u"エア闘技場観戦",
      u"携帯ふかふかお布団"}},
    {u"女／２４歳／%P2専属メイド",
     {u"１７４ｃｍ", u"６０ｋｇ", u"姫様", u"露出の多い犯罪組織", u"%P1の観察", u"等身大姫様抱き枕"}},
}};

constexpr std::array<std::u16string_view, 2> review_str{u"レビューを書く", u"戻る"};

constexpr std::array<std::u16string_view, 2> kakinShopMessageTable{
    u"ショップでは四季石を消費して、ゲームをより楽しめるアイテムを入手できます。",
    u"アイテムとの交換や錬成実行時、自動セーブする場所を選んでください。"};
