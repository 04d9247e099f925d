/*
 * Keeps a card's squares as bits of one number, and judges daubs against sets of patterns with
 * plain bit operations. The helpers generate patterns from text, blocks, mirror images and pairs,
 * and table assembles them into the numbered sets, once, when fromNumber is first called.
 * CardPatController holds one static set in force, shared by all its callers, and compares a
 * player's daubs with each pattern in it.
 */
#include "games/bingo/model/CardPat.h"

#include <algorithm>
#include <bit>

namespace bingo {
namespace cardPat_cpp {

using List = std::vector<CardPat>;

List operator+(List first, const List& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

CardPat joined(CardPat first, CardPat second) {
  first.setOrWith(second);
  return first;
}

// A pattern for each place into which a block of squares fits.
List blocks(int32_t cRow, int32_t cCol) {
  // A block of 2 by 3 fits at 4 heights and 3 offsets, which gives 12 patterns; a full row gives
  // 5, and the whole card 1.
  List list;
  for (int32_t top = 0; top + cRow <= DIMENSION; ++top) {
    for (int32_t left = 0; left + cCol <= DIMENSION; ++left) {
      CardPat& block = list.emplace_back();
      for (int32_t i = 0; i < cRow * cCol; ++i) block.daubCoord(top + i / cCol, left + i % cCol);
    }
  }
  return list;
}

// Use it only for shapes that differ from their mirror image; a symmetric one would be listed
// twice.
List withMirror(std::string_view st) {
  CardPat cardpat(st), mirrored;
  for (int32_t i = 0; i < CardPat::kSquares; ++i) {
    mirrored.daubCoord(i / DIMENSION, DIMENSION - 1 - i % DIMENSION, cardpat.fDaub(i / DIMENSION, i % DIMENSION));
  }
  return {cardpat, mirrored};
}

// Starting j after i takes each pair once and never pairs a pattern with itself: 12 lines give 66
// pairs. Squares that two patterns share count once, so a row with a column needs 9 daubs, not 10.
List twoOf(const List& list) {
  List pairs;
  for (std::size_t i = 0; i < list.size(); ++i) {
    for (std::size_t j = i + 1; j < list.size(); ++j) pairs.push_back(joined(list[i], list[j]));
  }
  return pairs;
}

List oneOfEach(const List& firsts, const List& seconds) {
  List pairs;
  for (CardPat first : firsts) {
    for (CardPat second : seconds) pairs.push_back(joined(first, second));
  }
  return pairs;
}

std::vector<KcardPats> table() {
  const List straight = blocks(1, DIMENSION) + blocks(DIMENSION, 1);
  const List lines = straight + withMirror("10000 01000 00100 00010 00001");
  List offCenter = lines;
  // Drops the lines through the centre, which are the middle row, the middle column and both
  // diagonals, and so leaves 8 of 12.
  std::erase_if(offCenter, [](CardPat line) { return line.fDaub(2, 2); });
  const List chevrons = withMirror("10100 01010 00101 01010 10100"), ns = withMirror("10001 11001 10101 10011 10001");
  const List corners{CardPat("10001 00000 00000 00000 10001")}, sixPacks = blocks(2, 3) + blocks(3, 2);
  const List stamps = withMirror("11000 11000") + withMirror("00000 00000 00000 11000 11000");
  // Rows must stand in the order of the enum Row without gaps, because fromNumber finds a set by
  // its position.
  return {{KcardPats::Standard, lines},
          {KcardPats::Border, {CardPat("11111 10001 10001 10001 11111")}},
          {KcardPats::Blackout, blocks(DIMENSION, DIMENSION)},
          {KcardPats::HardWay, offCenter},
          {KcardPats::CrazyArrows,
           withMirror("11100 11000 10100 00010 00001") + withMirror("00001 00010 10100 11000 11100")},
          {KcardPats::Teeter, withMirror("00000 10000 11111 00001 00000")},
          {KcardPats::Nines, blocks(3, 3)},
          {KcardPats::DoubleChevrons, chevrons},
          {KcardPats::Ns, ns},
          {KcardPats::DoubleChevronsWithN, chevrons + ns},
          {KcardPats::DoubleBingoNoCorners, twoOf(lines)},
          {KcardPats::Corners, corners},
          {KcardPats::RegularAndCorners, lines + corners},
          {KcardPats::Lines, straight},
          {KcardPats::PostageStamp, stamps},
          {KcardPats::StampAndLine, oneOfEach(stamps, lines)},
          {KcardPats::DoublePostage, twoOf(stamps)},
          {KcardPats::SixPacks, sixPacks},
          {KcardPats::StandardAndSixPacks, lines + sixPacks}};
}

}  // namespace cardPat_cpp

// Anything but 1 or a blank counts as a clear square. Text that ends early leaves the rest clear,
// and squares past the 25th are ignored.
CardPat::CardPat(std::string_view st) {
  int32_t isquare = 0;
  for (char letter : st) {
    if (letter != ' ' && isquare < kSquares) m_bits |= uint32_t(letter == '1') << isquare++;
  }
}

CardPat CardPat::fromBits(uint32_t bits) {
  CardPat cardpat;
  // Clears the bits above the 25 squares, which would otherwise upset comparisons and counts.
  cardpat.m_bits = bits & ((1u << kSquares) - 1);
  return cardpat;
}

// Both indexes must be 0 to 4: row 0 with column 5 would change the first square of row 1.
void CardPat::daubCoord(int32_t iRow, int32_t iCol, bool fDaub) {
  uint32_t bit = 1u << (iRow * DIMENSION + iCol);
  m_bits = fDaub ? m_bits | bit : m_bits & ~bit;
}

int32_t CardPat::getNumDaubs() const {
  return std::popcount(m_bits);
}

const KcardPats& KcardPats::fromNumber(int32_t number) {
  static const std::vector<KcardPats> rows = cardPat_cpp::table();
  // Numbers start at 1 and positions at 0; 0 or 20, for example, falls back to the first row.
  return rows[number >= 1 && number <= MAX_PATTERNS ? number - 1 : 0];
}

// If the daubs meet several patterns, the earliest in the list is returned.
std::optional<CardPat> KcardPats::firstMet(CardPat cardpatPlayer) const {
  for (CardPat cardpat : rgCardPat) {
    if (cardpatPlayer.getAndWith(cardpat) == cardpat) return cardpat;
  }
  return std::nullopt;
}

KcardPats CardPatController::s_kcardpats;

const std::vector<CardPat>& CardPatController::rgcardpatBingo() {
  // An empty list counts as none set, so Standard also returns after the server has sent no
  // patterns.
  if (s_kcardpats.rgCardPat.empty()) s_kcardpats = KcardPats::fromNumber(KcardPats::Standard);
  return s_kcardpats.rgCardPat;
}

void CardPatController::parseServerCardPatternStrings(const std::vector<std::string>& rgst) {
  s_kcardpats = {};
  for (const std::string& st : rgst) s_kcardpats.rgCardPat.emplace_back(st);
}

bool CardPatController::fBingoInKcardpats(CardPat cardpatPlayer, const KcardPats& kcardpats) {
  std::optional<CardPat> met = kcardpats.firstMet(cardpatPlayer);
  // A failed test leaves the earlier pattern in place, so read it only after a test that
  // succeeded.
  if (met) cardpatLastBingo = met;
  return met.has_value();
}

bool CardPatController::hasOneRemaining(CardPat cardpatPlayer, CardPat cardpatBingo) {
  // Subtracting the daubs leaves the squares still needed. A finished pattern leaves 0 and so
  // doesn't count.
  return cardpatBingo.getSubWith(cardpatPlayer).getNumDaubs() == 1;
}

CardPat CardPatController::getLastDaubForBingoFromRgCardPat(CardPat cardpatPlayer,
                                                            const std::vector<CardPat>& rgcardpat) {
  CardPat last;
  for (CardPat cardpat : rgcardpat) {
    if (hasOneRemaining(cardpatPlayer, cardpat)) last.setOrWith(cardpat.getSubWith(cardpatPlayer));
  }
  return last;
}

int32_t CardPatController::getMinimumDaubsNeededForBingo(CardPat cardpatPlayer) {
  // The start value also caps the result at 24, even for a blank card that needs all 25 squares. A
  // result of 0 means that a pattern is complete.
  int32_t least = CardPat::kSquares - 1;
  for (CardPat cardpat : rgcardpatBingo()) least = std::min(least, cardpat.getSubWith(cardpatPlayer).getNumDaubs());
  return least;
}

CardPat CardPatController::getOneLeftContributors(CardPat cardpatPlayer) {
  CardPat contributors;
  for (CardPat cardpat : rgcardpatBingo()) {
    if (hasOneRemaining(cardpatPlayer, cardpat)) contributors.setOrWith(cardpat);
  }
  return contributors;
}

}  // namespace bingo
