/*
 * Sets up the solo bingo room and steers it from popup to popup. The room's view registers fonts,
 * loads the atlas and makes one asset manager and one sound object, which SpriteMain shares with
 * its popups. SpriteMain then moves on through the popups' hide callbacks: the chosen bet starts
 * the board, the board leads to the results, and the results lead back to the board. Keys go from
 * the room to SpriteMain, which picks the popup that gets them.
 */
#include "games/bingo/solo/views/ViewRoomBingoSolo.h"

#include "display/texture_assets/Txman.h"
#include "games/bingo/solo/views/BetPopups.h"
#include "games/bingo/solo/views/SpritePopupGame.h"
#include "games/bingo/solo/views/SpritePopupRoundOver.h"
#include "platform/window/Input.h"
#include "services/font_loading/Kfont.h"

namespace bingo::solo {

// Leads from popup to popup: first the choice of a bet, then the replay of a round, its results, the next replay, and
// so on.
class SpriteMain : public SpriteBingo, private Solo {
 public:
  SpriteMain(Autocleaner* owner, BingoAssetManager* assets, const Solo& solo) : SpriteBingo(owner, assets), Solo(solo) {
    // Later parts lie above earlier ones, so the board is at the bottom and the rules are on top.
    m_game = addPart<SpritePopupGame>({}, solo, Done{this, &SpriteMain::showResults});
    m_roundOver = addPart<SpritePopupRoundOver>({}, solo, Done{this, &SpriteMain::startGame},
                                                Done{this, &SpriteMain::showChangeBet});
    m_chooseBet = addPart<SpritePopupChooseBet>({}, solo, Done{this, &SpriteMain::startGame});
    // Hiding this popup hides the results in turn, and their callback then starts the next round.
    // m_roundOver must exist by now, as its pointer is bound here.
    m_changeBet = addPart<SpritePopupChangeBet>({}, solo, Done{m_roundOver.get(), &SpritePopup::hide});
    m_buttonRules =
        addKey("button_rules", {129, 1997, 300, 120}, {this, &SpriteMain::showRules}, LS("qy.bingosolo.rules"), {70});
    m_buttonRules->setVisible(false);
    m_rules = addPart<SpritePopupRules>({}, solo, Done{this, &SpriteMain::onRulesHidden});
    onNotice(Notice::AddedToStage, {this, &SpriteMain::open});
  }

  // The space bar calls a ball, or closes the rules.
  void onKey(int code) {
    // While the rules are shown they swallow the other keys, so nothing beneath them reacts.
    if (m_rules->fShown()) return code == platform::key::Space ? m_rules->hide() : void();
    // The bet change comes first because it opens over the results. fVisible() stays true during a
    // fade out, so a popup on its way out still keeps the space bar from the board.
    for (SpritePopupBetAbstract* popup : {m_changeBet.get(), m_chooseBet.get(), m_roundOver.get()}) {
      if (popup->fVisible()) return popup->onKey(code);
    }
    if (code == platform::key::Space) m_game->pressCall();
  }

 private:
  void open() {
    // Opens once: being added to the stage again must not restart the music or the choice of a
    // bet.
    offNotice(Notice::AddedToStage, {this, &SpriteMain::open});
    m_sounds->playMusic(m_sounds->Music);
    m_sounds->loop(m_sounds->Ambience);
    m_chooseBet->show();
  }

  void startGame() {
    // Runs before each round, but the button fades in just the first time, as nothing here hides
    // it again.
    if (!m_buttonRules->fVisible()) fadeTo(m_buttonRules, 0, 1);
    m_game->show();
  }

  void showResults() { m_roundOver->show(); }
  void showChangeBet() { m_changeBet->show(); }

  void showRules() {
    play(m_sounds->PlayButton);
    // The pause lasts until the rules report that they are hidden.
    m_mav->fPaused(true);
    m_rules->show();
  }
  void onRulesHidden() { m_mav->fPaused(false); }

  Ref<SpritePopupGame> m_game;
  Ref<SpritePopupBetAbstract> m_roundOver, m_chooseBet, m_changeBet;
  Ref<SpritePopup> m_rules;
  Ref<ButtonText> m_buttonRules;
};

ViewRoomBingoSolo::ViewRoomBingoSolo(Autocleaner* owner, MavRoomBingoSolo* mav) : ViewRoom(owner) {
  Kfont::ensureMultipleRegister({Kfont::AllerBold, Kfont::CalibriBold, Kfont::CalibriRegular}, nullptr);
  txman()->useAtlas("games/bingosolo/bingosolo");
  auto assets =
      make<BingoAssetManager>(this, txman(), std::vector<std::string>{"games/bingosolo"}, &Ktypeface::CalibriBold);
  auto spriteMain = make<SpriteMain>(this, assets.get(), Solo{mav, make<KsoundBingoSolo>(this)});
  setClipRect(BingoConstants::kStage);
  addChild(spriteMain);
  addButtonGameBack(this, {mav, &MavRoomBingoSolo::command_back});
  onKeyPressed({spriteMain.get(), &SpriteMain::onKey});
}

}  // namespace bingo::solo
