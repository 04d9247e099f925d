/*
 * Gives the statuses of the second table their names, by using the number of a status as the index
 * into a table.
 */
#include "games/blackjack/model/Messaging.h"

namespace blackjack::second {

std::string_view stName(Kgamestatus kgamestatus) {
  // No status has the number 4, but its place must be kept, or PlayerTurns and those after it
  // would get the wrong names. The argument has to lie between 0 and 8.
  static constexpr std::string_view kNames[] = {
      "WaitingForPlayers", "RequestInitialBets", "CardsHaveBeenDealt",      "RequestInsuranceBets", "",
      "PlayerTurns",       "DealerTurn",         "HandOverDealerBlackjack", "HandOverNormally"};
  return kNames[int32_t(kgamestatus)];
}

std::string_view stName(Kplayerstatus kplayerstatus) {
  static constexpr std::string_view kNames[] = {"StandingUp",
                                                "ReadyToPlay",
                                                "WaitingToBet",
                                                "HasMadeInitialBet",
                                                "TimeToDecideAboutInsurance",
                                                "HasDecidedAboutInsurance",
                                                "WaitingForTurnToAct",
                                                "TimeToAct",
                                                "HasActed",
                                                "Finished"};
  // None is -1 and would index before the table, so it is handled first.
  return kplayerstatus == Kplayerstatus::None ? "No Status" : kNames[int32_t(kplayerstatus)];
}

}  // namespace blackjack::second
