/*
 * Builds the bar at the top of the profile dialog: search field and Back button at the left, the
 * strip of tabs at the right. The constructor makes all parts first and then subscribes, since the
 * handlers run at once and use those parts. When the shown player changes, onPlayer moves the
 * subscriptions to the new one, whose name becomes the field's prompt and whose blocked state
 * hides the tabs. The history decides whether the Back button is shown and how much room is left
 * for the field. The strip rebuilds itself whenever the vector of tabs changes.
 */
#include "features/profile/dialog/ViewTopBar.h"

#include <algorithm>
#include <string>
#include <vector>

#include "app/menus/ViewBadge.h"
#include "app/model_view/MavSelectable.h"
#include "app/model_view/bindControl.h"
#include "app/profile_communication/HistoryProfile.h"
#include "app/profile_communication/KtabProfile.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/StyleButton.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/dialog/MavComponentTab.h"
#include "features/profile/dialog/MavProfile.h"
#include "features/profile/shared/Widgets.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/photo_album/Album.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace rooms;

namespace viewTopBar_cpp {

// The first tab's place in the bar; further tabs follow at steps of its width. Its vertical
// centre, 20 + 240 / 2 = 140, is also the line on which the search field and the Back button are
// centred.
constexpr Rect kRcTab{915, 20, 252, 240};
// Relative to a tab, not to the bar: 244 wide, with its centre at 126, 190.
constexpr Rect kRcName{4, 160, kRcTab.width - 8, 60};
constexpr double kXLeft = 40, kXSearchRight = 890, kHeightSearch = 140, kDxBackGap = 20;
constexpr int32_t kCcharSearchMax = 64;

// One tab of the strip: its icon above its name.
class ViewComponentTab : public SpriteView {
 public:
  ViewComponentTab(Autocleaner* owner, MavComponentTabProfile* mav) : SpriteView(owner), m_mav(mav) {
    Ref<StyleButton> style =
        StyleButtonTx::build()
            .txnameUp("profile/buttons/top_tab/up")
            .txnameOver("profile/buttons/top_tab/over")
            .styleSelected(StyleButtonTx::build().txnameUp("profile/buttons/top_tab/selected").finish())
            .finish();
    addChild(m_button = mkButton(style, nullptr, kRcTab.width, kRcTab.height, {mav, &MavComponentTab::command_select}));
    Put::at(this, mkImage(mav->txnameIcon, 120, 120), {(kRcTab.width - 120) / 2, 32})->setTouchable(false);
    m_label = addLine(this, mav->name, KstyleText::SmallButton->clone().size(44).finish(), kRcName, Krefpt::Center);
    // The final true runs the handler at once, so the button starts out in the right state. After
    // that the selection follows the model rather than the click.
    subscribe(mav, mav->prop_fVisible, {this, &ViewComponentTab::onVisible}, true);

    if (mav->ktab == KtabProfile::Inbox) {
      UnreadMail* unread = UnreadMail::instance();
      subscribe(unread, unread->prop_cboxmsgUnread, {this, &ViewComponentTab::onUnread}, true);
    } else if (mav->ktab == KtabProfile::Album) {
      subscribeVector(Snapimage::rgsnapimage(), {this, &ViewComponentTab::onSnapshots}, true);
    }
  }

  // The scale addLine gave the label to fit its name into kRcName. ViewComponentTabs compares
  // these between tabs.
  Point scaleOfName() const { return {m_label->scaleX(), m_label->scaleY()}; }
  void setScaleOfName(Point scale) {
    m_label->setScaleX(scale.x);
    m_label->setScaleY(scale.y);
    // The new scale changes the label's size, so it has to be centred in kRcName again.
    Layr::centerX(kRcName.center().x, m_label);
    Layr::centerY(kRcName.center().y, m_label);
  }

 private:
  void onVisible() { m_button->setSelected(m_mav->fVisible()); }
  void onUnread() { showBadge(UnreadMail::instance()->cboxmsgUnread()); }
  // The snapshots are counted for the player's own profile; on another's the badge is given 0.
  void onSnapshots() { showBadge(m_mav->fOwn() ? Snapimage::rgsnapimage()->length() : 0); }
  void showBadge(int32_t count) {
    // The badge is made at the first count and reused for later ones. Tabs other than Inbox and
    // Album never get one.
    if (!m_badge) addChild(m_badge = make<ViewBadge>(this, Point{kRcTab.width - 46, 46}));
    m_badge->show(count);
  }

  const Ref<MavComponentTabProfile> m_mav;
  Ref<Button> m_button;
  Ref<Label> m_label;
  Ref<ViewBadge> m_badge;
};

// The strip itself. It keeps no tabs between updates: each change of the vector makes them all
// anew.
class ViewComponentTabs : public SpriteView {
 public:
  ViewComponentTabs(Autocleaner* owner, MavComponentTabContainer* mav) : SpriteView(owner), m_mav(mav) {
    subscribeVector(mav->rgmavComponentTab(), {this, &ViewComponentTabs::update}, true);
  }

 private:
  // The longest name settles how large all are.
  void update() {
    // Must come first: the loop takes a tab's index from cchild(), which has to start at 0. The
    // third tab then gets x = 2 * 252 = 504.
    removeChildren(true);
    std::vector<Ref<ViewComponentTab>> tabs;
    Point scale{1, 1};
    for (MavComponentTab* mavTab : *m_mav->rgmavComponentTab()) {
      double x = cchild() * kRcTab.width;
      // The cast is unchecked, so every tab in this container has to be a MavComponentTabProfile.
      tabs.push_back(Put::at(this, make<ViewComponentTab>(this, static_cast<MavComponentTabProfile*>(mavTab)), {x, 0}));
      Point scaleTab = tabs.back()->scaleOfName();
      // Keeps the smallest scale so far, for each axis. Names that were fitted at 1, 0.8 and 0.9
      // all end up at 0.8.
      scale = {std::min(scale.x, scaleTab.x), std::min(scale.y, scaleTab.y)};
    }
    // Needs a second pass, because the smallest scale is known only after the last tab has been
    // made.
    for (ViewComponentTab* tab : tabs) tab->setScaleOfName(scale);
  }

  const Ref<MavComponentTabContainer> m_mav;
};

}  // namespace viewTopBar_cpp

ViewTopBar::ViewTopBar(Autocleaner* owner, MavProfile* mav, double width) : SpriteView(owner), m_mav(mav) {
  using namespace viewTopBar_cpp;
  // One unit wider than the bar on either side.
  Put::at(this, mkSlice("profile/frames/topbar_bg", Slice3(50, 50), width + 2), {-1, 0});
  m_viewTabs = Put::at(this, make<ViewComponentTabs>(this, mav), {kRcTab.x, kRcTab.y});

  m_textinput = mkTextinput(KstyleGame::Textinput, kXSearchRight - kXLeft, kHeightSearch);
  m_textinput->setName("search");
  m_textinput->setCcharMax(kCcharSearchMax);
  Put::at(this, m_textinput, {kXLeft, kRcTab.center().y - kHeightSearch / 2});
  bindText(*this, m_textinput.get(), mav, mav->prop_stPlayerSearch, &MavProfile::stPlayerSearch,
           &MavProfile::stPlayerSearch);
  subscribeTrig(m_textinput, m_textinput->trig_enter, {mav, &MavProfile::command_playerSearch});
  // Not run at once, unlike those below: updatePrompt reads m_player, which stays null until
  // onPlayer has set it.
  subscribe(m_textinput, m_textinput->prop_fFocused, {this, &ViewTopBar::updatePrompt});

  m_buttonBack =
      mkButton(buildTextured("profile/buttons/back/").finish(), nullptr, -1, -1, {mav, &MavProfile::command_goBack});
  Put::at(this, m_buttonBack, {kXLeft, kRcTab.center().y - m_buttonBack->height() / 2});

  HistoryProfile* history = HistoryProfile::instance();
  subscribe(history, history->prop_fCanGoBack, {this, &ViewTopBar::onHistory}, true);
  subscribe(mav, mav->prop_player, {this, &ViewTopBar::onPlayer}, true);
}

void ViewTopBar::onPlayer() {
  // Without this, changes of the previous player would go on calling the handlers. At the first
  // call there is none yet.
  if (m_player) unsubscribeBroadcast(m_player);
  // Has to be set before the focus is taken away, since a change of focus runs updatePrompt, which
  // reads the name from here.
  m_player = m_mav->player();
  // Without the focus the field shows whose profile this is.
  m_textinput->setFocused(false);
  subscribe(m_player, m_player->prop_name, {this, &ViewTopBar::updatePrompt}, true);
  subscribe(m_player, m_player->prop_fBlocked, {this, &ViewTopBar::onBlocked}, true);
}

void ViewTopBar::onBlocked() {
  m_viewTabs->setVisible(!m_player->fBlocked());
}

void ViewTopBar::onHistory() {
  using namespace viewTopBar_cpp;
  bool fCanGoBack = HistoryProfile::instance()->fCanGoBack();
  m_buttonBack->setVisible(fCanGoBack);
  // With a Back button 100 wide the field starts at 40 + 100 + 20 = 160 and is 730 wide; without
  // it, it starts at 40 and is 850 wide.
  m_textinput->setX(kXLeft + (fCanGoBack ? m_buttonBack->width() + kDxBackGap : 0));
  // Uses the x that was just set, so the right edge stays at 890 in both cases.
  m_textinput->setWidth(kXSearchRight - m_textinput->x());
}

void ViewTopBar::updatePrompt() {
  m_textinput->setStPrompt(m_textinput->fFocused() ? FString(LS("qy.profile.search")) : FS(m_player->name()));
}

}  // namespace profile
