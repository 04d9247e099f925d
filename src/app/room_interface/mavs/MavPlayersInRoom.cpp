/*
 * Keeps one model for each player in the room and hands it his chat lines, animations and absence.
 * The list of models follows that of `Roomplayers`, so people who come and go need no handling
 * here. Animations queue up in a player's model; the view starts the first and calls
 * `command_done`, which removes it and brings up the next.
 */
#include "app/room_interface/mavs/MavPlayersInRoom.h"

#include "app/room_interface/Roomplayers.h"
#include "app/room_interface/messages/ServerpushPresence.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

MavAnim::MavAnim(MavPlayerSocial* mavPlayer, std::string name, std::optional<double> radFacing, bool fUserInitiated)
    : Mav(mavPlayer),
      name(std::move(name)),
      radFacing(radFacing),
      fUserInitiated(fUserInitiated),
      m_mavPlayer(mavPlayer) {}

// Only the first animation in the queue may be finished. Removing it disposes it as well, because
// the list disposes what it drops, so a second call returns at the first test.
void MavAnim::command_done() {
  if (fDisposed()) return;
  Assert::check(m_mavPlayer->m_rgmavAnim->indexOf(this) == 0, "Why are we finishing animations out of order?");
  m_mavPlayer->m_rgmavAnim->remove(this);
}

MavPlayerSocial::MavPlayerSocial(Autocleaner* owner, Player* player, Playerpos* playerpos)
    : MavPlayer(owner, player), playerpos(playerpos) {
  m_rgmavAnim->fDisposeElementsOnRemoval = true;
  m_rgmavAnim->autocleaner(this);
  m_rgchatmsg->autocleaner(this);
}

MavPlayersInRoom::MavPlayersInRoom(Autocleaner* owner) : Mav(owner) {
  m_rgmav->fDisposeElementsOnRemoval = true;
  // A model is made by `mkMav` when a player joins the list, and disposed when he leaves it.
  m_rgmav->sync(this, Roomplayers::instance()->rgplayer(), {this, &MavPlayersInRoom::mkMav});
  subscribeVectorDetailed(Chatman::instance()->chatlogRoom()->rgchatmsg(), {this, &MavPlayersInRoom::onChat});
  subscribeServerpush<ServerpushStartAnimation>({this, &MavPlayersInRoom::onStartAnimation});
  subscribeServerpush<ServerpushAFK>({this, &MavPlayersInRoom::onAfk});
}

// This relies on `Roomplayers` storing a newcomer's position before it changes its list; otherwise
// the lookup would report an error and give null.
Ref<MavPlayerSocial> MavPlayersInRoom::mkMav(Player* player) {
  return make<MavPlayerSocial>(this, player, Roomplayers::instance()->getPlayerpos(player));
}

MavPlayerSocial* MavPlayersInRoom::getMavByUserid(int32_t userid) const {
  for (MavPlayerSocial* mav : *m_rgmav) {
    if (mav->player()->userid() == userid) return mav;
  }
  return nullptr;
}

MavPlayerSocial* MavPlayersInRoom::getMavMe() const {
  return getMavByUserid(Pcache::useridMe());
}

// Compares the objects themselves, not their coordinates. That works because a player keeps the
// same `Playerpos` for as long as he stays.
MavPlayerSocial* MavPlayersInRoom::getMavByPlayerpos(const Playerpos* playerpos) const {
  for (MavPlayerSocial* mav : *m_rgmav) {
    if (mav->playerpos == playerpos) return mav;
  }
  return nullptr;
}

void MavPlayersInRoom::addMavAnimFromMe(Actionitem* actionitem) {
  // Without a model for the player himself, as before the first list has come, the move is
  // dropped. It has no direction to face and counts as started by the user.
  if (MavPlayerSocial* mav = getMavMe())
    mav->m_rgmavAnim->push(make<MavAnim>(mav, actionitem->def->urlRoot(), std::nullopt, true));
}

void MavPlayersInRoom::onChat(MvectorChatmsg_RO*, const MvectorList<Chatmsg>& added, const MvectorList<Chatmsg>&,
                              Kvecchange) {
  for (Chatmsg* chatmsg : added) {
    // Only added lines are passed on, and one from somebody who has no model here is skipped.
    if (MavPlayerSocial* mav = m_rgmav->valueFromKey(chatmsg->playerFrom)) mav->m_rgchatmsg->push(chatmsg);
  }
}

void MavPlayersInRoom::onStartAnimation(const ServerpushStartAnimation& serverpush) {
  if (MavPlayerSocial* mav = getMavByUserid(serverpush.userid))
    mav->m_rgmavAnim->push(make<MavAnim>(mav, serverpush.name, serverpush.radFacing, serverpush.fUserInitiated));
}

void MavPlayersInRoom::onAfk(const ServerpushAFK& serverpush) {
  if (MavPlayerSocial* mav = getMavByUserid(serverpush.userid)) mav->fAfk_(serverpush.fAfk);
}

void MavActionitem::command_execute() {
  // This only tells the shell; the animation isn't queued here.
  Linkshell::instance().doAvatarAnimation(actionitem);
}

}  // namespace app
