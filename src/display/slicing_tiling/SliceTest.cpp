/*
 * Renders sliced and tiled sprites into an offscreen window and checks the captured pixels. Test
 * textures have plain red, green and blue areas, so the order of colours along a line shows which
 * piece was drawn where. `along()` turns such a line into a short string, and single pixels check
 * exact borders.
 */
#include "display/slicing_tiling/Slice.h"

#include <gtest/gtest.h>

#include "platform/glaze/Engine.h"

namespace display {

class SliceTest : public testing::Test {
 protected:
  SliceTest() { engine->makeContext(); }
  ~SliceTest() override { engine->dispose(); }

  // A texture with red corners, green edges and a blue middle; `border` is their width.
  static Ref<glaze::GpuTexture> framed(int side, double border) {
    // Later fills cover earlier ones: two green bands cross over the red, then blue covers their
    // crossing.
    platform::Picture picture(side, side, 0xFFFF0000);
    double inside = side - 2 * border;
    picture.fill({border, 0, inside, double(side)}, 0xFF00FF00);
    picture.fill({0, border, double(side), inside}, 0xFF00FF00);
    picture.fill({border, border, inside, inside}, 0xFF0000FF);
    return glaze::GpuTexture::fromPicture(picture);
  }
  // The colours along a line, each run once: "RGBGR".
  static std::string along(const platform::Picture& picture, int length, bool fDown, int across) {
    std::string colors;
    for (int i = 0; i < length; ++i) {
      uint32_t argb = fDown ? picture.pixel(across, i) : picture.pixel(i, across);
      char color = argb == 0xFFFF0000   ? 'R'
                   : argb == 0xFF00FF00 ? 'G'
                   : argb == 0xFF0000FF ? 'B'
                   : argb == 0xFF000000 ? '_'
                                        : '?';
      // Blended pixels count as '?' and are skipped, so a soft border between two pieces adds no
      // letter. '_' is black, which is what the empty stage shows.
      if (color != '?' && (colors.empty() || colors.back() != color)) colors += color;
    }
    return colors;
  }

  // Declared before `engine`, whose initialiser uses it.
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 200, .height = 200, .fOffscreen = true});
  Ref<glaze::Engine> engine = make<glaze::Engine>(window, 200, 200);
};

TEST_F(SliceTest, keepsCornersWhileTheRestStretches) {
  Ref<glaze::GpuTexture> texture = framed(40, 10);
  Ref<SpriteSlice> sprite = Slice9(10, 10, 10, 10).buildTextures(texture)->buildSprite(100, 60);
  engine->stage().addChild(sprite);
  EXPECT_EQ(sprite->width(), 100);
  platform::Picture picture = engine->capture();
  // Row 5 crosses the top border: red to 10, green to 90, red to 100, then the empty stage.
  EXPECT_EQ(along(picture, 200, false, 5), "RGR_");
  EXPECT_EQ(along(picture, 200, false, 30), "GBG_");
  EXPECT_EQ(picture.pixel(9, 9), 0xFFFF0000);
  EXPECT_EQ(picture.pixel(14, 5), 0xFF00FF00);  // the colours blend next to a corner
  EXPECT_EQ(picture.pixel(85, 45), 0xFF0000FF);

  sprite->setWidth(15);  // both corners shrink, to 7.5
  picture = engine->capture();
  // The corners now meet without a green edge between them, so their red is a single run.
  EXPECT_EQ(along(picture, 200, false, 3), "R_");
  // The top border has shrunk to 7.5 as well, so row 9 already belongs to the left edge.
  EXPECT_EQ(picture.pixel(3, 9), 0xFF00FF00);
  sprite->setWidth(100);
  sprite->setColor(0xFF0000);
  // The colour multiplies the texture's, so red turns the green and blue of this row black.
  EXPECT_EQ(along(engine->capture(), 200, false, 30), "_");
}

TEST_F(SliceTest, cutsThreePiecesAndTiles) {
  platform::Picture picture(100, 40, 0xFF00FF00);
  picture.fill({0, 0, 20, 40}, 0xFFFF0000);
  picture.fill({70, 0, 30, 40}, 0xFF0000FF);
  Ref<glaze::GpuTexture> texture = glaze::GpuTexture::fromPicture(picture);
  Ref<SpriteSlice> sprite = Slice3(20, 30).buildTextures(texture)->buildSprite(40, 80);
  engine->stage().addChild(sprite);
  platform::Picture seen = engine->capture();
  // The ends need 50 but have 40, so they are scaled by 0.8: red up to 16, then blue. Across, the
  // piece stretches from 40 to 80.
  EXPECT_EQ(seen.pixel(14, 78), 0xFFFF0000);
  EXPECT_EQ(seen.pixel(17, 40), 0xFF0000FF);
  sprite->setWidth(200);
  EXPECT_EQ(along(engine->capture(), 200, false, 40), "RGB");
  sprite->removeFromParent();

  Ref<SpriteSlice> flipped = Slice3(20, 30).buildTextures(texture)->buildSprite(200, 40, true);
  engine->stage().addChild(flipped);
  EXPECT_EQ(along(engine->capture(), 200, false, 20), "BGR");
  flipped->removeFromParent();

  // A tile is 40 units wide, so there are two whole ones and a half.
  Ref<SpriteTiled> tiled = make<SpriteTiled>(texture, 100, 30, 0.4);
  engine->stage().addChild(tiled);
  // The half tile shows the texture's left half, 20 of red and 30 of green, so the last tile ends
  // in "RG".
  EXPECT_EQ(along(engine->capture(), 200, false, 5), "RGBRGBRG_");

  // A transparent sprite can be touched, though it is never drawn.
  tiled->setAlpha(0);
  tiled->setWidth(180);
  flipped = Slice3(20, 30).buildTextures(texture)->buildSprite(10, 40);
  flipped->setAlpha(0);
  flipped->setY(100);
  flipped->setWidth(180);
  engine->stage().addChild(flipped);
  // At x = 170 a hit needs the new width of 180, so the quads must be rebuilt by the hit test
  // itself. Getting the stage back would mean that no sprite was found.
  for (double y : {10, 110}) EXPECT_NE(engine->stage().hitTest({170, y}, true), &engine->stage()) << y;
}

}  // namespace display
