#pragma once

#include <string>

#include "base/Namespaces.h"

namespace services {

// The name under which a value is kept between runs. Features may create keys of their own, such as one for each
// player. Keys with the same name mean the same value.
struct KstorageKey {
  std::string name;
  // Whether the cookie in browser builds has the key's name alone, without the environment's in front.
  bool fSimpleCookie = true;

  // Whether the value could sign somebody in, so that it must appear in no log.
  bool fCredential() const {
    return name == LoginId.name || name == PasswordHash.name || name == FacebookLoginId.name || name == MachineId.name;
  }

  static const KstorageKey LoginId, FacebookLoginId, Logout, PasswordHash, UserId, GuestUserId, Locale, GUID,
      FUseEmailSignIn, FUseFacebookSignIn, CasinoZoneRegistered, Email, EmailAlreadyInUse, Username, RememberMe,
      PasswordLength, RoomId, BingoVoiceId, BingoManualPowerups, MuteMusic, MuteSound, LastDateVipRewardsShown,
      MachineId, LastDateVipUpsellShown, ZurozurOddsDisplay, LilypondStCardBack, LilypondMpIntros,
      KlondikeSolitaireBetSize, AllPartiesOnly, JukeboxOn, JukeboxStation, ChatStyle, ProfileMenuDisplays,
      WhatsNewLastAutomaticallyShown, BingoSoloAutoBall;
};

}  // namespace services
