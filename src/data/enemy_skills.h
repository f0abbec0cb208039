// The skills of enemies and dolls by name: rows of skill_data_tbl from 350 on.
#pragma once

namespace enemy_skill {
// clang-format off
enum Id : short {
    // Only this first name has a number; the others count on from it, so shove is 352, bite 353
    // and tail_blow 354. A name put in, taken out or moved shifts all later ones against their
    // rows of the skill table.
    strike_back = 350, chase, shove, bite, // 仕返し、追い打ち、どつく、かみつく
    tail_blow, peck, scratch, press_down, // しっぽ打ち、つつき回し、ひっかき傷、のしかかり
    fling_thorns, swing_round, half_swallow, horn_stab, // とげ飛ばし、ぶんまわし、丸のみ未遂、角の一突き
    punches, stamp_ground, wing_beats, coil, // 連続パンチ、地ならし、羽ばたき打ち、巻きつき
    gape, hop_stones, flail, cutting_wind, // 大口開け、飛び石、じたばた、かまいたち
    throw_hammer, hard_head, pierce_armour, rolling_rock, // ハンマー投げ、石頭、よろい通し、転がる岩
    pincers, fin_blow, wild_stabs, charge, // はさみ打ち、尾びれの一撃、乱れ突き、突進
    trample, poison_sting, sweep_legs, stab_vitals, // 踏みつけ、毒針、足ばらい、急所突き
    swarm, rough_fist, growl, old_sword, // 群れの突撃、荒くれの拳、うなり声、古びた剣
    great_axe, volley, back_of_blade, shield_rush, // 大斧、弓の一斉射、峰打ち、盾ごと体当たり
    spear_wall, rogue_kick, sneak, holy_flash, // 槍ぶすま、ならず者の蹴り、ぬすっと走り、聖騎士の一閃
    two_swords, swift_stabs, staccato, forte_hammer, // 二刀流、音速の突き、スタッカート斬り、フォルテの鉄つい
    fireball, squirt, leaf_shower, clods, // 火の玉、水でっぽう、木の葉つぶて、土くれ
    mow_down, scare, burning_breath, freezing_breath, // なぎはらい、おどかす、焼けつく息、凍える息
    pollen, sandstorm, hot_wind, tall_wave, // 花粉まき、砂あらし、熱風、高波
    seed_shower, rockslide, toadstool_dream, lullaby, // 種マシンガン、岩なだれ、毒キノコの夢、まどろみの声
    hush, whispered_curse, sticky_thread, melt_armour, // 口封じ、ひそひそ呪文、ねばつく糸、よろい溶かし
    distract, lick_wounds, harden, glare, // 集中みだし、傷なめ、かたまる、目を光らせる
    warm_up, encourage, mist_veil, curl_up, // 足ならし、仲間をはげます、霧をまとう、丸くなる
    // howl is 426. The mind "mother" uses it by name in its rules, so it does not depend on a
    // place in the monster's own set.
    howl, royal_order, royal_wrath, shadow_arrow, // 遠ぼえ、王の号令、王の怒り、影の矢
    dark_wave, silent_scream, magic_ball, magic_rain, // 暗い波、無音の叫び、魔力球、魔力の雨
    sucking_dark, heavy_air, white_flash, crack_in_space, // 吸いこむ闇、重い空気、白い閃光、空間のひび
    echo, clock_backwards, parting_song, cracked_bell, // こだま、逆さ時計、わかれの歌、ひび割れた鐘
    moon_shards, great_leap, bonfire, jelly_quiver, // 月のかけら、大ジャンプ、たき火返し、プリンふるわせ
    caramel, mud, toadstool_spores, crystal_spikes, // カラメル焼き、泥水、毒キノコの胞子、結晶のとげ
    ring_of_fire, hailstones, green_whip, split_ground, // 炎の輪くぐり、氷のつぶて、緑のむち、地われ
    lava_pool, hailstorm, drought, fell_tree, // 溶岩だまり、ひょうの嵐、日照り、大木倒し
    return_pebbles, wobble, groom, full_sleep, // いしつぶて返し、ぷるぷる体操、毛づくろい、満腹の眠り
    mirror_shell, slippery_skin, stare_back, war_cry, // はねかえす殻、つるつるの皮、にらみ返し、おたけび
    chorus, stone_of_strength, stone_of_defence, whistle_hurry, // みんなの歌、力をくれる石、守りの石、急がせる笛
    salve, grow, flickering_fire, unseen_hand, // 傷ぐすり、大きくなる、ゆらめく火、見えない手
    // explode, 475, stands in no monster's set, yet it is used: the mind "boils" names it for when
    // HP is at 30 per cent or less. Search the rules too before calling a skill unused.
    sobbing, explode, clear_throat, brute_force, // すすり泣き、自爆、せきばらい、力まかせ
    // The two spare places hold 480 and 481, so that gear_beam comes out as 482. Dropping them
    // would move all that follows down by two.
    watch, gather_strength, spare_line, spare_line_2, // 様子を見ている、力をためている、セリフ予備枠、セリフ予備枠２
    gear_beam, leaking_steam, rain_of_screws, electric_eel, // 歯車の光線、蒸気もれ、ねじの雨、電気うなぎ
    bubble_jail, wet_score, false_oracle, pause, // あわの牢屋、ぬれた譜面、にせの神託、休符
    storm_of_scores, discord, long_song, tremolo, // 楽譜の嵐、不協和音、グリッサの長い歌、トレモロの身ぶるい
    church_hymn, chains_of_light, judgement, stopped_clock, // 教団の聖歌、光のくさり、裁きの光、止まった時計
    sand_whirl, sand_rain, sand_tongue, spring_storm, // 銀砂の渦、銀砂の雨、銀砂喰いの舌、春のあらし
    // Three names, not four: winter_stars is 504 and round_of_seasons 505. Count names, not lines,
    // to find a number.
    summer_thunder, autumn_lightning, winter_stars, // 夏のいかずち、秋のいなびかり、冬のながれぼし
    round_of_seasons, last_applause, eat_dreams, sea_fin, // 四季めぐり、最後の拍手、夢食い、大海のひれ打ち
    little_barrel, gnaw, bump, cold_embrace, // 子タルの特攻、前歯でガリガリ、尻もち、冷たい抱擁
    weakening_croak, frog_of_no_healing, // ウィークの鳴き声、アンチヒールカエル
    // Minds call these by name: "frog_guard" has once(2, frog_of_guard), which puts 517 into a
    // rule for turn 2.
    frog_of_shared_pain, frog_of_cheer, frog_of_guard, // スペクトルカエル、エールカエル、ガードカエル
    frog_of_speed, frog_of_bombs, frog_of_weakness, // アクセルカエル、ボムカエル、ウィークカエル
    frog_of_orbs, frog_of_locks, frog_chorus, // スキップカエル、ロックアイテムカエル、カエルの大合唱
    enlightened_word, wave_of_sleep, queue_number, smile, // 悟りの一声、眠気の波、受付番号札、受付嬢のほほえみ
    king_sword, hurrying_croak, king_blows, ancient_fist, // 王の一太刀、アクセルの鳴き声、王の連撃、古代の拳
    ancient_stamp, ancient_blows, beam_of_staves, sigh_of_gods, // 古代の踏みしめ、古代の連打、五線の光、神々のため息
    bell_of_end, order_to_fallen, beginning_of_end, // 終わりの鐘、倒れた者への命令、終わりの始まり
    twins_game, first_step, last_step, dance_of_god, // 双子の手遊び、始まりの一歩、終わりの一歩、神の足ぶみ
    hide_bags, shut_lid, drop_nuts, metal_charge, // 道具を隠している、貝のふた閉じ、木の実落とし、金属の突撃
    silver_gleam, call_friend, call_for_help, old_tale, // 銀のきらめき、仲間を呼ぶ声、助けを呼んだ、昔話の続き
    statues, happy_ending, fire_between_acts, // だるまさんがころんだ、大団円の前ぶれ、幕あいの炎
    // rondo_of_sand is the last, 556. New names belong after it, where they leave the earlier
    // numbers alone; none may reach 999, which is no_skill.
    last_movement, baton, rondo_of_sand, // 最終楽章の剣、指揮棒の一振り、銀砂のロンド
};
// clang-format on
}
