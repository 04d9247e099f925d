#include "shell/whats_new/views/DialogWhatsNew.h"

#include <algorithm>

#include "app/model_view/ViewArea.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "services/game_context/URLs.h"
#include "shell/ground/KstyleShell.h"
#include "shell/whats_new/mavs/MavWhatsNew.h"

namespace shell {

namespace dialogWhatsNew_cpp {

constinit const StyleRow<StyleDialog> Frameless{
    [] { return KstyleDialog::Standard->clone().marginBottom(0).finish(); }};

// The text itself, or if it is a key of the string bundles, the text of that key.
FString read(const std::string& st) {
  return st.starts_with("whatsnew_zv") && LString::fKeyExists(st) ? LS(st) : FS(st);
}

}  // namespace dialogWhatsNew_cpp

DialogWhatsNew::DialogWhatsNew(Autocleaner* owner, MavWhatsNew* mav)
    : DialogView(
          owner, dialogWhatsNew_cpp::Frameless, nullptr, computeFullscreenContentWidth(dialogWhatsNew_cpp::Frameless),
          computeFullscreenContentHeight(dialogWhatsNew_cpp::Frameless, true, false), LS("qy.whats_new.title"), false),
      m_mav(mav) {
  auto styleList =
      StyleListbox::build().alphaBackground(0).duMainSpacing(20).styleScrollbar(style()->styleScrollbar()).finish();
  auto listbox = make<ListboxLazy>(this, styleList, widthContent(), heightContent() - 50, 40);
  listbox->syncSimple<MavWhatsNewItem>(mav->rgmavWhatsNewItem(), 2550, 300, {this, &DialogWhatsNew::fillRow});
  spriteContent()->addChild(listbox);
  subscribeGlobal(mav, {this, &DialogWhatsNew::updateStatus}, true);
}

void DialogWhatsNew::updateStatus() {
  takeAway(m_status);
  if (m_mav->fFailed()) {
    m_status = KstyleGame::mkLabelEmpty(this, LS("qy.whats_new.failed"), widthContent(), heightContent());
  } else if (!m_mav->fInitialized()) {
    m_status = KstyleGame::mkSpinner(this, widthContent(), heightContent(), LS("qy.loading"));
  } else if (m_mav->rgmavWhatsNewItem()->length() == 0) {
    m_status = KstyleGame::mkLabelEmpty(this, LS("qy.whats_new.empty"), widthContent(), heightContent());
  }
  if (m_status) spriteContent()->addChild(m_status);
}

void DialogWhatsNew::fillRow(SpriteRow* row, MavWhatsNewItem* mavItem, double width, double height) {
  using dialogWhatsNew_cpp::read;
  const DataWhatsNewItem& item = mavItem->dataItem;
  Clicked functionPick{mavItem, &MavWhatsNewItem::command_goToLink};
  row->addChild(row->mkButton(KstyleGame::Tile, nullptr, width, height, functionPick));
  Rect rcText{50, 20, width - 100, height - 40};
  if (item.fLeadsSomewhere()) {
    Ref<ButtonText> button =
        row->mkButtonText(KstyleGame::SmallSecondary, LS("qy.whats_new.go"), 340, 120, functionPick);
    button->setPosition(width - 390, (height - 120) / 2);
    row->addChild(button);
    rcText.width -= 390;
  }

  auto content = make<Container>();
  content->setTouchable(false);
  row->addChild(content);
  if (!item.urlImage.empty()) {
    std::string url = item.urlImage.find("://") == std::string::npos ? URLs::urlImage() + item.urlImage : item.urlImage;
    auto image = make<ImageX>(row->txman()->createFromPng(url, 460, height - 40, Kloadfail::Warning));
    image->setPosition(20, 20);
    content->addChild(image);
    rcText.x += 480;
    rcText.width -= 480;
  }
  Ref<Label> title = row->mkLabel(read(item.stTitle), KstyleShell::Title);
  Ref<Label> label = row->mkLabel(read(item.stText), KstyleText::BodyMedium, rcText.width);
  HelperDob::shrinkToFit(title, rcText.width, -1);
  Layr::alignX(Krefpt::Left, rcText.x, {title, label}, content);
  Layr::listV(Krefpt::Top, std::max(rcText.y, (height - title->height() - label->height()) / 2), {title, label});
  content->setClipRect(Rect{0, 0, width, rcText.bottom()});
}

}  // namespace shell
