#pragma once

#include "core/helpers/Delayer.h"
#include "gamekit/screens/ViewPanel.h"
#include "games/quimble/framework/IOCManager.h"

namespace quimble {

struct ClipParser {
  // The vertical alignment of paragraphs: "top", or otherwise centred.
  inline static std::string defaultTextVAlignment;
};

// What a controller shows. It is laid out in the room's units, 2880 by 2160.
class View : public ViewPanel {
 public:
  explicit View(Autocleaner* owner);

  // Adds a text that may have several lines, in a plain typeface.
  Ref<Label> addParagraph(const FString& st, const Rect& box, double size, uint32_t color = 0xFFFFFF);
};

class UIFactory : public FObject {
 public:
  inline static Weak<UIFactory> current;

  using FObject::FObject;
  Ref<View> createView(Autocleaner* owner, const std::string& viewName);
};

// A screen, or a part of one. Its view, tweens and delayed calls end with it. Rows of the maps without a behaviour of
// their own are created as this class, which shows nothing.
class Controller : public FObject {
 public:
  using FObject::FObject;

  Ref<View> view;

 protected:
  friend class MVCManager;

  // Fills the view, which exists from now on.
  virtual void build() {}
};

class MVCManager : public FObject {
 public:
  inline static Weak<MVCManager> current;

  using FObject::FObject;

  // Creates the controller that is described in the object maps under this interface and view.
  template <class C>
  Ref<C> getControllerById(const std::string& interfaceName, const std::string& viewName,
                           const Parameters& parameters = {}, Autocleaner* owner = nullptr) {
    return &dynamic_cast<C&>(*makeController(interfaceName, viewName, parameters, owner));
  }

 private:
  Ref<Controller> makeController(const std::string& interfaceName, const std::string& viewName,
                                 const Parameters& parameters, Autocleaner* owner);
};

// The layers "background", "foreground", "tutorial" and "overlay", from the bottom up.
class QuimbleGlazeUILayerManager : public FObject {
 public:
  explicit QuimbleGlazeUILayerManager(Autocleaner* owner);

  const Ref<View> root;
  void addComponent(const std::string& layerName, DisplayObject* view);
  void removeComponent(const std::string& layerName, DisplayObject* view, bool dispose = false);
  void destroy() { dispose(); }

 private:
  std::map<std::string, Ref<View>> m_layers;
};

class LayerManagerController : public FObject {
 public:
  inline static Weak<LayerManagerController> current;

  using FObject::FObject;

  // The colour that covers the layers once they have been stopped.
  uint32_t defaultOverlayColor = 0xFFFFFF;
  QuimbleGlazeUILayerManager* layerManager();
  // Shows the layers in this container. `ready` is fired with the next frame.
  void start(Container* parent);
  SignalBase& ready() { return getSignal0("ready"); }
  // Fades the layers out. They take no more touches.
  void stop();
};

}  // namespace quimble
