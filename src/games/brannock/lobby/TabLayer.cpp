#include "games/brannock/lobby/TabLayer.h"

#include <algorithm>

#include "games/brannock/lobby/CollectionTab.h"
#include "games/brannock/lobby/Dialogs.h"
#include "games/brannock/lobby/GameDayTab.h"
#include "games/brannock/lobby/ManageTab.h"
#include "games/brannock/lobby/StoreTab.h"

namespace brannock {
namespace tabLayer_cpp {

using Tab = KbrannockLobbyTab;

void onSelected(TabLayer* view, const Record& record) {
  view->play(&LobbyView::Sounds::menu_tab_button);
  if (view->model<DecksModel>().fUnsaved()) return openDialog<DialogSaveDeckWarning>(view->context, record);
  view->send(KlobbyEvent::kNavigateToTab, record);
}

void onNavigate(TabLayer* view, const Record& record) {
  bool fSubTab = record.klobbytab >= Tab::GameDaySubPractice;
  if (fSubTab) view->model<GameDayModel>().subTab = record.klobbytab;
  view->model<DecksModel>().edit(-1);
  view->show(fSubTab ? Tab::GameDay : record.klobbytab);
}

}  // namespace tabLayer_cpp

// The pages lie below the top bar. Without that, they are as large as the menu's button allows.
TabLayer::TabLayer(Context& context) : LobbyView(context) {
  constexpr double kWidthMenuButton = 240;
  Rect area = BrannockStage::area();
  setPivotX(kRcPage.width / 2);
  setPivotY(kRcPage.height);
  setPosition(area.width / 2, area.height - 10);
  if (!BrannockStage::fMobileLayout()) return;
  setScale(std::clamp((area.width - 2 * kWidthMenuButton) / kRcPage.width, 1.,
                      (area.height - StaticSettings::MOBILE_TOP_MARGIN) / kRcPage.height));
}

View* TabLayer::addTab(KbrannockLobbyTab tab) {
  using tabLayer_cpp::Tab;
  if (tab == Tab::Manage) return add<ManageTab>({});
  if (tab == Tab::Collection) return addMediated<CollectionTab>({});
  if (tab == Tab::Store) return addMediated<StoreTab>({});
  return addMediated<GameDayTab>({});
}

void TabLayer::show(KbrannockLobbyTab tab) {
  if (!m_mp_tab_page.contains(tab)) m_mp_tab_page[tab] = addTab(tab);
  for (auto [other, page] : m_mp_tab_page) page->setVisible(other == tab);
}

void TabLayerMediator(Mediator& mediator, TabLayer& view) {
  mediator.on(KlobbyEvent::kTabSelected, {&view, &tabLayer_cpp::onSelected});
  mediator.on(KlobbyEvent::kSubTabSelected, {&view, &tabLayer_cpp::onSelected});
  mediator.on(KlobbyEvent::kNavigateToTab, {&view, &tabLayer_cpp::onNavigate});
}

}  // namespace brannock
