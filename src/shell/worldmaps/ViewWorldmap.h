#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavWorldmapGames;
class MavWorldmapSocial;

// The base of the world maps: a picture with buttons, which pop in when it is added to the stage.
class ViewWorldmap : public SpriteView {
 public:
  static constexpr double widthMap = 2880, heightMap = 2160;

 protected:
  // `txfolder` is the folder of its background and its icons.
  ViewWorldmap(Autocleaner* owner, const std::string& txfolder);
  // Adds a button. `at` is the top left corner of its picture.
  Ref<DisplayObject> addButton(const std::string& stIcon, Point at, const Clicked& functionClick);

 private:
  void onAddedToStage();
  void popIn(DisplayObject* dob);

  const std::string m_txfolder;
  const Ref<ImageX> m_background;  // created first, so that it doesn't appear after the buttons
  const Ref<Container> m_buttons = make<Container>();
};

class ViewWorldmapGames : public ViewWorldmap {
 public:
  ViewWorldmapGames(Autocleaner* owner, MavWorldmapGames* mav);

 private:
  void onOfferTournaments();

  const Ref<MavWorldmapGames> m_mav;
  Ref<DisplayObject> m_buttonTournaments;
};

class ViewWorldmapSocial : public ViewWorldmap {
 public:
  ViewWorldmapSocial(Autocleaner* owner, MavWorldmapSocial* mav);
};

}  // namespace shell
