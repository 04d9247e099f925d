#pragma once

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/messages/MsgTag.h"

namespace server {

// Requests to the game server. Each is a class that fills its message, next to the class of its answer, which says how
// each field is read:
//
//   struct SretvalFindFriend : Sretval {
//     int32_t userid = msgbody.getInteger(Tag::kTagUser);
//   };
//   struct SreqFindFriend : SreqInfo<MsgTag::kTagMessageFindFriend, SretvalFindFriend> {
//     explicit SreqFindFriend(std::string_view name) { msg.addString(Tag::kTagName, name); }
//   };
//
//   SreqFindFriend(name).send(this, {this, &MavSearch::onFound, name}, {this, &MavSearch::onNoAnswer});
//   void MavSearch::onFound(const std::string& name, const SretvalFindFriend& sretval);
//
// An answer doesn't contain its request: bind what the receiver needs of that to the callback, as the name is here. The
// last argument is called if no answer comes; if that doesn't matter, it is `Sreq::kIgnoreNoAnswer`.
//
// SreqInfo and SreqTown select the connection. Without an answer class, the request must be one that the server doesn't
// answer; the compiler checks that against the table of message types. If nobody reads the answer, its class is plain
// `Sretval`.

// The base of answers. For anything beyond initial values of fields, add a constructor
// `explicit SretvalFriends(const Sretval& sretval) : Sretval(sretval)`.
struct Sretval {
  MessageBody msgbody;
  MessageBody msgbodyRequest;  // the request's body
};

// A request that has been sent. It is cancelled with its owner; it then calls nothing back, but still reaches the
// server.
class Sreq : public CancellableForAutoclean {
 public:
  // For requests after which no screen waits for an answer.
  static constexpr std::nullptr_t kIgnoreNoAnswer = nullptr;

  MsgTag msgtag() const { return m_msg.getTag(); }
  Ksocket ksocket() const { return m_ksocket; }
  bool fExpectsResponseFromServer() const { return m_read; }
  // Whether there is a callback for a missing answer.
  bool fAwaited() const { return bool(m_functionNoAnswer); }
  bool fReceived() const { return m_fReceived; }
  std::string toString() const;

 private:
  template <MsgTag, Ksocket, class>
  friend struct SreqFor;
  friend class MsghandlerSreq;
  friend Ref<Sreq> base::make<Sreq>(server::Message&&, server::Ksocket&);

  // There are hundreds of requests, so their common code isn't a template. For each answer class, only two functions
  // are compiled: one that reads the answer, and one that calls the callback.
  using Read = void (*)(Sreq& sreq, const Sretval& sretval);
  using Call = void (*)(const CallbackBase& functionCallback, const void* sretval);
  template <class W>
  static void read(Sreq& sreq, const Sretval& sretval) {
    const W answer{sretval};
    sreq.callBack(&call<W>, &answer);
  }
  template <class W>
  static void call(const CallbackBase& functionCallback, const void* sretval) {
    static_cast<const Callback<void(const W&)>&>(functionCallback)(*static_cast<const W*>(sretval));
  }

  Sreq(Message msg, Ksocket ksocket) : m_msg(std::move(msg)), m_ksocket(ksocket) {}
  static Ref<Sreq> send(Message& msg, Ksocket ksocket, Autocleaner* autocleaner = nullptr, Read read = nullptr,
                        const CallbackBase& functionCallback = {}, const Callback<void()>& functionNoAnswer = nullptr);
  // Ends the request with its answer, or without one if `msgbody` is empty.
  void receive(const MessageBody& msgbody);
  void callBack(Call call, const void* sretval);
  std::string stCallbackError() const;
  // Tells the `Ledger` that the server may book something for this request.
  void follow();
  void endFollowing(const MessageBody& msgbody);
  void onDispose() override;

  Message m_msg;
  const Ksocket m_ksocket;
  Read m_read = nullptr;
  CallbackBase m_functionCallback;
  Ref<Object> m_receiver;
  KeptCallback<void()> m_functionNoAnswer;
  int32_t m_secondsWaited = 0;
  bool m_fReceived = false, m_fRead = false, m_fFollowed = false;
};

template <MsgTag msgtag, Ksocket ksocket, class W>
struct SreqFor {
  static_assert(answerRule(msgtag) != AnswerRule::NoAnswer, "The table of message types says that none is answered");
  static_assert(msgtag != MsgTag::kTagMessageItemNotification, "The server sends such messages unasked");

  // To be called once. `functionNoAnswer` is called instead of `functionCallback` when the answer can't be read, or the
  // server has skipped it, or hasn't answered for a minute.
  Ref<Sreq> send(Autocleaner* autocleaner, const Callback<void(const W& sretval)>& functionCallback,
                 const Callback<void()>& functionNoAnswer) {
    return Sreq::send(msg, ksocket, autocleaner, &Sreq::read<W>, functionCallback, functionNoAnswer);
  }
  // Sends the request, and ignores the answer.
  Ref<Sreq> send() { return send(nullptr, nullptr, Sreq::kIgnoreNoAnswer); }
  Message msg = Message::makeMessage(msgtag);
};

template <MsgTag msgtag, Ksocket ksocket>
struct SreqFor<msgtag, ksocket, void> {
  static_assert(answerRule(msgtag) != AnswerRule::Answered, "The table of message types says that these are answered");

  Ref<Sreq> send() { return Sreq::send(msg, ksocket); }

  Message msg = Message::makeMessage(msgtag);
};

template <MsgTag msgtag, class W = void>
using SreqInfo = SreqFor<msgtag, Ksocket::Info, W>;
template <MsgTag msgtag, class W = void>
using SreqTown = SreqFor<msgtag, Ksocket::Town, W>;

}  // namespace server
