#pragma once

#include "app/room_interface/Outcome.h"
#include "games/bet_zone/model/DataBetQuestion.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace bet_zone {

// Those that can be read.
Questions readQuestions(const MessageBody& msgbody);

struct SretvalBetQuestions : Sretval {
  bool fSuccess = !fRefused(msgbody);
  QuestionGroups rgQuestionGroups = DataQuestionGroup::group(readQuestions(msgbody));
};
struct SreqBetQuestions : SreqInfo<MsgTag::kTagMessageBetQuestions, SretvalBetQuestions> {};

struct SretvalMyBetQuestions : Sretval {
  explicit SretvalMyBetQuestions(const Sretval& sretval);

  // No number without bets.
  double winPct() const { return 100 * cWins / cBets; }
  // What a claim has settled, refunds included, and what it has paid for that.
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
