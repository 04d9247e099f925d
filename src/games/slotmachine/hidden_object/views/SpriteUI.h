#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/Button.h"
#include "games/slotmachine/hidden_object/FontsManager.h"
#include "games/slotmachine/hidden_object/SHOAssetManager.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"

namespace glaze {
class TextureButton;
}

namespace slotmachine::hidden {

class SHOParticleSystemsGroup;

// A button of four sliced textures. What is added to it is its caption.
class SHOButtonSlice9 : public Button {
 public:
  SHOButtonSlice9(Autocleaner* owner, const PerState<std::string>& txname, const Slice9& slice, double width,
                  double height);
  void onTriggered(const Clicked& functionClick) { triggers().add(trig_clicked, this, functionClick); }
};

// The base of the game's screens. One may be built from a layout of "uis.json", whose elements it reaches by their
// paths; and it makes the game's pictures, labels and buttons, which end with it.
class SpriteUI : public SpriteView {
 public:
  static constexpr std::string_view NO_UI = "no_ui";
  // Throws for a layout that there isn't.
  SpriteUI(Autocleaner* owner, SHOAssetManager* assets, std::string_view id = NO_UI);
  ~SpriteUI() override;

  // "sprite9_playsection.case_name". They throw where a path leads to nothing, or to something else.
  Container* getSpriteByPath(std::string_view path) const;
  glaze::TextureButton* getButtonByPath(std::string_view path) const;
  SHOButtonSlice9* getButton9ByPath(std::string_view path) const;
  Label* getLabelByPath(std::string_view path) const;

  // The empty name gives a red square.
  glaze::Texture* getTexture(const std::string& txname);
  // These add what they make to the container, and only the buttons take touches.
  glaze::Image* addImage(Container* container, const std::string& txname, Point at = {});
  // As large as fits.
  glaze::Image* addImageIn(Container* container, const std::string& txname, const Rect& rc);
  // What is added to the result lies on it.
  Container* addSlice9(Container* container, const std::string& txname, double margin, const Rect& rc);
  // In the middle of its box, unless it is aligned otherwise; without a typeface in the game's usual one.
  Label* addLabel(Container* container, const FString& st, Rect rc, double fontSize, uint32_t color,
                  const Ktypeface* ktypeface = nullptr, const Kalign* kalignX = nullptr);
  // "green" or "plum", with a caption.
  SHOButtonSlice9* addButton(Container* container, std::string_view stColor, const FString& st, const Rect& rc,
                             const Clicked& functionClick, double fontSize = 60);
  SHOParticleSystemsGroup* addParticles(Container* container, std::string_view groupName, Point at,
                                        double secondsEmitting, double secondsDestroy);

 protected:
  void onDispose() override;
  // Shows the player's setting, and changes it.
  void addCheckboxAutoSpin(Point at);
  // Keeps touches from all that lies beneath the container.
  void addPaddingFullScreen(Container* container, double alphaDark = 0);

  const Ref<SHOAssetManager> m_assets;
  // Of the layout, if there is one.
  Ref<Container> m_root;

 private:
  template <class T>
  T* elementAt(std::string_view path, std::string_view stKind) const;
  void onCheckboxAutoSpin();
  void onPlayerAutoSpinChanged();

  Ref<glaze::Texture> m_texturePlaceholder;
  Ref<Checkbox> m_checkboxAutoSpin;
};

}  // namespace slotmachine::hidden
