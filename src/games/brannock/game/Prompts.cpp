/*
 * The prompts that cover the board during a match. Those built on DecisionPrompt want a move: they
 * ignore Escape, may run the play clock, and send the answer as a game event. CardPickerPrompt
 * gives the mulligan and the power effects their row of selectable cards, and its subclasses
 * decide what is sent for the chosen ones. The fourth down and the touchdown share
 * SPECIAL_TEAMS_PLAY. The remaining prompts inform the player, and their buttons close them or
 * send him to the lobby.
 */
#include "games/brannock/game/Prompts.h"

#include <algorithm>

#include "display/layout/Layr.h"
#include "gamekit/effects/Celebration.h"
#include "games/brannock/game/Board.h"
#include "games/brannock/model/Collection.h"
#include "games/brannock/shared/FirstUse.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Input.h"
#include "services/game_context/Kruntime.h"

namespace brannock {
namespace prompts_cpp {

using Sounds = BrannockGameSoundManager;

constexpr double kYCards = 1110, kDyChosen = 60, kWidthCards = 2700, kScaleCards = 1.35;

// Presents the mulligan as an effect, so that the card picker can serve both. The limit equals the
// size of the hand, so any number of cards may be chosen, from none to all.
Effect wholeHand(Context& context) {
  const CardIds& hand = context.get<GameModel>().hand;
  return {.cards = hand, .cchoiceMost = int32_t(hand.size())};
}

}  // namespace prompts_cpp

// Escape does nothing, since the player has to decide.
void DecisionPrompt::onKey(int code) {
  if (code != platform::key::Escape) FullScreenPrompt::onKey(code);
}

void DecisionPrompt::showPlayClock() {
  // The state counts seconds and the timer milliseconds. At 0 or below no timer is started.
  if (state().secondsPlayClock > 0) startTimer(1000 * state().secondsPlayClock);
}

// The key becomes the stem of the button's texts: "mulligan" gives "game.pick.mulligan.none" and
// "game.pick.mulligan.some". A limit of 0 makes the prompt a mere display, whose cards don't
// react.
CardPickerPrompt::CardPickerPrompt(Context& context, std::string_view stKey, const Effect& choice)
    : DecisionPrompt(context), m_stKey(text("game.pick.", stKey)), m_cchoiceMost(choice.cchoiceMost) {
  using namespace prompts_cpp;
  double count = double(choice.cards.size());
  // Cards stand 40 apart at full scale until the row would pass 2700. Ten cards then get at most
  // 270 each, which leaves 230 for the card itself. The 1 keeps an empty list from dividing by
  // zero.
  double dx = std::min(CardSprite::kSize.x * kScaleCards + 40, kWidthCards / std::max(count, 1.));
  for (int32_t id : choice.cards) {
    // The list's size is the index of the card being added, here for its place and below for its
    // click handler, so the card must not be pushed before both have used it.
    CardSprite* card = content()->add<CardSprite>({(double(m_rgcard.size()) - (count - 1) / 2) * dx, kYCards}, id);
    card->setScale((dx - 40) / CardSprite::kSize.x);
    if (m_cchoiceMost) card->onClick({this, &CardPickerPrompt::onCardClicked, m_rgcard.size()});
    m_rgcard.push_back(card);
    card->setName(text("pick", m_rgcard.size()));
  }
  m_button = addButton(say(m_stKey + ".none"), {this, &CardPickerPrompt::decide});
  showPlayClock();
}

// Picks a card. Here that also works by the double click that plays a card on the board.
void CardPickerPrompt::onCardClicked(std::size_t icard) {
  stage()->touches().answeredBy(nullptr);
  toggle(icard);
}

void CardPickerPrompt::onKey(int code) {
  // Digits never reach the base class; those beyond the last card are dropped by toggle().
  code >= '1' && code <= '9' ? toggle(code - '1') : DecisionPrompt::onKey(code);
}

// Selects or deselects a card. If there would be too many, the first one is deselected.
void CardPickerPrompt::toggle(std::size_t icard) {
  using namespace prompts_cpp;
  if (icard >= m_rgcard.size() || !m_cchoiceMost) return;
  // If nothing was erased, the card wasn't chosen yet and goes to the end. The list is thus in the
  // order of choosing, which the next line relies on: with a limit of 2 and cards 0 and 3 chosen,
  // choosing 5 drops 0.
  if (!std::erase(m_rgicardChosen, icard)) m_rgicardChosen.push_back(icard);
  if (m_rgicardChosen.size() > m_cchoiceMost) m_rgicardChosen.erase(m_rgicardChosen.begin());
  for (std::size_t i = 0; i < m_rgcard.size(); ++i) {
    bool fChosen = std::ranges::count(m_rgicardChosen, i);
    m_rgcard[i]->setGlow(fChosen ? CardSprite::Glow::Yellow : CardSprite::Glow::None);
    // Every card is moved, not just the clicked one, because the choice may have pushed out
    // another, which has to sink back.
    m_rgcard[i]->moveTo({m_rgcard[i]->x(), kYCards - (fChosen ? kDyChosen : 0)}, m_rgcard[i]->scaleX());
  }
  m_button->setSt(m_rgicardChosen.empty() ? say(m_stKey + ".none") : say(m_stKey + ".some", m_rgicardChosen.size()));
  play(&Sounds::cardSet);
}

// Turns positions in the row into card ids, in the order in which they were chosen.
CardIds CardPickerPrompt::chosen() const {
  CardIds ids;
  for (std::size_t icard : m_rgicardChosen) ids.push_back(m_rgcard[icard]->id());
  return ids;
}

MulliganPrompt::MulliganPrompt(Context& context)
    : CardPickerPrompt(context, "mulligan", prompts_cpp::wholeHand(context)) {
  title(say(state().possession == kMe ? "game.side.my_offense" : "game.side.my_defense"));
  description(say("game.pick.mulligan"));
}

// Sends the action even when no card is chosen, so that keeping the whole hand is an answer too.
void MulliganPrompt::decide() {
  send(GameEvent::PLAYER_ACTION, {.id = int32_t(Kaction::Mulligan), .cards = chosen()});
}

// Reads the effect from the model, which must therefore hold it, and the cards on the mats, before
// the prompt is opened. The number of the power selects the texts.
EffectPrompt::EffectPrompt(Context& context)
    : CardPickerPrompt(context, text(int(context.get<GameModel>().effect.power)), context.get<GameModel>().effect) {
  const GameModel& game = model<GameModel>();
  const CardData& theirs = cards()[game.mats[kOpponent].idPlayer];
  title(AbilitiesModel::nameOf(cards()[game.mats[kMe].idPower]));
  description(say(text("game.pick.", int(game.effect.power)), nameOf(theirs.position), theirs.value));
  // With nothing to choose, the prompt only reveals cards and answers for the player after a
  // while. The button lets him go on sooner.
  if (game.effect.cchoiceMost == 0) after(this, StaticSettings::HAND_REVEAL_TIME, {this, &EffectPrompt::decide});
}

// An empty choice has an event of its own, which is also what a pure reveal ends with.
void EffectPrompt::decide() {
  CardIds ids = chosen();
  send(ids.empty() ? GameEvent::NO_EFFECT_ACTION : GameEvent::EFFECT_ACTION, {.cards = ids});
}

// The power's number is the index, so the table must keep the order of Kpower and the number must
// lie from 0 to 7. Entries 0 and 3 share a prompt.
ViewClass promptFor(Kpower power) {
  constexpr ViewClass kPrompts[] = {&classOf<OpponentRevealPrompt>,
                                    &classOf<DiscardCardsPrompt>,
                                    &classOf<DiscardForFVPrompt>,
                                    &classOf<OpponentRevealPrompt>,
                                    &classOf<OpponentRevealAndDiscardPrompt>,
                                    &classOf<RevealPositionsForFVPrompt>,
                                    &classOf<RevealAndSetPlayerForFVPrompt>,
                                    &classOf<SwapSetPlayerPrompt>};
  return kPrompts[int(power)];
}

// A negative band means that the goal is out of range, and then there is no kick button. The yard
// line counts up to 100, so 98 leaves 2 yards; 99 leaves one, which has its own text.
SpecialTeamsPrompt::SpecialTeamsPrompt(Context& context) : DecisionPrompt(context) {
  const MatchState& now = state();
  int32_t band = Rules::bandOfFieldGoal(now.yardline);
  title(model<GameModel>().stDown());
  int32_t yards = 100 - now.yardline;
  description(say(yards == 1 ? "game.fourth_one" : "game.fourth", yards, now.sides[kMe].score,
                  now.sides[kOpponent].score, now.quarter));
  addGraphs(band);
  if (band >= 0) addButton(say("game.fourth.kick"), {this, &SpecialTeamsPrompt::call, Kcall::Kick});
  addButton(say("game.fourth.punt"), {this, &SpecialTeamsPrompt::call, Kcall::Punt});
  addButton(say("game.fourth.play"), {this, &SpecialTeamsPrompt::call, Kcall::Play});
  showPlayClock();
  play(&prompts_cpp::Sounds::kickGraphIn);
}

// Draws a graph of kicks on the left and one of punts on the right, with 60 between them. Bars
// that don't apply from the current yard line are faint.
void SpecialTeamsPrompt::addGraphs(int32_t band) {
  using S = StaticSettings;
  constexpr double kWidth = 1200, kYFoot = 1380;
  auto addGraph = [&](double x, const FString& stTitle, const FString& stAxis, const auto& textures, int32_t first,
                      int32_t step, auto fLit) {
    View* graph = content()->add<View>({x, 0});
    graph->addPanel("frame/contextual_callout", {0, 740, kWidth, 800});
    graph->addText(stTitle, TextStyles::PROMPT_DESC, {40, 770, kWidth - 80, 90});
    graph->addText(stAxis, sized(TextStyles::TURN_DIAGRAM_TIME, 42), {40, kYFoot + 76, kWidth - 80, 60});
    // The bars share the panel's width less 50 on either side: five of them would get 220 each,
    // and the first would be centred at 160.
    double dx = (kWidth - 100) / double(textures.size());
    for (int32_t i = 0; i < std::ssize(textures); ++i) {
      ImageX* bar = graph->addImage(text("game/frame/", textures[i]), {50 + (i + 0.5) * dx, kYFoot, -1, -1});
      // The pivot is at the bar's foot, so that it grows upwards from the axis when scaleY is
      // tweened.
      bar->alignPivot(0.5, 1);
      bar->setAlpha(fLit(i) ? 1 : 0.25);
      graph->tween(bar, 500)->tweenFromTo("scaleY", 0, 1)->start();
      graph->addText(FS(text(first + i * step)), sized(TextStyles::BAR_GRAPH_TEXT, 42),
                     {50 + i * dx, kYFoot + 10, dx, 60});
    }
  };
  // The band is an index into the percentages, so a negative one must be caught first.
  FString stKick =
      band < 0 ? say("game.fourth.out_of_range") : say("game.fourth.chance", S::FIELD_GOAL_PERCENTAGES[band]);
  // The labels fall by 5 from the longest distance, and only the bar of the current band is lit.
  addGraph(-kWidth - 30, stKick, say("game.fourth.kick.axis"), S::FIELD_GOAL_TEXTURES, Rules::kYardsFieldGoalMost, -5,
           [&](int32_t i) { return i == band; });
  addGraph(30, say("game.fourth.punts"), say("game.fourth.punt.axis"), S::PUNT_TEXTURES, Rules::kYardsPuntLeast,
           Rules::kYardsPuntStep,
           [&](int32_t i) { return state().yardline + Rules::kYardsPuntLeast + i * Rules::kYardsPuntStep < 100; });
}

void SpecialTeamsPrompt::call(Kcall call) {
  play(&prompts_cpp::Sounds::kickGraphOut);
  send(GameEvent::SPECIAL_TEAMS_PLAY, {.id = int32_t(call)});
}

// Kicks under the same condition that offers the kick button, and punts otherwise; the default
// never risks the play.
void SpecialTeamsPrompt::decideByDefault() {
  call(Rules::bandOfFieldGoal(state().yardline) >= 0 ? Kcall::Kick : Kcall::Punt);
}

// Answers with the same event as the fourth down, where Kick now stands for the extra point and
// Play for the two-point try. The kick button and the default share one method.
TouchdownPrompt::TouchdownPrompt(Context& context) : DecisionPrompt(context) {
  title(say("game.outcome.touchdown"));
  description(
      say("game.conversion", state().sides[kMe].score, state().sides[kOpponent].score, Rules::kPercentExtraPoint));
  content()->addImage("game/frame/celebration", around({0, 1170}, 1400, 800));
  addButton(say("game.conversion.kick"), {this, &TouchdownPrompt::decideByDefault});
  addButton(say("game.conversion.two"), sending(GameEvent::SPECIAL_TEAMS_PLAY, {.id = int32_t(Kcall::Play)}));
  showPlayClock();
  play(&prompts_cpp::Sounds::touchdownIntro);
}

void TouchdownPrompt::decideByDefault() {
  send(GameEvent::SPECIAL_TEAMS_PLAY, {.id = int32_t(Kcall::Kick)});
}

// Only has a button to close it; no move is sent from here.
AFKPrompt::AFKPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("game.idle.title"));
  description(say("game.idle"));
  addButton(say("game.idle.here"), {this, &FullScreenPrompt::close});
}

ExitPrompt::ExitPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("game.exit.title"));
  description(say("game.exit"));
  addButton(say("game.exit.leave"), sending(GameEvent::KICK_TO_LOBBY));
  addButton(say("game.exit.stay"), {this, &FullScreenPrompt::close});
}

MatchUpPrompt::MatchUpPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("game.match_ups.title"));
  description(say("game.match_ups"));
  content()->addImage("icons/rps_diagram", {0, 1170, -1, -1})->alignPivot();
  addButton(say("got_it"), {this, &FullScreenPrompt::close});
}

QuickHelpPrompt::QuickHelpPrompt(Context& context) : FullScreenPrompt(context) {
  using S = StaticSettings;
  title(say("game.help.title"));
  int32_t column = 0;
  for (int32_t id : {S::HELP_CARD_2_ID, S::HELP_CARD_3_ID, S::HELP_CARD_1_ID}) {
    // The column is raised here, so the places use 0 to 2 and give -900, 0 and 900, while the text
    // keys below use 1 to 3.
    double x = 900. * column++ - 900;
    content()->addPanel("frame/contextual_callout", {x - 420, 490, 840, 540});
    content()->add<CardSprite>({x - 230, 760}, id);
    content()->addParagraph(say(text("game.help.card", column)), sized(TextStyles::HELP_CARD_CALLOUT, 44),
                            {x - 25, 520, 425, 490});
    content()->addPanel("frame/contextual_callout", {x - 420, 1090, 840, 540});
    content()->addText(say(text("game.help.phase", column)), sized(TextStyles::TURN_DIAGRAM_PHASE, 64),
                       around({x, 1170}, 760, 90));
    std::string stPhase = say(text("game.help.phase", column, ".text")).toString();
    // The hints about keys are added only where the game doesn't run on a mobile device.
    if (!Kruntime::fMobile()) stPhase += " " + say(text("game.help.phase", column, ".keys")).toString();
    content()->addParagraph(FS(stPhase), sized(TextStyles::TURN_DIAGRAM_DESC, 46), {x - 380, 1230, 760, 370});
  }
  addButton(say("got_it"), {this, &FullScreenPrompt::close});
}

GameOverPrompt::GameOverPrompt(Context& context) : FullScreenPrompt(context) {
  using gamekit::Celebration;
  using prompts_cpp::Sounds;
  const MatchState& state = model<GameModel>().state;
  // Unpacks the sides by position, so kMe has to be the first seat and kOpponent the second.
  const auto& [me, opponent] = state.sides;
  bool fWon = state.winner == kMe;
  title(say(fWon ? "game.over.won" : "game.over.lost"));
  // The reason's number ends the key, as in "game.over.won.2", so every reason needs a text for
  // winning and one for losing if both can occur.
  description(say(text("game.over.", fWon ? "won." : "lost.", int(state.reason)), opponent.stName));
  View& table = *content();
  table.addPanel("frame/contextual_callout", {-900, 660, 1800, 740});
  double y = 750;
  // Adds one row and moves y down by 138. The five rows are centred at 750, 888, 1026, 1164 and
  // 1302, which fits the panel that ends at 1400. A further row would not fit.
  auto addRow = [&](const FString& st, const TextPart& mine, const TextPart& theirs, double size) {
    table.addText(st, sized(TextStyles::GAME_OVER_STAT_LABEL, 56), around({0, y}, 520, 100));
    table.addText(FS(mine.view()), sized(colored(TextStyles::GAME_OVER_STATS, Board::kColors[kMe]), size),
                  around({-560, y}, 560, 100));
    table.addText(FS(theirs.view()), sized(colored(TextStyles::GAME_OVER_STATS, Board::kColors[kOpponent]), size),
                  around({560, y}, 560, 100));
    y += 138;
  };
  addRow({}, me.stName, opponent.stName, 64);
  addRow(say("game.over.score"), me.score, opponent.score, 130);
  addRow(say("game.over.yards"), me.yards, opponent.yards, 64);
  addRow(say("game.over.touchdowns"), me.ctouchdown, opponent.ctouchdown, 64);
  addRow(say("game.over.turnovers"), me.cturnover, opponent.cturnover, 64);
  // A winner without stars is told why. A loser without stars sees nothing here.
  if (me.starsWon > 0) {
    table.addImage("icons/star_currency", around({-420, 1530}, 130, 130));
    table.addText(say("game.over.stars", me.starsWon), sized(TextStyles::GAME_OVER_STAT_LABEL, 76),
                  around({70, 1530}, 800, 100));
  } else if (fWon) {
    table.addText(say("game.over.too_early"), sized(TextStyles::GAME_OVER_STAT_LABEL, 56),
                  around({0, 1530}, 1800, 100));
  }
  addButton(say("game.over.lobby"), sending(GameEvent::KICK_TO_LOBBY));
  play(fWon ? &Sounds::gameOverWin : &Sounds::gameOverLoss);
  // From here on only a win is handled. The table starts invisible and fades in after the time
  // that the celebration is shown, so that the two don't compete for the middle of the stage.
  if (!fWon) return;
  table.setAlpha(0);
  table.mkTweener(&table, 400)->tweenTo("alpha", 1)->setDelay(Celebration::dtickShown(Celebration::Size::Big))->start();
  Celebration::show(this, BrannockStage::area().center(), Celebration::Size::Big, say("game.over.won"));
}

// Reaching this prompt completes the first game of the introduction, whether it was won or lost.
// Nothing is sent when the introduction isn't active.
void GameOverPromptMediator(Mediator& mediator, GameOverPrompt&) {
  if (mediator.context.get<FUEModel>().fActive)
    mediator.context.send(FUEEvent::FUE_COMPLETED, {.name = kPartFirstGame});
}

}  // namespace brannock
