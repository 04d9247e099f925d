/*
 * Gives the draft's views common ways to add text, counters, pictures, bands and buttons, and to
 * move them. The functions that add something place it in this view and return a Ref, so a caller
 * keeps it only if it has to change it later. Lines, counters and pictures are closed to touch, so
 * they don't catch taps meant for what lies below. Names of pictures go through tx, which puts the
 * game's folder in front.
 */
#include "games/fivecarddraft/views/ViewOfDraft.h"

#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {

// The header declares these extern. Without that, const at namespace scope would keep them local
// to this file.
const Ktypeface ktypefaceLiberator{"Liberator"}, ktypefaceLiberatorHeavy{"Liberator Heavy"},
    ktypefaceLiberatorMedium{"Liberator Medium"};
const Ktypeface ktypefaceTitilliumWebBold{"Titillium WebBold"}, ktypefaceTitilliumWebSemiBold{"Titillium WebSemiBold"};

ViewOfDraft::ViewOfDraft(Autocleaner* owner, GameLogic* gamelogic, SoundManager* sounds)
    : ViewPanel(owner, ktypefaceLiberator), m_gamelogic(gamelogic), m_sounds(sounds) {}

ViewPanel::Letters ViewOfDraft::plain(double size, uint32_t color) {
  return {.size = size, .color = color, .ktypeface = ktypefaceTitilliumWebBold};
}

Ref<Label> ViewOfDraft::addLine(const FString& st, const Rect& box, const Letters& letters) {
  Ref<Label> label = mkLabel(st, styleOf(letters));
  label->setTouchable(false);
  HelperDob::addFitted(this, label, box);
  return label;
}

void ViewOfDraft::setLine(Label* label, const FString& st, const Rect& box) {
  label->setSt(st);
  // The last text may have been shrunk to fit. Without the reset, a short text after a long one
  // would start from that smaller scale.
  label->setScale(1);
  HelperDob::addFitted(this, label, box);
}

Ref<LabelWinnings> ViewOfDraft::addCounter(const Rect& box, const Letters& letters, bool fCoins) {
  // With letters of size 100 the coin is 85 high. Without coins the size is 0 and no picture is
  // named.
  double sizeIcon = fCoins ? letters.size * 0.85 : 0;
  auto counter = make<LabelWinnings>(this, txman(), styleOf(letters), box,
                                     fCoins ? LabelWinnings::txnameCoin(sizeIcon) : "", sizeIcon);
  counter->setTouchable(false);
  addChild(counter);
  return counter;
}

Ref<ImageX> ViewOfDraft::addPicture(std::string_view name, Point at) {
  Ref<ImageX> image = mkImage(tx(name));
  image->setTouchable(false);
  return addAt(image, at);
}

Ref<DisplayObject> ViewOfDraft::addRibbon(std::string_view name, double y) {
  // The outer thirds keep their width and the middle is stretched: a picture 300 wide has ends of
  // 100 each and a middle of 2880 - 200 = 2680.
  double margin = mkTexture(tx(name))->width() / 3;
  return addAt(mkSlice(tx(name), Slice3(margin, margin), GAME_WIDTH), {0, y});
}

Ref<glaze::Quad> ViewOfDraft::addQuad(const Rect& box, uint32_t color, double alpha) {
  return addAt(mkQuad(box.width, box.height, color, alpha), {box.x, box.y});
}

Ref<ButtonText> ViewOfDraft::addTextButton(const FString& st, const Rect& box, const Clicked& functionClick,
                                           std::string_view nameButton, double sizeText) {
  // A button needs three pictures. For btn_orngsm they are btn_orngsm_default,
  // btn_orngsm_mouseover and btn_orngsm_mousedown, all in the game's folder.
  std::string txname = tx(nameButton);
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp(txname + "_default")
                               .txnameOver(txname + "_mouseover")
                               .txnameDown(txname + "_mousedown")
                               .slice(Slice9(40, 40, 40, 40))
                               .centerXY()
                               .marginBottom(8)
                               .styleText(styleOf(plain(sizeText)))
                               .finish();
  return addButton(style, st, box, functionClick);
}

void ViewOfDraft::moveTo(DisplayObject* dob, std::string_view axis, double to, int32_t dtick, int32_t dtickDelay) {
  mkTweener(dob, dtick, &EasingSine::easeOut)->tweenTo(axis, to)->setDelay(dtickDelay)->start();
}

}  // namespace fivecarddraft
