#pragma once

#include "display/buttons/StyleButton.h"

namespace glaze {
class Image;
class Quad;
}  // namespace glaze

namespace display {

class Txman;

// The frame of a button: it looks as the button's state asks, and fills whatever size it is given. Styles make it.
class Buttonstate : public glaze::Container {
 public:
  Kbuttonstate kbuttonstate() const { return m_kbuttonstate; }
  void setKbuttonstate(Kbuttonstate kbuttonstate);

 protected:
  virtual void update() = 0;

 private:
  Kbuttonstate m_kbuttonstate = Kbuttonstate::Up;
};

// A frame that is a plain rectangle, with a colour and an opacity for each state.
class ButtonstateColors : public Buttonstate {
 protected:
  explicit ButtonstateColors(const StyleButton& style) : m_color(style.color()), m_alpha(style.alpha()) {}
  uint32_t colorCurrent() const { return uint32_t(m_color.of(kbuttonstate())); }
  double alphaCurrent() const { return m_alpha.of(kbuttonstate()); }

 private:
  const PerState<int32_t> m_color;
  const PerState<double> m_alpha;
};

class ButtonstateQuad : public ButtonstateColors {
 public:
  explicit ButtonstateQuad(const StyleButton& style);
  void setWidth(double width) override;
  void setHeight(double height) override;

 private:
  void update() override;

  Ref<glaze::Quad> m_quad;
};

// A frame with a texture for each state, which comes through a texture handle of the frame's own.
class ButtonstateTextures : public ButtonstateColors {
 protected:
  ButtonstateTextures(Autocleaner* autocleaner, const StyleButton& style);
  void onDispose() override;

  const Ref<Txman> m_txman;
};

class ButtonstateTx : public ButtonstateTextures {
 public:
  ButtonstateTx(Autocleaner* autocleaner, const StyleButton& style);
  void setWidth(double width) override;
  void setHeight(double height) override;

 private:
  void update() override;

  PerState<glaze::Texture*> m_texture;  // they belong to the texture handle
  Ref<glaze::Image> m_image;
  const bool m_fFlipHorizontal, m_fFlipVertical;
};

class ButtonstateSlice : public ButtonstateTextures {
 public:
  ButtonstateSlice(Autocleaner* autocleaner, const StyleButton& style);
  void setWidth(double width) override { m_spriteSlice->setWidth(width); }
  void setHeight(double height) override { m_spriteSlice->setHeight(height); }

 private:
  void update() override;

  PerState<Ref<TexturesSlice>> m_textures;
  Ref<SpriteSlice> m_spriteSlice;
};

}  // namespace display
