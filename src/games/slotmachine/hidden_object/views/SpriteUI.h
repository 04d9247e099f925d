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

// A button whose four pictures are sliced, so that it can have any size. Its children are its caption.
class SHOButtonSlice9 : public Button {
 public:
  SHOButtonSlice9(Autocleaner* owner, const PerState<std::string>& txname, const Slice9& slice, double width,
                  double height);
  void onTriggered(const Clicked& functionClick) { triggers().add(trig_clicked, this, functionClick); }
};

// The base of the game's screens. A screen may be built from a layout of "uis.json", and then finds its elements by
// their paths. It also makes the game's pictures, labels and buttons, which end with it.
class SpriteUI : public SpriteView {
 public:
  static constexpr std::string_view NO_UI = "no_ui";
  // `id` names the layout. Throws if there is no such layout.
  SpriteUI(Autocleaner* owner, SHOAssetManager* assets, std::string_view id = NO_UI);
  ~SpriteUI() override;

  // These functions find an element of the layout, by a path such as "sprite9_playsection.case_name". They throw if the
  // path leads nowhere, or to an element of another kind.
  Container* getSpriteByPath(std::string_view path) const;
  glaze::TextureButton* getButtonByPath(std::string_view path) const;
  SHOButtonSlice9* getButton9ByPath(std::string_view path) const;
  Label* getLabelByPath(std::string_view path) const;

  // A texture by its name. An empty name gives a red square.
  glaze::Texture* getTexture(const std::string& txname);
  // The following functions add what they make to `container`. Only buttons take touches.
  glaze::Image* addImage(Container* container, const std::string& txname, Point at = {});
  // Adds a picture that is as large as fits into `rc`.
  glaze::Image* addImageIn(Container* container, const std::string& txname, const Rect& rc);
  // Adds a sliced picture. Children of the result are shown on it.
  Container* addSlice9(Container* container, const std::string& txname, double margin, const Rect& rc);
  // Adds a text in the middle of its box, unless it is aligned otherwise. Without a typeface it has the game's usual
  // one.
  Label* addLabel(Container* container, const FString& st, Rect rc, double fontSize, uint32_t color,
                  const Ktypeface* ktypeface = nullptr, const Kalign* kalignX = nullptr);
  // Adds a button in "green" or "plum", with a caption.
  SHOButtonSlice9* addButton(Container* container, std::string_view stColor, const FString& st, const Rect& rc,
                             const Clicked& functionClick, double fontSize = 60);
  SHOParticleSystemsGroup* addParticles(Container* container, std::string_view groupName, Point at,
                                        double secondsEmitting, double secondsDestroy);

 protected:
  void onDispose() override;
  // Adds a checkbox for the player's auto-spin setting.
  void addCheckboxAutoSpin(Point at);
  // Adds a cover that keeps touches from everything below the container.
  void addPaddingFullScreen(Container* container, double alphaDark = 0);

  const Ref<SHOAssetManager> m_assets;
  // The root of the layout, if there is one.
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
