#include "games/brannock/lobby/MiniWaitIndicator.h"

#include "display/text_rendering/Label.h"
#include "services/localization/TimeHelper.h"
#include "services/tweening/TweenerGroup.h"

namespace brannock {
namespace miniWaitIndicator_cpp {

constexpr int32_t kDtickStep = 500;
constexpr double kSideArrow = 110, kHeightLabel = 130;
constexpr Rect kRcButton{MiniWaitIndicator::kWidthExpanded - 120 - 490, 150, 490, 180};

}  // namespace miniWaitIndicator_cpp

MiniWaitIndicator::MiniWaitIndicator(Context& context) : LobbyView(context) {
  setPosition(30, BrannockStage::stageHeight() - 30 - kHeight);
  setVisible(false);
}

void MiniWaitIndicator::reset() {
  using namespace miniWaitIndicator_cpp;
  using K = KstyleButtonStyles;
  takeAway(m_body);
  View& body = *(m_body = add<View>({}));
  m_panel = body.addPanel("lobby/frame/refine_bkgd", {0, 0, kWidthCollapsed, kHeight}, 50);
  m_buttonGo = body.addButton(K::GREEN_BUTTON_BOLD, LS("qy.brannock.lobby.gameday.go"), kRcButton,
                              sending(KlobbyGameDayEvent::kGoToGame));
  m_buttonGo->setVisible(false);
  m_buttonCancel = body.addButton(K::SILVER_BUTTON, LS("qy.brannock.lobby.gameday.cancel_search"), kRcButton,
                                  sending(KlobbyGameDayEvent::kSearchClicked, {.fStartSearch = false}));
  Rect rcArrow{kWidthCollapsed - kSideArrow, 0, kSideArrow, kSideArrow};
  m_arrowExpand = body.addButton(K::ARROW_OPEN, rcArrow, {this, &MiniWaitIndicator::expand});
  m_arrowCollapse = body.addButton(K::ARROW_CLOSE, rcArrow, {this, &MiniWaitIndicator::collapse});
  for (Button* button : {m_buttonCancel, m_arrowCollapse}) {
    button->setAlpha(0);
    button->setTouchable(false);
  }
  m_searching = body.addParagraph({}, TextStyles::MINI_POSITION, {0, 0, -1, kHeightLabel});
  m_timer = body.addParagraph(FS("0"), sized(colored(TextStyles::TIMER, 0x383838), 110), {120, 0, -1, -1});
  layOut(false);
}

void MiniWaitIndicator::layOut(bool fExpanded) {
  using namespace miniWaitIndicator_cpp;
  m_searching->setSt(fExpanded ? LS("qy.brannock.lobby.gameday.searching_opponent")
                               : LS("qy.brannock.lobby.gameday.searching_opponent_small"));
  m_searching->setPosition(fExpanded ? (kWidthExpanded - m_searching->width()) / 2 : 80, fExpanded ? 10 : 80);
  m_timer->setY(fExpanded ? kRcButton.bottom() - 25 - m_timer->height() : m_searching->y() + kHeightLabel - 30);
  m_buttonCancel->setTouchable(fExpanded);
}

TweenerGroup* MiniWaitIndicator::resize(double width, int32_t dtickDelay) {
  using namespace miniWaitIndicator_cpp;
  if (m_group) m_group->dispose();
  m_group = m_body->mkTweenerGroup(kDtickStep);
  m_group->add(m_panel)->tweenTo("width", width)->setDelay(dtickDelay);
  for (Button* arrow : {m_arrowExpand, m_arrowCollapse})
    m_group->add(arrow)->tweenTo("x", width - kSideArrow)->setDelay(dtickDelay);
  for (DisplayObject* dob : std::initializer_list<DisplayObject*>{m_timer, m_searching, m_buttonCancel})
    m_group->add(dob)->tweenTo("alpha", 0);
  return m_group;
}

void MiniWaitIndicator::expand() {
  resize(kWidthExpanded, 0)->setComplete({this, &MiniWaitIndicator::onResized, true})->start();
  swapArrows(true);
}

void MiniWaitIndicator::collapse() {
  resize(kWidthCollapsed, miniWaitIndicator_cpp::kDtickStep)
      ->setComplete({this, &MiniWaitIndicator::onResized, false})
      ->start();
  swapArrows(false);
}

void MiniWaitIndicator::onResized(bool fExpanded) {
  layOut(fExpanded);
  m_group = m_body->mkTweenerGroup(miniWaitIndicator_cpp::kDtickStep);
  for (Label* label : {m_timer, m_searching}) m_group->add(label)->tweenTo("alpha", 1);
  if (fExpanded) m_group->add(m_buttonCancel)->tweenTo("alpha", 1);
  m_group->start();
}

void MiniWaitIndicator::swapArrows(bool fExpanded) {
  for (Button* arrow : {m_arrowExpand, m_arrowCollapse}) {
    bool fActive = (arrow == m_arrowCollapse) == fExpanded;
    arrow->setTouchable(fActive);
    m_body->mkTweener(arrow, miniWaitIndicator_cpp::kDtickStep)->tweenFromTo("alpha", !fActive, fActive)->start();
  }
}

void MiniWaitIndicator::showGameFound() {
  if (m_group) m_group->dispose();
  layOut(true);
  for (DisplayObject* dob :
       std::initializer_list<DisplayObject*>{m_arrowExpand, m_arrowCollapse, m_buttonCancel, m_searching})
    dob->setVisible(false);
  m_panel->setWidth(kWidthExpanded);
  m_timer->setAlpha(1);
  m_buttonGo->setVisible(true);
  m_body->addText(LS("qy.brannock.lobby.gameday.game_found"), sized(TextStyles::GAME_FOUND_TEXT, 64),
                  {40, 40, kWidthExpanded - 80, 80});
  play(&Sounds::box_notify);
}

void MiniWaitIndicator::updateTime(const std::string& stTick) {
  m_timer->setSt(FS(stTick));
}

void MiniWaitIndicatorMediator(Mediator& mediator, MiniWaitIndicator& view) {
  using Self = MiniWaitIndicator;
  using Search = GameDayModel::Search;
  mediator.on(KlobbyGameDayEvent::kSearchChanged,
              {&view, [](Self* view) {
                 Search search = view->model<GameDayModel>().search;
                 view->setVisible(search == Search::Running || search == Search::Found);
                 if (search == Search::Running) view->reset();
               }});
  mediator.on(KlobbyGameDayEvent::kSearchTick,
              {&view, [](Self* view, const Record& record) { view->updateTime(TimeHelper::getClock(record.count)); }});
  mediator.on(KlobbyEvent::kGameFound, {&view, &Self::showGameFound});
  mediator.on(KlobbyGameDayEvent::kSearchClicked,
              {&view, [](Self* view, const Record& record) { view->send(KlobbyCommandEvent::kSearch, record); }});
  mediator.on(KlobbyGameDayEvent::kGoToGame,
              {&view, [](Self* view) { view->send(KlobbyCommandEvent::kPossibleMatchReply, {.flag = true}); }});
}

}  // namespace brannock
