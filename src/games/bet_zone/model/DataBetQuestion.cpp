/*
 * Reads questions and answers from messages, compares tickets, groups questions by event and
 * supplies the values of their columns. A question gets through only with a start and at least one
 * answer with finite odds. The code that reads the first answer relies on this, and a group in
 * turn relies on being created together with its first question.
 */
#include "games/bet_zone/model/DataBetQuestion.h"

#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "gamekit/sports/model/Fields.h"
#include "platform/dates/LocalTime.h"
#include "services/localization/TimeHelper.h"

namespace bet_zone {

DataBetAnswer DataBetAnswer::fromMessage(const MessageBody& body) {
  return {.id = body.getLong(Tag::kDBID, {}),
          .answerLong = body.getString(Tag::kDBLong, ""),
          .answerShort = body.getString(Tag::kDBShort, ""),
          .fHomeTeam = body.getBoolean(Tag::kDBHost, false),
          .status = enumFromValue(body.getInteger(Tag::kDBWin, 0), KanswerStatus::Won),
          .betLine = body.getFixedPoint(Tag::kDBLine)};
}

Ref<DataBetQuestion> DataBetQuestion::fromMessage(const MessageBody& body) {
  constexpr double kRatioScale = 10'000;
  auto question = make<DataBetQuestion>();
  for (const MessageBody& child : body.getChildren(Tag::kDBAnswer)) {
    // Odds that are absent or not finite would spoil each win worked out from them, so such an
    // answer is dropped. If no answer remains, the whole question is refused below.
    if (child.fHasField(Tag::kDBLine) && std::isfinite(child.getFixedPoint(Tag::kDBLine).number()))
      question->answers.push_back(DataBetAnswer::fromMessage(child));
  }
  std::vector<MessageBody> rgfields = body.getChildren(Tag::kDBQuestion);
  if (rgfields.empty() || !rgfields.back().fHasField(Tag::kDBStart) || question->answers.empty()) {
    Output::warn(question.get(), "A question without its start or its answers is left out");
    return nullptr;
  }
  const MessageBody& fields = rgfields.back();
  question->id = fields.getLong(Tag::kDBID, {});
  question->eventID = fields.getLong(Tag::kDBEventID, {});
  question->priceID = fields.getLong(Tag::kDBPrice, {});
  question->dateStart = fields.getDate(Tag::kDBStart);
  question->questionLong = fields.getString(Tag::kDBLong, "");
  question->questionShort = fields.getString(Tag::kDBShort, "");
  question->eventName = fields.getString(Tag::kDBEventName, "");
  question->questionType = enumFromValue(fields.getInteger(Tag::kDBType, 0), KquestionType::EnglishPremierLeague);
  question->status = kquestionStatusFromID(fields.getInteger(Tag::kDBStatus, 0));
  question->category = enumFromValue(fields.getInteger(Tag::kDBCategory, 0), KquestionCategory::CurrentEvents);
  question->coinsBetSoFar = fields.getLong(Tag::kDBBet, {}).toNumber();
  // The message gives the share in ten-thousandths: 500 becomes 0.05. 10,000 becomes exactly 1,
  // which maxBetAmount treats as a case of its own.
  question->maxBetRatio = fields.getLong(Tag::kDBMaximum, {}).toNumber() / kRatioScale;
  // The presence of this field makes the question a ticket, and its value tells whether the ticket
  // is paid. Without it the wager stays empty, even if a stake was sent. The stake is copied from
  // coinsBetSoFar, which must therefore be read first.
  if (fields.fHasField(Tag::kDBDone)) {
    question->bet = DataBetWager{.coinsBet = question->coinsBetSoFar,
                                 .payout = std::max(0.0, fields.getLong(Tag::kDBCanWin, {}).toNumber()),
                                 .paidOut = fields.getBoolean(Tag::kDBDone),
                                 .justPaidOut = fields.getBoolean(Tag::kDBNotify, false)};
  }
  return question;
}

std::string DataBetQuestion::startDateString() const {
  platform::LocalTime time = platform::localTime(dateStart.milliseconds);
  return text(TimeHelper::getMMDDYYYY(dateStart), '\n', time.hour, ':', HelperString::padLeft(time.minute, 2));
}

bool DataBetQuestion::isMatchingBet(const DataBetQuestion& other) const {
  // Two answers of the server give separate objects for one ticket, so its content decides. Stakes
  // of 100 and 200 on the same question are different tickets. Both wagers are checked before they
  // are read.
  return id == other.id && priceID == other.priceID && bet && other.bet && bet->coinsBet == other.bet->coinsBet &&
         bet->payout == other.bet->payout && answers[0].betLine.number() == other.answers[0].betLine.number();
}

ColumnValue DataBetQuestion::getDataValueByIndex(int32_t index) const {
  // All columns are built before the index is checked, so the first answer must exist even for an
  // index out of range.
  const ColumnValue columns[] = {double(questionType),
                                 eventName,
                                 coinsBetSoFar,
                                 answers[0].betLine.number(),
                                 answers[0].getGrossCoinsWon(coinsBetSoFar),
                                 dateStart};
  return index >= 0 && index < std::ssize(columns) ? columns[index] : ColumnValue();
}

QuestionGroups DataQuestionGroup::group(const Questions& questions) {
  QuestionGroups groups;
  for (const Ref<DataBetQuestion>& question : questions) {
    auto found = std::ranges::find_if(groups, [&](DataQuestionGroup* group) {
      // A question without an event never matches, or all such questions would end up in one
      // group. Events 7, none, 7, none give three groups, with two, one and one questions.
      return question->eventID != Long() && group->first().eventID == question->eventID;
    });
    DataQuestionGroup* group =
        found != groups.end() ? found->get() : groups.emplace_back(make<DataQuestionGroup>()).get();
    group->questions.push_back(question);
    group->numOpenBets += question->status == KquestionStatus::OpenForBets;
  }
  return groups;
}

ColumnValue DataQuestionGroup::getDataValueByIndex(int32_t index) const {
  // The first two columns are those of a question, but the third is the start here and the stake
  // there. A negative index is passed on too, and gives an empty value.
  return index == 2 ? first().dateStart : index < 2 ? first().getDataValueByIndex(index) : ColumnValue();
}

}  // namespace bet_zone
