/*
 * Shows how the draft stands against the salary cap, and offers submit and cancel. The constructor
 * makes all parts once and subscribes to the draft's trigger; from then on updateFooterStrings
 * rereads the draft and rewrites the texts and the state of the submit button. It keeps no figures
 * of its own, so what it shows is as recent as the last trigger.
 */
#include "games/daily_fantasy/views/lineup_editor/SpriteLineupEditorFooter.h"

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/mavs/MavLineupEditor.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

SpriteLineupEditorFooter::SpriteLineupEditorFooter(ViewRoomDailyFantasy* room, MavLineupEditor* mav)
    : SpriteView(room), m_room(room), m_mav(mav) {
  constexpr double kWidth = kWidthRoom - 140, kWidthButton = 300, kHeightButton = 0.9 * kHeight;
  addChild(getSpriteSlice3(txman(), tx("frames/create/bottom"), kWidth, kHeight));

  auto mkAmount = [&](const Ref<StyleText>& style, double width, const FString& stHelp) {
    // The amounts are buttons so that a tap can explain them. Their text is a mere space until
    // updateFooterStrings fills it.
    return mkButtonText(styleTextButton(style->clone().kalignX(Kalign::Left).finish()), FString::Space, width,
                        kHeightButton, {room, &ViewRoomDailyFantasy::explainButton, stHelp});
  };
  m_buttonAverage = mkAmount(tinted(KStyleTextDFS::LabelMedium, 0x61C2FF), 900,
                             DFSCommon::st("lineup_editor_footer.help_avg_salary"));
  m_buttonTotal = mkAmount(tinted(KStyleTextDFS::LabelMediumBold, kWhite), 700,
                           DFSCommon::st("lineup_editor_footer.help_total_salary", mav->ksport->toString(),
                                         HelperInt::format(mav->draft().cSalaryCap)));
  m_buttonAverage->setX(100);
  m_buttonTotal->setX(kWidth / 2 - 200);

  auto cancel = mkButtonText(KstyleDFS::styleButtonSecondary, DFSCommon::st("common.cancel"), kWidthButton,
                             kHeightButton, {mav, &MavLineupEditor::command_cancel});
  m_buttonSubmit = mkButtonText(KstyleDFS::styleButtonDefault, DFSCommon::st("common.submit"), kWidthButton,
                                kHeightButton, {mav, &MavLineupEditor::command_submit});
  // The pair takes 300 + 25 + 300 = 625 of the 750 units reserved, which leaves 125 at the right
  // end.
  Layr::listH(Krefpt::Left, kWidth - 2 * kWidthButton - 150, {cancel, 25, m_buttonSubmit});
  Layr::centerY(kHeight / 2, {m_buttonAverage, m_buttonTotal, cancel, m_buttonSubmit}, this);
  subscribeTrig(mav, mav->trig_draftChanged, {this, &SpriteLineupEditorFooter::updateFooterStrings}, true);
}

void SpriteLineupEditorFooter::updateFooterStrings() {
  const Draft& draft = m_mav->draft();
  int64_t remaining = draft.cSalaryRemaining();
  m_buttonTotal->setSt(DFSCommon::st("lineup_editor_footer.budget_left", HelperNumber::format(double(remaining))));
  m_buttonAverage->setVisible(!draft.fFull());
  // A full draft has no open slots, and the division below would be by zero.
  if (!draft.fFull()) {
    // The division is between integers and drops the fraction: 20000 left for 3 open slots gives
    // 6666.
    auto average = double(remaining / (draft.cSlots() - draft.cSlotsFilled()));
    m_buttonAverage->setSt(DFSCommon::st("lineup_editor_footer.avg_salary_remaining", HelperNumber::format(average)));
  }
  m_buttonSubmit->setEnabled(m_mav->fCanSubmit());
  m_buttonSubmit->setAlpha(m_mav->fCanSubmit() ? 1 : 0.3);
  // The tutorial points at the button only once it can be pressed.
  if (m_mav->fCanSubmit()) m_room->showTutorialFor(TUTORIAL_SUBMIT, m_buttonSubmit);
}

}  // namespace daily_fantasy
