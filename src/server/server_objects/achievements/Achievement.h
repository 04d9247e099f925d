#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/display_strings/FString.h"

namespace server {

class MessageBody;

// A goal in a game. It pays coins, and its name may be borne as a title. There is one object for each id.
class Achievement : public BroadcastBase {
 public:
  static Ref<Achievement> fromMessage(const MessageBody& msgbody);
  explicit Achievement(const MessageBody& msgbody);

  const int32_t achievementid, gameid;
  const LString name, stSummary;
  const double coinReward;
  // The achievement that must be completed first, or null.
  Achievement* achievementLockedBy() const { return m_achievementLockedBy; }
  // Once true, this never changes.
  PROPERTY(bool, fCompleted)

  bool fLocked() const { return achievementLockedBy() && !achievementLockedBy()->fCompleted(); }
  bool fInProgress() const { return !fLocked() && !fCompleted(); }
  // Whether the signed-in player has chosen it as his title.
  bool fSelectedTitle() const;

 private:
  friend class CacheAchievement;
  friend struct SretvalGetAchievements;

  const int32_t m_achievementidLockedBy;
  Weak<Achievement> m_achievementLockedBy;
};

}  // namespace server
