#pragma once

#include "games/quimble/framework/MVCManager.h"
#include "games/quimble/server/MessageManager.h"
#include "games/quimble/shared/AssetsManager.h"

// What the screens of the lobby and of the game have in common.
namespace quimble {

constexpr Rect kRcRoom{0, 0, 2880, 2160};
constexpr uint32_t kColorGold = 0xFFD966, kColorInk = 0x2B1724;

// "common/panel" is the texture "games/quimble/common/panel".
std::string tx(std::string_view name);
// Of the buttons "primary", "secondary" or "cell".
BuilderStyleButtonTx buildButton(std::string_view name, double sizeText = 76);
FString nameOfIsland(int32_t island);
void playSfx(const std::string& id);
QuimbleGlazeUILayerManager* layers();

// A controller that hears messages and keys for as long as it lives, and may be made of others.
class ScreenController : public Controller {
 public:
  using Controller::Controller;

 protected:
  using Handler = Callback<void(const MultiplayerMessage&)>;

  void onDispose() override;
  void listen(const std::string& type, const Handler& handler);
  void listenToKeys();
  virtual void onKey(int) {}
  // Logs a message that makes no sense.
  static void reject(const MultiplayerMessage& message);

  // The part `name` + "Controller" of the maps, on top of this view.
  template <class C>
  Ref<C> addPart(const std::string& name, const Parameters& parameters = {}) {
    Ref<C> part = MVCManager::current->getControllerById<C>(name + "Controller", name, parameters, this);
    view->addChild(part->view);
    return part;
  }

 private:
  std::vector<std::pair<std::string, Handler>> m_handlers;
};

// A backdrop, and the host before it in the lower left corner.
class Scenery : public View {
 public:
  Scenery(Autocleaner* owner, const std::string& txnameBackdrop);
  ~Scenery() override;

  // "cheer", "wave" or "shrug".
  void act(const std::string& animation);

 private:
  void rest();

  Ref<SpriteArmature> m_host;
  Ref<Cancellable> m_acting;
};

class LoadingController : public Controller, public ProgressView {
 public:
  using Controller::Controller;

  ProgressView* getLoader() { return this; }
  void setRange(double start, double end) override;
  // The bar never runs backwards.
  void updateProgress(double fraction) override;
  void hideLoading(const Callback<void()>& completion);

 private:
  void build() override;

  double m_start = 0, m_end = 1, m_shown = 0;
  Ref<DisplayObject> m_bar;
};

// The button in the upper right corner, and its page of rules.
class HelpController : public Controller {
 public:
  using Controller::Controller;

 private:
  void build() override;
  void open();
};

// The casino's message boxes, one at a time.
class PopupManager : public FObject {
 public:
  inline static Weak<PopupManager> current;

  using FObject::FObject;

  void notice(const FString& stTitle, const FString& stMessage, const Callback<void()>& functionDismissed = nullptr);
  void close() { autoclean().disposeChildren(); }

 private:
  void call(const Callback<void()>& function) { function(); }
};

// What the host says, in a bubble that stays until it is taken away.
class TutorialManager : public FObject {
 public:
  inline static Weak<TutorialManager> current;

  using FObject::FObject;

  void show(const FString& st);
  void hide() { takeAway(m_bubble); }

 private:
  Ref<View> m_bubble;
};

}  // namespace quimble
