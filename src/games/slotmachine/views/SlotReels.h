#pragma once

#include "app/model_view/SpriteView.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {
using namespace app;

class SlotReel;
struct DataSpinResult;

// A set of five reels with its pay lines. It knows neither server nor bets, and serves any game that has a
// `ConfigSlotMachine`:
//
//   reels = make<SlotReels>(this, config);
//   reels->spin();                           at the press
//   reels->stopOn(board);                    when the answer has come; then trig_allStopped
//   reels->highlight(reels->cellsOf(3, 4));  reels->showPayline(3, 4);
//
// The `ConfigSlotMachine` must outlive it. Its size is `rcOfSet(config)`. It needs the shared manifest of the slot
// machines. Its own folder must have "animations/pieces/NAME" (Piece: win) for each symbol and for the ten, besides the
// pictures that the record names.
class SlotReels : public SpriteView {
 public:
  // The seconds from the start to the first stop, and from stop to stop.
  struct Pace {
    double first, between;
  };
  static constexpr Pace kPaid{0.9, 0.25}, kFree{0.6, 0.15};

  SlotReels(Autocleaner* owner, const ConfigSlotMachine& config, const std::string& txfolder = kTxDefaults);
  ~SlotReels() override;

  // Fired when a reel has stopped, and when all of them have.
  const Trig trig_lockIn = trigNext(), trig_allStopped = trigNext();
  int ireelLockedIn() const { return m_ireelLockedIn; }

  void spin();
  // Makes the reels stop with this board, which must fit the machine.
  void stopOn(const Board& board, Pace pace = kPaid);
  // Makes the reels stop quickly in this spin, even if its board comes later.
  void forceQuickStop();
  // The symbols that the player sees, wild reels included.
  Board board() const;

  void setFindPelloraAvailable(bool fAvailable);
  // Covers a reel with the wild animation, until `hideWildReel`.
  void showWildReel(int ireel, bool fArriving = true);
  void animateWildReel();
  void hideWildReel();

  // The cells of a line on its first `creel` reels.
  std::vector<Cell> cellsOf(int iline, int creel) const;
  // Plays these pieces, in frames if that is wanted, and dims all others.
  void highlight(const std::vector<Cell>& rgcell, bool fFramed = false);
  // All that a result wins on this set. More than three lines would hide what they join: then the pieces have frames.
  void showWins(const DataSpinResult& result, int iset = 0);
  // Draws one more line, with frames around its first so many cells.
  void showPayline(int iline, int creelFramed = 0);
  // Takes the lines away too.
  void clearHighlights();

 private:
  struct Reel {
    Ref<SlotReel> reel;
    Ref<DisplayObject> glow;
    Ref<DisplayObject> shade;  // darkens the reel behind pieces that are being animated
    Ref<SpriteArmature> wild;
    bool fAwaited = false;  // whether it may complete a feature
  };

  void advance(double dsecond);
  void addSegment(Point from, Point to, uint32_t color);
  void addFrame(const Rect& rc, uint32_t color);

  const ConfigSlotMachine& m_config;
  std::array<Reel, kReels> m_rgreel;
  const Ref<Container> m_lines = make<Container>();
  glaze::Texture *m_textureLine, *m_textureJoint;
  double m_second = 0;  // since the start
  int m_ireelLockedIn = -1;
  bool m_fSpinning = false, m_fQuick = false;
};

// Mixes a colour with black, or for a share above 1 with white.
uint32_t shade(uint32_t color, double share);

}  // namespace slotmachine
