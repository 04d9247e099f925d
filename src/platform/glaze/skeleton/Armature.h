#pragma once

#include <cmath>
#include <optional>
#include <vector>

#include "platform/glaze/Container.h"
#include "platform/glaze/skeleton/SkeletonData.h"

namespace glaze {

class Texture;

// The textures for a skeleton's pictures, shared by all its armatures.
class SkeletonSkin : public virtual Object {
 public:
  struct Picture {
    Ref<Texture> texture;
    Rect rect;  // in the bone's coordinates
  };
  std::vector<Picture> rgpicture;  // in the order of SkeletonData::rgpicture
};

// A figure of a skeletal animation. A SkeletonFactory builds it. It moves while it is on the SkeletonClock, and
// otherwise keeps its pose.
//
// Bones are drawn directly, without display objects. The only children are objects that replace a bone's picture, and
// armatures that are part of this one.
class Armature : public Container {
 public:
  Armature(SkeletonData* skeleton, int iarmature, SkeletonSkin* skin);

  // The figure's name, bones and animations, in the order of the file.
  const SkeletonArmature& data() const { return m_data; }

  // Starts an animation, with a transition from the present pose. Default values mean those of the animation: -1 for
  // the transition and for the duration of one pass, NaN for the number of passes, of which 0 means endless. Returns
  // the total time in seconds, or that of one pass if it is endless; empty for an unknown name.
  std::optional<double> play(std::string_view stAnimation, double secondsFadeIn = -1, double seconds = -1,
                             double times = NAN);
  // Stops in the present pose.
  void stop();
  // Shows the pose at one moment of an animation, without a transition. Returns false for an unknown name.
  bool gotoAndStop(std::string_view stAnimation, double second = 0);
  bool fPlaying() const { return m_fPlaying; }

  void advance(double dsecond);

  // Shows an object instead of a bone's picture, at the bone's origin, and disposes the previous one. Null restores the
  // picture. Returns false for an unknown bone.
  bool setBoneObject(std::string_view stBone, DisplayObject* object);

  Rect boundsThrough(const Matrix& matrix) const override;
  // The bones' pictures are no children, and so a mask finds them only here.
  Rect overhangThrough(const Matrix& matrix) const override {
    return boundsThrough(matrix).united(Container::overhangThrough(matrix));
  }
  DisplayObject* hitTest(Point point, bool fForTouch = false) override;

 protected:
  void onDispose() override;
  void drawInside(Painter& painter) override;

 private:
  struct Bone {
    BonePose pose, poseBefore;  // relative to the rest pose; `poseBefore` is the start of the transition
    BonePose shown;             // combined with the rest pose and the colours of parent bones
    Matrix matrix;              // to the armature's coordinates
    int ipicture = -1;
    double order = 0;
    bool fVisible = true;
    Ref<DisplayObject> object;
  };

  bool start(std::string_view stAnimation, double secondsFadeIn);
  void takePose();
  void sortBones();
  const SkeletonSkin::Picture* picture(const Bone& bone) const;

  const Ref<SkeletonData> m_skeleton;
  const Ref<SkeletonSkin> m_skin;
  const SkeletonArmature& m_data;
  std::vector<Bone> m_rgbone;
  std::vector<uint16_t> m_rgibone;       // drawing order, from bottom to top
  std::vector<Ref<Armature>> m_rgshown;  // armatures inside this one, which play along

  const SkeletonAnimation* m_animation = nullptr;
  double m_second = 0;  // since the animation was started
  double m_secondsFadeIn = 0, m_secondsPass = 0, m_times = 0;
  bool m_fPlaying = false;
};

}  // namespace glaze
