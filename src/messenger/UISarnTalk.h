#pragma once

#include "ui/UIBase.h"

class Animator;
class UISarnTalkChatTab;
class UISarnTalkProfileTab;
class UITabMenu;

// The messenger, in which the heroes write to the player. Options: Index (0 the friends, 1 the rooms with one
// hero, 2 those with several).
class UISarnTalk final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void Refresh() override;
    void OnDisabled() override;

    // With the option `Id` a room opens.
    void ChangeTab(int index, const UIOptions& options = {});
    void OnClickTab(int index);
    void OnClickHelp();
    void UpdateData();

    FIELDS(UISarnTalk, _uiTabMenu, _uiSarnTalkProfileTab, _uiSarnTalkChatTab)
    OPTIONAL_FIELDS(UISarnTalk, _blockObject, _introAnimator)
    OPTIONAL_OPERATIONS(UISarnTalk, OnClickHelp)

private:
    Routine PlayIntro();

    Ref<UITabMenu> _uiTabMenu;
    Ref<UISarnTalkProfileTab> _uiSarnTalkProfileTab;
    Ref<UISarnTalkChatTab> _uiSarnTalkChatTab;
    Ref<Object> _blockObject;  // keeps fingers off during the intro
    Ref<Animator> _introAnimator;
    int _selectedTab = -1;
    RoutineSlot _animationRoutine;
};
