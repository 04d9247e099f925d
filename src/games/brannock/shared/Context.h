#pragma once

#include <map>
#include <typeindex>

#include "app/model_view/SpriteView.h"
#include "games/brannock/shared/AssetManagers.h"
#include "games/brannock/shared/Events.h"
#include "server/gameserver/messages/MessageBody.h"

// How a place of the game hangs together. Views show models and send events. A view's mediator passes those on to the
// context's channel, and makes the view follow what it hears there. A command is a function to which the name of an
// event is mapped:
//
//   command(GameEvent::JOIN_GAME, &SendJoinGameCommand);
//   mediate<Scoreboard>(&ScoreboardMediator);
//
//   void ScoreboardMediator(Mediator& mediator, Scoreboard& view) {
//     mediator.on(GameEvent::GAME_STATE_UPDATED, {&view, &Scoreboard::refresh});
//   }
//
// Only commands and mediators change models.
namespace brannock {

class Context;
class View;
struct Record;

using ViewClass = Ref<View> (*)(Context& context, const Record& record);

// The main tabs, in the order of their places in the top bar, and the two parts of Game Day.
enum class KbrannockLobbyTab { GameDay, Manage, Collection, Store, GameDaySubPractice, GameDaySubQuickPlay };

// The values that an event carries. Each event uses one or two of them.
struct Record {
  // The id of a card, a deck or a seat, or the code of a key.
  int32_t id = 0;
  int32_t count = 0;
  bool flag = false;
  CardIds cards;
  std::string name;
  FString st;
  Point at;
  MessageBody messageBody;
  ViewClass promptClass = nullptr, dialog = nullptr;
  bool visible = true, fadeIn = true;
  KbrannockLobbyTab klobbytab = KbrannockLobbyTab::GameDay;
  bool fStartSearch = false;
};

// A view that can have a mediator. Without one, nobody hears its events.
class Mediated : public SpriteView {
 public:
  using SpriteView::SpriteView;
  void send(EventName name, const Record& record = {}) { sent.fire(name, record); }
  Event<EventName, const Record&> sent;
};

// Connects a view to the context's channel. It ends with its view at the latest.
class Mediator : public SubscriberBase {
 public:
  using Listener = Callback<void(const Record&)>;
  Mediator(Context& context, Mediated& view);

  Context& context;
  void on(EventName name, const Listener& listener);
  // Calls the listener now, and whenever the event comes.
  void follow(EventName name, const Listener& listener);

 private:
  void onDispose() override;

  const Weak<Mediated> m_view;
  std::vector<std::pair<EventName, Listener>> m_rglistener;
};

class Context : public SubscriberBase {
 public:
  const Ref<BrannockAssetManager> assets;
  BrannockCache& cache() const { return *assets->cache; }

  void send(EventName name, const Record& record = {});
  // The context's only object of class T, which is made when it is first asked for.
  template <class T>
  T& get() {
    Ref<void>& single = m_mp_type_single[typeid(T)];
    if (!single) single = make<T>(*this);
    return *static_cast<T*>(single.get());
  }

  // These functions make and remove the mediator of a view that is mapped as `Manual`.
  void createMediator(Mediated* view);
  void removeMediator(Mediated* view);

 protected:
  using Command = void (*)(Context& context, const Record& record);
  // When a mediator is made: `Auto` does so when its view is added to the stage below the root, and removes it with the
  // view.
  enum Mode { Auto, Manual };

  Context(Mediated* root, BrannockAssetManager* assets);
  // Releases the cache.
  void onDispose() override;

  void command(EventName name, Command function) { m_mp_name_command[name] = function; }
  // Maps a class of views to its mediator. Without a function the mediator only passes the view's events on.
  template <class V>
  void mediate(std::type_identity_t<void (*)(Mediator&, V&)> wire = nullptr, Mode create = Auto, Mode remove = Auto) {
    auto call = [](AnyFunction function, Mediator& mediator, Mediated& view) {
      reinterpret_cast<decltype(wire)>(function)(mediator, static_cast<V&>(view));
    };
    m_mp_type_row[typeid(V)] = {reinterpret_cast<AnyFunction>(wire), call, create, remove};
  }

 private:
  friend class Mediator;
  using AnyFunction = void (*)();
  struct Row {
    AnyFunction wire;
    void (*call)(AnyFunction, Mediator&, Mediated&);
    Mode create, remove;
  };

  void onDescendant(bool fAdded, DisplayObject* dob);

  std::map<EventName, Command> m_mp_name_command;
  std::map<EventName, Event<const Record&>> m_channel;
  std::map<std::type_index, Row> m_mp_type_row;
  std::map<std::type_index, Ref<void>> m_mp_type_single;
  std::map<Mediated*, Mediator*> m_mp_view_mediator;
};

// The base of the objects that a context has one of each.
class Model : public SubscriberBase {
 public:
  explicit Model(Context& context) : SubscriberBase(&context), context(context) {}
  Context& context;
};

// The root of a place's display tree.
class Root : public Mediated {
 public:
  Context& context() const { return *m_context; }
  // Passes a key to the topmost dialog or prompt, or else to whoever listens to `KEY_PRESSED`.
  void onKey(int code);

 protected:
  using Mediated::Mediated;
  // Disposes of the children first, then of the context and the assets.
  void onDispose() override;

  Ref<Context> m_context;
};

}  // namespace brannock
