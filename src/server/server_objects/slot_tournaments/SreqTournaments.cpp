/*
 * Reads the answers about tournaments. The list of tournaments goes straight into `TourneyMan`,
 * while past results stay in the answer for the caller.
 */
#include "server/server_objects/slot_tournaments/SreqTournaments.h"

#include "base/Error.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"

namespace server {

SretvalGetTournaments::SretvalGetTournaments(const Sretval& sretval) : Sretval(sretval) {
  if (!fSuccess(kserror)) return;
  TourneyMan* tourneyman = TourneyMan::instance();
  // The list's kind is taken from the request: 0 asked for open tournaments, any other value for
  // finished ones.
  bool fFinished = msgbodyRequest.getInteger(Tag::kDBType) != 0;
  tourneyman->clearRgTourney(fFinished);
  for (const MessageBody& child : msgbody.getChildByTag(Tag::kDBContests).getChildren()) {
    tourneyman->addTourney(Tourney::fromMessage(child).get(), fFinished);
  }
  if (fFinished) return;

  for (const MessageBody& child : msgbody.getChildByTag(Tag::kDBUsers).getChildren()) {
    // This must follow the first loop, which adds the tournaments that are looked up here. An
    // entry for an unlisted one throws, after the list has already been replaced.
    Tourney* tourney = tourneyman->getTourneyByID(child.getLong(Tag::kDBContestID));
    if (!tourney) throw Error("Player partially completed tournament not in message");
    tourney->ktourneystatus = Ktourneystatus::fromValue(child.getInteger(Tag::kDBStatus));
    tourney->fPartialComplete(true);
  }

  // The tournament being played is an object of an earlier list. It keeps its standings, and only takes over its new
  // status.
  Tourney* playing = TourneyMan::tourneyPlaying();
  // If nothing is being played, or the new list lacks that tournament, its status stays as it was.
  if (Tourney* listed = playing ? tourneyman->getTourneyByID(playing->id) : nullptr) {
    playing->ktourneystatus = listed->ktourneystatus;
    playing->fPartialComplete(listed->fPartialComplete());
  }
}

SretvalMyTournaments::SretvalMyTournaments(const Sretval& sretval) : Sretval(sretval) {
  for (const MessageBody& child : msgbody.getChildren()) rgtourneyResult.push_back(TourneyResult::fromMessage(child));
}

}  // namespace server
