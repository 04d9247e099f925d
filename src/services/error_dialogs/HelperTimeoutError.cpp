/*
 * Guards a step with a timer that, when it runs out, shows an error and may then poll for
 * recovery. `startWaiting` leads to `showError`, which leads to `retry` every half second or, by
 * the dialog's button, to `again` and a new wait. `cancel` ends any of these states. `m_dialog` is
 * the dialog now shown, and also tells `retry` whether to go on.
 */
#include "services/error_dialogs/HelperTimeoutError.h"

#include "core/debugging/Output.h"
#include "core/display_strings/TextOr.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace services {

Ref<CancelableTimeout> HelperTimeoutError::showErrorUponTimeout(int32_t seconds, std::string stMessage,
                                                                const Callback<bool()>& fnRetry,
                                                                const Callback<std::string()>& fnComposeDetailedError,
                                                                const Callback<void()>& fnAgain) {
  Ref<HelperTimeoutError> guard = make<HelperTimeoutError>();
  guard->m_seconds = seconds;
  guard->m_stMessage = std::move(stMessage);
  guard->m_fnRetry = fnRetry;
  guard->m_fnComposeDetailedError = fnComposeDetailedError;
  guard->m_fnAgain = fnAgain;
  guard->startWaiting();
  return guard;
}

void HelperTimeoutError::startWaiting() {
  Output::trace(this, "Timeout started for ", m_seconds, " seconds");
  // Seconds become milliseconds, 5 giving 5000. The product must fit in 32 bits, so `seconds` can
  // be at most 2147483.
  m_delayerError = Delayer::call(1000 * m_seconds, {this, &HelperTimeoutError::showError});
}

void HelperTimeoutError::forceError() {
  // Otherwise the timer would still run out and show a second dialog.
  if (m_delayerError) m_delayerError->cancel();
  showError();
}

void HelperTimeoutError::showError() {
  m_delayerError = nullptr;
  // Without a composer the call gives an empty text. If no server is known either, the message has
  // no details.
  std::string details = HelperErrorMessage::genErrorContext() + m_fnComposeDetailedError.callback()();
  std::string message = m_stMessage + HelperErrorMessage::genReloadMessage();
  if (!details.empty()) message += "\nDetails:\n" + details;
  if (m_fnAgain) {
    message += "\n\n" + core::textOr("qy.error.again", "Press OK to try again.");
    if (m_dialog) m_dialog->close();  // its button would start the step again even after it has finished
  }
  m_dialog = HelperSystemDialog::createAndShowError(
      message, {}, m_fnAgain ? Callback<void()>{this, &HelperTimeoutError::again} : nullptr);

  if (!m_fnRetry) return;
  // A second error while polling would otherwise leave two chains of retries running.
  if (m_delayerRetry) m_delayerRetry->cancel();
  m_delayerRetry = Delayer::nextFrame({this, &HelperTimeoutError::retry});
}

void HelperTimeoutError::again() {
  // A retry that is still due finds no dialog, and so doesn't schedule another.
  m_dialog = nullptr;
  // The time starts before the step does: a step that finishes at once cancels this new timer too.
  startWaiting();
  m_fnAgain.callback()();
}

void HelperTimeoutError::retry() {
  m_delayerRetry = nullptr;
  Output::trace(this, "Calling timeout retry fn");
  if (m_fnRetry.callback()()) {
    Output::trace(this, "Retry fn returned true!");
    cancel();
  } else if (m_dialog) {  // `fnRetry` may have cancelled the timeout
    m_delayerRetry = Delayer::call(500, {this, &HelperTimeoutError::retry});
    Output::trace(this, "Retry fn returned false");
  }
}

void HelperTimeoutError::cancel() {
  Output::trace(this, "Timeout canceled, hooray!");
  // The member is emptied before closing, so a `cancel` that comes back from `close` finds no
  // dialog to close again.
  if (Ref<IDialogSystem> dialog = std::exchange(m_dialog, nullptr)) dialog->close();
  stopWaiting();
}

void HelperTimeoutError::stopWaiting() {
  cancelAndClear(m_delayerError);
  cancelAndClear(m_delayerRetry);
}

void HelperTimeoutError::onDispose() {
  stopWaiting();
  // The callbacks may hold objects that in turn hold this timeout; dropping them breaks such a
  // circle.
  m_fnRetry = nullptr;
  m_fnComposeDetailedError = nullptr;
  m_fnAgain = nullptr;
  CancelableTimeout::onDispose();
}

}  // namespace services
