#pragma once

#include "net/RestRequest.h"
#include "state/clan/ClanConfig.h"
#include "ui/UIPopup.h"

#include <functional>
#include <memory>

class ExTMPUI;
class Image;

// A member of the clan that the player leads, who can be given another rank or expelled here.
//
// Options: Data (std::shared_ptr<ClanConfig>), Callback (`GradeChanged`).
class UIPopupClanMemberInfo final : public UIPopup {
public:
    // `redraw`: it is the last change for now.
    using GradeChanged = std::function<void(const std::string& publicKey, int grade, bool redraw)>;

    void Show(const UIOptions& options) override;

    void OnClickDelifationMaster();
    void OnClickDelifationManager();
    void OnClickDelifationMember();
    void OnClickKickOut();
    // Gives him a rank at once, without a question.
    void OnClickMemberSetGrade(int grade) { SetGrade(grade, {}); }

    FIELDS(UIPopupClanMemberInfo, _icon, _frame, _gradeTMP, _nicnameTMP, _levelTMP, _totalPowrtTMP,
           _totalPointTMP, _weekPointTMP, _lastLoginTimeTMP, _delegationManagerBtn, _delegationMemberBtn,
           _delegationMasterBtn, _kickOutBtn)
    OPERATIONS(UIPopupClanMemberInfo, OnClickDelifationMaster, OnClickDelifationManager,
               OnClickDelifationMember, OnClickKickOut)
    OPTIONAL_OPERATIONS(UIPopupClanMemberInfo, OnClickMemberSetGrade)

private:
    void SetButtonsStateByGrade(int grade);
    // Asks first. Both texts may name the member.
    void OfferGrade(MemberGrade grade, const std::string& question, const std::string& news);
    void SetGrade(int grade, const std::function<void()>& done);
    void UpdateMemberInfo(JToken reply);
    void KickOut();

    Ref<Image> _icon;
    Ref<Image> _frame;
    Ref<ExTMPUI> _gradeTMP;
    Ref<ExTMPUI> _nicnameTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _totalPowrtTMP;
    Ref<ExTMPUI> _totalPointTMP;
    Ref<ExTMPUI> _weekPointTMP;
    Ref<ExTMPUI> _lastLoginTimeTMP;
    Ref<Object> _delegationManagerBtn;
    Ref<Object> _delegationMemberBtn;
    Ref<Object> _delegationMasterBtn;
    Ref<Object> _kickOutBtn;

    std::shared_ptr<ClanConfig> _clanConfig;
    GradeChanged _callback;
    RestRequest _request;
};
