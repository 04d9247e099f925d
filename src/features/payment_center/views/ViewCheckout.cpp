#include "features/payment_center/views/ViewCheckout.h"

#include <cmath>
#include <string>

#include "app/payment_system/Product.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_entry/StyleTextinput.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "features/payment_center/views/ViewListboxProducts.h"
#include "platform/glaze/Shapes.h"

namespace payment_center {
namespace viewCheckout_cpp {

using Text = KstyleTextDialog;

constexpr double kGap = 40, kPctProduct = 0.4, kHeightHeading = 200, kHeightMethod = 240, kXText = 280;

class ViewStoredCard : public SpriteView {
 public:
  ViewStoredCard(Autocleaner* owner, MavKpayid* mav, const FString& stPrice, double width)
      : SpriteView(owner), m_mav(mav) {
    constexpr double kYCard = kHeightMethod / 2, kYPay = 340, kHeight = 480;
    addChild(KstyleGame::mkCard(this, width, kHeight));
    Put::center(this, mkImage(std::string(mav->kpayid->txnameIcon)), {kXText / 2, kYCard});
    Ref<Button> remove =
        Put::right(this,
                   mkButtonText(KstyleGame::SmallSecondary, LS("qy.payment_center.quickbuy.remove_card"), -1, -1,
                                {mav, &MavKpayid::command_deleteQuickbuy}),
                   {width - kGap, kYCard});
    double widthText = remove->x() - kXText - kGap;
    Put::left(
        this,
        mkLabel(LS("qy.payment_center.quickbuy.card", mav->quickbuy()->stLastDigits), Text::INTERACTIVE_TEXT_WHITE),
        {kXText, kYCard - 36}, widthText);
    Put::left(this, mkLabelString(mav->quickbuy()->stLabel, Text::BODY_MEDIUM_WHITE_ALPHA), {kXText, kYCard + 36},
              widthText);

    Put::center(this, mkImage("features/purchase_center/frames/cvv"), {kXText / 2, kYPay});
    m_input = Put::left(this, mkCodeField(), {kXText, kYPay});
    Put::right(this,
               mkButtonText(KstyleGame::Buy, LS("qy.payment_center.quickbuy.pay", stPrice), -1, -1,
                            {mav, &MavKpayid::command_checkout}),
               {width - kGap, kYPay});
    subscribe(m_input, m_input->prop_stInput, {this, &ViewStoredCard::onTyped});
    subscribeTrig(m_input, m_input->trig_enter, {mav, &MavKpayid::command_checkout});
    subscribe(mav, mav->prop_stCVV, {this, &ViewStoredCard::onCode});
    after(this, 0, {m_input.get(), &Textinput::setFocused, true});
  }

 private:
  Ref<Textinput> mkCodeField() {
    Ref<StyleTextinput> plain = KstyleGame::Textinput;
    Ref<Textinput> input =
        mkTextinput(plain->clone().styleText(plain->styleText()->clone().fShowAsPassword(true).finish()).finish(), 520);
    input->setStPrompt(LS("qy.payment_center.quickbuy.cvv"));
    input->restrictPositiveInteger();
    input->setCcharMax(4);
    return input;
  }
  void onTyped() { m_mav->stCVV(m_input->stInput()); }
  void onCode() {
    if (m_mav->stCVV().empty()) m_input->setStInput({});
  }

  const Ref<MavKpayid> m_mav;
  Ref<Textinput> m_input;
};

Ref<DisplayObject> mkMethod(SpriteRow* row, MavKpayid* mav, double width) {
  auto face = make<Container>();
  face->addChild(row->mkQuad(width, kHeightMethod, 0, 0));
  Put::center(face, row->mkImage(std::string(mav->kpayid->txnameIcon)), {kXText / 2, kHeightMethod / 2});
  Put::left(face, row->mkLabelString(mav->stLabel, Text::INTERACTIVE_TEXT_WHITE), {kXText, kHeightMethod / 2},
            width - kXText - 200);
  Put::right(face, row->mkImage("features/purchase_center/buttons/arrow_up"), {width - kGap, kHeightMethod / 2});
  return row->mkButton(KstyleGame::Tile, face, width, kHeightMethod, {mav, &MavKpayid::command_checkout});
}

}  // namespace viewCheckout_cpp

ViewCheckout::ViewCheckout(Autocleaner* owner, MavPaymentCenter* mav, MavProduct* mavProduct, double width,
                           double height)
    : SpriteView(owner),
      m_mavProduct(mavProduct),
      m_rcMethods{std::floor(width * viewCheckout_cpp::kPctProduct), 0,
                  std::floor(width * (1 - viewCheckout_cpp::kPctProduct)), height} {
  using namespace viewCheckout_cpp;
  buildProduct(mav, {0, 0, m_rcMethods.x - kGap, height});
  Put::left(this, mkLabel(LS("qy.payment_center.choose_method"), KstyleGame::Subheader),
            {m_rcMethods.x, kHeightHeading / 2});
  for (MavKpayid* mavKpayid : *mavProduct->rgmavKpayid()) {
    subscribe(mavKpayid, mavKpayid->prop_quickbuy, {this, &ViewCheckout::buildMethods});
  }
  buildMethods();
}

void ViewCheckout::buildProduct(MavPaymentCenter* mav, const Rect& rc) {
  using namespace viewCheckout_cpp;
  const Product& product = m_mavProduct->product;
  addChild(KstyleGame::mkSection(this, rc.width, rc.height));
  Rglayp parts{ProductParts::mkPicture(this, product),
               40,
               mkLabelString(product.stTitle, Text::DIALOG_SUBHEADER_WHITE_CENTERED),
               20,
               ProductParts::mkAmount(this, product),
               20,
               ProductParts::mkSticker(this, *m_mavProduct),
               40,
               mkLabel(ProductParts::stPrice(product), Text::BIG_MONEY_INTEGER_WHITE),
               20,
               mkLabelString(product.stDescriptionSecondary, Text::BODY_MEDIUM_WHITE_ALPHA)};
  Layr::listV(Krefpt::Center, rc.height / 2 - 60, parts, this);
  for (const Layp& part : parts) {
    if (part.dob)
      Put::center(this, part.dob, {rc.width / 2, part.dob->y() + part.dob->height() / 2}, rc.width - 2 * kGap);
  }
  Put::left(this,
            mkButtonText(KstyleGame::Secondary, LS("qy.payment_center.back"), -1, -1,
                         {mav, &MavPaymentCenter::command_clearSelection}),
            {kGap, rc.height - 120});
}

void ViewCheckout::buildMethods() {
  using namespace viewCheckout_cpp;
  takeAway(m_methods);
  m_methods = Put::at(this, make<SpriteRow>(this), {m_rcMethods.x, kHeightHeading});
  Rglayp rows;
  for (MavKpayid* mav : *m_mavProduct->rgmavKpayid()) {
    if (mav->quickbuy()) {
      rows.push_back(
          make<ViewStoredCard>(m_methods, mav, ProductParts::stPrice(m_mavProduct->product), m_rcMethods.width));
    } else {
      rows.push_back(mkMethod(m_methods, mav, m_rcMethods.width));
    }
    rows.push_back(24);
  }
  if (rows.empty()) {
    rows.push_back(KstyleGame::mkLabelEmpty(m_methods, LS("qy.payment_center.no_methods"), m_rcMethods.width, 400));
  }
  Layr::listV(Krefpt::Top, 0, rows, m_methods);
}

}  // namespace payment_center
