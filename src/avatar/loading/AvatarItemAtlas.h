#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "avatar/model/PersonAttributes.h"
#include "base/Callback.h"
#include "platform/glaze/Container.h"
#include "platform/picture/Picture.h"
#include "services/loading/Asset.h"

namespace glaze {
class Image;
class Texture;
class TextureAtlas;
}  // namespace glaze
namespace platform {
class Canvas;
}

namespace avatar {

class HelperAvatarAtlases {
 public:
  static constexpr std::string_view kUnknownItem = "unknown";

  // The main renderer shows parts from their atlases where it can, and marks them by a green tint.
  static bool fActive();
  static bool fStainItems();
  // "…/fglove8" and "…/mglove1/left" are of the type "glove".
  static std::string deriveType(std::string_view url);
};

// A part in one view, as its item's atlas holds it: a white picture of the region that takes one of the person's
// colours, and over it the base picture, which is open there.
struct AvatarPartTextures {
  struct Layer {
    glaze::Texture* texture = nullptr;
    Rect rect;    // in the part, without a transparent border that was cut off
    Rect region;  // on the page
    // The same from the coarse page, once there is one.
    glaze::Texture* textureCoarse = nullptr;
  };

  Rect bounds() const { return base.rect.united(mask.rect); }

  Layer base, mask;
  Kavatarcolor kavatarcolor = Kavatarcolor::Skin;
  Point pivot;
  std::map<std::string, Point, std::less<>> pivots, regs;
};

// The same on the display list.
class AvatarPartSprite : public glaze::Container {
 public:
  explicit AvatarPartSprite(const AvatarPartTextures& textures);
  void setColors(const PersonColors& colors);
  // With the textures that it was made from.
  void setCoarse(const AvatarPartTextures& textures, bool fCoarse);

 private:
  const Kavatarcolor m_kavatarcolor;
  Ref<glaze::Image> m_imageTint, m_imageBase;
};

// All parts of an item in all views, on one texture. It is loaded once for all who wear the item, and goes with the
// last reference to it.
class AvatarItemAtlas : public virtual Object {
 public:
  using Loaded = Callback<void(AvatarItemAtlas* atlas)>;

  // Calls back on a later frame, whether it could be loaded or not.
  static void load(const std::string& urlItem, const Loaded& functionLoaded);
  // "(a=1, b=0, c=0, d=1, tx=12.5, ty=-3)" stands for the point (12.5, -3); any other form for none.
  static std::optional<Point> parseMatrixPoint(std::string_view st);

  explicit AvatarItemAtlas(const std::string& url) : m_url(url) {}

  const std::string& url() const { return m_url; }
  bool fSuccess() const { return !m_mp_stName_textures.empty(); }
  const std::string& stError() const { return m_stError; }
  // By the name of the part's movie without its ending. None for a view in which it shows nothing.
  const AvatarPartTextures* getPartTexturesWithView(std::string_view stName, int view) const;
  // Shown at a small part of its size, the page would fray. So a coarse one is made of it; this tells when that serves.
  bool fCoarseServes(double pixelsPerUnit) const { return pixelsPerUnit <= 1.5 * m_pixelsPerUnit / kCoarser; }
  // What the sprite shows, by the processor.
  void draw(platform::Canvas& canvas, const AvatarPartTextures& textures, const PersonColors& colors) const;

 private:
  enum File { kPicture, kDescription, kCoordinates, kFiles };
  static constexpr int kCoarser = 4;

  void onDocument(const Asset& asset);
  void onFile(File file, const Asset& asset);
  void build();
  void buildEntries(const platform::Xml& description, const platform::Json& coordinates);
  static platform::Picture coarsen(platform::Picture& page);
  void onCoarsePage(const platform::Xml& description, platform::Picture& page);
  void finish();

  const std::string m_url;
  std::string m_stError;
  bool m_fLoading = true;
  std::vector<KeptCallback<void(AvatarItemAtlas*)>> m_rgfunctionLoaded;
  Asset m_rgasset[kFiles];
  int m_cfileAnswered = 0;

  platform::Picture m_picture;
  double m_pixelsPerUnit = 1;
  Ref<glaze::TextureAtlas> m_atlas, m_atlasCoarse;
  std::map<std::string, AvatarPartTextures, std::less<>> m_mp_stName_textures;
};

}  // namespace avatar
