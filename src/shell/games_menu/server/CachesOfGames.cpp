#include "shell/games_menu/server/CachesOfGames.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace shell {

namespace cachesOfGames_cpp {

using Reply = CancellableCallback<>;

struct SreqGetUnlockedPlaces : SreqInfo<MsgTag::kTagMessageGetUnlockedPlaces, Sretval> {};

struct SreqGetFavoriteGames : SreqInfo<MsgTag::kTagMessageFavoriteGames, Sretval> {
  SreqGetFavoriteGames() = default;
  SreqGetFavoriteGames(int32_t gameid, bool fFavorite) {
    msg.addInteger(Tag::kDBGameID, gameid);
    msg.addBoolean(Tag::kTagTake, fFavorite);
  }
};

std::vector<int32_t> gameidsOf(const std::vector<MessageBody>& rgmsgbody) {
  std::vector<int32_t> rggameid;
  for (const MessageBody& msgbody : rgmsgbody) rggameid.push_back(msgbody.getInteger(Tag::kDBGameID));
  return rggameid;
}

}  // namespace cachesOfGames_cpp

int32_t GameidList::indexGameid(int32_t gameid) const {
  auto found = std::ranges::find(m_rggameid, gameid);
  return found == m_rggameid.end() ? -1 : int32_t(found - m_rggameid.begin()) + 1;
}

Ref<Cancellable> CacheUnlockedPlaces::getUnlockedGames(Autocleaner* owner, const Callback<void()>& functionCallback) {
  using namespace cachesOfGames_cpp;
  auto reply = make<Reply>(owner, functionCallback);
  if (m_fLoaded) {
    reply->doCallbackNextFrame();
  } else {
    SreqGetUnlockedPlaces().send(nullptr, {this, &CacheUnlockedPlaces::onAnswer, reply},
                                 {reply.get(), &Reply::doCallback});
  }
  return reply;
}

void CacheUnlockedPlaces::onAnswer(CancellableCallback<>* reply, const Sretval& sretval) {
  m_fLoaded = fSuccess(sretval.msgbody.getKserror());
  if (m_fLoaded) m_rggameid = cachesOfGames_cpp::gameidsOf(sretval.msgbody.getChildren(Tag::kDBUnlocks));
  reply->doCallback();
}

Ref<Cancellable> CacheFavoriteGames::getFavoriteGames(Autocleaner* owner, const Callback<void()>& functionCallback) {
  using namespace cachesOfGames_cpp;
  auto reply = make<Reply>(owner, functionCallback);
  if (m_fLoaded) {
    reply->doCallbackNextFrame();
  } else {
    SreqGetFavoriteGames().send(nullptr, {this, &CacheFavoriteGames::onAnswer, reply},
                                {reply.get(), &Reply::doCallback});
  }
  return reply;
}

void CacheFavoriteGames::onAnswer(CancellableCallback<>* reply, const Sretval& sretval) {
  m_fLoaded = fSuccess(sretval.msgbody.getKserror());
  std::vector<MessageBody> rgmsgbody = sretval.msgbody.getChildren(Tag::kDBGames);
  std::ranges::sort(rgmsgbody, {}, [](const MessageBody& msgbody) { return msgbody.getInteger(Tag::kDBPosition); });
  if (m_fLoaded) m_rggameid = cachesOfGames_cpp::gameidsOf(rgmsgbody);
  reply->doCallback();
}

void CacheFavoriteGames::setFavoriteGame(int32_t gameid, bool fFavorite) {
  if (fContains(gameid) == fFavorite) return;
  std::erase(m_rggameid, gameid);
  if (fFavorite) m_rggameid.push_back(gameid);
  cachesOfGames_cpp::SreqGetFavoriteGames(gameid, fFavorite)
      .send(nullptr, {this, &CacheFavoriteGames::onChanged, gameid, fFavorite}, Sreq::kIgnoreNoAnswer);
}

void CacheFavoriteGames::onChanged(int32_t gameid, bool fFavorite, const Sretval& sretval) {
  if (fSuccess(sretval.msgbody.getKserror())) return;
  Output::warn(this, "Failed to ", fFavorite ? "add" : "remove", " game with id:", gameid,
               ". This is usually caused by a missing game id on the server.");
}

}  // namespace shell
