#include "app/model_view/SpriteView.h"

#include "display/Filterman.h"
#include "display/texture_assets/Txman.h"

namespace app {

SpriteView::SpriteView(Autocleaner* autocleanerParent)
    : Subscriptions(this), m_autoclean(autocleanerParent, this), m_txman(make<Txman>(this)) {}
SpriteView::~SpriteView() = default;

void SpriteView::onDispose() {
  // Unsubscribing comes first, so that nothing that ends below can make the view draw again.
  unsubscribeAll();
  SpriteXAbstract::onDispose();
  m_autoclean.dispose(this);
  triggers().dispose();
}

Filterman* SpriteView::filterman() {
  if (!m_filterman) m_filterman = make<Filterman>(this);
  return m_filterman;
}

}  // namespace app
