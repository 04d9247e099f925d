/*
 * Builds each log line from its source and message and hands it to every registered delegate.
 * Errors take a longer way: they may first open the exception panel, are then delivered, and are
 * thrown last in developer debug mode. Lines from lower floors enter through a sink and pass
 * through the same public methods, so the level switches apply to them too. Delegates, callbacks
 * and cached class names live in one state object that is made on first use.
 */
#include "core/debugging/Output.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "base/Error.h"
#include "base/Log.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/OutputDelegates.h"

namespace core {

namespace output_cpp {

struct State {
  std::vector<Ref<IOutputDelegate>> rgdelegate{make<DefaultOutputDelegate>()};
  Output::SendServerLog sendServerLog;
  Callback<void(const std::string&)> showException;
  bool fShowingException = false;
  std::unordered_map<std::type_index, std::string> mptype_name;
};

State& state() {
  static State* state = new State;  // never freed, since objects that outlive main() may still log
  return *state;
}

// Only colons before the first "<" count, so "core::Map<core::A>" becomes "Map<core::A>" and not
// "A>".
std::string shortName(const std::type_info& type) {
  int status = 0;
  char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = demangled ? demangled : type.name();
  std::free(demangled);
  std::size_t arguments = name.find('<');
  std::size_t colon = name.rfind(':', arguments);
  return colon == std::string::npos ? name : name.substr(colon + 1);
}

// Strips a leading source and ": " from the line, because the `Output` method called below puts
// them in front again.
void write(LogLevel level, std::string_view source, std::string_view line) {
  std::string_view message = line;
  if (message.starts_with(source)) message.remove_prefix(source.size());
  if (message.starts_with(": ")) message.remove_prefix(2);
  switch (level) {
    case LogLevel::Trace:
      return Output::trace(source, message);
    case LogLevel::Error:
      return Output::error(source, message);
    case LogLevel::Warn:
      return Output::warn(source, message);
    case LogLevel::Debug:
      return Output::debug(source, message);
    case LogLevel::Info:
      return Output::info(source, message);
  }
}

// Writes log lines of lower floors. They come from destructors and from callbacks of libraries, where nothing may be
// thrown, not even in developer debug mode.
void writeLineFromBelow(LogLevel level, std::string_view source, std::string_view line) {
  try {
    // The `Error` of developer debug mode is thrown after delivery, so dropping it loses no line.
    write(level, source, line);
  } catch (const Error&) {
  }
}

// The comma expression exists to run `setLogSink` during static initialization, without a call
// from the start-up.
[[maybe_unused]] const bool fInstalled = (setLogSink(writeLineFromBelow), true);

}  // namespace output_cpp

std::string_view Source::name() const {
  if (!m_object) return m_class;
  // This is the dynamic type, so a line logged in a base class bears the name of the derived one.
  // The view returned below points into the cache, whose entries are never erased.
  const std::type_info& type = typeid(*m_object);
  auto& names = output_cpp::state().mptype_name;
  auto found = names.find(type);
  if (found == names.end()) found = names.emplace(type, output_cpp::shortName(type)).first;
  return found->second;
}

void Output::write(int32_t level, const Source& source, const std::string& message) {
  deliver(level, source, text(source.name(), ": ", message));
}

void Output::writeError(const Source& source, const std::string& message) {
  std::string line = text(source.name(), ": ", message);
  output_cpp::State& state = output_cpp::state();
  // An error while the panel opens must not open another one.
  bool fPanel =
      Debugging::fShowExceptionDialogs && fEnableErrorDialog && state.showException && !state.fShowingException;
  if (fPanel) {
    // The stack is added to the line itself, so the delegates get it as well as the panel.
    std::string stack = HelperStackTrace::getStacktTrace();
    if (!stack.empty()) line += "\n" + stack;
    // The destructor resets the flag even if the panel function throws; otherwise no later error
    // could open a panel.
    struct Showing {
      explicit Showing(bool& fShowing) : fShowing(fShowing) { fShowing = true; }
      ~Showing() { fShowing = false; }
      bool& fShowing;
    } showing(state.fShowingException);
    state.showException(line);
  }
  deliver(kError, source, line);
  if (Debugging::fThrowExceptionOnOutputError()) throw Error(fPanel ? line : message);
}

void Output::deliver(int32_t level, const Source& source, std::string_view line) {
  auto& rgdelegate = output_cpp::state().rgdelegate;
  // A delegate may add another one while it logs, which can move the vector's contents. Hence the
  // index, the size read anew each time, and the `Ref` that keeps the delegate alive during the
  // call.
  for (std::size_t i = 0; i < rgdelegate.size(); ++i) {
    Ref<IOutputDelegate> delegate = rgdelegate[i];
    try {
      delegate->log(level, source, line);
    } catch (...) {
      // The caller only wanted to write a line, so a failing log must not disturb it.
    }
  }
}

void Output::setTraceLevel(int32_t level) {
  // Everything is switched on before the check, so an unknown level throws but leaves all levels
  // shown. Level 3 then keeps trace, error and warn, and switches off debug and info.
  fShowTrace = fShowError = fShowWarn = fShowDebug = fShowInfo = true;
  if (level < kQuiet || level > kInfo) throw Error("Unknown trace level: ", level);
  fShowTrace = level >= kTrace;
  fShowError = level >= kError;
  fShowWarn = level >= kWarn;
  fShowDebug = level >= kDebug;
  fShowInfo = level >= kInfo;
}

void Output::addDelegate(Ref<IOutputDelegate> delegate) {
  output_cpp::state().rgdelegate.push_back(std::move(delegate));
}

void Output::functionSendServerLog(SendServerLog function) {
  output_cpp::state().sendServerLog = std::move(function);
}

void Output::sendServerLog(const Source& source, std::string_view stLog, const std::string& stTimeStat,
                           int32_t dtickStat) {
  SendServerLog send = output_cpp::state().sendServerLog;
  if (!send) {
    warn("Output", "Trying to send server log before functionSendServerLog has been assigned.");
    return;
  }
  send(text(source.name(), ": ", stLog), stTimeStat, dtickStat);
}

void Output::functionShowException(Callback<void(const std::string&)> function) {
  output_cpp::state().showException = std::move(function);
}

bool Assert::fEnabled() {
  return Future::fEnabled() || Debugging::fEnableAssertsOnFutureFlagFalse;
}

bool Guard::fCatches() {
  return !Debugging::fDisableFinallyAndCatchStatements();
}

// Must run inside a catch block: the bare `throw` raises the current exception again to learn its
// type, and would end the program if there were none.
void Guard::report(const Source& source, std::string_view what, int32_t level) {
  std::string message;
  try {
    throw;
  } catch (const std::exception& exception) {
    message = exception.what();
  } catch (...) {
    message = "an exception of unknown type";
  }
  if (level == Output::kWarn) {
    // The mark lets `fFault` tell this line from an ordinary warning. An error needs none, since
    // its level says enough.
    Output::warn(source, what, message, kMarkCaught);
  } else {
    Output::error(source, what, message);
  }
}

}  // namespace core
