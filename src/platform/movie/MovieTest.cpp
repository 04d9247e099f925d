/*
 * Tests reading, building, playing and drawing on small archives that are made in memory, and the
 * node classes on their own. movieFile wraps the given clips into a complete archive with a fixed
 * set of shapes and pictures, some of them invalid. Those matter only to the tests that refer to
 * them, since the reader doesn't touch what the root can't reach. Playback is driven by firing the
 * frame event by hand, so no real time passes.
 */
#include "platform/movie/Movie.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/movie/Drawing.h"
#include "platform/picture/PictureFile.h"

namespace movieTest_cpp {

using namespace platform;

// The root is clip "a", so the argument has to define it. It is pasted between the braces of
// "clips" and may hold several entries.
std::string movieFile(std::string_view stClips) {
  Picture halfCovered(2, 1);
  halfCovered.setPixel(0, 0, 0x80FFFFFF);
  return writeZip({{"movie.json", text(R"({"format": 1, "root": "a", "clips": {)", stClips, R"(}, "shapes": {
      "red": [{"d": "M0 0 L10 0 L10,10 L0 10Z", "fill": "#FF0000"}],
      "cut": [{"d": "M0 0 L4 0 L4 4 L0 4Z", "clip": true}, {"d": "M2 -9 L2 9", "stroke": "#00FF00", "width": 2}],
      "broken": [{"d": "M0 0 L1e999 0", "fill": "#FF0000"}]}})")},
                   {"item.xml", "<item/>"},
                   {"half.png", writePng(halfCovered)},
                   {"wide.png", writePng(Picture(4097, 1))}});
}

Ref<Shape> square(uint32_t color, const Rect& rect) {
  auto drawing = std::make_shared<Drawing>();
  drawing->fill(Path(rect), color);
  return make<Shape>(drawing);
}

TEST(Movie, givesTreesWhoseChildrenShowOnTheirFrames) {
  Ref<Clip> root = loadMovie(movieFile(R"("a": {"frames": 3, "labels": {"late": 2}, "children": [
      {"name": "itemxml", "text": "item.xml"}, {"name": "pivot", "at": [-50, 7]},
      {"name": "first", "shape": "red", "matrix": [2, 0, 0, 1, 5, 0], "frames": [1, 1]},
      {"name": "then", "shape": "cut", "frames": [2, 3]}]})"),
                             "test");
  EXPECT_EQ(dynamic_cast<TextNode&>(*root->childByName("itemxml")).text, "<item/>");
  EXPECT_EQ(root->childByName("pivot")->position(), (Point{-50, 7}));
  // Only "first" counts on frame 1: the square of 10 x 10 is doubled in width and moved by 5. The
  // text and the pivot have no area.
  EXPECT_EQ(root->bounds(), (Rect{5, 0, 20, 10}));
  frameEvent().fire();
  EXPECT_EQ(root->currentFrame(), root->labelFrame("late"));
  // On frame 2 "cut" takes over. Its line at x = 2 with width 2 covers x from 1 to 3, and the clip
  // outline cuts its height to 0 to 4.
  EXPECT_EQ(root->bounds(), (Rect{1, 0, 2, 4}));
  Picture picture = drawNode(*root, {0, 0, 10, 10});
  EXPECT_EQ(picture.visibleBounds(), root->bounds());
  // From frame 2 to 3, and then round to 1.
  frameEvent().fire();
  frameEvent().fire();
  EXPECT_EQ(root->currentFrame(), 1);
  // Frame 9 is clamped to 3, and the next event must not move the clip any more.
  FlipbookHelper::stopRecursive(root, 9);
  frameEvent().fire();
  EXPECT_EQ(root->currentFrame(), 3);
}

TEST(Movie, refusesWhatIsBrokenOrBoundless) {
  // Makes clips "0" to `count`, each of which holds a point and the next clip `cchild` times. With
  // two uses the tree doubles at each level, though the file stays small.
  auto chain = [](int count, int cchild) {
    std::string st = R"("a": {"children": [{"clip": "0"}]})";
    for (int i = 0; i < count; ++i) {
      st += text(",\"", i, "\": {\"children\": [{}");
      for (int ichild = 0; ichild < cchild; ++ichild) st += text(",{\"clip\": \"", i + 1, "\"}");
      st += "]}";
    }
    return movieFile(text(st, ",\"", count, "\": {}"));
  };
  auto with = [](const char* stChild) { return movieFile(text(R"("a": {"children": [)", stChild, "]}")); };
  std::string good = with("{}"), changed = good;
  changed[45] ^= 1;
  // Shared use is fine within the limits: starting from 1 node, 2 + 2n at each of 10 levels gives
  // 3070, and the root makes 3071.
  EXPECT_FALSE(Movie::read(chain(10, 2)).fEmpty());
  // Each file is paired with a part of the message expected for it, so that a file refused for
  // another reason is noticed. The chain of 25 stays below 32 levels and therefore fails by its
  // node count, that of 40 by its depth.
  const std::pair<std::string, const char*> cases[] = {
      {good.substr(0, good.size() - 30), "cut off"},
      {changed, ""},
      {writeZip({}), "movie.json is missing"},
      {writeZip({{"movie.json", std::string(65 << 20, ' ')}}), "too large"},
      {with(R"({"clip": "a"})"), "contains itself"},
      {with(R"({"clip": "b"})"), "missing"},
      {with(R"({"shape": "broken"})"), "out of range"},
      {with(R"({"at": [1]})"), "out of range"},
      {with(R"({"picture": "wide.png"})"), "too large"},
      {with(R"({"picture": "item.xml"})"), "no PNG"},
      {chain(40, 1), "too deep"},
      {chain(25, 2), "too large"},
  };
  for (const auto& [bytes, stWhy] : cases) {
    try {
      Movie::read(bytes);
      // Doesn't end the test, so the remaining cases still run.
      ADD_FAILURE() << "read: " << stWhy;
    } catch (const Error& error) {
      EXPECT_NE(std::string(error.what()).find(stWhy), std::string::npos) << error.what() << ", not " << stWhy;
    }
  }
}

TEST(Movie, fitsAnIconWholeAndInTheMiddle) {
  Movie wide = Movie::read(movieFile(R"("a": {"children": [{"shape": "red", "matrix": [2, 0, 0, 1, 70, -9]}]})"));
  // The art is 20 x 10 units, so the width decides: scale 5 fills 100 pixels across and leaves 25
  // free above and below.
  EXPECT_EQ(wide.drawFitted(100, 100).visibleBounds(), (Rect{0, 25, 100, 50}));
  EXPECT_EQ(Movie::read(movieFile(R"("a": {})")).drawFitted(4, 4), Picture(4, 4));
}

TEST(Node, coloursActOnThePaintAndJoinDownTheTree) {
  Ref<Clip> root = loadMovie(movieFile(R"("a": {"children": [{"clip": "b"}]},
      "b": {"children": [{"picture": "half.png"}, {"shape": "red", "at": [0, 1]}]})"),
                             "test");
  // Multiplies everything by 0, then adds 255 to blue and 128 to alpha. Applied twice it gives the
  // same result, because the outer factors of 0 drop the inner offsets.
  ColorTransform blue{0, 0, 0, 0, 0, 0, 255, 128};
  Group* region = root->childAt(0)->asGroup();
  region->setColors(blue);
  region->childAt(1)->setColors(blue);
  Picture picture = drawNode(*root, root->bounds());
  // Half coverage times an alpha of 128 / 255 leaves about a quarter, 0x40. The uncovered pixel
  // beside it stays empty in spite of the added alpha.
  EXPECT_EQ(picture.pixel(0, 0), 0x400000FFu);
  EXPECT_EQ(picture.pixel(1, 0), 0u);
  EXPECT_EQ(picture.pixel(5, 5), 0x800000FFu);
}

TEST(Node, hasOneParentAndCountsWhileItIsHidden) {
  Ref<Group> group = make<Group>(), other = make<Group>();
  Ref<Shape> red = square(0xFF0000, {0, 0, 10, 10}), flat = square(0, {0, 0, 10, 10}),
             hidden = square(0, {0, 0, 30, 10});
  flat->setScale(0, 1);
  hidden->setVisible(false);
  // Red is added twice, which moves it to the top rather than listing it again: index 2 of three
  // children.
  for (Node* child : {red.get(), flat.get(), hidden.get(), red.get()}) group->addChild(child);
  EXPECT_EQ(group->indexOf(red), 2);
  Picture picture = drawNode(*group, group->bounds());
  // The hidden node still widens the bounds to 30, but only red leaves pixels; the flat one has no
  // height.
  EXPECT_EQ(picture.width(), 30);
  EXPECT_EQ(picture.visibleBounds(), red->bounds());

  other->addChild(red);
  EXPECT_EQ(group->cchild(), 2);
  other->addChild(group);
  // `other` already contains `group`, so this would close a circle.
  EXPECT_THROW(group->addChild(other), Error);
}

}  // namespace movieTest_cpp
