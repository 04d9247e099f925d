/*
 * Walks through the tutorial from a table of steps. enter switches to a step and locks the input,
 * then layOut dims the table, builds the panel and unlocks the input again. A step ends by its
 * button, by a tap on the right card, by time or by a call of show. Taps and buttons have a flag
 * each, which is cleared on first use, so one step can't be answered twice. m_timerStep carries
 * whatever is to happen next, be it a delayed step or a delayed layout.
 */
#include "games/fivecarddraft/views/SpriteTutorial.h"

#include <algorithm>

#include "display/buttons/ButtonText.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Shapes.h"

namespace fivecarddraft {
namespace spriteTutorial_cpp {

using enum KTutorialState;

constexpr double TUTORIAL_WINDOW_PADDING = 50, kHeightPanel = kYTradeHand - TOP_BAR_HEIGHT;
constexpr Rect kRcBox{220, 16, 2620, 376}, kRcTitle{640, 36, 1660, 110}, kRcText{640, 140, 1660, 220};
constexpr Rect kRcButton{2340, 130, 440, 150};
constexpr int32_t kDtickFade = 250, kDtickBeforeTaps = 500, kDtickYourHand = 5000, kDtickBeforeSwap = 1000;

// A row of the table below. Without a button key the step has no button and ends in another way; a
// window without width means that nothing is dimmed.
struct Step {
  std::string_view stkey;
  double yPanel;
  // `fFadesIn`: the panel fades in. `fFadesOver`: the panel before it fades out first.
  bool fFadesIn, fFadesOver;
  std::string_view stkeyButton = {};
  Rect window = {};
};

constexpr double kYMiddle = (GAME_HEIGHT - kHeightPanel) / 2;
// In the order of KTutorialState from kIntroMessage on, since stepOf finds a row by its place:
// kSwapCard1 is 4, less 1 gives row 3, "swap_1". The swap steps have no window here because layOut
// takes it from columnOf.
constexpr Step kSteps[] = {
    {"intro", TOP_BAR_HEIGHT, true, false, "tutorial.start"},
    {"your_hand", kYOwnHand + 670, true, true, {}, {213, 888, 2710, 880}},
    {"trade_pool", kYTradeHand - kHeightPanel, true, true, {}, {213, kYTradeHand - 60, 2710, 408}},
    {"swap_1", TOP_BAR_HEIGHT, true, false},
    {"swap_2", TOP_BAR_HEIGHT, false, false},
    {"select_mvp", TOP_BAR_HEIGHT, true, true, {}, {213, 788, 2710, 880}},
    {"post_mvp", TOP_BAR_HEIGHT, false, false, "tutorial.next"},
    {"stats", kYMiddle, true, false, "tutorial.next"},
    {"stats_2", kYMiddle, false, false, "tutorial.next"},
    {"recap", TOP_BAR_HEIGHT, true, false, "tutorial.play"},
};

const Step& stepOf(KTutorialState kstate) {
  // kNoTutorial would give -1, so it must not be asked for.
  return kSteps[int(kstate) - int(kIntroMessage)];
}

// The box around a card of the pool and the player's own card below it.
Rect columnOf(int32_t icard) {
  constexpr double kHeight = 1120;
  // The box is centred on the span from the top of the pool's card to the bottom of the own card.
  // If that were 400 to 1400, the box would go from 340 to 1460.
  return {xOfCard(icard) - TUTORIAL_WINDOW_PADDING, (kYTradeHand + kYOwnHand + kHeightCard - kHeight) / 2,
          kWidthCard + 2 * TUTORIAL_WINDOW_PADDING + 1, kHeight};
}

}  // namespace spriteTutorial_cpp

SpriteTutorial::SpriteTutorial(ViewOfDraft* owner, const Callback<void(KTutorialState)>& functionStepDone)
    : ViewOfDraft(owner), m_functionStepDone(functionStepDone) {
  enter(KTutorialState::kIntroMessage);
}

SpriteTutorial::~SpriteTutorial() = default;

// A delayed step waits in m_timerStep, and entering another step before then cancels it.
void SpriteTutorial::show(KTutorialState kstate, int32_t dtickDelay) {
  dtickDelay ? m_timerStep.start(dtickDelay, {this, &SpriteTutorial::enter, kstate}) : enter(kstate);
}

void SpriteTutorial::enter(KTutorialState kstate) {
  using namespace spriteTutorial_cpp;
  // Set before anything else, because layOut, buildPanel and icardToTrade read the step from here,
  // some of them after a delay.
  m_kstate = kstate;
  m_fTakesTaps = m_fTakesButtons = false;
  // Otherwise the timer of the step before could allow taps while this one is still waiting for
  // its layout.
  m_timerTaps.cancel();
  m_timerStep.cancel();
  if (stepOf(kstate).fFadesOver && m_panel) {
    fadeOut(m_panel, kDtickFade);
    return m_timerStep.start(kDtickFade, {this, &SpriteTutorial::layOut});
  }
  // Until the delay is over, the former panel stays; buildPanel replaces it.
  kstate == kSwapCard1 ? m_timerStep.start(kDtickBeforeSwap, {this, &SpriteTutorial::layOut}) : layOut();
}

void SpriteTutorial::layOut() {
  using namespace spriteTutorial_cpp;
  const Step& step = stepOf(m_kstate);
  // Dimming comes before the panel, so that the panel is added later and lies above the shade. In
  // a swap step the window follows the card to trade.
  dim(icardToTrade() >= 0 ? columnOf(icardToTrade()) : step.window);
  buildPanel();
  if (step.fFadesIn) {
    m_panel->setAlpha(0);
    fadeIn(m_panel, kDtickFade);
  }
  // buildPanel has just set the flag that chooses the sound.
  m_sounds->play(m_fTakesButtons ? DIALOG_PROMPT : PROCEED_PROMPT);
  // Taps count after 500, so a tap meant for the former step does not answer this one.
  m_timerTaps.start(kDtickBeforeTaps, {this, [](SpriteTutorial* tutorial) { tutorial->m_fTakesTaps = true; }});
  // This step has neither a button nor a card to tap, so time ends it.
  if (m_kstate == kYourHand) show(kTradePool, kDtickYourHand);
}

void SpriteTutorial::buildPanel() {
  using namespace spriteTutorial_cpp;
  const Step& step = stepOf(m_kstate);
  takeAway(m_panel);
  m_panel = addAt(make<ViewOfDraft>(this), {0, step.yPanel});
  m_panel->addFrame(tx("panel"), kRcBox)->setTouchable(true);
  m_panel->addPicture("coach", {kRcBox.x + 40, kRcBox.y + 8});
  m_fTakesButtons = !step.stkeyButton.empty();
  // Without a button the text also takes the button's room: 2780 - 640 = 2140 wide instead of
  // 1660.
  Rect rcText{kRcText.x, kRcText.y, m_fTakesButtons ? kRcText.width : kRcButton.right() - kRcText.x, kRcText.height};
  m_panel->addText(Common::getString(text("tutorial.", step.stkey, ".title")), kRcTitle, {92, kYellow, Kalign::Left});
  m_panel->addText(Common::getString(text("tutorial.", step.stkey)), rcText,
                   {56, kWhite, Kalign::Left, Kalign::Top, ktypefaceTitilliumWebSemiBold});
  if (!m_fTakesButtons) return;
  // The last step has two buttons, moved up and down by 82: they cover 48 to 198 and 212 to 362,
  // inside the box.
  bool fReplay = m_kstate == kRoundRecap;
  m_panel->addTextButton(Common::getString(step.stkeyButton), kRcButton.moved(0, fReplay ? -82 : 0),
                         {this, &SpriteTutorial::pressStepButton});
  if (!fReplay) return;
  m_panel->addTextButton(Common::getString("tutorial.replay"), kRcButton.moved(0, 82), {this, &SpriteTutorial::replay},
                         "btn_blue");
}

// Dims everything except a window. The dimmed areas take all touches, so only what is in the window can be tapped.
void SpriteTutorial::dim(const Rect& windowWanted) {
  takeAway(m_dimming);
  if (windowWanted.width <= 0) return;
  Rect window = windowWanted;
  // Cut at the screen's edge, so that the shade on the right gets a width of 0, which is skipped
  // below, and not a negative one.
  window.width = std::min(window.width, GAME_WIDTH - window.x);
  addChild(m_dimming = make<ViewOfDraft>(this));
  m_dimming->addFrame(tx("dimmer_window"), window, 50);
  // Left over the full height, then above, right of and below the window. They don't overlap, as
  // that would make a darker patch at half opacity.
  for (const Rect& shade : {Rect{0, 0, window.x, GAME_HEIGHT}, Rect{window.x, 0, GAME_WIDTH - window.x, window.y},
                            Rect{window.right(), window.y, GAME_WIDTH - window.right(), window.height},
                            Rect{window.x, window.bottom(), GAME_WIDTH - window.x, GAME_HEIGHT - window.bottom()}}) {
    if (shade.width > 0) m_dimming->addQuad(shade, 0, 0.5);
  }
}

int32_t SpriteTutorial::icardToTrade() const {
  using enum KTutorialState;
  const GameSync& sync = m_gamelogic->sync();
  return m_kstate == kSwapCard1 ? sync.iTutorialCard1 : m_kstate == kSwapCard2 ? sync.iTutorialCard2 : -1;
}

void SpriteTutorial::tapCard(int32_t icard) {
  using enum KTutorialState;
  Kstate iState = m_gamelogic->iState();
  // Outside the swap steps icardToTrade is -1, which matches no slot.
  bool fTrade = iState == cStateDiscard && icard == icardToTrade();
  if (!m_fTakesTaps || !(fTrade || (iState == cStateMVPSelection && m_kstate == kSelectMVP))) return;
  m_fTakesTaps = false;
  fTrade ? m_gamelogic->selectedCardForTrading(icard) : m_gamelogic->selectedMVPCard(icard);
  // The first swap leads straight to the second within the tutorial; after the second, or after
  // the MVP, the server is told, and the next step comes through show.
  m_kstate == kSwapCard1 ? enter(kSwapCard2) : m_gamelogic->sendAdvanceTutorialMessage();
}

void SpriteTutorial::pressStepButton() {
  using enum KTutorialState;
  if (!std::exchange(m_fTakesButtons, false)) return;
  m_sounds->play(MENU_BUTTON);
  if (m_kstate == kIntroMessage) return enter(kYourHand);
  if (m_kstate == kStatsScreen) return enter(kStatsScreen2);
  // The panel goes before the callback, so if that calls show, enter finds no old panel to fade
  // out and need not wait.
  takeAway(m_panel);
  m_functionStepDone(m_kstate);
}

void SpriteTutorial::replay() {
  // Shares its flag with the other button, so whichever is pressed first shuts out the other.
  if (!std::exchange(m_fTakesButtons, false)) return;
  m_sounds->play(MENU_BUTTON);
  takeAway(m_panel);
  m_gamelogic->resetTutorial();
}

}  // namespace fivecarddraft
