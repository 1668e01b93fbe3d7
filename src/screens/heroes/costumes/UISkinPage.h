#pragma once

#include "core/SharedList.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

class ExTMPUI;
class Image;
class RecycleScroll;
class SkinListCell;
struct Costume_TableData;
struct SkinListCellData;

// What the player can do with the chosen costume. `hold` is one of a hero who isn't his.
ENUM(COSTUME_STATE, hold, nothold, wearing, wear)

// The costumes of a hero, tried on by the lobby's model of him. The player can wear what he has, and is led
// to where the others are sold.
//
// Options: Tid (the hero), Data (the `Costume_TableData` to begin with), Bool (true: only looking).
class UISkinPage final : public UIBase {
public:
    UISkinPage() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    // Out of sight, it leaves the lobby's camera to others.
    void Hide() override;
    void Display() override;
    // He may have bought the costume in the store that the page led to, and looked at others there.
    void Refresh() override;

    // Shows a costume that is for sale, only to look at.
    static void ShowPreview(const Costume_TableData& costume);
    // Whether the player has a costume.
    static bool IsWearing(const Costume_TableData& costume);
    // Whether its hero wears it.
    static bool IsWorn(const Costume_TableData& costume);
    static std::string NameOf(const Costume_TableData& costume);
    void UpdateSkinInfo(const Costume_TableData& costume, int index, bool isHeld);

    void OnClickConfirm();
    void OnClickShowDetail();

    FIELDS(UISkinPage, _scroll, _nameTMP, _descTMP, _onBtnTMP, _detailBtnObj, _confirmBtn)
    OPERATIONS(UISkinPage, OnClickConfirm, OnClickShowDetail)

private:
    void StandBeforeHero();
    void LeaveHero();
    void SetCostumeLists();
    void UpdateSkinState();
    void Wear();
    void GoToStore() const;

    Ref<RecycleScroll> _scroll;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _descTMP;
    Ref<ExTMPUI> _onBtnTMP;
    Ref<Object> _detailBtnObj;
    Ref<Object> _confirmBtn;

    std::vector<Ref<SkinListCell>> _cells;
    SharedList<SkinListCellData> _cellDatas;
    std::string _characterTid;
    const Costume_TableData* _showData = nullptr;
    const Costume_TableData* _selectData = nullptr;
    bool _selectIsHold = false;
    bool _isHideBtn = false;
    bool _hasLobbyHero = false;  // it has borrowed the hero's place from the lobby itself
    COSTUME_STATE _costumeState{};
    RestRequest _change;
};

// Stands behind the page of costumes, and behind the model: the hero's name and the chosen costume.
//
// Options: Tid (the hero).
class UISkinPageBG final : public UIBase {
public:
    UISkinPageBG() { _useEscClose = false; }
    void Show(const UIOptions& options) override;
    void SetCharacterImg(const std::string& sprite);

    FIELDS(UISkinPageBG, _characterImg, _characterName)

private:
    Ref<Image> _characterImg;
    Ref<ExTMPUI> _characterName;
};
