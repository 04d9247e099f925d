/*
 * Draws what surrounds the board of cards: the draw pile with its open card, the choice of cards
 * to pick from, the bar of power-ups and the tutorial bubbles. Apart from the tutorial, the views
 * read their state from MavBoard and hand the player's clicks back to it. What a click leads to is
 * shown later, when the main view calls drawCard, animateMatch, setTopCard or refresh. The game
 * must have changed before such a call, because the new open card and the counts are read from
 * board() at that moment. SpritePopupTutorial knows only its own step and moves on through
 * actionTaken.
 */
#include "games/solitaire/lilypond/views/BoardParts.h"

#include <algorithm>

#include "display/buttons/ButtonIcon.h"
#include "games/solitaire/lilypond/mavs/MavBoard.h"
#include "platform/glaze/Touch.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "services/tweening/Tweener.h"

namespace solitaire::lilypond {
namespace boardParts_cpp {

using Assets = LilypondAssetManager;

constexpr uint32_t kGold = 0xFFE08A, kInk = 0x173B34;
constexpr int32_t kDtickMatch = 250, kDtickTurn = 200;
constexpr double kArc = 300;
// How many open cards are kept. The lower ones are visible while the upper ones are still moving.
constexpr int kOpenCardsKept = 4;
constexpr Rect kCount{2140, 2048, 160, 90}, kCombo{2340, 2048, 400, 90}, kAdded{2100, 1620, 240, 110};

constexpr Rect kPick{890, 1660, 1170, 480}, kPickTitle{890, 1680, 1170, 110};
constexpr double kDxPick = 340, kYPick = 1800;

// The bar's origin is at (260, 2040), the middle of the undo button's lower edge.
constexpr Rect kFirstPlace{180, 1880, 160, 160}, kBar{150, 1850, 720, 220}, kTooltip{150, 1590, 1100, 240};
constexpr double kDxPlace = 167;

struct Step {
  const char* stkey;
  Rect bubble;
  Point tip;  // the point of the arrow, which points downwards
};
// The first step asks for a match and the two others for a turned card. actionTaken relies on this
// order.
constexpr Step kSteps[] = {{"qy.lilypond.tutorial.1", {150, 380, 1300, 320}, {1188, 950}},
                           {"qy.lilypond.tutorial.2", {760, 1380, 1300, 320}, {2220, 1730}},
                           {"qy.lilypond.tutorial.3", {790, 380, 1300, 320}, {1440, 950}}};
constexpr Point kSizeArrow{160, 200};

Rect boxOfCard(Point at) {
  return {at.x, at.y, Assets::kSizeCard.x, Assets::kSizeCard.y};
}

}  // namespace boardParts_cpp

// The draw pile

SpriteDrawPile::SpriteDrawPile(Autocleaner* owner, MavBoard* game, LilypondAssetManager* assets, std::string txnameBack)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_game(game), m_assets(assets), m_txnameBack(std::move(txnameBack)) {
  using namespace boardParts_cpp;
  // The empty place under the pile. refresh hides the button when no cards are left, and then this
  // picture is what remains.
  addImage(SolitaireStatics::kBlank, boxOfCard(kPile));
  // The button has no click sound, since drawCard plays a sound of its own once the card is
  // turned.
  Ref<StyleButton> style = StyleButtonTx::build().txnameUp(m_txnameBack).ksoundClick(nullptr).finish();
  m_buttonPile = addAt(
      mkButton(style, nullptr, Assets::kSizeCard.x, Assets::kSizeCard.y, {game, &MavBoard::command_turnCard}), kPile);
  m_buttonPile->setName("DrawPile");
  addFrame(Assets::tx("stat_display"), kCount);
  m_labelCount = addNumber(0, kCount, {70});
  m_labelCombo = addText({}, kCombo, {76, kGold});
  // A drawn card starts at kPile, right above the button. The layer ignores touches so that the
  // next click still reaches the button.
  m_openCards->setTouchable(false);
  addChild(m_openCards);
  // The first open card is drawn like the later ones, so the game must already have a top card
  // here.
  drawCard();
}

// Puts the game's present top card above the earlier ones. When four cards lie there, the child at
// index 0, which is the oldest, goes before the new one comes, so there are never more than
// kOpenCardsKept.
SpriteSolitaireCard* SpriteDrawPile::addOpenCard(Point at) {
  using namespace boardParts_cpp;
  if (m_openCards->cchild() == kOpenCardsKept) m_openCards->removeChild(m_openCards->childAt(0), true);
  auto card = make<SpriteSolitaireCard>(this, txman(), m_game->board().topCardData().card, m_txnameBack,
                                        Assets::kSizeCard, Assets::tx("back_wild"));
  card->placeAt(at);
  m_openCards->addChild(card);
  return card;
}

// Draws a card. The last cards of the pile have higher and higher sounds.
void SpriteDrawPile::drawCard() {
  SpriteSolitaireCard* card = addOpenCard(kPile);
  card->flip();
  card->moveTo(kOpenCard, boardParts_cpp::kDtickTurn);
  // With no cards left the index is kDrawSounds - 1, with one left kDrawSounds - 2, so it rises as
  // the pile runs out. It is below zero once kDrawSounds or more cards are left.
  m_assets->soundManager->playDraw(LilypondSoundManager::kDrawSounds - 1 - m_game->board().numCardsLeft());
}

// Lets a copy of the matched card fly to the open place. The arguments are the card's position and
// its tilt in radians on the board; the tilt goes down to 0 on the way.
void SpriteDrawPile::animateMatch(Point from, double rotation) {
  using namespace boardParts_cpp;
  SpriteSolitaireCard* card = addOpenCard(from);
  card->flipFaceUp();
  auto land = [](LilypondSoundManager* sounds) { sounds->play(LilypondSoundManager::moveCard); };
  // The control point lies halfway in x and kArc above the start. From (300, 360) to (2420, 1740)
  // it is (1360, 60).
  card->mkTweener(card, kDtickMatch, &EasingSine::easeInOut)
      ->tweenCurveQuadratic(from.x, from.y, (from.x + kOpenCard.x) / 2, from.y - kArc, kOpenCard.x, kOpenCard.y)
      ->tweenFromTo("rotation", rotation, 0)
      ->setComplete({m_assets->soundManager.get(), land})
      ->start();
}

// After an undo the top card is an earlier one, so all the kept cards go and the present one is
// laid down without a flight.
void SpriteDrawPile::setTopCard() {
  m_openCards->removeChildren(true);
  addOpenCard(kOpenCard)->flipFaceUp();
}

// No member holds the label. It rises by 150 while it fades, and takes itself away at the end.
void SpriteDrawPile::showCardsAdded() {
  Ref<Label> label = addText(FS(text("+", kCardsAdded)), boardParts_cpp::kAdded, {110, boardParts_cpp::kGold});
  mkTweener(label, 1500, &EasingCubic::easeIn)
      ->tweenTo("y", label->y() - 150)
      ->tweenTo("alpha", 0)
      ->setComplete({label.get(), [](Label* faded) { faded->removeFromParent(true); }})
      ->start();
}

void SpriteDrawPile::refresh() {
  m_buttonPile->setVisible(m_game->board().numCardsLeft() > 0);
  m_labelCount->setValue(m_game->board().numCardsLeft());
  // A combo is shown from the second match on; below that the text is empty.
  m_labelCombo->setSt(m_game->combo() >= 2 ? LS("qy.lilypond.combo", m_game->combo()) : FString::Empty);
}

SpriteScryAndPick::SpriteScryAndPick(Autocleaner* owner, MavBoard* game, const std::string& txnameBack)
    : ViewPanel(owner, Ktypeface::CurseCasual) {
  using namespace boardParts_cpp;
  addFrame(Assets::tx("popup_bg"), kPick);
  addText(LS("qy.lilypond.pick"), kPickTitle, {76});
  auto onTouched = [](MavBoard* board, int32_t cardIndex, glaze::TouchEvent& event) {
    if (getTap(event, event.currentTarget())) board->pickFromDrawPile(cardIndex);
  };
  // Near the end of the pile there may be fewer cards than kCardsToPickFrom, and then only those
  // are offered.
  int count = std::min(kCardsToPickFrom, game->board().numCardsLeft());
  for (int i = 0; i < count; ++i) {
    // Entry 0 is passed over. With two cards left, entries 1 and 2 are shown.
    const CardDataLilypond& data = game->board().drawPile[1 + i];
    auto card =
        make<SpriteSolitaireCard>(this, txman(), data.card, txnameBack, Assets::kSizeCard, Assets::tx("back_wild"));
    card->placeAt(SpriteDrawPile::kPile);
    // Centres the row on the panel: three cards stand at -340, 0 and 340 from its middle, two at
    // -170 and 170. Dividing by 2. rather than 2 keeps that half step.
    card->moveTo({kPick.center().x + (i - (count - 1) / 2.) * kDxPick - Assets::kSizeCard.x / 2, kYPick}, kDtickMatch);
    card->flip();
    card->setUseHandCursor(true);
    card->setName(text("pick", i + 1));
    // The game is told the card's own index, not its place in the row.
    card->onTouch({game, onTouched, data.cardIndex});
    addChild(card);
  }
}

// The bar

SpritePowerupsBar::SpritePowerupsBar(Autocleaner* owner, MavBoard* game)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_game(game) {
  using namespace boardParts_cpp;
  addFrame(Assets::tx("stat_display"), kBar);
  for (std::size_t iplace = 0; iplace < m_places.size(); ++iplace)
    addImage(Assets::tx("powerup_bg"), kFirstPlace.moved(double(iplace) * kDxPlace, 0));
}

// Compares what the game holds with what the places show. The list is filled up or cut to the
// number of places: with a single power-up it is undo, that power-up, none, none.
void SpritePowerupsBar::refresh() {
  takeAway(m_tooltip);
  std::vector<Ksolitairepowerup> held = m_game->board().layout.rgpowerup;
  held.insert(held.begin(), Ksolitairepowerup::undo);
  held.resize(m_places.size(), Ksolitairepowerup::none);
  for (int iplace = 0; iplace < int(m_places.size()); ++iplace) {
    Place& place = m_places[iplace];
    // Only places that differ are filled again, so the other buttons don't drop in anew. When the
    // first of two different power-ups is used up, the second moves forward and both places
    // change.
    if (place.kpowerup != held[iplace]) fill(iplace, held[iplace]);
    // The fading is only a sign. The button still takes touches, which its tooltip needs.
    if (place.button) place.button->setAlpha(m_game->fCanUse(place.kpowerup) ? 1 : 0.55);
  }
}

// Replaces the button of one place. The new kind is stored before the return for none, or refresh
// would find the emptied place different every time.
void SpritePowerupsBar::fill(int iplace, Ksolitairepowerup kpowerup) {
  using namespace boardParts_cpp;
  Place& place = m_places[iplace];
  takeAway(place.button);
  place.kpowerup = kpowerup;
  if (kpowerup == Ksolitairepowerup::none) return;
  // Place 2 is at x = 180 + 2 * 167 = 514.
  Rect box = kFirstPlace.moved(iplace * kDxPlace, 0);
  Ref<StyleButton> style =
      StyleButtonTx::build().txnameUp(Assets::txOfPowerup(kpowerup)).centerXY().pctMouseZoom(0.1).finish();
  // Without power-ups every button made here has a lock on it, the undo button too.
  Ref<ImageX> lock = m_game->fPowerupsEnabled ? nullptr : mkImage(Assets::tx("lock"), 110, 110);
  place.button = addAt(mkButton(style, lock, box.width, box.height, {m_game.get(), &MavBoard::usePowerup, kpowerup}),
                       {box.x, box.y});
  place.button->onTouch({this, &SpritePowerupsBar::onTouched, kpowerup});
  // The button drops in from one button's height above its place.
  mkTweener(place.button, 400, &EasingBack::easeOut)->tweenFrom("y", box.y - box.height)->start();
}

// Shows a tooltip while the mouse is over a power-up, or a finger on it.
void SpritePowerupsBar::onTouched(Ksolitairepowerup kpowerup, glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(event.currentTarget());
  if (!touch || touch->phase == glaze::TouchPhase::Ended) return takeAway(m_tooltip);
  // The tooltip's name is the number of its power-up. Further touch events on the same button
  // leave it standing instead of building it again.
  if (m_tooltip && m_tooltip->name() == text(int(kpowerup))) return;
  showTooltip(LilypondAssetManager::nameOf(kpowerup), m_game->fPowerupsEnabled
                                                          ? LilypondAssetManager::descriptionOf(kpowerup)
                                                          : LS("qy.lilypond.powerup.locked"));
  m_tooltip->setName(text(int(kpowerup)));
}

// This tooltip gets no name, so touching a power-up replaces it. The next refresh removes it as
// well.
void SpritePowerupsBar::showHint() {
  showTooltip(LS("qy.lilypond.powerup.needed.title"), LS("qy.lilypond.powerup.needed.text"));
}

void SpritePowerupsBar::showTooltip(const FString& stTitle, const FString& st) {
  using namespace boardParts_cpp;
  takeAway(m_tooltip);
  addChild(m_tooltip = make<ViewPanel>(this, Ktypeface::CurseCasual));
  m_tooltip->addFrame(Assets::tx("chat_bubble"), kTooltip);
  m_tooltip->addText(stTitle, {kTooltip.x, kTooltip.y + 15, kTooltip.width, 85}, {70, kInk});
  m_tooltip->addText(st, {kTooltip.x + 30, kTooltip.y + 100, kTooltip.width - 60, 125},
                     {.size = 48, .color = kInk, .ktypeface = Ktypeface::AllerRegular});
}

// The tutorial

SpritePopupTutorial::SpritePopupTutorial(Autocleaner* owner) : ViewPanel(owner, Ktypeface::CurseCasual) {
  showStep(0);
}

// Shows the next step. If the player has done something else than he was asked, the tutorial ends.
void SpritePopupTutorial::actionTaken(Action action) {
  // Turning a card at step 0 jumps to 3, the number of steps, and so past the last bubble.
  bool fAsAsked = action == (m_istep == 0 ? Action::Played : Action::Turned);
  showStep(fAsAsked ? m_istep + 1 : int(std::size(boardParts_cpp::kSteps)));
}

void SpritePopupTutorial::showStep(int istep) {
  using namespace boardParts_cpp;
  takeAway(m_bubble);
  m_istep = istep;
  // The view is hidden, not removed. SpriteMain reads its visibility to decide whether hints may
  // come, and later actions simply end here again.
  if (istep >= int(std::size(kSteps))) return setVisible(false);
  const Step& step = kSteps[istep];
  addChild(m_bubble = make<ViewPanel>(this, Ktypeface::CurseCasual));
  m_bubble->addFrame(Assets::tx("chat_bubble"), step.bubble);
  m_bubble->addText(LS(step.stkey), step.bubble.grown(-40, -20),
                    {.size = 62, .color = kInk, .ktypeface = Ktypeface::AllerRegular});
  // The middle of the picture's lower edge sits on the tip. For (1188, 950) the picture starts at
  // (1108, 750).
  Ref<ImageX> arrow =
      m_bubble->addImage(Assets::tx("arrow_tutorial"),
                         {step.tip.x - kSizeArrow.x / 2, step.tip.y - kSizeArrow.y, kSizeArrow.x, kSizeArrow.y});
  m_bubble->mkTweener(arrow, 450, &EasingSine::easeInOut)
      ->tweenTo("y", arrow->y() - 40)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
}

}  // namespace solitaire::lilypond
