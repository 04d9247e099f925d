#pragma once

#include "app/model_view/SpriteView.h"

namespace server {
class Player;
}

namespace app {
class MavActionitem;
}

namespace display {
class Dialog;
}

namespace rooms {

class MavSocialControls;

// Asks whether the player wants to leave for the lobby.
Ref<Dialog> showLobbyQuestion(Autocleaner* owner, const Callback<void()>& functionConfirm,
                              const Callback<void()>& functionCancel = nullptr);

// The bar along the bottom of a social room. Its manifest must be loaded.
class ViewSocialControls : public SpriteView {
 public:
  static constexpr const char* stManifest = "condo/control_bar/manifest";
  static constexpr double heightBar = 240;

  // The style of the square buttons, for everything that offers a move.
  static Ref<StyleButton> styleAction();

  ViewSocialControls(Autocleaner* owner, MavSocialControls* mav, double width);

  double width() const override { return m_width; }
  double height() const override { return heightBar; }

 private:
  Ref<Button> mkOption(std::string_view stIcon, std::string_view stkeyLabel, const Clicked& functionClick);
  Ref<DisplayObject> mkButtonActionitem(MavActionitem* mav);
  void onOwner(Player* player);
  void showOwner(Player* player);
  void onActionitems();
  void layOutActions();
  void onMore();
  void onGotoLobby();

  const Ref<MavSocialControls> m_mav;
  const double m_width;
  double m_xActionitemFirst = 0;
  const Ref<MvectorDob> m_rgbutton = make<MvectorDob>(true);
  Ref<DisplayObject> m_labelOwner, m_buttonMore;
  Ref<Dialog> m_messagebox;
};

}  // namespace rooms
