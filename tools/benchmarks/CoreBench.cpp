/*
 * Times change notifications, subscribing, vector changes and deferred calls, each through three
 * libraries. The benchmark functions share a fixed order: build the subject and its listeners,
 * create a Measure, then run the timed loop. Measure reads the allocation count when it is created
 * and reports the difference when it goes out of scope, so whatever is set up before it stays out
 * of the result. Listener is the receiver everywhere and merely adds to a counter. Where Boost and
 * libsigc++ can be driven by the same code, one template serves both, and the registrations at the
 * end give matching rows matching names.
 */
#include <benchmark/benchmark.h>
#include <sigc++/sigc++.h>

#include <boost/signals2.hpp>
#include <boost/signals2/dummy_mutex.hpp>
#include <list>
#include <span>

#include "Allocations.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"

// Measures observables and deferred calls, and compares them with the closest equivalents in Boost.Signals2 and
// libsigc++. All three notify a member function of an object that may be destroyed at any time: ours by its owner,
// libsigc++'s as a trackable. Signals2 runs without its mutex and without tracking, which would cost it more.

namespace coreBench_cpp {

// The smallest subject for our own library. The macro supplies the two things the benchmarks use:
// the setter level(int) and prop_level, which names the property when subscribing and
// unsubscribing.
class Mav : public core::BroadcastBase {
 public:
  PROPERTY_RW(int, level)
};

using Values = std::span<const int>;

// Combines what the libraries ask of a receiver: SubscriberBase for our subscriptions, and
// sigc::trackable, through which slots made by sigc::mem_fun end when the object is destroyed. The
// using declarations make the inherited subscription methods callable from the benchmark
// functions.
class Listener : public core::SubscriberBase, public sigc::trackable {
 public:
  Listener() : SubscriberBase(nullptr) {}
  void onChange() { ++ccall; }
  void onPush(core::MvectorInt_RO*, const core::MvectorList<int32_t>& added, const core::MvectorList<int32_t>&,
              core::Kvecchange) {
    ccall += added.length();
  }
  using Pushed = void(Values added, Values removed, core::Kvecchange);
  // Takes spans, so that a peer's notification needs no list of its own. A removal arrives with an
  // empty `added` and adds 0 to the counter.
  void onPushPeer(Values added, Values, core::Kvecchange) { ccall += int64_t(added.size()); }
  using Subscriptions::subscribe;
  using Subscriptions::subscribeVector;
  using Subscriptions::subscribeVectorDetailed;
  using Subscriptions::unsubscribe;

  int64_t ccall = 0;
};

// The keyword form names the mutex parameter without spelling out the ones before it. As the dummy
// mutex locks nothing, such a signal may be used by one thread only.
template <class Signature>
using BoostSignal =
    typename boost::signals2::signal_type<Signature,
                                          boost::signals2::keywords::mutex_type<boost::signals2::dummy_mutex>>::type;

// A property as one would write it with a signal library.
template <class Signal>
struct Property {
  // An equal value returns before the signal, so the benchmarks pass ++level: the first round sets
  // 1 over the initial 0, and each later one differs from its predecessor. The value is stored
  // first, so that a listener would read the new one.
  void set(int next) {
    if (next == value) return;
    value = next;
    changed();
  }
  int value = 0;
  Signal changed;
};

template <class Signal>
struct Vector {
  void push(int value) {
    values.push_back(value);
    changed();
  }
  std::vector<int> values;
  Signal changed;
};

// Reports the number of allocations in one round, and the time of one notification.
class Measure {
 public:
  // Create it directly before the loop, or allocations of the setup count as part of the rounds.
  // The second argument is the number of notifications in one round; 0 suppresses the time for
  // each, as in a change without listeners.
  Measure(benchmark::State& state, int64_t cnotification = 1)
      : m_state(state), m_cnotification(cnotification), m_callocationBefore(callocation()) {}
  ~Measure() {
    // At least 1, so that the divisions hold even if the loop never ran.
    double crounds = double(std::max<int64_t>(m_state.iterations(), 1));
    m_state.counters["allocations"] = double(callocation() - m_callocationBefore) / crounds;
    if (m_cnotification > 0) {
      // The rate divides the number of notifications by the measured time, and the inversion turns
      // that into seconds for each. For example, 1,000 rounds with 8 listeners in 80 µs make 8,000
      // notifications, or 100 million in a second, which is shown as 10 ns.
      m_state.counters["each"] = benchmark::Counter(crounds * double(m_cnotification),
                                                    benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
    }
  }

 private:
  benchmark::State& m_state;
  int64_t m_cnotification, m_callocationBefore;
};

// The returned references keep the listeners alive. The caller must hold the vector while its
// signal can still fire, since the Boost slots contain plain pointers.
std::vector<core::Ref<Listener>> listeners(int64_t count) {
  std::vector<core::Ref<Listener>> rglistener;
  for (int64_t i = 0; i < count; ++i) rglistener.push_back(core::make<Listener>());
  return rglistener;
}

void changeOurs(benchmark::State& state) {
  auto mav = core::make<Mav>();
  auto rglistener = listeners(state.range(0));
  // The number of listeners is also the number of calls that one change causes, which is why
  // Measure receives the same range(0) below.
  for (auto& listener : rglistener) listener->subscribe(mav, mav->prop_level, {listener.get(), &Listener::onChange});
  int level = 0;
  Measure measure(state, state.range(0));
  for (auto _ : state) mav->level(++level);
}

void changeBoost(benchmark::State& state) {
  Property<BoostSignal<void()>> property;
  auto rglistener = listeners(state.range(0));
  for (auto& listener : rglistener) property.changed.connect([to = listener.get()] { to->onChange(); });
  int level = 0;
  Measure measure(state, state.range(0));
  for (auto _ : state) property.set(++level);
}

void changeSigc(benchmark::State& state) {
  Property<sigc::signal<void()>> property;
  auto rglistener = listeners(state.range(0));
  // Because Listener is trackable, the slot also registers itself with the listener. This
  // bookkeeping is part of what subscribeSigc measures.
  for (auto& listener : rglistener) property.changed.connect(sigc::mem_fun(*listener, &Listener::onChange));
  int level = 0;
  Measure measure(state, state.range(0));
  for (auto _ : state) property.set(++level);
}

// Subscribes one listener and removes it again, while seven others stay.
void subscribeOurs(benchmark::State& state) {
  auto mav = core::make<Mav>();
  auto rglistener = listeners(7);
  for (auto& listener : rglistener) listener->subscribe(mav, mav->prop_level, {listener.get(), &Listener::onChange});
  auto listener = core::make<Listener>();
  Measure measure(state);
  for (auto _ : state) {
    listener->subscribe(mav, mav->prop_level, {listener.get(), &Listener::onChange});
    // The removal names the same subject, property and method again, whereas the two peers
    // disconnect through the connection object that connect returned.
    listener->unsubscribe(mav, mav->prop_level, core::Callback<void()>{listener.get(), &Listener::onChange});
  }
}

void subscribeBoost(benchmark::State& state) {
  BoostSignal<void()> changed;
  auto rglistener = listeners(7);
  for (auto& listener : rglistener) changed.connect([to = listener.get()] { to->onChange(); });
  auto listener = core::make<Listener>();
  Measure measure(state);
  for (auto _ : state) changed.connect([to = listener.get()] { to->onChange(); }).disconnect();
}

void subscribeSigc(benchmark::State& state) {
  sigc::signal<void()> changed;
  auto rglistener = listeners(7);
  for (auto& listener : rglistener) changed.connect(sigc::mem_fun(*listener, &Listener::onChange));
  auto listener = core::make<Listener>();
  Measure measure(state);
  for (auto _ : state) changed.connect(sigc::mem_fun(*listener, &Listener::onChange)).disconnect();
}

// Adds a value and removes it again, which causes two notifications.
void pushOurs(benchmark::State& state) {
  auto vector = core::make<core::MvectorInt>(false, std::vector<int32_t>{1, 2, 3});
  auto listener = core::make<Listener>();
  // 1 subscribes the method that receives the added and removed values, 0 the one that learns only
  // that something changed.
  if (state.range(0)) {
    listener->subscribeVectorDetailed<int32_t>(vector, {listener.get(), &Listener::onPush});
  } else {
    listener->subscribeVector(vector, {listener.get(), &Listener::onChange});
  }
  Measure measure(state, 2);
  for (auto _ : state) {
    vector->push(4);
    vector->pop();
  }
}

// Connects both signals through a generic lambda, because their types differ between the
// libraries, but fires only the one that range(0) selects. The vector starts with three values and
// alternates between three and four, so its storage grows at the first push at most, and that
// allocation fades in the average over many rounds.
template <class Plain, class Detailed, class Connect>
void pushPeer(benchmark::State& state, Connect connect) {
  std::vector<int> values{1, 2, 3};
  Plain changed;
  Detailed changedDetailed;
  auto listener = core::make<Listener>();
  connect(changed, changedDetailed, listener.get());
  Measure measure(state, 2);
  if (state.range(0)) {
    for (auto _ : state) {
      values.push_back(4);
      // The span points into the vector, so it is valid only during this call.
      changedDetailed({&values.back(), 1}, {}, core::Kvecchange::AddRemove);
      // Copied before pop_back, because a span over the removed element would point at an object
      // that no longer exists.
      int removed = values.back();
      values.pop_back();
      changedDetailed({}, {&removed, 1}, core::Kvecchange::AddRemove);
    }
  } else {
    for (auto _ : state) {
      values.push_back(4);
      changed();
      values.pop_back();
      changed();
    }
  }
}

void pushBoost(benchmark::State& state) {
  pushPeer<BoostSignal<void()>, BoostSignal<Listener::Pushed>>(
      state, [](auto& changed, auto& changedDetailed, Listener* listener) {
        changed.connect([listener] { listener->onChange(); });
        changedDetailed.connect([listener](Values added, Values removed, core::Kvecchange kvecchange) {
          listener->onPushPeer(added, removed, kvecchange);
        });
      });
}

void pushSigc(benchmark::State& state) {
  pushPeer<sigc::signal<void()>, sigc::signal<Listener::Pushed>>(
      state, [](auto& changed, auto& changedDetailed, Listener* listener) {
        changed.connect(sigc::mem_fun(*listener, &Listener::onChange));
        changedDetailed.connect(sigc::mem_fun(*listener, &Listener::onPushPeer));
      });
}

constexpr int kPending = 10000;

// Runs frames in which a number of deferred calls wait, and none is due.
void waitOurs(benchmark::State& state) {
  platform::ManualClock clock;
  auto listener = core::make<Listener>();
  auto group = core::DelayerGroup::mk();
  for (int i = 0; i < kPending; ++i) group->call(1000, {listener.get(), &Listener::onChange});
  Measure measure(state, kPending);
  for (auto _ : state) platform::frameEvent().fire();
}

// Schedules and runs the deferred calls of a frame.
void deferOurs(benchmark::State& state) {
  // Scheduling belongs in the timed loop because a frame uses up its calls. "each" therefore
  // covers scheduling one call and running it.
  auto listener = core::make<Listener>();
  Measure measure(state, kPending);
  for (auto _ : state) {
    for (int i = 0; i < kPending; ++i) core::Delayer::nextFrame({listener.get(), &Listener::onChange});
    platform::frameEvent().fire();
  }
}

// The closest equivalent with a signal library: every call is connected to the frame's signal, checks the time, and
// disconnects itself when it has run.
template <class Connection>
struct Deferred {
  void onFrame() {
    // The tick stays at 0 here, so tickDue alone decides: with 1000 a call returns at once in
    // every frame, with 0 it runs in the first.
    if (tick < tickDue) return;
    // Disconnecting first makes this a single call. It may happen during the emission, and the
    // object survives it, because it lives in the caller's list and not in the slot.
    connection.disconnect();
    listener->onChange();
  }
  static inline int tick = 0;
  int tickDue;
  Listener* listener;
  Connection connection;
};

template <class Signal, class Connection>
void waitPeer(benchmark::State& state) {
  Signal frame;
  auto listener = core::make<Listener>();
  // The slots keep the addresses of these elements. A list never moves them, while a growing
  // vector would.
  std::list<Deferred<Connection>> deferred;
  for (int i = 0; i < kPending; ++i) {
    // The element must exist before the slot can capture its address, so its connection is empty
    // until the next line fills it in.
    auto* call = &deferred.emplace_back(1000, listener.get());
    call->connection = frame.connect([call] { call->onFrame(); });
  }
  Measure measure(state, kPending);
  for (auto _ : state) frame();
}

template <class Signal, class Connection>
void deferPeer(benchmark::State& state) {
  Signal frame;
  auto listener = core::make<Listener>();
  Measure measure(state, kPending);
  for (auto _ : state) {
    // A new list for each round, whose allocation and release are timed, too. When it is
    // destroyed, all its calls have run and disconnected, so no slot still points into it.
    std::list<Deferred<Connection>> deferred;
    for (int i = 0; i < kPending; ++i) {
      auto* call = &deferred.emplace_back(0, listener.get());
      call->connection = frame.connect([call] { call->onFrame(); });
    }
    frame();
  }
}

using BoostFrame = BoostSignal<void()>;
using SigcFrame = sigc::signal<void()>;

void waitBoost(benchmark::State& state) {
  waitPeer<BoostFrame, boost::signals2::connection>(state);
}
void waitSigc(benchmark::State& state) {
  waitPeer<SigcFrame, sigc::connection>(state);
}
void deferBoost(benchmark::State& state) {
  deferPeer<BoostFrame, boost::signals2::connection>(state);
}
void deferSigc(benchmark::State& state) {
  deferPeer<SigcFrame, sigc::connection>(state);
}

// The fastest of many short runs shows what the code costs. Slower ones were disturbed by other work on the machine.
void settings(benchmark::internal::Benchmark* row) {
  // With 30 repetitions of at least 0.02 s, a row takes 0.6 s or more. "least" appears beside the
  // library's usual aggregates, and the single repetitions are not listed.
  row->Repetitions(30)->MinTime(0.02)->ReportAggregatesOnly()->ComputeStatistics(
      "least", [](const std::vector<double>& times) { return *std::min_element(times.begin(), times.end()); });
}

// The arguments are the numbers of listeners and become part of the row's name, as in
// change/ours/listeners:8.
BENCHMARK(changeOurs)->Name("change/ours")->ArgName("listeners")->Arg(0)->Arg(1)->Arg(8)->Apply(settings);
BENCHMARK(changeBoost)->Name("change/boost")->ArgName("listeners")->Arg(0)->Arg(1)->Arg(8)->Apply(settings);
BENCHMARK(changeSigc)->Name("change/sigc")->ArgName("listeners")->Arg(0)->Arg(1)->Arg(8)->Apply(settings);
BENCHMARK(subscribeOurs)->Name("subscribe/ours")->Apply(settings);
BENCHMARK(subscribeBoost)->Name("subscribe/boost")->Apply(settings);
BENCHMARK(subscribeSigc)->Name("subscribe/sigc")->Apply(settings);
// Here the argument is a switch that pushOurs and pushPeer read: 0 for the plain notification, 1
// for the detailed one.
BENCHMARK(pushOurs)->Name("push/ours")->ArgName("detailed")->Arg(0)->Arg(1)->Apply(settings);
BENCHMARK(pushBoost)->Name("push/boost")->ArgName("detailed")->Arg(0)->Arg(1)->Apply(settings);
BENCHMARK(pushSigc)->Name("push/sigc")->ArgName("detailed")->Arg(0)->Arg(1)->Apply(settings);
BENCHMARK(waitOurs)->Name("wait/ours")->Apply(settings);
BENCHMARK(waitBoost)->Name("wait/boost")->Apply(settings);
BENCHMARK(waitSigc)->Name("wait/sigc")->Apply(settings);
BENCHMARK(deferOurs)->Name("defer/ours")->Apply(settings);
BENCHMARK(deferBoost)->Name("defer/boost")->Apply(settings);
BENCHMARK(deferSigc)->Name("defer/sigc")->Apply(settings);

}  // namespace coreBench_cpp

// Defines main, so it has to stand outside the namespace.
BENCHMARK_MAIN();
