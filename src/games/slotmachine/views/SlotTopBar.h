#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"

namespace server {
class Kcurrency;
class Tourney;
}  // namespace server

namespace slotmachine {
using namespace app;

class LabelSlotWinnings;

// A box with a title, and an amount of a currency, or without one a text.
class SpriteStat : public SpriteX {
 public:
  SpriteStat(Autocleaner* owner, Txman* txman, const FString& stTitle, double width, const Kcurrency* kcurrency);
  ~SpriteStat() override;

  Ref<LabelSlotWinnings> labelCurrency;
  Ref<LabelString> labelText;
};

// The bar at the top of the room. It shows the progressive jackpot, which grows all the time, or in a tournament the
// credits, score and time.
class SlotTopBar : public SpriteView {
 public:
  SlotTopBar(Autocleaner* owner, double progressive, Tourney* tourney);
  ~SlotTopBar() override;

  // Sets the jackpot that the server has told. The display grows towards it.
  void setProgressive(double progressive);
  // A time of hours, minutes and seconds: "01:02:05".
  static std::string formatTime(double milliseconds);

 private:
  void onTourney();
  void onTick();

  const Ref<Tourney> m_tourney;
  const Ref<DelayerGroup> m_delayers = DelayerGroup::mk(this);
  Ref<SpriteStat> m_statJackpot, m_statCredits, m_statScore, m_statTime;
};

}  // namespace slotmachine
