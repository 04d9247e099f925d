#include "core/helpers/Delayer.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"

namespace core {

// Runs the delayed calls that are due, once per frame. It listens to frames only while calls are pending.
class HelperDelayerProcessor {
 public:
  static HelperDelayerProcessor& instance() {
    static HelperDelayerProcessor* instance = new HelperDelayerProcessor;  // never freed: calls may still be pending
    return *instance;
  }

  double frameCurrent() const { return m_frameCurrent; }

  void add(Delayer* delayer) {
    Assert::check(delayer->m_ipending < 0, "Why is this delayer object being added multiple times?");
    if (m_rgdelayer.empty()) platform::frameEvent().add({this, &HelperDelayerProcessor::pass});
    delayer->m_ipending = int32_t(m_rgdelayer.size());
    m_rgdelayer.push_back(delayer);
  }

  // Leaves an empty place until the next pass, so that cancelling is cheap and safe at any time.
  void remove(Delayer* delayer) {
    if (delayer->m_ipending >= 0) m_rgdelayer[std::size_t(std::exchange(delayer->m_ipending, -1))] = nullptr;
  }

 private:
  void pass() {
    ++m_frameCurrent;
    std::size_t cdelayer = m_rgdelayer.size();
    int32_t tick = platform::tick();
    for (std::size_t i = 0; i < cdelayer; ++i) {
      Delayer* delayer = m_rgdelayer[i];
      if (delayer && fDue(*delayer, tick)) Ref<Delayer>(delayer)->trigger();
    }
    std::size_t ckept = 0;
    for (Ref<Delayer>& delayer : m_rgdelayer) {
      if (!delayer) continue;
      delayer->m_ipending = int32_t(ckept);
      if (&m_rgdelayer[ckept] != &delayer) m_rgdelayer[ckept] = std::move(delayer);
      ++ckept;
    }
    m_rgdelayer.resize(ckept);
    if (m_rgdelayer.empty()) platform::frameEvent().remove({this, &HelperDelayerProcessor::pass});
  }

  bool fDue(const Delayer& delayer, int32_t tick) const {
    if (delayer.m_frameToTrigger >= 0) return delayer.m_frameToTrigger <= m_frameCurrent;
    return int32_t(uint32_t(tick) - uint32_t(delayer.m_tickDoCallback)) >= 0;  // right even if the clock wraps
  }

  std::vector<Ref<Delayer>> m_rgdelayer;
  double m_frameCurrent = 0;
};

Ref<Delayer> Delayer::call(int32_t dtickDelay, const Callback<void()>& functionToCall) {
  if (dtickDelay < 0) Output::error("Delayer", "Delayer received a dtick of < 0. dtick = ", dtickDelay);
  if (!functionToCall) throw Error("Delay instance received invalid functionToCall.");
  Ref<Delayer> delayer = make<Delayer>();
  delayer->m_functionToCall = functionToCall;
  if (dtickDelay > 1) {
    delayer->m_dtickDelay = dtickDelay;
    delayer->m_tickDoCallback = int32_t(uint32_t(platform::tick()) + uint32_t(dtickDelay));
  } else {
    delayer->m_frameToTrigger = HelperDelayerProcessor::instance().frameCurrent() + 1;
  }
  HelperDelayerProcessor::instance().add(delayer);
  return delayer;
}

void Delayer::trigger() {
  Ref<Delayer> alive = this;
  Guard::run("Delayer", "", [&] { m_functionToCall.callOnce(); });
  dispose();
}

void Delayer::onDispose() {
  m_functionToCall = nullptr;
  if (Ref<DelayerGroup> group = std::exchange(m_delayerGroupOwner, nullptr)) std::erase(group->m_rgdelayer, this);
  HelperDelayerProcessor::instance().remove(this);
}

std::string Delayer::toString() const {
  return text("[Delayer delay=", m_dtickDelay, " expiration=", m_tickDoCallback, "]");
}

Ref<DelayerGroup> DelayerGroup::mk(Autocleaner* autocleaner) {
  Ref<DelayerGroup> group = make<DelayerGroup>();
  group->m_owner.enter(autocleaner, group);
  return group;
}

DelayerGroup* DelayerGroup::call(int32_t dtickDelay, const Callback<void()>& functionToCall) {
  return addDelayer(Delayer::call(dtickDelay, functionToCall).get());
}

DelayerGroup* DelayerGroup::addDelayer(Delayer* delayer) {
  Assert::check(!fDisposed(), "Do not call addDelayer on a DelayerGroup that has already been disposed.");
  Assert::check(!delayer->m_delayerGroupOwner, "A delayer cannot be added to more than one DelayerGroup.");
  // A call that has run or was cancelled needs no group.
  if (fDisposed() || delayer->m_delayerGroupOwner || delayer->fDisposed()) return this;
  delayer->m_delayerGroupOwner = this;
  m_rgdelayer.push_back(delayer);
  return this;
}

void DelayerGroup::trigger() {
  Ref<DelayerGroup> alive = this;
  while (!m_rgdelayer.empty()) m_rgdelayer.front()->trigger();
  dispose();
}

void DelayerGroup::onDispose() {
  while (!m_rgdelayer.empty()) m_rgdelayer.front()->dispose();
  m_owner.leave();
}

void Timer::start(int32_t dtick, const Callback<void()>& function) {
  Ref<Delayer> earlier = std::exchange(m_delayer, nullptr);
  if (!m_group->fDisposed()) m_group->addDelayer(m_delayer = Delayer::call(dtick, function));
  if (earlier) earlier->cancel();
}

void Timer::cancel() {
  cancelAndClear(m_delayer);
}

void Timer::trigger() {
  if (fPending()) std::exchange(m_delayer, nullptr)->trigger();
}

void after(Autocleaner* autocleaner, int32_t dtick, const Callback<void()>& function) {
  if (autocleaner && autocleaner->autoclean().fDisposed()) return;
  make<CancellableCallback<>>(autocleaner, function)->doCallbackOnDelay(dtick);
}

}  // namespace core
