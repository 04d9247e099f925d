#pragma once

#include "standin/Hook.h"
#include "standin/Player.h"

// Coins that lie on a table. A room isn't stored, but these are, with their player: what is still open when the
// stand-in starts again waits as a refund, which the client fetches when it enters a room.
//
// One rule holds for whoever goes before a game is over, by the door, by "Give Up" or with a broken line: once he has
// been shown something, the game is played to its end without him, as a simple player would, and he gets what that
// brings. So nobody gains by going, and nobody loses by a broken line. Else his stake comes back, and was no bet.
namespace standin {

// `player.bet`, and the coins are open from now on.
[[nodiscard]] bool openStake(Player& player, int32_t gameid, int64_t coins);
// The same in two steps. Coins that are laid may still come back, and are a bet once something is shown for them.
[[nodiscard]] bool layStake(Player& player, int32_t gameid, int64_t coins);
void playStake(Player& player, int32_t gameid, int64_t coins);
// For what is no bet yet, or grows and shrinks: a buy-in, chips that may be taken back. It moves no coins.
void setOpenStake(Player& player, int32_t gameid, int64_t coins);
// The game has settled it, or will now. Gives what was open.
int64_t closeStake(Player& player, int32_t gameid);
// The same when its player hears no more of it: what it has brought waits as a refund.
void closeStakeOfAbsent(Player& player, int32_t gameid, int64_t coinsReturned);

// For a game that somebody has to himself. What it pays while it goes on lessens what lies open.
void winFromStake(Player& player, int32_t gameid, int64_t coins);

// The stand-in broke down while this stake lay open, and hands it back.
inline Hook<Player&, int64_t> onBetReturned;

}  // namespace standin
