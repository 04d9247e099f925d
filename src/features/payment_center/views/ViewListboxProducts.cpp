#include "features/payment_center/views/ViewListboxProducts.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <string>

#include "app/payment_system/Product.h"
#include "core/display_strings/FString.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Systeminfo.h"
#include "services/localization/TimeHelper.h"

namespace payment_center {
namespace viewListboxProducts_cpp {

using Text = KstyleTextDialog;

constexpr double kHeightRow = 260, kHeightStrip = 120, kGapStrip = 16, kGap = 40, kPctBenefits = 0.26;
constexpr double kWidthPicture = 320, kWidthPrice = 360;

using Benefit = Ktab::Benefit;
constexpr Benefit kBenefitsMembership[] = {{"list_vip", "qy.payment_center.benefit.lounge"},
                                           {"list_slots", "qy.payment_center.benefit.games"},
                                           {"list_coins", "qy.payment_center.benefit.cashback"},
                                           {"list_chat", "qy.payment_center.benefit.chat"}},
                  kBenefitsGems[] = {{"list_chest", "qy.payment_center.benefit.charms"},
                                     {"list_face", "qy.payment_center.benefit.clothes"},
                                     {"list_gifts", "qy.payment_center.benefit.gifts"},
                                     {"list_coins", "qy.payment_center.benefit.coins"}},
                  kBenefitsFootball[] = {{"list_gifts", "qy.payment_center.benefit.packs"},
                                         {"list_gems", "qy.payment_center.benefit.rare_players"}};

// The smallest number of gems for each larger picture of a heap.
constexpr int32_t kGemsOfHeap[] = {100, 200, 500, 1000, 2500};

void fillProduct(SpriteRow* row, MavProduct* mav, double width, double height) {
  const Product& product = mav->product;
  row->addChild(KstyleGame::mkCard(row, width, height));
  HelperDob::addFitted(row, ProductParts::mkPicture(row, product).get(), {20, 20, kWidthPicture, height - 40});

  double xText = kWidthPicture + 50, xEnd = width - kGap;
  Ref<Button> price = row->mkButtonText(KstyleGame::Buy, ProductParts::stPrice(product), kWidthPrice, -1,
                                        {mav, &MavProduct::command_select});
  xEnd = Put::right(row, price, {xEnd, height / 2})->x() - kGap;
  if (Ref<DisplayObject> sticker = ProductParts::mkSticker(row, *mav)) {
    xEnd = Put::right(row, sticker, {xEnd, height / 2})->x() - kGap;
  }
  Put::left(row, row->mkLabelString(product.stTitle, Text::INTERACTIVE_TEXT_WHITE), {xText, 86}, xEnd - xText);
  Put::left(row, ProductParts::mkAmount(row, product), {xText, 172}, xEnd - xText);
}

// What the products' descriptions say, each thing once: mostly the same is true of all.
std::string stNotesOf(const Ktab::Rows& rgmavProduct) {
  std::string stNotes;
  for (const MavProduct* mav : rgmavProduct) {
    const std::string& stNote = mav->product.stDescriptionSecondary;
    if (stNotes.find(stNote) == std::string::npos) stNotes += (stNotes.empty() ? "" : " ") + stNote;
  }
  return stNotes;
}

}  // namespace viewListboxProducts_cpp

const Ktab Ktab::Membership{
    .txnameIcon = "features/purchase_center/icons/crown",
    .stkey = "qy.payment_center.tab_membership",
    .stkeyBenefits = "qy.payment_center.benefits_membership",
    .txnameBenefits = "features/purchase_center/frames/package_elite12",
    .rgbenefit = []() -> std::span<const Benefit> { return viewListboxProducts_cpp::kBenefitsMembership; },
    .rgmavProduct = &MavPaymentCenter::rgmavProductMembership};
const Ktab Ktab::Gems{.txnameIcon = "shared/icons/gem_large",
                      .stkey = "qy.payment_center.tab_gems",
                      .stkeyBenefits = "qy.payment_center.benefits_gems",
                      .txnameBenefits = "features/purchase_center/icons/gems6",
                      .rgbenefit = []() -> std::span<const Benefit> {
                        using namespace viewListboxProducts_cpp;
                        if (Kenv::fBrannock()) return kBenefitsFootball;
                        return kBenefitsGems;
                      },
                      .rgmavProduct = &MavPaymentCenter::rgmavProductGems,
                      .fRewarded = true};

Ref<DisplayObject> ProductParts::mkPicture(SpriteXAbstract* sprite, const Product& product) {
  if (product.kproduct == Kproduct::Membership) return sprite->mkImage("features/purchase_center/frames/package_vip");
  if (product.kproduct == Kproduct::Platinum) return sprite->mkImage("features/purchase_center/frames/package_elite1");
  auto cbelow = std::ranges::count_if(viewListboxProducts_cpp::kGemsOfHeap,
                                      [&](int32_t gem) { return gem <= product.gemNowBase; });
  return sprite->mkImage(text("features/purchase_center/icons/gems", cbelow + 1));
}

Ref<DisplayObject> ProductParts::mkAmount(SpriteXAbstract* sprite, const Product& product) {
  using Text = KstyleTextDialog;
  if (product.fMembership()) {
    std::string st = product.stMembershipModel;
    if (const std::string& stMore = product.stMembershipModelDescription; !stMore.empty())
      st = text(LS("qy.text.colon", st).toString(), ' ', stMore);
    return sprite->mkLabelString(st, Text::BODY_MEDIUM_YELLOW);
  }
  auto amount = make<Container>();
  Ref<DisplayObject> gems = sprite->mkLabelGem(product.gemNowBase,
                                               Text::BIG_MONEY_INTEGER_GOLD->clone().size(72).finish()),
                     loyalty;
  if (product.gemNowLoyaltyReward > 0) {
    loyalty = sprite->mkLabel(LS("qy.payment_center.loyalty_gems", HelperInt::format(product.gemNowLoyaltyReward)),
                              Text::BODY_MEDIUM_LTGREEN);
  }
  Layr::listH(Krefpt::Left, 0, {gems, 30, loyalty}, amount);
  Layr::centerY(gems->height() / 2, {gems, loyalty});
  return amount;
}

Ref<DisplayObject> ProductParts::mkSticker(SpriteXAbstract* sprite, const MavProduct& mav) {
  if (!mav.prodbonus) return nullptr;
  const Prodbonus& bonus = *mav.prodbonus;
  Ref<StyleText> styleText = KstyleTextDialog::SMALL_BUTTON_WHITE_MONEY;
  Rglayp lines{sprite->mkLabel(LS("qy.payment_center.bonus"), KstyleTextDialog::SMALL_ALLER_WHITE)};
  if (bonus.gemBonus > 0) {
    lines.push_back(sprite->mkLabelGem(bonus.gemBonus, styleText));
  } else if (bonus.percentGemBonus > 0 && mav.product.gemNowBase > 0) {
    lines.push_back(sprite->mkLabel(LS("qy.payment_center.bonus_percent", bonus.percentGemBonus), styleText));
  }
  if (bonus.coinBonus > 0) lines.push_back(sprite->mkLabelCoin(bonus.coinBonus, styleText));
  if (lines.size() == 1) return nullptr;

  auto sticker = make<Container>();
  Ref<ImageX> ground = Put::at(sticker, sprite->mkImage("features/purchase_center/frames/sticker"), {});
  for (const Layp& line : lines) HelperDob::shrinkToFit(line.dob, ground->width() - 60, 72);
  Layr::listV(Krefpt::Center, ground, lines, sticker);
  Layr::centerX(ground, lines);
  return sticker;
}

FString ProductParts::stPrice(const Product& product) {
  return FS(product.stPriceLocalized.empty() ? product.stPrice : product.stPriceLocalized);
}

ViewListboxProducts::ViewListboxProducts(Autocleaner* owner, MavPaymentCenter* mav, double width, double height,
                                         const Ktab& ktab)
    : SpriteView(owner) {
  using namespace viewListboxProducts_cpp;
  Rect rcBenefits{0, 0, std::floor(width * kPctBenefits), height};
  buildBenefits(rcBenefits, ktab);

  Rect rcList{rcBenefits.right() + kGap, 0, width - rcBenefits.right() - kGap, height};
  double widthRow = rcList.width - KstyleGame::dxScrollbar;
  if (Campaign* campaign = mav->campaign(); campaign && campaign->dateEnd && ktab.fRewarded) {
    updateTimeLeft(mkStrip({rcList.x, 0, widthRow, kHeightStrip}, Text::INTERACTIVE_TEXT_YELLOW), mav);
    rcList.y = kHeightStrip + kGapStrip;
    rcList.height -= rcList.y;
  }
  const Ref<Ktab::Rows>& rgmavProduct = (mav->*ktab.rgmavProduct)();
  if (std::string stNotes = stNotesOf(*rgmavProduct); !stNotes.empty()) {
    rcList.height -= kHeightStrip + kGapStrip;
    mkStrip({rcList.x, height - kHeightStrip, widthRow, kHeightStrip}, KstyleText::BodyLarge)->setSt(FS(stNotes));
  }
  auto listbox = make<ListboxLazy>(this, KstyleGame::Listbox, rcList.width, rcList.height, 12);
  listbox->syncSimple<MavProduct>(rgmavProduct, widthRow, kHeightRow, &fillProduct);
  Put::at(this, listbox, {rcList.x, rcList.y});
  subscribe(mav, mav->prop_campaign, {listbox.get(), [](ListboxLazy* listbox) {
                                        for (LazyimgDob* row : listbox->rglazyimg()) row->refreshImage();
                                      }});
}

Label* ViewListboxProducts::mkStrip(const Rect& rc, const Ref<StyleText>& styleText) {
  Put::at(this, KstyleGame::mkSection(this, rc.width, rc.height), {rc.x, rc.y});
  return Put::at(this, mkLabel({}, styleText->clone().centerXY().finish(), rc.width, rc.height), {rc.x, rc.y}).get();
}

void ViewListboxProducts::buildBenefits(const Rect& rc, const Ktab& ktab) {
  using namespace viewListboxProducts_cpp;
  constexpr double kYFirst = 360, kDy = 250, kXText = 230;
  addChild(KstyleGame::mkSection(this, rc.width, rc.height));
  Put::center(this, mkLabel(LS(ktab.stkeyBenefits), KstyleGame::Subheader), {rc.width / 2, 120}, rc.width - 2 * kGap);
  double y = kYFirst;
  for (const Benefit& benefit : ktab.rgbenefit()) {
    Put::left(this, mkImage(text("features/purchase_center/icons/", benefit.stIcon)), {kGap, y});
    Put::left(this, mkLabel(LS(benefit.stkey), KstyleText::BodyMedium, rc.width - kXText - 30), {kXText, y});
    y += kDy;
  }
  HelperDob::addFitted(this, mkImage(ktab.txnameBenefits).get(),
                       Rect{0, y - kDy / 2, rc.width, rc.height - y + kDy / 2}.grown(-kGap, -kGap));
}

void ViewListboxProducts::updateTimeLeft(Label* label, MavPaymentCenter* mav) {
  if (mav->campaign()->fExpired()) {
    label->setSt(LS("qy.payment_center.campaign_over"));
    return mav->command_endCampaign();
  }
  double dtickLeft = mav->campaign()->dateEnd->milliseconds - Systeminfo::instance()->timeCurrent();
  label->setSt(LS("qy.payment_center.campaign_ends", TimeHelper::formatTimeRemaining(dtickLeft, false, true, true)));
  m_timerSecond.start(1000, {this, &ViewListboxProducts::updateTimeLeft, label, mav});
}

}  // namespace payment_center
