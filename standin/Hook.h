#pragma once

#include <vector>

namespace standin {

// An event of one feature that concerns others. The feature declares it in a header, and fires it:
//
//   inline Hook<Player&, int32_t> onLevel;       onLevel.fire(player, level);
//
// Features that want to know add the row `onLevel(&function)` to their table (Feature.h). The functions are called in
// no particular order.
template <class... Args>
class Hook {
 public:
  using Function = void (*)(Args...);
  struct Row {
    Hook& hook;
    Function function;
    void add() const { hook.m_rgfunction.push_back(function); }
  };

  // `constexpr`, so that hooks exist before any feature's table is made.
  constexpr Hook() = default;

  Row operator()(Function function) { return {*this, function}; }
  void fire(Args... args) const {
    for (Function function : m_rgfunction) function(args...);
  }

 private:
  std::vector<Function> m_rgfunction;
};

}  // namespace standin
