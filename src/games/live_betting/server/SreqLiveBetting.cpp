/*
 * Packs the player's actions into requests, and unpacks replies and pushes into model objects. The
 * request constructors write ids and amounts under the tags of Wire.h. The readers go through the
 * child bodies one by one and leave out those that the game can't use, so a bad child doesn't cost
 * the rest of the list.
 */
#include "games/live_betting/server/SreqLiveBetting.h"

#include "core/debugging/Output.h"

namespace live_betting {

std::vector<UpcomingGameDetails> SretvalClientInitialized::rgupcomingGameDetails() const {
  std::vector<UpcomingGameDetails> games;
  for (const MessageBody& child : msgbody.getChildren()) {
    const Fields game{child};
    // The values follow the order of the struct's members. The two names are both strings, so
    // swapping them would still compile.
    UpcomingGameDetails details{game.string(LiveBettingTag::kHomeValue), game.string(LiveBettingTag::kAwayValue),
                                game.date(Tag::kDBTime), game.ksport()};
    if (details.ksport != KSport::Invalid) {
      games.push_back(details);
    } else {
      Output::warn("SretvalClientInitialized", "The KSport should never be null. HomeValue:", details.stHome,
                   "AwayValue:", details.stAway);
    }
  }
  // Groups the games by sport. Within a sport they keep the server's order, which an unstable sort
  // could lose.
  std::ranges::stable_sort(games, {}, [](const UpcomingGameDetails& game) { return game.ksport->value(); });
  return games;
}

FString SretvalSubmitEntry::stErrorMessage(const KSport* ksport) const {
  constexpr std::pair<Kserror, std::string_view> kKeys[] = {{Kserror::NotPossible, "NotPossible"},
                                                            {Kserror::TooLate, "TooLate"},
                                                            {Kserror::Closed, "Closed"},
                                                            {Kserror::Missing, "Missing"},
                                                            {Kserror::InsufficientMoney, "InsufficientMoney"},
                                                            {Kserror::InvalidBet, "kInvalidBet"},
                                                            {Kserror::AlreadyHas, "AlreadyHas"}};
  // An error that isn't in the table falls through to the general text below. The sport's word for
  // a period is passed to each of the listed texts.
  for (const auto& [each, stKey] : kKeys) {
    if (each == kserror)
      return LiveBettingCommon::st(text("SretvalSubmitEntry.", stKey), SportsCommon::stPeriodForSport(ksport));
  }
  return LiveBettingCommon::st("SretvalSubmitEntry.unexpected");
}

SreqSubmitEntry::SreqSubmitEntry(const std::vector<Outcome>& rgoutcome, const std::vector<Answer>& rganswer,
                                 const LiveGame& livegame, double coinBetAmount) {
  msg.addLong(LiveBettingTag::kLiveGame, livegame.id);
  msg.addInteger(LiveBettingTag::kSport, livegame.ksport->value());
  msg.addLong(Tag::kTagMoney, Long::fromNumber(coinBetAmount));
  msg.addInteger(LiveBettingTag::kPeriod, livegame.iperiod);
  // Answers are matched to questions by position. Too few answers make at() throw, while surplus
  // ones are ignored. With no questions the request is just a stake on the game and period, as in
  // sports with only lightning bets.
  for (std::size_t i = 0; i < rgoutcome.size(); ++i) {
    MessageBody choice = msg.createChild(LiveBettingTag::kChoice);
    choice.addLong(LiveBettingTag::kOutcome, rgoutcome[i].id);
    choice.addLong(LiveBettingTag::kAnswer, rganswer.at(i).id);
  }
}

SreqLightningBetAnswered::SreqLightningBetAnswered(Long idOutcome, Long idAnswer) {
  msg.addLong(LiveBettingTag::kOutcome, idOutcome);
  msg.addLong(LiveBettingTag::kAnswer, idAnswer);
}

std::vector<Ref<EntryHistory>> SretvalEntryHistory::rgentryhistory() const {
  std::vector<Ref<EntryHistory>> entries;
  for (const Fields& entry : fields.children(Tag::kTagDetails)) {
    // The check comes before the entry is built, so each EntryHistory in the list has a sport that
    // the game offers.
    if (LiveBettingCommon::fOffered(entry.ksport())) entries.push_back(make<EntryHistory>(entry));
  }
  return entries;
}

// The sport is sent along with both ids, and entry.ksport is followed to get its value, so it must
// not be null.
SreqGetEntryDetails::SreqGetEntryDetails(const EntryHistory& entry) {
  msg.addInteger(LiveBettingTag::kSport, entry.ksport->value());
  msg.addLong(LiveBettingTag::kLiveGame, entry.idLiveGame);
  msg.addLong(Tag::kDBEntryID, entry.idEntry);
}

SreqCollectWinnings::SreqCollectWinnings(std::optional<Long> idEntry) {
  // With an id, only that entry is named, in a child of its own. Without one, the flag asks for
  // all winnings at once.
  idEntry ? msg.createChild(Tag::kTagDetails).addLong(Tag::kTagValue, *idEntry) : msg.addBoolean(Tag::kTagAll, true);
}

std::vector<CorrectLightningBet> ServerpushResolvedLightningBets::rgCorrectLightningBet() const {
  std::vector<CorrectLightningBet> calls;
  for (const Fields& call : Fields{msgbody}.children(LiveBettingTag::kChoice)) {
    const DefQuestion& question = DefQuestion::of(kquestionFromValue(call.integer(LiveBettingTag::kQuestion)));
    // A value outside the enum has become kUnknown by now, which isn't a lightning bet either, so
    // it is skipped here as well.
    if (!question.fLightningBet()) {
      Output::debug("ServerpushResolvedLightningBets", "Warning! Server sent us a resolved non-lightning bet.");
      continue;
    }
    KAnswer kanswer = enumFromValue(call.integer(LiveBettingTag::kAnswer), KAnswer::kTie);
    // The text is made here, while the player's name is at hand; the result keeps only the game's
    // id and the finished text.
    calls.push_back(
        {call.id(LiveBettingTag::kLiveGame), question.stLightningBetCorrect(call.string(Tag::kDBName), kanswer)});
  }
  return calls;
}

}  // namespace live_betting
