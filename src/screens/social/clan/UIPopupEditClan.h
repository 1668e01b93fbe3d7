#pragma once

#include "engine/object/Routine.h"
#include "ui/UIPopup.h"

#include <memory>
#include <string>

class ClanData;
class ExTMPUI;
class UIEditClanInfo;
class UIEditClanSkill;
class UIUserProfileIconPopup;
class UIUserProfileIntroductionPopup;
class UIUserProfileNicknamePopup;

// Where the master changes his clan: what it is called and says, or its skills. The profile's own entries let
// him choose the emblem, the name and the notice, and hand them to the page.
//
// Options: Data (std::shared_ptr<ClanData>), Bool (the information; otherwise the skills).
class UIPopupEditClan final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    void UpdateClanData(std::shared_ptr<ClanData> clan) { _data = std::move(clan); }
    // Each entry is shown or hidden.
    void ShowEditPopup(bool icon, bool name, bool notice);
    void OpenEditIconPopup(const std::string& iconTid);
    void OpenEditNamePopup(const std::string& title, const std::string& message, const std::string& name);
    void OpenEditNoticePopup(const std::string& title, const std::string& notice);
    ::UIEditClanInfo* UIEditClanInfo() const { return _uiEditClanInfo; }
    ::UIEditClanSkill* UIEditClanSkill() const { return _uiEditClanSkill; }

    void OnClickSubmitEdit();

    FIELDS(UIPopupEditClan, _titleTMP, _submitDimd, _uiEditClanInfo, _uiEditClanSkill, _iconPopup,
           _nameEditPopup, _noticeEditPopup)
    OPERATIONS(UIPopupEditClan, OnClickSubmitEdit)

private:
    Routine HoldSubmit();

    Ref<ExTMPUI> _titleTMP;
    Ref<Object> _submitDimd;  // covers the button for a second, so that a second tap does nothing
    Ref<::UIEditClanInfo> _uiEditClanInfo;
    Ref<::UIEditClanSkill> _uiEditClanSkill;
    Ref<UIUserProfileIconPopup> _iconPopup;
    Ref<UIUserProfileNicknamePopup> _nameEditPopup;
    Ref<UIUserProfileIntroductionPopup> _noticeEditPopup;

    std::shared_ptr<ClanData> _data;
    bool _isInfo = true;
    RoutineSlot _submit;
};
