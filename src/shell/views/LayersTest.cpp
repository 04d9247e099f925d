/*
 * Drives the layers of `Kmodal` and the calls of `Layers` on a root of 1000 by 600, lets simulated
 * time pass, and compares the root's visible children with a string. The fixture resets `Kmodal`,
 * which outlives a single test, before and after each one. An overlay's width tells which one is
 * drawn: #600 covers the room, #1000 the whole root.
 */
#include "shell/views/Layers.h"

#include <gtest/gtest.h>

#include "core/helpers/HelperEnterFrame.h"
#include "display/modal/Kmodal.h"
#include "platform/glaze/Shapes.h"
#include "services/error_dialogs/HelperSystemDialog.h"
#include "shell/views/QuadOverlay.h"
#include "testing/Frames.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace shell {
namespace layersTest_cpp {

struct Layering : testing::Test {
  Layering() {
    HelperEnterFrame::init();
    Kmodal::reset();
    // Away from the left edge, so that centring over the room gives another x than centring on the
    // root.
    room->setPosition(100, 0);
    layers = make<Layers>(owner, root, room, shell);
  }
  ~Layering() override { Kmodal::reset(); }

  static Ref<DisplayObject> named(const char* name, double width = 100, double height = 50) {
    auto quad = make<glaze::Quad>(width, height);
    quad->setName(name);
    return quad;
  }

  // What is drawn, from the bottom to the top. An overlay is written as "#" and its width.
  std::string drawn() const {
    std::string st;
    for (int i = 0; i < root->cchild(); ++i) {
      DisplayObject* dob = root->childAt(i);
      if (dob->fVisible())
        st += text(st.empty() ? "" : " ", dynamic_cast<QuadOverlay*>(dob) ? text("#", dob->width()) : dob->name());
    }
    return st;
  }

  struct Root : Container {
    double width() const override { return 1000; }
    double height() const override { return 600; }
  };
  testing::Log log;
  testing::Frames frames;
  Ref<Root> root = make<Root>();
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<DisplayObject> room = named("room", 600, 600), shell = named("shell", 1000, 600);
  Ref<DisplayObject> a = named("a"), b = named("b"), c = named("c"), full = named("full");
  Ref<Layers> layers;
};

TEST_F(Layering, coversWhatLiesUnderTheTopmostKindOfDialog) {
  Kmodal::Room->add(a);
  EXPECT_EQ(drawn(), "room #600 a shell");
  // Centred over the room: x is 100 + (600 - 100) / 2, y is (600 - 50) / 2.
  EXPECT_EQ(a->getBounds(), (Rect{350, 275, 100, 50}));
  Kmodal::Shell->add(b);
  Kmodal::Shell->add(c);
  // The overlay lies directly under the newest dialog, so `b` is darkened along with the rest.
  EXPECT_EQ(drawn(), "room a shell b #1000 c");
  EXPECT_EQ(c->x(), 450);
  Kmodal::RoomFullscreen->add(b);
  Kmodal::RoomFullscreen->add(c);
  EXPECT_EQ(drawn(), "c shell");
  EXPECT_FALSE(Kmodal::Shell->fHasContent());
  Kmodal::RoomFullscreen->remove(c, true);
  // `b` has moved to the other layer by now, so removing it from this one must leave it on the
  // screen.
  Kmodal::Shell->remove(b, false);
  EXPECT_EQ(drawn(), "b shell");
}

TEST_F(Layering, leavesAnErrorAboveDialogsThatOpenLater) {
  struct Error : Container, IDialogSystem {
    void close() override {}
  };
  auto error = make<Error>();
  error->setName("error");
  Kmodal::Shell->add(error);
  Kmodal::Shell->add(a);
  EXPECT_EQ(drawn(), "room shell a #1000 error");
  auto stage = make<Container>();
  stage->addChild(error);
  Kmodal::Shell->add(b);
  // A dialog that has been given another parent stays there when the next one opens.
  EXPECT_EQ(error->parent(), stage);
  EXPECT_EQ(drawn(), "room shell a b #1000");
}

TEST_F(Layering, fadesAllElseAwayUnderAFullscreenViewAndBringsItBackAtOnce) {
  Kmodal::Shell->add(a);
  layers->viewCamera(named("camera").get());
  layers->addFullscreen(full);
  Kmodal::Shell->add(b);
  // Added twice, yet the single removal below has to suffice.
  Kmodal::Shell->add(b);
  EXPECT_EQ(drawn(), "room shell a full #1000 b camera");
  EXPECT_FALSE(room->fTouchable() || shell->fTouchable());
  frames.pass(300);
  layers->addFullscreen(c);
  frames.pass(300);
  EXPECT_EQ(drawn(), "c #1000 b camera");
  layers->removeFullscreen(c);
  Kmodal::Shell->remove(b, false);
  EXPECT_EQ(drawn(), "full camera");

  // The fade-out is broken off after 100. The 300 that follow would reveal one that still ran on
  // and took away what had returned.
  layers->addFullscreen(full);
  frames.pass(100);
  layers->removeFullscreen(full);
  frames.pass(300);
  EXPECT_EQ(drawn(), "room shell #1000 a camera");
  EXPECT_TRUE(room->fTouchable() && shell->alpha() == 1);
}

TEST_F(Layering, stopsDrawingARoomThatIsBlack) {
  Kmodal::RoomFullscreen->add(a);
  layers->setRoomOverlay(true, 1);
  // The fade takes 175 by default, so the area is still drawn at 100 and gone at 200.
  frames.pass(100);
  EXPECT_EQ(drawn(), "a #600 shell");
  frames.pass(100);
  EXPECT_EQ(drawn(), "shell");
  layers->setRoomOverlay(false, 0);
  EXPECT_EQ(drawn(), "a #600 shell");
  frames.pass(200);
  EXPECT_EQ(drawn(), "a shell");
}

}  // namespace layersTest_cpp
}  // namespace shell
