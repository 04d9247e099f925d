#pragma once

#include "games/dodadu/views/ViewLobby.h"

namespace display {
class LabelCoin;
}

namespace dodadu {

// The results of a game. The payments are counted up line by line, and credited while they are.
class ViewDodaduResults : public ViewBetweenGames {
 public:
  ViewDodaduResults(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

 private:
  struct SpriteDodaduPayout {
    Ref<ViewPanel> sprite;
    Ref<LabelCoin> label;
    double value = 0;
  };

  void addFrameAndButtons();
  SpriteDodaduPayout addPayout(const FString& st, bool fShowDots, double value, double y);
  void addSeparator(double y);
  void countLine(std::size_t iline);
  void endCount();
  void showAmount(std::size_t iline, std::string_view, double amount);
  // Ends the counting: shows and credits all that is left.
  void cutCount();

  std::vector<SpriteDodaduPayout> m_lines;
  SpriteDodaduPayout m_total;
  Weak<Tweener> m_tweener;
};

}  // namespace dodadu
