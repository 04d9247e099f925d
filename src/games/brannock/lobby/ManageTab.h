#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The tile of a deck. A click opens the deck in the builder.
struct DeckEditView : LobbyView {
  DeckEditView(Context& context, const Deck& deck);
};

// The decks of one side, and the button for a new one.
class EditDeckSelection : public LobbyView {
 public:
  void refresh();

 protected:
  EditDeckSelection(Context& context, bool fOffense);

 private:
  void create();

  const bool m_fOffense;
  Ref<View> m_tiles;
};
struct OffenseEditDeckSelection : EditDeckSelection {
  explicit OffenseEditDeckSelection(Context& context) : EditDeckSelection(context, true) {}
};
struct DefenseEditDeckSelection : EditDeckSelection {
  explicit DefenseEditDeckSelection(Context& context) : EditDeckSelection(context, false) {}
};

// The decks of both sides, or the builder while one is edited.
class ManageTab : public LobbyView {
 public:
  explicit ManageTab(Context& context);
  void refresh();

 private:
  View* const m_decks;
  Ref<View> m_builder;
};

}  // namespace brannock
