#pragma once

#include "games/slotmachine/hidden_object/model/Texts.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

// A scene with its objects, and their list beneath it.
//
// All objects lie in the scene from the start, among much else. Spins uncover them one by one: the list then says what
// to look for, the object soon glints, and a tap makes it fly to the list. The server counts it as found at once, so
// whoever leaves without tapping has lost nothing.
class SpriteSandbox : public SpriteUI {
 public:
  // Without objects it is only the picture.
  SpriteSandbox(Autocleaner* owner, SHOAssetManager* assets, int sceneId, std::string_view sandboxObjectsStr = {},
                const Callback<void()>& functionAllFound = nullptr);

  // So many are uncovered now, the earlier ones included. True if any is new.
  bool uncover(int cobject);
  // For the story's reader: the picture in the middle of the room, and its name beside it.
  void showStorySidePanels();
  // The first picture of such a scene that no manifest lists; empty if it can be shown.
  static std::string txnameMissing(int sceneId, std::string_view sandboxObjectsStr);

 private:
  enum class State { Hidden, Uncovered, Flying, Found };
  struct Thing {
    State state;
    SandboxObject object;
    Ref<Container> sprite;  // in the scene
    Ref<DisplayObject> glint;
    glaze::Image *icon, *mark, *tick;
    Label* label;
  };
  static Rect rcEntry(int ithing);
  void addThing(const SandboxObject& object);
  void showEntry(int ithing);
  void onClueArrived(int ithing);
  void onGlint(int ithing);
  void onSceneTouched(glaze::TouchEvent& event);
  void collect(int ithing);
  void onLanded(int ithing);

  const int m_sceneId;
  const Callback<void()> m_functionAllFound;
  const Ref<Container> m_scene = make<Container>();
  std::vector<Thing> m_rgthing;
};

// The key of a scene's name.
std::string stkeyOfScene(int sceneId);

}  // namespace slotmachine::hidden
