#pragma once

#include <map>
#include <optional>
#include <vector>

#include "avatar/animation/Animation3D.h"
#include "avatar/person/AnimatedPerson.h"

namespace platform {
class Clip;
}

namespace avatar {

struct BitmapFrame {
  PersonPicture image;
  // Playing stops at this frame, fires an event and calls back.
  bool stop = false;
  std::string event;
  Callback<void()> callback;

  // The part of the picture inside the rectangle, which is in the coordinates of the picture's bounds.
  BitmapFrame copyClip(const Rect& rect) const;
};

// A sequence of pictures that is played like a film. Frames are counted from 1.
class BitmapFlipbook : public virtual Object {
 public:
  // Makes a picture of each frame of a clip. Frames that look alike share their pixels.
  static Ref<BitmapFlipbook> buildFromFlipbook(platform::Clip& source);

  Event<const PersonPicture&> shown;
  // Fires with "stop" where playing stops, and with the frames' own events.
  Event<const std::string&> reached;
  std::map<std::string, int, std::less<>> labels;

  void addFrame(BitmapFrame frame) { m_rgframe.push_back(std::move(frame)); }
  void removeFrameAt(int frame);
  // Null outside the frames.
  BitmapFrame* frameAt(int frame) { return frame >= 1 && frame <= totalFrames() ? &m_rgframe[frame - 1] : nullptr; }
  void setStop(int frame, bool fStop = true);
  void clearAllStops();
  int totalFrames() const { return int(m_rgframe.size()); }
  int currentFrame() const { return int(m_position); }

  // Sets the frames per second; 0 advances by one with each displayed frame.
  void setFrameRate(int rate) { m_frameRate = rate; }
  void gotoAndStop(int frame);
  void gotoAndPlay(int frame);
  void gotoAndPlay(std::string_view stLabel);
  void play();
  void halt();
  bool fPlaying() const { return m_fPlaying; }

 protected:
  void onDispose() override;

  std::vector<BitmapFrame> m_rgframe;
  int m_frameRate = 0;

 private:
  void show(double position);
  void onEnterFrame();

  double m_position = 1;
  bool m_fPlaying = false;
};

// A clip that was captured as pictures of a person, in one view. While it is captured the clip plays normally.
// Afterwards the pictures are shown in place of the person's parts, which then needn't be posed.
class Animation3DBitmap : public BitmapFlipbook, public Playback {
 public:
  Animation3DBitmap(AnimatedPerson& person, Animation3D* animation);

  Event<> complete;

  // Starts the capture, with `scale` pixels to the person's unit. Returns false when the clip moves nothing of this
  // person.
  bool capture(double scale, const std::optional<Rect>& rectClip);
  // Continues the capture by one step. Returns true once it is complete.
  bool update(int32_t curtime) override;
  bool captureCompleted() const { return m_view != 0; }
  int view() const { return m_view; }

  bool isAnimating() const override { return fPlaying(); }
  void stop(bool doitnow) override { doitnow ? halt() : setLoop(false); }
  bool loop() const { return !m_rgframe.empty() && !m_rgframe.back().stop; }
  void setLoop(bool loop) { setStop(totalFrames(), !loop); }
  void clip(const std::optional<Rect>& rect);

 private:
  AnimatedPerson& m_person;
  const Ref<Animation3D> m_animation;
  Ref<PosedPart> m_partAnimating;  // the part whose own frames make the movement, if the clip has no skeleton
  std::vector<BitmapFrame> m_rgframeUnclipped;
  std::optional<Rect> m_rectClip;
  double m_scale = 1;
  int m_view = 0, m_cstep = 0, m_framePrevious = -1, m_frameLast = 0;
  bool m_fSkip = false;
};

}  // namespace avatar
