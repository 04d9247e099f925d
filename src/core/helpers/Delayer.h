#pragma once

#include <cstdint>
#include <vector>

#include "base/Callback.h"
#include "base/Pooled.h"
#include "core/object_cleanup/Autoclean.h"

namespace core {

class DelayerGroup;

// A call on the next frame or after a number of milliseconds, once. Values for the call are bound to the callback:
//
//   m_delayer = Delayer::call(500, {this, &MavShop::onShown, item});
//
// Calls that are due run in the order in which they were scheduled, before the frame is drawn. A call scheduled by one
// of them waits for a later frame. Until it runs, the object that it calls stays alive; `cancel()` drops it.
class Delayer : public Cancellable, public Pooled<Delayer> {
 public:
  static Ref<Delayer> call(int32_t dtickDelay, const Callback<void()>& functionToCall);
  static Ref<Delayer> nextFrame(const Callback<void()>& functionToCall) { return call(1, functionToCall); }

  // Runs the call now if it is still to come.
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
  double m_frameToTrigger = -1;  // of a next-frame call
  int32_t m_dtickDelay = 0;
  int32_t m_tickDoCallback = 0;
  int32_t m_ipending = -1;
};

// Deferred calls that are run, cancelled or disposed together, at the latest with their owner.
class DelayerGroup : public virtual Object, public Pooled<DelayerGroup> {
 public:
  static Ref<DelayerGroup> mk(Autocleaner* autocleaner = nullptr);

  DelayerGroup* call(int32_t dtickDelay, const Callback<void()>& functionToCall);
  DelayerGroup* nextFrame(const Callback<void()>& functionToCall) { return call(1, functionToCall); }
  DelayerGroup* addDelayer(Delayer* delayer);
  int32_t cdelayer() const { return int32_t(m_rgdelayer.size()); }

  // Runs all that is pending, in the order in which it was added, and ends the group.
  void trigger();
  void cancel() { dispose(); }

 protected:
  void onDispose() override;

 private:
  friend class Delayer;
  friend Ref<DelayerGroup> base::make<DelayerGroup>();
  DelayerGroup() = default;

  std::vector<Delayer*> m_rgdelayer;  // pending, and so alive
  OwnedBy m_owner;
};

// One call that is to come, and is dropped with its owner. Starting it again drops the call that was pending.
//
//   Timer m_timerHint{this};
//   m_timerHint.start(5000, {this, &MavTable::showHint});
class Timer {
 public:
  explicit Timer(Autocleaner* autocleaner) : m_group(DelayerGroup::mk(autocleaner)) {}
  ~Timer() { m_group->dispose(); }
  Timer(const Timer&) = delete;
  Timer& operator=(const Timer&) = delete;

  // Does nothing once the owner has ended.
  void start(int32_t dtick, const Callback<void()>& function);
  void cancel();
  // Runs the call now if it is still to come.
  void trigger();
  // No longer while the call runs.
  bool fPending() const { return m_delayer && m_delayer->fPending(); }

 private:
  const Ref<DelayerGroup> m_group;
  Ref<Delayer> m_delayer;
};

// A call that nobody needs to stop, and that is dropped when its owner ends first.
void after(Autocleaner* autocleaner, int32_t dtick, const Callback<void()>& function);

// Holds a callback and calls it at most once: now, on the next frame or after a delay, whichever comes first; never
// after it was cancelled or its owner disposed.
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
