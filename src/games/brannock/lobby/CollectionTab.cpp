#include "games/brannock/lobby/CollectionTab.h"

#include "games/brannock/lobby/DialogOpenPack.h"
#include "games/brannock/lobby/Dialogs.h"

namespace brannock {

CardView::CardView(Context& context, int32_t id)
    : LobbyView(context),
      m_card(add<CardSprite>({}, id)),
      m_count(addText({}, sized(TextStyles::CARD_IN_DECK_VIEW_BOLD, 44), around({0, 280}, 340, 60))) {
  m_card->onClick(
      {this, [](CardView* view) { openDialog<DialogExamineCard>(view->context, {.id = view->m_card->id()}); }});
}

void CardView::refresh() {
  int32_t owned = held().countOf(m_card->id());
  m_card->setDimmed(owned == 0);
  m_count->setSt(owned ? say("lobby.copies", owned)
                       : say("lobby.scouting.price", Prices::toSign(cards()[m_card->id()].rarity)));
}

bool CardCollection::fShows(const CardData& card) const {
  const CollectionModel& all = model<CollectionModel>();
  return all.refinement.fAdmits(card) && (all.fScouting || held().countOf(card.id) > 0);
}

RefineOptionsCollection::RefineOptionsCollection(Context& context)
    : RefineOptions(context, context.get<CollectionModel>().refinement, false) {
  for (bool fOffense : {true, false}) addChip(Refinement::Side, fOffense, stSide(fOffense), 284);
  for (bool fOffense : {true, false}) addPositions(fOffense);
  addPowersAndRarities();
}

CardCollectionHeader::CardCollectionHeader(Context& context) : LobbyView(context) {
  m_title = addText({}, sized(TextStyles::COLLECTION_WHITE_TITLE, 72), {0, 0, 1400, 110});
  m_buttonScouting = addButton(KstyleButtonStyles::CHIP, say("lobby.scouting.mode"), {2160, 5, 420, 100},
                               {this, &CardCollectionHeader::toggleScouting});
}

void CardCollectionHeader::toggleScouting() {
  play(&Sounds::scout_mode_toggle);
  send(KlobbyCommandEvent::kSetScoutingMode, {.flag = !model<CollectionModel>().fScouting});
}

void CardCollectionHeader::refresh() {
  bool fScouting = model<CollectionModel>().fScouting;
  m_title->setSt(fScouting ? say("lobby.scouting.title")
                           : say("lobby.collection.title", held().mp_id_count.size(), cards().ids().size()));
  m_buttonScouting->setSelected(fScouting);
}

ScoutingPoints::ScoutingPoints(Context& context) : LobbyView(context) {
  addPanel("frame/currency_field", {0, 0, 600, 100}, 30);
  m_points = addText({}, TextStyles::RELEASE_TEXT, {20, 0, 560, 100});
  explain(this, say("lobby.scouting.help"));
}

OpenPacksPrompt::OpenPacksPrompt(Context& context) : LobbyView(context) {
  constexpr Rect kRcButton{1980, 40, 560, 140};
  addPanel("frame/all_rounded_glass", {0, 0, 2580, 220});
  addImage("lobby/frame/pack", {50, -25, 165, 233});
  m_text = addText({}, sized(TextStyles::COLLECTION_WHITE_TITLE, 64), {270, 0, 1660, 220});
  m_buttonOpen =
      addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("lobby.pack.open"), kRcButton, {&context, &openPackDialog});
  m_buttonStore = addButton(KstyleButtonStyles::SILVER_BUTTON, say("lobby.pack.get"), kRcButton,
                            sending(KlobbyEvent::kTabSelected, {.klobbytab = KbrannockLobbyTab::Store}));
}

void OpenPacksPrompt::refresh() {
  int32_t cpack = held().cpack;
  m_text->setSt(say(cpack == 0 ? "lobby.pack.none" : cpack == 1 ? "lobby.pack.one" : "lobby.pack.some", cpack));
  m_buttonOpen->setVisible(cpack > 0);
  m_buttonStore->setVisible(cpack == 0);
}

CollectionTab::CollectionTab(Context& context) : LobbyView(context) {
  constexpr double kX = 150;
  add<CardCollectionHeader>({kX, 35});
  add<ScoutingPoints>({kX + 1530, 40});
  add<RefineOptionsCollection>({kX, 170});
  add<CardCollection>({kX - 12, 310});
  add<OpenPacksPrompt>({kX, 1630});
}

}  // namespace brannock
