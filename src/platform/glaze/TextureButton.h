#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

class Image;
class Texture;

// A simple button for games with textures of their own: one for each state, without a style, a sound or an owner.
// Children such as a caption may be added.
//
// When a press is released on it, it dispatches the bubbling event "triggered", and calls `clickAction` with its name.
class TextureButton : public Container {
 public:
  static constexpr std::string_view kTriggered = "triggered";

  // States without a texture show the first one: smaller when pressed, and half transparent when disabled.
  explicit TextureButton(Texture* up, Texture* down = nullptr, Texture* over = nullptr, Texture* disabled = nullptr);

  Callback<void(const std::string& name)> clickAction;
  // Whether a double click counts as one click.
  bool fOncePerDoubleClick = false;

  bool fEnabled() const { return m_state != Disabled; }
  void setEnabled(bool fEnabled);
  // Sets the size of the picture, but not of children.
  void setSize(double width, double height);

 protected:
  void onDispose() override;

 private:
  enum State { Up, Down, Over, Disabled };

  void onPointer(TouchEvent& event);
  void show(State state);

  Ref<Texture> m_rgtexture[4];
  const Ref<Image> m_image;
  double m_width, m_height;
  State m_state = Up;
};

}  // namespace glaze
