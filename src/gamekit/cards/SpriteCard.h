#pragma once

#include "core/helpers/Delayer.h"
#include "display/SpriteX.h"
#include "gamekit/cards/model/Card.h"
#include "gamekit/cards/model/Spread.h"

namespace gamekit {

// A playing card. Its origin is its middle. It can fly and turn over, also at the same time:
//
//   auto sprite = make<SpriteCard>(this, txman());
//   sprite->place(kShoe);
//   sprite->flyTo(kHand.spot(i, count), 300, {this, &ViewTable::onDealt, sprite});
//
// A new flight or turn replaces the one that is under way; the callback of a replaced flight isn't called. The pictures
// are in the manifest "games/shared", unless the game has its own.
class SpriteCard : public SpriteX {
 public:
  using Done = Callback<void()>;
  static constexpr const char *kFolder = "games/shared/cards", *kManifest = "games/shared/manifest";

  SpriteCard(Autocleaner* owner, Txman* txman, Card card = {}, std::string folder = kFolder);
  // Loads all faces, so that none is blank when it is first turned up.
  static void loadAll(SpriteXAbstract& view, const std::string& folder = kFolder);

  // The card that is shown, or the one that it is turning to.
  Card card() const { return m_card; }
  void setCard(Card card);
  void flipTo(Card card, int32_t dtick = 200);

  void place(const Spot& spot);
  void flyTo(const Spot& spot, int32_t dtick, const Done& functionDone = nullptr);

  // Darkens the card. White leaves its own colours.
  void setTint(uint32_t rgb);

 protected:
  ~SpriteCard() override;
  void onDispose() override;
  // Puts the picture of `card()` into `m_face`, around its origin. A game that composes its cards from parts passes no
  // folder, overrides this, and calls it in its constructor.
  virtual void showFace();

  const Ref<Container> m_face = make<Container>();

 private:
  void land(const Spot& spot, const Done& functionDone);
  void endFlip();
  void turnUp(int32_t dtick);

  const std::string m_folder;
  Card m_card;
  Ref<ImageX> m_image;
  Weak<Tweener> m_tweenerFlight, m_tweenerFlip;
  Timer m_timerFlight{autocleaner()}, m_timerFlip{autocleaner()};
};

}  // namespace gamekit
