#pragma once

#include "display/scrolling/SpriteScrollable.h"
#include "games/brannock/lobby/CardPages.h"

// The views of the deck builder. They exist only while a deck is being edited.
namespace brannock {

// A card that the player has, and how many copies are left. A click puts one into the deck.
class AddCardView : public LobbyView {
 public:
  AddCardView(Context& context, int32_t id);
  void refresh();

 private:
  CardSprite* const m_card;
  TextBox* const m_count;
};

class CardSelection : public CardPages {
 public:
  explicit CardSelection(Context& context) : CardPages(context, 5) {}

 private:
  bool fShows(const CardData& card) const override;
  void addCell(View& page, Point at, int32_t id) override { page.addMediated<AddCardView>(at, id); }
};

struct RefineOptionsManage : RefineOptions {
  explicit RefineOptionsManage(Context& context);
};

// A line in the list of the deck's cards. A click takes one copy out.
class CardInDeckView : public LobbyView {
 public:
  CardInDeckView(Context& context, int32_t id);
  void showCopies(int32_t ccopy);

 private:
  const int32_t m_id;
  int32_t m_ccopy = 0;
  Ref<View> m_texts;
};

// A graph of how many cards the deck has for each position.
class DeckBuilderGraph : public LobbyView {
 public:
  explicit DeckBuilderGraph(Context& context);
  void refresh();

 private:
  struct Bar {
    Kposition position;
    DisplayObject* filling;
    TextBox* text;
  };
  std::vector<Bar> m_rgbar;
};

class DeckBuilder : public LobbyView {
 public:
  explicit DeckBuilder(Context& context);
  // Shows the deck as it is now. The record's `count` is the `Objection` to the card that the player wanted to add.
  void refresh(const Record& record);

 private:
  void listCards();

  TextBox *m_count, *m_hint;
  Button *m_buttonFill, *m_buttonSave;
  Ref<SpriteScrollable> m_lines;
  // The lines by their cards' ids.
  std::map<int32_t, Ref<CardInDeckView>> m_mp_id_line;
};
void DeckBuilderMediator(Mediator& mediator, DeckBuilder& view);

}  // namespace brannock
