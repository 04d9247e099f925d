#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// A ribbon across the table, with one or two lines. It is in place from the start, and stays until it is removed.
class SpriteBanner : public ViewOfDraft {
 public:
  static constexpr double kHeight = 340, kY = (TOP_BAR_HEIGHT + kYOwnTray - kHeight) / 2;
  static constexpr int32_t kDtickSweep = 950;

  SpriteBanner(ViewOfDraft* owner, const FString& stBanner, const FString& stSecondary = {}, uint32_t color = kWhite,
               double size = 120);
  ~SpriteBanner() override;

  void sweepIn();
  // Lets the banner sweep in, drift and fade, while its first line shrinks towards the point.
  void playIntro(Point atEnd, const Callback<void()>& functionComplete);

 private:
  void shrinkAway(Point atEnd);

  Ref<DisplayObject> m_quad, m_ribbon;
  std::vector<Ref<Label>> m_rglabel;
};

// The banner with the game's logo and mascot.
Ref<SpriteBanner> mkNewSeriesCard(ViewOfDraft* owner);

}  // namespace fivecarddraft
