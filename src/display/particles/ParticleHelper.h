#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Callback.h"

namespace glaze {
class AnimationClock;
class ParticleSystem;
}  // namespace glaze
namespace platform {
class Xml;
}
namespace services {
class Qloader;
}

namespace display {

class SpriteXAbstract;
class Txman;

// The particle effects of a view, by name: a texture path such as "games/lottery/particles/finale_1", under which both
// the description and the picture are found. Effects move while the view's sprite is on the stage. The view adds them
// where it wants them.
//
// An effect that can't be loaded exists all the same, and shows nothing: a missing decoration keeps no screen from
// opening.
class ParticleHelper : public virtual Object {
 public:
  // The view holds the helper, and disposes it.
  ParticleHelper(SpriteXAbstract* sprite, Txman* txman);
  ~ParticleHelper() override;

  // These call back once all effects are loaded.
  void loadParticles(const std::vector<std::string>& names, const Callback<void()>& ready);
  // The description may have another name than the picture, which may be a skin's own.
  void loadParticle(const std::string& name, const Callback<void()>& ready, const std::string& nameDescription = {});

  // Effects are stopped at first. Both functions return the effect, or null if it isn't loaded.
  glaze::ParticleSystem* startParticle(const std::string& name);
  glaze::ParticleSystem* stopParticle(const std::string& name);
  void disposeParticle(const std::string& name);

 protected:
  void onDispose() override;

 private:
  void onDescription(const std::string& name, const KeptCallback<void()>& ready, const platform::Xml& description);
  void enterFrame(double dsecond);
  glaze::ParticleSystem* particle(const std::string& name) const;

  Weak<SpriteXAbstract> m_sprite;
  Weak<Txman> m_txman;
  std::map<std::string, Ref<glaze::ParticleSystem>> m_mp_name_particle;
  Ref<glaze::AnimationClock> m_clock;  // null while there are no effects
  std::vector<Ref<Qloader>> m_rgqloader;
};

}  // namespace display
