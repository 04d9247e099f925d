#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace bingo {

constexpr int32_t DIMENSION = 5;

// The value of a square or a ball: a number, the free square, or nothing.
struct Bingval {
  static constexpr int32_t VALUE_FREE = 99, kMost = 75, kPerColumn = 15;

  // Makes a value; whatever is neither a ball's number nor the free square is empty.
  static Bingval mk(int32_t v) { return {(v >= 1 && v <= kMost) || v == VALUE_FREE ? v : 0}; }

  bool fEmpty() const { return v == 0; }
  bool fFree() const { return v == VALUE_FREE; }
  bool fBall() const { return !fEmpty() && !fFree(); }
  // The column to which a ball's number belongs, from 0.
  int32_t iCol() const { return (v - 1) / kPerColumn; }
  char letter() const { return "bingo"[iCol()]; }
  bool operator==(const Bingval&) const = default;

  int32_t v = 0;
};

// A set of squares: those that a pattern needs, or those that are daubed on a card. Squares count row by row.
class CardPat {
 public:
  static constexpr int32_t kSquares = DIMENSION * DIMENSION;

  CardPat() = default;
  // Reads a set from text: 1 for a square that is in it, 0 for one that isn't. Blanks may part the rows.
  explicit CardPat(std::string_view st);
  static CardPat fromBits(uint32_t bits);
  uint32_t bits() const { return m_bits; }

  bool fDaub(int32_t iRow, int32_t iCol) const { return m_bits >> (iRow * DIMENSION + iCol) & 1; }
  void daubCoord(int32_t iRow, int32_t iCol, bool fDaub = true);
  CardPat getAndWith(CardPat other) const { return fromBits(m_bits & other.m_bits); }
  CardPat getSubWith(CardPat other) const { return fromBits(m_bits & ~other.m_bits); }
  void setOrWith(CardPat other) { m_bits |= other.m_bits; }
  int32_t getNumDaubs() const;
  bool operator==(const CardPat&) const = default;

 private:
  uint32_t m_bits = 0;
};

// A card wins with a set of patterns when it meets any one of them.
struct KcardPats {
  // The sets, in the order of their numbers, from 1.
  enum Row {
    Standard = 1,
    Border,
    Blackout,
    HardWay,
    CrazyArrows,
    Teeter,
    Nines,
    DoubleChevrons,
    Ns,
    DoubleChevronsWithN,
    DoubleBingoNoCorners,
    Corners,
    RegularAndCorners,
    Lines,
    PostageStamp,
    StampAndLine,
    DoublePostage,
    SixPacks,
    StandardAndSixPacks
  };
  static constexpr int32_t MAX_PATTERNS = StandardAndSixPacks;

  // Gives `Standard` for a number that no set has.
  static const KcardPats& fromNumber(int32_t number);
  std::optional<CardPat> firstMet(CardPat cardpatPlayer) const;

  int32_t number = 0;
  std::vector<CardPat> rgCardPat;
};

// Holds the patterns in force, and judges daubs by them.
class CardPatController {
 public:
  // The patterns in force; `Standard` if none were set.
  static const std::vector<CardPat>& rgcardpatBingo();
  static void setBingoToKcardPats(const KcardPats& kcardpats) { s_kcardpats = kcardpats; }
  static void parseServerCardPatternStrings(const std::vector<std::string>& rgst);

  static bool fBingo(CardPat cardpatPlayer) { return fBingoInKcardpats(cardpatPlayer, s_kcardpats); }
  static bool fBingoInKcardpats(CardPat cardpatPlayer, const KcardPats& kcardpats);
  // The pattern that the last successful test has found.
  inline static std::optional<CardPat> cardpatLastBingo;

  static bool hasOneRemaining(CardPat cardpatPlayer, CardPat cardpatBingo);
  // The squares of which each one alone would complete a pattern.
  static CardPat getLastDaubForBingoFromRgCardPat(CardPat cardpatPlayer, const std::vector<CardPat>& rgcardpat);
  static int32_t getMinimumDaubsNeededForBingo(CardPat cardpatPlayer);
  // All squares of the patterns that lack exactly one daub.
  static CardPat getOneLeftContributors(CardPat cardpatPlayer);

 private:
  static KcardPats s_kcardpats;
};

}  // namespace bingo
