#pragma once

#include "games/bingo/hall/mavs/PlayerCards.h"
#include "games/bingo/hall/views/HallSprites.h"

namespace bingo::hall {

// One of the player's cards, for one round.
class SpriteCard : public SpriteBingo {
 public:
  static constexpr Point kSize{1900, 1750};

  // Power-ups come flying from the point `fromMeter`, in the parent's coordinates.
  SpriteCard(SpriteBingo* parent, BingoStatics* hall, PlayerCards* cards, int32_t icard, Point fromMeter);

 private:
  struct SpriteCardslot {
    Ref<glaze::Image> daub, powerup;
    Ref<DisplayObject> light, reach;
  };

  void addSquares(const Card& card, int32_t icard);
  void update(const Card& card);
  void updateReach(const Cardslot& cardslot);
  void showPowerup(const Cardslot& cardslot);
  void showLights(CardPat squares, bool fBlinking);
  void onSquare(const Cardslot& cardslot, Ksquare ksquare);
  void animateAutoCorrect(const Cardslot& cardslot);
  void animatePowerupTo(const Cardslot& cardslot);
  // Makes a sprite that rises from the point and is then removed.
  Ref<SpriteBingo> addPassing(Point at);
  void onWon(const Card& card);
  void onFalseClaim(const Card& card);

  const Ref<BingoStatics> m_hall;
  const Ref<PlayerCards> m_cards;
  const int32_t m_cardid;
  const Point m_fromMeter;
  std::array<SpriteCardslot, CardPat::kSquares> m_rgslot;
  Ref<glaze::Image> m_glowSpecial, m_footerSpecial;
  Ref<SpriteBingo> m_lights, m_marks, m_claim;
  Ref<ButtonText> m_buttonBingo;
  CardPat m_squaresLit;
  bool m_fThrobbing = false;
};

}  // namespace bingo::hall
