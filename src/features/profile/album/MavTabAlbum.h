#pragma once

#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/profile/shared/MavProfilePage.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/photo_album/Album.h"

namespace profile {

using namespace rooms;

// A picture in a grid: a photo of the album, or a snapshot that isn't in it yet.
class MavPicture : public MavSelectable, public Keyable {
 public:
  MavPicture(Autocleaner* owner, Photo* photo, const Callback<void(MavPicture*)>& functionShow);
  MavPicture(Autocleaner* owner, Snapimage* snapimage, const Callback<void(MavPicture*)>& functionShow);

  // One of the two is null.
  const Ref<Photo> photo;
  const Ref<Snapimage> snapimage;
  Value key() const override;
  // The place where it was taken, and for a photo the date.
  FString stCaption() const;

  COMMAND(command_show)

 private:
  const Callback<void(MavPicture*)> m_functionShow;
};

// The base of the album's and the upload tab: pictures that can be selected, of which one may be shown large.
class MavTabPictures : public MavTab {
 public:
  MvectorOf_RO<MavPicture>* rgmavPicture() const { return m_rgmavPicture; }
  // Null until it has come.
  PROPERTY(Ref<Album>, album)
  PROPERTY(int32_t, cpictureSelected)
  PROPERTY(Ref<MavPicture>, mavShowPicture)
  COMMAND(command_closePicture)

 protected:
  MavTabPictures(Autocleaner* owner, const FString& name);

  template <class T>
  void follow(MvectorOf_RO<T>* rgpicture) {
    m_rgmavPicture->sync<T>(this, rgpicture, {this, &MavTabPictures::mkMav<T>});
  }
  std::vector<Ref<MavPicture>> rgmavSelected() const;

 private:
  template <class T>
  Ref<MavPicture> mkMav(T* picture) {
    auto mav = make<MavPicture>(this, picture, Callback<void(MavPicture*)>{this, &MavTabPictures::mavShowPicture_});
    subscribe(mav, mav->prop_fSelected, {this, &MavTabPictures::recount});
    return mav;
  }
  void recount();

  const Ref<MvectorOf<MavPicture>> m_rgmavPicture = make<MvectorOf<MavPicture>>(true);
};

// Asks before photos are deleted, and sends the request.
class MavDeletePhotos : public Mav {
 public:
  MavDeletePhotos(Autocleaner* owner, Album* album, Photos rgphoto, const Album::Done& functionComplete);

  const Photos rgphoto;
  PROPERTY(bool, fDeleting)
  COMMAND(command_confirmDelete)
  COMMAND(command_cancel)

 private:
  void onDeleted(Kserror kserror);

  const Ref<Album> m_album;
  const Album::Done m_functionComplete;
};

// An e-mail with photos, while it is written and sent.
class MavEmailPhotos : public Mav {
 public:
  MavEmailPhotos(Autocleaner* owner, Photos rgphoto, const Callback<void()>& functionComplete);

  const Photos rgphoto;
  PROPERTY_RW(std::string, stEmail)
  PROPERTY_RW(std::string, stText)
  PROPERTY(bool, fSending)
  // The result: why the e-mail wasn't sent, or that it was.
  PROPERTY(FString, stResult)
  COMMAND(command_send)
  COMMAND(command_clearResult)
  COMMAND(command_close)

 private:
  void onSent(Kserror kserror);

  const Callback<void()> m_functionComplete;
  bool m_fSent = false;
};

// The album of the shown player. It is loaded on every visit.
class MavTabAlbum : public MavTabPictures {
 public:
  explicit MavTabAlbum(MavProfilePage* page);

  MavProfilePage* const page;
  PROPERTY(Ref<MavDeletePhotos>, mavDeletePhotos)
  PROPERTY(Ref<MavEmailPhotos>, mavEmailPhotos)

  // Delete the selected photos, or send them by e-mail.
  COMMAND(command_deletePhotos)
  COMMAND(command_emailPhotos)

 private:
  void onAlbum(Album* albumLoaded);
  Photos rgphotoSelected() const;
  void endDelete(Kserror kserror);
};

}  // namespace profile
