#pragma once

#include "games/quimble/shared/MainBase.h"

namespace quimble {

// Asks the server whether the player has played the tutorial, until it says anything. If he hasn't, he is sent there.
class LobbyInitializer : public SubscriberBase {
 public:
  LobbyInitializer(Autocleaner* owner, const Callback<void()>& functionCreateContent);

 private:
  void requestTutorial();
  void onPush(const ServerpushQuimble& serverpush);

  const Callback<void()> m_functionCreateContent;
};

class LobbyMain : public MainBase {
 public:
  inline static Weak<LobbyMain> instance;

  explicit LobbyMain(Container* content) : MainBase(content, false) { instance = this; }

  std::string roomUrl() const override { return MainBase::roomUrl() + AssetsManager::QUIMBLE_LOBBY; }

 private:
  void includeCustomClasses(IOCManager& container) override;
  std::string_view getCustomIOCClass() const override;
  void addAssetsToLoad(AssetRequestList& requests) override;
  void onAssetsLoaded(const Resources& resources) override;
  void onStartupCompleted() override;
  void destroy() override;
};

}  // namespace quimble
