/*
 * Keeps a sparse list of messages, where a null marks a position that hasn't been loaded, and
 * fills it page by page from the server. A wanted range goes through requestRange, send and onPage
 * to handOver, which reads the list as it is by then. New mail and posted comments enter at the
 * front through addNewer, and m_cboxmsgNewer converts between positions here and the server's.
 * Deletions and reads arrive through static functions, which find the caches concerned in
 * s_rgcache. Until the first answer has set m_emailidNewest, nothing is added or removed.
 */
#include "features/profile/messages/CacheBoxmsg.h"

#include <algorithm>

#include "features/profile/messages/MavSendInboxMessage.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/inbox/SreqInbox.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/readChildren.h"

namespace profile {

namespace cacheBoxmsg_cpp {

// The smallest page. The first one fills the screen, and later ones are loaded ahead of the scrolling.
constexpr int32_t kCboxmsgPageMin = 24;

}  // namespace cacheBoxmsg_cpp

CacheBoxmsg::CacheBoxmsg(Autocleaner* owner, int32_t userid, const Kboxmsg* kboxmsg, int32_t cboxmsgPageMax)
    : SubscriberAndBroadcastBase(owner), userid(userid), m_kboxmsg(kboxmsg), m_cboxmsgPageMax(cboxmsgPageMax) {
  // The list holds plain pointers, so onDispose has to take the cache out again.
  s_rgcache.push_back(this);
  if (userid == Pcache::useridMe()) subscribeServerpush<ServerpushNewMail>({this, &CacheBoxmsg::fetchNewer});
}

void CacheBoxmsg::onDispose() {
  std::erase(s_rgcache, this);
  SubscriberAndBroadcastBase::onDispose();
}

Boxmsg* CacheBoxmsg::requestFromCacheOnly(int32_t iboxmsg) const {
  return iboxmsg >= 0 && iboxmsg < size() ? m_rgboxmsg[iboxmsg].get() : nullptr;
}

// Pages

void CacheBoxmsg::send(int32_t iboxmsgFirst, int32_t cboxmsg, std::optional<Emailid> emailidNewest,
                       const Callback<void(const Sretval&)>& functionCallback,
                       const Callback<void()>& functionNoAnswer) {
  PageOfMessages page{userid, {}, iboxmsgFirst, std::min(cboxmsg, m_cboxmsgPageMax), emailidNewest};
  // Without a category the request covers all of them.
  if (m_kboxmsg != Kboxmsg::All) page.dbvalueKboxmsg = m_kboxmsg->dbvalue();
  m_kboxmsg == Kboxmsg::Comments ? SreqComments(page).send(this, functionCallback, functionNoAnswer)
                                 : SreqInbox(page).send(this, functionCallback, functionNoAnswer);
}

void CacheBoxmsg::requestRange(Autocleaner* owner, int32_t iboxmsgFirst, int32_t cboxmsg,
                               const GotRange& functionCallback) {
  Range range{iboxmsgFirst, cboxmsg, make<CancellableCallback<bool, const Boxmsgs&>>(owner, functionCallback)};
  int32_t iboxmsgEnd = std::min(iboxmsgFirst + cboxmsg, size()), iboxmsgMissing = iboxmsgFirst;
  while (iboxmsgMissing < iboxmsgEnd && m_rgboxmsg[iboxmsgMissing]) ++iboxmsgMissing;
  // A range beyond the end also counts as loaded and gets an empty answer. The delay keeps the
  // callback from running inside the caller's own call.
  if (m_emailidNewest && iboxmsgMissing >= iboxmsgEnd) {
    return after(this, 1, {this, &CacheBoxmsg::handOver, range, true});
  }
  // Example: 2 messages are newer, 5 are wanted from position 10, and 10 and 11 are loaded. The
  // first one missing is 12, so max(3, 24) = 24 are asked for, from the server's position 12 - 2 =
  // 10. The page maximum may still lower the number.
  int32_t cboxmsgAsked = std::max(iboxmsgFirst + cboxmsg - iboxmsgMissing, cacheBoxmsg_cpp::kCboxmsgPageMin);
  send(iboxmsgMissing - m_cboxmsgNewer, cboxmsgAsked, m_emailidNewest, {this, &CacheBoxmsg::onPage, range},
       {this, &CacheBoxmsg::handOver, range, false});
}

void CacheBoxmsg::onPage(const Range& range, const Sretval& sretval) {
  const MessageBody &msgbody = sretval.msgbody, &request = sretval.msgbodyRequest;
  if (fRefused(msgbody) || !msgbody.fHasField(Tag::kTagTotal)) return handOver(range, false);
  // If the first page was requested twice, the second answer is ignored: it may count mail that the first one didn't.
  if (m_emailidNewest && !request.fHasField(Tag::kTagID)) return handOver(range, true);

  bool fFirst = !m_emailidNewest;
  int32_t cboxmsgOlder = std::clamp(msgbody.getInteger(Tag::kTagTotal), 0, cboxmsgTotalMax);
  // The server's total leaves out the newer messages. With 302 entries here, 2 of them newer, a
  // total of 299 isn't the expected 300, so positions no longer agree.
  bool fOutOfStep = !fFirst && cboxmsgOlder != size() - m_cboxmsgNewer;
  if (fFirst) m_emailidNewest = msgbody.getLong(Tag::kTagID);
  if (fFirst || fOutOfStep) {
    // Shrinking first drops all older entries, so that the second resize fills their places with
    // nulls.
    m_rgboxmsg.resize(m_cboxmsgNewer);
    auto cboxmsgNewerUnread = std::ranges::count_if(m_rgboxmsg, [](Boxmsg* boxmsg) { return !boxmsg->fRead(); });
    m_rgboxmsg.resize(m_cboxmsgNewer + cboxmsgOlder);
    cboxmsgTotal_(size());
    // The server's unread count leaves out the newer messages too, so theirs is added: 7 there and
    // 1 here make 8.
    countUnread(std::clamp(msgbody.getInteger(Tag::kTagUnread), 0, cboxmsgOlder) + int32_t(cboxmsgNewerUnread));
  }

  // The offset is taken now, not when the page was requested. If a third newer message has come in
  // meanwhile, the page from 10 lands at 13 instead of 12.
  int32_t iboxmsgFirst = m_cboxmsgNewer + request.getInteger(Tag::kTagStart), iboxmsg = iboxmsgFirst;
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagEmail)) {
    if (iboxmsg < size()) m_rgboxmsg[iboxmsg++] = Boxmsg::fromMessage(child);
  }
  // The page is already in place, so a listener that reads the cache finds it.
  if (fOutOfStep) functionReset();
  // An empty page counts as a failure if the total promises messages. Otherwise it would be requested again and again.
  handOver(range, iboxmsg > iboxmsgFirst || iboxmsgFirst >= size());
}

// Stops at the first gap or at the end, so the result may be shorter than the range even on
// success.
void CacheBoxmsg::handOver(const Range& range, bool fSuccess) {
  Boxmsgs rgboxmsg;
  for (int32_t i = 0; i < range.cboxmsg && requestFromCacheOnly(range.iboxmsgFirst + i); ++i) {
    rgboxmsg.push_back(m_rgboxmsg[range.iboxmsgFirst + i]);
  }
  range.reply->doCallback(fSuccess, rgboxmsg);
}

// What comes in

void CacheBoxmsg::fetchNewer() {
  if (!m_emailidNewest) return;
  send(0, cacheBoxmsg_cpp::kCboxmsgPageMin, {}, {this, &CacheBoxmsg::onNewer}, Sreq::kIgnoreNoAnswer);
}

void CacheBoxmsg::onNewer(const Sretval& sretval) {
  std::vector<MessageBody> rgchild = sretval.msgbody.getChildren(Tag::kTagEmail);
  // Each message is inserted at the front, so the oldest has to go first. If 10 is the newest
  // known id, an answer of 12, 11, 10 adds 11 and then 12.
  for (auto child = rgchild.rbegin(); child != rgchild.rend(); ++child) {
    if (child->getLong(Tag::kDBEmailID) > *m_emailidNewest) addNewer(Boxmsg::fromMessage(*child).get());
  }
}

void CacheBoxmsg::addNewer(Boxmsg* boxmsg) {
  // Two overlapping fetches can bring the same message, which must be counted once.
  if (!m_emailidNewest || boxmsg->emailid <= *m_emailidNewest || positionOf(boxmsg) >= 0) return;
  m_rgboxmsg.insert(m_rgboxmsg.begin(), boxmsg);
  ++m_cboxmsgNewer;
  cboxmsgTotal_(size());
  countUnread(cboxmsgUnread() + !boxmsg->fRead());
  functionAdded();
}

void CacheBoxmsg::postComment(Autocleaner* owner, const std::string& st,
                              const Callback<void(Kserror)>& functionCallback) {
  using Reply = CancellableCallback<Kserror>;
  auto reply = make<Reply>(owner, functionCallback);
  SreqSendInboxMessage(userid, "", st, Kboxmsg::Comments)
      .send(this, {this, &CacheBoxmsg::onPosted, reply}, {reply.get(), &Reply::doCallback, Kserror::BadConnection});
}

void CacheBoxmsg::onPosted(CancellableCallback<Kserror>* reply, const Sretval& sretval) {
  // The comment is in the list before the caller hears the result.
  if (MessageBody child = sretval.msgbody.getChildByTag(Tag::kTagEmail)) addNewer(Boxmsg::fromMessage(child).get());
  reply->doCallback(sretval.msgbody.getKserror());
}

// What the player does, in this list or another

// The caches that list a message. Only the signed-in player's are searched, since he can only change his own.
std::vector<Ref<CacheBoxmsg>> CacheBoxmsg::rgcacheListing(const Boxmsg* boxmsg) {
  // The matches are collected first because removing a message calls listeners. One that creates
  // or disposes a cache would change s_rgcache during a loop over it.
  std::vector<Ref<CacheBoxmsg>> rgcache;
  for (CacheBoxmsg* cache : s_rgcache) {
    if (cache->userid == Pcache::useridMe() && cache->positionOf(boxmsg) >= 0) rgcache.push_back(cache);
  }
  return rgcache;
}

// The position of a message. If it hasn't been loaded, any free position between its neighbours will do.
int32_t CacheBoxmsg::positionOf(const Boxmsg* boxmsg) const {
  if (!m_emailidNewest || !m_kboxmsg->fLists(boxmsg->kboxmsg)) return -1;
  int32_t iboxmsgFree = -1;
  for (int32_t iboxmsg = 0; iboxmsg < size(); ++iboxmsg) {
    const Boxmsg* held = m_rgboxmsg[iboxmsg];
    if (held == boxmsg) return iboxmsg;
    // Older ids only fall from here on, so the message can't come later. The newer ones are
    // exempt, as they stand in the order in which they were added.
    if (held && iboxmsg >= m_cboxmsgNewer && held->emailid < boxmsg->emailid) break;
    // With ids 90, null, null, 60, message 75 gets the second null. With 90, 60 there is no gap
    // and the result is -1.
    iboxmsgFree = held ? -1 : iboxmsg;
  }
  // A message above m_emailidNewest doesn't belong among the older ones, even if a gap was found
  // there.
  return boxmsg->emailid > *m_emailidNewest ? -1 : iboxmsgFree;
}

void CacheBoxmsg::notifyAllCacheOfDelete(Boxmsg* boxmsg) {
  for (CacheBoxmsg* cache : rgcacheListing(boxmsg)) cache->remove(boxmsg);
}

void CacheBoxmsg::notifyAllCacheOfFailedDelete(Boxmsg* boxmsg, Kserror kserror) {
  for (CacheBoxmsg* cache : rgcacheListing(boxmsg)) cache->functionDeleteFailed(kserror);
}

void CacheBoxmsg::notifyAllCacheOfRead(Boxmsg* boxmsg) {
  // Takes off one per call, so it must be called once for each message read.
  for (CacheBoxmsg* cache : rgcacheListing(boxmsg)) cache->countUnread(cache->cboxmsgUnread() - 1);
}

void CacheBoxmsg::remove(Boxmsg* boxmsg) {
  // Must not be -1, which rgcacheListing has ruled out. The entry may be a null, and erasing it
  // still moves the later ones up.
  int32_t iboxmsg = positionOf(boxmsg);
  m_rgboxmsg.erase(m_rgboxmsg.begin() + iboxmsg);
  // Otherwise the pages requested later would be off by one.
  if (iboxmsg < m_cboxmsgNewer) --m_cboxmsgNewer;
  cboxmsgTotal_(size());
  countUnread(cboxmsgUnread() - !boxmsg->fRead());
  functionRemoved(iboxmsg, boxmsg);
}

void CacheBoxmsg::countUnread(int32_t cboxmsg) {
  cboxmsgUnread_(std::max(0, cboxmsg));
  // The other lists cover one category each, so their counts would be too low for the whole
  // mailbox.
  if (m_kboxmsg == Kboxmsg::All) UnreadMail::instance()->cboxmsgUnread(cboxmsgUnread());
}

}  // namespace profile
