#include "games/brannock/game/Scoreboard.h"

#include "core/helpers/HelperString.h"
#include "display/layout/Layr.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"
#include "services/localization/TimeHelper.h"

namespace brannock {

Scoreboard::Scoreboard(Context& context) : GameView(context) {
  constexpr Rect rc = Board::kRcScoreboard;
  addPanel("frame/plain_dialog_bkgd", rc)->setName("fue.scoreboard");
  for (int seat : {kMe, kOpponent}) {
    // A box at this distance from the middle, on the seat's side.
    auto at = [&](double dx, double width, double height) {
      return around(rc.center() + Point{seat == kMe ? -dx : dx, 0}, width, height);
    };
    addPanel("frame/currency_field", at(450, 210, 140), 30);
    addQuad(at(1010, 16, 110), seat == kMe ? StaticSettings::RPS_STRENGTH_COLOR : StaticSettings::RPS_WEAKNESS_COLOR);
    m_sides[seat] = {
        addText({}, TextStyles::SCOREBOARD_NAME->clone().centerX().finish(), at(820, 330, 100)),
        addText(FS("0"), TextStyles::SCOREBOARD_SCORE->clone().centerX().color(Board::kColors[seat]).finish(),
                at(450, 180, 140)),
        addImage("game/icons/ball", at(605, 76, 76)), 0};
  }
  m_quarter = addText({}, sized(TextStyles::SCOREBOARD_QUARTER, 64), {1200, rc.y + 14, 150, 80});
  m_clock = addText({}, TextStyles::SCOREBOARD_TIME->clone().size(64).kalignX(Kalign::Right).finish(),
                    {1380, rc.y + 14, 300, 80});
  m_down = addText({}, TextStyles::SCOREBOARD_DOWN->clone().centerX().finish(), {1130, rc.y + 94, 620, 66});
}

void Scoreboard::refresh() {
  for (int seat : {kMe, kOpponent}) {
    Side& side = m_sides[seat];
    int32_t score = state().sides[seat].score;
    side.name->setSt(FS(state().sides[seat].stName));
    side.score->setNumber(score);
    side.ball->setVisible(state().possession == seat);
    if (std::exchange(side.scoreShown, score) != score) pulse(side.score);
  }
  m_quarter->setSt(say("game.quarter", state().quarter));
  m_clock->setSt(FS(TimeHelper::getClock(state().secondsLeft)));
  m_down->setSt(state().phase == Kphase::GameOver ? say("game.final") : game().stDown());
}

void ScoreboardMediator(Mediator& mediator, Scoreboard& view) {
  mediator.follow(GameEvent::GAME_STATE_UPDATED, {&view, &Scoreboard::refresh});
}

TurnTimer::TurnTimer(Context& context) : GameView(context) {
  addPanel("frame/plain_dialog_bkgd", around(Board::kPlayClock, 280, 190));
  m_seconds = addText({}, sized(TextStyles::TURN_TIMER, 124), around(Board::kPlayClock, 230, 160));
  setVisible(false);
}

void TurnTimer::start(const Record& record) {
  setVisible(true);
  show(record.count);
}

void TurnTimer::stop() {
  m_timer.cancel();
  setVisible(false);
}

void TurnTimer::show(int32_t seconds) {
  constexpr int32_t kSecondsHurry = 5;
  m_seconds->setSt(FS(HelperString::padLeft(seconds, 2)));
  m_seconds->setColor(seconds <= kSecondsHurry ? StaticSettings::RPS_WEAKNESS_COLOR : kInk);
  if (seconds == 0) {
    play(&Sounds::timer);
    return send(GameEvent::PLAYCLOCK_COMPLETE);
  }
  if (seconds <= kSecondsHurry)
    play(seconds == kSecondsHurry ? &Sounds::timerFiveSecondsStart : &Sounds::timerFiveSecondsCount);
  m_timer.start(1000, {this, &TurnTimer::show, seconds - 1});
}

void TurnTimerMediator(Mediator& mediator, TurnTimer& view) {
  mediator.on(GameEvent::START_PLAYCLOCK, {&view, &TurnTimer::start});
  mediator.on(GameEvent::PAUSE_PLAYCLOCK, {&view, &TurnTimer::stop});
}

MomentumMeter::MomentumMeter(Context& context, int seat) : GameView(context), m_seat(seat) {
  Point middle = Board::kMeters[seat];
  DisplayObject* panel = addPanel("frame/all_rounded_glass", around(middle, 250, Board::kRcMat.height));
  if (seat == kMe) panel->setName("fue.momentum");
  addText(say("game.momentum"), sized(TextStyles::CARD_MAT_POSSESSION, 38), around(middle + Point{0, -325}, 225, 60));
  for (int32_t i = 0; i < Rules::kMomentumMost; ++i) {
    m_rgpip.push_back(addImage("icons/momentum_icon", around(middle + Point{0, 295. - 128 * i}, 112, 112)));
  }
  explain(this, say("game.momentum.help"));
}

void MomentumMeter::refresh() {
  int32_t momentum = state().sides[m_seat].momentum;
  for (int32_t i = 0; i < Rules::kMomentumMost; ++i) m_rgpip[i]->setAlpha(i < momentum ? 1 : 0.14);
  if (momentum <= std::exchange(m_momentumShown, momentum)) return;
  model<BrannockEffectManager>().burst("momentum_gain", this, m_rgpip[momentum - 1]->getBounds().center());
  play(&Sounds::gainMomentum);
}

void MomentumMeterMediator(Mediator& mediator, MomentumMeter& view) {
  for (EventName name : {GameEvent::GAME_STATE_UPDATED, GameEvent::REVEAL_SET_CARDS, GameEvent::REVEAL_ACTION_CARDS}) {
    mediator.follow(name, {&view, &MomentumMeter::refresh});
  }
}

DeckIcon::DeckIcon(Context& context) : GameView(context) {
  for (int32_t i = 0; i < std::ssize(m_rgback); ++i)
    m_rgback[i] = addImage("cards/card_back", around(Board::kDeck + Point{16. - 8 * i, 16. - 8 * i}, 230, 326));
  Rect rcCount = around(Board::kDeck + Point{0, 180}, 130, 80);
  addPanel("frame/currency_field", rcCount, 30);
  m_count = addText({}, sized(TextStyles::SCOREBOARD_DECK_QTY, 52), rcCount);
  explain(this, say("game.deck.help"));
}

void DeckIcon::refresh() {
  int32_t cdeck = state().sides[kMe].cdeck;
  for (int32_t i = 0; i < std::ssize(m_rgback); ++i) m_rgback[i]->setVisible(cdeck > i || i == 0);
  m_rgback[0]->setAlpha(cdeck ? 1 : 0.25);
  m_count->setNumber(cdeck);
}

void DeckIconMediator(Mediator& mediator, DeckIcon& view) {
  mediator.follow(GameEvent::GAME_STATE_UPDATED, {&view, &DeckIcon::refresh});
}

CardHistoryTicker::CardHistoryTicker(Context& context) : GameView(context) {
  constexpr Rect rc = Board::kRcTicker;
  addPanel("frame/all_rounded_glass", rc);
  addText(say("game.ticker"), sized(TextStyles::CARD_HISTORY_LABEL, 38), {rc.x + 28, rc.y + 12, rc.width - 56, 56});
}

void CardHistoryTicker::addPlay() {
  constexpr Rect rc = Board::kRcTicker;
  constexpr double kDyRow = 56;
  constexpr std::size_t kRowsMost = 4;
  const Play& last = game().play();
  if (!last.fClash()) return;
  auto stSide = [&](int seat) {
    return text(nameOf(cards()[last.sides[seat].idPlayer].position), " ", last.sides[seat].total);
  };
  View* row = add<View>({rc.x + 28, rc.y + 70});
  Ref<StyleText> style = sized(TextStyles::TICKER_SYMBOL, 36);
  row->addText(say("game.ticker.cards", stSide(kMe), stSide(kOpponent)), style, {0, 0, 285, kDyRow});
  row->addText(say("game.ticker.yards", last.yards),
               style->clone().kalignX(Kalign::Right).color(Board::kColors[last.seatOffense]).finish(),
               {295, 0, 120, kDyRow});
  m_rgrow.emplace_front(row);
  if (m_rgrow.size() > kRowsMost) takeAway(m_rgrow.back()), m_rgrow.pop_back();
  for (std::size_t i = 0; i < m_rgrow.size(); ++i) m_rgrow[i]->setY(rc.y + 70 + kDyRow * double(i));
}

void CardHistoryTickerMediator(Mediator& mediator, CardHistoryTicker& view) {
  mediator.on(GameEvent::RESOLVE_PLAY, {&view, &CardHistoryTicker::addPlay});
}

PlayerStatusMessage::PlayerStatusMessage(Context& context)
    : GameView(context),
      m_text(addText(say("game.status.joining"), sized(TextStyles::ACTION_TURN_TEXT, 54), Board::kRcStatus)) {}

void PlayerStatusMessage::inviteToSet() {
  bool fStopping = state().down == 4 && state().possession == kOpponent;
  show(fStopping ? say("game.status.fourth", game().stOpponent()) : say("game.status.set"));
}

void PlayerStatusMessageMediator(Mediator& mediator, PlayerStatusMessage& view) {
  using Self = PlayerStatusMessage;
  mediator.on(GameEvent::GAME_STATUS_MESSAGE, {&view, [](Self* view, const Record& record) { view->show(record.st); }});
  mediator.on(GameEvent::PLAYBOOK_PHASE, {&view, &Self::inviteToSet});
  mediator.on(GameEvent::ACTION_PHASE, {&view, &Self::show, say("game.status.act")});
  mediator.on(GameEvent::DISCARD_OPPONENT_CARD,
              {&view, [](Self* view, const Record& record) {
                 view->show(say(record.count == 1 ? "game.status.discards_one" : "game.status.discards",
                                view->model<GameModel>().stOpponent(), record.count));
               }});
}

}  // namespace brannock
