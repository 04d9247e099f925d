#pragma once

#include "core/display_strings/FString.h"
#include "shell/ground/MavPopup.h"

namespace shell {

// Tells that something is lacking, and offers the ways to get it. A text that isn't given is the kind's own. Each
// command closes the notice before it opens what helps.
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
