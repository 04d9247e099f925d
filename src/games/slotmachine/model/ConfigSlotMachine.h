#pragma once

#include <optional>
#include <string_view>

#include "base/Geometry.h"
#include "games/slotmachine/model/Paylines.h"

namespace slotmachine {

// All names of a machine's art begin with this. Its own manifest answers those that it has.
inline const std::string kTxDefaults = "games/slotmachines/defaults";

enum class KtallPieceBehavior { kAlwaysTall, kTallOnLockIn };

// An entry of a reel's strip.
struct ModelReelPosition {
  KposType posType;
  int rows = 1, weight = 1;
  Point offset = {};  // nothing is drawn by it
  // Of the second kind, single cells turn; those that stop side by side merge.
  KtallPieceBehavior tallPieceBehavior = KtallPieceBehavior::kAlwaysTall;

  bool fMerges() const { return tallPieceBehavior == KtallPieceBehavior::kTallOnLockIn; }
};
using Strip = std::vector<ModelReelPosition>;

// clang-format off
enum class KparticleLoc {
  // Layers, from the back.
  ZBehindReels, ZBehindForeground, ZBehindButtons, ZInFront,
  // Anchors.
  NoAnchor, ReelsCenter, ReelsTopCenter, ReelsBottomCenter, ReelsBottomLeft, ReelsBottomRight, ReelsLeft, ReelsRight,
  FrameTop, FrameBottom, ButtonSpin, ButtonAutoSpin, FreeSpinCounter,
};
// clang-format on

// Where an effect stands: at a point or at an anchor.
struct DataParticle {
  DataParticle(double x, double y, KparticleLoc z = KparticleLoc::ZInFront) : location{x, y}, z(z) {}
  DataParticle(KparticleLoc xy, KparticleLoc z = KparticleLoc::ZInFront) : z(z), xy(xy) {}

  Point location;
  KparticleLoc z, xy = KparticleLoc::NoAnchor;
};
using Particles = std::vector<DataParticle>;

// A picture of the folder "ui", and its top left corner.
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

// All that tells one machine from another. Each is a function in configs/ that names what differs from these defaults.
// Points are top left corners in the room's 2880 by 2160; `Layout` makes rectangles of them. Reels count from 0.
struct ConfigSlotMachine {
  // The default machine for a key that none has.
  static const ConfigSlotMachine& fromKey(std::string_view key);
  static const ConfigSlotMachine* fromGameid(int32_t gameid);
  static const std::vector<ConfigSlotMachine>& all();

  // Adds the mascot to its reel and works out what is derived. The machines of the table have been through it.
  ConfigSlotMachine finish() &&;

  std::string_view key;  // the url of its game
  int32_t gameID = 0;
  std::string_view gameName;
  std::string_view folder;        // of its art and sounds, unless that is the key
  std::string_view jackpotToast;  // the end of the toast's key, unless that is the key without underscores

  PerReel numVisiblePositions{4, 4, 4, 4, 4};
  int numPaylines = 50;  // of all sets together
  int numReelSets = 1, numReelSetsPerRow = 1;
  double reelSetSpacing = 0;
  double posWidth = 0, posHeight = 0, reelWidth = 0, reelHeight = 0, reelSpacing = 0;
  std::array<Strip, kReels> positions;
  int wildReel = -1;  // in free spins
  int pelloraReel = 4;
  int smallStreak = 6, bigStreak = 12;
  int numBonusFreeSpins = 5;

  uint32_t frameColor = 0;
  uint32_t payoutOverlayTextColor = 0;  // nothing is drawn in it: wins are celebrated in gold on all machines
  uint32_t payoutBackgroundColor = 0xFFFFFF, gameBackgroundColor = 0;
  bool hasGameBackground = false, hasReelBackground = false;
  bool hasIdleAnimation = false, hasFreeSpinOverlayAnimation = false, hasSpinButtonAnimation = false;
  bool hasPaylineAnimation = false, colorPaylineJoints = false;
  std::vector<uint32_t> paylineColors{0xFFFFFF, 0xFF6464, 0x64FF64, 0x6464FF, 0xFFFF64, 0xFF64FF, 0x64FFFF};

  Point locationBackground, locationReels, locationBtnSpin, locationBtnAutoSpin, locationBtnBetDown, locationBtnBetUp;
  Point locationBtnPayTable, locationFreeSpinOverlay;
  std::optional<Point> locationDialogBonusFreeSpinButton;  // nothing is placed by it: the notice is a plain dialog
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
  std::vector<Point> retentionMeterPoints;  // from the top

  // For a game whose pieces have names of their own.
  std::string (*txnameOwnPiece)(KposType kpos, bool fBlurred) = nullptr;

  // Derived. Every set has the same lines; those of the next one have the following ids.
  int maxNumPositions = 0;
  std::span<const Payline> paylines;

  bool hasWildReel() const { return wildReel >= 0; }
  bool supportsLookForPellora() const { return pelloraReel >= 0; }
  // The first entry for a symbol; none if no reel has it.
  const ModelReelPosition* find(KposType kpos) const;
  // Five of them, without a Wild and at the highest bet, win the progressive jackpot.
  KposType kposProgressive() const { return find(KposType::Jackpot) ? KposType::Jackpot : KposType::A; }

  std::string txnamePiece(KposType kpos, bool fBlurred = false, int rowsMerged = 0) const;
  std::string textureBasePath() const;
  std::string soundPath() const;
  std::string jackpotToastKey() const;  // no toast is shown by it
};

// The lists of effects. The entries of one are named by its family and their number: "big_win_1".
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
