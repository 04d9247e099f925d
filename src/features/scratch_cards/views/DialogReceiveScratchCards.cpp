/*
 * Shows the received cards in a grid, with a last cell for the total won. build() does the work
 * when the model is ready; from then on the model leads. Each scratch plays a sound and scrolls to
 * its card, and when all are scratched the button for scratching gives way to one for closing with
 * OK. The cells are in the order of the model's list, so the index of a card is also that of its
 * cell, and the total follows at the index equal to the number of cards.
 */
#include <algorithm>

#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/layout/Put.h"
#include "display/lazy_list/LazyimgDob.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/texture_assets/ManifestTexture.h"
#include "features/scratch_cards/mavs/MavReceiveScratchCards.h"
#include "features/scratch_cards/views/DialogScratchCards.h"
#include "features/scratch_cards/views/ViewReceivedScratchcard.h"
#include "platform/glaze/Shapes.h"

namespace scratch_cards {
namespace dialogReceiveScratchCards_cpp {

constexpr int32_t kccolumn = 3, kcrow = 2, kccardKept = 5;
constexpr double kDyBand = 18, kVelocityScroll = 2500;

// A cell that makes its view only when createDob() is called, with the grid as the view's owner.
// Its pointers are plain, so the grid and the model must outlive it.
template <class View, class M>
class LazyimgCard : public LazyimgDob {
 public:
  LazyimgCard(ListboxLazy* grid, M* mav, double width, double height)
      : LazyimgDob(mav, width, height), m_grid(grid), m_mav(mav) {}

 private:
  Ref<DisplayObject> createDob() override { return make<View>(m_grid, m_mav); }

  ListboxLazy* const m_grid;
  M* const m_mav;
};
using LazyimgTotalWonCard = LazyimgCard<ViewTotalWonCard, MavReceiveScratchCards>;
using LazyimgScratchcard = LazyimgCard<ViewReceivedScratchcard, MavReceivedScratchcard>;

}  // namespace dialogReceiveScratchCards_cpp

DialogReceiveScratchCards::DialogReceiveScratchCards(Autocleaner* owner, MavReceiveScratchCards* mav)
    : DialogScratchCards(owner, mav, LS("qy.receivescratchy.title_none")), m_mav(mav) {
  subscribe(mav, mav->prop_fReady, {this, &DialogReceiveScratchCards::build}, mav->fReady());
}

void DialogReceiveScratchCards::build() {
  using namespace dialogReceiveScratchCards_cpp;
  int32_t ccard = m_mav->rgmavScratchcard()->length();
  // With no card at all, the title from the constructor stays.
  if (ccard == 1) setStTitle(LS("qy.receivescratchy.title_singlular"));
  if (ccard > 1) setStTitle(LS("qy.receivescratchy.title", ccard));
  m_buttonScratchAll =
      addConfirmButton(LS("qy.receivescratchy.scratch_all"), false, {this, &DialogReceiveScratchCards::onScratchAll});
  spriteContent()->removeChildren(true);
  // The panel leaves a band free above and below: of a content height of 400 it takes 364,
  // starting at 18.
  Put::at(spriteContent(), mkQuad(widthContent(), heightContent() - 2 * kDyBand, KstyleTextDialog::COLOR_WHITE, 0.1),
          {0, kDyBand});

  const char* txnameCard = "features/scratch_cards/scratchcard_up";
  // The texture of a card sets the size of a cell, from which the size of the grid follows.
  double widthCard = ManifestTexture::getWidth(txnameCard), heightCard = ManifestTexture::getHeight(txnameCard);
  m_grid = make<ListboxLazy>(
      this, KstyleGame::Listbox->clone().crocoGrid(kccolumn).duGridSpacing(widthCard).duMainSpacing(0).finish(),
      kccolumn * widthCard + KstyleGame::dxScrollbar, kcrow * heightCard, kccardKept);
  // The total takes a cell too. Five cards and the total just fill the six cells, so scrolling by
  // hand starts with the sixth card.
  m_grid->setFEnableUserScrolling(ccard >= kccolumn * kcrow);
  for (MavReceivedScratchcard* mav : *m_mav->rgmavScratchcard()) {
    m_grid->rglazyimg().push(make<LazyimgScratchcard>(m_grid, mav, widthCard, heightCard));
  }
  m_grid->rglazyimg().push(make<LazyimgTotalWonCard>(m_grid, m_mav, widthCard, heightCard));
  // A single row is centred.
  double widthUsed = std::min(ccard + 1, kccolumn) * widthCard,
         heightUsed = (ccard < kccolumn ? 1 : kcrow) * heightCard;
  // The width of the scrollbar is left out of the sum, so the cards are centred and not the cards
  // with the bar.
  Put::at(spriteContent(), m_grid, {(widthContent() - widthUsed) / 2, (heightContent() - heightUsed) / 2});
  // The grid was made for two full rows and is cut down when the cells fit in one.
  if (ccard < kccolumn) m_grid->resize(widthUsed + KstyleGame::dxScrollbar, heightUsed);

  // The handlers use the grid and the button, so they are subscribed only after both have been
  // made.
  subscribeTrig(m_mav, m_mav->trig_scratched, {this, &DialogReceiveScratchCards::onScratched});
  subscribe(m_mav, m_mav->prop_fAllScratched, {this, &DialogReceiveScratchCards::showAllScratched});
}

void DialogReceiveScratchCards::onScratchAll() {
  // The scratches are spread over time, and a second press meanwhile would queue them again.
  m_buttonScratchAll->setEnabled(false);
  m_mav->command_scratchAll();
}

void DialogReceiveScratchCards::onScratched() {
  soundManager->play("scratch_card");
  scrollTo(m_mav->rgmavScratchcard()->indexOf(m_mav->mavScratchedLast()));
}

void DialogReceiveScratchCards::showAllScratched() {
  removeBottomButton(m_buttonScratchAll);
  takeAway(m_buttonScratchAll);
  buttonEnter = addConfirmButton(LS("qy.button.ok"));
  // The index is one past the last card, which is the cell of the total. The model checks for the
  // end after it has fired the trigger, so this scroll follows the one to the last card.
  scrollTo(m_mav->rgmavScratchcard()->length());
}

void DialogReceiveScratchCards::scrollTo(int32_t icell) {
  m_grid->lazyscroll().ensureVisible(m_grid->rglazyimg().getAt(icell), false,
                                     dialogReceiveScratchCards_cpp::kVelocityScroll);
}

}  // namespace scratch_cards
