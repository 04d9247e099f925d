#include "standin/Answers.h"

#include <map>

#include "base/Error.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"

namespace standin {

namespace answers_cpp {

// The tables register themselves before main(), in no certain order.
std::map<MsgTag, Answer>& all() {
  static std::map<MsgTag, Answer> all;
  return all;
}

}  // namespace answers_cpp

MessageBody& Call::result(Kserror kserror) {
  answer.addInteger(Tag::kTagStatus, getCode(kserror));
  return answer;
}

MessageBody& Call::ok() {
  return result(Kserror::Success);
}

Answer info(MsgTag msgtag, AnswerFunction function) {
  return {Ksocket::Info, msgtag, function};
}

Answer town(MsgTag msgtag, AnswerFunction function) {
  return {Ksocket::Town, msgtag, function};
}

Answers::Answers(std::initializer_list<Answer> rganswer) {
  for (const Answer& answer : rganswer) {
    bool fNew = answers_cpp::all().emplace(answer.msgtag, answer).second;
    if (!fNew) throw Error("There are two answers for ", toDebugString(answer.msgtag));
  }
}

const Answer* Answers::find(MsgTag msgtag) {
  auto found = answers_cpp::all().find(msgtag);
  return found == answers_cpp::all().end() ? nullptr : &found->second;
}

}  // namespace standin
