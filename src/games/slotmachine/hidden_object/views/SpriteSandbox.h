#pragma once

#include "games/slotmachine/hidden_object/model/Texts.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

// A scene with its objects, and the list of them below it.
//
// All objects are in the scene from the start, among many other things. Spins uncover them one by one: the list then
// says what to look for, the object soon glints, and when it is tapped it flies to the list. For the server it has been
// found as soon as it is uncovered, so a player who leaves without tapping loses nothing.
class SpriteSandbox : public SpriteUI {
 public:
  // Without objects, only the scene's picture is shown.
  SpriteSandbox(Autocleaner* owner, SHOAssetManager* assets, int sceneId, std::string_view sandboxObjectsStr = {},
                const Callback<void()>& functionAllFound = nullptr);

  // Uncovers objects until there are `cobject` in all. Returns true if any of them is new.
  bool uncover(int cobject);
  // Shows the scene for the reader of stories: the picture in the middle of the room, and its name beside it.
  void showStorySidePanels();
  // The first picture that the scene needs and that no manifest lists; empty if the scene can be shown.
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

// The key of the text with a scene's name.
std::string stkeyOfScene(int sceneId);

}  // namespace slotmachine::hidden
