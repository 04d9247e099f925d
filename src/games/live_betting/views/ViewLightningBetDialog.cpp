/*
 * Builds the whole strip in its constructor: a tab with icon and caption below a box that holds
 * the question, a yes and a no button, and a close button. Presses go straight to the
 * MavLightning, and the strip keeps only its close button, for a tutorial to point at.
 */
#include "games/live_betting/views/ViewLightningBetDialog.h"

#include "games/live_betting/mavs/MavLightning.h"

namespace live_betting {

ViewLightningBetDialog::ViewLightningBetDialog(Autocleaner* owner, const Outcome& outcome, MavLightning* mav)
    : SpriteView(owner) {
  constexpr Rect kBox{0, 0, 2180, 200};
  constexpr Point kSizeButton{330, 150};
  const Question& question = *outcome.question;
  // Added before the box, which then covers the tab's top 20.
  Put::at(this, mkSlice(tx("frames/lighningtab"), Slice3(40, 70), 600), {0, kBox.height - 20});
  addChild(mkSlice(tx("frames/lighningbox"), Slice9(20, 20, 20, 20), kBox.width, kBox.height));
  Put::center(this, mkImage(tx("icons/lightning_b")), {60, kBox.height + 42});
  Put::left(this, mkLabel(LiveBettingCommon::st("lightning_bet_caps"), tinted(KText::Label50Bold, 0x3A2A00)),
            {115, kBox.height + 42});
  FString st = LiveBettingCommon::st("lose_incorrect", question.def().toString(outcome.stPlayerName), question.cost);
  Put::left(this, mkLabel(st, wrapping(white(KText::Label50Bold), Kalign::Left), 1330), {40, kBox.height / 2});

  auto style = buildButton("lightning").finish();
  // Leaves 70 at the right and 40 between the buttons: 2180 - 70 - 660 - 40 = 1410, and the second
  // starts at 1780.
  double x = kBox.width - 70 - 2 * kSizeButton.x - 40;
  for (KAnswer kanswer : {KAnswer::kHomeOrYes, KAnswer::kAwayOrNo}) {
    FString stAnswer = stUp(kanswer == KAnswer::kHomeOrYes ? LiveBettingCommon::stShared("common.yes")
                                                           : LiveBettingCommon::stShared("common.no"));
    // The question must have both answers, since the result is used unchecked.
    FString stPoints = LiveBettingCommon::st("button_points", question.getAnswer(kanswer)->points);
    Put::left(this,
              mkButtonOfTwoLines(*this, style, stAnswer, stPoints, kSizeButton,
                                 mav ? Clicked{mav, &MavLightning::answer, kanswer} : nullptr),
              {x, kBox.height / 2});
    x += kSizeButton.x + 40;
  }
  m_buttonClose = addCloseButton(*this, kBox, mav ? Clicked{mav, &MavLightning::command_dismiss} : nullptr);
  setTouchable(mav != nullptr);
}

}  // namespace live_betting
