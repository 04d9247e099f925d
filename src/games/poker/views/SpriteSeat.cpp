/*
 * Draws one seat: its plate, the tag with the last action, the ring for the time left, and two
 * hole cards. The plate and tag follow the state passed to `show`, while the cards have a life of
 * their own: `deal` is called once per card, `turnUp` swaps the two blanks for faces, and `muck`
 * sends them back. `show` also records whether the seat is the player's own, which sets the size
 * of cards that move afterwards.
 */
#include "games/poker/views/SpriteSeat.h"

#include <algorithm>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/tables/Countdown.h"
#include "gamekit/tables/NamePlate.h"

namespace poker {
namespace spriteSeat_cpp {

constexpr int32_t kDtickFlight = 280, kDtickCount = 400;
constexpr double kDyTag = 92, kRadiusRing = 34;

struct ActionShown {
  // The last part of the caption's key, as in "qy.poker_gpu.action.fold".
  const char* name;
  uint32_t color;
};
// Caption and colour of each `Kaction`, from Fold on.
constexpr ActionShown kActions[] = {{"fold", 0x68606C},        {"check", 0x2B74BE},    {"call", 0x23935B},
                                    {"raise", 0xE2711D},       {"bet", 0xE2711D},      {"all_in", 0xC62F3B},
                                    {"small_blind", 0x7B46B8}, {"big_blind", 0x7B46B8}};

}  // namespace spriteSeat_cpp

void lightIfAmong(PokerCard& card, const Cards& cards) {
  // The bright branch matters as well: it undoes the dimming of an earlier pot when the next one
  // lights other cards. An empty list dims the card.
  card.setTint(std::ranges::count(cards, card.card()) ? 0xFFFFFF : 0x707078);
}

SpriteSeat::SpriteSeat(Autocleaner* owner, PokerAssetManager* assets, const layout::Place& place)
    : SpriteView(owner), place(place), m_assets(assets) {
  using namespace spriteSeat_cpp;
  setTouchable(false);
  addChild(m_cards);
  Point tag = place.plate + Point{0, kDyTag};
  m_tag = gamekit::addPicture(this, "games/poker/frames/tag", tag);
  m_labelAction = gamekit::addCaption(this, {}, gamekit::styleCaption(40), Rect{tag.x, tag.y}.grown(150, 30));
  addChild(m_ring = make<gamekit::RingCountdown>(this, txman(), kRadiusRing, 18));
  m_ring->setPosition(place.plate.x + layout::kWidthPlate / 2 - 10, place.plate.y - layout::kHeightPlate / 2);
  show({}, 0, false);
  showTimeLeft(0);
}

SpriteSeat::~SpriteSeat() = default;

void SpriteSeat::show(const TableState::Seat& seat, int64_t stack, bool fMe) {
  using namespace spriteSeat_cpp;
  // A plate is built either for the player himself or for someone else, so it is replaced when
  // that changes. For an empty seat the test stops early and leaves `m_fMe` as it was.
  if (!seat.userid || std::exchange(m_fMe, fMe) != fMe) takeAway(m_plate);
  bool fActed = seat.userid && seat.lastAction != Kaction::None;
  m_tag->setVisible(fActed);
  m_labelAction->setVisible(fActed);
  if (!seat.userid) return;
  if (!m_plate) {
    // Index 1 puts the plate above the cards but below the tag, caption and ring, which the
    // constructor has already added.
    addChildAt(m_plate = make<gamekit::NamePlate>(this, fMe, layout::kWidthPlate, layout::kHeightPlate), 1);
    m_plate->setPosition(place.plate.x - layout::kWidthPlate / 2, place.plate.y - layout::kHeightPlate / 2);
  }
  m_plate->setPlayer(seat.userid, seat.name);
  m_plate->setCoins(double(stack), kDtickCount);
  if (!fActed) return;
  // Fold gives index 0, so the table must keep the order of `Kaction`. None has been ruled out
  // above.
  const ActionShown& action = kActions[int(seat.lastAction) - int(Kaction::Fold)];
  m_tag->setColor(action.color);
  m_labelAction->setSt(LS(text("qy.poker_gpu.action.", action.name)));
}

void SpriteSeat::showTimeLeft(double share) {
  m_ring->setVisible(share > 0);
  m_ring->setShare(share);
}

gamekit::Spot SpriteSeat::spotOf(int icard, bool fFaceUp) const {
  // The player's own cards keep one size, face up or not. The spacing grows with the scale: at 0.5
  // it would be 100.
  double scale = m_fMe ? layout::kScaleCardMine : fFaceUp ? layout::kScaleCardShown : layout::kScaleCardHidden;
  return gamekit::Spread{.middle = place.cards, .dx = scale * 200, .drotation = 0.12, .scale = scale}.spot(icard, 2);
}

void SpriteSeat::deal() {
  Ref<PokerCard> card = m_assets->getBlankCard();
  m_cards->addChild(card);
  card->place(layout::kDeck);
  // The size before the card is stored is its index: 0 for the first card, 1 for the second.
  card->flyTo(spotOf(int(m_rgcard.size()), false), spriteSeat_cpp::kDtickFlight);
  m_rgcard.push_back(card);
  m_assets->sounds->play(m_assets->sounds->deal);
}

void SpriteSeat::turnUp(const Cards& cards) {
  // Makes repeated calls harmless: a first card that isn't blank means that the hand has been
  // turned up.
  if (m_rgcard.size() != 2 || cards.size() != 2 || m_rgcard[0]->id != Card::kFaceDown) return;
  for (int icard = 0; icard < 2; ++icard) {
    m_assets->returnBlankCard(m_rgcard[icard]);
    PokerCard* face = m_rgcard[icard] = m_assets->getCard(cards[icard].code());
    m_cards->addChild(face);
    // The face starts from the spot meant for the blank, even if that was still in flight, and
    // grows from there to its open size.
    face->place(spotOf(icard, false));
    face->flyTo(spotOf(icard, true), spriteSeat_cpp::kDtickFlight);
    face->flipTo(cards[icard]);
  }
  m_assets->sounds->play(m_assets->sounds->flip);
}

void SpriteSeat::muck() {
  // Empties the list at once, so that new cards can be dealt from index 0 while the old ones are
  // still flying.
  for (Ref<PokerCard>& card : std::exchange(m_rgcard, {})) {
    gamekit::Spot from{{card->x(), card->y()}, card->rotation(), card->scaleX()};
    // There is only one card with each face, and the next hand may need it at once. So a blank card flies back instead.
    if (card->id != Card::kFaceDown) {
      card->removeFromParent();
      m_cards->addChild(card = m_assets->getBlankCard());
      card->place(from);
    }
    // The blank goes back to the assets on arrival, so it must not be returned here.
    card->flyTo(layout::kDeck, spriteSeat_cpp::kDtickFlight,
                {m_assets.get(), &PokerAssetManager::returnBlankCard, card.get()});
  }
}

void SpriteSeat::light(const Cards& cards) {
  for (PokerCard* card : m_rgcard) lightIfAmong(*card, cards);
}

}  // namespace poker
