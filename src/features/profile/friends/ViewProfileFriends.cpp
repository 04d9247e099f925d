/*
 * Lays out the friends page: a lazy list of cards in six columns, with the sort chooser below it.
 * The layout is built from the bottom up, because the chooser's height settles where the list
 * ends. It is built only when the page model is initialized, as it reads the friend list from
 * there. Each card listens to its own player and to the list's sort order, and redraws its texts
 * when either changes. A card that shows a relative time also keeps a timer running.
 */
#include "features/profile/friends/ViewProfileFriends.h"

#include <algorithm>
#include <vector>

#include "app/model_view/SpriteView.h"
#include "app/players/MavFriends.h"
#include "app/players/MavPlayer.h"
#include "avatar/static_images/SpritePlayerBody.h"
#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperDate.h"
#include "display/buttons/Button.h"
#include "display/buttons/StyleButton.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "features/profile/friends/MavProfileFriends.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/player_interface/KsortPlayer.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/Systeminfo.h"
#include "services/tweening/Tweener.h"

namespace profile {

using namespace avatar;

namespace viewProfileFriends_cpp {

// Six columns of 410 + 40 take up 2700 units.
constexpr double kWidthCard = 410, kHeightCard = 810, kSpacing = 40;
constexpr int32_t kDtickMinute = 60'000, kDtickHour = 3'600'000;

// A friend's picture, above his name and either his level or when he was last online.
class ViewProfileFriend : public SpriteView {
 public:
  ViewProfileFriend(Autocleaner* owner, MavPlayer* mavPlayer, double width, double height)
      : SpriteView(owner), m_player(static_cast<PlayerFriend*>(mavPlayer->player())) {
    auto* mav = static_cast<MavProfileFriend*>(mavPlayer);
    m_mavFriends = mav->page->mavFriends();
    BuilderStyleButtonTx style = StyleButtonTx::build();
    style.fScaleContentToFit(true).margins(40, 40, 40, 160).centerXY().pctMouseZoom(0.02);
    // The builder is used twice. The online style is finished first; then the same settings get
    // the offline frame, with the online style for the selected state. So setSelected in update
    // switches between the two frames.
    Ref<StyleButton> styleOnline = style.txnameUp("profile/frames/friendpanel_online").finish();
    style.txnameUp("profile/frames/friendpanel_offline").styleSelected(styleOnline);
    auto body =
        make<SpritePlayerBody>(this, txman(), m_player->url(), m_player->versionImage(), width, height,
                               m_player->kgender(), true, 500, Callback<void()>{this, &ViewProfileFriend::onPicture});
    m_body = body;
    addChild(m_button = mkButton(style.finish(), body, width, height, {mav, &MavProfileFriend::command_gotoPlayer}));

    // These don't run update at once. The last subscription, to the sort order, does so, and thus
    // the texts are made once, after the button exists.
    for (Prop prop :
         {m_player->prop_name, m_player->prop_level, m_player->prop_fOnline, m_player->prop_dateLastLoggedOff}) {
      subscribe(m_player, prop, {this, &ViewProfileFriend::update});
    }
    subscribe(m_mavFriends, m_mavFriends->prop_ksort, {this, &ViewProfileFriend::update}, true);
  }

 private:
  // Fades the picture in from 0.6 once it has arrived, over 150 milliseconds, rather than letting
  // it pop up.
  void onPicture() { mkTweener(m_body, 150)->tweenFromTo("alpha", 0.6, 1)->start(); }

  // Brings the whole card up to date, whichever property changed. The timer calls it as well.
  void update() {
    m_button->setSelected(m_player->fOnline());
    const KsortPlayer* ksort = m_mavFriends->ksort();
    bool fByLevel = ksort == KsortPlayer::LevelHighToLow || ksort == KsortPlayer::LevelLowToHigh;
    // Has to come before stOnline, which may start the timer again. It stays off for friends who
    // are online and while the list is sorted by level, where no text grows old.
    m_timerRefresh.cancel();
    FString stDetail = fByLevel ? LS("qy.profile.friends.level", m_player->level()) : stOnline();
    // The labels are replaced rather than changed, so that addLine fits the new texts to the width
    // again.
    HelperDob::removeFromParent(m_rglabel, true);
    // The name starts at y = 810 - 140 = 670, and the detail 58 lower, at 728.
    Rect rcName{20, kHeightCard - 140, kWidthCard - 40, 60};
    m_rglabel = {addLine(this, FS(m_player->name()), KstyleText::B3, rcName, Krefpt::Center),
                 addLine(this, stDetail, KstyleText::BodySmall, rcName.moved(0, 58), Krefpt::Center)};
  }

  // Says when the friend was last online. A text with a time is updated by a timer.
  FString stOnline() {
    if (m_player->fOnline()) return LS("qy.profile.friends.online_now");
    if (!m_player->dateLastLoggedOff()) return LS("qy.profile.friends.offline");
    // A last visit later than the current time is taken as now, so the difference below is never
    // negative.
    Date dateNow = Systeminfo::instance()->dateCurrent(), dateLast = std::min(*m_player->dateLastLoggedOff(), dateNow);
    // After 59 minutes, 3,540,000 milliseconds, the text is still renewed by the minute; from
    // exactly one hour on, by the hour. Since update restarts the timer, the interval changes over
    // by itself.
    bool fWithinHour = dateNow.milliseconds - dateLast.milliseconds < kDtickHour;
    m_timerRefresh.start(fWithinHour ? kDtickMinute : kDtickHour, {this, &ViewProfileFriend::update});
    return LS("qy.profile.friends.online_relative", HelperDate::getRelativeDateString(dateNow, dateLast, true));
  }

  const Ref<PlayerFriend> m_player;
  Ref<MavFriends> m_mavFriends;
  Ref<Button> m_button;
  Ref<DisplayObject> m_body;
  std::vector<Ref<Label>> m_rglabel;
  Timer m_timerRefresh{this};
};

}  // namespace viewProfileFriends_cpp

ViewProfileFriends::ViewProfileFriends(Autocleaner* owner, MavProfileFriends* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height), m_mav(mav) {
  whenInitialized({this, &ViewProfileFriends::buildUI});
}

void ViewProfileFriends::buildUI() {
  using namespace viewProfileFriends_cpp;
  Ref<Dropdown> dropdown = mkChooser(this, KstyleGame::DropdownUp, 800, m_mav->rgmavKsort());
  Put::at(this, dropdown, {0, height() - dropdown->height()});

  // The list starts at y = 0, so its lower edge, 50 above the chooser, is also its height.
  double yBottom = dropdown->y() - 50;
  Ref<ListboxLazy> listbox = mkList(this, {.width = width() + kMarginPage - 10,
                                           .height = yBottom,
                                           .ccolumn = 6,
                                           .dxColumn = kWidthCard + kSpacing,
                                           .duLeadingEdge = 24,
                                           .cimageToStore = 36});
  listbox->lazyscroll().duExtraContentFetch(int32_t(height()));
  MvectorMavPlayer_RO* rgmavPlayer = m_mav->mavFriends()->rgmavPlayer();
  syncRows<ViewProfileFriend>(listbox, rgmavPlayer, kWidthCard, kHeightCard, kSpacing);
  Put::at(this, listbox, {10, 0});
  // Added after the list so that it lies over it, with its lower edge on that of the list.
  Layr::alignY(Krefpt::Bottom, yBottom,
               addShade(this, "profile/frames/scroll_gradient", -kMarginPage, width() + 2 * kMarginPage).get());

  FString stEmpty =
      m_mav->fOwn() ? LS("qy.profile.friends.none.own") : LS("qy.profile.friends.none", m_mav->player()->name());
  // Must exist before the subscription below, whose handler runs at once and sets its visibility.
  m_labelEmpty = addEmptyPage(this, stEmpty, "friends", width());
  subscribeVector(rgmavPlayer, {this, &ViewProfileFriends::onFriends}, true);
}

// Shows the text for an empty page while there are no friends, and hides it as soon as one is
// added.
void ViewProfileFriends::onFriends() {
  m_labelEmpty->setVisible(m_mav->mavFriends()->rgmavPlayer()->length() == 0);
}

}  // namespace profile
