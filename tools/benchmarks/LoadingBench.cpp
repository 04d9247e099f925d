/*
 * Forks a process that answers HTTP requests, then fetches 500 small files from it in 21 rounds,
 * first through Qloadmgr and then through a curl process. The child starts before the parent sets
 * up its own services, and sends its port back through a pipe. Every round adds one time to each
 * of three series, the third being curl with a single file, and the medians are printed at the
 * end.
 */
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <string>
#include <vector>

#include "core/debugging/Output.h"
#include "platform/background/Background.h"
#include "platform/network/TextSocket.h"
#include "services/game_context/Kruntime.h"
#include "services/loading/Qloadmgr.h"

// Measures a load queue with many small files, and compares it with `curl --parallel` with as many simultaneous
// transfers. Both use the same server, which runs in a process of its own on this machine.

namespace loadingBench_cpp {

using Clock = std::chrono::steady_clock;

constexpr int kFiles = 500, kAtOnce = 10, kRounds = 21;
constexpr std::size_t kBytes = 4000;

double milliseconds(Clock::time_point start) {
  return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// Sorts its own copy, so the caller's order stays. With 21 rounds it returns index 10, which has
// ten values on either side; the vector must not be empty.
double median(std::vector<double> values) {
  std::sort(values.begin(), values.end());
  return values[values.size() / 2];
}

// Answers every request with the same bytes, and keeps connections open.
struct Server : base::Object {
  base::Ref<platform::ListeningSocket> listening = platform::listenOnThisMachine();
  std::vector<base::Ref<platform::TextSocket>> rgsocket;
  std::string stAnswer =
      base::text("HTTP/1.1 200 OK\r\nContent-Length: ", kBytes, "\r\n\r\n", std::string(kBytes, 'x'));

  Server() { listening->accepted.add({this, &Server::onAccepted}); }
  void onAccepted(platform::TextSocket* socket) {
    rgsocket.push_back(socket);
    socket->received.add({this, &Server::onReceived, socket});
  }
  void onReceived(platform::TextSocket* socket, std::string_view bytes) {
    // A GET request ends with an empty line, so the answer waits until the bytes end with one.
    if (bytes.ends_with("\r\n\r\n")) socket->send(stAnswer);
  }
};

// Returns the port to the parent, or 0 if the pipe or the read fails. The child stays in its loop
// and does not return from here.
int startServer() {
  int descriptors[2], port = 0;
  if (pipe(descriptors) != 0) return 0;
  if (fork() == 0) {
    // The child's loop has no end, so the kernel is told to kill it when its parent ends.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    auto server = base::make<Server>();
    port = server->listening->port();
    if (write(descriptors[1], &port, sizeof port) != sizeof port) _exit(1);
    while (true) platform::handOverFinished(1000);
  }
  if (read(descriptors[0], &port, sizeof port) != sizeof port) return 0;
  return port;
}

struct Counter : base::Object {
  int cloaded = 0;
  // Adds 1 only for a body of full length, so an empty or shortened one shows up as missing in
  // load().
  void onLoaded(std::string_view bytes) { cloaded += bytes.size() == kBytes; }
};

double load(int port, int cfile) {
  auto counter = base::make<Counter>();
  auto start = Clock::now();
  for (int i = 0; i < cfile; ++i) {
    services::Qloadmgr::addFile(base::text("http://localhost:", port, "/", i, ".dat"),
                                {counter.get(), &Counter::onLoaded});
  }
  while (services::Qloader::fAnyLoadingInProgress()) platform::handOverFinished(16);
  double result = milliseconds(start);
  if (counter->cloaded != cfile) std::printf("only %d files came\n", counter->cloaded);
  return result;
}

double loadWithCurl(int port, int cfile) {
  std::string path = base::text("/tmp/loadingbench.", getpid());
  std::ofstream config(path);
  for (int i = 0; i < cfile; ++i) config << "url=http://localhost:" << port << "/" << i << ".dat\noutput=/dev/null\n";
  // Writes out what the stream still buffers, before curl opens the file.
  config.close();
  std::string command =
      base::text("curl --silent --parallel --parallel-max ", kAtOnce, " --config ", path, " 2>/dev/null");
  auto start = Clock::now();
  if (std::system(command.c_str()) != 0) std::printf("curl failed\n");
  double result = milliseconds(start);
  std::remove(path.c_str());
  return result;
}

}  // namespace loadingBench_cpp

int main() {
  using namespace loadingBench_cpp;
  int port = startServer();
  core::Output::setTraceLevel(core::Output::kQuiet);
  services::Kruntime::initialize("installed");
  // The time of this first file is dropped, which keeps work done only once out of the rounds.
  load(port, 1);
  std::vector<double> rgours, rgcurl, rgcurlStart;
  for (int i = 0; i < kRounds; ++i) {
    rgours.push_back(load(port, kFiles));
    rgcurl.push_back(loadWithCurl(port, kFiles));
    rgcurlStart.push_back(loadWithCurl(port, 1));
  }
  std::printf("%d files of %zu bytes, %d at once, median of %d rounds\n", kFiles, kBytes, kAtOnce, kRounds);
  std::printf("load queue       %6.1f ms\n", median(rgours));
  std::printf("curl --parallel  %6.1f ms, of which %.1f ms for its start and one file\n", median(rgcurl),
              median(rgcurlStart));
}
