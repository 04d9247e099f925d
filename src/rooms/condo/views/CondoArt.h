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

// Fetches all that one suite is made of, side by side, and owns its textures. Whatever can't be had is left out; a
// theme that can't be had gives way to none. The files are told in docs/formats.md.
class CondoArt : public SubscriberBase {
 public:
  // Calls back once, later, when nothing more is to come.
  CondoArt(Autocleaner* owner, int32_t useridOwner, const Hotelfloor* hotelfloor, const Kpartyset* kpartyset,
           const Callback<void()>& functionComplete);

  // Without the atlas of its furniture the suite can't be shown.
  bool fUsable() const { return bool(m_atlasRoom); }
  // Those whose description has come, in the server's order.
  std::vector<FurnitureItem> rgitem() const;

  // Each may be none. What moves is on the skeletons' clock.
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

  // The atlas is none if either file fails.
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
  int32_t m_cstep = 0;  // under way
  std::vector<Ref<Cancellable>> m_rgload;

  std::vector<Ref<glaze::Texture>> m_rgtexture;
  Ref<glaze::TextureAtlas> m_atlasRoom, m_atlasBG, m_atlasFG;
  const Ref<glaze::SkeletonFactory> m_factory;
  std::string m_stSkeletonBG;
  std::vector<FurnitureItem> m_rgitem;
};

}  // namespace rooms
