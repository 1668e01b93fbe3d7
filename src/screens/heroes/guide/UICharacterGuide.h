#pragma once

#include "core/SharedList.h"
#include "engine/base/Colour.h"
#include "engine/base/Ordered.h"
#include "ui/UIBase.h"

class AlertInfo;
class Animator;
class ExTMPUI;
class GuideCharacterCell;
class Image;
class ItemCell;
class RecycleScroll;
class UICharacterGuide;
struct Character_Guide_TableData;
struct GuideCharacterCellData;
struct Stage_TableData;

// Asks at which breakthrough a hero is tried.
class UICharacterGuideBreakPopup final : public Component {
public:
    void Show();
    // Marks a level.
    void Load(int level);
    void OnDown(int level) { Load(level); }
    void Save();

    FIELDS(UICharacterGuideBreakPopup, _alertInfo, _uICharacterGuide, _ons)
    OPERATIONS(UICharacterGuideBreakPopup, OnDown)

private:
    Ref<::AlertInfo> _alertInfo;
    Ref<UICharacterGuide> _uICharacterGuide;
    std::vector<Ref<Object>> _ons;  // the marks of the levels from 0
    int _select = 0;
};

// Introduces all heroes of the game, and lets the player fight with any of them in a try-out, which pays him
// once. Each can be tried at any breakthrough; this device remembers which was chosen.
//
// Options: Index (the hero's place in the guide).
class UICharacterGuide final : public UIBase {
public:
    static constexpr const char* TabDot = "reddot_character_guide_tab";

    // Whether the player has had the reward of a hero's try-out.
    static bool IsRewardReceived(const std::string& heroTid);

    UICharacterGuide() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void Select(int index);
    // The breakthrough at which the chosen hero is tried.
    int BreakThrough() const { return _breakthroughDic.Get(_selectedIndex); }
    void SetBreakThrough(int level);
    void EnterStage();
    void OnClickedCell(int index);

    void ShowBreakThroughPopup();
    void OnClickPreview();
    void OnClickEnter();
    void OnClickGoVaruvaStore();

    FIELDS(UICharacterGuide, _recycleScroll, _beforePortraitImage, _portraitImage, _portraitImage2,
           _btnChImage, _attributeImage, _classIconImage, _nameTmp, _traitTmp, _classNameTmp,
           _rewardItemCellArray, _notreceivableColor, _receivableColor, _rewardNotReceivedIconId,
           _rewardReceivedIconId, _rewardReceivedImage, _uICharacterGuideBreakPopup, _breakthrouhTMP)
    OPTIONAL_FIELDS(UICharacterGuide, _portraitAnimator, _aboutTmp)
    OPERATIONS(UICharacterGuide, ShowBreakThroughPopup, OnClickPreview, OnClickEnter, OnClickGoVaruvaStore)

private:
    const Character_Guide_TableData* Guide() const;
    const Stage_TableData* Stage() const;
    void UpdateData();
    void UpdateUI();
    void UpdateRewardUI();

    Ref<RecycleScroll> _recycleScroll;
    Ref<Image> _beforePortraitImage;  // of the hero who was chosen before
    Ref<Image> _portraitImage;
    Ref<Image> _portraitImage2;
    Ref<Image> _btnChImage;
    Ref<Image> _attributeImage;
    Ref<Image> _classIconImage;
    Ref<ExTMPUI> _nameTmp;
    Ref<ExTMPUI> _traitTmp;
    Ref<ExTMPUI> _classNameTmp;
    Ref<ExTMPUI> _aboutTmp;
    Ref<Animator> _portraitAnimator;
    std::vector<Ref<ItemCell>> _rewardItemCellArray;
    Colour _notreceivableColor;
    Colour _receivableColor;
    std::string _rewardNotReceivedIconId;
    std::string _rewardReceivedIconId;
    Ref<Image> _rewardReceivedImage;
    Ref<UICharacterGuideBreakPopup> _uICharacterGuideBreakPopup;
    Ref<ExTMPUI> _breakthrouhTMP;

    SharedList<GuideCharacterCellData> _dataList;
    std::vector<Ref<GuideCharacterCell>> _cellList;
    int _selectedIndex = 0;
    OrderedMap<int, int> _breakthroughDic;  // by the hero's place in the guide
};
