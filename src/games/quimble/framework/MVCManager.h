#pragma once

#include "core/helpers/Delayer.h"
#include "gamekit/screens/ViewPanel.h"
#include "games/quimble/framework/IOCManager.h"

namespace quimble {

struct ClipParser {
  // Of paragraphs: "top", or else their middle.
  inline static std::string defaultTextVAlignment;
};

// What a controller shows its parts on, in the room's 2880 by 2160.
class View : public ViewPanel {
 public:
  explicit View(Autocleaner* owner);

  // In a plain typeface.
  Ref<Label> addParagraph(const FString& st, const Rect& box, double size, uint32_t color = 0xFFFFFF);
};

class UIFactory : public FObject {
 public:
  inline static Weak<UIFactory> current;

  using FObject::FObject;
  Ref<View> createView(Autocleaner* owner, const std::string& viewName);
};

// A screen, or a part of one. Its view ends with it, and so do its tweens and delayed calls. The base shows nothing: it
// serves the rows of the maps that have no behaviour.
class Controller : public FObject {
 public:
  using FObject::FObject;

  Ref<View> view;

 protected:
  friend class MVCManager;

  // Fills the view, which is there from now on.
  virtual void build() {}
};

class MVCManager : public FObject {
 public:
  inline static Weak<MVCManager> current;

  using FObject::FObject;

  // A new one, of a recipe of the maps.
  template <class C>
  Ref<C> getControllerById(const std::string& interfaceName, const std::string& viewName,
                           const Parameters& parameters = {}, Autocleaner* owner = nullptr) {
    return &dynamic_cast<C&>(*makeController(interfaceName, viewName, parameters, owner));
  }

 private:
  Ref<Controller> makeController(const std::string& interfaceName, const std::string& viewName,
                                 const Parameters& parameters, Autocleaner* owner);
};

// The layers "background", "foreground", "tutorial" and "overlay", from the lowest up.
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

  // What covers the layers once they have stopped.
  uint32_t defaultOverlayColor = 0xFFFFFF;
  QuimbleGlazeUILayerManager* layerManager();
  // Shows the layers there. `ready` follows with the next frame.
  void start(Container* parent);
  SignalBase& ready() { return getSignal0("ready"); }
  // They fade out, and take no more touches.
  void stop();
};

}  // namespace quimble
