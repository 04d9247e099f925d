#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "platform/window/FramePacer.h"
#include "platform/window/Input.h"

struct SDL_Window;
union SDL_Event;

namespace platform {

class Picture;

enum class RenderMode { Automatic, Software };
enum class PointerShape { Arrow, Hand, Text };

struct WindowSettings {
  std::string title;
  int width = 1280, height = 720;  // in points
  bool fOffscreen = false;         // draws into memory and needs no screen
};

struct Screen {
  int width = 0, height = 0;  // in pixels
  double pixelsPerInch = 0;   // 0 where the system doesn't know
};

// The window of the client: a place to draw on with OpenGL ES 3.0, and the source of everything that the player does.
//
// Whoever runs the frames calls `poll()` first, which waits for the frame's turn and fires the events below, then draws
// and calls `present()`. There are at most 60 frames a second on any screen.
//
// A window without a GL context is an ordinary state: at the start, after the driver took the context away, and for
// good where none can be had. `makeContext()` may be tried again at any time; what was uploaded is gone then.
class Window : public virtual Object {
 public:
  // Throws when there is no screen to open a window on. SDL_VIDEODRIVER=offscreen in the environment lets the program
  // run without one.
  explicit Window(const WindowSettings& settings);

  int width() const { return m_width; }  // in pixels, as everything else here
  int height() const { return m_height; }
  int widthInPoints() const;
  int heightInPoints() const;
  double pixelsPerPoint() const { return m_pixelsPerPoint; }
  void resize(int widthInPoints, int heightInPoints);
  bool fFullscreen() const;
  void setFullscreen(bool fFullscreen);
  void setTitle(const std::string& title);
  // The one that the window is on. A window that draws into memory fills its own.
  Screen screen() const;

  // Makes a context and makes it current. False when none can be had; the reason is in the log.
  bool makeContext(RenderMode mode = RenderMode::Automatic);
  bool fContextValid() const { return m_context; }
  // Makes the context current once more, for a program that has several windows. `poll()` does it too.
  void makeCurrent();
  // Takes the context away as a driver does, so that tests can see everything come back.
  void loseContext();

  // Waits for the next frame's turn, hands over what other threads have finished, and tells what the user did.
  void poll();
  // Shows what was drawn.
  void present();
  // Shows an opaque picture at the top left without any GL, for an error that says that there is none. Ends the
  // context, if there is one. After `resized` it must be shown anew.
  void presentPicture(const Picture& picture);
  // 0 is without a limit, as offscreen windows are.
  void setMostFramesPerSecond(double frames) { m_pacer.setMostFramesPerSecond(frames); }

  // False when it draws into memory, where nobody sees it and nobody can press anything.
  bool fOnScreen() const { return !m_fInMemory; }
  bool fShown() const { return !m_fHidden && !m_fMinimised; }
  bool fFocused() const { return m_fFocused; }
  // As of the last key.
  const Modifiers& modifiers() const { return m_modifiers; }
  Event<> resized;  // also when only the pixels per point changed
  Event<> hidden;   // or minimised: nobody sees what is drawn
  Event<> shown;
  Event<> exposed;  // what was shown is lost, and must be shown again
  Event<> focusGained;
  Event<> focusLost;
  Event<> closeAsked;
  Event<const PointerInput&> pointerChanged;  // of several moves within a frame only the last is told
  Event<const WheelInput&> wheelTurned;
  Event<const KeyInput&> keyChanged;
  Event<const TypedText&> textTyped;

  PointerShape pointerShape() const { return m_pointerShape; }
  void setPointerShape(PointerShape shape);
  std::string clipboard() const;
  void setClipboard(const std::string& text);

  // While a text field has the focus. The rectangle is the field's: input methods open their lists beside it.
  void startTextInput(const Rect& rcField);
  void stopTextInput();
  bool fTextInput() const { return m_fTextInput; }
  // What a keyboard on the screen covers of the window; empty on machines that have real keys.
  const Rect& softKeyboard() const { return m_rcSoftKeyboard; }

 protected:
  ~Window() override;
  void onDispose() override;

 private:
  friend class ScriptedInput;

  bool open(bool fForDrawing);
  bool createContext();
  void measure();
  void dropContext();
  void handle(const SDL_Event& event);
  void handleWindow(int event);
  void handleMouse(const SDL_Event& event);
  void handleFinger(const SDL_Event& event);
  void mouseLeft();
  void tell(const PointerInput& pointer);
  void tellPendingMove();
  void cancelPointers();
  void updateShown(bool fHidden, bool fMinimised);
  Point inPixels(double x, double y) const { return {x * m_pixelsPerPoint, y * m_pixelsPerPoint}; }

  struct Finger {
    int64_t idSystem = 0;
    bool fDown = false;
    Point at;
  };

  WindowSettings m_settings;
  SDL_Window* m_window = nullptr;
  bool m_fInMemory = false;  // there is no screen behind it
  void* m_context = nullptr;
  int m_csample = 0;  // for each pixel, where edges are smoothed
  FramePacer m_pacer;
  int m_width = 0, m_height = 0;
  double m_pixelsPerPoint = 1;
  bool m_fHidden = false, m_fMinimised = false, m_fFocused = false;
  bool m_fTextInput = false;
  Rect m_rcSoftKeyboard;
  PointerShape m_pointerShape = PointerShape::Arrow;
  void* m_cursor = nullptr;
  Modifiers m_modifiers;
  std::optional<PointerInput> m_move;  // a move that waits for the next event to be told
  bool m_fMouseDown = false, m_fMouseInside = false;
  Point m_ptMouse;
  std::vector<Finger> m_rgfinger;
};

}  // namespace platform
