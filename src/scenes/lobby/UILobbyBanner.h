#pragma once

#include "engine/object/Routine.h"
#include "ui/lists/SwipeScroll.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class UIContentLcok;
class UIPaging;

struct LobbyBannerCellData {
    std::string Tid;
    std::string ImageId;
    std::string LinkType;
    std::string LinkValue;
};

// A banner. One that leads to a locked content is locked with it.
class LobbyBannerCell final : public SwipeScrollCell {
public:
    void SetData(const std::vector<LobbyBannerCellData>& dataList) { _dataList = &dataList; }
    void UpdateCellData(int dataIndex) override;
    void OnClickBanner();
    static void GoTo(const std::string& linkType, const std::string& linkValue);

    FIELDS(LobbyBannerCell, _uiContentLock, _bannerImage, _captionTmp)
    OPERATIONS(LobbyBannerCell, OnClickBanner)

private:
    const LobbyBannerCellData* CurrentData() const;

    Ref<UIContentLcok> _uiContentLock;
    Ref<ExImage> _bannerImage;
    Ref<ExTMPUI> _captionTmp;  // the text "str_" and the banner's id
    const std::vector<LobbyBannerCellData>* _dataList = nullptr;
};

// The lobby's strip of banners. It turns by itself, except while the player holds it.
class UILobbyBanner final : public Component {
public:
    void Initialize();
    void Show();
    void UpdateUI();
    void Display() { StartAutoScroll(); }
    void Hide() { StopAutoScroll(); }
    void StartAutoScroll() { _autoScroll.Restart(*this, AutoScroll()); }
    void StopAutoScroll() { _autoScroll.Stop(); }

    FIELDS(UILobbyBanner, _autoScrollTime, _bannerScroll, _uiPaging)

private:
    Routine AutoScroll();

    float _autoScrollTime = 5;
    Ref<SwipeScroll> _bannerScroll;
    Ref<UIPaging> _uiPaging;
    std::vector<LobbyBannerCellData> _dataList;
    RoutineSlot _autoScroll;
};
