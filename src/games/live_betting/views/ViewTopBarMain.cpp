/*
 * Builds the bar at the top of the room once and then keeps it in step with the room's mav. The
 * constructor lays out backgrounds, scoreboard and buttons, and subscribes to two sources. When
 * the mav fires its change trigger, update refreshes the sport tabs, the football background and
 * the scoreboard. Changes in the number of entry updates go to onEntryUpdates instead, which
 * drives the counter on the entries button.
 */
#include "games/live_betting/views/ViewTopBarMain.h"

#include "display/buttons/ButtonIcon.h"
#include "display/dialogs/StyleDialog.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

namespace live_betting {

namespace viewTopBarMain_cpp {

constexpr double yScoreboard = 190;
constexpr Rect kTab{40, 20, 404, 170}, kMyEntries{2090, 20, 575, 150};

}  // namespace viewTopBarMain_cpp

ViewTopBarMain::ViewTopBarMain(Autocleaner* owner, MavRoomLiveBetting* mav) : SpriteView(owner), m_mav(mav) {
  using namespace viewTopBarMain_cpp;
  addChild(mkImage(tx("frames/bkheader_main"), kWidthRoom, kHeightTopBar));
  // Added right after the general background, so that it covers that one when shown but stays
  // beneath the scoreboard and the buttons.
  addChild(m_backgroundOfFootball = mkImage(tx("frames/bkheader_main_nfl"), kWidthRoom, kHeightTopBar));
  m_backgroundOfFootball->setVisible(false);
  m_scoreboard = Put::at(this, make<ViewScoreboard>(this), {0, yScoreboard});

  auto style =
      buildButton("mytickets").slice(Slice3(75, 75)).styleText(white(KText::Label60)).duIconSpacing(20).finish();
  m_buttonMyEntries =
      mkButtonIconText(style, tx("icons/mytickets_sm"), LiveBettingCommon::st("my_entries_caps"), kMyEntries.width,
                       kMyEntries.height, {mav->mavEntries.get(), &MavEntries::command_open});
  Put::at(this, m_buttonMyEntries, {kMyEntries.x, kMyEntries.y});
  auto styleHelp = StyleButtonTx::clone(KstyleDialog::Standard->styleButtonHelp())
                       .ksoundClick(KsoundLiveBetting::MenuButton)
                       .finish();
  Put::left(this, mkButton(styleHelp, nullptr, -1, -1, {mav, &MavRoomLiveBetting::command_showHelp}),
            {kMyEntries.right() + 40, kMyEntries.center().y});

  // The counter sits on the middle of the button's left edge. It takes no touches, so that a tap
  // on it still reaches the button.
  m_counter = Put::at(this, make<Container>(), {kMyEntries.x, kMyEntries.center().y});
  Put::center(m_counter, mkImage(tx("icons/mytickets_counter")), {0, 0});
  m_labelCount = Put::center(m_counter, mkLabelNumber(0, white(KText::Label45Bold), 90, 90), {0, 0});
  m_counter->setTouchable(false);
  m_counter->setVisible(false);

  subscribeTrig(mav, mav->trig_changed, {this, &ViewTopBarMain::update});
  subscribe(mav->mavEntries, mav->mavEntries->prop_cEntryUpdates, {this, &ViewTopBarMain::onEntryUpdates});
}

ViewTopBarMain::~ViewTopBarMain() = default;

void ViewTopBarMain::update() {
  using viewTopBarMain_cpp::kTab;
  // A tab is made when the loop first reaches its index, the second one at x = 40 + 404 = 444, and
  // is reused afterwards. It keeps the sport it was made with, so the list of sports must keep its
  // order.
  for (std::size_t i = 0; const KSport* ksport : m_mav->rgksport()) {
    if (i == m_rgtab.size()) {
      auto tab = mkButtonIcon(KstyleLiveBetting::styleTabBig, txnameLeague(ksport, "lg"), kTab.width, kTab.height,
                              {m_mav.get(), &MavRoomLiveBetting::selectSport, ksport});
      m_rgtab.push_back(Put::at(this, tab, {kTab.x + double(i) * kTab.width, kTab.y}));
    }
    m_rgtab[i++]->setSelected(ksport == m_mav->ksport());
  }
  m_backgroundOfFootball->setVisible(m_mav->ksport() == KSport::ProFootball);
  LiveGame* game = m_mav->livegameShown();
  game ? m_scoreboard->showGame(game, m_mav->cache()) : m_scoreboard->showPlaceholder(m_mav->getUpcomingGameDetails());
}

void ViewTopBarMain::onEntryUpdates() {
  int32_t count = m_mav->mavEntries->cEntryUpdates();
  // The number stops at 99, so 120 updates show as 99. At 0 the counter is hidden.
  m_labelCount->setValue(std::min(count, 99));
  m_counter->setVisible(count > 0);
  KsoundLiveBetting::UpdateNotify->play(this);
}

}  // namespace live_betting
