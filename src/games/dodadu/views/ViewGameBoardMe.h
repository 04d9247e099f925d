#pragma once

#include "core/helpers/Delayer.h"
#include "games/dodadu/model/Tables.h"
#include "games/dodadu/views/DodaduAssetManager.h"

namespace dodadu {

class MavDie;
class MavGameState;
class MavRoomDodadu;
class ViewScoreMeter;

// One of the player's dice. It follows its model, except while it is being shaken.
class ViewDie : public ViewPanel {
 public:
  ViewDie(Autocleaner* owner, MavDie* die, MavGameState* state, Sounds* sounds);

  void shake();
  void land();

 private:
  void showFace(int32_t face);
  void tumble();
  void refresh();
  void onTouched(glaze::TouchEvent& event);

  const Ref<MavDie> m_die;
  const Ref<MavGameState> m_state;
  const Ref<Sounds> m_sounds;
  const Ref<Container> m_body = make<Container>();
  Ref<ImageX> m_glow;
  std::vector<Ref<ImageX>> m_faces;
  Timer m_timerShake{this};
};

// The player's own game. Each roll is shown, and is scored once the dice have come to rest.
class ViewGameBoardMe : public ViewPanel {
 public:
  ViewGameBoardMe(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

  void setAvatar(DisplayObject* avatar);

 private:
  void onUiState(Broadcast*, const Value& valueOld, const Value&);
  void shakeDice();
  void onMoved();
  void landDice();
  void announceRoll();
  void announceWinnings();
  void showBonus(int64_t coins);
  void showBanner(const FString& st, uint32_t color);
  void showPoints();
  void showScores();

  const Ref<MavRoomDodadu> m_mav;
  const Ref<MavGameState> m_state;
  const Ref<DodaduAssetManager> m_assets;
  std::vector<Ref<ViewDie>> m_dice;
  const Ref<Container> m_placeOfAvatar = make<Container>();
  Ref<ViewScoreMeter> m_meter;
  Ref<LabelNumber> m_labelBanked, m_labelUnbanked;
  Ref<ViewPanel> m_scores, m_banner;
  int64_t m_coinsBonusShown = 0;  // bonuses of this game that have been shown
  const KwatusiJackpot* m_kJackpotShown = nullptr;
  Timer m_timerShake{this};
};

}  // namespace dodadu
