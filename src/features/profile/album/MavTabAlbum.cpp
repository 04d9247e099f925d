/*
 * Holds the state of the album tab and of the dialogs for deleting and e-mailing its photos,
 * without drawing anything. A loaded album fills the picture list, selection changes lead to a
 * recount, and the commands hand a copy of the selected photos to a MavDeletePhotos or
 * MavEmailPhotos. These send the request and report back through a callback, upon which the tab
 * drops them.
 */
#include "features/profile/album/MavTabAlbum.h"

#include <algorithm>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "features/profile/shared/Answers.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/localization/TimeHelper.h"

namespace profile {

MavPicture::MavPicture(Autocleaner* owner, Photo* photo, const Callback<void(MavPicture*)>& functionShow)
    : MavSelectable(owner), photo(photo), m_functionShow(functionShow) {}

MavPicture::MavPicture(Autocleaner* owner, Snapimage* snapimage, const Callback<void(MavPicture*)>& functionShow)
    : MavSelectable(owner), snapimage(snapimage), m_functionShow(functionShow) {}

Value MavPicture::key() const {
  return photo ? Value(photo) : Value(snapimage);
}

FString MavPicture::stCaption() const {
  const DefPlace* defPlace =
      photo ? DefPlace::getByServerUrl(photo->urlPlace) : KplaceCorvella::fromPlaceid(snapimage->placeid);
  // A place that can't be found still gets a caption, with a general text instead of its name.
  FString stPlace = defPlace ? defPlace->nameUI() : LS("qy.profile.album.somewhere");
  return photo ? LS("qy.profile.album.caption", stPlace, TimeHelper::getShortDate(photo->date)) : stPlace;
}

void MavPicture::command_show() {
  m_functionShow(this);
}

MavTabPictures::MavTabPictures(Autocleaner* owner, const FString& name) : MavTab(owner, name) {
  m_rgmavPicture->fDisposeElementsOnRemoval = true;
  // A removed picture may have been selected, so the count must follow the list as well as the
  // selection, which mkMav subscribes to.
  subscribeVector(m_rgmavPicture, {this, &MavTabPictures::recount});
}

std::vector<Ref<MavPicture>> MavTabPictures::rgmavSelected() const {
  // Filtering works on a clone; erasing from the list itself would take pictures out of the grid
  // and dispose them.
  std::vector<Ref<MavPicture>> rgmav = m_rgmavPicture->vectorClone();
  std::erase_if(rgmav, [](MavPicture* mav) { return !mav->fSelected(); });
  return rgmav;
}

void MavTabPictures::recount() {
  cpictureSelected_(int32_t(rgmavSelected().size()));
}

void MavTabPictures::command_closePicture() {
  mavShowPicture_(nullptr);
}

MavDeletePhotos::MavDeletePhotos(Autocleaner* owner, Album* album, Photos rgphoto, const Album::Done& functionComplete)
    : Mav(owner), rgphoto(std::move(rgphoto)), m_album(album), m_functionComplete(functionComplete) {}

void MavDeletePhotos::command_confirmDelete() {
  fDeleting_(true);
  m_album->deletePhotos(this, rgphoto, {this, &MavDeletePhotos::onDeleted});
}

void MavDeletePhotos::onDeleted(Kserror kserror) {
  // The callback comes last, because endDelete takes this object out of the tab.
  fDeleting_(false);
  m_functionComplete(kserror);
}

// Cancelling reports success, so endDelete closes the question without an error although nothing
// was deleted.
void MavDeletePhotos::command_cancel() {
  m_functionComplete(Kserror::Success);
}

MavEmailPhotos::MavEmailPhotos(Autocleaner* owner, Photos rgphoto, const Callback<void()>& functionComplete)
    : Mav(owner), rgphoto(std::move(rgphoto)), m_functionComplete(functionComplete) {}

void MavEmailPhotos::command_send() {
  if (fSending() || m_fSent) return;
  stEmail(HelperString::trim(stEmail()));
  // A malformed address takes the same way as a refusal by the server, but without a request.
  if (!HelperString::isEmailValid(stEmail())) return onSent(Kserror::EmailFormat);
  fSending_(true);
  Album::emailPhotos(this, rgphoto, stEmail(), stText(), {this, &MavEmailPhotos::onSent});
}

void MavEmailPhotos::onSent(Kserror kserror) {
  fSending_(false);
  m_fSent = fSuccess(kserror);
  if (m_fSent) return stResult_(LS("qy.profile.album.email.sent", stEmail()));
  stResult_(kserror == Kserror::EmailFormat ? LS("qy.profile.album.email.invalid") : stWhyNot(kserror));
}

void MavEmailPhotos::command_clearResult() {
  stResult_({});
  // After a failure the form stays open with its text, so the player can try again; after a
  // success it closes with the message.
  if (m_fSent) command_close();
}

void MavEmailPhotos::command_close() {
  m_functionComplete();
}

MavTabAlbum::MavTabAlbum(MavProfilePage* page)
    : MavTabPictures(page, page->fOwn() ? LS("qy.profile.album.tab.mine")
                                        : LS("qy.profile.album.tab.other", page->player()->name())),
      page(page) {
  Album::getAlbum(this, page->player()->userid(), {this, &MavTabAlbum::onAlbum}, true);
}

void MavTabAlbum::onAlbum(Album* albumLoaded) {
  if (!albumLoaded) return page->setLoadFailed();
  // The pictures are filled in before album is set, so that a view told about the album finds them
  // in the list.
  follow(albumLoaded->rgphoto());
  album_(albumLoaded);
}

Photos MavTabAlbum::rgphotoSelected() const {
  Photos rgphoto;
  for (MavPicture* mav : rgmavSelected()) rgphoto.push_back(mav->photo);
  return rgphoto;
}

void MavTabAlbum::command_deletePhotos() {
  if (cpictureSelected() == 0) return;
  Assert::check(!mavDeletePhotos(), "Already deleting photos");
  mavDeletePhotos_(make<MavDeletePhotos>(this, album(), rgphotoSelected(), Album::Done{this, &MavTabAlbum::endDelete}));
}

// Runs after a cancel, a success and a failure alike. The question is closed in each case, and an
// error shows on the page.
void MavTabAlbum::endDelete(Kserror kserror) {
  replaceMav(prop_mavDeletePhotos, m_mavDeletePhotos, nullptr);
  if (!fSuccess(kserror)) page->showError(stWhyNot(kserror));
}

void MavTabAlbum::command_emailPhotos() {
  if (cpictureSelected() == 0) return;
  Assert::check(!mavEmailPhotos(), "Already emailing photos");
  mavEmailPhotos_(make<MavEmailPhotos>(this, rgphotoSelected(), closing(prop_mavEmailPhotos, m_mavEmailPhotos)));
}

}  // namespace profile
