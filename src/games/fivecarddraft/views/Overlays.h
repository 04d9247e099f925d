#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// How the game is played, on one page, with the multipliers and prizes of this table.
class SpriteHelpDialog : public ViewOfDraft {
 public:
  SpriteHelpDialog(ViewOfDraft* owner, const Clicked& functionClose);

 private:
  using Rows = std::vector<std::pair<FString, FString>>;
  void addColumn(int icolumn, const FString& stTitle, const Rows& rows);
};

// For who has joined a running game: the seconds until its results.
class SpritePendingOverlay : public ViewOfDraft {
 public:
  explicit SpritePendingOverlay(ViewOfDraft* owner);
  ~SpritePendingOverlay() override;

 private:
  void update();

  Ref<LabelNumber> m_labelPendingTime;
};

// A message and an OK button, over a shim that takes all other touches.
Ref<ViewOfDraft> mkGenericOKDialog(ViewOfDraft* owner, const FString& stMessage,
                                   const ViewOfDraft::Clicked& functionButtonClicked);
// Under the own cards. It ends by itself.
Ref<ViewOfDraft> mkErrorStrip(ViewOfDraft* owner, const FString& stMessage);

}  // namespace fivecarddraft
