#pragma once

#include <cstdint>
#include <vector>

#include "base/Callback.h"
#include "base/Pooled.h"
#include "core/object_cleanup/Autoclean.h"

namespace core {

class DelayerGroup;

// Calls a function once, in the next frame or after a number of milliseconds. Arguments are bound to the callback:
//
//   m_delayer = Delayer::call(500, {this, &MavShop::onShown, item});
//
// Calls that are due run in the order in which they were scheduled, before the frame is drawn. A call scheduled during
// that runs in a later frame. Until the call has run, its receiver is kept alive; `cancel()` drops it.
class Delayer : public Cancellable, public Pooled<Delayer> {
 public:
  static Ref<Delayer> call(int32_t dtickDelay, const Callback<void()>& functionToCall);
  static Ref<Delayer> nextFrame(const Callback<void()>& functionToCall) { return call(1, functionToCall); }

  // Runs the call now, unless it has run or was cancelled.
  void trigger();
  void cancel() override { dispose(); }
  bool fPending() const { return bool(m_functionToCall); }
  std::string toString() const;

 protected:
  void onDispose() override;

 private:
  friend class DelayerGroup;
  friend class HelperDelayerProcessor;
  friend Ref<Delayer> base::make<Delayer>();
  Delayer() = default;

  KeptCallback<void()> m_functionToCall;
  Ref<DelayerGroup> m_delayerGroupOwner;
  double m_frameToTrigger = -1;  // for a next-frame call
  int32_t m_dtickDelay = 0;
  int32_t m_tickDoCallback = 0;
  int32_t m_ipending = -1;
};

// Delayed calls that are run, cancelled or disposed together, at the latest with their owner.
class DelayerGroup : public virtual Object, public Pooled<DelayerGroup> {
 public:
  static Ref<DelayerGroup> mk(Autocleaner* autocleaner = nullptr);

  DelayerGroup* call(int32_t dtickDelay, const Callback<void()>& functionToCall);
  DelayerGroup* nextFrame(const Callback<void()>& functionToCall) { return call(1, functionToCall); }
  DelayerGroup* addDelayer(Delayer* delayer);
  int32_t cdelayer() const { return int32_t(m_rgdelayer.size()); }

  // Runs all pending calls in the order in which they were added, and ends the group.
  void trigger();
  void cancel() { dispose(); }

 protected:
  void onDispose() override;

 private:
  friend class Delayer;
  friend Ref<DelayerGroup> base::make<DelayerGroup>();
  DelayerGroup() = default;

  std::vector<Delayer*> m_rgdelayer;  // pending calls, which keep themselves alive
  OwnedBy m_owner;
};

// A delayed call that can be restarted, and is cancelled with its owner. `start` cancels the call that is pending.
//
//   Timer m_timerHint{this};
//   m_timerHint.start(5000, {this, &MavTable::showHint});
class Timer {
 public:
  explicit Timer(Autocleaner* autocleaner) : m_group(DelayerGroup::mk(autocleaner)) {}
  ~Timer() { m_group->dispose(); }
  Timer(const Timer&) = delete;
  Timer& operator=(const Timer&) = delete;

  // Does nothing if the owner has ended.
  void start(int32_t dtick, const Callback<void()>& function);
  void cancel();
  // Runs the call now, if one is pending.
  void trigger();
  // False already while the call runs.
  bool fPending() const { return m_delayer && m_delayer->fPending(); }

 private:
  const Ref<DelayerGroup> m_group;
  Ref<Delayer> m_delayer;
};

// Calls the function after `dtick` milliseconds, unless the owner ends first. Nothing else can stop it.
void after(Autocleaner* autocleaner, int32_t dtick, const Callback<void()>& function);

// Holds a callback and calls it at most once: now, in the next frame or after a delay, whichever comes first. It isn't
// called after `cancel()` or the end of the owner.
template <class... Args>
class CancellableCallback : public CancellableForAutoclean {
 public:
  CancellableCallback(Autocleaner* autocleaner, const Callback<void(Args...)>& functionCallback)
      : CancellableForAutoclean(autocleaner), m_functionCallback(functionCallback) {}

  void doCallback(Args... args) {
    if (fCancelled()) return;
    struct Dispose {
      Ref<CancellableCallback> holder;
      ~Dispose() { holder->dispose(); }
    } dispose{this};
    m_functionCallback.callOnce(std::forward<Args>(args)...);
  }
  void doCallbackNextFrame(Args... args) { doCallbackOnDelay(1, std::forward<Args>(args)...); }
  void doCallbackOnDelay(int32_t dtick, Args... args) {
    if (!fCancelled()) Delayer::call(dtick, {this, &CancellableCallback::doCallback, std::forward<Args>(args)...});
  }

 protected:
  void onDispose() override {
    m_functionCallback = nullptr;
    CancellableForAutoclean::onDispose();
  }

 private:
  KeptCallback<void(Args...)> m_functionCallback;
};

}  // namespace core
