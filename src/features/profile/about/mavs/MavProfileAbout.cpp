/*
 * Runs the about page of a profile. `initPage()` builds the parts that suit the player, and the
 * commands open dialogs, hand requests on to other parts of the app or set an error text. The menu
 * watches the relation and the hearts and exchanges its last entries to match. The models of the
 * dialogs opened here sit in properties, where null means closed.
 */
#include "features/profile/about/mavs/MavProfileAbout.h"

#include "app/menus/MavMenu.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "features/profile/about/mavs/MavCrushes.h"
#include "features/profile/about/mavs/MavProfileComments.h"
#include "features/profile/about/mavs/MavSpouse.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace mavProfileAbout_cpp {

// The menu of actions for another player that have no button at the top. Entries that come and go are at the end.
class MavMenuMore : public MavMenu {
 public:
  explicit MavMenuMore(MavProfileAbout* mav) : MavMenu(mav), m_mav(mav) {
    using M = MavProfileAbout;
    add(LS("qy.profile.more.message"), "send_email", {mav, &M::command_sendInboxMessage});
    add(LS("qy.profile.about.button_wish_list"), "wishlist", {mav, &M::command_openWishlist});
    add(LS("qy.profile.more.block"), "alert", {mav, &M::command_blockPlayer});
    add(LS("qy.profile.more.report"), "report", {mav, &M::command_reportPlayer});
    if (!mav->fOwn() && Pcache::playerMe()->fCanForceDisconnect()) {
      add(LS("qy.profile.more.disconnect"), "disconnect", {mav, &M::command_askForceDisconnect});
    }
    subscribe(mav, mav->prop_krelation, {this, &MavMenuMore::onRelation}, true);
    // `mavCrushes()` is null on a private profile, so the menu has no heart entry there.
    if (MavCrushes* mavCrushes = mav->mavCrushes()) {
      subscribe(mavCrushes, mavCrushes->prop_rgmavCrushReceived, {this, &MavMenuMore::onHeartsLoaded}, true);
    }
  }

 private:
  Ref<MavMenuItem> add(const FString& st, std::string_view stIcon, const Callback<void()>& functionAct) {
    auto item = make<MavMenuItem>(this, st, text("profile/icons/", stIcon), functionAct,
                                  Callback<void()>{this, &MavMenu::command_hideMenu});
    addMenuItem(item.get());
    return item;
  }

  // Clears the reference too, so that null means the entry isn't in the menu and a second call
  // does nothing.
  void remove(Ref<MavMenuItem>& item) {
    if (!item) return;
    removeMenuItem(item);
    disposeAndClear(item);
  }

  void onRelation() {
    // Removed first whatever the relation, so that being told of `Friend` twice can't leave two
    // entries.
    remove(m_itemRemoveFriend);
    if (m_mav->krelation() != Krelation::Friend) return;
    m_itemRemoveFriend =
        add(LS("qy.profile.more.remove_friend"), "friends_remove", {m_mav, &MavProfileAbout::command_removeFriend});
  }

  // `MavCrushes` sets a new vector with each successful load, so the menu has to subscribe to the
  // contents of the new one. Null means that nothing has been loaded yet.
  void onHeartsLoaded() {
    Mvector* rgmavCrush = m_mav->mavCrushes()->rgmavCrushReceived();
    if (rgmavCrush) subscribeVector(rgmavCrush, {this, &MavMenuMore::onHearts}, true);
  }

  // Makes the entry anew whenever the hearts change, as both its text and its command depend on
  // whether the page's player holds the signed-in player's heart.
  void onHearts() {
    MavCrushes* mav = m_mav->mavCrushes();
    remove(m_itemHeart);
    m_itemHeart =
        mav->fCrushReceivedBy(Pcache::playerMe())
            ? add(LS("qy.profile.more.remove_heart"), "heart_broken", {mav, &MavCrushes::command_removeMyCrush})
            : add(LS("qy.profile.more.send_heart"), "heart", {mav, &MavCrushes::command_sendCrush});
  }

  MavProfileAbout* const m_mav;
  Ref<MavMenuItem> m_itemRemoveFriend, m_itemHeart;
};

}  // namespace mavProfileAbout_cpp

MavRemoveFriend::MavRemoveFriend(Autocleaner* owner, Player* playerFriend, const Callback<void()>& functionComplete)
    : Mav(owner), playerFriend(playerFriend), m_functionComplete(functionComplete) {}

void MavRemoveFriend::command_confirm() {
  CacheFriends::instance()->removeFriend(playerFriend);
  m_functionComplete();
}

void MavRemoveFriend::command_cancel() {
  m_functionComplete();
}

MavProfileAbout::MavProfileAbout(Autocleaner* owner) : MavProfilePage(owner) {}

void MavProfileAbout::initPage() {
  // A blocked player's page gets neither the parts nor the menu.
  if (player()->fBlocked()) return;
  if (!fPrivate()) {
    m_mavComments = make<MavProfileComments>(this);
    m_mavSpouse = make<MavSpouse>(this);
    m_mavCrushes = make<MavCrushes>(this);
    m_mavReceivedGifts = make<MavReceivedGifts>(this);
  }
  // Comes after the parts, because its constructor looks at `mavCrushes()` and would leave out the
  // heart entry if that were still null.
  m_mavMenuMore = make<mavProfileAbout_cpp::MavMenuMore>(this);
  setInitialized();
}

void MavProfileAbout::command_visitSuite() {
  // An empty text means that the visit can go ahead. Setting it also clears the error of an
  // earlier try.
  stVisitSuiteError_(PlaceController::buildVisitSuiteError(player(), krelation() == Krelation::Friend));
  if (stVisitSuiteError()) return;
  PlaceController::switchPlace(KplaceCorvella::Condo, nullptr, nullptr, player()->userid());
  Linkshell::instance().command_closeProfile();
}

void MavProfileAbout::command_clearVisitSuiteError() {
  stVisitSuiteError_({});
}

void MavProfileAbout::command_addFriend() {
  Linkshell::instance().openFriendRequest(player());
}

void MavProfileAbout::command_sendGift() {
  Linkshell::instance().openGiftStore(player());
}

void MavProfileAbout::command_openWishlist() {
  Linkshell::instance().openWishlist(player());
}

void MavProfileAbout::command_sendInboxMessage() {
  // A message already open is dropped, and a fresh one takes its place.
  endSendInboxMessage();
  auto mav = make<MavSendInboxMessage>(this, player()->userid(), player()->name());
  for (Trig trig : {mav->trig_inboxMessageSent, mav->trig_cancel}) {
    subscribeTrig(mav, trig, {this, &MavProfileAbout::endSendInboxMessage});
  }
  mavSendInboxMessage_(mav);
}

void MavProfileAbout::endSendInboxMessage() {
  replaceMav(prop_mavSendInboxMessage, m_mavSendInboxMessage, nullptr);
}

void MavProfileAbout::command_editProfile() {
  // An open editor is kept, so that a repeated command doesn't discard what has been typed.
  if (!mavEditProfile()) mavEditProfile_(make<MavEditProfile>(this));
}

void MavProfileAbout::command_editProfileClose() {
  replaceMav(prop_mavEditProfile, m_mavEditProfile, nullptr);
}

void MavProfileAbout::command_removeFriend() {
  if (mavRemoveFriend()) return;
  mavRemoveFriend_(make<MavRemoveFriend>(this, player(), Callback<void()>{this, &MavProfileAbout::endRemoveFriend}));
}

// Reached after confirming and cancelling alike. The relation is asked for again, and setting it
// lets the menu drop the entry for removing a friend once he is none.
void MavProfileAbout::endRemoveFriend() {
  replaceMav(prop_mavRemoveFriend, m_mavRemoveFriend, nullptr);
  CacheRelation::getRelation(this, Pcache::playerMe(), player()->userid(), {this, &MavProfileAbout::setKrelation});
}

void MavProfileAbout::command_blockPlayer() {
  // A friend has to be removed before he can be blocked. Until then the command just sets an error
  // text.
  if (krelation() != Krelation::Friend) return player()->block();
  stBlockOrReportPlayerError_(LS("qy.profile.more.block.friend"));
}

void MavProfileAbout::command_reportPlayer() {
  if (krelation() != Krelation::Friend) return Linkshell::instance().openReportUser(player());
  stBlockOrReportPlayerError_(LS("qy.profile.more.report.friend"));
}

void MavProfileAbout::command_clearBlockOrReportPlayerError() {
  stBlockOrReportPlayerError_({});
}

// Just passes the question on to whoever listens to the trigger. The disconnect itself waits for
// `command_forceDisconnect()`.
void MavProfileAbout::command_askForceDisconnect() {
  fire(trig_askForceDisconnect);
}

void MavProfileAbout::command_forceDisconnect() {
  player()->forceDisconnect();
}

}  // namespace profile
