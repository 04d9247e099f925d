#pragma once

#include "games/brannock/lobby/LobbyModels.h"
#include "games/brannock/shared/CardSprite.h"

namespace brannock {

// The space that a tab's page may fill.
constexpr Rect kRcPage{0, 0, 2880, 1890};

// The base of the lobby's views.
class LobbyView : public View {
 public:
  using Sounds = BrannockLobbySoundManager;
  using View::View;
  const Collection& held() const { return model<CollectionModel>().collection; }
};

// Refreshes a view now, and whenever one of these events comes.
template <class V, const EventName&... names>
void following(Mediator& mediator, V& view) {
  (mediator.on(names, {&view, &V::refresh}), ...);
  view.refresh();
}

inline FString stPosition(Kposition position) {
  return position == Kposition::Power ? say("lobby.power") : FS(nameOf(position));
}

inline FString stSide(bool fOffense) {
  return say(fOffense ? "lobby.offense" : "lobby.defense");
}

}  // namespace brannock
