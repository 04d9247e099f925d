/*
 * Shows the account center as four tabs of rows with settings, and opens the dialogs that belong
 * to them. Each tab is filled by one of the fill methods, through mkPage. Dropdowns and checkboxes
 * read their property of a Mav once when they are made, and write each later choice straight back
 * to it. The buttons for name, icon, email and password run commands of the Mav instead, and the
 * dialogs for these are bound to properties of the Mav. Help, texts to copy and the question about
 * the subscription share one popup, which showPopup replaces.
 */
#include "shell/account_center/views/ViewAccountCenter.h"

#include "app/model_view/ViewTabs.h"
#include "app/model_view/bindDialog.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/HelperDob.h"
#include "display/message_boxes/Messagebox.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "platform/dates/LocalTime.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/game_context/Version.h"
#include "shell/account_center/mavs/MavAccountCenter.h"
#include "shell/account_center/views/DialogAccountChanges.h"

namespace shell {

namespace viewAccountCenter_cpp {

// A control is 16 lower than its row, which is the space between the controls of two neighboring
// rows.
constexpr double kHeightTab = 160, kHeightRow = 156, kHeightControl = 140;

// Finds a property by its Prop at run time, so that mkChoice and mkCheck can serve any property
// without knowing its accessor. The result of find is used directly, so `prop` must belong to this
// broadcast's model.
KeptValue read(Broadcast* broadcast, Prop prop) {
  return reflection::read(*broadcast, *broadcast->listeners().model()->find(prop));
}

// Has the same condition as read, and `value` must have the type of the property.
void write(Broadcast* broadcast, Prop prop, const Value& value) {
  reflection::write(*broadcast, *broadcast->listeners().model()->find(prop), value);
}

// A date of 0 means that there is none.
std::optional<platform::LocalTime> localDay(Date date) {
  return date.milliseconds > 0 ? std::optional(platform::localTime(date.milliseconds)) : std::nullopt;
}

}  // namespace viewAccountCenter_cpp

// A tab that consists of rows.
class ViewTabSettings : public SpriteView {
 public:
  ViewTabSettings(Autocleaner* autocleanerParent, double width, double height) : SpriteView(autocleanerParent) {
    // The scroll area is 20 lower than the tab and starts at 10, which leaves a margin of 10 above
    // and below.
    addChild(m_rows = make<SpriteScrollable>(this, true, width, height - 20, KstyleGame::Scrollbar));
    m_rows->setY(10);
  }

  // `rglayp` lists the row's controls, and numbers for the gaps between them.
  void addRow(const FString& stTitle, const Rglayp& rglayp, const Ref<Button>& buttonHelp = nullptr) {
    using viewAccountCenter_cpp::kHeightRow;
    Container* rows = m_rows->spriteContent();
    // A row that continues the group above it passes no title, and gets an empty label. The title
    // starts at 80 and is 740 wide, so it ends at 820, before the controls at 860.
    Ref<Label> title = mkLabel(stTitle ? stTitle : FString::Empty, KstyleText::BodyMedium, 740);
    title->setX(80);
    // Any further right, the membership's date would overlap its help button.
    Layr::listH(Krefpt::Left, 860, rglayp, rows);
    if (buttonHelp) Layr::alignX(Krefpt::Right, m_rows->widthVisible() - 20, buttonHelp, rows);
    // Centers on the middle of the row: the first one starts at 40, so its middle is at 40 + 78 =
    // 118.
    Layr::centerY(m_y + kHeightRow / 2, rglayp);
    Layr::centerY(m_y + kHeightRow / 2, {title, buttonHelp}, rows);
    // Moves on to the next row and tells the scroll area the new extent in one step. After the
    // first row both are 196.
    m_rows->setDuContent(m_y += kHeightRow);
  }
  // Takes 40, with the line in the middle. After one row the line is at 216 and the next row
  // starts at 236. The scroll extent isn't updated here but by the next addRow, so a divider
  // belongs between rows, not at the end.
  void addDivider() {
    Ref<ImageX> line =
        mkImageWithInsetTextureEdges("shared/ui/dialogs/standard/divider", 10, 0, 10, 0, m_rows->widthVisible() - 60);
    line->setX(60);
    Layr::centerY(m_y + 20, line, m_rows->spriteContent());
    m_y += 40;
  }

 private:
  Ref<SpriteScrollable> m_rows;
  // Where the next row or divider starts. It only grows, so the order of the calls is the order on
  // the screen.
  double m_y = 40;
};

ViewAccountCenter::ViewAccountCenter(Autocleaner* autocleanerParent, MavAccountCenter* mav, double width, double height)
    : SpriteView(autocleanerParent), m_mav(mav), m_spriteName(make<Container>()) {
  using namespace viewAccountCenter_cpp;
  using View = ViewAccountCenter;
  txman()->useAtlas("features/settings/settings");
  // Added before the tabs, so that it lies behind their pages. It starts below the tab bar.
  Ref<DisplayObject> ground =
      mkSlice("shared/ui/buttons/inset_tab/bg", Slice9(10, 10, 10, 10), width, height - kHeightTab);
  ground->setY(kHeightTab);
  addChild(ground);
  auto tabs = make<ViewTabs>(this, StyleTabs{KstyleGame::Tab, 600, kHeightTab, 40}, width, height);
  addChild(tabs);
  // The tabs share mkPage as their factory and differ just in the fill method bound to it. A new
  // tab needs an entry here and a method with the signature of FillTab.
  for (auto [mavTab, fill] : {std::pair{mav->mavTabAccountSettings, &View::fillAccount},
                              {mav->mavTabSharingSettings, &View::fillSharing},
                              {mav->mavTabGameSettings, &View::fillGame},
                              {mav->mavTabEmailSettings, &View::fillEmail}}) {
    tabs->add(mavTab, {this, &View::mkPage, fill});
  }

  // Both changes redraw the same field, since it shows the name and the icon together.
  subscribe(mav->player, mav->player->prop_name, {this, &View::showName});
  subscribe(mav->player, mav->player->prop_kiconName, {this, &View::showName});
  subscribe(mav, mav->prop_klocale, {this, &View::onLanguage});
  // Each dialog is tied to a property that holds its own Mav, and gets the command that tells the
  // account center of the closing. The dialogs don't dispose themselves when they close, so this
  // command matters for cleaning up. No button in this view asks for DialogCouponCode.
  bindDialog<DialogUpdateEmail>(this, mav, mav->prop_mavUpdateEmail, mav->mavUpdateEmail(),
                                {mav, &MavAccountCenter::command_updateEmailClose});
  bindDialog<DialogChangePassword>(this, mav, mav->prop_mavChangePassword, mav->mavChangePassword(),
                                   {mav, &MavAccountCenter::command_changePasswordClose});
  bindDialog<DialogChangeName>(this, mav, mav->prop_mavChangeName, mav->mavChangeName(),
                               {mav, &MavAccountCenter::command_changeNameClose});
  bindDialog<DialogChangeIcon>(this, mav, mav->prop_mavChangeIcon, mav->mavChangeIcon(),
                               {mav, &MavAccountCenter::command_changeIconClose});
  bindDialog<DialogCouponCode>(this, mav, mav->prop_mavCouponCode, mav->mavCouponCode(),
                               {mav, &MavAccountCenter::command_referralCodeClose});
}

// The page belongs to `owner`, not to this view, while the handlers of its controls lead back to
// this view or to a Mav.
Ref<DisplayObject> ViewAccountCenter::mkPage(FillTab fill, Autocleaner* owner, double width, double height) {
  auto page = make<ViewTabSettings>(owner, width, height);
  (this->*fill)(*page);
  return page;
}

void ViewAccountCenter::fillAccount(ViewTabSettings& tab) {
  MavAccountCenter* mav = m_mav;
  const PlayerMe* me = mav->player;
  // Must come before the row is laid out: m_spriteName is empty until then, and without its width
  // the buttons beside it would be misplaced.
  showName();
  tab.addRow(
      LS("qy.accountcenter.title.name_icon"),
      {m_spriteName, 40, mkAction(LS("qy.accountcenter.button.name"), {mav, &MavAccountCenter::command_changeName}), 40,
       mkAction(LS("qy.accountcenter.button.icon"), {mav, &MavAccountCenter::command_changeIcon})},
      mkHelp("qy.accountcenter.help.name_icon"));
  tab.addDivider();

  // Platinum is tested first, so it wins if the player counts as a member too. The icon is the
  // default one, not the player's own, since it stands for the status. An empty name makes mkField
  // leave it out.
  std::string txnameStatus = me->fPlatinum() ? KiconName::Default.txnameIconElite()
                             : me->fMember() ? KiconName::Default.txnameIcon()
                                             : "";
  // Built step by step, because the button to cancel is there just for a recurring subscription of
  // either kind. The row shows the state at this moment; nothing here subscribes to later changes
  // of the membership.
  std::vector<Layp> membership{mkField(me->stSubscriptionStatus(), txnameStatus), 40};
  if (me->fHasRecurringSubscription() || me->fHasRecurringSubscriptionPlatinum()) {
    membership.insert(membership.end(),
                      {mkAction(LS("qy.button.cancel"), {this, &ViewAccountCenter::askCancelSubscription}), 40});
  }
  // Comes last, since the width of its text varies and nothing to its left should move.
  membership.push_back(mkExpiry());
  tab.addRow(LS("qy.accountcenter.title.membership"), membership, mkHelp("qy.accountcenter.help.membership"));
  tab.addDivider();

  addSignInRows(tab);
  tab.addDivider();
  std::span<const Klocale* const> rgklocale = Klocale::rgklocalSupported();
  // The dropdown holds pointers to Klocale objects, which the Mav gets back unchanged when one is
  // chosen.
  tab.addRow(LS("qy.accountcenter.title.language"),
             {mkChoice(mav->prop_klocale, std::vector<Value>(rgklocale.begin(), rgklocale.end()))});
  tab.addDivider();

  auto styleVersion = KstyleGame::TextinputReadonly->clone().styleText(KstyleText::BodyMedium).finish();
  Ref<Textinput> version = mkTextinput(styleVersion, 1100, 100);
  version->setStInput(text(Version::client(), ":", me->serverid()));
  tab.addRow(LS("qy.accountcenter.version"), {version});
}

void ViewAccountCenter::addSignInRows(ViewTabSettings& tab) {
  MavAccountCenter* mav = m_mav;
  const PlayerMe* me = mav->player;
  // A guest gets this one row in place of those for email and password.
  if (me->fGuest()) return tab.addRow(LS("qy.accountcenter.title.guest"), {mkNote(LS("qy.accountcenter.guest"), 1500)});
  // The two cases make different types of object, so both are turned into a Layp to give the
  // conditional a common type.
  Layp verified =
      me->fEmailVerified()
          ? Layp(mkLabelIcon("features/settings/icons/checkmark", LS("qy.accountcenter.verified"),
                             KstyleText::BodyMedium, -1, -1, 16))
          : Layp(mkLabel(LS("qy.accountcenter.unverified"), KstyleText::BodyMedium->clone().color(0xFFD900).finish()));
  tab.addRow(LS("qy.accountcenter.title.email"),
             {mkField(FS(me->stEmail())), 40,
              mkAction(LS("qy.button.update"), {mav, &MavAccountCenter::command_updateEmail}), 40, verified},
             mkHelp("qy.accountcenter.help.email"));
  tab.addDivider();
  // The six asterisks are a fixed text and tell nothing about the length of the real password.
  tab.addRow(
      LS("qy.accountcenter.title.password"),
      {mkField(FS("******")), 40, mkAction(LS("qy.button.change"), {mav, &MavAccountCenter::command_changePassword})});
}

void ViewAccountCenter::fillSharing(ViewTabSettings& tab) {
  const PlayerMe* me = m_mav->player;
  std::vector<Value> rgkaccess{Kaccess::Everybody, Kaccess::Friends, Kaccess::None};
  tab.addRow(LS("qy.accountcenter.title.profile"), {mkChoice(m_mav->prop_kaccessProfile, rgkaccess)},
             mkHelp("qy.accountcenter.help.profile"));
  tab.addRow(LS("qy.accountcenter.title.condo"), {mkChoice(m_mav->prop_kaccessCondo, rgkaccess)});
  tab.addRow(LS("qy.accountcenter.title.friends"), {mkChoice(m_mav->prop_konlineFriends, {Konline::Yes, Konline::No})});
  // Offers no Friends, unlike the two settings for access above.
  tab.addRow(LS("qy.accountcenter.title.instant_friends"),
             {mkChoice(m_mav->prop_kaccessInstantFriend, {Kaccess::Everybody, Kaccess::None})},
             mkHelp("qy.accountcenter.help.instant_friends"));
  tab.addDivider();

  // The lambdas here capture by reference, which is fine because they run just while the tab is
  // being filled. What a click needs later is passed on as a bound argument.
  auto addLink = [&](const FString& stTitle, const FString& stButton, const FString& stNote,
                     const Clicked& functionClick) {
    tab.addRow(stTitle, {mkAction(stButton, functionClick, 450), 50, mkNote(stNote, 1100)});
  };
  // `stSource` tells the links apart: "ref_link" gives an address with
  // "tracking?source=ref_link&user_id=" and then the player's id.
  auto urlTracking = [&](const char* stSource) {
    return text(URLs::urlMain(), "tracking?source=", stSource, "&user_id=", me->userid());
  };
  FString stReferral = LS("qy.accountcenter.referral"), stBlog = LS("qy.accountcenter.blog");
  addLink(LS("qy.accountcenter.title.connect"), stReferral, LS("qy.accountcenter.referral.description"),
          {this, &ViewAccountCenter::showTextToCopy, stReferral, urlTracking("ref_link")});
  // The text to copy is HTML for a web page: the player's promo picture, with the tracking address
  // as its link.
  addLink({}, stBlog, LS("qy.accountcenter.blog.description"),
          {this, &ViewAccountCenter::showTextToCopy, stBlog,
           text("<a href=\"", urlTracking("assoc_widget"), "\"><img src=\"", URLs::urlCdnDynamicPersonal(), me->url(),
                "/promo.png\"/></a>")});
  // The address is put together now, not at the click, so it keeps the image version that the
  // player has when the tab is filled.
  if (Plat::fDesktop()) {
    addLink({}, LS("qy.accountcenter.button.download"), LS("qy.accountcenter.download.description"),
            {this, [](ViewAccountCenter*, const std::string& url) { HelperBrowser::openWindow(url); },
             text(URLs::urlMain(), "download.jsp?url=", URLs::urlCdnDynamicPersonal(), me->url(),
                  "/head.png?v=", me->versionImage())});
  }
  tab.addDivider();
  addLink(LS("qy.accountcenter.title.policy"), LS("qy.accountcenter.button.policy"),
          LS("qy.accountcenter.policy.description"), {this, &ViewAccountCenter::openPolicy});
}

void ViewAccountCenter::fillGame(ViewTabSettings& tab) {
  // The first row carries the title of the group. The next two pass none and so read as its
  // continuation.
  tab.addRow(LS("qy.accountcenter.title.game"),
             mkCheck(LS("qy.accountcenter.title.game.autoequip"), m_mav, m_mav->prop_fAutoEquipFood),
             mkHelp("qy.accountcenter.help.autoequip"));
  tab.addRow({}, mkCheck(LS("qy.accountcenter.title.game.maxbet"), m_mav, m_mav->prop_fMaxBetWarning),
             mkHelp("qy.accountcenter.help.maxbet"));
  tab.addRow({}, mkCheck(LS("qy.accountcenter.title.game.bigwins"), m_mav, m_mav->prop_fPublishBigSlotWins),
             mkHelp("qy.accountcenter.help.bigwins"));
  tab.addDivider();
  tab.addRow(
      LS("qy.accountcenter.title.odds"),
      {mkChoice(m_mav->prop_koddsDisplay, {KoddsDisplay::Moneyline, KoddsDisplay::Decimal, KoddsDisplay::Fractional})});
}

void ViewAccountCenter::fillEmail(ViewTabSettings& tab) {
  // The group titles go by position: the first entry starts the emails and the last one is taken
  // as the newsletter, so the order of this list matters. With a single entry the second test
  // wins, and it gets the newsletter title and the divider. An empty list leaves the tab empty.
  const auto& rgmav = m_mav->rgmavKemailnotify();
  for (const Ref<MavKemailnotify>& mav : rgmav) {
    FString stTitle;
    if (mav == rgmav.front()) stTitle = LS("qy.accountcenter.title.email_me");
    if (mav == rgmav.back()) {
      stTitle = LS("qy.accountcenter.title.newsletter");
      tab.addDivider();
    }
    // The property belongs to the entry's own Mav, not to the account center's. This is why
    // mkCheck takes the broadcast as an argument.
    tab.addRow(stTitle, mkCheck(mav->kemailnotify->nameUI(), mav, mav->prop_fSelected));
  }
}

// Makes a field that can't be edited: it only shows a text.
Ref<Button> ViewAccountCenter::mkField(const FString& st, const std::string& txnameIcon) {
  auto style =
      StyleButtonTx::build()
          .txnameUp("features/settings/frames/display_background")
          .slice(Slice9(15, 15, 15, 15))
          .margins(30, 20, 30, 20)
          .centerY()
          .styleText(
              StyleText::build().ktypeface(Ktypeface::AllerBold).size(50).ktextfit(Ktextfit::None).centerY().finish())
          .finish();
  auto content = make<Container>();
  std::vector<Layp> rglayp{mkLabel(st, style->styleText())};
  // Puts the icon and a gap of 20 before the text: the list becomes icon, 20, label.
  if (!txnameIcon.empty()) rglayp.insert(rglayp.begin(), {mkImage(txnameIcon, 64, 64), 20});
  Layr::listH(Krefpt::Left, 0, rglayp, content);
  // Needs the height of `content`, which is known only after listH has put the items into it.
  Layr::centerY(content->height() / 2, rglayp);
  // The limits are the size of the button less its margins: 700 - 2 * 30 = 640 and 140 - 2 * 20 =
  // 100. A long name is made smaller instead of running out of the frame.
  HelperDob::shrinkToFit(content, 640, 100);
  Ref<Button> field = mkButton(style, content, 700, viewAccountCenter_cpp::kHeightControl);
  // It is a button just for its look, so it must not react to the mouse.
  field->setTouchable(false);
  return field;
}

Ref<Button> ViewAccountCenter::mkAction(const FString& st, const Clicked& functionClick, double width) {
  // Works on a clone, so that the other users of SmallSecondary keep their text style.
  auto style = StyleButtonTx::clone(KstyleGame::SmallSecondary)
                   .styleText(StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).centerXY().finish())
                   .finish();
  return mkButtonText(style, st, width, viewAccountCenter_cpp::kHeightControl, functionClick);
}

Ref<Label> ViewAccountCenter::mkNote(const FString& st, double width) {
  return mkLabel(st, KstyleText::BodyMedium, width);
}

// The text is looked up when the button is made and travels with it as an argument, so a click
// needs no key.
Ref<Button> ViewAccountCenter::mkHelp(std::string_view stkey) {
  return mkButton(buildTextured("features/settings/buttons/help_").finish(), nullptr, -1, -1,
                  {this, &ViewAccountCenter::showHelp, FString(LS("qy.accountcenter.help")), FString(LS(stkey))});
}

// Without a membership date the result is an empty label, and a platinum date isn't looked at. If
// the membership outlasts platinum, both dates are shown, the membership's first. Otherwise one
// date is enough: platinum until day 10 and membership until day 20 show both, while 10 and 10
// show just platinum's, and without platinum the membership's is shown.
Ref<Label> ViewAccountCenter::mkExpiry() {
  using viewAccountCenter_cpp::localDay;
  const PlayerMe* me = m_mav->player;
  auto member = localDay(me->dateMembershipExpire()), platinum = localDay(me->datePlatinumExpire());
  if (!member) return mkNote(FString::Empty);
  if (platinum && me->dateMembershipExpire() > me->datePlatinumExpire()) {
    return mkLabel(LS("qy.accountcenter.expries.both", member->month, member->day, member->year, platinum->month,
                      platinum->day, platinum->year),
                   KstyleText::BodySmall);
  }
  platform::LocalTime day = platinum.value_or(*member);
  return mkNote(LS("qy.accountcenter.expries", day.month, day.day, day.year));
}

// `prop` must be a property of the account center's Mav, and the values must have its type.
Ref<Dropdown> ViewAccountCenter::mkChoice(Prop prop, const std::vector<Value>& rgvalue) {
  using namespace viewAccountCenter_cpp;
  Ref<Dropdown> dropdown = mkDropdown(KstyleGame::Dropdown, 650);
  for (const Value& value : rgvalue) dropdown->addValue(value);
  KeptValue kept = read(m_mav, prop);
  Value value = kept.value();
  // A value that was chosen elsewhere is kept, even if it isn't offered here.
  if (value && !dropdown->fHasValue(value)) dropdown->addValue(value);
  // Selected before the subscription below, so that setting the first value isn't taken for a
  // choice by the player and written back.
  dropdown->setValueSelected(value);
  subscribe(dropdown, dropdown->prop_valueSelected,
            {dropdown.get(),
             [](Dropdown* dropdown, MavAccountCenter* mav, Prop prop) { write(mav, prop, dropdown->valueSelected()); },
             m_mav.get(), prop});
  return dropdown;
}

// Returns the parts of a row, text first, for addRow to place. `prop` must be a bool property of
// `broadcast`.
std::vector<Layp> ViewAccountCenter::mkCheck(const FString& st, Broadcast* broadcast, Prop prop) {
  using namespace viewAccountCenter_cpp;
  Ref<Checkbox> checkbox = mkCheckbox(KstyleCheckbox::Standard, {}, read(broadcast, prop).value().as<bool>());
  subscribeTrig(
      checkbox, checkbox->trig_checkChanged,
      {checkbox.get(),
       [](Checkbox* checkbox, Broadcast* broadcast, Prop prop) { write(broadcast, prop, checkbox->fChecked()); },
       broadcast, prop});
  return {mkNote(st, 1350), checkbox};
}

// Replaces the field inside m_spriteName but keeps that container, so the row stays as it was laid
// out. This works because a field has a fixed size, whatever the name. It may run before the
// account tab is filled, since the constructor creates the container.
void ViewAccountCenter::showName() {
  const PlayerMe* me = m_mav->player;
  m_spriteName->removeChildren(true);
  m_spriteName->addChild(
      mkField(FS(me->name()), me->fPlatinum() ? me->kiconName()->txnameIconElite() : me->kiconName()->txnameIcon()));
}

// Removes the popup before this one, so at most one is open. The dialogs bound in the constructor
// aren't tracked here.
void ViewAccountCenter::showPopup(const Ref<Dialog>& dialog) {
  if (m_popup) m_popup->remove(true);
  m_popup = dialog;
  dialog->showModal(Kmodal::Shell);
}

void ViewAccountCenter::showHelp(const FString& stTitle, const FString& st) {
  showPopup(make<Messagebox>(this, KstyleDialog::Standard, stTitle, st, false));
}

void ViewAccountCenter::showTextToCopy(const FString& stTitle, const std::string& st) {
  auto dialog = make<Dialog>(this, KstyleDialog::Standard, nullptr, 1570, 350, stTitle);
  // The field fills the whole content of the dialog. It is read-only, since the text is there to
  // be copied.
  Ref<Textinput> textinput = dialog->mkTextinput(KstyleGame::TextinputReadonly, 1570, 350);
  textinput->setStInput(st);
  dialog->spriteContent()->addChild(textinput);
  showPopup(dialog);
}

// Going back to the language that is already in use needs no message. For another one this just
// shows a notice; the texts on the screen aren't changed here.
void ViewAccountCenter::onLanguage() {
  if (m_mav->klocale() == Klocale::current()) return;
  showHelp(LS("qy.accountcenter.language", m_mav->klocale()->nameUI()), LS("qy.accountcenter.refresh"));
}

// The subscription is ended just by the confirm button, whose command goes directly to the Mav.
// The box names the account's email, so that the player sees which account is meant.
void ViewAccountCenter::askCancelSubscription() {
  auto box = make<Messagebox>(this, KstyleDialog::Standard, LS("qy.accountcenter.cancelsub.title"),
                              LS("qy.accountcenter.cancelsub.description", m_mav->player->stEmail()), true);
  box->addCancelButton(LS("qy.accountcenter.cancelsub.keep"));
  box->addConfirmButton(LS("qy.accountcenter.cancelsub.end"), true,
                        {m_mav.get(), &MavAccountCenter::command_cancelSubscription});
  showPopup(box);
}

// Reads the language at the click, so the page opens in the one chosen last, even if the game
// itself still shows another.
void ViewAccountCenter::openPolicy() {
  HelperBrowser::openWindow(text(URLs::urlMain(), "linkpage.jsp?page=privacy&env=", Kenv::current()->stUrl(),
                                 "&locale=", m_mav->klocale()->st()));
}

}  // namespace shell
