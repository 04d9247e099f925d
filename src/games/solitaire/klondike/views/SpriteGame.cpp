/*
 * Shows the table of a game and turns touches into calls to its model. The view keeps no order of
 * cards of its own: after each change the model fires a trigger, and layOut sends each card to the
 * place that placeOf works out from the table. A press becomes a tap or a drag in onCardTouched,
 * and the model decides what it does. Pay, hints and phases come back through subscriptions as
 * well, which are made after the cards have been dealt because their handlers need the sprites.
 */
#include "games/solitaire/klondike/views/SpriteGame.h"

#include <algorithm>
#include <cmath>

#include "app/room_interface/views/ViewRoom.h"
#include "display/message_boxes/Messagebox.h"
#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "gamekit/effects/Celebration.h"
#include "games/solitaire/klondike/views/KlondikeDialogs.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/TapGesture.h"
#include "platform/glaze/Touch.h"

namespace solitaire::klondike {
namespace spriteGame_cpp {

constexpr Point kCard{SolitaireStatics::kWidthCard, SolitaireStatics::kHeightCard};
constexpr Point kFirstColumn{580, 830}, kFirstFoundation{1470, 420}, kDrawPile{580, 420}, kDrawn{874, 420};
// The lowest card may start at 1810, which leaves 980 below the first card of a column for the fan
// of the others.
constexpr double kDxColumn = kCard.x * 1.2, kDxFoundation = 300, kDxFan = 130, kDyStack = 70, kYLowestCard = 1810;
constexpr int kCardsFanned = 3;
constexpr Point kGiveUp{174, 30}, kRules{640, 30}, kCelebration{1440, 1650};
constexpr Rect kMoney{1600, 34, 900, 160};
// A press that moves less than this is a tap.
constexpr double kDistanceDrag = 20;
constexpr double kScaleFireworks = 3;
constexpr int32_t kDtickBetweenCards = 25, kDtickBeforeFireworks = 500;
constexpr const char* kFireworks = "games/solitaire/klondike/particles/fireworks";

Rect boxOfCard(Point at) {
  return {at.x, at.y, kCard.x, kCard.y};
}

// Gives the size of the list if the record isn't in it.
int indexIn(const KlondikeTable::Records& records, const CardDataKlondike* record) {
  return int(std::ranges::find(records, record) - records.begin());
}

}  // namespace spriteGame_cpp

SpriteGame::SpriteGame(Autocleaner* owner, GameModel* game, KlondikeAssetManager* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_game(game), m_assets(assets) {
  using namespace spriteGame_cpp;
  addImage(assets->tx("frames/game_background"), {0, 0, ViewRoom::widthRoom, ViewRoom::heightRoom});
  addPlaceholders();
  addChild(m_money = make<GspriteMoney>(this, kMoney, 130));
  addButton(assets->buttonSecondary, LS("qy.klondike.giveup"), assets->boxOfButton(kGiveUp),
            {this, &SpriteGame::askToGiveUp})
      ->setName(ViewRoom::nameBack);
  addButton(assets->buttonSecondary, LS("qy.solitaire.button.rules"), assets->boxOfButton(kRules),
            {this, [](SpriteGame* table) { showRules(table); }});
  // Added after the placeholders and buttons, so that the cards lie above them.
  addChild(m_layerCards);
  m_hint = mkSpriteArmature(assets->tx("animations/hint_animations"), "hint");
  m_hint->setTouchable(false);
  m_particles = make<ParticleHelper>(this, txman());
  m_particles->loadParticle(kFireworks, nullptr);
  deal();

  subscribeTrig(game, game->trig_moved, {this, &SpriteGame::onMoved});
  subscribeTrig(game, game->trig_drawn, {this, &SpriteGame::onChanged, "draw1.mp3"});
  subscribeTrig(game, game->trig_deckCycled, {this, &SpriteGame::onChanged, KlondikeSoundManager::deckCycle});
  subscribeTrig(game, game->trig_noMatch, {this, &SpriteGame::onChanged, KlondikeSoundManager::noMatch});
  subscribeTrig(game, game->trig_selected, {this, &SpriteGame::onSelected});
  subscribeTrig(game, game->trig_paid, {this, &SpriteGame::onPaid});
  subscribe(game, game->prop_fHint, {this, &SpriteGame::onHint});
  subscribe(game, game->prop_phase, {this, &SpriteGame::onPhase}, true);
}

void SpriteGame::onDispose() {
  // The particles are disposed first, while the panel that they belong to is still whole.
  m_particles->dispose();
  ViewPanel::onDispose();
}

// Where the cards lie

void SpriteGame::addPlaceholders() {
  using namespace spriteGame_cpp;
  for (Record* head : m_game->table.foundations()) addImage(m_assets->tx("icons/foundation"), boxOfCard(placeOf(head)));
  for (Record* head : m_game->table.columns()) {
    Ref<ImageX> image = addImage(SolitaireStatics::kBlank, boxOfCard(placeOf(head)));
    // An empty column must react to a tap, so that a selected king can be moved there.
    image->setTouchable(true);
    image->onTouch({this, &SpriteGame::onCardTouched, head});
  }
  // The button makes no click, because the model's triggers play the sound of drawing or of
  // turning the pile over.
  Ref<StyleButton> silent =
      StyleButtonTx::build().txnameUp(m_assets->tx("icons/draw_pile")).ksoundClick(nullptr).finish();
  addAt(mkButton(silent, nullptr, kCard.x, kCard.y, {m_game.get(), &GameModel::command_draw}), kDrawPile)
      ->setName("DrawPile");
}

void SpriteGame::addCard(Record* record) {
  using namespace spriteGame_cpp;
  KlondikeCard& card = m_cards[record];
  card.sprite = make<SpriteSolitaireCard>(this, txman(), record->card, m_txnameBack, kCard);
  card.sprite->setName(record->card.toString());
  // Each card starts on the draw pile, from which deal sends those of the columns to their places.
  card.sprite->placeAt(kDrawPile);
  card.sprite->onTouch({this, &SpriteGame::onCardTouched, record});
  card.doubleTap = make<glaze::TapGesture>(card.sprite, 2);
  card.doubleTap->recognized.add({m_game.get(), &GameModel::doubleTap, record});
  m_layerCards->addChild(card.sprite);
}

// Deals the cards row by row, as one does by hand.
void SpriteGame::deal() {
  m_assets->sounds->play(KlondikeSoundManager::deal);
  for (Record* record : m_game->table.undrawn()) addCard(record);
  // The copy starts with the placeholders, and each pass replaces its entries by the cards below
  // them. Columns whose last card has been reached drop out, so the passes deal 7, 6, 5 and so on
  // down to 1, together 28 cards.
  KlondikeTable::Records row = m_game->table.columns();
  for (int32_t dtick = 0; !row.empty(); std::erase_if(row, [](Record* record) { return record->fOnTop(); })) {
    for (Record*& record : row) {
      addCard(record = record->cardBelow);
      // Each card starts 25 after the one before it, and turns when it has arrived: the last
      // starts at 700 and turns at 850.
      dtick += spriteGame_cpp::kDtickBetweenCards;
      getCard(record)->moveTo(placeOf(record), GameModel::tickCardTween, dtick);
      getCard(record)->flip(record->fFaceUp, dtick + GameModel::tickCardTween);
    }
  }
  // Also needed for cards that are already in place: it sets their hand cursor and lets taps
  // through to the draw pile.
  layOut();
}

Point SpriteGame::placeOf(Record* record) const {
  using namespace spriteGame_cpp;
  const KlondikeTable& table = m_game->table;
  KlondikePileData pile = record->pile();
  if (pile.fColumn()) {
    // In a column that would extend beyond the table, the cards lie closer together.
    double dy = std::min(kDyStack, (kYLowestCard - kFirstColumn.y) / std::max(1, record->getCardBottom()->iPosition()));
    // Up to position 14 the cards keep their full distance, as 980 / 14 = 70. With 19 cards, six
    // dealt face down and a run from king to ace, it shrinks to 980 / 18, about 54. The minimum of
    // 1 avoids a division by zero in a column with one card or none.
    return kFirstColumn + Point{pile.dbvalue * kDxColumn, record->iPosition() * dy};
  }
  if (pile.fSuitPile()) {
    while (record->cardAbove) record = record->cardAbove;
    // The place comes from the placeholder's index, since the pile's number tells the suit that
    // was begun there and not where it lies.
    return kFirstFoundation + Point{indexIn(table.foundations(), record) * kDxFoundation, 0};
  }
  if (!record->fFaceUp) return kDrawPile;
  // Only the last three drawn cards are fanned out. With five drawn, two count as beneath the fan:
  // cards 0 to 2 lie at offset 0, card 3 at 130 and card 4 at 260.
  int cbeneathFan = std::max(0, int(table.drawn().size()) - kCardsFanned);
  return kDrawn + Point{std::max(0, indexIn(table.drawn(), record) - cbeneathFan) * kDxFan, 0};
}

void SpriteGame::layOut() {
  // Ends a press or drag that is under way, as its card may no longer be where the player took it.
  // The rest of m_press stays until the finger is lifted, so a cancelled drag can't turn into a
  // tap.
  m_press.record = nullptr;
  const KlondikeTable& table = m_game->table;
  for (const KlondikeTable::Records* pile : {&table.undrawn(), &table.drawn()}) {
    for (Record* record : *pile) {
      // Adding each card again in the order of its pile puts the top card in front.
      m_layerCards->addChild(getCard(record));
      sendToPlace(record);
    }
  }
  for (const KlondikeTable::Records* heads : {&table.foundations(), &table.columns()}) {
    for (Record* head : *heads) {
      for (Record* record = head->cardBelow; record; record = record->cardBelow) sendToPlace(record);
    }
  }
}

void SpriteGame::sendToPlace(Record* record) {
  SpriteSolitaireCard* card = getCard(record);
  Point place = placeOf(record);
  // Only cards that change their place are brought to the front. They come in the order of their
  // chain, so each ends up above the card that it lies on.
  if (card->destination() != place) {
    m_layerCards->addChild(card);
    card->moveTo(place, GameModel::tickCardTween);
  }
  card->flip(record->fFaceUp);
  card->setUseHandCursor(m_game->table.fPlayable(record));
  // Cards on the draw pile let taps through to its button.
  card->setPassive(place == spriteGame_cpp::kDrawPile);
}

// The player's hand

void SpriteGame::onCardTouched(Record* record, glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(event.currentTarget());
  if (!touch) return;
  if (touch->phase == glaze::TouchPhase::Began && !m_press.fDragging)
    m_press = {record, touch->id, touch->location(this)};
  if (touch->id != m_press.idTouch) return;
  bool fEnded = touch->phase == glaze::TouchPhase::Ended;
  if (m_press.record == record && touch->phase == glaze::TouchPhase::Moved) drag(touch->location(this) - m_press.from);
  // A press that never became a drag is a tap, even on a card that can't be picked up; the model
  // decides what it means.
  if (m_press.record == record && fEnded) m_press.fDragging ? drop() : m_game->tap(record);
  if (fEnded) m_press = {};
}

void SpriteGame::drag(Point by) {
  if (!m_press.fDragging) {
    // The distance counts only until the drag has begun. After that the card follows the finger
    // even back to its start.
    if (std::hypot(by.x, by.y) < spriteGame_cpp::kDistanceDrag || !m_game->table.fPlayable(m_press.record)) return;
    m_press.fDragging = true;
    m_game->beginDrag();
    // The cards that lie on the pressed one come along, and are raised from the top of the chain
    // down so that they keep covering each other.
    for (Record* record = m_press.record; record; record = record->cardBelow) m_layerCards->addChild(getCard(record));
  }
  for (Record* record = m_press.record; record; record = record->cardBelow)
    getCard(record)->placeAt(placeOf(record) + by);
}

// Drops the dragged card. It may touch any card of a pile. If it touches several piles, the one that it covers most is
// tried first.
void SpriteGame::drop() {
  using spriteGame_cpp::boxOfCard;
  // The card was last put here by drag, so this is where the player has let go of it.
  Rect dropped = boxOfCard(getCard(m_press.record)->destination());
  auto areaCovered = [&](Record* target) {
    Rect pile = boxOfCard(placeOf(target));
    // The box of a column reaches from its first card to its exposed one, while other piles count
    // with a single card.
    if (target->pile().fColumn()) pile = pile.united(boxOfCard({pile.x, spriteGame_cpp::kFirstColumn.y}));
    Rect covered = pile.intersection(dropped);
    return covered.width * covered.height;
  };
  KlondikeTable::Records targets = m_game->table.targets();
  // If no pile is touched, the model gets an empty list and still learns that the drag has ended.
  std::erase_if(targets, [&](Record* target) { return areaCovered(target) <= 0; });
  std::ranges::sort(targets, std::greater(), areaCovered);
  m_game->drop(m_press.record, targets);
}

void SpriteGame::askToGiveUp() {
  make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.klondike.giveup.title"), LS("qy.klondike.giveup.text"),
                        Messagebox::Told{m_game.get(), &GameModel::command_giveUp})
      ->showModal(Kmodal::Room);
}

// What the game tells

void SpriteGame::onMoved() {
  bool fAutomatic = m_game->phase() == GameModel::Phase::AutomaticFinish;
  onChanged(fAutomatic ? KlondikeSoundManager::autowinMoveCard : KlondikeSoundManager::moveCard);
}

void SpriteGame::onChanged(const char* sound) {
  m_assets->sounds->play(sound);
  layOut();
}

void SpriteGame::onSelected() {
  // If no card is selected, the pointer is null and matches no record, so all cards lose their
  // mark.
  for (auto& [record, card] : m_cards) card.sprite->setSelected(record == m_game->cardSelected());
}

void SpriteGame::onPaid() {
  // Must be worked out before the money is added, since it compares the amount shown so far with
  // the new one. With a bet of 100, going from 90 to 105 plays the sound for breaking even, and 15
  // is added.
  bool fBreaksEven = m_money->money() < m_game->coinBet && m_game->coinWon() >= m_game->coinBet;
  m_assets->sounds->play(fBreaksEven ? KlondikeSoundManager::par : KlondikeSoundManager::revealCard);
  m_money->addMoney(m_game->coinWon() - m_money->money());
  pulse(m_money);
  m_assets->coinBeam(this, this, spriteGame_cpp::boxOfCard(placeOf(m_game->cardPaid())).center(), m_money);
}

void SpriteGame::onHint() {
  using namespace spriteGame_cpp;
  // Comes first, so that the old hint goes away both when it has ended and when a new one is
  // shown.
  m_hint->removeFromParent();
  if (!m_game->fHint()) return;
  Record* record = m_game->table.getHint().cardMoving;
  // Without a useful move on the table, the hint points to the draw pile.
  Point center = boxOfCard(record ? placeOf(record) : kDrawPile).center();
  m_hint->setPosition(center.x, center.y);
  // Inserted at the index of the card, the hint lies right beneath it; at 0 it lies beneath all
  // cards.
  m_layerCards->addChildAt(m_hint, record ? m_layerCards->indexOf(getCard(record)) : 0);
  m_hint->playLoop("on");
  m_assets->sounds->play(KlondikeSoundManager::hint);
}

void SpriteGame::onPhase() {
  GameModel::Phase phase = m_game->phase();
  // During scripted moves the cards don't react, but the buttons still do. From the automatic
  // finish on, the whole panel is locked.
  m_layerCards->setTouchable(phase == GameModel::Phase::Playing);
  setTouchable(phase < GameModel::Phase::AutomaticFinish);
  if (phase == GameModel::Phase::AutomaticFinish)
    Celebration::show(this, spriteGame_cpp::kCelebration, Celebration::Size::Big, LS("qy.klondike.won"));
  // The last card has just been sent to its foundation, so the fireworks wait until it has
  // arrived.
  if (phase != GameModel::Phase::Complete) return;
  m_assets->sounds->play(KlondikeSoundManager::lastCard);
  after(this, spriteGame_cpp::kDtickBeforeFireworks, {this, &SpriteGame::showFireworks});
}

void SpriteGame::showFireworks() {
  glaze::ParticleSystem* fireworks = m_particles->startParticle(spriteGame_cpp::kFireworks);
  // The effect is only decoration, so the game goes on without it if no particle system is
  // returned.
  if (!fireworks) return;
  addAt<DisplayObject>(fireworks, {ViewRoom::widthRoom / 2, ViewRoom::heightRoom / 2});
  fireworks->setScale(spriteGame_cpp::kScaleFireworks);
}

}  // namespace solitaire::klondike
