/*
 * Installs a factory whose dialogs are plain records, so that a test can read their texts and call
 * onOK itself. The records stay in order of creation, and closed ones keep their index.
 */
#pragma once

#include <string>
#include <vector>

#include "services/error_dialogs/HelperSystemDialog.h"

namespace testing {

// A guard: while it lives, system dialogs are recorded instead of shown.
class ErrorDialogs {
 public:
  struct Dialog : services::IDialogSystem {
    // Only marks the record, which stays in the list and counts in count().
    void close() override { fOpen = false; }
    std::string stMessage, stHeading;
    base::Callback<void()> onOK;
    int32_t kError = -1;
    bool fOpen = true;
  };

  ErrorDialogs() { services::HelperSystemDialog::setFactory(m_factory); }
  ~ErrorDialogs() { services::HelperSystemDialog::setFactory(m_factoryBefore); }
  ErrorDialogs(const ErrorDialogs&) = delete;
  ErrorDialogs& operator=(const ErrorDialogs&) = delete;

  int count() const { return int(m_factory->rgdialog.size()); }
  // An index out of range throws, as at() checks it.
  Dialog& operator[](int idialog) const { return *m_factory->rgdialog.at(idialog); }

 private:
  struct Factory : services::IFactorySystemDialog {
    base::Ref<services::IDialogSystem> createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                                          const base::Callback<void()>& onOK, int32_t kError) override {
      base::Ref<Dialog> dialog = base::make<Dialog>();
      dialog->stMessage = stMessage;
      dialog->stHeading = stHeading;
      dialog->onOK = onOK;
      dialog->kError = kError;
      // The list and the caller share one object, so a later close() by the caller shows here as
      // fOpen being false.
      rgdialog.push_back(dialog);
      return dialog;
    }
    std::vector<base::Ref<Dialog>> rgdialog;
  };

  // Initialized before the constructor's body installs the new factory, so this is the previous
  // one. Nested guards must therefore end in reverse order.
  base::Ref<services::IFactorySystemDialog> m_factoryBefore = services::HelperSystemDialog::factory();
  base::Ref<Factory> m_factory = base::make<Factory>();
};

}  // namespace testing
