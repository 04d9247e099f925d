#pragma once

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

#include "core/data_structures/Fixp.h"
#include "core/data_structures/Long.h"
#include "gamekit/sports/model/HeaderBarDataInterface.h"
#include "games/bet_zone/model/Enumerations.h"
#include "games/bet_zone/model/Odds.h"
#include "server/gameserver/messages/MessageBody.h"

namespace bet_zone {

struct DataBetAnswer {
  static DataBetAnswer fromMessage(const MessageBody& body);

  double getNetCoinsWon(double bet) const { return bet_zone::getNetCoinsWon(betLine.number(), bet); }
  double getGrossCoinsWon(double bet) const { return bet_zone::getGrossCoinsWon(betLine.number(), bet); }

  Long id;
  std::string answerLong, answerShort;
  bool fHomeTeam = false;
  KanswerStatus status = KanswerStatus::Undecided;
  Fixp betLine;
};

struct DataBetWager {
  double coinsBet = 0, payout = 0;
  bool paidOut = false;
  bool justPaidOut = false;  // paid by the answer that it was read from
};

// A question on offer, or one of the player's tickets. A ticket has its wager, and the backed answer first.
struct DataBetQuestion : virtual Object, HeaderBarDataInterface {
  // Gives none if the message lacks its fields, its start or an answer with odds.
  static Ref<DataBetQuestion> fromMessage(const MessageBody& body);

  // The start's date and time on two lines: 9/30/2016, and 7:05.
  std::string startDateString() const;

  double maxBetAmount(double coinBalance) const {
    return bet_zone::maxBetAmount(coinBalance, maxBetRatio, coinsBetSoFar);
  }
  bool isBetLimitReached(double coinBalance) const { return coinsBetSoFar >= maxBetAmount(coinBalance); }
  bool isPending() const { return status >= KquestionStatus::NoMoreBets && status <= KquestionStatus::WinnerEntered; }
  bool isCancelled() const { return status < KquestionStatus::InitialEntry; }
  bool isMatchingBet(const DataBetQuestion& other) const;
  bool fWon() const { return answers[0].status == KanswerStatus::Won; }

  // The columns of a ticket: type, event, stake, odds, gross win, start.
  ColumnValue getDataValueByIndex(int32_t index) const override;

  Long id, eventID, priceID;
  Date dateStart;
  std::string questionLong, questionShort, eventName;
  KquestionType questionType = KquestionType::Unknown;
  KquestionStatus status = KquestionStatus::CancelledBeforeBets;
  KquestionCategory category = KquestionCategory::None;
  std::vector<DataBetAnswer> answers;
  std::optional<DataBetWager> bet;
  double coinsBetSoFar = 0, maxBetRatio = 0;
};

using Questions = std::vector<Ref<DataBetQuestion>>;

// The questions of one event. It has at least one, and the first says what the event is.
struct DataQuestionGroup : virtual Object, HeaderBarDataInterface {
  // Groups questions by event, in the order in which the events first appear. A question without one is a group by
  // itself.
  static std::vector<Ref<DataQuestionGroup>> group(const Questions& questions);

  const DataBetQuestion& first() const { return *questions[0]; }
  bool hasOpenBets() const { return numOpenBets > 0; }

  // The columns of an event: type, event, start.
  ColumnValue getDataValueByIndex(int32_t index) const override;

  Questions questions;
  int32_t numOpenBets = 0;
};

using QuestionGroups = std::vector<Ref<DataQuestionGroup>>;

}  // namespace bet_zone
