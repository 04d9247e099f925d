#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The tabs' pages, each made when it is first shown.
class TabLayer : public LobbyView {
 public:
  explicit TabLayer(Context& context);
  void show(KbrannockLobbyTab tab);

 private:
  View* addTab(KbrannockLobbyTab tab);

  std::map<KbrannockLobbyTab, View*> m_mp_tab_page;
};

// A tab that is selected is navigated to, unless a deck has to be saved first.
void TabLayerMediator(Mediator& mediator, TabLayer& view);

}  // namespace brannock
