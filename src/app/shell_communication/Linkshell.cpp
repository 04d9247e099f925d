/*
 * Keeps the installed shells of the casino and of football, and supplies the fallback for
 * operations that a shell doesn't override. `instance` yields a usable reference in either case:
 * football falls back on the casino's shell, and the casino on a plain Linkshell that reports each
 * operation.
 */
#include "app/shell_communication/Linkshell.h"

#include "app/shopping/items/MavBuyItem.h"
#include "app/shopping/quickshop/MavQuickshop.h"
#include "core/debugging/Output.h"

namespace app {

namespace linkshell_cpp {

// The pointer is weak, so being installed doesn't keep a shell alive. A disposed shell counts as
// none even while others still hold it, which lets a successor be installed.
struct Installed {
  Linkshell* get() const { return linkshell && !linkshell->fDisposed() ? linkshell.get() : nullptr; }
  void set(Linkshell* linkshellNew) {
    Assert::check(!get(), "Why is this being set more than once?");
    linkshell = linkshellNew;
  }

  Weak<Linkshell> linkshell;
};

Installed casino, football;

}  // namespace linkshell_cpp

void Linkshell::init(Linkshell* linkshell) {
  linkshell_cpp::casino.set(linkshell);
}

bool Linkshell::fInit() {
  return linkshell_cpp::casino.get();
}

Linkshell& Linkshell::instance() {
  // Made on the first call and held through a plain reference, so no static destructor removes it
  // at exit while late callers may still use it.
  static Linkshell& none = *new Linkshell;
  Linkshell* linkshell = linkshell_cpp::casino.get();
  return linkshell ? *linkshell : none;
}

void BrannockLinkShell::init(Linkshell* linkshell) {
  linkshell_cpp::football.set(linkshell);
}

Linkshell& BrannockLinkShell::instance() {
  Linkshell* linkshell = linkshell_cpp::football.get();
  return linkshell ? *linkshell : Linkshell::instance();
}

void Linkshell::notOffered(const std::source_location& where) const {
  std::string_view stFunction = where.function_name();
  // Cutting at the first parenthesis comes first, because parameter types may contain colons too.
  // "virtual void app::Linkshell::openWishlist(Player*)" becomes "openWishlist". A bare name
  // without either sign passes through whole, as `npos + 1` is 0.
  stFunction = stFunction.substr(0, stFunction.find('('));
  onNotOffered(stFunction.substr(stFunction.rfind(':') + 1));
}

void Linkshell::onNotOffered(std::string_view stOperation) const {
  Output::error(this, "No shell offers ", stOperation);
}

// The two functions below return a Mav that nobody shows, so that callers needn't check for null.
Ref<MavBuyItem> Linkshell::buyItem(Autocleaner* owner, const OptionsBuyItem& options) {
  notOffered();
  return make<MavBuyItem>(owner, options);
}

Ref<MavQuickshop> Linkshell::openQuickshop(Autocleaner* owner, const OptionsQuickshop& options) {
  notOffered();
  return make<MavQuickshop>(owner, options);
}

const Kstarrate* Linkshell::checkLowCharmEquippedWarning(double) {
  notOffered();
  return nullptr;
}

bool Linkshell::gotoParty(Party*) {
  notOffered();
  return false;
}

MvectorOf<Gameplayer>* Linkshell::openSidebarGameplayers(const FString&) {
  notOffered();
  return nullptr;
}

bool Linkshell::fFullscreenMode() const {
  notOffered();
  return false;
}

}  // namespace app
