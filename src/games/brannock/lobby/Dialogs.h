#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The base of the lobby's dialogs: a sheet with a title and a row of buttons, its middle at the origin. Escape closes
// it; Enter presses the button that `addConfirm` has added.
class LobbyDialog : public LobbyView {
 public:
  void close();
  void onKey(int code) override;

 protected:
  LobbyDialog(Context& context, const FString& stTitle, const FString& st = {}, double height = 760);
  // These functions add a button to the row, from the left.
  Button* addChoice(const FString& st, const Clicked& functionClick);
  void addConfirm(const FString& st, const Clicked& functionClick) { m_buttonEnter = addChoice(st, functionClick); }
  void addCancel(const FString& st = LS("qy.button.cancel"));
  // Makes a click that sends an event and closes the dialog.
  Clicked closing(EventName name, const Record& record = {});

  static constexpr double kWidth = 1900;
  const Rect m_rc;

 private:
  Rect nextButton();

  View* m_buttons;
  Button* m_buttonEnter = nullptr;
};

template <class Dialog>
void openDialog(Context& context, Record record = {}) {
  record.dialog = &classOf<Dialog>;
  context.send(UIEvent::OPEN_DIALOG, record);
}

// Makes a click that opens a dialog, which gets the record.
template <class Dialog>
View::Clicked opening(View* view, Record record = {}) {
  record.dialog = &classOf<Dialog>;
  return view->sending(UIEvent::OPEN_DIALOG, record);
}

// The mediator of dialogs that wait for the server: once it has agreed, `CLOSE_DIALOG` closes them.
template <class Dialog>
void DialogMediator(Mediator& mediator, Dialog& view) {
  mediator.on(UIEvent::CLOSE_DIALOG, {&view, &LobbyDialog::close});
}

// Asks whether to buy as many packs as the record's `count` says.
struct DialogPurchasePacks : LobbyDialog {
  DialogPurchasePacks(Context& context, const Record& record);
};
void PurchasePacksMediator(Mediator& mediator, DialogPurchasePacks& view);

// Shows the card whose `id` the record has.
struct DialogExamineCard : LobbyDialog {
  DialogExamineCard(Context& context, const Record& record);
};
struct DialogSignCard : LobbyDialog {
  DialogSignCard(Context& context, const Record& record);
};
struct DialogReleaseCard : LobbyDialog {
  DialogReleaseCard(Context& context, const Record& record);
};
struct DialogDeleteCardInDeckWarning : LobbyDialog {
  DialogDeleteCardInDeckWarning(Context& context, const Record& record);
};
void ExamineCardMediator(Mediator& mediator, DialogExamineCard& view);
void SignCardMediator(Mediator& mediator, DialogSignCard& view);

// Creates a deck: for the offence if the record has the `flag`, otherwise for the defence.
class DialogCreateDeck : public LobbyDialog {
 public:
  DialogCreateDeck(Context& context, const Record& record);

 private:
  void create(bool fOffense);

  Ref<Textinput> m_input;
};
// Asks whether to save the deck, before the player leaves for `klobbytab`.
struct DialogSaveDeckWarning : LobbyDialog {
  DialogSaveDeckWarning(Context& context, const Record& record);
};
struct DialogDeleteDeckWarning : LobbyDialog {
  explicit DialogDeleteDeckWarning(Context& context);
};
struct DialogFillDeckWarning : LobbyDialog {
  explicit DialogFillDeckWarning(Context& context);
};
struct DialogTooManyDecks : LobbyDialog {
  explicit DialogTooManyDecks(Context& context);
};
void FillDeckWarningMediator(Mediator& mediator, DialogFillDeckWarning& view);

struct DialogDailyWorkouts : LobbyDialog {
  explicit DialogDailyWorkouts(Context& context);
};
struct DialogRemovedFromQueue : LobbyDialog {
  explicit DialogRemovedFromQueue(Context& context);
};
struct DialogLongSearchWarning : LobbyDialog {
  explicit DialogLongSearchWarning(Context& context);
};
void LongSearchWarningMediator(Mediator& mediator, DialogLongSearchWarning& view);

}  // namespace brannock
