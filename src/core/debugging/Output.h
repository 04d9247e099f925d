#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Callback.h"
#include "base/Text.h"

namespace core {

// The author of a log line: an object, or a class by its name. The line begins with the class's short name and ": ".
class Source {
 public:
  Source(const Object* object) : m_object(object) {}
  Source(const char* stClass) : m_class(stClass) {}
  Source(std::string_view stClass) : m_class(stClass) {}

  // The class name without namespaces.
  std::string_view name() const;

 private:
  const Object* m_object = nullptr;
  std::string_view m_class;
};

// A receiver of finished log lines.
class IOutputDelegate : public virtual Object {
 public:
  virtual void log(int32_t level, const Source& source, std::string_view message) = 0;
};

// The client's logger. Log lines are built from parts, and only if their level is shown:
//
//   Output::warn(this, "unknown env named: ", name);
//
// An error may also open the exception panel, and in developer debug mode it is thrown, so that a developer sees where
// it arose.
class Output {
 public:
  static constexpr int32_t kQuiet = 0, kTrace = 1, kError = 2, kWarn = 3, kDebug = 4, kInfo = 5;

  inline static bool fShowTrace = true, fShowError = true, fShowWarn = true, fShowDebug = true, fShowInfo = true;
  // The view debugger switches this off while it reads properties: errors then open no panel.
  inline static bool fEnableErrorDialog = true;

  template <class... Parts>
  static void trace(const Source& source, const Parts&... parts) {
    if (fShowTrace) write(kTrace, source, text(parts...));
  }
  template <class... Parts>
  static void error(const Source& source, const Parts&... parts) {
    if (fShowError) writeError(source, text(parts...));
  }
  template <class... Parts>
  static void warn(const Source& source, const Parts&... parts) {
    if (fShowWarn) write(kWarn, source, text(parts...));
  }
  template <class... Parts>
  static void debug(const Source& source, const Parts&... parts) {
    if (fShowDebug) write(kDebug, source, text(parts...));
  }
  template <class... Parts>
  static void info(const Source& source, const Parts&... parts) {
    if (fShowInfo) write(kInfo, source, text(parts...));
  }

  // Shows the levels from 0 to this one. Throws for a level outside 0 to 5.
  static void setTraceLevel(int32_t level);
  static void addDelegate(Ref<IOutputDelegate> delegate);

  // Sends a line to the game server, with an optional timing name and its milliseconds. Installed by the start-up.
  using SendServerLog = Callback<void(const std::string& stLog, const std::string& stTimeStat, int32_t dtickStat)>;
  static void functionSendServerLog(SendServerLog function);
  static void sendServerLog(const Source& source, std::string_view stLog, const std::string& stTimeStat = {},
                            int32_t dtickStat = 0);

  // The function that opens the exception panel with a text. Installed by the developer tools.
  static void functionShowException(Callback<void(const std::string& text)> function);

 private:
  static void write(int32_t level, const Source& source, const std::string& message);
  static void writeError(const Source& source, const std::string& message);
  static void deliver(int32_t level, const Source& source, std::string_view line);
};

// Logs an error if a condition is false, and lets the caller go on.
class Assert {
 public:
  static bool fEnabled();

  template <class... Parts>
  static void check(bool fOkay, const Parts&... parts) {
    if (!fOkay && fEnabled()) Output::error("Assert", "Assert: ", parts...);
  }
};

// Calls somebody else's code. An exception is logged as an error or a warning, `what` and the exception's text, and the
// caller goes on. In developer debug mode nothing is caught, so that the exception surfaces where it arose.
class Guard {
 public:
  // `source` is converted to a `Source` only if something was thrown.
  template <class By, class F>
  [[gnu::always_inline]] static inline void run(const By& source, std::string_view what, F&& call,
                                                int32_t level = Output::kError) {
    if (fCatches()) {
      try {
        call();
      } catch (...) {
        report(source, what, level);
      }
    } else {
      call();
    }
  }

 private:
  static bool fCatches();
  static void report(const Source& source, std::string_view what, int32_t level);
};

}  // namespace core
