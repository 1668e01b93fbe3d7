/*
 * Registers the components around the lobby's hero: the speech bubbles, the touch areas and the
 * views of the model. Each is named with its direct base, so the two kinds of bubble stand under
 * TalkBox, while UICharacterModel is the one among them that is a UIBase.
 */
#include "scenes/SceneComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "scenes/lobby/hero/TouchAreaController.h"
#include "scenes/lobby/hero/TouchAreaObject.h"
#include "scenes/lobby/hero/UICharacterModel.h"
#include "scenes/lobby/hero/UICharacterModelObject.h"
#include "scenes/lobby/hero/UICharacterModelViewer.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterLobbyHeroComponents() {
    REGISTER_COMPONENT(TalkBox, Component);
    REGISTER_COMPONENT(UICharacterInteraction, TalkBox);
    REGISTER_COMPONENT(UINpcInteraction, TalkBox);
    REGISTER_COMPONENT(TouchArea, Component);
    REGISTER_COMPONENT(TouchAreaObject, Component);
    REGISTER_COMPONENT(TouchAreaController, Component);
    REGISTER_COMPONENT(UICharacterModelObject, Component);
    REGISTER_COMPONENT(UICharacterModel, UIBase);
    REGISTER_COMPONENT(UICharacterModelViewer, Component);
}
