#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

void SendJoinGameCommand(Context& context, const Record&);
void KickToLobbyCommand(Context& context, const Record&);
void MessageReceivedCommand(Context& context, const Record& record);
void AddMessageLockCommand(Context& context, const Record&);
void RemoveMessageLockCommand(Context& context, const Record&);

// The player plays the card `id`, which is shown `at` that place; with the `flag` the play clock has done so for him.
void SetPlayerActiveCommand(Context& context, const Record& record);
// The `id` is a `Kaction`, of these `cards`.
void SendPlayerActionCommand(Context& context, const Record& record);
// The `id` is a `Kcall`.
void SendSpecialTeamsActionCommand(Context& context, const Record& record);
void ParseEffectActionRequestCommand(Context& context, const Record& record);
void SendEffectActionCommand(Context& context, const Record& record);
void SendNoEffectActionCommand(Context& context, const Record&);
void SendCardMovementCommand(Context& context, const Record& record);

// Between these two, a play is shown and the server's pushes wait.
void PlayResolutionBeganCommand(Context& context, const Record&);
void SendClientReady(Context& context, const Record&);

void ProcessFUEGamestateCommand(Context& context, const Record&);

// Says why there is no match, and then goes back to the lobby.
void giveUpMatch(Context& context, const FString& stWhy);

}  // namespace brannock
