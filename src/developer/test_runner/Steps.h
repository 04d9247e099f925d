#pragma once

#include <coroutine>
#include <exception>
#include <utility>

// Where files are compiled in batches, GCC takes the frame of a coroutine for a class that a header defines.
#pragma GCC diagnostic ignored "-Wsubobject-linkage"

namespace developer {

// What a function returns that takes many frames. It runs when it is awaited, and what it throws comes out there:
//
//   Steps openHelp(Autotest& test) {
//     test.mavShell->command_openHelp();
//     co_await test.until("the help", [&] { return holder->mav(); });
//   }
//
// Steps that are dropped on the way just end, with all that they hold.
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

  // For the outermost, which nobody awaits.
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
