#pragma once

#include "games/brannock/model/Messages.h"
#include "server/gameserver/server_push/Serverpush.h"

// The pushes of a match. They keep their bodies unread: the match reads each when its animations have caught up.
namespace brannock {

using ServerpushGameStateUpdate = Serverpush<Messages::kCustomMessageGameState>;
using ServerpushCards = Serverpush<Messages::kCustomMessageDrawCards>;
using ServerpushOpponentDrawCards = Serverpush<Messages::kCustomMessageOpponentDrawCards>;
using ServerpushOpponentSetCard = Serverpush<Messages::kCustomMessageOpponentSetCard>;
using ServerpushPossibleMatch = Serverpush<Messages::kCustomMessagePossibleMatch>;
using ServerpushEffectActionRequest = Serverpush<Messages::kCustomMessageEffectActionRequest>;
using ServerpushDiscards = Serverpush<Messages::kCustomMessageDiscards>;
using ServerpushPATClash = Serverpush<Messages::kCustomMessagePATClash>;
using ServerpushRevealCards = Serverpush<Messages::kCustomMessageRevealCards>;
using ServerpushCardMovement = Serverpush<Messages::kCustomMessageCardMovement>;
using ServerpushOpponentPAT = Serverpush<Messages::kCustomMessageOpponentPAT>;

}  // namespace brannock
