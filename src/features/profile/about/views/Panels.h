#pragma once

#include <vector>

#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "features/profile/messages/ViewInboxLazy.h"
#include "platform/glaze/Touch.h"

namespace display {
class Label;
}
namespace server {
class PlayerFull;
}

namespace profile {

using namespace app;

class MavProfilePage;

// A card with the player's avatar, title, level, status and country. The page's other models use this avatar.
class ViewPlayerInfo : public ViewArea {
 public:
  ViewPlayerInfo(Autocleaner* owner, MavProfilePage* mav, double width, double height);

 private:
  void updateLabels();
  void onCardTouched(glaze::TouchEvent& event);

  const Ref<PlayerFull> m_player;
  Ref<DisplayObject> m_card;
  std::vector<Ref<Label>> m_rglabel;
};

// The player's description of himself. It is as high as its text.
class ViewPlayerDescription : public SpriteView {
 public:
  ViewPlayerDescription(Autocleaner* owner, PlayerFull* player, double width, const Callback<void()>& functionDoLayout);

 private:
  void update();

  const Ref<PlayerFull> m_player;
  const Callback<void()> m_functionDoLayout;
  Ref<DisplayObject> m_background;
  Ref<Label> m_labelHeader, m_labelDescription;
};

// A comment on the wall. The wall's owner can delete it.
class ViewBoxmsgComment : public ViewBoxmsgListitemBase {
 public:
  // On a phone there is room for another line, since letters are larger there.
  static double heightComment();
  static Ref<ViewBoxmsgListitemBase> mk(LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox);

  ViewBoxmsgComment(Autocleaner* owner, LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox);

 private:
  void buildUI() override;
  void addText(const Rect& rc);
};

}  // namespace profile
