/*
 * Joins a dialog with subscriptions that end when it is disposed.
 */
#include "app/model_view/DialogView.h"

namespace app {

DialogView::DialogView(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, DisplayObject* dobContent,
                       double widthContent, double heightContent, const FString& stTitle, bool fBottomButtons,
                       bool fHeader)
    : Dialog(autocleanerParent, style, dobContent, widthContent, heightContent, stTitle, fBottomButtons, fHeader),
      Subscriptions(this) {}

void DialogView::onDispose() {
  // This comes before the dialog's own disposal, so that nothing ending there can reach the view
  // through a subscription.
  unsubscribeAll();
  Dialog::onDispose();
}

}  // namespace app
