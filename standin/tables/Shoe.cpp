#include "standin/tables/Shoe.h"

#include <algorithm>
#include <numeric>

#include "core/helpers/HelperString.h"
#include "standin/Feature.h"

namespace standin {
namespace shoe_cpp {

const Feature feature{setting("cards", "TEXT", "the top of the next deck, as in As,10h,8")};

}  // namespace shoe_cpp

Shoe::Shoe(int32_t cdeck, Random random)
    : m_rgid(cdeck * Card::kCount), m_cleft(cdeck * Card::kCount), m_random(random) {
  std::iota(m_rgid.begin(), m_rgid.end(), 0);
}

int32_t Shoe::drawId() {
  if (m_cleft == 0) throw Error("The shoe is empty");
  int32_t* rgid = m_rgid.data();
  if (m_cordered > 0) {
    --m_cordered;
  } else {
    std::swap(rgid[m_cleft - 1], rgid[m_random.nextIntRange(m_cleft)]);
  }
  return rgid[--m_cleft];
}

void Shoe::refill() {
  m_cleft = int32_t(m_rgid.size());
  m_cordered = 0;
}

void Shoe::stack(std::string_view stCards) {
  for (; m_cordered < m_cleft; ++m_cordered) {
    int32_t cloose = m_cleft - m_cordered;
    std::swap(m_rgid[cloose - 1], m_rgid[m_random.nextIntRange(cloose)]);
  }
  auto top = m_rgid.rend() - m_cleft;
  for (std::string_view st : HelperString::split(stCards, ',')) {
    Card card = Card::parse(st), ofRank = Card::parse(text(st, "s"));
    auto found = std::find_if(top, m_rgid.rend(), [&](int32_t id) {
      return cardOf(id) == card || (ofRank.fKnown() && cardOf(id).rank() == ofRank.rank());
    });
    if (found == m_rgid.rend()) throw Error("The shoe has no card ", st);
    std::iter_swap(top++, found);
  }
}

void Shoe::stackAsSet(World& world, std::string_view key) {
  Setting cards = world.setting(key);
  if (cards && world.takeSetting(key, cards.st)) stack(cards.st);
}

}  // namespace standin
