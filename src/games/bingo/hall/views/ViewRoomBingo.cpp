/*
 * Puts the bingo room together: it loads fonts and atlases, makes the asset manager that the
 * sprites share, stacks the layers and connects keys, the back button and error messages to their
 * handlers. The model is opened only once the view is on the stage, not in the constructor.
 */
#include "games/bingo/hall/views/ViewRoomBingo.h"

#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/Txman.h"
#include "games/bingo/hall/views/SpriteGame.h"
#include "games/bingo/hall/views/SpriteLobby.h"
#include "services/font_loading/Kfont.h"

namespace bingo::hall {

ViewRoomBingo::ViewRoomBingo(Autocleaner* owner, MavRoomBingo* mav) : ViewRoom(owner), m_mav(mav) {
  const BingoStatics& hall = *mav->hall;
  Kfont::ensureMultipleRegister({Kfont::AHDN, Kfont::UniversLTPro45Light, Kfont::Vinque}, nullptr);
  txman()->useAtlas("games/bingo/shared/bingo_shared");
  txman()->useAtlas(text("games/bingo/", hall.kbingoCurrent.stFolder, "/bingo_", hall.kbingoCurrent.stFolder));
  auto assets = make<BingoAssetManager>(this, txman(), hall.kbingoCurrent.rgfolderOfPictures(),
                                        hall.fClassic() ? &Ktypeface::AHDN : &Ktypeface::Vinque, hall.sounds->Click);
  setClipRect(BingoConstants::kStage);

  auto spriteMain = make<SpriteBingo>(this, assets.get());
  addChild(spriteMain);
  // The order of these calls is the drawing order, so toasts appear over both the game and the
  // lobby.
  spriteMain->addPart<SpriteLobby>({}, mav);
  Ref<SpriteGame> game = spriteMain->addPart<SpriteGame>({}, mav);
  spriteMain->addPart<SpriteToasts>({}, mav->hall.get());
  addButtonGameBack(this, {mav, &MavRoomBingo::command_back});

  onKeyPressed({game.get(), &SpriteGame::onKey});
  mav->cards->told.add({this, &ViewRoomBingo::tell});
  onNotice(Notice::AddedToStage, {this, &ViewRoomBingo::onShown});
}

// Defined here because the header only forward-declares MavRoomBingo, which m_mav refers to.
ViewRoomBingo::~ViewRoomBingo() = default;

void ViewRoomBingo::onShown() {
  // Unsubscribes first, so that adding the view to the stage again doesn't open the room twice.
  offNotice(Notice::AddedToStage, {this, &ViewRoomBingo::onShown});
  m_mav->open();
}

void ViewRoomBingo::tell(const FString& st) {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.bingo.error_title"), st)->showModal(Kmodal::Room);
}

}  // namespace bingo::hall
