#include "features/profile/shared/Answers.h"

#include "app/room_interface/Outcome.h"
#include "app/room_interface/Round.h"

namespace profile {

Callback<void(Kserror)> watchBalance(Round* round, const Callback<void(Kserror)>& functionComplete) {
  auto onEnd = [](Round*, Stake* stake, const Callback<void(Kserror)>& functionComplete, Kserror kserror) {
    stake->decide(fSuccess(kserror) ? Outcome::won({}) : Outcome::unknown());
    functionComplete(kserror);
  };
  return {round, onEnd, round->take({}), functionComplete};
}

FString stWhyNot(Kserror kserror) {
  switch (kserror) {
    case Kserror::BadConnection:
      return LS("qy.profile.error.no_answer");
    case Kserror::BadWords:
      return LS("qy.profile.error.bad_words");
    case Kserror::Blocked:
      return LS("qy.profile.error.blocked");
    case Kserror::InsufficientMoney:
      return LS("qy.profile.error.coins");
    default:
      return LS("qy.profile.error.other", getCode(kserror));
  }
}

}  // namespace profile
