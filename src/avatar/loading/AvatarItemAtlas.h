#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "avatar/model/PersonAttributes.h"
#include "base/Callback.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/Texture.h"
#include "platform/picture/Picture.h"
#include "services/loading/Asset.h"

namespace glaze {
class Image;
}  // namespace glaze
namespace platform {
class Canvas;
}

namespace avatar {

class HelperAvatarAtlases {
 public:
  static constexpr std::string_view kUnknownItem = "unknown";

  // Whether the main renderer shows parts from their atlases where it can.
  static bool fActive();
  static bool fStainItems();
  // The type of an item: "glove" for "…/fglove8" and "…/mglove1/left".
  static std::string deriveType(std::string_view url);
};

// A part in one view, as its item's atlas holds it: a white picture of the region that takes one of the person's
// colours, and over it the base picture, which is transparent there.
struct AvatarPartTextures {
  // Each texture comes at full size, at a half and at a quarter.
  static constexpr int kSizes = 3;
  struct Layer {
    bool fEmpty() const { return region.fEmpty(); }

    Rect rect;    // in the part, without the transparent border that the packer cut off
    Rect region;  // on the atlas page
    Rect frame;
    bool fRotated = false;  // whether it lies rotated on the page
    // The textures, which are cut out when they are first shown.
    std::array<Ref<glaze::Texture>, kSizes> rgtexture;
  };

  Rect bounds() const { return base.rect.united(mask.rect); }
  // Whether the textures of that size have been cut out.
  bool fCut(int isize) const {
    return (base.fEmpty() || base.rgtexture[isize]) && (mask.fEmpty() || mask.rgtexture[isize]);
  }

  Layer base, mask;
  Kavatarcolor kavatarcolor = Kavatarcolor::Skin;
  Point pivot;
  std::map<std::string, Point, std::less<>> regs;
};

// A part from an atlas as a display object.
class AvatarPartSprite : public glaze::Container {
 public:
  // The textures of that size must have been cut out.
  AvatarPartSprite(const AvatarPartTextures& textures, int isize);
  void setColors(const PersonColors& colors);
  // Changes the size. `textures` must be those that the sprite was made from.
  void setSize(const AvatarPartTextures& textures, int isize);

 private:
  const Kavatarcolor m_kavatarcolor;
  Ref<glaze::Image> m_imageTint, m_imageBase;
};

// All parts of an item in all views, on one picture. It is loaded once for all who wear the item, and goes with the
// last reference to it. The picture is large and a person shows little of it, mostly at a part of its size: so the
// graphics card is only given what is shown, at the resolution that is needed.
class AvatarItemAtlas : public virtual Object {
 public:
  using Loaded = Callback<void(AvatarItemAtlas* atlas)>;

  // Calls back on a later frame, whether the atlas could be loaded or not.
  static void load(const std::string& urlItem, const Loaded& functionLoaded);
  // Reads the offset of a matrix: "(a=1, b=0, c=0, d=1, tx=12.5, ty=-3)" gives the point (12.5, -3), any other form
  // null.
  static std::optional<Point> parseMatrixPoint(std::string_view st);

  explicit AvatarItemAtlas(const std::string& url) : m_url(url) {}

  const std::string& url() const { return m_url; }
  bool fSuccess() const { return !m_mp_stName_textures.empty(); }
  const std::string& stError() const { return m_stError; }
  // Finds a part by the name of its movie without the ending. Null for a view in which it shows nothing.
  AvatarPartTextures* getPartTexturesWithView(std::string_view stName, int view);
  // Picks the smallest size that is sharp enough. A larger one would show jagged edges.
  int isizeFor(double pixelsPerUnit) const;
  void cut(AvatarPartTextures& textures, int isize) const;
  // Draws on the processor what the sprite would show.
  void draw(platform::Canvas& canvas, const AvatarPartTextures& textures, const PersonColors& colors) const;

 private:
  enum File { kPicture, kDescription, kCoordinates, kFiles };

  void onDocument(const Asset& asset);
  void onFile(File file, const Asset& asset);
  void build();
  void buildEntries(const platform::Xml& description, const platform::Json& coordinates);
  void finish();

  platform::Picture pictureOf(const AvatarPartTextures::Layer& layer) const;
  Ref<glaze::Texture> textureOf(const AvatarPartTextures::Layer& layer, int isize) const;

  const std::string m_url;
  std::string m_stError;
  bool m_fLoading = true;
  std::vector<KeptCallback<void(AvatarItemAtlas*)>> m_rgfunctionLoaded;
  Asset m_rgasset[kFiles];
  int m_cfileAnswered = 0;

  platform::Picture m_picture;
  double m_pixelsPerUnit = 1;
  std::map<std::string, AvatarPartTextures, std::less<>> m_mp_stName_textures;
};

}  // namespace avatar
