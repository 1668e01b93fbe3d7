/*
 * Switches a difficulty tab between its chosen and not chosen looks. One of the Init methods sets
 * the starting look and whether it is an event's tab; Active and DeActive then play the states
 * through Play.
 */
#include "screens/stage/maps/UIStageLevelTab.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "state/helpers/ContentHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

void UIStageLevelTab::InitTab() {
    _isEvent = false;
    // Starts the state at its end, so the tab doesn't play the change when it is set up.
    _anim->Play("DeActive", -1, 1);
}

void UIStageLevelTab::InitStoryTab() {
    InitTab();
    // Must follow InitTab, which clears the flag.
    _isEvent = true;
    ExtensionMethod::ToTableText(*_indexTMP, _isStory ? "STORY" : ExtensionMethod::ToStringTid(_levle));
    _uiContentLock->ContentStateUpdate();
}

void UIStageLevelTab::InitLock(const std::string& lockTid) {
    // The same tab serves all chapters, so the lock of the last one must not stay.
    _uiContentLock->TID = lockTid;
    _uiContentLock->ContentStateUpdate();
}

void UIStageLevelTab::Active() {
    if (!_isLocked) Play("Active", "#FFFFFF");
}

void UIStageLevelTab::DeActive() { Play("DeActive", "#808080"); }

void UIStageLevelTab::Play(const char* state, const char* eventColour) {
    _anim->Play(state);
    // Only event tabs have their caption coloured from code.
    if (_isEvent) ExtensionMethod::SetColor(*_indexTMP, eventColour);
}
