#pragma once

#include "core/broadcasting/Mvector.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/readChildren.h"

namespace server {

// An ordered set that is loaded from the server when it is first needed. The object never changes, so it can be
// subscribed to. The whole getter of a cache is then:
//
//   return m_rgoutfit->get(autocleaner, functionCallback, fLatest, SreqGetOutfitNames(),
//   &SretvalGetOutfitNames::rgoutfit);
template <class T>
class ServerList : public MvectorOf<T> {
 public:
  using Got = Callback<void(MvectorOf_RO<T>* rgvalue)>;

  ServerList() : MvectorOf<T>(true) {}

  bool fLoaded() const { return m_fLoaded; }
  // Replaces the contents. If the values and their order are the same, subscribers aren't told.
  void load(const std::vector<Ref<T>>& rgvalue) {
    m_fLoaded = true;
    this->replaceAll(rgvalue, true);
  }

  // Sends the request only if the list was never loaded, or `fLatest` is set. After a failure, the callback gets the
  // list unchanged.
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

// Whether a list that a cache has handed over was ever loaded. It is for those who say so, and offer to try again;
// others read a list that couldn't be loaded as an empty one.
template <class T>
bool fListLoaded(MvectorOf_RO<T>* rgvalue) {
  auto* list = dynamic_cast<ServerList<T>*>(rgvalue);
  return list && list->fLoaded();
}

}  // namespace server
