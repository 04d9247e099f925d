/*
 * Loads a player's photo album, and deletes or mails photos. A `Live` table hands out one shared
 * `Album` for each user id, so a reload updates the object that callers already hold. The answer
 * of the server first changes the album, and then its result goes to the caller through a
 * `CancellableCallback`.
 */
#include "server/server_objects/photo_album/Album.h"

#include <algorithm>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/readChildren.h"
#include "services/game_context/URLs.h"

namespace server {

struct SreqGetAlbum : SreqInfo<MsgTag::kTagMessageGetAlbum, Sretval> {
  explicit SreqGetAlbum(int32_t userid) { msg.addInteger(Tag::kTagUser, userid); }
};

struct SreqManageAlbum : SreqInfo<MsgTag::kTagMessageManageAlbum, Sretval> {
  SreqManageAlbum(Tag tagAction, const Photos& rgphoto) {
    for (const Photo* photo : rgphoto) msg.createChild(tagAction).addInteger(Tag::kDBPhotoID, photo->photoid);
  }
};

Photo::Photo(const MessageBody& msgbody)
    : photoid(msgbody.getInteger(Tag::kDBPhotoID)),
      url(URLs::urlCdnDynamicPersonal() + msgbody.getString(Tag::kDBURL)),
      urlPlace(msgbody.getString(Tag::kTagPlaceName)),
      date(msgbody.getDate(Tag::kDBCreated)) {}

void Album::getAlbum(Autocleaner* autocleaner, int32_t userid, const Callback<void(Album*)>& functionCallback,
                     bool refresh) {
  // The first argument is the key to look for, the second goes to the constructor if there is no
  // such album yet.
  Ref<Album> album = Live<int32_t, Album>::findOrMake(userid, userid);
  auto reply = make<CancellableCallback<Album*>>(autocleaner, functionCallback);
  // The callback waits for the next frame, so a caller doesn't get it while still inside
  // `getAlbum`.
  if (album->m_fLoaded && !refresh) return reply->doCallbackNextFrame(album);
  SreqGetAlbum(userid).send(nullptr, {album.get(), &Album::onAlbum, reply}, {album.get(), &Album::handOver, reply});
}

// A refusal leaves the photos and `m_fLoaded` as they were. After a failed refresh the caller thus
// still gets the album loaded earlier, and after a failed first load null.
void Album::onAlbum(CancellableCallback<Album*>* reply, const Sretval& sretval) {
  if (!fRefused(sretval.msgbody)) {
    m_fLoaded = true;
    // A negative capacity counts as 0.
    cphotoMax_(std::max(0, sretval.msgbody.getInteger(Tag::kTagPhotoCapacity)));
    auto read = [](const MessageBody& child) {
      return Live<int32_t, Photo>::findOrMake(child.getInteger(Tag::kDBPhotoID), child);
    };
    m_rgphoto->replaceAll(readChildren(sretval.msgbody, Tag::kDBPhotos, read), true);
  }
  handOver(reply);
}

void Album::deletePhotos(Autocleaner* autocleaner, const Photos& rgphoto, const Done& functionComplete) {
  auto reply = make<CancellableCallback<Kserror>>(autocleaner, functionComplete);
  SreqManageAlbum(Tag::kDBDeletePhotos, rgphoto)
      .send(nullptr, {this, &Album::onDeleted, rgphoto, reply}, {this, &Album::onDeleteUnanswered, reply});
}

void Album::onDeleted(const Photos& rgphoto, CancellableCallback<Kserror>* reply, const Sretval& sretval) {
  Kserror kserror = sretval.msgbody.getKserror();
  // Photos leave the local list only when the server has agreed; on an error the album stays
  // unchanged.
  if (fSuccess(kserror)) {
    for (Photo* photo : rgphoto) m_rgphoto->remove(photo);
  }
  reply->doCallback(kserror);
}

// The photos may have been deleted although no answer came, so the album is loaded again.
void Album::onDeleteUnanswered(CancellableCallback<Kserror>* reply) {
  // Without `true` a loaded album would be returned as it is. The caller gets his error at once
  // and doesn't wait for the reload.
  getAlbum(nullptr, useridOwner, nullptr, true);
  reply->doCallback(Kserror::BadConnection);
}

void Album::emailPhotos(Autocleaner* autocleaner, const Photos& rgphoto, std::string_view stEmail,
                        std::string_view stText, const Done& functionComplete) {
  using Reply = CancellableCallback<Kserror>;
  auto reply = make<Reply>(autocleaner, functionComplete);
  auto onAnswer = [](Reply* reply, const Sretval& sretval) { reply->doCallback(sretval.msgbody.getKserror()); };
  SreqManageAlbum sreq(Tag::kDBSendPhoto, rgphoto);
  sreq.msg.addString(Tag::kDBEmail, stEmail);
  sreq.msg.addString(Tag::kTagText, stText);
  sreq.send(nullptr, {reply.get(), onAnswer}, {reply.get(), &Reply::doCallback, Kserror::BadConnection});
}

}  // namespace server
