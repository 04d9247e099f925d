/*
 * Holds the smaller sprites that the hall's screens share: a player's picture and name, the
 * swaying light beams, the preview of winning patterns and the toasts for power-ups. Much of it
 * runs over time: player data arrives by callback, the patterns follow one another by a timer that
 * restarts itself, and a toast passes from creation through `slideIn` to `fadeAway` by delayed
 * calls.
 */
#include "games/bingo/hall/views/HallSprites.h"

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "display/layout/HelperDob.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace hallSprites_cpp {

constexpr int32_t kDtickPattern = 700;
constexpr Rect kRcToast{0, 0, 900, 260};
constexpr double kMarginToast = 50;
constexpr int32_t kDtickToast = 2160, kDtickSlide = 260, kDtickFadeToast = 340;

}  // namespace hallSprites_cpp

FString nameOfPlace(int32_t place) {
  // Numbers whose tens digit is 1 take "th" whatever their last digit: 11 and 112 give 0 here,
  // while 21 gives 1 and 102 gives 2.
  int32_t last = place % 100 / 10 == 1 ? 0 : place % 10;
  return LS(last == 1   ? "qy.bingo.place_st"
            : last == 2 ? "qy.bingo.place_nd"
            : last == 3 ? "qy.bingo.place_rd"
                        : "qy.bingo.place_th",
            place);
}

SpritePlayer::SpritePlayer(SpriteBingo* parent, int32_t userid, const Rect& rcPicture, const Rect& rcName,
                           const Letters& letters)
    : SpriteBingo(parent), m_rcPicture(rcPicture), m_rcName(rcName), m_letters(letters) {
  setTouchable(false);
  // Picture and name are added in `onPlayer`, so the sprite stays empty until the player is known.
  Pcache::getPlayer(this, userid, {this, &SpritePlayer::onPlayer});
}

void SpritePlayer::onPlayer(Player* player) {
  if (!player) return;
  auto head = avatar::mkHeadshot(this, txman(), player->url(), player->versionImage(), m_rcPicture.height);
  addAt(head, m_rcPicture.center() - Point{head->width(), head->height()} * 0.5);
  // An empty name rectangle asks for the picture alone.
  if (m_rcName.fEmpty()) return;

  Ref<LabelString> name = mkLabelString(player->name(), styleOf(m_letters));
  HelperDob::shrinkToFit(name, m_rcName.width, -1);
  // Computed after shrinking, when the width is final: a name 145 wide in a space of 245 starts 50
  // further right. Alignments other than `Center` start at the left edge.
  double dx = m_letters.kalignX == Kalign::Center ? (m_rcName.width - name->width()) / 2 : 0;
  addAt(name, {m_rcName.x + dx, m_rcName.center().y - name->height() / 2});
}

SpriteSpotlight::SpriteSpotlight(SpriteBingo* parent, double side)
    : SpriteBingo(parent), m_side(side), m_beam(addPictureAt("lobby_light", {})) {
  // The beam hangs from the middle of its top edge and swings around that point.
  m_beam->alignPivot(0.5, 0);
}

void SpriteSpotlight::show(bool fOn) {
  constexpr double kRadOuter = 0.06, kRadInner = 0.38;
  // Switching off only stops the swing; the beam stays visible at the angle it has reached.
  if (!fOn) return stopTween(m_beam);
  // Different durations keep the beams of the two sides from moving in step.
  tween(m_beam, m_side < 0 ? 2300 : 2900, &EasingSine::easeInOut)
      ->tweenFromTo("rotation", m_side * kRadOuter, m_side * kRadInner)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
}

SpritePatternRotator::SpritePatternRotator(SpriteBingo* parent, double size) : SpriteBingo(parent) {
  double step = size / DIMENSION;
  // Squares are numbered row by row, so square 7 is in row 1, column 2. `showPattern` finds the
  // daubs by the same order.
  for (int32_t isquare = 0; isquare < CardPat::kSquares; ++isquare) {
    Rect rc{isquare % DIMENSION * step, isquare / DIMENSION * step, step, step};
    addPicture("tile_number_bg", rc);
    m_rgdaub.push_back(addPicture("tile_daub", rc.grown(-step * 0.06, -step * 0.06)));
  }
  setVisible(false);
}

void SpritePatternRotator::showRotatorAnimation(bool fShow) {
  setVisible(fShow);
  // Showing starts again from the first pattern; hiding must cancel the timer, or the patterns
  // would go on changing unseen.
  fShow ? showPattern(0) : m_timer.cancel();
}

void SpritePatternRotator::showPattern(std::size_t ipattern) {
  const std::vector<CardPat>& rgcardpat = CardPatController::rgcardpatBingo();
  // `ipattern` keeps counting up and the modulo wraps it: with three patterns, 3 shows the first
  // again. The list must not be empty.
  CardPat cardpat = rgcardpat[ipattern % rgcardpat.size()];
  for (int32_t i = 0; i < CardPat::kSquares; ++i) m_rgdaub[i]->setVisible(cardpat.fDaub(i / DIMENSION, i % DIMENSION));
  m_timer.start(hallSprites_cpp::kDtickPattern, {this, &SpritePatternRotator::showPattern, ipattern + 1});
}

SpriteToasts::SpriteToasts(SpriteBingo* parent, BingoStatics* hall) : SpriteBingo(parent), m_hall(hall) {
  setTouchable(false);
  hall->toasted.add({this, &SpriteToasts::createPowerupToast});
}

void SpriteToasts::createPowerupToast(Kpowerups kpowerup, const FString& st) {
  using namespace hallSprites_cpp;
  // Each toast still present delays the new one by a full turn, so with two present it waits
  // 4,320. This must be read before `addPart` adds the toast itself.
  int32_t dtickWait = cchild() * kDtickToast;
  Ref<SpriteBingo> toast = addPart(
      {BingoConstants::STAGE_WIDTH - kMarginToast - kRcToast.width, BingoConstants::STAGE_HEIGHT + kMarginToast});
  toast->addPicture("toast_bg", kRcToast);
  if (std::string name = getIconImageSt(kpowerup); !name.empty()) toast->addPictureAt(name, {150, 120}, 0.7);
  toast->addText(st, {300, 20, 570, 220}, plain(50, 0xFFFFFF, Kalign::Left));
  // Hidden while it waits its turn below the edge of the stage.
  toast->setVisible(false);
  after(this, dtickWait, {this, &SpriteToasts::slideIn, toast.get(), kpowerup});
  // Fading begins just when the next waiting toast may slide in. Of its 2,160 a toast spends 260
  // sliding and rests for 1,900.
  after(this, dtickWait + kDtickToast, {this, &SpriteToasts::fadeAway, toast.get()});
}

void SpriteToasts::slideIn(SpriteBingo* toast, Kpowerups kpowerup) {
  using namespace hallSprites_cpp;
  toast->setVisible(true);
  // Played here and not at creation, so that the sound comes with its own toast when several are
  // waiting.
  m_hall->sounds->play(KsoundBingo::ofPowerup(kpowerup));
  tween(toast, kDtickSlide)->tweenTo("y", BingoConstants::STAGE_HEIGHT - kMarginToast - kRcToast.height)->start();
}

void SpriteToasts::fadeAway(SpriteBingo* toast) {
  // Removal after the fade also lowers the child count from which `createPowerupToast` works out
  // the wait.
  fadeOut(toast, hallSprites_cpp::kDtickFadeToast, {toast, &SpriteBingo::removeFromParent, true});
}

}  // namespace bingo::hall
