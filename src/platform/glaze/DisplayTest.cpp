/*
 * Checks the display tree on a stage of 1000 by 500 units: notices, frames, bounds, touches,
 * disposal, named events and turning cards. Most listeners append short marks to `log`, and
 * `took()` returns and empties it, so an expectation covers just what happened since the previous
 * one, in order. Many tests move, remove or dispose objects from inside a listener, since the tree
 * must stand that while it is still telling others.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Container3D.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"
#include "testing/Calls.h"

namespace glaze {

class DisplayTest : public testing::Test {
 protected:
  using Notice = DisplayObject::Notice;

  // The returned reference keeps the quad alive when a test takes it out of its parent.
  Ref<Quad> quad(Container* parent, double x, double y, double width, double height) {
    Ref<Quad> made = make<Quad>(width, height);
    made->setPosition(x, y);
    parent->addChild(made);
    return made;
  }
  std::string took() { return std::exchange(log, ""); }

  Ref<Stage> stage = make<Stage>(1000, 500);
  std::string log;
};

TEST_F(DisplayTest, tellsTheStageOnceForEveryRealChange) {
  Ref<Container> left = make<Container>(), right = make<Container>(), branch = make<Container>();
  Ref<Quad> leaf = quad(branch, 0, 0, 1, 1);
  // The stage must be reachable during both notices, also while the object is leaving; a question
  // mark in the log would show that it wasn't.
  testing::Calls added([&] { log += leaf->stage() ? "+" : "?"; });
  testing::Calls removed([&] { log += leaf->stage() ? "-" : "?"; });
  testing::Calls parent([&] { log += "p"; });
  leaf->onNotice(Notice::AddedToStage, added);
  leaf->onNotice(Notice::RemovedFromStage, removed);
  branch->onNotice(Notice::AddedToParent, parent);
  // `left` isn't on the stage yet, so only the new parent is reported.
  left->addChild(branch);
  EXPECT_EQ(took(), "p");
  stage->addChild(left);
  // Nobody listens in `right`, so the single plus below comes from adding `left`.
  stage->addChild(right);
  EXPECT_EQ(took(), "+");
  stage->addChild(left);  // moves to the top; the shell does this at every layout
  left->addChild(branch);
  EXPECT_EQ(took(), "p");
  // Both parents are on the stage, but a change between them is a real departure and arrival, with
  // the new parent reported in between.
  right->addChild(branch);
  EXPECT_EQ(took(), "-p+");
  // `right` contains `branch`, so this would close a circle.
  EXPECT_THROW(branch->addChild(right), Error);
  right->removeFromParent();
  EXPECT_EQ(took(), "-");
  EXPECT_EQ(leaf->stage(), nullptr);
}

// If several listeners move an object, the last one wins, and everybody is told once.
TEST_F(DisplayTest, listenersMayMoveWhatIsJustMoving) {
  Ref<Container> left = make<Container>(), right = make<Container>(), other = make<Container>();
  for (Container* container : {left.get(), right.get(), other.get()}) stage->addChild(container);
  Ref<Quad> leaf = quad(left, 0, 0, 1, 1);
  testing::Calls added([&] { log += "+"; });
  testing::Calls removed([&] {
    log += "-";
    // The notice comes before the object has left, so its parent is still `left`. The condition
    // also keeps the listener from moving it again in the second half of the test.
    if (leaf->parent() == left) other->addChild(leaf);
  });
  testing::Calls toOther([&] {
    if (leaf->parent() != other) other->addChild(leaf);
  });
  leaf->onNotice(Notice::RemovedFromStage, removed);
  leaf->onNotice(Notice::AddedToStage, added);
  // The listener diverts the leaf to `other` during the removal, and the outer call must then give
  // up its own plan, so `right` stays empty.
  right->addChild(leaf);
  EXPECT_EQ(took(), "-+");
  EXPECT_EQ(leaf->parent(), other);
  EXPECT_EQ(right->cchild(), 0);

  leaf->onNotice(Notice::AddedToParent, toOther);
  // This time the move is diverted after the leaf has reached `right`. It was told that it left
  // but not yet that it is back, so the second move adds no further minus, and one plus follows at
  // the end.
  right->addChild(leaf);
  EXPECT_EQ(took(), "-+");
  EXPECT_EQ(leaf->parent(), other);
}

TEST_F(DisplayTest, framesReachOnlyWhatIsShown) {
  Ref<Quad> a = quad(stage, 0, 0, 1, 1), b = make<Quad>(1, 1);
  // 0.25 is exact in binary, so it can be compared with ==.
  testing::Calls frameA([&](double dsecond) { log += dsecond == 0.25 ? "a" : "?"; });
  testing::Calls frameB([&] { log += "b"; });
  a->onEnterFrame(frameA);
  // Registered before `b` is on the stage; it must begin to count when `b` is added.
  b->onEnterFrame(frameB);
  stage->advance(0.25);
  stage->addChild(b);
  stage->advance(0.25);
  a->removeFromParent();
  stage->advance(0.25);
  stage->addChild(a);
  stage->advance(0.25);
  // The four frames give "a", "ab", "b" and "ba". When `a` returns, its listener still works, but
  // it now comes after `b`.
  EXPECT_EQ(took(), "aabbba");
}

TEST_F(DisplayTest, boundsCountWhatIsHiddenAndStopAtTheClip) {
  Ref<Container> box = make<Container>();
  stage->addChild(box);
  EXPECT_EQ(box->getBounds(), (Rect{0, 0, 0, 0}));
  Ref<Quad> a = quad(box, 10, 20, 30, 40), hidden = quad(box, 100, 0, 10, 10);
  hidden->setVisible(false);
  box->setPosition(5, 5);
  // The quads cover 10 to 40 and 100 to 110 across, 20 to 60 and 0 to 10 down. Together that is
  // 10, 0, 100, 60, moved by 5 each way.
  EXPECT_EQ(box->getBounds(), (Rect{15, 5, 100, 60}));
  // The width at scale 1 is 100, so 50 gives 0.5 and -200 below gives -2.
  box->setWidth(50);
  EXPECT_EQ(box->scaleX(), 0.5);
  box->setWidth(-200);
  EXPECT_EQ(box->scaleX(), -2);
  // The quad's corner at 10, 20 goes to 5 - 2 * 10 = -15 and 5 + 20 = 25.
  EXPECT_EQ(a->localToStage({0, 0}), (Point{-15, 25}));
  EXPECT_EQ(a->stageToLocal({-15, 25}), (Point{0, 0}));
  box->setScale(1);
  box->setClipRect(Rect{0, 0, 20, 1000});
  // The clip cuts the united bounds, not each child. The top stays 0 because of the hidden quad,
  // though that lies outside the clip.
  EXPECT_EQ(box->getBounds(box), (Rect{10, 0, 10, 60}));
  box->setClipRect(Rect{300, 300, 20, 20});  // everything is clipped off, but the bounds lie at the clip's edge
  EXPECT_EQ(box->getBounds(box), (Rect{300, 300, 0, 0}));
  // An object that is about to unfold is laid out while its scale is 0.
  Ref<Container> inner = make<Container>();
  box->addChild(inner);
  inner->setX(7);
  Ref<Quad> deep = quad(inner, 1, 2, 3, 4);
  // With scale 0 the stage's matrix has no inverse, so bounds between objects below it must not go
  // through it.
  stage->setScale(0);
  EXPECT_EQ(deep->getBounds(box), (Rect{8, 2, 3, 4}));
  // In the box the quad lies at 7 + 1 = 8 and 2; seen from `a` at 10, 20 that is -2 and -18.
  EXPECT_EQ(deep->getBounds(a), (Rect{-2, -18, 3, 4}));
  stage->setScale(1);

  a->setScaleX(3);
  // Neither a refused value nor an equal one may raise the version, or cached pictures would be
  // redrawn for nothing. 90 / 30 gives exactly the present scale of 3.
  uint32_t version = box->version();
  a->setWidth(NAN);
  a->setWidth(a->width());
  EXPECT_EQ(a->scaleX(), 3);
  EXPECT_EQ(box->version(), version);
  a->setScaleX(1);

  a->alignPivot();
  a->setRotation(1.5707963267948966);
  // The pivot is now the middle of the 30 by 40 quad and lies at x 10. After a quarter turn the
  // quad is 40 wide, so it starts 20 to the left of that.
  EXPECT_NEAR(a->getBounds().x, 10 - 20, 1e-9);
  EXPECT_NEAR(a->width(), 40, 1e-9);
  a->setX(NAN);
  EXPECT_EQ(a->x(), 10);
}

TEST_F(DisplayTest, touchesTakeWhatIsTransparentButNotWhatIsHiddenOrUntouchable) {
  Ref<Container> group = make<Container>();
  stage->addChild(group);
  Ref<Quad> area = quad(group, 0, 0, 100, 100);
  area->setAlpha(0);
  Ref<Quad> above = quad(group, 0, 0, 100, 100);
  auto at = [&](double x, double y) { return stage->hitTest({x, y}, true); };
  EXPECT_EQ(at(50, 50), above);
  above->setTouchable(false);
  EXPECT_EQ(at(50, 50), area);
  // Without the flag for touches, the untouchable quad is found again.
  EXPECT_EQ(stage->hitTest({50, 50}), above);
  group->setTouchGroup(true);
  // A touch group answers for its children.
  EXPECT_EQ(at(50, 50), group);
  // The right edge no longer belongs to the quad; where nothing else is hit, the stage itself is.
  EXPECT_EQ(at(100, 50), stage);
  group->setClipRect(Rect{0, 0, 10, 10});
  EXPECT_EQ(at(50, 50), stage);
  group->setClipRect({});
  // An object squeezed to nothing can't be hit, in contrast to a transparent one. `above` is still
  // untouchable, so the stage remains.
  area->setScaleX(0);
  EXPECT_EQ(at(50, 50), stage);
}

TEST_F(DisplayTest, touchesStayWithTheirTargetAndItsAncestors) {
  Ref<Container> list = make<Container>(), row = make<Container>();
  Ref<Quad> button = quad(row, 0, 0, 100, 50);
  list->addChild(row);
  stage->addChild(list);
  // Makes a listener that logs the phase of the touch on the given object, or "none" if there is
  // no touch on it any more. An exclamation mark shows that the touch was ended at a place far
  // outside, so that it can't pass for a click.
  auto phases = [&](const char* name, DisplayObject* object) {
    return [this, name, object](TouchEvent& event) {
      const Touch* touch = event.getTouch(object);
      // Indexed by the value of the phase, so the order must be that of `TouchPhase`.
      static const char* kNames[] = {"hover", "began", "moved", "stationary", "ended"};
      log += text(name, ":", touch ? kNames[int(touch->phase)] : "none", touch && touch->at.x < -1e5 ? "! " : " ");
    };
  };
  testing::Calls hearsButton(phases("button", button)), hearsList(phases("list", list));
  button->onTouch(hearsButton);
  list->onTouch(hearsList);

  TouchProcessor& touches = stage->touches();
  touches.pointer(0, TouchPhase::Hover, {10, 10});
  touches.pointer(0, TouchPhase::Hover, {10, 400});
  EXPECT_EQ(took(), "button:hover list:hover button:none list:none ");

  touches.pointer(0, TouchPhase::Began, {10, 10});
  // The place is far below the button, but a touch stays with the target on which it began.
  touches.pointer(0, TouchPhase::Moved, {10, 400});
  EXPECT_EQ(took(), "button:began list:began button:moved list:moved ");
  row->removeFromParent();  // as if the list had scrolled it out of view during the drag
  touches.pointer(0, TouchPhase::Moved, {10, 450});
  EXPECT_EQ(took(), "button:ended! list:moved ");
  touches.pointer(0, TouchPhase::Ended, {10, 450});
  EXPECT_EQ(took(), "list:ended ");
  touches.pointer(0, TouchPhase::Hover, {500, 450});
  EXPECT_EQ(took(), "list:none ") << "the mouse still hovered there";

  list->addChild(row);
  touches.pointer(1, TouchPhase::Began, {10, 10});
  // Begins on the bare stage, so neither listener hears of it, and only the first touch shows up
  // when both are interrupted.
  touches.pointer(2, TouchPhase::Began, {10, 400});
  took();
  touches.interrupt();
  EXPECT_EQ(took(), "button:ended! list:ended! ");
  // The interrupted touch is forgotten, and moving its pointer doesn't revive it.
  touches.pointer(1, TouchPhase::Moved, {10, 10});
  EXPECT_EQ(took(), "");

  // If the end of a touch was lost, the touch clicks nothing.
  touches.pointer(1, TouchPhase::Began, {10, 10});
  touches.pointer(1, TouchPhase::Began, {10, 10});
  EXPECT_EQ(took(), "button:began list:began button:ended! list:ended! button:began list:began ");
  touches.pointer(1, TouchPhase::Ended, {10, 10});
  took();

  // A listener may end the touch. Then nobody is told that it has begun.
  touches.pointer(0, TouchPhase::Hover, {10, 400});
  testing::Calls disable([&] { touches.setEnabled(false); });
  Ref<Quad> switches = quad(stage, 0, 300, 200, 200);
  // The mouse has to rest on the new quad before the listener is added. The press elsewhere then
  // tells the quad that the mouse has left, and this switches touches off in the middle of the
  // press.
  touches.pointer(0, TouchPhase::Hover, {10, 400});
  switches->onTouch(disable);
  touches.pointer(0, TouchPhase::Began, {10, 10});
  EXPECT_EQ(took(), "button:ended! list:ended! ");

  // A listener may even dispose the stage.
  switches->offTouch(disable);
  touches.setEnabled(true);
  // Prepared as above, so that the listener runs while the processor is still handling the press.
  // `touches` must not be used after that, as it belongs to the stage.
  touches.pointer(0, TouchPhase::Hover, {10, 400});
  testing::Calls leave([&] { stage = nullptr; });
  switches->onTouch(leave);
  touches.pointer(0, TouchPhase::Began, {10, 10});
  EXPECT_EQ(stage, nullptr);
}

TEST_F(DisplayTest, theSecondOfADoubleClickIsOnlyHeardByWhatAnsweredTheFirst) {
  platform::ManualClock clock;
  Ref<Quad> below = quad(stage, 0, 0, 200, 200), above = quad(stage, 0, 0, 200, 200);
  TouchProcessor& touches = stage->touches();
  auto says = [&](const char* name) {
    return [this, name](TouchEvent& event) {
      // Asks for the start of a touch only, so a click leaves one mark at most.
      if (event.getTouch(event.currentTarget(), TouchPhase::Began)) log += name;
    };
  };
  testing::Calls hearsBelow(says("below ")), hearsAbove(says("above "));
  below->onTouch(hearsBelow);
  above->onTouch(hearsAbove);
  // Each click comes 150 after the previous one on the manual clock, and returns the names of
  // those who heard it.
  auto click = [&](Point at = {50, 50}) {
    clock.advance(150);
    touches.pointer(0, TouchPhase::Began, at);
    touches.pointer(0, TouchPhase::Ended, at);
    return took();
  };

  EXPECT_EQ(click(), "above ");
  above->setVisible(false);
  EXPECT_EQ(click(), "below ") << "nothing had answered";
  // Tells the processor that the last click had an effect, which the click before this line
  // lacked.
  touches.answeredBy(below);
  EXPECT_EQ(click(), "below ");
  touches.answeredBy(below);
  above->setVisible(true);
  EXPECT_EQ(click(), "") << "it is meant for what lies below";
  // Too far from the answered click to belong to it.
  EXPECT_EQ(click({150, 50}), "above ");
  // The clicks come 150, 300 and 450 after this answer; the first two are still swallowed, the
  // third is not.
  touches.answeredBy(nullptr);
  EXPECT_EQ(click({150, 50}), "");
  EXPECT_EQ(click({150, 50}), "");
  EXPECT_EQ(click({150, 50}), "above ") << "a moment later";

  // Long enough for the answer and the clicks above to have no more effect.
  clock.advance(400);
  touches.hasClosed();
  click();
  above->setVisible(false);
  EXPECT_EQ(click(), "") << "it was meant for what has closed";
  // Holds back clicks on `below` alone: the click on `above` right afterwards is heard.
  touches.surprise(below);
  EXPECT_EQ(click(), "");
  above->setVisible(true);
  EXPECT_EQ(click(), "above ");
}

TEST_F(DisplayTest, whatIsDisposedIsSkippedAtOnceAndLeavesAfterTheFrame) {
  Ref<Container> box = make<Container>();
  stage->addChild(box);
  Ref<Quad> button = quad(box, 0, 0, 100, 100);
  // Disposes the box and gives up the test's references while the button's own listener is
  // running.
  testing::Calls destroy([&] {
    box->dispose();
    box = nullptr;
    button = nullptr;
  });
  button->onTouch(destroy);
  stage->touches().pointer(0, TouchPhase::Began, {10, 10});
  // The box is still in the list of children, but hit tests and bounds already ignore it. The
  // frame below removes it, even though no time passes.
  EXPECT_EQ(stage->cchild(), 1);
  EXPECT_EQ(stage->hitTest({10, 10}, true), stage);
  EXPECT_EQ(stage->getBounds(), (Rect{0, 0, 0, 0}));
  stage->advance(0);
  EXPECT_EQ(stage->cchild(), 0);

  // A child may remove others while it ends, which must still be disposed; one that outlives its parent can be moved.
  struct Takes : Container {
    void onDispose() override {
      // Takes an earlier sibling out while the box is going through its children, which shifts
      // those that follow. `last` must not be skipped because of that.
      if (other) other->removeFromParent();
      Container::onDispose();
    }
    Ref<DisplayObject> other;
  };
  box = make<Container>();
  Ref<Quad> first = quad(box, 0, 0, 1, 1);
  Ref<Takes> takes = make<Takes>();
  takes->other = first;
  box->addChild(takes);
  Ref<Quad> last = quad(box, 0, 0, 1, 1);
  box->dispose();
  EXPECT_TRUE(last->fDisposed());
  box = nullptr;
  // `last` outlives the box, so its link to the parent must have been cleared. The next two calls
  // would otherwise follow it to a destroyed object.
  EXPECT_EQ(last->parent(), nullptr);
  last->setX(5);
  last->localToStage({0, 0});
  testing::Calls late([&] { log += "late"; });
  // Ignored, because a disposed object accepts no listeners.
  last->onEvent("said", late);
  last->dispatchEvent("said");
  EXPECT_EQ(took(), "");
}

// An object can have a listener for everything that appears below it, also if it is on the stage already.
TEST_F(DisplayTest, ancestorsCanWatchWhatComesAndGoes) {
  Ref<Container> root = make<Container>(), branch = make<Container>();
  stage->addChild(root);
  Ref<Quad> leaf = quad(branch, 0, 0, 1, 1);
  leaf->setName("leaf");
  branch->setName("branch");
  auto says = [this](const char* sign) {
    return [=, this](DisplayObject* dob) { log += text(sign, dob->name(), " "); };
  };
  testing::Calls came(says("+")), left(says("-"));
  root->onNotice(Notice::DescendantAdded, came);
  root->onNotice(Notice::DescendantRemoved, left);
  root->addChild(branch);
  root->addChild(branch);
  // The outer object is reported before the one inside it, and adding the branch again reports
  // nothing. Neither object has listeners of its own.
  EXPECT_EQ(took(), "+branch +leaf ");
  leaf->removeFromParent();
  // Outside `root`, so its arrival is none of the root's business.
  stage->addChild(leaf);
  branch->removeFromParent();
  EXPECT_EQ(took(), "-leaf -branch ");
  root->offNotice(Notice::DescendantAdded, came);
  root->addChild(branch);
  // The listener for departures is still registered here; disposing the root must drop it before
  // the branch goes.
  root->dispose();
  EXPECT_EQ(took(), "");
}

TEST_F(DisplayTest, eventsGoUpAsTheTreeWas) {
  Ref<Container> box = make<Container>();
  stage->addChild(box);
  Ref<Quad> leaf = quad(box, 0, 0, 1, 1);
  testing::Calls leaves([&](NamedEvent& event) {
    log += text("leaf ", event.name, " ");
    // The box is no longer an ancestor when its turn comes, but it still hears the event, since
    // the way up was fixed at the start.
    leaf->removeFromParent();
  });
  testing::Calls hears([&](NamedEvent& event) { log += event.target == leaf ? "box " : "?"; });
  leaf->onEvent("done", leaves);
  box->onEvent("done", hears);
  leaf->dispatchEvent("done", nullptr, true);
  // Doesn't bubble, and the leaf has no parent by now; removing it once more has no effect.
  leaf->dispatchEvent("done");
  EXPECT_EQ(took(), "leaf done box leaf done ");
}

TEST_F(DisplayTest, movesByName) {
  Ref<Quad> a = quad(stage, 1, 2, 10, 10);
  NumberField x = a->number("x"), width = a->number("width");
  x.set(5);
  // The quad is 10 wide at scale 1, so a width of 20 makes the scale 2.
  width.set(20);
  EXPECT_EQ(a->x(), 5);
  EXPECT_EQ(a->scaleX(), 2);
  EXPECT_EQ(width.get(), 20);
  EXPECT_FALSE(a->number("nothing"));
}

TEST_F(DisplayTest, cardsTurnAboutTheirMiddle) {
  Ref<Container3D> card = make<Container3D>();
  // Together the quads form a card of 100 by 200, with a small corner at the top left to tell its
  // sides apart.
  Ref<Quad> corner = quad(card, 0, 0, 10, 10), rest = quad(card, 10, 0, 90, 200);
  stage->addChild(card);
  card->alignPivot();
  card->setPosition(50, 100);
  constexpr double kPi = 3.141592653589793;
  card->number("rotationY").set(-kPi / 3);
  // A turn by 60 degrees leaves 100 * 0.5 = 50 of the width, centred on x 50, so from 25 to 75.
  EXPECT_NEAR(card->getBounds().width, 50, 1e-9);
  EXPECT_NEAR(card->getBounds().x, 25, 1e-9);
  card->setRotationY(-kPi / 2);
  // Seen from its edge the card has no area, so the touch goes to the stage.
  EXPECT_EQ(stage->hitTest({50, 5}, true), stage);
  card->setRotationY(-kPi);
  // Turned by half, the card is mirrored: the corner from 0 to 10 now lies from 90 to 100.
  EXPECT_EQ(stage->hitTest({95, 5}, true), corner);
}

}  // namespace glaze
