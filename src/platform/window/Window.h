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
  int width = 1280, height = 720;  // in points, which high-resolution screens divide into several pixels
  bool fOffscreen = false;         // draws into memory, and needs no screen
};

struct Screen {
  int width = 0, height = 0;  // in pixels
  double pixelsPerInch = 0;   // 0 if unknown
};

// The client's window: a surface for OpenGL ES 3.0, and the source of all input.
//
// The frame loop first calls `poll()`, which waits for the next frame's time and fires the events below, then draws,
// and calls `present()`. There are at most 60 frames per second on any screen.
//
// A window may lack a GL context: at the start, after the driver has taken the context away, or permanently if none can
// be created. `makeContext()` may be called again at any time; after that, all uploaded data is gone.
class Window : public virtual Object {
 public:
  // Throws if there is no screen. To run without one, set SDL_VIDEODRIVER=offscreen in the environment.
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
  // The screen on which the window is. For an offscreen window, it has the window's size.
  Screen screen() const;

  // Creates a GL context and makes it current. If that fails, logs the reason and returns false.
  bool makeContext(RenderMode mode = RenderMode::Automatic);
  bool fContextValid() const { return m_context; }
  // Makes the context current again, for programs with several windows. `poll()` does so, too.
  void makeCurrent();
  // Simulates a lost context, so that tests can check that everything is restored.
  void loseContext();

  // Waits for the next frame's time, passes on results from other threads, and fires the events for the user's input.
  void poll();
  // Shows the frame that was drawn.
  void present();
  // Shows an opaque picture at the top left without GL, for an error message when there is no GL. Ends the GL context.
  // After `resized`, the picture must be shown again.
  void presentPicture(const Picture& picture);
  // 0 means no limit, as in offscreen windows.
  void setMostFramesPerSecond(double frames) { m_pacer.setMostFramesPerSecond(frames); }

  // False for an offscreen window, which nobody can see or use.
  bool fOnScreen() const { return !m_fInMemory; }
  bool fShown() const { return !m_fHidden && !m_fMinimised; }
  bool fFocused() const { return m_fFocused; }
  // The modifier keys as of the latest key event.
  const Modifiers& modifiers() const { return m_modifiers; }
  Event<> resized;  // also if only the number of pixels per point has changed
  Event<> hidden;   // hidden or minimised, so that nobody can see the window
  Event<> shown;
  Event<> exposed;  // the window has lost its content, which must be drawn again
  Event<> focusGained;
  Event<> focusLost;
  Event<> closeAsked;
  Event<const PointerInput&> pointerChanged;  // of several moves in a frame, only the last is reported
  Event<const WheelInput&> wheelTurned;
  Event<const KeyInput&> keyChanged;
  Event<const TypedText&> textTyped;

  PointerShape pointerShape() const { return m_pointerShape; }
  void setPointerShape(PointerShape shape);
  std::string clipboard() const;
  void setClipboard(const std::string& text);

  // To be called while a text field has the focus. `rcField` is the field's place, near which input methods open their
  // lists.
  void startTextInput(const Rect& rcField);
  void stopTextInput();
  bool fTextInput() const { return m_fTextInput; }
  // The part of the window that a screen keyboard covers; empty if there is none.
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
  bool m_fInMemory = false;  // no screen; drawing goes into memory
  void* m_context = nullptr;
  int m_csample = 0;  // multisampling: samples per pixel
  FramePacer m_pacer;
  int m_width = 0, m_height = 0;
  double m_pixelsPerPoint = 1;
  bool m_fHidden = false, m_fMinimised = false, m_fFocused = false;
  bool m_fTextInput = false;
  Rect m_rcSoftKeyboard;
  PointerShape m_pointerShape = PointerShape::Arrow;
  void* m_cursor = nullptr;
  Modifiers m_modifiers;
  bool m_fShortcut = false;            // what the system types for the last key doesn't count, since Control was held
  std::optional<PointerInput> m_move;  // a pending move, which a later one may replace
  bool m_fMouseDown = false, m_fMouseInside = false;
  Point m_ptMouse;
  std::vector<Finger> m_rgfinger;
};

}  // namespace platform
