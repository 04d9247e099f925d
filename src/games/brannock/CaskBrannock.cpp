/*
 * Makes the Mav and the view for the match and for the lobby, and joins the two through the root.
 * Build waits a frame, makes the view and starts it; when the view calls back, Build passes it on
 * to the place's callback. The match's view calls back after loading and makes its root when it is
 * added to the stage, whereas the lobby's view calls back first and loads afterwards. In both, the
 * Mav gets the root before init runs, so that its subscriptions are in place by then.
 */
#include "games/brannock/CaskBrannock.h"

#include "app/room_interface/Roomplayers.h"
#include "core/debugging/Output.h"
#include "games/brannock/game/BrannockGame.h"
#include "games/brannock/lobby/BrannockLobby.h"
#include "games/brannock/server/Serverpushes.h"
#include "games/brannock/shared/BrannockStage.h"
#include "games/brannock/shared/LoadingDisplay.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/font_loading/Kfont.h"

// The rooms of the lobby and of the match. Each has a Mav that passes the server's pushes to the place's root, and a
// view that first loads the assets and then makes that root.
namespace brannock {
namespace caskBrannock_cpp {

// Holds the root weakly, because the root belongs to the view and can end before the Mav does. The
// handlers therefore test m_root before they use it.
class MavRoomBrannock : public MavRoom {
 public:
  using MavRoom::MavRoom;
  void game(BrannockGame* root) {
    m_root = root;
    subscribeVector(Roomplayers::instance()->rgplayer(), {this, &MavRoomBrannock::onPlayers}, true);
    relay<ServerpushGameStateUpdate, ServerpushCards, ServerpushOpponentDrawCards, ServerpushOpponentSetCard,
          ServerpushRevealCards, ServerpushEffectActionRequest, ServerpushDiscards, ServerpushPATClash,
          ServerpushCardMovement, ServerpushOpponentPAT>();
  }

 private:
  // The fold over the comma makes one subscription for each type in the pack. All of them end in
  // the same onPush, so a further kind of push needs no more than its name in the list above.
  template <class... Pushes>
  void relay() {
    (subscribeServerpush<Pushes>({this, &MavRoomBrannock::onPush}), ...);
  }
  void onPlayers() {
    Output::trace(this, "PLAYERS CHANGED!");
    if (m_root) m_root->updatePlayers(Roomplayers::instance()->rgplayer()->vectorClone());
  }
  void onPush(const IServerpush& serverpush) {
    if (m_root) m_root->onMessageReceived(serverpush.getMsgBody());
  }

  Weak<BrannockGame> m_root;
};

class MavRoomBrannockLobby : public MavRoom {
 public:
  using MavRoom::MavRoom;
  void lobby(BrannockLobby* root) {
    m_root = root;
    subscribeServerpush<ServerpushPossibleMatch>({root, [](BrannockLobby* root, const IServerpush& serverpush) {
                                                    root->onPossibleMatch(serverpush.getMsgBody());
                                                  }});
    subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_fGuest, {root, &BrannockLobby::guestStatusChanged});
  }
  COMMAND(command_playVsAI)

 private:
  Weak<BrannockLobby> m_root;
};

// Does nothing until lobby() has set m_root, which happens when the lobby's assets have been
// loaded.
void MavRoomBrannockLobby::command_playVsAI() {
  if (m_root) m_root->testGoToAIGame();
}

// The base of both views, which are as large as the game's stage.
class ViewRoomFootball : public ViewRoom {
 public:
  double width() const override { return m_area.width; }
  double height() const override { return m_area.height; }

 protected:
  explicit ViewRoomFootball(Autocleaner* owner) : ViewRoom(owner) { setClipRect(m_area); }

  // Works in two steps: the fonts are registered first, and their completion calls loadManifests,
  // which gets onComplete passed along. The manager is kept in m_assets because addRoot needs it
  // later.
  void load(const Ref<BrannockAssetManager>& assets, const Callback<void()>& onComplete) {
    m_assets = assets;
    Kfont::ensureMultipleRegister({Kfont::ArialBlack, Kfont::Digital, Kfont::NeuzeitGro, Kfont::NeuzeitGroBla,
                                   Kfont::NeuzeitGroBold, Kfont::NeuzeitGroFamilyBold, Kfont::NeuzeitGroLig},
                                  {assets.get(), &BrannockAssetManager::loadManifests, onComplete});
  }

  // Call it after load, which sets m_assets, and when the view is on the stage, since the update
  // manager is set up with stage().
  template <class R>
  R* addRoot() {
    m_assets->initUpdateManager(stage());
    Ref<R> root = make<R>(this, m_assets);
    addChild(root);
    onKeyPressed({root.get(), &Root::onKey});
    return root;
  }

 private:
  const Rect m_area = BrannockStage::area();
  Ref<BrannockAssetManager> m_assets;
};

// The view of the match. It is shown when everything has been loaded.
class ViewRoomBrannock : public ViewRoomFootball {
 public:
  ViewRoomBrannock(Autocleaner* owner, MavRoomBrannock* mav) : ViewRoomFootball(owner), m_mav(mav) {}
  void start(const Callback<void()>& handOver) {
    // Listens before loading starts, because handOver leads to the view being shown and the notice
    // must not be missed.
    onNotice(Notice::AddedToStage, {this, &ViewRoomBrannock::onAddedToStage});
    load(make<BrannockGameAssetManager>(this, txman()), handOver);
  }

 private:
  void onAddedToStage() {
    // Stops listening first, so that a view added to the stage a second time doesn't make a second
    // root.
    offNotice(Notice::AddedToStage, {this, &ViewRoomBrannock::onAddedToStage});
    BrannockGame* root = addRoot<BrannockGame>();
    m_mav->game(root);
    root->init();
  }

  const Ref<MavRoomBrannock> m_mav;
};

// The view of the lobby. It is shown at once, with its own loading display.
class ViewRoomBrannockLobby : public ViewRoomFootball {
 public:
  ViewRoomBrannockLobby(Autocleaner* owner, MavRoomBrannockLobby* mav) : ViewRoomFootball(owner), m_mav(mav) {}
  void start(const Callback<void()>& handOver) {
    handOver();
    // The callback behind handOver may dispose of this view, and then nothing more may be added to
    // it or loaded for it.
    if (fDisposed()) return;
    addChild(m_loadingDisplay = make<LoadingDisplay>(this));
    load(make<BrannockLobbyAssetManager>(this, txman(), m_loadingDisplay), {this, &ViewRoomBrannockLobby::onLoaded});
  }

 private:
  void onLoaded() {
    Output::trace(this, "INITIALIZING GAME");
    BrannockLobby* root = addRoot<BrannockLobby>();
    m_mav->lobby(root);
    root->init();
    takeAway(m_loadingDisplay);
  }

  const Ref<MavRoomBrannockLobby> m_mav;
  Ref<LoadingDisplay> m_loadingDisplay;
};

// Makes the view in the next frame. If it is cancelled, the view ends at once, so that the next place can have the
// cache.
template <class V, class M>
class Build : public CancellableForAutoclean {
 public:
  // The cast is unchecked, so M must be the class that the same place's buildMav makes. The wait
  // for the next frame lets the caller receive this object before functionCallback can run.
  Build(Autocleaner* owner, MavRoom* mav, const ComponentPlace::Built& functionCallback)
      : CancellableForAutoclean(owner), m_mav(static_cast<M*>(mav)), m_functionCallback(functionCallback) {
    Delayer::nextFrame({this, &Build::makeView});
  }

 private:
  void makeView() {
    if (fCancelled()) return;
    // The local reference keeps the view alive during start. The lobby's start calls handOver at
    // once, which empties m_view, and then goes on using the view.
    Ref<V> view = m_view = make<V>(autocleanOwner(), m_mav);
    view->start({this, &Build::handOver});
  }
  // Empties m_view before dispose, because onDispose takes away the view it finds there. A view
  // that has been handed over thus outlives its Build, and a second call finds null and passes
  // nothing on.
  void handOver() {
    Ref<V> view = std::exchange(m_view, nullptr);
    dispose();
    if (view) m_functionCallback(view);
  }
  void onDispose() override {
    takeAway(m_view);
    CancellableForAutoclean::onDispose();
  }

  const Ref<M> m_mav;
  const ComponentPlace::Built m_functionCallback;
  Ref<V> m_view;
};

}  // namespace caskBrannock_cpp

Ref<MavRoom> CaskBrannock::buildMav(Autocleaner* owner, Room* room) {
  return make<caskBrannock_cpp::MavRoomBrannock>(owner, room);
}

Ref<Cancellable> CaskBrannock::buildView(Autocleaner* owner, MavRoom* mav, const Built& functionCallback) {
  using namespace caskBrannock_cpp;
  return make<Build<ViewRoomBrannock, MavRoomBrannock>>(owner, mav, functionCallback);
}

Ref<MavRoom> CaskBrannockLobby::buildMav(Autocleaner* owner, Room* room) {
  return make<caskBrannock_cpp::MavRoomBrannockLobby>(owner, room);
}

Ref<Cancellable> CaskBrannockLobby::buildView(Autocleaner* owner, MavRoom* mav, const Built& functionCallback) {
  using namespace caskBrannock_cpp;
  return make<Build<ViewRoomBrannockLobby, MavRoomBrannockLobby>>(owner, mav, functionCallback);
}

}  // namespace brannock
