/*
 * Turns the messages of a CacheBoxmsg into Mavs for a list, one at a time as rows ask for them. A
 * view first calls requestRange and then requestFromServerCacheOnly for each row, and gives the
 * Mav back through disposeMav. The selection is a list of messages, not of Mavs, so it covers rows
 * out of view. Counts, resets and removals come from the cache and are passed on through
 * properties and callbacks, while a MavBoxmsg forwards its commands to its message or to the
 * list's owner.
 */
#include "features/profile/messages/MavInboxLazy.h"

#include <algorithm>

#include "app/profile_communication/KtabProfile.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "features/profile/messages/Boxmsg.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

MavBoxmsg::MavBoxmsg(Autocleaner* owner, Boxmsg* boxmsg, const Kboxmsg* kboxmsg, bool fSelected,
                     const FunctionsBoxmsg& functions)
    : Mav(owner), boxmsg(boxmsg), kboxmsg(kboxmsg), m_fSelected(fSelected), m_functions(functions) {}

void MavBoxmsg::command_delete() {
  boxmsg->sendDelete();
}

void MavBoxmsg::command_toggleStar() {
  boxmsg->toggleStar();
}

void MavBoxmsg::command_star() {
  // Starring is a toggle, so without this check a starred message would lose its star.
  if (!boxmsg->fStarred()) command_toggleStar();
}

void MavBoxmsg::command_unstar() {
  if (boxmsg->fStarred()) command_toggleStar();
}

void MavBoxmsg::command_markAsRead() {
  boxmsg->markAsRead();
}

void MavBoxmsg::command_open() {
  m_functions.open(this);
}

void MavBoxmsg::command_close() {
  m_functions.close(this);
}

void MavBoxmsg::command_reply() {
  if (boxmsg->fCanBeRepliedTo()) m_functions.reply(this);
}

void MavBoxmsg::command_select() {
  fSelected_(true);
}

void MavBoxmsg::command_unselect() {
  fSelected_(false);
}

void MavBoxmsg::command_acceptRequest() {
  // Other kinds of message have nothing to accept and are only deleted and closed. The deletion
  // doesn't wait for an answer to the acceptance.
  if (boxmsg->kboxmsg == Kboxmsg::FriendRequest) SreqFriendRequestAccept(boxmsg->useridFrom).send();
  command_delete();
  command_close();
}

void MavBoxmsg::command_denyRequest() {
  if (boxmsg->kboxmsg == Kboxmsg::FriendRequest) SreqFriendRequestDeny(boxmsg->useridFrom).send();
  command_delete();
  command_close();
}

void MavBoxmsg::command_navigateToSender() {
  // A sender id of 0 stands for no player, so there is no profile to open.
  if (boxmsg->useridFrom) Pcache::getPlayer(this, boxmsg->useridFrom, {this, &MavBoxmsg::onSender});
}

void MavBoxmsg::onSender(Player* player) {
  if (player) Linkshell::instance().openProfileTab(player, KtabProfile::About);
}

void MavBoxmsg::command_follow() {
  Linkshell& linkshell = Linkshell::instance();
  linkshell.command_closeProfile();
  auto command = boxmsg->kboxmsgtype->command;
  // A type without a command of its own uses the link in the message's metadata.
  command ? (linkshell.*command)() : linkshell.gotoDeeplink(boxmsg->xmlMeta.attribute("link"));
}

MavInboxLazy::MavInboxLazy(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg,
                           const Callback<void(MavInboxLazy*)>& functionSetCurrentInbox,
                           const FunctionsBoxmsg& functions)
    : Mav(owner),
      kboxmsg(kboxmsg),
      m_functionSetCurrentInbox(functionSetCurrentInbox),
      m_functions(functions),
      m_cacheBoxmsg(make<CacheBoxmsg>(this, userid, kboxmsg, 200)) {
  CacheBoxmsg* cache = m_cacheBoxmsg;
  cache->functionAdded = {this, [](MavInboxLazy* mav) { mav->functionCommentPosted(); }};
  cache->functionReset = {this, [](MavInboxLazy* mav) { mav->functionReset(); }};
  cache->functionRemoved = {this, &MavInboxLazy::onRemoved};
  cache->functionDeleteFailed = {this, [](MavInboxLazy* mav, Kserror kserror) { mav->functionDeleteFailed(kserror); }};
  subscribeGlobal(cache, {this, &MavInboxLazy::onCounts});
  // A range of 0 still loads something: before its first answer the cache asks for max(0, 24) = 24
  // messages, and the counts come with them.
  requestRange(this, 0, 0, {this, &MavInboxLazy::onFirstAnswer});
}

void MavInboxLazy::onCounts() {
  cboxmsgTotal_(m_cacheBoxmsg->cboxmsgTotal());
  cboxmsgUnread_(m_cacheBoxmsg->cboxmsgUnread());
}

void MavInboxLazy::onFirstAnswer() {
  fInitialized_(!fLoadFailed());
}

void MavInboxLazy::command_retry() {
  // This has to come first. onFirstAnswer reads the flag, and if it were still set, fInitialized
  // would stay false after a successful retry.
  fLoadFailed_(false);
  // Once the counts are known, a reset is enough, since it makes the view treat all rows as
  // changed.
  fInitialized() ? functionReset() : requestRange(this, 0, 0, {this, &MavInboxLazy::onFirstAnswer});
}

void MavInboxLazy::requestRange(Autocleaner* owner, int32_t imavFirst, int32_t cmav,
                                const Callback<void()>& functionComplete) {
  auto reply = make<CancellableCallback<>>(owner, functionComplete);
  // The cache gets this Mav as the owner and not the caller's, which goes only into the reply. A
  // failure is thus recorded here whoever asked.
  m_cacheBoxmsg->requestRange(this, imavFirst, cmav, {this, &MavInboxLazy::onRange, reply});
}

void MavInboxLazy::onRange(CancellableCallback<>* reply, bool fSuccess, const Boxmsgs&) {
  // The flag is set before the reply, because the callback isn't told of a failure and has to look
  // here.
  if (!fSuccess) fLoadFailed_(true);
  reply->doCallback();
}

// The same message gives the same Mav until disposeMav is called, so a row may ask repeatedly.
MavBoxmsg* MavInboxLazy::requestFromServerCacheOnly(int32_t imav) {
  Boxmsg* boxmsg = m_cacheBoxmsg->requestFromCacheOnly(imav);
  if (!boxmsg || fDisposed()) return nullptr;
  Ref<MavBoxmsg>& mav = m_mp_boxmsg_mav[boxmsg];
  if (!mav) {
    // The new Mav takes its selection from the list, so a row that was scrolled away and back is
    // still selected.
    mav = make<MavBoxmsg>(this, boxmsg, kboxmsg, std::ranges::count(m_rgboxmsgSelected, Ref<Boxmsg>(boxmsg)) > 0,
                          m_functions);
    subscribe(mav, mav->prop_fSelected, {this, &MavInboxLazy::onSelectionChanged, mav});
  }
  return mav;
}

void MavInboxLazy::disposeMav(MavBoxmsg* mavBoxmsg) {
  // Dispose comes first, because the map may hold the last reference to the Mav.
  mavBoxmsg->dispose();
  m_mp_boxmsg_mav.erase(mavBoxmsg->boxmsg);
}

void MavInboxLazy::onSelectionChanged(MavBoxmsg* mavBoxmsg) {
  setSelected(mavBoxmsg->boxmsg, mavBoxmsg->fSelected());
}

void MavInboxLazy::setSelected(Boxmsg* boxmsg, bool fSelected) {
  // Removing the message before adding it keeps it from being listed and counted twice.
  std::erase(m_rgboxmsgSelected, boxmsg);
  if (fSelected) m_rgboxmsgSelected.push_back(boxmsg);
  cboxmsgSelected_(int32_t(m_rgboxmsgSelected.size()));
}

// Called even if the message was deleted in another list.
void MavInboxLazy::onRemoved(int32_t iboxmsg, Boxmsg* boxmsg) {
  // A deleted message must not stay in the selection, where it would be counted and deleted again.
  setSelected(boxmsg, false);
  functionDeleted(iboxmsg);
}

void MavInboxLazy::command_deleteSelected() {
  // The list is emptied before the loop, because command_unselect leads back to setSelected, which
  // changes it.
  for (Boxmsg* boxmsg : std::exchange(m_rgboxmsgSelected, {})) {
    boxmsg->sendDelete();
    // Rows out of view may have no Mav. The check keeps operator[] from adding an empty entry for
    // them.
    if (m_mp_boxmsg_mav.contains(boxmsg)) m_mp_boxmsg_mav[boxmsg]->command_unselect();
  }
  // Needed for messages without a Mav, since no selection change is reported for them.
  cboxmsgSelected_(0);
}

void MavInboxLazy::postComment(const std::string& stCommentToSend, const Callback<void(Kserror)>& functionComplete) {
  // The cache posts to the comments whatever its own category is, so another list would get an
  // entry that doesn't belong there.
  Assert::check(kboxmsg == Kboxmsg::Comments, "This isn't a comment MavInbox");
  m_cacheBoxmsg->postComment(this, stCommentToSend, functionComplete);
}

void MavInboxLazy::command_setCurrent() {
  m_functionSetCurrentInbox(this);
}

void MavInboxLazy::command_testGetMessages() {
  auto publish = [](MavInboxLazy* mav) {
    auto rgmav = make<MvectorOf<MavBoxmsg>>(true);
    // The published list is empty if the message is missing or failed to load.
    if (MavBoxmsg* mavBoxmsg = mav->requestFromServerCacheOnly(0)) rgmav->push(mavBoxmsg);
    mav->rgmavBoxmsgTest_(rgmav);
  };
  requestRange(this, 0, 1, {this, publish});
}

}  // namespace profile
