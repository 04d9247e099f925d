/*
 * Cuts photographs out of the rendered stage, lists them, and uploads them one at a time. upload()
 * keeps the caller's callback in the photograph and sends the picture under a number. The answer
 * arrives as a push, which onSaved() matches by that number. The number outlives a timeout, a
 * cancel or a failure, so a late success still removes and charges the photograph. Answer, timeout
 * and disposal all go through takeUpload(), which frees `s_uploading` for the next one.
 */
#include "rooms/snapshots/Snapimage.h"

#include <algorithm>
#include <map>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/photo_album/Album.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

struct SreqSavePhotos : SreqInfo<MsgTag::kTagMessageSavePhotos> {
  SreqSavePhotos(const Snapimage& snapimage, Long id) {
    const DefPlace* defPlace = KplaceCorvella::fromPlaceid(snapimage.placeid);
    msg.addLong(Tag::kTagID, id);
    msg.addString(Tag::kTagPlaceName, defPlace ? defPlace->url : "");
    msg.addByteArray(Tag::kTagImage, platform::writePng(snapimage.bitmapdata()));
  }
};

// The server's word on a photograph. It saves each one only once, however often it is sent.
struct ServerpushSavePhotos : Serverpush<MsgTag::kTagMessageSavePhotos> {
  Long id = msgbody.getLong(Tag::kTagID);
  bool fSuccess = server::fSuccess(msgbody.getKserror());
  FString stError = fSuccess ? FString() : FS(msgbody.getString(Tag::kTagText));
};

// Keeps the list, and hears whether a photograph was saved, however late and even if its sender is gone.
struct CacheSnapimage : Cache<CacheSnapimage> {
  CacheSnapimage() {
    rgsnapimage->autocleaner(this);
    rgsnapimage->fDisposeElementsOnRemoval = true;
    subscribeServerpush<ServerpushSavePhotos>({this, &CacheSnapimage::onSaved});
  }

  // The number under which a photograph is sent. It is made from the time, so that no earlier run has used it.
  Long idOf(Snapimage* snapimage) {
    // A photograph that is sent again keeps its number, which lets the server see that it is the
    // same one.
    for (const auto& [id, sent] : mp_id_snapimageUnpaid) {
      if (sent == snapimage) return id;
    }
    // Taking the larger value keeps numbers unique when the clock stands still or goes back: if
    // the last was 5000 and the clock says 5000 or less, the next is 5001.
    idLast = std::max(Long::addInt(idLast, 1), Long::fromNumber(Date::now().milliseconds));
    mp_id_snapimageUnpaid[idLast] = snapimage;
    return idLast;
  }

  void onSaved(const ServerpushSavePhotos& serverpush) {
    auto found = mp_id_snapimageUnpaid.find(serverpush.id);
    // A repeated answer to a photograph already saved ends here, so the coins are deducted once.
    if (found == mp_id_snapimageUnpaid.end()) return;
    Ref<Snapimage> snapimage = found->second;
    // This must come before the removal below, which disposes the photograph and would drop the
    // callback. The Ref above keeps the object alive meanwhile.
    auto upload = snapimage->takeUpload();
    if (serverpush.fSuccess) {
      mp_id_snapimageUnpaid.erase(found);
      rgsnapimage->remove(snapimage);
      Pcache::playerMe()->adjustCoinBalance("Buy Photo", -Album::coinPerPhoto);
      Album::getAlbum(nullptr, Pcache::useridMe(), nullptr, true);
    }
    // Null if nobody waits any more, for example after the timeout. After a failure the photograph
    // stays in the list and can be uploaded again.
    if (upload) upload->doCallback(serverpush.fSuccess, serverpush.stError);
  }

  const Ref<MvectorSnapimage> rgsnapimage = make<MvectorSnapimage>(true);
  std::map<Long, Ref<Snapimage>> mp_id_snapimageUnpaid;
  Long idLast;
};

MvectorSnapimage* Snapimage::rgsnapimage() {
  return CacheSnapimage::instance()->rgsnapimage;
}

void Snapimage::takeSnapimage(int32_t placeid, const Rect& rcStageToCapture) {
  glaze::Engine* engine = HelperGlazeInit::instance()->engine();
  platform::Picture screen = engine->captureStage();
  // The captured picture may have more pixels than the stage has units. With 1600 pixels for 800
  // units, a part of 200 by 190 becomes 400 by 380 pixels. The scale is then 475 / 380 = 1.25, and
  // the part covers 500 of the 633 columns.
  Rect rcPixels =
      Matrix::scaling(screen.width() / engine->stage().stageWidth(), screen.height() / engine->stage().stageHeight())
          .apply(rcStageToCapture);
  double scale = kHeight / rcPixels.height;
  platform::Canvas canvas(platform::Picture(kWidth, kHeight, 0xFFFFFFFF));
  // Without the clip, a part that is too narrow would show its neighbourhood on the stage where
  // white belongs.
  canvas.clip(platform::Path(Rect{0, 0, rcPixels.width * scale, kHeight}));
  canvas.draw(screen, Matrix::translation(-rcPixels.x, -rcPixels.y).then(Matrix::scaling(scale, scale)));
  rgsnapimage()->push(make<Snapimage>(canvas.finish(), placeid).get());
}

Ref<Cancellable> Snapimage::upload(Autocleaner* owner, const Uploaded& functionComplete) {
  auto upload = make<CancellableCallback<bool, FString>>(owner, functionComplete);
  if (s_uploading) {
    Assert::check(false, "Cannot upload more than one photo at a time.");
    // The refusal comes a frame later, when the caller already has the returned object. The upload
    // that is running isn't disturbed.
    upload->doCallbackNextFrame(false, FS("Cannot upload more than one photo at a time."));
    return upload;
  }
  s_uploading = this;
  m_upload = upload;
  m_timeout = Delayer::call(30'000, {this, &Snapimage::onTimeout});
  SreqSavePhotos(*this, CacheSnapimage::instance()->idOf(this)).send();
  return upload;
}

void Snapimage::onTimeout() {
  // There is a callback to take, since takeUpload() cancels this timer whenever it ends the wait
  // earlier.
  takeUpload()->doCallback(false, LS("qy.photo.unanswered"));
}

Ref<CancellableCallback<bool, FString>> Snapimage::takeUpload() {
  // Another photograph may be disposed during an upload, and that must not free the place of the
  // one being sent.
  if (s_uploading == this) s_uploading = nullptr;
  if (m_timeout) m_timeout->cancel();
  return std::exchange(m_upload, nullptr);
}

void Snapimage::onDispose() {
  // The callback is dropped without being called.
  takeUpload();
  m_bitmapdata = {};
  SubscriberBase::onDispose();
}

}  // namespace rooms
