/*
 * Registers the components of the lobby's boards and of the event popup, each together with its
 * base. UIAttendance28 names UIAttendance as its base, which is registered just before it.
 */
#include "scenes/SceneComponents.h"

#include "engine/object/Registration.h"
#include "scenes/lobby/boards/UIAttendance.h"
#include "scenes/lobby/boards/UIEventPopup.h"
#include "ui/cells/ItemCell.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterLobbyBoardComponents() {
    REGISTER_COMPONENT(AttendanceRewardCell, ScrollCell);
    REGISTER_COMPONENT(UIAttendance, UIBase);
    REGISTER_COMPONENT(UIAttendance28, UIAttendance);
    REGISTER_COMPONENT(EventPopupBannerCell, ScrollCell);
    REGISTER_COMPONENT(UIEventPopup, UIBase);
}
