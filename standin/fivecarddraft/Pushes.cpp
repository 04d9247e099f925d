/*
 * Turns the state of the table into messages and pushes them to the guests. What is the same for
 * everybody is built once and goes through `pushAll`. A sync is built for each guest anew, since
 * it holds the receiver's own seat, cards and pick; `syncFor` puts it together from the table, the
 * hand and, when a game has ended, the results. The table's fields are only read here, so a caller
 * must have set phase, deal, scores and clock before it pushes.
 */
#include "games/fivecarddraft/model/Rules.h"
#include "standin/Feature.h"
#include "standin/fivecarddraft/DraftTable.h"
#include "standin/players/Profile.h"
#include "standin/sports/Leagues.h"

// The part of `DraftTable` that tells its guests what happens.
namespace standin::draft {
namespace pushes_cpp {

using enum fivecarddraft::Kaction;
using enum fivecarddraft::Kstate;
using fivecarddraft::Field;
using fivecarddraft::Msg;

std::string nameOf(const sports::Team& team) {
  return text(team.stMarket, ' ', team.stNameInDraft);
}

// Adds a card to the list and returns its body, so that the caller can add further fields to the
// same card.
MessageBody writeCard(MessageBody& cards, const Card& card, int32_t icard, bool fOfPool) {
  MessageBody body = cards.createChild(Field::kCustomTagCards);
  body.addBoolean(Tag::kTagNew, fOfPool);
  // The position comes from the place in the list, not from the card. So the cards with the same
  // index in hand and pool have the same position.
  body.addInteger(Field::kCustomTagAthletePosition, int32_t(fivecarddraft::rgkpositionCardOrder[icard]));
  body.addString(Field::kCustomTagAthleteName, card.athlete->name());
  body.addString(Field::kCustomTagAthleteTeam, nameOf(*card.athlete->team));
  body.addString(Field::kCustomTagOpposingTeam, nameOf(*card.opponent));
  body.addFixedPoint(Tag::kDBValue, Fixp::fromNumber(card.average));
  return body;
}

void writeScore(MessageBody& body, const CardScore& score) {
  body.addInteger(Tag::kDBTotal, score.cteam);
  // The number of cards of a team is the index into the multipliers, so that table must have an
  // entry for every count a lineup can reach.
  body.addFixedPoint(Tag::kDBStatMultiplier, Fixp::fromNumber(fivecarddraft::kTeamMultipliers[score.cteam]));
  body.addInteger(Tag::kDBPosA, score.bonusTeam);
  body.addInteger(Tag::kDBPosB, score.bonusMVP);
  body.addInteger(Tag::kDBPosC, score.total());
}

// Writes the cards. In the draft they are listed as they were dealt, and after that the hand has the cards that were
// kept.
void writeCards(MessageBody cards, const Lineup& lineup, Kstate iState) {
  // The second test relies on the order of the states: whatever comes from `cStatePostGame` on
  // counts as scored.
  bool fDraft = iState == cStateDiscard, fScored = iState >= cStatePostGame;
  for (bool fOfPool : {false, true}) {
    for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
      // During the draft a traded card stays where it was dealt, and only the flag below tells of
      // the trade. Afterwards each index has the kept card in the hand and the other one in the
      // pool.
      const Card& card = fDraft    ? (fOfPool ? lineup.pool : lineup.dealt)[icard]
                         : fOfPool ? lineup.left(icard)
                                   : lineup.kept(icard);
      MessageBody body = writeCard(cards, card, icard, fOfPool);
      body.addBoolean(Tag::kTagModified, lineup.rgfTraded[icard]);
      // Marked on the card only after scoring. Until then a player's own pick is sent by
      // `writeTable`, as the index of the card.
      body.addBoolean(Field::kCustomTagMVP, fScored && !fOfPool && lineup.fMVP(icard));
      body.addBoolean(Tag::kTagEnd, fScored);
      // Cards of the pool get their points too, so that a trade can be compared, but the bonuses
      // belong to the hand alone.
      if (fScored) body.addInteger(Tag::kTagScore, card.points);
      if (fScored && !fOfPool) writeScore(body, lineup.scoreOf(icard));
    }
  }
}

// Needs a guest with a lineup, which `writeTable` checks before the call.
void writeOutcome(MessageBody& seat, const Guest& guest) {
  MessageBody record = seat.createChild(Field::kCustomTagScoreRecord);
  // The total before this game, so the game's score must already have been added. With a total of
  // 250 and a score of 90, it sends 160 and 90.
  record.addInteger(Tag::kTagTotal, guest.scoreTotal - guest.game.score);
  record.addInteger(Tag::kTagScore, guest.game.score);
  writeCards(seat.createChild(Field::kCustomTagOtherPlayerCards), *guest.game.lineup, cStatePostGame);
}

}  // namespace pushes_cpp

// True if a guest has a part in the game. While the table waits for players, everybody counts as having one.
bool DraftTable::fActive(const Guest& guest) const {
  // Relies on the states in which the table waits being lower than `cStateDiscard`.
  return guest.game.lineup || m_iState < fivecarddraft::cStateDiscard;
}

// Unlike the syncs, this also pushes to simulated players.
void DraftTable::pushAll(const Message& msg) {
  for (const Guest& guest : m_guests) guest.player->push(msg, Ksocket::Town);
}

void DraftTable::pushSync(Kaction action) {
  for (const Guest& guest : m_guests) {
    if (!guest.player->fSimulated) guest.player->push(syncFor(guest, action), Ksocket::Town);
  }
}

// Much less than a sync: the table and the jackpot, without clock or the receiver's hand. The
// newcomer must already be in the list of guests to be shown.
void DraftTable::pushJoined() {
  using namespace pushes_cpp;
  for (const Guest& guest : m_guests) {
    if (guest.player->fSimulated) continue;
    Message msg = Message::makeMessage(Msg::kCustomMessagePlayerJoinedSyncData);
    writeTable(msg, guest);
    msg.addLong(Field::kCustomTagCurrentJackpotAmount, Long::fromInt64(coinsJackpot()));
    guest.player->push(msg, Ksocket::Town);
  }
}

void DraftTable::pushAboutToStart(bool fAboutToStart) {
  Message msg = Message::makeMessage(fivecarddraft::Msg::kCustomMessageShowGameAboutToStart);
  msg.addBoolean(Tag::kTagValue, fAboutToStart);
  pushAll(msg);
}

void DraftTable::pushReady(const Guest& guest) {
  Message msg = Message::makeMessage(fivecarddraft::Msg::kCustomMessageSetReadyStatus);
  msg.addInteger(Tag::kTagPosition, guest.iseat);
  msg.addInteger(Tag::kDBUserId, guest.player->userid);
  msg.addString(Tag::kTagName, guest.player->state<Profile>().name);
  pushAll(msg);
}

// Writes each guest twice: as a row of the leaderboard, which those who wait for the next game
// have too, and as a seat. The receiver's position tells the client which seat is its own.
void DraftTable::writeTable(MessageBody& msg, const Guest& receiver) const {
  using namespace pushes_cpp;
  msg.addInteger(Tag::kTagMaxPlayers, kSeats);
  msg.addInteger(Tag::kDBPosition, receiver.iseat);
  msg.addBoolean(Tag::kDBTutorial, m_fTutorial);
  msg.addBoolean(Tag::kDBActive, fActive(receiver));
  for (const Guest& guest : m_guests) {
    const std::string& name = guest.player->state<Profile>().name;
    MessageBody row = msg.createChild(Field::kCustomTagLeaderboard);
    row.addString(Tag::kTagName, name);
    row.addInteger(Tag::kTagTotal, guest.scoreTotal);
    row.addInteger(Tag::kTagScore, guest.game.score);

    MessageBody seat = msg.createChild(fActive(guest) ? Field::kCustomTagActivePlayer : Field::kCustomTagPendingPlayer);
    seat.addString(Tag::kDBName, name);
    seat.addInteger(Tag::kDBNumber, guest.iseat);
    seat.addLong(Tag::kDBAmount, Long::fromInt64(guest.coinsWonHere));
    seat.addInteger(Tag::kDBUserId, guest.player->userid);
    seat.addInteger(Tag::kDBState, int32_t(fActive(guest) ? KHUDState::Playing : KHUDState::Waiting));
    // The seat of one who waits ends here, without jackpot or outcome.
    if (!fActive(guest)) continue;

    MessageBody jackpot = seat.createChild(Field::kCustomTagJackpotUserDetails);
    jackpot.addBoolean(Tag::kDBJackpotTry, guest.game.fSpins);
    // The amount is left out when nothing was won.
    if (int64_t coins = guest.game.coinsJackpot) {
      jackpot.addLong(Field::kCustomTagJackpotSpinnerWinAmount, Long::fromInt64(coins));
    }
    // Before the draft a guest counts as active without having a lineup, so this must be checked
    // before it is used.
    if (!guest.game.lineup) continue;
    // A pick is sent to the player who made it and to nobody else. A negative index means that
    // none has been made.
    if (&guest == &receiver && guest.game.lineup->icardMVP >= 0) {
      seat.addInteger(Tag::kTagMark, guest.game.lineup->icardMVP);
    }
    // Other players' cards are sent in this state only. An earlier call would show them while the
    // game is still being played.
    if (m_iState == cStatePostGame) writeOutcome(seat, guest);
  }
}

Message DraftTable::syncFor(const Guest& guest, Kaction action) const {
  using namespace pushes_cpp;
  Message msg = Message::makeMessage(Msg::kCustomMessageSyncGameState);
  writeTable(msg, guest);
  msg.addInteger(Tag::kTagGameState, m_iState);
  msg.addLong(Tag::kTagMoney, Long::fromInt64(m_coinsStake));
  msg.addInteger(Field::kCustomTagTutorialCardIndex1, Deal::kTutorialCard1);
  msg.addInteger(Field::kCustomTagTutorialCardIndex2, Deal::kTutorialCard2);
  // Without a deal, the year and the weeks are sent as 0.
  msg.addInteger(Field::kCustomTagYear, m_deal ? m_deal->year : 0);
  msg.addInteger(Field::kCustomTagWeekStart, m_deal ? m_deal->weekStart : 0);
  msg.addInteger(Field::kCustomTagWeekEnd, m_deal ? m_deal->weekEnd : 0);
  msg.addInteger(Tag::kDBRound, m_round);
  msg.addInteger(Tag::kDBRounds, kGamesInSeries);
  // Pairs tags and bonuses by their order, so there must be at least as many bonuses as tags.
  for (int i = 0; Tag tag : fivecarddraft::kTagsOfMVPBonus) msg.addFixedPoint(tag, Fixp::fromNumber(kMVPBonuses[i++]));
  msg.addInteger(Tag::kDBNew, guest.game.ctradeMost);
  msg.addDate(Field::kCustomTagTurnTimerStart, m_dateTurn);
  msg.addLong(Tag::kDBTime, Long::fromNumber(m_msTurn));
  // The time until the players have seen their picks. In the draft it includes the MVP round to
  // come: a turn of 35,000 gives 35,000 + 1500 + 12,000 = 48,500 ms, while an MVP turn of 12,000
  // gives 13,500.
  msg.addLong(Tag::kTagDuration, Long::fromNumber(m_msTurn + kMsStandBy + (m_iState == cStateDiscard ? kMsMVP : 0)));

  if (guest.game.lineup) writeCards(msg.createChild(Field::kCustomTagCards), *guest.game.lineup, m_iState);
  MessageBody powerup = msg.createChild(Tag::kDBPowerID);
  powerup.addInteger(Tag::kDBValue, int32_t(fivecarddraft::KPowerup::kExtraTrade));
  powerup.addInteger(Tag::kDBCount, guest.cextraTrade);
  MessageBody jackpot = msg.createChild(Field::kCustomTagJackpotInfo);
  jackpot.addLong(Field::kCustomTagCurrentJackpotAmount, Long::fromInt64(coinsJackpot()));
  jackpot.addInteger(Tag::kDBChance, kPercentJackpotChance);

  msg.addInteger(Field::kCustomTagActionTaken, action);
  // Uses the tag of the action a second time, now for a child. It is always added, and stays empty
  // unless the game has ended.
  MessageBody parameters = msg.createChild(Field::kCustomTagActionTaken);
  if (action == kActionGameEnded) writeResults(parameters);
  return msg;
}

void DraftTable::writeResults(MessageBody& action) const {
  for (const Guest& guest : m_guests) {
    const std::optional<Lineup>& lineup = guest.game.lineup;
    if (!lineup) continue;
    const Prize& prize = guest.game.prize;
    // Four entries with the same tags, told apart by their order alone: seat 2 with 500 coins, a
    // score of 90 and placing 1 is sent as 2, 500, 90, 1. Don't reorder them or leave one out.
    for (int64_t value : std::array<int64_t, 4>{guest.iseat, prize.coins, guest.game.score, prize.placing}) {
      action.createChild(Tag::kTagDetails).addLong(Tag::kDBNumber, Long::fromInt64(value));
    }
    MessageBody trades = action.createChild(fivecarddraft::Field::kCustomTagTradeQuality);
    // The owner is given by seat, not by user id. The child is there even if the guest has traded
    // nothing.
    trades.addInteger(Tag::kDBOwnerID, guest.iseat);
    for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
      if (!lineup->rgfTraded[icard]) continue;
      // What the trade brought: 18 points kept and 25 left give -7, a bad trade. A gain of 0 still
      // counts as a good one.
      int32_t gain = lineup->kept(icard).points - lineup->left(icard).points;
      MessageBody trade = trades.createChild(Tag::kTagDetails);
      trade.addInteger(Tag::kDBPosition, icard);
      trade.addBoolean(Tag::kTagResult, gain >= 0);
      trade.addInteger(Tag::kDBScore, gain);
    }
  }
}

}  // namespace standin::draft
