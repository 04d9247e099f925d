/*
 * Runs the four bonus games on one common frame. mk() chooses the game, whose constructor lays out
 * its items, and start() leads to onStarted() and from there to invite(). A click or the idle
 * timer then goes through pick() to the game's onPicked(), which leads back to invite() for
 * another pick or to finish(), the total and the callback of the owner. The field's touchability
 * serves as the lock between picks, and m_cprizeWon tells which prize is next.
 */
#include "games/slotmachine/hidden_object/views/SpriteBonus.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/PRandom.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "gamekit/effects/Celebration.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace slotmachine::hidden {

namespace spriteBonus_cpp {

using Fonts = FontsManager;

constexpr double kWidthSide = 560, kXRight = SHOStatics::GLAZE_WIDTH - kWidthSide;
// The column between the two side panels, less 80 on each side.
constexpr Rect kField{kWidthSide + 80, 420, kXRight - kWidthSide - 160, 1560};
// The most prizes of a game: as many as the list can show, and any of the games can lay out.
constexpr int kPrizesMost = 8;

// Progressive picking: each pick brings the next prize, until one finds nothing.
struct BonusProgressive : SpriteBonus {
  BonusProgressive(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
                   const Callback<void()>& functionEnded)
      : SpriteBonus(owner, assets, backgrounds, functionEnded) {
    // At most 8 prizes can be won, so 12 items leave at least one for the pick that finds nothing.
    addGrid(12, 4, "shelf");
  }
  void onPicked(int iitem) override {
    open(iitem);
    // The prize depends on the number of picks and not on the item. With 100, 250 and 50, the
    // first three picks show these in turn, and the fourth is empty. showPrize() moves m_cprizeWon
    // on by way of count().
    if (m_cprizeWon < std::ssize(m_prizes)) {
      showPrize(iitem, m_prizes[m_cprizeWon], true);
      return invite();
    }
    addPicture(iitem, 0);
    addParticles(m_rgitem[iitem].content, "emptyUrm", {}, 0.6, 3);
    SHOAudioManager::miss->play(this);
    finish();
  }
};

// The shell game: the shells are mixed before the player's eyes. The one that he picks has the prize, and the others
// show what he has missed.
struct BonusShells : SpriteBonus {
  BonusShells(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
              const Callback<void()>& functionEnded)
      : SpriteBonus(owner, assets, backgrounds, functionEnded), coinsWon(int32_t(assets->bonus->getTotalPrize())) {
    // As many columns as items, so the shells stand in a single row.
    addGrid(int(m_prizes.size()), int(m_prizes.size()), "table");
  }
  void onStarted() override { mix(6); }
  void mix(int cswapLeft) {
    constexpr int32_t kDtickSwap = 320;
    int citem = int(m_rgitem.size());
    if (!cswapLeft || citem < 2) return invite();
    // The second index is 1 to citem - 1 places after the first, going round, so a shell is never
    // swapped with itself. With 3 shells, first = 2 and a random 1 give (2 + 1 + 1) % 3 = 1.
    int first = randomIndex(citem), second = (first + 1 + randomIndex(citem - 1)) % citem;
    for (auto [from, to, dy] : {std::tuple{first, second, -260}, {second, first, 260}}) {
      DisplayObject *moved = m_rgitem[from].content->parent(), *other = m_rgitem[to].content->parent();
      // The tween is 40 ms shorter than the time between swaps, so that the shells are at rest
      // when the next swap reads their positions. One passes above and the other below. What moves
      // is the item's place, with button and content together, while its index stays the same.
      mkTweener(moved, kDtickSwap - 40, &EasingSine::easeInOut)
          ->tweenCurveQuadratic(moved->x(), moved->y(), (moved->x() + other->x()) / 2, moved->y() + dy, other->x(),
                                other->y())
          ->start();
    }
    SHOAudioManager::turnPage->play(this);
    after(this, kDtickSwap, {this, &BonusShells::mix, cswapLeft - 1});
  }
  // Whichever shell is picked shows the prize that the server has decided. invite() isn't called,
  // so the field stays locked until the end.
  void onPicked(int iitem) override {
    open(iitem);
    showPrize(iitem, coinsWon, true);
    after(this, 900, {this, &BonusShells::showOthers});
  }
  void showOthers() {
    std::vector<int32_t> others = m_prizes;
    // Takes out a single copy of the won amount. 500, 500 and 100 with 500 won leave 500 and 100,
    // one for each shell that is still closed.
    others.erase(std::ranges::find(others, coinsWon));
    for (int iitem = 0; iitem < std::ssize(m_rgitem); ++iitem) {
      if (m_rgitem[iitem].fOpen) continue;
      open(iitem);
      showPrize(iitem, others.back(), false);
      others.pop_back();
    }
    finish();
  }
  const int32_t coinsWon;
};

// Choosing a path: there is a fork for each prize, from the bottom upwards, with two ways each.
struct BonusPath : SpriteBonus {
  BonusPath(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
            const Callback<void()>& functionEnded)
      : SpriteBonus(owner, assets, backgrounds, functionEnded),
        step(kField.height / std::max<int>(m_prizes.size(), 3)) {
    for (int iitem = 0; iitem < 2 * std::ssize(m_prizes); ++iitem) {
      if (iitem % 2 == 0) addScenery("corridor", forkAt(iitem / 2).y - step / 2)->setHeight(step);
      // Items 2k and 2k + 1 are the left and the right way of fork k. The ways draw closer towards
      // the top: 560 from the middle at fork 0, and 440 at fork 3.
      addItem(forkAt(iitem / 2) + Point{(iitem % 2 ? 1 : -1) * (560. - iitem / 2 * 40), step * 0.03}, step * 0.84);
    }
    showFork();
  }
  Point forkAt(int ifork) const { return {kField.center().x, kField.bottom() - (ifork + 0.5) * step}; }
  void showFork() {
    // Begins at the current fork, so the ways behind the player keep their state. After the last
    // prize there is nothing left to enable.
    for (int iitem = 2 * m_cprizeWon; iitem < std::ssize(m_rgitem); ++iitem) {
      m_rgitem[iitem].button->setEnabled(iitem / 2 == m_cprizeWon);
    }
  }
  void onPicked(int iitem) override {
    // Flipping the lowest bit gives the other way of the same fork, such as 5 for 4.
    m_rgitem[iitem ^ 1].button->setEnabled(false);
    // Has to be read before showPrize(), which raises m_cprizeWon. showFork() has to come after
    // it, to open the next fork.
    Point fork = forkAt(m_cprizeWon);
    glaze::Image* prints = addImageIn(this, tx(m_entry.rgpictureOpen.front()), {fork.x - 110, fork.y - 110, 220, 220});
    prints->setRotation(iitem % 2 ? 1 : -1);
    fadeIn(prints);
    open(iitem);
    showPrize(iitem, m_prizes[m_cprizeWon], true);
    showFork();
    m_cprizeWon < std::ssize(m_prizes) ? invite() : finish();
  }
  const double step;
};

// Matching pairs: there is a pair for each prize.
struct BonusPairs : SpriteBonus {
  BonusPairs(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
             const Callback<void()>& functionEnded)
      : SpriteBonus(owner, assets, backgrounds, functionEnded) {
    int citem = 2 * int(m_prizes.size());
    addGrid(citem, citem <= 6 ? 3 : 4, {});
    for (int iitem = 0; iitem < citem; ++iitem) {
      // Inserting each face at a random place among those before it makes all orders equally
      // likely. If there are more prizes than pictures, faces repeat: 5 prizes with 3 pictures use
      // 0, 1, 2, 0, 1. Each face still occurs an even number of times, so all items find a
      // partner.
      faces.insert(faces.begin() + randomIndex(iitem + 1), iitem / 2 % int(m_entry.rgpictureOpen.size()));
    }
    // The pictures are made once and stay hidden in the items, so open() and close() can show and
    // hide them repeatedly.
    for (int iitem = 0; iitem < citem; ++iitem) addPicture(iitem, faces[iitem]);
  }
  int suggestion() const override {
    // While one item lies open, its partner is suggested, so a game that plays itself completes
    // the pair. Without an open item the loop doesn't run, and the choice is random.
    for (int iitem = 0; iitemFirst >= 0 && iitem < std::ssize(faces); ++iitem) {
      if (!m_rgitem[iitem].fOpen && faces[iitem] == faces[iitemFirst]) return iitem;
    }
    return SpriteBonus::suggestion();
  }
  void onPicked(int iitem) override {
    open(iitem);
    int other = std::exchange(iitemFirst, -1);
    if (other < 0) {
      iitemFirst = iitem;
      return invite();
    }
    // The field is still locked from pick(), so no third item can be opened while both faces are
    // on show. closeBoth() unlocks it again.
    if (faces[other] != faces[iitem]) return after(this, 800, {this, &BonusPairs::closeBoth, other, iitem});
    for (int matched : {other, iitem}) addParticles(m_rgitem[matched].content, "object_unlock", {}, 0.25, 2);
    // The prizes come in the server's order, whatever the faces of the pair, and appear in the
    // list only.
    count(m_prizes[m_cprizeWon]);
    m_cprizeWon < std::ssize(m_prizes) ? invite() : finish();
  }
  void closeBoth(int first, int second) {
    close(first);
    close(second);
    invite();
  }
  std::vector<int> faces;
  int iitemFirst = -1;
};

Ref<StyleText> styleOfAmounts(double size) {
  return StyleText::build()
      .ktypeface(Fonts::BGT_90)
      .size(size)
      .color(Fonts::COLOR_GOLD)
      .numformat(Knumformat::Integer)
      .finish();
}

}  // namespace spriteBonus_cpp

Ref<SpriteBonus> SpriteBonus::mk(Autocleaner* owner, SHOAssetManager* assets, int book,
                                 const Callback<void()>& functionEnded) {
  using namespace spriteBonus_cpp;
  const std::string& kind = assets->bonus->getCurrentBonus();
  const BonusEntry* entry = assets->bonus->getBonusEntryFromId(kind);
  auto backgrounds = BonusManager::backgroundsProgressive(book);
  // The constructor dereferences the entry, and all games but the shells use its open pictures, so
  // both are checked before anything is made. More than 8 prizes are refused as well. The caller
  // has to cope with null.
  if (entry && (kind == KbonusSHO::SHELLS || !entry->rgpictureOpen.empty()) && backgrounds &&
      assets->bonus->getCurrentPrizes().size() <= kPrizesMost) {
    if (kind == KbonusSHO::PROGRESSIVE) return make<BonusProgressive>(owner, assets, *backgrounds, functionEnded);
    if (kind == KbonusSHO::CHOOSE) return make<BonusPath>(owner, assets, *backgrounds, functionEnded);
    if (kind == KbonusSHO::MATCHING) return make<BonusPairs>(owner, assets, *backgrounds, functionEnded);
    if (kind == KbonusSHO::SHELLS) {
      // Without a background of their own the shells use that of progressive picking.
      return make<BonusShells>(owner, assets, BonusManager::backgroundsShells(book).value_or(*backgrounds),
                               functionEnded);
    }
  }
  Output::warn("SpriteBonus", "The bonus game \"", kind, "\" can't be shown");
  return nullptr;
}

SpriteBonus::SpriteBonus(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
                         const Callback<void()>& functionEnded)
    : SpriteUI(owner, assets),
      m_entry(*assets->bonus->getBonusEntryFromId(assets->bonus->getCurrentBonus())),
      m_prizes(assets->bonus->getCurrentPrizes()),
      m_functionEnded(functionEnded) {
  using namespace spriteBonus_cpp;
  addPaddingFullScreen(this);
  addImage(this, backgrounds.center, {kWidthSide, 0});
  addImage(this, backgrounds.left);
  addImage(this, backgrounds.right, {kXRight, 0});
  Container* title = addSlice9(this, tx("menu/panel_title"), 60, {790, 90, 1300, 220});
  addLabel(title, LS(m_entry.stkeyTitle), {0, 0, 1300, 220}, 114, Fonts::COLOR_DARK_GREEN, Fonts::DPB_114);
  addImageIn(this, txnameOfSymbol(KposType::BonusGame, false), {90, 300, 380, 380});
  addLabel(this, LS(m_entry.stkeyRules), {60, 720, kWidthSide - 120, 800}, 64, Fonts::COLOR_WHITE);
  addLabel(this, LS("qy.slotshiddenobject.murdermystery.bonus.prizes"), {kXRight, 150, kWidthSide, 140}, 80,
           Fonts::COLOR_WHITE, Fonts::DPB_75);
  addLabel(this, LS("qy.slotshiddenobject.murdermystery.bonus.total"), {kXRight, 1660, kWidthSide, 120}, 80,
           Fonts::COLOR_WHITE, Fonts::DPB_75);
  Rect rcTotal{kXRight + 50, 1790, kWidthSide - 100, 160};
  addSlice9(this, tx("popups/content_bg"), 60, rcTotal);
  addChild(m_labelTotal = make<LabelSlotWinnings>(this, txman(), Kcurrency::Coin, styleOfAmounts(90),
                                                  rcTotal.grown(-30, -10), 80));
  // Locked until the first invite(), so nothing can be picked during the fade or while shells are
  // mixed.
  m_field->setTouchable(false);
  addChild(m_field);
}

SpriteBonus::~SpriteBonus() = default;

void SpriteBonus::start() {
  fadeIn(this);
  after(this, 400, {this, &SpriteBonus::onStarted});
}

void SpriteBonus::addItem(Point center, double side) {
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp(tx(m_entry.pictureClosed))
                               .colorDisabled(0x70606A)
                               .alphaDisabled(1)
                               .pctMouseZoom(0.06)
                               .ksoundClick(SHOAudioManager::turnPage)
                               .finish();
  // The number of items so far is the index that this one gets below, so the click reports the
  // right item.
  Item item{mkButton(style, nullptr, side, side, {this, &SpriteBonus::onClicked, int(m_rgitem.size())}),
            make<Container>(), side};
  item.button->setPosition(-side / 2, -side / 2);
  item.content->setVisible(false);
  // Content and button share a parent whose origin is the item's middle. Moving that parent moves
  // both, and scaling the content keeps it centered.
  auto place = make<Container>();
  place->setPosition(center.x, center.y);
  place->addChild(item.content);
  place->addChild(item.button);
  m_field->addChild(place);
  m_rgitem.push_back(item);
}

glaze::Image* SpriteBonus::addScenery(std::string_view name, double y) {
  glaze::Image* image = addImage(m_field, tx(text("bonusgeneric/", name)), {spriteBonus_cpp::kField.x, y});
  image->setTouchable(false);
  return image;
}

void SpriteBonus::addGrid(int citem, int ccolumn, std::string_view stStand) {
  using spriteBonus_cpp::kField;
  // Rounds up: 10 items in 4 columns make 3 rows. The last row then has min(4, 10 - 8) = 2 items,
  // which are centered at -0.5 and +0.5 columns.
  int crow = (citem + ccolumn - 1) / ccolumn;
  double dx = kField.width / ccolumn, dy = std::min(kField.height / crow, 1.2 * dx);
  double side = std::min({dx, dy, 540.}) * 0.9;
  for (int iitem = 0; iitem < citem; ++iitem) {
    int cinRow = std::min(ccolumn, citem - iitem / ccolumn * ccolumn);
    Point center =
        kField.center() + Point{(iitem % ccolumn - (cinRow - 1) / 2.) * dx, (iitem / ccolumn - (crow - 1) / 2.) * dy};
    if (iitem % ccolumn == 0 && !stStand.empty()) {
      glaze::Image* stand = addScenery(stStand, center.y + side * 0.45);
      stand->setY(stand->y() - stand->height() / 5);
    }
    addItem(center, side);
  }
}

void SpriteBonus::open(int iitem) {
  Item& item = m_rgitem[iitem];
  item.fOpen = true;
  item.button->setVisible(false);
  item.content->setVisible(true);
  // Widens the content from a tenth of its width, so that it seems to turn over.
  mkTweener(item.content, 200, &EasingSine::easeOut)->tweenFromTo("scaleX", 0.1, 1)->start();
}

void SpriteBonus::close(int iitem) {
  Item& item = m_rgitem[iitem];
  item.fOpen = false;
  item.content->setVisible(false);
  fadeIn(item.button);
}

void SpriteBonus::addPicture(int iitem, int ipicture) {
  const Item& item = m_rgitem[iitem];
  addImageIn(item.content, tx(m_entry.rgpictureOpen[ipicture]), {-item.side / 2, -item.side / 2, item.side, item.side});
}

// A prize that is missed is only shown, faintly. A won one goes on to count(), which changes
// m_cprizeWon, so callers that need the old number must read it first.
void SpriteBonus::showPrize(int iitem, int32_t coins, bool fWon) {
  const Item& item = m_rgitem[iitem];
  double side = item.side;
  addImageIn(item.content, "shared/icons/coin_super", {-side * 0.3, -side * 0.46, side * 0.6, side * 0.6});
  auto label = make<LabelSlotWinnings>(this, txman(), nullptr, spriteBonus_cpp::styleOfAmounts(110),
                                       Rect{-side / 2, side * 0.12, side, side * 0.3});
  label->setValue(coins);
  item.content->addChild(label);
  item.content->setAlpha(fWon ? 1 : 0.45);
  if (!fWon) return;
  addParticles(item.content, "object_unlock", {}, 0.25, 2);
  count(coins);
}

void SpriteBonus::count(int32_t coins) {
  using namespace spriteBonus_cpp;
  // Each prize gets the next row of the list. The eighth is at 330 + 155 * 7 = 1415 and ends at
  // 1535, above the heading of the total at 1660.
  auto entry = make<LabelSlotWinnings>(this, txman(), Kcurrency::Coin, styleOfAmounts(80),
                                       Rect{kXRight + 60, 330 + 155. * m_cprizeWon++, kWidthSide - 120, 120}, 70);
  entry->setValue(coins);
  addChild(entry);
  fadeIn(entry);
  m_labelTotal->countTo(m_coinsWon += coins, 400);
  SHOAudioManager::prize->play(this);
}

int SpriteBonus::suggestion() const {
  std::vector<int> choices;
  for (int iitem = 0; iitem < std::ssize(m_rgitem); ++iitem) {
    if (!m_rgitem[iitem].fOpen && m_rgitem[iitem].button->fEnabled()) choices.push_back(iitem);
  }
  // Needs at least one closed and enabled item. playOn() asks only while the field is unlocked,
  // which is when a game still has something to pick.
  return choices[randomIndex(int(choices.size()))];
}

void SpriteBonus::invite() {
  m_field->setTouchable(true);
  waitForPlayer();
}

void SpriteBonus::waitForPlayer() {
  // A game that plays itself goes on after 900 ms, and after 2500 ms at the total. Otherwise the
  // player has 10 seconds, or 3 if he has auto spin on.
  int32_t dtick = m_fFinished ? 2500 : 900;
  if (!m_fPlayingItself) dtick = Pcache::playerMe()->fAutoSpinSlotMachine() ? 3000 : 10'000;
  m_timerIdle.start(dtick, {this, &SpriteBonus::onIdle});
}

void SpriteBonus::onIdle() {
  m_fPlayingItself = true;
  playOn();
}

void SpriteBonus::playOn() {
  if (m_fFinished) return end();
  // Does nothing while a pick is still being shown, since the field is locked then.
  if (m_field->fTouchable()) pick(suggestion());
}

void SpriteBonus::onClicked(int iitem) {
  // A click gives the game back to the player, so the next wait is the long one again.
  m_fPlayingItself = false;
  pick(iitem);
}

// Stops the timer and locks the field before the game reacts, so that a pick can't overlap with
// another. Each onPicked() has to lead to invite() or finish(), or the game would stand still.
void SpriteBonus::pick(int iitem) {
  m_timerIdle.cancel();
  m_field->setTouchable(false);
  onPicked(iitem);
}

void SpriteBonus::finish() {
  // The field stays locked, and the delay leaves the last prize visible before the total covers
  // it.
  after(this, 1400, {this, &SpriteBonus::showTotal});
}

void SpriteBonus::showTotal() {
  using namespace spriteBonus_cpp;
  // Set before waitForPlayer(), which takes its delay from it, and playOn() then collects instead
  // of picking.
  m_fFinished = true;
  auto popup = make<Container>();
  addPaddingFullScreen(popup, 0.5);
  addParticles(popup, "winner", {1440, 700}, 1.5, 4);
  auto won = make<gamekit::Celebration>(this, gamekit::Celebration::Size::Big,
                                        LS("qy.slotshiddenobject.murdermystery.bonus.won"), m_coinsWon,
                                        gamekit::Celebration::Options{.dtickCount = 600});
  won->setPosition(1440, 1000);
  popup->addChild(won);
  addButton(popup, "green", LS("qy.slotshiddenobject.murdermystery.bonus.collect"), {1070, 1320, 740, 180},
            {this, &SpriteBonus::end});
  addChild(popup);
  fadeIn(popup);
  SHOAudioManager::popup->play(this);
  waitForPlayer();
}

void SpriteBonus::end() {
  // The button, the timer and playOn() can all lead here. The exchange below empties the callback,
  // so a second call returns at once and the owner is told a single time.
  if (!m_functionEnded) return;
  m_timerIdle.cancel();
  fadeOut(this, 300, std::exchange(m_functionEnded, nullptr));
}

}  // namespace slotmachine::hidden
