/*
 * Loads particle effects by name and moves them with the frames of the view's sprite. A load
 * fetches the description, and onDescription then builds the effect with a texture from Txman and
 * enters it in the map and the clock. The clock and the frame listener exist just as long as the
 * map has entries: the first effect creates them and disposing the last removes them.
 */
#include "display/particles/ParticleHelper.h"

#include "core/helpers/Countdown.h"
#include "display/SpriteX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/loading/Qloadmgr.h"

namespace display {

ParticleHelper::ParticleHelper(SpriteXAbstract* sprite, Txman* txman) : m_sprite(sprite), m_txman(txman) {}

ParticleHelper::~ParticleHelper() = default;

void ParticleHelper::onDispose() {
  // The list is emptied before the loaders are cancelled, so nothing that a cancel sets off finds
  // them in it. Below, the name is copied because disposeParticle erases the entry that owns it.
  for (const Ref<Qloader>& qloader : std::exchange(m_rgqloader, {})) qloader->cancel();
  while (!m_mp_name_particle.empty()) disposeParticle(std::string(m_mp_name_particle.begin()->first));
}

void ParticleHelper::loadParticles(const std::vector<std::string>& names, const Callback<void()>& ready) {
  // Counts one finish per name, so a name given twice counts twice. This works because
  // onDescription calls back for an effect that exists already, too.
  auto all = make<Countdown>(nullptr, ready, names.size());
  for (const std::string& name : names) loadParticle(name, {all.get(), &Countdown::oneFinished});
}

void ParticleHelper::loadParticle(const std::string& name, const Callback<void()>& ready,
                                  const std::string& nameDescription) {
  if (fDisposed()) return;
  KeptCallback<void()> kept = ready;
  // Drops the loaders that are done with, else the list would grow with every load until the
  // helper is disposed.
  std::erase_if(m_rgqloader, [](const Ref<Qloader>& qloader) { return qloader->fDisposed(); });
  m_rgqloader.push_back(
      Qloadmgr::addFile(text(ManifestTexture::urlShared(), nameDescription.empty() ? name : nameDescription, ".pex"),
                        {this, &ParticleHelper::onDescription, name, kept}));
}

void ParticleHelper::onDescription(const std::string& name, const KeptCallback<void()>& ready,
                                   const platform::Xml& description) {
  // Without the view or its textures the load ends here, and `ready` isn't called.
  if (!m_txman || !m_sprite) return;
  // A name that is loaded already keeps its effect, so pointers that the view got earlier stay
  // valid.
  if (!particle(name)) {
    if (!m_clock) {
      m_clock = make<glaze::AnimationClock>();
      m_sprite->onEnterFrame({this, &ParticleHelper::enterFrame});
    }
    Ref<glaze::ParticleSystem>& particle = m_mp_name_particle[name];
    particle = glaze::ParticleSystem::fromDescription(description, m_txman->create(name), name);
    m_clock->add(particle);
  }
  ready.callback()();
}

void ParticleHelper::enterFrame(double dsecond) {
  m_clock->advance(dsecond);
}

glaze::ParticleSystem* ParticleHelper::particle(const std::string& name) const {
  auto found = m_mp_name_particle.find(name);
  return found == m_mp_name_particle.end() ? nullptr : found->second.get();
}

glaze::ParticleSystem* ParticleHelper::startParticle(const std::string& name) {
  glaze::ParticleSystem* particle = this->particle(name);
  if (particle) particle->start();
  return particle;
}

glaze::ParticleSystem* ParticleHelper::stopParticle(const std::string& name) {
  glaze::ParticleSystem* particle = this->particle(name);
  if (particle) particle->stop();
  return particle;
}

void ParticleHelper::disposeParticle(const std::string& name) {
  auto found = m_mp_name_particle.find(name);
  if (found == m_mp_name_particle.end()) return;
  // Keeps the effect alive past its removal from the map. It leaves the clock and its parent
  // before it is disposed, so neither is left with a disposed effect.
  Ref<glaze::ParticleSystem> particle = found->second;
  m_mp_name_particle.erase(found);
  m_clock->remove(particle);
  particle->removeFromParent();
  if (m_mp_name_particle.empty()) {
    // The sprite may be gone before the helper, and its frame listeners with it.
    if (m_sprite) m_sprite->offEnterFrame({this, &ParticleHelper::enterFrame});
    m_clock = nullptr;
  }
  particle->dispose();
}

}  // namespace display
