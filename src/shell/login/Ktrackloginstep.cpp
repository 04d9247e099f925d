/*
 * Defines the steps of signing in, with the numbers sent for them, and reports a step to the web
 * server when `track` is called on it. The steps are constants shared by the whole program, so the
 * mark of having been reported lasts for the run.
 */
#include "shell/login/Ktrackloginstep.h"

#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/web_server/Wreq.h"

namespace shell {

// The number is what the server gets as "stage", and needn't follow the order of definition.
// Changing one would change what is counted under it.
const Ktrackloginstep Ktrackloginstep::SignInLoaded{"SignInLoaded", 1};
const Ktrackloginstep Ktrackloginstep::PlayShown{"PlayShown", 2};
const Ktrackloginstep Ktrackloginstep::PlaySelected{"PlaySelected", 3};
const Ktrackloginstep Ktrackloginstep::PlaySkipped{"PlaySkipped", 6};
const Ktrackloginstep Ktrackloginstep::LoginShown{"LoginShown", 100};
const Ktrackloginstep Ktrackloginstep::LoginComplete{"LoginComplete", 101};
const Ktrackloginstep Ktrackloginstep::LoginGuestComplete{"LoginGuestComplete", 102};
const Ktrackloginstep Ktrackloginstep::CharacterRequested{"CharacterRequested", 7};
const Ktrackloginstep Ktrackloginstep::CharacterSelected{"CharacterSelected", 4};
const Ktrackloginstep Ktrackloginstep::GenderRequested{"GenderRequested", 8};
const Ktrackloginstep Ktrackloginstep::GenderSelected{"GenderSelected", 9};
const Ktrackloginstep Ktrackloginstep::NameRequested{"NameRequested", 10};
const Ktrackloginstep Ktrackloginstep::NameSelected{"NameSelected", 11};
const Ktrackloginstep Ktrackloginstep::EmailAndPasswordRequested{"EmailAndPasswordRequested", 12};
const Ktrackloginstep Ktrackloginstep::EmailAndPasswordSelected{"EmailAndPasswordSelected", 13};
const Ktrackloginstep Ktrackloginstep::EmailAndPasswordSkipped{"EmailAndPasswordSkipped", 14};
const Ktrackloginstep Ktrackloginstep::AccountCreated{"AccountCreated", 5};
const Ktrackloginstep Ktrackloginstep::AccountSaved{"AccountSaved", 200};
const Ktrackloginstep Ktrackloginstep::AccountSavedQuickly{"AccountSavedQuickly", 201};

void Ktrackloginstep::track(Ktrackfunnel funnel, int32_t userid) const {
  // The step is marked before the request is sent. A failed request is therefore not repeated, and
  // a later call is dropped even if it brings another funnel or user.
  if (std::exchange(m_fUsed, true)) return;
  std::string stLog = text(">>> TRACKED STEP: ", valueBase());
  auto wreq = make<Wreq>(Kservlet::AccountCreationTracking, Kloadfail::Warning, false);
  wreq->setValue("stage", m_id);
  // Zero stands for "not given" and is left out: `AccountCreated.track(Ktrackfunnel::None, 42)`
  // sends stage 5 and userid 42, but no funnelid.
  for (auto [stName, value] : {std::pair{"funnelid", int32_t(funnel)}, {"userid", userid}}) {
    if (!value) continue;
    wreq->setValue(stName, value);
    stLog += text(" ", stName, "=", value);
  }
  wreq->setValue("env", Kenv::current()->stUrl());
  wreq->setValue("platform", Plat::idPlat());
  wreq->send();
  Output::info("Ktrackloginstep", stLog);
}

}  // namespace shell
