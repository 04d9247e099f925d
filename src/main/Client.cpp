#include "main/Client.h"

#include "base/Log.h"
#include "developer/test_bench/Testbench.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "main/Components.h"
#include "platform/clock/Clock.h"

namespace client {

using namespace developer;

Client::Client(const Options& options) : m_window(make<platform::Window>(options.window)) {
  m_window->closeAsked.add({this, &Client::end});
  makeKcomponentStatic();
  if (!options.fBench) logLine(LogLevel::Warn, "main", "main: the start-up isn't built yet, this is the test bench");
  Ref<Testbench> bench = make<Testbench>(m_window, options.stSheet);
  if (!options.stPicture.empty()) bench->writePictures(options.stPicture, {this, &Client::onPictures});
  m_root = bench;
}

void Client::onDispose() {
  m_root->dispose();
  m_window->dispose();
}

glaze::Engine* Client::engine() {
  return HelperGlazeInit::instance() ? HelperGlazeInit::instance()->engine() : nullptr;
}

void Client::frame(bool fDraw) {
  m_window->poll();
  platform::frameEvent().fire();
  if (!engine()) return;
  engine()->advance();
  if (fDraw) engine()->render();
}

void Client::onPictures(bool fWritten) {
  m_fFailed = !fWritten;
  end();
}

}  // namespace client
