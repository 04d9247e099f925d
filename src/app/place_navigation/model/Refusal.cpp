/*
 * Maps the server's refusals to text keys.
 */
#include "app/place_navigation/model/Refusal.h"

namespace app {

std::string_view stkeyRefusal(server::Kserror kserror) {
  using server::Kserror;
  switch (kserror) {
    case Kserror::Full:
      return "qy.room.refused.full";
    case Kserror::NoJoining:
      return "qy.room.refused.alone";
    case Kserror::TooLate:
      return "qy.room.refused.gone";
    case Kserror::TooSoon:
      return "qy.room.refused.level";
    case Kserror::BetTooLarge:
      return "qy.room.refused.stakes";
    case Kserror::VIPOnly:
      return "qy.room.refused.members";
    // These three share one text, so the player isn't told which of them applied.
    case Kserror::Blocked:
    case Kserror::PlayerSaysNo:
    case Kserror::InsufficientPrivilege:
      return "qy.room.refused.private";
    // Any other error gets the general text, so the caller always has a key to show.
    default:
      return "qy.room.refused";
  }
}

}  // namespace app
