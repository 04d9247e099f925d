/*
 * Turns server replies about hearts into `Hearts` or an error code. Reading takes up to two steps,
 * since the reply carries the givers as players but the holder just as a user id, which is then
 * looked up through `Pcache`. A `CancellableCallback` made on the caller's owner carries the
 * answer through these steps.
 */
#include "features/profile/about/mavs/HelperCrushes.h"

#include "core/helpers/Delayer.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/readChildren.h"

namespace profile {

namespace helperCrushes_cpp {

using Hearts = HelperCrushes::Hearts;
using Reply = CancellableCallback<const Hearts&>;

struct SretvalGetMarks : Sretval {
  // The order of the fields matters, as `useridHolder` is initialised from `fLoaded`. It is 0 for
  // a refused request and also for a free heart, so `fLoaded` has to tell the two apart.
  bool fLoaded = !fRefused(msgbody);
  int32_t useridHolder = fLoaded ? msgbody.getInteger(Tag::kTagFriend) : 0;
  HelperCrushes::Players rgplayerGiver =
      readChildren(msgbody, Tag::kDBUsers, [](const MessageBody& child) { return Pcache::parsePlayer(child); });
};
struct SreqGetMarks : SreqInfo<MsgTag::kTagMessageGetMarks, SretvalGetMarks> {
  explicit SreqGetMarks(int32_t userid) { msg.addInteger(Tag::kTagUser, userid); }
};

struct SreqChangeMark : SreqInfo<MsgTag::kTagMessageChangeMark, Sretval> {
  SreqChangeMark(int32_t useridFrom, int32_t useridTo, bool fGive) {
    msg.addInteger(Tag::kTagUser, useridFrom);
    msg.addInteger(Tag::kTagFriend, useridTo);
    msg.addBoolean(Tag::kTagStatus, fGive);
  }
};

void onHolder(Reply* reply, const HelperCrushes::Players& rgplayerGiver, Player* playerHolder) {
  // A holder who can't be loaded makes the whole result count as not loaded. Otherwise the null
  // would read as a free heart.
  reply->doCallback({playerHolder != nullptr, playerHolder, rgplayerGiver});
}

void onMarks(Reply* reply, const SretvalGetMarks& sretval) {
  // Without a holder there is nobody to look up. A free heart with two givers gives `{true,
  // nullptr, both givers}`.
  if (!sretval.useridHolder) return reply->doCallback({sretval.fLoaded, nullptr, sretval.rgplayerGiver});
  Pcache::getPlayer(nullptr, sretval.useridHolder, {reply, &onHolder, sretval.rgplayerGiver});
}

}  // namespace helperCrushes_cpp

void HelperCrushes::getCrushes(Autocleaner* owner, Player* player,
                               const Callback<void(const Hearts&)>& functionCallback) {
  auto reply = make<helperCrushes_cpp::Reply>(owner, functionCallback);
  // If no reply comes, the caller gets a default `Hearts`, whose `fLoaded` is false.
  helperCrushes_cpp::SreqGetMarks(player->userid())
      .send(owner, {reply.get(), &helperCrushes_cpp::onMarks},
            {reply.get(), &helperCrushes_cpp::Reply::doCallback, Hearts()});
}

void HelperCrushes::changeCrush(Autocleaner* owner, Player* playerFrom, Player* playerTo, bool fGive,
                                const Callback<void(Kserror)>& functionCallback) {
  using Changed = CancellableCallback<Kserror>;
  auto reply = make<Changed>(owner, functionCallback);
  auto onAnswer = [](Changed* reply, const Sretval& sretval) { reply->doCallback(sretval.msgbody.getKserror()); };
  helperCrushes_cpp::SreqChangeMark(playerFrom->userid(), playerTo->userid(), fGive)
      .send(owner, {reply.get(), onAnswer}, {reply.get(), &Changed::doCallback, Kserror::BadConnection});
}

}  // namespace profile
