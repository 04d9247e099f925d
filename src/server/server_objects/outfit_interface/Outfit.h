#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"

namespace server {

class Item;

// A set of clothes that the signed-in player has saved, with a picture. There is one object for each id.
class Outfit : public BroadcastBase {
 public:
  static Ref<Outfit> mk(int32_t outfitid, const std::string& name, const std::string& url, int32_t versionImage);
  // Saves the clothes that are worn now. The callback gets null if the server has refused.
  static Ref<Cancellable> saveCurrent(Autocleaner* autocleaner, std::string_view name, std::string_view rgbytePng,
                                      const std::vector<int32_t>& rgitemid,
                                      const Callback<void(Kserror, Outfit*)>& functionComplete);

  Outfit(int32_t outfitid, const std::string& name, const std::string& url, int32_t versionImage);

  const int32_t outfitid;
  const std::string name;
  const std::string url;  // the picture's address in the player's folder; may be empty
  const int32_t versionImage;
  PROPERTY(bool, fDeleteInProgress)

  // Empty if there is no picture.
  std::string urlImage() const;
  Ref<Cancellable> deleteFromInventory(Autocleaner* autocleaner = nullptr,
                                       const Callback<void()>& functionComplete = nullptr);
  // The items to put on: those that the player still owns, each only once, and no skin. There are none if they couldn't
  // be loaded, either.
  void getItems(Autocleaner* autocleaner,
                const Callback<void(const std::vector<Ref<Item>>& rgitem, bool fLoaded)>& functionCallback);
};

using MvectorOutfit = MvectorOf<Outfit>;
using MvectorOutfit_RO = MvectorOf_RO<Outfit>;

// The signed-in player's outfits, newest first.
class CacheOutfits : public Cache<CacheOutfits> {
 public:
  static Ref<Cancellable> getOutfits(Autocleaner* autocleaner, const ServerList<Outfit>::Got& functionCallback,
                                     bool fRequestLatestFromServer = false);
  // Adds an outfit that was bought or saved.
  static void notifyNewOutfitPurchased(Outfit* outfit);

 private:
  friend class Outfit;

  const Ref<ServerList<Outfit>> m_rgoutfit = make<ServerList<Outfit>>();
};

}  // namespace server
