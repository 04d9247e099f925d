#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavWorldmapGames;
class MavWorldmapSocial;

// A picture with buttons on it, which pop in when it comes onto the stage.
class ViewWorldmap : public SpriteView {
 public:
  static constexpr double widthMap = 2880, heightMap = 2160;

 protected:
  // The folder holds its background and its icons.
  ViewWorldmap(Autocleaner* owner, const std::string& txfolder);
  // With the top left corner of its picture at the point.
  Ref<DisplayObject> addButton(const std::string& stIcon, Point at, const Clicked& functionClick);

 private:
  void onAddedToStage();
  void popIn(DisplayObject* dob);

  const std::string m_txfolder;
  const Ref<ImageX> m_background;  // taken at once, so that the buttons don't come before it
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
