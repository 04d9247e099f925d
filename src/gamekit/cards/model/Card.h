#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace gamekit {

enum class Ksuit { Spade, Heart, Diamond, Club };
enum class Krank { Two, Three, Four, Five, Six, Seven, Eight, Nine, Ten, Jack, Queen, King, Ace };

// A playing card. Its code is suit × 13 + rank, from 0 to 51; any other number is a card that lies face down.
class Card {
 public:
  static constexpr int32_t kCount = 52, kRanks = 13, kSuits = 4, kFaceDown = -1;

  constexpr Card() = default;
  constexpr explicit Card(int32_t code) : m_code(code >= 0 && code < kCount ? code : kFaceDown) {}
  constexpr Card(Krank rank, Ksuit suit) : Card(int32_t(suit) * kRanks + int32_t(rank)) {}
  // Reads a card such as "10h" or "As", in upper or lower case. Any other text gives a card that lies face down.
  static Card parse(std::string_view st);
  // All cards in the order of their codes.
  static std::array<Card, kCount> deck();

  constexpr int32_t code() const { return m_code; }
  constexpr bool fKnown() const { return m_code != kFaceDown; }
  // The functions below are only valid for a known card.
  constexpr Krank rank() const { return Krank(m_code % kRanks); }
  constexpr Ksuit suit() const { return Ksuit(m_code / kRanks); }
  constexpr bool fRed() const { return suit() == Ksuit::Heart || suit() == Ksuit::Diamond; }
  // The rank as a number, from 1 for the ace to 13 for the king.
  constexpr int32_t numberAceLow() const { return (m_code % kRanks + 1) % kRanks + 1; }

  // Writes "10h" or "As", and "?" for a card face down.
  std::string toString() const;
  // The name of the card's picture in a folder of cards: "heart_10", "spade_a", "back".
  std::string nameTexture() const;

  constexpr bool operator==(const Card&) const = default;

 private:
  int32_t m_code = kFaceDown;
};

}  // namespace gamekit
