#pragma once

#include "games/brannock/lobby/CardPages.h"

// These exist only while there is a draft.
namespace brannock {

// A card that the player has, and how many of it are left. A click puts it in.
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

// A line of the deck's list. A click takes one copy out.
class CardInDeckView : public LobbyView {
 public:
  CardInDeckView(Context& context, int32_t id);
  void showCopies(int32_t ccopy);

 private:
  const int32_t m_id;
  int32_t m_ccopy = 0;
  Ref<View> m_texts;
};

// The draft's cards by position.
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
  // The `count` is what has kept a card out, if anything.
  void refresh(const Record& record);

 private:
  void listCards();

  TextBox *m_count, *m_hint;
  Button *m_buttonFill, *m_buttonSave;
  // By card.
  std::map<int32_t, Ref<CardInDeckView>> m_mp_id_line;
};
void DeckBuilderMediator(Mediator& mediator, DeckBuilder& view);

}  // namespace brannock
