/*
 * Gathers the registration of components of the intro in one function, each with Component as its
 * base, so that one call covers scene flow, server client, sound and language settings.
 */
#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "scenes/intro/IntroRestApiManager.h"
#include "scenes/intro/IntroSceneManager.h"
#include "scenes/intro/IntroSoundManager.h"
#include "scenes/intro/UILanguageSetting.h"
#include "ui/dialogs/UITouchtoStart.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterIntroComponents() {
    REGISTER_COMPONENT(IntroRestApiManager, Component);
    REGISTER_COMPONENT(IntroSceneManager, Component);
    REGISTER_COMPONENT(IntroSoundManager, Component);
    REGISTER_COMPONENT(UILanguage, Component);
    REGISTER_COMPONENT(UILanguageSetting, Component);
}
