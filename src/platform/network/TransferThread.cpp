#include "platform/network/TransferThread.h"

#include <csignal>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

namespace platform {

namespace transferThread_cpp {

// Never destroyed, since transfers may still be cancelled while the program ends. Its thread is stopped before the
// libraries that libcurl uses are unloaded.
struct TransferThread {
  CURLM* multi;
  std::mutex mutex;
  std::vector<std::unique_ptr<Transfer>> rgstarted;  // protected by the mutex
  std::atomic<bool> fStopped = false;
  std::map<CURL*, std::unique_ptr<Transfer>> mp_easy_running;  // used only by the transfer thread
  std::thread thread;

  TransferThread() {
    curl_global_init(CURL_GLOBAL_ALL);
    multi = curl_multi_init();
    thread = std::thread([this] { run(); });
  }

  void run() {
    // Blocks SIGPIPE: if a connection breaks while TLS writes to it, the signal would end the program.
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);

    while (!fStopped) {
      addStarted();
      dropCancelled();
      int crunning;
      curl_multi_perform(multi, &crunning);
      int cmessage;
      while (CURLMsg* message = curl_multi_info_read(multi, &cmessage)) {
        if (message->msg != CURLMSG_DONE) continue;
        CURL* easy = message->easy_handle;
        CURLcode result = message->data.result;
        mp_easy_running[easy]->end(easy, result);
        giveBack(easy);
      }
      curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
    }
  }

  void addStarted() {
    std::vector<std::unique_ptr<Transfer>> rgtransfer;
    {
      std::lock_guard lock(mutex);
      rgtransfer.swap(rgstarted);
    }
    for (auto& transfer : rgtransfer) {
      CURL* easy = curl_easy_init();
      curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
      // Without this, cancelling blocks until the look-up of an unknown name has timed out.
      curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
      transfer->begin(easy);
      mp_easy_running[easy] = std::move(transfer);
      curl_multi_add_handle(multi, easy);
    }
  }

  void dropCancelled() {
    std::vector<CURL*> rgeasy;
    for (auto& [easy, transfer] : mp_easy_running) {
      if (transfer->fCancelled()) rgeasy.push_back(easy);
    }
    for (CURL* easy : rgeasy) giveBack(easy);
  }

  void giveBack(CURL* easy) {
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    auto running = mp_easy_running.find(easy);
    handOver(std::move(running->second));
    mp_easy_running.erase(running);
  }

  void stop() {
    fStopped = true;
    curl_multi_wakeup(multi);
    thread.join();
  }
};

TransferThread& transferThread() {
  static TransferThread& transfers = *new TransferThread;
  static struct Stop {
    ~Stop() { transfers.stop(); }
  } stop;
  return transfers;
}

}  // namespace transferThread_cpp

void Transfer::cancel() {
  m_fCancelled = true;
  curl_multi_wakeup(transferThread_cpp::transferThread().multi);
}

void startTransfer(std::unique_ptr<Transfer> transfer) {
  auto& transfers = transferThread_cpp::transferThread();
  {
    std::lock_guard lock(transfers.mutex);
    transfers.rgstarted.push_back(std::move(transfer));
  }
  curl_multi_wakeup(transfers.multi);
}

}  // namespace platform
