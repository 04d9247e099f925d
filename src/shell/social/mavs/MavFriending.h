#pragma once

#include "shell/ground/MavPopup.h"
#include "shell/social/mavs/MavPrompt.h"

namespace server {
struct SretvalFriendRequest;
}

namespace shell {

class MavFriending;
struct ServerpushInstantFriendAsk;
struct ServerpushInstantFriendResponse;

// Sends a friend request with a few words to a player who may be anywhere. It closes once the server has the request.
class MavFriendRequest : public MavPopup {
 public:
  static constexpr int32_t ccharMax = 200;

  MavFriendRequest(Autocleaner* owner, Player* player, const Callback<void()>& functionClose)
      : MavPopup(owner, functionClose), player(player) {}

  const Ref<Player> player;
  PROPERTY_RW(std::string, stMessage)
  PROPERTY(bool, fSending)
  PROPERTY(FString, stError)
  COMMAND(command_send)

 private:
  void onAnswer(const SretvalFriendRequest& sretval);
  void fail(Kserror kserror);
};

class MavInstantFriendIncoming : public MavPrompt {
 public:
  MavInstantFriendIncoming(MavFriending* friending, Player* player);

  COMMAND(command_accept)
  // Declines the offer.
  COMMAND(command_close)

 private:
  void respond(bool fAccept);

  MavFriending* const m_friending;
};

// The answer to the player's offer: accepted, or an error. A player who is turned down isn't told.
class MavInstantFriendResponse : public MavPrompt {
 public:
  MavInstantFriendResponse(MavFriending* friending, Player* player, Kserror kserror);

  const FString stError;
  COMMAND(command_close)

 private:
  MavFriending* const m_friending;
};

// All ways in which players become friends.
class MavFriending : public Mav {
 public:
  explicit MavFriending(Autocleaner* owner);

  PROPERTY(Ref<MavFriendRequest>, mavFriendRequest)
  void openFriendRequest(Player* player);

  MvectorOf_RO<MavInstantFriendIncoming>* rgmavInstantFriendIncoming() const { return m_rgmavIncoming; }
  MvectorOf_RO<MavInstantFriendResponse>* rgmavInstantFriendResponse() const { return m_rgmavResponse; }

 private:
  friend class MavInstantFriendIncoming;
  friend class MavInstantFriendResponse;

  void onAsk(const ServerpushInstantFriendAsk& serverpush);
  void onResponse(const ServerpushInstantFriendResponse& serverpush);
  void queueAsk(Player* player);
  void queueResponse(Kserror kserror, Player* player);

  const Ref<MvectorOf<MavInstantFriendIncoming>> m_rgmavIncoming = makeQueue<MavInstantFriendIncoming>(this);
  const Ref<MvectorOf<MavInstantFriendResponse>> m_rgmavResponse = makeQueue<MavInstantFriendResponse>(this);
};

}  // namespace shell
