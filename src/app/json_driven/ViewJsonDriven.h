#pragma once

#include "app/json_driven/JsonData.h"
#include "app/model_view/SpriteView.h"

namespace app {

// One layout of a `JsonData`, with the arguments filled into its texts. It stays hidden until its textures are there;
// then its tweens start. An unknown id gives an empty view.
class ViewJsonDriven : public SpriteView {
 public:
  using OnButton = Callback<void(Button* button, const JsonElement& element)>;
  ViewJsonDriven(Autocleaner* autocleanerParent, JsonData* data, const std::string& stLayoutId,
                 std::vector<std::string> layoutArgs, const OnButton& onButtonFunction);

  // None for an unknown id.
  const LayoutData* layoutData() const { return m_layoutData; }
  const std::vector<std::string>& layoutArgs() const { return m_layoutArgs; }
  // Changes the arguments in the texts, for example for a countdown. It is cheap while nothing changes.
  void setLayoutArgs(std::vector<std::string> layoutArgs);

  // The text elements, each with its label; the key is the element's `stValue`.
  const std::vector<std::pair<const JsonElement*, Ref<Label>>>& rgtext() const { return m_rgtext; }
  // The elements' display objects, in the order of the elements.
  const std::vector<Ref<DisplayObject>>& rgDisplayObjects() const { return m_rgDisplayObjects; }
  // Finds a display object by its element's id. "this", and the layout's id, name the whole layout.
  DisplayObject* getDisplayObject(const std::string& stId) const;
  void addTween(Tweener* tweener);

 private:
  Ref<DisplayObject> mkDisplayObject(const JsonElement& element);
  Ref<DisplayObject> mkButtonOf(const JsonElement& element);
  Ref<DisplayObject> mkAward(const JsonElement& element);
  Ref<DisplayObject> mkScrollText(const JsonElement& element);
  void addTweenOf(const JsonElement& element);
  void triggerButton(const JsonElement* element, Triggering* button);
  void onReady();

  const Ref<JsonData> m_data;
  const LayoutData* const m_layoutData;
  std::vector<std::string> m_layoutArgs;
  const OnButton m_onButtonFunction;
  std::vector<Ref<DisplayObject>> m_rgDisplayObjects;
  std::map<std::string, Ref<DisplayObject>> m_mp_stId_dob;
  std::vector<std::pair<const JsonElement*, Ref<Label>>> m_rgtext;
  Ref<TweenerGroup> m_tweenerGroup;
};

}  // namespace app
