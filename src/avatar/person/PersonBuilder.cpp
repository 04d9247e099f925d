#include "avatar/person/PersonBuilder.h"

#include "avatar/animation/ChangeAnimation.h"
#include "avatar/loading/MovieLoad.h"
#include "avatar/person/Person.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/URLs.h"

namespace avatar {

PersonBuilder::PersonBuilder(PlayerFull* player)
    : PersonBuilder(player, make<Person>(int32_t(player->dbvalueBodytype()), player->userid()),
                    ClothingManager::Renderer::Main) {}

PersonBuilder::PersonBuilder(PlayerFull* player, Ref<Person> person, ClothingManager::Renderer renderer)
    : m_player(player), m_person(std::move(person)), m_clothingManager(make<ClothingManager>(m_person, renderer)) {
  m_clothingManager->enabled = false;
  m_person->itemLoaded.add({this, &PersonBuilder::updateProgress});
  m_person->loadFailed.add({this, &PersonBuilder::onLoadFailed});
  m_clothingManager->changeComplete.add({this, &PersonBuilder::onClothesLoaded});
}

PersonBuilder::~PersonBuilder() = default;

void PersonBuilder::onDispose() {
  stopLoadAnimation();
  m_loadAvatarFile = nullptr;
  m_clothesMessage = {};
  m_clothingManager->dispose();
  m_person->dispose();
}

void PersonBuilder::load(const MessageBody& clothesMessage, bool useAvatarCASK, platform::Group* loadAnimationParent,
                         const std::string& path) {
  constexpr uint32_t kHasAvatarFile = 0x10;
  m_progress = 0;
  m_clothesMessage = clothesMessage;
  m_loadAvatarFile = nullptr;
  if (loadAnimationParent) {
    stopLoadAnimation();
    m_loadAnimation = make<LoadAnimation>(m_person);
    m_loadAnimation->start();
    loadAnimationParent->addChild(m_loadAnimation);
  }
  if (useAvatarCASK && m_player->dbvalueImagetypes() & kHasAvatarFile) {
    buildFromCASK(text(path.empty() ? URLs::urlCdnDynamicPersonal() : path, m_player->url(),
                       "/avatar.cask?v=", m_player->versionImage()));
  } else {
    buildFromMessage();
  }
}

void PersonBuilder::buildFromMessage() {
  if (!m_clothesMessage) return;
  m_state = State::FromMessage;
  m_clothingManager->enabled = true;
  MessageBody msg = std::exchange(m_clothesMessage, {});
  try {
    m_clothingManager->readFromClothesMessage(msg, URLs::urlImage());
  } catch (const Error&) {
    m_person->removeAllItems(false);
    m_clothingManager->clear();
    m_clothingManager->readFromClothesMessage(msg, URLs::urlImage());
  }
}

void PersonBuilder::buildFromCASK(const std::string& url) {
  m_state = State::Unpacking;
  m_clothingManager->enabled = false;
  m_loadAvatarFile = make<MovieLoad>(url, MovieLoad::Complete{this, &PersonBuilder::onAvatarFile}, nullptr,
                                     Callback<void(double)>{this, &PersonBuilder::onDownload});
}

void PersonBuilder::onDownload(double fraction) {
  m_progress = 0.8 * fraction;
  if (m_loadAnimation) m_loadAnimation->setProgress(m_progress);
}

void PersonBuilder::onAvatarFile(platform::Clip* movie) {
  try {
    if (!movie) throw Error("it is missing");
    for (const platform::Xml& xml : readItemDocuments(*movie))
      m_person->addPackedItem(text(URLs::urlImage(), xml.attribute("url")), true, xml, movie);
    if (m_person->getWornItems().empty()) throw Error("Empty avatar.cask");
  } catch (const Error& error) {
    Output::warn(this, "can't use the avatar file of ", m_person->toString(), ": ", error.what());
    return buildFromMessage();
  }
  m_state = State::FromFile;
  updateProgress();
}

void PersonBuilder::updateProgress() {
  if (m_state == State::Idle || m_state == State::Unpacking) return;
  int32_t percent = m_person->getPercentLoaded();
  if (percent / 100.0 >= m_progress) {
    m_progress = percent / 100.0;
    progress.fire(percent);
    if (m_loadAnimation) m_loadAnimation->setProgress(0.99 * m_progress);
  }
  // What came in the file is corrected by the clothes message.
  if (percent == 100 && m_state == State::FromFile) m_clothesMessage ? buildFromMessage() : onClothesLoaded();
}

void PersonBuilder::onLoadFailed() {
  if (m_state != State::Idle) error.fire();
  updateProgress();
}

void PersonBuilder::onClothesLoaded() {
  m_state = State::Idle;
  if (m_loadAnimation) m_loadAnimation->setProgress(1);
  complete.fire();
}

void PersonBuilder::stopLoadAnimation() {
  if (!m_loadAnimation) return;
  m_loadAnimation->stop();
  std::exchange(m_loadAnimation, nullptr)->removeFromParent();
}

}  // namespace avatar
