/*
 * Shows how a round ended and leads on from it. The panel, the ranking and the buttons are built
 * first, and the result arrives separately as a message, which is checked before anything of it is
 * shown. A sound result fills the summary, may add an offer to sail to a new island, and is then
 * celebrated according to lines and coins. An active tutorial changes the texts, the sound and
 * where the primary button leads.
 */
#include "games/quimble/game/PostGameController.h"

#include "core/helpers/HelperNumber.h"
#include "display/buttons/StyleButton.h"
#include "display/layout/Layr.h"
#include "gamekit/effects/Celebration.h"
#include "games/quimble/server/VisitQuimble.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace quimble {
namespace postGameController_cpp {

using K = GameConstants;
using Analytics = AnalyticProviderImpl;

// The panel's middle is at x 660 + 780 = 1440. The two buttons lie evenly around it, from 760 to
// 1380 and from 1500 to 2120, and the single one is centred on it, at 1030 + 410.
constexpr Rect kRcPanel{660, 400, 1560, 1160}, kRcTitle{700, 450, 1480, 190}, kRcFirstRow{860, 720, 1160, 150};
constexpr Rect kRcLobby{760, 1330, 620, 160}, kRcAgain{1500, 1330, 620, 160}, kRcOnly{1030, 1330, 820, 160};
constexpr Rect kRcUnlocked{660, 1600, 1560, 360}, kRcUnlockedText{700, 1625, 1480, 130}, kRcGo{1130, 1770, 620, 150};

}  // namespace postGameController_cpp

void PostGameController::build() {
  using namespace postGameController_cpp;
  view->addFrame(tx("common/panel"), kRcPanel);
  // The players come from the manager, which keeps them from one screen to the next, and not from
  // the result message.
  addPart<LeaderboardController>("Leaderboard")->showRanking(GameManager::current->getPlayers());
  Ref<StyleButton> primary = buildButton("primary").finish();
  if (GameTutorialsManager::current->active) {
    view->addButton(primary, LS("qy.quimble.to_islands"), kRcOnly, {this, &PostGameController::playOn});
  } else {
    view->addButton(buildButton("secondary").finish(), LS("qy.quimble.lobby"), kRcLobby,
                    {GameManager::current.get(), &GameManager::jumpToLobby});
    view->addButton(primary, LS("qy.quimble.play_again"), kRcAgain, {this, &PostGameController::playOn});
  }
  addPart<ExitController>("Exit");
  addPart<HelpController>("Help");
  listenToKeys();
}

void PostGameController::onMessageReceived(const MultiplayerMessage& message) {
  using namespace postGameController_cpp;
  RoundResult result(message);
  // An unsound result gets a notice in place of the summary. The early return matters, since
  // neither the rows, the unlocked island nor the coins can be relied on then.
  if (!result.fSound()) {
    reject(message);
    view->addText(LS("qy.quimble.result.none"), kRcTitle, {140, kColorGold});
    view->addParagraph(LS("qy.quimble.result.unreadable"), kRcFirstRow.grown(100, 0), 56);
    return;
  }
  showResult(result);
  // An island of 0 means that none was unlocked.
  if (result.islandUnlocked) {
    addPart<PostGameIslandUnlockedController>("PostGameIslandUnlocked", {{"island", result.islandUnlocked}});
  }
  // Has to follow showResult, which creates the m_summary that is faded in here.
  celebrate(result);
}

void PostGameController::showResult(const RoundResult& result) {
  using namespace postGameController_cpp;
  // Title and rows share a view of their own, so that celebrate can fade them as one.
  view->addChild(m_summary = make<View>(this));
  m_summary->addText(GameTutorialsManager::current->active ? LS("qy.quimble.result.tutorial")
                     : result.lines                        ? LS("qy.quimble.result.won")
                                                           : LS("qy.quimble.result.none"),
                     kRcTitle, {140, kColorGold});
  const std::pair<FString, FString> rows[] = {
      {LS("qy.quimble.result.lines"), FS(text(result.lines))},
      {LS("qy.quimble.result.coins"), FS(HelperInt::format(result.coins))},
      {LS("qy.quimble.result.rank"), LS("qy.quimble.result.rank_of", result.rank, result.players)}};
  // Each row is 150 high with a gap of 35, so the rows start at y 720, 905 and 1090. The last ends
  // at 1240, above the buttons at 1330.
  Rect box = kRcFirstRow;
  for (const auto& [stName, stValue] : rows) {
    m_summary->addFrame(tx("game/own_row"), box.grown(60, 0));
    m_summary->addText(stName, box, {90, 0xFFFFFF, Kalign::Left});
    m_summary->addText(stValue, box, {90, kColorGold, Kalign::Right});
    box = box.moved(0, box.height + 35);
  }
}

void PostGameController::celebrate(const RoundResult& result) {
  using namespace postGameController_cpp;
  GameManager& manager = *GameManager::current;
  playSfx(GameTutorialsManager::current->active ? K::SFX_TUTORIAL_DONE : K::SFX_RESULTSCREEN);
  manager.scenery->act(result.lines ? "cheer" : "shrug");
  // Lines can be won without coins, as in practice. The scenery has cheered by then, but no payout
  // is logged and the summary shows without a delay.
  if (!result.coins) return;
  playSfx(K::SFX_HOST_CHEERING);
  playSfx(K::SFX_CREDITREWARDS);
  Analytics::instance().logGivenCoins(Analytics::BY_PAYOUTS, result.coins, Analytics::INGAME_AREA,
                                      manager.currentIsland);
  using Size = Celebration::Size;
  // Four lines or more are Grand, two or three Big, and anything less Small.
  Size size = result.lines >= 4 ? Size::Grand : result.lines >= 2 ? Size::Big : Size::Small;
  Celebration::show(view.get(), {kRcPanel.center().x, 820}, size,
                    size == Size::Small ? LS("qy.quimble.win") : LS("qy.quimble.win.big"), result.coins);
  // The fade from alpha 0 is delayed by as long as a celebration of this size is shown, so that
  // the two don't compete.
  view->mkTweener(m_summary, 300)->tweenFrom("alpha", 0)->setDelay(Celebration::dtickShown(size))->start();
}

void PostGameController::onKey(int code) {
  // Space isn't used here, since the player may still be pressing it for the board.
  if (code == platform::key::Enter) playOn();
}

// Enter and the primary button both end here, so the key does what the button's label says, in the
// tutorial and outside it.
void PostGameController::playOn() {
  playSfx(GameConstants::SFX_PLAYAGAINBTN);
  if (GameTutorialsManager::current->active) return GameManager::current->jumpToLobby();
  GameManager::current->setState(GameManager::STATE_PREGAME);
}

// Added only when a result names an island. Its panel starts at y 1600, just below the result
// panel, which ends at 1560.
void PostGameIslandUnlockedController::build() {
  using namespace postGameController_cpp;
  view->addFrame(tx("common/panel"), kRcUnlocked);
  view->addText(LS("qy.quimble.unlocked", nameOfIsland(m_island)), kRcUnlockedText, {84, kColorGold});
  view->addButton(buildButton("primary").finish(), LS("qy.quimble.sail"), kRcGo,
                  {this, &PostGameIslandUnlockedController::go});
  playSfx(K::SFX_NEWISLANDUNLOCKED);
}

void PostGameIslandUnlockedController::go() {
  playSfx(GameConstants::SFX_PLAYISLANDBTN);
  // Logged before the jump, which leads away from this screen.
  AnalyticProviderImpl::instance().logPushPlayTo(AnalyticProviderImpl::INGAME_AREA, m_island);
  GameManager::current->jumpToIsland(m_island);
}

}  // namespace quimble
