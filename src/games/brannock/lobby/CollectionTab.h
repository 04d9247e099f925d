#pragma once

#include "games/brannock/lobby/CardPages.h"

namespace brannock {

// A card, and how many copies of it the player has. A click opens its details.
class CardView : public LobbyView {
 public:
  CardView(Context& context, int32_t id);
  void refresh();

 private:
  CardSprite* const m_card;
  TextBox* const m_count;
};

// The player's cards. In scouting mode the ones that he lacks are shown too.
class CardCollection : public CardPages {
 public:
  explicit CardCollection(Context& context) : CardPages(context, 7) {}

 private:
  bool fShows(const CardData& card) const override;
  void addCell(View& page, Point at, int32_t id) override { page.addMediated<CardView>(at, id); }
};

struct RefineOptionsCollection : RefineOptions {
  explicit RefineOptionsCollection(Context& context);
};

class CardCollectionHeader : public LobbyView {
 public:
  explicit CardCollectionHeader(Context& context);
  void refresh();

 private:
  void toggleScouting();

  TextBox* m_title;
  Button* m_buttonScouting;
};

class ScoutingPoints : public LobbyView {
 public:
  explicit ScoutingPoints(Context& context);
  void refresh() { m_points->setSt(say("lobby.scouting.have", held().points)); }

 private:
  TextBox* m_points;
};

// Offers to open the player's packs, or else leads to the store.
class OpenPacksPrompt : public LobbyView {
 public:
  explicit OpenPacksPrompt(Context& context);
  void refresh();

 private:
  TextBox* m_text;
  Button *m_buttonOpen, *m_buttonStore;
};

struct CollectionTab : LobbyView {
  explicit CollectionTab(Context& context);
};

}  // namespace brannock
