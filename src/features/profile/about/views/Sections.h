#pragma once

#include "features/profile/about/views/ViewSection.h"

namespace display {
class Dialog;
class SpriteRow;
}  // namespace display
namespace server {
class Player;
}

namespace profile {

using namespace app;

class MavCrushes;
class MavReceivedGifts;
class MavSendCrush;
class MavSpouse;

// The player whom the shown player has married. If there is none, the proposals that wait for him, or a button to
// propose to him.
class ViewSpouse : public ViewSection {
 public:
  ViewSpouse(Autocleaner* owner, MavSpouse* mav, const Callback<void()>& functionNotifyHeightChanged);

 private:
  double build(SpriteRow* body) override;
  double addMarriage(SpriteRow* body, double y);
  double addSingle(SpriteRow* body, double y);
  void askForDivorce();
  Ref<Dialog> mkDialogRing();

  const Ref<MavSpouse> m_mav;
  bool m_fShownSingle = false;
};

// Who holds the player's heart, and whose hearts he holds.
class ViewCrushes : public ViewSection {
 public:
  ViewCrushes(Autocleaner* owner, MavCrushes* mav, const Callback<void()>& functionNotifyHeightChanged);

 private:
  void onLoaded();
  double build(SpriteRow* body) override;
  double addReceived(SpriteRow* body, double y);
  Ref<DisplayObject> addPlayer(SpriteRow* body, const Player* player, double y);
  Ref<Dialog> mkQuestion(MavSendCrush* mav);

  const Ref<MavCrushes> m_mav;
  int32_t m_cheartShown = -1;
};

// The newest gifts, and a button that shows all of them.
class ViewReceivedGifts : public ViewSection {
 public:
  ViewReceivedGifts(Autocleaner* owner, MavReceivedGifts* mav, const Callback<void()>& functionNotifyHeightChanged);

 private:
  void onLoaded();
  double build(SpriteRow* body) override;

  const Ref<MavReceivedGifts> m_mav;
};

}  // namespace profile
