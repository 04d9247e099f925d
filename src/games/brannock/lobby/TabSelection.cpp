#include "games/brannock/lobby/TabSelection.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonIcon.h"
#include "games/brannock/lobby/Dialogs.h"
#include "games/brannock/lobby/LobbyPrompts.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/session/HelperLogin.h"

namespace brannock {
namespace tabSelection_cpp {

using Tab = KbrannockLobbyTab;

constexpr double kHeightBar = 180, kWidthLogo = 730, kXFirstSlot = kWidthLogo + 230, kDxSlot = 460, kWidthCutout = 94;
constexpr double kDxSubTabs = 240, kXEndFiller = 2804, kSideCover = 75, kSideBadge = 50;
constexpr Rect kRcBand{kWidthLogo - 5, 130, 2880, 120}, kRcStars{2604, 55, 240, 65};
constexpr double kWidthPanel = 730, kDyEntry = 250, kScaleBadgeOfMenu = 2.4;

constexpr std::pair<Tab, const char*> kMainTabs[] = {{Tab::GameDay, "qy.brannock.lobby.gameday"},
                                                     {Tab::Manage, "qy.brannock.lobby.manage"},
                                                     {Tab::Collection, "qy.brannock.lobby.collection"},
                                                     {Tab::Store, "qy.brannock.lobby.store"}};

}  // namespace tabSelection_cpp

void TabSelection::createTopBar() {
  using namespace tabSelection_cpp;
  addImage("lobby/frame/subheader_bkgd", kRcBand);
  addQuad({kRcBand.x, 0, 250, kHeightBar}, 0x000000);
  addImage("lobby/frame/header_logo", {0, 0, kWidthLogo, 250});
  for (auto [tab, stKey] : kMainTabs) {
    double x = kXFirstSlot + kDxSlot * int(tab);
    addImage("lobby/frame/main_header_cutout", {x, 0, kWidthCutout, kHeightBar});
    addQuad({x + kWidthCutout - 10, 0, 380, kHeightBar}, 0x000000);
    m_mp_tab_cover[tab] = addQuad({x, kHeightBar - kSideCover, kSideCover * 1.25, kSideCover}, 0x000000);
  }
  addQuad({kXEndFiller, 0, BrannockStage::stageWidth() - kXEndFiller, kHeightBar}, 0x000000);
  for (auto [tab, stKey] : kMainTabs) {
    Rect rc = around({kXFirstSlot + kDxSlot * int(tab) + kWidthCutout / 2, kHeightBar / 2}, 380, 110);
    m_mp_tab_button[tab] = addButton(KstyleButtonStyles::TAB_BUTTON_INVISIBLE, LS(stKey), rc,
                                     sending(KlobbyEvent::kTabSelected, {.klobbytab = tab}));
  }
  m_mp_tab_button[Tab::GameDay]->setName("fue.game_day_button");
  addBadge(this);
  Button* collection = m_mp_tab_button[Tab::Collection];
  m_badge->setPosition(collection->x() + collection->width() - kSideBadge / 2, collection->y() - 0.2 * kSideBadge);
  m_strip = add<View>({0, kHeightBar + 10});
  m_underline = m_strip->addQuad({0, kRcBand.bottom() - 6 - m_strip->y(), 300, 12}, kLime);
  m_underline->alignPivot();
  addSubTab(Tab::GameDaySubPractice, say("lobby.gameday.practice"));
  m_mp_tab_button[Tab::GameDaySubPractice]->setName("fue.practice_button");
}

void TabSelection::addSubTab(Tab tab, const FString& st) {
  using namespace tabSelection_cpp;
  constexpr double kWidth = 300;
  Rect rc{kXFirstSlot + (int(tab) - int(Tab::GameDaySubPractice)) * (kWidth + kDxSubTabs), -8, kWidth, 60};
  m_mp_tab_button[tab] = m_strip->addButton(KstyleButtonStyles::SUBTAB_BUTTON_INVISIBLE, st, rc.grown(100, 0),
                                            sending(KlobbyEvent::kSubTabSelected, {.klobbytab = tab}));
}

void TabSelection::addBadge(View* parent) {
  using tabSelection_cpp::kSideBadge;
  m_badge = parent->add<View>({});
  m_badge->setTouchable(false);
  m_badge->addImage("lobby/icons/notification_circle", {0, 0, kSideBadge, kSideBadge});
  m_count = m_badge->addText(FS("0"), TextStyles::CIRCLE_NUMBER_WHITE, {2, 0, kSideBadge - 4, kSideBadge});
}

void TabSelection::createMobileMenu() {
  using namespace tabSelection_cpp;
  m_panel = add<View>({-kWidthPanel, 0});
  m_panel->addQuad({0, 0, kWidthPanel, double(BrannockStage::stageHeight())}, 0x000000);
  m_entries = m_panel->add<View>({50, 125});
  auto addTab = [&](Tab tab, const FString& st) {
    return m_mp_tab_button[tab] = addEntry(st, sending(KlobbyEvent::kTabSelected, {.klobbytab = tab}));
  };
  addTab(Tab::GameDaySubPractice, say("lobby.gameday.practice"))->setName("fue.practice_button");
  for (auto [tab, stKey] : kMainTabs) {
    if (tab != Tab::GameDay) addTab(tab, LS(stKey));
  }
  addEntry(LS("qy.brannock.lobby.workout.workouts"), {this, [](TabSelection* self) {
                                                        self->closeMenu();
                                                        openDialog<DialogDailyWorkouts>(self->context);
                                                      }});
  addBadge(m_entries);
  m_badge->setScale(kScaleBadgeOfMenu);
  onGuestStatusChanged();
  addEntry(LS("qy.brannock.lobby.mobile_menu.logout"), {this, &TabSelection::logOut});
  layOutMenu();

  double side = Plat::fIpad() ? 120 : 240;
  m_buttonMenu =
      m_panel->addButton(KstyleButtonStyles::MENU, {kWidthPanel, 0, side, side}, {this, &TabSelection::openMenu});
  m_buttonMenu->setName("fue.mobile_menu_button");
  m_buttonClose = m_panel->addButton(KstyleButtonStyles::MOBILE_MENU_CLOSE, {kWidthPanel, 0, side, side},
                                     {this, &TabSelection::closeMenu});
  m_buttonClose->setVisible(false);
}

Button* TabSelection::addEntry(const FString& st, const Clicked& functionClick) {
  return m_rgentry.emplace_back(
      m_entries->addButton(KstyleButtonStyles::MOBILE_MENU, st, {0, 0, 670, 190}, functionClick));
}

void TabSelection::layOutMenu() {
  using namespace tabSelection_cpp;
  for (std::size_t i = 0; i < m_rgentry.size(); ++i) m_rgentry[i]->setY(kDyEntry * double(i));
  Button* collection = m_mp_tab_button[Tab::Collection];
  double side = kSideBadge * kScaleBadgeOfMenu;
  m_entries->addChild(m_badge);
  m_badge->setPosition(collection->width() - side, collection->y() - 0.62 * side);
}

void TabSelection::addQuickPlay() {
  constexpr Tab tab = Tab::GameDaySubQuickPlay;
  if (m_mp_tab_button.contains(tab)) return;
  if (!m_panel) return addSubTab(tab, say("lobby.gameday.quick_play"));
  m_mp_tab_button[tab] =
      addEntry(say("lobby.gameday.quick_play"), sending(KlobbyEvent::kTabSelected, {.klobbytab = tab}));
  std::rotate(m_rgentry.begin() + 1, m_rgentry.end() - 1, m_rgentry.end());
  layOutMenu();
}

void TabSelection::onGuestStatusChanged() {
  if (!m_panel || Pcache::playerMe()->fGuest() == bool(m_entrySave)) return;
  if (m_entrySave) {
    std::erase(m_rgentry, m_entrySave.get());
    takeAway(m_entrySave);
  } else {
    m_entrySave = addEntry(LS("qy.brannock.lobby.mobile_menu.save"),
                           [] { BrannockLinkShell::instance().command_openSaveGuest(); });
  }
  layOutMenu();
}

void TabSelection::logOut() {
  if (Kruntime::fiOS()) send(UIEvent::OPEN_PROMPT, {.promptClass = &classOf<RestartAppPrompt>, .fadeIn = false});
  HelperLogin::logout();
}

void TabSelection::openMenu() {
  if (!m_cover) {
    m_cover = addQuad(BrannockStage::area(), 0x000000, 0.6);
    m_cover->onTouch({this, [](TabSelection* self, glaze::TouchEvent& event) {
                        if (event.getTouch(event.currentTarget(), glaze::TouchPhase::Ended)) self->closeMenu();
                      }});
  }
  addChildAt(m_cover, 0);
  model<DialogModel>().push(this);
  slide(true);
}

void TabSelection::closeMenu() {
  if (!m_cover) return;
  m_cover->removeFromParent();
  model<DialogModel>().remove(this);
  slide(false);
}

void TabSelection::onKey(int code) {
  if (code == platform::key::Escape) closeMenu();
}

void TabSelection::slide(bool fOpen) {
  if (m_tweener) m_tweener->dispose();
  m_tweener = mkTweener(m_panel, kDtickTween);
  m_tweener->tweenTo("x", fOpen ? 0 : -tabSelection_cpp::kWidthPanel)
      ->setComplete({this, &TabSelection::onSlid, fOpen})
      ->start();
}

void TabSelection::onSlid(bool fOpen) {
  m_buttonMenu->setVisible(!fOpen);
  m_buttonClose->setVisible(fOpen);
  if (fOpen) send(FUEEvent::MOBILE_MENU_OPENED);
}

void TabSelection::selectTab(Tab tab) {
  closeMenu();
  if (!m_mp_tab_cover.contains(tab)) return;
  for (auto [other, cover] : m_mp_tab_cover) {
    cover->setVisible(other != tab);
    m_mp_tab_button[other]->setSelected(other == tab);
  }
  m_strip->setVisible(tab == Tab::GameDay);
}

void TabSelection::selectSubTab(Tab tab) {
  if (!m_strip || !m_mp_tab_button.contains(tab)) return;
  for (auto [other, button] : m_mp_tab_button) {
    if (other >= Tab::GameDaySubPractice) button->setSelected(other == tab);
  }
  m_underline->setX(m_mp_tab_button[tab]->getBounds().center().x);
}

void TabSelection::showUnopenedPacksIcon(int32_t cPack) {
  m_badge->setVisible(cPack > 0);
  m_count->setSt(FS(cPack > 99 ? "+99" : text(cPack)));
}

// Does nothing in the menu, which has an entry for the workouts instead.
void TabSelection::updateStars(const std::string& stStars) {
  using tabSelection_cpp::kRcStars;
  if (m_panel) return;
  if (m_buttonStars) m_buttonStars->removeFromParent(true);
  Ref<StyleButton> style =
      StyleButtonTx::clone(KstyleButtonStyles::DECK_NAME_INPUT).margins(20, 3, 20, 0).duIconSpacing(10).finish();
  Ref<ButtonIconText> button = mkButtonIconText(style, tx("lobby/icons/star_currency"), FS(stStars), kRcStars.width,
                                                kRcStars.height, opening<DialogDailyWorkouts>(this));
  button->setPosition(kRcStars.x, kRcStars.y);
  addChild(m_buttonStars = button);
}

void TabSelectionMediator(Mediator& mediator, TabSelection& view) {
  using Tab = KbrannockLobbyTab;
  Kenv::fBrannock() ? view.createMobileMenu() : view.createTopBar();
  mediator.follow(DataEvent::COLLECTION_DATA_LOADED, {&view, [](TabSelection* view) {
                                                        view->showUnopenedPacksIcon(view->held().cpack);
                                                        view->updateStars(HelperInt::format(view->held().stars));
                                                        if (view->context.cache().fFueCompleted(kPartFirstGame))
                                                          view->addQuickPlay();
                                                      }});
  mediator.on(KlobbyEvent::kNavigateToTab,
              {&view, [](TabSelection* view, const Record& record) {
                 bool fSubTab = record.klobbytab >= Tab::GameDaySubPractice;
                 view->selectTab(fSubTab ? Tab::GameDay : record.klobbytab);
                 view->selectSubTab(fSubTab ? record.klobbytab : view->model<GameDayModel>().subTab);
               }});
  mediator.on(KlobbyEvent::GUEST_STATUS_CHANGED, {&view, &TabSelection::onGuestStatusChanged});
}

}  // namespace brannock
