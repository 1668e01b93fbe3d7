/*
 * Registers the developers' component classes with the engine, each together with its base class.
 * That is Component for all but TestCell, which names ScrollCell, and UICheat, which names UIBase.
 * The entries don't depend on each other here.
 */
#include "dev/DevComponents.h"

#include "combat/units/AIModule.h"
#include "dev/BattleTools.h"
#include "dev/BuildSwitches.h"
#include "dev/ChatingController.h"
#include "dev/DebugDrawMesh.h"
#include "dev/TestComponents.h"
#include "dev/UICheat.h"
#include "dev/UnitProbes.h"
#include "engine/object/Registration.h"

// Helpers such as CameraFixScaler and SkillDebugDraw have no entry because they are plain classes
// and not components. When the base of a listed class changes, its entry has to change with it.
void RegisterDevComponents() {
    REGISTER_COMPONENT(ActiveCheat, Component);
    REGISTER_COMPONENT(AggroDisplay, Component);
    REGISTER_COMPONENT(AnimationEventViewer, Component);
    REGISTER_COMPONENT(EditorAddCharm, Component);
    REGISTER_COMPONENT(PhysicsTesterSimple, Component);
    REGISTER_COMPONENT(RandomPositionSetter, Component);
    REGISTER_COMPONENT(ChatObject, Component);
    REGISTER_COMPONENT(ChatingController, Component);
    REGISTER_COMPONENT(CheckActiveCheat, Component);
    REGISTER_COMPONENT(CheckEditor, Component);
    REGISTER_COMPONENT(CheckReal, Component);
    REGISTER_COMPONENT(CheckServerType, Component);
    REGISTER_COMPONENT(DebugDrawMesh, Component);
    REGISTER_COMPONENT(FPS_Check, Component);
    REGISTER_COMPONENT(Tespp, Component);
    REGISTER_COMPONENT(TestAirBoen, Component);
    REGISTER_COMPONENT(TestAnimation, Component);
    REGISTER_COMPONENT(TestCamera, Component);
    REGISTER_COMPONENT(TestCell, ScrollCell);
    REGISTER_COMPONENT(TestPopup, Component);
    REGISTER_COMPONENT(TestPopupManager, Component);
    REGISTER_COMPONENT(UICheat, UIBase);
    REGISTER_COMPONENT(UICheatSampleObject, Component);
    REGISTER_COMPONENT(UIPanel, Component);
}
