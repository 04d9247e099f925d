/*
 * Pins down the numbers that rows, columns, flows and grids produce, and how a stage fits its
 * window. Most cases build a few quads, lay them out and compare their positions as one string, so
 * a failure shows the whole layout. Lists are often laid out again with the same quads, which
 * means that a coordinate the call doesn't touch still shows the earlier one.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"
#include "display/glazembx/Viewport.h"
#include "display/layout/Layr.h"
#include "platform/glaze/Shapes.h"
#include "testing/Log.h"

namespace display {

class LayoutTest : public testing::Test {
 protected:
  // The fixture holds the quads until the test ends, so a list may be replaced without losing
  // them.
  std::vector<Layp> boxes(std::initializer_list<double> rgwidth, double height = 40) {
    std::vector<Layp> rglayp;
    for (double width : rgwidth) {
      rgkept.push_back(make<glaze::Quad>(width, height));
      rglayp.push_back(rgkept.back());
    }
    return rglayp;
  }
  // Goes by the order of the list, not by place, and leaves out gaps.
  std::string places(const Rglayp& rglayp) {
    std::string all;
    for (const Layp& layp : rglayp) {
      if (layp.dob) all += text(layp.dob->x(), ",", layp.dob->y(), " ");
    }
    return all;
  }
  std::vector<Ref<glaze::Quad>> rgkept;
};

TEST_F(LayoutTest, listsStartEndOrCentreAtTheReference) {
  struct Case {
    Krefpt krefpt;
    double refpt;
    std::vector<double> rgwidth;
    double gap;
    const char* stPlaces;
  } cases[] = {
      {Krefpt::Left, 0, {100, 20}, 10, "0,0 110,0 "},
      {Krefpt::Right, 100, {30, 20}, 5, "45,0 80,0 "},
      {Krefpt::Center, 0, {100, 51}, 10, "-80,0 30,0 "},
      {Krefpt::Left, 0, {10.5, 10.5}, 0, "0,0 10,0 "},
  };
  // The second case is 30 + 5 + 20 = 55 long and so starts at 45. The third is 161 long, of which
  // half, 80.5, is cut to 80. In the last, the second quad's 10.5 is cut to 10.
  for (const Case& at : cases) {
    std::vector<Layp> rgbox = boxes({at.rgwidth[0], at.rgwidth[1]});
    Layr::listH(at.krefpt, at.refpt, {rgbox[0], nullptr, at.gap, rgbox[1]});
    EXPECT_EQ(places(rgbox), at.stPlaces);
  }
  std::vector<Layp> rgbox = boxes({101, 30});
  // Placing a single object keeps the half that a list would drop.
  Layr::setX(rgbox[0].dob, Krefpt::Center, 0);
  EXPECT_EQ(rgbox[0].dob->x(), -50.5);
  Layr::alignX(Krefpt::Right, 500, rgbox);
  EXPECT_EQ(places(rgbox), "399,0 470,0 ");
  // Both quads and the gap take 40 + 5 + 40 = 85, so the column starts at 15; x stays as the
  // alignment left it.
  Layr::listV(Krefpt::Bottom, 100, {rgbox[0], 5, rgbox[1]});
  EXPECT_EQ(places(rgbox), "399,15 470,60 ");
  // An object whose size is NaN counts as 0 long.
  struct Sizeless : glaze::Quad {
    Sizeless() : Quad(1, 1) {}
    double width() const override { return NAN; }
  };
  Ref<Sizeless> sizeless = make<Sizeless>();
  Layr::listH(Krefpt::Left, 7, {sizeless, rgbox[0]});
  EXPECT_EQ(rgbox[0].dob->x(), 7);
  Layr::setX(rgbox[0].dob, Krefpt::Left, 399);
  EXPECT_EQ(Layr::getX(Krefpt::Center, sizeless), 7);
  testing::Log lines;
  // The cast picks the overload for a single object.
  Layr::alignX(Krefpt::Left, 0, static_cast<DisplayObject*>(nullptr));
  EXPECT_TRUE(lines.took("dob_or_rgdob should be a DisplayObject or an array of layout parameters"));

  // A side of the other axis is refused, both for the list and for the object it refers to.
  EXPECT_THROW(Layr::listH(Krefpt::Top, 0, rgbox), Error);
  EXPECT_THROW(Layr::alignY(Krefpt::Left, rgbox[0].dob, rgbox), Error);
}

TEST_F(LayoutTest, flowsWrapAndGridsFill) {
  std::vector<Layp> rgbox = boxes({300, 300, 300});
  // The third quad would end at 900, beyond 800, and opens a new line.
  Layr::flowH(0, 0, 800, 0, rgbox);
  EXPECT_EQ(places(rgbox), "0,0 300,0 0,40 ");
  rgbox = boxes({900, 500, 500});
  // The first quad is too wide for any line, yet gets no empty line before it. Each further line
  // lies 40 + 7 lower.
  Layr::flowH(0, 0, 800, 7, rgbox);
  EXPECT_EQ(places(rgbox), "0,0 0,47 0,94 ");
  rgbox = boxes({100, 100});
  // The outer gaps don't count when centring: 100 + 20 + 100 = 220 around the middle at 400 starts
  // at 290.
  Layr::flowH(0, 0, 800, 0, {10, rgbox[0], 20, rgbox[1], 10}, true);
  EXPECT_EQ(places(rgbox), "290,0 410,0 ");
  Layr::flowH(-10, 0, 11, 0, {rgbox[0]}, true);
  EXPECT_EQ(rgbox[0].dob->x(), -54);  // about -4.5: the fraction is dropped
  rgbox = boxes({10, 10, 10});
  Layr::flowV(0, 0, 100, 5, rgbox);
  EXPECT_EQ(places(rgbox), "0,0 0,40 15,0 ");

  rgbox = boxes({10, 10, 10, 10});
  Layr::gridH(0, 0, 3, 100, 50, rgbox);
  EXPECT_EQ(places(rgbox), "0,0 100,0 200,0 0,50 ");
  // In cells of 100 by 50, the right edge gives 100 - 10 = 90 and the middle 25 - 20 = 5.
  Layr::gridV(0, 0, 3, 100, 50, rgbox, Krefpt::Right, Krefpt::Center);
  EXPECT_EQ(places(rgbox), "90,5 90,55 90,105 190,5 ");
}

TEST_F(LayoutTest, onlyTheStagesOwnGridsBringToTheFront) {
  std::vector<Layp> rgbox = boxes({10, 40, 70});
  auto panel = make<Container>();
  // The list is 135 long and starts at 465. Its order also decides the order of the children,
  // which puts the first quad on top.
  VellumLayr::listH(Krefpt::Right, 600, {nullptr, 0, rgbox[1], 5, rgbox[2], 10, rgbox[0]}, panel);
  EXPECT_EQ(places(rgbox), "590,0 465,0 510,0 ");
  VellumLayr::gridH(0, 0, 2, 100, 50, rgbox, Krefpt::Left, Krefpt::Top, panel);
  EXPECT_EQ(places(rgbox), "0,0 100,0 0,50 ");
  EXPECT_EQ(panel->indexOf(rgbox[0].dob), 2);
  Layr::gridH(0, 0, 2, 100, 50, rgbox, Krefpt::Left, Krefpt::Top, panel);
  // This grid adds each quad anew, so the children end up in the order of the list.
  EXPECT_EQ(panel->indexOf(rgbox[0].dob), 0);
}

TEST(Viewport, fitsTheStageIntoAnyWindow) {
  struct Case {
    const char* stName;
    ViewportFit fit;
    Rect viewport;
  } cases[] = {
      {"the design's shape", {1920, 1080, 3840, 2160}, {0, 0, 1920, 1080}},
      {"twice as wide", {3841, 1080, 3840, 2160}, {960, 0, 1920, 1080}},
      {"4:3 on Android", {1025, 768, 3840, 2160, true}, {0, (768 - 576.5625) / 2, 1025, 576.5625}},
      {"split", {1920, 1080, 3840, 2160, false, true}, {0, 270, 960, 540}},
      {"keyboard", {1920, 1080, 3840, 2160, false, false, -100}, {0, -100, 1920, 1080}},
  };
  // Centring drops a fraction in the second case, where 960.5 becomes 960, but the Android case
  // keeps it. The split case fits the stage into half the width.
  for (const Case& at : cases) EXPECT_EQ(at.fit.viewport(), at.viewport) << at.stName;

  Rect keyboard{0, 600, 1920, 480};
  // The field ends at 700, 100 below the keyboard's top. The next one is measured while already
  // shifted by 100, and so needs the same shift.
  EXPECT_EQ(softKeyboardShift(Rect{0, 650, 10, 50}, keyboard, 0), -100);
  EXPECT_EQ(softKeyboardShift(Rect{0, 550, 10, 50}, keyboard, -100), -100);
  EXPECT_EQ(softKeyboardShift(Rect{0, 500, 10, 50}, keyboard, 0), 0);
  EXPECT_EQ(softKeyboardShift({}, keyboard, -100), 0);
}

TEST(Layr, aListKeepsWhatNobodyElseDoes) {
  // No other reference to the quads exists, so they live only as long as the list holds them.
  Rglayp rglayp{make<glaze::Quad>(10, 20)};
  rglayp.push_back(make<glaze::Quad>(30, 20));
  Ref<Container> container = make<Container>();
  Layr::centerXY(100, rglayp, container);
  EXPECT_EQ(container->getBounds(), (Rect{85, 90, 30, 20}));
}

}  // namespace display
