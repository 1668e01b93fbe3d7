/*
 * Registers the parts of the liberation feature by base class: the map button and the donation
 * popup as plain components, the missions and the reward as UIBase screens, and the mission cell
 * as a ScrollCell, though its header derives it from RecordCell.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Object.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/contents/liberation/LiberationMissionCell.h"
#include "screens/contents/liberation/UILiberation.h"
#include "screens/contents/liberation/UILiberationMission.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

void RegisterLiberationComponents() {
    REGISTER_COMPONENT(UILiberation, Component);
    REGISTER_COMPONENT(UIPopupDonation, Component);
    REGISTER_COMPONENT(UILiberationMission, UIBase);
    REGISTER_COMPONENT(UILiberationReward, UIBase);
    REGISTER_COMPONENT(LiberationMissionCell, ScrollCell);
}
