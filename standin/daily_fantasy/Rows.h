#pragma once

#include "server/gameserver/messages/MessageBody.h"
#include "standin/Player.h"
#include "standin/daily_fantasy/Slate.h"

// Writes athletes into answers, as the client reads them.
namespace standin::fantasy {

using server::MessageBody;

// Writes a list of a slate's athletes, together with their games.
class AthleteList {
 public:
  AthleteList(Player& reader, MessageBody parent, const Slate& slate);

  MessageBody list;
  // Adds an athlete who can be drafted.
  void addOffer(const Athlete& athlete);
  // Adds an athlete of a line-up, with his statistics and news. If he isn't available any more, his present offer is
  // added too.
  void addPick(int32_t idAthlete, int32_t islot, dfs::KAthleteAvailability availability, const Slate& slateNow);

 private:
  MessageBody addRow(const Athlete& athlete);
  void addCondition(MessageBody& row, const Athlete& athlete) const;
  const Game& gameOf(const Athlete& athlete) const;
  double averageOf(const Athlete& athlete);

  Player& m_reader;
  World& m_world;
  const Slate& m_slate;
  const std::vector<Game> m_games;
  std::map<const Team*, std::map<int32_t, double>> m_mp_team_averages;
};

// His statistics and news, of the games that are over.
void addDetails(Player& reader, MessageBody& body, const Athlete& athlete, const Team* opponent);

}  // namespace standin::fantasy
