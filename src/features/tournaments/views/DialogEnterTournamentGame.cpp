/*
 * Shows a tournament's prizes and its offer, and lets the player pay the fee or resume. The
 * constructor builds both halves first and then subscribes to the model, which drives everything
 * after that: update copies the remaining time and the state of the button, onError shows a
 * notice, and fReadyToClose closes the dialog. The Enter button just calls the model's
 * command_enter, so the dialog itself decides nothing about the entry.
 */
#include "features/tournaments/views/DialogEnterTournamentGame.h"

#include "core/display_strings/FString.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/StyleDialog.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/tournaments/mavs/MavEnterTournamentGame.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {
namespace dialogEnterTournamentGame_cpp {

// All eight rows would need 8 * 127 = 1016. The list takes its real height from the space below
// the caption.
constexpr double PRIZE_VIEW_WIDTH = 920, PRIZE_VIEW_HEIGHT = 127, PRIZE_VIEW_PADDING = 45;
constexpr int32_t N_VISIBLE_PRIZES = 8;
// The captions start at 1060 and their values at 1060 + 290 = 1350.
constexpr double kXOffer = 1060, kXValues = kXOffer + 290, kYTime = 660, kYDivider = 850, kYFee = 925;

// The background is 4 lower than the row. That leaves a gap between the prizes, as mkList puts
// none between its rows.
void fillPrize(SpriteRow* row, MavTournamentPrize* mav, double width, double height) {
  using Text = KstyleTextDialog;
  row->addChild(row->mkQuad(width, height - 4, Text::COLOR_WHITE, Text::TRANSPARENCY_SEMI_LIGHT_BG));
  Put::left(row, row->mkLabel(LS("qy.enter.tourny.rank", mav->rank), Text::BODY_MEDIUM_WHITE),
            {PRIZE_VIEW_PADDING, height / 2});
  // With a width of 920 the coins start at about 521.
  Put::left(row, row->mkLabelCoin(mav->coin, Text::BODY_MEDIUM_WHITE_MONEY_ABBREVIATE), {width / 3 * 1.7, height / 2});
}

}  // namespace dialogEnterTournamentGame_cpp

DialogEnterTournamentGame::DialogEnterTournamentGame(Autocleaner* owner, MavEnterTournamentGame* mav)
    : DialogTournament(owner, Text::MEDIUM_DIALOG_WIDTH, Text::MEDIUM_DIALOG_HEIGHT_SANS_BUTTONS,
                       LS("qy.enter.tourny.title")),
      m_mav(mav) {
  // Both halves must exist before the subscriptions, because update writes to m_labelTime and
  // m_buttonEnter without a test for null.
  buildPrizes();
  buildOffer();
  subscribe(mav, mav->prop_stTimeLeft, {this, &DialogEnterTournamentGame::update});
  // Only this subscription calls update at once. One call is enough, since it sets the time as
  // well as the button.
  subscribe(mav, mav->prop_fCanEnter, {this, &DialogEnterTournamentGame::update}, true);
  subscribe(mav, mav->prop_stError, {this, &DialogEnterTournamentGame::onError});
  subscribe(mav, mav->prop_fReadyToClose, {this, &DialogEnterTournamentGame::close});
}

void DialogEnterTournamentGame::buildPrizes() {
  using namespace dialogEnterTournamentGame_cpp;
  Ref<Label> caption =
      Put::at(spriteContent(),
              mkLabel(LS("qy.enter.tourny.actual_prizes_based"), Text::BODY_MEDIUM_LTGREEN, PRIZE_VIEW_WIDTH), {});
  // The caption's height is measured because its text may wrap. If it is 60 high, the list starts
  // at 100 and takes the rest of the content's height.
  double yList = caption->height() + 40;
  Put::at(spriteContent(), mkList(PRIZE_VIEW_WIDTH, heightContent() - yList, N_VISIBLE_PRIZES), {0, yList})
      ->syncSimple<MavTournamentPrize>(m_mav->rgMavTournamentPrize(), PRIZE_VIEW_WIDTH, PRIZE_VIEW_HEIGHT, &fillPrize);
}

void DialogEnterTournamentGame::buildOffer() {
  using namespace dialogEnterTournamentGame_cpp;
  Container* content = spriteContent();
  const Tourney& tourney = *m_mav->tourney;
  // The logo is fitted into a box of 1000 by 620, which ends above the time at 660.
  HelperDob::addFitted(content,
                       mkImage(txnameLogo(tourney.gameid, "features/enter_tournament_game/quimble_logo")).get(),
                       {kXOffer, 0, 1000, 620});

  Put::at(content, mkLabel(LS("qy.enter.tourny.time_left"), Text::SMALL_BUTTON_WHITE), {kXOffer, kYTime + 8});
  // Starts empty, and update puts the time in.
  m_labelTime = Put::at(content, mkLabel({}, Text::BODY_LARGE_WHITE), {kXValues, kYTime});
  Put::at(content, ImageHelper::buildDivider(this, 950), {kXOffer, kYDivider});
  Ref<Label> caption =
      Put::at(content, mkLabel(LS("qy.enter.tourny.entry_fee"), Text::SMALL_BUTTON_WHITE), {kXOffer, kYFee});
  // Put::left takes the middle of the left edge, so the larger fee is centred on its caption. A
  // caption 50 high puts it at 925 + 25 = 950.
  Point atFee{kXValues, kYFee + caption->height() / 2};
  Ref<LabelCoin> fee =
      Put::left(content, mkLabelCoin(tourney.coinEntry.toNumber(), Text::BODY_LARGE_WHITE_MONEY_ABBREVIATE), atFee);
  // An entry that was begun before is marked as paid. This is read once, while the dialog is
  // built. The note follows the fee's measured width, so it can't overlap a long amount.
  if (tourney.fPartialComplete()) {
    Put::left(content, mkLabel(LS("qy.enter.tourny.paid"), Text::BODY_MEDIUM_LTGREEN),
              atFee + Point{fee->width() + 30, 0});
  }

  m_buttonEnter = mkButtonText(style()->styleButtonConfirm(), LS("qy.button.enter"), -1, -1,
                               {m_mav.get(), &MavEnterTournamentGame::command_enter});
  // Half the button's height is taken off because Put::right takes the vertical middle. The lower
  // edge so meets the bottom of the content.
  Put::right(content, m_buttonEnter, {widthContent(), heightContent() - m_buttonEnter->height() / 2});
}

void DialogEnterTournamentGame::update() {
  m_labelTime->setSt(m_mav->stTimeLeft());
  m_buttonEnter->setEnabled(m_mav->fCanEnter());
}

// If the tournament can't be entered any more, closing the notice closes the dialog, too.
void DialogEnterTournamentGame::onError() {
  // The property also changes when the error is cleared, and then there is nothing to show.
  if (!m_mav->stError()) return;
  // Stays empty while the tournament can still be entered, so the dialog remains open for another
  // try. This is decided when the notice opens, not when it is dismissed.
  Messagebox::Told functionDismissed;
  if (!m_mav->fCanEnter()) functionDismissed = {this, &DialogEnterTournamentGame::close};
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.tourney.error.title"), m_mav->stError(),
                         functionDismissed)
      ->showModal(Kmodal::Shell);
}

}  // namespace tournaments
