#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class Button;
class Textinput;
}  // namespace display
namespace server {
class Player;
}

namespace profile {

using namespace app;

class MavProfile;

// The search field, the Back button and the tabs. Its origin is the dialog's top left corner.
class ViewTopBar : public SpriteView {
 public:
  ViewTopBar(Autocleaner* owner, MavProfile* mav, double width);

 private:
  void onPlayer();
  void onBlocked();
  void onHistory();
  void updatePrompt();

  const Ref<MavProfile> m_mav;
  Ref<Player> m_player;
  Ref<DisplayObject> m_viewTabs;
  Ref<Textinput> m_textinput;
  Ref<Button> m_buttonBack;
};

}  // namespace profile
