/*
 * Runs works on a few worker threads and brings their results back to the frame loop's thread. A
 * work goes from `startWork()` into the workers' queue, and after its run `handOver()` posts it,
 * wrapped in a `Done`, to the inbox. There `handOverFinished()` collects and finishes it, in a
 * `poll()` that also serves the watched descriptors. The two queues that threads share have a
 * mutex each.
 */
#include "platform/background/Background.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <exception>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "base/Log.h"
#include "base/Text.h"
#include "base/Uncaught.h"
#include "base/VectorIterateModify.h"
#include "platform/background/Watched.h"

namespace platform {

namespace background_cpp {

// Holds the finished results. Never destroyed: other threads may still add some while the program ends.
struct Inbox {
  const int wakeup = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
  std::mutex mutex;
  std::vector<std::unique_ptr<Finished>> rgposted;  // protected by the mutex

  // The following belong to the frame loop's thread.
  std::deque<std::unique_ptr<Finished>> rgwaiting;
  VectorIterateModify<Watched*> rgwatched;
  std::vector<pollfd> rgpoll;

  // The signal is read before the list is emptied. The other way round, a result posted in between
  // would lose its signal, and since `handOver()` signals only the first entry of a list, later
  // results would not wake the loop either.
  void collectPosted() {
    uint64_t count;
    if (read(wakeup, &count, sizeof count) < 0) return;
    std::lock_guard lock(mutex);
    for (auto& finished : rgposted) rgwaiting.push_back(std::move(finished));
    rgposted.clear();
  }
};

Inbox& inbox() {
  static Inbox& inbox = *new Inbox;
  return inbox;
}

// Has no lock, so works must be started on the frame loop's thread, where they are also finished.
int cworkPending = 0;

// A work on its way through a worker thread, and the exception that it has thrown.
struct Done : Finished {
  std::unique_ptr<Work> work;
  std::string stError;

  // The count goes down first, so that it stays right even if the work's own `finish()` throws.
  // That is called after a failed `run()` too, and finds the members as the failure left them.
  void finish() override {
    --cworkPending;
    if (!stError.empty()) logLine(LogLevel::Warn, "Work", text("Work: ", stError));
    work->finish();
  }
};

struct Workers {
  std::mutex mutex;
  std::condition_variable changed;
  std::deque<std::unique_ptr<Work>> rgwork;
  std::vector<std::thread> rgthread;
  bool fStopped = false;

  Workers() {
    // Leaves one processor to the frame loop: 4 processors give 3 threads, 16 give 4. An unknown
    // number is reported as 0 and gives 1.
    int cthread = std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 4);
    for (int i = 0; i < cthread; ++i) rgthread.emplace_back([this] { runWorks(); });
  }

  void runWorks() {
    std::unique_lock lock(mutex);
    while (true) {
      changed.wait(lock, [this] { return fStopped || !rgwork.empty(); });
      // Tested before the queue is looked at, which is why waiting works are dropped at the end.
      if (fStopped) return;
      auto done = std::make_unique<Done>();
      done->work = std::move(rgwork.front());
      rgwork.pop_front();
      // Without the lock during `run()`, other workers can take works and `startWork()` need not
      // wait.
      lock.unlock();
      try {
        done->work->run();
      } catch (const std::exception& error) {
        done->stError = error.what();
      }
      handOver(std::move(done));
      lock.lock();
    }
  }

  // Called when the program ends: running works are completed, waiting ones are dropped.
  void stop() {
    {
      // The flag is set under the mutex, or a worker that has just tested it could fall asleep
      // after the notification and never be joined. The lock must be gone before the joins, since
      // the workers need it to wake up.
      std::lock_guard lock(mutex);
      fStopped = true;
    }
    changed.notify_all();
    for (std::thread& thread : rgthread) thread.join();
  }
};

// The threads start with the first work. `Stop` joins them at the program's end, while the object
// itself stays.
Workers& workers() {
  static Workers& workers = *new Workers;
  static struct Stop {
    ~Stop() { workers.stop(); }
  } stop;
  return workers;
}

}  // namespace background_cpp

bool fWorkPending() {
  return background_cpp::cworkPending > 0;
}

void startWork(std::unique_ptr<Work> work) {
  ++background_cpp::cworkPending;
  background_cpp::Workers& workers = background_cpp::workers();
  {
    std::lock_guard lock(workers.mutex);
    workers.rgwork.push_back(std::move(work));
  }
  workers.changed.notify_one();
}

void handOver(std::unique_ptr<Finished> finished) {
  background_cpp::Inbox& inbox = background_cpp::inbox();
  std::lock_guard lock(inbox.mutex);
  inbox.rgposted.push_back(std::move(finished));
  if (inbox.rgposted.size() == 1) eventfd_write(inbox.wakeup, 1);
}

bool handOverFinished(int msWait) {
  background_cpp::Inbox& inbox = background_cpp::inbox();
  inbox.rgpoll.clear();
  // The wakeup descriptor is entry 0, so watched object i has entry i + 1.
  inbox.rgpoll.push_back({inbox.wakeup, POLLIN, 0});
  for (int32_t i = 0; i < inbox.rgwatched.length(); ++i) {
    inbox.rgpoll.push_back({inbox.rgwatched[i]->descriptor(), inbox.rgwatched[i]->eventsAwaited(), 0});
  }
  int cready = poll(inbox.rgpoll.data(), inbox.rgpoll.size(), inbox.rgwaiting.empty() ? msWait : 0);
  if (cready > 0) {
    for (int32_t i = 0; i < inbox.rgwatched.length(); ++i) {
      // Kept in the object, since a callback may change the list or refill `rgpoll`, and the
      // indices would no longer match.
      inbox.rgwatched[i]->m_eventsPending = inbox.rgpoll[std::size_t(i) + 1].revents;
    }
    if (inbox.rgpoll[0].revents) inbox.collectPosted();
  }

  // The number is taken first, since a call may call this function again.
  std::size_t cfinished = inbox.rgwaiting.size();
  // With three results waiting, the first may call this function again and use up the other two,
  // hence the second condition.
  for (std::size_t i = 0; i < cfinished && !inbox.rgwaiting.empty(); ++i) {
    std::unique_ptr<Finished> finished = std::move(inbox.rgwaiting.front());
    inbox.rgwaiting.pop_front();
    runReporting([&] { finished->finish(); });
  }
  if (cready > 0) {
    VectorIterateModify<Watched*>::Iterator walk(inbox.rgwatched);
    while (walk.fHasNext()) {
      Watched* watched = walk.nextValue();
      // Cleared before the call, so that the same events are not delivered twice.
      if (short events = std::exchange(watched->m_eventsPending, short(0))) {
        runReporting([&] { watched->onEvents(events); });
      }
    }
  }
  return cready > 0 || cfinished > 0;
}

void startWatching(Watched* watched) {
  background_cpp::inbox().rgwatched.push(watched);
}

void stopWatching(Watched* watched) {
  auto& rgwatched = background_cpp::inbox().rgwatched;
  int32_t iwatched = rgwatched.indexOf(watched);
  if (iwatched >= 0) rgwatched.removeAt(iwatched);
}

}  // namespace platform
