/*
 * Shows one opened message from top to bottom: a row of buttons, the subject, a line with sender
 * and date, and the content. Each part is given the y at which it may start and returns where it
 * ends, and the content takes the height that is left. Inside the content, m_rcText begins as the
 * whole area within its margins; the picture, the amount and the button each cut off their share,
 * and the text scrolls in the rest. What a message shows and offers depends mostly on its type.
 */
#include "features/profile/inbox/ViewBoxmsgOpen.h"

#include <algorithm>
#include <ctime>
#include <string>

#include "avatar/static_images/SpritePlayerBody.h"
#include "core/data_structures/Date.h"
#include "core/display_strings/FString.h"
#include "core/helpers/HelperString.h"
#include "display/SpriteX.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/TextfieldPP.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/messages/Boxmsg.h"
#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/shared/Widgets.h"
#include "platform/dates/DateText.h"
#include "services/localization/Klocale.h"

namespace profile {

using namespace avatar;

namespace viewBoxmsgOpen_cpp {

constexpr double kMargin = 40;
constexpr int32_t kCcharSubjectMax = 180;

// Writes a date in local time: "Sun Dec 20 2026" in English, otherwise in the usual form of the player's language.
FString formatDay(Date date) {
  // Other languages leave the order of day, month and year to the platform, while English is put
  // together by hand below.
  if (Klocale::current() != Klocale::English)
    return FS(platform::dateText(platform::localTime(date.milliseconds), Klocale::current()->st(),
                                 platform::DateStyle::Medium));
  // Keeps the value within what the calendar functions can take: dates before 1970 become its
  // first second, and the upper limit lies some 3,000 years ahead.
  auto seconds = std::time_t(std::clamp(date.milliseconds / 1000, 0., 1e11));
  std::tm day{};
  localtime_r(&seconds, &day);
  char stNames[16] = "";
  std::strftime(stNames, sizeof stNames, "%a %b", &day);
  // tm_year counts from 1900, so 126 gives 2026. The day is added as a number to avoid a leading
  // zero.
  return FS(text(stNames, " ", day.tm_mday, " ", 1900 + day.tm_year));
}

// The content of a message, on the background of its type: a picture at the left, the amount above the text, and the
// button below it.
class ViewBoxmsgContent : public ViewArea {
 public:
  // The order of the steps matters: the picture narrows the column before the amount and the
  // button are placed in it, and the text comes last because it fills what remains.
  ViewBoxmsgContent(Autocleaner* owner, MavBoxmsg* mav, double width, double height)
      : ViewArea(owner, width, height), m_boxmsg(mav->boxmsg), m_rcText(Rect{0, 0, width, height}.grown(-70, -60)) {
    const Kboxmsgtype* type = m_boxmsg->kboxmsgtype;
    addChild(mkSlice(txnameOf(type->txnameBackground), Slice9(40, 40, 40, 40), width, height));
    if (Ref<DisplayObject> picture = mkPicture()) {
      HelperDob::addFitted(this, picture, {m_rcText.x, m_rcText.y, kWidthPicture, m_rcText.height});
      // The picture's 560 and a gap of 70 move the column 630 to the right and make it that much
      // narrower.
      m_rcText.x += kWidthPicture + 70;
      m_rcText.width -= kWidthPicture + 70;
    }
    addAmount();
    // A button needs a label and something to follow: either a command of the type or a link in
    // the message's own data.
    if (!type->stkeyButton.empty() && (type->command || m_boxmsg->xmlMeta.has("link"))) {
      Ref<Button> button =
          mkButtonText(KstyleGame::Buy, LS(type->stkeyButton), -1, -1, {mav, &MavBoxmsg::command_follow});
      Put::at(this, button, {m_rcText.x, m_rcText.bottom() - button->height()});
      // Ends the text 40 above the button.
      m_rcText.height -= button->height() + kMargin;
    }
    addText();
  }

 private:
  static constexpr double kWidthPicture = 560;

  static std::string txnameOf(std::string_view st) { return text("features/inbox_messages/", st); }

  // Returns null for a type without a picture; the text then keeps the full width. A friend
  // request shows the sender's body instead of a fixed image.
  Ref<DisplayObject> mkPicture() {
    if (m_boxmsg->kboxmsgtype == Kboxmsgtype::FriendRequest) {
      return make<SpritePlayerBody>(this, txman(), m_boxmsg->urlPlayer, m_boxmsg->versionImage, kWidthPicture, 760);
    }
    std::string_view txname = m_boxmsg->kboxmsgtype->txnamePicture;
    return txname.empty() ? nullptr : mkImage(txnameOf(txname));
  }

  void addAmount() {
    constexpr double kHeight = 170;
    double amount = m_boxmsg->xmlMeta.number("amount");
    std::string_view stkey = m_boxmsg->kboxmsgtype->stkeyAmount;
    // Written as a negated range so that NaN is left out too. An amount of 0.5 is skipped, 1 is
    // shown, and 1e15 is skipped again.
    if (stkey.empty() || !(amount >= 1 && amount < 1e15)) return;
    addLine(this, LS(stkey, Knumformat::Integer->format(amount)),
            KstyleText::H1->clone().color(KstyleTextDialog::COLOR_GOLD).finish(),
            {m_rcText.x, m_rcText.y, m_rcText.width, kHeight - 30});
    // The line takes 140 of the 170 units, which leaves a gap of 30 above the text.
    m_rcText.y += kHeight;
    m_rcText.height -= kHeight;
  }

  void addText() {
    auto scrollable = make<SpriteScrollable>(this, true, m_rcText.width, m_rcText.height, KstyleGame::Scrollbar);
    // The body is made for the width beside the scrollbar, less 20, as its height depends on where
    // lines wrap. That height is then passed on as the length to scroll.
    Ref<DisplayObject> body = mkBody(scrollable->widthVisible() - 20);
    scrollable->spriteContent()->addChild(body);
    scrollable->setDuContent(body->height());
    Put::at(this, scrollable, {m_rcText.x, m_rcText.y});
  }

  Ref<DisplayObject> mkBody(double width) {
    if (m_boxmsg->fHtml) {
      auto field = make<TextfieldPP>();
      TextfieldPP::Look look{
          .format = KstyleText::BodyLarge->buildVellumTextformat(1), .fWrap = true, .fHtmlText = true};
      field->show(m_boxmsg->stMessage, look, width, -1, HelperDob::computeNativeScale(nullptr));
      return field;
    }
    // A friend request may come without a text, in which case a standard sentence with the
    // sender's name stands in for it.
    bool fWordless = m_boxmsg->kboxmsgtype == Kboxmsgtype::FriendRequest && m_boxmsg->stMessage.empty();
    FString st = fWordless ? LS("qy.profile.inbox.request", m_boxmsg->name) : FS(m_boxmsg->stMessage);
    return mkLabel(st, KstyleText::BodyLarge, width);
  }

  const Ref<Boxmsg> m_boxmsg;
  // Shrinks while the constructor runs and isn't used after that.
  Rect m_rcText;  // what is left for the text
};

}  // namespace viewBoxmsgOpen_cpp

Ref<DisplayObject> ViewBoxmsgOpen::mkSystemSender(SpriteXAbstract* sprite) {
  Ref<DisplayObject> logo = sprite->mkImage("shared/logos/horizontal/400x120");
  HelperDob::scaleToFit(logo, -1, 80);
  // Lets clicks through to what lies beneath. In the inbox list, that is the row's background
  // button.
  logo->setTouchable(false);
  return logo;
}

ViewBoxmsgOpen::ViewBoxmsgOpen(Autocleaner* owner, MavBoxmsg* mav, double width, double height)
    : ViewArea(owner, width, height), m_mav(mav) {
  using namespace viewBoxmsgOpen_cpp;
  addChild(HelperProfileView::buildPanel(this, width, height));
  // First the buttons' lower edge plus 40 is the heading's start, then the heading's lower edge
  // plus 40 is the content's.
  double y = addHeading(addButtons() + kMargin) + kMargin;
  auto content = Put::at(this, make<ViewBoxmsgContent>(this, mav, width, height - y), {0, y});
  ImageHelper::displayWhenReady(content, txman());
}

double ViewBoxmsgOpen::addButtons() {
  using viewBoxmsgOpen_cpp::kMargin;
  MavBoxmsg* mav = m_mav;
  // Puts every button at the top left corner. Back stays there, and listH moves the others to the
  // right.
  auto mk = [this](const Ref<StyleButton>& style, const FString& st, const Clicked& functionClick) {
    return Put::at(this, mkButtonText(style, st, -1, -1, functionClick), {kMargin, kMargin});
  };
  Ref<Button> buttonBack = mk(KstyleGame::Secondary, LS("qy.button.back"), {mav, &MavBoxmsg::command_close});
  // The first stays null if the message can't be replied to; it is passed to listH even so.
  Ref<Button> buttonYes, buttonNo;
  if (mav->boxmsg->kboxmsgtype == Kboxmsgtype::FriendRequest) {
    buttonYes = mk(KstyleGame::Primary, LS("qy.button.accept"), {mav, &MavBoxmsg::command_acceptRequest});
    buttonNo = mk(KstyleGame::Secondary, LS("qy.button.deny"), {mav, &MavBoxmsg::command_denyRequest});
  } else {
    if (mav->boxmsg->fCanBeRepliedTo()) {
      buttonYes = mk(KstyleGame::Primary, LS("qy.button.reply"), {mav, &MavBoxmsg::command_reply});
    }
    buttonNo = mk(KstyleGame::Secondary, LS("qy.button.delete"), {this, &ViewBoxmsgOpen::onDelete});
  }
  Layr::listH(Krefpt::Right, width() - kMargin, {buttonYes, kMargin, buttonNo});
  return Layr::getY(Krefpt::Bottom, buttonBack);
}

double ViewBoxmsgOpen::addHeading(double y) {
  using namespace viewBoxmsgOpen_cpp;
  constexpr double kHeightSender = 80;
  const Boxmsg* boxmsg = m_mav->boxmsg;
  // Line breaks become spaces, so that a subject can't take up extra lines with them.
  std::string stSubject = HelperString::removeLinefeeds(boxmsg->stSubjectUI().toString(), 0, " ");
  // A subject of 180 code units is shown whole; one of 200 is cut to 180 and gets three dots, 183
  // in all.
  if (countCodeUnits(stSubject) > kCcharSubjectMax)
    stSubject = text(firstCodeUnits(stSubject, kCcharSubjectMax), "...");
  // Moves y past the subject, which may wrap, and a gap of 20. A label 50 high adds 70.
  y += Put::at(this, mkLabelString(stSubject, KstyleText::B2, width() - 2 * kMargin), {kMargin, y})->height() +
       kMargin / 2;

  Rect rcSender{kMargin, y, width() - 2 * kMargin, kHeightSender};
  Ref<Label> labelFrom = addLine(this, LS("qy.profile.inbox.from"), KstyleText::BodyMedium, rcSender);
  // A system message has no profile to go to, so it gets a logo; a player's name is a link to him.
  Ref<DisplayObject> sender = boxmsg->fSystem ? mkSystemSender(this)
                                              : mkButtonText(KstyleGame::Link, FS(boxmsg->name), -1, kHeightSender,
                                                             {m_mav.get(), &MavBoxmsg::command_navigateToSender});
  Put::at(this, sender, {Layr::getX(Krefpt::Right, labelFrom) + 10., y});
  // Shares the sender's rectangle but is aligned to its right edge, so both stand on one line.
  addLine(this, formatDay(boxmsg->date), KstyleText::BodyMedium, rcSender, Krefpt::Right);
  return rcSender.bottom();
}

// Closing comes first, so the page is back at its list when the message is deleted.
void ViewBoxmsgOpen::onDelete() {
  m_mav->command_close();
  m_mav->command_delete();
}

}  // namespace profile
