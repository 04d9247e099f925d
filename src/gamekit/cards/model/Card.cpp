#include "gamekit/cards/model/Card.h"

#include "base/Text.h"

namespace gamekit {
namespace card_cpp {

constexpr std::string_view kSuits[] = {"spade", "heart", "diamond", "club"};
constexpr std::string_view kRanks[] = {"2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K", "A"};

}  // namespace card_cpp

Card Card::parse(std::string_view st) {
  for (Card card : deck()) {
    if (base::lowerCase(card.toString()) == base::lowerCase(st)) return card;
  }
  return {};
}

std::array<Card, Card::kCount> Card::deck() {
  std::array<Card, kCount> cards;
  for (int32_t code = 0; code < kCount; ++code) cards[code] = Card(code);
  return cards;
}

std::string Card::toString() const {
  return fKnown() ? base::text(card_cpp::kRanks[int(rank())], card_cpp::kSuits[int(suit())].substr(0, 1)) : "?";
}

std::string Card::nameTexture() const {
  if (!fKnown()) return "back";
  return base::text(card_cpp::kSuits[int(suit())], "_", base::lowerCase(card_cpp::kRanks[int(rank())]));
}

}  // namespace gamekit
