#include "services/web_server/Wreq.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/HelperStackTrace.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace services {

Wreq::Wreq(const Kservlet* kservlet, const Kloadfail* kloadfail, bool fUseDefaultRequiredVariables)
    : m_kservlet(kservlet),
      m_kloadfail(kloadfail ? kloadfail : Kloadfail::Error),
      m_fUseDefaultRequiredVariables(fUseDefaultRequiredVariables) {}

void Wreq::setValue(std::string_view stVariable, const TextPart& value) {
  for (auto& [name, valueBefore] : m_mp_stVariable_value) {
    if (name == stVariable) {
      valueBefore = value.view();
      return;
    }
  }
  m_mp_stVariable_value.emplace_back(stVariable, value.view());
}

std::string Wreq::getValue(std::string_view stVariable) const {
  for (const auto& [name, value] : m_mp_stVariable_value) {
    if (name == stVariable) return value;
  }
  return {};
}

void Wreq::addDefaultVariables() {
  if (URLs::sessionid().empty()) {
    Output::warn(this, "Wreq cannot have fUseDefaultRequiredVariables = true and a sessionID == null\n",
                 HelperStackTrace::getStacktTrace());
  }
  setValue("env", Kenv::current() ? Kenv::current()->stUrl() : std::string_view());
  setValue("platform", Plat::idPlat());
  setValue("sessionID", URLs::sessionid());
}

void Wreq::checkRequiredVariables() const {
  std::string_view stNames = m_kservlet->stRequiredVars;
  while (!stNames.empty()) {
    std::string_view stName = stNames.substr(0, stNames.find(' '));
    stNames.remove_prefix(std::min(stName.size() + 1, stNames.size()));
    bool fSet = std::any_of(m_mp_stVariable_value.begin(), m_mp_stVariable_value.end(),
                            [&](const auto& variable) { return variable.first == stName; });
    if (!fSet) {
      Output::error(this, "HelperWebservice missing required variable. Expected variable \"", stName, "\"");
    }
  }
}

Ref<Wreq> Wreq::send(Autocleaner* autocleaner) {
  if (m_fSent) throw Error("Cannot send the same Wreq more than once");
  m_fSent = true;
  if (m_fUseDefaultRequiredVariables) addDefaultVariables();
  checkRequiredVariables();
  joinOwner(autocleaner);
  Qloadmgr::addRequest(m_kservlet->urlServlet(), m_mp_stVariable_value, {this, &Wreq::onAnswer},
                       {.kloadfail = m_kloadfail,
                        .kfiletype = Kfiletype::Binary,
                        .fOnce = !m_kservlet->fRepeatable(),
                        .fSecure = m_kservlet->fSecure()},
                       m_kservlet->method());
  return this;
}

void Wreq::onAnswer(const Asset& asset) {
  m_fReceived = true;
  if (fDisposed()) return;
  leaveOwner();
  answer(asset);
}

void Wreq::answer(const std::string&) {}

}  // namespace services
