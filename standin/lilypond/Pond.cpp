/*
 * Deals, prices and plays one card game with a board and a draw pile, whose front is the card in
 * play. The constructor takes the places of the level, fills them with cards, turns points into
 * coins for the bet and then may hide power-ups. After that, match, turn and usePowerup change the
 * shared board. The first two keep a copy of it from before the move, which undo puts back; a
 * power-up drops that copy.
 */
#include "standin/lilypond/Pond.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperString.h"
#include "games/solitaire/lilypond/model/KmapData.h"

namespace standin {
namespace pond_cpp {

using namespace solitaire::lilypond;

// The points of a game, which decide its pay: each card brings one more than the card before, and there are bonuses.
constexpr int kPointsFirstCard = 12, kPointsClearPerCard = 6, kPointsPerCardLeft = 8;
// The mean number of points on each level for a player who considers what may lie below each card. That pays 98 % of
// the bet. A player who takes any card that fits makes 86 to 100 % as many points.
constexpr double kPointsUsual[kLevels + 1] = {124, 536, 567, 531, 610, 412, 711, 584, 789, 653,
                                              675, 792, 704, 576, 695, 658, 612, 809, 636};
constexpr double kReturn = 0.98;

std::vector<Card> parsed(std::string_view st) {
  std::vector<Card> cards;
  for (std::string_view stCard : HelperString::split(st, ' ')) cards.push_back(Card::parse(stCard));
  return cards;
}

// The cards of a game: those of the board from the lowest up, and then the draw pile.
std::vector<Card> cardsFor(int32_t idLevel, std::size_t cplace, Pond::Luck luck, Random& random) {
  if (idLevel == kLevelTutorial) return parsed("Qh Ks 6h 10c Jd 5s 9s 3d 8c 4h");
  std::array deck = Card::deck();
  std::vector<Card> cards(deck.begin(), deck.end());
  if (luck == Pond::Luck::Clear) {
    // With three places, the deck 0 1 2 3 4 becomes 0 3 2 1 4 here and 3 2 1 0 4 after the
    // rotation. So card 0 heads the draw pile, and the highest place holds card 1.
    std::reverse(cards.begin() + 1, cards.begin() + cplace + 1);
    std::rotate(cards.begin(), cards.begin() + 1, cards.begin() + cplace + 1);
  } else if (luck == Pond::Luck::Stuck) {
    std::ranges::sort(cards, {}, [](Card card) { return std::pair(card.rank(), card.suit()); });
    // The board gets the lowest ranks. The draw pile keeps the first three of the last seven
    // cards, so the four highest stay out. The deck needs at least seven cards more than there are
    // places.
    cards.erase(cards.begin() + cplace, cards.end() - 7);
    cards.resize(cplace + 3);
  } else {
    random.shuffle(cards);
  }
  return cards;
}

// The name stays with its place, so a later match by that name finds the new card there.
void swapFaces(CardDataLilypond& a, CardDataLilypond& b) {
  std::swap(a.card, b.card);
  std::swap(a.powerUp, b.powerUp);
}

}  // namespace pond_cpp

Pond::Pond(int32_t idLevel, int64_t bet, Random random, Luck luck) : m_random(random) {
  using namespace pond_cpp;
  board.layout = {.id = idLevel, .rgCardData = placesOfLevel(idLevel)};
  deal(cardsFor(idLevel, board.layout.rgCardData.size(), luck, m_random));
  price(bet);
  if (idLevel != kLevelTutorial && luck == Luck::Usual) hidePowerups();
}

void Pond::deal(const std::vector<gamekit::Card>& cards) {
  auto next = cards.begin();
  // Needs at least as many cards as places. The rest get running indexes, by which pickCard finds
  // them.
  for (auto& place : board.layout.rgCardData) place.card = *next++;
  while (next != cards.end()) board.drawPile.push_back({*next++, m_cardIndexNext++});
}

void Pond::price(int64_t bet) {
  using namespace pond_cpp;
  LilypondLayout& layout = board.layout;
  auto coinsOf = [&](std::size_t points) {
    // On level 1, with 536 usual points, a bet of 100,000 makes the 12 points of the first card
    // worth 2,194 coins and the 13 of the second worth 2,377.
    return std::llround(double(bet * points) * kReturn / kPointsUsual[layout.id]);
  };
  for (std::size_t i = 0; i < layout.rgCardData.size(); ++i)
    layout.rgcoinWinnings.push_back(coinsOf(kPointsFirstCard + i));
  layout.clearBonus = coinsOf(kPointsClearPerCard * layout.rgCardData.size());
  deckBonus = coinsOf(kPointsPerCardLeft);
}

// Places the power-ups. The player starts with one, and two lie on the board, one in each half of its cards.
void Pond::hidePowerups() {
  using namespace pond_cpp;
  std::vector<Powerup> powerups(std::begin(kPowerupsDealt), std::end(kPowerupsDealt));
  m_random.shuffle(powerups);
  CardDatas& cards = board.layout.rgCardData;
  int32_t half = int32_t(cards.size()) / 2;
  board.layout.rgpowerup = {powerups[0]};
  cards[m_random.nextIntRange(half)].powerUp = powerups[1];
  cards[half + m_random.nextIntRange(half)].powerUp = powerups[2];
}

std::optional<int64_t> Pond::match(std::string_view name) {
  const auto* card = board.layout.getCardByName(name);
  if (!card || board.layout.fCovered(*card) || !board.topCardData().fCardDataRemoves(*card)) return std::nullopt;
  // The pay and the copy for undo must be taken while the card still lies on the board.
  int64_t coins = board.layout.getWinningsForNextCard();
  fPlayed = true;
  m_before = {board, coins};
  board.drawPile.front() = board.layout.removeCard(name);
  return fCleared() ? coins + board.layout.clearBonus + deckBonus * board.numCardsLeft() : coins;
}

bool Pond::turn() {
  if (!board.numCardsLeft()) return false;
  fPlayed = true;
  m_before = {board, 0};
  board.drawPile.erase(board.drawPile.begin());
  return true;
}

std::optional<int64_t> Pond::refund() const {
  return m_before ? std::optional(m_before->coinsPaid) : std::nullopt;
}

// Needs a copy in m_before, so refund must have a value. The exchange empties it, so only one move
// can be taken back.
void Pond::undo() {
  board = std::exchange(m_before, std::nullopt)->board;
}

bool Pond::usePowerup(Powerup powerup, const std::vector<std::string>& names, int32_t cardIndex) {
  using namespace pond_cpp;
  auto held = std::ranges::find(board.layout.rgpowerup, powerup);
  if (held == board.layout.rgpowerup.end()) return false;
  CardDatas& cards = board.layout.rgCardData;
  // Wrong names or a wrong index end here, before the power-up is spent or the undo is lost.
  if (powerup == Powerup::swapCardsOnBoard && !swapCards(names)) return false;
  if (powerup == Powerup::revealNextThreeCardsInDeckAndPickOne && !pickCard(cardIndex)) return false;
  if (powerup == Powerup::addWildCardToDeck) board.drawPile.front() = {Card(), m_cardIndexNext++};
  if (powerup == Powerup::swapAllCardsRandomlyOnBoard) {
    // A card swaps with one at a lower index and not with itself, so with two or more cards each
    // face leaves its place.
    for (int32_t i = int32_t(cards.size()) - 1; i > 0; --i) swapFaces(cards[i], cards[m_random.nextIntRange(i)]);
  }
  if (powerup == Powerup::addCardsToDeck) {
    for (int i = 0; i < kCardsAdded; ++i)
      board.drawPile.push_back({Card(m_random.nextIntRange(Card::kCount)), m_cardIndexNext++});
  }
  board.layout.rgpowerup.erase(held);
  fPlayed = true;
  // Otherwise an undo would bring back the old board together with the spent power-up.
  m_before.reset();
  return true;
}

bool Pond::swapCards(const std::vector<std::string>& names) {
  std::vector<pond_cpp::CardDataLilypond*> named;
  // Goes through the places, not the names, so a name given twice counts once and the swap is
  // refused.
  for (auto& card : board.layout.rgCardData) {
    if (std::ranges::count(names, card.cardName)) named.push_back(&card);
  }
  if (named.size() != 2) return false;
  pond_cpp::swapFaces(*named[0], *named[1]);
  return true;
}

bool Pond::pickCard(int32_t cardIndex) {
  auto first = board.drawPile.begin() + 1, last = first + std::min(board.numCardsLeft(), pond_cpp::kCardsToPickFrom);
  auto picked = std::ranges::find(first, last, cardIndex, &pond_cpp::CardDataLilypond::cardIndex);
  if (picked == last) return false;
  // With the front card T and then A B C, picking C gives T C A B, so C comes with the next turn.
  std::rotate(first, picked, picked + 1);
  return true;
}

bool Pond::fOver() const {
  return fCleared() || (!board.numCardsLeft() && !board.layout.getHint(board.topCardData()));
}

int64_t Pond::playGreedily() {
  int64_t coins = 0;
  while (!fCleared()) {
    if (const auto* card = board.layout.getHint(board.topCardData())) {
      // The copy of the name outlives the card, which match removes. Each pass takes a card off
      // the board or the draw pile, so the loop ends.
      coins += *match(std::string(card->cardName));
    } else if (!turn()) {
      break;
    }
  }
  return coins;
}

}  // namespace standin
