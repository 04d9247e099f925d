#pragma once

#include "games/bingo/hall/mavs/MavRoomBingo.h"
#include "games/bingo/hall/views/HallSprites.h"

namespace bingo::hall {

// The base of the lobby's popups. A popup is made when needed, and ends once it has faded out. Its panel is centred on
// the stage, and laid out from its own corner.
class SpriteLobbyPopup : public SpritePopup {
 public:
  SpriteLobbyPopup(SpriteBingo* parent, const std::string& nameGround, Point size, const FString& stTitle,
                   bool fBackdrop = true);

 protected:
  // Buttons that close the popup, and then call the function.
  void addCloseButton(const Done& functionClosed = nullptr);
  Ref<ButtonText> addAnswer(const FString& st, double xMiddle, const Done& functionChosen);
  void closeWith(const Done& function);
  // Adds a price: the picture of a coin or a gem, and the amount.
  void addPrice(double amount, bool fGems, const Rect& box);
  void onHideDone() override { removeFromParent(true); }

  const Point m_size;
  Ref<SpriteBingo> m_panel;
};

struct SpriteLobbyPopupOk : SpriteLobbyPopup {
  SpriteLobbyPopupOk(SpriteBingo* parent, const FString& stHeader, const FString& stBody, const Done& onOk);
};

struct SpriteLobbyPopupOkChoice : SpriteLobbyPopup {
  SpriteLobbyPopupOkChoice(SpriteBingo* parent, const FString& stHeader, const FString& stBody, const FString& stNo,
                           const FString& stYes, const Done& onYes);
};

struct SpriteLobbyPopupWait : SpriteLobbyPopup {
  SpriteLobbyPopupWait(SpriteBingo* parent, const FString& stHeader);
};

class SpriteLobbyPopupRoundCountdown : public SpriteLobbyPopup {
 public:
  explicit SpriteLobbyPopupRoundCountdown(SpriteBingo* parent);
  void setLabelSeconds(int32_t seconds);

 private:
  Ref<LabelNumber> m_labelSeconds;
};

struct SpriteLobbyPopupPickCards : SpriteLobbyPopup {
  SpriteLobbyPopupPickCards(SpriteBingo* parent, MavRoomBingo* mav);
};

class SpriteLobbyPopupMoveTables : public SpriteLobbyPopup {
 public:
  SpriteLobbyPopupMoveTables(SpriteBingo* parent, MavRoomBingo* mav, int32_t tableid, int32_t itable);

 private:
  void showFood();

  const Ref<MavRoomBingo> m_mav;
  const int32_t m_tableid;
  Ref<Label> m_labelHeading;
  bool m_fFoodShown = false;
};

struct SpriteLobbyPopupRoundOver : SpriteLobbyPopup {
  SpriteLobbyPopupRoundOver(SpriteBingo* parent, const BingoStatics* hall, const Done& onPlayAgain);
};

struct SpriteLobbyPopupPowerup : SpriteLobbyPopup {
  SpriteLobbyPopupPowerup(SpriteBingo* parent, Kpowerups kpowerup);
};

class SpriteLobbyPopupBuyPowerups : public SpriteLobbyPopup {
 public:
  SpriteLobbyPopupBuyPowerups(SpriteBingo* parent, MavLobby* mav, const Done& onClosed);

 private:
  void updatePowerups();

  const Ref<MavLobby> m_mav;
  Ref<SpriteBingo> m_packs;
};

// One to four small cards in a fan, with their middle at the origin.
struct SpriteCardIcons : SpriteBingo {
  SpriteCardIcons(SpriteBingo* parent, int32_t ccard);
};

FString nameOfCards(int32_t ccard);

}  // namespace bingo::hall
