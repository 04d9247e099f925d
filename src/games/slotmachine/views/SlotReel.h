#pragma once

#include "core/helpers/PRandom.h"
#include "display/SpriteX.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {
using namespace app;

// One reel of a `SlotReels`, which moves it on.
//
// A reel is a window on an endless tape that runs downwards. Symbols are written on the tape just ahead of the window:
// first by chance, and when the reel is to stop, those of the result. So nothing ever changes in sight. Each cell is an
// image of its own, which shows its part of a tall piece. A turning reel allocates no memory.
class SlotReel : public SpriteX {
 public:
  static constexpr double kSecondsLanding = 0.25;

  SlotReel(Autocleaner* owner, Txman* txman, const ConfigSlotMachine& config, int ireel, const std::string& txfolder);

  bool fPelloraAvailable = false;

  void start(double secondsDelay);
  // Makes the reel stop with this column, in so many seconds. `hurry` can only make that sooner.
  void stopOn(const Column& column, double seconds);
  void hurry(double seconds);
  // Moves the reel on. Returns true in the step in which it stops.
  bool advance(double dsecond);
  bool fAtRest() const { return m_phase == Phase::Rest; }

  Column column() const;
  // Plays the pieces in these rows, a bit for each, and dims the others. Gives where it shows them.
  std::vector<Rect> highlight(unsigned rows);
  void clearHighlights();

 private:
  enum class Phase { Rest, Turning, Landing, Bouncing };
  struct Slot {
    KposType kpos = KposType::Ten;
    int irow = 0, rows = 1;  // the row of the cell within its piece, and the piece's height
    bool fMerged = false;
  };
  struct Pictures {
    glaze::Texture* blurred = nullptr;
    glaze::Texture* still[kReels + 1] = {};  // by the number of merged rows; 0 while turning
  };

  Slot& slot(int index) { return m_tape[unsigned(index) % m_tape.size()]; }
  const Slot& slotInRow(int irow) const { return m_tape[unsigned(m_indexRest + m_rows - 1 - irow) % m_tape.size()]; }
  void loadPictures(KposType kpos);
  void writeByChance();
  void writeResult();
  void merge();
  void show();

  const ConfigSlotMachine& m_config;
  const Strip& m_strip;
  const std::string m_txfolder;
  const int m_rows;
  Pictures m_pictures[kCountKposType];
  std::vector<Ref<glaze::Image>> m_rgimage;  // from the bottom; the last is for the cell that is coming in
  std::vector<Ref<DisplayObject>> m_rgpiecePlaying;

  PRandom m_random{randomFraction() * 1e9};
  std::array<Slot, 32> m_tape;
  int m_indexEnd = 0;     // the index of the first cell that hasn't been written
  int m_indexRest = 1;    // the index of the cell at the bottom when the reel rests
  double m_position = 1;  // the cell at the bottom now, with a fraction
  Phase m_phase = Phase::Rest;
  double m_second = 0;  // since the start, or since the reel has stopped
  std::optional<double> m_secondsLeft;
  Column m_result;
};

}  // namespace slotmachine
