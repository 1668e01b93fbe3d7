#pragma once

#include "core/SharedList.h"
#include "state/ServerValues.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class RecycleScroll;
class StatText;
struct ItemCellData;

// Says that a hero likes the player better now, and what that brings.
//
// Options: Tid (the hero), Int and Int2 (all his affection before and now), Reward (the tiles),
// OnClickClosed.
class UILikeabilityUpResultInfo final : public UIBase {
public:
    // After a gift or a touch whose reply tells of a new level.
    static void ShowFor(const std::string& heroTid, int expBefore, ExtensionMethod::JToken reply,
                        std::function<void()> onClosed = {});

    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    FIELDS(UILikeabilityUpResultInfo, _likeabilityLevelTmp, _portraitObject, _portraitImage, _unlockTmp,
           _statObject, _statTexts, _rewardObject, _rewardScroll, _detailObject)
    OPTIONAL_FIELDS(UILikeabilityUpResultInfo, _statIcons)

private:
    bool ShowUnlock(const std::string& heroTid, int levelBefore, int level);
    bool ShowStats(const std::string& heroTid, int levelBefore, int level);

    Ref<ExTMPUI> _likeabilityLevelTmp;
    Ref<Object> _portraitObject;
    Ref<ExImage> _portraitImage;
    Ref<ExTMPUI> _unlockTmp;
    Ref<Object> _statObject;
    std::vector<Ref<ExImage>> _statIcons;
    std::vector<Ref<StatText>> _statTexts;
    Ref<Object> _rewardObject;
    Ref<RecycleScroll> _rewardScroll;
    Ref<Object> _detailObject;
    SharedList<ItemCellData> _dataList;
    std::function<void()> _onClose;
};
