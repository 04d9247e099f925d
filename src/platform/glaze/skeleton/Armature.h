#pragma once

#include <cmath>
#include <optional>
#include <vector>

#include "platform/glaze/Container.h"
#include "platform/glaze/skeleton/SkeletonData.h"

namespace glaze {

class Texture;

// The textures of a skeleton's pictures, shared by all its armatures.
class SkeletonSkin : public virtual Object {
 public:
  struct Picture {
    Ref<Texture> texture;
    Rect rect;  // on the bone
  };
  std::vector<Picture> rgpicture;  // in the order of SkeletonData::rgpicture
};

// A figure of a skeleton that plays its animations. A SkeletonFactory builds it; it moves while it is on the
// SkeletonClock, and keeps its pose when it is not.
//
// Bones are drawn directly, without display objects. Only what was put in a picture's place, and armatures that are
// shown inside this one, are its children.
class Armature : public Container {
 public:
  Armature(SkeletonData* skeleton, int iarmature, SkeletonSkin* skin);

  // Its name, bones and animations, in the order of the file.
  const SkeletonArmature& data() const { return m_data; }

  // Starts an animation. The fade-in goes over from the present pose while it plays. Unset values are the animation's
  // own: -1 for the fade-in and for the duration of one pass, no number for how often it plays; 0 times is without end.
  // Returns the seconds that it takes, those of one pass when it has no end; nothing, for a name that isn't known.
  std::optional<double> play(std::string_view stAnimation, double secondsFadeIn = -1, double seconds = -1,
                             double times = NAN);
  // Stays as it is.
  void stop();
  // Shows a moment of an animation, at once. False for an unknown name.
  bool gotoAndStop(std::string_view stAnimation, double second = 0);
  bool fPlaying() const { return m_fPlaying; }

  void advance(double dsecond);

  // Shows an object in place of a bone's picture, at the bone's origin; what was there before is disposed. None brings
  // the picture back. False for an unknown bone.
  bool setBoneObject(std::string_view stBone, DisplayObject* object);

  Rect boundsThrough(const Matrix& matrix) const override;
  DisplayObject* hitTest(Point point, bool fForTouch = false) override;

 protected:
  void onDispose() override;
  void drawInside(Painter& painter) override;

 private:
  struct Bone {
    BonePose pose, poseBefore;  // off the rest; the latter is what the fade-in began with
    BonePose shown;             // with the rest, and with the colours of the bones above it
    Matrix matrix;              // to the armature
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
  std::vector<uint16_t> m_rgibone;       // from the lowest to the highest
  std::vector<Ref<Armature>> m_rgshown;  // play along inside this one

  const SkeletonAnimation* m_animation = nullptr;
  double m_second = 0;  // since it was started
  double m_secondsFadeIn = 0, m_secondsPass = 0, m_times = 0;
  bool m_fPlaying = false;
};

}  // namespace glaze
