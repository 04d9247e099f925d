#pragma once

#include "games/fivecarddraft/mavs/GameLogic.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace server {
struct IServerpush;
}

namespace fivecarddraft {

// The room. It passes pushes on to the game logic once there is a table to show them, and leads the player out.
class MavRoomFerrowickPoker : public MavRoomSocial {
 public:
  MavRoomFerrowickPoker(Autocleaner* owner, Room* room);

  const Ref<GameLogic> gamelogic = make<GameLogic>(this);

  // Tells the server that the table can be played at, and plays the pushes that have been held back.
  void tableReady(TableShow* table);

  // Leads to another table with the same stakes, or to the lobby if the player can't pay them.
  COMMAND(command_goToNewRoom)
  COMMAND(command_back)

 private:
  using Handler = Callback<void(const MessageBody&)>;
  // What happens to a push that comes before the table is ready.
  enum class Early { Held, Dropped };

  template <class Push>
  void route(std::string stTrace, Early early, const Handler& handler);
  void onPush(const std::string& stTrace, Early early, const Handler& handler, const IServerpush& serverpush);

  std::vector<std::pair<Handler, MessageBody>> m_rgPendingMessage;
};

}  // namespace fivecarddraft
