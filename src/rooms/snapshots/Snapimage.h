#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "platform/picture/Picture.h"

namespace rooms {

class Snapimage;

using MvectorSnapimage = MvectorOf<Snapimage>;
using MvectorSnapimage_RO = MvectorOf_RO<Snapimage>;

// A photograph that the player has taken. It stays in one list, for as long as the client runs, until it is in his
// album.
class Snapimage : public SubscriberBase {
 public:
  static constexpr int kWidth = 633, kHeight = 475;

  // All photographs, the oldest first. One that is removed is disposed.
  static MvectorSnapimage* rgsnapimage();
  // Takes a photograph of a part of the stage. The part's height fills the picture. If it is too wide it is cut off at
  // the right; if it is too narrow, white is left there.
  static void takeSnapimage(int32_t placeid, const Rect& rcStageToCapture);

  Snapimage(platform::Picture bitmapdata, int32_t placeid)
      : SubscriberBase(nullptr), placeid(placeid), m_bitmapdata(std::move(bitmapdata)) {}

  const int32_t placeid;
  // Empty once the photograph is disposed.
  const platform::Picture& bitmapdata() const { return m_bitmapdata; }

  // Uploads the photograph; only one can be uploaded at a time. Once the server has saved it, it is paid for and leaves
  // the list, even after a cancel. No answer within half a minute counts as a failure.
  using Uploaded = Callback<void(bool fSuccess, FString stError)>;
  Ref<Cancellable> upload(Autocleaner* owner, const Uploaded& functionComplete);

 protected:
  void onDispose() override;

 private:
  friend struct CacheSnapimage;

  void onTimeout();
  // Ends the wait for the server. Returns the callback of who waited, or null.
  Ref<CancellableCallback<bool, FString>> takeUpload();

  platform::Picture m_bitmapdata;
  Ref<CancellableCallback<bool, FString>> m_upload;
  Ref<Delayer> m_timeout;
  inline static Weak<Snapimage> s_uploading;
};

}  // namespace rooms
