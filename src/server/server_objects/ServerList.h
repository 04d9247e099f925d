#pragma once

#include "core/broadcasting/Mvector.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/readChildren.h"

namespace server {

// An ordered set that the server fills when it is first asked for. It stays the same object, so whoever has been given
// it can follow it. A cache's whole getter is then:
//
//   return m_rgoutfit->get(autocleaner, functionCallback, fLatest, SreqGetOutfitNames(),
//   &SretvalGetOutfitNames::rgoutfit);
template <class T>
class ServerList : public MvectorOf<T> {
 public:
  using Got = Callback<void(MvectorOf_RO<T>* rgvalue)>;

  ServerList() : MvectorOf<T>(true) {}

  bool fLoaded() const { return m_fLoaded; }
  // The same values in the same order are no change to the subscribers.
  void load(const std::vector<Ref<T>>& rgvalue) {
    m_fLoaded = true;
    this->replaceAll(rgvalue, true);
  }

  // The request is sent only if the list has never come, or the latest is wanted. After a failure the list is handed
  // over as it was.
  template <class Request, class Answer>
  Ref<Cancellable> get(Autocleaner* autocleaner, const Got& functionCallback, bool fLatest, Request sreq,
                       std::vector<Ref<T>> Answer::*rgvalue) {
    auto reply = make<Reply>(autocleaner, functionCallback);
    if (m_fLoaded && !fLatest) {
      reply->doCallbackNextFrame(this);
    } else {
      sreq.send(nullptr, {this, &ServerList::onAnswer<Answer>, reply, rgvalue},
                {reply.get(), &Reply::doCallback, this});
    }
    return reply;
  }

 private:
  using Reply = CancellableCallback<MvectorOf_RO<T>*>;

  template <class Answer>
  void onAnswer(Reply* reply, std::vector<Ref<T>> Answer::*rgvalue, const Answer& sretval) {
    if (!fRefused(sretval.msgbody)) load(sretval.*rgvalue);
    reply->doCallback(this);
  }

  bool m_fLoaded = false;
};

}  // namespace server
