/*
 * Shows the self-checks as a list of buttons, each with its latest result, and reports the error
 * of a failed one in a message box. A button starts its check through the MavAutotest. The end
 * comes back by two property changes: fDone of the check updates the label in its row, and
 * fTestInProcess of the runner leads the dialog to showError.
 */
#include "developer/test_runner/views/DialogTestRunner.h"

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "developer/test_runner/mavs/MavTestRunner.h"
#include "display/buttons/ButtonText.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/message_boxes/Messagebox.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace developer {

namespace dialogTestRunner_cpp {

class ViewAutotestEntry : public SpriteView {
 public:
  ViewAutotestEntry(Autocleaner* owner, MavAutotest* mav, double width, double height)
      : SpriteView(owner), m_autotest(mav->autotest()) {
    addChild(mkButtonText(KstyleDialog::Standard->styleButtonConfirm(), m_autotest->nameUI(), width, height,
                          {mav, &MavAutotest::command_start}));
    addChild(m_labelResult = mkLabelString("", KstyleText::BodyMedium->clone().centerXY().finish(), 260, height));
    // The label is 260 wide, so it ends 40 before the button's right edge: in a row of 1000 it
    // covers 700 to 960.
    m_labelResult->setX(width - 300);
    // The label lies on top of the button and would otherwise take the clicks meant for it.
    m_labelResult->setTouchable(false);
    subscribe(m_autotest, m_autotest->prop_fDone, {this, &ViewAutotestEntry::onDone}, true);
  }

 private:
  void onDone() { m_labelResult->setSt(!m_autotest->fDone() ? "" : m_autotest->stError() ? "Failed" : "Passed"); }

  const Ref<Autotest> m_autotest;
  Ref<LabelString> m_labelResult;
};

// Bound to the dialog as a callback, hence the unused first parameter. The row owns the entry.
void fillRow(DialogTestRunner*, SpriteRow* row, MavAutotest* mav, double width, double height) {
  row->addChild(make<ViewAutotestEntry>(row, mav, width, height));
}

}  // namespace dialogTestRunner_cpp

DialogTestRunner::DialogTestRunner(Autocleaner* autocleanerParent, MavTestRunner* mav)
    : DialogView(autocleanerParent, KstyleDialog::Standard, nullptr, 2000, 1500, FS("Automated Tests")), m_mav(mav) {
  // The dialog still has work to do after a check has run, so closing it mustn't dispose it.
  fAutoRemoveAndDisposeOnClose = false;
  Ref<StyleListbox> styleList =
      StyleListbox::build().styleScrollbar(style()->styleScrollbar()).alphaBackground(0).duMainSpacing(10).finish();
  auto listbox = make<ListboxLazy>(this, styleList, widthContent(), heightContent(), 50);
  listbox->syncSimple<MavAutotest>(mav->rgmavAutotest(), widthContent() - 80, 150,
                                   {this, &dialogTestRunner_cpp::fillRow});
  spriteContent()->addChild(listbox);
  addCancelButton(FS("Close"));
  subscribe(mav, mav->prop_fTestInProcess, {this, &DialogTestRunner::onTestInProcess});
}

// The error is shown when the dialog is back: before that, it would lie beneath the dialog.
void DialogTestRunner::onTestInProcess() {
  // This is called at the start of a check as well, when there is nothing to report.
  if (!m_mav->fTestInProcess()) after(this, 1, {this, &DialogTestRunner::showError});
}

void DialogTestRunner::showError() {
  const Autotest* autotest = m_mav->mavAutotestLast()->autotest();
  if (!autotest->stError()) return;
  make<MessageboxNotice>(this, KstyleDialog::Standard, FS("Error - " + autotest->name()), FS(*autotest->stError()),
                         nullptr, 1800)
      ->showModal(Kmodal::Shell);
}

}  // namespace developer
