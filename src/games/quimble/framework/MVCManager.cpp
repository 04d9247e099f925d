/*
 * Builds the game's screens from the object maps and keeps the layers for showing them.
 * makeController() has the container create a controller, gives it a view and lets it fill that
 * view. The layer manager holds its named layers under one root, which LayerManagerController puts
 * into a container and later covers.
 */
#include "games/quimble/framework/MVCManager.h"

#include "app/room_interface/views/ViewRoom.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Ktypeface.h"
#include "platform/glaze/Shapes.h"

namespace quimble {

View::View(Autocleaner* owner) : ViewPanel(owner, Ktypeface::CurseCasual) {}

Ref<Label> View::addParagraph(const FString& st, const Rect& box, double size, uint32_t color) {
  Letters letters{.size = size, .color = color, .ktypeface = Ktypeface::AllerBold};
  if (ClipParser::defaultTextVAlignment == "top") letters.kalignY = Kalign::Top;
  return addText(st, box, letters);
}

Ref<View> UIFactory::createView(Autocleaner* owner, const std::string& viewName) {
  Ref<View> view = make<View>(owner);
  view->setName(viewName);
  return view;
}

Ref<Controller> MVCManager::makeController(const std::string& interfaceName, const std::string& viewName,
                                           const Parameters& parameters, Autocleaner* owner) {
  Ref<FObject> object = IOCManager::current->instantiateObject(interfaceName, parameters, owner);
  // Throws std::bad_cast if the row's class isn't a controller.
  Ref<Controller> controller = &dynamic_cast<Controller&>(*object);
  // The controller owns its view, and has to have it before build() fills it.
  controller->view = UIFactory::current->createView(controller.get(), viewName);
  controller->build();
  return controller;
}

QuimbleGlazeUILayerManager::QuimbleGlazeUILayerManager(Autocleaner* owner) : FObject(owner), root(make<View>(this)) {
  for (const char* name : {"background", "foreground", "tutorial", "overlay"}) {
    root->addChild(m_layers[name] = make<View>(this));
  }
}

void QuimbleGlazeUILayerManager::addComponent(const std::string& layerName, DisplayObject* view) {
  m_layers.at(layerName)->addChild(view);
}

void QuimbleGlazeUILayerManager::removeComponent(const std::string& layerName, DisplayObject* view, bool dispose) {
  // A component that has meanwhile moved to another parent stays there. An unknown layer name
  // makes at() throw.
  if (view->parent() == m_layers.at(layerName).get()) view->removeFromParent(dispose);
}

QuimbleGlazeUILayerManager* LayerManagerController::layerManager() {
  return dynamic_cast<QuimbleGlazeUILayerManager*>(std::any_cast<Ref<FObject>>(properties.at("layerManager")).get());
}

void LayerManagerController::start(Container* parent) {
  parent->addChild(layerManager()->root);
  // Delayed, so that a listener added straight after start() still hears it.
  after(this, 1, {this, [](LayerManagerController* controller) { controller->dispatchSignal("ready"); }});
}

void LayerManagerController::stop() {
  View* root = layerManager()->root.get();
  if (root->fDisposed()) return;
  root->setTouchable(false);
  // The fade is a quad in the overlay colour that appears on top; the layers beneath keep their
  // own opacity.
  root->fadeIn(root->addAt(root->mkQuad(ViewRoom::widthRoom, ViewRoom::heightRoom, defaultOverlayColor), {}).get(),
               400);
}

}  // namespace quimble
