#pragma once

#include <string>

#include "core/helpers/Delayer.h"

namespace services {

class IDialogSystem;

// A timeout for a step that should finish soon.
class CancelableTimeout : public Cancellable {
 public:
  // Shows the error now, since the step has failed.
  virtual void forceError() = 0;
};

// Shows an error dialog when a step hasn't finished in time. The step cancels the timeout when it finishes, early or
// late, and that closes the dialog. The timeout works even if nobody holds it.
class HelperTimeoutError : public CancelableTimeout {
 public:
  // The dialog shows the message, the advice to reload, and as details the known servers and what
  // `fnComposeDetailedError` adds. From then on `fnRetry`, if given, is called twice a second until it returns true,
  // which ends the timeout. With `fnAgain` the dialog has a button that calls it and starts the time anew.
  static Ref<CancelableTimeout> showErrorUponTimeout(int32_t seconds, std::string stMessage = {},
                                                     const Callback<bool()>& fnRetry = nullptr,
                                                     const Callback<std::string()>& fnComposeDetailedError = nullptr,
                                                     const Callback<void()>& fnAgain = nullptr);

  void cancel() override;
  void forceError() override;

 protected:
  void onDispose() override;

 private:
  friend Ref<HelperTimeoutError> base::make<HelperTimeoutError>();
  HelperTimeoutError() = default;

  void startWaiting();
  void showError();
  void again();
  void retry();
  void stopWaiting();

  int32_t m_seconds = 0;
  std::string m_stMessage;
  KeptCallback<bool()> m_fnRetry;
  KeptCallback<std::string()> m_fnComposeDetailedError;
  KeptCallback<void()> m_fnAgain;
  Ref<Delayer> m_delayerError, m_delayerRetry;
  Ref<IDialogSystem> m_dialog;
};

}  // namespace services
