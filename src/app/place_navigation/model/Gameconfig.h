#pragma once

#include "app/place_navigation/model/Betsize.h"
#include "core/data_structures/Kenum.h"

namespace server {
class Tourney;
}

namespace app {

class DefGame;

// The base of options with a few choices. Each choice has the server's number, and the name that the player reads.
template <class K>
class Kgameoption : public TableRow<K, int32_t>, public HasNameUI {
 public:
  Kgameoption(int32_t id, std::string_view stName) : TableRow<K, int32_t>(id), id(id), m_stName(stName) {}
  FString nameUI() const override { return FS(m_stName); }

  const int32_t id;

 private:
  const std::string_view m_stName;
};

struct Kvideopoker : Kgameoption<Kvideopoker> {
  using Kgameoption::Kgameoption;
  static const Kvideopoker DeucesWild, JacksOrBetter, DoubleBonus;
  // The option with this id. For an unknown id the first one, with an error.
  static const Kvideopoker* fromId(int32_t id);
};

// The options of a poker table. The sum of the ids of its blind and its speed is the table's id.
struct Kpokerblind : Kgameoption<Kpokerblind> {
  using Kgameoption::Kgameoption;
  static const Kpokerblind Small, Medium, Large;
};

struct Kpokerspeed : Kgameoption<Kpokerspeed> {
  using Kgameoption::Kgameoption;
  static const Kpokerspeed Normal, Turbo;
};

// The options with which a game is entered. This base class has none. They are sent in the details of the room request.
// The room keeps them for its game, which gets them by `Room::gameconfigAs`. `DefGame::buildGameconfigDefault` makes
// the right class for a game.
class Gameconfig : public virtual Object {
 public:
  // Why the player can't enter with these options; empty if he can.
  virtual FString stError(const Bettor& = Bettor::me()) const { return {}; }
  virtual void addToRoomRequest(MessageBody&) const {}
};

class GameconfigQuimble : public Gameconfig {
 public:
  explicit GameconfigQuimble(std::string idIsland = "0") : idIsland(std::move(idIsland)) {}
  void addToRoomRequest(MessageBody& details) const override;

  const std::string idIsland;
};

class GameconfigPoker : public Gameconfig {
 public:
  explicit GameconfigPoker(const Kpokerblind* kpokerblind = Kpokerblind::Small,
                           const Kpokerspeed* kpokerspeed = Kpokerspeed::Normal, bool fPrivateGame = false)
      : kpokerblind(kpokerblind), kpokerspeed(kpokerspeed), fPrivateGame(fPrivateGame) {}
  // Reads the options of a table that the server describes. An unknown table is reported, and stands for the smallest.
  static Ref<GameconfigPoker> mkFromMsgbodyDetails(const MessageBody& details);

  int32_t idTable() const { return kpokerblind->id + kpokerspeed->id; }
  void addToRoomRequest(MessageBody& details) const override;

  const Kpokerblind* const kpokerblind;
  const Kpokerspeed* const kpokerspeed;
  const bool fPrivateGame;
};

class GameconfigSimple : public Gameconfig {
 public:
  // `betsize` must be one of the game's.
  GameconfigSimple(const DefGame* defGame, const Betsize* betsize);
  FString stError(const Bettor& bettor = Bettor::me()) const override;
  void addToRoomRequest(MessageBody& details) const override;

  const Betsize* const betsize;

 private:
  const bool m_fBetsizeLowest;
};

class GameconfigSlots : public GameconfigSimple {
 public:
  using GameconfigSimple::GameconfigSimple;

  // The tournament that is played in the room, or null. The room request doesn't tell of it.
  Ref<Tourney> tourney;
};

class GameconfigVideoPoker : public GameconfigSimple {
 public:
  GameconfigVideoPoker(const DefGame* defGame, const Betsize* betsize,
                       const Kvideopoker* kvideopoker = Kvideopoker::DeucesWild)
      : GameconfigSimple(defGame, betsize), kvideopoker(kvideopoker) {}
  void addToRoomRequest(MessageBody& details) const override;

  const Kvideopoker* const kvideopoker;
};

}  // namespace app
