/*
 * Pointer events maintain a list of the ids held down, and one delayed call reads its length to
 * choose between two callbacks.
 */
#include "app/startup/Touch3Recognizer.h"

#include "core/debugging/Output.h"
#include "platform/window/Window.h"

namespace app {

Touch3Recognizer::Touch3Recognizer(Autocleaner* autocleaner, platform::Window* window,
                                   const Callback<void()>& fnRecognized, const Callback<void()>& fnNotRecognized)
    : CancellableForAutoclean(autocleaner),
      m_window(window),
      m_fnRecognized(fnRecognized),
      m_fnNotRecognized(fnNotRecognized) {
  window->pointerChanged.add({this, &Touch3Recognizer::onPointer});
  Delayer::call(1000, {this, &Touch3Recognizer::decide});
}

void Touch3Recognizer::onDispose() {
  m_window->pointerChanged.remove({this, &Touch3Recognizer::onPointer});
  CancellableForAutoclean::onDispose();
}

void Touch3Recognizer::onPointer(const platform::PointerInput& pointer) {
  using enum platform::PointerPhase;
  if (pointer.phase == Began) m_rgidHeld.push_back(pointer.id);
  if (pointer.phase == Ended || pointer.phase == Cancelled) std::erase(m_rgidHeld, pointer.id);
}

void Touch3Recognizer::decide() {
  // A recognizer that was cancelled before the second ran out reports nothing.
  if (fCancelled()) return;
  // Disposing first takes the pointer listener off the window before a callback runs. onDispose
  // leaves the list of held ids alone, so it can still be counted afterwards.
  dispose();
  bool fMatched = m_rgidHeld.size() == 3;
  Output::debug(this, fMatched ? "Gesture matched" : "Gesture not matched");
  fMatched ? m_fnRecognized() : m_fnNotRecognized();
}

}  // namespace app
