/*
 * Shows prompts, dialogs and help bubbles in answer to UI events. The mediator functions tie each
 * event to a layer's method, which builds a view from the record and, for prompts and dialogs,
 * pushes it on a stack. A stacked view is also entered in DialogModel, and stays on its layer
 * until it sends its close event. FullScreenPrompt and ButtonRow are the parts that prompts are
 * built from.
 */
#include "games/brannock/shared/Layers.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/text_rendering/Label.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"

namespace brannock {

void StackLayer::push(View* view) {
  send(UIEvent::HIDE_ALL_CONTEXTUAL_HELP);
  view->onEvent(kClose, {this, &StackLayer::onClose});
  model<DialogModel>().push(view);
  addChild(view);
  glaze::TouchProcessor::surprise(view);
  // Comes after addChild, because DialogLayer works from the number of children.
  onStackChanged();
}

void StackLayer::onClose(glaze::NamedEvent& event) {
  event.target->removeFromParent(true);
  onStackChanged();
}

void PromptsLayer::open(const Record& record) {
  Ref<View> prompt = record.promptClass(context, record);
  prompt->setVisible(record.visible);
  if (record.fadeIn) prompt->fadeIn(prompt, kDtickTween);
  push(prompt);
}

DialogLayer::DialogLayer(Context& context)
    : StackLayer(context), m_backdrop(addQuad(BrannockStage::area(), 0x000000, 0.7)) {
  m_backdrop->setVisible(false);
}

void DialogLayer::open(const Record& record) {
  Ref<View> dialog = record.dialog(context, record);
  dialog->setPosition(BrannockStage::stageWidth() / 2, BrannockStage::stageHeight() / 2);
  context.createMediator(dialog);
  push(dialog);
}

void DialogLayer::onStackChanged() {
  // The backdrop is a child too, so a count of 1 means that no dialog is open.
  m_backdrop->setVisible(cchild() > 1);
  // Puts the backdrop right below the newest dialog: with two dialogs there are 3 children, and it
  // goes to index 1. With none, max keeps the index from becoming -1.
  setChildIndex(m_backdrop, std::max(cchild() - 2, 0));
}

void ContextualPopupLayer::show(const Record& record) {
  constexpr double kWidth = 760, kMargin = 36, kTail = 24;
  // hide() leaves m_st as it was, so the bubble is tested as well; otherwise a text hidden once
  // could not be shown again. The same text at a new point does not move the bubble.
  if (m_bubble && m_st == record.st) return;
  hide();
  m_st = record.st;
  m_bubble = add<View>({});
  Ref<Label> label = m_bubble->mkLabel(m_st, sized(TextStyles::PROMPT_DESC, 42), kWidth - 2 * kMargin);
  Point tip = stageToLocal(record.at);
  double height = label->height() + 2 * kMargin;
  // Centres the bubble on the tip but keeps it 20 from the stage's sides: a tip at x 100 would
  // give -280, so x becomes 20. The arrow still points at the tip.
  Rect rc{std::clamp(tip.x - kWidth / 2, 20., BrannockStage::stageWidth() - kWidth - 20), tip.y - kTail - height,
          kWidth, height};
  m_bubble->addPanel("frame/contextual_callout", rc);
  m_bubble->addImage("frame/contextual_callout_arrow", {tip.x - kTail, rc.bottom() - 2, 2 * kTail, kTail});
  label->setPosition(rc.x + kMargin, rc.y + kMargin);
  // Added last to lie above the panel, though made first because its height sets the panel's.
  m_bubble->addChild(label);
}

void PromptsManagerMediator(Mediator& mediator, PromptsLayer& view) {
  mediator.on(UIEvent::OPEN_PROMPT, {&view, &PromptsLayer::open});
}

void DialogManagerMediator(Mediator& mediator, DialogLayer& view) {
  mediator.on(UIEvent::OPEN_DIALOG, {&view, &DialogLayer::open});
}

void ContextualPopupManagerMediator(Mediator& mediator, ContextualPopupLayer& view) {
  mediator.on(UIEvent::SHOW_CONTEXTUAL_HELP, {&view, &ContextualPopupLayer::show});
  mediator.on(UIEvent::HIDE_CONTEXTUAL_HELP, {&view, &ContextualPopupLayer::hide});
  mediator.on(UIEvent::HIDE_ALL_CONTEXTUAL_HELP, {&view, &ContextualPopupLayer::hide});
}

ButtonRow::ButtonRow(Context& context) : View(context) {
  if (BrannockStage::fMobileLayout()) setScale(StaticSettings::MOBILE_SCALE);
}

ButtonText* ButtonRow::append(const FString& st, const Clicked& onTrigger) {
  constexpr double kWidth = 500, kHeight = 150;
  Rect rc{double(m_rgbutton.size()) * (kWidth + BUTTON_MARGIN), -kHeight / 2, kWidth, kHeight};
  // Half the row's width keeps it centred as it grows: the second button spans 580 to 1080, so the
  // pivot moves from 250 to 540.
  setPivotX(rc.right() / 2);
  const auto& style = m_rgbutton.empty() ? TextStyles::styleButtonConfirm : KstyleButtonStyles::SILVER_BUTTON;
  return m_rgbutton.emplace_back(addButton(style, st, rc, onTrigger));
}

void ButtonRow::clear() {
  m_rgbutton.clear();
  removeChildren(true);
}

void ButtonRow::onKey(int code) {
  using namespace platform::key;
  int last = int(m_rgbutton.size()) - 1;
  // The digit 1 gives index 0. In an empty row last is -1, so the range check rejects Enter and
  // Escape too.
  int index = code == Enter ? 0 : code == Escape ? last : code - '1';
  if (index < 0 || index > last) return;
  m_rgbutton[index]->press();
}

Point ButtonRow::placeAtBottom() {
  return {BrannockStage::stageWidth() / 2.,
          BrannockStage::stageHeight() - (BrannockStage::fMobileLayout() ? 300. : 360.)};
}

FullScreenPrompt::FullScreenPrompt(Context& context)
    : View(context),
      m_modal(addQuad(BrannockStage::area(), 0x000000, StaticSettings::MODAL_ALPHA)),
      m_content(add<View>({BrannockStage::stageWidth() / 2., 0})),
      m_buttons(add<ButtonRow>(ButtonRow::placeAtBottom())) {}

void FullScreenPrompt::title(const FString& st) {
  double width = 0.8 * BrannockStage::stageWidth();
  if (!m_title) m_title = m_content->addText(st, TextStyles::PROMPT_TITLE, {-width / 2, TITLE_Y, width, 140});
  m_title->setSt(st);
}

void FullScreenPrompt::description(const FString& st) {
  Assert::check(m_title, "Title Must Be Set First!");
  double width = 0.6 * BrannockStage::stageWidth();
  if (!m_description)
    m_description = m_content->addParagraph(st, TextStyles::PROMPT_DESC, {-width / 2, TITLE_Y + 170, width, -1});
  m_description->setSt(st);
}

ButtonText* FullScreenPrompt::addButton(const FString& st, const Clicked& onTrigger, const std::string& fueName) {
  ButtonText* button = m_buttons->append(st, onTrigger);
  button->setName(fueName);
  return button;
}

void FullScreenPrompt::startTimer(int32_t dtick) {
  Rect area = BrannockStage::area();
  takeAway(m_bar);
  // The place is worked out once, from the buttons present now, so add and move them before
  // starting the timer.
  m_bar = addQuad(
      {area.width / 2, m_buttons->cchild() ? m_buttons->y() - 160 : area.height - 360, 0.7 * area.width, 20}, kLime);
  m_bar->alignPivot();
  mkTweener(m_bar, dtick)->tweenTo("scaleX", 0)->start();
}

}  // namespace brannock
