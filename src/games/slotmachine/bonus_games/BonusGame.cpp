#include "games/slotmachine/bonus_games/BonusGame.h"

#include <numeric>

#include "base/Text.h"
#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ManifestTexture.h"
#include "gamekit/effects/Celebration.h"
#include "games/slotmachine/bonus_games/BonusGamePachinko.h"
#include "games/slotmachine/bonus_games/BonusGamePick.h"
#include "games/slotmachine/bonus_games/BonusGameSafeCracker.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "services/audio/Ksound.h"
#include "services/game_context/URLs.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {
namespace bonusGame_cpp {

constexpr int32_t kDtickIdle = 10'000, kDtickBetweenOwnMoves = 900;
constexpr Rect kRcSum{1300, 1965, 900, 150};

}  // namespace bonusGame_cpp

Ref<BonusGame> BonusGame::mk(Autocleaner* owner, const ConfigSlotMachine& config, KbonusGame kbonusgame,
                             const FString& stTitle) {
  Setup setup{config.textureBasePath() + (kbonusgame == config.bonusGame ? "/bonus" : "/retention"), stTitle};
  if (std::string_view manifest = config.bonusGameTextureOverride; !manifest.empty()) {
    setup.txfolder = manifest.substr(0, manifest.rfind('/'));
  }
  if (!config.bonusGameConfig.empty()) {
    setup.urlConfig = text(URLs::urlImage(), "i/zv/world/slotmachine_gpu/shared/pachinko/", config.bonusGameConfig);
  }
  switch (kbonusgame) {
    case KbonusGame::FruitShoot:
      return make<BonusGamePick>(owner, setup, BonusGamePick::BonusGameFruitShoot);
    case KbonusGame::LockBox:
      return make<BonusGamePick>(owner, setup, BonusGamePick::BonusGameLockBox);
    case KbonusGame::Rozoruzes:
      return make<BonusGamePick>(owner, setup, BonusGamePick::BonusGameRozoruzes);
    case KbonusGame::SushiTime:
      return make<BonusGamePick>(owner, setup, BonusGamePick::BonusGameSushiTime);
    case KbonusGame::SafeCracker:
      return make<BonusGameSafeCracker>(owner, setup);
    case KbonusGame::Pachinko:
      return make<BonusGamePachinko>(owner, setup);
    case KbonusGame::None:
      break;
  }
  return nullptr;
}

BonusGame::BonusGame(Autocleaner* owner, const Setup& setup, const FString& stInstruction, std::size_t cmoveMost)
    : SpriteView(owner),
      m_setup(setup),
      m_stInstruction(stInstruction),
      m_cmoveMost(cmoveMost),
      m_soundMove(Ksound::mk("i/zv/world/slotmachine_gpu/sounds/pick_whoosh.mp3")),
      m_soundPrize(Ksound::mk("i/zv/world/slotmachine_gpu/sounds/pick_coins.mp3")),
      m_soundEnd(Ksound::mk("i/zv/world/slotmachine_gpu/sounds/bonus_end.mp3")) {
  setClipRect(Layout::rcFrame);
  ManifestTexture::load(this, setup.txfolder + "/manifest", {this, &BonusGame::onManifest});
}

BonusGame::~BonusGame() = default;

void BonusGame::onDispose() {
  for (Ksound* ksound : {m_soundMove.get(), m_soundPrize.get(), m_soundEnd.get()}) ksound->dispose();
  SpriteView::onDispose();
  if (m_fManifestLoaded) ManifestTexture::unload(m_setup.txfolder + "/manifest");
}

void BonusGame::onManifest() {
  m_fManifestLoaded = true;
  texture("background");
  loadTextures();
  if (!m_prizes.empty()) begin();
}

void BonusGame::play(const BonusGameResult& result, double betPerLine, const Kcurrency* kcurrency) {
  m_prizes.assign(result.seeds.begin(), result.seeds.end());
  // The prizes are adjusted so that they always add up to the coins.
  if (m_prizes.size() > m_cmoveMost) m_prizes.resize(m_cmoveMost);
  double rest = result.coins - std::accumulate(m_prizes.begin(), m_prizes.end(), 0.);
  if (m_prizes.empty() || m_prizes.back() + rest < 0) {
    m_prizes = {result.coins};
  } else {
    m_prizes.back() += rest;
  }
  m_multiplier = result.multiplier;
  m_betPerLine = betPerLine;
  m_kcurrency = kcurrency;
  m_sum = 0;
  if (m_fManifestLoaded) begin();
}

void BonusGame::begin() {
  using namespace bonusGame_cpp;
  constexpr Rect kFrame = Layout::rcFrame;
  addChild(m_game = make<Container>());
  m_game->addChild(mkCentered("background", kFrame.center()));
  auto field = make<Container>();
  m_game->addChild(field);

  Put::at(m_game,
          mkLabel(m_setup.stTitle, KstyleText::H1->clone().size(150).color(0xFFF0B8).centerX().finish(), kFrame.width),
          {0, 120});
  Put::at(m_game, mkLabel(m_stInstruction, KstyleText::BodyLarge->clone().size(72).centerX().finish(), kFrame.width),
          {0, 305});
  Ref<StyleText> style = KstyleText::BodyLarge->clone().size(80).centerXY().finish();
  Put::at(m_game, m_labelMoves = mkLabel({}, style, 720, kRcSum.height), {560, kRcSum.y});
  Put::at(m_game, mkSlice(kTxDefaults + "/ui/plate", Slice9(40, 40, 40, 40), kRcSum.width, kRcSum.height),
          {kRcSum.x, kRcSum.y});
  m_game->addChild(m_labelSum = make<LabelSlotWinnings>(
                       this, txman(), m_kcurrency, styleOfNumbers(KfontSlot::Number, 110), kRcSum.grown(-40, 0), 100));
  updateAndReset(field);
  showMovesLeft();
  mkTweener(m_game, 300)->tweenFromTo("alpha", 0, 1)->start();
  waitForPlayer(kDtickIdle);
}

void BonusGame::showMovesLeft() {
  m_labelMoves->setSt(LS("qy.slotmachine.bonusgame.turns_left", int(m_prizes.size())));
}

void BonusGame::pressSpace() {
  if (m_game) move();
}

void BonusGame::waitForPlayer(int32_t dtick) {
  m_timerIdle.cancel();
  if (!m_prizes.empty()) m_timerIdle.start(dtick, {this, &BonusGame::moveForPlayer});
}

// Plays on for a player who does nothing. After the first such move the next ones follow quickly, until he makes a move
// himself.
void BonusGame::moveForPlayer() {
  move();
  waitForPlayer(bonusGame_cpp::kDtickBetweenOwnMoves);
}

std::optional<double> BonusGame::takePrize() {
  if (m_prizes.empty()) return std::nullopt;
  double prize = m_prizes.front();
  m_prizes.pop_front();
  ++m_cmoveUnderWay;
  m_soundMove->play(this);
  showMovesLeft();
  waitForPlayer(bonusGame_cpp::kDtickIdle);
  return prize;
}

void BonusGame::award(double coins) {
  m_soundPrize->play(this);
  m_labelSum->countTo(m_sum += coins, 400);
  if (--m_cmoveUnderWay > 0 || !m_prizes.empty()) return;
  showOutro();
  later(1100, {this, m_multiplier > 1 ? &BonusGame::showMultiplier : &BonusGame::showTotal});
}

void BonusGame::showMultiplier() {
  Ref<DisplayObject> stamp = mkLabelString(text("x", m_multiplier), styleOfNumbers(KfontSlot::Payout, 170));
  stamp->alignPivot();
  stamp->setPosition(bonusGame_cpp::kRcSum.right() + 170, bonusGame_cpp::kRcSum.center().y);
  m_game->addChild(stamp);
  mkTweener(stamp, 500, &EasingBounce::easeOut)->tweenFromTo("scaleX", 5, 1)->tweenFromTo("scaleY", 5, 1)->start();
  m_soundPrize->play(this);
  m_labelSum->countTo(m_sum *= m_multiplier, 900);
  later(1200, {this, &BonusGame::showTotal});
}

void BonusGame::showTotal() {
  m_soundEnd->play(this);
  using gamekit::Celebration;
  auto won =
      make<Celebration>(this, Celebration::Size::Big, LS("qy.slotmachine.bonusgame.won"), m_sum,
                        Celebration::Options{.txnameIcon = txnameOfCurrency(m_kcurrency, 150), .dtickCount = 600});
  won->setPosition(Layout::rcFrame.center().x, Layout::rcFrame.center().y);
  m_game->addChild(won);
  later(2500, {this, &BonusGame::end});
}

void BonusGame::end() {
  takeAway(m_game);
  triggers().fire(trig_complete);
}

glaze::Texture* BonusGame::texture(std::string_view name) {
  glaze::Texture*& texture = m_mp_name_texture[std::string(name)];
  return texture ? texture : texture = mkTexture(text(m_setup.txfolder, "/", name));
}

Ref<glaze::Image> BonusGame::mkCentered(std::string_view name, Point center) {
  auto image = make<glaze::Image>(texture(name));
  image->alignPivot();
  image->setPosition(center.x, center.y);
  return image;
}

Ref<DisplayObject> BonusGame::mkPrize(double coins, double width) {
  Rect rc{-width / 2, -55, width, 110};
  auto prize = make<Container>();
  Ref<SpriteSlice> plate = mkSlice(kTxDefaults + "/ui/plate", Slice9(40, 40, 40, 40), rc.width, rc.height);
  plate->setPosition(rc.x, rc.y);
  prize->addChild(plate);
  auto label =
      make<LabelSlotWinnings>(this, txman(), m_kcurrency, styleOfNumbers(KfontSlot::Number, 72), rc.grown(-20, 0), 64);
  label->setValue(coins);
  prize->addChild(label);
  prize->setTouchable(false);
  return prize;
}

void BonusGame::popIn(DisplayObject* dob) {
  mkTweener(dob, 350, &EasingBack::easeOut)->tweenFromTo("scaleX", 0.2, 1)->tweenFromTo("scaleY", 0.2, 1)->start();
}

}  // namespace slotmachine
