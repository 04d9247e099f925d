#pragma once

#include "app/model_view/SpriteView.h"
#include "core/display_strings/FString.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "features/leaderboard/views/ViewOptions.h"
#include "features/leaderboard/views/ViewPlayerRankings.h"
#include "features/leaderboard/views/ViewSliding.h"

namespace leaderboard {

// The base of the views of both boards: a bar, and below it either the rankings or a tray.
class ViewLeaderboard : public SpriteView {
 protected:
  ViewLeaderboard(Autocleaner* owner, MavLeaderboard* mav, const ViewPlayerRankings::Art* art, const Rect& rcList);

  void mkRankings();
  void mkTray(KoptionsBarItem koptionsBarItem, const Callback<void()>& functionDone);

  const Ref<MavLeaderboard> m_mav;
  const ViewPlayerRankings::Art* const m_art;
  const Rect m_rcList;
  Ref<ViewOptionsBar> m_bar;
  Ref<ViewPlayerRankings> m_rankings;
  Ref<ViewItemTray> m_tray;

 private:
  void onError();
};

// The view of the third board. The bar stays, and the tray replaces the rankings.
class ViewLeaderboard3 : public ViewLeaderboard {
 public:
  ViewLeaderboard3(Autocleaner* owner, MavLeaderboard* mav, double width, double height);

 private:
  void showNewPlayerRankings();
  void onOptions();
  void onTraySlide(Broadcast*, Kslide kslideBefore, Kslide kslide);
  void onLeague();

  Ref<DisplayObject> m_iconLeague;
};

// The view of the second board. The bar slides away, and a tray with its own background comes down over the rankings.
class ViewLeaderboard2 : public ViewLeaderboard {
 public:
  ViewLeaderboard2(Autocleaner* owner, MavLeaderboard* mav, double width, double height);

 private:
  void mkBar();
  void onBarItem();
  void onBarSlide(Broadcast*, Kslide kslideBefore, Kslide kslide);
  void closeTray() { m_tray->slideUp(); }
  void onTraySlide(Broadcast*, Kslide kslideBefore, Kslide kslide);

  Ref<ViewSliding> m_background;
};

template <class View>
class DialogLeaderboardWith : public Dialog {
 public:
  DialogLeaderboardWith(Autocleaner* owner, MavLeaderboard* mav)
      : Dialog(owner, mkStyle(), nullptr, computeFullscreenContentWidth(mkStyle()),
               computeFullscreenContentHeight(mkStyle(), true, false), LS("qy.leaderboard2.title")) {
    fAutoRemoveAndDisposeOnClose = false;
    spriteContent()->addChild(make<View>(this, mav, widthContent(), heightContent()));
  }

 private:
  static Ref<StyleDialog> mkStyle() {
    return KstyleDialog::Standard->clone().marginTop(300).marginBottom(140).finish();
  }
};

}  // namespace leaderboard
