#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace gamekit {
class SpriteCard;
struct Spot;
}  // namespace gamekit

namespace videopoker {

// The five cards. They rise from behind the foreground one after the other, and sink back there.
class SpriteHand : public ViewOfTable {
 public:
  SpriteHand(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~SpriteHand() override;

 private:
  struct Place {
    Ref<gamekit::SpriteCard> card;  // none while the place is empty
    Ref<ImageX> glow, marker;
    Ref<Button> button;
    bool fHeld = false;
  };

  void showStep(Kstep kstep) override;
  void showBlankCards();
  void bumpCards();
  void dealNewHand();
  void revealCards();
  void showHolds(bool fSuggested);
  void dropNoHoldCards();
  void replaceNoHoldCards();
  void showResult();
  void removeCards();

  // `later` calls a step of a card's movement after a delay. The functions after it are these steps.
  void later(int32_t dtick, void (SpriteHand::*step)(int), int icard);
  void rise(int icard);
  void bump(int icard);
  void turnUp(int icard);
  void drop(int icard);
  void setHeld(int icard, bool fHeld);
  gamekit::Spot spotOf(int icard, double dy = 0) const;
  void onClicked(int icard);

  const Ref<Container> m_cards = make<Container>();
  std::array<Place, VideoPokerHand::kCards> m_rgplace;
  // Movements of the current step that are still to come.
  Ref<DelayerGroup> m_delayers = DelayerGroup::mk(this);
};

}  // namespace videopoker
