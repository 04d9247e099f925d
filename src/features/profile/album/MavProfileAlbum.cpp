/*
 * Sells snapshots to the signed-in player and adds or removes the tab for it. A purchase copies
 * the selected snapshots into a queue, and uploadNext and onUploaded take turns until the queue is
 * empty or an upload fails. A complete purchase empties the global snapshot list; MavProfileAlbum
 * listens to that list, and its delayed check then takes the upload tab away.
 */
#include "features/profile/album/MavProfileAlbum.h"

#include "core/debugging/Output.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/server_objects/photo_album/Album.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

MavTabUploadPhotos::MavTabUploadPhotos(Autocleaner* owner) : MavTabPictures(owner, LS("qy.profile.album.tab.upload")) {
  follow<Snapimage>(Snapimage::rgsnapimage());
  // The setter of the property is the callback, so album() stays null until the answer is there,
  // and whyNotBuy skips the slot check meanwhile.
  Album::getAlbum(this, Pcache::useridMe(), {this, &MavTabUploadPhotos::album_});
}

double MavTabUploadPhotos::coinTotalCost() const {
  return cpictureSelected() * Album::coinPerPhoto;
}

// If the album couldn't be loaded, the server decides whether the photos fit into it.
FString MavTabUploadPhotos::whyNotBuy() const {
  if (cpictureSelected() == 0) return LS("qy.profile.album.buy.none");
  if (coinTotalCost() > Pcache::playerMe()->coinBalance()) {
    return LS("qy.profile.album.buy.coins");
  }
  if (!album()) return {};
  // With 50 places and 47 photos, 3 are free: 3 selected pictures pass, 4 get the message about
  // slots.
  int32_t cslotFree = album()->cphotoMax() - album()->rgphoto()->length();
  if (cslotFree <= 0) {
    return LS("qy.profile.album.buy.full");
  }
  if (cpictureSelected() <= cslotFree) return {};
  return LS("qy.profile.album.buy.slots");
}

void MavTabUploadPhotos::command_buyPhotos() {
  if (!m_rgsnapimageUploading.empty()) {
    return Output::error(this, "Cannot upload more images while we are still in the process of uploading");
  }
  stPurchaseError_(whyNotBuy());
  if (stPurchaseError()) return;
  // The queue holds its own references, so a later change of the selection doesn't alter the
  // running purchase.
  for (MavPicture* mav : rgmavSelected()) m_rgsnapimageUploading.push_back(mav->snapimage);
  m_csnapimageBought = m_rgsnapimageUploading.size();
  uploadNext();
}

// The upload begins a little later, so that the box is visible before the picture is packed, which takes a moment.
void MavTabUploadPhotos::uploadNext() {
  // With 3 bought and 2 still queued, this is 3 - 2 + 1 = 2.
  std::size_t number = m_csnapimageBought - m_rgsnapimageUploading.size() + 1;
  stProgress_(m_csnapimageBought == 1 ? LS("qy.profile.album.uploading.one")
                                      : LS("qy.profile.album.uploading", number, m_csnapimageBought));
  auto upload = [](MavTabUploadPhotos* mav) {
    mav->m_rgsnapimageUploading.front()->upload(mav, {mav, &MavTabUploadPhotos::onUploaded});
  };
  after(this, 1, {this, upload});
}

void MavTabUploadPhotos::onUploaded(bool fSuccess, FString stError) {
  // The front is the snapshot just answered for, whether it succeeded or not. A failure drops the
  // rest, which also lets command_buyPhotos start again.
  m_rgsnapimageUploading.erase(m_rgsnapimageUploading.begin());
  if (fSuccess && !m_rgsnapimageUploading.empty()) return uploadNext();
  m_rgsnapimageUploading.clear();
  stProgress_({});
  if (fSuccess) return Snapimage::rgsnapimage()->removeAll();
  stPurchaseError_(stError.length() > 0 ? stError : LS("qy.photo.unanswered"));
  Album::getAlbum(nullptr, Pcache::useridMe(), nullptr, true);
}

void MavTabUploadPhotos::command_clearPurchaseError() {
  stPurchaseError_({});
}

void MavProfileAlbum::initPage() {
  m_mavTabAlbum = make<MavTabAlbum>(this);
  m_rgmavTab->push(m_mavTabAlbum);
  make<HelperMutuallyExclusiveMav>(this, m_rgmavTab.get());
  m_mavTabAlbum->command_select();
  if (fOwn()) subscribeVector(Snapimage::rgsnapimage(), {this, &MavProfileAlbum::onSnapshots}, true);
  setInitialized();
}

void MavProfileAlbum::checkSnapshots() {
  bool fWaiting = Snapimage::rgsnapimage()->length() > 0;
  if (fWaiting == bool(mavTabUpload())) return;
  if (fWaiting) {
    auto mavTab = make<MavTabUploadPhotos>(this);
    m_rgmavTab->push(mavTab);
    mavTab->command_select();
    return mavTabUpload_(mavTab);
  }
  // The upload tab was pushed last, so pop returns it. It is disposed after the selection and the
  // property have moved away from it.
  Ref<MavTab> mavTab = m_rgmavTab->pop();
  m_mavTabAlbum->command_select();
  mavTabUpload_(nullptr);
  mavTab->dispose();
}

}  // namespace profile
