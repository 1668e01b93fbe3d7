/*
 * Gathers the lists of the sub-folders behind one call; a list left out here is not registered by
 * it.
 */
#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"

void RegisterSceneComponents() {
    RegisterIntroComponents();
    RegisterLobbyComponents();
    RegisterLobbyPresetComponents();
    RegisterLobbyBoardComponents();
    RegisterHelpComponents();
    RegisterLobbyHeroComponents();
    RegisterPlazaComponents();
}
