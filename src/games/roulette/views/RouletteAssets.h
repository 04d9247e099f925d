#pragma once

#include "app/model_view/SpriteView.h"
#include "games/roulette/views/RouletteSounds.h"

namespace display {
class ParticleHelper;
}

namespace roulette {

// The table's pictures, animations, effects and sounds, by their names within its folder. It is also the layer in which
// effects are shown, above everything else.
class RouletteAssets : public SpriteView {
 public:
  explicit RouletteAssets(Autocleaner* owner);
  ~RouletteAssets() override;

  const Ref<RouletteSounds> sounds = make<RouletteSounds>(this);

  static std::string txname(std::string_view name) { return text("games/roulette/casino/", name); }
  Ref<SpriteArmature> getArmature(const std::string& name);
  // Plays an animation once, and removes it.
  void flash(const std::string& name, Container* parent, Point at, double rotation = 0);
  // Plays all effects for a moment whose names begin with `stStart`.
  void burst(std::string_view stStart, Point at, double seconds, double scale = 1);

 private:
  void onDispose() override;

  Ref<ParticleHelper> m_particles;
};

}  // namespace roulette
