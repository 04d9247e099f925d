#pragma once

#include "core/helpers/Delayer.h"
#include "games/bingo/hall/mavs/BingoStatics.h"
#include "games/bingo/views/BingoAssetManager.h"

namespace server {
class Player;
}

// Small views that the lobby and the game screen share.
namespace bingo::hall {

// Letters for running text, which the themes' own typefaces don't suit.
inline SpriteBingo::Letters plain(double size, uint32_t color = 0xFFFFFF, const Kalign* kalignX = Kalign::Center) {
  return {size, color, kalignX, Kalign::Center, Ktypeface::UniversLTPro45Light};
}

// Letters for titles and names, which may begin with any letter: medieval capitals are hard to tell apart.
inline SpriteBingo::Letters heavy(double size, uint32_t color = 0xFFFFFF, const Kalign* kalignX = Kalign::Center) {
  return {size, color, kalignX, Kalign::Center, Ktypeface::AHDN};
}

// A place in words: "1st", "2nd" …
FString nameOfPlace(int32_t place);

// A player's picture, and his name if it has a box. Both appear once the player is known.
class SpritePlayer : public SpriteBingo {
 public:
  SpritePlayer(SpriteBingo* parent, int32_t userid, const Rect& rcPicture, const Rect& rcName = {},
               const Letters& letters = {});

 private:
  void onPlayer(Player* player);

  const Rect m_rcPicture, m_rcName;
  const Letters m_letters;
};

// A beam of light that hangs from its origin, and sweeps to and fro while it is on.
class SpriteSpotlight : public SpriteBingo {
 public:
  // The side is -1 for left, 1 for right.
  SpriteSpotlight(SpriteBingo* parent, double side);

  void show(bool fOn);

 private:
  const double m_side;
  const Ref<glaze::Image> m_beam;
};

// Shows the patterns in force, one after the other.
class SpritePatternRotator : public SpriteBingo {
 public:
  SpritePatternRotator(SpriteBingo* parent, double size);

  void showRotatorAnimation(bool fShow);

 private:
  void showPattern(std::size_t ipattern);

  std::vector<Ref<glaze::Image>> m_rgdaub;
  Timer m_timer{this};
};

// Notices of power-ups, which slide up at the lower right corner and wait for each other.
class SpriteToasts : public SpriteBingo {
 public:
  SpriteToasts(SpriteBingo* parent, BingoStatics* hall);

 private:
  void createPowerupToast(Kpowerups kpowerup, const FString& st);
  void slideIn(SpriteBingo* toast, Kpowerups kpowerup);
  void fadeAway(SpriteBingo* toast);

  const Ref<BingoStatics> m_hall;
};

}  // namespace bingo::hall
