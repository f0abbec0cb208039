#include "data/map_files.h"

#include "core/table.h"

namespace {

constexpr std::array<std::string_view, static_cast<int>(MapLayer::count)> layer_endings{
    "_mp", "_1_mp", "_2_mp", "_st_mp", "_wp_mp", "_ms_mp", "_3_mp", "_light_mp", "_4_mp", "_MLC_mp", "_5_mp", "_6_mp"};

constexpr short layers(std::initializer_list<int> types)
{
    int bits = 0;
    for (const int type : types) bits |= 1 << type;
    return static_cast<short>(bits);
}

constexpr short world_layers = layers({0, 1, 2, 3, 5, 6, 8});
constexpr short village_layers = layers({0, 1, 2, 3, 4, 6, 7, 8});
constexpr short field_layers = layers({0, 1, 2, 3, 4, 5, 6, 7, 8});
constexpr short crossing_layers = layers({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11});

}

constexpr std::array<MapFiles, 51> map_files{{
    {"w_map", "w", "", world_layers, true},                     // the world map
    {"m_map00", "m", "m_map00_mini", village_layers, true},     // フリュー村
    {"m_map01", "m", "m_map01_mini", village_layers, true},     // リンク港
    {"m_map02", "m", "m_map02_mini", village_layers, true},     // 王都プリマヴェーラ
    {"m2_map00", "m2", "m2_map00_mini", village_layers, true},  // オアシス・ヴィラ
    {"m3_map00", "m3", "m3_map00_mini", village_layers, true},  // 王都エルヴスト
    {"m3_map01", "m3", "m3_map01_mini", village_layers, true},  // 湾岸倉庫
    {"m4_map00", "m4", "m4_map00_mini", village_layers, true},  // シータ港
    {"m4_map01", "m4", "m4_map01_mini", village_layers, true},  // 王都イェルノン
    {"m_map03", "m", "m_map03_mini", village_layers, true},     // 古い小屋
    {"m2_map01", "m2", "m2_map01_mini", village_layers, true},  // 王都サウルタート
    {"s_map00", "s", "s_map00_mini", village_layers, true},     // スフリ城
    {"s_map01", "s", "s_map01_mini", village_layers, true},     // セイズーン教団本部
    {"s_map02", "s", "s_map02_mini", village_layers, true},     // スフリ四祖神聖殿
    {"s_map03", "sb", "s_map03_mini", village_layers, true},    // オタム城
    {"s_map04", "sb", "s_map04_mini", village_layers, true},    // オタム四祖神聖殿
    {"s_map05", "sb", "s_map05_mini", village_layers, true},    // ウィント城
    {"s_map06", "sc", "s_map06_mini", village_layers, true},    // サマ四祖神聖殿
    {"s_map07", "sc", "s_map07_mini", village_layers, true},    // サマ城
    {"d_map00", "d", "d_map00_mini", crossing_layers, true},    // ふたつ丘
    {"j_map00", "j", "j_map00_mini", crossing_layers, true},    // ランタ山路
    {"d2_map00", "d2", "d2_map00_mini", field_layers, true},    // ゾンマー砂漠
    {"d2_map01", "d2", "d2_map01_mini", crossing_layers, true}, // カイツの穴倉
    {"d3_map00", "d3", "d3_map00_mini", field_layers, true},    // まゆの森
    {"t_map00", "t", "t_map00_mini", crossing_layers, true},    // 湾岸倉庫地下
    {"d4_map00", "d4", "d4_map00_mini", crossing_layers, true}, // ケブル雪原
    {"t_map01", "t", "t_map01_mini", field_layers, true},       // ウィント四祖神聖殿
    {"j_map01", "j", "j_map01_mini", crossing_layers, true},    // シングレット本拠点
    {"t_map02", "t", "t_map02_mini", field_layers, true},       // 緊急脱出路
    {"d_map02", "d", "d2_map02_mini", crossing_layers, true},   // テスロ渓谷
    {"d2_map03", "d2", "d2_map03_mini", crossing_layers, true}, // 海の道
    {"j_map02", "j", "j_map02_mini", crossing_layers, true},    // ベノ神道
    {"t_map03", "t", "t_map03_mini", field_layers, true},       // 教団本部地下
    {"d4_map01", "d4", "d4_map01_mini", field_layers, true},    // いにしえの大地
    {"d_map01", "d", "d_map01_mini", crossing_layers, true},    // アイヴの丘
    {"l_map00", "l", "l_map00_mini", crossing_layers, true},    // アヴニールゼロ
    {"j_map03", "j", "j_map03_mini", field_layers, true},       // ゾーンオブディオス
    {"d3_map01", "d3", "d3_map01_mini", field_layers, true},    // メトホロン山
    {"t_map04", "t", "t_map04_mini", field_layers, true},       // ライフィ神殿
    {"l2_map00", "l2", "l2_map00_mini", crossing_layers, true}, // ゾイタナトス
    {"d_map03", "db", "d_map03_mini", field_layers, true},       // ゾイタナトス・スフリ
    {"d2_map02", "d2b", "d2_map04_mini", field_layers, true},    // ゾイタナトス・サマ
    {"d3_map02", "d3b", "d3_map02_mini", field_layers, true},    // ゾイタナトス・オタム
    {"d4_map02", "d4b", "d4_map02_mini", field_layers, true},    // ゾイタナトス・ウィント
    {"d_map04", "db", "d_map04_mini", crossing_layers, true},    // 春のうららかグルス
    {"t_map05", "tb", "t_map05_mini", field_layers, true},       // 夏のタワートゥルス
    {"j_map04", "jb", "j_map04_mini", crossing_layers, true},    // 秋の祭典ルハウト
    {"d4_map03", "d4b", "d4_map03_mini", field_layers, true},    // 冬の寒空ノープス
    {"l2_map01", "l2b", "l2_map01_mini", crossing_layers, true}, // ぎゃふんランド
    {"t_map06", "tc", "t_map06_mini", field_layers, true},       // 忘れられた別荘
    {"w2_map", "w", "", world_layers, true},                    // late in the story
}};

constexpr std::array<std::string_view, sheet_groups> sheet_group_prefixes{"m",  "m2", "m3", "m4", "d", "d2", "d3",
                                                                          "d4", "j",  "s",  "t",  "l", "l2", "w"};

constexpr std::array<signed char, 50> map_png_tbl{0,  1,  1, 1, 2,  3,  3, 4,  4, 1,  2, 10, 10, 10, 10, 10, 10,
                                                  10, 10, 5, 9, 6,  6,  7, 11, 8, 11, 9, 11, 5,  6,  9,  11, 8,
                                                  5,  12, 9, 7, 11, 13, 5, 6,  7, 8,  5, 11, 9,  8,  9,  11};

constexpr std::array<MapFileSwap, 1> mapLoadFileChgTbl{{{0, 3, 235, 50}}};

constexpr std::array<signed char, 50> map_kabuse_start_tbl = [] {
    std::array<signed char, 50> rows{};
    rows.fill(sheet_columns); // behind the sheet's last one: what lies over people has a layer of its own
    return rows;
}();

std::string map_layer_file(int row, MapLayer layer)
{
    const MapFiles files = row_or(map_files, row);
    const int type = static_cast<int>(layer);
    if (!(files.layers >> type & 1)) return {};
    return std::string(files.stem) + std::string(layer_endings[type]);
}

std::string map_sheet_file(int row, MapSheet sheet)
{
    const MapFiles files = row_or(map_files, row);
    const std::string prefix{files.sheets};
    if (prefix.empty()) return {};
    switch (sheet) {
    case MapSheet::attributes: return prefix + "_map_cel_mp";
    case MapSheet::ground: return prefix + "_map_png";
    case MapSheet::overlay: return prefix + "_mapk_png";
    case MapSheet::mini_map: return std::string(files.mini_map);
    case MapSheet::canopy: return files.has_canopy_sheet ? prefix + "_mapk2_png" : "";
    }
    return {};
}

int sheet_group(int row)
{
    const MapFiles files = row_or(map_files, row);
    const std::string_view family = files.stem.substr(0, files.stem.find("_map"));
    for (const std::string_view prefix : {files.sheets, family}) // some maps have sheets of their own
        for (int group = 0; group < sheet_groups; ++group)
            if (sheet_group_prefixes[group] == prefix) return group;
    return -1;
}
