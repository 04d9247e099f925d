/*
 * Takes a photo in a chain of steps, each started by the one before: a white flash with a sound,
 * the snapshot with the interface hidden, and the flight of the picture to a button. When the
 * flight ends, the caller is told. The snapshot's texture is shared between the last two steps and
 * kept until the view is disposed.
 */
#include "shell/camera/ViewPhotoCapture.h"

#include "app/place_navigation/model/DefPlace.h"
#include "app/room_interface/PlaceController.h"
#include "platform/glaze/Shapes.h"
#include "rooms/snapshots/Snapimage.h"
#include "services/audio/Ksound.h"
#include "services/tweening/Tweener.h"

namespace shell {

namespace viewPhotoCapture_cpp {
const Ref<Ksound> ksoundCamera = Ksound::mk("i/qy/sounds/features/camera/camera.mp3");
}

ViewPhotoCapture::ViewPhotoCapture(Autocleaner* owner, const Rect& rcButtonProfileMenu, const Rect& rcPhoto,
                                   const Callback<void(bool)>& functionShowInterface,
                                   const Callback<void()>& functionComplete)
    : SpriteView(owner),
      m_rcButton(rcButtonProfileMenu),
      m_rcPhoto(rcPhoto),
      m_functionShowInterface(functionShowInterface),
      m_functionComplete(functionComplete) {
  setTouchable(false);
}

void ViewPhotoCapture::onDispose() {
  SpriteView::onDispose();
  // There is no texture yet if the view goes before the flash has ended.
  if (m_texture) m_texture->dispose();
}

void ViewPhotoCapture::takePhoto() {
  Ref<glaze::Quad> flash = mkQuad(m_rcPhoto.width, m_rcPhoto.height, 0xFFFFFF);
  flash->setPosition(m_rcPhoto.x, m_rcPhoto.y);
  addChild(flash);
  viewPhotoCapture_cpp::ksoundCamera->play(this);
  mkTweener(flash, 150, &EasingSine::easeIn)
      ->tweenFromTo("alpha", 1, 0)
      ->setComplete({this, &ViewPhotoCapture::onFlashed})
      ->start();
}

void ViewPhotoCapture::onFlashed() {
  // Removes the flash first, so that nothing of this view lies over the picture.
  removeChildren(true);
  const DefPlace* defPlace = PlaceController::instance()->defPlaceCurrent();
  m_functionShowInterface(false);
  // Without a current place the snapshot gets the place id 0. The matrix converts the rectangle
  // from this view's coordinates to those of the world.
  Snapimage::takeSnapimage(defPlace ? defPlace->placeid : 0, worldMatrix().apply(m_rcPhoto));
  m_functionShowInterface(true);
  MvectorSnapimage* rgsnapimage = Snapimage::rgsnapimage();
  // Takes the last entry as the new photo, so takeSnapimage must have appended it by the time it
  // returns.
  m_texture = glaze::GpuTexture::fromPicture(rgsnapimage->getAt(rgsnapimage->length() - 1)->bitmapdata());
  after(this, 1, {this, &ViewPhotoCapture::fly});
}

void ViewPhotoCapture::fly() {
  auto image = make<glaze::Image>(m_texture);
  image->setPosition(m_rcPhoto.x, m_rcPhoto.y);
  image->setWidth(m_rcPhoto.width);
  image->setHeight(m_rcPhoto.height);
  addChild(image);
  // The width follows from this height in the photo's own proportions: a button 160 high gives
  // 120, and a 4:3 photo is then 160 wide.
  double height = m_rcButton.height - 40;
  // The fade waits 250 and lasts 250, so it ends together with the flight of 500.
  mkTweener(image, 250)->tweenTo("alpha", 0.25)->setDelay(250)->start();
  mkTweener(image, 500)
      ->tweenTo("x", m_rcButton.x + 20)
      ->tweenTo("y", m_rcButton.y + 20)
      ->tweenTo("height", height)
      ->tweenTo("width", height * m_rcPhoto.width / m_rcPhoto.height)
      ->setComplete({this, [](ViewPhotoCapture* self) { self->m_functionComplete(); }})
      ->start();
}

}  // namespace shell
