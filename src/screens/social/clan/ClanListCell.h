#pragma once

#include "net/RestRequest.h"
#include "state/clan/ClanData.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;

// The line of a clan that the player can look at, or that he has applied to.
class ClanListCell final : public RecordCell<ClanData> {
public:
    // `isShowInfo`: it leads to the clan; otherwise it takes the application back, and then calls.
    void SetDatas(SharedList<ClanData>& clans, bool isShowInfo, std::function<void()> onCancelled = {});

    void OnClickInfo();
    void OnClickJoinCancle();

    FIELDS(ClanListCell, _iconImage, _nameTMP, _levelTMP, _joinTypeTMP, _memberCountTMP, _noticeTMP, _infoBtn,
           _joinCancleBtn)
    OPERATIONS(ClanListCell, OnClickInfo, OnClickJoinCancle)

private:
    void ShowRecord(ClanData& clan) override;

    Ref<Image> _iconImage;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _joinTypeTMP;
    Ref<ExTMPUI> _memberCountTMP;
    Ref<ExTMPUI> _noticeTMP;
    Ref<Object> _infoBtn;
    Ref<Object> _joinCancleBtn;

    bool _isShowInfo = true;
    std::function<void()> _onCancleJoin;
    RestRequest _request;
};
