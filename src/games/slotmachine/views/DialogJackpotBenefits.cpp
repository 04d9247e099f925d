#include "games/slotmachine/views/DialogJackpotBenefits.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonIcon.h"
#include "display/layout/HelperDob.h"
#include "display/particles/ParticleHelper.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "platform/glaze/ParticleSystem.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace slotmachine {
namespace dialogJackpotBenefits_cpp {

constexpr int32_t kItemidsWithArt[] = {12000357, 12000517, 12000363, 12001336, 12001527, 12001602, 12001432,
                                       12000508, 12000760, 12000758, 12001560, 12001467, 12001476};
constexpr double kWidth = 1800, kHeight = 1280, kRightOfTexts = 1060, kWidthTray = 620, kHeightRow = 210;
constexpr int32_t kDtickShowDelay = 2000;
const std::string kManifest = "features/jackpot_charms/manifest";
const std::string kStars = "features/jackpot_charms/particles/stars_linear";

Weak<DialogJackpotBenefits> dialogOpen;

}  // namespace dialogJackpotBenefits_cpp

void DialogJackpotBenefits::open(MavBuyJackpotBenefits* mav, Charmgift* charmgift) {
  using namespace dialogJackpotBenefits_cpp;
  if (!charmgift || !charmgift->offerJackpot || (dialogOpen && !dialogOpen->fDisposed())) return;
  int32_t itemid = charmgift->offerJackpot->itemidCharm;
  if (!std::ranges::count(kItemidsWithArt, itemid)) {
    return Output::error("DialogJackpotBenefits", "Charm id error: ", itemid);
  }
  dialogOpen = make<DialogJackpotBenefits>(mav, charmgift).get();
}

void DialogJackpotBenefits::resurrectOffer(MavBuyJackpotBenefits* mav) {
  open(mav, MavBuyJackpotBenefits::mkCharmgiftStored().get());
}

DialogJackpotBenefits::DialogJackpotBenefits(MavBuyJackpotBenefits* mav, Charmgift* charmgift)
    : DialogView(mav, KstyleDialog::Standard, nullptr, dialogJackpotBenefits_cpp::kWidth,
                 dialogJackpotBenefits_cpp::kHeight, {}, true, false),
      m_mav(mav),
      m_charmgift(charmgift),
      m_benefits(*charmgift) {
  using namespace dialogJackpotBenefits_cpp;
  ManifestTexture::load(this, kManifest, {this, &DialogJackpotBenefits::onManifest});
  after(this, kDtickShowDelay, {this, &DialogJackpotBenefits::showWhenReady});
}

DialogJackpotBenefits::~DialogJackpotBenefits() = default;

void DialogJackpotBenefits::onDispose() {
  for (ParticleHelper* helper : m_rghelper) helper->dispose();
  DialogView::onDispose();
  if (m_cawaited == 0) ManifestTexture::unload(dialogJackpotBenefits_cpp::kManifest);
}

void DialogJackpotBenefits::onManifest() {
  CacheDefItem::getDefFull(this, m_benefits.offer.itemidCharm, {this, &DialogJackpotBenefits::build});
}

void DialogJackpotBenefits::build(DefItemShop* def) {
  using namespace dialogJackpotBenefits_cpp;
  if (!def) return dispose();
  Container* content = spriteContent();
  bool fMega = m_benefits.offer.fMegaWin(), fOwn = m_benefits.fOwn;
  auto labels = StyleText::build().ktypeface(Ktypeface::AllerBold).size(80);
  Ref<StyleText> white = labels.finish(), yellow = labels.color(0xFFEE00).finish();
  auto line = [](const Rglayp& rglayp) {
    auto words = make<Container>();
    Layr::listH(Krefpt::Left, 0, rglayp, words);
    return words;
  };

  Ref<ImageX> burst = mkImage("features/jackpot_charms/icons/starburst", kWidth, kHeight);
  burst->setAlpha(0.8);
  content->addChild(burst);
  Ref<SpriteSlice> panel =
      mkSlice("features/jackpot_charms/frames/offer_bg", Slice9(40, 40, 40, 40), kWidth, kHeight - 540);
  panel->setY(540);
  content->addChild(panel);
  Layr::centerX(
      kWidth / 2,
      mkImage(fMega ? "features/jackpot_charms/icons/mega_win" : "features/jackpot_charms/icons/big_win").get(),
      content);
  auto coins = make<LabelSlotWinnings>(this, txman(), &Kcurrency::Coin, styleOfNumbers(KfontSlot::Payout, 180),
                                       Rect{0, 220, kWidth, 200}, 170);
  coins->setValue(m_benefits.coinsOffered);
  content->addChild(coins);
  Ref<Label> whose = mkLabel(fOwn ? LS("qy.jackpot_benefits.special_offer")
                                  : LS("qy.jackpot_benefits.sent_special_offer", m_charmgift->nameGiftedFrom),
                             yellow);
  HelperDob::shrinkToFit(whose, kWidth, -1);
  whose->setY(425);
  Layr::centerX(kWidth / 2, whose, content);

  double y = m_benefits.fTwoForOne ? 570 : 650, step = kHeightRow + (m_benefits.fTwoForOne ? 20 : 100);
  addRow(y, mkLabel(LS("qy.jackpot_benefits.buy", def->name), white), mkCharm());
  const char* stkeyWin = fOwn ? (fMega ? "qy.jackpot_benefits.your_mega_win" : "qy.jackpot_benefits.your_big_win")
                              : (fMega ? "qy.jackpot_benefits.their_mega_win" : "qy.jackpot_benefits.their_big_win");
  addRow(y + step,
         line({fOwn ? nullptr : mkLabel(LS("qy.jackpot_benefits.get"), white), 16,
               mkLabel(LS("qy.jackpot_benefits.double"), yellow), 16, mkLabel(LS(stkeyWin), white)}),
         mkLabelIcon("shared/icons/coin_large", FS(HelperNumber::format(2 * m_benefits.offer.coinWon.toNumber())),
                     yellow, -1, -1, 20));
  if (m_benefits.fTwoForOne) {
    auto lines = make<Container>();
    Ref<DisplayObject> first = mkLabel(LS("qy.jackpot_benefits.and_get"), white);
    Ref<DisplayObject> second = line({mkLabel(LS("qy.jackpot_benefits.charm", def->name), white), 16,
                                      mkLabel(LS("qy.jackpot_benefits.free"), yellow)});
    Layr::listV(Krefpt::Top, 0, {first, second}, lines);
    Layr::alignX(Krefpt::Right, std::max(first->width(), second->width()), {first, second});
    addRow(y + 2 * step, lines, mkCharm());
  }

  addCancelButton(LS("qy.jackpot_benefits.no_thanks"));
  addBottomButton(mkButtonIconText(style()->styleButtonConfirm(), "shared/icons/gem_medium", FS(text(def->gemBuyPrice)),
                                   -1, -1, {this, &DialogJackpotBenefits::onBuy}),
                  false);
  showWhenReady();
}

void DialogJackpotBenefits::addRow(double y, const Ref<DisplayObject>& dobText, const Ref<DisplayObject>& dobOnTray) {
  using namespace dialogJackpotBenefits_cpp;
  Ref<SpriteSlice> tray =
      mkSlice("features/jackpot_charms/frames/tray", Slice9(40, 40, 40, 40), kWidthTray, kHeightRow);
  tray->setPosition(kRightOfTexts + 60, y);
  spriteContent()->addChild(tray);
  HelperDob::shrinkToFit(dobText, 960, kHeightRow);
  HelperDob::shrinkToFit(dobOnTray, kWidthTray - 60, kHeightRow - 20);
  Layr::alignX(Krefpt::Right, kRightOfTexts, dobText, spriteContent());
  Layr::centerX(tray, dobOnTray, spriteContent());
  Layr::centerY(tray, {dobText, dobOnTray});
}

Ref<DisplayObject> DialogJackpotBenefits::mkCharm() {
  auto charm = make<Container>();
  charm->addChild(mkImage(text("features/jackpot_charms/charms/", m_benefits.offer.itemidCharm)));
  ParticleHelper* helper = m_rghelper.emplace_back(make<ParticleHelper>(this, txman()));
  helper->loadParticle(dialogJackpotBenefits_cpp::kStars, {this, &DialogJackpotBenefits::onStars, helper, charm.get()});
  return charm;
}

void DialogJackpotBenefits::onStars(ParticleHelper* helper, Container* charm) {
  glaze::ParticleSystem* stars = helper->startParticle(dialogJackpotBenefits_cpp::kStars);
  Point center = charm->getBounds(charm).center();
  stars->setPosition(center.x, center.y);
  stars->setScale(0.5);
  charm->addChildAt(stars, 0);
}

void DialogJackpotBenefits::showWhenReady() {
  if (--m_cawaited == 0) showModal(Kmodal::Shell);
}

void DialogJackpotBenefits::onBuy() {
  close();
  m_mav->command_buy(m_charmgift);
}

void DialogJackpotBenefits::close() {
  if (m_cawaited > 0) return;
  MavBuyJackpotBenefits::deleteOffer();
  DialogView::close();
}

}  // namespace slotmachine
