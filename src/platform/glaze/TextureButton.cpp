/*
 * Shows one image whose texture, size and opacity follow the button's state, and turns touches
 * into clicks. Touch events and the setters lead to show(), which derives the whole look from the
 * state and the set size, so nothing adds up over repeated changes.
 */
#include "platform/glaze/TextureButton.h"

#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"

namespace glaze {

TextureButton::TextureButton(Texture* up, Texture* down, Texture* over, Texture* disabled)
    : m_rgtexture{up, down, over, disabled},
      m_image(make<Image>(up)),
      m_width(m_image->width()),
      m_height(m_image->height()) {
  addChild(m_image);
  setTouchGroup(true);
  setUseHandCursor(true);
  onTouch({this, &TextureButton::onPointer});
}

void TextureButton::onDispose() {
  clickAction = nullptr;
  Container::onDispose();
}

void TextureButton::setEnabled(bool fEnabled) {
  // Only a real change resets the state, so enabling a button that is being pressed doesn't cancel
  // the press.
  if (fEnabled != this->fEnabled()) show(fEnabled ? Up : Disabled);
  setUseHandCursor(fEnabled);
}

void TextureButton::setSize(double width, double height) {
  m_width = width;
  m_height = height;
  show(m_state);
}

void TextureButton::show(State state) {
  m_state = state;
  Texture* own = m_rgtexture[state];
  m_image->setTexture(own ? own : m_rgtexture[Up].get());
  m_image->setAlpha(state == Disabled && !own ? 0.5 : 1);
  // At a width of 100, the pressed image is 90 wide and starts at 5, so it stays centred.
  double scale = state == Down && !own ? 0.9 : 1;
  m_image->setWidth(m_width * scale);
  m_image->setHeight(m_height * scale);
  m_image->setPosition(m_width * (1 - scale) / 2, m_height * (1 - scale) / 2);
}

void TextureButton::onPointer(TouchEvent& event) {
  if (!fEnabled()) return;
  const Touch* touch = event.getTouch(this);
  if (!touch) return show(Up);
  if (touch->phase == TouchPhase::Hover) return show(Over);
  if (touch->phase == TouchPhase::Stationary) return;

  Point at = touch->location(this);
  // The full size counts even while the image is shrunk, or a press near the edge would fall
  // outside at once.
  bool fInside = Rect{0, 0, m_width, m_height}.contains(at) || boundsThrough(Matrix()).contains(at);
  if (touch->phase != TouchPhase::Ended) return show(fInside ? Down : Up);
  // Read before show() overwrites the state.
  bool fPressed = m_state == Down;
  show(Up);
  if (!fPressed || !fInside) return;
  // Held by a reference, because the click's handlers may take the button off the stage.
  Ref<Stage> stage = this->stage();
  clickAction(name());
  dispatchEvent(kTriggered, nullptr, true);
  stage->touches().answeredBy(fOncePerDoubleClick ? nullptr : this);
}

}  // namespace glaze
