#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/player_interface/KiconName.h"

namespace shell {

struct SretvalRedeemCoupon;
struct WretvalAccount;

// The base of changes to the account that have a small dialog of their own.
class MavAccountChange : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fSaveInProgress)
  // Why the last save failed. It is announced at every failure, even if the text is the same again.
  PROPERTY(FString, stSaveError)
  const Trig trig_saveSuccessful = trigNext();

 protected:
  // Returns false while a save is under way.
  bool fBeginSave();
  // Ends the save: successfully if the error is empty.
  void endSave(FString stError);
  void onServletAnswer(const WretvalAccount& wretval);
};

class MavChangeName : public MavAccountChange {
 public:
  MavChangeName(Autocleaner* autocleanerParent, std::string nameCurrent);
  PROPERTY_RW(std::string, name)
  COMMAND(command_confirmName)
};

class MavChangeIcon : public MavAccountChange {
 public:
  MavChangeIcon(Autocleaner* autocleanerParent, const KiconName* kiconNameCurrent);
  PROPERTY_RW(const KiconName*, kiconName)
  COMMAND(command_confirmkiconName)
};

// Asks for a link by which the password is changed. The web server sends it to the account's address, so the client
// never sees the new password.
class MavChangePassword : public MavAccountChange {
 public:
  MavChangePassword(Autocleaner* autocleanerParent, std::string stEmailCurrent);
  PROPERTY_RW(std::string, stEmail)
  COMMAND(command_sendChangePassword)
};

class MavUpdateEmail : public MavAccountChange {
 public:
  MavUpdateEmail(Autocleaner* autocleanerParent, std::string stEmailCurrent);
  PROPERTY_RW(std::string, stEmail)
  COMMAND(command_confirmEmail)
};

// Redeems a coupon code. If the server refuses it, its answer is shown as the error.
class MavCouponCode : public MavAccountChange {
 public:
  using MavAccountChange::MavAccountChange;
  PROPERTY_RW(std::string, stCode)
  // What the server says about the last code.
  PROPERTY(FString, stCouponMessage)
  COMMAND(command_sendCouponCode)

 private:
  void onAnswer(const SretvalRedeemCoupon& sretval);
};

}  // namespace shell
