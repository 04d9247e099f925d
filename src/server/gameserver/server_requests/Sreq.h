#pragma once

#include <optional>

#include "core/debugging/Output.h"
#include "core/object_cleanup/Autoclean.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/messages/MsgTag.h"

namespace server {

// What the game server is asked. A request is a class that fills its message, beside the class of its answer, which
// says where each of its fields is read:
//
//   struct SretvalFindFriend : Sretval {
//     int32_t userid = msgbody.getInteger(Tag::kTagUser);
//   };
//   struct SreqFindFriend : SreqInfo<MsgTag::kTagMessageFindFriend, SretvalFindFriend> {
//     explicit SreqFindFriend(std::string_view name) { msg.addString(Tag::kTagName, name); }
//   };
//
//   make<SreqFindFriend>(name)->send(this, {this, &MavSearch::onFound});
//   void MavSearch::onFound(const SretvalFindFriend& sretval);
//
// SreqInfo and SreqTown name the connection. Without an answer class the server answers nothing; the compiler compares
// that with the table of message types. An answer that nobody reads is a plain Sretval.
//
// An owner's end cancels its requests. A cancelled one calls nothing back, but still reaches the server.
class Sreq : public CancellableForAutoclean {
 public:
  MsgTag msgtag() const { return msg.getTag(); }
  Ksocket ksocket() const { return m_ksocket; }
  bool fExpectsResponseFromServer() const { return m_fExpectsResponse; }
  bool fReceived() const { return m_fReceived; }
  std::string toString() const;

 protected:
  Sreq(MsgTag msgtag, Ksocket ksocket, bool fExpectsResponse);

  Message msg;

  Ref<Sreq> sendOnce(Autocleaner* autocleaner);
  virtual void answer(const MessageBody&) {}
  virtual void noAnswer() {}

 private:
  friend class MsghandlerSreq;

  // An answer has come; without a body, none ever will.
  void receive(const MessageBody& msgbody);

  const Ksocket m_ksocket;
  const bool m_fExpectsResponse;
  bool m_fSent = false, m_fReceived = false;
};

// The base of answers. One that needs more than its fields' initial values has a constructor
// `explicit SretvalFriends(const Sretval& sretval) : Sretval(sretval)`.
struct Sretval {
  Sretval(Sreq* sreq, const MessageBody& msgbody) : _sreq(sreq), msgbody(msgbody) {}

  // The request, for answers that depend on what was asked.
  template <class S>
  const S& sreq() const {
    return static_cast<const S&>(*_sreq);
  }

  Ref<Sreq> _sreq;
  MessageBody msgbody;
};

template <MsgTag msgtagSreq, Ksocket ksocketSreq, class W>
class SreqFor : public Sreq {
  static_assert(answerRule(msgtagSreq) != AnswerRule::NoAnswer,
                "The table of message types says that none is answered");
  static_assert(msgtagSreq != MsgTag::kTagMessageItemNotification, "The server sends such messages unasked");

 public:
  SreqFor() : Sreq(msgtagSreq, ksocketSreq, true) {}

  // Once. When the answer can't be read, or the server has left it out, the other function is called instead.
  Ref<Sreq> send(Autocleaner* autocleaner = nullptr, const Callback<void(const W& sretval)>& functionCallback = nullptr,
                 const Callback<void()>& functionNoAnswer = nullptr) {
    Ref<Sreq> sreq = sendOnce(autocleaner);
    m_functionCallback = functionCallback;
    m_functionNoAnswer = functionNoAnswer;
    return sreq;
  }

 protected:
  void answer(const MessageBody& msgbody) override {
    std::optional<W> sretval;
    Guard::run(this, "Exception building Sretval: ", [&] { sretval.emplace(W{Sretval(this, msgbody)}); });
    sretval ? m_functionCallback.callOnce(*sretval) : noAnswer();
  }
  void noAnswer() override { m_functionNoAnswer.callOnce(); }
  void onDispose() override {
    m_functionCallback = nullptr;
    m_functionNoAnswer = nullptr;
    Sreq::onDispose();
  }

 private:
  KeptCallback<void(const W&)> m_functionCallback;
  KeptCallback<void()> m_functionNoAnswer;
};

template <MsgTag msgtagSreq, Ksocket ksocketSreq>
class SreqFor<msgtagSreq, ksocketSreq, void> : public Sreq {
  static_assert(answerRule(msgtagSreq) != AnswerRule::Answered,
                "The table of message types says that these are answered");

 public:
  SreqFor() : Sreq(msgtagSreq, ksocketSreq, false) {}
  Ref<Sreq> send() { return sendOnce(nullptr); }
};

template <MsgTag msgtag, class W = void>
using SreqInfo = SreqFor<msgtag, Ksocket::Info, W>;
template <MsgTag msgtag, class W = void>
using SreqTown = SreqFor<msgtag, Ksocket::Town, W>;

}  // namespace server
