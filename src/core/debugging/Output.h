#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Callback.h"
#include "base/Text.h"

namespace core {

// Who writes a line: an object, or a class by its name. The line begins with the class's short name and ": ".
class Source {
 public:
  Source(const Object* object) : m_object(object) {}
  Source(const char* stClass) : m_class(stClass) {}
  Source(std::string_view stClass) : m_class(stClass) {}

  // The short class name: without namespaces.
  std::string_view name() const;

 private:
  const Object* m_object = nullptr;
  std::string_view m_class;
};

// Where finished lines go.
class IOutputDelegate : public virtual Object {
 public:
  virtual void log(int32_t level, const Source& source, std::string_view message) = 0;
};

// The client's logger. Every class reports through it; its lines are put together from parts, and only when somebody
// will read them:
//
//   Output::warn(this, "unknown env named: ", name);
//
// Errors may also open the exception panel, and are thrown in developer debug mode, so that a developer sees them where
// they arise.
class Output {
 public:
  static constexpr int32_t kQuiet = 0, kTrace = 1, kError = 2, kWarn = 3, kDebug = 4, kInfo = 5;

  inline static bool fShowTrace = true, fShowError = true, fShowWarn = true, fShowDebug = true, fShowInfo = true;
  // Cleared by the view debugger while it reads properties: errors then open no panel.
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

  // Shows the levels up to this one. Throws for a level outside 0 to 5.
  static void setTraceLevel(int32_t level);
  static void addDelegate(Ref<IOutputDelegate> delegate);

  // Installed by the start-up: sends a line to the game server, with an optional timing name and its milliseconds.
  using SendServerLog = Callback<void(const std::string& stLog, const std::string& stTimeStat, int32_t dtickStat)>;
  static void functionSendServerLog(SendServerLog function);
  static void sendServerLog(const Source& source, std::string_view stLog, const std::string& stTimeStat = {},
                            int32_t dtickStat = 0);

  // Installed by the developer tools: opens the exception panel with this text.
  static void functionShowException(Callback<void(const std::string& text)> function);

 private:
  static void write(int32_t level, const Source& source, const std::string& message);
  static void writeError(const Source& source, const std::string& message);
  static void deliver(int32_t level, const Source& source, std::string_view line);
};

// The check that reports a failed condition as an error, and lets the operation go on.
class Assert {
 public:
  static bool fEnabled();

  template <class... Parts>
  static void check(bool fOkay, const Parts&... parts) {
    if (!fOkay && fEnabled()) Output::error("Assert", "Assert: ", parts...);
  }
};

// Runs code that belongs to somebody else. What it throws is written as an error or a warning, `what` and the
// exception's text, and the caller goes on. In developer debug mode nothing is caught, so that the exception surfaces
// where it arose.
class Guard {
 public:
  // `source` is what a Source is made of; it becomes one only when something was thrown.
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
