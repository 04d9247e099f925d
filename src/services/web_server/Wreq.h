#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/debugging/Output.h"
#include "core/object_cleanup/Autoclean.h"
#include "services/loading/Kloadfail.h"
#include "services/web_server/Kservlet.h"

namespace services {

class Asset;
class Wreq;

// The base of a servlet's answers. An answer type reads the text in its constructor, which is empty if the call has
// failed. If anything in the text is missing or wrong, the constructor sets `stError`, and doesn't throw.
class Wretval {
 public:
  bool fSuccess() const { return !stError; }
  std::optional<std::string> stError;

 protected:
  explicit Wretval(Wreq* wreq) : wreqBase(wreq) {}
  const Ref<Wreq> wreqBase;
};

// A call of a servlet without an answer. For calls with one, see `WreqFor`.
//
// The call is cancelled with its owner. A cancelled call calls nothing back, but still reaches the server.
class Wreq : public CancellableForAutoclean {
 public:
  // Without a `kloadfail`, a failure is an error. Calls before the sign-in don't send the default variables.
  explicit Wreq(const Kservlet* kservlet, const Kloadfail* kloadfail = nullptr,
                bool fUseDefaultRequiredVariables = true);

  void setValue(std::string_view stVariable, const TextPart& value);
  std::string getValue(std::string_view stVariable) const;

  // To be called once. Adds the environment, the device and the session, if default variables are wanted.
  Ref<Wreq> send(Autocleaner* autocleaner = nullptr);
  bool fReceived() const { return m_fReceived; }

 protected:
  virtual void answer(const std::string& stAnswer);

 private:
  void addDefaultVariables();
  void checkRequiredVariables() const;
  void onAnswer(const Asset& asset);

  const Kservlet* const m_kservlet;
  const Kloadfail* const m_kloadfail;
  const bool m_fUseDefaultRequiredVariables;
  platform::UrlVariables m_mp_stVariable_value;
  bool m_fSent = false, m_fReceived = false;
};

// A call with an answer. Each servlet's request is a class that sets its variables, next to the class of its answer:
//
//   struct WretvalCheckSession : Wretval {
//     WretvalCheckSession(Wreq* wreq, const std::string& stAnswer);
//     bool fValidSession = false;
//   };
//   struct WreqCheckSession : WreqFor<WretvalCheckSession> {
//     explicit WreqCheckSession(std::string_view sessionID) : WreqFor(Kservlet::CheckSession, Kloadfail::Error, false)
//     {
//       setValue("sessionID", sessionID);
//     }
//   };
//
//   make<WreqCheckSession>(sessionID)->send(this, {this, &HelperLogin::onSessionChecked});
//   void HelperLogin::onSessionChecked(const WretvalCheckSession& wretval);
template <class W>
class WreqFor : public Wreq {
 public:
  using Wreq::Wreq;

  // `functionComplete` is called exactly once, also after a failure.
  Ref<Wreq> send(Autocleaner* autocleaner = nullptr,
                 const Callback<void(const W& wretval)>& functionCallback = nullptr) {
    Ref<Wreq> wreq = Wreq::send(autocleaner);
    m_functionCallback = functionCallback;
    return wreq;
  }

 protected:
  void answer(const std::string& stAnswer) override {
    std::optional<W> wretval;
    Guard::run(this, "Could not create wretval object: ", [&] { wretval.emplace(this, stAnswer); });
    if (!wretval) wretval.emplace(this, std::string());
    m_functionCallback.callOnce(*wretval);
  }
  void onDispose() override {
    m_functionCallback = nullptr;
    Wreq::onDispose();
  }

 private:
  KeptCallback<void(const W&)> m_functionCallback;
};

}  // namespace services
