#pragma once

#include "core/data_structures/Kenum.h"

namespace shell {

// Which way through the sign-in screens a player was offered.
enum class Ktrackfunnel { None = 0, AllInfo = 10, Facebook, NoPlay, NoEmail, NoAvatar, Default, DefaultHTML };

// The steps of signing in, by which the web server counts how far new players get. Each step is reported once in a run.
class Ktrackloginstep : public TableRow<Ktrackloginstep> {
 public:
  static const Ktrackloginstep SignInLoaded, PlayShown, PlaySelected, PlaySkipped, LoginShown, LoginComplete,
      LoginGuestComplete, CharacterRequested, CharacterSelected, GenderRequested, GenderSelected, NameRequested,
      NameSelected, EmailAndPasswordRequested, EmailAndPasswordSelected, EmailAndPasswordSkipped, AccountCreated,
      AccountSaved, AccountSavedQuickly;

  void track(Ktrackfunnel funnel = Ktrackfunnel::None, int32_t userid = 0) const;

 private:
  Ktrackloginstep(std::string_view name, int32_t id) : TableRow(name), m_id(id) {}

  const int32_t m_id;
  mutable bool m_fUsed = false;
};

}  // namespace shell
