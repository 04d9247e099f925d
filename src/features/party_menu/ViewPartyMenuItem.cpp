/*
 * Draws one row of the list and passes its clicks to the item's model. The constructor places the
 * parts at fixed positions and fills them from the party once; afterwards only the status and the
 * state of the report or delete button follow the model. The status has a container of its own,
 * which showStatus empties and fills again when fRunning changes. Reporting and deleting go
 * through a question first, while joining and visiting the host happen directly. The helper
 * functions choose the pictures and write the texts.
 */
#include "features/party_menu/ViewPartyMenuItem.h"

#include <algorithm>
#include <cmath>
#include "app/place_navigation/model/KplaceCorvella.h"
#include "core/helpers/HelperString.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/HelperDob.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/party_menu/MavPartyMenu.h"
#include "platform/dates/LocalTime.h"
#include "server/server_objects/parties/PartyPlan.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "services/game_context/Systeminfo.h"
#include "services/localization/TimeHelper.h"

namespace party_menu {

namespace viewPartyMenuItem_cpp {

// Positions within a row, as x, y, width and height. The icon and the name of the type lie on the
// lower part of the thumbnail, which reaches from y 20 to 230, so they have to be added after it.
constexpr Rect kThumbnail{70, 20, 360, 210}, kTypeName{146, 156, 274, 76}, kTypeIcon{76, 160, 66, 66};
// The columns are packed closely: the texts end at 480 + 1270 = 1750, the status covers 1790 to
// 2210, the entrance 2240 to 2570, and the button starts at 2588. Widening one means moving those
// to its right.
constexpr Rect kStatus{1790, 65, 420, 120}, kEntrance{2240, 30, 330, 190};
constexpr double kXText = 480, kWidthText = 1270, kYTitle = 18, kYDescription = 98, kYDetails = 190;
constexpr double kXButton = 2588;

std::string txname(std::string_view name) {
  return text("features/parties/party_list/", name);
}

struct Pictures {
  const char *icon, *thumbnail;
};
// Types without a case of their own get the standard icon. Admin parties differ from these only in
// the icon and share the thumbnail.
Pictures picturesOf(const Kparty* kparty) {
  if (kparty == Kparty::Charm) return {"icons/charms_party", "thumbnails/charms_party_thumbnail"};
  if (kparty == Kparty::Wedding) return {"icons/wedding", "thumbnails/wedding_party_thumbnail"};
  if (kparty == Kparty::MatchUp) return {"icons/meet_market", "thumbnails/meet_market_thumbnail"};
  return {kparty == Kparty::Admin ? "icons/admin_party" : "icons/standard_party", "thumbnails/party_thumbnail"};
}

// Writes the place and the limits: "Poolside · Friends · VIP · Levels 5–20".
std::string placeAndLimits(const Party& party) {
  std::string st = KplaceCorvella::fromPlaceid(party.placeid)->nameUI().toString();
  auto add = [&st](const FString& stLimit) { st += " · " + stLimit.toString(); };
  // Each limit is written only if it applies, so a party open to everyone shows just its place.
  if (!party.fInviteEveryone) add(LS("qy.partymenu.limit.friends"));
  if (party.fInviteResidentsOnly) add(LS("qy.partymenu.limit.vip"));
  if (party.kgender == Kgender::Female) add(LS("qy.partymenu.limit.female"));
  if (party.kgender == Kgender::Male) add(LS("qy.partymenu.limit.male"));
  // One bound is enough for both to be written: a minimum of 0 with a maximum of 20 gives levels 0
  // to 20.
  if (party.levelMin > 0 || party.levelMax < PartyPlan::levelNoLimit)
    add(LS("qy.partymenu.limit.levels", party.levelMin, party.levelMax));
  return st;
}

// Writes the time at which the party begins: "Today 8:15 PM".
FString stStart(const Party& party) {
  Date now = Systeminfo::instance()->dateCurrent();
  // Comes first, since a party that is over would otherwise be announced with a day and time in
  // the past.
  if (now >= party.dateEnd) return LS("qy.partymenu.over");
  // Numbers the days by local time. The offset is in minutes and is added before dividing: at 120
  // minutes, 23:00 UTC becomes 01:00 and so counts as the next day. It is looked up for each date
  // separately, so a clock change between the two dates does no harm.
  auto dayOf = [](Date date) {
    return std::floor((date.milliseconds + platform::localTime(date.milliseconds).offset * 60'000.) /
                      TimeHelper::DAY_IN_MILLISECONDS);
  };
  // Compares calendar days, not hours. If it is 23:00 and the party begins at 01:00, the
  // difference is 1, hence "tomorrow", though only two hours remain.
  double dday = dayOf(party.dateStart) - dayOf(now);
  // From 2 to 6 days ahead the weekday is enough. From 7 on it would be ambiguous, as today's
  // weekday comes round again, so the date is written.
  FString stDay = dday == 0   ? LS("qy.partymenu.today")
                  : dday == 1 ? LS("qy.partymenu.tomorrow")
                  : dday < 7  ? TimeHelper::getDay(party.dateStart)
                              : FS(TimeHelper::getMMDD(party.dateStart));
  return FS(text(stDay.toString(), " ", TimeHelper::getTwelveHourTime(party.dateStart)));
}

}  // namespace viewPartyMenuItem_cpp

ViewPartyMenuItem::ViewPartyMenuItem(Autocleaner* owner, MavPartyMenuItem* mav, double width)
    : SpriteView(owner), m_mav(mav) {
  using namespace viewPartyMenuItem_cpp;
  constexpr double kInset = 50;
  // The ground is added first, so that everything else lies on it. It is 12 lower than the row and
  // starts at y 6, which leaves a gap of 12 between neighbours, and on the right it leaves room
  // for the scrollbar.
  Ref<DisplayObject> ground = mkSlice(txname("frames/left_bg"), Slice9(40, 40, 40, 40),
                                      width - kInset - KstyleGame::dxScrollbar, heightRow - 12);
  ground->setPosition(kInset, 6);
  addChild(ground);
  addType();
  addDescription();
  addChild(m_status);
  addEntrance();
  addReportOrDelete();
  // Calls showStatus at once, which fills the still empty m_status.
  subscribe(mav, mav->prop_fRunning, {this, &ViewPartyMenuItem::showStatus}, true);
}

void ViewPartyMenuItem::addType() {
  using namespace viewPartyMenuItem_cpp;
  Pictures pictures = picturesOf(m_mav->party->kparty);
  HelperDob::addFitted(this, mkImage(txname(pictures.thumbnail)).get(), kThumbnail);
  HelperDob::addFitted(this, mkImage(txname(pictures.icon)).get(), kTypeIcon);
  HelperDob::addFitted(this, mkLabel(m_mav->party->kparty->nameUI(), KstyleText::B3->clone().size(42).finish()).get(),
                       kTypeName);
}

void ViewPartyMenuItem::addDescription() {
  using namespace viewPartyMenuItem_cpp;
  const Party& party = *m_mav->party;
  // Texts are cut, and line breaks replaced, since the servers accept any text.
  auto addLine = [this](std::string st, int32_t ccharMax, const Ref<StyleText>& style, double y) {
    // Works on the function's own copy, so the party's text stays as it is.
    std::ranges::replace_if(st, &HelperString::isWhitespaceChar, ' ');
    Ref<LabelString> label = mkLabelString(HelperString::addEllipses(st, ccharMax), style);
    // The cut limits the number of characters, not the width: 40 broad letters can still exceed
    // kWidthText, and then the label is made smaller.
    HelperDob::shrinkToFit(label, kWidthText, -1);
    label->setPosition(kXText, y);
    addChild(label);
  };
  addLine(party.stTitle, 40, KstyleText::StandardButton, kYTitle);
  addLine(party.stDescription, 80, KstyleText::BodySmall->clone().size(44).finish(), kYDescription);

  Ref<StyleText> styleDetails = KstyleText::BodySmall->clone().alpha(0.7).finish();
  // Without side margins the link starts flush with the title and the description above it.
  Ref<StyleButton> styleHost = StyleButtonColors::clone(KstyleGame::Link)
                                   .marginLeft(0)
                                   .marginRight(0)
                                   .styleText(KstyleGame::Link->styleText()->clone().size(40).finish())
                                   .finish();
  Rglayp line{mkButtonText(styleHost, LS("qy.partymenu.hosted_by", party.nameHost), -1, -1,
                           {m_mav.get(), &MavPartyMenuItem::command_navigateToHost}),
              30, mkLabelString(placeAndLimits(party), styleDetails)};
  auto details = make<Container>();
  Layr::listH(Krefpt::Left, 0, line, details);
  // Centres the line on y 0 of its container. kYDetails is therefore the middle of this line,
  // whereas kYTitle and kYDescription are the tops of theirs.
  Layr::centerY(0, line);
  // Shrinks the container as a whole, after the layout has given it its width, so that the host
  // and the limits keep the same proportions.
  HelperDob::shrinkToFit(details, kWidthText, -1);
  details->setPosition(kXText, kYDetails);
  addChild(details);
}

void ViewPartyMenuItem::showStatus() {
  using namespace viewPartyMenuItem_cpp;
  // The old button or time has to go first, or the new one would lie on top of it.
  m_status->removeChildren(true);
  if (m_mav->fRunning()) {
    Ref<ButtonText> button = mkButtonText(KstyleGame::SmallPrimary, LS("qy.partymenu.join"), kStatus.width,
                                          kStatus.height, {m_mav.get(), &MavPartyMenuItem::command_gotoParty});
    return HelperDob::addFitted(m_status, button, kStatus);
  }
  HelperDob::addFitted(
      m_status, mkSlice(txname("frames/status"), Slice9(35, 35, 35, 35), kStatus.width, kStatus.height).get(), kStatus);
  // The narrower box keeps a long text off the sides of the frame.
  HelperDob::addFitted(m_status, mkLabel(stStart(*m_mav->party), KstyleText::B3->clone().size(44).finish()).get(),
                       kStatus.grown(-20, 0));
}

void ViewPartyMenuItem::addEntrance() {
  using namespace viewPartyMenuItem_cpp;
  const Party& party = *m_mav->party;
  if (!party.fCharmParty())
    return HelperDob::addFitted(this, mkLabel(LS("qy.partymenu.free"), KstyleText::StandardButton).get(), kEntrance);

  // The picture of the fee ends at x 2400 and the count covers 2410 to 2560, inside kEntrance. The
  // value in gems uses the box of the count again, moved down by 88.
  Rect food{kEntrance.x, kEntrance.y + 15, 160, 160}, count{food.right() + 10, food.y, 150, 70};
  HelperDob::addFitted(this, CharmsHelper::mkCharm(txman(), party.urlEntranceFee, food.width).get(), food);
  HelperDob::addFitted(this, mkImage(txname("background/quantity_background")).get(), count);
  HelperDob::addFitted(this, mkLabelString(text("× ", party.countEntranceFee), KstyleText::SmallButton).get(),
                       count.grown(-12, 0));
  HelperDob::addFitted(this, mkLabelGem(party.gemEntranceFeeTotal(), KstyleText::SmallButton).get(),
                       count.moved(0, 88));
}

void ViewPartyMenuItem::addReportOrDelete() {
  using namespace viewPartyMenuItem_cpp;
  std::string txnameStart = txname(m_mav->fCanDelete() ? "buttons/remove_" : "buttons/report_");
  Ref<Button> button = mkButton(buildTextured(txnameStart).alphaDisabled(0.3).finish(), nullptr, -1, -1,
                                {this, &ViewPartyMenuItem::ask});
  button->setX(kXButton);
  Layr::centerY(heightRow / 2, button, this);
  // The state lives in the model and is applied at once, so a view made anew for a party already
  // dealt with starts with its button disabled.
  auto enable = [](Button* button, MavPartyMenuItem* mav) { button->setEnabled(!mav->fDealtWith()); };
  subscribe(m_mav, m_mav->prop_fDealtWith, {button.get(), enable, m_mav.get()}, true);
}

void ViewPartyMenuItem::ask() {
  const std::string& stTitle = m_mav->party->stTitle;
  // Read once, so that the title, the question and the command belong together. The command runs
  // only if the player agrees.
  bool fDelete = m_mav->fCanDelete();
  make<MessageboxYesNo>(this, KstyleDialog::Standard,
                        fDelete ? LS("qy.partymenu.delete.title") : LS("qy.partymenu.report.title"),
                        fDelete ? LS("qy.partymenu.delete.ask", stTitle) : LS("qy.partymenu.report.ask", stTitle),
                        Messagebox::Told{m_mav.get(), fDelete ? &MavPartyMenuItem::command_deleteParty
                                                              : &MavPartyMenuItem::command_reportParty})
      ->showModal(Kmodal::Shell);
}

}  // namespace party_menu
