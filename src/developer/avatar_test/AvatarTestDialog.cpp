/*
 * Shows a player's avatar in a dialog where it can be turned, made to walk, captured as pictures
 * and switched between two implementations. The build methods wrap a player in a Mav, and mkView()
 * opens the dialog on it. The dialog holds one avatar view at a time and replaces it on each
 * toggle, so the buttons reach the avatar through m_view. Captured pictures arrive by callback,
 * are laid over the dialog and fade out after a delay.
 */
#include "developer/avatar_test/CaskAvatarTest.h"

#include "avatar/bitmap/SpriteAvatarDynamic.h"
#include "avatar/model/PersonPartView.h"
#include "avatar/views/SpriteAvatarDynamic.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/Dialog.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace developer {

namespace avatarTestDialog_cpp {

// Carries the player from the build methods to the dialog.
struct MavAvatarTest : Mav {
  MavAvatarTest(Autocleaner* owner, Player* player) : Mav(owner), player(player) {}

  const Ref<Player> player;
};

// The avatar with a square that marks its reference point.
struct ViewAvatarTest : SpriteView {
  ViewAvatarTest(Autocleaner* owner, Player* player, bool fBitmap, double width, double height) : SpriteView(owner) {
    constexpr double kScale = 2.5;
    addChild(mkQuad(width, height, fBitmap ? 0xDDDDDD : 0xFFFFFF));
    if (fBitmap) {
      avatar = make<bitmap::SpriteAvatarDynamic>(this, player, kScale);
    } else {
      avatar = make<SpriteAvatarDynamic>(this, player, kScale);
    }
    avatar->krefpt(KrefptAvatar::Head);
    avatar->setPosition(width / 2, 40);
    addChild(avatar);
    Ref<glaze::Quad> square = mkQuad(10, 10, fBitmap ? 0xFFFF00 : 0xFF0000);
    // Half the square's size is subtracted from the avatar's position (width / 2, 40), so that the
    // centre of the square falls exactly on it.
    square->setPosition(width / 2 - 5, 35);
    addChild(square);
  }

  // Holds either implementation, so the dialog's buttons work the same for both.
  Ref<Avatarmgr> avatar;
};

class DialogAvatarTest : public Dialog {
 public:
  DialogAvatarTest(Autocleaner* owner, MavAvatarTest* mav)
      : Dialog(owner, KstyleDialog::Standard, nullptr, computeFullscreenContentWidth(KstyleDialog::Standard),
               computeFullscreenContentHeight(KstyleDialog::Standard, true, false), FS(mav->player->name())),
        m_mav(mav),
        m_label(mkLabelString("", KstyleText::B1)) {
    // Creates the first view. The flag starts as false, so the dialog opens with the bitmap
    // avatar. The call also gives the label its text before the rows are laid out around it.
    toggle();
    auto button = [&](const char* st, const Clicked& clicked) {
      return mkButtonText(style()->styleButtonBuy(), FS(st), -1, -1, clicked);
    };
    using Self = DialogAvatarTest;
    auto rowAbove = make<Container>(), rowBelow = make<Container>(), panel = make<Container>();
    Layr::listH(Krefpt::Left, 0, {m_label, 50, button("Toggle", {this, &Self::toggle})}, rowAbove);
    Layr::centerY(rowAbove->height() / 2, m_label);
    // The walk and stand callbacks look up m_view when clicked. An avatar captured here would be
    // the wrong one after a toggle.
    Layr::listH(Krefpt::Left, 0,
                {button("Left", {this, &Self::turn, -1}), button("Right", {this, &Self::turn, 1}), 50,
                 button("Walk", {this, [](Self* self) { self->m_view->avatar->startWalkAnimation(); }}),
                 button("Stand", {this, [](Self* self) { self->m_view->avatar->stopWalkAnimation(); }}), 50,
                 button("Capture", {this, &Self::capture})},
                rowBelow);
    // The upper row is centred over the lower one, whose width is therefore needed first.
    Layr::centerX(rowBelow->width() / 2, rowAbove, panel);
    rowBelow->setY(rowAbove->height() + 20);
    panel->addChild(rowBelow);
    panel->setScale(0.6);
    // The position depends on the panel's width, so the panel must be filled and scaled before.
    // This leaves 100 units to its right.
    panel->setPosition(width() - 100 - panel->width(), 50);
    addChild(panel);
  }

 private:
  void toggle() {
    m_fBitmapAvatars = !m_fBitmapAvatars;
    m_label->setSt(m_fBitmapAvatars ? "Caskless Avatars" : "GPU Avatars");
    // There is no view yet on the call from the constructor. Later the old one is disposed of, and
    // its direction and walking state aren't carried over to the new avatar.
    if (m_view) m_view->dispose();
    m_view = make<ViewAvatarTest>(this, m_mav->player, m_fBitmapAvatars, widthContent(), heightContent());
    setSpriteContent(m_view);
  }

  // Left and right are the avatar's own; it faces the viewer.
  void turn(int ceighth) { m_view->avatar->turn(ceighth); }

  void capture() { m_view->avatar->captureBitmap(this, 0, {this, &DialogAvatarTest::showPictures}); }

  void showPictures(const AvatarPictures& pictures) {
    // A new capture replaces the pictures of the previous one, even if they haven't faded yet.
    removeChild(m_pictures, true);
    addChild(m_pictures = make<Container>());
    for (const platform::Picture* picture : {&pictures.body, &pictures.head}) {
      if (picture->fEmpty()) continue;
      auto image = make<glaze::Image>(glaze::GpuTexture::fromPicture(*picture).get());
      // The body starts 200 from the left and the head ends 200 from the right: in a dialog 1000
      // wide, a head of 100 is placed at 700.
      image->setPosition(picture == &pictures.body ? 200 : width() - image->width() - 200, 400);
      m_pictures->addChild(image);
    }
    // The container is passed along because m_pictures may refer to a newer capture by the time
    // the delay ends.
    after(this, 10'000, {this, &DialogAvatarTest::fade, m_pictures});
  }

  void fade(Container* pictures) {
    // A later capture may have removed and disposed of these pictures during the delay.
    if (pictures->fDisposed()) return;
    mkTweener(pictures, 1000)
        ->tweenTo("alpha", 0)
        ->setComplete({pictures, [](Container* pictures) { pictures->removeFromParent(true); }})
        ->start();
  }

  const Ref<MavAvatarTest> m_mav;
  const Ref<LabelString> m_label;
  Ref<ViewAvatarTest> m_view;
  Ref<Container> m_pictures;
  bool m_fBitmapAvatars = false;
};

}  // namespace avatarTestDialog_cpp

Ref<Mav> CaskAvatarTest::buildMav(Autocleaner* autocleanerParent) {
  return buildMavWithPlayer(autocleanerParent, Pcache::playerMe());
}

Ref<Mav> CaskAvatarTest::buildMavWithPlayer(Autocleaner* autocleanerParent, Player* player) {
  return make<avatarTestDialog_cpp::MavAvatarTest>(autocleanerParent, player);
}

// The cast is unchecked, so the Mav must come from one of the build methods above. The two sizes
// are ignored, as the dialog computes its own from the full screen.
Ref<SpriteXAbstract> CaskAvatarTest::mkView(Autocleaner* autocleanerParent, Mav* mav, double, double) {
  using namespace avatarTestDialog_cpp;
  return make<DialogAvatarTest>(autocleanerParent, static_cast<MavAvatarTest*>(mav));
}

}  // namespace developer
