/*
 * Shows the open lottery and turns the player's taps into commands for its model. Dialogs don't
 * open from the tap itself: the tap issues a command, the model changes a property, and the
 * subscription made in the constructor then shows the dialog. The countdown keeps itself going
 * through a timer, while the tickets button is replaced as a whole when the list of tickets
 * changes.
 */
#include "games/lottery/views/ViewLottery.h"

#include <algorithm>
#include <cmath>

#include "app/model_view/bindDialog.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "games/lottery/views/KstyleLottery.h"
#include "games/lottery/views/LotteryDialogs.h"
#include "platform/glaze/Shapes.h"
#include "services/localization/TimeHelper.h"

namespace lottery {
namespace viewLottery_cpp {

constexpr double kMargin = 90, kWidthTickets = 460, kHeightTickets = 452, kDxCount = 26, kYCount = 319;
constexpr Rect kRcBoard{1180, 70, 1600, 500}, kRcTitle{1180, 142, 1600, 90}, kRcJackpot{1280, 225, 1400, 180};
constexpr Rect kRcTime{1180, 400, 1600, 100};

}  // namespace viewLottery_cpp

ViewLottery::ViewLottery(ViewRoomLottery* viewRoom, MavLottery* mav) : ViewLotteryScreen(viewRoom), m_mav(mav) {
  using viewLottery_cpp::kMargin;
  addBoard();
  Ref<StyleButton> style = KstyleLottery::styleButtonLottery();
  Ref<ButtonText> rules = mkButtonText(style, LS("qy.ultraball.button.rules"), style->widthDefault(),
                                       style->heightDefault(), {this, &ViewLottery::onRules});
  rules->setPosition(kMargin, ViewRoom::heightRoom - rules->height() - kMargin);
  addChild(rules);
  subscribe(mav, mav->prop_mavDialogRules, {this, &ViewLottery::showRules});
  subscribe(mav, mav->prop_mavDialogLottoOverview, {this, &ViewLottery::showOverview});
  // This handler creates m_buttonTickets, which onWaiting later enables or disables, so it is set
  // up ahead of the waiting subscription.
  subscribeVector(mav->rgMavLottoTickets, {this, &ViewLottery::buildTicketsButton}, true);
  subscribe(mav, mav->prop_stWaiting, {this, &ViewLottery::onWaiting});
  bindWait(this, mav, mav->prop_stWaiting, mav->stWaiting(), LS("qy.ultraball.waitindicator.please_wait"));
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.oops"), {mav, &MavLottery::command_clearError});
  buildScenery();
}

ViewLottery::~ViewLottery() = default;

void ViewLottery::addBoard() {
  using namespace viewLottery_cpp;
  using namespace gamekit;
  addPicture(this, KstyleLottery::txname("frames/board"), kRcBoard.center());
  addCaption(this, LS("qy.ultraball.jackpot"), styleCaption(72), kRcTitle);
  // A negative gem jackpot is raised to 0 before the cast, which would otherwise turn -1 into
  // 4294967295.
  KstyleLottery::addPrize(this, {m_mav->coinJackpot, uint32_t(std::max(m_mav->gemJackpot, 0))}, kRcJackpot, 130,
                          KstyleLottery::colorGold);
  m_labelTime = addCaption(this, {}, styleCaption(68), kRcTime);
  // Fills the label for the first time and starts the timer chain, so m_labelTime must be set by
  // now.
  tick();
}

void ViewLottery::tick() {
  double left = m_mav->secondsLeft();
  m_labelTime->setSt(left > 0 ? LS("qy.ultraball.countdown", TimeHelper::getClock(int64_t(std::ceil(left))))
                              : LS("qy.ultraball.countdown.over"));
  // Wakes just after the next whole second is crossed. With 12.3 seconds left the clock shows 13
  // and the timer runs 301 ms; then about 11.999 are left, which round up to 12. The extra
  // millisecond avoids waking on the boundary and showing the same second again. At zero the chain
  // ends.
  if (left > 0) m_timerTick.start(int32_t(std::fmod(left, 1) * 1000) + 1, {this, &ViewLottery::tick});
}

void ViewLottery::buildTicketsButton() {
  using namespace viewLottery_cpp;
  takeAway(m_buttonTickets);
  Ref<Container> content;
  // Without tickets the content stays null, and that also selects the buying style for the button
  // below.
  if (m_mav->cTickets() > 0) {
    content = make<Container>();
    // Gives the content the button's full size, so that the count can be placed from the button's
    // corner. A count 100 wide lands at x = (460 - 100) / 2 + 26 = 206.
    content->addChild(mkQuad(kWidthTickets, kHeightTickets, 0, 0));
    Ref<LabelNumber> count = mkLabelNumber(m_mav->cTickets(), KstyleLottery::styleAller50PtBoldWhite());
    count->setPosition((kWidthTickets - count->width()) / 2 + kDxCount, kYCount);
    content->addChild(count);
  }
  m_buttonTickets = mkButton(content ? KstyleLottery::styleMyTickets() : KstyleLottery::styleBuyCards(), content,
                             kWidthTickets, kHeightTickets, {this, &ViewLottery::onTickets});
  m_buttonTickets->setPosition(ViewRoom::widthRoom - kWidthTickets - kMargin,
                               ViewRoom::heightRoom - kHeightTickets - kMargin);
  addChild(m_buttonTickets);
}

void ViewLottery::onRules() {
  m_mav->command_showRulesDialog();
  play("rules_button");
}

void ViewLottery::onTickets() {
  // The model can end before this screen does, so a late tap is dropped here.
  if (m_mav->fDisposed()) return;
  m_mav->command_showLottoOverviewDialog();
  play("menu_button");
}

void ViewLottery::onWaiting() {
  m_buttonTickets->setEnabled(!m_mav->stWaiting());
}

void ViewLottery::showRules() {
  make<DialogRules>(this, m_mav->rgLottoRules)->showModal(Kmodal::Shell);
}

// Opens the overview. Its model owns it, since that may end before this screen does.
void ViewLottery::showOverview() {
  make<DialogLottoOverview>(m_mav->mavDialogLottoOverview().get())->showModal(Kmodal::Shell);
}

}  // namespace lottery
