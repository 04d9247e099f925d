#pragma once

#include "display/dialogs/Dialog.h"

namespace display {

// A dialog of a title and a text, which wraps at the content's width:
//
//   make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.sell.title"), LS("qy.sell.ask"),
//                         Messagebox::Told{this, &ViewItem::onSell})->showModal(Kmodal::Shell);
//
// Every button closes it, after its callback: the confirming one for OK, Yes and the price, the dismissed one for all
// else, the close button too. Callbacks get the box, or take nothing. A box that ends in another way calls none.
class Messagebox : public Dialog {
 public:
  using Told = Callback<void(Messagebox* messagebox)>;
  static constexpr double widthContentDefault = 1500;

  // Without a title there is no header.
  Messagebox(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
             const FString& stMessage, bool fBottomButtons, const Told& functionOnDismissed = nullptr,
             double widthContent = widthContentDefault);

 protected:
  void onDispose() override;
  void callDismissed() { m_functionOnDismissed.callback()(this); }
  // The click of the button that confirms.
  Clicked confirming(const Told& functionOnConfirm);

 private:
  void callConfirm() { m_functionOnConfirm.callback()(this); }

  KeptCallback<void(Messagebox*)> m_functionOnDismissed, m_functionOnConfirm;
};

// OK.
class MessageboxNotice : public Messagebox {
 public:
  MessageboxNotice(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                   const FString& stMessage, const Told& functionOnDismissed = nullptr,
                   double widthContent = widthContentDefault);
};

// OK and Cancel.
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

// A price in gems, and Cancel.
class MessageboxUseGems : public Messagebox {
 public:
  MessageboxUseGems(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                    const FString& stMessage, int32_t gem, const Told& functionOnConfirm = nullptr,
                    const Told& functionOnDismissed = nullptr, double widthContent = widthContentDefault);
};

// Nothing to click: whoever shows it closes it.
class MessageboxWaitIndicator : public Messagebox {
 public:
  MessageboxWaitIndicator(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, const FString& stTitle,
                          const FString& stMessage, double widthContent = widthContentDefault);
};

}  // namespace display
