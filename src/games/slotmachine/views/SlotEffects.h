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

// The particle effects of a record, list by list. It is the frontmost of their four layers; the view puts the others
// where they belong. Nobody waits for effects: until they have come, nothing shows.
class SlotEffects : public SpriteView {
 public:
  using List = Particles ConfigSlotMachine::*;

  SlotEffects(Autocleaner* owner, const Layout& layout);
  ~SlotEffects() override;

  Container* layer(KparticleLoc z) { return z == KparticleLoc::ZInFront ? this : m_rglayer[int(z)].get(); }

  // From their beginning, for as long as their files say; the second moves them first.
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
