#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "platform/picture/Picture.h"

namespace rooms {

class Snapimage;

using MvectorSnapimage = MvectorOf<Snapimage>;
using MvectorSnapimage_RO = MvectorOf_RO<Snapimage>;

// A photograph of what the player saw. It waits in one list, for as long as the client runs, until it is in his album.
class Snapimage : public SubscriberBase {
 public:
  static constexpr int kWidth = 633, kHeight = 475;

  // The oldest first. One that is removed is disposed.
  static MvectorSnapimage* rgsnapimage();
  // Adds one of this part of the stage. Its height fills the picture; its width is cut, or leaves white, at the right.
  static void takeSnapimage(int32_t placeid, const Rect& rcStageToCapture);

  Snapimage(platform::Picture bitmapdata, int32_t placeid)
      : SubscriberBase(nullptr), placeid(placeid), m_bitmapdata(std::move(bitmapdata)) {}

  const int32_t placeid;
  // Empty once it is disposed.
  const platform::Picture& bitmapdata() const { return m_bitmapdata; }

  // One at a time. Once the server has saved it, it is paid for and leaves the list, also after a cancel. Half a minute
  // without an answer is a failure.
  using Uploaded = Callback<void(bool fSuccess, FString stError)>;
  Ref<Cancellable> upload(Autocleaner* owner, const Uploaded& functionComplete);

 protected:
  void onDispose() override;

 private:
  friend struct CacheSnapimage;

  void onTimeout();
  // Ends the wait, and gives who waited, if anybody.
  Ref<CancellableCallback<bool, FString>> takeUpload();

  platform::Picture m_bitmapdata;
  Ref<CancellableCallback<bool, FString>> m_upload;
  Ref<Delayer> m_timeout;
  inline static Weak<Snapimage> s_uploading;
};

}  // namespace rooms
