#include "shell/views/DialogSwitchToVellum9.h"

#include "display/checkboxes/Checkbox.h"
#include "display/layout/Layr.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/Label.h"
#include "shell/mavs/PopupsZV.h"

namespace shell {

DialogSwitchToVellum9::DialogSwitchToVellum9(Autocleaner* owner, MavSwitchToVellum9* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 1700, 100, LS("qy.shell.switch_back.title")), m_mav(mav) {
  auto focusgroup = make<Focusgroup>();
  auto mkInput = [&](std::string_view stkeyPrompt) {
    Ref<Textinput> input = mkTextinput(style()->styleTextinputMultiline(), widthContent(), 220);
    input->setStPrompt(LS(stkeyPrompt));
    input->setCcharMax(1000);
    focusgroup->add(input);
    return input;
  };
  Ref<Label> label = mkLabel(LS("qy.shell.switch_back.text"), style()->styleTextMessagebox(), widthContent());
  m_checkboxBroken = mkCheckbox(KstyleCheckbox::Standard, LS("qy.shell.switch_back.broken"));
  m_inputBroken = mkInput("qy.shell.switch_back.broken.prompt");
  m_checkboxMissing = mkCheckbox(KstyleCheckbox::Standard, LS("qy.shell.switch_back.missing"));
  m_inputMissing = mkInput("qy.shell.switch_back.missing.prompt");
  Layr::listV(Krefpt::Top, 0,
              {label, 50, m_checkboxBroken, 20, m_inputBroken, 50, m_checkboxMissing, 20, m_inputMissing},
              spriteContent());
  resizeContent(widthContent());
  addCancelButton();
  addConfirmButton(LS("qy.shell.switch_back.button"), true, {this, &DialogSwitchToVellum9::onSwitch});
}

void DialogSwitchToVellum9::onSwitch() {
  m_checkboxBroken->fChecked() ? m_mav->command_checkFeatureBroken() : m_mav->command_uncheckFeatureBroken();
  m_checkboxMissing->fChecked() ? m_mav->command_checkFeatureMissing() : m_mav->command_uncheckFeatureMissing();
  m_mav->stFeatureBroken(m_inputBroken->stInput());
  m_mav->stFeatureMissing(m_inputMissing->stInput());
  m_mav->command_switch();
}

}  // namespace shell
