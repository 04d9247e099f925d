#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/display_strings/FString.h"

namespace server {

class MessageBody;

// A goal in a game, which pays coins and gives its name as a title. One object an id.
class Achievement : public BroadcastBase {
 public:
  static Ref<Achievement> fromMessage(const MessageBody& msgbody);
  explicit Achievement(const MessageBody& msgbody);

  const int32_t achievementid, gameid;
  const LString name, stSummary;
  const double coinReward;
  // What must be completed first, or none.
  Achievement* achievementLockedBy() const { return m_achievementLockedBy; }
  // Never taken back.
  PROPERTY(bool, fCompleted)

  bool fLocked() const { return achievementLockedBy() && !achievementLockedBy()->fCompleted(); }
  bool fInProgress() const { return !fLocked() && !fCompleted(); }
  // The signed-in player bears it as his title.
  bool fSelectedTitle() const;

 private:
  friend class CacheAchievement;
  friend struct SretvalGetAchievements;

  const int32_t m_achievementidLockedBy;
  Weak<Achievement> m_achievementLockedBy;
};

}  // namespace server
