#pragma once

#include "display/dialogs/Dialog.h"

namespace display {

// A dialog of a title and a text, which wraps at the content's width:
//
//   make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.sell.title"), LS("qy.sell.ask"),
//                         Messagebox::Told{this, &ViewItem::onSell})->showModal(Kmodal::Shell);
//
// Every button closes the box, after its callback. `functionOnConfirm` is called for OK, Yes and the price,
// `functionOnDismissed` for all others, the close button too. Callbacks get the box, or take nothing. A box that ends
// in another way calls none.
class Messagebox : public Dialog {
 public:
  using Told = Callback<void(Messagebox* messagebox)>;
  static constexpr double widthContentDefault = 1500;

  // Without a title the box has no header.
  Messagebox(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
             const FString& stMessage, bool fBottomButtons, const Told& functionOnDismissed = nullptr,
             double widthContent = widthContentDefault);

 protected:
  void onDispose() override;
  void callDismissed() { m_functionOnDismissed.callback()(this); }
  // Keeps the callback, and returns what the confirming button shall call.
  Clicked confirming(const Told& functionOnConfirm);

 private:
  void callConfirm() { m_functionOnConfirm.callback()(this); }

  KeptCallback<void(Messagebox*)> m_functionOnDismissed, m_functionOnConfirm;
};

// A box with an OK button.
class MessageboxNotice : public Messagebox {
 public:
  MessageboxNotice(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                   const FString& stMessage, const Told& functionOnDismissed = nullptr,
                   double widthContent = widthContentDefault);
};

// A box with the buttons OK and Cancel.
class MessageboxConfirm : public Messagebox {
 public:
  MessageboxConfirm(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                    const FString& stMessage, const Told& functionOnConfirm = nullptr,
                    const Told& functionOnDismissed = nullptr, double widthContent = widthContentDefault);
};

class MessageboxYesNo : public Messagebox {
 public:
  MessageboxYesNo(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                  const FString& stMessage, const Told& functionOnConfirm = nullptr,
                  const Told& functionOnDismissed = nullptr, double widthContent = widthContentDefault);
};

// A box with a button that shows a price in gems, and Cancel.
class MessageboxUseGems : public Messagebox {
 public:
  MessageboxUseGems(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                    const FString& stMessage, int32_t gem, const Told& functionOnConfirm = nullptr,
                    const Told& functionOnDismissed = nullptr, double widthContent = widthContentDefault);
};

// A box without buttons: whoever shows it closes it.
class MessageboxWaitIndicator : public Messagebox {
 public:
  MessageboxWaitIndicator(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                          const FString& stMessage, double widthContent = widthContentDefault);
};

}  // namespace display
