#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

class Image;
class Texture;

// The plain button of games that bring their own textures: one for each state, and no style, sound or owner. Children
// that are added to it, a caption for one, are part of it.
//
// A press that is released on it dispatches the bubbling event "triggered", and calls `clickAction` with its name.
class TextureButton : public Container {
 public:
  static constexpr std::string_view kTriggered = "triggered";

  // A state without a texture shows the first; pressed it is then a little smaller, and disabled half transparent.
  explicit TextureButton(Texture* up, Texture* down = nullptr, Texture* over = nullptr, Texture* disabled = nullptr);

  Callback<void(const std::string& name)> clickAction;
  // Of a double click on it only the first counts.
  bool fOncePerDoubleClick = false;

  bool fEnabled() const { return m_state != Disabled; }
  void setEnabled(bool fEnabled);
  // Of the picture; children stay as they are.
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
