/*
 * Declares a view that lays out settings pages, each filled by one of its own methods, which
 * mkPage takes as a member pointer. Small factory methods supply the fields, buttons, notes and
 * choices for those pages. The view refers to one popup at a time, as it has a single reference
 * for dialogs.
 */
#pragma once

#include "app/model_view/SpriteView.h"
#include "display/layout/Layr.h"

namespace display {
class Dialog;
}

namespace shell {

class MavAccountCenter;
class ViewTabSettings;

// The four tabs of settings, and the dialogs and boxes that open from them.
class ViewAccountCenter : public SpriteView {
 public:
  ViewAccountCenter(Autocleaner* autocleanerParent, MavAccountCenter* mav, double width, double height);

 private:
  using FillTab = void (ViewAccountCenter::*)(ViewTabSettings& tab);
  // A fill method must keep the exact signature of FillTab to be passed here. It gets nothing but
  // the tab, so whatever else it needs must come from the view's members.
  Ref<DisplayObject> mkPage(FillTab fill, Autocleaner* owner, double width, double height);
  void fillAccount(ViewTabSettings& tab);
  void addSignInRows(ViewTabSettings& tab);
  void fillSharing(ViewTabSettings& tab);
  void fillGame(ViewTabSettings& tab);
  void fillEmail(ViewTabSettings& tab);

  Ref<Button> mkField(const FString& st, const std::string& txnameIcon = {});
  Ref<Button> mkAction(const FString& st, const Clicked& functionClick, double width = 320);
  Ref<Label> mkNote(const FString& st, double width = -1);
  Ref<Button> mkHelp(std::string_view stkey);
  Ref<Label> mkExpiry();
  // Make a drop-down and a checkbox that set a property of the model.
  Ref<Dropdown> mkChoice(Prop prop, const std::vector<Value>& rgvalue);
  std::vector<Layp> mkCheck(const FString& st, Broadcast* broadcast, Prop prop);
  void showName();

  void showPopup(const Ref<Dialog>& dialog);
  void showHelp(const FString& stTitle, const FString& st);
  void showTextToCopy(const FString& stTitle, const std::string& st);
  void onLanguage();
  void askCancelSubscription();
  void openPolicy();

  // Set at construction and const, so unlike m_popup these two can't be pointed at another object
  // later.
  const Ref<MavAccountCenter> m_mav;
  const Ref<Container> m_spriteName;
  Ref<Dialog> m_popup;
};

}  // namespace shell
