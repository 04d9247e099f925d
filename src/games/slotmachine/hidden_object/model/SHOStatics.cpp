/*
 * Describes the game's symbols and its slot machine, and builds the names of its textures. The
 * symbol table is the common source: messages are matched against its keys, and pictures and names
 * are looked up by position type. The machine's record is built once, on first request, and refers
 * back to txnameOfSymbol for the pictures of its pieces.
 */
#include "games/slotmachine/hidden_object/model/SHOStatics.h"

#include <algorithm>

#include "base/Text.h"

namespace slotmachine::hidden {

namespace shoStatics_cpp {

using enum KposType;

// The ten must stay first, because symbolOf falls back on the front entry. The last four have no
// text key, so their stkeyName is empty.
constexpr Symbol kSymbols[] = {
    {"ten", Ten, "symbol_royal10", "qy.slotshiddenobject.murdermystery.ingame.symbol.ten"},
    {"jack", Jack, "symbol_royalj", "qy.slotshiddenobject.murdermystery.ingame.symbol.jack"},
    {"queen", Queen, "symbol_royalq", "qy.slotshiddenobject.murdermystery.ingame.symbol.queen"},
    {"king", King, "symbol_royalk", "qy.slotshiddenobject.murdermystery.ingame.symbol.king"},
    {"ace", Ace, "symbol_royala", "qy.slotshiddenobject.murdermystery.ingame.symbol.ace"},
    {"a", A, "symbol_high1", "qy.slotshiddenobject.murdermystery.ingame.symbol.magnifying"},
    {"b", B, "symbol_high2", "qy.slotshiddenobject.murdermystery.ingame.symbol.gloves"},
    {"c", C, "symbol_high3", "qy.slotshiddenobject.murdermystery.ingame.symbol.book"},
    {"d", D, "symbol_high4", "qy.slotshiddenobject.murdermystery.ingame.symbol.brush"},
    {"scatter", Scatter, "symbol_freespins"},
    {"bonus game", BonusGame, "symbol_bonus"},
    {"wild", Wild, "symbol_wild"},
    {"superwild", kSuperWild, "symbol_superwild"},
};

// The payline count is the constant by which Round multiplies the bet, so price and lines agree.
// The reel's height is four positions of 260, which makes 1040.
ConfigSlotMachine machine() {
  // clang-format off
  ConfigSlotMachine config{
      .key = "murder_mystery", .gameID = 638, .gameName = "Murder Mystery",
      .numPaylines = SHOStatics::BET_NUMBER,
      .posWidth = 256, .posHeight = 260, .reelWidth = 256, .reelHeight = 1040, .reelSpacing = 8,
      .wildReel = 2, .pelloraReel = -1,
      .frameColor = 0x3A1C2C, .colorPaylineJoints = true,
  };
  // clang-format on
  config.txnameOwnPiece = &txnameOfSymbol;
  // Reels count from 0. The first gets neither wilds nor bonus symbols, the last gets wilds but no
  // bonus, and only reel 2 gets the super wild.
  for (int ireel = 0; ireel < kReels; ++ireel) {
    Strip& strip = config.positions[ireel];
    strip = {{Ten, 1, 7}, {Jack, 1, 7}, {Queen, 1, 6}, {King, 1, 6}, {Ace, 1, 6},
             {A, 1, 4},   {B, 1, 4},    {C, 1, 5},     {D, 1, 5},    {Scatter}};
    if (ireel > 0) strip.push_back({Wild, 1, 3});
    if (ireel > 0 && ireel < kReels - 1) strip.push_back({BonusGame, 1, 2});
    if (ireel == config.wildReel) strip.push_back({kSuperWild});
  }
  return std::move(config).finish();
}

}  // namespace shoStatics_cpp

std::string tx(std::string_view name) {
  return text("games/slots_hidden_object/murder_mystery/", name);
}

std::span<const Symbol> symbols() {
  return shoStatics_cpp::kSymbols;
}

const Symbol& symbolOf(KposType kpos) {
  auto found = std::ranges::find(symbols(), kpos, &Symbol::kpos);
  return found != symbols().end() ? *found : symbols().front();
}

// A blurred ace gives "ingame/symbol_royala_2" below the game's folder; the super wild uses its
// plain picture even when blurred is asked for.
std::string txnameOfSymbol(KposType kpos, bool fBlurred) {
  return tx(text("ingame/", symbolOf(kpos).texture, fBlurred && kpos != kSuperWild ? "_2" : ""));
}

const ConfigSlotMachine& configMachine() {
  // The record is allocated once and never destroyed, so references to it hold even while the
  // program shuts down.
  static const ConfigSlotMachine& config = *new auto(shoStatics_cpp::machine());
  return config;
}

}  // namespace slotmachine::hidden
