#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

// Back from a match.
void GoToLobbyCommand(Context& context, const Record&);
void RequestCollectionCommand(Context& context, const Record&);
void SetScoutingModeCommand(Context& context, const Record& record);
void ReleaseCardCommand(Context& context, const Record& record);

// Of that `name`; the `flag` is for the offence.
void SendNewDeckCommand(Context& context, const Record& record);
void SetCurrentDeckForEditCommand(Context& context, const Record& record);
// With the `flag`, the builder then closes and `klobbytab` is shown.
void SaveUpdatedDeckCommand(Context& context, const Record& record);
void DeleteDeckCommand(Context& context, const Record& record);

void StartSearchCommand(Context& context, const Record& record);
// The `flag` accepts.
void PossibleMatchReplyCommand(Context& context, const Record& record);
void AcceptGameCommand(Context& context, const Record&);
void PlayGameVsAICommand(Context& context, const Record&);
void LaunchFUEGameCommand(Context& context, const Record&);

}  // namespace brannock
