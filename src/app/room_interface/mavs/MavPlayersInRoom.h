#pragma once

#include <optional>

#include "app/players/MavPlayer.h"
#include "app/room_interface/Playerpos.h"
#include "server/chat/Chatlog.h"
#include "server/server_objects/actionitem_interface/Actionitem.h"

namespace app {

class MavPlayerSocial;
struct ServerpushAFK;
struct ServerpushStartAnimation;

// An animation that a player's avatar has yet to start.
class MavAnim : public Mav {
 public:
  MavAnim(MavPlayerSocial* mavPlayer, std::string name, std::optional<double> radFacing, bool fUserInitiated);

  // The animation's name. Empty if the player only turns.
  const std::string name;
  const std::optional<double> radFacing;
  const bool fUserInitiated;

  // The view calls it when it has started the animation, and the next one has its turn.
  COMMAND(command_done)

 private:
  const Weak<MavPlayerSocial> m_mavPlayer;
};

// A player as a room shows him.
class MavPlayerSocial : public MavPlayer {
 public:
  // `playerpos` is null outside of a room.
  MavPlayerSocial(Autocleaner* owner, Player* player, Playerpos* playerpos = nullptr);

  const Ref<Playerpos> playerpos;
  // Whether the player is away from the keyboard.
  PROPERTY(bool, fAfk)
  // The animations that are still to be started, the oldest first.
  MvectorOf_RO<MavAnim>* rgmavAnim() const { return m_rgmavAnim; }
  // What the player has said in the room since this model was made.
  MvectorChatmsg_RO* rgchatmsg() const { return m_rgchatmsg; }

 private:
  friend class MavAnim;
  friend class MavPlayersInRoom;

  const Ref<MvectorOf<MavAnim>> m_rgmavAnim = make<MvectorOf<MavAnim>>(true);
  const Ref<MvectorChatmsg> m_rgchatmsg = make<MvectorChatmsg>(true);
};

// Has a model for each player in the room, and passes it what the player says and does.
class MavPlayersInRoom : public Mav {
 public:
  explicit MavPlayersInRoom(Autocleaner* owner);

  MvectorOf_RO<MavPlayerSocial>* rgmavPlayerSocial() const { return m_rgmav; }
  // Null for somebody who isn't here.
  MavPlayerSocial* getMavByUserid(int32_t userid) const;
  MavPlayerSocial* getMavMe() const;
  MavPlayerSocial* getMavByPlayerpos(const Playerpos* playerpos) const;

  // Shows the signed-in player's own move, of which the server tells only the others.
  void addMavAnimFromMe(Actionitem* actionitem);

 private:
  Ref<MavPlayerSocial> mkMav(Player* player);
  void onChat(MvectorChatmsg_RO*, const MvectorList<Chatmsg>& added, const MvectorList<Chatmsg>&, Kvecchange);
  void onStartAnimation(const ServerpushStartAnimation& serverpush);
  void onAfk(const ServerpushAFK& serverpush);

  const Ref<MvectorOf<MavPlayerSocial>> m_rgmav = make<MvectorOf<MavPlayerSocial>>(true);
};

// The model of a button for a dance move or an emoticon.
class MavActionitem : public Mav, public Keyable {
 public:
  MavActionitem(Autocleaner* owner, Actionitem* actionitem) : Mav(owner), actionitem(actionitem) {}

  const Ref<Actionitem> actionitem;
  Value key() const override { return actionitem; }
  COMMAND(command_execute)
};

}  // namespace app
