#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "rooms/condo/model/FurnitureItem.h"
#include "services/loading/Qloadmgr.h"

namespace glaze {
class DisplayObject;
class SkeletonFactory;
class Texture;
class TextureAtlas;
}  // namespace glaze
namespace server {
class Hotelfloor;
class Kpartyset;
}  // namespace server

namespace rooms {

struct SretvalFurniture;

// Loads all art of one suite in parallel, and owns its textures. Files that can't be loaded are left out, and without
// its theme's files the suite is shown without a theme. The files are described in docs/formats.md.
class CondoArt : public SubscriberBase {
 public:
  // Calls back once, on a later frame, when everything has been loaded or has failed.
  CondoArt(Autocleaner* owner, int32_t useridOwner, const Hotelfloor* hotelfloor, const Kpartyset* kpartyset,
           const Callback<void()>& functionComplete);

  // Whether the suite can be shown: not without the atlas of its furniture.
  bool fUsable() const { return bool(m_atlasRoom); }
  // The furniture whose descriptions have come, in the server's order.
  std::vector<FurnitureItem> rgitem() const;

  // Display objects for the parts of the scene. Each may be null. Animations are driven by `SkeletonClock`.
  Ref<glaze::DisplayObject> mkBackground() const;
  Ref<glaze::DisplayObject> mkAnimatedBackground() const;
  Ref<glaze::DisplayObject> mkForeground() const;
  Ref<glaze::DisplayObject> mkFurniture(const FurnitureItem& item) const;

 private:
  using Xml = platform::Xml;
  using GotAtlas = Callback<void(glaze::TextureAtlas* atlas)>;

  void onDispose() override;
  void load(const std::string& url, const Qloadmgr::Complete& functionLoaded, const LoadOptions& options = {});
  void stepDone();

  // The atlas is null if one of the two files fails.
  void loadAtlas(const std::string& urlXml, const std::string& urlPicture, const Kloadfail* kloadfail,
                 const GotAtlas& functionGot);
  void loadAtlasInDeviceFormat(const std::string& urlFolder, const std::string& stName, const Kloadfail* kloadfail,
                               std::string_view stErrorCompressed, const GotAtlas& functionGot);
  void onAtlasPicture(const Xml& xml, const GotAtlas& functionGot, const platform::Picture& picture);

  void onHoliday(const Xml& xml);
  void loadTheme(std::string stTheme);
  void onTheme(const std::string& stTheme, glaze::TextureAtlas* atlas);
  void onFloorItem(const Xml& xml);
  void onAnimatedBackground(const std::string& bytes);
  void onReceivedFurniture(const SretvalFurniture& sretval);
  void onItem(std::size_t iitem, const Xml& xml);
  Ref<glaze::DisplayObject> mkAnimation(std::string_view stArmature, std::string_view stSkeleton) const;

  const int32_t m_useridOwner;
  const Hotelfloor* const m_hotelfloor;
  const std::string m_urlHotelRoot;
  Callback<void()> m_functionComplete;
  int32_t m_cstep = 0;  // loads that are under way
  std::vector<Ref<Cancellable>> m_rgload;

  std::vector<Ref<glaze::Texture>> m_rgtexture;
  Ref<glaze::TextureAtlas> m_atlasRoom, m_atlasBG, m_atlasFG;
  const Ref<glaze::SkeletonFactory> m_factory;
  std::string m_stSkeletonBG;
  std::vector<FurnitureItem> m_rgitem;
};

}  // namespace rooms
