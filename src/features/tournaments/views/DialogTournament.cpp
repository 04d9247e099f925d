/*
 * Holds what the tournament dialogs share: the end of the wait that awaitList starts, the list
 * style and the choice of a logo. Either onList or onNoList takes the spinner away, and then the
 * content is built or a notice closes the dialog.
 */
#include "features/tournaments/views/DialogTournament.h"

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/Gamecat.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"

namespace tournaments {

DialogTournament::DialogTournament(Autocleaner* owner, double width, double height, const FString& stTitle)
    : DialogView(owner, KstyleDialog::Standard, nullptr, width, height, stTitle, false) {
  fAutoRemoveAndDisposeOnClose = false;
}

void DialogTournament::onList(const Callback<void()>& functionBuild) {
  takeAway(m_spinner);
  functionBuild();
}

// Without a stage it calls itself again with a delay of 0, and the spinner stays meanwhile.
void DialogTournament::onNoList() {
  // The dialog isn't on the stage yet: a notice that opened before it would lie beneath it.
  if (!stage()) return after(this, 0, {this, &DialogTournament::onNoList});
  takeAway(m_spinner);
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.tourney.error.title"), LS("qy.tourney.error.list"),
                         Messagebox::Told{this, &DialogTournament::close})
      ->showModal(Kmodal::Shell);
}

Ref<ListboxLazy> DialogTournament::mkList(double width, double height, int32_t crowKept) {
  // The spacing is changed on a clone, so other lists with this style keep theirs.
  return make<ListboxLazy>(this, KstyleGame::Listbox->clone().duMainSpacing(0).finish(), width, height, crowKept);
}

std::string DialogTournament::txnameLogo(int32_t gameid, std::string_view txnameUnknown) {
  const DefGame* defGame = DefGame::fromGameid(gameid);
  // The fallback serves both an unknown id and a game that Slots doesn't list.
  return defGame && KgamecatCorvella::Slots.fLists(defGame) ? defGame->txnameLogo : std::string(txnameUnknown);
}

}  // namespace tournaments
