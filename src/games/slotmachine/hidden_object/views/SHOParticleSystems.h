#pragma once

#include <vector>

#include "platform/formats/Xml.h"
#include "platform/glaze/Container.h"

namespace display {
class Txman;
}
namespace glaze {
class ParticleSystem;
class Texture;
}  // namespace glaze

namespace slotmachine::hidden {

using namespace display;

// The game's effects, each of which is a group of particle systems. They load in the background, and nobody waits for
// them.
class SHOParticleSystemsLoader : public virtual Object {
 public:
  void initialize(Txman* txman);
  // Makes the particle systems of a group, in its order and stopped. Those that haven't been loaded are missing. Empty
  // for an unknown group.
  std::vector<Ref<glaze::ParticleSystem>> getParticlesSystemsFromGroupName(std::string_view groupName) const;

 private:
  struct System {
    std::string_view groupName;
    std::string txname;
    glaze::Texture* texture;
    platform::Xml description;
  };
  void onDescription(int isystem, const platform::Xml& description) { m_rgsystem[isystem].description = description; }

  std::vector<System> m_rgsystem;
};

// An effect that is playing, with its middle at the origin. It emits for a number of seconds, and is removed from its
// parent when that time has passed once more.
class SHOParticleSystemsGroup : public glaze::Container {
 public:
  static constexpr double kEndless = -1;
  SHOParticleSystemsGroup(const SHOParticleSystemsLoader& loader, std::string_view groupName, double secondsEmitting,
                          double secondsDestroy);
  ~SHOParticleSystemsGroup() override;

  // The properties "emitterX" and "emitterY" move the point at which new particles appear, and leave existing ones
  // where they are.
  NumberField number(std::string_view name) override;

 private:
  double emitterX() const { return m_emitter.x; }
  void setEmitterX(double x) { m_emitter.x = x; }
  double emitterY() const { return m_emitter.y; }
  void setEmitterY(double y) { m_emitter.y = y; }
  void advance(double dsecond);

  const std::vector<Ref<glaze::ParticleSystem>> m_rgsystem;
  Point m_emitter;
  double m_secondsLeft;
};

}  // namespace slotmachine::hidden
