#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The pages of the tabs. Each page is made when it is first shown.
class TabLayer : public LobbyView {
 public:
  explicit TabLayer(Context& context);
  void show(KbrannockLobbyTab tab);

 private:
  View* addTab(KbrannockLobbyTab tab);

  std::map<KbrannockLobbyTab, View*> m_mp_tab_page;
};

// Shows a page when its tab is selected, unless a deck has to be saved first.
void TabLayerMediator(Mediator& mediator, TabLayer& view);

}  // namespace brannock
