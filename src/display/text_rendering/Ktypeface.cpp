/*
 * Makes a typeface's raster font on first demand and lets all callers who need it share one
 * loading. `load` wraps each callback so that it can be cancelled; the first caller who must wait
 * starts the loading, later ones join its list, and `Loading::onLoaded` serves them all.
 * `loadBatch` builds on `load` and counts several typefaces down to a single callback.
 */
#include "display/text_rendering/Ktypeface.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "display/text_rendering/Rasterfont.h"

namespace display {

// Typefaces with one name have no raster font: `rasterfont` gives null for them, and `load` merely
// calls back in the next frame.
constinit const Ktypeface Ktypeface::Arial{"Arial"};
constinit const Ktypeface Ktypeface::CurseCasual{"CurseCasual", "cursecasual"};
constinit const Ktypeface Ktypeface::AllerBold{"Aller Bold", "aller_bold"};
constinit const Ktypeface Ktypeface::AllerRegular{"Aller Regular", "aller_regular"};
constinit const Ktypeface Ktypeface::Verveine{"Verveine", "verveine"};
constinit const Ktypeface Ktypeface::AHDN{"AHDN"};
constinit const Ktypeface Ktypeface::Vinque{"Vinque"};
constinit const Ktypeface Ktypeface::UniversLTPro45Light{"Univers LT Pro 45 Light"};
constinit const Ktypeface Ktypeface::CalibriBold{"CalibriBold"};
constinit const Ktypeface Ktypeface::CalibriRegular{"CalibriRegular"};
constinit const Ktypeface Ktypeface::Digital{"Digital-7"};
constinit const Ktypeface Ktypeface::ArialBlack{"Arial Black"};
constinit const Ktypeface Ktypeface::NeuzeitGro{"NeuzeitGro"};
constinit const Ktypeface Ktypeface::NeuzeitGroFamilyBold{"NeuzeitGro"};
constinit const Ktypeface Ktypeface::NeuzeitGroBold{"NeuzeitGro Bold"};
constinit const Ktypeface Ktypeface::NeuzeitGroBlack{"NeuzeitGroBla"};
constinit const Ktypeface Ktypeface::NeuzeitGroLight{"NeuzeitGroLig"};

// The callbacks that wait for the raster font. It loads without an owner, to its end, even if all of them are
// cancelled.
struct Ktypeface::Loading : virtual Object {
  using Waiting = CancellableCallback<const Ktypeface*>;

  explicit Loading(const Ktypeface* ktypeface) : ktypeface(ktypeface) {}

  void onLoaded(Rasterfont* rasterfont) {
    if (rasterfont->fLoadFailed()) {
      // With the name emptied, `rasterfont` doesn't make the font again, so a failed loading isn't
      // repeated and later callers are served as if there had never been one.
      ktypeface->m_nameRasterfont = {};
      ktypeface->m_rasterfont = nullptr;
    }
    // Cleared before the callbacks run, so that one which calls `load` again doesn't add to the
    // list that is being walked.
    ktypeface->m_loading = nullptr;
    for (const Ref<Waiting>& waiting : rgwaiting) waiting->doCallback(ktypeface);
    if (rasterfont->fLoadFailed()) Output::error("Ktypeface", "Raster Font failed to load: ", rasterfont->name());
  }

  const Ktypeface* const ktypeface;
  std::vector<Ref<Waiting>> rgwaiting;
};

Rasterfont* Ktypeface::rasterfont() const {
  if (!m_rasterfont && !m_nameRasterfont.empty()) m_rasterfont = make<Rasterfont>(m_nameRasterfont);
  return m_rasterfont;
}

Ref<Cancellable> Ktypeface::load(Autocleaner* autocleaner, const Callback<void(const Ktypeface*)>& callback) const {
  auto waiting = make<Loading::Waiting>(autocleaner, callback);
  if (!rasterfont() || rasterfont()->fLoaded()) {
    waiting->doCallbackNextFrame(this);
    return waiting;
  }
  bool fFirst = !m_loading;
  if (fFirst) m_loading = make<Loading>(this);
  // The callback joins the list before the loading starts, so `onLoaded` finds it there whenever
  // it comes.
  m_loading->rgwaiting.push_back(waiting);
  if (fFirst) rasterfont()->load(nullptr, {m_loading.get(), &Loading::onLoaded});
  return waiting;
}

namespace ktypeface_cpp {

struct Batch : virtual Object {
  void onLoaded() {
    if (--ctypeface == 0) callback->doCallback();
  }
  std::size_t ctypeface;
  Ref<CancellableCallback<>> callback;
};

}  // namespace ktypeface_cpp

Ref<Cancellable> Ktypeface::loadBatch(Autocleaner* autocleaner, const std::vector<const Ktypeface*>& rgktypeface,
                                      const Callback<void()>& callback) {
  auto batch = make<ktypeface_cpp::Batch>();
  // The full count is set before the first `load`. A typeface that fails counts as well, since
  // `load` calls back for it too, and one listed twice counts twice.
  batch->ctypeface = rgktypeface.size();
  batch->callback = make<CancellableCallback<>>(autocleaner, callback);
  for (const Ktypeface* ktypeface : rgktypeface) {
    ktypeface->load(autocleaner, {batch.get(), &ktypeface_cpp::Batch::onLoaded});
  }
  // Without typefaces nothing would ever count down to zero, and the caller would wait forever.
  if (rgktypeface.empty()) batch->callback->doCallbackNextFrame();
  return batch->callback;
}

}  // namespace display
