#pragma once

#include <cmath>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"
#include "platform/picture/Picture.h"

namespace avatar {

class Person;

// Pictures of a person, both empty for one without a head. Only the bitmap renderer fills `head`.
struct AvatarPictures {
  platform::Picture body, head;
};

// Takes the pictures of a person that other players see, and can upload them. It waits until the person is dressed, and
// leaves it standing, facing the viewer. It disposes itself when it has called back.
class Avatarcap : public CancellableForAutoclean {
 public:
  using Complete = Callback<void(const AvatarPictures& pictures)>;
  static constexpr double kBodyScaleDefault = 0.44;
  static constexpr int kWidthHead = 53, kHeightHead = 70;

  // `radAngle` is the angle from which the body is seen. Without it that is the front, or a little from either side.
  Avatarcap(Autocleaner* autocleaner, Person* person, bool fSendToServer, double radAngle = NAN);
  void captureBitmap(const Complete& functionComplete);

 protected:
  ~Avatarcap() override;
  void onDispose() override;

  virtual int32_t dtickPoll() const { return 500; }
  // Called once the person is dressed. It must end in a call of `finish`.
  virtual void capture();
  void finish(const AvatarPictures& pictures);
  // Poses the person at once, with open eyes.
  void pose(const std::string& stAnimation, double radAngle);
  // Draws an area of the person. Returns an empty picture if the size makes no sense.
  platform::Picture draw(const Rect& area, double scale, double width, double height) const;
  void send(std::string_view stFile, const platform::Picture& picture, bool fUpdateVersion, bool fMasterImage) const;

  const Ref<Person> m_person;

 private:
  void waitUntilDressed();
  void waitFrames(int cframe);
  platform::Picture drawBody(const Rect& head) const;
  platform::Picture drawHead(int width, int height, bool fCostume) const;

  const bool m_fSendToServer;
  const double m_radAngle;
  KeptCallback<void(const AvatarPictures&)> m_functionComplete;
};

}  // namespace avatar
