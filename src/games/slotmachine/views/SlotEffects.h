#pragma once

#include "app/model_view/SpriteView.h"
#include "games/slotmachine/model/Layout.h"

namespace display {
class ParticleHelper;
}
namespace glaze {
class ParticleSystem;
}

namespace slotmachine {
using namespace app;

// The particle effects of a machine. They are in four layers, of which this is the front one; the machine's view places
// the others. Nobody waits for effects: until they have been loaded, nothing is shown.
class SlotEffects : public SpriteView {
 public:
  using List = Particles ConfigSlotMachine::*;

  SlotEffects(Autocleaner* owner, const Layout& layout);
  ~SlotEffects() override;

  Container* layer(KparticleLoc z) { return z == KparticleLoc::ZInFront ? this : m_rglayer[int(z)].get(); }

  // These functions play a list of effects from the beginning, for as long as their files say. The second moves them to
  // a point first.
  void burst(List list);
  void burstAt(List list, Point at);
  void setLasting(List list, bool fOn);

 private:
  void onDispose() override;
  void onLoaded(List list, const std::string& name, KparticleLoc z, Point at);

  const Ref<ParticleHelper> m_helper;
  const Ref<Container> m_rglayer[3] = {make<Container>(), make<Container>(), make<Container>()};
  std::vector<std::pair<List, glaze::ParticleSystem*>> m_rgeffect;
};

}  // namespace slotmachine
