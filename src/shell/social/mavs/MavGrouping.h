#pragma once

#include <set>

#include "shell/social/mavs/MavPrompt.h"

namespace shell {

class MavGrouping;
struct ServerpushInvite;
struct ServerpushJoinReply;

class MavGroupInvite : public MavPrompt {
 public:
  MavGroupInvite(MavGrouping* grouping, Player* player, const ServerpushInvite& serverpush);

  const FString stPlace;
  // Why the invitation can't be accepted; empty if it can.
  const FString stError;

  COMMAND(command_accept)
  // Declines this invitation, and all others that wait.
  COMMAND(command_close)
  // Declines all invitations, too, and hides further ones of this player for the rest of the run.
  COMMAND(command_ignore)

 private:
  MavGrouping* const m_grouping;
};

// Invitations to join other players, and what happens when one is accepted.
class MavGrouping : public Mav {
 public:
  explicit MavGrouping(Autocleaner* owner);

  // The invitations, at most one of each player. A newer one goes to the end.
  MvectorOf_RO<MavGroupInvite>* rgmavGroupInvite() const { return m_rgmavGroupInvite; }
  PROPERTY(FString, stJoinError)
  COMMAND(command_clearJoinError)

 private:
  friend class MavGroupInvite;

  void onGroupInviteAccept(MavGroupInvite* invite);
  void onGroupInviteDeny();
  void addToIgnoreList(int32_t userid) { m_useridsIgnored.insert(userid); }
  void onInvite(const ServerpushInvite& serverpush);
  void queue(const ServerpushInvite& serverpush, Player* player);
  void join(MavGroupInvite* invite);
  void onJoinReply(const ServerpushJoinReply& serverpush);

  const Ref<MvectorOf<MavGroupInvite>> m_rgmavGroupInvite = makeQueue<MavGroupInvite>(this);
  std::set<int32_t> m_useridsIgnored;
};

}  // namespace shell
