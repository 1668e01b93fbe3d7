/*
 * Lets the player pick gifts for a hero, previews the affection they add and sends them off. There
 * are two ways in: item slots and OnClickItem add to _addExp through MaterialValueChanged, while
 * GiftItemCell reports to PlusExp and MinusExp, which keep their sum in _prevLaExp. Both draw on
 * _applyLevelSlider, against the same _needTotalExp. UpdateUI works out the totals, so it has to
 * run before either preview means anything.
 */
#include "screens/character/affection/UICharacterLikeabilityCon.h"

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/character/affection/LevelRewards.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

// The cell keeps its owner to report to, and its count starts again from 0.
void GiftItemCell::Init(UICharacterLikeabilityCon& owner, const std::string& iconId, int exp) {
    _uICharacterLikeabilityCon = &owner;
    _exp = exp;
    _addExpCnt = 0;
    _expValue->SetText(ToText(exp));
    if (const auto* item = Tables().Item_Table().TryGetData(iconId))
        ExtensionMethod::SetSprite(*_giftIcon, item->icon_id);
    ShowCount();
}

void GiftItemCell::ShowCount() {
    _useCnt->SetText(ToText(_addExpCnt));
    // The minus button shows only while there is something to take back.
    _minusBtn->SetActive(_addExpCnt > 0);
}

void GiftItemCell::Change(int by) {
    // Clicks before Init and steps below 0 are ignored. A click on plus arrives as 1 and a click
    // on minus as -1.
    if (!_uICharacterLikeabilityCon || _addExpCnt + by < 0) return;
    _addExpCnt += by;
    ShowCount();
    by > 0 ? _uICharacterLikeabilityCon->PlusExp(_exp) : _uICharacterLikeabilityCon->MinusExp(_exp);
}

void GiftItemCell::SetEnabled(bool enabled) { _addItemBtn->interactable = enabled; }

void UICharacterLikeabilityCon::Show(const std::string& tid) {
    SetActive(true);
    _characterTid = tid;
    UpdateUI();
}

void UICharacterLikeabilityCon::UpdateUI() {
    const auto hero = Player().CharacterInfo.GetSarn(_characterTid);
    if (!hero) return;
    const auto& limits = Define("qn_likeability_max_level_exp");
    // Both gauges count from level 1 through all levels. If opt_01_int is 10 and opt_02_int is
    // 100, the total is 100 * 9 = 900, and a hero at level 3 with 40 stands at 40 + 100 * 2 = 240.
    _needTotalExp = limits.opt_02_int * (limits.opt_01_int - 1);
    _currentExp = hero->LikeAbilityExp + limits.opt_02_int * (hero->LikeAbilityLevel - 1);
    for (const auto& gauge : {_levelSlider, _applyLevelSlider})
        gauge->SetMax(static_cast<float>(_needTotalExp));
    const auto gifts = Tables().Character_LikeAbility_Table().GetGiftItemList(_characterTid);
    // The shorter of the two lists sets the limit, so neither is read past its end.
    for (int index = 0; index < static_cast<int>(std::min(gifts.size(), _itemSlot.size())); ++index)
        _itemSlot[index]->Init(_characterTid, index, [this](int exp) { MaterialValueChanged(exp); });
    // Adding 0 changes no sum but redraws both gauges and the dimming with the new totals.
    MaterialValueChanged(0);
    // Rewards are expected in order of level, from the first: at level 3 the entries 0, 1 and 2
    // are marked.
    for (int level = 0; const auto& reward : _rewards) reward->SetReceived(level++ < hero->LikeAbilityLevel);
}

void UICharacterLikeabilityCon::MaterialValueChanged(int exp) {
    _addExp += exp;
    // All slots dim together once the hero's affection and the chosen gifts reach the total.
    for (const auto& slot : _itemSlot) slot->SetActiveDimmed(CheckMaxLevel());
    _levelSlider->SetValue(static_cast<float>(_currentExp));
    _applyLevelSlider->SetValue(static_cast<float>(_currentExp + _addExp));
}

void UICharacterLikeabilityCon::OnClickGiveGiftBtn() {
    // A second click while a request is still running is dropped, so the same gifts aren't sent
    // twice.
    if (!_request.Ended()) return;
    ItemEntries gifts;
    // Only slots with a count above 0 go into the request; if none has one, a toast says so and
    // nothing is sent.
    for (const auto& slot : _itemSlot)
        if (slot->AppliedCount() > 0) gifts.push_back(CountedItem(slot->ItemTid(), slot->AppliedCount()));
    if (gifts.empty()) return Toast("str_ui_stage_failed_not_selected");
    // UpdateUI is handed along as the callback, to read the hero's level and affection anew.
    _request =
        Session().RequestCharacterAddLikeAbility(_characterTid, gifts, Guard(this, [this] { UpdateUI(); }));
}

void UICharacterLikeabilityCon::OnClickItem(int index) {
    const auto gifts = Tables().Character_LikeAbility_Table().GetGiftItemList(_characterTid);
    // The index comes from a layout, so it is checked at both ends before the gift's value is
    // added.
    if (index >= 0 && index < std::ssize(gifts)) MaterialValueChanged(gifts[index].ItemExpValue);
}

void UICharacterLikeabilityCon::PlusExp(int exp) {
    if (_prevLaExp > _needTotalExp) {
        for (const auto& gift : _giftItems) gift->Disable();
        return;
    }
    _prevLaExp += exp;
    ShowAddedExp();
}

void UICharacterLikeabilityCon::MinusExp(int exp) {
    if (_prevLaExp < _needTotalExp)
        for (const auto& gift : _giftItems) gift->Enable();
    _prevLaExp -= exp;
    ShowAddedExp();
}

// Plus and minus both end here. The gauge and the text show the same sum: 240 of 900 reads
// "240/900".
void UICharacterLikeabilityCon::ShowAddedExp() {
    if (_addExpAnim) _addExpAnim->SetEnabled(true);
    if (_lvTxtAnim) _lvTxtAnim->SetBool("IsShow", true);
    _applyLevelSlider->SetMax(static_cast<float>(_needTotalExp));
    _applyLevelSlider->SetValue(static_cast<float>(_prevLaExp));
    _addLevelVal->SetText(Format("{0}/{1}", _prevLaExp, _needTotalExp));
}
