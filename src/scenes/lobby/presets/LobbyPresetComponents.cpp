/*
 * Registers the components of the lobby preset screens with the engine, giving the base class
 * along with each one. The list covers the slot overview, the editor, their tabs and cells, and
 * the CustomLobbyManager that both screens read their presets from.
 */
#include "scenes/SceneComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbySetting.h"
#include "scenes/lobby/presets/UILobbySettingPreview.h"
#include "scenes/lobby/presets/UILobbyTypeTab.h"
#include "screens/team/UICharacterList.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterLobbyPresetComponents() {
    REGISTER_COMPONENT(UILobbyTypeTab, Component);
    REGISTER_COMPONENT(UILobbySettingSlot, Component);
    REGISTER_COMPONENT(UILobbySettingPreview, UIBase);
    REGISTER_COMPONENT(LobbyPreviewCell, ScrollCell);
    REGISTER_COMPONENT(UILobbySetting, UIBase);
    REGISTER_COMPONENT(CustomLobbyManager, SingletonBase);
}
