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

// The particle effects of a view, by their names: texture paths such as "games/lottery/particles/finale_1", which the
// description and the picture share. They move while the view's sprite is on the stage. The view adds them where it
// wants them.
//
// An effect that can't be loaded is there all the same, and shows nothing: a missing decoration keeps no screen from
// opening.
class ParticleHelper : public virtual Object {
 public:
  // The view holds this, and disposes it.
  ParticleHelper(SpriteXAbstract* sprite, Txman* txman);
  ~ParticleHelper() override;

  // Call back once all of them are there.
  void loadParticles(const std::vector<std::string>& names, const Callback<void()>& ready);
  // The description may lie under another name than the picture: a skin's own.
  void loadParticle(const std::string& name, const Callback<void()>& ready, const std::string& nameDescription = {});

  // Effects come stopped. Both return the effect; none when it isn't loaded.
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
  Ref<glaze::AnimationClock> m_clock;  // while there are effects
  std::vector<Ref<Qloader>> m_rgqloader;
};

}  // namespace display
