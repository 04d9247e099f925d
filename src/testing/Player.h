#pragma once

#include "display/SpriteX.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace testing {

// A view on a stage, and a player who uses what it shows: with the mouse, fingers and keys, which take the same way as
// real ones. Places count from an object's top left corner, in stage units, of which two make a pixel.
//
//   testing::Player player;
//   base::Ref<Button> button = player.show(player.view->mkButton(style), 100, 50);
//   player.press(button);
//   player.release();
class Player : public Textures {
 public:
  Player() { display::SpriteGlazeRoot::instance()->addChild(view); }
  ~Player() { owner->dispose(); }

  template <class T>
  base::Ref<T> show(const base::Ref<T>& dob, double x = 0, double y = 0) {
    dob->setPosition(x, y);
    view->addChild(dob);
    return dob;
  }

  void hover(const glaze::DisplayObject* dob, double x, double y) {
    base::Point at = inWindow(dob, x, y);
    input.hover(at.x, at.y);
    play();
  }
  void hover(const glaze::DisplayObject* dob) { hover(dob, dob->width() / 2, dob->height() / 2); }
  void press(const glaze::DisplayObject* dob, double x, double y) {
    hover(dob, x, y);
    base::Point at = inWindow(dob, x, y);
    input.press(at.x, at.y);
    play();
  }
  void press(const glaze::DisplayObject* dob) { press(dob, dob->width() / 2, dob->height() / 2); }
  // While it is pressed this drags.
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

  // One frame, with what the player has done.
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
    base::Point origin = dob->parent() ? dob->parent()->localToStage({dob->x(), dob->y()}) : base::Point();
    return engine->stageToWindow({origin.x + x, origin.y + y});
  }
};

}  // namespace testing
