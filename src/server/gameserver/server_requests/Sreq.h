#pragma once

#include "base/Callback.h"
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
//   SreqFindFriend(name).send(this, {this, &MavSearch::onFound, name}, {this, &MavSearch::onNoAnswer});
//   void MavSearch::onFound(const std::string& name, const SretvalFindFriend& sretval);
//
// An answer doesn't know its request: what the receiver needs of that is bound to the callback, as the name is here.
// Whoever waits for an answer also says what happens when none comes, be it `Sreq::kIgnoreNoAnswer`.
//
// SreqInfo and SreqTown name the connection. Without an answer class the server answers nothing; the compiler compares
// that with the table of message types. An answer that nobody reads is a plain Sretval.

// The base of answers. One that needs more than its fields' initial values has a constructor
// `explicit SretvalFriends(const Sretval& sretval) : Sretval(sretval)`.
struct Sretval {
  MessageBody msgbody;
  MessageBody msgbodyRequest;  // what was asked
};

// A request that has been sent. An owner's end cancels it; then it calls nothing back, but still reaches the server.
class Sreq : public CancellableForAutoclean {
 public:
  // For requests on whose answer no screen waits.
  static constexpr std::nullptr_t kIgnoreNoAnswer = nullptr;

  MsgTag msgtag() const { return m_msg.getTag(); }
  Ksocket ksocket() const { return m_ksocket; }
  bool fExpectsResponseFromServer() const { return m_read; }
  // Somebody is to be told if no answer comes.
  bool fAwaited() const { return bool(m_functionNoAnswer); }
  bool fReceived() const { return m_fReceived; }
  std::string toString() const;

 private:
  template <MsgTag, Ksocket, class>
  friend struct SreqFor;
  friend class MsghandlerSreq;
  friend Ref<Sreq> base::make<Sreq>(server::Message&&, server::Ksocket&);

  // There are hundreds of requests: what they have in common is compiled once. For each answer class there are a
  // function that reads an answer, and one that hands it to the callback.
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
  // An answer has come; without a body, none ever will.
  void receive(const MessageBody& msgbody);
  void callBack(Call call, const void* sretval);
  std::string stCallbackError() const;
  // It has gone out, and may be booked.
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

  // Once. When the answer can't be read, or the server has left it out or says nothing for a minute, the other function
  // is called instead.
  Ref<Sreq> send(Autocleaner* autocleaner, const Callback<void(const W& sretval)>& functionCallback,
                 const Callback<void()>& functionNoAnswer) {
    return Sreq::send(msg, ksocket, autocleaner, &Sreq::read<W>, functionCallback, functionNoAnswer);
  }
  // Nobody wants to know the answer.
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
