#pragma once

#include <map>

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace gamekit {
class LabelWinnings;
}

namespace blackjack::second {

class MavCard;
class MavHand;
class ViewCard;
class ViewPlayer;
class ViewRoomBlackjack2;
class ViewTimer;

// A hand of the second table: its cards in a fan, their total and a stamp. A seat's hand also shows its bet, its time
// and its result.
class ViewHand : public SpriteView {
 public:
  static constexpr double kWidth = 230;

  // Makes the hand of a seat, or without a seat's view the dealer's.
  ViewHand(Autocleaner* owner, ViewRoomBlackjack2* viewRoom, MavHand* mavHand, ViewPlayer* viewPlayer = nullptr);

  ViewRoomBlackjack2* const viewRoom;
  const Ref<MavHand> mavHand;

  double width() const override { return kWidth; }
  // Shows the cards, once the hand has its place. Cards that were dealt before the view was made lie there at once.
  void showCards();
  // Sets the cards' size, by how many hands the seat has and whether this one is being played.
  void scaleCards();

  // Spreads the cards in a fan. Called by the cards too.
  void fanCards(bool fTween = true);
  void updateTotalValue();
  void takeOverSplitCard(ViewCard* viewCard);

 private:
  void addSeatParts();
  void addTotal(double yCenter);

  void onCards(MvectorOf_RO<MavCard>*, const MvectorList<MavCard>& added, const MvectorList<MavCard>& removed,
               Kvecchange kvecchange);
  void spread(int32_t ccard, bool fTween);
  void onActive();
  void onResult();
  void celebrate();
  void showTotal();
  void showStamp();
  void playIn(Container* layer, std::string_view stFolder, const std::string& stArmature);
  void tweenVisiblityChange(DisplayObject* dob, bool fVisible, const char* stField);
  void setShown(DisplayObject* dob, bool fShown);

  ViewPlayer* const m_viewPlayer;  // its owner
  Ref<Container> m_spriteCardsInHand, m_spriteTotalValue, m_spriteStamp, m_spriteResult;
  Ref<DisplayObject> m_imageActiveHand;
  Ref<Label> m_labelTotalValue;
  Ref<LabelWinnings> m_labelCoinsBet;
  Ref<ViewTimer> m_viewTimer;

  std::vector<Ref<ViewCard>> m_rgviewCard;
  // The view of the dealer's hole card, until the card that it turns out to be replaces it.
  Ref<ViewCard> m_viewcardDealersBlank;
  int32_t m_cardTotal = 0;
  bool m_fStamped = false;
  Ref<TweenerGroup> m_tweenerScale;
  std::map<DisplayObject*, Ref<Tweener>> m_mp_dob_tweenerHide;
};

}  // namespace blackjack::second
