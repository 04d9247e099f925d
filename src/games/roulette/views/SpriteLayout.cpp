/*
 * Shows the bets as chip stacks and turns touches and key steps into one pointed bet,
 * m_pocketPointed. Chips follow the model: trig_betsChanged runs updateChips, which matches the
 * sprites in m_mp_key_bet with the bets in m_statics, while a click is only reported through
 * m_functionClicked. For a payout the marker slides to the number, losing stacks are swept to the
 * croupier and the player's winning ones to him. Swept sprites are only moved and faded;
 * updateChips removes them once their bets are gone.
 */
#include "games/roulette/views/SpriteLayout.h"

#include <algorithm>
#include <cmath>

#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/tables/Chips.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "services/tweening/Tweener.h"

namespace roulette {
namespace spriteLayout_cpp {

constexpr double kWidthMine = 124, kWidthOthers = 88, kAside = 52, kMargin = 40;
constexpr Point kCroupier{1440, 300}, kPlayer{1440, 2000};
constexpr int32_t kDtickMarker = 600, kDtickSweep = 700, kDtickRipple = 150;
constexpr uint32_t kColorLight = 0xFFE9A0;

// On a phone the chips have room for an amount that can be read.
double widthOfChip(bool fMine) {
  // With leastLetters() at 40, the others' chips grow from 88 to 100 and the player's own stay at
  // 124; at 60 both become 150.
  return std::max(fMine ? kWidthMine : kWidthOthers, 2.5 * leastLetters());
}

std::string txnameChip(int32_t chipType) {
  // A negative type falls back to chip_0.
  return RouletteAssets::txname(text("chips/chip_", std::max(chipType, 0)));
}

}  // namespace spriteLayout_cpp

// The chips of one player on one bet, with their total on top.
class SpriteLayout::SpriteBet : public gamekit::SpriteChipStack {
 public:
  SpriteBet(SpriteLayout* layout, const RouletteBet& bet, int32_t chipType, double width)
      : SpriteChipStack(layout, layout->txman(), {{double(bet.chipValue), spriteLayout_cpp::txnameChip(chipType)}},
                        width, width / 18, 6) {
    m_label = gamekit::addCaption(this, {}, gamekit::styleCaption(std::max(width * 0.3, leastLetters()), 0x20141C),
                                  {-width, 0, 2 * width, width});
  }

  void show(double stake) {
    // The amount and the text are set first, because yTop() and the label's height are read
    // afterwards to centre the label on the top of the stack.
    setAmount(stake);
    m_label->setSt(FS(Knumformat::Abbreviate->format(stake)));
    m_label->setY(yTop() - m_label->height() / 2);
  }

 private:
  Ref<Label> m_label;
};

SpriteLayout::SpriteLayout(Autocleaner* owner, RouletteStatics* statics, RouletteAssets* assets,
                           const Told& functionClicked)
    : SpriteView(owner), m_statics(statics), m_assets(assets), m_functionClicked(functionClicked) {
  using namespace spriteLayout_cpp;
  Ref<ImageX> fields = gamekit::addPicture(this, RouletteAssets::txname("layout"), Pocket::kRcLayout.center());
  fields->setName("fields");
  fields->setTouchable(true);
  // The order is the stacking order: highlights lie under the others' chips, and those under the
  // player's own. None of these layers takes touches, so chips do not block the fields beneath
  // them.
  for (Container* layer : {m_highlights.get(), m_chipsOthers.get(), m_chipsMine.get()}) {
    layer->setTouchable(false);
    addChild(layer);
  }
  // The upper bound is included, which makes kChipTypes + 1 pictures.
  for (int32_t chipType = 0; chipType <= RouletteStatics::kChipTypes; ++chipType) mkTexture(txnameChip(chipType));
  m_marker = gamekit::addPicture(this, RouletteAssets::txname("marker"), kCroupier);
  m_marker->setVisible(false);
  onTouch({this, &SpriteLayout::onTouched});
  subscribeTrig(statics, statics->trig_betsChanged, {this, &SpriteLayout::updateChips});
  // Runs when betting opens as well as when it closes, so no pointed bet outlasts a change of
  // phase.
  subscribe(statics, statics->prop_fBetting, {this, &SpriteLayout::point, static_cast<const Pocket*>(nullptr)});
}

SpriteLayout::~SpriteLayout() = default;

// Pointing

void SpriteLayout::onTouched(glaze::TouchEvent& event) {
  if (!m_statics->fBetting()) return;
  const glaze::Touch* touch = event.getTouch(this);
  const Pocket* pocket = touch ? Pocket::at(touch->location(this)) : nullptr;
  bool fEnded = touch && touch->phase == glaze::TouchPhase::Ended;
  // A finger may slide to the line for which it is meant. When it is lifted, nothing stays highlighted.
  if (const Pocket* lit = fEnded && !touch->fMouse() ? nullptr : pocket; lit != m_pocketPointed) point(lit);
  // Uses the bet under the touch, not m_pocketPointed, which is already null after a finger was
  // lifted.
  if (fEnded && pocket) m_functionClicked(pocket);
}

void SpriteLayout::pointTowards(Point direction) {
  if (!m_statics->fBetting()) return;
  if (!m_pocketPointed) return point(&Pocket::getNumberPocket(17));
  const Pocket* best = m_pocketPointed;
  double costBest = INFINITY;
  for (const Pocket& pocket : Pocket::all()) {
    Point way = pocket.getChipPosition() - m_pocketPointed->getChipPosition();
    double along = way.x * direction.x + way.y * direction.y, across = way.x * direction.y - way.y * direction.x;
    // Distance sideways counts double. Going right, a bet 100 ahead and level costs 100, while one
    // 60 ahead and 30 aside costs 60 + 2 * 30 = 120 and loses. The test along > 1 rules out the
    // current bet and those behind it; if none is left, the pointer stays where it is.
    if (double cost = along + 2 * std::abs(across); along > 1 && cost < costBest) {
      best = &pocket;
      costBest = cost;
    }
  }
  point(best);
}

void SpriteLayout::point(const Pocket* pocket) {
  m_pocketPointed = pocket;
  setUseHandCursor(pocket);
  m_highlights->removeChildren(true);
  if (pocket) addHighlight(m_highlights, *pocket);
  // Fired last, so that a listener which reads pocketPointed() gets the new bet.
  triggers().fire(trig_pointed);
}

void SpriteLayout::addHighlight(Container* layer, const Pocket& pocket) {
  auto light = [&](const Rect& rc, double alpha) {
    Ref<glaze::Quad> quad = mkQuad(rc.width, rc.height, spriteLayout_cpp::kColorLight, alpha);
    quad->setPosition(rc.x, rc.y);
    layer->addChild(quad);
  };
  for (int32_t number = 0; number < kNumbers; ++number) {
    if (pocket.betLocation.hasValue(number)) light(Pocket::getNumberPocket(number).rect, 0.38);
  }
  // A bet without a field of its own gets a bright mark where its chips lie. A straight-up bet
  // needs nothing more, since the loop has already lit its field and a second layer would make it
  // brighter.
  if (!pocket.fField()) {
    light(Rect{pocket.getChipPosition().x, pocket.getChipPosition().y}.grown(18, 18), 1);
  } else if (pocket.type() != kStraightUp) {
    light(pocket.rect, 0.38);
  }
}

// Chips

void SpriteLayout::updateChips() {
  const std::map<int32_t, Bets>& dictBets = m_statics->dictBets();
  // Sprites without chips go first, whether the player has left the map or only this bet is empty.
  // The loop below then creates or updates the rest and skips empty bets, so none gets a new
  // sprite.
  std::erase_if(m_mp_key_bet, [&](auto& entry) {
    auto [userID, pocket] = entry.first;
    if (dictBets.contains(userID) && dictBets.at(userID).chipsOn(pocket) > 0) return false;
    entry.second->removeFromParent(true);
    return true;
  });
  for (const auto& [userID, bets] : dictBets) {
    for (const RouletteBet& bet : bets) {
      if (bet.numChips > 0) setPocketBet(bet);
    }
  }
}

// Shows a player's chips on a bet. The signed-in player's are in the middle and on top, and each other colour has its
// own place around them.
void SpriteLayout::setPocketBet(const RouletteBet& bet) {
  using namespace spriteLayout_cpp;
  bool fMine = bet.userID == m_statics->myUserID;
  Ref<SpriteBet>& sprite = m_mp_key_bet[{bet.userID, bet.pocket}];
  if (!sprite) {
    int32_t chipType = m_statics->getChipType(bet.userID);
    sprite = make<SpriteBet>(this, bet, chipType, widthOfChip(fMine));
    // Steps of 2.4 radians keep successive chip types far apart on an ellipse. For type 1 on a
    // field the distance is 52 * 1.3 = 67.6, which gives an offset of about 37 across and -50
    // down; on a line it is only 52 / 3, so the chips stay near it.
    double aside = fMine ? 0 : bet.pocket->fField() ? kAside * 1.3 : kAside / 3, rad = 2.4 * chipType;
    Point at = bet.pocket->getChipPosition() + Point{std::sin(rad) * 0.8, std::cos(rad)} * aside;
    sprite->setPosition(at.x, at.y);
    (fMine ? m_chipsMine : m_chipsOthers)->addChild(sprite);
  }
  // Must come before show(), which overwrites the amount that is compared here. A stake that
  // shrinks makes no sound.
  if (!fMine && double(bet.stake()) > sprite->amount())
    m_assets->sounds->play(m_assets->sounds->soundChipPlaceOtherPlayer);
  sprite->show(double(bet.stake()));
}

void SpriteLayout::sweep(SpriteBet* sprite, Point to) {
  mkTweener(sprite, spriteLayout_cpp::kDtickSweep, &EasingSine::easeIn)
      ->tweenTo("x", to.x)
      ->tweenTo("y", to.y)
      ->tweenTo("alpha", 0)
      ->start();
}

// The payout

void SpriteLayout::markWinningValue(int32_t number, const Callback<void()>& functionMarked) {
  using namespace spriteLayout_cpp;
  const Rect& field = Pocket::getNumberPocket(number).rect;
  m_marker->setVisible(true);
  m_assets->sounds->play(m_assets->sounds->soundMarkerSlide);
  gamekit::throwObject(*this, m_marker, kCroupier, {field.center().x, field.y + kMargin / 2}, kDtickMarker,
                       functionMarked);
}

void SpriteLayout::sweepLosers(int32_t number) {
  using namespace spriteLayout_cpp;
  const Pocket& winner = Pocket::getNumberPocket(number);
  m_assets->sounds->play(m_assets->sounds->soundMarkerLand);
  addHighlight(m_highlights, winner);
  auto ripple = [](SpriteLayout* self, int i, Point at) {
    self->m_assets->flash(text("segmant_0", i, "_ripple"), self, at);
  };
  for (int i = 1; i <= 4; ++i) after(this, i * kDtickRipple, {this, ripple, i, winner.getChipPosition()});
  for (auto& [key, sprite] : m_mp_key_bet) {
    // Winning stacks stay where they are until showWinner sweeps them one at a time.
    if (!key.second->betLocation.hasValue(number)) sweep(sprite, kCroupier);
  }
}

void SpriteLayout::showWinner(const Pocket* pocket, int32_t dtick) {
  using namespace spriteLayout_cpp;
  // A container of its own lets this bet's light go after dtick without clearing the highlight of
  // the winning number.
  auto light = make<Container>();
  addHighlight(light, *pocket);
  m_highlights->addChild(light);
  after(this, dtick, {light.get(), &Container::removeFromParent, true});
  auto found = m_mp_key_bet.find({m_statics->myUserID, pocket});
  if (found == m_mp_key_bet.end()) return;
  // Starts early enough to end with the light: for a dtick of 2500 the sweep begins at 1800 and
  // takes 700. A dtick below kDtickSweep would make the delay negative.
  after(this, dtick - kDtickSweep, {this, &SpriteLayout::sweep, found->second.get(), kPlayer});
}

void SpriteLayout::hideWinningMarker() {
  m_marker->setVisible(false);
  m_highlights->removeChildren(true);
}

}  // namespace roulette
