/*
 * Keeps the list of tutorial videos and asks the server which of them the player has watched. The
 * request's answer and its failure both end in list(), which makes one item per video and then
 * announces that the list is ready. Opening a video goes the other way: the item opens the
 * browser, reports the video to the server and marks itself as watched.
 */
#include "features/university/MavUniversity.h"

#include "core/helpers/HelperString.h"
#include "platform/network/Url.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/URLs.h"

// The address of a video without its id. A build may name a video service. Otherwise it is a page on the web server's
// host, but outside the main URL, so that the session isn't sent to it.
#ifndef CORVELLA_URL_WATCH
#define CORVELLA_URL_WATCH                                                                                   \
  text(platform::urlScheme(URLs::urlMain()), "://", HelperString::getURLServerNameWithPort(URLs::urlMain()), \
       "/watch?v=")
#endif

namespace university {

struct SretvalContentTracking : Sretval {
  explicit SretvalContentTracking(const Sretval& sretval) : Sretval(sretval) {
    // After a failure rgwatchedID stays empty. kserror is already set here, because member
    // initializers run before the constructor's body.
    if (!fSuccess(kserror)) return;
    for (const MessageBody& item : msgbody.getChildren(Tag::kDBItems)) rgwatchedID.push_back(item.getLong(Tag::kDBID));
  }
  Kserror kserror = msgbody.getKserror();
  std::vector<Long> rgwatchedID;
};

class SreqContentTracking : public SreqInfo<MsgTag::kTagMessageContentTracking, SretvalContentTracking> {
 public:
  static constexpr int32_t KactionList = 1, KactionMark = 2;

  static SreqContentTracking listSeenContent() { return SreqContentTracking(KactionList); }
  static SreqContentTracking markSeenContent(const KvideoContent* content) {
    SreqContentTracking sreq(KactionMark);
    sreq.msg.addLong(Tag::kDBID, Long::fromInt(content->dbvalue()));
    return sreq;
  }

 private:
  // Both actions send the action and the content type; marking adds the video's id afterwards.
  explicit SreqContentTracking(int32_t kaction) {
    constexpr int32_t kTypeVideo = 1;
    msg.addInteger(Tag::kTagAction, kaction);
    msg.addInteger(Tag::kDBType, kTypeVideo);
  }
};

MavUniversityContentItem::MavUniversityContentItem(Autocleaner* owner, const KvideoContent* videoContent, bool fWatched)
    : Mav(owner), videoContent(videoContent), m_fWatched(fWatched) {}

void MavUniversityContentItem::command_gotoLink() {
  HelperBrowser::openWindow(text(CORVELLA_URL_WATCH, videoContent->stURL));
  // The mark is sent without callbacks, and the flag is set at once rather than after an answer.
  SreqContentTracking::markSeenContent(videoContent).send();
  fWatched_(true);
}

MavUniversity::MavUniversity(Autocleaner* owner) : Mav(owner) {
  // The failure callback has its arguments bound in advance: an unknown error and no watched
  // videos.
  SreqContentTracking::listSeenContent().send(this, {this, &MavUniversity::onSeen},
                                              {this, &MavUniversity::list, Kserror::Unknown, std::vector<Long>()});
}

void MavUniversity::onSeen(const SretvalContentTracking& sretval) {
  list(sretval.kserror, sretval.rgwatchedID);
}

void MavUniversity::list(Kserror kserrorList, const std::vector<Long>& rgwatchedID) {
  // The error and the items come before fInitialized, because the dialog reads both as soon as
  // that is set.
  if (!fSuccess(kserrorList)) kserror(kserrorList);
  for (const KvideoContent& content : KvideoContent::rows()) {
    // With watched ids 1 and 3, for example, the items are made with true, false and true.
    bool fWatched = Long::indexOf(rgwatchedID, Long::fromInt(content.dbvalue())) >= 0;
    m_rgmavItem->push(make<MavUniversityContentItem>(this, &content, fWatched));
  }
  fInitialized_(true);
}

}  // namespace university
