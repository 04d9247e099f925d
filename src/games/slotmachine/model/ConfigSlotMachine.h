#pragma once

#include <optional>
#include <string_view>

#include "base/Geometry.h"
#include "games/slotmachine/model/Paylines.h"

namespace slotmachine {

// All names of machines' pictures begin with this. If a machine's own manifest has a name too, its picture is used.
inline const std::string kTxDefaults = "games/slotmachines/defaults";

enum class KtallPieceBehavior { kAlwaysTall, kTallOnLockIn };

// A symbol on a reel's strip.
struct ModelReelPosition {
  KposType posType;
  int rows = 1, weight = 1;
  Point offset = {};  // has no effect
  // With `kTallOnLockIn` the reel turns with single cells, and equal ones that stop side by side merge into a tall
  // piece.
  KtallPieceBehavior tallPieceBehavior = KtallPieceBehavior::kAlwaysTall;

  bool fMerges() const { return tallPieceBehavior == KtallPieceBehavior::kTallOnLockIn; }
};
using Strip = std::vector<ModelReelPosition>;

// clang-format off
enum class KparticleLoc {
  // The layers, from the back to the front.
  ZBehindReels, ZBehindForeground, ZBehindButtons, ZInFront,
  // The anchors.
  NoAnchor, ReelsCenter, ReelsTopCenter, ReelsBottomCenter, ReelsBottomLeft, ReelsBottomRight, ReelsLeft, ReelsRight,
  FrameTop, FrameBottom, ButtonSpin, ButtonAutoSpin, FreeSpinCounter,
};
// clang-format on

// The place of an effect: a point or an anchor, and a layer.
struct DataParticle {
  DataParticle(double x, double y, KparticleLoc z = KparticleLoc::ZInFront) : location{x, y}, z(z) {}
  DataParticle(KparticleLoc xy, KparticleLoc z = KparticleLoc::ZInFront) : z(z), xy(xy) {}

  Point location;
  KparticleLoc z, xy = KparticleLoc::NoAnchor;
};
using Particles = std::vector<DataParticle>;

// A picture from the folder "ui", and the place of its upper left corner.
struct DataUiElement {
  std::string_view name;
  Point location;
  bool fMirrored = false;
};

struct DataTextField {
  double size;
  Rect box;
  double sizeIcon = 0, dyIcon = 0;
  uint32_t color = 0xFFFFFF;
};

enum class KbonusGame { None, FruitShoot, LockBox, SafeCracker, Rozoruzes, SushiTime, Pachinko };

// Everything in which one machine differs from another. Each machine is a function in configs/, which names what
// differs from these defaults. Points are upper left corners in the room's 2880 by 2160; `Layout` turns them into
// rectangles. Reels are counted from 0.
struct ConfigSlotMachine {
  // The machine with this key. An unknown key gives the default machine.
  static const ConfigSlotMachine& fromKey(std::string_view key);
  static const ConfigSlotMachine* fromGameid(int32_t gameid);
  static const std::vector<ConfigSlotMachine>& all();

  // Adds the mascot to its reel, and sets the derived fields. It has been called for all machines of the table.
  ConfigSlotMachine finish() &&;

  std::string_view key;  // the url of its game
  int32_t gameID = 0;
  std::string_view gameName;
  std::string_view folder;        // the folder of its art and sounds; empty if that is the key
  std::string_view jackpotToast;  // the end of the key of its jackpot toast; empty if that is `key` without underscores

  PerReel numVisiblePositions{4, 4, 4, 4, 4};
  int numPaylines = 50;  // of all sets of reels together
  int numReelSets = 1, numReelSetsPerRow = 1;
  double reelSetSpacing = 0;
  double posWidth = 0, posHeight = 0, reelWidth = 0, reelHeight = 0, reelSpacing = 0;
  std::array<Strip, kReels> positions;
  int wildReel = -1;  // the reel that is wild in free spins, or -1
  int pelloraReel = 4;
  int smallStreak = 6, bigStreak = 12;
  int numBonusFreeSpins = 5;

  uint32_t frameColor = 0;
  uint32_t payoutOverlayTextColor = 0;  // has no effect: wins are celebrated in gold on all machines
  uint32_t payoutBackgroundColor = 0xFFFFFF, gameBackgroundColor = 0;
  bool hasGameBackground = false, hasReelBackground = false;
  bool hasIdleAnimation = false, hasFreeSpinOverlayAnimation = false, hasSpinButtonAnimation = false;
  bool hasPaylineAnimation = false, colorPaylineJoints = false;
  std::vector<uint32_t> paylineColors{0xFFFFFF, 0xFF6464, 0x64FF64, 0x6464FF, 0xFFFF64, 0xFF64FF, 0x64FFFF};

  Point locationBackground, locationReels, locationBtnSpin, locationBtnAutoSpin, locationBtnBetDown, locationBtnBetUp;
  Point locationBtnPayTable, locationFreeSpinOverlay;
  std::optional<Point> locationDialogBonusFreeSpinButton;  // has no effect: the notice is a plain dialog
  Point locationPaylinePayout{0, 120};                     // from the middle of the line
  DataTextField dataBank, dataBet, dataWinnings, dataSpins, dataPayoutPopup;
  std::vector<DataUiElement> foregroundElements;

  Particles jackpotParticles, freeSpinParticles, smallStreakParticles, bigStreakParticles, spinButtonParticles;
  Particles autoSpinButtonParticles = Particles(4, KparticleLoc::ButtonAutoSpin);
  Particles spinCounterParticles, paylineLeftParticles, paylineRightParticles, paylineParticles;

  KbonusGame bonusGame = KbonusGame::None;
  std::string_view bonusGameKey, bonusGameConfig, bonusGameTextureOverride;
  KbonusGame retentionGame = KbonusGame::None;
  std::string_view retentionGameKey;
  int retentionPointsNeeded = 0, retentionCost = 0;
  DataUiElement retentionUnearned, retentionEarned;
  std::vector<Point> retentionMeterPoints;  // from the top down

  // Names a piece's texture, for a game with names of its own.
  std::string (*txnameOwnPiece)(KposType kpos, bool fBlurred) = nullptr;

  // Derived fields. All sets have the same lines, and the ids of the lines go on from set to set.
  int maxNumPositions = 0;
  std::span<const Payline> paylines;

  bool hasWildReel() const { return wildReel >= 0; }
  bool supportsLookForPellora() const { return pelloraReel >= 0; }
  // The first entry on any reel for a symbol; none if no reel has it.
  const ModelReelPosition* find(KposType kpos) const;
  // The symbol for the progressive jackpot. Five of it on a line win that, without a Wild and at the highest bet.
  KposType kposProgressive() const { return find(KposType::Jackpot) ? KposType::Jackpot : KposType::A; }

  std::string txnamePiece(KposType kpos, bool fBlurred = false, int rowsMerged = 0) const;
  std::string textureBasePath() const;
  std::string soundPath() const;
  std::string jackpotToastKey() const;  // the key of the jackpot toast's text, which isn't shown yet
};

// The families of effects. A family's name and a number make the name of an effect: "big_win_1".
struct ParticleFamily {
  std::string_view name;
  Particles ConfigSlotMachine::*particles;
  bool fLasts = false;
};
inline constexpr ParticleFamily kParticleFamilies[] = {
    {"big_win", &ConfigSlotMachine::jackpotParticles, true},
    {"free_spins", &ConfigSlotMachine::freeSpinParticles, true},
    {"streak", &ConfigSlotMachine::smallStreakParticles, true},
    {"big_streak", &ConfigSlotMachine::bigStreakParticles, true},
    {"spin_button", &ConfigSlotMachine::spinButtonParticles},
    {"autospin", &ConfigSlotMachine::autoSpinButtonParticles},
    {"spin_counter", &ConfigSlotMachine::spinCounterParticles},
    {"payline_left", &ConfigSlotMachine::paylineLeftParticles},
    {"payline_right", &ConfigSlotMachine::paylineRightParticles},
    {"payline", &ConfigSlotMachine::paylineParticles},
};

}  // namespace slotmachine
