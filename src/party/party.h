// What others may ask of the party and what it carries. Characters are the heroes and one more member, 4; slots are
// places of the formation.
#pragma once

#include "state/game.h"

#include <array>
#include <span>
#include <string>

namespace skill_effect {
enum class Kind : short;
}
namespace worn {
enum Effect : short;
}

enum Hero { arlo, bongo, liora, brenna };

constexpr int full_skill_gauge = 900;
constexpr int take_off = 9999; // in place of a piece to wear

// Who is in the party.

int player_num_get(const Rules& game);                               // members of the party
int party_member(const Rules& game, int place);                      // the member at this place, -1 none
int tairetu_num_get(const Rules& game);                              // members in the formation
int leader_num_get(const Rules& game);                               // ... in its first four slots, who fight
int tairetu_idx_get(const Rules& game, int character);               // slot 0 to 5, or -1
int hen_tairetu_idx_get(const Rules& game, int character, int none); // slot 0 to 3
int hen_narabi_idx_get(const Rules& game, int character, int none);  // place 0 to 3 in the party
int hen_tairetu_Xth_chr_get(const Rules& game, int nth);             // the nth slot of 0 to 3 that is taken, or -1
int getPositionChr(const Rules& game, int cell);                     // who stands on a cell of the battle grid, or -1
std::u16string get_chr_name(const Rules& game, int character);
void hen_player_reset(Rules& game);         // the party follows the formation
void narabiErrChk(Rules& game);             // members stand on the battle grid
void tairetu_tandoku_chk(Rules& game);      // one alone stands in slot 0
void set_party_work(Rules& game, int look); // whom events show as the party

// What they can do. Stats: 0 maximum HP, 1 maximum MP, 2 STR, 3 VIT, 4 INT, 5 SPD.

namespace para { // what chr_para_get answers
enum Mode : int { attack, defence, str, vit, intelligence, spd, hp, mp, max_hp, max_mp };
}
int chr_para_get(const Rules& game, int character, int mode);
int get_stat(const Rules& game, int character, int stat, int mode); // 0 all, 2 without equipment, else by level
int lv_base_data_get(int stat, int character, int level);
void stat_add_set(Rules& game, int character, int stat, int value, int mode); // lasting gain: 0 is, 1 grows by
void all_stat_add(Rules& game, int character, int hp_mode);                   // what equipment adds; 0 heals, too
int get_equ_wep_atk(const Rules& game, int character, int mode, int hand);    // 0 all, 1 table, 2 piece, 3 both
int get_equ_amr_def(const Rules& game, int character, int mode, int part);    // part 0 body, 1 head, -1 both
// The value of an effect that is worn; slot -1: by all. While a battle is set up mode 3 asks for members, too.
int soubi_kouka_chk(Rules& game, int slot, worn::Effect effect, int mode = 0);
int PassiveParamGet2(const Rules& game, int slot, int skill, int also_out_of_battle);

// Maximum HP, attack, defence, STR, VIT, INT, SPD, as comparisons show them.
using ShownStats = std::array<int, 7>;
ShownStats shown_stats(const Rules& game, int character);
ShownStats stats_if_worn(const Rules& game, int character, int slot, int piece); // as item_soubi_sub's `item_no`

// How they grow.

int GetNextExp(int level);
int exp_dat_set(Rules& game, int slot, int exp); // levels won; ResultLvUp applies them one by one
void ResultLvUp(Rules& game, int slot);
void lvup_dat_set(Rules& game, int character, int mode);          // stats of the level; 1 it rose, 2 it was set
int rp_dat_set(Rules& game, int slot, int role_slot, int points); // role levels won
int ChrLvAverageGet(const Rules& game);

// Roles and skills.

bool IsRoleUnLock(const Rules& game, int role);
void RoleUnLock(Rules& game, int role);
void UnlockRoleDataSet(Rules& game, int role); // for the notice of events
int RoleLvGet(const Rules& game, int role);
int RoleExpGet(const Rules& game, int role);
int RoleNextExpGet(const Rules& game, int role);
int RoleMaxLvGet(const Rules& game, int role);
int GetShoukaCount(const Rules& game, int role);
int RoleClassGet(int role);
int RoleNoInClassGet(int role);
bool IsSkillMaster(const Rules& game, int character, int skill);
void SetCharaSkill(Rules& game, int character, int skill, bool mastered);
void magic_master_chk(Rules& game, int who, int role, int mode); // learns; who: 0 a slot, 1 a character
void UseSkillTypeSet(Rules& game, int character);
void UseSkillTypeSetAll(Rules& game, int character);
int ChrShoukaSkillValueGet(const Rules& game, int character);
bool IsSinjyuuUnLock(const Rules& game);
void RoleSkillListSet(Rules& game, int character, int tab);
int SkillRoleGet(int skill);
int GetShoukaSkill(int role, int nth); // the skill of its nth sublimation, or -1
bool IsRoleItemUse(const Rules& game, int row);
int HaveSkillListFlgChk(const Rules& game, skill_effect::Kind effect);
int skillTargetGet(int skill);
bool IsSupportTypeSkill(int skill);
int GetSkillMP(Rules& game, int character, int skill);
int get_skill_icon(const Rules& game, int skill);
int SkillTuikaJakutenZokuGet(int skill);
int SkillJakutenSyuzokuGet(int skill);

// Things. An item's number alone says whether it is counted or a piece of its own.

int item_get(const Rules& game, int item, int key_item); // key_item 1: numbered among the key items
void item_set(Rules& game, int item, int count, int key_item);
void item_add(Rules& game, int item, int add, int key_item);
int get_have_item_num(const Rules& game, int item, int without_worn);
// `item_chk_cnt` of an item, and 1 next time: 0 takes away, 1 gives, 2 asks whether so many are held, 3 whether some
// are and (in `flag.item_state`) whether so many more fit. Pieces are never taken away here.
bool item_chk(Rules& game, int item, int flg);
void AddItem(Rules& game, int item, int amount);
int get_item_group(int item); // 0 to use, 1 weapons, 2 armour and rings, 5 key items
int get_item_icon(int item);
std::array<std::u16string, 2> GetItemDescription(const Rules& game, int item);
int GetItemATK(int item);
int GetItemDEF(int item);

void have_item_list_init(Rules& game); // the log of what was found
bool have_item_list_chk(const Rules& game, int item);
void have_item_list_add(Rules& game, int item);
void have_item_list_reset(Rules& game);                   // forgets what is no longer held
int have_item_list_idx_get(const Rules& game, int value); // in the list on screen
void item_list_make_sub(Rules& game, int group);
void item_reset(Rules& game, int rows, int columns, int mode);
void drop_item_use_time_save(Rules& game);
bool drop_item_use_time_chk(Rules& game);
bool drop_item_use_time_chk(Rules& game, int seconds);

// Weapons and armour. Each piece has a record, numbered from 1, and a list index: 0-149 held, from 150 in the shops,
// 180 + character a worn weapon, 210 + character worn body armour, 215 + character worn head armour.

// Fields of a record.
namespace piece_field {
enum : int { experience, plus, slot_level, slot_kind = 14, evolution = 20, favourite };
}
inline constexpr std::array<short, 1> plain_piece{0};

void wep_work_init(Rules& game);
void amr_work_init(Rules& game);
int get_wep_param(const Rules& game, int record, int field);
int get_amr_param(const Rules& game, int record, int field);
void set_wep_param(Rules& game, int record, int field, int value);
void set_amr_param(Rules& game, int record, int field, int value);
// The list index of the new piece; -1, and nothing changed, when the bag is full. `para`: plus value, then kind and
// level of up to six slots, then the evolution level. Mode 1 lists a piece that has its record already.
int add_have_wep_item(Rules& game, int item, int mode, std::span<const short> para = plain_piece);
int add_have_amr_item(Rules& game, int item, int mode, std::span<const short> para = plain_piece);
void del_have_wep_item(Rules& game, int list_idx, int mode); // 0 for good, 1 from the list alone
void del_have_amr_item(Rules& game, int list_idx, int mode);
void del_have_wep_item_list(Rules& game, int list_idx, int mode); // 0 leaves a gap, 1 closes all gaps
void del_have_amr_item_list(Rules& game, int list_idx, int mode);
void wep_work_err_chk(Rules& game); // frees records that nobody holds
void amr_work_err_chk(Rules& game);
int get_have_wep_num(const Rules& game); // held and worn
int get_have_amr_num(const Rules& game);
int get_now_wep_have_max(const Rules& game);
int get_now_amr_have_max(const Rules& game);
int get_wep_atk(const Rules& game, int item, int record, int mode, int more);
int get_have_wep_atk(const Rules& game, int list_idx, int mode);
int get_have_amr_def(const Rules& game, int list_idx, int mode);
int get_soubi_slot_rank(int kind, int level);
int GetWeaponItemID(const Rules& game, int list_idx);
int GetArmorItemID(const Rules& game, int list_idx);
int GetWeaponParamIdx(const Rules& game, int list_idx);
int GetArmorParamIdx(const Rules& game, int list_idx);
std::u16string GetWeaponName(const Rules& game, int list_idx);
std::u16string GetArmorName(const Rules& game, int list_idx);
std::u16string get_wep_name_code(int item, int plus, int slots, int mode); // for messages, with codes of colour
std::u16string get_amr_name_code(int item, int plus, int slots, int mode);
std::u16string get_have_wep_name_code(const Rules& game, int list_idx, int mode);
std::u16string get_have_amr_name_code(const Rules& game, int list_idx, int mode);
void wep_name_draw(gameSystem& game, int list_idx, int x, int y, int col_mode, int mode);
void amr_name_draw(gameSystem& game, int list_idx, int x, int y, int col_mode, int mode);

// Pieces that enemies drop and shops stock. set_mode 0 gives it to the party; -1 - place puts it on sale there.
int BtlWeaponGet(Rules& game, int item, int level, int rare, int killer, int set_mode, int better);
int BtlArmorGet(Rules& game, int item, int level, int rare, int killer, int set_mode, int better);
void shop_random_wep_reset(Rules& game);
void shop_random_amr_reset(Rules& game);
int ShopRankGet(const Rules& game);

// What they wear. Slots: 0 weapon, 1 body, 2 head, 3 and 4 rings, 5 a spare weapon.

// Wears `item_no` (record << 16 | item, or take_off), which the party holds. With `given` from 0 on, that item instead,
// which comes from nowhere; with bit 12 it is a piece with a record. hp_mode 0 heals. list_mode 0 puts what was worn
// into the bag, 2 throws it away. False, and nothing changed, when it cannot be.
bool item_soubi_sub(Rules& game, int slot, int item_no, int character, int given, int hp_mode, int list_mode);
void saikyou_soubi_set(Rules& game, int character);        // the best of what is held
int chr_soubi_chk(const Rules& game, int place, int item); // how many of it the member at this place wears
int all_chr_soubi_chk(const Rules& game, int item);
void chr_soubi_keep(Rules& game);  // copies what is worn ...
void ijyou_soubi_chk(Rules& game); // ... and puts back what cannot be worn

void soubi_list_set(Rules& game, int character, int slot); // what fits, take_off first
void wep_list_set(Rules& game);                            // what can be marked as a favourite
void amr_list_set(Rules& game, int head);
void wep_sort_list(const Rules& game, std::span<short> list);
void amr_sort_list(const Rules& game, std::span<short> list);

// Gold, and premium stones, which all games share.

void hen_gold_add(Rules& game, int gold);
int guild_coin_get(const Rules& game);
void guild_coin_add(Rules& game, int coins);
void kakin_dat_init(gameSystem& game);
void kakin_dat_read(gameSystem& game);
int kakin_dat_get(const Rules& game);
void kakin_dat_set(gameSystem& game, int value, bool save);
void kakin_dat_write(gameSystem& game);
void kakin_dat_add(gameSystem& game, int amount, bool save);
void kakin_point_add(gameSystem& game, int amount);
