/*
 * Puts samples of the drawing features on a stage in an offscreen window and captures it as one
 * picture. Each sample goes through place or caption, which position an object and add it to the
 * stage, and many share the texture that button paints. The test itself compares just two pixels;
 * the rest is for the eye, in the file written when PICTURES names a folder.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "display/slicing_tiling/Slice.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/GlyphText.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"

namespace display {

// Draws what the display list can do, to be looked at: PICTURES=/tmp build/san/tests --gtest_filter='DisplaySheet*'
// writes /tmp/display.png.
class DisplaySheet : public testing::Test {
 protected:
  DisplaySheet() { engine->makeContext(); }
  ~DisplaySheet() override { engine->dispose(); }

  void caption(double x, double y, const char* text, double size = 22) {
    Ref<glaze::GlyphText> label = make<glaze::GlyphText>();
    label->layout().setText(text, {.stFont = "Arial", .size = size, .color = 0xE8E0D0});
    label->laidOut(1);
    label->setPosition(x, y);
    engine->stage().addChild(label);
  }
  // Returns the object, so that a call such as setRotation can follow directly.
  template <class T>
  Ref<T> place(Ref<T> object, double x, double y) {
    object->setPosition(x, y);
    engine->stage().addChild(object.get());
    return object;
  }
  static Ref<glaze::GpuTexture> button() {
    platform::Canvas canvas(80, 80);
    // The inset of 2 leaves room for the outer half of the stroke of 4, which thus ends at the
    // picture's edge.
    platform::Path path = platform::Path::roundedRect({2, 2, 76, 76}, 22);
    canvas.fill(path, platform::Paint::linear({0, 0}, {0, 80}, {{0, 0xFFD060}, {1, 0xC06010}}));
    canvas.stroke(path, 4, 0x703000);
    return glaze::GpuTexture::fromPicture(canvas.finish());
  }

  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 1000, .height = 600, .fOffscreen = true});
  // Declared after the window because members are initialized in that order, and the engine needs
  // the window.
  Ref<glaze::Engine> engine = make<glaze::Engine>(window, 1000, 600);
};

TEST_F(DisplaySheet, showsOneOfEach) {
  engine->stage().setBackgroundColor(0x202838);
  Ref<glaze::GpuTexture> texture = button();
  caption(20, 10, "Sliced, at three sizes and turned");
  // 24 is the inset of 2 plus the radius of 22, so the round corners lie wholly in the corner
  // slices and aren't stretched.
  Slice9 slice(24, 24, 24, 24);
  place(slice.buildTextures(texture)->buildSprite(80, 80), 20, 50);
  place(slice.buildTextures(texture)->buildSprite(300, 60), 120, 50);
  // A width of 30 is less than the two side slices of 24 together, which tries the case without a
  // middle.
  place(slice.buildTextures(texture)->buildSprite(30, 80), 440, 50);
  place(slice.buildTextures(texture)->buildSprite(140, 60), 500, 60)->setRotation(0.3);

  caption(20, 180, "Clipped upright and turned, masked twice");
  for (int i = 0; i < 2; ++i) {
    Ref<Container> clipped = place(make<Container>(), 60 + i * 160, 270);
    clipped->addChild(make<SpriteTiled>(texture, 200, 200, 0.5));
    // Centers the tiles on the container's origin. The clip reaches 50 to each side of it, so the
    // second container turns about the middle of its clip.
    clipped->childAt(0)->setPosition(-100, -100);
    clipped->setClipRect(Rect{-50, -50, 100, 100});
    clipped->setRotation(i * 0.5);
  }
  Ref<Container> outer = place(make<Container>(), 340, 220), inner = make<Container>();
  outer->addChild(inner.get());
  inner->addChild(make<SpriteTiled>(texture, 200, 120, 0.5));
  Ref<glaze::Image> star = make<glaze::Image>(texture), small = make<glaze::Image>(texture);
  star->setWidth(160);
  small->setPosition(40, 20);
  outer->setMask(star);
  // The inner container has a mask of its own within the masked outer one, so its tiles are cut by
  // both.
  inner->setMask(small);
  inner->setRotation(0.1);
  // A child of the outer container alone, so the small mask doesn't apply to it.
  outer->addChild(make<glaze::Quad>(20, 80, 0x60C0FF));

  caption(20, 350, "Glow, strong glow, shadow; half transparent, added");
  Ref<glaze::Filter> rgfilter[] = {glaze::Filter::glow(0xFFFF80, 1, 12), glaze::Filter::glow(0x40C0FF, 3, 8, 1),
                                   glaze::Filter::dropShadow(10, 0.785, 0, 0.8, 6)};
  for (int i = 0; i < 3; ++i) place(make<glaze::Image>(texture), 40 + i * 130, 410)->setFilter(rgfilter[i]);
  place(make<glaze::Image>(texture), 430, 410)->setAlpha(0.5);
  place(make<glaze::Image>(texture), 530, 410)->setBlendMode(&glaze::BlendMode::add);

  Ref<glaze::Quad> corners = place(make<glaze::Quad>(240, 160), 720, 60);
  // Each corner gets its own color. The list has no index operator, hence the way through begin().
  for (int i = 0; i < 4; ++i)
    corners->setCornerColor(i, std::initializer_list<uint32_t>{0xFF4040, 0xFFE040, 0x4040FF, 0x40FF80}.begin()[i]);
  // Greek, Cyrillic and German letters need glyphs beyond ASCII.
  caption(690, 240, "Καλημέρα, Привет, Größe", 24);
  caption(690, 280, "small text stays sharp: 12 px", 12);
  Ref<glaze::GlyphText> turned = make<glaze::GlyphText>();
  turned->layout().setText("Turned", {.stFont = "Arial", .size = 44, .color = 0xFFFFFF});
  turned->laidOut(1);
  place(turned, 740, 420)->setRotation(-0.4);

  platform::Picture picture = engine->capture();
  // Nothing is drawn in this corner, so the background color comes back, with full alpha in the
  // top byte.
  EXPECT_EQ(picture.pixel(5, 5), 0xFF202838);
  // This point is inside the sliced button of 300 by 60 at 120, 50, so something must have been
  // drawn over the background.
  EXPECT_FALSE(picture.pixel(200, 80) == 0xFF202838);
  if (const char* stFolder = std::getenv("PICTURES")) {
    // Binary mode, since translated line ends would spoil a PNG.
    std::ofstream(std::string(stFolder) + "/display.png", std::ios::binary) << platform::writePng(picture);
  }
}

}  // namespace display
