/*
 * Hands the button's address to the platform's browser when clicked.
 */
#include "ui/widgets/texts/text_hyper_linker.h"

#include "engine/platform/device.h"

namespace ui {

void TextHyperLinker::Open() { engine::Platform<engine::Browser>().Open(KoreaURL); }

}  // namespace ui
