#include "standin/Answers.h"

#include <algorithm>
#include <map>

#include "base/Error.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"

namespace standin {
namespace answers_cpp {

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::map<std::tuple<Ksocket, std::string_view, MsgTag>, Answer>& answers() {
  static std::map<std::tuple<Ksocket, std::string_view, MsgTag>, Answer> answers;
  return answers;
}

std::vector<ChatCommand>& commands() {
  static std::vector<ChatCommand> commands;
  return commands;
}

Answer answerOn(Ksocket ksocket, MsgTag msgtag, AnswerFunction function) {
  AnswerRule rule = answerRule(msgtag);
  return {ksocket, msgtag, function, rule == AnswerRule::Answered || (rule == AnswerRule::GameDecides && function)};
}

}  // namespace answers_cpp

Room& Call::room() const {
  if (!player.room()) throw Error("Player ", player.userid, " is in no room");
  return *player.room();
}

MessageBody& Call::result(Kserror kserror) {
  answer.addInteger(Tag::kTagStatus, getCode(kserror));
  return answer;
}

MessageBody& Call::ok() {
  return result(Kserror::Success);
}

Answer info(MsgTag msgtag, AnswerFunction function) {
  return answers_cpp::answerOn(Ksocket::Info, msgtag, function);
}

Answer town(MsgTag msgtag, AnswerFunction function) {
  return answers_cpp::answerOn(Ksocket::Town, msgtag, function);
}

Answer Answer::in(std::string_view urlPlace) const {
  return {ksocket, msgtag, function, fAnswered, urlPlace};
}

Answer Answer::unanswered() const {
  return {ksocket, msgtag, function, false, place};
}

void Answer::add() const {
  bool fNew = answers_cpp::answers().emplace(std::tuple(ksocket, place, msgtag), *this).second;
  if (!fNew) throw Error("There are two answers for ", toDebugString(msgtag), " ", place);
}

const Answer* Answer::find(Ksocket ksocket, std::string_view place, MsgTag msgtag) {
  auto found = answers_cpp::answers().find({ksocket, place, msgtag});
  if (found != answers_cpp::answers().end()) return &found->second;
  return place.empty() ? nullptr : find(ksocket, {}, msgtag);
}

void ChatCommand::add() const {
  answers_cpp::commands().push_back(*this);
}

bool ChatCommand::run(Player& player, std::string_view stLine) {
  std::string_view word = stLine.substr(0, stLine.find(' '));
  std::string_view stRest = stLine.substr(std::min(word.size() + 1, stLine.size()));
  for (const ChatCommand& command : answers_cpp::commands()) {
    if (command.word == word && command.function(player, stRest)) return true;
  }
  return false;
}

}  // namespace standin
