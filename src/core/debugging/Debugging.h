#pragma once

#include "base/Namespaces.h"

namespace core {

// Switches for developers, set by the start-up and its debug menu. They hold for one run.
class Debugging {
 public:
  inline static bool fStartupLogging = true;
  inline static bool fLogLoading = false;
  inline static bool fLogHttpRequests = false;
  // Whether `Assert` checks conditions even while the future flag is off.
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
  // Errors are thrown where they are reported, and `Guard` catches nothing.
  inline static bool fDevDebugMode = false;
  // With this and developer debug mode, owners and texture handles remember where they were created.
  inline static bool fAllowCallstackLocationTracking = false;

  static bool fDisableFinallyAndCatchStatements() { return fDevDebugMode; }
  static bool fThrowExceptionOnOutputError() { return fDevDebugMode; }
  static bool fShowCoinSyncIndicator() { return fDevDebugMode; }
  static bool fEnableCallstackLocationTracking() { return fDevDebugMode && fAllowCallstackLocationTracking; }
};

// The future flag: switches on features in development and strict checks. It is on until the web server's settings say
// otherwise.
class Future {
 public:
  static bool fEnabled() { return s_fEnabled; }
  static bool fInit() { return s_fInit; }
  // Only the start-up calls this.
  static void setEnabledDoNotCall(bool fEnabled) {
    s_fEnabled = fEnabled;
    s_fInit = true;
  }

 private:
  inline static bool s_fEnabled = true;
  inline static bool s_fInit = false;
};

}  // namespace core
