#pragma once

#include <vector>

#include "app/model_view/MavSelectable.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "features/profile/album/MavTabAlbum.h"
#include "features/profile/shared/MavProfilePage.h"

namespace rooms {
class Snapimage;
}

namespace profile {

using namespace rooms;

// The snapshots that wait, and buying them into the album, one after the other. When all that were chosen are in, the
// others are thrown away. Each is paid for where the server's word of it arrives (`Snapimage`).
class MavTabUploadPhotos : public MavTabPictures {
 public:
  explicit MavTabUploadPhotos(Autocleaner* owner);

  ACCESSOR(double, coinTotalCost)
  // What to say while a purchase runs.
  PROPERTY(FString, stProgress)
  PROPERTY(FString, stPurchaseError)
  COMMAND(command_buyPhotos)
  COMMAND(command_clearPurchaseError)

 private:
  FString whyNotBuy() const;
  void uploadNext();
  void onUploaded(bool fSuccess, FString stError);

  // Of the purchase that runs: what is still to come, and how many there were.
  std::vector<Ref<Snapimage>> m_rgsnapimageUploading;
  std::size_t m_csnapimageBought = 0;
};

// The album; for the signed-in player also the upload tab, while snapshots wait.
class MavProfileAlbum : public MavProfilePage {
 public:
  using MavProfilePage::MavProfilePage;

  void initPage() override;

  MavTabAlbum* mavTabAlbum() const { return m_mavTabAlbum; }
  PROPERTY(Ref<MavTabUploadPhotos>, mavTabUpload)

 private:
  void onSnapshots() { m_timerCheck.start(1, {this, &MavProfileAlbum::checkSnapshots}); }
  void checkSnapshots();

  Ref<MavTabAlbum> m_mavTabAlbum;
  const Ref<MvectorOf<MavTab>> m_rgmavTab = make<MvectorOf<MavTab>>(true);
  Timer m_timerCheck{this};
};

}  // namespace profile
