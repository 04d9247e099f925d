#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The lobby's navigation: a bar at the top, or in the football product a menu that slides in. It reports clicks, and
// changes no page by itself.
class TabSelection : public LobbyView {
 public:
  using Tab = KbrannockLobbyTab;
  explicit TabSelection(Context& context) : LobbyView(context) {}

  void createTopBar();
  void createMobileMenu();
  // Adds the entry for a quick match, if it isn't there yet.
  void addQuickPlay();
  void selectTab(Tab tab);
  void selectSubTab(Tab tab);
  void showUnopenedPacksIcon(int32_t cPack);
  void updateStars(const std::string& stStars);
  void onGuestStatusChanged();
  // Handles the keys of the menu, while that is open.
  void onKey(int code) override;

 private:
  void addBadge(View* parent);
  void addSubTab(Tab tab, const FString& st);
  Button* addEntry(const FString& st, const Clicked& functionClick);
  void layOutMenu();
  void openMenu();
  void closeMenu();
  void slide(bool fOpen);
  void onSlid(bool fOpen);
  void logOut();

  std::map<Tab, Button*> m_mp_tab_button;
  View* m_badge = nullptr;
  TextBox* m_count = nullptr;

  // Parts of the top bar.
  std::map<Tab, DisplayObject*> m_mp_tab_cover;
  View* m_strip = nullptr;
  DisplayObject* m_underline = nullptr;
  ButtonIconText* m_buttonStars = nullptr;

  // Parts of the menu.
  View *m_panel = nullptr, *m_entries = nullptr;
  std::vector<Button*> m_rgentry;
  Button *m_buttonMenu = nullptr, *m_buttonClose = nullptr;
  Ref<Button> m_entrySave;
  Ref<DisplayObject> m_cover;
  Ref<Tweener> m_tweener;
};

void TabSelectionMediator(Mediator& mediator, TabSelection& view);

}  // namespace brannock
