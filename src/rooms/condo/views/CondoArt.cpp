/*
 * Starts the loads of the theme, the background, the floor's description and, where the floor has
 * one, the foreground side by side, and counts them in m_cstep. When the count falls to 0,
 * stepDone calls the owner back. The theme's atlas must arrive before the server is asked for the
 * furniture, and each item's description may then start further loads for an animation. A part
 * that fails stays null or empty. Once the callback has come, the mk methods turn whatever has
 * arrived into display objects.
 */
#include "rooms/condo/views/CondoArt.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/glaze/BlendMode.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/skeleton/SkeletonClock.h"
#include "platform/glaze/skeleton/SkeletonFactory.h"
#include "platform/picture/Picture.h"
#include "rooms/condo/server/SreqCondo.h"
#include "server/server_objects/parties/Kparty.h"
#include "server/server_objects/player_interface/Hotelfloor.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"

namespace rooms {

namespace condoArt_cpp {

Ref<glaze::DisplayObject> mkImage(const glaze::TextureAtlas* atlas, std::string_view stName) {
  // A null atlas is accepted, so a part whose files failed gives a null picture.
  glaze::Texture* texture = atlas ? atlas->texture(stName) : nullptr;
  return texture ? make<glaze::Image>(texture) : nullptr;
}

}  // namespace condoArt_cpp

CondoArt::CondoArt(Autocleaner* owner, int32_t useridOwner, const Hotelfloor* hotelfloor, const Kpartyset* kpartyset,
                   const Callback<void()>& functionComplete)
    : SubscriberBase(owner),
      m_useridOwner(useridOwner),
      m_hotelfloor(hotelfloor),
      m_urlHotelRoot(URLs::urlImage() + hotelfloor->url),
      m_functionComplete(functionComplete),
      m_factory(make<glaze::SkeletonFactory>()) {
  // The holiday theme needs one more file first, since the name of the current holiday, which
  // completes the folder's name, is read from it.
  if (kpartyset == Kpartyset::Holiday) {
    load(URLs::urlImage() + "i/objects/crews/holiday/CurrentHoliday.xml", {this, &CondoArt::onHoliday});
  } else {
    loadTheme(std::string(kpartyset->foldername));
  }
  loadAtlas(m_urlHotelRoot + "/background/background.xml", m_urlHotelRoot + "/background/png/background.png",
            Kloadfail::Warning, {this, [](CondoArt* art, glaze::TextureAtlas* atlas) { art->m_atlasBG = atlas; }});
  load(m_urlHotelRoot + "/item.xml", {this, &CondoArt::onFloorItem}, {.kloadfail = Kloadfail::Silent});
  if (hotelfloor->fForeground) {
    loadAtlasInDeviceFormat(m_urlHotelRoot + "/foreground", "foreground", Kloadfail::Silent,
                            "onLoadedFGAtlasATF - Invalid atlas byteArray",
                            {this, [](CondoArt* art, glaze::TextureAtlas* atlas) { art->m_atlasFG = atlas; }});
  }
}

void CondoArt::onDispose() {
  SubscriberBase::onDispose();
  // The loop runs over a list taken out of the member, so nothing that happens during a cancel can
  // change it. Loads are cancelled before the factory and the textures go, so that none delivers
  // into disposed objects.
  for (Cancellable* each : std::exchange(m_rgload, {})) each->cancel();
  m_factory->dispose();
  for (glaze::Texture* texture : m_rgtexture) texture->dispose();
}

// Loading

// Loads a file. Whatever `functionLoaded` loads in turn is counted before this file counts as done, so the number of
// steps can't reach 0 too early.
void CondoArt::load(const std::string& url, const Qloadmgr::Complete& functionLoaded, const LoadOptions& options) {
  // With one file under way m_cstep is 1. If functionLoaded starts two more it becomes 3, and
  // stepDone then brings it to 2.
  auto onLoaded = [](CondoArt* art, const Qloadmgr::Complete& functionLoaded, const Asset& asset) {
    functionLoaded(asset);
    art->stepDone();
  };
  ++m_cstep;
  m_rgload.push_back(Qloadmgr::addFile(url, {this, onLoaded, functionLoaded}, options));
}

void CondoArt::stepDone() {
  // A step that ends after disposal still lowers the count but no longer reaches the owner.
  if (--m_cstep > 0 || fDisposed()) return;
  m_rgload.clear();
  // The callback leaves the member before it runs, so it can't run twice, and what it holds is
  // released after the call.
  std::exchange(m_functionComplete, nullptr)();
}

void CondoArt::loadAtlas(const std::string& urlXml, const std::string& urlPicture, const Kloadfail* kloadfail,
                         const GotAtlas& functionGot) {
  // The picture is requested only after its description has come, and the description travels
  // along as a bound argument, so onAtlasPicture receives both. Without a description functionGot
  // still gets its null, which onTheme needs in order to fall back.
  auto onXml = [](CondoArt* art, const std::string& urlPicture, const Kloadfail* kloadfail, const GotAtlas& functionGot,
                  const Xml& xml) {
    if (xml.fNone()) return functionGot(nullptr);
    art->load(urlPicture, {art, &CondoArt::onAtlasPicture, xml, functionGot},
              {.kloadfail = kloadfail, .kfiletype = Kfiletype::Image});
  };
  load(urlXml, {this, onXml, urlPicture, kloadfail, functionGot}, {.kloadfail = kloadfail});
}

void CondoArt::loadAtlasInDeviceFormat(const std::string& urlFolder, const std::string& stName,
                                       const Kloadfail* kloadfail, std::string_view stErrorCompressed,
                                       const GotAtlas& functionGot) {
  auto gotCompressed = [](CondoArt* art, const std::string& stError, const GotAtlas& functionGot,
                          glaze::TextureAtlas* atlas) {
    if (!atlas) Output::error(art, stError);
    functionGot(atlas);
  };
  const std::string& stFormat = Plat::stTextureFormat();
  bool fCompressed = stFormat != "png";
  // For stName "atlas0" and the format "png" the picture is urlFolder/png/atlas0.png. For another
  // format the subfolder bears that format's name and the file ends in .atf. The description lies
  // in urlFolder itself and is shared by the formats.
  loadAtlas(text(urlFolder, "/", stName, ".xml"),
            text(urlFolder, "/", stFormat, "/", stName, fCompressed ? ".atf" : ".png"), kloadfail,
            fCompressed ? GotAtlas{this, gotCompressed, std::string(stErrorCompressed), functionGot} : functionGot);
}

// If the description tells the page's size, the picture may have a higher resolution, by a whole factor. A compressed
// picture may also be larger than the page.
void CondoArt::onAtlasPicture(const Xml& xml, const GotAtlas& functionGot, const platform::Picture& picture) {
  Ref<glaze::TextureAtlas> atlas;
  try {
    if (!picture.fEmpty()) {
      double width = xml.number("width"), height = xml.number("height");
      // A page width of 1000 and a picture 2100 wide give floor(2.1) = 2, and since 2100 > 2000
      // the picture is cropped to a width of 2000. A picture narrower than the page would give 0,
      // so the scale is held at 1 or more.
      double scale = width > 0 ? std::max(std::floor(picture.width() / width), 1.) : 1;
      bool fLarger = width > 0 && picture.width() > width * scale;
      // The texture enters m_rgtexture before the atlas is built from a plain pointer to it. If
      // the description then proves invalid and throws, the texture still has an owner that
      // disposes of it.
      m_rgtexture.push_back(glaze::GpuTexture::fromPicture(
          fLarger ? picture.cropped({0, 0, width * scale, height * scale}) : picture, scale));
      atlas = make<glaze::TextureAtlas>(m_rgtexture.back().get(), xml);
    }
  } catch (const Error& error) {
    Output::warn(this, error.what());
  }
  // Reached after a failure too, with a null atlas, so the caller's chain goes on.
  functionGot(atlas);
}

// The theme, and then the furniture

void CondoArt::onHoliday(const Xml& xml) {
  loadTheme(xml.fNone() ? std::string(Kpartyset::None.foldername)
                        : text(Kpartyset::Holiday.foldername, "_", xml.attribute("name")));
}

void CondoArt::loadTheme(std::string stTheme) {
  // Folder names on the server have underscores where a theme's name has spaces: "Winter Fair" is
  // looked up as "Winter_Fair".
  std::ranges::replace(stTheme, ' ', '_');
  loadAtlasInDeviceFormat(text(m_urlHotelRoot, "/", stTheme), "atlas0", Kloadfail::Warning,
                          "onLoadedAtlasATF - Invalid atlas byteArray", {this, &CondoArt::onTheme, stTheme});
}

void CondoArt::onTheme(const std::string& stTheme, glaze::TextureAtlas* atlas) {
  m_atlasRoom = atlas;
  if (atlas) {
    // The request is no file and doesn't pass through load, so it is counted by hand. Exactly one
    // of the two callbacks must take the step back: onReceivedFurniture at its end, or stepDone
    // directly on failure.
    ++m_cstep;
    SreqFurniture(m_useridOwner, m_hotelfloor->dbvalue)
        .send(this, {this, &CondoArt::onReceivedFurniture}, {this, &CondoArt::stepDone});
  } else if (stTheme != Kpartyset::None.foldername) {
    loadTheme(std::string(Kpartyset::None.foldername));
  }
}

void CondoArt::onReceivedFurniture(const SretvalFurniture& sretval) {
  m_rgitem = sretval.rgitem;
  // Theme entries go before the loop, because onItem finds its item by index and the list must not
  // shift once loads are under way.
  std::erase_if(m_rgitem, [](const FurnitureItem& item) { return item.fTheme(); });
  for (std::size_t iitem = 0; iitem < m_rgitem.size(); ++iitem)
    load(text(URLs::urlImage(), m_rgitem[iitem].path, "/item.xml"), {this, &CondoArt::onItem, iitem});
  stepDone();
}

// Items with the same animation share its skeleton and pictures.
void CondoArt::onItem(std::size_t iitem, const Xml& xml) {
  FurnitureItem& item = m_rgitem[iitem];
  std::string stFrame = item.stFrame();
  // The search also visits this item, so it must run before the item receives its description
  // below. Otherwise an animated item would find itself and its files would never be requested.
  bool fLoading = std::ranges::any_of(
      m_rgitem, [&](const FurnitureItem& other) { return other.isAnimated() && other.stFrame() == stFrame; });
  item.xml = xml;
  if (!item.isAnimated() || fLoading) return;

  auto addAtlas = [](CondoArt* art, const std::string& stFrame, glaze::TextureAtlas* atlas) {
    if (atlas) art->m_factory->addAtlas(atlas, stFrame);
  };
  auto addSkeleton = [](CondoArt* art, const std::string& stFrame, const Xml& xml) {
    if (!xml.fNone()) art->m_factory->addSkeleton(glaze::SkeletonData::read(xml).get(), stFrame);
  };
  // Folders count views from 1, so view 0 reads from "frame1". The atlas and the skeleton are both
  // registered under stFrame, the name by which mkFurniture asks for them.
  std::string url = text(URLs::urlImage(), item.path, "/frame", item.getView() + 1, "/", stFrame);
  loadAtlas(url + "_texture.xml", url + ".png", Kloadfail::Warning, {this, addAtlas, stFrame});
  load(url + "_skeleton.xml", {this, addSkeleton, stFrame});
}

std::vector<FurnitureItem> CondoArt::rgitem() const {
  std::vector<FurnitureItem> rgitemLoaded = m_rgitem;
  // Filters a copy, which leaves the indexes into m_rgitem untouched.
  std::erase_if(rgitemLoaded, [](const FurnitureItem& item) { return item.xml.fNone(); });
  return rgitemLoaded;
}

// The animated background

void CondoArt::onFloorItem(const Xml& xml) {
  if (xml.flag("animatedBackground"))
    load(m_urlHotelRoot + "/background_animated.png", {this, &CondoArt::onAnimatedBackground},
         {.kfiletype = Kfiletype::Binary});
}

void CondoArt::onAnimatedBackground(const std::string& bytes) {
  if (bytes.empty()) return;
  // Parsing is a step of its own, because its result is ready only when `parsed` fires. The step
  // is counted and the listener added before parse starts, so the signal can't be missed.
  ++m_cstep;
  m_factory->parsed.add({this, &CondoArt::stepDone});
  m_stSkeletonBG = m_factory->parse(bytes, "background_animated")->name;
}

// Pictures

Ref<glaze::DisplayObject> CondoArt::mkAnimation(std::string_view stArmature, std::string_view stSkeleton) const {
  // The atlas and the skeleton come from separate files and either may have failed, so the atlas
  // is checked first and the built armature afterwards.
  Ref<glaze::Armature> armature = m_factory->atlas(stSkeleton) ? m_factory->build(stArmature, {}, stSkeleton) : nullptr;
  if (!armature) return nullptr;
  armature->play("animation", 0, -1, 0);
  // Without the shared clock the armature would stand still. ViewCondo clears its armatures from
  // the clock when it is disposed.
  glaze::SkeletonClock::instance().add(armature);
  return armature;
}

Ref<glaze::DisplayObject> CondoArt::mkBackground() const {
  Ref<glaze::DisplayObject> image = condoArt_cpp::mkImage(m_atlasBG, "background");
  // ViewCondo adds this picture as the lowest child of its scene, where it has nothing of the
  // scene beneath it to blend with.
  if (image) image->setBlendMode(&glaze::BlendMode::none);
  return image;
}

Ref<glaze::DisplayObject> CondoArt::mkAnimatedBackground() const {
  return mkAnimation("background", m_stSkeletonBG);
}

Ref<glaze::DisplayObject> CondoArt::mkForeground() const {
  return condoArt_cpp::mkImage(m_atlasFG, "foreground");
}

Ref<glaze::DisplayObject> CondoArt::mkFurniture(const FurnitureItem& item) const {
  // Animated furniture has its own atlas in the factory, and all other furniture is cut from the
  // theme's atlas. ViewCondo leaves out an item for which this returns null.
  if (item.isAnimated()) return mkAnimation(item.stFrame(), item.stFrame());
  Ref<glaze::DisplayObject> image = condoArt_cpp::mkImage(m_atlasRoom, item.stFrame());
  if (!image) Output::warn(this, "Unable to load furniture texture from atlas! - ", item.stFrame());
  return image;
}

}  // namespace rooms
