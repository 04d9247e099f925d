// The machines from G to R.
#include "games/slotmachine/model/configs/Machines.h"

namespace slotmachine::configs {

// clang-format off
SLOT_MACHINE(SlotGoneFishing) {
  // These are C++20 designated initializers, so fields must stay in the order the config struct
  // declares them, and a field left out takes its default. This entry names no streak limits, row
  // count or payline count and relies on the defaults. Positional values inside inner braces have
  // no names to protect them: swapping two numbers in a data box or a point still compiles. The
  // boxes read x, y, width, height, so the bet box spans 1092 to 1692 and the winnings box starts
  // at 1638, a 54 pixel overlap to remember when either text grows.
  return {
      .key = "gone_fishing", .gameID = 554, .gameName = "Gone Fishing",
      .posWidth = 528, .posHeight = 416, .reelWidth = 528, .reelHeight = 1656, .reelSpacing = 10,
      .positions = commonStrips(4),
      .wildReel = 2,
      .frameColor = 0x003346, .payoutBackgroundColor = 0x51CCCE,
      .hasGameBackground = true,
      .locationBackground = {81, 125}, .locationReels = {99, 150}, .locationBtnSpin = {2546, 1815},
      .locationBtnAutoSpin = {2184, 1815}, .locationBtnBetDown = {1017, 1950}, .locationBtnBetUp = {1564, 1950},
      .locationBtnPayTable = {4, 1918}, .locationFreeSpinOverlay = {2161, 1815},
      .dataBank = {56, {234, 1968, 600, 70}, 60}, .dataBet = {55, {1092, 1968, 600, 80}, 60},
      .dataWinnings = {55, {1638, 1968, 600, 80}, 60}, .dataSpins = {150, {2496, 1885, 356, 188}},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 576}},
          {"foreground_right", {2759, 576}}, {"foreground_bottom", {0, 1824}}, {"foreground_1", {1808, 1785}}},
      .jackpotParticles = {{1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}, {1440, 1076}},
      .freeSpinParticles = {{1458, 1814}, {1458, 1829}, {1450, 1823}},
      .smallStreakParticles = {{1440, 1813}, {1440, 0}, {1467, 223, ZBehindReels}, {2775, 1090}, {106, 1090}},
      .bigStreakParticles = {{1440, 1814}, {1440, 220, ZBehindReels}, {2733, 1090}, {106, 1090}, {1452, 1823},
          {1440, 151}},
      .spinButtonParticles = {{2715, 2020}, {2715, 2020}},
  };
}

// Layout numbers depend on each other. Five reels of 512 with four gaps of 22 make 2648 pixels,
// and starting at x 115 they end at 2763. The right foreground piece starts at 2647, so it reaches
// 116 pixels over the last reel's area. Changing the reel width, the spacing or the reel origin
// means checking the foreground pieces and particle points again, because those are separate
// literals that do not follow.
SLOT_MACHINE(SlotHappyHour) {
  // Neither background flag is set here, so both keep their defaults. The bonus dialog button is
  // written as an explicit Point while the other locations take bare braces; keep the type name
  // when editing it. The big streak limit is twice the small one, 18 against 9, and the small one
  // has to stay the lower of the two for the tiers to remain distinct.
  return {
      .key = "happy_hour", .gameID = 411, .gameName = "Happy Hour",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1612, .reelSpacing = 22,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2}, {D, 1, 2}, {E, 1, 2},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 9, .bigStreak = 18,
      .frameColor = 0xB37E1B, .payoutOverlayTextColor = 0x1F1F1F, .payoutBackgroundColor = 0x1F1F1F,
      .locationReels = {115, 167}, .locationBtnSpin = {2536, 1816}, .locationBtnAutoSpin = {2260, 1884},
      .locationBtnBetDown = {927, 1934}, .locationBtnBetUp = {1523, 1934}, .locationBtnPayTable = {44, 1876},
      .locationFreeSpinOverlay = {2256, 1819}, .locationDialogBonusFreeSpinButton = Point{1447, 1318},
      .dataBank = {68, {299, 2014, 600, 81}, 60}, .dataBet = {68, {1097, 2014, 600, 81}, 60},
      .dataWinnings = {68, {1707, 2014, 600, 81}, 60}, .dataSpins = {250, {2536, 1859, 332, 332}},
      .dataPayoutPopup = {350, {0, 800, 2880, 438}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 168}},
          {"foreground_right", {2647, 168}}, {"foreground_bottom", {0, 1624}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1468, 2153}, {1468, 2135}, {1468, 2135}},
      .smallStreakParticles = {{1431, 1817}, {1427, 1958}, {1246, 103}},
      .bigStreakParticles = {{1430, 1816}, {1427, 1957}, {1246, 103}, {50, 945}, {2827, 974}, {146, 1802}, {2828, 1866},
          {1245, 0}},
      .spinButtonParticles = {{2706, 1984}, {2706, 1984}},
      .spinCounterParticles = {{2712, 1990}, {2172, 1990}},
  };
}

// The rows fit four to a reel: 4 x 400 is 1600, and the reel height of 1636 leaves 36 pixels over.
// Other entries that leave out numVisiblePositions have a similar ratio, so a change of posHeight
// should be matched in reelHeight.
SLOT_MACHINE(SlotHornsAndHalos) {
  // In the A, B and C strip entries the empty braces hold the place of the fourth value so that
  // kTallOnLockIn lands in the fifth. Dropping them would move the flag into the wrong slot.
  // Particle points may carry a third value for depth: the first three free spin points sit behind
  // the foreground, while the fourth, at the left screen edge, gives none and keeps the default
  // depth. The two equal spin counter points are two list entries, so removing one as a duplicate
  // shortens the list.
  return {
      .key = "horns_and_halos", .gameID = 464, .gameName = "Horns and Halos",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 12,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 4, 2, {}, kTallOnLockIn},
          {B, 4, 2, {}, kTallOnLockIn}, {C, 4, 2, {}, kTallOnLockIn}, {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3},
          {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 2, .bigStreak = 4,
      .frameColor = 0x3E3452, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0x0FAFFF,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationReels = {121, 156}, .locationBtnSpin = {2436, 1827}, .locationBtnAutoSpin = {2116, 1896},
      .locationBtnBetDown = {868, 1930}, .locationBtnBetUp = {1477, 1930}, .locationBtnPayTable = {6, 1942},
      .locationFreeSpinOverlay = {2107, 1819},
      .dataBank = {72, {218, 1969, 600, 72}, 56}, .dataBet = {72, {1015, 1969, 600, 72}, 56},
      .dataWinnings = {72, {1616, 1969, 600, 72}, 56}, .dataSpins = {120, {2081, 2008, 348, 120}},
      .dataPayoutPopup = {350, {0, 800, 2880, 384}, 300},
      .foregroundElements = {{"foreground_1", {0, 0}}, {"foreground_2", {2268, 0}}, {"foreground_3", {177, 1865}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1470, 2160, ZBehindForeground}, {1422, 1983, ZBehindForeground},
          {1422, 1990, ZBehindForeground}, {0, 977}},
      .smallStreakParticles = {{1485, 1868}, {1475, 1853, ZBehindForeground}, {1484, 40},
          {1476, 1859, ZBehindForeground}},
      .bigStreakParticles = {{1485, 1868}, {1485, 1897}, {1484, 39}, {1493, 1930}, {1488, 39}, {2836, 1100},
          {39, 1098}},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {{2208, 2036}, {2208, 2036}},
  };
}

// Symbols are 528 wide but the reel is 516, so each symbol is 12 pixels wider than its reel. The
// reel width is the one that fits the screen: 5 x 516 plus 4 x 20 is 2660, which from x 116 ends
// at 2776 and leaves 104 on the right of a 2880 wide layout. Using the symbol width in that sum
// would push the end to 2836.
SLOT_MACHINE(SlotJetSetters) {
  // An overlay animation is switched on and no locationFreeSpinOverlay is given. The entries in
  // this list set one or the other, not both, so a machine that changes its overlay style should
  // swap the two settings together. In the bank, bet and winnings values the 0 is written out just
  // to reach the fifth value, 0x999999; without it that number would be read as the fourth. No
  // wildReel is named, so the default applies.
  return {
      .key = "jet_setters", .gameID = 462, .gameName = "Jet Setters",
      .posWidth = 528, .posHeight = 414, .reelWidth = 516, .reelHeight = 1652, .reelSpacing = 20,
      .positions = commonStrips(5, 2), .smallStreak = 2, .bigStreak = 4,
      .frameColor = 0x2976A5, .payoutOverlayTextColor = 0x201B31, .payoutBackgroundColor = 0xDED16B,
      .hasGameBackground = true, .hasFreeSpinOverlayAnimation = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00, 0xFF00FF, 0x00FFFF},
      .locationReels = {116, 157}, .locationBtnSpin = {2551, 1812}, .locationBtnAutoSpin = {2258, 1866},
      .locationBtnBetDown = {1009, 1963}, .locationBtnBetUp = {1593, 1963}, .locationBtnPayTable = {16, 1963},
      .dataBank = {68, {375, 1982, 600, 87}, 66, 0, 0x999999}, .dataBet = {68, {1176, 1982, 600, 87}, 66, 0, 0x999999},
      .dataWinnings = {68, {1785, 1982, 600, 87}, 66, 0, 0x999999}, .dataSpins = {100, {2310, 1979, 470, 204}},
      .dataPayoutPopup = {350, {0, 800, 2880, 445}, 300},
      .foregroundElements = {{"foreground_1", {0, 108}}, {"foreground_2", {2637, 0}}, {"foreground_3", {0, 1664}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1470, 0}, {1456, 2046}, {1473, 0}},
      .smallStreakParticles = {{1424, 1964}, {1446, 78}, {2827, 1013}, {73, 958}},
      .bigStreakParticles = {{1453, 2146}, {1461, 0, ZBehindReels}, {2879, 1013}, {0, 949}, {10, 65}, {1461, 1760}},
      .spinButtonParticles = {{2715, 1959}},
      .spinCounterParticles = {{2545, 2000}},
  };
}

// This strip table weights its symbols unevenly, unlike entries that repeat one pair of numbers
// for the card ranks. The last number climbs by one from Ten at 5 to Ace at 9, and falls from A at
// 5 through B at 4 to C at 2. Both numbers in an entry are plain integers, so exchanging them
// gives no compile error but a different strip.
SLOT_MACHINE(SlotJourneyToRodadur) {
  // Particle places are named anchors here instead of pixel pairs, and both forms can be used in
  // the same kind of list. Each streak list names the same four anchors twice, giving eight
  // entries; the second round is part of the list length and should not be folded away. The
  // payline palette likewise holds 0xCC0000 at two positions, so removing the repeat would shift
  // the colors after it.
  return {
      .key = "journey_to_rodadur", .gameID = 664, .gameName = "Journey To Rodadur",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = stripsOf({{Scatter, 1, 3}, {Jackpot, 1, 4}, {Wild, 1, 2}, {A, 4, 5}, {B, 4, 4}, {C, 4, 2},
          {Ten, 1, 5}, {Jack, 1, 6}, {Queen, 1, 7}, {King, 1, 8}, {Ace, 1, 9}}),
      .wildReel = 2,
      .frameColor = 0x2F214A, .payoutOverlayTextColor = 0xFCFF00, .payoutBackgroundColor = 0xF3ECB5,
      .hasGameBackground = true, .hasIdleAnimation = true, .hasFreeSpinOverlayAnimation = true,
      .paylineColors = {0xFFFFFF, 0xCC0000, 0xFF6000, 0xFFB800, 0xCC0000, 0x3366FF, 0x66CCCC, 0x9966FF, 0xCC0099},
      .locationReels = {90, 142}, .locationBtnSpin = {2559, 1849}, .locationBtnAutoSpin = {2269, 1864},
      .locationBtnBetDown = {1053, 1856}, .locationBtnBetUp = {1503, 1856}, .locationBtnPayTable = {17, 1919},
      .dataBank = {64, {303, 1985, 600, 70}, 56}, .dataBet = {64, {1052, 1985, 600, 70}, 56},
      .dataWinnings = {64, {1710, 1985, 600, 70}, 56}, .dataSpins = {170, {2611, 1935, 218, 187}},
      .dataPayoutPopup = {300, {0, 800, 2880, 330}, 350},
      .foregroundElements = {{"foreground_left", {0, 224}}, {"foreground_right", {2768, 224}},
          {"foreground_bottom", {0, 1648}}, {"foreground_top", {0, 0}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsRight, ReelsLeft},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// The reels have unequal row counts of 3, 4, 5, 4 and 3, so the tallest one sets the geometry: 5 x
// 336 is exactly the reel height of 1680. The four-row reels need 1344 and the three-row reels
// 1008, which leaves 336 and 672 pixels of the height unfilled. Lowering the middle count or
// changing posHeight without reelHeight breaks that exact fit. Five counts also mean five reels,
// so the list length must agree with the number of reels.
SLOT_MACHINE(SlotMillenniumCity) {
  // There are 100 paylines but nine colors, so the colors cannot be unique per line. The payline
  // animation flag goes with the left, right and middle payline particle lists at the end, which
  // no other entry here fills. Their {0, 0} points are real entries, two, two and one, and
  // emptying the lists is not the same as leaving the points at zero. The winnings box is 436 wide
  // and ends at 2171, short of the auto spin button at x 2253; at the 596 of its neighbors it
  // would end at 2331 and run under the button.
  return {
      .key = "millennium_city", .gameID = 663, .gameName = "Zavadovaru Rari",
      .numVisiblePositions = {3, 4, 5, 4, 3}, .numPaylines = 100,
      .posWidth = 524, .posHeight = 336, .reelWidth = 524, .reelHeight = 1680, .reelSpacing = 16,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {A, 2, 2}, {B, 2, 2}, {C, 2, 2}, {D, 2, 2},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}, 3),
      .wildReel = 2, .pelloraReel = -1,
      .frameColor = 0x003346,
      .hasGameBackground = true, .hasIdleAnimation = true, .hasFreeSpinOverlayAnimation = true,
      .hasPaylineAnimation = true, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0x6EFF0E, 0x00FFEA, 0xFF9000, 0xFFFF00, 0x8541C9, 0x7E7EFF, 0xFF0099},
      .locationReels = {97, 133}, .locationBtnSpin = {2547, 1832}, .locationBtnAutoSpin = {2253, 1848},
      .locationBtnBetDown = {1036, 1830}, .locationBtnBetUp = {1525, 1830}, .locationBtnPayTable = {3, 1876},
      .locationPaylinePayout = {150, 120},
      .dataBank = {72, {318, 1966, 596, 89}, 60}, .dataBet = {72, {1063, 1966, 596, 89}, 60},
      .dataWinnings = {72, {1735, 1966, 436, 89}, 60}, .dataSpins = {200, {2532, 1910, 380, 247}},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 350},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter},
      .bigStreakParticles = {ReelsBottomCenter, ReelsRight, ReelsLeft, ReelsTopCenter, ReelsLeft, ReelsRight},
      .spinButtonParticles = {ButtonSpin, ButtonSpin, ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
      .paylineLeftParticles = {{0, 0}, {0, 0}},
      .paylineRightParticles = {{0, 0}, {0, 0}},
      .paylineParticles = {{0, 0}},
  };
}

// Here the symbols are narrower than the reels, 496 against 541, which leaves 45 pixels per reel.
// That slack stands in for the gap between columns, so reelSpacing is 0. Five reels take 2705
// pixels and end at 2794 from x 89. Adding spacing without reducing reelWidth would push the last
// reel towards the screen edge at 2880.
SLOT_MACHINE(SlotMonsterTruckFever) {
  // The toast name is written out because it cannot be had from the key by dropping underscores:
  // monster_truck would give monstertruck, not monstertruckfever. Renaming one does not rename the
  // other. This entry uses the reel background flag in place of the game background flag, and its
  // wildReel is 1 where the other entries that set it use 2.
  return {
      .key = "monster_truck", .gameID = 476, .gameName = "Monster Truck Fever", .jackpotToast = "monstertruckfever",
      .posWidth = 496, .posHeight = 408, .reelWidth = 541, .reelHeight = 1712, .reelSpacing = 0,
      .positions = commonStrips(4),
      .wildReel = 1, .smallStreak = 4, .bigStreak = 9,
      .frameColor = 0x655754, .payoutOverlayTextColor = 0x271A01, .payoutBackgroundColor = 0x27262A,
      .hasReelBackground = true, .hasFreeSpinOverlayAnimation = true,
      .locationReels = {89, 116}, .locationBtnSpin = {2542, 1853}, .locationBtnAutoSpin = {2258, 1885},
      .locationBtnBetDown = {1012, 1978}, .locationBtnBetUp = {1557, 1978}, .locationBtnPayTable = {5, 1927},
      .dataBank = {60, {291, 1995, 600, 80}, 52}, .dataBet = {60, {1106, 1995, 600, 80}, 52},
      .dataWinnings = {60, {1693, 1995, 600, 80}, 52}, .dataSpins = {150, {2507, 1950, 405, 150}},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 236}},
          {"foreground_right", {2788, 236}}, {"foreground_bottom", {0, 1424}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter, FreeSpinCounter},
  };
}

// The reel area runs from y 120 to 1820, and the bottom foreground piece starts at 1716, so the
// lowest 104 pixels of the reels share space with it. The right piece starts at 2752 while the
// reels end at 2789, which is 93 plus 5 x 528 plus 4 x 14. Moving locationReels alone would change
// both overlaps.
SLOT_MACHINE(SlotMusesOfTerra) {
  // The background has its own origin, 14 pixels left of the reels and 71 above them. It is an
  // absolute position, not an offset, so shifting the reels means shifting locationBackground by
  // the same amount to keep the two aligned.
  return {
      .key = "muses_of_terra", .gameID = 653, .gameName = "Muses of Terra",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1700, .reelSpacing = 14,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x95A507, .payoutOverlayTextColor = 0x1D3904, .payoutBackgroundColor = 0xF3ECB5,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .paylineColors = {0xFF0000, 0xFF8600, 0xFFEA5B, 0x9FE866, 0xF5B500, 0x99FFFF, 0xFF89E1, 0xFFFFFF},
      .locationBackground = {79, 49}, .locationReels = {93, 120}, .locationBtnSpin = {2536, 1816},
      .locationBtnAutoSpin = {2232, 1828}, .locationBtnBetDown = {1005, 1805}, .locationBtnBetUp = {1452, 1805},
      .locationBtnPayTable = {0, 1824}, .locationFreeSpinOverlay = {2120, 1764},
      .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {292, 1967, 600, 83}, 64}, .dataBet = {64, {1017, 1967, 600, 83}, 64},
      .dataWinnings = {64, {1651, 1967, 600, 83}, 64}, .dataSpins = {200, {2600, 1925, 250, 259}},
      .dataPayoutPopup = {350, {0, 800, 2880, 454}, 350},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 244}},
          {"foreground_right", {2752, 244}}, {"foreground_bottom", {0, 1716}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsRight, ReelsLeft,
          ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// Wide gaps are part of this layout. Each reel starts 560 pixels after the previous one, 436 of
// reel plus 124 of gap, which puts the starts at 100, 660, 1220, 1780 and 2340. The foreground
// pieces at x 503, 1090, 1641 and 2205 begin just before the four gaps at 536, 1096, 1656 and
// 2216, so they act as dividers and must move whenever the reel width, spacing or origin does.
SLOT_MACHINE(SlotNecklaceOfTheGods) {
  // Pieces foreground_5, foreground_6 and foreground_7 are listed twice, on the left half and
  // again on the right half with a third value of true. The repeated names are therefore intended,
  // and the flag belongs to the right-hand copies. The bet box is cut to 442 so that it ends at
  // 1546, 5 pixels before the bet up button; the winnings box of 498 ends at 2204, before the free
  // spin overlay at 2212. Widening either one to 600 would run past those controls.
  return {
      .key = "necklace_of_the_gods", .gameID = 507, .gameName = "Duvuvove ro ruz Ivav", .jackpotToast = "fastwomen",
      .posWidth = 436, .posHeight = 400, .reelWidth = 436, .reelHeight = 1636, .reelSpacing = 124,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {A, 1, 4}, {B, 1, 4}, {C, 1, 4}, {D, 1, 4},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 11, .bigStreak = 22,
      .frameColor = 0xAFA396, .payoutOverlayTextColor = 0x060301, .payoutBackgroundColor = 0x49494A,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationReels = {100, 158}, .locationBtnSpin = {2542, 1824}, .locationBtnAutoSpin = {2246, 1863},
      .locationBtnBetDown = {1008, 2011}, .locationBtnBetUp = {1551, 2011}, .locationBtnPayTable = {13, 1962},
      .locationFreeSpinOverlay = {2212, 1884}, .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {283, 2026, 512, 64}, 60}, .dataBet = {64, {1104, 2026, 442, 64}, 60},
      .dataWinnings = {64, {1706, 2026, 498, 64}, 60}, .dataSpins = {130, {2548, 1958, 355, 130}},
      .dataPayoutPopup = {350, {0, 800, 2880, 350}, 300},
      .foregroundElements = {{"foreground_3", {0, 0}}, {"foreground_4", {0, 1808}}, {"foreground_5", {0, 128}},
          {"foreground_6", {503, 128}}, {"foreground_7", {1090, 128}}, {"foreground_5", {2748, 128}, true},
          {"foreground_6", {2205, 128}, true}, {"foreground_7", {1641, 128}, true}, {"foreground_1", {0, 1432}},
          {"foreground_2", {2700, 1428}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1470, 1844}, {1508, 1664}, {1450, 48}},
      .smallStreakParticles = {{1475, 218}, {1482, 1960}, {1498, 2084}},
      .bigStreakParticles = {{1476, 218}, {1483, 1960}, {2841, 976}, {48, 958}, {1498, 2084}, {1469, 21}},
      .spinButtonParticles = {{2719, 1972}},
      .spinCounterParticles = {{2726, 2002}},
  };
}

// With no spacing, the reels touch: 5 x 548 is 2740, from x 71 to 2811, leaving margins of 71 and
// 69 pixels. There is little room left, so a wider symbol has to be paid for with a smaller left
// margin. The right foreground piece at 2788 covers the last 23 pixels.
SLOT_MACHINE(SlotNsfwConstruction) {
  // The bet box ends at 1586 and the winnings box starts at 1562, so their areas overlap by 24
  // pixels. The big streak list begins with the same first three points as the small one and then
  // adds its own; the lists are independent, so moving a shared point means editing both.
  return {
      .key = "nsfw_construction", .gameID = 488, .gameName = "Zodovi Ri Razozi: NSFW", .jackpotToast = "nsfw",
      .posWidth = 548, .posHeight = 416, .reelWidth = 548, .reelHeight = 1688, .reelSpacing = 0,
      .positions = commonStrips(1),
      .wildReel = 2,
      .frameColor = 0xE1A70D, .payoutOverlayTextColor = 0x373737, .payoutBackgroundColor = 0x2A1C23,
      .hasReelBackground = true, .colorPaylineJoints = true,
      .locationReels = {71, 128}, .locationBtnSpin = {2500, 1851}, .locationBtnAutoSpin = {2128, 1851},
      .locationBtnBetDown = {841, 1906}, .locationBtnBetUp = {1423, 1906}, .locationBtnPayTable = {3, 1889},
      .locationFreeSpinOverlay = {2150, 1764},
      .dataBank = {60, {249, 1962, 600, 80}, 62}, .dataBet = {60, {986, 1962, 600, 80}, 62},
      .dataWinnings = {60, {1562, 1962, 600, 80}, 62}, .dataSpins = {200, {2422, 1893, 424, 244}},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 132}},
          {"foreground_right", {2788, 132}}, {"foreground_bottom", {0, 1808}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1449, 0}, {1436, 851}, {1470, 0}},
      .freeSpinParticles = {{1486, 2026}, {1884, 2011}, {1489, 2022}, {1472, 2016}, {1482, 2019}, {1464, 956}},
      .smallStreakParticles = {{1439, 1984}, {42, 961}, {2824, 1035}, {1446, 76}},
      .bigStreakParticles = {{1439, 1984}, {42, 961}, {2824, 1035}, {1445, 44}, {1434, 2046}, {1447, 0}, {1437, 2160}},
      .spinButtonParticles = {{2680, 1989}, {2680, 1998}},
      .spinCounterParticles = {{2340, 2007}, {2332, 2008}},
  };
}

// This machine has a bonus game, and three settings carry it together: the BonusGame symbol in the
// strips, the bonusGame value and the bonusGameKey at the end. Take them out or change them as a
// set, since the symbol without the game, or the game without the symbol, leaves half of the
// feature.
SLOT_MACHINE(SlotRozoruz) {
  // Four rows fit exactly, 4 x 416 being the reel height of 1664, so any change to posHeight needs
  // four times that change in reelHeight. The small and big streak lists hold the same four
  // points, which leaves the tiers to differ by their limits of 5 and 10 and not by where the
  // particles appear.
  return {
      .key = "rozoruz_slots", .gameID = 380, .gameName = "Rozoruz MEGA Slots",
      .posWidth = 464, .posHeight = 416, .reelWidth = 464, .reelHeight = 1664, .reelSpacing = 81,
      .positions = stripsOf({{Scatter}, {Jackpot}, {BonusGame}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2},
          {D, 1, 2}, {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .smallStreak = 5, .bigStreak = 10,
      .frameColor = 0x593316, .payoutOverlayTextColor = 0xCDA825, .payoutBackgroundColor = 0x622456,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0xFF3022, 0xEA945D, 0xFFBB25, 0x52C800, 0x6CADD7, 0x89478C, 0xFF9498},
      .locationReels = {113, 140}, .locationBtnSpin = {2406, 1882}, .locationBtnAutoSpin = {2103, 1866},
      .locationBtnBetDown = {845, 1938}, .locationBtnBetUp = {1393, 1938}, .locationBtnPayTable = {12, 1896},
      .locationFreeSpinOverlay = {2103, 1808},
      .dataBank = {80, {254, 1972, 600, 91}, 52}, .dataBet = {80, {971, 1972, 600, 91}, 52},
      .dataWinnings = {80, {1544, 1972, 600, 91}, 52}, .dataSpins = {300, {2448, 1898, 480, 342}},
      .dataPayoutPopup = {350, {0, 800, 2880, 399}, 220},
      .jackpotParticles = {{1465, 0}, {1473, 0}, {1448, 0}, {1436, 851}, {1470, 0}},
      .freeSpinParticles = {{1450, 1824}, {1471, 94}, {50, 944}, {2830, 984}},
      .smallStreakParticles = {{1446, 0}, {1455, 2160}, {1448, 2160}, {1441, 0}},
      .bigStreakParticles = {{1446, 0}, {1455, 2160}, {1448, 2160}, {1441, 0}},
      .spinButtonParticles = {{2490, 2009}, {2490, 2104}},
      .spinCounterParticles = {{2447, 2155}},
      .bonusGame = KbonusGame::Rozoruzes, .bonusGameKey = "slotmachine.bonusgame.rozoruzslots",
  };
}

// The streak limits of 50 and 100 are far above those of the other entries here, which stay at 22
// or below, so they should not be copied between machines without checking the payouts they are
// compared with.
SLOT_MACHINE(SlotRudoreBillions) {
  // Two of the big streak points are placed behind the reels and the other six keep the default
  // depth. Points at x 2879 and x 0 lie on the right and left edges of the 2880 wide layout, so
  // those effects start at the border and not over the reels.
  return {
      .key = "rudore_billions", .gameID = 382, .gameName = "Rudore Billions",
      .posWidth = 480, .posHeight = 415, .reelWidth = 480, .reelHeight = 1666, .reelSpacing = 67,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {Ace, 1, 3}, {King, 1, 3}, {Queen, 1, 3}, {Jack, 1, 3},
          {Ten, 1, 3}, {A, 1, 5}, {B, 1, 5}}),
      .smallStreak = 50, .bigStreak = 100,
      .frameColor = 0x2A4B8E, .payoutOverlayTextColor = 0x8BCBD8, .payoutBackgroundColor = 0x1D0137,
      .hasGameBackground = true,
      .locationReels = {108, 150}, .locationBtnSpin = {2536, 1915}, .locationBtnAutoSpin = {2264, 1942},
      .locationBtnBetDown = {1012, 1987}, .locationBtnBetUp = {1580, 1987}, .locationBtnPayTable = {1, 1931},
      .locationFreeSpinOverlay = {2233, 1894},
      .dataBank = {72, {277, 1999, 600, 75}, 55}, .dataBet = {72, {1034, 1999, 600, 75}, 55},
      .dataWinnings = {72, {1702, 1999, 600, 75}, 55}, .dataSpins = {180, {2566, 1949, 404, 180}},
      .dataPayoutPopup = {350, {0, 800, 2880, 365}, 270},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1459, 1802}, {1461, 1811}, {1504, 200}},
      .smallStreakParticles = {{1475, 218}, {1483, 1940}, {2844, 933}, {67, 995}},
      .bigStreakParticles = {{1476, 0}, {1458, 2115, ZBehindReels}, {2879, 1000}, {0, 1003}, {1478, 0},
          {1465, 1955, ZBehindReels}, {2877, 1019}, {0, 1007}},
      .spinButtonParticles = {{2706, 2002}},
      .spinCounterParticles = {{2702, 1937}, {2702, 1937}},
  };
}

// The strip table is identical to that of SlotRudoreBillions, but this machine shows three rows on
// each of five reels and sets 25 paylines itself. A change meant for both strips has to be made
// twice.
SLOT_MACHINE(SlotRudoreMillions) {
  // Three rows of 430 take 1290 of the 1370 reel height, leaving 80 over. Because the reels are
  // shorter they start lower, at y 392, and end at 1762. The first small streak point at y 218
  // therefore lies above the reels here, although the same point falls inside the reel area of
  // SlotRudoreBillions, which starts at 150. The streak limits of 9 and 17 are set independently,
  // so one cannot be computed by doubling the other.
  return {
      .key = "rudore_millions", .gameID = 339, .gameName = "Rudore Millions",
      .numVisiblePositions = {3, 3, 3, 3, 3}, .numPaylines = 25,
      .posWidth = 480, .posHeight = 430, .reelWidth = 480, .reelHeight = 1370, .reelSpacing = 68,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {Ace, 1, 3}, {King, 1, 3}, {Queen, 1, 3}, {Jack, 1, 3},
          {Ten, 1, 3}, {A, 1, 5}, {B, 1, 5}}),
      .smallStreak = 9, .bigStreak = 17,
      .frameColor = 0x41284E, .payoutOverlayTextColor = 0x000B0B, .payoutBackgroundColor = 0x24103C,
      .hasGameBackground = true,
      .locationReels = {106, 392}, .locationBtnSpin = {2539, 1844}, .locationBtnAutoSpin = {2257, 1871},
      .locationBtnBetDown = {1009, 1938}, .locationBtnBetUp = {1577, 1938}, .locationBtnPayTable = {1, 1878},
      .locationFreeSpinOverlay = {2235, 1831},
      .dataBank = {72, {286, 1949, 600, 75}, 60}, .dataBet = {72, {1094, 1949, 600, 75}, 60},
      .dataWinnings = {72, {1714, 1949, 600, 75}, 60}, .dataSpins = {150, {2587, 1895, 368, 150}},
      .dataPayoutPopup = {350, {0, 800, 2880, 365}, 270},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1459, 1802}, {1461, 1811}},
      .smallStreakParticles = {{1475, 218}, {1483, 1940}, {2844, 933}, {67, 995}},
      .bigStreakParticles = {{1476, 0}, {1483, 2127, ZBehindReels}, {2881, 1003}, {0, 1003}},
      .spinButtonParticles = {{2696, 1901}},
      .spinCounterParticles = {{2702, 1937}, {2702, 1937}},
  };
}
// clang-format on

}  // namespace slotmachine::configs
