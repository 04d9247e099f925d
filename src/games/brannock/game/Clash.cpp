/*
 * Leads the player through a decided play: the cards slam, the die rolls, sounds and a banner tell
 * the outcome, and a strip explains the sums. The steps of `ClashLayer` form a chain on `m_timer`:
 * `begin`, `slam` and `resolve` each start the wait for the next one, so triggering that timer
 * skips ahead without breaking the order. The facts come from the play in the game model, while
 * the state that follows it takes effect at `RESOLVE_PLAY`.
 */
#include "games/brannock/game/Clash.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/PRandom.h"
#include "gamekit/effects/Celebration.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"

namespace brannock {
namespace clash_cpp {

using Result = Play::Result;
using Kind = Play::Kind;

// The die begins 600 after the slam and needs seven turns of 90, so its real face appears 1230
// after the slam unless `resolve` comes first.
constexpr int32_t kDtickToSlam = 900, kDtickImpact = 180, kDtickToDie = 600, kDtickTurn = 90, kTurnsOfDie = 7;
// The banner is placed beside the cards that have led to the result. Only a celebration may cover them.
constexpr Point kBanner{Board::kXMiddle, 1830}, kCelebration{Board::kXMiddle, 1130};

// A play that makes no more than so many yards counts as a success of the defence.
constexpr int32_t kYardsShort = 2;

// True for a play after which the crowd cheers, since it is on the player's side.
bool fGoodForMe(const Play& play) {
  // A plain clash that gains 3 yards is good for the offence, one that gains 2 is not. A penalty
  // is judged by its yards in the same way.
  bool fGoodForOffense =
      play.result == Result::Good || play.result == Result::Touchdown || play.result == Result::FirstDown ||
      ((play.result == Result::Plain || play.result == Result::Penalty) && play.fClash() && play.yards > kYardsShort);
  // Two false flags also give true: when the opponent's attack fails, the player's defence has
  // succeeded.
  return fGoodForOffense == (play.seatOffense == kMe);
}

// The kind is tested before the result, because kicks, punts and tries for two points have titles
// of their own. Among the rest, a big play that also brings a first down is titled as a big play.
std::string_view keyOfTitle(const Play& play) {
  bool fGood = play.result == Result::Good;
  if (play.kind == Kind::Halftime) return "halftime";
  if (play.kind == Kind::Punt) return play.result == Result::Touchback ? "touchback" : "punt";
  if (play.kind == Kind::FieldGoal) return fGood ? "field_goal" : "field_goal_missed";
  if (play.kind == Kind::ExtraPoint) return fGood ? "extra_point" : "extra_point_missed";
  if (play.kind == Kind::TwoPoints) return fGood ? "two_points" : "two_points_missed";
  switch (play.result) {
    case Result::Penalty:
      return "penalty";
    case Result::Turnover:
      return "turnover";
    case Result::OnDowns:
      return "on_downs";
    case Result::Touchdown:
      return "touchdown";
    case Result::Safety:
      return "safety";
    default:
      if (play.fBigPlay()) return "big_play";
      if (play.fDefensiveBigPlay()) return "big_stop";
      if (play.result == Result::FirstDown) return "first_down";
      return play.yards > kYardsShort ? "gain" : play.yards > 0 ? "short_gain" : "stopped";
  }
}

// `after` is the state that follows the play. Possession may have changed there, so the offence's
// name is found through the play's own seat.
FString stDetail(const Play& play, const MatchState& after) {
  const std::string& stWho = after.sides[play.seatOffense].stName;
  if (play.kind == Kind::Halftime || play.result == Result::Turnover || play.result == Result::OnDowns) {
    return say("game.detail.ball", after.sides[after.possession].stName);
  }
  if (play.kind == Kind::Punt) return say("game.detail.punt", stWho, play.yards);
  if (play.kind != Kind::Scrimmage || play.result == Result::Safety || play.result == Result::Touchdown)
    return say("game.detail.score", after.sides[kMe].score, after.sides[kOpponent].score);
  if (play.result == Result::Penalty)
    return say(play.yards < 0 ? "game.detail.penalty_offense" : "game.detail.penalty_defense");
  if (play.yards == 0) return say("game.detail.no_gain", stWho);
  // The sign goes into the key and the number is given without it: -1 yard yields
  // `game.detail.loss_one` with 1, and 7 yards yield `game.detail.gain` with 7.
  return say(text("game.detail.", play.yards > 0 ? "gain" : "loss", std::abs(play.yards) == 1 ? "_one" : ""), stWho,
             std::abs(play.yards));
}

}  // namespace clash_cpp

// The catcher takes taps over the mat. It is visible from `begin` to `end`, so between plays it
// doesn't keep touches from the mat.
ClashLayer::ClashLayer(Context& context) : GameView(context), m_catcher(addQuad(Board::kRcMat, 0, 0)) {
  m_catcher->setVisible(false);
  // Loads the die's pictures before they are needed.
  for (int pips = 1; pips <= 6; ++pips) mkTexture(tx("game/icons/die_", pips));
  m_catcher->onTouch({this, [](ClashLayer* layer, glaze::TouchEvent& event) {
                        if (event.getTouch(layer, glaze::TouchPhase::Ended)) layer->hurry();
                      }});
}

void ClashLayer::begin() {
  using namespace clash_cpp;
  const Play& last = game().play();
  m_catcher->setVisible(true);
  // A clash waits for the slam. Kicks and halftime have no cards to compare, so they go straight
  // to `resolve` after the intro sound.
  if (last.fClash()) {
    play(last.fBigPlay() || last.fDefensiveBigPlay() ? &Sounds::introBigPlay : &Sounds::clashIntro);
    return m_timer.start(kDtickToSlam, {this, &ClashLayer::slam});
  }
  play(last.kind == Kind::Halftime ? &Sounds::lightFlicker : &Sounds::kickIntro);
  // `FootballField` gives a kick's flight this same length and starts it on the same event, so the
  // ball comes down as the outcome is told.
  m_timer.start(StaticSettings::INTRO_SOUND_DELAY, {this, &ClashLayer::resolve});
}

void ClashLayer::slam() {
  using namespace clash_cpp;
  send(GameEvent::SHOW_WINNER);
  // Neither the burst nor the die runs on `m_timer`, so a tap moves on to `resolve` and not merely
  // to the next turn of the die.
  after(this, kDtickImpact, {this, &ClashLayer::burst});
  m_timerDie.start(kDtickToDie, {this, &ClashLayer::roll, kTurnsOfDie});
  // The 900 spent before the slam are taken off, so the wait from `begin` to `resolve` is
  // `RESOLUTION_OUTCOME_DELAY` in all if no tap shortens it.
  m_timer.start(StaticSettings::RESOLUTION_OUTCOME_DELAY - kDtickToSlam, {this, &ClashLayer::resolve});
}

void ClashLayer::burst() {
  const Play& last = game().play();
  auto& effects = model<BrannockEffectManager>();
  play(&Sounds::clash);
  if (last.margin() == 0) return;
  // The margin is seen from the offence: above zero its card wins, below zero the defender's. A
  // tie has left already, with no winner to light up.
  int winner = last.margin() > 0 ? last.seatOffense : otherSeat(last.seatOffense);
  bool fBig = last.fBigPlay() || last.fDefensiveBigPlay();
  effects.burst(text("slam_card_", nameOf(cards()[last.sides[winner].idPlayer].rarity)), this,
                {Board::kXMiddle, Board::kPlayers[0].y});
  effects.burst(text(fBig ? "win_bigplay_" : "win_fv_", last.margin() > 0 ? "offense" : "defense"), this,
                Board::kPlayers[winner]);
  play(fBig ? &Sounds::winBigPlayParticle : &Sounds::winFVParticle);
}

// Starting at 7, this shows random faces down to 1, turned by 3.5 down to 0.5 radians, and at 0
// the play's real roll, upright. The random faces have no bearing on the result.
void ClashLayer::roll(int32_t cturnLeft) {
  showDie(cturnLeft ? 1 + randomIndex(6) : game().play().roll);
  m_die->setRotation(0.5 * cturnLeft);
  if (cturnLeft) m_timerDie.start(clash_cpp::kDtickTurn, {this, &ClashLayer::roll, cturnLeft - 1});
}

void ClashLayer::showDie(int32_t pips) {
  takeAway(m_die);
  m_die = addImage(text("game/icons/die_", pips), {Board::kDie.x, Board::kDie.y, -1, -1});
  m_die->alignPivot();
  m_die->setTouchable(false);
}

void ClashLayer::resolve() {
  // A tap can bring this step while the die is still turning. Without the cancel, a later `roll`
  // would put a new die on the board after this one is gone.
  m_timerDie.cancel();
  takeAway(m_die);
  cheer();
  m_timer.start(StaticSettings::END_OF_PLAY_DELAY, {this, &ClashLayer::end});
  send(GameEvent::RESOLVE_PLAY);
}

// Plays up to two sounds: one for what happened in a clash, then the crowd's. The first match in
// the chain wins, so a touchdown on a big play sounds like a touchdown.
void ClashLayer::cheer() {
  using namespace clash_cpp;
  const Play& last = game().play();
  auto& sounds = static_cast<Sounds&>(*context.assets->sounds);
  if (last.kind == Kind::Halftime || last.kind == Kind::Punt) return;
  bool fGood = fGoodForMe(last), fTouchdown = last.result == Result::Touchdown;
  if (last.fClash()) {
    sounds.play(fTouchdown                        ? (fGood ? sounds.touchdown : sounds.touchdownOpponent)
                : last.result == Result::Penalty  ? sounds.penalty
                : last.result == Result::Turnover ? sounds.ballBurst
                : last.fBigPlay()                 ? sounds.bigPlay
                : last.fDefensiveBigPlay()        ? sounds.defensiveBigPlay
                : last.yards > 0                  ? sounds.playGain
                                                  : sounds.defensed);
  }
  // An ordinary play leaves the crowd silent. A first down or a penalty has a result of its own
  // and gets past this line.
  if (last.result == Result::Plain && !last.fBigPlay() && !last.fDefensiveBigPlay()) return;
  bool fGreat = fTouchdown || last.result == Result::Turnover || last.result == Result::Safety;
  sounds.play(!fGood ? sounds.getRandomNegativeCrowd() : fGreat ? sounds.crowdBigCheer.get() : sounds.getRandomCheer());
}

void ClashLayer::end() {
  m_catcher->setVisible(false);
  send(GameEvent::CLIENT_READY);
}

void ClashManagerMediator(Mediator& mediator, ClashLayer& view) {
  mediator.on(GameEvent::CLASH, {&view, &ClashLayer::begin});
  // The new state was put aside when the result arrived, which keeps the score and the ball's
  // place from giving the outcome away. Here it becomes the current one.
  mediator.on(GameEvent::RESOLVE_PLAY, {&mediator.context, [](Context* context) {
                                          GameModel& model = context->get<GameModel>();
                                          model.state = model.stateAfterPlay;
                                          context->send(GameEvent::GAME_STATE_UPDATED);
                                        }});
  mediator.on(UIEvent::KEY_PRESSED, {&view, [](ClashLayer* view, const Record& key) {
                                       if (key.id == platform::key::Space) view->hurry();
                                     }});
}

PlayOutcomeUIMessage::PlayOutcomeUIMessage(Context& context) : GameView(context) {
  setTouchable(false);
}

void PlayOutcomeUIMessage::show() {
  using namespace clash_cpp;
  using gamekit::Celebration;
  const Play& last = game().play();
  FString stTitle = say(text("game.outcome.", keyOfTitle(last)));
  hide();
  if (last.result == Result::Touchdown && last.seatOffense == kMe) {
    addChild(m_banner = make<Celebration>(this, Celebration::Size::Big, stTitle, 0, Celebration::Options{}));
    return m_banner->setPosition(kCelebration.x, kCelebration.y);
  }
  View* banner = add<View>(kBanner);
  m_banner = banner;
  // Halftime and punts favour neither side, so they take the ink colour and aren't judged by
  // `fGoodForMe`.
  bool fNeutral = last.kind == Kind::Halftime || last.kind == Kind::Punt;
  uint32_t color = fNeutral           ? kInk
                   : fGoodForMe(last) ? StaticSettings::RPS_STRENGTH_COLOR
                                      : StaticSettings::RPS_WEAKNESS_COLOR;
  banner->addPanel("frame/plain_dialog_bkgd", around({}, 1500, 330));
  banner->addText(stTitle, colored(TextStyles::PLAY_OUTCOME_TITLE, color), around({0, -50}, 1380, 170));
  banner->addText(stDetail(last, game().stateAfterPlay), TextStyles::PLAY_OUTCOME_YARDS, around({0, 90}, 1380, 80));
  banner->mkTweener(banner, 300, &EasingBack::easeOut)
      ->tweenFromTo("scaleX", 0.3, 1)
      ->tweenFromTo("scaleY", 0.3, 1)
      ->start();
}

PlayRecap::PlayRecap(Context& context) : GameView(context) {
  setTouchable(false);
}

// The sum of a seat's values: "RB 5 + 3 match-up + 2 power = 10".
FString PlayRecap::stSum(int seat) const {
  const Play::Side& side = game().play().sides[seat];
  const CardData& card = cards()[side.idPlayer];
  std::string st = text(nameOf(card.position), " ", card.value);
  if (game().play().seatMatchUp == seat) st += " " + say("game.recap.match_up", Rules::kMatchUpBonus).toString();
  if (side.bonusPower) st += " " + say("game.recap.power", side.bonusPower).toString();
  // Without a bonus the total equals the card's value, and the text stays "RB 5" rather than "RB 5
  // = 5".
  return FS(side.total == card.value ? st : text(st, " = ", side.total));
}

void PlayRecap::show() {
  const Play& last = game().play();
  hide();
  if (!last.fClash()) return;
  m_strip = add<View>({Board::kXMiddle, 1490});
  m_strip->addPanel("frame/contextual_callout", around({}, 2140, 116));
  for (int seat : {kMe, kOpponent}) {
    m_strip->addText(stSum(seat), TextStyles::PLAY_OUTCOME_YARDS->clone().size(50).color(Board::kColors[seat]).finish(),
                     around({seat == kMe ? -570. : 570., 0}, 900, 100));
  }
  m_strip->addImage(text("game/icons/die_", last.roll), around({}, 130, 130));
  m_strip->fadeIn(m_strip);
}

}  // namespace brannock
