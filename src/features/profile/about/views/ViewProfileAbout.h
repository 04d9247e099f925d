#pragma once

#include "display/layout/Layr.h"
#include "features/profile/shared/ViewProfilePage.h"
#include "platform/glaze/Touch.h"

namespace display {
class Dialog;
class SpriteScrollable;
}  // namespace display

namespace profile {

using namespace app;

class MavProfileAbout;
class MavRemoveFriend;
class ViewInboxLazy;

// The page has two columns that scroll together. The left one and the About Me panel are in a scroll area. The wall is
// a lazy list beside it, which moves up with them until it reaches the top, and then scrolls its own entries.
class ViewProfileAbout : public ViewProfilePage {
 public:
  ViewProfileAbout(Autocleaner* owner, MavProfileAbout* mav, double width, double height);

 private:
  void buildUI();
  void buildTopButtons();
  void buildLeftColumn();
  void buildRightColumn();
  void buildShades();
  void bindFlows();

  void onRelation();
  void onCoinTotal();
  void doLayout();
  void updateScrollRange();
  void onScroll();

  void onDescriptionTouched(glaze::TouchEvent& event);
  void onMenuVisible();
  Ref<Dialog> mkQuestionRemoveFriend(MavRemoveFriend* mav);
  Ref<Dialog> mkNoticeSpam();
  void askForceDisconnect();

  const Ref<MavProfileAbout> m_mav;
  Ref<SpriteScrollable> m_scrollable;
  Ref<DisplayObject> m_viewPlayerInfo, m_viewCoins, m_viewDescription;
  // The sections below those views, and the gaps between them.
  Rglayp m_rglaypSections;
  Ref<ViewInboxLazy> m_viewComments;
  Ref<DisplayObject> m_dividerTop, m_shadeTop, m_buttonWishlist, m_buttonAddFriend, m_buttonMore, m_viewMenu;
  double m_yComments = 0, m_heightLeft = 0;
};

}  // namespace profile
