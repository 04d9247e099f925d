#include "games/brannock/lobby/DeckBuilder.h"

#include <algorithm>

#include "display/layout/Layr.h"
#include "display/layout/Thumb.h"
#include "gamekit/sports/model/SportsCommon.h"
#include "games/brannock/lobby/Dialogs.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"

namespace brannock {
namespace deckBuilder_cpp {

constexpr Rect kRcList{1930, 30, 910, 1830}, kRcGraph{0, 0, 1830, 370};
constexpr int32_t kLinesInColumn = 15;
constexpr double kWidthBar = 1000, kWidthLine = 425, kSizeValue = 66, kGapLines = 8, kYLines = 190;

double heightLine() {
  return forThumb(74, kGapLines);
}

const Deck& draftOf(const View& view) {
  return view.model<DecksModel>().draft.value();
}

}  // namespace deckBuilder_cpp

AddCardView::AddCardView(Context& context, int32_t id)
    : LobbyView(context),
      m_card(add<CardSprite>({}, id)),
      m_count(addText({}, sized(TextStyles::CARD_IN_DECK_VIEW_BOLD, 42), around({0, 280}, 340, 60))) {
  m_card->onClick({this, [](AddCardView* view) { view->send(KlobbyEvent::kCardAdded, {.id = view->m_card->id()}); }});
}

void AddCardView::refresh() {
  int32_t used = deckBuilder_cpp::draftOf(*this).countOf(m_card->id()),
          usable = std::min(held().countOf(m_card->id()), Deck::kCopiesMost);
  m_card->setDimmed(used >= usable);
  m_count->setSt(say("lobby.deck.used", used, usable));
}

bool CardSelection::fShows(const CardData& card) const {
  return card.fOffense == deckBuilder_cpp::draftOf(*this).fOffense && held().countOf(card.id) > 0 &&
         model<DecksModel>().refinement.fAdmits(card);
}

RefineOptionsManage::RefineOptionsManage(Context& context)
    : RefineOptions(context, context.get<DecksModel>().refinement, true) {
  addPositions(deckBuilder_cpp::draftOf(*this).fOffense);
  addPowersAndRarities();
}

CardInDeckView::CardInDeckView(Context& context, int32_t id) : LobbyView(context), m_id(id) {
  using namespace deckBuilder_cpp;
  const CardData& card = cards()[id];
  addButton(KstyleButtonStyles::DECK_NAME_INPUT, {0, 0, kWidthLine, heightLine()},
            sending(KlobbyEvent::kCardRemoved, {.id = id}));
  Rect rcValue{4, (heightLine() - kSizeValue) / 2, kSizeValue, kSizeValue};
  addImage(text(card.fPlayer() ? "cards/corner_marker_" : "cards/momentum_frame_", nameOf(card.rarity)), rcValue)
      ->setTouchable(false);
  addText(FS(text(card.fPlayer() ? card.value : card.cost)), sized(TextStyles::CARD_FANTASY_VALUE, 42), rcValue);
}

// Updates the number of copies. The button is kept, so that each of several quick clicks takes a copy out.
void CardInDeckView::showCopies(int32_t ccopy) {
  using deckBuilder_cpp::heightLine;
  if (std::exchange(m_ccopy, ccopy) == ccopy) return;
  takeAway(m_texts);
  m_texts = add<View>({});
  const CardData& card = cards()[m_id];
  std::string stName = AbilitiesModel::nameOf(card).toString();
  if (card.fPlayer()) stName = text(nameOf(card.position), " ", stName.substr(stName.find(' ') + 1));
  m_texts->addText(FS(stName), TextStyles::CARD_IN_DECK_VIEW, {84, 0, ccopy > 1 ? 270. : 325., heightLine()});
  if (ccopy > 1)
    m_texts->addText(say("lobby.copies", ccopy), colored(TextStyles::CARD_IN_SELECTED_NUMBER, kLime),
                     {355, 0, 56, heightLine()});
}

DeckBuilderGraph::DeckBuilderGraph(Context& context) : LobbyView(context) {
  using namespace deckBuilder_cpp;
  addPanel("lobby/frame/refine_bkgd", kRcGraph, 50);
  std::vector<Kposition> positions = positionsOf(draftOf(*this).fOffense);
  positions.push_back(Kposition::Power);
  double y = 28;
  for (Kposition position : positions) {
    addImage(position == Kposition::Power ? "icons/powerup_icon" : text("icons/rps_", nameOf(signOf(position))),
             {40, y + 4, 68, 68});
    addText(stPosition(position), TextStyles::MINI_POSITION, {115, y, 160, 76});
    addQuad({290, y + 18, kWidthBar, 40}, 0xC9CED6);
    DisplayObject* filling = addQuad({290, y + 18, kWidthBar, 40}, StaticSettings::RPS_STRENGTH_COLOR);
    filling->setScaleX(0);
    m_rgbar.push_back(
        {position, filling, addText({}, sized(TextStyles::COLLECTION_GREY_TITLE, 44), {1320, y, 470, 76})});
    y += 79;
  }
  play(&Sounds::graph);
}

void DeckBuilderGraph::refresh() {
  constexpr double kCountFull = 15;
  for (const Bar& bar : m_rgbar) {
    CardIds ids = deckBuilder_cpp::draftOf(*this).cards;
    std::erase_if(ids, [&](int32_t id) { return cards()[id].position != bar.position; });
    tween(bar.filling, 120)->tweenTo("scaleX", std::min(double(ids.size()) / kCountFull, 1.))->start();
    bar.text->setSt(
        bar.position == Kposition::Power ? say("lobby.deck.powers", ids.size(), Deck::kPowersMost)
        : ids.empty()                    ? FS("0")
                      : say("lobby.deck.players", ids.size(), gamekit::SportsCommon::stPoints(cards().meanValue(ids))));
  }
}

DeckBuilder::DeckBuilder(Context& context) : LobbyView(context) {
  using namespace deckBuilder_cpp;
  using K = KstyleButtonStyles;
  addMediated<RefineOptionsManage>({60, 40});
  addMediated<CardSelection>({45, 180});
  addMediated<DeckBuilderGraph>({60, kRcList.bottom() - kRcGraph.height});
  addPanel("frame/all_rounded_glass", kRcList);
  double x = kRcList.x + 25, yButtons = kRcList.bottom() - 300;
  addText(FS(draftOf(*this).stName), sized(TextStyles::CARDS_IN_DECK, 64), {x + 15, 55, 590, 110});
  m_count = addText({}, TextStyles::DECK_SELECTED_NUMBER->clone().size(64).kalignX(Kalign::Right).finish(),
                    {x + 615, 55, 230, 110});
  m_lines = make<SpriteScrollable>(this, true, 2 * (kWidthLine + 10), yButtons - 120 - kYLines);
  m_lines->setPosition(x, kYLines);
  addChild(m_lines);
  m_hint = addText({}, sized(TextStyles::SIGN_TEXT, 42), {x, yButtons - 120, 860, 90});
  m_buttonFill = addButton(K::SILVER_BUTTON, say("lobby.deck.fill"), {x, yButtons, 420, 125},
                           opening<DialogFillDeckWarning>(this));
  addButton(K::SILVER_BUTTON, say("lobby.deck.delete"), {x + 440, yButtons, 420, 125},
            opening<DialogDeleteDeckWarning>(this));
  m_buttonSave = addButton(K::GREEN_BUTTON_BOLD, say("lobby.deck.save"), {x, yButtons + 145, 420, 125},
                           sending(KlobbyCommandEvent::kSaveUpdatedDeck));
  addButton(K::SILVER_BUTTON, say("lobby.done"), {x + 440, yButtons + 145, 420, 125},
            sending(KlobbyEvent::kTabSelected, {.klobbytab = KbrannockLobbyTab::Manage}));
}

void DeckBuilder::refresh(const Record& record) {
  const Deck& draft = deckBuilder_cpp::draftOf(*this);
  m_count->setSt(FS(text(draft.cards.size(), "/", Deck::kCards)));
  m_count->setColor(draft.fFull() ? kLime : kWhite);
  m_hint->setSt(say(text("lobby.deck.hint.", record.count)));
  m_hint->setColor(record.count ? 0xFF7A59 : kWhite);
  m_buttonFill->setEnabled(!draft.fFull());
  m_buttonSave->setEnabled(model<DecksModel>().fUnsaved());
  listCards();
}

// Updates the list. Lines that stay in it are only moved.
void DeckBuilder::listCards() {
  using namespace deckBuilder_cpp;
  const Deck& draft = draftOf(*this);
  CardIds ids = draft.cards;
  cards().sort(ids);
  ids.erase(std::unique(ids.begin(), ids.end()), ids.end());
  auto lines = std::exchange(m_mp_id_line, {});
  for (int32_t i = 0; i < std::ssize(ids); ++i) {
    Ref<CardInDeckView> line = std::exchange(lines[ids[i]], nullptr);
    if (!line) line = addMediated<CardInDeckView>({}, ids[i]);
    line->showCopies(draft.countOf(ids[i]));
    m_lines->spriteContent()->addChild(line);
    line->setPosition(i / kLinesInColumn * (kWidthLine + 10), i % kLinesInColumn * (heightLine() + kGapLines));
    m_mp_id_line[ids[i]] = line;
  }
  for (auto& [id, line] : lines) takeAway(line);
  m_lines->setDuContent(std::min(int32_t(ids.size()), kLinesInColumn) * (heightLine() + kGapLines));
}

void DeckBuilderMediator(Mediator& mediator, DeckBuilder& view) {
  mediator.follow(KlobbyEvent::kDraftChanged, {&view, &DeckBuilder::refresh});
  mediator.on(KlobbyEvent::kCardAdded, {&view, [](DeckBuilder* view, const Record& record) {
                                          if (view->model<DecksModel>().objectionTo(record.id) == Deck::Objection::None)
                                            view->play(&LobbyView::Sounds::player_add);
                                          view->model<DecksModel>().addCard(record.id);
                                        }});
  mediator.on(KlobbyEvent::kCardRemoved, {&view, [](DeckBuilder* view, const Record& record) {
                                            view->play(&LobbyView::Sounds::player_cut);
                                            view->model<DecksModel>().removeCard(record.id);
                                          }});
}

}  // namespace brannock
