#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "avatar/animation/Animation3D.h"

namespace avatar {

class Animation3DBitmap;
class Animation3DSequence;

// The clips and sequences that one person can play, what it is playing, and what is queued. It is a member of the
// person, which calls `destroy()` when it is disposed.
class PersonAnimationLibrary {
 public:
  static constexpr int32_t kDefaultTransition = 300;
  static constexpr std::size_t kAnimationQueueLimit = 5;

  explicit PersonAnimationLibrary(AnimatedPerson& person) : m_person(person) {}
  PersonAnimationLibrary(const PersonAnimationLibrary&) = delete;
  ~PersonAnimationLibrary() { forget(); }
  void destroy();
  // Takes over the clips of another library under the same names, its sequences and its default.
  void copyFrom(const PersonAnimationLibrary& other);

  // Adds a clip. There is one for each address; a second name for an address becomes a further name of the same clip.
  Animation3D* addAnimation(const std::string& url, const std::string& name = {}, bool loadNow = true);
  // Adds a sequence. It can be found by name once its file is read.
  Animation3DSequence* addAnimationSequence(const std::string& url);
  // Finds a clip by its name, display name or address.
  Animation3D* getAnimation(std::string_view nameOrURL) const;
  Animation3D* getAnimationByURL(std::string_view url) const;
  Animation3DSequence* getAnimationSequence(std::string_view name) const;
  const std::map<std::string, Ref<Animation3D>, std::less<>>& animations() const { return m_mp_stKey_clip; }

  // Sets the body's measures for all clips, also those that are added later. The width is relative to the overall
  // scale.
  void updateScale(double scaleOverall, double scaleWidth, const PartScales& scaleParts);
  void setBodyType(int32_t bodyType);

  // The clip that poses the skeleton, and what is being played: that clip, its sequence or its pictures.
  Animation3D* active() const { return m_active; }
  Playback* current() const { return m_current; }
  bool fShowsBitmap() const;
  const std::string& defaultName() const { return m_defaultName; }
  Animation3D* defaultAnimation() const { return getAnimation(m_defaultName); }
  // Sets the default clip. If the old default is playing the new one takes over at once; anything else is played to its
  // end. Returns true when it plays now.
  bool setDefault(const std::string& animationName, bool loop = false, bool returnToDefault = false);

  // Starts a clip or a sequence by name. It interrupts what is playing, even if the name turns out to be unknown.
  // `transition` is in milliseconds.
  bool start(std::string_view name, bool useBestAngle, int32_t transition, bool cacheAsBitmap = false);
  bool start(Animation3D* clip, bool useBestAngle, int32_t transition, bool cacheAsBitmap = false);
  bool startDefault() { return start(m_defaultName, true, kDefaultTransition); }
  // Stops a clip or a sequence, or without a name whatever is playing.
  bool stop(std::string_view name = {}, bool interrupt = false);
  void stopAll(bool interrupt);
  // Called in every frame. Returns the clip by which the person is to be posed, if any.
  Animation3D* updateCurrentAnimation(int32_t curtime, bool force);

  bool canQueueAnimation() const { return m_queue.size() < kAnimationQueueLimit; }
  bool queueAnimation(const std::string& name, bool loop = false, bool cacheAsBitmap = false);
  bool startNextAnimationInQueue();
  void removeFromQueue(std::string_view name);
  void clearQueue() { m_queue.clear(); }

  // The functions below play clips as captured pictures (Animation3DBitmap.h). A scale of 0 is the usual one.
  bool captureBitmapAnimation(Animation3D* clip, double scale = 0);
  bool startBitmapAnimation(Animation3D* clip);
  bool hasBitmapAnimation(const Animation3D* clip) const;
  void removeBitmapAnimations();
  // Limits the pictures to a rectangle in the person's coordinates; without one they show all of it.
  void clip(const std::optional<Rect>& rect);

 private:
  struct Waiting {
    std::string name;
    bool loop, cacheAsBitmap;
  };

  void forget();
  bool startSequence(std::string_view name);
  void onAnimationStarted(Animation3D* clip);
  Animation3DBitmap* bitmapOf(const Animation3D* clip) const;
  void showParts();
  void updateCapture(int32_t curtime);

  AnimatedPerson& m_person;
  Physique m_physique;
  std::map<std::string, Ref<Animation3D>, std::less<>> m_mp_stKey_clip;
  std::vector<Ref<Animation3DSequence>> m_rgsequence;
  Animation3D* m_active = nullptr;
  Playback* m_current = nullptr;
  std::string m_defaultName = "static";
  std::deque<Waiting> m_queue;
  bool m_fReturnToDefault = false, m_fUseBestAngle = false;

  std::map<const Animation3D*, Ref<Animation3DBitmap>> m_mp_clip_bitmap;
  Animation3DBitmap* m_bitmapShown = nullptr;
  Animation3D* m_clipToCapture = nullptr;  // captured as soon as it plays
  std::optional<Rect> m_rectClip;
};

}  // namespace avatar
