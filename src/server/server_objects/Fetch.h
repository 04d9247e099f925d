#pragma once

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/ServerList.h"

namespace server {

// Gets objects by their ids: those that are cached, and the others in one request. The results have the order of the
// ids, with null for those that the server doesn't know. `Source` defines the kind of object:
//
//   using Value = Player;
//   using Request = SreqCharacterDetails;                  made from the ids, answered with a plain Sretval
//   static constexpr Tag tagChild = Tag::kDBCharacters;
//   static Ref<Value> find(int32_t id);                    none unless it is at hand
//   static Ref<Value> read(const MessageBody& child);
//   static int32_t idOf(const Value& value);
template <class Source>
class Fetch : public CancellableForAutoclean {
  using T = typename Source::Value;
  using Values = std::vector<Ref<T>>;

 public:
  static Ref<Cancellable> one(Autocleaner* autocleaner, int32_t id, const Callback<void(T*)>& functionCallback,
                              bool fForce) {
    using Reply = CancellableCallback<T*>;
    auto reply = make<Reply>(autocleaner, functionCallback);
    many(nullptr, {id}, {reply.get(), [](Reply* reply, const Values& rgvalue) { reply->doCallback(rgvalue[0]); }},
         fForce);
    return reply;
  }
  static void many(Autocleaner* autocleaner, const std::vector<int32_t>& rgid,
                   const Callback<void(const Values&)>& functionCallback, bool fForce) {
    make<Fetch>(autocleaner, rgid, functionCallback)->start(fForce);
  }
  // Gets a list instead: it leaves out what the server doesn't know, and counts as loaded only if an answer has come.
  static void list(Autocleaner* autocleaner, const std::vector<int32_t>& rgid,
                   const typename ServerList<T>::Got& functionCallback) {
    make<Fetch>(autocleaner, rgid, nullptr, functionCallback)->start(false);
  }

  Fetch(Autocleaner* autocleaner, const std::vector<int32_t>& rgid,
        const Callback<void(const Values&)>& functionCallback,
        const typename ServerList<T>::Got& functionList = nullptr)
      : CancellableForAutoclean(autocleaner),
        m_rgid(rgid),
        m_functionCallback(functionCallback),
        m_functionList(functionList) {}

 private:
  void start(bool fForce) {
    std::vector<int32_t> rgidMissing;
    for (int32_t id : m_rgid) {
      m_rgvalue.push_back(fForce ? nullptr : Source::find(id));
      if (!m_rgvalue.back() && !std::ranges::count(rgidMissing, id)) rgidMissing.push_back(id);
    }
    if (rgidMissing.empty()) {
      Delayer::nextFrame({this, &Fetch::finish, true});
    } else {
      typename Source::Request(rgidMissing).send(nullptr, {this, &Fetch::onAnswer}, {this, &Fetch::finish, false});
    }
  }

  void onAnswer(const Sretval& sretval) {
    for (const MessageBody& child : sretval.msgbody.getChildren(Source::tagChild)) {
      Guard::run(this, "Exception building Sretval: ", [&] {
        Ref<T> value = Source::read(child);
        for (std::size_t i = 0; i < m_rgid.size(); ++i) {
          if (m_rgid[i] == Source::idOf(*value)) m_rgvalue[i] = value;
        }
      });
    }
    finish(!fRefused(sretval.msgbody));
  }

  void finish(bool fLoaded) {
    leaveOwner();
    if (fCancelled()) return;
    if (!m_functionList) return m_functionCallback.callOnce(m_rgvalue);
    std::erase(m_rgvalue, nullptr);
    auto rgvalue = make<ServerList<T>>();
    fLoaded ? rgvalue->load(m_rgvalue) : rgvalue->replaceAll(m_rgvalue);
    m_functionList.callOnce(rgvalue.get());
  }

  const std::vector<int32_t> m_rgid;
  Values m_rgvalue;
  KeptCallback<void(const Values&)> m_functionCallback;
  KeptCallback<void(MvectorOf_RO<T>*)> m_functionList;
};

}  // namespace server
