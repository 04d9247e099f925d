/*
 * Turns the room's current prompt into a dialog. Each prompt signal removes the old dialog and its
 * shade, then builds what the new kind needs from texts and data held by the Mavs; button presses
 * go back to them as commands. A bet's overlay is handled apart: it hides the dialog without
 * removing it and puts a warning in its place. Keys follow the same order, overlay before dialog.
 */
#include "games/live_betting/views/ViewPrompts.h"

#include "games/live_betting/mavs/MavRoomLiveBetting.h"
#include "games/live_betting/views/ViewBetRange.h"
#include "games/live_betting/views/ViewTutorials.h"
#include "platform/glaze/Touch.h"

namespace live_betting {

ViewPrompts::ViewPrompts(Autocleaner* owner, MavRoomLiveBetting* mav, ViewTutorials* tutorials)
    : SpriteView(owner), m_mav(mav), m_tutorials(tutorials) {
  subscribeTrig(mav, mav->trig_prompt, {this, &ViewPrompts::onPrompt});
  subscribe(mav->mavBet, mav->mavBet->prop_overlay, {this, &ViewPrompts::onOverlay});
}

// Defined here because the header only declares ViewBetRange and ViewTutorials, while destroying
// the Refs to them may need the full types.
ViewPrompts::~ViewPrompts() = default;

void ViewPrompts::onPrompt() {
  const Prompt& prompt = m_mav->prompt();
  // The tooltip may point at a button of the dialog that is about to go.
  m_tutorials->hideTooltip();
  takeAway(m_dialog);
  takeAway(m_shade);
  // The range belongs to the old dialog. Only showStake sets it again.
  m_range = nullptr;
  const Callback<void()> close{m_mav.get(), &MavRoomLiveBetting::command_closePrompt};
  switch (prompt.kind) {
    // Nothing more to do, since the old dialog is already gone.
    case Prompt::None:
      return;
    case Prompt::Notice:
    case Prompt::Welcome:
    case Prompt::Error:
      return show(mkNotice(prompt.stHeader, prompt.stMessage, prompt.kind == Prompt::Error, close));
    case Prompt::Question:
      return showQuestion();
    case Prompt::Stake:
      return showStake();
    // Has no buttons, so the player can't close it; it goes when the prompt changes.
    case Prompt::Submitting:
      return showWaiting({});
    case Prompt::Submitted:
      return show(mkNotice(LiveBettingCommon::st("success_exclamation"), prompt.stMessage, false, close,
                           tx("icons/betcard_checked")));
    case Prompt::Refused:
      return show(mkNotice({}, prompt.stMessage, true, close, tx("icons/ticketvoid")));
    case Prompt::FetchingDetails:
      return showWaiting({{KstyleLiveBetting::styleButtonCancel,
                           stUp(LiveBettingCommon::stShared("common.cancel")),
                           {m_mav->mavEntries.get(), &MavEntries::command_cancelDetails}}});
  }
}

// Makes a notice with one button but doesn't add it, so that show() and onOverlay can each place
// it their own way. An empty header falls back to the general word for an error or a confirmation.
// An error also plays its sound here.
Ref<ViewDialog> ViewPrompts::mkNotice(const FString& stHeader, const FString& stMessage, bool fError,
                                      const Callback<void()>& functionOK, const std::string& txnamePicture) {
  FString stHeaderOfKind =
      stUp(fError ? LiveBettingCommon::stShared("common.error") : LiveBettingCommon::stShared("common.confirm"));
  ViewDialog::Choice ok{fError ? KstyleLiveBetting::styleButtonCancel : KstyleLiveBetting::styleButtonOK,
                        LiveBettingCommon::stShared("common.ok"), functionOK};
  // Only an error with a picture gets the large size: Refused does, while Error has no picture and
  // Submitted is no error.
  Point size = fError && !txnamePicture.empty() ? Point{1400, 1400} : ViewDialog::kSizeOrdinary;
  auto dialog = make<ViewDialog>(this, stHeader ? stHeader : stHeaderOfKind, std::vector{ok}, size);
  dialog->setMessage(stMessage, txnamePicture);
  if (fError) KsoundLiveBetting::ErrorMessage->play(this);
  return dialog;
}

// Shows the dialog. During a question, the scoreboard isn't darkened.
void ViewPrompts::show(const Ref<ViewDialog>& dialog, double dy) {
  constexpr double kAlpha = 0.8, kHeightTabs = 190;
  addChild(m_shade = make<Container>());
  // Read from the Mav and not passed in, so show() must run while the prompt it serves is still
  // the current one.
  bool fQuestion = m_mav->prompt().kind == Prompt::Question;
  m_shade->addChild(mkQuad(kWidthRoom, kHeightRoom, 0, fQuestion ? 0 : kAlpha));
  // The full quad is invisible during a question. Two others darken the top 190 and everything
  // from kHeightTopBar down, which leaves the band between them bright.
  if (fQuestion) {
    m_shade->addChild(mkQuad(kWidthRoom, kHeightTabs, 0, kAlpha));
    Put::at(m_shade, mkQuad(kWidthRoom, kHeightRoom - kHeightTopBar, 0, kAlpha), {0, kHeightTopBar});
  }
  m_dialog = Put::at(this, dialog, {(kWidthRoom - dialog->width()) / 2, kHeightTopBar + 100 + dy});
  glaze::TouchProcessor::surprise(m_dialog);
}

void ViewPrompts::showQuestion() {
  constexpr int32_t kQuestionOfDetails = 3;
  MavBet* bet = m_mav->mavBet;
  const Question& question = *bet->outcome().question;
  std::vector<ViewDialog::Choice> choices;
  for (int32_t i = 0; const Answer& answer : question.rganswer) {
    // The callback gets the answer's position in rganswer, not its kanswer. The buttons keep that
    // order, so button(0) is the first answer.
    choices.push_back({KstyleLiveBetting::styleButtonNormal,
                       stUp(stOfAnswer(question.def(), answer.kanswer, bet->livegame())),
                       {bet, &MavBet::chooseAnswer, i++},
                       LiveBettingCommon::st("button_points", answer.points)});
  }
  std::string stPeriod = SportsCommon::stFullPeriodDescription(bet->outcome().iperiod, bet->livegame().ksport);
  // Questions are counted from 0 inside and from 1 on screen: index 3 is shown as 4. show() sets
  // m_dialog, which the lines below rely on.
  show(make<ViewDialog>(this, LiveBettingCommon::st("outcome_header", stPeriod, bet->iOutcome() + 1, bet->cOutcome()),
                        choices, ViewDialog::kSizeQuestion));
  m_dialog->setMessage(question.def().toString(bet->outcome().stPlayerName), {}, KText::Label70);
  m_dialog->addCloseButton({bet, &MavBet::command_askToQuit});
  // The chain stops at the first tutorial that is shown, so at most one appears. The one about
  // details is tried only on the fourth question, index 3.
  if (m_tutorials->showTutorialFor(TUTORIAL_CHOOSE_ANSWER, m_dialog->button(0)) ||
      m_tutorials->showTutorialFor(TUTORIAL_CANCEL_BET, m_dialog->buttonClose()) ||
      (bet->iOutcome() == kQuestionOfDetails && m_tutorials->showTutorialFor(TUTORIAL_WIN_DETAILS, m_dialog))) {
    bet->suppressAutoRemoving();
  }
}

void ViewPrompts::showStake() {
  MavBet* bet = m_mav->mavBet;
  ViewDialog::Choice place{
      KstyleLiveBetting::styleButtonOK, LiveBettingCommon::st("place_bet_caps"), {this, &ViewPrompts::submit}};
  // Until its tutorial has been seen, the dialog sits 200 higher, at 140 above the end of the top
  // bar instead of 60 below it. This has to be asked before the tutorial is shown further down.
  show(make<ViewDialog>(this, LiveBettingCommon::st("set_bet_caps"), std::vector{place}, Point{1800, 1300}, 280),
       m_mav->fSeenTutorial(TUTORIAL_BET_CONFIRM) ? -40 : -240);
  m_range = make<ViewBetRange>(m_dialog.get(), bet->termsOffered(), bet->coinProposed());
  m_dialog->setContent(m_range);
  m_dialog->addCloseButton({bet, &MavBet::command_askToQuit});
  // The button is enabled only while the range holds a usable amount. It is also called once by
  // hand below, to set the button for the starting amount.
  auto onChanged = [](ViewPrompts* self) {
    self->m_dialog->button(0)->setEnabled(self->m_range->coinCurrent().has_value());
  };
  subscribeTrig(m_range, m_range->trig_changed, {this, onChanged});
  subscribeTrig(m_range, m_range->trig_enter, {this, &ViewPrompts::submit});
  onChanged(this);
  m_tutorials->showTutorialFor(TUTORIAL_BET_CONFIRM, m_dialog->button(0));
}

void ViewPrompts::submit() {
  // The check matters for the Enter key, which gets here without passing the disabled button.
  if (std::optional<double> coins = m_range->coinCurrent()) m_mav->mavBet->submit(*coins);
}

void ViewPrompts::showWaiting(const std::vector<ViewDialog::Choice>& choices) {
  show(make<ViewDialog>(this, LiveBettingCommon::st("please_wait_dot_dot_dot"), choices));
  m_dialog->setWaitingMessage(m_mav->prompt().stMessage);
}

void ViewPrompts::onOverlay() {
  MavBet* bet = m_mav->mavBet;
  m_tutorials->hideTooltip();
  takeAway(m_overlay);
  // Hidden and not taken away, so a stake already typed is still there when the player resumes.
  // The shade stays and serves as the overlay's backdrop.
  if (m_dialog) m_dialog->setVisible(bet->overlay() == MavBet::Overlay::None);
  if (bet->overlay() == MavBet::Overlay::None) return;
  // Here the only button resumes the bet. In the other case OK abandons the entry and Cancel
  // resumes.
  if (bet->overlay() == MavBet::Overlay::TooMuch) {
    m_overlay = mkNotice({}, bet->stMaxBetExceeded(), true, {bet, &MavBet::command_resume});
  } else {
    std::vector<ViewDialog::Choice> choices{
        {KstyleLiveBetting::styleButtonOK, LiveBettingCommon::stShared("common.ok"), {bet, &MavBet::command_abandon}},
        {KstyleLiveBetting::styleButtonCancel,
         LiveBettingCommon::stShared("common.cancel"),
         {bet, &MavBet::command_resume}}};
    m_overlay = make<ViewDialog>(this, stUp(LiveBettingCommon::stShared("common.quit_question")), choices);
    m_overlay->setMessage(LiveBettingCommon::st("confirm_abandon_entry"), tx("icons/ticketvoid"));
  }
  Put::center(this, m_overlay, {kWidthRoom / 2, kHeightRoom / 2});
}

void ViewPrompts::onKey(int code) {
  // While an overlay is up, the hidden dialog gets no keys.
  if (m_dialog) (m_overlay ? m_overlay : m_dialog)->onKey(code);
}

}  // namespace live_betting
