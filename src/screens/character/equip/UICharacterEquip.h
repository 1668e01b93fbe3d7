#pragma once

#include "net/RestRequest.h"
#include "screens/character/UICharacterBase.h"
#include "state/heroes/SarnInfo.h"

#include <functional>
#include <vector>

class ExTMPUI;
class StatText;
class UICharacterEquipActiveSetUI;
class UICharacterEquipDetailStatPopup;
class UICharacterEquipItem;
class UICharacterEquipObject;
class UIRecommendEquipPopup;
class UIToggleButtonBase;

// The page of what a hero wears: six pieces and an infinity pack, in one of two presets. A slot opens the
// choice of a piece; the page can also put on the best that the player has, or take everything off.
class UICharacterEquip final : public UICharacterBase {
public:
    void OnCreated() override;
    void Show(const std::string& tid) override;
    void Close() override;
    void PutAway() override { CloseEquipDirectorObject(); }

    void UpdateUI();
    void CloseEquipDirectorObject();
    // The pack before the camera, made when it is first needed; none where the content has none.
    UICharacterEquipObject* EquipDirectorObject();

    void OnClickEquip(Consts::ITEM_TYPE slot);
    void OnClickChangeEquipPreset(int preset);
    void OnClickShowDetailStat();
    void OnClickShowRecommendPopupButton();
    void OnClickAllUnEquipButton();
    void OnRecommendEquip(const SarnInfo::Equipments& pieces);

    FIELDS(UICharacterEquip, _equipItemList, _setEffectText, _statLayer, _statNoEquipLayer, _statTextList,
           _presetButtons, _equipDetailStatPopup, _recommendEquipPopup)
    OPERATIONS(UICharacterEquip, OnClickShowDetailStat, OnClickShowRecommendPopupButton,
               OnClickAllUnEquipButton)

private:
    void ClosePopups();
    void UpdateSetOption();
    void UpdateRuntimeStat();
    // Puts on these and nothing else.
    void Wear(const SarnInfo::Equipments& pieces);

    std::vector<Ref<UICharacterEquipItem>> _equipItemList;
    std::vector<Ref<UICharacterEquipActiveSetUI>> _setEffectText;
    Ref<Object> _statLayer;
    Ref<Object> _statNoEquipLayer;
    std::vector<Ref<StatText>> _statTextList;
    std::vector<Ref<UIToggleButtonBase>> _presetButtons;
    Ref<UICharacterEquipDetailStatPopup> _equipDetailStatPopup;
    Ref<UIRecommendEquipPopup> _recommendEquipPopup;
    Ref<UICharacterEquipObject> _equipDirectObject;
    RestRequest _request;
};
