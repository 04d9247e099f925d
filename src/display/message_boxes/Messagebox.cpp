/*
 * Builds text boxes on top of Dialog: the base class wraps the message in a Label as the dialog's
 * content, and the subclasses differ in the buttons they add and where these lead. Clicks pass
 * through callDismissed or callConfirm, which hand the box itself to the stored callback. The base
 * constructor stores the callback for dismissal, and a subclass stores the one for confirming
 * while it adds its buttons. Both are dropped on disposal.
 */
#include "display/message_boxes/Messagebox.h"

#include "display/text_rendering/Label.h"

namespace display {

Messagebox::Messagebox(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                       const FString& stMessage, bool fBottomButtons, const Told& functionOnDismissed,
                       double widthContent)
    : Dialog(autocleanerParent, style,
             make<Label>(nullptr, stMessage, style->styleTextMessagebox(), widthContent).get(), -1, -1, stTitle,
             fBottomButtons, bool(stTitle)),
      m_functionOnDismissed(functionOnDismissed) {
  // The close button shares callDismissed with the subclasses' cancelling buttons, so a caller
  // can't tell from the callback which of them was used.
  triggers().add(trig_buttonClose, this, {this, &Messagebox::callDismissed});
}

// Dialog is torn down first, while the callbacks are still held. Clearing them afterwards ends the
// box's hold on whatever they refer to.
void Messagebox::onDispose() {
  Dialog::onDispose();
  m_functionOnDismissed = nullptr;
  m_functionOnConfirm = nullptr;
}

// The button gets callConfirm and not the caller's function, because callConfirm supplies the box
// as the argument. There is one member for it, so a second call would replace the function for
// both buttons.
Dialog::Clicked Messagebox::confirming(const Told& functionOnConfirm) {
  m_functionOnConfirm = functionOnConfirm;
  return {this, &Messagebox::callConfirm};
}

MessageboxNotice::MessageboxNotice(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style,
                                   const FString& stTitle, const FString& stMessage, const Told& functionOnDismissed,
                                   double widthContent)
    : Messagebox(autocleanerParent, style, stTitle, stMessage, true, functionOnDismissed, widthContent) {
  // OK is the sole bottom button here and there is no confirm callback, so it reports a dismissal,
  // just like the close button.
  addConfirmButton({}, true, {this, &MessageboxNotice::callDismissed});
}

MessageboxConfirm::MessageboxConfirm(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style,
                                     const FString& stTitle, const FString& stMessage, const Told& functionOnConfirm,
                                     const Told& functionOnDismissed, double widthContent)
    : Messagebox(autocleanerParent, style, stTitle, stMessage, true, functionOnDismissed, widthContent) {
  addCancelButton({}, true, {this, &MessageboxConfirm::callDismissed});
  addConfirmButton({}, true, confirming(functionOnConfirm));
}

MessageboxYesNo::MessageboxYesNo(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                                 const FString& stMessage, const Told& functionOnConfirm,
                                 const Told& functionOnDismissed, double widthContent)
    : Messagebox(autocleanerParent, style, stTitle, stMessage, true, functionOnDismissed, widthContent) {
  addCancelButton(LS("qy.button.no"), true, {this, &MessageboxYesNo::callDismissed});
  addConfirmButton(LS("qy.button.yes"), true, confirming(functionOnConfirm));
}

MessageboxUseGems::MessageboxUseGems(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style,
                                     const FString& stTitle, const FString& stMessage, int32_t gem,
                                     const Told& functionOnConfirm, const Told& functionOnDismissed,
                                     double widthContent)
    : Messagebox(autocleanerParent, style, stTitle, stMessage, true, functionOnDismissed, widthContent) {
  addCancelButton({}, true, {this, &MessageboxUseGems::callDismissed});
  addBuyButtonGems(gem, true, confirming(functionOnConfirm));
}

MessageboxWaitIndicator::MessageboxWaitIndicator(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style,
                                                 const FString& stTitle, const FString& stMessage, double widthContent)
    : Messagebox(autocleanerParent, style->clone().styleButtonClose(nullptr).finish(), stTitle, stMessage, false,
                 nullptr, widthContent) {}

}  // namespace display
