// Where things lie in the saved stores. These places are the save format: a name may change, its place may not.
#pragma once

#include <array>
#include <bit>
#include <cstddef>

// Elements `first` to `first + length - 1`. Reads as its first index; [i] is the i-th one.
struct Span {
    int first = 0, length = 1;
    constexpr operator int() const { return first; }
    constexpr int operator[](int i) const { return first + i; }
};

// `scr_hensu`: 9,000 words of the running game.
struct HensuWords {
    Span story{1, 5};
    Span chapter{101};
    Span clear_start{102, 4}; // where a cleared game goes on: field, x, y, facing
    Span guests{106, 3};      // looks of people who walk with the party; 0 nobody
    Span map_flags{211, 38};  // what a map's lists ask of flags that they cannot name
    Span bloom{8};
    Span event_go{251}, event{254}; // a started event's progress and kind
    Span event_character{262};      // who started it; 200 nobody
    Span event_other{261};          // a second figure of the event
    // What the scripts of a map tell the game: where their lists lie.
    Span creation_list{252}, event_list{266}, message_base{467};
    Span event_search{253};                  // where the list goes on
    Span event_due{436}, event_message{439}; // of a map, and its message; 9999 none
    Span box_message{440};                   // what more a treasure message tells
    Span random_value{263}, random_most{459}, dice{450}, dice_range{419};
    Span event_look{5821}; // whom events show as the party
    Span charts_seen{18, 2};
    Span trust{20, 4};
    Span side_quest{60, 25};
    Span new_chapter{371};
    Span place_name_below{407};
    Span guild_coins{416, 2};
    Span music_request{271}; // of an event, for the field: -1 none, 99 silence
    Span place_name{421}, place_name_last{1275};
    Span exit_request{257}; // how a script leaves the field
    Span place_left{1248}, point_entered{429};
    Span party_order{430, 6}; // characters, -1 empty
    Span facility{437};       // how a facility opened from a message ended
    Span play_time{441, 4};   // milliseconds, lowest word first
    Span play_hours{445}, play_seconds{446};
    Span field{460}, place{461};
    Span player_x{455}, player_y{456}, player_facing{1271};
    Span quest_shown{975};
    Span place_seen{5400, 64}; // by place: its name has been shown with all its glitter
    Span floor_mark{1243, 3};  // picture, x, y
    Span gold{469, 2};
    Span points_seen{473, 4};
    Span battle_id{478}, encounter_id{479};
    Span arena_cup{269}, arena_rank{270};
    Span divine_gauge{554}; // per cent
    Span box_opened{480, 74};
    // Steps x 8 until encounters begin anew, until the next one, and before they count at all; steps without any.
    Span encounter_window{1253}, encounter_point{1268}, encounter_grace{471}, avoid_steps{1255};
    Span halved_skips{1269};                    // with the halved rate: the next encounter counts
    Span effect_steps{1257}, notice_kind{1256}; // of item 54; 0 an item's effect, 1 a quest, 2 a daily quest

    // The player on the field.
    Span party_status{4728}, controlled{4729}; // PartyStatus; which of the two leaders
    Span field_hp{4579, 2};                    // of members 0 and 1
    Span kept_x{4575, 2}, kept_y{4577, 2};     // where each leader was left
    Span leader_map{4591, 2}, leader_x{4593, 2}, leader_y{4595, 2};
    Span player_made_x{457}, player_made_y{458};
    Span arrival_x{1272}, arrival_y{1273}, arrival_facing{477}; // where the script has the player who came by a warp
    Span floor_mark_saved{1227, 3};                             // part, column, row of the floor that hurt last
    Span of_the_visit{40, 20};                                  // 0 whenever a map is entered afresh
    // Figures that keep place and look while the player stays: how many, then each one's.
    Span lasting_count{4597}, lasting_x{4601, 20}, lasting_y{4621, 20}, lasting_figure{4641, 20},
        lasting_image{4661, 20};
    // From the second figure on they lie over `hurries`, `leader_facing` and `leader_timers`: no map has a second one.
    Span lasting_facing{4681, 20};
    Span floor_places{8740, 60}; // of floors that go to and fro: x, y and facing + 1 of each
    Span leader_fixed{466};
    Span crossing_height{5997}; // on which the player is below a bridge; 0 it is not
    Span leader_facing{4684};   // of both, a byte each
    Span hurries{4682};         // above 0: slides twice as fast
    Span pushed_look{264};      // what kind of stone was pushed onto something
    Span world_x{412}, world_y{413}, ship_x{414}, ship_y{415}, airship_x{405}, airship_y{406};
    Span moving_facing{404};
    Span ailments{1201, 8};
    Span leader_timers{4685, 18};                      // nine pairs, one for each of the two at the front
    Span quest_told{144, 20}, late_quest_told{174, 3}; // that a side quest can be reported
    Span saving_forbidden{422}, travel_forbidden{418};
    Span screen_open{258}, save_point_request{5859}, no_floor_damage{465};
    Span views{451}, view_follows{452, 2};
    Span facility_kind{438};
    Span tint{423, 2}, tint_before{26, 2}; // what a script lays over the field, 0xRRGGBB

    // The party: a word a character.
    Span hp_low{555, 8}, hp_high{1276, 8}, sp{571, 8};
    std::array<Span, 3> max_hp_low{{{563, 8}, {707, 8}, {934, 8}}}; // from level, lasting gains, equipment
    std::array<Span, 3> max_hp_high{{{1284, 8}, {1292, 8}, {1300, 8}}};
    std::array<Span, 3> max_sp{{{579, 8}, {715, 8}, {942, 8}}};
    std::array<Span, 6> worn{{{675, 8}, {683, 8}, {643, 8}, {691, 8}, {627, 8}, {993, 8}}}; // -1 nothing
    Span worn_third{755, 8};
    // STR, VIT, INT, SPD: from level, lasting gains, equipment.
    std::array<std::array<Span, 3>, 4> stats{{{{{635, 8}, {723, 8}, {1097, 8}}},
                                              {{{651, 8}, {731, 8}, {1105, 8}}},
                                              {{{659, 8}, {747, 8}, {1121, 8}}},
                                              {{{667, 8}, {739, 8}, {1113, 8}}}}};
    Span attack_bonus{1129, 8}, defence_bonus{1137, 8}; // from equipment
    Span grid_row{699, 5}, grid_column{1222, 5};
    Span skills{763, 108}; // 27 words of learned skills a hero
    Span level{950, 8}, exp{958, 16};
    Span skill_gauge{985, 8};
    Span start_values{1025, 16}, element_level{1057, 8};
    Span formation{1211, 8};
    Span leader_look{1219};
    Span role_slot{5026, 12};
    Span role_level_max{4774, 40};
    Span roles_unlocked{1392, 3}, role_level{5038, 40}, role_exp{5078, 80};
    Span event_leader{5822}, event_others{5823, 5}, event_looks{5828, 6}; // whom events show as the party

    // Weapons and armour: a record for each piece, lists of those in the bag and in the shops.
    std::array<Span, 3> worn_record{{{1855, 5}, {6000, 5}, {6005, 5}}}; // 0 none
    Span weapons_held{1865, 150}, weapons_in_shops{2015, 30}, weapon_records{2045, 2160};
    Span armour_held{6010, 150}, armour_in_shops{6160, 60}, armour_records{6220, 2520};
    Span weapons_sold_out{4755, 10}, armour_sold_out{5301, 10};

    Span items_logged{1498}, item_log{1499, 356};
    Span item_handled{449};   // category and place of the item last given or taken
    Span drop_boost{4751, 4}; // since when: hours, minutes, seconds; 1 while it may last
    Span gold_spent{1166, 2}, coins_spent{1168, 2};
    Span difficulty_won{5323}; // of the last battle won
    Span shop_sell_kind{448}, shop_open_mode{462}, shop_buy_kind{464};
    // What learning some roles sets off in the story.
    Span role_2_story{189}, role_4_story{192};

    Span mission_reward{5334, 5}, daily_accepted{4816, 3};
    Span encounter_rate{1396, 40}, encounter_gauge{1436, 40};
    Span wipe_colour{1251}; // of screen wipes, when a script asks for number 9

    // Messages.
    Span answer{255}; // the line chosen last
    Span common_messages{5800};
    Span message_number{454}; // that the text went on with, 9999 none
    Span quest_offered{249}, shopkeeper{250};
    Span kept_leader{1220}, kept_columns{1316, 6}, lead{1161}, kept_lead{1233}; // of a party that comes back
    Span encounter_lock{1249, 2};                                               // of places and of treasure hunts
    Span saved_place{426, 3};                                                   // x, y and facing, for a way back
    Span best_damage{1264, 3}, longest_combo{1173};                             // play records of battles
    Span lured_battle{1238};                                                    // the first of a chain
    Span battles_won{5324}, beast_set{5322};
    Span last_skill{977, 8}, last_item{4814}; // chosen in battle: by character
    Span total_damage{1240, 3};               // of a battle, for texts
    Span balloon_of_event{272, 29};           // by the event of a figure - 1
};
inline constexpr HensuWords word;

// `scr_flg`: 7,000 bytes of the running game.
struct FlgBytes {
    Span item_done{1}; // whether the item just asked for was given, taken or held
    Span box_kind{3};  // what a treasure box held; 99 before: only ask
    Span bit_sets{6, 4};
    Span events_done{230, 170};
    Span script_busy{35};
    Span view_stays{13}, view_leaves_map{63}, view_eases{167};
    Span map_still{139}, hero_is_faint{79};
    Span map_entry{6800, 64}; // how each map is entered for the first time
    Span fades_in{60}, warp_wipe{53}, warp_reloads{1448};
    Span parked_ship{54}, parked_airship{58}, parked_airship2{65}, airship_takes_off{62};
    Span facing_ship{39}, facing_airship{40}, facing_airship2{31};
    Span item_state{2}; // of the item last handled: 0 none held, 1 some, 2 no more fit
    Span shop_open{26};
    Span ride{37};                             // 0 on foot, 1 and 4 ships, 2 and 3 the airship
    Span no_encounters{93}, steps_outside{28}; // outside of all encounter areas, up to 16
    Span event_runs{36}, followers{74}, map_tint{56}, no_saving{15}, no_top_menu{219}, no_change{1652};
    Span world_map_open{138};
    Span crossings_shown{1661}; // whoever is below them
    Span eased_moves{168}, ship_anchored{82};
    Span banner_wait{71}, no_banner{169}; // steps until the place's name may show; the next one does not
    Span banner_shows{6990};              // scenes wait for it
    Span plates_lit{6991};                // by place of the plates
    Span player_number{10}, snaps_to_steps{17}, slides{16};
    Span tint_strength{64};
    Span same_music{75};     // every field plays the same
    Span loading_cover{101}; // 2 white, otherwise black, with the loading picture when 0
    Span difficulty{140};
    Span damage_reached{223, 4}, share_offer{227};
    Span reviewed{185};
    // How many of each item are held: low and high bytes.
    Span event_item_low{600, 96}, event_item_high{2000, 96};
    Span item_low{720, 438}, item_high{2120, 438};
    Span screen_covered{59};                                         // 1 black, 3 white, 0 open
    Span side_screen{177};                                           // 1 while one is open over the field
    Span no_skipping{137}, skipping{136};                            // of a scene; 2 while it runs unseen
    Span kept_order{41, 6}, kept_formation{19, 6}, kept_rows{47, 6}; // of a party that comes back
    Span returns_to_saved_place{27};                                 // the next warp
    Span cancel_allowed{55};                                         // in choices of the story
    // What stories say of the weather: another kind + 1; everywhere on this field; how strong a fog is.
    Span weather_chosen{86}, weather_everywhere{91}, fog_strength{78}, no_drifting{182};
    Span arena{142};           // 2: three teams in a row
    Span arena_ranks{119, 12}; // that are open, by cup
    Span arena_mastered{132};  // 4: all of them were won
    Span battle_lost{38}, no_revival{73}, saves_after_battle{198};
    Span total_of_a_million{203}, new_best_total{204};
    Span shows_total{201}, shows_damage{202}; // which number a text names
    Span notice_band{179};                    // a dark band behind notices
    Span name{1272, 100};                     // five names of 20 bytes: length, then UTF-8
};
inline constexpr FlgBytes flag;

// How the player walks: the pad has three sizes.
enum ControlMode { control_tap, control_straight_tap, control_pad, control_large_pad, control_small_pad };

// `sys_save`: 356 bytes of options and marks for all games.
struct SysSaveBytes {
    Span written{0};
    Span music_volume{2}, effect_volume{26}, voice_volume{27}; // 0 to 100
    Span sound_muted{20};

    // Options. What their values mean is said by the texts of the options screen.
    Span vibration{3}, text_speed{6}, drops_shown{21}, effects_shown{22}, difficulty{25};
    Span control_mode{28};              // a `ControlMode`
    Span touch_mode{62}, pad_size{42};  // the last of each kind
    Span two_buttons{13}, walks_on{51}; // two action buttons; the player walks on by itself
    Span pot_locked{255};               // since the clock was changed
    Span walk_speed{24}, top_speed{9};
    Span battle_shortcut{45}, touch_particle{46}, command_side{61}, command_memory{64}, minimap_range{65},
        minimap_size{266}, sharing{72}, target_mode{88}, battle_speed{144};
    Span quality{145};
    Span keep_quick_menu{263}, accept_missions{264}, battle_camera{267};

    // Pads and keys.
    Span touch_by_nearness{18}, pad_used{31}, pad_alpha{44}, button_alpha{141}, gamepad_mode{101};
    Span pad_button{102, 7};   // the button of each of seven actions
    Span pad_position{200, 4}; // x, then y

    // What every game receives.
    Span cleared{19}, battle_loading{43};
    Span last_slot{4}, save_point_seen{47}, key_item_held{140}, mission_reward{183, 5}, reviewed{32}, tickets{142};
    Span stones_count{52}, stock_count{68}; // battles until the next gift, and until shops have new stock

    Span forging_random{110, 16}; // the lottery's stream
    Span data_version{33, 4}, agreed{199}, encounter_mode{54}, always_fast{146};

    // Days.
    Span share_date{73, 4}, damage_shared{77, 4}, harvest{90, 10}, daily_quest_done{148, 3}, day_count{151},
        reset_date{195, 4}, clock_back{250}, clock_back_pending{252}, spins_left{260}, spins_a_day{261};
};
inline constexpr SysSaveBytes option;
