/*
 * Gives out one list of marriages for each player, from memory if it is loaded and otherwise from
 * the server. The caller gets the list even if the request fails.
 */
#include "server/server_objects/marriage/CacheMarriage.h"

#include "server/server_objects/marriage/SreqMarriage.h"

namespace server {

Ref<Cancellable> CacheMarriage::requestMarriage(Autocleaner* autocleaner, Player* player, bool fForceLatestFromServer,
                                                const ServerList<Marriage>::Got& functionCallback) {
  using Reply = CancellableCallback<MvectorMarriage_RO*>;
  Ref<ServerList<Marriage>> rgmarriage = m_mp_userid_rgmarriage.getValue(player->userid());
  // The map holds lists weakly, so the local `Ref` has to keep a new one alive until the request
  // has it.
  if (!rgmarriage) m_mp_userid_rgmarriage.setValue(player->userid(), rgmarriage = make<ServerList<Marriage>>());

  auto reply = make<Reply>(autocleaner, functionCallback);
  if (rgmarriage->fLoaded() && !fForceLatestFromServer) {
    // Deferred by a frame, so that the caller has the returned object before the callback runs.
    reply->doCallbackNextFrame(rgmarriage);
    return reply;
  }
  auto onAnswer = [](ServerList<Marriage>* rgmarriage, Player* player, Reply* reply, const SretvalMarriage& sretval) {
    // A refusal leaves the earlier content in place.
    if (fSuccess(sretval.kserror)) rgmarriage->load(sretval.rgmarriage(player));
    reply->doCallback(rgmarriage);
  };
  // The request isn't tied to the caller's autocleaner; only `reply` is.
  SreqMarriage(player, KactionMarriage::GetPendingProposalsAndMarriage)
      .send(nullptr, {rgmarriage.get(), onAnswer, player, reply}, {reply.get(), &Reply::doCallback, rgmarriage});
  return reply;
}

}  // namespace server
