#pragma once

#include "app/model_view/SpriteView.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {
using namespace app;

class SlotReel;
struct DataSpinResult;

// One set of five reels with its pay lines. It knows no server and no bet, and serves any game that has a record:
//
//   reels = make<SlotReels>(this, config);
//   reels->spin();                           at the press
//   reels->stopOn(board);                    when the answer has come; then trig_allStopped
//   reels->highlight(reels->cellsOf(3, 4));  reels->showPayline(3, 4);
//
// The record outlives it. Its size is `rcOfSet(config)`. It needs the shared slot manifest, and in its own folder, for
// each symbol and for the ten, "animations/pieces/NAME" (Piece: win) beside the pictures that the record names.
class SlotReels : public SpriteView {
 public:
  // Seconds from the start to the first stop, and from stop to stop.
  struct Pace {
    double first, between;
  };
  static constexpr Pace kPaid{0.9, 0.25}, kFree{0.6, 0.15};

  SlotReels(Autocleaner* owner, const ConfigSlotMachine& config, const std::string& txfolder = kTxDefaults);
  ~SlotReels() override;

  // A reel has locked in; all of them have come to rest.
  const Trig trig_lockIn = trigNext(), trig_allStopped = trigNext();
  int ireelLockedIn() const { return m_ireelLockedIn; }

  void spin();
  // The board must fit the record.
  void stopOn(const Board& board, Pace pace = kPaid);
  // Holds for this spin, also if its board comes later.
  void forceQuickStop();
  // What the player sees, wild reels included.
  Board board() const;

  void setFindPelloraAvailable(bool fAvailable);
  // Covers a reel, until all are uncovered.
  void showWildReel(int ireel, bool fArriving = true);
  void animateWildReel();
  void hideWildReel();

  // Of a line's first reels.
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
    Ref<DisplayObject> shade;  // behind its pieces while some of them play
    Ref<SpriteArmature> wild;
    bool fAwaited = false;  // it may bring a feature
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

// A colour mixed with black, or for a share above 1 with white.
uint32_t shade(uint32_t color, double share);

}  // namespace slotmachine
