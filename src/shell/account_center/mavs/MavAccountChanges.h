#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/player_interface/KiconName.h"

namespace shell {

struct SretvalRedeemCoupon;
struct WretvalAccount;

// One change of the account that a small dialog of its own asks for.
class MavAccountChange : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fSaveInProgress)
  // Announced at every failure, also the same one again.
  PROPERTY(FString, stSaveError)
  const Trig trig_saveSuccessful = trigNext();

 protected:
  // False while one is under way.
  bool fBeginSave();
  // Without an error it has succeeded.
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

// The client never sees a new password: the web server sends a link to the account's address.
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

// A refusal is an error in the server's words.
class MavCouponCode : public MavAccountChange {
 public:
  using MavAccountChange::MavAccountChange;
  PROPERTY_RW(std::string, stCode)
  // What the server says of the last code.
  PROPERTY(FString, stCouponMessage)
  COMMAND(command_sendCouponCode)

 private:
  void onAnswer(const SretvalRedeemCoupon& sretval);
};

}  // namespace shell
