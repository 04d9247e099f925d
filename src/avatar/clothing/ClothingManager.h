#pragma once

#include <map>
#include <set>

#include "avatar/clothing/ClothingItem.h"
#include "avatar/model/PersonAttributes.h"

namespace platform {
class Clip;
}
namespace server {
class Message;
class MessageBody;
}  // namespace server

namespace avatar {

class ChangeAnimation;
class MovieLoad;
class Person;

// How something is put on.
struct WearOptions {
  // What the item pushes off is replaced with underwear, as if the player had taken it off.
  bool replaceWithUnderwearUntilLoads = true;
  // The item is only tried on, in a shop or as the uniform of a place.
  bool isTryingOn = false;
  bool special = false;
  int32_t id = 0;
  double wornTime = 0;
  int32_t rank = 0;
};

// Knows what one person has to wear and which of it is worn, and keeps the rules: what goes together, where underwear
// fills a gap, how a beard follows the head, what is worn again when a timed item ends.
//
//   manager->wear(urlUniform, "top", {.isTryingOn = true, .special = true});
//
// Putting on and taking off only change the entries. The person follows in a pass over all of them, which runs whenever
// it has loaded all that it wears, and ends in `changeComplete` once it shows them. Members that nobody calls yet
// belong to it.
class ClothingManager : public virtual Object {
 public:
  using Entries = std::vector<Ref<ClothingItem>>;
  // The bitmap renderer has no vehicles and tattoos, and is stricter with outfits.
  enum class Renderer { Main, Bitmap };
  static constexpr int32_t kDefaultSlot = 99, kCurrentSlot = 100;

  explicit ClothingManager(Person* person, Renderer renderer = Renderer::Main);
  // Forgets all entries.
  void clear();

  // `changeComplete` fires on the frame after a pass, `changeError` at once when an item can't be loaded.
  Event<> changeComplete, changeError;
  // Whether the manager reacts to items that the person has loaded.
  bool enabled = true;
  // An effect for the next change: the clothes then change when the effect reveals them.
  Ref<ChangeAnimation> changeAnimation;

  // The entries, and the first entry that fits a search.
  using Filter = bool (*)(const ClothingItem& entry);
  const Entries& entries() const { return m_clothes; }
  ClothingItem* getClothingItemForURL(std::string_view url, Filter filter = nullptr) const;
  ClothingItem* getClothingItemForItemID(int32_t itemid, Filter filter = nullptr) const;
  ClothingItem* getClothingItemForRank(int32_t rank) const;
  ClothingItem* getClothingItemForItem(const Item* item) const;
  ClothingItem* getClothingItemWornAtLocation(std::string_view location, bool exactMatch = true,
                                              bool allowSkinMatch = true) const;
  // Add an entry for an item, unless there is one already. `addItem` returns null for an item that isn't clothes.
  ClothingItem* add(const std::string& url, const std::string& location, const WearOptions& options = {});
  ClothingItem* addItem(Item* item, bool cacheUnderwear = false);

  // Putting on. `wearItem` throws for an item that isn't clothes.
  void wear(const std::string& url, const std::string& location, const WearOptions& options = {});
  void wearItem(Item* item, bool replaceWithUnderwearUntilLoads = true, bool isTryingOn = false);
  void wearItems(const std::vector<Ref<Item>>& rgitem, bool replaceWithUnderwearUntilLoads = true,
                 bool isTryingOn = false);
  // Puts an item on for `duration` milliseconds, of which `elapsed` have passed. An expired item isn't put on.
  ClothingItem* wearSpecial(const std::string& url, const std::string& location, double duration, double elapsed = 0,
                            bool tryingOn = false, int32_t id = 0);
  // Takes off everything but skin, hair, tattoos and effects, and puts on underwear. With "skindeep" the hair goes too,
  // and that set is only tried on.
  void wearUnderwear(std::string_view type = {});
  void wearDefaultOutfit(bool keepExistingClothes = false);
  void wearClothesFromServer();

  // Taking off.
  void remove(std::string_view url, const std::string& location = {}, bool replaceWithUnderwear = true,
              bool isTryingOn = false);
  void removeItem(Item* item, bool replaceWithUnderwear = true, bool isTryingOn = false);
  // Unless `fDispatchEvent` is set, the person keeps showing its clothes until the next change.
  void removeOutfit(bool leaveTatsOn = false, bool leaveHairOn = false, bool fDispatchEvent = false);
  // Takes off all vehicles, and returns the last one, if any.
  ClothingItem* removeVehicles();
  void removeClothesAtLocation(std::string_view location, bool replaceWithUnderwear = true);
  void removeSpecialItemAtLocation(std::string_view location);

  // Sets a colour of the body, and takes off the item that gave it another.
  void setColor(Kavatarcolor kavatarcolor, int32_t color);
  // Shows the sign above the head of a figure that belongs to the game.
  void enableNPCMarkers(bool enable, const std::string& url = {});
  void enableItemAnimation(bool state);
  bool isClothingAnimationEnabled() const { return m_itemAnimationEnabled; }
  void activateTempItem(const Item* item);
  // Makes what is worn now the default outfit.
  void updateDefaultOutfit();

  bool isWearing(std::string_view url) const;
  bool isWearingItemAtLocation(std::string_view location) const { return getClothingItemWornAtLocation(location); }
  bool isWearingAllItem() const { return m_isWearingAllItem; }
  bool isValidCharacter(bool requireAllClothesLoaded = false);
  // Whether the last clothes message had nothing on.
  bool isNaked() const { return m_isNakedOnServer; }
  bool hasExpiredItems() const { return m_hasExpiredItems; }
  bool isOutfitEmpty() const;
  bool hasDefaultOutfit() const { return !m_defaultOutfit.empty(); }
  // Whether the person wears a costume that the server doesn't know of, over clothes that it does know.
  bool shouldSaveDefaultOutfit() const;
  Entries getTryOnClothes() const;
  bool isTryingOnClothes() const { return !getTryOnClothes().empty(); }
  bool isTryingOnClothesAtLocation(std::string_view location) const;
  Entries getSpecialItemsWorn() const;
  bool isWearingSpecialItem() const { return !getSpecialItemsWorn().empty(); }
  // Ids of what is worn: without skin and underwear; with them; and of what is tried on, with the hair.
  std::vector<int32_t> getWornClothingItemids() const;
  std::vector<int32_t> rgitemidWearing() const;
  std::vector<int32_t> rgitemidForOutfitPurchase() const;

  // Messages (ClothingMessages.cpp). `pathOffset` is put before the paths in them; the first two functions remember it.

  // Returns true when an item is made for the other sex.
  bool readFromClothesMessage(const MessageBody& msg, const std::string& pathOffset = {}, bool fIsMale = false);
  void readFromTryClothesMessage(const MessageBody& msg, const std::string& pathOffset = {});
  // Returns true when the message held items. Throws for other types and slots.
  bool readOutfitFromMessage(const MessageBody& msg, const std::string& pathOffset = {});
  void wearOutfit(const std::vector<MessageBody>& rgelement, const std::string& pathOffset = {});
  Message makeOutfitMessage(int32_t userid, bool defaultOutfit) const;
  // Lists what has changed between carried and worn since the last clothes message.
  Message makeUpdateMessage(int32_t userid);
  void addUpdate(int32_t userid, MessageBody& msg);
  void setInventory(const std::vector<Ref<Item>>& rgitem);
  // Loads all underwear from one file into the person's cache.
  void cacheUnderwear(const std::string& pathOffset = {});

 protected:
  ~ClothingManager() override;
  void onDispose() override;

 private:
  using Entry = const ClothingItem&;
  // While one of these lives, no pass runs.
  struct Hold {
    explicit Hold(ClothingManager* manager) : chold(++manager->m_chold) {}
    ~Hold() { --chold; }
    int& chold;
  };

  // Searches among the entries. The pointers stay valid while the entries are known. Lists are copies, so the entries
  // may change while one is walked through.
  template <class Test>
  ClothingItem* first(Test fFits) const;
  template <class Test>
  Entries all(Test fFits) const;
  Entries wornAt(std::string_view location) const;
  ClothingItem* findClothingItem(std::string_view url, int32_t itemid, int32_t rank, bool special);
  ClothingItem* append(const std::string& url, const std::string& location, const WearOptions& options = {});
  ClothingItem* entryOf(Item* item);

  void wearEntry(ClothingItem* entry, bool replaceWithUnderwear, bool isTryingOn);
  void _wear(ClothingItem* entry, bool replaceWithUnderwear);
  void _remove(ClothingItem* entry, bool replaceWithUnderwear);
  void pushOff(ClothingItem* entry, bool replaceWithUnderwear);
  void wearLastShoes();
  void removeAll();
  void updateBeard(ClothingItem* beard);
  std::string getHeadType() const;
  bool wearUnderwearAtLocation(std::string_view location);
  void removeUnderwearAtLocation(std::string_view location, bool leaveOnPerson);
  void removeTemporaryUnderwear();

  void wearSpecial(ClothingItem* entry, bool tryingOn);
  void removeSpecialItem(ClothingItem* entry);
  void replaceItemWithSpecialItem(const ClothingItem* entry);
  void onSpecialTimerExpiration(const Entries& rgentry);
  void onWornOff(ClothingItem* entry);

  // The pass over all entries (ClothingSynch.cpp).
  void synch(bool fDispatchEvent = true);
  void finishSynch(bool fDispatchEvent);
  void removeHeadIfWearingBeard();
  Entries settleConflicts();
  bool fHandsHidden() const;
  void removeJacketIfTryingOnShirt();
  void checkFace();
  bool checkClothes(bool replaceMissingWithUnderwear);
  void removeNPCMarkers();
  void adjustNPCMarker();
  void updateSpecialTimer();
  void onItemLoaded(const std::string& url);
  void onLoadFail(const std::string& url);
  void replaceFailedFace(const std::string& location);
  void settleMissing();

  // The steps of reading a clothes message.
  void takeOffBefore(Entries& rgentry);
  void wearFace(Entries& rgentry);
  void wearClothes(const Entries& rgentry);
  void readAppearance(const MessageBody& element);
  bool wearTimedClothes(ClothingItem* entry);
  void onUnderwearPackage(const std::string& pathOffset, platform::Clip* package);

  const Ref<Person> m_person;
  const Renderer m_renderer;
  Entries m_clothes, m_defaultOutfit;
  Entries m_missing;                                             // what the player wears, but couldn't be loaded
  std::map<std::string, Ref<ClothingItem>, std::less<>> m_face;  // the last skin item at each place
  // Items that the client puts on by itself, and that failed. They aren't tried again.
  std::set<std::string> m_setUrlFailed;
  std::string m_pathOffset, m_headtype = "001", m_oldBeardURL, m_lastShoesURL;
  SpecialItemTimer m_specialItemTimer;
  Ref<MovieLoad> m_loadUnderwear;
  int m_chold = 0;
  bool m_fInPass = false, m_fAwaitingReveal = false;
  bool m_isWearingAllItem = false, m_isNakedOnServer = false, m_hasExpiredItems = false;
  bool m_npcMarkerEnabled = false, m_itemAnimationEnabled = true;
};

template <class Test>
ClothingItem* ClothingManager::first(Test fFits) const {
  for (ClothingItem* entry : m_clothes)
    if (fFits(*entry)) return entry;
  return nullptr;
}

template <class Test>
ClothingManager::Entries ClothingManager::all(Test fFits) const {
  Entries rgentry;
  for (ClothingItem* entry : m_clothes)
    if (fFits(*entry)) rgentry.push_back(entry);
  return rgentry;
}

}  // namespace avatar
