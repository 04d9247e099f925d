#include "standin/tables/Shoe.h"

#include <algorithm>
#include <numeric>

#include "core/helpers/HelperString.h"
#include "standin/Feature.h"

namespace standin {
namespace shoe_cpp {

const Feature feature{setting("cards", "TEXT", "the top of the next deck, as in As,10h,8")};

}  // namespace shoe_cpp

Shoe::Shoe(int32_t cdeck, PRandom random) : m_rgid(cdeck * Card::kCount) {
  std::iota(m_rgid.begin(), m_rgid.end(), 0);
  shuffle(m_rgid, &random);
}

int32_t Shoe::drawId() {
  if (m_rgid.empty()) throw Error("The shoe is empty");
  int32_t id = m_rgid.back();
  m_rgid.pop_back();
  return id;
}

void Shoe::stack(std::string_view stCards) {
  auto top = m_rgid.rbegin();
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
