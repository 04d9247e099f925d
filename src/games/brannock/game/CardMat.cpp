/*
 * Shows the cards set on the mat, two holders for each seat, together with the sides, the values
 * and the match-up bar. The views decide nothing themselves: they read the GameModel whenever an
 * event tells them to. REVEAL_SET_CARDS brings the match-up and counts up the players' values,
 * CLASH counts on to the totals, and SHOW_WINNER makes the player cards slam. CLIENT_READY then
 * clears the values and the bar for the next play.
 */
#include "games/brannock/game/CardMat.h"

#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Touch.h"

namespace brannock {
namespace cardMat_cpp {

constexpr double kScalePlayer = 1.08, kScalePower = 0.95, kDxSlam = 270, kYMatchUp = 1495, kYSides = 845;
constexpr int32_t kDtickCount = 70, kDtickSlam = 180;

}  // namespace cardMat_cpp

SetCardHolder::SetCardHolder(Context& context, int seat, bool fPower)
    : GameView(context),
      m_seat(seat),
      m_fPower(fPower),
      m_home(fPower ? Board::kPowers[seat] : Board::kPlayers[seat]),
      m_scale(StaticSettings::SET_CARD_SCALE * (fPower ? cardMat_cpp::kScalePower : cardMat_cpp::kScalePlayer)) {
  // The frame has the size of a card at its resting scale, so a card that lies at m_home fills it
  // exactly.
  Rect rc = around(m_home, CardSprite::kSize.x * m_scale, CardSprite::kSize.y * m_scale);
  addPanel("game/frame/holder", rc);
  addText(say(fPower ? "game.holder.power" : "game.holder.player"),
          TextStyles::CARD_HOLDER_DESC->clone().alpha(0.45).finish(), rc);
}

// Compares the card shown with the id in the model and does just what the difference asks for, so
// it may be called on any event and as often as needed.
void SetCardHolder::refresh(const Record& record) {
  int32_t id = m_fPower ? game().mats[m_seat].idPower : game().mats[m_seat].idPlayer;
  // An empty holder counts as id 0. Two empty sides therefore end here, and the next line can rely
  // on m_card being set.
  if (id == (m_card ? m_card->id() : 0)) return;
  // m_card is emptied before the fade begins, so a new card can be set while the old one is still
  // fading.
  if (id == 0) return std::exchange(m_card, nullptr)->fadeAway();
  if (m_card) {
    // A face-down card that gets a real id is being revealed; any other change of id is a
    // replacement.
    play(m_card->id() == CardSprite::kFaceDown ? &Sounds::cardFlip : &Sounds::replacePlayer);
    model<BrannockEffectManager>().burst(text("flip_card_", nameOf(cards()[id].rarity)), this, m_home);
    return m_card->flipTo(id);
  }
  // An opponent's card comes from his hand, one's own from where it was dropped. A record without
  // a point has {0, 0}, and the card then starts from the middle of the hand, at 1440, 1902.5.
  Point from = m_seat == kOpponent ? Board::kOpponentHand : record.at == Point{} ? Board::kRcHand.center() : record.at;
  m_card = add<CardSprite>(from, id);
  m_card->setScale(m_seat == kOpponent ? 0.4 : 1);
  m_card->moveTo(m_home, m_scale, 350);
  m_card->onTouch({this, &SetCardHolder::onPointer});
  play(&Sounds::cardSet);
}

void SetCardHolder::onPointer(glaze::TouchEvent& event) {
  // A card that is fading away still has this handler, though the holder has already let go of it.
  if (!m_card) return;
  if (event.getTouch(m_card, glaze::TouchPhase::Ended)) return m_card->moveTo(m_home, m_scale);
  if (!event.getTouch(m_card, glaze::TouchPhase::Began)) return;
  // Adding the holder again moves it to the front, so that the enlarged card isn't covered by its
  // neighbours.
  parent()->addChild(this);
  m_card->moveTo(m_home, StaticSettings::CARD_REVEAL_ZOOM_SCALE);
}

void SetCardHolder::invite() {
  // Removes marks that are still there, so that a repeated invitation doesn't leave a first pair
  // behind.
  endInvitation();
  double dy = CardSprite::kSize.y * m_scale / 2 + 14;
  m_marks = {addAnimation("card_field_markers_in_top", m_home - Point{0, dy}, true),
             addAnimation("card_field_markers_in_btm", m_home + Point{0, dy}, true)};
  for (SpriteArmature* mark : m_marks) mark->setScale(m_scale);
}

// Replaces each mark with its leaving animation at the same spot. The names must stand in the
// order of m_marks, top before bottom. Without marks nothing happens.
void SetCardHolder::endInvitation() {
  constexpr std::array kLeaving{"card_field_markers_out_top", "card_field_markers_out_btm"};
  for (std::size_t i = 0; i < m_marks.size(); ++i) {
    Ref<SpriteArmature> mark = std::exchange(m_marks[i], nullptr);
    if (!mark) continue;
    addAnimation(kLeaving[i], {mark->x(), mark->y()})->setScale(m_scale);
    mark->removeFromParent(true);
  }
}

void SetCardHolder::slam() {
  using namespace cardMat_cpp;
  // The power holders hear SHOW_WINNER too, since all holders share one mediator function, but
  // they take no part.
  if (m_fPower || !m_card) return;
  mkTweener(m_card, kDtickSlam, &EasingCubic::easeIn)
      ->tweenFromTo("x", m_home.x, m_home.x + (m_seat == kMe ? kDxSlam : -kDxSlam))
      ->setPingPong(true)
      ->start();
  // With totals of 12 and 9 the leads are 3 and -3, so the first card glows and the second is
  // dimmed. In a tie both leads are 0, and neither happens.
  int32_t lead = game().play().sides[m_seat].total - game().play().sides[otherSeat(m_seat)].total;
  m_card->setGlow(lead <= 0       ? CardSprite::Glow::None
                  : m_seat == kMe ? CardSprite::Glow::Yellow
                                  : CardSprite::Glow::Red);
  m_card->setDimmed(lead < 0);
}

void SetCardHolderMediator(Mediator& mediator, SetCardHolder& view) {
  for (EventName name :
       {GameEvent::CARD_SET, GameEvent::OPPONENT_SET_CARD, GameEvent::REVEAL_SET_CARDS, GameEvent::REVEAL_ACTION_CARDS,
        GameEvent::SWAP_SET_CARD, GameEvent::RETURN_DROPPED_CARD_TO_HAND, GameEvent::CLIENT_READY}) {
    mediator.on(name, {&view, &SetCardHolder::refresh});
  }
  mediator.on(GameEvent::SHOW_WINNER, {&view, &SetCardHolder::slam});
  if (view.seat() != kMe) return;
  mediator.on(view.fPower() ? GameEvent::ACTION_PHASE : GameEvent::PLAYBOOK_PHASE, {&view, &SetCardHolder::invite});
  mediator.on(GameEvent::PAUSE_PLAYCLOCK, {&view, &SetCardHolder::endInvitation});
}

CardMat::CardMat(Context& context) : GameView(context) {
  using namespace cardMat_cpp;
  addPanel("frame/all_rounded_glass", Board::kRcMat);
  addText(say("game.versus"), TextStyles::CARD_HOLDER_TYPE->clone().size(60).alpha(0.45).finish(),
          around({Board::kXMiddle, 960}, 200, 80));
  for (int seat : {kMe, kOpponent}) {
    Point between = (Board::kPlayers[seat] + Board::kPowers[seat]) * 0.5;
    m_rgside[seat] = addText({}, TextStyles::CARD_MAT_POSSESSION->clone().size(52).color(Board::kColors[seat]).finish(),
                             around({between.x, kYSides}, 760, 70));
    m_rgvalue[seat] =
        addText({}, TextStyles::CARD_FANTASY_VALUE->clone().size(190).color(Board::kColors[seat]).finish(),
                around(Board::kValues[seat], 230, 220));
  }
  // Added after the texts, so that the cards lie over them. The power holder comes first in each
  // pair and thus lies beneath the player holder.
  for (int seat : {kMe, kOpponent}) {
    for (bool fPower : {true, false}) addMediated<SetCardHolder>({}, seat, fPower);
  }
}

void CardMat::showSides() {
  // In these phases the labels keep their last text. Otherwise the seat in possession gets
  // offense, for example game.side.my_offense for one's own seat.
  if (state().phase == Kphase::Result || state().phase == Kphase::Waiting) return;
  for (int seat : {kMe, kOpponent}) {
    m_rgside[seat]->setSt(
        say(text("game.side.", seat == kMe ? "my_" : "their_", state().possession == seat ? "offense" : "defense")));
  }
}

void CardMat::showMatchUp() {
  using namespace cardMat_cpp;
  using S = StaticSettings;
  int winner = game().seatWinningMatchUp();
  auto card = [&](int seat) { return cards()[game().mats[seat].idPlayer]; };
  // The bar is built anew on every call, as the players may have changed since the last one.
  takeAway(m_matchUp);
  m_matchUp = add<View>({Board::kXMiddle, kYMatchUp});
  // Index 0 is the mat's glass panel, so the bar lies just above it and beneath the texts and
  // holders.
  setChildIndex(m_matchUp, 1);
  Rect rc = around({}, 1000, 90);
  static_cast<SpriteSlice*>(m_matchUp->addPanel("frame/matched_up_bar_graph", rc, 30))
      ->setColor(winner == kMe         ? S::RPS_STRENGTH_COLOR
                 : winner == kOpponent ? S::RPS_WEAKNESS_COLOR
                                       : S::RPS_NEUTRAL_COLOR);
  FString st = winner == kNobody ? say("game.match_up.even")
                                 : say("game.match_up", nameOf(card(winner).position),
                                       nameOf(card(otherSeat(winner)).position), Rules::kMatchUpBonus);
  m_matchUp->addText(st, sized(TextStyles::RPS_ICON, 52), rc.grown(-110, 0));
  for (int seat : {kMe, kOpponent}) {
    m_matchUp->addImage(text("icons/rps_", nameOf(signOf(card(seat).position))),
                        around({seat == kMe ? -450. : 450., 0}, 104, 104));
  }
}

// Moves the number one step towards value and starts a timer for the next step. From 6 to 9 it
// shows 7 at once, then 8 and 9 after 70 ticks each. It counts down as well, and stops when the
// two are equal.
void CardMat::countTo(int seat, int32_t value) {
  int32_t& shown = m_rgvalueShown[seat];
  shown += (value > shown) - (value < shown);
  m_rgvalue[seat]->setNumber(shown);
  if (shown != value) m_rgtimerCount[seat].start(cardMat_cpp::kDtickCount, {this, &CardMat::countTo, seat, value});
}

// The winner of the match-up has the bonus added to his card's value. If nobody wins, both seats
// show the plain values and there is no burst.
void CardMat::showPlayers() {
  showMatchUp();
  pulse(m_matchUp);
  play(&Sounds::matchUpMeter);
  int winner = game().seatWinningMatchUp();
  for (int seat : {kMe, kOpponent})
    countTo(seat, cards()[game().mats[seat].idPlayer].value + (winner == seat ? Rules::kMatchUpBonus : 0));
  if (winner == kNobody) return;
  model<BrannockEffectManager>().burst(winner == state().possession ? "win_position_offense" : "win_position_defense",
                                       this, Board::kValues[winner]);
  play(&Sounds::winPositionParticle);
}

void CardMat::countToTotals() {
  // Without a clash the values from the reveal stay as they are.
  if (!game().play().fClash()) return;
  showMatchUp();
  for (int seat : {kMe, kOpponent}) countTo(seat, game().play().sides[seat].total);
}

void CardMat::clear() {
  takeAway(m_matchUp);
  m_rgvalueShown = {};
  // A count still under way would otherwise write a number into the emptied boxes. With the shown
  // values back at 0, the next count starts from there.
  for (Timer& timer : m_rgtimerCount) timer.cancel();
  for (TextBox* value : m_rgvalue) value->setSt(FString::Empty);
}

void CardMatMediator(Mediator& mediator, CardMat& view) {
  mediator.on(GameEvent::GAME_STATE_UPDATED, {&view, &CardMat::showSides});
  mediator.on(GameEvent::REVEAL_SET_CARDS, {&view, &CardMat::showPlayers});
  mediator.on(GameEvent::CLASH, {&view, &CardMat::countToTotals});
  mediator.on(GameEvent::CLIENT_READY, {&view, &CardMat::clear});
}

}  // namespace brannock
