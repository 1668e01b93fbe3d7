/*
 * Runs the affection page: the level gauge, the record slots and the two tabs. Show stores the
 * hero through the base class and UpdateUI then fills everything from _characterTid, ending with
 * the tab remembered in _tabIndex. Slots and tabs report clicks through callbacks set in
 * OnCreated, and HeroRecords decides whether a record opens.
 */
#include "screens/character/affection/UICharacterLikeAbility.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "screens/character/affection/HeroRecords.h"
#include "screens/character/affection/UICharacterLikeAbilityVoice.h"
#include "screens/character/affection/UICharacterProfileCon.h"
#include "screens/character/affection/UICharacterRecordPopup.h"
#include "state/Shorthands.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

void UICharacterLikeAbilityRecordSlot::UpdateUI(const std::string& heroTid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid);
    // Slots past the hero's last record hide themselves: with 3 records, the slots with Index 0 to
    // 2 stay and the others go.
    SetActive(hero && Index < HeroRecords::Count(heroTid));
    if (!ActiveSelf()) return;
    ExtensionMethod::SetSprite(*_characterIcon, hero->char_icon_square_02);
    // Records are counted from 0 but shown from 1, so Index 0 reads "[01]".
    _recordText->SetText(Format("[0{0}]", Index + 1));
    // The alert is off here, as a mere refresh must not raise a toast for each locked record.
    _lockLayer->SetActive(!HeroRecords::IsOpen(heroTid, Index, false));
    _needLikeAbiltyLevel->SetText(ToText(HeroRecords::NeededLevel(heroTid, Index)));
}

void UICharacterLikeAbilityRecordSlot::OnClickSlot() { Call(OnClickSlotCallback, Index); }

void UICharacterLikeAbility::OnCreated() {
    for (const auto& tab : _tabs) tab->InitButton([this](int index) { OnClickTab(index); });
    for (const auto& slot : _recordSlotList)
        slot->OnClickSlotCallback = [this](int index) { OnClickRecord(index); };
}

void UICharacterLikeAbility::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    // A record left open would still show the former hero, so the popup closes before the page is
    // filled.
    _recordPopup->Close();
    UpdateUI();
}

void UICharacterLikeAbility::Close() {
    // The voice must be stopped here since it could otherwise play on after the page is gone.
    // StartOver puts the page back on the profile tab for the next opening.
    VoiceStop();
    StartOver();
    UICharacterBase::Close();
}

void UICharacterLikeAbility::UpdateUI() {
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid))
        _name->SetText(ExtensionMethod::ToTableText(hero->str));
    if (const auto* affection = Player().LikeAbilityinfo.TryGetData(_characterTid)) {
        const auto* level = Tables().LikeAbility_Level_Table().GetDataByLevel(affection->Level);
        // A level without a row needs 0, which the text below shows as the highest level. With 30
        // of 100 gained it reads "30 / 100".
        const int needed = level ? level->likeability_exp : 0;
        _likeAbilityLevelText->SetText(
            ExtensionMethod::ToTableArgs("str_ui_likeability_level", {affection->Level}));
        ShowProgress(*_likeAbilitySlider, affection->Exp, needed);
        _likeAbilitySliderText->SetText(needed > 0
                                            ? Format("{0} / {1}", affection->Exp, needed)
                                            : ExtensionMethod::ToTableText("str_ui_hero_highest_level"));
    }
    for (const auto& slot : _recordSlotList) slot->UpdateUI(_characterTid);
    // Going through the click handler shows the current tab again for the new hero and sets the
    // tab images to match.
    OnClickTab(_tabIndex);
}

void UICharacterLikeAbility::OnClickTab(int index) {
    _tabIndex = index;
    // Index 0 is the profile and every other index the voices. The layer being left is closed
    // first, which also silences a voice when the profile comes up.
    if (index == 0) {
        _voiceLayer->Close();
        _profileLayer->Show(_characterTid);
    } else {
        _profileLayer->Close();
        _voiceLayer->Show(_characterTid);
    }
    for (const auto& tab : _tabs) tab->SetOnOffImage(index);
}

void UICharacterLikeAbility::OnClickRecord(int index) {
    // Here the alert is on, so a click on a locked record tells the player what is missing.
    if (HeroRecords::IsOpen(_characterTid, index, true)) _recordPopup->Show(_characterTid, index);
}

void UICharacterLikeAbility::VoiceStop() { _voiceLayer->StopCharacterVoice(); }
