/*
 * Registers the components of the team screens with the engine, each together with its base class.
 * One function makes all the entries, in groups that run from hero cards and filters through team
 * screens and their small parts to battle statistics. It draws nothing and keeps no state of its
 * own.
 */
#include "screens/ScreenComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectSensor.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "screens/team/HeroCard.h"
#include "screens/team/TeamSlot.h"
#include "screens/team/TeamWidgets.h"
#include "screens/team/UIBattleStat.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "screens/team/UICharacterList.h"
#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UICharacterSlide.h"
#include "screens/team/UICharacterSort.h"
#include "screens/team/UICharacterSortingBase.h"
#include "screens/team/UIContentTeam.h"
#include "screens/team/UIFilter.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "screens/team/UIPvpTab.h"
#include "screens/team/UISkillSlot.h"
#include "screens/team/UITeam.h"
#include "screens/team/UITeamOrganizationPopup.h"
#include "screens/team/UITeamQuickOrganizationPopup.h"
#include "screens/team/UITeamSlotTabs.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/cells/UITier.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"
#include "ui/widgets/UIToggleButtonBase.h"

// A registered class has to be a complete type here, so a new component needs its header above as
// well as its line below. The second argument has to follow the class declaration: if a class gets
// another base, its line changes too.
void RegisterTeamScreenComponents() {
    REGISTER_COMPONENT(LimitIcon, Component);
    // UICharacterLimitIcon is also the type of an optional field of HeroCard, the next entry, so a
    // card can refer to it.
    REGISTER_COMPONENT(UICharacterLimitIcon, Component);
    REGISTER_COMPONENT(HeroCard, Component);
    REGISTER_COMPONENT(UISkillSlot, Component);

    // Filters, sorting and the lists of heroes that they serve.
    REGISTER_COMPONENT(UIFilterButton, Component);
    REGISTER_COMPONENT(UIFilter, Component);
    REGISTER_COMPONENT(UIFilterButtonBase, Component);
    REGISTER_COMPONENT(UICharacterSortingButton, Component);
    REGISTER_COMPONENT(UICharacterSortingBase, Component);
    REGISTER_COMPONENT(UICharacterSort, Component);
    REGISTER_COMPONENT(UICharacterFilter, Component);
    REGISTER_COMPONENT(UICharacterList, Component);
    REGISTER_COMPONENT(UICharacterListButton, Component);
    REGISTER_COMPONENT(UICharacterSlide, Component);
    // The cell names ScrollCell as its base, unlike the plain components around it, while the
    // viewer itself is a screen on UIBase.
    REGISTER_COMPONENT(UICharacterListViewerCell, ScrollCell);
    REGISTER_COMPONENT(UICharacterListViewer, UIBase);
    // The choice of a helper is a pop-up and names UIPopup, not Component.
    REGISTER_COMPONENT(UIPopupHelperSelect, UIPopup);

    REGISTER_COMPONENT(UITeamButton, Component);
    REGISTER_COMPONENT(UITeamSlotTabs, Component);
    REGISTER_COMPONENT(TeamSlot, Component);
    REGISTER_COMPONENT(UITeamCharacterSlot, Component);
    // This base has an entry of its own, ahead of the two organization pop-ups that name it. Keep
    // it first when moving lines, so that the base is always listed before its children.
    REGISTER_COMPONENT(UITeamOrganizationPopupBase, Component);
    REGISTER_COMPONENT(UITeamOrganizationPopup, UITeamOrganizationPopupBase);
    REGISTER_COMPONENT(UITeamQuickTeamSlot, Component);
    REGISTER_COMPONENT(UITeamQuickOrganizationPopup, UITeamOrganizationPopupBase);
    // The team screen itself rests on UIBase; UIContentTeam below is an ordinary component.
    REGISTER_COMPONENT(UITeam, UIBase);
    REGISTER_COMPONENT(UIContentTeam, Component);

    // Smaller parts of the team screens: slots, presets, story characters, striker options and the
    // PvP displays. All of them rest directly on Component.
    REGISTER_COMPONENT(MiniTeamSlot, Component);
    REGISTER_COMPONENT(UITeamPreset, Component);
    REGISTER_COMPONENT(UITeamStoryCharacterCell, Component);
    REGISTER_COMPONENT(UITeamStoryCharacterSlot, Component);
    REGISTER_COMPONENT(UITeamStrikerToggleButton, Component);
    REGISTER_COMPONENT(UITeamSelectButton, Component);
    REGISTER_COMPONENT(UIContentPresetButton, Component);
    REGISTER_COMPONENT(TeamNewSlot, Component);
    REGISTER_COMPONENT(UITeamSlotStrikerOptionText, Component);
    REGISTER_COMPONENT(UITeamSlotStrikerOption, Component);
    REGISTER_COMPONENT(UIPvpTab, Component);
    REGISTER_COMPONENT(UIPvpTierInfo, Component);
    REGISTER_COMPONENT(UIPvpCharacter, Component);

    // Battle statistics and the hero slot of the result, again directly on Component.
    REGISTER_COMPONENT(UIBattleStatInfo, Component);
    REGISTER_COMPONENT(UIBattleStat, Component);
    REGISTER_COMPONENT(UIResultCharacterSlot, Component);
}
