#pragma once

#include "games/fivecarddraft/mavs/TableShow.h"
#include "games/fivecarddraft/views/SpriteTutorial.h"

namespace fivecarddraft {

class MavRoomFerrowickPoker;
class PlayerHUD;
class SpriteHand;
class SpriteHintBar;
class SpriteMVPBadges;
class SpriteStatsScreen;
class SpriteTopBarUI;

// The table's view, which shows and removes its parts as the game logic says. SpriteFerrowickPoker.cpp has the layers
// and seats, TableRound.cpp a game from its intro to the MVP pick, and TableEnd.cpp everything between two games.
class SpriteFerrowickPoker : public ViewOfDraft, public TableShow {
 public:
  SpriteFerrowickPoker(Autocleaner* owner, MavRoomFerrowickPoker* mav, SoundManager* sounds);
  ~SpriteFerrowickPoker() override;

  // Sets a player's avatar, which is shown whenever he has a seat. It still belongs to its maker. None removes it.
  void setAvatar(int32_t userid, DisplayObject* spriteAvatar, bool fNpc = false);
  void onKey(int code);
  bool fKicked() const { return bool(m_dialogKick); }

 private:
  struct ModelAvatar {
    Ref<DisplayObject> spriteAvatar;
    bool fNpc = false;
  };
  // The state of turning the cards one by one: first the player's own five, then those of the pool.
  struct Reveal {
    int32_t icard = 0;
    double dtick = 0;
    double dtickWait = 1000;  // before the next row's first card; 0 once that has been turned
    bool fRunning = false, fComplete = false;
  };

  void onDispose() override;
  void initGraphics();
  Ref<ViewOfDraft> addLayer();
  Ref<ViewOfDraft> addTray(std::string_view name);
  void updateTable() override;
  void updatePlayerHUDs();
  PlayerHUD* getHUDForUserID(int32_t userid);
  void showCoinsWon() override;
  void showErrorStrip(const FString& stMessage);
  void toggleHelp();

  void startGame() override;
  void clearTable();
  void showNewSeries();
  void startWeekIntro();
  void startReveal();
  void advance(double dsecond);
  void advanceReveal(double dtick);
  void openTradePool();
  void onCardTurned(int32_t icard);
  void endReveal();
  void expireTurn();
  void showHint(Kstate iState);
  void updateCards() override;
  void updateMatchColors();
  void updateTradedInfo(int32_t icard);
  void updatePointers();
  bool fTakesTaps() const;
  void onCardTapped(int32_t icard);
  void swapCards(int32_t icard) override;
  void refuseTradeOverLimit() override;
  void showChoiceRefused() override;
  void startMVPPhase() override;
  void receivedMVPGracePeriodEnded() override;
  void selectMVPCardByIndex(int32_t icard, bool fPlaySound) override;

  void showGameAboutToStart(bool fAboutToStart) override;
  void initPendingState() override;
  void initEndGame() override;
  void showResults();
  void receivedNewJackpotWinner(const std::string& stName, double coins) override;
  void startRoundRecap() override;
  void onRecapShown();
  void showReadyWidgetOnRoundRecap() override;
  void setPlayerReady(int32_t userid) override;
  void kickPlayer(const FString& stReason) override;
  void onTutorialStepDone(KTutorialState kstate);

  const Ref<MavRoomFerrowickPoker> m_mav;
  Ref<ViewOfDraft> m_trayTrade, m_layerHint, m_layerResults, m_layerBanner, m_layerHUDs, m_layerPending, m_layerTop;
  Ref<SpriteHand> m_spritehand, m_spritehandTrade;
  Ref<SpriteTopBarUI> m_spriteTopBarUI;
  Ref<Button> m_buttonHelpDialog;
  std::vector<Ref<PlayerHUD>> m_rghud;
  std::map<int32_t, ModelAvatar> m_mp_userid_avatar;

  // Parts that exist only while they are shown.
  Ref<ViewOfDraft> m_banner, m_pendingOverlay, m_errorStrip, m_spriteHelpDialog, m_dialogKick;
  Ref<SpriteHintBar> m_hint;
  Ref<SpriteMVPBadges> m_badges;
  Ref<SpriteStatsScreen> m_spriteStatsScreen;
  Ref<SpriteTutorial> m_tutorial;

  Timer m_timerIntro{this};
  Reveal m_reveal;
  int32_t m_cNumGamesPlayedThisSession = 0;
  bool m_fTurnExpired = false, m_fHasDoneGameStartingMessage = false;
};

}  // namespace fivecarddraft
