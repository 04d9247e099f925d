#pragma once

#include <type_traits>
#include <utility>

#include "base/Callback.h"
#include "platform/background/Background.h"

namespace platform {

template <class Result, class Input>
class Calculation : public Work {
 public:
  Calculation(Result (*function)(Input&), Input input, Callback<void(Result&)> finished)
      : m_function(function), m_input(std::move(input)), m_finished(std::move(finished)) {}

  void run() override { m_result = m_function(m_input); }
  void finish() override { m_finished.callOnce(m_result); }

 private:
  Result (*m_function)(Input&);
  Input m_input;
  Result m_result{};
  KeptCallback<void(Result&)> m_finished;
};

// Calls a function that converts a value on a worker thread, and then calls back between frames:
//
//   calculate(&readLevel, std::move(bytes), {this, &Game::onLevel});   Level readLevel(std::string& bytes)
//
// The function must keep the rules of `Work::run()`. If it throws, that is logged, and the result is a default value.
template <class Result, class Input>
void calculate(Result (*function)(Input&), std::type_identity_t<Input> input,
               std::type_identity_t<Callback<void(Result&)>> finished) {
  startWork(std::make_unique<Calculation<Result, Input>>(function, std::move(input), std::move(finished)));
}

}  // namespace platform
