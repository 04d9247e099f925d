#pragma once

#include "display/SpriteX.h"

namespace display {

// A row of a list, or whatever else comes and goes within a view that stays. It has a texture handle and filters of its
// own and owns what it makes, so all of that is given back with the row and not only with the view.
class SpriteRow : public SpriteXAbstract, public Autocleaner {
 public:
  explicit SpriteRow(Autocleaner* autocleanerParent);

  Autoclean& autoclean() override { return m_autoclean; }
  Txman* txman() override { return m_txman; }
  Filterman* filterman() override { return m_filterman; }

 protected:
  void onDispose() override;
  Autocleaner* autocleaner() override { return this; }

 private:
  Autoclean m_autoclean;
  const Ref<Txman> m_txman;
  const Ref<Filterman> m_filterman;
};

}  // namespace display
