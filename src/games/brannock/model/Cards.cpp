/*
 * Keeps the table of cards and the small rules about them: which position beats which, how cards
 * rank, and how copies leave a pile. A CardSet grows through add, which read calls for each entry
 * it accepts, and is then looked up by id. Lists of cards hold bare ids, so counting, sorting and
 * averaging go through operator[], which has an answer for unknown ids too.
 */
#include "games/brannock/model/Cards.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "platform/formats/Json.h"

namespace brannock {
namespace cards_cpp {

constexpr int32_t kIdMost = 5000, kValueMost = 99;

}  // namespace cards_cpp

std::string_view nameOf(Kposition position) {
  return std::array{"QB", "RB", "WR", "DL", "LB", "DB", "power"}[int(position)];
}

std::string_view nameOf(Ksign sign) {
  return std::array{"fist", "feather", "crosshair"}[int(sign)];
}

std::string_view nameOf(Krarity rarity) {
  return std::array{"common", "uncommon", "rare", "epic"}[int(rarity)];
}

Ksign signOf(Kposition position) {
  if (position == Kposition::RB || position == Kposition::DL) return Ksign::Fist;
  return position == Kposition::WR || position == Kposition::DB ? Ksign::Feather : Ksign::Crosshair;
}

// Steps round the circle of signs. A QB has the crosshair, 2, and (2 + 1) % 3 is 0, the fist, so
// he beats a DL.
bool fBeats(Kposition position, Kposition other) {
  return (int(signOf(position)) + 1) % 3 == int(signOf(other));
}

Kposition preyOf(Kposition position) {
  for (Kposition other : positionsOf(position >= Kposition::DL)) {
    if (fBeats(position, other)) return other;
  }
  return position;
}

std::vector<Kposition> positionsOf(bool fOffense) {
  using enum Kposition;
  return fOffense ? std::vector{QB, RB, WR} : std::vector{DL, LB, DB};
}

CardSet CardSet::read(const platform::Json& json) {
  using namespace cards_cpp;
  CardSet set;
  for (const platform::Json& card : json["cards"].elements()) {
    auto upTo = [&](std::string_view stKey, auto most) {
      return decltype(most)(std::clamp(card[stKey].whole(), 0, int32_t(most)));
    };
    int32_t id = card["id"].whole();
    // The id becomes an index in add, so this range also bounds the size of the table. The other
    // numbers are clamped instead: a rarity of 9 is read as epic.
    if (id < 1 || id > kIdMost) continue;
    set.add({id, card["offense"].flag(), upTo("position", Kposition::Power), upTo("rarity", Krarity::Epic),
             upTo("value", kValueMost), upTo("power", Kpower::SwapSetPlayer), upTo("cost", kValueMost),
             card["name"].text(), card["team"].text()});
  }
  return set;
}

platform::Json CardSet::write() const {
  using platform::Json;
  Json cards = Json::list();
  for (int32_t id : ids()) {
    const CardData& card = (*this)[id];
    cards.add(Json::object({{"id", id},
                            {"offense", card.fOffense},
                            {"position", int(card.position)},
                            {"rarity", int(card.rarity)},
                            {"value", card.value},
                            {"power", int(card.power)},
                            {"cost", card.cost},
                            {"name", card.stName},
                            {"team", card.stTeam}}));
  }
  return Json::object({{"cards", cards}});
}

void CardSet::add(CardData card) {
  // Ids that are skipped leave blank cards with id 0, which ids() passes over. A second card with
  // the same id replaces the first. Growing moves the table, so references from operator[] don't
  // outlast an add.
  if (card.id >= std::ssize(m_rgcard)) m_rgcard.resize(card.id + 1);
  m_rgcard[card.id] = std::move(card);
}

const CardData& CardSet::operator[](int32_t id) const {
  static const CardData unknown;
  return id > 0 && std::size_t(id) < m_rgcard.size() ? m_rgcard[id] : unknown;
}

CardIds CardSet::ids() const {
  CardIds ids;
  for (const CardData& card : m_rgcard) {
    if (card.id) ids.push_back(card.id);
  }
  return ids;
}

void CardSet::sort(CardIds& ids) const {
  std::ranges::sort(ids, {}, [&](int32_t id) {
    const CardData& card = (*this)[id];
    // The id comes last to settle ties, so equal cards have a fixed order.
    return std::tuple(!card.fPlayer(), -card.value, -int(card.rarity), id);
  });
}

int32_t CardSet::cplayerIn(const CardIds& ids) const {
  int32_t count = 0;
  for (int32_t id : ids) count += (*this)[id].fPlayer();
  return count;
}

double CardSet::meanValue(const CardIds& ids) const {
  double sum = 0;
  for (int32_t id : ids) sum += (*this)[id].fPlayer() ? (*this)[id].value : 0;
  // Powers count in neither number: players of 4 and 7 with a power give 11 / 2 = 5.5. Without
  // players the divisor is 1 and the mean 0.
  return sum / std::max(cplayerIn(ids), 1);
}

bool takeOut(CardIds& from, const CardIds& cards) {
  // Works on a copy, so that a failure halfway leaves the pile whole. Taking {4, 4} from {4, 9}
  // fails at the second 4.
  CardIds left = from;
  for (int32_t id : cards) {
    auto found = std::find(left.begin(), left.end(), id);
    if (found == left.end()) return false;
    left.erase(found);
  }
  from.swap(left);
  return true;
}

}  // namespace brannock
