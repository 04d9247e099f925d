#include "rooms/snapshots/Snapimage.h"

#include "app/place_navigation/model/DefPlace.h"
#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Cache.h"

namespace rooms {

struct SreqSavePhotos : SreqInfo<MsgTag::kTagMessageSavePhotos> {
  explicit SreqSavePhotos(const Snapimage& snapimage) {
    const DefPlace* defPlace = KplaceCorvella::fromPlaceid(snapimage.placeid);
    msg.addString(Tag::kTagPlaceName, defPlace ? defPlace->url : "");
    msg.addByteArray(Tag::kTagImage, platform::writePng(snapimage.bitmapdata()));
  }
};

struct ServerpushSavePhotos : Serverpush<MsgTag::kTagMessageSavePhotos> {
  bool fSuccess = server::fSuccess(msgbody.getKserror());
  FString stError = fSuccess ? FString() : FS(msgbody.getString(Tag::kTagText));
};

struct CacheSnapimage : Cache<CacheSnapimage> {
  CacheSnapimage() {
    rgsnapimage->autocleaner(this);
    rgsnapimage->fDisposeElementsOnRemoval = true;
  }
  const Ref<MvectorSnapimage> rgsnapimage = make<MvectorSnapimage>(true);
};

MvectorSnapimage* Snapimage::rgsnapimage() {
  return CacheSnapimage::instance()->rgsnapimage;
}

void Snapimage::takeSnapimage(int32_t placeid, const Rect& rcStageToCapture) {
  glaze::Engine* engine = HelperGlazeInit::instance()->engine();
  platform::Picture screen = engine->captureStage();
  Rect rcPixels =
      Matrix::scaling(screen.width() / engine->stage().stageWidth(), screen.height() / engine->stage().stageHeight())
          .apply(rcStageToCapture);
  double scale = kHeight / rcPixels.height;
  platform::Canvas canvas(platform::Picture(kWidth, kHeight, 0xFFFFFFFF));
  canvas.clip(platform::Path(Rect{0, 0, rcPixels.width * scale, kHeight}));
  canvas.draw(screen, Matrix::translation(-rcPixels.x, -rcPixels.y).then(Matrix::scaling(scale, scale)));
  rgsnapimage()->push(make<Snapimage>(canvas.finish(), placeid).get());
}

Ref<Cancellable> Snapimage::upload(Autocleaner* owner, const Uploaded& functionComplete) {
  auto upload = make<CancellableCallback<bool, FString>>(owner, functionComplete);
  // An answer doesn't say whose it is.
  if (s_uploading) {
    Assert::check(false, "Cannot upload more than one photo at a time.");
    upload->doCallbackNextFrame(false, FS("Cannot upload more than one photo at a time."));
    return upload;
  }
  s_uploading = this;
  m_upload = upload;
  subscribeServerpush<ServerpushSavePhotos>({this, &Snapimage::onSaved});
  m_timeout = Delayer::call(30'000, {this, &Snapimage::endUpload, false, FString(LS("qy.photo.unanswered"))});
  SreqSavePhotos(*this).send();
  return upload;
}

void Snapimage::onSaved(const ServerpushSavePhotos& serverpush) {
  endUpload(serverpush.fSuccess, serverpush.stError);
}

void Snapimage::endUpload(bool fSuccess, const FString& stError) {
  unsubscribeAll();
  m_timeout->cancel();
  s_uploading = nullptr;
  auto upload = std::exchange(m_upload, nullptr);
  if (fSuccess) rgsnapimage()->remove(this);
  upload->doCallback(fSuccess, stError);
}

void Snapimage::onDispose() {
  if (s_uploading == this) s_uploading = nullptr;
  if (m_timeout) m_timeout->cancel();
  m_bitmapdata = {};
  SubscriberBase::onDispose();
}

}  // namespace rooms
