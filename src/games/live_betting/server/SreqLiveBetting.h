/*
 * Declares what the live betting game sends to the server and what it reads back. A request fills
 * `msg` in its constructor, if it has anything to send, and may name its reply type as the second
 * argument of `SreqTown`. A reply reads single values from the message body while it is being
 * constructed, through `fields`, and offers lists as methods to be called later. The pushes at the
 * end have no request before them and read their bodies in the same way.
 */
#pragma once

#include "app/room_interface/Outcome.h"
#include "games/live_betting/model/EntryHistory.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace live_betting {

struct SretvalLiveBetting : Sretval {
  bool fSuccess() const { return kserror == Kserror::Success; }

  // Derived replies use this in their own member initializers. That works because a base class is
  // complete before the members of a derived class are initialized.
  Fields fields{msgbody};
  // The error code is read from the body only if the reply was refused. Every other reply counts
  // as `Success`.
  Kserror kserror = fRefused(msgbody) ? msgbody.getKserror() : Kserror::Success;
};

struct SretvalClientInitialized : SretvalLiveBetting {
  // The next game of each sport.
  std::vector<UpcomingGameDetails> rgupcomingGameDetails() const;

  // The third value arrives as an integer in thousandths, so 1500 becomes 1.5. Dividing by `1000.`
  // and not by `1000` keeps the fraction.
  Terms terms{fields.coins(Tag::kTagMin), fields.coins(Tag::kTagMax), fields.integer(Tag::kTagMoney) / 1000.};
  // Travels under the same tag as the mask that `SreqUpdateTutorialState` sends.
  uint32_t bitmaskTutorial = fields.id(Tag::kDBTutorial).toUint();
  bool fHasGames = fields.flag(Tag::kDBGames);
};
struct SreqClientInitialized : SreqTown<LiveBettingMsgTag::kClientInitialized, SretvalClientInitialized> {};

struct SreqUpdateTutorialState : SreqTown<LiveBettingMsgTag::kUpdateTutorialState> {
  explicit SreqUpdateTutorialState(uint32_t bitmask) { msg.addLong(Tag::kDBTutorial, Long::fromUint(bitmask)); }
};

struct SretvalSubmitEntry : SretvalLiveBetting {
  // An accepted entry is reported as won without an amount, since this reply carries no coins.
  app::Outcome outcome() const { return fSuccess() ? app::Outcome::won() : app::Outcome::refused(); }
  FString stErrorMessage(const KSport* ksport) const;
};
struct SreqSubmitEntry : SreqTown<LiveBettingMsgTag::kSubmitEntry, SretvalSubmitEntry> {
  // Submits an entry. `rganswer` has an answer for each outcome.
  SreqSubmitEntry(const std::vector<Outcome>& rgoutcome, const std::vector<Answer>& rganswer, const LiveGame& livegame,
                  double coinBetAmount);
};

struct SreqLightningBetAnswered : SreqTown<LiveBettingMsgTag::kLightningBetAnswered, SretvalLiveBetting> {
  SreqLightningBetAnswered(Long idOutcome, Long idAnswer);
};

struct SretvalEntryHistory : SretvalLiveBetting {
  std::vector<Ref<EntryHistory>> rgentryhistory() const;
};
struct SreqGetEntryHistory : SreqTown<LiveBettingMsgTag::kGetEntryHistory, SretvalEntryHistory> {};

struct SreqGetEntryDetails : SreqTown<LiveBettingMsgTag::kGetEntryDetails, SretvalLiveBetting> {
  explicit SreqGetEntryDetails(const EntryHistory& entry);
};

struct SretvalCollectWinnings : SretvalLiveBetting {
  // A refused reply leaves `coin` out of the outcome, although the initializer below has read the
  // field by then.
  app::Outcome outcome() const { return fSuccess() ? app::Outcome::won({coin}) : app::Outcome::refused(); }

  double coin = fields.coins(Tag::kTagMoney);
  bool fHadWinningEntry = fields.flag(Tag::kDBWin);
};
struct SreqCollectWinnings : SreqTown<LiveBettingMsgTag::kCollectWinnings, SretvalCollectWinnings> {
  // Collects the winnings of an entry, or without an id of all.
  explicit SreqCollectWinnings(std::optional<Long> idEntry);
};

// The server's pushes. Most of them are read by the `CacheManager`.
using ServerpushGamesUpdated = Serverpush<LiveBettingMsgTag::kGamesUpdated>;
using ServerpushInProgressEntryInfo = Serverpush<LiveBettingMsgTag::kInProgressEntryInfo>;
using ServerpushOnFireGamesUpdated = Serverpush<LiveBettingMsgTag::kOnFireGamesUpdated>;
using ServerpushOpenOutcomes = Serverpush<LiveBettingMsgTag::kOpenOutcomes>;
using ServerpushSportsTeams = Serverpush<LiveBettingMsgTag::kSportsTeams>;
using ServerpushValidQuestions = Serverpush<LiveBettingMsgTag::kValidQuestions>;

struct ServerpushEntryUpdateCount : Serverpush<LiveBettingMsgTag::kEntryUpdateCount> {
  int32_t cEntryUpdates = Fields{msgbody}.integer(Tag::kDBCount);
  bool fHasWinningEntries = Fields{msgbody}.flag(Tag::kDBWin);
};

struct CorrectLightningBet {
  Long idGame;
  FString stMessage;
};
struct ServerpushResolvedLightningBets : Serverpush<LiveBettingMsgTag::kResolvedLightningBets> {
  std::vector<CorrectLightningBet> rgCorrectLightningBet() const;
};

}  // namespace live_betting
