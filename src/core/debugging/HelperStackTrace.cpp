/*
 * Turns the addresses of the current call stack into short function names and joins them into
 * text, one frame per line. The caller lookup and the cleanup parse only that text, so they depend
 * on the exact line form that `getStacktTrace` writes: a tab, "at ", the name and "()".
 */
#include "core/debugging/HelperStackTrace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

namespace core {
namespace helperStackTrace_cpp {

// A function's name without its template arguments, return type and parameters.
std::string shortened(std::string_view name) {
  // For "std::vector<int> core::A<int>::f(int)" the space drops "std::vector", the text in angle
  // brackets is skipped, and the cut at 10 leaves "core::A::f".
  std::string result;
  int angle = 0, round = 0;
  std::size_t startParameters = 0;
  for (char letter : name) {
    if (letter == '>' && angle > 0 && angle--) continue;
    angle += letter == '<';
    if (angle) continue;
    // Each outermost group overwrites the position, so the last one is cut: "A::operator()(int)"
    // becomes "A::operator()".
    if (letter == '(' && !round++) startParameters = result.size();
    if (letter == ')') --round;
    // A space after ")" precedes a trailing "const", and one after "operator" belongs to a
    // conversion. Any other ends the return type.
    if (letter == ' ' && !round && !result.ends_with(')') && !result.ends_with("operator")) {
      result.clear();
    } else {
      result += letter;
    }
  }
  if (startParameters) result.resize(startParameters);
  constexpr std::string_view kTag = "[abi:cxx11]";
  if (result.ends_with(kTag)) result.resize(result.size() - kTag.size());
  return result;
}

std::string lookUp(void* frame) {
  Dl_info info;
  if (!::dladdr(frame, &info) || !info.dli_sname) return "unknown";
  int status = 0;
  char* demangled = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status);
  std::string name = demangled ? demangled : info.dli_sname;
  std::free(demangled);
  return shortened(name);
}

// Names are cached: looking one up searches the whole symbol table, and with call-site tracking a trace is taken for
// each new object.
const std::string& nameOf(void* frame) {
  // One map per thread needs no lock, and its strings stay in place as it grows.
  thread_local std::unordered_map<void*, std::string> known;
  auto [entry, fNew] = known.try_emplace(frame);
  if (fNew) entry->second = lookUp(frame);
  return entry->second;
}

}  // namespace helperStackTrace_cpp

std::string HelperStackTrace::getStacktTrace() {
  void* rgframe[64];
  int cframe = ::backtrace(rgframe, 64);
  if (cframe <= 0) return {};
  std::string trace = "Error: Stacktrace";
  for (int i = 0; i < cframe; ++i) {
    trace.append("\n\tat ").append(helperStackTrace_cpp::nameOf(rgframe[i])).append("()");
  }
  return trace;
}

std::string HelperStackTrace::getCallerLocation(std::string_view stStackTrace, int32_t offset) {
  std::string taken;
  // `taken` keeps alive the text that the view points to.
  if (stStackTrace.empty()) stStackTrace = taken = getStacktTrace();
  std::size_t position = 0;
  // Passes the heading and the two innermost frames; each further `offset` passes one more.
  for (int32_t i = 0; i < 3 + offset; ++i) {
    position = stStackTrace.find('\n', position);
    if (position == stStackTrace.npos) return "unknown";
    ++position;
  }
  std::size_t end = stStackTrace.find("()", position);
  std::size_t start = stStackTrace.find("at ", position);
  if (end == stStackTrace.npos || start == stStackTrace.npos || start + 3 > end) return "unknown";
  return std::string(stStackTrace.substr(start + 3, end - start - 3));
}

std::string HelperStackTrace::cleanup(std::string_view stStacktrace, int32_t clineToRemove) {
  for (int32_t i = 0; i < clineToRemove; ++i) {
    std::size_t end = stStacktrace.find('\n');
    stStacktrace.remove_prefix(end == stStacktrace.npos ? stStacktrace.size() : end + 1);
  }
  if (clineToRemove > 0 && stStacktrace.starts_with('\t')) stStacktrace.remove_prefix(1);
  std::string result(stStacktrace);
  // The longer mark goes first, or the tabs would stay behind.
  for (std::string_view mark : {"\tat ", "at "}) {
    for (std::size_t at = result.find(mark); at != result.npos; at = result.find(mark, at))
      result.erase(at, mark.size());
  }
  return result;
}

}  // namespace core
