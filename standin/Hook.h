#pragma once

#include <vector>

namespace standin {

// Something that happens in one feature and concerns others. Who tells of it declares it in a header and fires it:
//
//   inline Hook<Player&, int32_t> onLevel;       onLevel.fire(player, level);
//
// Who wants to know has the row `onLevel(&function)` in their table (Feature.h). They hear of it in no certain order.
template <class... Args>
class Hook {
 public:
  using Function = void (*)(Args...);
  struct Row {
    Hook& hook;
    Function function;
    void add() const { hook.m_rgfunction.push_back(function); }
  };

  // Ready before any table is made.
  constexpr Hook() = default;

  Row operator()(Function function) { return {*this, function}; }
  void fire(Args... args) const {
    for (Function function : m_rgfunction) function(args...);
  }

 private:
  std::vector<Function> m_rgfunction;
};

}  // namespace standin
