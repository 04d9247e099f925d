/*
 * Fills the request for a new password, either with the user id or with an address and the
 * environment, and judges the answer by whether there is one.
 */
#include "shell/login/WreqForgotPassword.h"

#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"

namespace shell {

WretvalAccount::WretvalAccount(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
  // Setting an error is what makes the result a failure; the content of an answer is merely
  // logged.
  if (stAnswer.empty()) stError = "no answer";
  Output::info(wreq, "AccountCenter request returned ", withoutSecrets(stAnswer));
}

WreqForgotPassword::WreqForgotPassword() : WreqFor(Kservlet::ForgotPassword, Kloadfail::Warning) {
  setValue("user_id", URLs::userid());
}

WreqForgotPassword::WreqForgotPassword(std::string_view stEmail)
    : WreqFor(Kservlet::ForgotPassword, Kloadfail::Warning, false) {
  setValue("email", stEmail);
  setValue("env", Kenv::current()->stUrl());
}

}  // namespace shell
