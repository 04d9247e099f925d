#pragma once

#include "core/helpers/PRandom.h"
#include "display/SpriteX.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {
using namespace app;

// One reel of a `SlotReels`, which tells it the time.
//
// It shows a window of an endless tape that runs downwards. The tape is written just ahead of the window: by chance,
// and with the result once it is time to land, so that nothing ever changes in sight. Each cell is an image of its own,
// which shows its part of a tall piece. A turning reel allocates nothing.
class SlotReel : public SpriteX {
 public:
  static constexpr double kSecondsLanding = 0.25;

  SlotReel(Autocleaner* owner, Txman* txman, const ConfigSlotMachine& config, int ireel, const std::string& txfolder);

  bool fPelloraAvailable = false;

  void start(double secondsDelay);
  // It locks in so many seconds from now; told again, only sooner.
  void stopOn(const Column& column, double seconds);
  void hurry(double seconds);
  // True in the step in which it locks in.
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
    int irow = 0, rows = 1;  // of its piece
    bool fMerged = false;
  };
  struct Pictures {
    glaze::Texture* blurred = nullptr;
    glaze::Texture* still[kReels + 1] = {};  // by merged rows; 0 as it turns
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
  std::vector<Ref<glaze::Image>> m_rgimage;  // from the bottom, and one for the cell that is coming in
  std::vector<Ref<DisplayObject>> m_rgpiecePlaying;

  PRandom m_random{randomFraction() * 1e9};
  std::array<Slot, 32> m_tape;
  int m_indexEnd = 0;     // the first that isn't written
  int m_indexRest = 1;    // of the bottom cell, where it rests or is to
  double m_position = 1;  // the same at this moment
  Phase m_phase = Phase::Rest;
  double m_second = 0;  // since the start, or since it locked in
  std::optional<double> m_secondsLeft;
  Column m_result;
};

}  // namespace slotmachine
