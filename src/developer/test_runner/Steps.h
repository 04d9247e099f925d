#pragma once

#include <coroutine>
#include <exception>
#include <utility>

// In a unity build, GCC takes a coroutine's frame for a class that a header defines, and warns.
#pragma GCC diagnostic ignored "-Wsubobject-linkage"

namespace developer {

// The return type of a coroutine that takes many frames. The coroutine runs when it is awaited, and its exceptions are
// thrown there:
//
//   Steps openHelp(Autotest& test) {
//     test.mavShell->command_openHelp();
//     co_await test.until("the help", [&] { return holder->mav(); });
//   }
//
// If a `Steps` object is destroyed while the coroutine waits, the coroutine ends, and its local objects are destroyed.
class [[nodiscard]] Steps {
 public:
  struct promise_type {
    struct GoOn : std::suspend_always {
      std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
        return ended.promise().caller;
      }
    };

    Steps get_return_object() { return Steps(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    GoOn final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    std::coroutine_handle<> caller = std::noop_coroutine();
    std::exception_ptr failure;
  };

  Steps() = default;
  Steps(Steps&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
  Steps& operator=(Steps other) noexcept { return std::swap(m_handle, other.m_handle), *this; }
  ~Steps() {
    if (m_handle) m_handle.destroy();
  }

  // Starts the outermost coroutine, which nobody awaits.
  void begin() { m_handle.resume(); }

  bool await_ready() const { return false; }
  std::coroutine_handle<> await_suspend(std::coroutine_handle<> caller) {
    m_handle.promise().caller = caller;
    return m_handle;
  }
  void await_resume() const {
    if (m_handle.promise().failure) std::rethrow_exception(m_handle.promise().failure);
  }

 private:
  explicit Steps(std::coroutine_handle<promise_type> handle) : m_handle(handle) {}

  std::coroutine_handle<promise_type> m_handle;
};

}  // namespace developer
