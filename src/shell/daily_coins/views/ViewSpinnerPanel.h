#pragma once

#include "app/model_view/SpriteView.h"

namespace services {
class SoundJsonDriven;
}

namespace shell {

class MavDailyCoins;
class MavDailySpinner;
class SpriteSpinner;

// The place of one day: its reel, or for the seventh day a ticket. It is dark, behind the day's plaque, until the reel
// has stopped.
class ViewDailySpinner : public SpriteView {
 public:
  ViewDailySpinner(Autocleaner* owner, MavDailySpinner* mav, bool fEligibleForGiveaway);

  const Trig trig_atRest = trigNext();
  double width() const override { return m_size.x; }
  double height() const override { return m_size.y; }

  // Makes the plaque of a day, centred in an area of that size.
  static Ref<DisplayObject> makeWoodPiece(SpriteXAbstract* sprite, Point size, int32_t day);

 private:
  void addReel();
  void addBonusTile();
  void addTicketTile();
  void addBackground(const Ref<DisplayObject>& background);
  void addCover(const std::string& txnameShadow);
  void onStarted();
  void onStopped();
  void onAtRest();

  const Ref<MavDailySpinner> m_mav;
  Point m_size;
  Ref<SpriteSpinner> m_spinner;
  Ref<DisplayObject> m_cover, m_plaque;
};

// The seven days in a row below the title, and the box with the winnings, which rises when the reels have stopped.
class ViewSpinnerPanel : public SpriteView {
 public:
  static constexpr int32_t DTICK_WINNINGS_BOX_ANIMATION = 400;
  static constexpr double widthPanel = 2163, heightPanel = 840;

  ViewSpinnerPanel(Autocleaner* owner, MavDailyCoins* mav, SoundJsonDriven* sounds);

 private:
  void addTitle();
  void addWinningsBox(int32_t coinTotalWon);
  void onAtRest(bool fLastSpinner);
  void showWinningsBox();

  const Ref<SoundJsonDriven> m_sounds;
  const Ref<Container> m_winnings = make<Container>();
};

}  // namespace shell
