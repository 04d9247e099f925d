/*
 * Draws small scenes and checks what the engine shows, counts and reports. The fixture pairs an
 * offscreen window of 400 x 200 pixels with a stage of 800 x 400 units, so a pixel is two units
 * wide: objects are placed in units, but pixels are checked at half those numbers. Many tests
 * build a scene, call `capture` and compare single pixels; others read the painter's counters or
 * the GPU's memory, send touches, or move a manual clock. Scenes often change step by step within
 * a test, so later expectations depend on the earlier lines.
 */
#include "platform/glaze/Engine.h"

#include <gtest/gtest.h>
#include <cmath>
#include <functional>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/GlyphText.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace glaze {

// The window is declared before the engine, which is built from it. The destructor disposes
// whichever engine a test leaves behind, as one test replaces it.
class EngineTest : public testing::Test {
 protected:
  EngineTest() {
    EXPECT_TRUE(engine->makeContext());
    engine->start();
  }
  ~EngineTest() override { engine->dispose(); }

  // A tolerance is needed, since some drivers round differently.
  void expectColor(const platform::Picture& picture, int x, int y, uint32_t rgb) {
    uint32_t color = picture.pixel(x, y);
    for (int shift : {0, 8, 16}) {
      EXPECT_NEAR(int(color >> shift & 0xFF), int(rgb >> shift & 0xFF), 3)
          << "at " << x << ", " << y << ": " << std::hex << color << " instead of " << rgb;
    }
  }
  Ref<Quad> quad(double x, double y, double width, double height, uint32_t rgb, double alpha = 1) {
    Ref<Quad> made = make<Quad>(width, height, rgb, alpha);
    made->setPosition(x, y);
    engine->stage().addChild(made);
    return made;
  }
  // A picture with a colour in each quarter: red, green / blue, white.
  static platform::Picture corners(int side) {
    platform::Picture picture(side, side, 0xFFFF0000);
    double half = side / 2;
    picture.fill({half, 0, half, half}, 0xFF00FF00);
    picture.fill({0, half, half, half}, 0xFF0000FF);
    picture.fill({half, half, half, half}, 0xFFFFFFFF);
    return picture;
  }

  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 400, .height = 200, .fOffscreen = true});
  Ref<Engine> engine = make<Engine>(window, 800, 400);
};

TEST_F(EngineTest, drawsTheSameInTheSecondFrameAsInTheFirst) {
  engine->stage().setBackgroundColor(0x102030);
  Ref<GpuTexture> small = GpuTexture::fromPicture(corners(40)), large = GpuTexture::fromPicture(corners(600));
  Ref<Image> a = make<Image>(small), b = make<Image>(large), turned = make<Image>(small);
  b->setPosition(100, 0);
  b->setWidth(200);
  b->setHeight(-200);
  // A negative height extends upwards from y, so the picture spans 0 to 200 upside down, and its
  // blue lower left quarter appears at pixel (70, 20).
  b->setY(200);
  turned->setPosition(400, 100);
  turned->setScale(2);
  turned->setRotation(3.14159265358979);
  for (Image* image : {a.get(), b.get(), turned.get()}) engine->stage().addChild(image);
  quad(0, 200, 100, 100, 0xFF8000);
  // Half of the blue over the orange gives 0xFF / 2, 0x80 / 2 and 0xFF / 2, about 0x804080.
  quad(0, 200, 100, 100, 0x0000FF, 0.5);
  quad(700, 300, 500, 500, 0x00FFFF);  // extends beyond the edge
  quad(-50, 350, 100, 100, 0x00FFFF);
  for (int iframe = 0; iframe < 3; ++iframe) {
    platform::Picture picture = engine->capture();
    expectColor(picture, 5, 5, 0xFF0000);
    expectColor(picture, 15, 5, 0x00FF00);
    expectColor(picture, 5, 15, 0x0000FF);
    expectColor(picture, 70, 20, 0x0000FF);  // mirrored vertically
    expectColor(picture, 130, 20, 0xFFFFFF);
    expectColor(picture, 195, 45, 0xFF0000);  // rotated by half a turn: its corner is at the pivot
    expectColor(picture, 165, 15, 0xFFFFFF);
    expectColor(picture, 25, 125, 0x804080);
    expectColor(picture, 398, 198, 0x00FFFF);
    expectColor(picture, 2, 198, 0x00FFFF);
    expectColor(picture, 200, 150, 0x102030);
    engine->render();
  }
}

TEST_F(EngineTest, showsPartsOfTexturesUprightAndUntrimmed) {
  Ref<GpuTexture> atlas = GpuTexture::fromPicture(corners(64), 0.5);  // 64 pixels are 128 units
  // The left half, stored rotated: its top edge runs down the right side of the region.
  Ref<SubTexture> turned = make<SubTexture>(atlas, Rect{0, 0, 64, 128}, Rect{}, true);
  EXPECT_EQ(turned->width(), 128);
  EXPECT_EQ(turned->height(), 64);
  Ref<Image> image = make<Image>(turned);
  engine->stage().addChild(image);
  // The green corner alone, with a trimmed border of 64 units.
  Ref<SubTexture> trimmed = make<SubTexture>(atlas, Rect{64, 0, 64, 64}, Rect{-64, -64, 192, 192});
  Ref<Image> untrimmed = make<Image>(trimmed);
  untrimmed->setPosition(200, 0);
  EXPECT_EQ(untrimmed->width(), 192);
  engine->stage().addChild(untrimmed);
  // The green part fills the units 64 to 128 of a frame of 192. Stretched to 384 and placed at
  // 200, it lies between 328 and 456, which is pixels 164 to 228.
  untrimmed->setWidth(384);

  platform::Picture picture = engine->capture();
  // Along the turned image, x runs down the stored region: pixel 10 is unit 20, still in the red
  // half, and pixel 50 is unit 100, in the blue one.
  expectColor(picture, 10, 16, 0xFF0000);
  expectColor(picture, 50, 16, 0x0000FF);
  expectColor(picture, 100 + 40, 48, 0);
  expectColor(picture, 100 + 96, 48, 0x00FF00);
  expectColor(picture, 100 + 150, 48, 0);

  untrimmed->setTexture(atlas);  // keeps the size at which it is drawn
  EXPECT_EQ(untrimmed->width(), 384);
  // Only the texture's own size is taken over; the scale of 384 / 192 = 2 stays, so 128 units
  // become 256.
  untrimmed->fitToTexture();
  EXPECT_EQ(untrimmed->width(), 256);
  atlas->dispose();
  expectColor(engine->capture(), 10, 16, 0);
}

// Empty parts of a large picture aren't drawn. The comparison has the same picture with parts that are almost empty.
TEST_F(EngineTest, largePicturesWithHolesLookLikeOthers) {
  // Both fillings look empty, but an alpha of 1 makes the second one count as something to draw.
  // The hole leaves uneven borders of 32, 33 and 1 pixels, and the lone white pixel within it must
  // not get lost.
  auto ring = [](uint32_t argbHole) {
    platform::Picture picture(705, 609, 0xFFFF8000);
    picture.fill({32, 33, 640, 575}, argbHole);
    picture.fill({320, 319, 1, 1}, 0xFFFFFFFF);
    return picture;
  };
  Ref<GpuTexture> hollow = GpuTexture::fromPicture(ring(0)), filled = GpuTexture::fromPicture(ring(0x01000000));
  engine->stage().setBackgroundColor(0x102030);
  Ref<Image> image = make<Image>(hollow);
  engine->stage().addChild(image);
  auto expectSame = [&](const char* what) {
    image->setTexture(hollow);
    platform::Picture one = engine->capture();
    image->setTexture(filled);
    platform::Picture other = engine->capture();
    int cdifferent = 0;
    for (int y = 0; y < one.height(); ++y) {
      for (int x = 0; x < one.width(); ++x) {
        for (int shift : {0, 8, 16}) {
          int difference = int(one.pixel(x, y) >> shift & 0xFF) - int(other.pixel(x, y) >> shift & 0xFF);
          cdifferent += std::abs(difference) > 3;
        }
      }
    }
    EXPECT_EQ(cdifferent, 0) << what;
  };
  expectSame("half as large");
  image->setScale(3.3);
  image->setPosition(-900, -800);
  expectSame("cut off");
  // 705 x 3.3 - 1700 is 626.5 and 609 x 3.3 - 1700 is 309.7, so the lower right corner of the
  // picture is near pixel (313, 155).
  image->setPosition(-1700, -1700);
  expectSame("the last corner");
  image->setScaleX(-0.61);
  image->setPosition(500, 13);
  expectSame("mirrored");
  image->setRotation(0.4);
  expectSame("turned");
  // Without blending, transparent pixels replace the background too. Skipping the hole would show
  // 0x102030 there instead of black.
  image->setBlendMode(&BlendMode::none);
  expectSame("in place of what was there");

  image->setRotation(0);
  image->setBlendMode(&BlendMode::normal);
  // The new content has another size and no hole; anything remembered of the former one would
  // leave gaps in the first texture's picture.
  for (Ref<GpuTexture> texture : {hollow, filled}) texture->upload(platform::Picture(300, 300, 0xFF00FF00));
  expectSame("painted over");
}

TEST_F(EngineTest, clipsAndMasksNest) {
  Ref<Container> outer = make<Container>(), inner = make<Container>();
  engine->stage().addChild(outer);
  outer->addChild(inner);
  inner->addChild(make<Quad>(400, 400, 0xFFFFFF).get());
  outer->setClipRect(Rect{100, 100, 200, 200});
  expectColor(engine->capture(), 40, 60, 0);
  expectColor(engine->capture(), 60, 60, 0xFFFFFF);

  // The mask has holes that are almost transparent. A mask inside another cuts the rest.
  platform::Picture holes(400, 400, 0x10FFFFFF);
  // The alpha of a mask only decides whether a pixel passes: 0x80 does and then shows the full
  // colour, 0x10 doesn't.
  holes.fill({0, 0, 200, 400}, 0x80FFFFFF);
  Ref<GpuTexture> texture = GpuTexture::fromPicture(holes);
  Ref<Image> leftHalf = make<Image>(texture), topHalf = make<Image>(texture);
  // A quarter turn and a shift by 400 bring the dense left half to the top, so both masks together
  // leave the pixels 0 to 100 in each direction.
  topHalf->setRotation(1.5707963267948966);
  topHalf->setX(400);
  outer->setClipRect({});
  outer->setMask(leftHalf);
  inner->setMask(topHalf);
  Ref<Quad> after = make<Quad>(50, 400, 0xFF0000);  // cut only by the outer mask
  after->setX(175);
  outer->addChild(after);
  for (int iframe = 0; iframe < 2; ++iframe) {
    platform::Picture picture = engine->capture();
    expectColor(picture, 50, 50, 0xFFFFFF);
    expectColor(picture, 150, 50, 0);
    expectColor(picture, 50, 150, 0);
    // The quad spans the pixels 87 to 112. Red at 95 shows that the inner mask no longer applies,
    // black at 105 that the outer one still does.
    expectColor(picture, 95, 150, 0xFF0000);
    expectColor(picture, 105, 150, 0);
  }

  outer->setMask(nullptr);
  inner->setMask(nullptr);
  outer->setClipRect(Rect{0, 0, 100, 100});
  outer->setPosition(400, 200);
  // The top corner is at pixel (200, 100), the lowest one 141 / 2 = 70.7 pixels below. At y = 102
  // the square reaches only about 2 pixels to each side, so x = 205 is outside, though within the
  // bounding box.
  outer->setRotation(0.7853981633974483);  // a square that stands on a corner
  expectColor(engine->capture(), 200, 110, 0xFFFFFF);
  expectColor(engine->capture(), 205, 102, 0);
  expectColor(engine->capture(), 200, 180, 0);
}

// The glow's layer was last used for a larger glow, whose pixels mustn't show.
TEST_F(EngineTest, aGlowInAMaskShowsNothingOfOthers) {
  Ref<Quad> filled = quad(100, 100, 200, 200, 0xFFFFFF);
  filled->setFilter(Filter::glow(0xFFFFFF, 1, 4).get());
  engine->capture();
  filled->removeFromParent(true);

  Ref<Container> masked = make<Container>(), ends = make<Container>();
  engine->stage().addChild(masked);
  masked->setMask(make<Quad>(800, 400, 0xFFFFFF).get());
  masked->addChild(ends);
  ends->setFilter(Filter::glow(0xFF0000, 1, 4).get());
  // The ends span 100 to 300, just as the white square did. Pixel (100, 100), which is unit 200,
  // lies in their gap and would show any remains of it.
  for (double at : {100., 280.}) {
    Ref<Quad> end = make<Quad>(20, 20, 0x0000FF);
    end->setPosition(at, at);
    ends->addChild(end);
  }
  platform::Picture picture = engine->capture();
  expectColor(picture, 55, 55, 0x0000FF);
  expectColor(picture, 100, 100, 0);
}

// Particles extend beyond the bounds, and are cut only by the mask.
TEST_F(EngineTest, showsWhatReachesOverItsBounds) {
  Ref<Container> box = make<Container>();
  engine->stage().addChild(box);
  Ref<GpuTexture> white = GpuTexture::fromColor(0xFFFFFFFF, 4, 4);
  ParticleSettings settings;
  settings.countMost = 1;
  settings.life = 10;
  settings.rate = 1000;
  settings.size = settings.sizeEnd = 100;
  settings.colorEnd = {1, 1, 1, 1};
  Ref<ParticleSystem> particles = make<ParticleSystem>(settings, white);
  particles->setPosition(200, 200);
  box->addChild(particles);
  particles->start(1);
  particles->advance(0.1);
  auto green = [&](int x, int y) { return int(engine->capture().pixel(x, y) >> 8 & 0xFF); };
  EXPECT_GT(green(120, 120), 200);
  box->setMask(make<Quad>(220, 400).get());
  EXPECT_GT(green(105, 120), 200);
  EXPECT_EQ(green(115, 120), 0);
  box->setMask(nullptr);
  box->setFilter(Filter::glow(0xFF0000, 3, 20).get());
  engine->capture();
  EXPECT_GT(engine->capture().pixel(70, 100) >> 16 & 0xFF, 40u);

  // The same with a glow inside a mask.
  box->setFilter(nullptr);
  particles->dispose();
  Ref<Quad> square = make<Quad>(100, 100, 0x00FF00);
  square->setPosition(200, 100);
  square->setFilter(Filter::glow(0xFF0000, 3, 20).get());
  box->addChild(square);
  box->setMask(make<Quad>(800, 400).get());
  // The square begins at pixel 100 and has no red, so red at 95 comes from its glow, which reaches
  // past its bounds.
  EXPECT_GT(engine->capture().pixel(95, 75) >> 16 & 0xFF, 40u);
}

// Small pictures of many sizes come and go for hours, and must reuse the space of a page.
TEST_F(EngineTest, packsSmallTexturesIntoOnePage) {
  make<GpuTexture>(10, 10);
  std::size_t cbyte = engine->gpu().cbyte();
  Ref<GpuTexture> stays = GpuTexture::fromColor(0xFF00FF00, 300, 10);
  for (int side : {20, 100, 61, 250, 30}) {
    std::vector<Ref<GpuTexture>> rgtexture;
    // Divided step by step in integers: for 20, 1000000 / 22 / 32 is 1420, and two thirds of that
    // are 946 textures. Their list ends with each pass, so the next size has to use the space
    // again.
    int count = 1000 * 1000 / (side + 2) / (side + 12) * 2 / 3;
    for (int i = 0; i < count; ++i) rgtexture.push_back(make<GpuTexture>(side + i % 3, side + i % 5));
    EXPECT_EQ(engine->gpu().cbyte(), cbyte) << side;
  }
  engine->stage().addChild(make<Image>(stays));
  expectColor(engine->capture(), 100, 2, 0x00FF00);
}

// Objects may be disposed while they are drawn, and one that throws must not disturb the others.
TEST_F(EngineTest, survivesWhatItsObjectsDoWhileTheyAreDrawn) {
  struct Hook : Quad {
    explicit Hook(void (*act)(Hook&)) : Quad(10, 10), act(act) {}
    // The hook acts between the begin and end calls of a layer and a mask. If it throws, both end
    // calls are skipped, and the painter has to get along without them.
    void draw(Painter& painter) override {
      painter.beginLayer({0, 0, 10, 10}, true);
      painter.beginMask(true);
      act(*this);
      painter.endMask(true);
      painter.endLayer();
    }
    void (*act)(Hook&);
    Ref<GpuTexture> texture;
  };
  quad(0, 0, 100, 100, 0x00FF00);
  Ref<GpuTexture> large = GpuTexture::fromPicture(corners(600));
  engine->stage().addChild(make<Image>(large));
  Ref<Hook> disposes = make<Hook>([](Hook& hook) {
    hook.texture->dispose();
    hook.texture = nullptr;
    hook.act = [](Hook&) {};
  });
  disposes->texture = std::exchange(large, nullptr);
  engine->stage().addChild(disposes);
  // The image was drawn before the hook disposed its texture, so this frame still shows it. In the
  // next one the green quad beneath appears.
  expectColor(engine->capture(), 10, 10, 0xFF0000);
  expectColor(engine->capture(), 10, 10, 0x00FF00);

  testing::Log lines;
  engine->stage().addChild(make<Hook>([](Hook&) { throw Error("a text without end"); }));
  quad(200, 0, 100, 100, 0xFF8000);
  for (int iframe = 0; iframe < 2; ++iframe) {
    platform::Picture picture = engine->capture();
    expectColor(picture, 10, 10, 0x00FF00);
    expectColor(picture, 110, 10, 0xFF8000);
  }
  EXPECT_TRUE(lines.took("can't be drawn:  a text without end"));
}

// A glow at low resolution must not skip thin strokes, wherever these are.
TEST_F(EngineTest, glowsEvenlyAroundThinStrokes) {
  Ref<Container> strokes = make<Container>();
  for (int i = 0; i < 8; ++i) {
    Ref<Quad> stroke = make<Quad>(2, 100, 0x00FF00);
    // The strokes are one pixel wide and 21 pixels apart. Divided by 4, their places 50, 71, 92
    // and 113 leave 2, 3, 0 and 1, so at a quarter of the resolution each offset occurs twice.
    stroke->setPosition(100 + i * 42, 100);
    strokes->addChild(stroke);
  }
  Ref<Filter> glow = Filter::glow(0xFF0000, 2, 1, 0.25);
  strokes->setFilter(glow);
  engine->stage().addChild(strokes);
  auto picture = engine->capture();
  for (int i = 0; i < 8; ++i) {
    int x = 50 + i * 21;
    for (int beside : {x - 1, x + 1}) EXPECT_GT(picture.pixel(beside, 75) >> 16 & 0xFF, 40u) << i;
  }
}

TEST_F(EngineTest, glowsAroundWhatChanges) {
  Ref<Quad> square = quad(200, 100, 100, 100, 0x00FF00);
  Ref<Filter> glow = Filter::glow(0xFF0000, 2, 20);
  square->setFilter(glow);
  auto red = [&](int x, int y) { return int(engine->capture().pixel(x, y) >> 16 & 0xFF); };
  expectColor(engine->capture(), 125, 75, 0x00FF00);
  EXPECT_GT(red(95, 75), 40);
  EXPECT_LT(red(60, 75), 10);
  square->setX(400);
  EXPECT_LT(red(95, 75), 10);
  EXPECT_GT(red(195, 75), 40);
  glow->dispose();
  EXPECT_LT(red(195, 75), 10);
  Ref<Filter> survivor = Filter::glow(0xFF0000, 2, 20);
  square->setFilter(survivor);
  engine->capture();

  // The picture is uploaded later.
  Ref<GpuTexture> texture = make<GpuTexture>(100, 100);
  Ref<Image> image = make<Image>(texture);
  image->setPosition(200, 100);
  image->setFilter(Filter::glow(0xFF0000, 2, 20).get());
  engine->stage().addChild(image);
  EXPECT_LT(red(95, 75), 10);
  // Only the texture changes here, neither the image nor its filter; the glow must be computed
  // anew nonetheless.
  texture->clear(0x00FF00, 1);
  engine->capture();
  EXPECT_GT(red(95, 75), 40);

  // A texture may outlive the engine.
  engine->dispose();
  square = nullptr;
  image = nullptr;
  engine = make<Engine>(window, 800, 400);
  engine->makeContext();
  // Released only after the next engine has its context, although it was used with the former one.
  // That must not harm the glow made below.
  survivor = nullptr;
  quad(200, 100, 100, 100, 0x00FF00)->setFilter(Filter::glow(0xFF0000, 2, 20).get());
  EXPECT_GT(red(95, 75), 40);
}

TEST_F(EngineTest, showsTextLetterByLetter) {
  Ref<GlyphText> number = make<GlyphText>();
  engine->stage().addChild(number);
  // 10.3 units are 5.15 pixels, but letters are placed at whole pixels: the comparison below
  // expects the text at 5.
  number->setPosition(10.3, 10);
  auto show = [&](const char* text) {
    number->layout().setText(text, {.stFont = "Arial", .size = 40, .color = 0xFF8000});
    number->laidOut(0.5);
    return engine->capture();
  };
  platform::Picture first = show("1048");
  EXPECT_FALSE(first == show("8401"));
  int ctexture = engine->gpu().ctexture();
  show("1048"), show("8401");  // a number that changes needs no new textures
  EXPECT_EQ(engine->gpu().ctexture(), ctexture);
  platform::Picture again = show("1048");
  EXPECT_TRUE(first == again);

  // The text must be as sharp as one that the processor draws.
  platform::Picture expected(400, 200, 0xFF000000);
  number->layout().draw(expected, 5, 5);
  for (int y = 0; y < 60; ++y) {
    for (int x = 0; x < 120; ++x) expectColor(again, x, y, expected.pixel(x, y));
  }
  window->loseContext();
  EXPECT_TRUE(engine->capture() == again);
}

TEST_F(EngineTest, drawsLettersInTheWidthOfAStretchedPlace) {
  Ref<Container> room = make<Container>();
  Ref<GlyphText> text = make<GlyphText>();
  engine->stage().addChild(room);
  room->addChild(text);
  text->layout().setText("WILD", {.stFont = "Arial", .size = 40, .color = 0xFFFFFF});
  text->laidOut(0.5);
  for (double stretch : {0.9, 1.3}) {
    room->setScaleX(stretch);
    engine->capture();
    // The first frame at a new scale may still stretch the letters it has; the second, at the same
    // scale, makes them in their final width. The count taken between the two must therefore grow.
    int ctexture = engine->gpu().ctexture();
    platform::Picture picture = engine->capture();  // the scale holds still now
    for (const platform::PlacedGlyph& placed : text->layout().glyphs()) {
      int xPen = placed.x;
      platform::Glyph letter = platform::glyph(platform::stretchedKey(placed.key, stretch, xPen));
      EXPECT_NEAR(letter.width, platform::glyph(placed.key).width * stretch, 2);
      // One row through the middle of each letter is compared. White text on black shows the
      // coverage as grey: 0x80 x 0x010101 = 0x808080.
      int yMiddle = letter.height / 2;
      for (int x = 0; x < letter.width; ++x) {
        uint32_t coverage = letter.coverage[std::size_t(yMiddle * letter.width + x)];
        expectColor(picture, xPen + letter.left + x, placed.y + letter.top + yMiddle, coverage * 0x010101);
      }
    }
    EXPECT_GT(engine->gpu().ctexture(), ctexture);
  }
}

TEST_F(EngineTest, bringsEverythingBackAfterALostContext) {
  Ref<GpuTexture> kept = GpuTexture::fromPicture(corners(40)), redrawn = make<GpuTexture>(40, 40);
  redrawn->clear(0x112233, 1);
  // The callback paints yellow instead of the former 0x112233, so the colour tells that it ran
  // after the loss.
  testing::Calls redraw([](GpuTexture* texture) { texture->clear(0xFFFF00, 1); });
  redrawn->onRestore(redraw);
  Ref<Image> a = make<Image>(kept), b = make<Image>(redrawn);
  b->setX(100);
  engine->stage().addChild(a);
  engine->stage().addChild(b);
  expectColor(engine->capture(), 55, 5, 0x112233);
  window->loseContext();
  engine->render();
  expectColor(engine->capture(), 5, 5, 0xFF0000);
  expectColor(engine->capture(), 55, 5, 0xFFFF00);
}

TEST_F(EngineTest, bringsPointersToTheStage) {
  Ref<Quad> button = quad(400, 200, 100, 100, 0xFFFFFF);
  button->setUseHandCursor(true);
  std::string log;
  testing::Calls heard([&](TouchEvent& event) {
    const Touch* touch = event.getTouch(button);
    if (touch) log += text(int(touch->phase), "@", touch->location(button).x, " ");
  });
  button->onTouch(heard);
  platform::ScriptedInput input(window);
  // Window pixel (210, 110) is the stage's (420, 220), which is 20 units inside the button.
  input.hover(210, 110);
  window->poll();
  EXPECT_EQ(window->pointerShape(), platform::PointerShape::Hand);
  input.press(210, 110), input.release();
  window->poll();
  // The numbers before the @ are phases: 0 for hovering, 1 for the start and 4 for the end of a
  // touch.
  EXPECT_EQ(log, "0@20 0@20 1@20 4@20 ");  // the mouse hovers where it then presses
  button->offTouch(heard);
}

TEST_F(EngineTest, photographsTheStageAlone) {
  // The scale is now 0.25, and the red quad takes the left half of the viewport. The overlay
  // covers the whole window in its own pixels, so the photo shows red only if the overlay is left
  // out.
  engine->setViewport({100, 50, 200, 100});
  engine->stage().setBackgroundColor(0x102030);
  quad(0, 0, 400, 400, 0xFF0000);
  engine->overlay().addChild(make<Quad>(400, 200, 0x00FF00));
  expectColor(engine->capture(), 150, 100, 0x00FF00);
  platform::Picture photo = engine->captureStage();
  EXPECT_EQ(photo.width(), 200);
  EXPECT_EQ(photo.height(), 100);
  expectColor(photo, 5, 5, 0xFF0000);
  expectColor(photo, 195, 95, 0x102030);
}

TEST_F(EngineTest, movesTimeOnOnlyWhileItRuns) {
  platform::ManualClock clock;
  Ref<Quad> square = quad(0, 0, 10, 10, 0xFFFFFF);
  testing::Calls moved([&](double dsecond) { square->setX(square->x() + 10 * dsecond); });
  square->onEnterFrame(moved);
  engine->start();
  // The first step only sets the time to count from. The next one lasts 1000 ms, so the square
  // moves by 10 x 1 to x = 10.
  engine->advance();
  clock.advance(1000);
  engine->advance();
  EXPECT_EQ(square->x(), 10);
  std::string log;
  testing::Calls heard([&](TouchEvent& event) { log += text(int(event.touches().front().phase), " "); });
  square->onTouch(heard);
  engine->stage().touches().pointer(1, TouchPhase::Began, {12, 2});
  // `stop` interrupts the touch that is still down, which the listener hears as phase 4, an end.
  engine->stop();
  EXPECT_EQ(log, "1 4 ");
  clock.advance(1000);
  quad(0, 0, 10, 10, 0xFFFFFF)->dispose();  // objects can still be disposed
  engine->advance();
  EXPECT_EQ(engine->stage().cchild(), 1);
  engine->start();
  engine->advance();
  EXPECT_EQ(square->x(), 10);
}

TEST_F(EngineTest, aFrameIsFilledOnlyWhenItDiffersFromWhatTheWindowShows) {
  Ref<GpuTexture> texture = GpuTexture::fromPicture(corners(40));
  Ref<Container> masked = make<Container>(), maskedToo = make<Container>();
  Ref<Quad> glowing = quad(300, 100, 50, 50, 0xFFFFFF), mask = make<Quad>(20, 20);
  Ref<Filter> glow = Filter::glow(0xFF0000, 1, 4);
  glowing->setFilter(glow);
  for (Container* container : {masked.get(), maskedToo.get()}) {
    container->addChild(make<Image>(texture));
    container->setMask(mask);
    engine->stage().addChild(container);
  }
  // The changes add up: each acts on the scene that the previous ones left. The end of an object
  // therefore comes after the other changes to it, as with the glow and the texture.
  const std::pair<const char*, std::function<void()>> kChanges[] = {
      {"the start", [] {}},
      {"a place", [&] { glowing->setX(301); }},
      {"a blur", [&] { glow->setBlur(5); }},
      {"a glow's strength", [&] { glow->setAlpha(0.5); }},
      {"a filter's end", [&] { glow->dispose(); }},
      {"an upload", [&] { texture->clear(0x00FF00, 1); }},
      {"a mask's place", [&] { mask->setX(5); }},
      {"the background", [&] { engine->stage().setBackgroundColor(0x123456); }},
      {"a new context", [&] { engine->makeContext(); }},
      {"a texture's end", [&] { texture->dispose(); }},
  };
  for (const auto& [stWhat, change] : kChanges) {
    change();
    engine->render();
    EXPECT_FALSE(engine->painter().fStill()) << stWhat;
    // The frame right after a change must be filled. Three more give everything time to settle,
    // and the last must find nothing to do.
    for (int i = 0; i < 3; ++i) engine->render();
    EXPECT_TRUE(engine->painter().fStill()) << stWhat;
  }

  using Output = Painter::Output;
  Painter painter(engine->gpu());
  auto fFills = [&](Output output) {
    painter.begin(400, 200, {0, 0, 400, 200}, 0);
    return painter.end(output);
  };
  // `None` fills nothing and doesn't count as shown, so the same empty frame is still due with the
  // next `IfChanged`.
  EXPECT_FALSE(fFills(Output::None));
  EXPECT_TRUE(fFills(Output::IfChanged));
  EXPECT_FALSE(fFills(Output::IfChanged));
  painter.invalidate();
  EXPECT_TRUE(fFills(Output::IfChanged));
  EXPECT_TRUE(fFills(Output::Always));
  // `Always` serves pictures that aren't presented, so the painter can't rely on the window
  // showing this frame and fills it again.
  EXPECT_TRUE(fFills(Output::IfChanged));
}

TEST_F(EngineTest, whatLiesUnderAnOpaquePictureIsNotFilled) {
  Ref<Quad> moving = quad(0, 0, 50, 50, 0xFFFFFF), glowing = quad(100, 100, 50, 50, 0xFFFFFF);
  Ref<Filter> glow = Filter::glow(0xFF0000, 9, 10);
  glowing->setFilter(glow);
  platform::Picture picture = corners(600);
  Ref<GpuTexture> texture = GpuTexture::fromPicture(picture);
  Ref<Image> cover = make<Image>(texture);
  cover->setWidth(800);
  engine->stage().addChild(cover);
  engine->render();
  engine->render();
  EXPECT_EQ(engine->painter().cquad(), 1);
  moving->setX(1);
  engine->render();
  EXPECT_TRUE(engine->painter().fStill());

  // The glow was computed below the cover, and shows when the cover gets a hole.
  picture.fill({0, 0, 300, 300}, 0);
  // Stretched by 800 / 600, the hole reaches from unit 0 to 400 and down to 300, that is to pixel
  // (200, 150), over both quads.
  texture->upload(picture);
  platform::Picture shown = engine->capture();
  expectColor(shown, 10, 10, 0xFFFFFF);
  // The glowing quad begins at pixel 50, so (48, 62) shows only its glow, which a strength of 9
  // makes fully red.
  expectColor(shown, 48, 62, 0xFF0000);
}

TEST_F(EngineTest, rowsAreDrawnTogetherAndWhatOverlapsInItsOrder) {
  Ref<GpuTexture> ground = GpuTexture::fromPicture(platform::Picture(600, 600, 0xFFFF0000)),
                  icon = GpuTexture::fromPicture(platform::Picture(600, 600, 0xFF00FF00));
  auto put = [&](GpuTexture* texture, double x, double y, double width) {
    auto image = make<Image>(texture);
    image->setPosition(x, y);
    image->setWidth(width);
    image->setHeight(20);
    engine->stage().addChild(image);
  };
  for (int irow = 0; irow < 10; ++irow) {
    put(ground, 0, irow * 20, 400);
    put(icon, 100, irow * 20, 20);
  }
  engine->capture();
  // The rows don't overlap each other, so the ten grounds fit into one draw call and the ten
  // icons, which lie above them, into a second.
  EXPECT_EQ(engine->painter().cdraw(), 2);
  put(ground, 110, 0, 20);
  put(icon, 120, 0, 20);
  platform::Picture picture = engine->capture();
  // The new ground covers half of the first icon, and the new icon half of that ground. Neither
  // can join an earlier call without changing what lies on top, so two calls are added.
  EXPECT_EQ(engine->painter().cdraw(), 4);
  expectColor(picture, 52, 5, 0x00FF00);
  expectColor(picture, 57, 5, 0xFF0000);
  expectColor(picture, 62, 5, 0x00FF00);
}

TEST_F(EngineTest, aGlowIsStretchedWhileOnlyItsScaleMoves) {
  Ref<Quad> glowing = quad(100, 100, 100, 100, 0xFFFFFF);
  Ref<Filter> glow = Filter::glow(0xFF0000, 9, 1);
  glow->number("blur").set(10);
  glowing->setFilter(glow);
  engine->render();
  int cquadBlurring = engine->painter().cquad();
  for (double scale : {1.1, 1.3, 1.6}) {
    glowing->setScale(scale);
    // The right edge is at pixel 50 + 50 x scale, 105 for 1.1, so this looks 2 pixels beyond it,
    // into the glow.
    expectColor(engine->capture(), int(50 + 50 * scale) + 2, 75, 0xFF0000);
    EXPECT_LT(engine->painter().cquad(), cquadBlurring);
  }
  // The scale is the same as in the last frame, so the glow is blurred anew at its final size, at
  // the full cost.
  engine->render();
  EXPECT_EQ(engine->painter().cquad(), cquadBlurring);
}

TEST_F(EngineTest, lettersAreDroppedBetweenFramesOnly) {
  std::vector<Ref<GlyphText>> rgtext;
  for (int i = 0; i < 3; ++i) {
    Ref<GlyphText> text = rgtext.emplace_back(make<GlyphText>());
    text->layout().setText("The quick brown fox", {.size = 20. + i, .color = 0xFFFFFF});
    text->laidOut(0.5);
    text->setY(100 * i);
    engine->stage().addChild(text);
  }
  // The texts need more than 5 different letters, so each frame exceeds the limit. Letters dropped
  // within a frame would leave gaps in it, but `Engine::draw` trims before it begins. The former
  // limit is kept and put back, as the static value would affect other tests.
  std::size_t cletterMost = std::exchange(GlyphTextures::cletterMost, 5);
  platform::Picture first = engine->capture(), second = engine->capture();
  GlyphTextures::cletterMost = cletterMost;
  EXPECT_TRUE(first == second);
  EXPECT_TRUE(first == engine->capture());
}

TEST_F(EngineTest, aListenerThatThrowsStopsNobodyElse) {
  testing::Log log;
  platform::ManualClock clock;
  Ref<Quad> touched = quad(0, 0, 100, 100, 0);
  int cheard = 0;
  testing::Calls throwing([] { throw Error("a fault"); });
  testing::Calls heard([&] { ++cheard; });
  touched->onTouch(throwing);
  engine->stage().onTouch(heard);
  touched->onEnterFrame(throwing);
  engine->stage().onEnterFrame(heard);
  engine->stage().touches().pointer(1, TouchPhase::Began, {10, 10});
  engine->stage().touches().pointer(1, TouchPhase::Ended, {10, 10});
  engine->advance();
  // Two touch events and one frame reach the stage, which gives 3, although the quad's own
  // listener throws each time.
  EXPECT_EQ(cheard, 3);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(log.took("a fault"));
}

}  // namespace glaze
