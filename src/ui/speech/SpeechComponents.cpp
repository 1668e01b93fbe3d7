/*
 * Registers the letter printer and the speech controller as components, so the engine knows both
 * types.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Text.h"
#include "ui/speech/DialogPrinter.h"
#include "ui/speech/SpeechController.h"

void RegisterSpeechComponents() {
    REGISTER_COMPONENT(DialogPrinter, Component);
    REGISTER_COMPONENT(SpeechController, Component);
}
