/*
 * Loads the descriptions of the game's particle systems and plays them as groups. The loader
 * queues a file for each system and keeps an entry for it, which the callback fills in later. A
 * group takes from the loader whatever has arrived when it is made, drives those systems each
 * frame, and removes itself when its time is over.
 */
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"

#include <cmath>

#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine::hidden {

namespace shoParticleSystems_cpp {

// The name of a particle system is that of its group with one of these endings. Its files have the same name in lower
// case.
constexpr struct {
  std::string_view name;
  // Unused places are null and end the list. An empty text is a real ending: it gives a single
  // system that has the group's own name.
  const char* endings[5];
} kGroups[] = {
    {"cases_unlock", {"_centerhalo", "_centerCircle", "_centerSplash", "_dust", "_starsSplash"}},
    {"clues_indicator", {"_centerHalo", "_circle", "_shine"}},
    {"coin_trail", {"_borderExplo", "_star", "_starExplo", "_starGravity"}},
    {"emptyUrm", {"_halo", "_haloVariation", "_moth", "_moth2"}},
    {"locket_unlock", {"_dust", "_star"}},
    {"object_unlock", {"_centerHalo", "_centerSplash", "_starsSplash"}},
    {"payline_trail_head", {""}},
    {"payline_trail_tail", {""}},
    {"prize_symbols_border", {"_CenterShine", "_StarExplo", "_h", "_v"}},
    {"prize_symbols_border_reminder", {"_h", "_v"}},
    {"winner", {"_h", "_v"}},
};

}  // namespace shoParticleSystems_cpp

void SHOParticleSystemsLoader::initialize(Txman* txman) {
  for (const auto& group : shoParticleSystems_cpp::kGroups) {
    for (const char* ending : group.endings) {
      if (!ending) break;
      std::string txname = tx("particles/" + lowerCase(text(group.name, ending)));
      // The callback gets the index of the entry that is pushed right below. An index stays valid
      // while the vector grows, which a pointer to the entry would not.
      Qloadmgr::addFile(text(ManifestTexture::urlShared(), txname, ".pex"),
                        {this, &SHOParticleSystemsLoader::onDescription, int(m_rgsystem.size())});
      m_rgsystem.push_back({group.name, txname, txman->create(txname)});
    }
  }
}

std::vector<Ref<glaze::ParticleSystem>> SHOParticleSystemsLoader::getParticlesSystemsFromGroupName(
    std::string_view groupName) const {
  std::vector<Ref<glaze::ParticleSystem>> rgsystem;
  for (const System& system : m_rgsystem) {
    // Systems are looked up by group in the order of the table. One whose description is still
    // missing is left out, so an effect may play in part, or show nothing at all.
    if (system.groupName != groupName || system.description.fNone()) continue;
    rgsystem.push_back(glaze::ParticleSystem::fromDescription(system.description, system.texture, system.txname));
  }
  return rgsystem;
}

SHOParticleSystemsGroup::SHOParticleSystemsGroup(const SHOParticleSystemsLoader& loader, std::string_view groupName,
                                                 double secondsEmitting, double secondsDestroy)
    : m_rgsystem(loader.getParticlesSystemsFromGroupName(groupName)),
      m_secondsLeft(secondsDestroy == kEndless ? INFINITY : secondsDestroy) {
  for (glaze::ParticleSystem* system : m_rgsystem) {
    addChild(system);
    system->start(secondsEmitting);
  }
  setTouchable(false);
  onEnterFrame({this, &SHOParticleSystemsGroup::advance});
}

SHOParticleSystemsGroup::~SHOParticleSystemsGroup() = default;

// The setters only store the point. It reaches the particle systems in the next advance().
NumberField SHOParticleSystemsGroup::number(std::string_view name) {
  using Self = SHOParticleSystemsGroup;
  if (name == "emitterX") return {{this, &Self::emitterX}, {this, &Self::setEmitterX}};
  if (name == "emitterY") return {{this, &Self::emitterY}, {this, &Self::setEmitterY}};
  return Container::number(name);
}

void SHOParticleSystemsGroup::advance(double dsecond) {
  for (glaze::ParticleSystem* system : m_rgsystem) {
    // The emitter is moved before the systems advance, so that particles born in this frame
    // already appear at the new point.
    system->setEmitterX(m_emitter.x);
    system->setEmitterY(m_emitter.y);
    system->advance(dsecond);
  }
  if ((m_secondsLeft -= dsecond) <= 0) removeFromParent(true);
}

}  // namespace slotmachine::hidden
