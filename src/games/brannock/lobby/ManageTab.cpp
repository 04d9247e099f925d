#include "games/brannock/lobby/ManageTab.h"

#include "display/layout/Layr.h"
#include "games/brannock/lobby/DeckBuilder.h"
#include "games/brannock/lobby/Dialogs.h"

namespace brannock {
namespace manageTab_cpp {

constexpr Rect kRcSide{0, 0, 1290, 1790}, kRcTile{0, 0, 380, 500};
constexpr int32_t kColumns = 3;

}  // namespace manageTab_cpp

DeckEditView::DeckEditView(Context& context, const Deck& deck) : LobbyView(context) {
  using manageTab_cpp::kRcTile;
  addButton(KstyleButtonStyles::DECK_NAME_INPUT, kRcTile,
            sending(KlobbyCommandEvent::kSetCurrentDeckForEditing, {.id = deck.id}))
      ->setName(deck.stName);
  CardIds best = deck.cards;
  cards().sort(best);
  CardSprite* card = add<CardSprite>({kRcTile.width / 2, 190}, best.empty() ? CardSprite::kFaceDown : best[0]);
  card->setScale(0.66);
  card->setTouchable(false);
  addText(FS(deck.stName), sized(TextStyles::CARD_IN_DECK_VIEW_BOLD, 46), {16, 365, kRcTile.width - 32, 64});
  addText(say("lobby.deck.count", deck.cards.size(), Deck::kCards),
          colored(TextStyles::CARD_IN_DECK_VIEW_BOLD, deck.fFull() ? kLime : 0xFF7A59),
          {16, 425, kRcTile.width - 32, 56});
}

EditDeckSelection::EditDeckSelection(Context& context, bool fOffense) : LobbyView(context), m_fOffense(fOffense) {
  addPanel("frame/all_rounded_glass", manageTab_cpp::kRcSide);
  addText(stSide(fOffense), TextStyles::HEADER_WORD_ONE->clone().size(80).fAllCaps(true).kalignX(Kalign::Left).finish(),
          {60, 40, 700, 120});
  addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("lobby.deck.new"), {840, 40, 400, 120},
            {this, &EditDeckSelection::create});
}

void EditDeckSelection::create() {
  if (std::ssize(model<DecksModel>().decksOf(m_fOffense)) >= Deck::kDecksMost)
    return openDialog<DialogTooManyDecks>(context);
  openDialog<DialogCreateDeck>(context, {.flag = m_fOffense});
}

void EditDeckSelection::refresh() {
  using namespace manageTab_cpp;
  takeAway(m_tiles);
  m_tiles = add<View>({50, 200});
  int32_t i = 0;
  for (const Deck* deck : model<DecksModel>().decksOf(m_fOffense)) {
    m_tiles->addMediated<DeckEditView>({i % kColumns * (kRcTile.width + 25), i / kColumns * (kRcTile.height + 22)},
                                       *deck);
    if (++i == Deck::kDecksMost) break;
  }
  if (i == 0) m_tiles->addText(say("lobby.deck.none"), TextStyles::FUE_DECK, {0, 0, kRcSide.width - 100, 600});
}

ManageTab::ManageTab(Context& context) : LobbyView(context), m_decks(add<View>({})) {
  m_decks->add<OffenseEditDeckSelection>({120, 50});
  m_decks->add<DefenseEditDeckSelection>({1470, 50});
}

void ManageTab::refresh() {
  takeAway(m_builder);
  if (model<DecksModel>().draft) m_builder = addMediated<DeckBuilder>({});
  m_decks->setVisible(!m_builder);
}

}  // namespace brannock
