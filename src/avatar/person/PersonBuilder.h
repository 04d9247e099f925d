#pragma once

#include "avatar/clothing/ClothingManager.h"
#include "server/gameserver/messages/MessageBody.h"

namespace platform {
class Group;
}
namespace server {
class PlayerFull;
}

namespace avatar {

class LoadAnimation;

// Builds a player's person, and dresses it by clothes messages. It owns the person and its clothing manager.
class PersonBuilder : public virtual Object {
 public:
  PersonBuilder(PlayerFull* player, Ref<Person> person, ClothingManager::Renderer renderer);
  // Builds a person of the main renderer.
  explicit PersonBuilder(PlayerFull* player);

  Person* getPerson() const { return m_person; }
  ClothingManager* getClothingManager() const { return m_clothingManager; }
  // How far the building is, from 0 to 1. It never goes back.
  double getProgress() const { return m_progress; }

  // Fires when the building has advanced, with its progress in percent.
  Event<int32_t> progress;
  // Fires when the person is built, and after every later change of clothes.
  Event<> complete;
  // Fires when an item couldn't be loaded. The building goes on.
  Event<> error;

  // Dresses the person. With `useAvatarCASK` all items come in one file, if the player has one, from `path` or the
  // players' folders. Throws for a message that can't be read.
  void load(const MessageBody& clothesMessage, bool useAvatarCASK = false,
            platform::Group* loadAnimationParent = nullptr, const std::string& path = {});

 protected:
  ~PersonBuilder() override;
  void onDispose() override;

 private:
  void buildFromMessage();
  void buildFromCASK(const std::string& url);
  void onDownload(double fraction);
  void onAvatarFile(platform::Clip* movie);
  void updateProgress();
  void onLoadFailed();
  void onClothesLoaded();
  void stopLoadAnimation();

  const Ref<PlayerFull> m_player;
  const Ref<Person> m_person;
  const Ref<ClothingManager> m_clothingManager;
  MessageBody m_clothesMessage;
  Ref<MovieLoad> m_loadAvatarFile;
  Ref<LoadAnimation> m_loadAnimation;
  double m_progress = 0;
  enum class State { Idle, Unpacking, FromFile, FromMessage } m_state = State::Idle;
};

}  // namespace avatar
