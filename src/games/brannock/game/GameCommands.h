#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

void SendJoinGameCommand(Context& context, const Record&);
void KickToLobbyCommand(Context& context, const Record&);
void MessageReceivedCommand(Context& context, const Record& record);
void AddMessageLockCommand(Context& context, const Record&);
void RemoveMessageLockCommand(Context& context, const Record&);

// Plays the card `id`, which is shown `at` that place. With the `flag` the play clock has done it, not the player.
void SetPlayerActiveCommand(Context& context, const Record& record);
// Sends a move: the `id` is a `Kaction`, and the `cards` are those that it is about.
void SendPlayerActionCommand(Context& context, const Record& record);
// Sends the choice on fourth down: the `id` is a `Kcall`.
void SendSpecialTeamsActionCommand(Context& context, const Record& record);
void ParseEffectActionRequestCommand(Context& context, const Record& record);
void SendEffectActionCommand(Context& context, const Record& record);
void SendNoEffectActionCommand(Context& context, const Record&);
void SendCardMovementCommand(Context& context, const Record& record);

// From the first of these commands to the second, a play is shown and the server's pushes have to wait.
void PlayResolutionBeganCommand(Context& context, const Record&);
void SendClientReady(Context& context, const Record&);

void ProcessFUEGamestateCommand(Context& context, const Record&);

// Says why there is no match, and then returns to the lobby.
void giveUpMatch(Context& context, const FString& stWhy);

}  // namespace brannock
