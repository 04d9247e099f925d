#pragma once

#include <string>
#include <vector>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Date.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {

class MessageBody;
struct Sretval;

// A photo in an album. There is one object for each id.
class Photo : public virtual Object {
 public:
  explicit Photo(const MessageBody& msgbody);

  const int32_t photoid;
  const std::string url;       // address of its file
  const std::string urlPlace;  // the server's name for the place where it was taken
  const Date date;
};
using Photos = std::vector<Ref<Photo>>;

// A player's photos, newest first. There is one object for each player, as long as anybody holds it.
class Album : public BroadcastBase {
 public:
  static constexpr int32_t coinPerPhoto = 10;
  using Done = Callback<void(Kserror kserror)>;

  // Calls back with the album, or null if it could not be loaded.
  static void getAlbum(Autocleaner* autocleaner, int32_t userid, const Callback<void(Album*)>& functionCallback,
                       bool refresh = false);

  explicit Album(int32_t useridOwner) : useridOwner(useridOwner) {}

  const int32_t useridOwner;
  // How many photos the album can hold.
  PROPERTY(int32_t, cphotoMax)
  MvectorOf_RO<Photo>* rgphoto() const { return m_rgphoto; }

  // Deletes photos from the signed-in player's album. A missing answer gives `BadConnection`.
  void deletePhotos(Autocleaner* autocleaner, const Photos& rgphoto, const Done& functionComplete);
  static void emailPhotos(Autocleaner* autocleaner, const Photos& rgphoto, std::string_view stEmail,
                          std::string_view stText, const Done& functionComplete);

 private:
  void onAlbum(CancellableCallback<Album*>* reply, const Sretval& sretval);
  void handOver(CancellableCallback<Album*>* reply) { reply->doCallback(m_fLoaded ? this : nullptr); }
  void onDeleted(const Photos& rgphoto, CancellableCallback<Kserror>* reply, const Sretval& sretval);
  void onDeleteUnanswered(CancellableCallback<Kserror>* reply);

  const Ref<MvectorOf<Photo>> m_rgphoto = make<MvectorOf<Photo>>(true);
  bool m_fLoaded = false;
};

}  // namespace server
