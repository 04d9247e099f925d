/*
 * Turns the server's answers into lists of questions and fills the requests for the player's bets
 * and for a new one. Unreadable questions are removed first and those without a wager next, so the
 * later steps can use both without a check.
 */
#include "games/bet_zone/server/SreqBetZone.h"

#include "server/gameserver/messages/Tag.h"

namespace bet_zone {

Questions readQuestions(const MessageBody& msgbody) {
  Questions questions = readChildren(msgbody, Tag::kDBQuestions, &DataBetQuestion::fromMessage);
  std::erase_if(questions, [](DataBetQuestion* question) { return !question; });
  return questions;
}

SretvalMyBetQuestions::SretvalMyBetQuestions(const Sretval& sretval)
    : Sretval(sretval),
      cBets(msgbody.getLong(Tag::kDBTotal, {}).toNumber()),
      cWins(msgbody.getLong(Tag::kDBCount, {}).toNumber()),
      rgQuestions(readQuestions(msgbody)) {
  // From here on each question has its wager, which rgQuestionResults and outcome read directly.
  // The two totals come from the message and aren't affected by what is removed.
  std::erase_if(rgQuestions, [](DataBetQuestion* question) { return !question->bet; });
}

Questions SretvalMyBetQuestions::rgQuestionResults() const {
  Questions results;
  for (const Ref<DataBetQuestion>& question : rgQuestions) {
    bool fSettled = question->status == KquestionStatus::PaidOut || question->isCancelled();
    // The flag separates what this very answer has paid from tickets that were settled earlier and
    // are merely listed again.
    if (fSettled && question->bet->justPaidOut) results.push_back(question);
  }
  return results;
}

Outcome SretvalMyBetQuestions::outcome() const {
  double coins = 0;
  // Refunds count here, unlike in the room's total of winnings, since they bring coins back too.
  for (DataBetQuestion* question : rgQuestionResults()) coins += question->bet->payout;
  return fSuccess ? Outcome::won({coins}) : Outcome::refused();
}

SreqMyBetQuestions::SreqMyBetQuestions(bool fClaimCoins, int32_t maxResults) {
  msg.addInteger(Tag::kTagAction, fClaimCoins);
  msg.addInteger(Tag::kDBMaximum, maxResults);
}

SreqPlaceBetOnQuestion::SreqPlaceBetOnQuestion(const DataBetQuestion& question, const DataBetAnswer& answer,
                                               double bet) {
  msg.addLong(Tag::kDBQuestion, question.id);
  msg.addLong(Tag::kDBAnswer, answer.id);
  msg.addLong(Tag::kDBPrice, question.priceID);
  msg.addLong(Tag::kDBBet, Long::fromNumber(bet));
  msg.addFixedPoint(Tag::kDBLine, answer.betLine);
  // The win is sent with the stake included: 100 at odds of 150 gives 250.
  msg.addLong(Tag::kDBWin, Long::fromNumber(answer.getGrossCoinsWon(bet)));
}

}  // namespace bet_zone
