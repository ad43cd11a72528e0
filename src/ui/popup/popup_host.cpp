/*
 * Holds the PopupHost in use, a plain one until SetPopupHost puts in another, which stays the
 * caller's.
 */
#include "ui/popup/popup_host.h"

#include "engine/core/world.h"

namespace ui {
namespace {

PopupHost plain_host;
PopupHost* host = &plain_host;

}  // namespace

void PopupHost::Quit() { engine::World::Get().RequestQuit(); }

PopupHost& Host() { return *host; }
void SetPopupHost(PopupHost* new_host) { host = new_host ? new_host : &plain_host; }

}  // namespace ui
