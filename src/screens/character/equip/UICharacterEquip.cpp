/*
 * Runs the page on which a hero's equipment is seen and changed. UpdateUI draws slots, pack,
 * presets, set effects and stats from _charInfo, and copes with there being no hero. Changes go to
 * the server first, and the page is drawn again from the callback of the request. Changing the
 * preset and wearing pieces share _request, so neither can start while the other is under way.
 */
#include "screens/character/equip/UICharacterEquip.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/character/equip/EquipPopups.h"
#include "screens/character/equip/EquipWidgets.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

using Consts::ITEM_TYPE;

void UICharacterEquip::OnCreated() {
    for (const auto& slot : _equipItemList) slot->SetCallback([this](ITEM_TYPE type) { OnClickEquip(type); });
    for (const auto& button : _presetButtons)
        button->InitButton([this](int preset) { OnClickChangeEquipPreset(preset); });
    _recommendEquipPopup->SetCallback(
        [this](const SarnInfo::Equipments& pieces) { OnRecommendEquip(pieces); });
}

void UICharacterEquip::ClosePopups() {
    _equipDetailStatPopup->Close();
    _recommendEquipPopup->Close();
}

void UICharacterEquip::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    // The pop-ups may still show the hero that was on the page before.
    ClosePopups();
    // The pack is fetched before UpdateUI, which fills it only if it exists.
    if (EquipDirectorObject()) _equipDirectObject->Hang();
    UpdateUI();
}

void UICharacterEquip::Close() {
    CloseEquipDirectorObject();
    UICharacterBase::Close();
}

void UICharacterEquip::UpdateUI() {
    for (const auto& slot : _equipItemList)
        slot->SetItemData(_charInfo ? _charInfo->GetEquipment(slot->ItemType()) : nullptr);
    if (_equipDirectObject)
        _equipDirectObject->UpdateInfinityPackData(
            _charInfo ? _charInfo->GetEquipment(ITEM_TYPE::infinity_pack).get() : nullptr);
    // Presets count from 0, so -1 matches no button when there is no hero.
    for (const auto& button : _presetButtons)
        button->SetOnOffImage(_charInfo ? _charInfo->SelectPreset() : -1);
    UpdateSetOption();
    UpdateRuntimeStat();
}

void UICharacterEquip::UpdateSetOption() {
    const auto sets =
        _charInfo ? _charInfo->GetSetEffectList() : std::vector<const Equipment_Set_TableData*>();
    // Every line stays visible: with three lines and one set, the first line names the set and the
    // other two show their inactive look. Sets beyond the last line aren't shown.
    for (std::size_t line = 0; line < _setEffectText.size(); ++line) {
        _setEffectText[line]->Active(true);
        _setEffectText[line]->SetEffectText(line < sets.size() ? sets[line] : nullptr);
    }
}

void UICharacterEquip::UpdateRuntimeStat() {
    const auto stats = _charInfo ? _charInfo->GetOnlyEquipStat() : SarnInfo::StatValues();
    _statLayer->SetActive(!stats.empty());
    _statNoEquipLayer->SetActive(stats.empty());
    for (const auto& line : _statTextList) {
        // A stat that the equipment doesn't raise must come back as 0 here, which hides its line.
        const float value = stats.Get(line->StatApply());
        line->SetActive(value > 0);
        if (value > 0)
            line->UpdateStatForUserAbility(line->StatApply(), ExtensionMethod::GetOptType(line->StatApply()),
                                           value);
    }
}

UICharacterEquipObject* UICharacterEquip::EquipDirectorObject() {
    return CameraProp::Needed(_equipDirectObject, "UICharacterEquipObject");
}

void UICharacterEquip::CloseEquipDirectorObject() {
    // Uses the member and not EquipDirectorObject(), which would make the pack merely to close it.
    if (_equipDirectObject) _equipDirectObject->Close();
}

void UICharacterEquip::OnClickEquip(ITEM_TYPE slot) {
    // The hero's table row is required as well, not just the hero. The opened screen gets the
    // slot, hero, attribute and current preset, so that it works on the same preset as this page.
    if (!_charInfo || !_charInfo->Row()) return;
    UIManager::Instance()->Show("UIEquipmentEquip", {{UIOption::EnumType, slot},
                                                     {UIOption::Name, _characterTid},
                                                     {UIOption::EnumType2, _charInfo->GetAttribute()},
                                                     {UIOption::Index, _charInfo->SelectPreset()}});
}

void UICharacterEquip::OnClickChangeEquipPreset(int preset) {
    if (!_charInfo || !_request.Ended() || _charInfo->SelectPreset() == preset) return;
    // The callback holds the hero itself, so the preset reaches the hero it was asked for even if
    // the page has moved on to another. The page is held as a Ref and tested, as it may be gone by
    // then.
    _request = Session().SetPreset({{{_characterTid, preset}}}, [page = Ref(this), hero = _charInfo, preset] {
        // Must come before UpdateUI, which reads the selected preset and its pieces from the hero.
        hero->UpdateTotalEquipToPreset(preset);
        // The player sees presets counted from 1, so preset 0 is announced as 1.
        Toast(ExtensionMethod::ToTableArgs("str_ui_preset_change_01", {preset + 1}));
        if (page) page->UpdateUI();
    });
}

void UICharacterEquip::OnClickShowDetailStat() {
    if (_charInfo) _equipDetailStatPopup->Show(*_charInfo);
}

void UICharacterEquip::OnClickShowRecommendPopupButton() {
    if (_charInfo) _recommendEquipPopup->Show(_charInfo);
}

void UICharacterEquip::OnClickAllUnEquipButton() {
    // An empty set of pieces makes Wear send an empty id for each slot; a hero who wears nothing
    // causes no request.
    if (_charInfo && !_charInfo->GetEquipments().empty()) Wear({});
}

void UICharacterEquip::OnRecommendEquip(const SarnInfo::Equipments& pieces) {
    const auto isWorn = [&](const auto& entry) {
        return _charInfo->GetEquipment(entry.first) == entry.second;
    };
    // Compares the pieces themselves, not their stats. all_of is also true for an empty
    // recommendation, which therefore ends here and doesn't reach Wear, where it would undress the
    // hero.
    if (std::ranges::all_of(pieces, isWorn)) return Toast("str_ui_hero_recommend_worn");
    Wear(pieces);
}

// The server replaces the whole preset at once, so a refusal leaves the hero what he wears.
void UICharacterEquip::Wear(const SarnInfo::Equipments& pieces) {
    if (!_charInfo || !_request.Ended()) return;
    const auto idOf = [&](ITEM_TYPE slot) {
        const auto piece = pieces.Get(slot);
        // An empty id stands for an empty slot, so a slot missing from pieces is cleared and not
        // left as it was.
        return piece ? piece->Uid : std::string();
    };
    std::array<std::string, 6> ids;
    // The place in the array is the slot: ids[0] belongs to IntToItemType(0), and so on up to 5.
    // The infinity pack travels apart from these six.
    for (int slot = 0; slot < std::ssize(ids); ++slot) ids[slot] = idOf(Utils::IntToItemType(slot));
    _request = Session().EquipTotals(_charInfo->SelectPreset(), _characterTid, ids,
                                     idOf(ITEM_TYPE::infinity_pack), Guard(this, [this] { UpdateUI(); }));
}
