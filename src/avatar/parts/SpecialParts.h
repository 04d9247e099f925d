#pragma once

#include "avatar/parts/MoviePart.h"

namespace core {
class Delayer;
}
namespace services {
class Qloader;
}

namespace avatar {

// A car. It hides its driver's legs and plays its idling frames for a while after each turn. `setFrame` takes commands
// for it.
class PersonPartCar : public MoviePart {
 public:
  static constexpr int kFrameIdle = 1, kFrameDrive = 100, kFrameSound1 = 101, kFrameSound2 = 102;

  using MoviePart::MoviePart;

  static bool fHides(Marker marker) { return marker == Marker::Pelvis || fLeg(marker) || fShoe(marker); }
  int getShoeOffset() const override { return -1; }
  bool isVehicle() const override { return true; }
  int setView(double angle) override;
  void setFrame(int frame) override;
  void setFrame(std::string_view) override { m_frameCommanded = 0; }

 protected:
  void onDispose() override;

 private:
  platform::Clip* vehicleClip() const;
  void watchDrive();
  void rest();

  int m_frameCommanded = 0;
  Ref<Delayer> m_delayerRest, m_delayerDrive;
};

// A part with a crew's logo on its back. No server tells of crews, so the logo is the same for everybody.
class PersonPartCrewLogo : public MoviePart {
 public:
  PersonPartCrewLogo(const PartDescription& description, int size) : MoviePart(description), m_size(size) {}

  void constructPart(platform::Clip* movie) override;

 protected:
  void onDispose() override;

 private:
  void onLogo(const platform::Picture& picture);

  const int m_size;
  Ref<Qloader> m_loadLogo;
};

// A part that was made at run time and sticks to the body, such as a splash of paint or a sticker.
class PersonPartDynamic : public MoviePart {
 public:
  // `ptPart` is the point where the node lies, in the part's coordinates.
  PersonPartDynamic(platform::Node* node, const PersonPart& part, Point ptPart);
};

// A movie that plays over an item, centred on a child of its art with a given name. If several parts have shown such a
// child, it follows the latest.
class PersonPartFx : public virtual Object {
 public:
  PersonPartFx(const std::string& url, std::string regpoint);

  void attach(MoviePart* part);
  void placeOn(MoviePart* part);

 protected:
  void onDispose() override;

 private:
  void onMovie(platform::Clip* movie);

  const std::string m_regpoint;
  Ref<MovieLoad> m_load;
  Ref<platform::Clip> m_mc;
  Point m_size;
  std::vector<Weak<MoviePart>> m_rgpart;
};

}  // namespace avatar
