/*
 * Shows a running game and passes presses on its rows to the room's model. The model plays a card
 * first and then triggers onPlayed, which hands the large card to its row and brings up the next
 * one. By then a completed row is already empty in the model, so each ViewRow keeps its own
 * sprites and animates them from the stored play. Score and coins come in separately through
 * onScore, and the phases of the game's end through onPhase.
 */
#include "games/speed21/views/Speed21MainView.h"

#include <algorithm>

#include "display/particles/ParticleHelper.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/speed21/mavs/MavRoomSpeed21.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Touch.h"
#include "services/localization/TimeHelper.h"
#include "services/tweening/Tweener.h"

namespace speed21 {
namespace speed21MainView_cpp {

// The size at which cards are drawn. Other sizes are reached by scaling the sprite.
constexpr Point kCard{290, 432};
constexpr double kHeightTotal = 150, kHeightKey = 80, kGapRows = 26, kHeightCaption = 80;
constexpr int32_t kDtickLanding = 120, kDtickClearing = 350, kDtickBurst = 1000, kSecondsHurry = 10;

// A card of the game. Jacks are drawn as wild cards, and gold cards in gold.
class SpriteSpeedCard : public SpriteCard {
 public:
  // Only the gold cards are copied from the deal, which is all that cardIsGold needs. The sprite
  // doesn't carry the deck along.
  SpriteSpeedCard(Autocleaner* owner, Txman* txman, Card card, const Deal& deal, Speed21Assets* assets)
      : SpriteCard(owner, txman, card, {}), m_deal{.rgcardGold = deal.rgcardGold}, m_assets(assets) {
    // Called here because a virtual call from the base constructor can't reach this override.
    SpriteSpeedCard::showFace();
  }

 private:
  void showFace() override {
    // Pictures of an earlier face are removed first, or they would pile up under the new one.
    m_face->removeChildren(true);
    bool fWild = Speed21GameLogic::cardIsWild(card());
    add(fWild ? m_assets->tx("cards/wild") : text(kFolder, "/", card().nameTexture()));
    if (!m_deal.cardIsGold(card())) return;
    setTint(0xFFD95E);
    add(m_assets->tx("cards/gold"));
  }
  void add(const std::string& txname) {
    Ref<ImageX> image = mkImage(txname, kCard.x, kCard.y);
    // Centres the picture on the sprite's origin, so that places, scales and rotations refer to
    // the middle of the card.
    image->setPosition(-kCard.x / 2, -kCard.y / 2);
    m_face->addChild(image);
  }

  const Deal m_deal;
  const Ref<Speed21Assets> m_assets;
};

Spot spotIn(const Rect& box) {
  // Only the width sets the scale: a box 145 wide gives 0.5, and the card is then 216 high
  // whatever the height of the box.
  return {.at = box.center(), .scale = box.width / kCard.x};
}

// The place of a caption in one of several columns. Its value is below it.
Rect captionOf(const Rect& column) {
  return {column.x, column.y + 12, column.width, kHeightCaption};
}
Rect valueOf(const Rect& column) {
  // In a column 200 high the value takes 80 to 188, which leaves the same 12 at the bottom as the
  // caption has at the top.
  return {column.x, column.y + kHeightCaption, column.width, column.height - kHeightCaption - 12};
}

void removeAtOnce(DisplayObject* dob) {
  dob->removeFromParent(true);
}

}  // namespace speed21MainView_cpp

// A row

ViewRow::ViewRow(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets, int32_t rowIndex, const Rect& box)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_mav(mav), m_assets(assets), m_rowIndex(rowIndex), m_box(box) {
  using namespace speed21MainView_cpp;
  // The lane fills the whole box and is the part that takes the touches. It is added first, so the
  // plate and the texts lie above it.
  Ref<DisplayObject> lane = addFrame(assets->tx("game_ui/lane"), box);
  lane->setName(text("Row", rowIndex + 1));
  lane->setTouchable(true);
  lane->setUseHandCursor(true);
  lane->onTouch({this, &ViewRow::onTouched});
  addFrame(assets->tx("game_ui/plate"), Rect{box.x, box.y, box.width, kHeightTotal}.grown(-16, -16));
  m_labelTotal = addText({}, {box.x, box.y, box.width, kHeightTotal}, {100});
  addText(LS("qy.speed21.key", rowIndex + 1), {box.x, box.bottom() - kHeightKey, box.width, kHeightKey}, {48})
      ->setAlpha(0.6);
  showTotal();
}

// Plays the card when the row is pressed, which is quicker than waiting for the release.
void ViewRow::onTouched(glaze::TouchEvent& event) {
  // Only the beginning of a touch is asked for, so moving or lifting the finger plays nothing
  // more.
  const glaze::Touch* touch = event.getTouch(event.currentTarget(), glaze::TouchPhase::Began);
  if (touch) m_mav->playCardInRow(m_rowIndex);
}

void ViewRow::showTotal() {
  const std::vector<Card>& row = m_mav->logic().row(m_rowIndex);
  int32_t total = m_mav->logic().getRowTotal(m_rowIndex);
  // With an ace and a 6 the label reads 7 / 17. With an ace, a 5 and a 6 it reads just 12, since
  // 22 would be too much. A sum of exactly 21 needs no second number, because totalOf already
  // returns it.
  bool fSoft = std::ranges::count(row, Krank::Ace, &Card::rank) && total + 10 < Speed21GameLogic::kTarget;
  m_labelTotal->setSt(FS(fSoft ? text(total, " / ", total + 10) : text(total)));
}

void ViewRow::playCard(Ref<SpriteCard> card) {
  using namespace speed21MainView_cpp;
  // Spreads five cards so that the last one ends just above the key's label. In a box 1072 high
  // the step is (1072 - 150 - 80 - 432 - 10) / 4 = 100.
  double dy = (m_box.height - kHeightTotal - kHeightKey - kCard.y - 10) / (Speed21GameLogic::kCardsPerRow - 1);
  // The number of cards is read before this one is added, so the first card gets no offset.
  card->flyTo({.at = {m_box.center().x, m_box.y + kHeightTotal + 10 + kCard.y / 2 + double(m_cards.size()) * dy}},
              kDtickLanding);
  addChild(m_cards.emplace_back(card));
  const Speed21GameLogic::Play& play = m_mav->play();
  if (play.reason == Kclearing::None) {
    bool fGold = m_mav->logic().deal().cardIsGold(play.card);
    m_assets->sounds->play({fGold ? Speed21Sounds::goldPlaceInRow : Speed21Sounds::cardPlaceInRow, 1, 0});
    return showTotal();
  }
  // The total comes from the play, as the model's row has been cleared and would give 0.
  m_labelTotal->setSt(FS(text(play.total)));
  // The sprites are handed over now and not on landing, so that a card played in the meantime
  // starts again at the top of the row. The play is passed along because the model's own changes
  // with the next card.
  after(this, kDtickLanding, {this, &ViewRow::resetRow, std::exchange(m_cards, {}), play});
  // Reads the model again when the burst is over, so cards played during it are included.
  after(this, kDtickBurst, {this, &ViewRow::showTotal});
}

// Lets the cards of a completed row fade out and shows the reason and the points in a burst. The
// model's row was cleared before this runs, so it works only with what it is given.
void ViewRow::resetRow(const std::vector<Ref<SpriteCard>>& cards, const Speed21GameLogic::Play& play) {
  using namespace speed21MainView_cpp;
  bool fBust = play.reason == Kclearing::Bust;
  for (SpriteCard* card : cards) {
    Ref<Tweener> leaving = mkTweener(card, kDtickClearing, &EasingCubic::easeIn);
    leaving->tweenTo("alpha", 0)->setComplete({card, &removeAtOnce})->start();
    if (!fBust) continue;
    card->setTint(0xFF7766);
    // Four swings of 350 / 8 = 43 take 172, so the shaking ends well before the card has faded.
    mkTweener(card, kDtickClearing / 8)->tweenTo("rotation", 0.1)->setPingPong(true)->setCountPlayback(4)->start();
  }
  // Goes by points and not by reason: a plain 21 with one gold card makes 20 and sounds special,
  // while five cards without gold make 10 and don't.
  bool fSpecial = play.points > Speed21GameLogic::SCORE_21;
  m_assets->sounds->play(fBust ? Speed21Sounds::bust : fSpecial ? Speed21Sounds::special : Speed21Sounds::twentyOne);

  // The burst has its origin in the middle of the row, and its contents are laid out around that,
  // so it grows from its centre.
  Ref<ViewPanel> burst = addAt(make<ViewPanel>(this, Ktypeface::CurseCasual), m_box.center());
  burst->addImage(m_assets->tx(fBust ? "game_ui/bust" : "game_ui/burst"), Rect().grown(290, 290));
  burst->addText(m_assets->nameOf(play.reason), {-200, -165, 400, 190}, {76});
  // A bust's points bring their own minus sign.
  burst->addText(FS(text(fBust ? "" : "+", play.points)), {-200, 15, 400, 130}, {120, Speed21Assets::kGold});
  mkTweener(burst, 250, &EasingBack::easeOut)->tweenFrom("scaleX", 0.3)->tweenFrom("scaleY", 0.3)->start();
  // Waits for the first half of the burst's time and fades during the second, so it is gone when
  // the total returns.
  mkTweener(burst, kDtickBurst / 2, &EasingCubic::easeIn)
      ->tweenTo("alpha", 0)
      ->tweenTo("y", burst->y() - 150)
      ->setDelay(kDtickBurst / 2)
      ->setComplete({burst.get(), &removeAtOnce})
      ->start();
}

// The screen

Speed21MainView::Speed21MainView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_mav(mav), m_assets(assets) {
  // The labels, rows and cards must exist before the subscriptions below, because the handlers use
  // them.
  addTimeDisplay();
  addScoreboard();
  addRows();
  const Rect& stack = assets->layout.remainingCardsStack;
  m_labelCards = addText({}, {stack.x - 420, stack.y, 380, stack.height}, {.size = 70, .kalignX = Kalign::Right});
  // Stands for the rest of the stack, face down. It must be there before flipCard, which hides it
  // or turns it up.
  m_cardNext = addCard(Card(), stack);
  flipCard();
  m_particles = make<ParticleHelper>(this, txman());
  m_particles->loadParticle(assets->tx("particles/ambient"), {this, &Speed21MainView::startParticles});

  subscribeTrig(mav, mav->trig_played, {this, &Speed21MainView::onPlayed});
  subscribe(mav, mav->prop_remainingTime, {this, &Speed21MainView::onTime}, true);
  subscribe(mav, mav->prop_score, {this, &Speed21MainView::onScore});
  subscribe(mav, mav->prop_coinsWon, {this, &Speed21MainView::onScore});
  subscribe(mav, mav->prop_phase, {this, &Speed21MainView::onPhase});
}

void Speed21MainView::onDispose() {
  m_particles->dispose();
  ViewPanel::onDispose();
}

void Speed21MainView::addTimeDisplay() {
  using namespace speed21MainView_cpp;
  const Rect& box = m_assets->layout.timeDisplay;
  addFrame(m_assets->tx("game_ui/plate"), box);
  FString stCaption =
      m_mav->powerUp().fExtraTime() ? LS("qy.speed21.time.extra", PowerUp::kSecondsExtra) : LS("qy.speed21.time");
  m_labelCaptionTime = addText(stCaption, captionOf(box), {56, Speed21Assets::kGold});
  m_labelTime = addText({}, valueOf(box), {120});
}

void Speed21MainView::addScoreboard() {
  using namespace speed21MainView_cpp;
  const Rect& box = m_assets->layout.scoreboard;
  // Score and count take a quarter of the width each and the coins the rest, less 30: a board 1200
  // wide is split into 300, 300 and 570.
  Rect score{box.x, box.y, box.width / 4, box.height}, count = score.moved(score.width, 0);
  Rect coins{count.right(), box.y, box.width / 2 - 30, box.height};
  addFrame(m_assets->tx("game_ui/plate"), box);
  addText(LS("qy.speed21.score"), captionOf(score), {56, Speed21Assets::kGold});
  addText(LS("qy.speed21.twenty_ones"), captionOf(count), {56, Speed21Assets::kGold});
  addText(LS("qy.speed21.coins_won"), captionOf(coins), {56, Speed21Assets::kGold});
  m_labelScore = addNumber(0, valueOf(score), {110});
  m_label21s = addNumber(0, valueOf(count), {110});
  addChild(m_labelCoins =
               make<LabelWinnings>(this, txman(), styleOf({110}), valueOf(coins), LabelWinnings::txnameCoin(100), 100));
}

void Speed21MainView::addRows() {
  using speed21MainView_cpp::kGapRows;
  const Rect& box = m_assets->layout.rows;
  int32_t count = m_mav->logic().getNumberOfRows();
  // Each step includes a gap, and one gap is added to the width because the last lane has none
  // after it. For 1174 and four rows the step is 300 and a lane 274, so the last one ends at 900 +
  // 274 = 1174.
  double dx = (box.width + kGapRows) / count;
  for (int32_t i = 0; i < count; ++i) {
    Rect lane{box.x + i * dx, box.y, dx - kGapRows, box.height};
    addChild(m_rows.emplace_back(make<ViewRow>(this, m_mav, m_assets, i, lane)));
  }
}

// Starts the particles around the mascot, or near the additional row of a power-up.
void Speed21MainView::startParticles() {
  glaze::ParticleSystem* particles = m_particles->startParticle(m_assets->tx("particles/ambient"));
  const Speed21Layout& layout = m_assets->layout;
  particles->setPosition(m_mav->powerUp().fExtraRow() ? layout.rows.right() - 200 : layout.mascot.center().x,
                         layout.rows.center().y);
  // The particles start once they are loaded, when the rest of the screen may be in place, so they
  // are put at the very back.
  addChildAt(particles, 0);
}

Ref<SpriteCard> Speed21MainView::addCard(Card card, const Rect& box) {
  Ref<SpriteCard> sprite =
      make<speed21MainView_cpp::SpriteSpeedCard>(this, txman(), card, m_mav->logic().deal(), m_assets);
  sprite->place(speed21MainView_cpp::spotIn(box));
  // Cards take no touches themselves, since a card is played by pressing a lane.
  sprite->setTouchable(false);
  addChild(sprite);
  return sprite;
}

// Shows the next card. Its face is visible at once, since the player may be tapping already.
void Speed21MainView::flipCard() {
  using namespace speed21MainView_cpp;
  const Speed21GameLogic& logic = m_mav->logic();
  // The playable card lies outside the stack, so a deck of 52 leaves 51. The last card leaves 0,
  // which hides the label and the stack, and an empty deck is kept at 0 too.
  int32_t cardsInStack = std::max(0, logic.getNumberOfRemainigCards() - 1);
  m_labelCards->setSt(cardsInStack ? LS("qy.speed21.cards_left", cardsInStack) : FString::Empty);
  m_cardNext->setVisible(cardsInStack > 0);
  // Without the power-up the card stays face down, as it was created.
  if (m_mav->powerUp().fShowsNextCard()) m_cardNext->setCard(logic.getNextPlayableCard());
  if (!logic.getNumberOfRemainigCards()) return;
  // The card is created on the stack and flies from there to its large place.
  m_cardPlayable = addCard(logic.getPlayableCard(), m_assets->layout.remainingCardsStack);
  m_cardPlayable->flyTo(spotIn(m_assets->layout.largeCard), kDtickLanding);
  if (logic.cardIsWild(logic.getPlayableCard())) m_assets->sounds->play(Speed21Sounds::wild);
}

void Speed21MainView::onPlayed() {
  ViewRow* row = m_rows[m_mav->play().rowIndex];
  addChild(row);  // so that its card flies above the other rows
  // The sprite must be handed over before flipCard, which stores the next card in the same field.
  row->playCard(std::exchange(m_cardPlayable, nullptr));
  flipCard();
  // This count comes from the local game, so it can be ahead of the score, which waits for the
  // server.
  m_label21s->setValue(m_mav->logic().numberOf21s());
}

void Speed21MainView::onTime() {
  int32_t seconds = m_mav->remainingTime();
  // The phase is checked as well, because the time also changes after play has ended, and low
  // numbers shouldn't turn red then.
  bool fHurry = seconds <= speed21MainView_cpp::kSecondsHurry && m_mav->phase() == MavRoomSpeed21::Phase::Playing;
  m_labelTime->setStyleAndSt(styleOf({120, fHurry ? Speed21Assets::kRed : 0xFFFFFF}),
                             FS(TimeHelper::getClock(seconds)));
  if (fHurry || m_mav->phase() == MavRoomSpeed21::Phase::Countdown) m_assets->sounds->play(Speed21Sounds::clock);
}

// Serves both the score and the coins. It refreshes the two together, whichever has changed.
void Speed21MainView::onScore() {
  m_labelScore->setValue(m_mav->score());
  m_labelCoins->countTo(m_mav->coinsWon(), 300);
}

// Changes the screen for three phases of the game's end and leaves it alone in the others.
void Speed21MainView::onPhase() {
  using enum MavRoomSpeed21::Phase;
  if (m_mav->phase() == Outro) {
    takeAway(m_cardPlayable);
    // The card just taken away may be a wild one whose sound is still playing.
    m_assets->sounds->stop(Speed21Sounds::wild);
    // The rows dim only after a delay of 600, so that the last play can still be seen at full
    // brightness.
    for (ViewRow* row : m_rows) mkTweener(row, 600)->tweenTo("alpha", 0.35)->setDelay(600)->start();
  } else if (m_mav->phase() == Countdown) {
    m_labelCaptionTime->setSt(LS("qy.speed21.time.bonus", Speed21GameLogic::SCORE_SPEED));
  } else if (m_mav->phase() == PerfectGame) {
    m_assets->sounds->play(Speed21Sounds::perfectGame);
    Celebration::show(this, m_assets->layout.perfectGameText.center(), Celebration::Size::Grand,
                      LS("qy.speed21.perfect_game"));
  }
}

}  // namespace speed21
