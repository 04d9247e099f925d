/*
 * Carries events from views to commands and listeners. A view's `sent` fires into `Context::send`,
 * which runs the mapped command first and then the channel, so listeners find the models as the
 * command left them. Views that enter or leave the tree below the root gain or lose mediators
 * through `onDescendant`. The map of views doesn't own the mediators; each takes itself out when
 * it is disposed of.
 */
#include "games/brannock/shared/Context.h"

#include "games/brannock/shared/Models.h"
#include "games/brannock/shared/View.h"

namespace brannock {

Mediator::Mediator(Context& context, Mediated& view) : SubscriberBase(&view), context(context), m_view(&view) {
  context.m_mp_view_mediator[&view] = this;
  view.sent.add({&context, &Context::send});
}

void Mediator::on(EventName name, const Listener& listener) {
  context.m_channel[name].add(listener);
  m_rglistener.emplace_back(name, listener);
}

void Mediator::follow(EventName name, const Listener& listener) {
  on(name, listener);
  listener({});
}

void Mediator::onDispose() {
  // The exchange empties the member before the loop, so a second call finds nothing to remove.
  for (const auto& [name, listener] : std::exchange(m_rglistener, {})) context.m_channel[name].remove(listener);
  std::erase_if(context.m_mp_view_mediator, [&](const auto& entry) { return entry.second == this; });
  if (m_view) m_view->sent.clear();
  SubscriberBase::onDispose();
}

Context::Context(Mediated* root, BrannockAssetManager* assets) : SubscriberBase(root), assets(assets) {
  root->onNotice(DisplayObject::Notice::DescendantAdded, {this, &Context::onDescendant, true});
  root->onNotice(DisplayObject::Notice::DescendantRemoved, {this, &Context::onDescendant, false});
}

// Each mediator erases its own entry when disposed of, so the loop takes the first entry anew
// instead of advancing an iterator.
void Context::onDispose() {
  while (!m_mp_view_mediator.empty()) m_mp_view_mediator.begin()->second->dispose();
  SubscriberBase::onDispose();
  cache().removeOwner(assets->autocleaner);
}

void Context::send(EventName name, const Record& record) {
  if (fDisposed()) return;
  // A command may dispose of the context; this reference keeps the maps in being until the
  // listeners have run.
  Ref<Context> alive = this;
  if (auto command = m_mp_name_command.find(name); command != m_mp_name_command.end()) command->second(*this, record);
  if (auto listeners = m_channel.find(name); listeners != m_channel.end()) listeners->second.fire(record);
}

void Context::onDescendant(bool fAdded, DisplayObject* dob) {
  // The lookup takes the exact runtime class, so a subclass of a mapped view needs a row of its
  // own.
  auto row = m_mp_type_row.find(typeid(*dob));
  if (row == m_mp_type_row.end() || (fAdded ? row->second.create : row->second.remove) != Auto) return;
  fAdded ? createMediator(static_cast<Mediated*>(dob)) : removeMediator(static_cast<Mediated*>(dob));
}

void Context::createMediator(Mediated* view) {
  if (fDisposed() || view->fDisposed() || m_mp_view_mediator.contains(view)) return;
  const Row& row = m_mp_type_row.at(typeid(*view));
  Ref<Mediator> mediator = make<Mediator>(*this, *view);
  if (row.wire) row.call(row.wire, *mediator, *view);
}

void Context::removeMediator(Mediated* view) {
  if (auto found = m_mp_view_mediator.find(view); found != m_mp_view_mediator.end()) found->second->dispose();
}

void Root::onKey(int code) {
  if (Ref<View> top = context().get<DialogModel>().top()) return top->onKey(code);
  send(UIEvent::KEY_PRESSED, {.id = code});
}

void Root::onDispose() {
  Mediated::onDispose();
  m_context->assets->dispose();
}

}  // namespace brannock
