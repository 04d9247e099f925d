#pragma once

#include "core/display_strings/FString.h"
#include "shell/ground/MavPopup.h"

namespace shell {

// Tells the player that he lacks something, and offers ways to get it. Texts that aren't given are the defaults of the
// subclass. Each command closes the notice before it opens what helps.
class MavNotice : public MavPopup {
 public:
  const FString stTitle, stMessage;

 protected:
  MavNotice(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle, const FString& stMessage)
      : MavPopup(owner, functionClose), stTitle(stTitle), stMessage(stMessage) {}
};

class MavNoticeCoins : public MavNotice {
 public:
  MavNoticeCoins(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                 const FString& stMessage);
  COMMAND(command_buyCharms)
  COMMAND(command_buyCoinBox)
};

class MavNoticeGems : public MavNotice {
 public:
  MavNoticeGems(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                const FString& stMessage);
  COMMAND(command_earnFreeGems)
  COMMAND(command_buyGems)
};

class MavNoticeLevel : public MavNotice {
 public:
  MavNoticeLevel(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                 const FString& stMessage);
};

class MavNoticeMember : public MavNotice {
 public:
  MavNoticeMember(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                  const FString& stMessage);
  COMMAND(command_buyMembership)
};

}  // namespace shell
