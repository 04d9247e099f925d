/*
 * Declares the lobby screen as a sprite that holds its model and the hall for its whole life, and
 * keeps labels, pictures and powerup counts in members so that they can be changed in place.
 * Popups are held in a different way: the screen has only weak handles to them, because a popup
 * takes itself off its parent once it has faded out.
 */
#pragma once

#include "games/bingo/hall/views/SpriteLobbyPopups.h"

namespace bingo::hall {

// A forward declaration is enough for a Ref member; code that makes the tables or calls them needs
// their own header.
class SpriteLobbyTables;

// The lobby, which the player sees between rounds, and during a round that he sits out.
class SpriteLobby : public SpriteBingo {
 public:
  SpriteLobby(SpriteBingo* parent, MavRoomBingo* mav);
  ~SpriteLobby() override;

 private:
  void addHost();
  void addNextGame();
  void addStyles();
  void addPowerups();

  void onPhase();
  void show();
  void hide();
  void update();
  void handleCountdown();
  void onTick();
  void setHeaderText(const FString& stLeft, const FString& stRight = {});
  void showHost();
  void switchHost();
  void updatePowerupCounts();

  template <class Popup, class... Args>
  Ref<Popup> showPopup(Args&&... args);
  FString inThemesCase(const FString& st) const;
  void showBuyCards();
  void onBuyCards();
  void showBuyPowerups();
  void showPowerup(Kpowerups kpowerup);
  void onShow();
  void offerJoin();
  void showJoinChoice();
  void onJoinRefused(const FString& stReason);
  void onWaitChanged();
  void onTableTapped(int32_t itable);
  void showGameOverState();

  const Ref<MavRoomBingo> m_mav;
  const Ref<BingoStatics> m_hall;
  bool m_fShown = false;
  int32_t m_secondsShown = -1, m_ccardShown = -1;
  Timer m_timerTick{this};

  Ref<Label> m_labelLeft, m_labelRight, m_labelHost, m_labelCards, m_labelPattern;
  Ref<glaze::Image> m_host;
  std::vector<Ref<SpriteSpotlight>> m_rgspotlight;
  Ref<ButtonText> m_buttonBuyCards;
  Ref<SpriteCardIcons> m_cardIcons;
  Ref<SpritePatternRotator> m_rotator;
  std::vector<Ref<LabelNumber>> m_rglabelNumPowerups;
  Ref<SpriteLobbyTables> m_tables;

  Ref<SpriteBingo> m_popups;
  // Any of these can lapse while the lobby lives on, so check a handle before each use.
  Weak<SpritePopup> m_popupPickCards, m_popupRoundOver, m_popupBuyPowerups, m_popupPowerup, m_popupWait;
  Weak<SpriteLobbyPopupRoundCountdown> m_popupCountdown;
};

}  // namespace bingo::hall
