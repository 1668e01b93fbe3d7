#pragma once

#include "screens/social/clan/ClanMemberList.h"
#include "ui/UIBase.h"

#include <memory>

class ClanData;
class UIClanInfoObject;

// The player's own clan, where each rank has its buttons. The day's first visit is his attendance.
//
// Options: Data (std::shared_ptr<ClanData>), Bool (he attends), Bool2 (he has to hear of a new master).
class UIClanInfo final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // Fetches the clan again.
    void Refresh() override;

    void UpdateUI(const std::shared_ptr<ClanData>& clan);
    // Without drawing it.
    void UpdateClanData(std::shared_ptr<ClanData> clan) { _clanData = std::move(clan); }
    // The player has entered the clan: it is none that he waits for, and the screen closes.
    void PostJoinClan();
    void UpdateClanMemberList(const SharedList<ClanConfig>& members);
    // Reads the player's rank anew, and shows the buttons that it allows.
    void UpdateUserClanInfo();
    void SetMemberGradeUI();
    int CountGradeMembers(int grade) const;
    ::UIClanInfoObject* UIClanInfoObject() const { return _uiClanInfoObject; }

    void OnClickEditInfo() { Edit(true); }
    void OnClickEditClanSkill() { Edit(false); }
    void OnClickMemberJoinList();
    void OnClickHelper();
    void OnClickClanDelete();

    FIELDS(UIClanInfo, _uiClanInfoObject, _scroll, _managementObj, _editClanButton, _editClanSkillButton,
           _joinListButton, _deleteClanButton)
    OPERATIONS(UIClanInfo, OnClickEditInfo, OnClickEditClanSkill, OnClickMemberJoinList, OnClickHelper,
               OnClickClanDelete)

private:
    void CheckAttence();
    void ShowNewMaster();
    void ConfirmNewMaster();
    void FetchClan();
    void Edit(bool isInfo);

    Ref<::UIClanInfoObject> _uiClanInfoObject;
    Ref<RecycleScroll> _scroll;
    Ref<Object> _managementObj;
    Ref<Object> _editClanButton;
    Ref<Object> _editClanSkillButton;
    Ref<Object> _joinListButton;
    Ref<Object> _deleteClanButton;

    ClanMemberList _members;
    std::shared_ptr<ClanData> _clanData;
    std::shared_ptr<ClanConfig> _myConfig;  // the player's own entry
    bool _isCheckAttendance = false;
    bool _isConfirm = false;
};
