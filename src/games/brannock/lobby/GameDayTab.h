#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// The deck with which a side plays: its name and its three best cards.
class DeckPlayView : public LobbyView {
 public:
  DeckPlayView(Context& context, bool fOffense) : LobbyView(context), m_fOffense(fOffense) {}
  void refresh();

 private:
  const bool m_fOffense;
};

// The mean value of a deck, and its cards by position.
class DeckOverview : public LobbyView {
 public:
  DeckOverview(Context& context, bool fOffense) : LobbyView(context), m_fOffense(fOffense) {}
  void refresh();

 private:
  const bool m_fOffense;
};

// A panel with a side's deck and its overview, and arrows to the side's other full decks.
class PlayDeckSelection : public LobbyView {
 public:
  void refresh();

 protected:
  PlayDeckSelection(Context& context, bool fOffense);

 private:
  const bool m_fOffense;
  std::array<Button*, 2> m_rgarrow{};
};
struct OffensePlayDeckSelection : PlayDeckSelection {
  explicit OffensePlayDeckSelection(Context& context) : PlayDeckSelection(context, true) {}
};
struct DefensePlayDeckSelection : PlayDeckSelection {
  explicit DefensePlayDeckSelection(Context& context) : PlayDeckSelection(context, false) {}
};

struct PlayPractice : LobbyView {
  explicit PlayPractice(Context& context);
};

class SearchForGame : public LobbyView {
 public:
  explicit SearchForGame(Context& context);
  void refresh();

 private:
  View *m_invitation, *m_searching;
  Button *m_buttonSearch, *m_buttonCancel;
};

class GameDayTab : public LobbyView {
 public:
  explicit GameDayTab(Context& context);
  void refresh();

 private:
  View *m_practice, *m_search;
};
void GameDayTabMediator(Mediator& mediator, GameDayTab& view);

}  // namespace brannock
