#pragma once

#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

// The game's own dialog, over the whole room: a title, the mascot, and one page with its buttons, or several pages with
// arrows between them. The room's view shows one dialog at a time. A button closes it, and then calls its function.
class SpriteDialog : public SpriteView {
 public:
  struct Options {
    FString stHeader;
    FString stOK = DFSCommon::st("common.ok");
    Callback<void()> functionOK;
    bool fCancel = false;
    bool fMascotVisible = true;
    double alphaBackground = 1;
  };
  using SpriteView::SpriteView;

  // Makes a page with a text. Pages have to be made by functions of their dialog.
  Ref<DisplayObject> mkPageOfText(const FString& st);
  // Builds the dialog, as large as its largest page needs.
  void init(const std::vector<Ref<DisplayObject>>& rgdobPage, const Options& options);
  DisplayObject* buttonOK() const { return m_buttonOK; }
  void onKey(int code);

 private:
  void addButtons(const Rect& frame, const Rect& content, const Options& options);
  void addArrows(const Rect& frame);
  void turnPage(int32_t step);
  void close(bool fOK);

  std::vector<Ref<DisplayObject>> m_rgdobPage;
  int32_t m_ipage = 0;
  Callback<void()> m_functionOK;
  bool m_fCancel = false;
  Ref<Button> m_buttonOK, m_buttonLeft, m_buttonRight;
};

// A spinning coin above a text that ends in a growing row of dots. It takes all touches.
class SpriteLoadingAnimation : public SpriteView {
 public:
  enum class Ground { FullScreen, Band, None };
  SpriteLoadingAnimation(Autocleaner* autocleanerParent, Ground ground, const FString& st,
                         double yCenter = kHeightRoom / 2, uint32_t colorLabel = kWhite);

  // Leaves only the text, which no longer moves.
  void stopAnimation();

 private:
  void onFrame(double dsecond);

  const FString m_st;
  double m_second = 0;
  std::vector<glaze::Texture*> m_rgtexture;
  Ref<ImageX> m_imageCoin;
  Ref<Label> m_label;
  Ref<DisplayObject> m_band;
};

}  // namespace daily_fantasy
