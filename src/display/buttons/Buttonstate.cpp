/*
 * Draws the frame of a button as a plain rectangle, a stretched texture or a sliced one. A change
 * of state goes through setKbuttonstate to the subclass's update, which applies the colour,
 * opacity and texture of that state. Missing values fall back through PerState, so Up must have
 * one, and the constructors throw if it doesn't. Each constructor calls update itself, since the
 * frame starts as Up and setting the same state again does nothing.
 */
#include "display/buttons/Buttonstate.h"

#include "base/Error.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"

namespace display {

namespace buttonstate_cpp {

// Calls `make` for the texture of each state, if the style names one.
template <class T, class F>
PerState<T> eachTexture(const StyleButton& style, F&& make) {
  // A state without a name keeps a null, and the fallback is chosen only when the value is read.
  PerState<T> result;
  for (Kbuttonstate state : {Kbuttonstate::Up, Kbuttonstate::Over, Kbuttonstate::Down, Kbuttonstate::Disabled}) {
    const std::string& txname = style.txname()[state];
    if (!txname.empty()) result[state] = make(txname);
  }
  return result;
}

}  // namespace buttonstate_cpp

void Buttonstate::setKbuttonstate(Kbuttonstate kbuttonstate) {
  if (kbuttonstate == m_kbuttonstate) return;
  m_kbuttonstate = kbuttonstate;
  update();
}

// The rectangle of 1 by 1 is a placeholder until the style sets the real size.
ButtonstateQuad::ButtonstateQuad(const StyleButton& style) : ButtonstateColors(style), m_quad(make<glaze::Quad>(1, 1)) {
  // A negative colour means none, and there is nothing behind Up to fall back on: -1 would be
  // drawn as 0xFFFFFFFF.
  if (style.color().up < 0) throw Error("colorUp must have a value >= 0");
  addChild(m_quad);
  update();
}

void ButtonstateQuad::setWidth(double width) {
  m_quad->setWidth(width);
}

void ButtonstateQuad::setHeight(double height) {
  m_quad->setHeight(height);
}

void ButtonstateQuad::update() {
  m_quad->setColor(colorCurrent());
  m_quad->setAlpha(alphaCurrent());
}

ButtonstateTextures::ButtonstateTextures(Autocleaner* autocleaner, const StyleButton& style)
    : ButtonstateColors(style), m_txman(make<Txman>(autocleaner)) {
  if (style.txname().up.empty()) throw Error("txnameUp must have a value");
}

void ButtonstateTextures::onDispose() {
  ButtonstateColors::onDispose();
  // The textures belong to this handle, so it goes last.
  m_txman->dispose();
}

ButtonstateTx::ButtonstateTx(Autocleaner* autocleaner, const StyleButton& style)
    : ButtonstateTextures(autocleaner, style),
      m_fFlipHorizontal(style.fFlipHorizontal()),
      m_fFlipVertical(style.fFlipVertical()) {
  m_texture = buttonstate_cpp::eachTexture<glaze::Texture*>(
      style, [&](const std::string& txname) { return m_txman->create(txname); });
  m_image = make<glaze::Image>(m_texture.up);
  addChild(m_image);
  // Passing the image's own size through the setters applies the mirroring from the start.
  setWidth(m_image->width());
  setHeight(m_image->height());
  update();
}

void ButtonstateTx::setWidth(double width) {
  // A negative width mirrors the image to the left of its origin, so it is moved right by the same
  // amount. At 300 it gets a width of -300 and an x of 300, and covers 0 to 300 again.
  m_image->setWidth(m_fFlipHorizontal ? -width : width);
  if (m_fFlipHorizontal) m_image->setX(width);
}

void ButtonstateTx::setHeight(double height) {
  m_image->setHeight(m_fFlipVertical ? -height : height);
  if (m_fFlipVertical) m_image->setY(height);
}

void ButtonstateTx::update() {
  m_image->setColor(colorCurrent());
  m_image->setAlpha(alphaCurrent());
  // The image keeps its size here, so a texture of 60 by 60 is stretched over a button of 200 by
  // 100.
  m_image->setTexture(m_texture.of(kbuttonstate()));
}

ButtonstateSlice::ButtonstateSlice(Autocleaner* autocleaner, const StyleButton& style)
    : ButtonstateTextures(autocleaner, style) {
  m_textures = buttonstate_cpp::eachTexture<Ref<TexturesSlice>>(
      style, [&](const std::string& txname) { return style.slice()->buildTextures(m_txman->create(txname)); });
  // The sprite starts from Up's textures, which are sure to exist, and update exchanges them
  // later.
  m_spriteSlice = m_textures.up->buildSprite(-1, -1, style.fFlipHorizontal(), style.fFlipVertical());
  addChild(m_spriteSlice);
  update();
}

void ButtonstateSlice::update() {
  m_spriteSlice->setColor(colorCurrent());
  m_spriteSlice->setAlpha(alphaCurrent());
  m_spriteSlice->setTexturesSlice(m_textures.of(kbuttonstate()));
}

}  // namespace display
