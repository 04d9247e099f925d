#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// Opens a pack. It shakes until the server has told which cards are in it. They belong to the player from then on,
// whether he turns them over or not.
class DialogOpenPack : public LobbyView {
 public:
  explicit DialogOpenPack(Context& context);
  void burst(const Record& record);
  void close();
  void onKey(int code) override;

 private:
  void deal();
  void turn(std::size_t icard);
  void turnAll();
  void celebrate(std::size_t icard);
  Point placeOf(std::size_t icard) const;
  void showButtons();
  void openNext();

  Ref<View> m_pack, m_buttons;
  CardIds m_rgid;
  std::vector<CardSprite*> m_rgcard;
  std::size_t m_cturned = 0;
  Timer m_timerTurn{this};
};

// The same dialog, as large as a phone allows.
struct DialogOpenPackMobile : DialogOpenPack {
  explicit DialogOpenPackMobile(Context& context);
};

template <class Dialog>
void OpenPackMediator(Mediator& mediator, Dialog& view) {
  mediator.on(KlobbyEvent::kPackOpened, {&view, &DialogOpenPack::burst});
  mediator.on(KlobbyEvent::kCancel, {&view, &DialogOpenPack::close});
  after(&mediator, 1, {&mediator.context.get<CollectionModel>(), &CollectionModel::openPack});
}

// Opens the dialog; in the football game's own app it is larger than in the casino.
void openPackDialog(Context* context);

}  // namespace brannock
