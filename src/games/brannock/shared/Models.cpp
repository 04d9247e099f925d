/*
 * Holds the models behind cards, open dialogs and particle effects. Card data and pictures live in
 * the context's cache, and are looked up there before anything is loaded. Loads of data and
 * particles end in callbacks, which first check that their owner still exists, since it may have
 * been disposed meanwhile. Particles pass from burst to start to onComplete, and advance with the
 * clock that update drives.
 */
#include "games/brannock/shared/Models.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "games/brannock/shared/View.h"
#include "platform/formats/Json.h"
#include "platform/glaze/AnimationClock.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/game_context/URLs.h"
#include "services/loading/Asset.h"
#include "services/loading/Qloader.h"
#include "services/loading/Qloadmgr.h"

namespace brannock {

void LoadCardDataCommand(Context& context, const Record&) {
  context.get<CardsModel>().load();
}

void CardsModel::load() {
  if (!context.cache().data.fEmpty()) return context.send(DataEvent::CARD_DATA_LOADED);
  Qloadmgr::addFile(text(URLs::urlMain(), "brannock/", StaticSettings::CACHE_JSON_FILE_NAME),
                    {this, &CardsModel::onLoaded});
}

void CardsModel::onLoaded(const platform::Json& json) {
  if (fDisposed()) return;
  // A result without cards leaves the cache empty, so a later load() asks for the file again.
  context.cache().data = CardSet::read(json);
  if (!context.cache().data.fEmpty()) return context.send(DataEvent::CARD_DATA_LOADED);
  Output::warn(this, "The card data has no cards");
  context.send(DataEvent::DATA_LOAD_FAILED);
}

// Persons keep their names. Those of powers follow the player's language.
FString AbilitiesModel::nameOf(const CardData& card) {
  if (!card.id) return say("card.unknown");
  // A power named "Big Hit" gives the key qy.brannock.card.name.big_hit; without such a text, the
  // name from the data is shown.
  std::string stkey = text("qy.brannock.card.name.", lowerCase(card.stName));
  std::ranges::replace(stkey, ' ', '_');
  return !card.fPlayer() && LString::fKeyExists(stkey) ? LS(stkey) : FS(card.stName);
}

FString AbilitiesModel::describe(const CardData& card) {
  if (card.fPlayer()) return say("card.beats", brannock::nameOf(preyOf(card.position)));
  return say(text("card.power.", int(card.power)), card.value);
}

glaze::Texture* CardManager::pictureOf(Context& context, int32_t id, Txman* txman) {
  constexpr std::size_t kKeptMost = 100;
  BrannockCache& cache = context.cache();
  if (!cache.data.has(id)) return txman->create(tx("cards/player_default_image"));
  if (auto found = cache.cardImages.find(id); found != cache.cardImages.end()) return found->second;
  // The first 100 pictures belong to the cache's manager. Later ones belong to the caller's and
  // are not entered in the map, which could otherwise hand out textures already released.
  bool fKept = cache.cardImages.size() < kKeptMost;
  std::string url = text(ManifestTexture::urlImagePathOffset(), "i/qy/games/brannock_football/cards/", id, ".png");
  glaze::Texture* texture = (fKept ? cache.txman.get() : txman)->createFromPng(url, kSizePicture.x, kSizePicture.y);
  if (fKept) cache.cardImages[id] = texture;
  return texture;
}

void DialogModel::push(View* view) {
  // Taking the view out first keeps it from being listed twice, and moves a reopened one to the
  // top.
  remove(view);
  m_rgview.emplace_back(view);
}

void DialogModel::remove(View* view) {
  std::erase_if(m_rgview, [&](View* open) { return !open || open == view || open->fDisposed(); });
}

View* DialogModel::top() {
  // Matches no open view, and so just drops the entries of views that are gone.
  remove(nullptr);
  return m_rgview.empty() ? nullptr : m_rgview.back().get();
}

BrannockEffectManager::BrannockEffectManager(Context& context)
    : Model(context), m_clock(make<glaze::AnimationClock>()) {
  context.assets->updateManager->register_(this);
}

void BrannockEffectManager::onDispose() {
  // Unregistered first, so that no update reaches the clock once it is disposed.
  context.assets->updateManager->forceUnregister(this);
  m_clock->dispose();
  Model::onDispose();
}

void BrannockEffectManager::update(double dsecond) {
  m_clock->advance(dsecond);
}

void BrannockEffectManager::burst(std::string_view stEffect, Container* parent, Point at) {
  // Layers are numbered from 1 without gaps: the first name missing from the manifest ends the
  // effect.
  for (int layer = 1;; ++layer) {
    std::string name = tx("particles/", stEffect, "_", layer);
    if (!ManifestTexture::fTxnameInLoadedManifest(name)) return;
    context.assets->getParticle(name, {this, &BrannockEffectManager::start, Weak<Container>(parent), at});
  }
}

void BrannockEffectManager::start(const Weak<Container>& parent, Point at, glaze::ParticleSystem* particles) {
  if (fDisposed() || !parent || parent->fDisposed()) return;
  particles->setPosition(at.x, at.y);
  particles->onEvent("complete", {this, &BrannockEffectManager::onComplete});
  parent->addChild(particles);
  m_clock->add(particles);
  particles->start();
}

void BrannockEffectManager::onComplete(glaze::NamedEvent& event) {
  // The reference keeps the particles alive while clock and parent let go of them.
  Ref<glaze::ParticleSystem> particles = static_cast<glaze::ParticleSystem*>(event.target);
  m_clock->remove(particles);
  particles->removeFromParent(true);
}

}  // namespace brannock
