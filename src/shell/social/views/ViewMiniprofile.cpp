#include "shell/social/views/ViewMiniprofile.h"

#include <algorithm>

#include "app/shopping/items/SpriteItemForSale.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/modal/Kmodal.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/PlayerViews.h"
#include "shell/social/mavs/MavMiniprofile.h"
#include "shell/social/views/KstyleSocial.h"

namespace shell {
namespace viewMiniprofile_cpp {

constexpr double kGap = 16;

double heightAction() {
  return forThumb(110, kGap);
}

Ref<Button> mkAction(SpriteXAbstract* sprite, std::string_view icon, const FString& st, double width,
                     const SpriteXAbstract::Clicked& functionClick, bool fEnabled = true) {
  Ref<Button> button = sprite->mkButtonIconText(KstyleSocial::Action, text("shell_new/miniprofile/icons/", icon), st,
                                                width, heightAction(), functionClick);
  button->setEnabled(fEnabled);
  return button;
}

// Makes a button with an item's picture above another object.
Ref<Button> mkTile(SpriteRow* sprite, const std::string& urlCask, const Ref<DisplayObject>& dobBelow, double width,
                   double height, const SpriteXAbstract::Clicked& functionClick) {
  auto content = make<SpriteRow>(sprite);
  double size = height - 86;
  std::vector<Layp> parts{content->txman()->createImageFromCask(urlCask, size, size, false), 6, dobBelow};
  Layr::listV(Krefpt::Top, 0, parts, content);
  Layr::centerX(std::max(size, dobBelow->width()) / 2, parts);
  return sprite->mkButton(KstyleGame::Tile, content, width, height, functionClick);
}

class ViewThem : public ViewMiniprofile {
 public:
  ViewThem(Autocleaner* owner, MavMiniprofileThem* mav)
      : ViewMiniprofile(owner, mav, heightOfActions() + kYBody + heightNote() + kHeightGifts + kMargin), m_mav(mav) {
    subscribeGlobal(mav->player, {this, &ViewThem::update});
    subscribeGlobal(mav, {this, &ViewThem::update}, true);
    subscribeVector(mav->rgdefGift(), {this, &ViewThem::buildGifts}, true);
  }

 private:
  using M = MavMiniprofileThem;
  static constexpr double kHeightGifts = 260;

  static double heightNote() { return forThumb(130); }
  static double heightOfActions() {
    return (Pcache::playerMe()->fCanForceDisconnect() ? 4 : 3) * (heightAction() + kGap) - kGap;
  }

  FString stStanding() const override {
    FString stOnline = m_mav->player->fOnline() ? LS("qy.social.online") : LS("qy.social.offline");
    if (m_mav->player->fBlockedByMe()) return LS("qy.social.card.blocked");
    return m_mav->krelation() == Krelation::Friend ? LS("qy.social.card.friend", stOnline) : stOnline;
  }

  void update() {
    buildHeader();
    takeAway(m_actions);
    addChild(m_actions = make<SpriteRow>(this));
    M* mav = m_mav;
    Player* player = mav->player;
    double width = (kWidthInner - kGap) / 2;
    bool fReachable = !player->fBlocked(), fHere = fReachable && player->fOnline();
    std::vector<Layp> rglayp;
    auto add = [&](std::string_view icon, const FString& st, void (M::*command)(), bool fEnabled = true) {
      rglayp.push_back(mkAction(m_actions, icon, st, width, {mav, command}, fEnabled));
    };

    add("profile", LS("qy.social.card.profile"), &M::command_viewFullProfile);
    add("whisper", LS("qy.social.card.whisper"), &M::command_whisperChat, fHere);
    Krelation krelation = mav->krelation();
    if (krelation == Krelation::Friend) {
      add("locate", LS("qy.social.card.locate"), &M::command_locateFriend, fHere);
    } else {
      bool fAsked = krelation == Krelation::RequestedFriend || krelation == Krelation::RequestedFriendDenied;
      add("add_friends", fAsked ? LS("qy.social.card.asked") : LS("qy.social.card.add_friend"), &M::command_addFriend,
          fReachable && (krelation == Krelation::None || krelation == Krelation::Unknown));
    }
    add("group", mav->fGroupInviteSent() ? LS("qy.social.card.invited") : LS("qy.social.card.invite"),
        &M::command_groupInvite, fHere && !mav->fGroupInviteSent());
    add("suite", LS("qy.social.card.suite"), &M::command_visitSuite, fReachable);
    player->fBlockedByMe() ? add("block", LS("qy.social.card.unblock"), &M::command_unblockPlayer)
                           : add("block", LS("qy.social.card.block"), &M::command_blockPlayer);
    if (Pcache::playerMe()->fCanForceDisconnect()) {
      width = kWidthInner;
      add("disconnect",
          mav->fConfirmForceDisconnect() ? LS("qy.social.card.disconnect_sure") : LS("qy.social.card.disconnect"),
          &M::command_forceDisconnect, player->fOnline());
    }
    Layr::gridH(kMargin, kYBody, 2, (kWidthInner + kGap) / 2, heightAction() + kGap, rglayp, Krefpt::Left, Krefpt::Top,
                m_actions);
    addNote();
  }

  // Adds a line with the result of the last command. Until there is one, it says what the gifts are for.
  void addNote() {
    FString st = LS("qy.social.card.send_gift");
    Ref<StyleText> style = KstyleSocial::Name->clone().size(46).color(KstyleShell::kGold).finish();
    Ref<DisplayObject> button;
    if (m_mav->stVisitSuiteError()) {
      st = m_mav->stVisitSuiteError();
      style = style->clone().color(KstyleSocial::kColorError).finish();
      button = m_actions->mkButtonText(KstyleSocial::Control, LS("qy.button.ok"), 150, forThumb(90, kGap),
                                       {m_mav.get(), &M::command_clearVisitSuiteError});
    } else if (m_mav->stLocation()) {
      st = m_mav->stLocation();
      style = style->clone().color(0xFFFFFF).finish();
      if (m_mav->fCanGoToFriend()) {
        button = m_actions->mkButtonText(KstyleGame::SmallPrimary, LS("qy.social.card.go"), -1, forThumb(-1, kGap),
                                         {m_mav.get(), &M::command_goToFriend});
      }
    }
    double widthText = kWidthInner - (button ? button->width() + 24 : 0);
    Ref<Label> note = m_actions->mkLabel(st, style->clone().centerX().finish(), widthText);
    HelperDob::shrinkToFit(note, widthText, heightNote());
    std::vector<Layp> rglayp{note, button ? 24 : 0, button};
    Layr::listH(Krefpt::Center, kWidth / 2, rglayp, m_actions);
    Layr::centerY(kYBody + heightOfActions() + heightNote() / 2, rglayp);
  }

  void buildGifts() {
    takeAway(m_gifts);
    addChild(m_gifts = make<SpriteRow>(this));
    double width = (kWidthInner - 2 * kGap) / 3;
    Ref<StyleText> style = KstyleShell::Amount->clone().size(46).finish();
    std::vector<Layp> rglayp;
    for (DefItemShop* def : *m_mav->rgdefGift()) {
      Ref<Button> tile = mkTile(m_gifts, def->urlItemCask(), SpriteItemForSale::mkPrice(m_gifts, def, style), width,
                                kHeightGifts, {m_mav.get(), &M::buyGift, def});
      tile->setName("gift");
      rglayp.insert(rglayp.end(), {tile, kGap});
    }
    rglayp.push_back(
        m_gifts->mkButtonIconText(StyleButtonTx::clone(KstyleGame::Tile).fVertLayout(true).duIconSpacing(14).finish(),
                                  "shell_new/miniprofile/icons/gift", LS("qy.social.card.more_gifts"), width,
                                  kHeightGifts, {m_mav.get(), &M::command_moreGifts}));
    Layr::listH(Krefpt::Center, kWidth / 2, rglayp, m_gifts);
    Layr::alignY(Krefpt::Bottom, height() - kMargin, rglayp);
  }

  const Ref<M> m_mav;
  Ref<SpriteRow> m_actions, m_gifts;
};

class ViewMe : public ViewMiniprofile {
 public:
  ViewMe(Autocleaner* owner, MavMiniprofileMe* mav)
      : ViewMiniprofile(owner, mav, yPage() + kHeightPage + kMargin), m_mav(mav) {
    buildHeader();
    double width = (kWidthInner - kGap) / 2;
    Layr::gridH(kMargin, kYBody, 2, width + kGap, heightAction(),
                {mkAction(this, "profile", LS("qy.social.card.my_profile"), width, {mav, &M::command_viewFullProfile}),
                 mkAction(this, "camera", LS("qy.social.card.photo"), width, {mav, &M::command_takePhoto})},
                Krefpt::Left, Krefpt::Top, this);
    Ref<DisplayObject> ground = mkSlice("shell_new/frames/chat_bg", Slice9(30, 30, 30, 30), kWidthInner, kHeightPage);
    ground->setPosition(kMargin, yPage());
    addChild(ground);

    for (double x = kMargin; MavTabActionitems * mavTab : *mav->rgmavTab()) {
      Ref<Button> tab = mkButtonText(KstyleSocial::Tab, mavTab->nameUI(), kWidthInner / 3 - 2, heightTabs(),
                                     {mavTab, &MavTab::command_select});
      tab->setPosition(std::exchange(x, x + kWidthInner / 3) + 1, yPage() - heightTabs());
      addChild(tab);
      subscribeGlobal(mavTab, {this, &ViewMe::onTab, mavTab, tab}, true);
    }
  }

 private:
  using M = MavMiniprofileMe;
  static constexpr double kHeightPage = 720;

  static double heightTabs() { return forThumb(90, 30); }
  static double yPage() { return kYBody + heightAction() + 30 + heightTabs(); }

  FString stStanding() const override {
    return m_mav->playerFull()->fMember() ? m_mav->player->stSubscriptionStatus() : LS("qy.social.online");
  }

  // Shows the page of a tab. The page isn't sorted again when a move is performed, so that the moves stay under the
  // pointer.
  void onTab(MavTabActionitems* mavTab, Button* tab) {
    tab->setSelected(mavTab->fSelected());
    if (!mavTab->fSelected()) return;
    takeAway(m_page);
    auto page = make<SpriteView>(this);
    addChild(m_page = page);
    page->setPosition(kMargin + kGap, yPage() + kGap);
    double width = kWidthInner - 2 * kGap, height = kHeightPage - 2 * kGap;
    MvectorActionitem_RO* rgactionitem = mavTab->rgactionitem();
    if (!rgactionitem) {
      return page->addChild(mkLoading(page, mavTab->fLoadFailed(), {m_mav.get(), &M::command_load}, width, height));
    }
    if (rgactionitem->length() == 0) {
      FString st =
          mavTab == m_mav->mavTabDancemovesRecent ? LS("qy.social.card.no_recent") : LS("qy.social.card.nothing");
      return page->addChild(KstyleGame::mkLabelEmpty(page, st, width, height));
    }

    constexpr int32_t kColumns = 3;
    auto scrollable = make<SpriteScrollable>(page.get(), true, width, height, KstyleGame::Scrollbar);
    page->addChild(scrollable);
    double dx = scrollable->widthVisible() / kColumns, dy = 0;
    std::vector<Layp> rglayp;
    for (Actionitem* actionitem : *rgactionitem) {
      rglayp.push_back(buildCell(page, actionitem, dx - kGap));
      dy = rglayp.back().dob->height() + kGap;
    }
    Layr::gridH(0, 0, kColumns, dx, dy, rglayp, Krefpt::Left, Krefpt::Top, scrollable->spriteContent());
    scrollable->setDuContent((rgactionitem->length() + kColumns - 1) / kColumns * dy - kGap);
  }

  Ref<DisplayObject> buildCell(Autocleaner* owner, Actionitem* actionitem, double width) {
    auto cell = make<SpriteRow>(owner);
    std::string stName = actionitem->def->name.toString();
    auto* stack = dynamic_cast<ActionitemStack*>(actionitem);
    Ref<Button> tile = mkTile(cell, text(actionitem->def->urlRoot(), "/", actionitem->filenameIcon()),
                              KstyleSocial::mkLine(cell, stName, KstyleSocial::Small, width - 30), width, 236,
                              {m_mav.get(), &M::perform, actionitem});
    cell->addChild(tile);
    if (!stack) return cell;

    tile->countDoubleClickOnce();  // a double click must not use up two emoticons

    Ref<Button> buy =
        cell->mkButtonText(KstyleGame::SmallBuy, LS("qy.social.card.buy", stack->countStackablePurchaseSize), width,
                           forThumb(84, kGap), {m_mav.get(), &M::buyEmoticons, actionitem});
    Layr::alignY(Krefpt::Top, 242, buy, cell);
    Ref<LabelString> count =
        cell->mkLabelString("", KstyleSocial::Name->clone().size(42).kalignX(Kalign::Right).finish(), width - 20);
    count->setY(12);
    count->setTouchable(false);
    cell->addChild(count);
    auto show = [](LabelString* label, ActionitemStack* stack) { label->setSt(text("×", stack->count())); };
    subscribe(stack, stack->prop_count, {count.get(), show, stack}, true);
    return cell;
  }

  const Ref<M> m_mav;
  Ref<DisplayObject> m_page;
};

}  // namespace viewMiniprofile_cpp

Ref<DisplayObject> ViewMiniprofile::show(SpriteView* viewShell, MavMiniprofile* mav) {
  using namespace viewMiniprofile_cpp;
  auto* mavMe = dynamic_cast<MavMiniprofileMe*>(mav);
  Ref<ViewMiniprofile> view = mavMe ? Ref<ViewMiniprofile>(make<ViewMe>(viewShell, mavMe))
                                    : make<ViewThem>(viewShell, static_cast<MavMiniprofileThem*>(mav));
  const MavMiniprofile::Position& position = mav->position;
  Container* parent = position.dobcParent ? position.dobcParent.get() : viewShell;
  view->setPosition(position.x == -1 ? (parent->width() - view->width()) / 2 : position.x,
                    position.y == -1 ? (parent->height() - view->height()) / 2 : position.y);
  parent->addChild(view);

  Point topLeft = viewShell->stageToLocal(view->localToStage({0, 0}));
  Point size = viewShell->stageToLocal(view->localToStage({view->width(), view->height()})) - topLeft;
  // Moves a coordinate into its limits. If the card is too large for both, each limit pushes it by its own amount.
  auto pushed = [](double u, double uLeast, double uMost) {
    return u + std::max(0., uLeast - u) - std::max(0., u - uMost);
  };
  Point kept{pushed(topLeft.x, 40, viewShell->width() - 40 - size.x),
             pushed(topLeft.y, 80, viewShell->height() - 40 - size.y)};
  Point at = parent->stageToLocal(viewShell->localToStage(kept));
  view->setPosition(at.x, at.y);
  return view;
}

ViewMiniprofile::ViewMiniprofile(Autocleaner* owner, MavMiniprofile* mav, double height)
    : SpriteView(owner), m_mav(mav), m_height(height) {
  addChild(mkSlice("shell_new/miniprofile/frames/card", Slice9(40, 40, 40, 40), kWidth, height));
  Ref<DisplayObject> head = make<ViewHeadshot>(this, mav->player->url(), mav->player->versionImage(), 236);
  head->setPosition(kMargin, kMargin);
  addChild(head);
  Ref<Button> buttonClose = mkButton(KstyleGame::Close, nullptr, 100, 100, {mav, &MavPopup::command_close});
  buttonClose->setPosition(kWidth - 124, 24);
  addChild(buttonClose);
  make<HelperOutsideClick>(this, this, std::vector<DisplayObject*>(), Callback<void()>{mav, &MavPopup::command_close});
  mkTweener(this, 120)->tweenFromTo("alpha", 0, 1)->start();
}

void ViewMiniprofile::buildHeader() {
  constexpr double kXText = kMargin + 270;
  takeAway(m_header);
  addChild(m_header = make<SpriteRow>(this));
  m_header->setX(kXText);
  Player* player = m_mav->player;
  FString stLevel = LS("qy.shell.level", player->level());
  if (PlayerFull* full = m_mav->playerFull(); full && !full->stTitle().equals(LS("qy.title.none"))) {
    stLevel = LS("qy.social.card.titled", stLevel, full->stTitle());
  }
  Ref<StyleText> style = KstyleSocial::Small->clone().size(48).finish();
  Ref<StyleText> styleStanding = player->fBlockedByMe() ? style->clone().color(KstyleSocial::kColorError).finish()
                                 : player->fOnline()    ? style->clone().color(KstyleSocial::kColorOnline).finish()
                                                        : style;
  Layr::listV(Krefpt::Center, kMargin + 118,
              {KstyleSocial::mkLine(m_header, player->name(), KstyleShell::Title, kWidth - kXText - 140),
               KstyleSocial::mkLine(m_header, stLevel.toString(), style, kWidth - kXText - kMargin),
               KstyleSocial::mkLine(m_header, stStanding().toString(), styleStanding, kWidth - kXText - kMargin)},
              m_header);
}

}  // namespace shell
