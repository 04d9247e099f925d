#pragma once

#include <map>

#include "games/slotmachine/hidden_object/model/BookEntry.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

// Shows the pages of the story, one after the other, and tells the server when those of a scene have been read. The
// pages are added to a screen of the caller, which owns them.
class StoryScenesManager : public virtual Object {
 public:
  enum class Mode {
    BeforeScene,
    BookEnd,  // after the last page, a pop-up follows
    Reading,  // the caller turns the pages
  };
  // Called at the end of a story, with "END" or "INGAME".
  using Ended = Callback<void(const std::string& destination)>;

  explicit StoryScenesManager(SHOAssetManager* assets) : m_assets(assets) {}

  void init(const Callback<void()>& initCallback);
  // Finds a page; none if there isn't one.
  const SceneEntry* getSceneEntry(int book, int page) const;
  // The page that is being shown or loaded.
  const SceneEntry* currentSceneEntry() const { return m_entry; }

  // Shows a scene's pages, from the first one. A scene without pages ends at once, as if they had been read.
  void showScene(int book, int scene, SpriteView* container, const Callback<void()>& onSceneAssetsLoaded,
                 const Ended& onSceneEnded, Mode mode);
  // Shows another page. The present one stays until that has been loaded.
  void showNextScene(const SceneEntry& entry, const Callback<void()>& onNextSceneLoaded = nullptr);
  void removeScene();

 private:
  void onDispose() override { removeScene(); }
  void onFile(const Callback<void()>& initCallback, const platform::Xml& file);
  void onPageLoaded(bool fFirst);
  void showLoadedPage();
  void onContinue();
  void handBack(const std::string& destination);
  void onPopupContinue(const std::string& destination);

  SHOAssetManager* const m_assets;
  std::map<int, BookEntry> m_mp_id_book;
  const SceneEntry* m_entry = nullptr;
  int m_scene = 0;
  Mode m_mode = Mode::BeforeScene;
  Weak<SpriteView> m_container;
  Ref<SpriteUI> m_shown, m_loading;
  Callback<void()> m_functionShown;
  Ended m_functionEnded;
};

}  // namespace slotmachine::hidden
