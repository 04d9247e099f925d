/*
 * Builds the fixed parts of the table once, in the constructor, and afterwards fits the seats and
 * notices to the state of the game. The atlases are named first, then their pictures are
 * requested, then the children are added from back to front; the frame callback comes after them,
 * when the parts exist. updateTable passes a change in the game logic on to the seats and the top
 * bar, and to the hint and the recap if they are there. Avatars are kept by user id, apart from
 * the seats' views, so they outlast a view that is replaced.
 */
#include "games/fivecarddraft/views/SpriteFerrowickPoker.h"

#include <algorithm>

#include "display/buttons/Button.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "games/fivecarddraft/mavs/MavRoomFerrowickPoker.h"
#include "games/fivecarddraft/views/Overlays.h"
#include "games/fivecarddraft/views/PlayerHUD.h"
#include "games/fivecarddraft/views/SpriteCard.h"
#include "games/fivecarddraft/views/SpriteHintBar.h"
#include "games/fivecarddraft/views/SpriteRoundRecap.h"
#include "games/fivecarddraft/views/SpriteStatsScreen.h"
#include "games/fivecarddraft/views/SpriteTopBarUI.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace fivecarddraft {
namespace spriteFerrowickPoker_cpp {

constexpr double kDxHUD = PlayerHUD::widthAvatar + 20, kSizeStamp = 512;
constexpr uint32_t kSkyTop = 0x1F66B8, kSkyBottom = 0x0A2450;
constexpr int32_t kDtickCoinbeam = 2000;

// Fetches the pictures of parts that appear later, so that none is shown without its pictures.
void fetchPictures(Txman* txman) {
  for (const char* name :
       {"player_pod_gameplay", "player_pod_gameplay_self", "tray_label_playername", "tray_label_playername_other",
        "money_strip", "score_dock", "ready_check", "dlg_ribbon_jackpot", "panel", "card_ground", "card_front",
        "helmet", "helmet_mask", "cell", "cell_self", "cell_best", "curtain"}) {
    txman->create(ViewOfDraft::tx(name));
  }
  // Three placings joined to three prefixes make nine pictures, such as "player_pod_first".
  for (const char* placing : {"first", "second", "third"}) {
    for (const char* name : {"player_pod_", "tray_label_playername_", "place_badge_"})
      txman->create(ViewOfDraft::tx(text(name, placing)));
  }
}

Ref<glaze::QuadBatch> mkWallpaper(ImageX* stamp) {
  auto batch = make<glaze::QuadBatch>();
  for (int row = 0; row < 4; ++row) {
    // Odd rows start one stamp further right and each row leaves every second place free, which
    // gives a checkerboard: row 0 has stamps at x = 0, 1024 and so on, row 1 at 512, 1536 and so
    // on, as long as x is below GAME_WIDTH.
    for (double x = row % 2 * kSizeStamp; x < GAME_WIDTH; x += 2 * kSizeStamp) {
      stamp->setPosition(x, TOP_BAR_HEIGHT + kSizeStamp * row);
      batch->add(*stamp);
    }
  }
  return batch;
}

}  // namespace spriteFerrowickPoker_cpp

SpriteFerrowickPoker::SpriteFerrowickPoker(Autocleaner* owner, MavRoomFerrowickPoker* mav, SoundManager* sounds)
    : ViewOfDraft(owner, mav->gamelogic, sounds), m_mav(mav) {
  txman()->useAtlas("games/ferrowick_poker/main/main");
  txman()->useAtlas("games/ferrowick_poker/jackpot/jackpot");
  spriteFerrowickPoker_cpp::fetchPictures(txman());
  txman()->loadBytes("games/ferrowick_poker/animations/mvp_badge", nullptr);
  initGraphics();
  onEnterFrame({this, &SpriteFerrowickPoker::advance});
  m_sounds->playLoop(AMBIENCE);
}

SpriteFerrowickPoker::~SpriteFerrowickPoker() = default;

void SpriteFerrowickPoker::onDispose() {
  // The pointer is cleared only while it still names this view, so that another table set there in
  // the meantime is kept.
  if (m_gamelogic->table == this) m_gamelogic->table = nullptr;
  m_mp_userid_avatar.clear();
  ViewOfDraft::onDispose();
}

void SpriteFerrowickPoker::initGraphics() {
  using namespace spriteFerrowickPoker_cpp;
  Callback<void(int32_t)> tapped{this, &SpriteFerrowickPoker::onCardTapped};
  Ref<glaze::Quad> sky = addQuad({0, 0, GAME_WIDTH, GAME_HEIGHT}, kSkyTop);
  for (int icorner : {2, 3}) sky->setCornerColor(icorner, kSkyBottom);
  addChild(mkWallpaper(mkImage(tx("wallpaper_stamp")).get()));

  // Both trays are made at kYOwnTray. The trade tray is added first and so lies behind the
  // player's own, with the hint layer and the trade cards between them.
  m_trayTrade = addTray("tray_trades");
  m_trayTrade->addPicture("tray_trade_label", {25, 70});
  m_layerHint = addLayer();
  addChild(m_spritehandTrade = make<SpriteHand>(this, true, tapped));
  m_spritehandTrade->setVisible(false);
  Ref<ViewOfDraft> tray = addTray("tray_myteam_cards");
  tray->addPicture("tray_myteam_label", {30, 166});
  tray->addPicture("tray_myteam_cards_funnel", {132, 695});
  addChild(m_spritehand = make<SpriteHand>(this, false, tapped));

  for (auto* layer : {&m_layerResults, &m_layerBanner, &m_layerHUDs, &m_layerPending}) *layer = addLayer();
  addChild(m_spriteTopBarUI = make<SpriteTopBarUI>(this));
  m_buttonHelpDialog = mkButtonTx(tx("btn_htp_default"), tx("btn_htp_mouseover"), tx("btn_htp_mousedown"),
                                  {this, &SpriteFerrowickPoker::toggleHelp});
  // The button toggles, so a double click that counted as two would open the help and close it
  // again at once.
  m_buttonHelpDialog->countDoubleClickOnce();
  addAt(m_buttonHelpDialog,
        {GAME_WIDTH - m_buttonHelpDialog->width() - 20, GAME_HEIGHT - 37 - m_buttonHelpDialog->height()});
  m_layerTop = addLayer();
}

Ref<ViewOfDraft> SpriteFerrowickPoker::addLayer() {
  return addAt(make<ViewOfDraft>(this), {});
}

// Adds a tray. Its tiles overlap by a unit, so that no seam is visible.
Ref<ViewOfDraft> SpriteFerrowickPoker::addTray(std::string_view name) {
  Ref<ImageX> tile = mkImageWithInsetTextureEdges(tx(name), 8, 0, 8, 0);
  auto batch = make<glaze::QuadBatch>();
  // The step is at least 16, since a tile of width 0 or 1 would otherwise give a step of -1 or 0
  // and the loop would not end.
  for (double x = 0; x < GAME_WIDTH; x += std::max(tile->width() - 1, 16.)) {
    tile->setX(x);
    batch->add(*tile);
  }
  Ref<ViewOfDraft> tray = addAt(make<ViewOfDraft>(this), {0, kYOwnTray});
  tray->addChild(batch);
  return tray;
}

// Seats

void SpriteFerrowickPoker::updateTable() {
  updatePlayerHUDs();
  m_spriteTopBarUI->update();
  if (m_hint) m_hint->updateTrades();
  if (m_spriteStatsScreen && m_spriteStatsScreen->recap()) m_spriteStatsScreen->recap()->processPendingPlayers();
}

void SpriteFerrowickPoker::updatePlayerHUDs() {
  using spriteFerrowickPoker_cpp::kDxHUD;
  const GameSync& sync = m_gamelogic->sync();
  // The seats claim their views back from this old list. A claimed view leaves a null behind, so
  // the views still in the list at the end belong to no seat and are taken away.
  std::vector<Ref<PlayerHUD>> rghudGone = std::exchange(m_rghud, {});
  double x = (GAME_WIDTH - kDxHUD * sync.cMaxPlayers) / 2;
  for (const Seat& seat : sync.rgSeatAllPlayers) {
    // Seat and user must both match, so a new player in an old seat gets a new view.
    auto kept = std::ranges::find_if(
        rghudGone, [&](PlayerHUD* hud) { return hud && hud->iseat == seat.iSeatIndex && hud->userid == seat.userID; });
    Ref<PlayerHUD> hud = kept != rghudGone.end() ? std::exchange(*kept, nullptr)
                                                 : make<PlayerHUD>(this, seat, seat.iSeatIndex == sync.iSelfSeatIndex);
    hud->update(seat);
    if (auto avatar = m_mp_userid_avatar.find(seat.userID); avatar != m_mp_userid_avatar.end()) {
      hud->setAvatar(avatar->second.spriteAvatar, avatar->second.fNpc);
    }
    m_rghud.push_back(m_layerHUDs->addAt(hud, {x, GAME_HEIGHT - PlayerHUD::yBottom + 2}));
    x += kDxHUD;
  }
  for (Ref<PlayerHUD>& hud : rghudGone) takeAway(hud);
}

PlayerHUD* SpriteFerrowickPoker::getHUDForUserID(int32_t userid) {
  auto found = std::ranges::find_if(m_rghud, [&](PlayerHUD* hud) { return hud->userid == userid; });
  return found == m_rghud.end() ? nullptr : found->get();
}

void SpriteFerrowickPoker::setAvatar(int32_t userid, DisplayObject* spriteAvatar, bool fNpc) {
  if (!spriteAvatar) return void(m_mp_userid_avatar.erase(userid));
  // This is kept even if the player has no seat yet; updatePlayerHUDs applies it when he gets one.
  m_mp_userid_avatar[userid] = {spriteAvatar, fNpc};
  if (PlayerHUD* hud = getHUDForUserID(userid)) hud->setAvatar(spriteAvatar, fNpc);
}

void SpriteFerrowickPoker::showCoinsWon() {
  PlayerHUD* hud = getHUDForUserID(Pcache::useridMe());
  if (!hud) return;
  make<Coinbeam>(hud, hud, PlayerHUD::kRcMoneyStrip.x + 30, PlayerHUD::kRcMoneyStrip.y)
      ->startFor(spriteFerrowickPoker_cpp::kDtickCoinbeam);
}

// Notices and keys

void SpriteFerrowickPoker::showErrorStrip(const FString& stMessage) {
  m_sounds->play(OVER_CARD_SELECT);
  // A strip that has ended may still be referenced here, so fDisposed decides whether a new one is
  // due. While one is up, a further error only plays the sound.
  if (m_errorStrip && !m_errorStrip->fDisposed()) return;
  m_errorStrip = mkErrorStrip(this, stMessage);
  m_layerTop->addChildAt(m_errorStrip, 0);
}

void SpriteFerrowickPoker::toggleHelp() {
  // The reference is also the open state: a call with a dialog present closes it, whether it comes
  // from the button, a key or the dialog itself.
  if (m_spriteHelpDialog) return takeAway(m_spriteHelpDialog);
  m_sounds->play(INFO_PROMPT);
  addChild(m_spriteHelpDialog = make<SpriteHelpDialog>(this, Clicked{this, &SpriteFerrowickPoker::toggleHelp}));
}

void SpriteFerrowickPoker::onKey(int code) {
  namespace key = platform::key;
  bool fConfirm = code == key::Space || code == key::Enter;
  // An open dialog takes the keyboard, the kick dialog before the help. Space and Enter confirm
  // it, and other keys do nothing until it is gone.
  if (fKicked()) return fConfirm ? m_mav->command_back() : void();
  if (m_spriteHelpDialog) return fConfirm ? toggleHelp() : void();
  // The key '1' gives slot 0 and '5' gives slot 4; fSlot keeps out codes that give no slot.
  if (fSlot(code - '1')) onCardTapped(code - '1');
  if (code == 'E' && m_hint) m_hint->useExtraTrade();
  if (fConfirm && m_tutorial) m_tutorial->pressStepButton();
}

}  // namespace fivecarddraft
