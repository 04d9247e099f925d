#pragma once

#include "server/gameserver/messages/MessageBody.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

// The one class behind every layer of a player's record, as the caches of this folder see it.
//
// A parser fills its layer and the shallower ones, and announces each layer's changes together. A field that the body
// lacks is reset, but for those that are read only once. They throw for a body without id, gender, level or name.
class PlayerImp final : public PlayerMe {
 public:
  static Ref<PlayerImp> parsePlayer(const MessageBody& msgbody, int32_t useridOverride = -1);
  static Ref<PlayerImp> parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride = -1);
  static Ref<PlayerImp> parsePlayerFull(const MessageBody& msgbody);
  static Ref<PlayerImp> parsePlayerMe(const MessageBody& msgbody);
  // None unless somebody holds it.
  static Ref<PlayerImp> getPlayerImp(int32_t userid);

  PlayerImp(int32_t userid, const MessageBody& msgbody);

  bool fHasFieldsFriend() const { return m_fHasFieldsFriend; }
  bool fHasFieldsFull() const { return m_fHasFieldsFull; }

  void parsePlayerinfo(const MessageBody& msgbody);
  void parseMiscFlags(const MessageBody& msgbody);
  // Who is in the room is online, and others who hide it are not, whatever is given.
  void setOnline(bool fOnline);
  // Follows the blocking cache.
  void updateBlockingFields();

 private:
  friend class Pcache;
  friend class ChangePlayerSettings;
  class Paused;

  void setName(std::string name);
  void parseHotelfloorMax(const MessageBody& msgbody);
  void parseExperience(const MessageBody& msgbody);
  void parseAccount(const MessageBody& msgbody);
  void parseMembership(const MessageBody& msgbody);

  uint32_t m_bitfieldMisc = 0, m_bitfieldUI = 0;
  bool m_fHasFieldsFriend = false, m_fHasFieldsFull = false, m_fHasFieldsMe = false;
};

}  // namespace server
