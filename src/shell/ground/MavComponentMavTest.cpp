/*
 * Tests the holder with Cask as the component behind PaymentCenter, while Frames lets the time
 * pass that a load needs. Cask offers two contracts: the default one yields a plain Mav and the
 * other a MavTab that remembers fGems. The type and value of the Mav thus tell which configuration
 * was used.
 */
#include "shell/ground/MavComponentMav.h"

#include <gtest/gtest.h>

#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace shell {
namespace mavComponentMavTest_cpp {

struct MavTab : Mav {
  MavTab(Autocleaner* owner, bool fGems) : Mav(owner), fGems(fGems) {}
  const bool fGems;
};

struct Cask : ComponentMav, ComponentMavPaymentCenter {
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<Mav>(owner); }
  Ref<Mav> buildMavPaymentCenter(Autocleaner* owner, Player*, bool fGems) override {
    return make<MavTab>(owner, fGems);
  }
};

struct Holder : testing::Test {
  Holder() { Kcomponent::PaymentCenter.setEntryClass<Cask>(); }
  // The entry class is set on a global object, so it must be reset for the tests that follow.
  ~Holder() override { Kcomponent::PaymentCenter.setFactory(nullptr); }
  void configure(bool fGems) { holder->configure(&ComponentMavPaymentCenter::buildMavPaymentCenter, nullptr, fGems); }

  testing::Log log;
  testing::Frames frames;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<MavComponentMav> holder = make<MavComponentMav>(owner, Kcomponent::PaymentCenter);
};

TEST_F(Holder, tellsOfArrivalAndCloseInOrderAndEndsTheMavLast) {
  std::string told;
  Ref<Mav> mav;
  testing::Calls onLoading([&] { told += "loading "; });
  testing::Calls onComponent([&] { told += "component "; });
  // At the close the property is already null, so the listener looks at the Mav it kept from the
  // opening. "dead" would mean that it was disposed before the announcement.
  testing::Calls onMav([&] {
    if (holder->mav()) mav = holder->mav();
    told += mav->fDisposed() ? "dead " : "mav ";
  });
  holder->listeners().add(holder->prop_fLoading, owner, onLoading);
  holder->listeners().add(holder->prop_component, owner, onComponent);
  holder->listeners().add(holder->prop_mav, owner, onMav);

  holder->command_load();
  holder->command_load();
  frames.pass(30);
  // This call finds the component open, and the one before it found it loading. Neither may add to
  // the text, where "loading" stands twice because the flag goes on and off.
  holder->command_load();
  frames.pass(30);
  EXPECT_EQ(std::exchange(told, ""), "loading loading component mav ");
  holder->command_cancelOrDispose();
  holder->command_cancelOrDispose();
  EXPECT_EQ(told, "component mav ");
  EXPECT_TRUE(mav->fDisposed());
}

TEST_F(Holder, buildsNothingOnceItsLoadHasEnded) {
  // The owner's turn comes last, because the holder can load again after a cancel but not once it
  // is disposed.
  for (bool fByOwner : {false, true}) {
    holder->command_load();
    fByOwner ? owner->dispose() : holder->command_cancelOrDispose();
    frames.pass(30);
    EXPECT_FALSE(holder->fLoading() || holder->component() || holder->mav());
  }
}

TEST_F(Holder, buildsWithTheLastConfigurationBeforeTheArrival) {
  configure(false);
  holder->command_load();
  configure(true);
  frames.pass(30);
  // The Mav exists by now, so this configuration is refused with a message and fGems stays true.
  configure(false);
  EXPECT_TRUE(log.took("Configuration cannot be changed"));
  EXPECT_TRUE(dynamic_cast<MavTab&>(*holder->mav()).fGems);

  // Closing also drops the configuration, so the next load falls back to the plain Mav.
  holder->command_cancelOrDispose();
  holder->command_load();
  frames.pass(30);
  EXPECT_FALSE(dynamic_cast<MavTab*>(holder->mav().get()));
}

}  // namespace mavComponentMavTest_cpp
}  // namespace shell
