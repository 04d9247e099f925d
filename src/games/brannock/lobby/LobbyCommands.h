#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

// Shows the lobby again after a match.
void GoToLobbyCommand(Context& context, const Record&);
void RequestCollectionCommand(Context& context, const Record&);
void SetScoutingModeCommand(Context& context, const Record& record);
void ReleaseCardCommand(Context& context, const Record& record);

// Creates a deck of that `name`, with the `flag` for the offence.
void SendNewDeckCommand(Context& context, const Record& record);
void SetCurrentDeckForEditCommand(Context& context, const Record& record);
// Saves the deck. With the `flag`, the builder then closes and `klobbytab` is shown.
void SaveUpdatedDeckCommand(Context& context, const Record& record);
void DeleteDeckCommand(Context& context, const Record& record);

void StartSearchCommand(Context& context, const Record& record);
// Answers whether the player accepts the opponent who was found: with the `flag` he does.
void PossibleMatchReplyCommand(Context& context, const Record& record);
void AcceptGameCommand(Context& context, const Record&);
void PlayGameVsAICommand(Context& context, const Record&);
void LaunchFUEGameCommand(Context& context, const Record&);

}  // namespace brannock
