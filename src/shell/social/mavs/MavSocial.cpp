#include "shell/social/mavs/MavSocial.h"

#include "app/room_interface/PlaceController.h"
#include "core/helpers/PRandom.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/social/mavs/MavPrompt.h"

namespace shell {

MavSocial::MavSocial(Autocleaner* owner) : Mav(owner), m_rgmavChatWhisper(makeQueue<MavChatlog>(this)) {
  auto createRow = [](MavSocial* social, Player* player) { return make<MavPlayer>(social, player); };
  m_mavFriends = make<MavFriends>(this, Pcache::useridMe(), true, MavFriends::CreateMavPlayer{this, createRow});
  subscribe(m_mavFriends, m_mavFriends->prop_fReadyToLoadAllFriends, {this, &MavSocial::loadFriendsIfWanted});

  Chatman* chatman = Chatman::instance();
  show(m_mavChatRoom = make<MavChatlog>(this, chatman->chatlogRoom()));
  auto createLog = [](MavSocial* social, Chatlog* chatlog) { return make<MavChatlog>(social, chatlog); };
  m_rgmavChatWhisper->sync<Chatlog>(this, chatman->rgchatlogWhisper(), {this, createLog});
  // The chat's vector is observed, not `m_rgmavChatWhisper`: during the latter's change, a view that is opened couldn't
  // subscribe to it.
  subscribeVector(chatman->rgchatlogWhisper(), {this, &MavSocial::onWhispers});
  subscribe(chatman, chatman->prop_chatlogGroup, {this, &MavSocial::onChatlogGroup}, true);
  subscribe(chatman, chatman->prop_chatlogNeedToBeMadeVisible, {this, &MavSocial::onChatlogWanted});

  PlaceController* placeController = PlaceController::instance();
  subscribe(placeController, placeController->prop_roomCurrent, {this, &MavSocial::command_removeSidebarGameplayers});
}

void MavSocial::command_toggleFriendList() {
  fFriendListOpen() ? command_closeFriendList() : command_openFriendList();
}

void MavSocial::command_openFriendList() {
  fFriendListOpen_(true);
  m_fFriendListWanted = true;
  loadFriendsIfWanted();
}

void MavSocial::command_closeFriendList() {
  fFriendListOpen_(false);
}

void MavSocial::loadFriendsIfWanted() {
  if (m_fFriendListWanted && m_mavFriends->fReadyToLoadAllFriends() && !m_mavFriends->fLoadingAllFriendsInProcess()) {
    m_mavFriends->command_loadAllFriends();
  }
}

void MavSocial::show(MavChatlog* mavChatlog) {
  pausePropertyDispatch();
  mavChatlogCurrent_(mavChatlog);
  command_hideSidebarGameplayers();
  resumePropertyDispatch();
}

void MavSocial::command_showWhispers() {
  std::vector<Ref<MavChatlog>> rgmav = m_rgmavChatWhisper->vectorClone();
  if (rgmav.size() > 1) std::erase_if(rgmav, [](MavChatlog* mav) { return mav->chatlog->cchatmsgUnread() == 0; });
  show(rgmav.size() == 1 ? rgmav[0].get() : nullptr);
}

void MavSocial::onWhispers() {
  MavChatlog* current = mavChatlogCurrent();
  if (current && current->chatlog->kchat == Kchat::Whisper && !m_rgmavChatWhisper->fContains(current)) {
    showWhatIsLeft();
  }
}

// Called when a conversation has ended. Shows the list of the other whispers, or the room's chat.
void MavSocial::showWhatIsLeft() {
  mavChatlogCurrent_(m_rgmavChatWhisper->length() ? nullptr : m_mavChatRoom);
}

void MavSocial::onChatlogGroup() {
  Ref<MavChatlog> mavOld = mavChatGroup();
  if (mavOld && mavChatlogCurrent() == mavOld) showWhatIsLeft();
  Chatlog* chatlog = Chatman::instance()->chatlogGroup();
  mavChatGroup_(chatlog ? make<MavChatlog>(this, chatlog) : nullptr);
  if (mavOld) mavOld->dispose();
}

void MavSocial::onChatlogWanted() {
  Ref<Chatlog> chatlog = Chatman::instance()->chatlogNeedToBeMadeVisible();
  if (!chatlog) return;
  Chatman::instance()->chatlogNeedToBeMadeVisible(nullptr);
  command_closeFriendList();
  show(chatlog->kchat == Kchat::Room    ? m_mavChatRoom.get()
       : chatlog->kchat == Kchat::Group ? mavChatGroup().get()
                                        : m_rgmavChatWhisper->valueFromKey(chatlog));
}

void MavSocial::command_toggleWideChat() {
  fWideChat_(!fWideChat());
}

void MavSocial::command_editStyleChatmsg() {
  if (!mavStyleChatmsg())
    mavStyleChatmsg_(make<MavStyleChatmsg>(this, closing(prop_mavStyleChatmsg, m_mavStyleChatmsg)));
}

MvectorGameplayer* MavSocial::openSidebarGameplayers(const FString& stTitle) {
  if (!mavSidebarGameplayers()) mavSidebarGameplayers_(make<MavSidebarGameplayers>(this, stTitle));
  command_showSidebarGameplayers();
  return mavSidebarGameplayers()->rggameplayer;
}

void MavSocial::command_showSidebarGameplayers() {
  fShowSidebarGameplayers_(bool(mavSidebarGameplayers()));
}

void MavSocial::command_hideSidebarGameplayers() {
  fShowSidebarGameplayers_(false);
}

void MavSocial::command_removeSidebarGameplayers() {
  command_hideSidebarGameplayers();
  replaceMav(prop_mavSidebarGameplayers, m_mavSidebarGameplayers, nullptr);
}

void MavSocial::command_addTestSidebarGameplayers() {
  if (mavSidebarGameplayers()) return;
  CacheFriends::instance()->getFriends(this, Pcache::useridMe(), false, {this, &MavSocial::addTestRows});
}

void MavSocial::addTestRows(MvectorPlayer_RO* rgplayer) {
  std::vector<Ref<Gameplayer>> rggameplayer;
  auto add = [&](Player* player, double score, double pctProgress) {
    Gameplayer* row = rggameplayer.emplace_back(Gameplayer::mk(player, true, Kcurrency::Coin));
    row->index(int32_t(rggameplayer.size()));
    row->score(score);
    row->pctProgress(pctProgress);
  };
  add(Pcache::playerMe(), 209'000'000, 0.8);
  for (Player* player : *rgplayer) add(player, int32_t(randomFraction() * 10'000'000), randomFraction());
  openSidebarGameplayers(FS("Test"))->replaceAll(rggameplayer);
}

}  // namespace shell
