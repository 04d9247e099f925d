/*
 * Sorts the games into the categories of the games menu and finds the category of a game. A
 * category holds a function and not a finished list, and each lookup calls it, so the lists built
 * here follow the development flag as it stands at that moment.
 */
#include "app/place_navigation/model/Gamecat.h"

#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "core/debugging/Debugging.h"

namespace app {

namespace gamecat_cpp {

using K = KgameCorvella;

// Works on its own copy of the first list and appends the games in development after the regular
// ones. With the flag on, blackjack() gives seven games and ends with Speed21Casino; without it,
// six.
DefGames withFuture(DefGames rgdef, const DefGames& rgdefFuture) {
  if (Future::fEnabled()) rgdef.insert(rgdef.end(), rgdefFuture.begin(), rgdefFuture.end());
  return rgdef;
}

DefGames videoPoker() {
  return {K::VideoPoker::Puppy, K::VideoPoker::Pig, K::VideoPoker::Swimsuit};
}

DefGames bingo() {
  return {K::BingoVuviviZorive, K::BingoZaverIruvid, K::BingoSolo};
}

DefGames blackjack() {
  return withFuture({K::Blackjack::Classic, K::Blackjack::ClassicSolo, K::Blackjack::Hula, K::Blackjack::HulaSolo,
                     K::Speed21PixiePanic, K::Speed21SurfsUp},
                    {K::Speed21Casino});
}

DefGames solitaire() {
  return {&K::SolitaireKlondike, &K::SolitaireLilypond};
}

DefGames sports() {
  return {K::Zurozur, K::FerrowickPoker, K::DailyFantasy, K::LiveBetting};
}

DefGames poker() {
  return {K::Poker};
}

DefGames more() {
  // The place in the second list, not fFuture, keeps a game out of the menu: LotteryUltraBall has
  // no fFuture, so it is found by its id even while the flag is off.
  return withFuture({K::Roulette}, {&K::LotteryUltraBall, &K::Dodadu});
}

}  // namespace gamecat_cpp

// clang-format off
const Gamecat KgamecatCorvella::Slots{{
    "slots", "features/casino_maps/games/icons/slots", &KgameCorvella::Slots::rgdefAll, {}, true, false}};
const Gamecat KgamecatCorvella::VideoPoker{{
    "videopoker", "features/casino_maps/games/icons/video_poker", &gamecat_cpp::videoPoker}};
// The lobby stands apart from the games, so fLists and getForGame don't consider it.
const Gamecat KgamecatCorvella::Bingo{{
    "bingo", "features/casino_maps/games/icons/bingo", &gamecat_cpp::bingo,
    {&KplaceCorvella::ThirdParty::QuimbleLobby}}};
const Gamecat KgamecatCorvella::Blackjack{{
    "blackjack", "features/casino_maps/games/icons/blackjack", &gamecat_cpp::blackjack}};
const Gamecat KgamecatCorvella::Solitaire{{
    "solitaire", "features/casino_maps/games/icons/solitaire", &gamecat_cpp::solitaire}};
const Gamecat KgamecatCorvella::Sports{{
    "sports", "features/casino_maps/games/icons/sports", &gamecat_cpp::sports,
    {&KplaceCorvella::BrannockLobby}}};
// The last value turns off fShowBetSize; the Poker row has no bet sizes.
const Gamecat KgamecatCorvella::Poker{{
    "poker", "features/casino_maps/games/icons/poker", &gamecat_cpp::poker, {}, false, false}};
const Gamecat KgamecatCorvella::MoreGames{{
    "more", "features/casino_maps/games/icons/more", &gamecat_cpp::more}};
// clang-format on

bool Gamecat::fLists(const DefGame* defGame) const {
  return std::ranges::count(rgdefGame(), defGame) > 0;
}

const Gamecat* Gamecat::getForGame(const DefGame* defGame) {
  // If several categories list the game, the first in the menu's order wins.
  for (const Gamecat& gamecat : rows()) {
    if (gamecat.fLists(defGame)) return gamecat;
  }
  return nullptr;
}

}  // namespace app
