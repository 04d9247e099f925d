#pragma once

#include <gtest/gtest.h>

#include "display/SpriteX.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace testing {

// A view on a stage, and a simulated player who uses the mouse, fingers and keys. This input is processed like real
// input. Coordinates are relative to an object's top left corner, in its parent's units. A press outside the window
// fails the test, and so does a click on an object that something else covers.
//
//   testing::Player player;
//   base::Ref<Button> button = player.show(player.view->mkButton(style), 100, 50);
//   player.press(button);
//   player.release();
class Player : public Textures {
 public:
  Player() { display::SpriteGlazeRoot::instance()->addChild(view); }
  // Draws everything once more, so that errors which only occur while drawing fail the test, too.
  ~Player() {
    engine->rehearse();
    owner->dispose();
  }

  template <class T>
  base::Ref<T> show(const base::Ref<T>& dob, double x = 0, double y = 0) {
    dob->setPosition(x, y);
    view->addChild(dob);
    return dob;
  }

  // Moves the pointer. Between `press` and `release` this drags.
  void hover(const glaze::DisplayObject* dob, double x, double y) { hover(inWindow(dob, x, y)); }
  void hover(const glaze::DisplayObject* dob) { hover(engine->stageToWindow(middleOf(dob))); }
  void press(const glaze::DisplayObject* dob, double x, double y) { press(inWindow(dob, x, y)); }
  void press(const glaze::DisplayObject* dob) {
    glaze::DisplayObject* hit = engine->stage().hitTest(middleOf(dob), true);
    // A button takes the touches of its caption, so a hit on the button counts as one on the caption.
    bool fGroupAround = hit->asContainer() && hit->asContainer()->fTouchGroup() && hit->asContainer()->contains(dob);
    while (hit && hit != dob) hit = hit->parent();
    if (!hit && !fGroupAround) ADD_FAILURE() << "something else is hit in the middle of what was to be pressed";
    press(engine->stageToWindow(middleOf(dob)));
  }
  void release() {
    input.release();
    play();
  }
  void click(const glaze::DisplayObject* dob) {
    press(dob);
    release();
  }
  void click(const glaze::DisplayObject* dob, double x, double y) {
    press(dob, x, y);
    release();
  }
  void fingerDown(const glaze::DisplayObject* dob, double x, double y, int finger = 0) {
    base::Point at = inWindow(dob, x, y);
    input.fingerDown(finger, at.x, at.y);
    play();
  }
  void fingerMove(const glaze::DisplayObject* dob, double x, double y, int finger = 0) {
    base::Point at = inWindow(dob, x, y);
    input.fingerMove(finger, at.x, at.y);
    play();
  }
  void fingerUp(int finger = 0) {
    input.fingerUp(finger);
    play();
  }
  void type(std::string_view st) {
    input.type(st);
    play();
  }
  void key(int code, int codeHeld = 0, int codeHeldToo = 0) {
    if (codeHeld) input.keyDown(codeHeld);
    if (codeHeldToo) input.keyDown(codeHeldToo);
    input.key(code);
    if (codeHeldToo) input.keyUp(codeHeldToo);
    if (codeHeld) input.keyUp(codeHeld);
    play();
  }

  // Runs a frame, which processes the input.
  void play(double milliseconds = 10) {
    window->poll();
    frames.next(milliseconds);
    engine->advance();
  }

  base::Ref<Owner> owner = base::make<Owner>();
  base::Ref<display::Txman> txman = base::make<display::Txman>(owner);
  base::Ref<display::SpriteX> view = base::make<display::SpriteX>(owner, txman);
  platform::ScriptedInput input{window};

 private:
  base::Point inWindow(const glaze::DisplayObject* dob, double x, double y) const {
    base::Point at{dob->x() + x, dob->y() + y};
    return engine->stageToWindow(dob->parent() ? dob->parent()->localToStage(at) : at);
  }
  static base::Point middleOf(const glaze::DisplayObject* dob) {
    return dob->boundsThrough(dob->worldMatrix()).center();
  }
  void hover(base::Point at) {
    input.hover(at.x, at.y);
    play();
  }
  void press(base::Point at) {
    if (!base::Rect{0, 0, double(window->width()), double(window->height())}.contains(at)) {
      ADD_FAILURE() << "no player can press at " << at.x << ", " << at.y << ": that is outside the window";
      return;
    }
    hover(at);
    // Waits until the press isn't taken for the second one of a double click.
    while (!engine->stage().touches().fHears(engine->windowToStage(at))) play();
    input.press(at.x, at.y);
    play();
  }
};

}  // namespace testing
