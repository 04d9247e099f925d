#pragma once

#include "server/gameserver/messages/MessageBody.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

// The class that implements all layers of a player's record. Only the caches in this folder use it.
//
// A parser fills its layer and those before it, and fires the changes of each layer together. A field that is missing
// in the message is reset, except those that are read only once. They throw for a body without id, gender, level or
// name.
class PlayerImp final : public PlayerMe {
 public:
  static Ref<PlayerImp> parsePlayer(const MessageBody& msgbody, int32_t useridOverride = -1);
  static Ref<PlayerImp> parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride = -1);
  static Ref<PlayerImp> parsePlayerFull(const MessageBody& msgbody);
  static Ref<PlayerImp> parsePlayerMe(const MessageBody& msgbody);
  // Null unless somebody holds the record.
  static Ref<PlayerImp> getPlayerImp(int32_t userid);

  PlayerImp(int32_t userid, const MessageBody& msgbody);

  bool fHasFieldsFriend() const { return m_fHasFieldsFriend; }
  bool fHasFieldsFull() const { return m_fHasFieldsFull; }

  void parsePlayerinfo(const MessageBody& msgbody);
  void parseMiscFlags(const MessageBody& msgbody);
  // A player in the same room always counts as online, and any other who hides it as offline, whatever `fOnline` is.
  void setOnline(bool fOnline);
  // Takes over the state of the blocking cache.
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
