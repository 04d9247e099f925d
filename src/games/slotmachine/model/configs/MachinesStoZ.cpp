// The machines from S to Z.
#include "games/slotmachine/model/configs/Machines.h"

namespace slotmachine::configs {

// clang-format off
SLOT_MACHINE(SlotSevenSeasSisters) {
  // Designated initializers have to follow the order in which the config struct declares its
  // fields, and a field left out takes the struct's default. A new field therefore goes in at its
  // declared position, and dropping a line quietly restores the default. This entry, for instance,
  // sets no smallStreak, bigStreak, jackpotToast or bonus game, so those come from the defaults.
  return {
      .key = "seven_seas_sisters", .gameID = 642, .gameName = "Rodiv Ozur Averuzo",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 3,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x612501, .payoutOverlayTextColor = 0x201D17, .payoutBackgroundColor = 0x401301,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xDC0000, 0x7B4D00, 0xCC8E00, 0x1B7E30, 0xA3F1F0, 0x9999FF, 0xB125A5},
      .locationBackground = {100, 97}, .locationReels = {113, 122}, .locationBtnSpin = {2384, 1828},
      .locationBtnAutoSpin = {2140, 1838}, .locationBtnBetDown = {1007, 1854}, .locationBtnBetUp = {1378, 1854},
      .locationBtnPayTable = {18, 1900}, .locationFreeSpinOverlay = {2160, 1728},
      .dataBank = {64, {277, 2017, 600, 72}, 52}, .dataBet = {64, {1038, 2017, 600, 72}, 52},
      .dataWinnings = {64, {1612, 2017, 600, 72}, 52}, .dataSpins = {200, {2349, 1973, 428, 223}},
      .dataPayoutPopup = {350, {0, 800, 2880, 391}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 164}},
          {"foreground_right", {2718, 164}}, {"foreground_bottom", {0, 1508}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsTopCenter, ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// Leaves out payoutOverlayTextColor, so that colour is the struct's default while the frame and
// popup background are set here. Its paylineColors list has nine entries, one more than the eight
// found in most lists here. As in the other lists, index 0 is white, so adding a colour at the
// front would shift every later index.
SLOT_MACHINE(SlotSubmariners) {
  // The readout boxes read as x, y, width, height. Bank covers x 247 to 779, bet 1048 to 1580 and
  // winnings 1640 to 2172, which leaves gaps of 269 and 60 between them. Widening the bet box by
  // more than 60 would run it into the winnings box. All three share y 2005 and height 53, so move
  // them together to keep one line of text.
  return {
      .key = "submariners", .gameID = 628, .gameName = "Zuv Odudozovodo",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1768, .reelSpacing = 5,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x81431B, .payoutBackgroundColor = 0x111111,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xE63434, 0xFF7A33, 0xFFE076, 0xAF0000, 0x5FAAFF, 0x359294, 0xCCCCFF, 0xCCCC99},
      .locationBackground = {84, 21}, .locationReels = {99, 64}, .locationBtnSpin = {2492, 1764},
      .locationBtnAutoSpin = {2188, 1824}, .locationBtnBetDown = {986, 1826}, .locationBtnBetUp = {1438, 1826},
      .locationBtnPayTable = {0, 1861}, .locationFreeSpinOverlay = {2148, 1739},
      .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {68, {247, 2005, 532, 53}, 56}, .dataBet = {68, {1048, 2005, 532, 53}, 56},
      .dataWinnings = {68, {1640, 2005, 532, 53}, 56}, .dataSpins = {160, {2357, 1959, 360, 124}},
      .dataPayoutPopup = {350, {0, 800, 2880, 272}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 140}},
          {"foreground_right", {2656, 140}}, {"foreground_bottom", {0, 1756}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, FrameBottom, FrameBottom, FrameBottom, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsBottomRight, ReelsBottomLeft, ReelsTopCenter},
      .bigStreakParticles = {ReelsBottomCenter, ReelsBottomRight, ReelsBottomLeft, ReelsTopCenter, ReelsBottomCenter,
          ReelsRight, ReelsLeft, ReelsTopCenter, ReelsBottomCenter, ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// Spells out its symbols through stripsOf instead of using commonStrips. An entry with only a
// symbol, such as {Scatter}, leaves its two numbers to their defaults, whereas {Wild, 1, 3} gives
// both. The machine has no background image flag: gameBackgroundColor takes that role and repeats
// the value of frameColor, so a change of tint needs both fields edited.
SLOT_MACHINE(SlotSugarHigh) {
  // The reel is 540 wide while a position is 528, a difference of 12, and reelSpacing is 0, so the
  // extra width is the only gap allowed for between symbols of neighbouring reels. The particle
  // points are plain coordinates: the first spinButtonParticles point sits 22 right of and 203
  // below locationBtnSpin, and will not follow if the button is moved.
  return {
      .key = "sugar_high", .gameID = 637, .gameName = "Vuved Uvar",
      .posWidth = 528, .posHeight = 416, .reelWidth = 540, .reelHeight = 1700, .reelSpacing = 0,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {A, 2, 2}, {B, 2, 2}, {C, 2, 2}, {Ten, 1, 4},
          {Jack, 1, 4}, {Queen, 1, 4}, {King, 1, 4}, {Ace, 1, 4}}),
      .wildReel = 2, .smallStreak = 20, .bigStreak = 40,
      .frameColor = 0x1C233E, .payoutOverlayTextColor = 0x0C1459, .payoutBackgroundColor = 0x161933,
      .gameBackgroundColor = 0x1C233E, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0xFF5A00, 0xFFCC00, 0x74B400, 0x764BAE, 0xCCFFFF, 0xCC0099},
      .locationReels = {90, 118}, .locationBtnSpin = {2516, 1865}, .locationBtnAutoSpin = {2212, 1904},
      .locationBtnBetDown = {867, 1935}, .locationBtnBetUp = {1528, 1935}, .locationBtnPayTable = {3, 1900},
      .locationFreeSpinOverlay = {2222, 1865},
      .dataBank = {64, {192, 1964, 600, 73}, 52}, .dataBet = {64, {965, 1964, 600, 73}, 52},
      .dataWinnings = {64, {1675, 1964, 600, 73}, 52}, .dataSpins = {200, {2463, 1903, 462, 229}},
      .dataPayoutPopup = {350, {0, 800, 2880, 401}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 236}},
          {"foreground_right", {2774, 236}}, {"foreground_bottom", {0, 1664}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1449, 0}, {1436, 851}, {1470, 0}},
      .freeSpinParticles = {{1470, 1844}, {1470, 1835}, {1447, 145}, {1466, 2134}},
      .smallStreakParticles = {{1476, 57}, {1457, 1962}, {48, 953}, {2856, 987}},
      .bigStreakParticles = {{1475, 57}, {1457, 1962}, {48, 953}, {2856, 987}, {1480, 1788}, {1473, 124}},
      .spinButtonParticles = {{2538, 2068}, {2539, 2072}},
      .spinCounterParticles = {{2667, 1968}},
  };
}

// Passes commonStrips its two arguments as (2, 4), the reverse of the (4, 2) used by other
// machines in this list. Both are plain integers, so swapping them still compiles and silently
// changes the strips. No paylineColors are given, yet colorPaylineJoints is on, so the joints work
// with the default colour list.
SLOT_MACHINE(SlotSunAndMoon) {
  // reelHeight is exactly four times posHeight, 4 x 414 = 1656, with nothing to spare; every other
  // machine here has a reel taller than four positions. One bigStreakParticles point carries a
  // third value, ZBehindReels, which sets its depth; the points without it keep the default depth,
  // so preserve that value when adjusting the coordinates.
  return {
      .key = "sun_and_moon", .gameID = 565, .gameName = "Rez udi Dere",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1656, .reelSpacing = 3,
      .positions = commonStrips(2, 4),
      .wildReel = 2,
      .frameColor = 0x5E8A16, .payoutOverlayTextColor = 0x153603, .payoutBackgroundColor = 0xEDE1A2,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .locationBackground = {87, 118}, .locationReels = {113, 142}, .locationBtnSpin = {2555, 1843},
      .locationBtnAutoSpin = {2252, 1843}, .locationBtnBetDown = {1043, 1952}, .locationBtnBetUp = {1607, 1952},
      .locationBtnPayTable = {0, 1894}, .locationFreeSpinOverlay = {2172, 1772},
      .dataBank = {64, {272, 2002, 600, 59}, 64}, .dataBet = {64, {1120, 2002, 600, 59}, 64},
      .dataWinnings = {64, {1694, 2002, 600, 59}, 64}, .dataSpins = {200, {2500, 1940, 428, 183}},
      .dataPayoutPopup = {350, {0, 800, 2880, 412}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 153}},
          {"foreground_right", {2689, 153}}, {"foreground_bottom", {0, 1744}}},
      .jackpotParticles = {{1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}, {1440, 994}},
      .freeSpinParticles = {{1464, 1791}, {1445, 141}, {1472, 1806}, {1446, 142}},
      .smallStreakParticles = {{1445, 140}, {1472, 1806}},
      .bigStreakParticles = {{1445, 140}, {1471, 1806, ZBehindReels}, {1444, 140}, {1444, 140}, {2825, 110}, {65, 152}},
      .spinButtonParticles = {{2706, 1995}},
      .spinCounterParticles = {{2713, 2000}},
  };
}

// The BonusGame symbol on the strips and the bonusGame and bonusGameKey fields at the end belong
// together. Machines here that lack the symbol set none of the bonus fields, so add or remove both
// sides at once. Strip ranks are listed from Ace down to Ten, the opposite of the other stripsOf
// lists that use them.
SLOT_MACHINE(SlotSushiTime) {
  // This payout popup is the exception in size: its box is 2650 wide and 1900 high, where the
  // other machines use the full 2880 width and heights below 500. Do not copy it as a template for
  // them. The eight foreground pieces combine the usual top, left, right and bottom with four
  // numbered ones, each placed by its own top-level coordinates.
  return {
      .key = "sushi_time", .gameID = 562, .gameName = "Zidiv Ariv!", .jackpotToast = "sushi_time",
      .posWidth = 500, .posHeight = 392, .reelWidth = 500, .reelHeight = 1600, .reelSpacing = 48,
      .positions = stripsOf({{Scatter}, {BonusGame}, {Jackpot}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2},
          {D, 1, 2}, {Ace, 1, 2}, {King, 1, 2}, {Queen, 1, 2}, {Jack, 1, 2}, {Ten, 1, 2}}),
      .wildReel = 2, .smallStreak = 5, .bigStreak = 10,
      .frameColor = 0x003346, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0xDEDEDC,
      .hasGameBackground = true,
      .locationBackground = {46, 78}, .locationReels = {97, 182}, .locationBtnSpin = {2520, 1775},
      .locationBtnAutoSpin = {2268, 1822}, .locationBtnBetDown = {1098, 1885}, .locationBtnBetUp = {1651, 1885},
      .locationBtnPayTable = {13, 1842}, .locationFreeSpinOverlay = {2280, 1618},
      .dataBank = {72, {292, 1933, 600, 80}, 60}, .dataBet = {72, {1176, 1933, 600, 80}, 60},
      .dataWinnings = {72, {1745, 1933, 600, 80}, 60}, .dataSpins = {290, {2435, 1892, 600, 324}},
      .dataPayoutPopup = {350, {0, 800, 2650, 1900}, 320},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 104}},
          {"foreground_right", {2824, 104}}, {"foreground_bottom", {0, 1500}}, {"foreground_1", {0, 0}},
          {"foreground_2", {2568, 0}}, {"foreground_3", {0, 878}}, {"foreground_4", {2719, 1375}}},
      .jackpotParticles = {{1484, 0}, {1484, 0}, {1484, 0}, {1502, 0}, {1598, 808}},
      .freeSpinParticles = {{127, 1790}, {2730, 107}, {63, 92}, {2844, 1800}},
      .smallStreakParticles = {{1490, 1780}, {1490, 15}, {1490, 15}},
      .bigStreakParticles = {{1490, 1780}, {1490, 15}, {1490, 15}, {1490, 30}, {5, 908}, {2862, 892}},
      .spinButtonParticles = {{2628, 1968}, {2628, 1963}},
      .spinCounterParticles = {{2710, 2007}},
      .bonusGame = KbonusGame::SushiTime, .bonusGameKey = "slotmachine.bonusgame.sushi_time",
  };
}

// Only two foreground pieces cover this machine, one at x 0 and one at x 2058, instead of the
// four-sided frame. It turns on hasGameBackground without a locationBackground, so the image is
// placed at the struct's default position. To shift the background, add that field between
// paylineColors and locationReels, where the other entries have it.
SLOT_MACHINE(SlotTheExplorer) {
  // The bet box is narrower than its neighbours, 402 against 475, so the three readouts cannot be
  // given one shared width without checking the spacing. Bet spans x 1118 to 1520 and winnings
  // start at 1714. Both spinButtonParticles points are identical; they still count as two list
  // elements, so merging them would shorten the list.
  return {
      .key = "the_explorer", .gameID = 573, .gameName = "Rov Izudedor",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 20,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 4, 2}, {B, 4, 2}, {Ten, 1, 3}, {Jack, 1, 3},
          {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2,
      .frameColor = 0xBE914E, .payoutOverlayTextColor = 0x1A1A1A, .payoutBackgroundColor = 0x111111,
      .hasGameBackground = true,
      .locationReels = {81, 124}, .locationBtnSpin = {2542, 1833}, .locationBtnAutoSpin = {2283, 1838},
      .locationBtnBetDown = {1030, 1975}, .locationBtnBetUp = {1552, 1975}, .locationBtnPayTable = {0, 1836},
      .locationFreeSpinOverlay = {2220, 1798},
      .dataBank = {72, {270, 1992, 475, 91}, 68}, .dataBet = {72, {1118, 1992, 402, 91}, 68},
      .dataWinnings = {72, {1714, 1992, 475, 91}, 68}, .dataSpins = {180, {2355, 1994, 356, 227}},
      .dataPayoutPopup = {350, {0, 800, 2880, 441}, 300},
      .foregroundElements = {{"foreground_1", {0, 0}}, {"foreground_2", {2058, 0}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1429, 0}, {1382, 1773}, {1426, 0}},
      .smallStreakParticles = {{1457, 0}, {1457, 1767}, {1457, 1767}, {1457, 1767}},
      .bigStreakParticles = {{1457, 0}, {1490, 1900}, {2880, 888}, {0, 933}, {1443, 1760}, {1807, 1726}, {1052, 1744}},
      .spinButtonParticles = {{2704, 1985}, {2704, 1985}},
      .spinCounterParticles = {{2558, 2033}, {2588, 2033}},
  };
}

// Sets no wildReel, unlike most machines here, although {Wild, 1, 3} is on its strips; the
// struct's default applies. Adding the field because the others have it would change how this
// machine is set up. It also uses a plain white gameBackgroundColor in place of a background
// image, so there is no locationBackground to keep in step.
SLOT_MACHINE(SlotTopSecret) {
  // Each readout has its own width: bank 430, bet 396 and winnings 498, giving x ranges 269 to
  // 699, 1164 to 1560 and 1691 to 2189. Edit them one by one. In the foreground, the left and
  // right pieces both start at y 176, so a change in the height of the top piece has to be applied
  // to both.
  return {
      .key = "top_secret", .gameID = 550, .gameName = "Zuz Avozid",
      .posWidth = 528, .posHeight = 416, .reelWidth = 528, .reelHeight = 1688, .reelSpacing = 10,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 4, 2}, {B, 4, 2}, {C, 4, 2}, {D, 1, 2}, {E, 1, 2},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .frameColor = 0xC23988, .payoutOverlayTextColor = 0xFFFFFF, .payoutBackgroundColor = 0x141414,
      .gameBackgroundColor = 0xFFFFFF, .colorPaylineJoints = true,
      .locationReels = {101, 137}, .locationBtnSpin = {2566, 1837}, .locationBtnAutoSpin = {2300, 1865},
      .locationBtnBetDown = {1033, 1932}, .locationBtnBetUp = {1558, 1932}, .locationBtnPayTable = {4, 1925},
      .locationFreeSpinOverlay = {2236, 1788},
      .dataBank = {70, {269, 1995, 430, 59}, 60}, .dataBet = {70, {1164, 1995, 396, 59}, 60},
      .dataWinnings = {70, {1691, 1995, 498, 59}, 60}, .dataSpins = {250, {2470, 1889, 428, 212}},
      .dataPayoutPopup = {350, {0, 800, 2880, 296}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 176}},
          {"foreground_right", {2732, 176}}, {"foreground_bottom", {0, 1716}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1469, 2160}, {1421, 1983}, {1418, 1989}, {1461, 0}},
      .smallStreakParticles = {{1441, 2133}, {1448, 1962}, {1438, 80}},
      .bigStreakParticles = {{1488, 1816}, {1490, 1957}, {1438, 103}, {36, 972}, {2839, 962}, {1444, 83}},
      .spinButtonParticles = {{2709, 1974}},
      .spinCounterParticles = {{2680, 1966}, {2680, 1966}},
  };
}

// A bonus machine with more parts than the others: besides the game type and key it names a JSON
// config and a texture manifest path. These are plain strings, so the compiler cannot catch a
// misspelling. The BonusGame symbol on the strips goes with these fields, and removing only one
// side would leave the entry inconsistent.
SLOT_MACHINE(SlotTreasureTides) {
  // bonusGameKey starts with "qy." and writes the machine name without an underscore, while the
  // key field, the JSON name and the manifest path use "treasure_tides". The strings are not
  // derived from one another, so renaming the machine means editing each separately.
  // payoutOverlayTextColor is absent and falls back to the default, even though the popup
  // background is almost black.
  return {
      .key = "treasure_tides", .gameID = 617, .gameName = "Dedazovu Varad",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 4,
      .positions = stripsOf({{Scatter}, {Jackpot}, {BonusGame}, {Wild, 1, 3}, {A, 2, 2}, {B, 2, 2}, {C, 2, 2},
          {Ten, 1, 3}, {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2,
      .frameColor = 0x2A737D, .payoutBackgroundColor = 0x091915,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0xFF6666, 0xFF8435, 0xFFE32A, 0x54AC2B, 0xABA600, 0x894B99, 0x9999CC},
      .locationBackground = {16, 55}, .locationReels = {96, 125}, .locationBtnSpin = {2552, 1863},
      .locationBtnAutoSpin = {2249, 1864}, .locationBtnBetDown = {995, 1923}, .locationBtnBetUp = {1574, 1923},
      .locationBtnPayTable = {13, 1910}, .locationFreeSpinOverlay = {2228, 1624},
      .dataBank = {72, {228, 1978, 600, 72}, 60}, .dataBet = {72, {1089, 1978, 600, 72}, 60},
      .dataWinnings = {72, {1677, 1978, 600, 72}, 60}, .dataSpins = {220, {2306, 1822, 460, 220}},
      .dataPayoutPopup = {350, {0, 800, 2880, 350}, 350},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 192}},
          {"foreground_right", {2692, 192}}, {"foreground_bottom", {0, 1656}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
      .bonusGame = KbonusGame::Pachinko, .bonusGameKey = "qy.slotmachine.bonusgame.treasuretides",
      .bonusGameConfig = "treasure_tides.json",
      .bonusGameTextureOverride = "games/slotmachines/treasure_tides/bonus/manifest",
  };
}

// Calls commonStrips with a single argument and so relies on whatever the helper does when the
// second is left out; this is a different request from the (4, 2) form. The foreground uses
// numbered pieces, two against the left edge and two near x 2600, and not the top, left, right and
// bottom set.
SLOT_MACHINE(SlotTropicalTreat) {
  // A position is 408 high here, not the more common 414, so four of them take 1632 of the 1674
  // reel height and leave 42. Check that remainder when changing either number. The two
  // spinCounterParticles entries are the same anchor listed twice, which makes the list two long.
  return {
      .key = "tropical_treat", .gameID = 541, .gameName = "Vuzevuro Zevor",
      .posWidth = 528, .posHeight = 408, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 5,
      .positions = commonStrips(4),
      .wildReel = 2,
      .frameColor = 0x102F69, .payoutOverlayTextColor = 0x001147, .payoutBackgroundColor = 0x292220,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0xFF9999, 0xFF9966, 0xFFFF66, 0x99FF99, 0x99FFFF, 0xCCCCFF, 0xFFCCFF},
      .locationReels = {112, 168}, .locationBtnSpin = {2540, 1826}, .locationBtnAutoSpin = {2243, 1852},
      .locationBtnBetDown = {1024, 1981}, .locationBtnBetUp = {1538, 1981}, .locationBtnPayTable = {3, 1894},
      .locationFreeSpinOverlay = {2247, 1723},
      .dataBank = {64, {325, 2002, 600, 64}, 52}, .dataBet = {64, {1139, 2002, 600, 64}, 52},
      .dataWinnings = {64, {1736, 2002, 600, 64}, 52}, .dataSpins = {120, {2513, 1946, 370, 159}},
      .dataPayoutPopup = {350, {0, 800, 2880, 463}, 350},
      .foregroundElements = {{"foreground_1", {0, 0}}, {"foreground_2", {0, 856}}, {"foreground_3", {2600, 0}},
          {"foreground_4", {2608, 724}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsBottomCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter, FreeSpinCounter},
  };
}

// jackpotToast is "vazazosbakery.1", a string with its own spelling and suffix that is not built
// from key, which is "vazazos_bakery". Changing one does not update the other. The entry also
// overrides locationDialogBonusFreeSpinButton with the same point, 1450 by 1316, that the other
// machines setting this field use.
SLOT_MACHINE(SlotVazazosBakery) {
  // The bet box is 420 wide between two boxes of 484. Bank covers x 307 to 791, bet 1112 to 1532
  // and winnings 1715 to 2199. Particle points are fixed coordinates and one, at x 2885, lies just
  // past the 2880 width of the payout popup box, so do not assume that points stay inside that
  // width.
  return {
      .key = "vazazos_bakery", .gameID = 582, .gameName = "Vazazo's Bakery", .jackpotToast = "vazazosbakery.1",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4),
      .wildReel = 2,
      .frameColor = 0x784E82, .payoutOverlayTextColor = 0x63044C, .payoutBackgroundColor = 0xD1F2FF,
      .hasGameBackground = true,
      .locationBackground = {77, 132}, .locationReels = {99, 144}, .locationBtnSpin = {2528, 1828},
      .locationBtnAutoSpin = {2232, 1869}, .locationBtnBetDown = {986, 1949}, .locationBtnBetUp = {1535, 1949},
      .locationBtnPayTable = {6, 1923}, .locationFreeSpinOverlay = {2184, 1776},
      .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {58, {307, 1987, 484, 75}, 55}, .dataBet = {58, {1112, 1987, 420, 75}, 55},
      .dataWinnings = {58, {1715, 1987, 484, 75}, 55}, .dataSpins = {250, {2506, 1897, 410, 298}},
      .dataPayoutPopup = {350, {0, 800, 2880, 365}, 290},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 154}},
          {"foreground_right", {2758, 154}}, {"foreground_bottom", {0, 1816}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1470, 0}, {1464, 2046}, {1473, 0}, {1427, 919}},
      .smallStreakParticles = {{1424, 1963}, {51, 1025}, {2827, 1013}, {1467, 20}, {1469, 0}},
      .bigStreakParticles = {{1426, 2148}, {0, 1028}, {2885, 1005}, {1453, 2146}, {1417, 0}, {1474, 28}, {1448, 2080}},
      .spinButtonParticles = {{2703, 1990}},
      .spinCounterParticles = {{2679, 1963}},
  };
}

// Only the lower corners have foreground art: one piece starts at y 1595 on the left and the other
// at y 1631 on the right. There is no locationBackground even though hasGameBackground is on, so
// the background uses the default position. Streak sizes are also left to the defaults.
SLOT_MACHINE(SlotVintageCircus) {
  // The readouts are not on one line: bank is at y 1970, bet at 1981 and winnings at 1980, all 89
  // high. Tidying them to a single y would move the text relative to the artwork. Each particle
  // list here uses named anchors and holds no coordinates, so there are no particle numbers to
  // edit when the layout changes.
  return {
      .key = "vintage_circus", .gameID = 544, .gameName = "Vintage Circus",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4),
      .wildReel = 2,
      .frameColor = 0x192549, .payoutOverlayTextColor = 0x05114E, .payoutBackgroundColor = 0x2A292D,
      .hasGameBackground = true,
      .locationReels = {99, 139}, .locationBtnSpin = {2527, 1826}, .locationBtnAutoSpin = {2251, 1856},
      .locationBtnBetDown = {974, 1947}, .locationBtnBetUp = {1535, 1947}, .locationBtnPayTable = {6, 1913},
      .locationFreeSpinOverlay = {2140, 1602},
      .dataBank = {80, {316, 1970, 600, 89}, 68}, .dataBet = {80, {1111, 1981, 600, 89}, 68},
      .dataWinnings = {80, {1685, 1980, 600, 89}, 68}, .dataSpins = {150, {2413, 2042, 318, 168}},
      .dataPayoutPopup = {350, {0, 800, 2880, 391}, 300},
      .foregroundElements = {{"foreground_1", {0, 1595}}, {"foreground_2", {2728, 1631}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsTopCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// smallStreak and bigStreak are set to 4 and 8, keeping the one to two ratio found in most entries
// that override them. Machines without these fields use the struct's defaults, so the pair should
// be changed together. The strips are listed in full through stripsOf, with A, B and C given the
// same numbers.
SLOT_MACHINE(SlotVirezuDreams) {
  // The free spin counter effect is centred on its box by hand: dataSpins starts at x 2192 and is
  // 440 wide, so its middle is 2192 + 220 = 2412, the x of both spinCounterParticles points. If
  // the box moves or is resized, work that sum out again. The five jackpot points are all {1440,
  // 0}, halfway across the 2880-wide popup box.
  return {
      .key = "virezu_dreams", .gameID = 465, .gameName = "Virezu Dreams",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1636, .reelSpacing = 15,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2}, {Ten, 1, 3},
          {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2, .smallStreak = 4, .bigStreak = 8,
      .frameColor = 0x302D58, .payoutOverlayTextColor = 0xF33338, .payoutBackgroundColor = 0xCDAFBE,
      .hasGameBackground = true,
      .locationBackground = {88, 130}, .locationReels = {137, 159}, .locationBtnSpin = {2492, 1752},
      .locationBtnAutoSpin = {2228, 1859}, .locationBtnBetDown = {977, 1925}, .locationBtnBetUp = {1602, 1925},
      .locationBtnPayTable = {40, 1803}, .locationFreeSpinOverlay = {2218, 1730},
      .dataBank = {72, {280, 1970, 600, 91}, 60}, .dataBet = {72, {1085, 1970, 600, 91}, 60},
      .dataWinnings = {72, {1724, 1970, 600, 91}, 60}, .dataSpins = {220, {2192, 1862, 440, 279}},
      .dataPayoutPopup = {350, {0, 800, 2880, 444}, 280},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 188}},
          {"foreground_right", {2647, 188}}, {"foreground_bottom", {0, 1704}}},
      .jackpotParticles = {{1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}, {1440, 0}},
      .freeSpinParticles = {{1445, 1825}, {1445, 1825}, {1445, 1825}},
      .smallStreakParticles = {{1438, 1800}, {1455, 152}, {98, 890}, {2802, 977}},
      .bigStreakParticles = {{1438, 1800}, {1450, 150}, {99, 890}, {2802, 977}, {1450, 150}, {1450, 150}},
      .spinButtonParticles = {{2659, 1941}},
      .spinCounterParticles = {{2412, 1955}, {2412, 1955}},
  };
}

// The one machine here that sets hasReelBackground, and it pairs that with a gameBackgroundColor
// instead of a full background image. Its jackpotToast, "vodedazofrenzy.2", is again a separate
// string that does not follow from key. A fifth foreground piece, foreground_1 at y 2034, sits
// lower than the bottom piece at 1796.
SLOT_MACHINE(SlotVodedazoFrenzy) {
  // Symbols are narrower than the reel, 512 against 528, which leaves 16 across, and four
  // positions of 400 fill 1600 of the 1668 height. Keep posWidth no larger than reelWidth if the
  // art is resized. The bank readout is at y 1934 while bet and winnings are at 1946, so a
  // vertical shift must be added to each value and not set to one number.
  return {
      .key = "vodedazo_frenzy", .gameID = 506, .gameName = "Vodedazo Frenzy", .jackpotToast = "vodedazofrenzy.2",
      .posWidth = 512, .posHeight = 400, .reelWidth = 528, .reelHeight = 1668, .reelSpacing = 20,
      .positions = stripsOf({{Jackpot}, {Scatter}, {Wild, 1, 3}, {A, 1, 4}, {B, 1, 4}, {C, 1, 4}, {Ten, 1, 3},
          {Jack, 1, 3}, {Queen, 1, 3}, {King, 1, 3}, {Ace, 1, 3}}),
      .wildReel = 2,
      .frameColor = 0x81BE2E, .payoutOverlayTextColor = 0xC10000, .payoutBackgroundColor = 0x002D9B,
      .gameBackgroundColor = 0x2C0202, .hasReelBackground = true, .colorPaylineJoints = true,
      .locationReels = {79, 140}, .locationBtnSpin = {2440, 1796}, .locationBtnAutoSpin = {2168, 1856},
      .locationBtnBetDown = {970, 1926}, .locationBtnBetUp = {1562, 1926}, .locationBtnPayTable = {0, 1918},
      .locationFreeSpinOverlay = {2144, 1794},
      .dataBank = {64, {272, 1934, 600, 64}, 56}, .dataBet = {64, {1061, 1946, 600, 64}, 56},
      .dataWinnings = {64, {1668, 1946, 600, 64}, 56}, .dataSpins = {230, {2313, 1882, 270, 230}},
      .dataPayoutPopup = {350, {0, 800, 2880, 350}, 350},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 160}},
          {"foreground_right", {2820, 160}}, {"foreground_bottom", {0, 1796}}, {"foreground_1", {0, 2034}}},
      .jackpotParticles = {{1466, 0}, {1473, 0}, {1448, 0}, {1435, 851}, {1470, 0}},
      .freeSpinParticles = {{1445, 2145}, {1453, 1882}, {42, 915}, {2843, 930}, {1454, 57}},
      .smallStreakParticles = {{1453, 1821}, {1430, 1991}, {1482, 108}, {1484, 40}},
      .bigStreakParticles = {{1429, 1991}, {26, 936}, {2848, 920}, {1484, 39}, {1432, 1835}, {1482, 108}},
      .spinButtonParticles = {{2675, 1967}, {2665, 1973}},
      .spinCounterParticles = {{2348, 2003}, {2452, 2002}},
  };
}

// foreground_2 is placed twice, at x 0 and at x 2728, and the second placement passes an extra
// true that no other foreground element here uses. One texture therefore serves both sides, and
// replacing its art changes both. Dropping the true would make the right piece take the default
// for that option.
SLOT_MACHINE(SlotWesternStud) {
  // paylineColors has six entries, the shortest list among these machines, so do not rely on an
  // index of 6 or 7 being present just because other lists have eight. The streak sizes are 15 and
  // 30. smallStreakParticles and bigStreakParticles hold the same four anchors in the same order,
  // but they are separate lists and an edit to one leaves the other alone.
  return {
      .key = "western_stud", .gameID = 496, .gameName = "Western Stud",
      .posWidth = 528, .posHeight = 408, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4),
      .wildReel = 2, .smallStreak = 15, .bigStreak = 30,
      .frameColor = 0x771E1D, .payoutOverlayTextColor = 0x2E0D0E, .payoutBackgroundColor = 0x252427,
      .hasGameBackground = true, .colorPaylineJoints = true,
      .paylineColors = {0xFFFFFF, 0x3399FF, 0x99FF99, 0xCC3333, 0xCC9900, 0xFFFF99},
      .locationBackground = {68, 111}, .locationReels = {99, 165}, .locationBtnSpin = {2508, 1788},
      .locationBtnAutoSpin = {2228, 1855}, .locationBtnBetDown = {1012, 1961}, .locationBtnBetUp = {1527, 1961},
      .locationBtnPayTable = {2, 1911}, .locationFreeSpinOverlay = {2252, 1824},
      .dataBank = {64, {324, 1993, 600, 77}, 52}, .dataBet = {64, {1140, 1993, 600, 77}, 52},
      .dataWinnings = {64, {1722, 1993, 600, 77}, 52}, .dataSpins = {180, {2382, 2003, 396, 216}},
      .dataPayoutPopup = {350, {0, 800, 2880, 420}, 400},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 155}},
          {"foreground_right", {2784, 155}}, {"foreground_bottom", {0, 1698}}, {"foreground_1", {0, 0}},
          {"foreground_2", {0, 0}}, {"foreground_2", {2728, 0}, true}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter, FreeSpinCounter},
  };
}

// Has the lowest streak sizes of the entries that set them, 3 and 6, so a change of one or two is
// large in proportion. freeSpinParticles has two entries, the shortest such list here; its length
// differs from machine to machine, in contrast to jackpotParticles, which has five in each entry.
SLOT_MACHINE(SlotWinterKiss) {
  // Readout text values are 44 and 44, smaller than elsewhere in this list, around boxes that are
  // 57 high; raise the box height along with them. Bank spans x 324 to 924, bet 1099 to 1699 and
  // winnings 1727 to 2327, so only 28 separates the last two, and a wider bet box would soon meet
  // the winnings box.
  return {
      .key = "winter_kiss", .gameID = 509, .gameName = "Winter Kiss",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4),
      .wildReel = 2, .smallStreak = 3, .bigStreak = 6,
      .frameColor = 0x383F6A, .payoutOverlayTextColor = 0x000001, .payoutBackgroundColor = 0x222023,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0x990000, 0xFF6600, 0xCC9900, 0x660000, 0x666600, 0xCCFF00, 0x9933FF},
      .locationBackground = {67, 108}, .locationReels = {99, 139}, .locationBtnSpin = {2520, 1813},
      .locationBtnAutoSpin = {2236, 1847}, .locationBtnBetDown = {972, 1939}, .locationBtnBetUp = {1581, 1939},
      .locationBtnPayTable = {20, 1897}, .locationFreeSpinOverlay = {2052, 1616},
      .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {44, {324, 1986, 600, 57}, 44}, .dataBet = {44, {1099, 1986, 600, 57}, 44},
      .dataWinnings = {44, {1727, 1986, 600, 57}, 44}, .dataSpins = {200, {2316, 1942, 498, 258}},
      .dataPayoutPopup = {350, {0, 800, 2880, 451}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 220}},
          {"foreground_right", {2756, 220}}, {"foreground_bottom", {0, 1704}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsTopCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// Uses the two-argument commonStrips(4, 2) with raw particle coordinates, so its strip setup is
// shared with other machines while its effects are tuned by hand. The fourth jackpot point, {1483,
// 1060}, is the one placed well down the screen; the other four are at y 0. Keep that order, since
// it matches the named lists, where ReelsCenter is fourth.
SLOT_MACHINE(SlotZavazizarAndRainbows) {
  // Bet and winnings are close together: bet ends at 990 + 600 = 1590 and winnings begin at 1614,
  // a gap of 24. The spin button effect is at {2673, 1977}, which is 164 right of and 161 below
  // locationBtnSpin. It is a fixed point, so apply any move of the button to it as well.
  return {
      .key = "zavazizar_and_rainbows", .gameID = 598, .gameName = "Zavazizar and Rainbows",
      .posWidth = 528, .posHeight = 414, .reelWidth = 528, .reelHeight = 1674, .reelSpacing = 10,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x385927, .payoutOverlayTextColor = 0x122A06, .payoutBackgroundColor = 0x3F3D3D,
      .hasGameBackground = true,
      .locationBackground = {65, 106}, .locationReels = {99, 144}, .locationBtnSpin = {2509, 1816},
      .locationBtnAutoSpin = {2224, 1882}, .locationBtnBetDown = {957, 1849}, .locationBtnBetUp = {1442, 1849},
      .locationBtnPayTable = {13, 1942}, .locationFreeSpinOverlay = {2135, 1720},
      .locationDialogBonusFreeSpinButton = Point{1450, 1316},
      .dataBank = {64, {268, 2012, 600, 67}, 68}, .dataBet = {64, {990, 2012, 600, 67}, 68},
      .dataWinnings = {64, {1614, 2012, 600, 67}, 68}, .dataSpins = {200, {2344, 1949, 432, 209}},
      .dataPayoutPopup = {350, {0, 800, 2880, 391}, 350},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 248}},
          {"foreground_right", {2732, 248}}, {"foreground_bottom", {0, 1676}}},
      .jackpotParticles = {{1466, 0}, {1461, 0}, {1461, 0}, {1483, 1060}, {1459, 0}},
      .freeSpinParticles = {{1403, 1836}, {1400, 1979}, {1413, 1833}},
      .smallStreakParticles = {{1506, 1939}, {1500, 1844}, {1544, 65}, {2830, 959}, {46, 962}},
      .bigStreakParticles = {{1506, 1939}, {1500, 1844}, {1544, 66}, {2830, 959}, {46, 963}, {1543, 192}},
      .spinButtonParticles = {{2673, 1977}},
      .spinCounterParticles = {{2544, 2004}, {2557, 2016}},
  };
}

// The strips hold no card ranks: after Scatter, Jackpot and Wild come A to L, twelve symbols with
// identical numbers, making fifteen entries in all. Any code or art change that expects Ten to Ace
// does not fit this machine. wildReel is left out, so its default applies even though Wild is on
// the strips.
SLOT_MACHINE(SlotZodiacZoo) {
  // The streak sizes are 6 and 10, which breaks the doubling seen in the other entries that set
  // them, so bigStreak should not be worked out from smallStreak. freeSpinParticles repeats one
  // anchor ten times; the repetition is what gives the list its length, and removing duplicates
  // would leave a single entry. One foreground piece, at {2376, 1488}, is all the overlay art
  // used.
  return {
      .key = "zodiac_zoo", .gameID = 510, .gameName = "Vazido Zar",
      .posWidth = 512, .posHeight = 400, .reelWidth = 512, .reelHeight = 1645, .reelSpacing = 20,
      .positions = stripsOf({{Scatter}, {Jackpot}, {Wild, 1, 3}, {A, 1, 2}, {B, 1, 2}, {C, 1, 2}, {D, 1, 2}, {E, 1, 2},
          {F, 1, 2}, {G, 1, 2}, {H, 1, 2}, {I, 1, 2}, {J, 1, 2}, {K, 1, 2}, {L, 1, 2}}),
      .smallStreak = 6, .bigStreak = 10,
      .frameColor = 0x506F1C, .payoutOverlayTextColor = 0x4F0000, .payoutBackgroundColor = 0x9BDE80,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0xFF0000, 0xFF6600, 0xFFC33A, 0xCC0000, 0x7EFFFF, 0x9900CC, 0xFF49FF},
      .locationReels = {124, 150}, .locationBtnSpin = {2532, 1864}, .locationBtnAutoSpin = {2296, 1900},
      .locationBtnBetDown = {949, 1924}, .locationBtnBetUp = {1602, 1924}, .locationBtnPayTable = {1, 1886},
      .locationFreeSpinOverlay = {2280, 1845},
      .dataBank = {64, {268, 1970, 600, 81}, 60}, .dataBet = {64, {1066, 1970, 600, 81}, 60},
      .dataWinnings = {64, {1727, 1970, 600, 81}, 60}, .dataSpins = {200, {2269, 1913, 370, 252}},
      .dataPayoutPopup = {350, {0, 800, 2880, 441}, 330},
      .foregroundElements = {{"foreground_1", {2376, 1488}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter, ReelsBottomCenter,
          ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsRight, ReelsLeft},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}

// The reel is 542 wide and the position 528, with reelSpacing 0, so the 14 units between symbols
// come from the reel width. Raising reelSpacing as well would widen the whole set of reels. Named
// anchors are used for particles, with FrameBottom in the middle three free spin entries and
// ReelsBottomCenter at both ends.
SLOT_MACHINE(SlotZudazoriz) {
  // The bet buttons are slightly uneven, bet down at y 1843 and bet up at 1847, so a vertical move
  // should add the same amount to both instead of giving them one value. left and right foreground
  // pieces start at y 300, the lowest start in this list, and have to move together if the top
  // piece changes height.
  return {
      .key = "zudazoriz", .gameID = 629, .gameName = "Zudazoriz Music City",
      .posWidth = 528, .posHeight = 414, .reelWidth = 542, .reelHeight = 1674, .reelSpacing = 0,
      .positions = commonStrips(4, 2),
      .wildReel = 2,
      .frameColor = 0x530007, .payoutOverlayTextColor = 0xCCE6CF, .payoutBackgroundColor = 0x1B1A1A,
      .hasGameBackground = true,
      .paylineColors = {0xFFFFFF, 0x990000, 0xCC9900, 0xFFFF33, 0xC04200, 0x3366FF, 0xFF28FF, 0xFF99FF},
      .locationBackground = {44, 0}, .locationReels = {86, 100}, .locationBtnSpin = {2436, 1885},
      .locationBtnAutoSpin = {2143, 1903}, .locationBtnBetDown = {1049, 1843}, .locationBtnBetUp = {1419, 1847},
      .locationBtnPayTable = {16, 1946}, .locationFreeSpinOverlay = {2108, 1696},
      .dataBank = {64, {294, 2016, 600, 64}, 50}, .dataBet = {64, {1077, 2016, 600, 64}, 50},
      .dataWinnings = {64, {1630, 2016, 600, 64}, 50}, .dataSpins = {220, {2284, 1755, 400, 220}},
      .dataPayoutPopup = {350, {0, 800, 2880, 351}, 300},
      .foregroundElements = {{"foreground_top", {0, 0}}, {"foreground_left", {0, 300}},
          {"foreground_right", {2764, 300}}, {"foreground_bottom", {0, 1700}}},
      .jackpotParticles = {FrameTop, FrameTop, FrameTop, ReelsCenter, FrameTop},
      .freeSpinParticles = {ReelsBottomCenter, FrameBottom, FrameBottom, FrameBottom, ReelsBottomCenter},
      .smallStreakParticles = {ReelsBottomCenter, ReelsTopCenter},
      .bigStreakParticles = {ReelsBottomCenter, ReelsTopCenter, ReelsRight, ReelsLeft, ReelsBottomCenter,
          ReelsTopCenter, ReelsBottomCenter, ReelsTopCenter},
      .spinButtonParticles = {ButtonSpin},
      .spinCounterParticles = {FreeSpinCounter},
  };
}
// clang-format on

}  // namespace slotmachine::configs
