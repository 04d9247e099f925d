#pragma once

#include "app/model_view/DialogView.h"
#include "shell/account_center/mavs/MavAccountChanges.h"

namespace display {
class Messagebox;
}

namespace shell {

// The frame of the account center's small dialogs, with Cancel and a button that confirms. It takes no input while its
// Mav saves, shows a failure and stays open, and closes after a success. Its owner disposes it when it is told of the
// closing.
class DialogAccountChange : public DialogView {
 protected:
  DialogAccountChange(Autocleaner* autocleanerParent, MavAccountChange* mav, const FString& stTitle,
                      const FString& stConfirm, double heightContent = 300);

  virtual void onConfirm() = 0;
  virtual void onSaved() { close(); }
  virtual FString stTitleError() const;

  void addDescription(const FString& st);
  // Adds a text field below the description. It has the focus, and Enter confirms.
  void addTextinput(const FString& stPrompt, const std::string& stInput);
  void addCost(const FString& st, double y);
  // Shows a message box in place of the one before it.
  void showBox(const Ref<Messagebox>& box);
  // Shows a notice. When it is closed, the text field gets the focus again.
  void showNotice(const FString& stTitle, const FString& st);

  Ref<Textinput> m_textinput;  // null if the dialog has no field

 private:
  void onProgress(MavAccountChange* mav);
  void onError(MavAccountChange* mav);
  void onEnter();
  void focusField();

  Ref<Messagebox> m_box;
};

class DialogChangeName : public DialogAccountChange {
 public:
  DialogChangeName(Autocleaner* autocleanerParent, MavChangeName* mav);

 private:
  void onConfirm() override;
  const Ref<MavChangeName> m_mav;
};

class DialogChangeIcon : public DialogAccountChange {
 public:
  DialogChangeIcon(Autocleaner* autocleanerParent, MavChangeIcon* mav);

 private:
  void onConfirm() override;
  void showChoice();
  const Ref<MavChangeIcon> m_mav;
  std::vector<std::pair<const KiconName*, Ref<Button>>> m_rgicon;
};

class DialogChangePassword : public DialogAccountChange {
 public:
  DialogChangePassword(Autocleaner* autocleanerParent, MavChangePassword* mav);

 private:
  void onConfirm() override { m_mav->command_sendChangePassword(); }
  const Ref<MavChangePassword> m_mav;
};

class DialogUpdateEmail : public DialogAccountChange {
 public:
  DialogUpdateEmail(Autocleaner* autocleanerParent, MavUpdateEmail* mav);

 private:
  void onConfirm() override;
  void onSaved() override;
  void onHelp();
  const Ref<MavUpdateEmail> m_mav;
};

class DialogCouponCode : public DialogAccountChange {
 public:
  DialogCouponCode(Autocleaner* autocleanerParent, MavCouponCode* mav);

 private:
  void onConfirm() override;
  void onSaved() override;
  FString stTitleError() const override;
  const Ref<MavCouponCode> m_mav;
};

}  // namespace shell
