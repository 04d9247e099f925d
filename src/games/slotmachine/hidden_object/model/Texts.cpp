/*
 * Parses the packed texts of the server into pay tables, bets, scene objects and bonus prizes.
 * Each reader splits its text by the separators of KmsgtagSHO and converts the parts with
 * integerOf, so an unreadable number becomes 0. Entries of the wrong shape are skipped in pay
 * tables and object lists instead of failing the whole text.
 */
#include "games/slotmachine/hidden_object/model/Texts.h"

#include <algorithm>

#include "core/helpers/PRandom.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"

namespace slotmachine::hidden {

Paytable readPayoutPaylines(std::string_view st) {
  Paytable paytable;
  for (std::string_view entry : HelperString::split(st, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_1)) {
    auto parts = HelperString::split(entry, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_4);
    if (parts.size() != 3) continue;
    auto symbol = std::ranges::find(symbols(), parts[0], &Symbol::key);
    int32_t creel = integerOf(parts[1]);
    if (symbol == symbols().end() || creel < Paytable::kReelsLeast || creel > kReels) continue;
    // For example, "ace:3:40" sets the pay for three aces to 40.
    paytable.at(symbol->kpos, creel) = integerOf(parts[2]);
  }
  return paytable;
}

std::vector<int32_t> betsOfLevel(std::string_view validBets, int betLevel) {
  auto levels = HelperString::split(validBets, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_3);
  std::vector<int32_t> bets;
  if (betLevel < 0 || betLevel >= std::ssize(levels)) return bets;
  for (std::string_view bet : HelperString::split(levels[betLevel], KmsgtagSHO::SEPARATOR_INSIDE_VALUE_2)) {
    bets.push_back(integerOf(bet));
  }
  // Cuts a longer list to three and fills a shorter one with zeros, which the next line removes.
  // "10,x,30" thus yields 10 and 30.
  bets.resize(3);
  std::erase_if(bets, [](int32_t bet) { return bet <= 0; });
  return bets;
}

std::vector<SandboxObject> readSandboxObjects(std::string_view st) {
  std::vector<SandboxObject> objects;
  for (std::string_view entry : HelperString::split(st, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_1)) {
    auto parts = HelperString::split(entry, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_2);
    if (parts.size() != 5 || std::ssize(objects) == SHOStatics::kObjectsPerScene) continue;
    // Values are limited, so that each object can be reached wherever the server places it.
    auto within = [&](int ipart, double least, double most) {
      // With a scene 1445 wide, an entry "key,2000,300,20,1" is held to 1445, 300 and 60.
      return std::clamp<double>(integerOf(parts[ipart]), least, most);
    };
    objects.push_back({std::string(parts[0]),
                       {within(1, 0, SHOStatics::kWidthScene), within(2, 0, SHOStatics::kHeightScene)},
                       within(3, 60, 400),
                       integerOf(parts[4]) != 0});
  }
  return objects;
}

std::optional<BonusPrizes> BonusPrizes::read(std::string_view st, std::string_view kind) {
  using K = KbonusSHO;
  if (kind != K::PROGRESSIVE && kind != K::SHELLS && kind != K::CHOOSE && kind != K::MATCHING) return std::nullopt;
  BonusPrizes read;
  for (std::string_view prize : HelperString::split(st, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_2)) {
    // The total is the sum of all prizes, so "50,10,20" gives 80.
    read.total += read.prizes.emplace_back(integerOf(prize));
  }
  if (kind != K::SHELLS) return read;
  // With shells, only the first prize sent counts, here 50. It must be read before the shuffle
  // moves it.
  read.total = read.prizes.front();
  shuffle(read.prizes);
  return read;
}

}  // namespace slotmachine::hidden
