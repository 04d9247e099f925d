#pragma once

#include "games/quimble/framework/MVCManager.h"
#include "games/quimble/server/MessageManager.h"
#include "games/quimble/shared/AssetsManager.h"

// Controllers that the screens of lobby and game share.
namespace quimble {

constexpr Rect kRcRoom{0, 0, 2880, 2160};
constexpr uint32_t kColorGold = 0xFFD966, kColorInk = 0x2B1724;

// The full name of one of the game's textures: "common/panel" gives "games/quimble/common/panel".
std::string tx(std::string_view name);
// The style of the buttons "primary", "secondary" or "cell".
BuilderStyleButtonTx buildButton(std::string_view name, double sizeText = 76);
FString nameOfIsland(int32_t island);
void playSfx(const std::string& id);
QuimbleGlazeUILayerManager* layers();

// The base of the screens. It hears messages and keys for as long as it lives, and may consist of other controllers.
class ScreenController : public Controller {
 public:
  using Controller::Controller;

 protected:
  using Handler = Callback<void(const MultiplayerMessage&)>;

  void onDispose() override;
  void listen(const std::string& type, const Handler& handler);
  void listenToKeys();
  virtual void onKey(int) {}
  // Logs that a message makes no sense.
  static void reject(const MultiplayerMessage& message);

  // Adds a part on top of this view. The maps know its controller as `name` + "Controller".
  template <class C>
  Ref<C> addPart(const std::string& name, const Parameters& parameters = {}) {
    Ref<C> part = MVCManager::current->getControllerById<C>(name + "Controller", name, parameters, this);
    view->addChild(part->view);
    return part;
  }

 private:
  std::vector<std::pair<std::string, Handler>> m_handlers;
};

// The backdrop, with the host in the lower left corner.
class Scenery : public View {
 public:
  Scenery(Autocleaner* owner, const std::string& txnameBackdrop);
  ~Scenery() override;

  // Plays an animation of the host: "cheer", "wave" or "shrug".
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
  // Moves the loading bar, but never backwards.
  void updateProgress(double fraction) override;
  void hideLoading(const Callback<void()>& completion);

 private:
  void build() override;

  double m_start = 0, m_end = 1, m_shown = 0;
  Ref<DisplayObject> m_bar;
};

// The help button in the upper right corner, and its page with the rules.
class HelpController : public Controller {
 public:
  using Controller::Controller;

 private:
  void build() override;
  void open();
};

// Opens the casino's message boxes, one at a time.
class PopupManager : public FObject {
 public:
  inline static Weak<PopupManager> current;

  using FObject::FObject;

  void notice(const FString& stTitle, const FString& stMessage, const Callback<void()>& functionDismissed = nullptr);
  void close() { autoclean().disposeChildren(); }

 private:
  void call(const Callback<void()>& function) { function(); }
};

// Shows what the host says, in a bubble that stays until it is removed.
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
