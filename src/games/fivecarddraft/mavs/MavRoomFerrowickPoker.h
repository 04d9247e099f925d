#pragma once

#include "games/fivecarddraft/mavs/GameLogic.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace server {
struct IServerpush;
}

namespace fivecarddraft {

// The room: it hands the pushes to the game logic once there is a table to show them, and has the ways out.
class MavRoomFerrowickPoker : public MavRoomSocial {
 public:
  MavRoomFerrowickPoker(Autocleaner* owner, Room* room);

  const Ref<GameLogic> gamelogic = make<GameLogic>(this);

  // Tells the server, and plays what has come meanwhile.
  void tableReady(TableShow* table);

  // Another table of the same stakes, or the lobby for who can't pay them.
  COMMAND(command_goToNewRoom)
  COMMAND(command_back)

 private:
  using Handler = Callback<void(const MessageBody&)>;
  // What becomes of a push that comes before the table is ready.
  enum class Early { Held, Dropped };

  template <class Push>
  void route(std::string stTrace, Early early, const Handler& handler);
  void onPush(const std::string& stTrace, Early early, const Handler& handler, const IServerpush& serverpush);

  std::vector<std::pair<Handler, MessageBody>> m_rgPendingMessage;
};

}  // namespace fivecarddraft
