/*
 * Shows one hero's records under numbered tabs, beside the hero's portrait and personal details.
 * Show fills the fixed part, resets the tabs and then picks the starting record through
 * OnClickIndexTab, the same path that a later click takes. That path asks HeroRecords whether the
 * record is open, moves the mark between the tabs and loads the text.
 */
#include "screens/character/affection/UICharacterRecordPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/character/affection/HeroRecords.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Record_Group_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

Animator* UICharacterRecordPopupIndexButton::Anim() {
    // Without an assigned animator, the one on the same object is looked up and kept. That can
    // still be null, so callers test Anim() before they use _anim.
    if (!_anim) _anim = Get<Animator>();
    return _anim;
}

void UICharacterRecordPopupIndexButton::InitState(bool isLocked) {
    _lockLayer->SetActive(isLocked);
    _indexText->SetActive(!isLocked);
    _indexText->SetText(Format("0{0}", Index + 1));
    // Cleared so that the next UpdateSelcetState(true) counts as a change, even for the tab that
    // was marked when the pop-up was last shown.
    _isSelect = false;
    if (Anim()) _anim->Play("Off", 0, 1);
}

void UICharacterRecordPopupIndexButton::UpdateSelcetState(bool isSelect) {
    // exchange stores the new state and returns the old one, so a click on the marked tab doesn't
    // restart its animation. A locked tab returns before its state is touched.
    if (_lockLayer->ActiveSelf() || std::exchange(_isSelect, isSelect) == isSelect) return;
    if (Anim()) _anim->Play(isSelect ? "On" : "Off", 0, 0);
}

void UICharacterRecordPopupIndexButton::OnClickButton() { Call(OnClickCallback, Index); }

void UICharacterRecordPopup::OnCreated() {
    for (const auto& button : _indexButtonList)
        button->OnClickCallback = [this](int index) { OnClickIndexTab(index); };
}

void UICharacterRecordPopup::Show(const std::string& tid, int index) {
    _charTid = tid;
    SetActive(HeroRecords::IsOpen(tid, index, false));
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    if (!ActiveSelf() || !hero) return;
    const auto write = [&](ExTMPUI& text, LikeAbilityInfoType type) {
        text.SetText(ExtensionMethod::ToTableText(Tables().Character_LikeAbility_Table().GetData(tid, type)));
    };
    ExtensionMethod::SetSprite(*_characterIcon, hero->char_icon_square_02);
    _nameText->SetText(ExtensionMethod::ToTableText(hero->str));
    write(*_heightText, LikeAbilityInfoType::Height);
    write(*_birthText, LikeAbilityInfoType::Birthday);
    write(*_specialNoteText, LikeAbilityInfoType::Significant);
    for (const auto& button : _indexButtonList) {
        button->SetActive(button->Index < HeroRecords::Count(tid));
        button->InitState(!HeroRecords::IsOpen(tid, button->Index, false));
    }
    // Must follow the InitState calls, which would clear the mark that this sets.
    OnClickIndexTab(index);
}

void UICharacterRecordPopup::OnClickIndexTab(int index) {
    if (!HeroRecords::IsOpen(_charTid, index, true)) return;
    for (const auto& button : _indexButtonList) button->UpdateSelcetState(button->Index == index);
    UpdateIndex(index);
}

void UICharacterRecordPopup::UpdateIndex(int index) {
    const auto& records = Tables().Character_LikeAbility_Table()[_charTid]->text_str_group_id;
    const auto* record = Tables().Record_Group_Table().TryGetData(ItemAt(records, index));
    if (!record) return;
    // The text id counts from 1: index 0 gives str_ui_record_01.
    _titleText->SetText(ExtensionMethod::ToTableText(Format("str_ui_record_0{0}", index + 1)));
    _categoryText->SetText(ExtensionMethod::ToTableText(record->category_str));
    _characterDescText->SetText(ExtensionMethod::ToTableText(record->text_str));
    // Set anew for each record, or the text would open where the last one was left.
    _scrollRect->SetNormalisedPosition({0, 1});
}
