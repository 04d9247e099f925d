#pragma once

#include "app/room_interface/Outcome.h"
#include "games/bet_zone/model/DataBetQuestion.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace bet_zone {

// Reads the questions of an answer, and skips those that can't be read.
Questions readQuestions(const MessageBody& msgbody);

struct SretvalBetQuestions : Sretval {
  bool fSuccess = !fRefused(msgbody);
  QuestionGroups rgQuestionGroups = DataQuestionGroup::group(readQuestions(msgbody));
};
struct SreqBetQuestions : SreqInfo<MsgTag::kTagMessageBetQuestions, SretvalBetQuestions> {};

struct SretvalMyBetQuestions : Sretval {
  explicit SretvalMyBetQuestions(const Sretval& sretval);

  // The share of bets that were won, in percent; NaN without bets.
  double winPct() const { return 100 * cWins / cBets; }
  // The questions that a claim has settled, refunds included.
  Questions rgQuestionResults() const;
  Outcome outcome() const;

  bool fSuccess = !fRefused(msgbody);
  double cBets = 0, cWins = 0;
  Questions rgQuestions;  // each with its wager
};
struct SreqMyBetQuestions : SreqInfo<MsgTag::kTagMessageMyBetQuestions, SretvalMyBetQuestions> {
  explicit SreqMyBetQuestions(bool fClaimCoins, int32_t maxResults = 100);
};

struct SretvalPlaceBetOnQuestion : Sretval {
  Outcome outcome() const { return fRefused(msgbody) ? Outcome::refused() : Outcome::won(); }

  Kserror kserror = fRefused(msgbody) ? msgbody.getKserror() : Kserror::Success;
};
struct SreqPlaceBetOnQuestion : SreqInfo<MsgTag::kTagMessagePlaceBetOnQuestion, SretvalPlaceBetOnQuestion> {
  SreqPlaceBetOnQuestion(const DataBetQuestion& question, const DataBetAnswer& answer, double bet);
};

}  // namespace bet_zone
