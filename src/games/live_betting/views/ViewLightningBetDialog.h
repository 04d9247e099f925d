#pragma once

#include "games/live_betting/model/Question.h"
#include "games/live_betting/views/Styles.h"

namespace live_betting {

class MavLightning;

// The strip that offers a lightning bet. Without a Mav it is an example for the help page.
class ViewLightningBetDialog : public SpriteView {
 public:
  ViewLightningBetDialog(Autocleaner* owner, const Outcome& outcome, MavLightning* mav);

  Button* buttonClose() const { return m_buttonClose; }

 private:
  Ref<Button> m_buttonClose;
};

}  // namespace live_betting
