/*
 * Names the fields and derives the names of the world map's points from them at compile time, so a
 * renamed field changes in both lists.
 */
#include "data/places.h"

constexpr std::array<std::u16string_view, 52> map_str{
    u"フィールド", // 0
    u"フリュー村",
    u"リンク港",
    u"王都プリマヴェーラ",
    u"オアシス・ヴィラ",
    u"王都エルヴスト",
    u"湾岸倉庫",
    u"シータ港",
    u"王都イェルノン",
    u"古い小屋",
    u"王都サウルタート", // 10
    u"スフリ城",
    u"セイズーン教団本部",
    u"スフリ四祖神聖殿",
    u"オタム城",
    u"オタム四祖神聖殿",
    u"ウィント城",
    u"サマ四祖神聖殿",
    u"サマ城",
    u"ふたつ丘",
    u"ランタ山路", // 20
    u"ゾンマー砂漠",
    u"カイツの穴倉",
    u"まゆの森",
    u"湾岸倉庫地下",
    u"ケブル雪原",
    u"ウィント四祖神聖殿",
    u"シングレット本拠点",
    u"緊急脱出路",
    u"テスロ渓谷",
    u"海の道", // 30
    u"ベノ神道",
    u"教団本部地下",
    u"いにしえの大地",
    u"アイヴの丘",
    u"アヴニールゼロ",
    u"ゾーンオブディオス",
    u"メトホロン山",
    u"ライフィ神殿",
    u"ゾイタナトス",
    u"ゾイタナトス・スフリ", // 40
    u"ゾイタナトス・サマ",
    u"ゾイタナトス・オタム",
    u"ゾイタナトス・ウィント",
    u"春のうららかグルス",
    u"夏のタワートゥルス",
    u"秋の祭典ルハウト",
    u"冬の寒空ノープス",
    u"ぎゃふんランド",
    u"忘れられた別荘",
    u"－－－－－－－－－", // 50
    u"はじめから",
};

// The points follow the fields, but for a few that lie inside another.
constexpr std::array<std::u16string_view, 54> mini_map_str = [] {
    std::array<std::u16string_view, 54> names{};
    // Row 0 is the general word for a field and belongs to no point.
    int field = 1;
    for (int point = 0; point < 54; ++point) {
        const bool inside_another = point == 20 || point == 22 || point == 25 || point == 28 || point == 34;
        // The field advances only for a named point: point 19 takes row 20, point 20 stays empty,
        // point 21 takes row 21. The 49 named points end at row 49, just before the row of the
        // empty save.
        if (!inside_another) names[point] = map_str[field++];
    }
    return names;
}();
