#pragma once

#include "standin/Player.h"

// Coins that lie on a table. A room isn't stored, but these are, with their player: what is still open when the
// stand-in starts again waits as a refund, which the client fetches when it enters a room.
namespace standin {

// `player.bet`, and the coins are open from now on.
[[nodiscard]] bool openStake(Player& player, int32_t gameid, int64_t coins);
// For what is no bet yet, or grows and shrinks: a buy-in, chips that may be taken back. It moves no coins.
void setOpenStake(Player& player, int32_t gameid, int64_t coins);
// The game has settled it, or will now. Gives what was open.
int64_t closeStake(Player& player, int32_t gameid);
// The same for somebody who has left and hears no more of it: what it has brought waits as a refund.
void closeStakeOfAbsent(Player& player, int32_t gameid, int64_t coinsReturned);

// For a game that somebody has to himself. What it pays while it goes on lessens what lies open.
void winFromStake(Player& player, int32_t gameid, int64_t coins);
// Who walks away from an open game forfeits its stake; but to whom the connection broke off it is refunded.
void abandonStake(Player& player, int32_t gameid);

}  // namespace standin
