/*
 * Loads the particle effects that a machine's configuration lists, and plays them by list. The
 * constructor requests each file and gives the callback its list, layer and place. An effect that
 * arrives is put into its layer and recorded with its list, and the playing methods go through
 * these records.
 */
#include "games/slotmachine/views/SlotEffects.h"

#include "base/Text.h"
#include "display/particles/ParticleHelper.h"
#include "platform/glaze/ParticleSystem.h"

namespace slotmachine {

SlotEffects::SlotEffects(Autocleaner* owner, const Layout& layout)
    : SpriteView(owner), m_helper(make<ParticleHelper>(this, txman())) {
  setTouchable(false);
  for (const ParticleFamily& family : kParticleFamilies) {
    int number = 0;
    // Numbers and keys lie over what goes on for long.
    auto layerOf = [&](KparticleLoc z) {
      return family.fLasts && z == KparticleLoc::ZInFront ? KparticleLoc::ZBehindButtons : z;
    };
    for (const DataParticle& particle : layout.config.*family.particles) {
      // The numbers start at 1 in each family, so an entry's place in the configured list decides
      // which file it gets.
      std::string stEnd = text("/particles/", family.name, "_", ++number), name = kTxDefaults + stEnd;
      m_helper->loadParticle(name,
                             {this, &SlotEffects::onLoaded, family.particles, name, layerOf(particle.z),
                              layout.locationOf(family, particle)},
                             layout.config.textureBasePath() + stEnd);
    }
  }
}

SlotEffects::~SlotEffects() = default;

void SlotEffects::onDispose() {
  m_rgeffect.clear();
  m_helper->dispose();
  SpriteView::onDispose();
}

void SlotEffects::onLoaded(List list, const std::string& name, KparticleLoc z, Point at) {
  glaze::ParticleSystem* effect = m_helper->stopParticle(name);
  effect->setPosition(at.x, at.y);
  layer(z)->addChild(effect);
  m_rgeffect.emplace_back(list, effect);
}

void SlotEffects::burst(List list) {
  for (auto [listOf, effect] : m_rgeffect) {
    if (listOf == list) effect->start();
  }
}

void SlotEffects::burstAt(List list, Point at) {
  for (auto [listOf, effect] : m_rgeffect) {
    // The effects stay at the new place, so a later `burst` of this list plays there too.
    if (listOf == list) effect->setPosition(at.x, at.y);
  }
  burst(list);
}

void SlotEffects::setLasting(List list, bool fOn) {
  for (auto [listOf, effect] : m_rgeffect) {
    // Effects that are already in the wanted state are left alone, so a repeated call doesn't
    // restart them.
    if (listOf != list || effect->fEmitting() == fOn) continue;
    fOn ? effect->start(glaze::ParticleSystem::kEndless) : effect->stop();
  }
}

}  // namespace slotmachine
