#pragma once

#include "games/brannock/shared/View.h"

namespace brannock {

// A layer for a stack of views, the newest on top. A view is removed when it sends "close".
class StackLayer : public View {
 public:
  static constexpr std::string_view kClose = "close";

 protected:
  using View::View;
  void push(View* view);
  virtual void onStackChanged() {}

 private:
  void onClose(glaze::NamedEvent& event);
};

class PromptsLayer : public StackLayer {
 public:
  explicit PromptsLayer(Context& context) : StackLayer(context) {}
  void open(const Record& record);
};

// The layer of dialogs, with a backdrop below the newest one.
class DialogLayer : public StackLayer {
 public:
  explicit DialogLayer(Context& context);
  void open(const Record& record);

 private:
  void onStackChanged() override;

  glaze::Quad* const m_backdrop;
};

// The layer of help bubbles, of which one is shown at a time.
class ContextualPopupLayer : public View {
 public:
  explicit ContextualPopupLayer(Context& context) : View(context) { setTouchable(false); }
  void show(const Record& record);
  void hide() { takeAway(m_bubble); }

 private:
  Ref<View> m_bubble;
  FString m_st;
};

void PromptsManagerMediator(Mediator& mediator, PromptsLayer& view);
void DialogManagerMediator(Mediator& mediator, DialogLayer& view);
void ContextualPopupManagerMediator(Mediator& mediator, ContextualPopupLayer& view);

// A row of large buttons, centred near the bottom of the stage. The first is the next step, and alone is coloured.
class ButtonRow : public View {
 public:
  static constexpr double BUTTON_MARGIN = 80;
  explicit ButtonRow(Context& context);
  static Point placeAtBottom();

  ButtonText* append(const FString& st, const Clicked& onTrigger);
  void clear();
  // Enter presses the first button, Escape the last, and a digit the button of that number.
  void onKey(int code) override;

 private:
  std::vector<ButtonText*> m_rgbutton;
};

// The base of prompts: a cover over the whole stage, with a title, a description, buttons and a countdown.
class FullScreenPrompt : public View {
 public:
  static constexpr double TITLE_Y = 300;
  explicit FullScreenPrompt(Context& context);

  void title(const FString& st);
  void description(const FString& st);
  ButtonText* addButton(const FString& st, const Clicked& onTrigger, const std::string& fueName = {});
  void buttonY(double y) { m_buttons->setY(y); }
  void clearButtons() { m_buttons->clear(); }
  // Starts the countdown, which shows the time and does nothing at its end.
  void startTimer(int32_t dtick);
  void close() { dispatchEvent(StackLayer::kClose); }
  void onKey(int code) override { m_buttons->onKey(code); }

 protected:
  // The parent for the prompt's own content. Its origin is the middle of the stage's upper edge.
  View* content() const { return m_content; }
  glaze::Quad* modal() const { return m_modal; }

 private:
  glaze::Quad* const m_modal;
  View* const m_content;
  ButtonRow* const m_buttons;
  TextBox* m_title = nullptr;
  Label* m_description = nullptr;
  Ref<DisplayObject> m_bar;
};

}  // namespace brannock
