#pragma once

#include "standin/Hook.h"
#include "standin/Player.h"

// Stakes that lie on a table. Rooms aren't stored, but these stakes are, with their players. If the stand-in breaks
// down while a stake is open, it waits as a refund, which the client collects when it next enters a room. When the
// stand-in is told to end, all players leave first.
//
// A player may leave before a game is over: by the door, by "Give Up", or since his connection breaks. If he has been
// shown anything of the game by then, it is played to its end as a simple player would, and he gets what that brings.
// Otherwise he gets his stake back, and it doesn't count as a bet. So nobody gains by leaving, and nobody loses by a
// broken connection.
namespace standin {

// Takes a bet, as `player.bet` does, and notes that it is open.
[[nodiscard]] bool openStake(Player& player, int32_t gameid, int64_t coins);
// Two steps in place of `openStake`: `layStake` takes coins that can still be returned, and `playStake` turns them into
// a bet, once something is shown for them.
[[nodiscard]] bool layStake(Player& player, int32_t gameid, int64_t coins);
void playStake(Player& player, int32_t gameid, int64_t coins);
// Notes what lies open, without moving any coins. For buy-ins, and for chips that can be taken back.
void setOpenStake(Player& player, int32_t gameid, int64_t coins);
// Notes that the game has settled the stake, or is about to. Returns what was open.
int64_t closeStake(Player& player, int32_t gameid);
// Settles a game whose player has left: what it has brought waits as a refund.
void closeStakeOfAbsent(Player& player, int32_t gameid, int64_t coinsReturned);

// For games that go on without a player who has left. `leaveStake` sets his stake apart, since he may play at another
// table of the same game before `settleLeftStake` settles it, wholly or but for some coins. `returnToStake` is for a
// player who comes back before that.
void leaveStake(const Room& room, Player& player, int32_t gameid);
void returnToStake(const Room& room, Player& player, int32_t gameid);
void settleLeftStake(const Room& room, Player& player, int32_t gameid, int64_t coinsReturned,
                     int64_t coinsStillOpen = 0);

// Pays a win during a game for one player. What lies open is reduced by it.
void winFromStake(Player& player, int32_t gameid, int64_t coins);

// Returns a bet on something that was called off.
void returnBet(Player& player, int32_t gameid, int64_t coins);

// Fired when a bet is returned, so that it no longer counts as one.
inline Hook<Player&, int32_t, int64_t> onBetReturned;

}  // namespace standin
