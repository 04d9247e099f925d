#pragma once

#include "app/model_view/Mav.h"
#include "games/dodadu/model/Roll.h"
#include "games/dodadu/model/Tables.h"

namespace server {
class MessageBody;
}
namespace services {
class Tweener;
}

namespace dodadu {

using namespace app;

struct DataMove;
struct ServerpushDodaduRoomUpdate;
struct SretvalDodaduGameAction;
struct SretvalDodaduStartNewGame;

class MavDie : public Mav {
 public:
  using Asked = Callback<void(MavDie* die, bool fSelect)>;
  MavDie(Autocleaner* owner, const Asked& functionSelect) : Mav(owner), m_functionSelect(functionSelect) {}

  PROPERTY_RW(int32_t, dieValue, 1)
  PROPERTY_RW(bool, fSelected)
  // True for a die that was kept in an earlier roll, and so isn't part of this one.
  PROPERTY_RW(bool, fOnHold, true)

  // Asks the game to select the die, or to deselect it. The game decides what is selected then.
  COMMAND(command_toggle)

 private:
  const Asked m_functionSelect;
};

// A combination of the current roll that scores.
class MavScore : public Mav {
 public:
  MavScore(Autocleaner* owner, std::vector<Ref<MavDie>> rgDice, int32_t points)
      : Mav(owner), rgDice(std::move(rgDice)), points(points) {}

  void addToMessage(server::MessageBody& msg) const;

  const std::vector<Ref<MavDie>> rgDice;
  const int32_t points;
};

// One player's game. The room hands it the server's answers and pushes.
class MavGameState : public Mav {
 public:
  MavGameState(Autocleaner* owner, int32_t userID);

  const int32_t userID;
  // The current round; 0 before the first game.
  PROPERTY(int32_t, roundCurrent)
  PROPERTY(int32_t, pointsBanked)
  // The points that a bust would lose, including those that are selected in this roll.
  PROPERTY(int32_t, pointsUnbanked)
  PROPERTY(int32_t, pointsUnbankedDisplay)
  PROPERTY(KwatusiGameAction, actionTaken, KwatusiGameAction::Unknown)
  PROPERTY(bool, fHasPlayableDice)
  PROPERTY_RW(KwatusiUIState, uiState, KwatusiUIState::ReadyForNewGame)
  // Fired when a move has been applied as a whole.
  const Trig trig_moved = trigNext();

  MvectorOf_RO<MavDie>* rgDice() const { return m_rgDice; }
  MvectorOf_RO<MavScore>* rgScoresThisRoll() const { return m_rgScoresThisRoll; }
  // The unbanked points as they are shown: none after a bust.
  int32_t pointsAtStake() const { return uiState() == KwatusiUIState::Busted ? 0 : pointsUnbankedDisplay(); }
  // True while the player chooses which dice to keep.
  bool fChoosing() const { return uiState() == KwatusiUIState::SelectingHolds || uiState() == KwatusiUIState::Dodadu; }

  void receivedStartNewGame(const SretvalDodaduStartNewGame& sretval);
  void receivedUpdateFromSretval(const SretvalDodaduGameAction& sretval);
  void receivedUpdateFromServerpush(const ServerpushDodaduRoomUpdate& spush);
  // Applies a purchase of insurance, which leaves the dice as they are.
  void receivedInsurance(const SretvalDodaduGameAction& sretval);
  // Selects all dice that score. In the player's own game the view calls this, once it has shown the roll.
  void selectAllPlayableDice();

 private:
  void apply(const DataMove& move);
  void onSelect(MavDie* die, bool fSelect);
  void publishSelection();
  void slidePoints(int32_t points);

  const Ref<MvectorOf<MavDie>> m_rgDice = make<MvectorOf<MavDie>>(true);
  const Ref<MvectorOf<MavScore>> m_rgScoresThisRoll = make<MvectorOf<MavScore>>(true);
  Roll m_roll;
  int32_t m_pointsBeforeRoll = 0;
  Weak<Tweener> m_tweenerPoints;
};

}  // namespace dodadu
