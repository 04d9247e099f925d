#include "shell/social/views/DialogStyleChatmsg.h"

#include "app/model_view/ViewArea.h"
#include "display/buttons/Button.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/Thumb.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "shell/social/mavs/MavChat.h"
#include "shell/social/views/SpriteChatBubble.h"

namespace shell {
namespace dialogStyleChatmsg_cpp {

constexpr double kWidthNames = 348, kHeightSample = 240, kGap = 14;
// Only values that other clients show unchanged are offered. Each colour for text can be read on each colour for
// bubbles.
constexpr int32_t kSizes[] = {34, 42, 53, 64};
constexpr int32_t kColorsText[] = {0x000000, 0x8A1030, 0x9A4500, 0x1C5E30, 0x0F6068, 0x1A3F9C, 0x63239C, 0xA81870};
constexpr int32_t kColorsBubble[] = {0xFFFFFF, 0xFFD9DE, 0xFFE2BF, 0xFFF6B3, 0xD5F5D5, 0xCFF1F5, 0xD6E2FF, 0xEBD9FF};

double sizeChoice() {
  return forThumb(130, kGap);
}
double heightRow() {
  return forThumb(160);
}
double widthRow() {
  return kWidthNames + std::size(kColorsText) * (sizeChoice() + kGap);
}

}  // namespace dialogStyleChatmsg_cpp

DialogStyleChatmsg::DialogStyleChatmsg(Autocleaner* owner, MavStyleChatmsg* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, dialogStyleChatmsg_cpp::widthRow(),
                 dialogStyleChatmsg_cpp::kHeightSample + 20 + 3 * dialogStyleChatmsg_cpp::heightRow(),
                 LS("qy.social.style.title")),
      m_mav(mav) {
  using namespace dialogStyleChatmsg_cpp;
  using M = MavStyleChatmsg;
  spriteContent()->addChild(m_ground = KstyleGame::mkSection(this, widthRow(), kHeightSample));

  std::vector<Layp> rglayp;
  for (int32_t size : kSizes) {
    Ref<LabelString> letters = mkLabelString("Aa", KstyleText::BodyLarge->clone().size(size).finish());
    rglayp.insert(rglayp.end(), {mkChoice(letters, sizeChoice(), &M::size, &M::size, size), kGap});
  }
  auto onBold = [](M* mav, Triggering* checkbox) { mav->fBold(dynamic_cast<Checkbox*>(checkbox)->fChecked()); };
  Ref<Checkbox> bold = mkCheckbox(KstyleCheckbox::Standard, LS("qy.social.style.bold"), mav->fBold(), {mav, onBold});
  bold->setTouchable(false);
  auto toggle = [](Checkbox* checkbox) { checkbox->setChecked(!checkbox->fChecked()); };
  rglayp.insert(rglayp.end(), {30, mkButton(KstyleGame::Link, bold, -1, -1, {bold.get(), toggle})});
  addRow(0, LS("qy.social.style.size"), rglayp);
  addColors(1, LS("qy.social.style.text"), kColorsText, &M::colorText, &M::colorText);
  addColors(2, LS("qy.social.style.bubble"), kColorsBubble, &M::colorBubble, &M::colorBubble);

  addCancelButton();
  addConfirmButton(LS("qy.social.style.save"), false, {mav, &M::command_save});
  subscribeGlobal(mav, {this, &DialogStyleChatmsg::update}, true);
}

Ref<Button> DialogStyleChatmsg::mkChoice(DisplayObject* dobContent, double width, Get get, Set set, int32_t value) {
  Ref<Button> button = mkButton(KstyleGame::Tile, dobContent, width, width, {m_mav.get(), set, value});
  m_rgchoice.push_back({button, get, value});
  return button;
}

void DialogStyleChatmsg::addColors(int irow, const FString& st, std::span<const int32_t> rgcolor, Get get, Set set) {
  using namespace dialogStyleChatmsg_cpp;
  std::vector<Layp> rglayp;
  for (int32_t color : rgcolor) {
    Ref<ImageX> swatch = mkImage("shell_new/icons/swatch", 84, 84);
    swatch->setColor(color);
    rglayp.insert(rglayp.end(), {mkChoice(swatch, sizeChoice(), get, set, color), kGap});
  }
  addRow(irow, st, rglayp);
}

void DialogStyleChatmsg::addRow(int irow, const FString& st, const std::vector<Layp>& rglayp) {
  using namespace dialogStyleChatmsg_cpp;
  double y = kHeightSample + 30 + (irow + 0.5) * heightRow();
  Layr::centerY(y, mkLabel(st, KstyleText::BodyLarge).get(), spriteContent());
  Layr::listH(Krefpt::Left, kWidthNames + kGap, rglayp, spriteContent());
  Layr::centerY(y, rglayp);
}

void DialogStyleChatmsg::update() {
  for (const Choice& choice : m_rgchoice) choice.button->setSelected((m_mav.get()->*choice.get)() == choice.value);
  takeAway(m_sample);
  m_sample = make<SpriteChatBubble>(this, LS("qy.social.style.sample").toString(), m_mav->style(), widthContent() - 80);
  Layr::centerXY(m_ground, m_sample, spriteContent());
}

}  // namespace shell
