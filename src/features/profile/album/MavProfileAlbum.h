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

// Snapshots that aren't in the album yet. The player selects some to buy, and they are uploaded one after the other.
// When all of them are in the album, the others are deleted. `Snapimage` books the price when the server confirms a
// picture.
class MavTabUploadPhotos : public MavTabPictures {
 public:
  explicit MavTabUploadPhotos(Autocleaner* owner);

  ACCESSOR(double, coinTotalCost)
  // The text of the box that is shown during a purchase.
  PROPERTY(FString, stProgress)
  PROPERTY(FString, stPurchaseError)
  COMMAND(command_buyPhotos)
  COMMAND(command_clearPurchaseError)

 private:
  FString whyNotBuy() const;
  void uploadNext();
  void onUploaded(bool fSuccess, FString stError);

  // The snapshots that are still to be uploaded, and how many were bought altogether.
  std::vector<Ref<Snapimage>> m_rgsnapimageUploading;
  std::size_t m_csnapimageBought = 0;
};

// The page with the album. The signed-in player also has the upload tab, if there are snapshots.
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
