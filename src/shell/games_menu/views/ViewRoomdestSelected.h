#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class Dialog;
}

namespace shell {

class MavGamesMenu;
class MavRoomdest;

// The panel of the selected game: its picture, description and options, and other games that the player may like.
class ViewRoomdestSelected : public SpriteView {
 public:
  // `ptFavorite` is the middle of the right edge of the favourite's star, which lies outside the panel.
  ViewRoomdestSelected(Autocleaner* owner, MavRoomdest* mav, MavGamesMenu* mavGamesMenu, double width, double height,
                       Point ptFavorite);

  Weak<Button> buttonStart;

  double width() const override { return m_width; }
  double height() const override { return m_height; }

 private:
  void addFavorite(Point ptFavorite);
  void onFavoriteChecked();
  void onFavorite();
  void onRecommended();
  Ref<Dialog> mkLowCharmWarning();
  void getCharms();

  const Ref<MavRoomdest> m_mav;
  const Ref<MavGamesMenu> m_mavGamesMenu;
  const double m_width, m_height;
  Ref<Checkbox> m_checkboxFavorite;
  Ref<Container> m_recommended;
};

}  // namespace shell
