/*
 * Runs two pop-ups of the equipment page. One adds up the stats of all worn pieces and lists basic
 * and awakening sums apart. The other passes the hero and the chosen type to the recommendation
 * and hands the resulting pieces to the callback set by the page.
 */
#include "screens/character/equip/EquipPopups.h"

#include "core/Call.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "ui/helpers/Shown.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/StatText.h"

void UICharacterEquipDetailStatPopup::Show(const SarnInfo& hero) {
    SetActive(true);
    // A line that is shown again starts its sum anew.
    SetShown(_defalutStatTextList, false);
    SetShown(_awakenStatTextList, false);
    SarnInfo::StatValues basic, awakened;
    const auto add = [](SarnInfo::StatValues& sums, const SarnInfo::StatValues& stats) {
        // Pieces that share a stat are merged: 10 from one and 15 from another give 25. This
        // relies on Get yielding 0 for a stat that has no sum yet.
        for (const auto& [stat, value] : stats) sums.Set(stat, sums.Get(stat) + value);
    };
    for (const auto& [slot, piece] : hero.GetEquipments()) {
        if (!piece) continue;
        add(basic, piece->GetReinforceBasicStats());
        add(awakened, piece->GetTierStat());
    }

    _defaultStatActiveLayer->SetActive(!basic.empty());
    _defaultStatNoActiveLayer->SetActive(basic.empty());
    // Each of these lines has a fixed stat and stays hidden if no piece gives it.
    for (const auto& line : _defalutStatTextList)
        if (const auto stat = line->StatApply(); basic.Contains(stat))
            line->UpdateStat(stat, ExtensionMethod::GetOptType(stat), basic.Get(stat));

    _awakenStatActiveLayer->SetActive(!awakened.empty());
    _awakenStatNoActiveLayer->SetActive(awakened.empty());
    for (std::size_t place = 0; const auto& [stat, value] : awakened) {
        // These lines take the stats in the order of the sums, and stats beyond the last line are
        // left out.
        if (place == _awakenStatTextList.size()) break;
        _awakenStatTextList[place++]->UpdateStatToDetailEquipStat(stat, ExtensionMethod::GetOptType(stat),
                                                                  value);
    }
    // Comes last, once it is settled which lines are shown.
    for (const auto& group : _layoutGroupList) group->UpdateLayoutGroup();
}

void UIRecommendEquipPopupButton::OnClickButton() { Call(OnClickCallback, _type); }

void UIRecommendEquipPopup::OnCreated() {
    for (const auto& button : _buttonList)
        button->OnClickCallback = [this](Consts::RECOMMEND_TYPE_ID type) { OnButtonClickCallback(type); };
}

void UIRecommendEquipPopup::Show(std::shared_ptr<SarnInfo> hero) {
    _charInfo = std::move(hero);
    SetActive(true);
}

void UIRecommendEquipPopup::UpdateButtonUI(bool isInitial) {
    // _selectType holds a value even before the first choice, so isInitial is needed to keep a
    // button of that type from being marked.
    for (const auto& button : _buttonList) button->UpdateOnImage(!isInitial && button->Type() == _selectType);
}

void UIRecommendEquipPopup::OnButtonClickCallback(Consts::RECOMMEND_TYPE_ID type) {
    _selectType = type;
    Close();
    // Without a hero or a recommendation nothing is submitted, though the pop-up has closed by
    // then.
    if (const auto pieces = _charInfo ? _charInfo->GetRecomendEquipDict(type) : std::nullopt)
        Call(_onSubmitCallback, *pieces);
}
