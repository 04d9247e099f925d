#include "games/poker/views/PokerTable.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/tables/Chips.h"
#include "gamekit/tables/model/Seats.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "services/tweening/Tweener.h"

namespace poker {
namespace pokerTable_cpp {

constexpr int32_t kDtickDeal = 100, kDtickFlight = 300, kDtickSlide = 450, kDtickBeforeAward = 900;
constexpr double kSecondsUrgent = 5, kScaleWatcher = 0.8, kDxWatcher = -170;

}  // namespace pokerTable_cpp

PokerTable::PokerTable(Autocleaner* owner, GameModel* gameModel, PokerAssetManager* assets)
    : SpriteView(owner), m_gameModel(gameModel), m_assets(assets) {
  using namespace gamekit;
  auto addDealer = [&](const char* atlas) {
    Ref<SpriteArmature> dealer = assets->getArmature(atlas);
    dealer->setPosition(layout::kDealer.x, layout::kDealer.y);
    dealer->setTouchable(false);
    addChild(dealer);
    return dealer;
  };
  addChild(m_farSide);
  m_rgdealer[0] = addDealer(PokerAssetManager::kMascotBack);
  addPicture(this, "games/poker/table", layout::kRcTable.center());
  m_rgdealer[1] = addDealer(PokerAssetManager::kMascotFront);
  addChild(m_nearSide);
  m_button = addPicture(this, "games/poker/icons/dealer_button", layout::kDeck.at);
  m_button->setVisible(false);
  m_labelVerdict = addCaption(this, {}, styleCaption(52, 0xFFF3C8), layout::kRcVerdict);
  m_labelHandName = addCaption(this, {}, styleCaption(56, 0xFFE08A), layout::kRcHandName);
  for (int32_t iplace = 0; iplace < kSeats; ++iplace) {
    addChild(m_rgseat[iplace] = make<SpriteSeat>(this, assets, layout::kPlaces[iplace]));
  }
  addChild(m_onFelt);
  addChild(layerOfChatBubbles);
  gesture("wave");
  subscribeTrig(gameModel, gameModel->trig_changed, {this, &PokerTable::onChanged});
}

PokerTable::~PokerTable() = default;

int32_t PokerTable::placeOf(int32_t iseat) const {
  return gamekit::placeOfSeat(iseat, kSeats, m_iseatViewed, 0);
}

void PokerTable::gesture(const std::string& name) {
  for (SpriteArmature* dealer : m_rgdealer) dealer->play(this, name);
}

// Avatars

void PokerTable::addAvatar(rooms::ViewAvatar* avatar) {
  m_rgsitter.push_back({avatar});
  subscribe(avatar, avatar->prop_fAvatarBuilt, {this, &PokerTable::placeAvatars}, true);
}

void PokerTable::placeAvatars() {
  using namespace pokerTable_cpp;
  std::erase_if(m_rgsitter, [](Sitter& sitter) { return !sitter.avatar || sitter.avatar->mav()->fDisposed(); });
  if (state().bigBlind == 0) return;
  int cwatcher = 0;
  for (Sitter& sitter : m_rgsitter) {
    if (!sitter.avatar->fAvatarBuilt()) continue;
    int32_t iseat = state().seatOf(sitter.avatar->mav()->player()->userid());
    int32_t iplace = iseat == kNobody ? kNobody : placeOf(iseat);
    if (std::exchange(sitter.iplace, iplace) != iplace) seatAvatar(sitter.avatar, iplace);
    if (iplace == kNobody)
      sitter.avatar->setPosition(layout::kFirstWatcher.x + kDxWatcher * cwatcher++, layout::kFirstWatcher.y);
  }
}

void PokerTable::seatAvatar(rooms::ViewAvatar* avatar, int32_t iplace) {
  fadeIn(avatar);
  if (iplace == kNobody) {
    avatar->setScale(pokerTable_cpp::kScaleWatcher);
    return m_farSide->addChildAt(avatar, 0);
  }
  const layout::Place& place = layout::kPlaces[iplace];
  (place.fNear() ? m_nearSide : m_farSide)->addChild(avatar);
  avatar->setScale(layout::kScaleAvatar);
  avatar->setPosition(place.feet.x, place.feet.y);
  avatar->setAngle(std::fmod(place.degFacing + 360, 360) * std::numbers::pi / 180);
  avatar->stopAndSitAnimation();
}

// Following the state

void PokerTable::onChanged() {
  int32_t iseatViewed = std::max(m_gameModel->seatMine(), 0);
  if (std::exchange(m_iseatViewed, iseatViewed) != iseatViewed || state().handId != m_shown.handId) beginHand();
  placeAvatars();
  showChips();
  showBoard();
  showSeats();
  showCards();
  playSounds();
  if (state().street == Kstreet::Result && m_shown.street != Kstreet::Result) {
    if (state().houseShare > 0) slide(addChips(state().houseShare, layout::kPots.middle), layout::kDealer);
    m_timerAward.start(pokerTable_cpp::kDtickBeforeAward, {this, &PokerTable::awardNextPot});
  }
  m_secondsTurnLeft = state().dtickLeft / 1000.;
  m_shown = state();
}

void PokerTable::beginHand() {
  m_shown = {};
  m_timerAward.cancel();
  m_cpotAwarded = 0;
  m_labelVerdict->setSt({});
  for (SpriteSeat* seat : m_rgseat) seat->muck();
  for (PokerCard* card : std::exchange(m_rgcardBoard, {})) card->removeFromParent();
  for (ChipStack* pot : std::exchange(m_rgpot, {})) {
    if (pot) m_assets->returnChipStack(pot);
  }
  m_button->setVisible(state().button != kNobody);
  if (state().button == kNobody) return;
  Point at = seatOf(state().button).place.button;
  mkTweener(m_button, pokerTable_cpp::kDtickSlide, &EasingSine::easeInOut)
      ->tweenTo("x", at.x)
      ->tweenTo("y", at.y)
      ->start();
  m_gameModel->beginDealing();
  m_timerDeal.start(pokerTable_cpp::kDtickFlight, {this, &PokerTable::dealNext, 0});
}

// Deals the next card. The dealing goes round the table twice, from the left of the button.
void PokerTable::dealNext(int32_t cdealt) {
  using namespace pokerTable_cpp;
  for (; cdealt < 2 * kSeats; ++cdealt) {
    int32_t iseat = (state().button + 1 + cdealt) % kSeats;
    if (!state().seats[iseat].fInHand) continue;
    if (!m_rgdealer[0]->fPlaying()) gesture(placeOf(iseat) <= kSeats / 2 ? "deal2" : "deal1");
    seatOf(iseat).deal();
    return m_timerDeal.start(kDtickDeal, {this, &PokerTable::dealNext, cdealt + 1});
  }
  m_timerDeal.start(kDtickFlight, {m_gameModel.get(), &GameModel::endDealing});
}

void PokerTable::showSeats() {
  for (int32_t iseat = 0; iseat < kSeats; ++iseat) {
    int64_t stack = state().seats[iseat].stack;
    for (const TableState::Award& award : state().results) {
      if (award.iseat == iseat && award.ipot >= m_cpotAwarded) stack -= award.amount;
    }
    seatOf(iseat).show(state().seats[iseat], std::max<int64_t>(stack, 0), iseat == m_gameModel->seatMine());
  }
}

void PokerTable::showCards() {
  if (m_timerDeal.fPending()) return m_labelHandName->setSt({});
  Cards mine = m_gameModel->holeCards();
  for (int32_t iseat = 0; iseat < kSeats; ++iseat) {
    const TableState::Seat& seat = state().seats[iseat];
    seat.fInHand ? seatOf(iseat).turnUp(iseat == m_gameModel->seatMine() ? mine : seat.shown) : seatOf(iseat).muck();
  }
  nameHand();
}

// Names the player's hand, counting only those cards of the board that have been turned up.
void PokerTable::nameHand() {
  Cards cards = m_gameModel->holeCards();
  if (cards.empty()) return m_labelHandName->setSt({});
  for (PokerCard* card : m_rgcardBoard) {
    if (card->card().fKnown()) cards.push_back(card->card());
  }
  m_labelHandName->setSt(LS(stkeyHandOf(cards)));
}

void PokerTable::showBoard() {
  using namespace pokerTable_cpp;
  for (int cnew = 0; m_rgcardBoard.size() < state().board.size(); ++cnew) {
    int icard = int(m_rgcardBoard.size());
    PokerCard* card = m_rgcardBoard.emplace_back(m_assets->getCard(state().board[icard].code()));
    m_onFelt->addChildAt(card, 0);
    card->place(layout::kDeck);
    auto turn = [](PokerTable* self, PokerCard* landed) {
      landed->flipTo(Card(landed->id));
      self->m_assets->sounds->play(self->m_assets->sounds->flip);
      self->nameHand();
    };
    card->flyTo(layout::kBoard.spot(icard, 5), kDtickFlight + cnew * kDtickDeal, {this, turn, card});
    gesture("deal1");
  }
}

// Chips

Ref<ChipStack> PokerTable::addChips(int64_t amount, Point at) {
  Ref<ChipStack> stack = m_assets->getChipStack();
  stack->setAmount(double(amount));
  stack->setPosition(at.x, at.y);
  m_onFelt->addChild(stack);
  return stack;
}

// Lets a stack of chips slide to the point, and then removes it.
void PokerTable::slide(Ref<ChipStack> stack, Point to) {
  gamekit::throwObject(*this, stack, {stack->x(), stack->y()}, to, pokerTable_cpp::kDtickSlide,
                       {m_assets.get(), &PokerAssetManager::returnChipStack, stack.get()});
}

void PokerTable::showChips() {
  for (int32_t iseat = 0; iseat < kSeats; ++iseat) {
    Ref<ChipStack>& stack = m_rgbet[placeOf(iseat)];
    int64_t bet = state().seats[iseat].bet;
    if (bet > 0 && !stack) stack = addChips(bet, seatOf(iseat).place.bet);
    if (bet > 0) stack->setAmount(double(bet));
    if (bet > 0 || !stack) continue;
    slide(std::exchange(stack, nullptr), layout::kPots.middle);
    m_assets->sounds->play(m_assets->sounds->collect);
  }
  int cpot = int(state().pots.size());
  while (std::ssize(m_rgpot) > cpot) {
    if (m_rgpot.back()) m_assets->returnChipStack(m_rgpot.back());
    m_rgpot.pop_back();
  }
  m_rgpot.resize(cpot);
  for (int ipot = m_cpotAwarded; ipot < cpot; ++ipot) {
    Point at = layout::kPots.spot(ipot, cpot).at;
    if (m_rgpot[ipot]) m_assets->returnChipStack(m_rgpot[ipot]);
    m_rgpot[ipot] = addChips(state().pots[ipot], at);
  }
}

// Sounds and time

void PokerTable::playSounds() {
  PokerSoundManager& sounds = *m_assets->sounds;
  for (int32_t iseat = 0; iseat < kSeats; ++iseat) {
    const TableState::Seat &now = state().seats[iseat], &before = m_shown.seats[iseat];
    if (now.bet > before.bet) sounds.play(now.stack == 0 ? sounds.allIn : sounds.bet);
    if (now.lastAction == before.lastAction) continue;
    if (now.lastAction == Kaction::Fold) sounds.play(sounds.fold);
    if (now.lastAction == Kaction::Check) sounds.play(sounds.check);
  }
  if (!std::exchange(m_fMyTurn, m_gameModel->fMyTurn()) && m_fMyTurn) sounds.play(sounds.myTurn);
}

void PokerTable::update(double dsecond) {
  double before = std::exchange(m_secondsTurnLeft, std::max(m_secondsTurnLeft - dsecond, 0.));
  for (int32_t iseat = 0; iseat < kSeats; ++iseat) {
    bool fTurn = iseat == m_shown.turn && m_shown.dtickTurn > 0;
    seatOf(iseat).showTimeLeft(fTurn ? m_secondsTurnLeft * 1000 / m_shown.dtickTurn : 0);
  }
  bool fNextSecond = std::ceil(before) != std::ceil(m_secondsTurnLeft);
  if (m_fMyTurn && fNextSecond && m_secondsTurnLeft <= pokerTable_cpp::kSecondsUrgent) {
    m_assets->sounds->play(m_assets->sounds->hurry);
  }
}

}  // namespace poker
