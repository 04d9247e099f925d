#pragma once

#include <map>
#include <set>

#include "avatar/animation/PersonAnimationLibrary.h"
#include "avatar/loading/ClothesItemLoader.h"
#include "avatar/model/PersonOffset.h"
#include "avatar/parts/PersonFace.h"
#include "avatar/person/PersonPartGroup.h"
#include "core/broadcasting/Subscriptions.h"

namespace platform {
class Node;
}

namespace avatar {

class PersonEffect;

// An avatar's body: its items, their parts on the markers of its skeleton, its looks, its position and its movement.
// `ClothingManager` decides what it wears, `AnimationManager` what it plays, and `SpritePersonGpu` shows it.
//
// An item is known by its address, and is worn, kept in a cache to be worn without loading, or both. When all worn
// items have loaded, and nobody is in the middle of changing them, the next update builds what is shown. Until then the
// previous clothes are shown, so the person is never seen half dressed.
//
// It updates itself on every frame until it is disposed.
class Person : public AnimatedPerson, private Subscriptions {
 public:
  enum DisplayMode { kModeNormal, kModeHeadOnly };

  // The size of a person's cache of items. When it is full the oldest are dropped.
  inline static std::size_t kCacheLimit = 50;
  inline static bool kPauseAllAnimation = false;

  explicit Person(int32_t bodyType = kUnknown, int32_t userid = 0);
  void copyFrom(const Person& other);
  int32_t userId() const { return m_userid; }
  bool hasEmbeddedSound() const override { return m_userid == 96124; }
  std::string toString() const override;

  // Items (PersonItems.cpp).

  Event<const std::string&> loadFailed;
  // Fires when every worn item has loaded.
  Event<> loadComplete;
  // The callback hears of a loaded item before the listeners of `itemLoaded` do.
  void setItemLoadCallback(const Callback<void(const std::string&)>& callback) { m_itemLoadCallback = callback; }
  // Set while several items are changed at once, so that the person isn't rebuilt in between.
  bool fAddingItems = false, fRemovingItems = false;
  // Set when something that the person should wear can't be loaded. No pictures of it are then uploaded.
  bool fMissingItems = false;

  void addItem(const std::string& url, bool bypassCache = false);
  // Loads an item without wearing it.
  void cacheItem(const std::string& url);
  // Adds an item whose document and art were packed into one file with others. It is worn, or else cached.
  void addPackedItem(const std::string& url, bool fWorn, const platform::Xml& xml, platform::Clip* package);
  // Takes an item off, and keeps it in the cache if `cache` is set. Effects and items that haven't loaded are never
  // cached.
  void removeItem(std::string url, bool cache = true);
  void removeAllItems(bool cache = true);
  void removeAllEffects();
  void removeCachedItem(std::string url);
  void clearCache();

  const std::vector<std::string>& getWornItems() const override { return m_wornItems; }
  bool isWearingItem(std::string_view url) const override;
  bool isCachedItem(std::string_view url) const;
  bool isItemLoaded(std::string_view url) const { return isWearingItem(url) && fLoaded(url); }
  bool isCachedItemLoaded(std::string_view url) const { return isCachedItem(url) && fLoaded(url); }
  bool isAllWornItemsLoaded() const;
  bool isAllCachedItemsLoaded() const;
  bool isAllPartsLoaded() const override { return !m_wornItems.empty() && isAllWornItemsLoaded(); }
  int32_t getPercentLoaded() const;
  bool isEffect(std::string_view url) const;
  bool isTattoo(std::string_view url) const;

  // The parts of all worn items, in the order in which the items were put on; and the parts of one item.
  std::vector<PersonPart*> parts() const;
  std::vector<PersonPart*> partsOfItem(std::string_view url) const;
  // The worn head or beard that carries the features.
  PersonPart* getHeadPart() const;
  PosedPart* getAnimatingPart() override;
  void setItemVisible(std::string_view url, bool visible);
  void enableItemAnimationAll(bool state) override;
  void addFxToItem(const std::string& urlFX, std::string_view urlItem, const std::string& regname);
  // Attaches a node to a part at a point of the stage, for `duration` milliseconds; a negative duration has no end.
  void makePersonPart(platform::Node* node, const PersonPart& part, Point ptStage, int32_t duration = 0);
  void removeDynamicParts();

  // Looks (PersonLooks.cpp). Temporary changes leave the attributes as they are.

  const PersonAttributes& attributes() const { return m_attributes; }
  const PersonLook& look() const { return m_look; }
  int32_t getBodyType() const override { return m_attributes.bodyType; }
  void setBodyType(int32_t bodyType);
  int32_t getColor(Kavatarcolor kavatarcolor, bool perm = true) const;
  void setColor(Kavatarcolor kavatarcolor, int32_t color, int alpha = 255, bool temporary = false);
  // Fills the regions with a pattern. An empty picture removes it.
  void setBitmapFill(const platform::Picture& pattern, const std::string& filltype);
  double getMetric(Kavatarmetric kavatarmetric) const;
  void setMetric(Kavatarmetric kavatarmetric, double value);
  void setScale(double legUpper, double legLower, double armUpper, double armLower, double height, double width);
  double getOverallScale(bool perm = true) const { return perm ? m_attributes.scaleOverall : m_overallScale; }
  double getWidthScale(bool perm = true) const { return perm ? m_attributes.scaleWidth : m_widthScale; }
  void setOverallScale(double scale, bool temporary = false);
  void setWidthScale(double scale, bool temporary = false);
  void setPartScale(Marker marker, double scale);
  void resetScale();
  void setEyeScale(double scale);
  void setEyeOffset(Point offset);
  PersonFace* getFace() const { return m_face; }
  void forceEyesOpen(bool state) { m_face->forceEyesOpen(state); }

  // Standing, turning and playing (Person.cpp).

  void setCamera(Camera3D* camera);
  Camera3D* getCamera() const override { return m_camera; }
  // Called by the person's owner, which places it on the screen.
  void setPosition(const Position& base);
  void setScreenPosition(Point screen, double depth = 0);
  const Position& getBasePosition() const { return m_base; }
  Position getOffsetBasePosition() const override { return m_base + Position{0, 0, double(m_offset.getOffset())}; }
  const Position& getAdjustedBasePosition() const override { return m_animationBase; }
  Point getScreenPosition() const;
  Point getStagePosition() const override;
  double scale() const override { return m_scale; }
  std::optional<Point> fromStage(Point ptStage) const override;
  // The point between the feet, in the person's coordinates.
  Point basePoint() const { return fromStage(getStagePosition()).value_or(Point()); }
  void setOffset(int32_t offset, int32_t duration = 0) override { m_offset.setOffset(offset, duration); }
  int32_t getVehicleOffset() const override { return m_vehicleOffset; }
  int getAnimationMode() const override { return m_animationMode; }
  void hideCar(bool hide) override;

  PersonView& getView() override { return m_view; }
  void setView(int view);
  void setCameraAngle(double angle);
  void rotate(double angle, double rate = kPi, bool shortestPath = false);
  void rotateTo(double angle, double rate = TWOPI) override;

  PersonAnimationLibrary& animations() override { return m_animations; }
  Animation3D* addAnimation(const std::string& url, const std::string& name = {}, bool loadNow = true) override;
  bool startAnimation(const std::string& name, bool isOkToQueue = false, bool loop = false,
                      bool disableInterpolation = false, bool cacheAsBitmap = false) override;
  bool queueAnimation(const std::string& name, bool loop = false, bool cacheAsBitmap = false) override;
  void pauseAnimation(bool enablePause) { m_fPaused = enablePause; }
  void update() override;
  bool renderPerson(bool forceRender = false) override;
  void forceRedraw();

  // What is shown (Person.cpp), in the person's coordinates.

  // `rendered` fires when something has moved or looks different, `reshaped` when the size or the clothes have changed.
  Event<> rendered, reshaped;
  // Whether the person has been built, so that there is something to show.
  bool isGlaze() const { return m_fBuilt; }
  // Builds what is shown from the worn items now, if that is due and nothing hinders it.
  void buildGlaze();
  bool fVisible() const override { return m_fVisible; }
  void setVisible(bool fVisible) override;
  bool isHeadOnly() const { return m_displayMode == kModeHeadOnly; }
  void setDisplayMode(DisplayMode mode);
  // For developers: marks the joints with crosses.
  bool fAnimationDebug = false;

  const std::vector<PersonPartGroup*>& groups() const { return m_order.groups(); }
  // Visits the shown parts from back to front, each with the matrix that places it.
  template <class Visit>
  void forEachShownPart(Visit visit) const;
  Rect bounds() const;
  int32_t getHeight() const override;
  // The bounds of the head, or null without one.
  virtual std::optional<Rect> getHeadBounds() const;
  PersonPart* getPartAtPoint(Point ptStage) const;
  void draw(platform::Canvas& canvas) const;
  PersonPicture drawPicture(double pixelsPerUnit) override;
  void showPicture(const PersonPicture& picture) override;
  const PersonPicture& pictureShown() const { return m_pictureShown; }

 protected:
  using Folder = ClothesItemLoader::Folder;

  ~Person() override;
  void onDispose() override;

  // The functions below differ between the renderers.
  virtual ClothesItemLoader::Wanted wanted() const;
  virtual bool fMayLoad(const std::string& /*url*/) const { return true; }
  // Reads an item's document. Returns false if it has neither parts nor effects.
  virtual bool readItem(const std::string& url, const platform::Xml& xml, const Folder& folder);
  virtual Ref<PersonPart> makePart(const PartDescription& description, const platform::Xml& xmlItem,
                                   const platform::Xml& xmlPart, const Folder& folder);

  bool readParts(const std::string& url, const platform::Xml& xml, const Folder& folder);
  // Whether the document of any matching item, worn or cached, is still awaited.
  bool fAwaitsItem(bool (*fMatches)(std::string_view url)) const;

 private:
  struct Item {
    Ref<ClothesItemLoader> loader;
    bool fRead = false;
    std::vector<Ref<PersonPart>> rgpart;
    std::vector<Ref<PersonEffect>> rgeffect;
    // Parts that haven't loaded yet.
    std::vector<Ref<MoviePart>> rgpartAwaited;
  };

  const Item* find(std::string_view url) const;
  bool fLoaded(std::string_view url) const;
  bool fNeeded(const PersonPart& part) const { return !isHeadOnly() || part.marker == Marker::Head; }
  void deriveBodyType(std::string_view url);
  void startLoaders();
  void onFolder(const std::string& url, const Folder& folder);
  void fail(std::string url);
  void loadNextPart();
  void onPartLoaded(MoviePart* part);
  void adoptPart(Item& item, MoviePart* part);
  void onItemReady(std::string url);
  void wearLoaded(const std::string& url);
  void forget(const std::string& url);
  void removeDynamicPart(PersonPart* part);

  void updateLook();
  void updateScale();
  void updateShoeOffsetY();
  void onCameraChange();

  inline static std::set<std::string> s_failedItemURLs;
  inline static int32_t s_cperson = 0;
  int32_t m_userid;
  const int32_t m_serial = ++s_cperson;

  std::map<std::string, Item, std::less<>> m_mp_url_item;
  std::vector<std::string> m_wornItems, m_cachedItems;
  // The part whose file is being loaded. Parts with a file of their own load one after the other.
  Ref<MoviePart> m_partLoading;
  std::vector<Ref<PersonPart>> m_rgpartDynamic;
  Callback<void(const std::string&)> m_itemLoadCallback;

  PersonAttributes m_attributes;
  PersonLook m_look;
  std::array<int, 4> m_rgalpha{255, 255, 255, 255};
  PersonLook::Pattern m_pattern;
  double m_overallScale = 1, m_widthScale = 1;

  Ref<Camera3D> m_camera;
  Position m_base, m_animationBase;
  PersonOffset m_offset;
  PersonView m_view;
  PersonAnimationLibrary m_animations{*this};
  double m_scale = 1;
  int32_t m_vehicleOffset = 0;
  int m_animationMode = Animation3D::kModeNormal;
  bool m_fForceRender = false, m_fPaused = false;

  // The parts that are shown, in drawing order, as of the last build.
  DepthOrder m_order;
  const Ref<PersonFace> m_face;
  std::vector<Ref<PersonPart>> m_rgpartShown;
  std::vector<Ref<PersonEffect>> m_rgeffectShown;
  PersonPicture m_pictureShown;
  DisplayMode m_displayMode = kModeNormal;
  bool m_fBuildDue = false, m_fBuilt = false, m_fVisible = true;
};

template <class Visit>
void Person::forEachShownPart(Visit visit) const {
  for (const PersonPartGroup* group : groups()) {
    for (PersonPart* part : group->rgpart) {
      if (!part->fShown()) continue;
      if (part != m_face.get()) {
        if (part->viewArt()) visit(*part, part->matrix);
        continue;
      }
      for (const PersonFace::Piece& piece : m_face->pieces())
        if (piece.part->fVisible) visit(*piece.part, piece.matrix.then(part->matrix));
    }
  }
}

}  // namespace avatar
