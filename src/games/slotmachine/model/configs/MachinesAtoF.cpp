// The machines from A to F.
#include "games/slotmachine/model/configs/Machines.h"

namespace slotmachine::configs {

// clang-format off
SLOT_MACHINE(SlotAirshipAdventure) {
  // Designated initializers have to keep the order in which ConfigSlotMachine declares its fields,
  // and a field left out, here paylineColors or locationBackground, takes its default. The strip
  // has the ten entries of commonStrips(2, 4) with the first two swapped; stripsOf drops Wild from
  // the first reel, which leaves nine there. Five reels of 520 with four gaps of 8 are 2632 wide,
  // so from x 109 they end at 2741 of 2880. The box of dataSpins ends at 1946 + 250 = 2196, below
  // the frame's 2160, which a record may do, as Layout places the parts anew.
  return {
      .key = "airship_adventure", .gameID = 522, .gameName = "Darodev Orodevezi",
      .posWidth = 520, .posHeight = 400, .reelWidth = 520, .reelHeight = 1624, .reelSpacing = 8,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 4, 2}, {B, 4, 2}, {Ten, 1, 3}, {Jack, 1, 3},
          {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 6, .bigStreak = 11,
      .frameColor = 0xA55F3F, .payoutOverlayTextColor = 0x15120F, .payoutBackgroundColor = 0x252427,
      .hasGameBackground = true, .hasFreeSpinOverlayAnimation = true, .colorPaylineJoints = true,
      .locationReels = {109, 164}, .locationBtnSpin = {2536, 1830}, .locationBtnAutoSpin = {2260, 1856},
      .locationBtnBetDown = {1003, 1984}, .locationBtnBetUp = {1555, 1984}, .locationBtnPayTable = {2, 1908},
      .locationFreeSpinOverlay = {1778, 851}, .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {344, 2001, 600, 80}, 54}, .dataBet = {64, {1107, 2001, 600, 80}, 54},
      .dataWinnings = {60, {1712, 2001, 600, 90}, 54}, .dataSpins = {200, {2323, 1946, 438, 250}},
      .dataPayoutPopup = {350, {0, 800, 2880, 438}, 300},
      .jackpotParticles = {{1460, 0}, {1460, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1486, 1840}, {1496, 1840}, {1496, 1796}},
      .smallStreakParticles = {{1447, 1813}, {1447, 153}, {2793, 949}, {83, 938}},
      .bigStreakParticles = {{1453, 1819}, {1448, 1819}, {1466, 0}, {1482, 124}, {2793, 950}, {83, 938}},
      .spinButtonParticles = {{2704, 1986}},
      .spinCounterParticles = {{2564, 1989}, {2564, 1996}},
  };
}

// The macro declares the function, makes a row that holds its address, and then opens the
// definition to which this body belongs. Rows of one source are constructed from top to bottom, so
// moving a block also changes when its row enters the table.
SLOT_MACHINE(SlotArabianNights) {
  // commonStrips(4, 2) gives twelve entries: scatter, jackpot and wild, four theme symbols two
  // rows high, and five cards. The first reel loses Wild and keeps eleven. Boxes are x, y, width
  // and height, so dataBet runs from 1040 to 1640 while dataWinnings starts at 1600, and the two
  // share 40 in the record.
  return {
      .key = "zorezir_ezarir", .gameID = 643, .gameName = "Dovovuv Iraror", .jackpotToast = "arabiannights",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 6,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x43073E, .payoutOverlayTextColor = 0xF8E832, .payoutBackgroundColor = 0x111111,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xCC0000, 0xDAC485, 0xAF0000, 0x732886, 0xF30099, 0xFFFF7F},
      .locationBackground = {62, 88}, .locationReels = {105, 144}, .locationBtnSpin = {2472, 1767},
      .locationBtnAutoSpin = {2180, 1868}, .locationBtnBetDown = {1021, 1825}, .locationBtnBetUp = {1389, 1825},
      .locationBtnPayTable = {2, 1907}, .locationFreeSpinOverlay = {2128, 1668},
      .dataBank = {64, {275, 2027, 600, 72}, 52}, .dataBet = {64, {1040, 2027, 600, 72}, 52},
      .dataWinnings = {64, {1600, 2027, 600, 72}, 52}, .dataSpins = {120, {2368, 1934, 348, 153}},
      .dataPayoutPopup = {350, {0, 800, 2880, 351}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 580}},
          {"foreground_right", {2796, 580}}, {"foreground_bottom", {0, 1772}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// This strip differs from commonStrips(3) in two ways: Jackpot comes before Scatter, and the theme
// symbols have 3 as their third value where that function writes 2. It has eleven entries, and ten
// of them reach the first reel.
SLOT_MACHINE(SlotBambooBash) {
  // Four cells of 400 take 1600 of the reel's 1636 and leave 36 over. The particles are written as
  // points of their own, not derived from locationReels, so a new corner for the reels leaves
  // these numbers as they are and they have to be gone through by hand.
  return {
      .key = "bamboo_bash", .gameID = 521, .gameName = "Dodezu Zevu",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 12,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 1, 3}, {B, 1, 3}, {C, 1, 3}, {Ten, 1, 3},
          {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2,
      .frameColor = 0x1B93A2, .payoutOverlayTextColor = 0xFBF47B, .payoutBackgroundColor = 0x2A4A31,
      .hasGameBackground = true,
      .locationReels = {144, 147}, .locationBtnSpin = {2440, 1864}, .locationBtnAutoSpin = {2121, 1923},
      .locationBtnBetDown = {851, 1956}, .locationBtnBetUp = {1453, 1956}, .locationBtnPayTable = {0, 1946},
      .locationFreeSpinOverlay = {2139, 1755},
      .dataBank = {68, {256, 1999, 600, 75}, 48}, .dataBet = {68, {999, 1999, 600, 75}, 48},
      .dataWinnings = {68, {1602, 1999, 600, 75}, 48}, .dataSpins = {290, {2175, 1855, 360, 319}},
      .dataPayoutPopup = {350, {0, 800, 2880, 385}, 240},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1444, 1802}, {1450, 1807}, {1443, 1807}},
      .smallStreakParticles = {{1447, 1813}, {1480, 98}, {80, 975}, {2788, 959}},
      .bigStreakParticles = {{1447, 1813}, {1480, 98}, {80, 975}, {2788, 959}, {79, 1812}, {2795, 1828}},
      .spinButtonParticles = {{2689, 2016}},
      .spinCounterParticles = {{2186, 1972}, {2188, 1966}},
  };
}

// With one argument, commonStrips leaves rowsTheme at 1, so the four theme symbols are one row
// high, like the cards. The number of entries stays the same as with taller symbols: twelve, and
// eleven on the first reel.
SLOT_MACHINE(SlotBetTheFarm) {
  // The values inside dataSpins go by place, not by name: the 0 has to stand in the third place so
  // that 9 lands in the fourth. Its box is 405 wide from x 2527 and so ends at 2932, which is 52
  // past the right edge of the frame.
  return {
      .key = "bet_the_farm", .gameID = 647, .gameName = "Zar Adi Vozi",
      .posWidth = 520, .posHeight = 408, .reelWidth = 520, .reelHeight = 1644, .reelSpacing = 24,
      .positions = commonStrips(4),
      .wildReel = 2, .smallStreak = 4, .bigStreak = 9,
      .frameColor = 0x5C911E, .payoutOverlayTextColor = 0x5A0004, .payoutBackgroundColor = 0x715C1D,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0xB55500, 0xFFCC00, 0xCC0000, 0x62D9FF, 0x663399, 0xDDFFFF},
      .locationReels = {91, 146}, .locationBtnSpin = {2560, 1835}, .locationBtnAutoSpin = {2288, 1855},
      .locationBtnBetDown = {967, 1959}, .locationBtnBetUp = {1582, 1959}, .locationBtnPayTable = {0, 1861},
      .locationFreeSpinOverlay = {2252, 1716},
      .dataBank = {60, {239, 1997, 600, 80}, 56}, .dataBet = {60, {1054, 1997, 600, 80}, 56},
      .dataWinnings = {60, {1681, 1997, 600, 80}, 56}, .dataSpins = {150, {2527, 1969, 405, 150}, 0, 9},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 400},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsBottomCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter}, .bonusGameKey = "qy.slotmachine.bonusgame.betthefarm",
  };
}

// The row is registered under the function's name, which the macro turns into a string, while
// `key` is a separate value in the record. The two need not match, so renaming the function
// changes the name of the row and leaves the key alone.
SLOT_MACHINE(SlotBoogieFever) {
  // The reels run from y 93 down to 93 + 1674 = 1767, and dataSpins already starts at 1635, so in
  // the record its box covers the lowest 132 of them. dataBet ends at x 1646, which is 82 past the
  // start of dataWinnings. Whoever reads these boxes directly, without a Layout, has to expect
  // both overlaps.
  return {
      .key = "zaduzu_ridud", .gameID = 648, .gameName = "Dororo Daved", .jackpotToast = "boogiefever",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 16,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x1D1A3C, .payoutOverlayTextColor = 0xFCFCC6, .payoutBackgroundColor = 0x030500,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0xFF9966, 0xFFFF33, 0x66FF66, 0xFFFF00, 0x9966FF, 0xFF0099},
      .locationReels = {86, 93}, .locationBtnSpin = {2415, 1872}, .locationBtnAutoSpin = {2049, 1926},
      .locationBtnBetDown = {1025, 1829}, .locationBtnBetUp = {1366, 1829}, .locationBtnPayTable = {2, 1912},
      .locationFreeSpinOverlay = {1988, 1580}, .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {285, 2000, 600, 64}, 56}, .dataBet = {64, {1046, 2000, 600, 64}, 56},
      .dataWinnings = {64, {1564, 2000, 600, 64}, 56}, .dataSpins = {220, {2327, 1635, 400, 220}},
      .dataPayoutPopup = {350, {0, 800, 2880, 351}, 300},
      .foregroundElements = {{"foreground_1", {1186, 0}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsTopCenter, ReelsTopCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin, ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// The reels are exactly centred: 5 * 512 + 4 * 20 = 2640, which leaves 120 on each side of the
// 2880. The corner is a fixed number, so a new width or gap needs a new x to keep the centre: gaps
// of 24 would make 2656 and ask for x 112.
SLOT_MACHINE(SlotCatParty) {
  // payoutBackgroundColor is left out, so its default holds, while the other machines here give
  // their own. smallStreak is lower than bigStreak, as in each record of this source that sets
  // them. The box of dataSpins ends at 2510 + 410 = 2920, 40 beyond the frame.
  return {
      .key = "cat_party", .gameID = 457, .gameName = "Vaz Uvuva",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 20,
      .positions = commonStrips(4),
      .wildReel = 1, .smallStreak = 5, .bigStreak = 9,
      .frameColor = 0x36284A, .payoutOverlayTextColor = 0x231538,
      .hasGameBackground = true,
      .locationReels = {120, 150}, .locationBtnSpin = {2502, 1821}, .locationBtnAutoSpin = {2221, 1857},
      .locationBtnBetDown = {912, 1950}, .locationBtnBetUp = {1523, 1950}, .locationBtnPayTable = {0, 1865},
      .locationFreeSpinOverlay = {2192, 1754},
      .dataBank = {72, {250, 1989, 600, 75}, 55}, .dataBet = {72, {1046, 1989, 600, 75}, 55},
      .dataWinnings = {72, {1662, 1989, 600, 75}, 55}, .dataSpins = {290, {2510, 1848, 410, 302}},
      .dataPayoutPopup = {350, {0, 800, 2880, 365}, 270},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1444, 1802}, {1450, 1802}, {1451, 1653}},
      .smallStreakParticles = {{1445, 1832}, {1467, 129}, {80, 975}, {2788, 959}},
      .bigStreakParticles = {{1460, 1844}, {1467, 98}, {80, 975}, {2804, 986}, {1473, 2160}, {1465, 0}},
      .spinButtonParticles = {{2713, 1985}},
      .spinCounterParticles = {{2715, 1972}, {2715, 1966}},
  };
}

// The free spin overlay has its animation flag set but no locationFreeSpinOverlay, which then
// keeps its default; SlotDayOfTheDead does the same, and SlotAirshipAdventure gives both. The flag
// and the corner are independent fields, and setting one does not fill in the other.
SLOT_MACHINE(SlotComingOfSpring) {
  // The particles are named places instead of points, so this record has no particle numbers to
  // adjust when locationReels changes. A theme symbol of two rows is 2 * 414 = 828 high, half of
  // the 1656 that four cells take, and the reel of 1674 has 18 left over. The background's corner
  // lies 41 left of the reels' corner and 60 above it.
  return {
      .key = "coming_of_spring", .gameID = 665, .gameName = "Dazoda zu Vudevu",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 9,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x95A507, .payoutOverlayTextColor = 0x335944, .payoutBackgroundColor = 0xF3ECB5,
      .hasGameBackground = true, .hasIdleAnimation = true, .hasFreeSpinOverlayAnimation = true,
      .paylineColors = {0xFFFFFF, 0xE13333, 0xFF6633, 0xFFFF33, 0xC60000, 0x3477FF, 0xAA0BC8, 0xFF52FF, 0x66CCFF},
      .locationBackground = {62, 80}, .locationReels = {103, 140}, .locationBtnSpin = {2535, 1823},
      .locationBtnAutoSpin = {2263, 1855}, .locationBtnBetDown = {1487, 1858}, .locationBtnBetUp = {1083, 1858},
      .locationBtnPayTable = {0, 1864}, .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {333, 2014, 600, 81}, 64}, .dataBet = {64, {1083, 2014, 600, 81}, 64},
      .dataWinnings = {64, {1743, 2014, 600, 81}, 64}, .dataSpins = {200, {2618, 1925, 250, 254}},
      .dataPayoutPopup = {200, {0, 800, 2880, 265}, 260},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 232}},
          {"foreground_right", {2718, 232}}, {"foreground_bottom", {0, 1692}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsLeft, ReelsRight},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsLeft, ReelsRight, ReelsBottomCenter,
          ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// The entries come in the order of commonStrips(3), yet that call could not replace them: it would
// give the three theme symbols 2 as their third value instead of 3. Of the eleven entries, the
// first reel gets ten.
SLOT_MACHINE(SlotCoolWinnings) {
  // The particle lists differ in length from machine to machine. freeSpinParticles has two entries
  // here and six in SlotCorvellaBaby, bigStreakParticles seven here and four in SlotDinoDig, so
  // whatever reads them has to go by the size of the list. jackpotParticles has five in each
  // record of this source. The box of dataSpins ends at 1910 + 270 = 2180, 20 below the frame.
  return {
      .key = "cool_winnings", .gameID = 423, .gameName = "Vozo Zarevuvi",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1616, .reelSpacing = 20,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {A, 1, 3}, {B, 1, 3}, {C, 1, 3}, {Ten, 1, 3},
          {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 1, .smallStreak = 5, .bigStreak = 9,
      .frameColor = 0x2B547D, .payoutOverlayTextColor = 0x0D2D61, .payoutBackgroundColor = 0x70B2CB,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationReels = {120, 160}, .locationBtnSpin = {2499, 1857}, .locationBtnAutoSpin = {2258, 1890},
      .locationBtnBetDown = {935, 1890}, .locationBtnBetUp = {1548, 1890}, .locationBtnPayTable = {0, 1868},
      .locationFreeSpinOverlay = {2210, 1837},
      .dataBank = {68, {316, 1971, 600, 92}, 56}, .dataBet = {68, {1093, 1971, 600, 92}, 56},
      .dataWinnings = {68, {1724, 1971, 600, 92}, 56}, .dataSpins = {200, {2419, 1910, 448, 270}},
      .dataPayoutPopup = {290, {0, 800, 2880, 392}, 240},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1474, 22}, {1469, 1078}},
      .smallStreakParticles = {{1445, 1739}, {1467, 0}, {2880, 889}, {0, 933}},
      .bigStreakParticles = {{1440, 1770}, {1474, 0}, {2880, 926}, {0, 941}, {155, 939}, {2710, 973}, {1475, 175}},
      .spinButtonParticles = {{2642, 1991}},
      .spinCounterParticles = {{2637, 1988}, {2640, 1981}},
  };
}

// The third values are set entry by entry: 3 for Jackpot, 4 for the theme symbols and 8 for the
// cards, where commonStrips leaves the first at its default and writes 2 and 3 for the others.
// Wild stays on reels 1 to 4, because ireelLastWild defaults to 4, the index of the last reel.
SLOT_MACHINE(SlotCorvellaBaby) {
  // The reels are 544 wide, 16 more than posWidth, and have no gaps, so the room between symbols
  // is part of the reels themselves: 5 * 544 = 2720, from x 98 to 2818. hasGameBackground keeps
  // its default; gameBackgroundColor and hasReelBackground are given instead, which no other
  // machine here does. They end at y 138 + 1728 = 1866, below the top of the spin button at 1780.
  return {
      .key = "corvella_baby", .gameID = 622, .gameName = "Corvella Baby",
      .posWidth = 528, .posHeight = 414, .reelWidth = 544, .reelHeight = 1728, .reelSpacing = 0,
      .positions = stripsOf({{Scatter}, {Jackpot, 1, 3}, {Wild, 1, 3}, {A, 1, 4}, {B, 1, 4}, {C, 1, 4}, {D, 1, 4},
          {Ten, 1, 8}, {Jack, 1, 8}, {Queen, 1, 8}, {King, 1, 8}, {Ace, 1, 8}}),
      .wildReel = 2,
      .frameColor = 0x12633E, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0x111111,
      .gameBackgroundColor = 0x359FBA, .hasReelBackground = true, .hasIdleAnimation = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0xFF7433, 0xFFC700, 0x33BA6E, 0x99C500, 0xCC0099, 0x000000},
      .locationReels = {98, 138}, .locationBtnSpin = {2292, 1780}, .locationBtnAutoSpin = {2000, 1868},
      .locationBtnBetDown = {957, 1860}, .locationBtnBetUp = {1288, 1860}, .locationBtnPayTable = {0, 1890},
      .locationFreeSpinOverlay = {1988, 1748},
      .dataBank = {64, {261, 2011, 600, 59}, 52}, .dataBet = {64, {981, 2011, 600, 59}, 52},
      .dataWinnings = {64, {1512, 2011, 600, 59}, 52}, .dataSpins = {220, {2542, 1844, 384, 202}},
      .dataPayoutPopup = {350, {0, 800, 2880, 350}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 462}},
          {"foreground_right", {2684, 462}}, {"foreground_bottom", {0, 1740}}, {"foreground_1", {0, 132}},
          {"foreground_2", {2684, 160}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// Three different reels come of these fourteen entries. The first loses Wild and BonusGame and has
// twelve, the middle three keep all fourteen, and the last loses just BonusGame and has thirteen.
// stripsOf has no test for Retention, so that symbol is on all five reels.
SLOT_MACHINE(SlotDavudedeJackpot) {
  // retentionMeterPoints has twenty points, as many as retentionPointsNeeded asks for, so a change
  // to one needs a change to the other. They run down the right side from y 389 to 1916, about 80
  // apart, with an x of their own for each. The earned and the unearned icon share the corner
  // {2740, 80}, so either can stand in the other's place without a shift. The amounts have boxes
  // 500 wide, which do not meet: dataBet ends at 1439 and dataWinnings starts at 1493.
  return {
      .key = "davudede_jackpot", .gameID = 639, .gameName = "Davudede Jackpot Deluxe",
      .posWidth = 480, .posHeight = 384, .reelWidth = 480, .reelHeight = 1584, .reelSpacing = 52,
      .positions = stripsOf({{Jackpot}, {Scatter}, {BonusGame}, {Wild, 1, 3}, {Retention}, {A, 1, 2}, {B, 1, 2},
          {C, 1, 2}, {D, 1, 2}, {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .smallStreak = 5, .bigStreak = 9,
      .frameColor = 0x62264A, .payoutOverlayTextColor = 0xABDFF3, .payoutBackgroundColor = 0x204545,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xFF1F20, 0xFF6600, 0xFFFF33, 0x29FF2A, 0x9966FF, 0xFF41FF},
      .locationReels = {137, 180}, .locationBtnSpin = {2441, 1854}, .locationBtnAutoSpin = {2027, 1827},
      .locationBtnBetDown = {863, 1986}, .locationBtnBetUp = {1416, 1986}, .locationBtnPayTable = {34, 1963},
      .locationFreeSpinOverlay = {1624, 1768},
      .dataBank = {64, {219, 2000, 500, 78}, 60}, .dataBet = {64, {939, 2000, 500, 78}, 60},
      .dataWinnings = {64, {1493, 2000, 500, 78}, 60}, .dataSpins = {250, {2506, 1860, 370, 305}},
      .dataPayoutPopup = {350, {0, 800, 2880, 427}, 330},
      .jackpotParticles = {{1460, 0}, {1460, 0}, {1460, 0}, {1460, 0}, {1470, 792}},
      .freeSpinParticles = {{1445, 1826}, {1445, 1820}, {1451, 1820}},
      .smallStreakParticles = {{1436, 1800}, {1436, 1800}},
      .bigStreakParticles = {{1436, 1800}, {1438, 1800}, {1455, 152}, {99, 890}, {2770, 1043}, {1462, 0}},
      .spinButtonParticles = {{2594, 1978}},
      .spinCounterParticles = {{2622, 2006}, {2623, 2006}},
      .bonusGame = KbonusGame::LockBox, .bonusGameKey = "slotmachine.bonusgame.davudedejackpot",
      .retentionGame = KbonusGame::SafeCracker, .retentionGameKey = "slotmachine.retentiongame.davudedejackpot",
      .retentionPointsNeeded = 20, .retentionCost = 10, .retentionUnearned = {"retention_unearned", {2740, 80}},
      .retentionEarned = {"retention_earned", {2740, 80}},
      .retentionMeterPoints = {{2796, 389}, {2795, 469}, {2792, 552}, {2788, 632}, {2786, 713}, {2783, 795},
          {2786, 875}, {2786, 955}, {2799, 1036}, {2803, 1117}, {2802, 1197}, {2793, 1277}, {2786, 1358}, {2785, 1437},
          {2783, 1517}, {2792, 1598}, {2802, 1678}, {2816, 1758}, {2796, 1837}, {2784, 1916}},
  };
}

// frameColor and payoutOverlayTextColor hold the same number, written out twice. Neither is taken
// from the other, so a new colour has to go into both if they are to stay equal.
SLOT_MACHINE(SlotDayOfTheDead) {
  // In the three amounts, 0 fills the fourth place so that 0xFFFF00 lands in the fifth; without it
  // the colour would be read as the fourth value. The box of dataSpins leaves the frame on two
  // sides: 2491 + 424 = 2915 is 35 too far right, and 1901 + 324 = 2225 is 65 too low. dataBet
  // ends at 1711, 4 past the start of dataWinnings.
  return {
      .key = "day_of_the_dead", .gameID = 493, .gameName = "Zur oz odo Dade", .jackpotToast = "dayofthedead.2",
      .posWidth = 500, .posHeight = 392, .reelWidth = 500, .reelHeight = 1616, .reelSpacing = 28,
      .positions = commonStrips(4),
      .wildReel = 2,
      .frameColor = 0x690201, .payoutOverlayTextColor = 0x690201, .payoutBackgroundColor = 0x28262A,
      .hasGameBackground = true, .hasFreeSpinOverlayAnimation = true,
      .locationReels = {136, 164}, .locationBtnSpin = {2526, 1830}, .locationBtnAutoSpin = {2252, 1859},
      .locationBtnBetDown = {1011, 1988}, .locationBtnBetUp = {1561, 1988}, .locationBtnPayTable = {23, 1893},
      .dataBank = {68, {350, 2006, 600, 76}, 48, 0, 0xFFFF00}, .dataBet = {68, {1111, 2006, 600, 76}, 48, 0, 0xFFFF00},
      .dataWinnings = {68, {1707, 2006, 600, 76}, 48, 0, 0xFFFF00}, .dataSpins = {290, {2491, 1901, 424, 324}},
      .dataPayoutPopup = {350, {0, 800, 2880, 391}, 240},
      .foregroundElements = {{"foreground_1", {0, 0}}, {"foreground_2", {2586, 0}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1492, 1790}, {1493, 1794}},
      .smallStreakParticles = {{1457, 0}, {1427, 1884}, {2880, 888}, {0, 933}},
      .bigStreakParticles = {{1457, 0}, {1427, 1884}, {2880, 888}, {0, 933}, {1455, 0}, {1431, 2160}},
      .spinButtonParticles = {{2671, 1970}},
      .spinCounterParticles = {{2698, 1980}, {2698, 1980}},
  };
}

// The function has external linkage, so its name has to be unique in slotmachine::configs over all
// sources of this folder; a second definition would fail at link time. The row beside it is a
// const object at namespace scope and therefore local to this source.
SLOT_MACHINE(SlotDetectiveStory) {
  // The reels end at y 140 + 1674 = 1814, below the top of dataSpins at 1748 and the corner of the
  // spin button at 1776, so both reach into the reels in the record. The amounts are 480 wide and
  // stay apart: dataBet ends at 1534, dataWinnings starts at 1695. The background's corner lies 49
  // left of the reels' corner and 20 above it.
  return {
      .key = "detective_story", .gameID = 618, .gameName = "Veravaziz Udiza",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x181818, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0x111111,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xCC0000, 0xDC8245, 0xFFFF66, 0xB36600, 0x99CCFF, 0xFF66FF, 0xCC0099},
      .locationBackground = {60, 120}, .locationReels = {109, 140}, .locationBtnSpin = {2496, 1776},
      .locationBtnAutoSpin = {2236, 1881}, .locationBtnBetDown = {989, 1850}, .locationBtnBetUp = {1454, 1850},
      .locationBtnPayTable = {0, 1932}, .locationFreeSpinOverlay = {2092, 1610},
      .dataBank = {72, {291, 1997, 480, 80}, 76}, .dataBet = {72, {1054, 1997, 480, 80}, 76},
      .dataWinnings = {72, {1695, 1997, 480, 80}, 76}, .dataSpins = {200, {2419, 1748, 340, 258}},
      .dataPayoutPopup = {350, {0, 800, 2880, 451}, 340},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 0}}, {"foreground_right", {2732, 0}},
          {"foreground_bottom", {0, 1796}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// This strip has no Jackpot, unlike the others in this source, and stripsOf does not ask for one.
// Heights are mixed: A, B and C are four rows high, 4 * 400 = 1600, while D and E take one. The
// cards carry a pair of numbers as their fourth value; stripsOf copies whole entries, so the pair
// goes along to each reel.
SLOT_MACHINE(SlotDezuzOveze) {
  // The lower parts do not stand in one line: the amounts are at y 2021, 1961 and 1943, with -6,
  // -3 and 2 as their fourth values, and the bet buttons at 1923 and 1906. Moving the row
  // therefore means changing each number. The middle of dataSpins is at x 2174 + 70 = 2244, just
  // where the particle of spinCounterParticles is. ZBehindButtons is the third value of the spin
  // button's particles, which the other machines here leave at its default.
  return {
      .key = "space_girls", .gameID = 440, .gameName = "Dezuz Oveze", .jackpotToast = "space.2",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 24,
      .positions = stripsOf({{Scatter}, {Wild, 1, 3}, {A, 4, 2}, {B, 4, 2}, {C, 4, 2}, {D, 1, 2}, {E, 1, 2},
          {Ten, 1, 3, {-154, -125}}, {Jack, 1, 3, {-103.8, -162}}, {Queen, 1, 3, {-98, -148}},
          {King, 1, 3, {-71, -154}}, {Ace, 1, 3, {-65, -134}}}),
      .smallStreak = 3, .bigStreak = 5,
      .frameColor = 0x545149, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0x175F53,
      .hasGameBackground = true, .hasIdleAnimation = true, .hasFreeSpinOverlayAnimation = true,
      .hasSpinButtonAnimation = true, .colorPaylineJoints = true,
      .locationBackground = {40, 85}, .locationReels = {115, 138}, .locationBtnSpin = {2412, 1736},
      .locationBtnAutoSpin = {2110, 1878}, .locationBtnBetDown = {920, 1923}, .locationBtnBetUp = {1329, 1906},
      .locationBtnPayTable = {40, 1968}, .locationFreeSpinOverlay = {1441, 1406},
      .locationDialogBonusFreeSpinButton = Point{1582, 1305},
      .dataBank = {50, {350, 2021, 600, 60}, 50, -6}, .dataBet = {50, {1028, 1961, 600, 60}, 50, -3},
      .dataWinnings = {50, {1562, 1943, 600, 60}, 50, 2}, .dataSpins = {45, {2174, 1807, 140, 45}},
      .dataPayoutPopup = {350, {0, 800, 2880, 410}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 384}},
          {"foreground_right", {2788, 384}}, {"foreground_bottom", {0, 1508}}},
      .jackpotParticles = {{1450, 0}, {1450, 0}, {1450, 0}, {1450, 0}, {1450, 1065}},
      .freeSpinParticles = {{2879, 2017}, {2879, 1935}, {2880, 1847}, {2883, 1753}, {2865, 1875}},
      .smallStreakParticles = {{1460, 1754}, {113, 950}, {2788, 950}, {1431, 188}},
      .bigStreakParticles = {{1464, 1793}, {63, 933}, {2817, 933}, {1474, 88}},
      .spinButtonParticles = {{2263, 1980, ZBehindButtons}, {2263, 1980, ZBehindButtons}},
      .spinCounterParticles = {{2244, 1837}},
  };
}

// commonStrips(5) counts the kinds up from A as int(A) + i, so it needs five theme kinds in a row
// in the enum. It makes thirteen entries, twelve of them on the first reel.
SLOT_MACHINE(SlotDinoDig) {
  // The reels are 5 * 512 + 4 * 6 = 2584 wide and run from x 115 to 2699, which leaves 181 on the
  // right, so they are not centred in the record. dataWinnings ends at 2371, 141 past the start of
  // dataSpins. Equal neighbours in a list, such as the two spinButtonParticles, are separate
  // entries, and dropping one shortens the list.
  return {
      .key = "dino_dig", .gameID = 463, .gameName = "Duzi Zuz", .jackpotToast = "dinodig.2",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 6,
      .positions = commonStrips(5),
      .wildReel = 2, .smallStreak = 6, .bigStreak = 11,
      .frameColor = 0x025934, .payoutOverlayTextColor = 0x1F0F02, .payoutBackgroundColor = 0x67340E,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationBackground = {29, 77}, .locationReels = {115, 138}, .locationBtnSpin = {2541, 1822},
      .locationBtnAutoSpin = {2294, 1887}, .locationBtnBetDown = {977, 1985}, .locationBtnBetUp = {1622, 1985},
      .locationBtnPayTable = {7, 1904}, .locationFreeSpinOverlay = {2291, 1808},
      .dataBank = {64, {217, 1994, 600, 70}, 56}, .dataBet = {64, {1155, 1994, 600, 70}, 56},
      .dataWinnings = {64, {1771, 1994, 600, 70}, 56}, .dataSpins = {180, {2230, 1918, 384, 202}},
      .dataPayoutPopup = {350, {0, 800, 2880, 407}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 162}},
          {"foreground_right", {2757, 162}}, {"foreground_bottom", {0, 1764}}, {"foreground_1", {0, 0}},
          {"foreground_2", {2500, 0}}},
      .jackpotParticles = {{1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}},
      .freeSpinParticles = {{1440, 1748}, {1440, 1748}},
      .smallStreakParticles = {{1440, 1750}, {145, 950}, {2733, 950}, {1440, 165}},
      .bigStreakParticles = {{1440, 1750}, {145, 950}, {2733, 950}, {1440, 165}},
      .spinButtonParticles = {{2692, 1968}, {2692, 1968}},
      .spinCounterParticles = {{2358, 1968}, {2358, 1968}},
  };
}

// commonStrips(2, 4) gives two theme symbols, each 4 * 400 = 1600 high, so one of them can fill
// four cells of a reel. With so few kinds there are ten entries, nine on the first reel. The
// streak limits, 2 and 4, are the lowest in this source.
SLOT_MACHINE(SlotFastWomen) {
  // Narrow reels with wide gaps take the same room here as wider ones elsewhere: 5 * 480 + 4 * 60
  // = 2640, just like 5 * 512 + 4 * 20 in SlotCatParty. The box of dataSpins ends at x 2937 and y
  // 2205, which is 57 and 45 outside the frame, and dataBet reaches 14 into dataWinnings.
  return {
      .key = "fast_women", .gameID = 520, .gameName = "Vedi Zivav",
      .posWidth = 480, .posHeight = 400, .reelWidth = 480, .reelHeight = 1648, .reelSpacing = 60,
      .positions = commonStrips(2, 4),
      .wildReel = 2, .smallStreak = 2, .bigStreak = 4,
      .frameColor = 0x9D0C0C, .payoutOverlayTextColor = 0x2D2E2C, .payoutBackgroundColor = 0x323036,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationReels = {121, 150}, .locationBtnSpin = {2520, 1772}, .locationBtnAutoSpin = {2215, 1810},
      .locationBtnBetDown = {990, 1990}, .locationBtnBetUp = {1531, 1990}, .locationBtnPayTable = {19, 1965},
      .locationFreeSpinOverlay = {2240, 1807},
      .dataBank = {56, {308, 2008, 600, 71}, 48}, .dataBet = {56, {1097, 2008, 600, 71}, 48},
      .dataWinnings = {56, {1683, 2008, 600, 71}, 48}, .dataSpins = {200, {2505, 1926, 432, 279}},
      .dataPayoutPopup = {350, {0, 800, 2880, 444}, 270},
      .foregroundElements = {{"foreground_1", {0, 12680}}, {"foreground_2", {521, 1711}}, {"foreground_3", {760, 0}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{45, 1790}, {2830, 1794}, {80, 1852}, {2832, 1852}},
      .smallStreakParticles = {{1457, 1921}, {1457, 0}, {2880, 889}, {0, 933}},
      .bigStreakParticles = {{1453, 1895}, {1457, 0}, {15, 938}, {2834, 1072}, {1448, 1895}, {632, 1063}, {2251, 1046},
          {1709, 1096}, {1167, 1106}},
      .spinButtonParticles = {{2709, 2002}},
      .spinCounterParticles = {{2722, 1892}, {2722, 1982}},
  };
}

// The theme symbols have 4 as their third value, which commonStrips cannot give, as it writes 2
// for each of them. The cards are as there. Eleven entries make the strip, and the first reel gets
// ten.
SLOT_MACHINE(SlotFortuneFestival) {
  // Four cells of 400 are exactly the reelHeight of 1600, with nothing left over, unlike on the
  // other machines here; a larger posHeight would need a larger reelHeight for four to fit. In the
  // record dataWinnings, from x 1705 to 2305, shares 62 with dataBet on its left and 152 with
  // dataSpins on its right. The background's corner lies 32 left of the reels' corner and 44 above
  // it.
  return {
      .key = "fortune_festival", .gameID = 497, .gameName = "Rurevod Ozizozad",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1600, .reelSpacing = 20,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 1, 4}, {B, 1, 4}, {C, 1, 4}, {Ten, 1, 3},
          {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 4, .bigStreak = 8,
      .frameColor = 0x32466B, .payoutOverlayTextColor = 0x2D0F2D, .payoutBackgroundColor = 0x10374E,
      .hasGameBackground = true,
      .locationBackground = {89, 133}, .locationReels = {121, 177}, .locationBtnSpin = {2544, 1824},
      .locationBtnAutoSpin = {2224, 1824}, .locationBtnBetDown = {1065, 1934}, .locationBtnBetUp = {1605, 1934},
      .locationBtnPayTable = {0, 1937}, .locationFreeSpinOverlay = {2217, 1807},
      .dataBank = {64, {434, 1960, 600, 68}, 60}, .dataBet = {64, {1167, 1960, 600, 68}, 60},
      .dataWinnings = {64, {1705, 1960, 600, 68}, 60}, .dataSpins = {220, {2153, 1890, 456, 234}},
      .dataPayoutPopup = {350, {0, 800, 2880, 450}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 208}},
          {"foreground_right", {2788, 208}}, {"foreground_bottom", {0, 1670}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1451, 1800}, {1453, 1842}, {1455, 1828}},
      .smallStreakParticles = {{1431, 1817}, {1432, 1817}, {1455, 121}, {1455, 120}, {2801, 961}, {90, 808}},
      .bigStreakParticles = {{1430, 1816}, {1432, 1816}, {1484, 144}, {1455, 144}, {2711, 975}, {91, 888}, {92, 892},
          {2769, 986}},
      .spinButtonParticles = {{2717, 1992}},
      .spinCounterParticles = {{2374, 1980}, {2374, 1980}},
  };
}

// The third values are chosen one by one, from 2 for Wild, C and D up to 9 for Ace, with the cards
// rising by one from Ten's 5. A is the one symbol given four rows, 4 * 408 = 1632. wildReel and
// both streak limits are left out and keep their defaults.
SLOT_MACHINE(SlotFrightNight) {
  // The reel of 1770 has 138 left over beyond four cells of 408, more than on any other machine
  // here. From y 142 it ends at 1912, lower than the corners of all five buttons, the lowest of
  // which are at 1910. In a Layout the reels are placed first and the buttons after them, so these
  // corners do not decide where the reels end. frameColor and payoutOverlayTextColor are the same
  // number, written twice.
  return {
      .key = "fright_night", .gameID = 660, .gameName = "Fright Night",
      .posWidth = 520, .posHeight = 408, .reelWidth = 520, .reelHeight = 1770, .reelSpacing = 24,
      .positions = stripsOf({{Scatter, 1, 3}, {Jackpot, 1, 4}, {Wild, 1, 2}, {A, 4, 5}, {B, 1, 4}, {C, 1, 2}, {D, 1, 2},
          {Ten, 1, 5}, {Jack, 1, 6}, {Queen, 1, 7}, {King, 1, 8}, {Ace, 1, 9}}),
      .frameColor = 0x2F214A, .payoutOverlayTextColor = 0x2F214A, .payoutBackgroundColor = 0xF3ECB5,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xFF0019, 0xFF6600, 0xFFCD44, 0x8FFF00, 0xFFCC00, 0x95D2FF, 0x9900CC, 0xFF5DFF},
      .locationReels = {90, 142}, .locationBtnSpin = {2480, 1780}, .locationBtnAutoSpin = {2231, 1840},
      .locationBtnBetDown = {1027, 1910}, .locationBtnBetUp = {1534, 1910}, .locationBtnPayTable = {0, 1832},
      .locationFreeSpinOverlay = {2290, 1632}, .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {374, 1990, 600, 59}, 52}, .dataBet = {64, {1118, 1990, 600, 59}, 52},
      .dataWinnings = {64, {1717, 1990, 600, 59}, 52}, .dataSpins = {200, {2472, 1934, 250, 184}},
      .dataPayoutPopup = {350, {0, 800, 2880, 376}, 350},
      .foregroundElements = {{"foreground_left", {0, 0}}, {"foreground_right", {2288, 0}},
          {"foreground_bottom", {0, 1664}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsTopCenter, ReelsTopCenter, ReelsRight,
          ReelsLeft},
      .spinButtonParticles = {ButtonSpin, ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// The symbol and the game are set in two places: BonusGame in the strip brings the symbol onto the
// reels, and bonusGame with bonusGameKey at the end names the game. Of twelve entries the first
// reel gets ten, the middle three all twelve, and the last eleven.
SLOT_MACHINE(SlotFruitShoot) {
  // The box of dataSpins ends at 2505 + 464 = 2969, 89 past the frame's right edge, and at 1850 +
  // 330 = 2180, 20 below it. It also starts 11 above the end of the reels, which is at 173 + 1688
  // = 1861. Four cells of 392 take 1568 of the reel and leave 120 over. The reels are 5 * 500 + 4
  // * 41 = 2664 wide and end at x 2773.
  return {
      .key = "fruit_shoot", .gameID = 381, .gameName = "Fruit Shoot Bonanza",
      .posWidth = 500, .posHeight = 392, .reelWidth = 500, .reelHeight = 1688, .reelSpacing = 41,
      .positions = stripsOf({{Jackpot}, {Scatter}, {BonusGame}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .smallStreak = 3, .bigStreak = 6,
      .frameColor = 0x6E8D9C, .payoutOverlayTextColor = 0x102F10, .payoutBackgroundColor = 0x273437,
      .hasGameBackground = true,
      .locationBackground = {80, 124}, .locationReels = {109, 173}, .locationBtnSpin = {2521, 1820},
      .locationBtnAutoSpin = {2267, 1858}, .locationBtnBetDown = {978, 1922}, .locationBtnBetUp = {1550, 1922},
      .locationBtnPayTable = {35, 1913}, .locationFreeSpinOverlay = {2260, 1823},
      .dataBank = {64, {292, 1972, 600, 73}, 60}, .dataBet = {64, {1104, 1972, 600, 73}, 60},
      .dataWinnings = {64, {1737, 1972, 600, 73}, 60}, .dataSpins = {220, {2505, 1850, 464, 330}},
      .dataPayoutPopup = {350, {0, 800, 2880, 398}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 136}},
          {"foreground_right", {2722, 136}}, {"foreground_bottom", {0, 1732}}, {"foreground_1", {1220, 0}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1473, 0}, {1535, 851}, {1470, 0}},
      .freeSpinParticles = {{1449, 1906}, {1464, 1937}, {20, 1970}},
      .smallStreakParticles = {{1432, 1817}, {1432, 1817}, {1432, 1817}, {1481, 88}, {1489, 88}, {1493, 88}},
      .bigStreakParticles = {{1441, 1834}, {1431, 1815}, {1431, 1815}, {1481, 112}, {1481, 88}, {1489, 88}, {2800, 891},
          {76, 863}, {17, 894}, {10, 872}},
      .spinButtonParticles = {{2687, 1983}},
      .spinCounterParticles = {{2666, 1978}},
      .bonusGame = KbonusGame::FruitShoot, .bonusGameKey = "slotmachine.bonusgame.fruitshoot",
  };
}
// clang-format on

}  // namespace slotmachine::configs
