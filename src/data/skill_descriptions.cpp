/*
 * Builds the two description lines of a skill from its row in the skill table, so that the text
 * follows the numbers. skill_setumei is the way in: it takes a skill's own wording if there is
 * one, and otherwise joins a tag with a main line, or returns the special effects as the second
 * line. Those lines are put together from effect sentences, which come from the text tables here,
 * and number() replaces each {placeholder} in them with a figure from the row. The main line and
 * the special line share out the two effect slots between them, so a change to which slot one of
 * them tells must be matched in the other.
 */
#include "core/table.h"
#include "data/descriptions.h"
#include "data/dolls.h"
#include "data/elements.h"
#include "data/skills.h"

#include <algorithm>
#include <bit>
#include <cstdlib>

namespace {

// Skills whose lines are not made from their rows: the passive ones, which only rules elsewhere know, and a few more.
struct OwnLines {
    // The skill's index in the skill table. If rows there move, this number must move with them.
    short skill;
    std::u16string_view first, second;
};
// Placeholders are filled with number() for slot 0, from the skill's row. Skill 4 has value 15, so
// {value/15} gives 1 rank; skill 52 has 10 and 20 in its first two values and shows both. A
// passive skill whose name is not a stat and an amount needs an entry here, because main_line
// would otherwise cut a stat name out of its name.
constexpr OwnLines own_lines[] = {
    {4, u"魔獣がいる戦闘の開始時に、自身のＳＴＲが{value/15}ランクアップ"},
    {8, u"隣接する味方が受ける魔法ダメージが{value}％ダウン"},
    {10, u"自身と隣接する味方が凍傷にならない"},
    {14, u"戦闘開始時、最初のターンが{value/100}ターン早く来る"},
    {16, u"水が弱点の敵に与えるダメージが{value}％アップ"},
    {20, u"通常攻撃を回避する確率が{value}％アップ"},
    {22, u"通常攻撃で与えるダメージが{value}％アップ"},
    {26, u"自身が与える状態異常の効果が{value}ターン長く続く"},
    {28, u"自身が与えるステータスダウンの効果が{value}ターン長く続く"},
    {32, u"戦闘開始時、気絶しても１度だけＨＰ{value}％で起き上がる状態になる"},
    {34, u"{value}％の確率で、受けるダメージを０にする"},
    {38, u"アニマル･魔獣･スピリット族に与えるダメージが{value}％アップ"},
    {40, u"隣接する味方の追撃の確率が{value}％アップ"},
    {44, u"通常攻撃の攻撃回数が{value}回増える"},
    {46, u"敵へのスキルを使った時、{value}％の確率で", u"同じスキルをもう一度使う"},
    {50, u"戦闘開始時、隣接する味方のＤＥＦとＭＮＤが{value/15}ランクアップ"},
    {52, u"自身の受けるダメージが{value}％ダウン", u"さらに状態異常にかかる確率が{value2}％ダウン"},
    {56, u"神獣降臨のスキルを使った後、続けてもう一度行動する"},
    {58, u"神獣降臨で減るディバインゲージが{value}％で済む"},
    {64, u"%P0が隣接している間、自身のターンごとに", u"%P0のいずれかのステータスが{value/15}ランクアップ"},
    {68, u"隣接する味方が状態異常にかかる確率が{value}％ダウン"},
    {69, u"隣接する気絶した味方をＨＰ{power}％で復活させる"},
    {70, u"自身が使うアイテムのＨＰ回復量が{value}％アップ"},
    {74, u"自身のターンごとに、隣接する味方のＨＰが{value}％回復"},
    {76, u"自身のターンごとに、自身のＨＰが{value}％回復"},
    {80, u"敵に先制攻撃する確率が{value}％アップ"},
    {82, u"自身の状態異常とステータスの変化が", u"良いものも悪いものも{value}ターン早く終わる"},
    {86, u"戦闘開始時、自身のＳＰＤが{value/15}ランクアップ", u"さらに５０％の確率で効果が２倍"},
    {88, u"アクトスキップ時に自身のＨＰが{value}％回復"},
    {92, u"味方をかばう構えの間、自身への攻撃のダメージが{value}％ダウン"},
    {94, u"行動を遅らせる効果を受けない"},
    {98, u"戦闘開始時、{value}％の確率でアクトオーブを１つチャージ"},
    {100, u"気絶した時、{value}％の確率でＨＰ２５％で起き上がる"},
    {104, u"魔獣族とアニマル族に与えるダメージが{value}％アップ"},
    {106, u"戦闘開始時、隣接する味方１人につき", u"最初のターンが{value/100}ターン早く来る"},
    {110, u"敵から不意打ちを受けなくなる"},
    {112, u"敵のアクトオーブを破壊した時、{value}％の確率で", u"もう１つ破壊する"},
    {116, u"アクトスキップ時に自身のＳＴＲが{value/15}ランクアップ"},
    {118, u"ＳＴＲが１ランク上がるごとに", u"物理攻撃のダメージが{value}％アップ"},
    {124, u"自身のターンごとに、{value}％の確率で", u"アクトオーブを１つチャージ"},
    {128, u"自身の受ける物理ダメージが{value}％ダウン"},
    {130, u"召喚したキャラの受けるダメージが{value}％ダウン"},
    {134, u"後列の敵に与えるダメージが{value}％アップ"},
    {136, u"隣接する味方が呪いにかからない"},
    {140, u"戦闘中１度だけ、気絶するダメージを受けてもＨＰ１で耐える"},
    {142, u"倒した敵がアイテムを落とす確率が{value}％アップ"},
    {146, u"魔法攻撃で与えるダメージが{value}％アップ"},
    {148, u"自身の前に味方がいる間", u"状態異常を与える確率が{value}％アップ"},
    {152, u"戦闘開始時、{value}％の確率で敵をひるませる"},
    {154, u"打属性の攻撃で与えるダメージが{value}％アップ"},
    {158, u"状態異常の敵に与えるダメージが{value}％アップ"},
    {160, u"アクトスキップ時、{value}％の確率で", u"アクトオーブが２つチャージされる"},
    {164, u"自身のターンごとに、いずれかのステータスが{value/15}ランクアップ", u"さらに５０％の確率で効果が２倍"},
    {166, u"自身のターンごとに、自身のＨＰが{value}％回復"},
    {170, u"味方のＣｏｏｌＴｉｍｅを減らした時、自身も{value}ターン減る"},
    {172, u"自身のターンごとに、{value}％の確率で", u"ステータスダウンをすべて解除する"},
    {176, u"戦闘開始時、敵をそれぞれ{value}％の確率で", u"封印と凍傷にする"},
    {178, u"戦闘開始時、敵をそれぞれ{value}％の確率で", u"猛毒と呪いにする"},
    {184, u"自身のターンごとに、隣接する", u"%P2のＨＰを{value}％回復させる"},
    {188, u"%P2が隣接している間、与えるダメージが{value}％アップ"},
    {190, u"デフォルメプリンセスの最大ＨＰが", u"自身の行動回数ｘ{value}％アップ(最大{value3}％)"},
    {194, u"通常攻撃時、{value}％の確率で敵のアイテムを盗む"},
    {196, u"敵が落とす武器と防具の強化値が大きくなる"},
    {200, u"凍傷の敵から受けるダメージが{value}％ダウン"},
    {202, u"敵を凍傷にする確率が{value}％アップ", u"さらに凍傷が{value2}ターン長く続く"},
    {206, u"後列の敵に与えるダメージが{value}％アップ"},
    {208, u"自身のスキルの硬直が{value}％短くなる"},
    {212, u"敵を倒した時に得るＲＰが{value}増える"},
    {214, u"倒れた敵１体につき、与えるダメージが{value}％アップ"},
    {218, u"敵に先制攻撃する確率が{value}％アップ"},
    {220, u"{value}％の確率で、敵の逃走を防ぐ"},
    {224, u"通常の戦闘で、通常攻撃時に{value}％の確率で敵を気絶させる"},
    {226, u"戦闘が長引くと１度だけ、味方全員のＨＰが{value}％回復", u"さらにＣｏｏｌＴｉｍｅが２ターン減る"},
    {230, u"アクトスキップ時、{value}％の確率で", u"敵のアクトオーブを破壊する"},
    {232, u"前に攻撃した敵をもう一度攻撃する時", u"与えるダメージが{value}％アップ"},
    {236, u"凍傷の敵に与えるダメージが{value}％アップ"},
    {238, u"敵が凍傷への耐性を持たなくなる"},
    {345, u"味方全員のＨＰを全回復し、気絶した味方をＨＰ{power}％で復活",
     u"さらにステータスダウンと、凍傷以外の状態異常を治す"},
};

// What an effect does to its target: "敵１体" + "の" + "行動を０.５ターン遅らせる". Without a link it stands alone.
struct EffectText {
    // The lookup key. The search takes the first match, so a second entry for the same effect
    // would not be reached.
    skill_effect::Kind effect;
    // The particle that joins the target to the text. special_line drops both target and particle,
    // so the text must also read well without them.
    std::u16string_view link, text;
};
// An effect with no entry gives an empty sentence and is passed over: is_magic, for one, is only a
// mark, and more_hits is told by attack(). {own} reads the value of the effect's own slot, while
// {value} reads the first value in either slot: skill 301 has 60 there, which serves its poison
// and its curse alike.
constexpr EffectText effect_texts[] = {
    {skill_effect::poison, u"を", u"{own}％の確率で猛毒にする"},
    {skill_effect::paralysis, u"を", u"{value}％の確率でマヒさせる"},
    {skill_effect::seal, u"を", u"{value}％の確率で封印する"},
    {skill_effect::frostbite, u"を", u"{value}％の確率で凍傷にする"},
    {skill_effect::curse, u"を", u"{value}％の確率で呪う"},
    {skill_effect::revive, u"を", u"ＨＰ{power}％で復活させる"},
    {skill_effect::knock_out, u"を", u"通常の戦闘で、{value}％の確率で気絶させる"},
    {skill_effect::drain, u"", u"与えたダメージの{value2}％を吸収する"},
    {skill_effect::all_up, u"の", u"全ステータスを{power/15}ランクアップ"},
    {skill_effect::regeneration, u"の", u"ＨＰがターンごとに１５％回復するようになる"},
    {skill_effect::cover_allies, u"", u"次の自身のターンまで、隣接する味方をかばう"},
    {skill_effect::strip_ups, u"の", u"ステータスアップを解除する"},
    {skill_effect::strip_ups_quietly, u"の", u"ステータスアップを解除する"},
    {skill_effect::wait_revive, u"が", u"気絶しても１度だけＨＰ{value}％で起き上がるようになる"},
    {skill_effect::steal, u"", u"敵のアイテムを盗む"},
    {skill_effect::delay, u"の", u"ターンを{delay}ターン遅らせる"},
    {skill_effect::all_down, u"の", u"全ステータスを{value/15}ランクダウン"},
    {skill_effect::next_turn_now, u"の", u"ターンがすぐに来る"},
    {skill_effect::some_up, u"の", u"ステータスのうち１～４種を{power/15}ランクアップ"},
    {skill_effect::some_down, u"の", u"ステータスのうち１～４種を{value/15}ランクダウン"},
    {skill_effect::flinch, u"を", u"{own}％の確率でひるませる"},
    {skill_effect::reflect_magic, u"が", u"３ターンの間、魔法攻撃のダメージをはね返す"},
    {skill_effect::recoil, u"", u"自身も最大ＨＰの{value3}％のダメージを受ける"},
    {skill_effect::hits_back_rank, u"", u"後列の敵へのダメージが{value}％アップ"},
    {skill_effect::user_spd_str_up, u"", u"自身のＳＰＤとＳＴＲを{value/15}ランクアップ"},
    {skill_effect::critical, u"", u"クリティカル率が{value}％アップ"},
    {skill_effect::physical_barrier, u"が", u"受ける物理ダメージを１度だけ防ぐ"},
    {skill_effect::cut_cool_time, u"の", u"残りＣｏｏｌＴｉｍｅを{value}ターン減らす"},
    {skill_effect::user_spd_up, u"", u"自身のＳＰＤを{value2/15}ランクアップ"},
    {skill_effect::summon, u"", u"空いているマスに{doll}を呼び出す"},
    {skill_effect::forget_skills, u"が", u"次のターン、２０％の確率でスキルを使えなくなる"},
    {skill_effect::cure_everything, u"の", u"状態異常とステータスダウンをすべて治す"},
    {skill_effect::hits_from_front, u"", u"自身が前列にいると、ダメージが{value}％アップ"},
    {skill_effect::after_many_hits, u"", u"{value3}ヒット以上の時、ダメージが{value}％アップ"},
    {skill_effect::hurry, u"の", u"ターンが{value/100}ターン早く来る"},
    {skill_effect::hits_aimed, u"", u"ねらった敵へのダメージが{value}％アップ"},
    {skill_effect::slays_humans, u"", u"ヒト族へのダメージが{value}％アップ"},
    {skill_effect::slays_spirits, u"", u"スピリット族へのダメージが{value}％アップ"},
    {skill_effect::slays_animals, u"", u"アニマル族へのダメージが{value}％アップ"},
    {skill_effect::slays_beasts, u"", u"魔獣族へのダメージが{value}％アップ"},
    {skill_effect::copy_doll, u"", u"呼び出した{doll}を模写して、２人増やす"},
    {skill_effect::sure_critical, u"の", u"次の攻撃が必ずクリティカルになる"},
    {skill_effect::cure_ailments, u"の", u"状態異常をすべて治す"},
    {skill_effect::orb_break, u"", u"敵のアクトオーブを{value}つ破壊する"},
    {skill_effect::break_both_orbs, u"", u"互いのアクトオーブを{value}つずつ破壊する"},
    {skill_effect::prepare_claws, u"", u"次の自身のターンが終わるまで、スキル｢百獣の爪｣の威力がアップ"},
    {skill_effect::prepared_claws, u"", u"スキル｢獣王のほえ声｣の次のターンは、威力が{prepared}％になる"},
    {skill_effect::ailments_or_downs, u"に", u"状態異常かステータスダウンを１つ与える"},
    {skill_effect::first_turn, u"", u"自身の最初のターンは、ダメージが{value}％アップ"},
    {skill_effect::dodge, u"が", u"敵の攻撃を２５％の確率でかわすようになる"},
    {skill_effect::barrier, u"が", u"受けるダメージを１度だけ防ぐ"},
    {skill_effect::by_level, u"", u"自身のＬＶが高いほど威力がアップ"},
    {skill_effect::doll_turn_now, u"", u"影分身のターンがすぐに来る"},
};

// What those do whom a skill summons, by kind of doll: {trait} is their own number, {hits} and {chance} those of the
// skill that they use.
constexpr std::array<std::u16string_view, 15> doll_texts{
    u"敵の攻撃を{trait}％の確率で引き付ける",
    u"敵縦一列を攻撃し、与えたダメージの分だけ%P0のＨＰを回復する",
    u"敵ななめ５マスを攻撃する",
    u"敵３ｘ２マスを攻撃し、{chance}％の確率でひるませる",
    u"隣接する味方が受けるダメージを{trait}％減らす",
    u"敵１体を続けて{hits}回攻撃する",
    u"隣接する味方が与えるダメージを{trait}％増やす",
    u"攻撃を当てるたびに、隣接する味方のＨＰを２５％回復する",
    u"%P2が受けるダメージを代わりに受ける",
    u"敵中央十字５マスを攻撃し、{chance}％の確率で凍傷にする",
    u"倒れると、味方のアクトオーブが１つ増え、敵のオーブが１つ減る",
    u"いる間、味方全員のスキルの硬直が５０％短くなる",
    u"攻撃を当てるたびに、隣接する味方のＣｏｏｌＴｉｍｅを１ターン減らす",
    u"隣接する味方が必ず追撃し、追撃で攻撃する回数も１回増える",
    u"自身の１.５倍の能力で、敵を攻撃する",
};

// By skill_range, after "敵" or "味方". Ranks stand upright on the screen, lanes lie.
constexpr std::array<std::u16string_view, 33> areas{u"１体",
                                                    u"自身",
                                                    u"自身",
                                                    u"前列",
                                                    u"前列と中列",
                                                    u"後列",
                                                    u"横一列",
                                                    u"正面の横一列",
                                                    u"上下の横二列",
                                                    u"四すみ",
                                                    u"３ｘ２マス",
                                                    u"",
                                                    u"縦一列",
                                                    u"前列と後列",
                                                    u"２ｘ３マス",
                                                    u"十字５マス",
                                                    u"中央十字５マス",
                                                    u"縦横一列",
                                                    u"十字５マス",
                                                    u"隣接する味方",
                                                    u"ななめ５マス",
                                                    u"中央ななめ５マス",
                                                    u"Ｈ字７マス",
                                                    u"中央Ｈ字７マス",
                                                    u"",
                                                    u"１ｘ２マス",
                                                    u"２ｘ１マス",
                                                    u"２ｘ２マス",
                                                    u"全員",
                                                    u"味方全員",
                                                    u"前列全員",
                                                    u"中央６マス",
                                                    u"１体"};

// Rests on the order of the type enumerators: the damage types must come first and end at
// last_damage.
bool is_damage(const Skill& skill) { return skill.type <= skill_type::last_damage; }

// Names whom the skill reaches, seen from the player's side: heal and support skills go to allies,
// the other types to enemies.
std::u16string target(const Skill& skill)
{
    using namespace skill_range;
    // The areas for the user, the master and the neighbours are complete phrases already. A prefix
    // would give "味方自身", so they return before it is added.
    const std::u16string_view area = row_or(areas, skill.range);
    if (skill.range == master || skill.range == user || skill.range == neighbours) return std::u16string(area);
    const bool friendly = skill.type == skill_type::heal || skill.type == skill_type::support;
    if (friendly && skill.range == one) return u"味方１人";
    return std::u16string(friendly ? u"味方" : u"敵").append(area);
}

// Turns a placeholder such as "value/15" into full-width digits: the part before the slash picks
// the column, the part after it the unit. A column name that is not known here reads the first
// value.
std::u16string number(const Skill& skill, int slot, std::u16string_view name)
{
    // Without a slash the whole name is the column. The test for npos is needed, since npos + 1
    // wraps round to 0 and would make the whole name the unit as well.
    const std::size_t slash = name.find(u'/');
    const std::u16string_view column = name.substr(0, slash), unit = slash == name.npos ? u"" : name.substr(slash + 1);
    // The delay is told in hundredths of a turn. Skill 47 has 99 as its third value and gives 25,
    // a quarter turn; skill 95 has 0 and gives 50, half a turn.
    if (column == u"delay") return full_width_hundredths(skill.value3 == 99 ? 25 : 50);
    if (column == u"doll") return std::u16string(row_or(hitogataNameTbl, skill.value));
    // The raised power is the sum of both columns: skill 103 has power 16 and value 30, which
    // makes 46.
    if (column == u"prepared") return full_width(skill.power + skill.value);
    // Some reductions are stored as negative numbers, while the text already says which way they
    // go, so the sign is dropped. Skill 348 has -30 and reads as 2 ranks down. "own" means the
    // second value for the second effect and falls through to the first value for the first.
    const int value = std::abs(column == u"power"                                  ? skill.power
                               : column == u"value2" || (column == u"own" && slot) ? skill.value2
                               : column == u"value3"                               ? skill.value3
                                                                                   : skill.value);
    // One rank of a stat is 15 in the table, so 30 becomes 2, and a remainder would be cut off.
    // The unit 100 marks hundredths: 25 is a quarter turn.
    return unit == u"100" ? full_width_hundredths(value) : full_width(unit == u"15" ? value / 15 : value);
}

// One effect in words. An empty text means there is nothing to tell; an empty link means the text
// needs no target before it.
struct Sentence {
    // A view is enough here, since the links come from string literals, which outlive the
    // sentence.
    std::u16string_view link;
    std::u16string text;
};

// Needs the eight stat effects to be numbered in one run, from spd_up to mnd_down, with the ups
// before the downs.
bool moves_stat(skill_effect::Kind effect)
{
    return effect >= skill_effect::spd_up && effect <= skill_effect::mnd_down;
}

// Words a rise or fall of stats. For skills without damage the first slot speaks for both effects,
// and effect_sentence then keeps the second one silent.
Sentence stat_sentence(const Skill& skill, int slot)
{
    constexpr std::u16string_view stats[] = {u"ＳＰＤ", u"ＳＴＲ", u"ＤＥＦ", u"ＭＮＤ"};
    // The remainder picks the stat, so spd_up must be a multiple of four, and ups and downs must
    // both run in the order ＳＰＤ, ＳＴＲ, ＤＥＦ, ＭＮＤ.
    const auto stat = [&](skill_effect::Kind effect) { return stats[static_cast<int>(effect) % 4]; };
    const skill_effect::Kind effect = slot ? skill.effect2 : skill.effect;
    std::u16string text(stat(effect));
    // Skill 84 raises ＳＴＲ and ＭＮＤ and reads "ＳＴＲとＭＮＤを１ランクアップ". One amount is given for both, taken
    // from the first slot.
    if (slot == 0 && !is_damage(skill) && moves_stat(skill.effect2)) text.append(u"と").append(stat(skill.effect2));
    // Rises take their size from power: skill 21 has 30, so 2 ranks. In a damage skill power is
    // the strength of the attack, and such rows use effects like user_spd_up instead, whose size
    // is in the values.
    if (effect <= skill_effect::mnd_up)
        return {u"の", text + u"を" + number(skill, slot, u"power/15") + u"ランクアップ"};
    // Falls of ＤＥＦ and ＭＮＤ read the value of their own slot, those of ＳＰＤ and ＳＴＲ read the first
    // value in either slot. Skill 235 paralyses with 60 and lowers ＤＥＦ by its second value, 30,
    // thus 2 ranks.
    const bool own = effect == skill_effect::def_down || effect == skill_effect::mnd_down;
    return {u"の", text + u"を" + number(skill, slot, own ? u"own/15" : u"value/15") + u"ランクダウン"};
}

// Gives the sentence for the effect in slot 0 or 1, or an empty one if there is nothing to say
// about it.
Sentence effect_sentence(const Skill& skill, int slot)
{
    const skill_effect::Kind effect = slot ? skill.effect2 : skill.effect;
    if (moves_stat(effect)) {
        // The sentence for slot 0 has already named this stat, so telling it again would double
        // it. Damage skills do not join their stats and are left out of the test.
        const bool told_already = slot == 1 && !is_damage(skill) && moves_stat(skill.effect);
        return told_already ? Sentence{} : stat_sentence(skill, slot);
    }
    const auto* known = std::find_if(std::begin(effect_texts), std::end(effect_texts),
                                     [&](const EffectText& text) { return text.effect == effect; });
    // Reached by "none" and by effects that only steer the battle, which have no words of their
    // own.
    if (known == std::end(effect_texts)) return {};
    return {known->link, fill_numbers(known->text, [&](auto name) { return number(skill, slot, name); })};
}

// Words a damage skill: whom it hits, how hard, and how often. Skill 30 becomes
// "敵の誰かに魔力４５％の攻撃を３～７回".
std::u16string attack(const Skill& skill)
{
    // Random hits pick their victims one by one, so the range is not named.
    const bool random = skill.type == skill_type::magic_random || skill.type == skill_type::physical_random;
    std::u16string text = random ? u"敵の誰かに" : target(skill) + u"に";
    // Needs the magic types to be numbered before the physical ones, with magic_random as the last
    // of them.
    const bool magic = skill.type <= skill_type::magic_random;
    text += (magic ? u"魔力" : u"威力") + full_width(skill.power) + u"％の攻撃";
    if (skill.hits == 1) return text;
    text += u"を" + full_width(skill.hits);
    // With more_hits the third value is what may come on top of the fixed hits: skill 30 has 3
    // hits and 4 more, so 3 to 7.
    if (skill.has(skill_effect::more_hits)) text += u"～" + full_width(skill.hits + skill.value3);
    return text + u"回";
}

// Makes the bracketed label before the first line, with the command the skill belongs to and its
// element.
std::u16string tag(int skill)
{
    const Skill& data = skill_data(skill);
    if (data.type == skill_type::passive) return u"[パッシブ]";
    // The element is a bit, and bit_width turns it into a row number: 0 gives 0, 1 gives 1, 2
    // gives 2, 4 gives 3. If several bits were set, the highest would win.
    const int element = std::bit_width(static_cast<unsigned>(data.element));
    // The type column alone does not settle this. A plain heal such as skill 62 counts as
    // physical, so the label asks the same function that sorts skills by command.
    std::u16string text = BtlSkillModeGet(skill) == magic_skill_command ? u"[魔法･" : u"[物理･";
    text += data.effect == skill_effect::summon ? u"召喚" : row_or(zokuNameTbl, element);
    return text + u"]";
}

// Makes the first line for skills without wording of their own. Damage and heal skills tell only
// their strength here and leave both effects to special_line; the rest tell their first effect.
std::u16string main_line(const Skill& skill)
{
    // Other passive skills have entries in own_lines and do not get this far. The stat is what
    // stands before "＋" in the name, so renaming such a skill changes its description too.
    if (skill.type == skill_type::passive) // of a sublimation, named for its stat: "ＳＴＲ＋１０"
        return std::u16string(u"自身の").append(skill.name.substr(0, skill.name.find(u'＋'))) + u"が増加";
    if (is_damage(skill)) return attack(skill);
    if (skill.type == skill_type::heal) return target(skill) + u"のＨＰを癒力" + full_width(skill.power) + u"％で回復";
    const Sentence effect = effect_sentence(skill, 0);
    // Effects without a link, such as a summon or an effect on the user, name whom they concern in
    // their own text.
    if (effect.link.empty()) return effect.text;
    const std::u16string_view fallen = skill.effect == skill_effect::revive ? u"気絶した" : u"";
    // For skill 51 this gives "気絶した味方１人をＨＰ３０％で復活させる".
    return std::u16string(fallen).append(target(skill)).append(effect.link) + effect.text;
}

// Describes a summoned doll by its kind, which is the first value of the summoning skill.
std::u16string doll_line(int kind)
{
    // The doll's skill number is used in two ways: as a row of the skill table for {hits} and
    // {chance}, and as a plain number for {trait}. Which one applies depends on the text of that
    // kind, so a text with {trait} must belong to a doll whose number is not meant as a skill.
    const int own = row_or(hitogataStatusTbl, kind).skill;
    const Skill& used = skill_data(own);
    return fill_numbers(row_or(doll_texts, kind), [&](std::u16string_view name) {
        return full_width(name == u"trait" ? own : name == u"hits" ? used.hits : used.value);
    });
}

// Makes the second line: what a summoned doll does, or the effects the first line has not told. It
// is empty if none are left.
std::u16string special_line(const Skill& skill)
{
    if (skill.effect == skill_effect::summon) return doll_line(skill.value);
    std::u16string text;
    // For support and hindrance skills main_line has told slot 0, so only slot 1 remains. Damage
    // and heal skills start from slot 0.
    const bool first_is_told = !is_damage(skill) && skill.type != skill_type::heal;
    for (int slot = first_is_told ? 1 : 0; slot < 2; ++slot) {
        const std::u16string more = effect_sentence(skill, slot).text;
        // Skill 5 has two effects and one value, 50, and reads
        // "特殊効果:魔獣族へのダメージが５０％アップ、クリティカル率が５０％アップ". The heading is tied to the first text found, so
        // a silent first slot leaves no stray comma.
        if (!more.empty()) text += (text.empty() ? u"特殊効果:" : u"、") + more;
    }
    return text;
}

}

std::u16string skill_setumei(long long skill, int line)
{
    // Must come before the cast below: the number arrives as a long long, and narrowing it first
    // could turn a far too large one into a valid skill.
    if (skill < 0 || skill >= described_skills || line < 0 || line > 1) return {};
    const int id = static_cast<int>(skill);
    const Skill& data = skill_data(id);
    const auto* own = std::find_if(std::begin(own_lines), std::end(own_lines),
                                   [&](const OwnLines& lines) { return lines.skill == id; });
    const bool is_own = own != std::end(own_lines);
    // Own lines are not tied to an effect, so they are filled as slot 0. They should name value or
    // value2 outright, as "own" would mean the first value.
    const auto fill = [&](std::u16string_view text) {
        return fill_numbers(text, [&](std::u16string_view name) { return number(data, 0, name); });
    };
    if (line == 0) return tag(id) + (is_own ? fill(own->first) : main_line(data));
    // Own wording replaces both lines together. If it has no second one, the line stays empty and
    // the effects in the row are not listed after all.
    return is_own ? fill(own->second) : special_line(data);
}
