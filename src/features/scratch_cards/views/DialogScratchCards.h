#pragma once

#include "app/startup/DialogOnboard.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/dialogs/StyleDialog.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "features/scratch_cards/mavs/MavReceiveScratchCards.h"
#include "features/scratch_cards/mavs/MavSendScratchCards.h"

namespace scratch_cards {

using namespace app;

// The base of both dialogs: their size, the help, and a spinner until their Mav is ready.
class DialogScratchCards : public DialogOnboard {
 protected:
  template <class M>
  DialogScratchCards(Autocleaner* owner, M* mav, const FString& stTitle)
      : DialogOnboard(owner, mav, KstyleDialog::Standard, KstyleTextDialog::MEDIUM_DIALOG_WIDTH,
                      KstyleTextDialog::MEDIUM_DIALOG_HEIGHT, stTitle) {
    addHelpButton({this, &DialogScratchCards::showHelp});
    if (!mav->fReady()) spriteContent()->addChild(KstyleGame::mkSpinner(this, widthContent(), heightContent()));
  }

 private:
  void showHelp() { showNotice(LS("qy.receivescratchy.help_title.guide_to"), LS("qy.receivescratchy.help_body")); }
};

// The received cards in a grid, followed by a card with their sum.
class DialogReceiveScratchCards : public DialogScratchCards {
 public:
  DialogReceiveScratchCards(Autocleaner* owner, MavReceiveScratchCards* mav);

 private:
  void build();
  void onScratchAll();
  void onScratched();
  void showAllScratched();
  void scrollTo(int32_t icell);

  const Ref<MavReceiveScratchCards> m_mav;
  Ref<Button> m_buttonScratchAll;
  Ref<ListboxLazy> m_grid;
};

// The dialog in which cards are sent. Players who have sent a card are at the left, the other friends at the right.
class DialogSendScratchCards : public DialogScratchCards {
 public:
  DialogSendScratchCards(Autocleaner* owner, MavSendScratchCards* mav);

 private:
  void build();
  void showFriends();
  Ref<Container> addList(double x, const FString& stHeading, MavSendScratchCards::Rows* rgmav);
  void onSelectAll(Triggering* checkbox);

  const Ref<MavSendScratchCards> m_mav;
  Ref<Container> m_friends;
};

}  // namespace scratch_cards
