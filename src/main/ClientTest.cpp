#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#include "app/component_factory/Component.h"
#include "app/component_factory/Kcomponent.h"
#include "app/model_view/Mav.h"
#include "core/helpers/Delayer.h"
#include "main/Client.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "platform/storage/Folder.h"
#include "services/session/HelperLoginData.h"
#include "standin/StandIn.h"

namespace app {

namespace client_test {

enum Kanswer { Shows, Upgrades, Passes, Hangs };

struct Onboarding {
  Kanswer vipRewards, vipUpsell, paymentCenter, receiveCards, sendCards;
  const char* stShown;
};

Onboarding s_onboarding;
platform::ManualClock* s_clock;
std::string s_stShown;
bool s_fShell;

// An onboarding screen. It answers as the case says, while its Mav is being made. Once it is shown, it is closed at
// once.
template <char letter, Kanswer Onboarding::*kanswer>
class Screen : public ComponentOnboardUpsell, public ComponentView {
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& shouldShow,
                              const Callback<void()>& complete, const Callback<void()>& upgrade) override {
    m_complete = complete;
    if (s_onboarding.*kanswer == Upgrades) upgrade();
    s_onboarding.*kanswer == Hangs ? s_clock->advance(10'001) : shouldShow(s_onboarding.*kanswer != Passes);
    return make<Mav>(owner);
  }
  Ref<Cancellable> buildView(Autocleaner*, Mav*, double, double, const Built&) override {
    s_stShown += letter;
    m_complete();
    return nullptr;
  }
  Callback<void()> m_complete;
};

class Shell : public ComponentMav, public ComponentView {
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<Mav>(owner); }
  Ref<Cancellable> buildView(Autocleaner*, Mav*, double, double, const Built&) override {
    s_fShell = true;
    return nullptr;
  }
};

// Runs the start, and writes a letter for each screen that is shown before the shell.
void start(const Onboarding& onboarding) {
  platform::TemporaryFolders folders;
  platform::ManualClock clock;
  s_onboarding = onboarding;
  s_clock = &clock;
  auto standin = make<standin::StandIn>(standin::Options{.fPlainSessions = true});
  setenv("CORVELLA_SERVERS", text("web=", standin->portWeb(), " game=", standin->portGame()).c_str(), 1);
  HelperLoginData::storeSignIn(1001, "s1001", false);
  auto client = make<client::Client>(client::Options::read({"--offscreen"}));
  Kcomponent::VipRewards.setEntryClass<Screen<'R', &Onboarding::vipRewards>>();
  Kcomponent::VipUpsell.setEntryClass<Screen<'U', &Onboarding::vipUpsell>>();
  Kcomponent::PaymentCenter.setEntryClass<Screen<'P', &Onboarding::paymentCenter>>();
  Kcomponent::ReceiveScratchCards.setEntryClass<Screen<'C', &Onboarding::receiveCards>>();
  Kcomponent::SendScratchCards.setEntryClass<Screen<'S', &Onboarding::sendCards>>();
  Kcomponent::Shell.setEntryClass<Shell>();
  for (int cframe = 0; cframe < 3000 && !s_fShell; ++cframe) {
    if (!platform::handOverFinished(20)) clock.advance(20);
    client->frame(false);
  }
  std::fprintf(stderr, "shown: [%s]\n", s_stShown.c_str());
}

// There can be only one client in a process, so each case runs in a process of its own.
TEST(Client, showsWhatComesBeforeTheShellInItsOrder) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  for (const Onboarding& onboarding :
       {Onboarding{Shows, Upgrades, Shows, Shows, Shows, "RUPCS"}, Onboarding{Passes, Shows, Shows, Passes, Shows, "U"},
        Onboarding{Hangs, Passes, Shows, Shows, Passes, "C"}}) {
    EXPECT_EXIT((start(onboarding), std::_Exit(!s_fShell)), ::testing::ExitedWithCode(0),
                text("shown: \\[", onboarding.stShown, "]"));
  }
}

}  // namespace client_test

}  // namespace app
