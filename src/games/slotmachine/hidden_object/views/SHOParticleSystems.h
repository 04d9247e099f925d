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

// The game's effects, each a group of particle systems. They load in the background and keep nobody waiting.
class SHOParticleSystemsLoader : public virtual Object {
 public:
  void initialize(Txman* txman);
  // New ones, stopped, in the group's order; without those that haven't arrived. None for an unknown group.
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

// A group at work, around its origin. It emits for so many seconds, and leaves its parent that long after it began.
class SHOParticleSystemsGroup : public glaze::Container {
 public:
  static constexpr double kEndless = -1;
  SHOParticleSystemsGroup(const SHOParticleSystemsLoader& loader, std::string_view groupName, double secondsEmitting,
                          double secondsDestroy);
  ~SHOParticleSystemsGroup() override;

  // "emitterX" and "emitterY" move where particles are born, and leave the others behind.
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
