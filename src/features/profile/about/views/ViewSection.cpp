/*
 * Draws the sections of the About page's left column and supplies the parts they are made of. A
 * redraw drops the old body, lets the subclass fill a new one in build(), and passes a changed
 * height on. The functions for headers, notes and failures take and return a y, so that build()
 * can chain them downwards and return the last one as its height. A button sits beside such a part
 * and adds no height, so addButton() returns the button instead.
 */
#include "features/profile/about/views/ViewSection.h"

#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/SpriteX.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"

namespace profile {

void ViewSection::redraw() {
  takeAway(m_body);
  addChild(m_body = make<SpriteRow>(this));
  double heightNew = build(m_body);
  // m_height is replaced before the callback runs, so that height() already gives the new value to
  // a layout done there. It starts at 0, so a first build that returns 0 tells nobody.
  if (std::exchange(m_height, heightNew) != heightNew) m_functionNotifyHeightChanged();
}

double ViewSection::addHeader(SpriteRow* body, const std::string& txnameIcon, const FString& st, double y) {
  constexpr double kSizeIcon = 80;
  // With y = 0 the icon's top is at (100 - 80) / 2 = 10.
  Put::at(body, body->mkImage(txnameIcon, kSizeIcon, kSizeIcon), {kXIndent, y + (kHeightHeader - kSizeIcon) / 2});
  addLine(body, st, KstyleText::B3, {kXIndent + kSizeIcon + 20, y, 560, kHeightHeader});
  return y + kHeightHeader;
}

double ViewSection::addNote(SpriteRow* body, const FString& st, double y) {
  constexpr double kHeight = 100;
  // The text starts at x = 120, in line with the header's text, which follows an indent of 20, an
  // icon of 80 and a gap of 20.
  addLine(body, st, KstyleText::BodySmall, {kXIndent + 100, y, 560, kHeight});
  return y + kHeight;
}

double ViewSection::addFailure(SpriteRow* body, const Callback<void()>& functionRetry, double y) {
  constexpr double kHeight = 240;
  Put::at(body, mkFailure(body, functionRetry), {widthSection / 2, y + kHeight / 2});
  return y + kHeight;
}

Ref<Button> ViewSection::addButton(SpriteRow* body, const FString& st, double yCenter, const Clicked& functionClick) {
  Ref<Button> button = body->mkButtonText(KstyleGame::SmallClear, st, -1, -1, functionClick);
  // The button's size is read from the finished button, as no fixed size is given for it.
  return Put::at(body, button, {widthSection - button->width(), yCenter - button->height() / 2});
}

Ref<Button> mkBin(SpriteXAbstract* sprite, Autocleaner* owner, const FString& stTitle, const FString& stQuestion,
                  const Messagebox::Told& functionYes) {
  return sprite->mkButtonIcon(KstyleProfile::styleButtonBare, "profile/icons/trash", 100, 100,
                              {owner, &ask, stTitle, stQuestion, functionYes});
}

}  // namespace profile
