#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// The rules on one page, with the multipliers and prizes of this table.
class SpriteHelpDialog : public ViewOfDraft {
 public:
  SpriteHelpDialog(ViewOfDraft* owner, const Clicked& functionClose);

 private:
  using Rows = std::vector<std::pair<FString, FString>>;
  void addColumn(int icolumn, const FString& stTitle, const Rows& rows);
};

// Shows a player who has joined a running game how many seconds are left until its results.
class SpritePendingOverlay : public ViewOfDraft {
 public:
  explicit SpritePendingOverlay(ViewOfDraft* owner);
  ~SpritePendingOverlay() override;

 private:
  void update();

  Ref<LabelNumber> m_labelPendingTime;
};

// Makes a message with an OK button, over a backdrop that takes all other touches.
Ref<ViewOfDraft> mkGenericOKDialog(ViewOfDraft* owner, const FString& stMessage,
                                   const ViewOfDraft::Clicked& functionButtonClicked);
// Makes an error message below the player's own cards. It disappears by itself.
Ref<ViewOfDraft> mkErrorStrip(ViewOfDraft* owner, const FString& stMessage);

}  // namespace fivecarddraft
