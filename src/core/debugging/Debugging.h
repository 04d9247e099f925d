#pragma once

#include "base/Namespaces.h"

namespace core {

// The developers' switches. The start-up and the start-up debug menu set them; they hold for one run.
class Debugging {
 public:
  inline static bool fStartupLogging = true;
  inline static bool fLogLoading = false;
  inline static bool fLogHttpRequests = false;
  // Checks conditions even while the future flag is off.
  inline static bool fEnableAssertsOnFutureFlagFalse = true;
  inline static bool fVerifyCookiesAndSharedObjectSaves = false;
  inline static bool fMobileCacheDiagnostics = false;
  inline static bool fShowJavascriptCalls = false;
  inline static bool fShowFPS = false;
  inline static bool fShowExceptionDialogs = false;
  inline static bool fShowWarningDialogs = true;
  inline static bool fFakeConnectionFailure = false;
  inline static bool fUseAtlasAvatars = false;
  inline static bool fStainAtlasAvatars = false;
  // Errors are thrown where they arise, and nothing catches them on their way.
  inline static bool fDevDebugMode = false;
  // Together with developer debug mode: owners and texture handles remember who made them.
  inline static bool fAllowCallstackLocationTracking = false;

  static bool fDisableFinallyAndCatchStatements() { return fDevDebugMode; }
  static bool fThrowExceptionOnOutputError() { return fDevDebugMode; }
  static bool fShowCoinSyncIndicator() { return fDevDebugMode; }
  static bool fEnableCallstackLocationTracking() { return fDevDebugMode && fAllowCallstackLocationTracking; }
};

// Switches on features in development and strict checks: on until the web server's settings say otherwise.
class Future {
 public:
  static bool fEnabled() { return s_fEnabled; }
  static bool fInit() { return s_fInit; }
  // For the start-up only.
  static void setEnabledDoNotCall(bool fEnabled) {
    s_fEnabled = fEnabled;
    s_fInit = true;
  }

 private:
  inline static bool s_fEnabled = true;
  inline static bool s_fInit = false;
};

}  // namespace core
