#include "services/error_dialogs/HelperTimeoutError.h"

#include "core/debugging/Output.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace services {

Ref<CancelableTimeout> HelperTimeoutError::showErrorUponTimeout(int32_t seconds, std::string stMessage,
                                                                const Callback<bool()>& fnRetry,
                                                                const Callback<std::string()>& fnComposeDetailedError) {
  Ref<HelperTimeoutError> guard = make<HelperTimeoutError>();
  guard->m_stMessage = std::move(stMessage);
  guard->m_fnRetry = fnRetry;
  guard->m_fnComposeDetailedError = fnComposeDetailedError;
  Output::trace(guard.get(), "Timeout started for ", seconds, " seconds");
  guard->m_delayerError = Delayer::call(1000 * seconds, {guard.get(), &HelperTimeoutError::showError});
  return guard;
}

void HelperTimeoutError::forceError() {
  if (m_delayerError) m_delayerError->cancel();
  showError();
}

void HelperTimeoutError::showError() {
  m_delayerError = nullptr;
  std::string details = HelperErrorMessage::genErrorContext() + m_fnComposeDetailedError.callback()();
  std::string message = m_stMessage + HelperErrorMessage::genReloadMessage();
  if (!details.empty()) message += "\nDetails:\n" + details;
  m_dialog = HelperSystemDialog::createAndShowError(message);

  if (!m_fnRetry) return;
  if (m_delayerRetry) m_delayerRetry->cancel();
  m_delayerRetry = Delayer::nextFrame({this, &HelperTimeoutError::retry});
}

void HelperTimeoutError::retry() {
  m_delayerRetry = nullptr;
  Output::trace(this, "Calling timeout retry fn");
  if (m_fnRetry.callback()()) {
    Output::trace(this, "Retry fn returned true!");
    cancel();
  } else if (m_dialog) {  // the function may have cancelled the guard
    m_delayerRetry = Delayer::call(500, {this, &HelperTimeoutError::retry});
    Output::trace(this, "Retry fn returned false");
  }
}

void HelperTimeoutError::cancel() {
  Output::trace(this, "Timeout canceled, hooray!");
  if (Ref<IDialogSystem> dialog = std::exchange(m_dialog, nullptr)) dialog->close();
  stopWaiting();
}

void HelperTimeoutError::stopWaiting() {
  cancelAndClear(m_delayerError);
  cancelAndClear(m_delayerRetry);
}

void HelperTimeoutError::onDispose() {
  stopWaiting();
  m_fnRetry = nullptr;
  m_fnComposeDetailedError = nullptr;
  CancelableTimeout::onDispose();
}

}  // namespace services
