#pragma once

#include "games/brannock/lobby/LobbyModels.h"
#include "games/brannock/shared/CardSprite.h"

namespace brannock {

// The room that a tab's page has.
constexpr Rect kRcPage{0, 0, 2880, 1890};

// A view of the lobby.
class LobbyView : public View {
 public:
  using Sounds = BrannockLobbySoundManager;
  using View::View;
  const Collection& held() const { return model<CollectionModel>().collection; }
};

// For a view that is `refresh`ed by these events, and at once.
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

// With one decimal.
inline std::string stMean(double mean) {
  int32_t tenths = int32_t(mean * 10 + 0.5);
  return text(tenths / 10, ".", tenths % 10);
}

}  // namespace brannock
