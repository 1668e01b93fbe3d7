#pragma once

#include "net/RestRequest.h"
#include "state/clan/ClanConfig.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;

struct ClanMemberCellData {
    std::shared_ptr<::ClanConfig> ClanConfig;
    std::shared_ptr<::ClanConfig> MyClanConfig;  // the player himself in his own clan; none without one
    bool IsInfo = true;                          // a member; otherwise somebody who wants to join
};

// The line of a clan's member, or of a player who wants to join and is accepted or refused here.
class ClanMemberCell final : public RecordCell<ClanMemberCellData> {
public:
    // Draws the list again.
    using UpdateCells = std::function<void()>;
    // An application was answered.
    using UpdateJoinCells = std::function<void(bool accepted)>;

    void SetDatas(SharedList<ClanMemberCellData>& rows, UpdateCells onChanged, UpdateJoinCells onAnswered);
    // Notes a member's new rank in the whole list.
    void UpdateGrade(const std::string& publicKey, int grade, bool redraw);

    void OnClickMemeberCell();
    void OnClickLeaveClan();
    void OnClickJoinAccept() { Answer(true); }
    void OnClickJoinReject() { Answer(false); }

    FIELDS(ClanMemberCell, _icon, _frame, _nationImg, _gradeTMP, _levelTMP, _nicknameTMP, _totalpowerTMP,
           _totalPointTMP, _weekPointTMP, _lastloginTMP, _approveObj, _memberInfoObj, _leaveBtn)
    OPERATIONS(ClanMemberCell, OnClickMemeberCell, OnClickLeaveClan, OnClickJoinAccept, OnClickJoinReject)

private:
    void ShowRecord(ClanMemberCellData& row) override;
    // Whether the player leads the clan that this member is in.
    static bool CanManage(const ClanMemberCellData& row);
    void Answer(bool accept);
    void TakeAnswer(JToken reply, const std::string& name, bool accepted);

    Ref<Image> _icon;
    Ref<Image> _frame;
    Ref<Image> _nationImg;
    Ref<ExTMPUI> _gradeTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _nicknameTMP;
    Ref<ExTMPUI> _totalpowerTMP;
    Ref<ExTMPUI> _totalPointTMP;
    Ref<ExTMPUI> _weekPointTMP;
    Ref<ExTMPUI> _lastloginTMP;
    Ref<Object> _approveObj;     // the answers to an application
    Ref<Object> _memberInfoObj;  // says that a tap opens the member
    Ref<Object> _leaveBtn;

    SharedList<ClanMemberCellData>* _cellDatas = nullptr;
    UpdateCells _updateCellsCallback;
    UpdateJoinCells _updateJoinCellsCallback;
    RestRequest _request;
};
