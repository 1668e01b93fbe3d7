/*
 * Forms the team for a stage, in one of two ways. Outside stories, swaps and automatic teams are
 * saved to the current preset, which is then read back from the player's state and drawn. In a
 * story the screen works on a copy of the selected team and writes it back on start. Show reads
 * the options first, as stage, content and preset come from them. After that `currentSarnTeam` is
 * what the drawing, the checks and the clicks share, so it has to be set before UpdateUI runs.
 */
#include "screens/team/UITeam.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/team/TeamRules.h"
#include "screens/team/TeamSlot.h"
#include "screens/team/TeamWidgets.h"
#include "screens/team/UITeamOrganizationPopup.h"
#include "screens/team/UITeamQuickOrganizationPopup.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/battle/Team_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/dialogs/PlaceholderScreens.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UITeam::Init() {
    UIBase::Init();
    for (const auto& place : _teamSlotParent) place->Init(*this);
    // Closing either popup loads the preset anew, because SetPresetIndex takes the team from the
    // player's state.
    _quickPopup->CloseCallback = _organizationPopup->CloseCallback = [this] { FirstSetting(); };
}

void UITeam::Show(const UIOptions& options) {
    Player().OrganizationInfo.SetUpLastSelectPreset();
    ReadOptions(options);
    _requiredSarnTids.clear();
    if (IsStory()) SetupStoryTeam();
    _quickPopup->Reset();
    _organizationPopup->Reset();
    FirstSetting();
    SetRecommandElemental();
    // Comes after the setup, as it asks about the helper of the team chosen there. The empty
    // function means that nothing follows if he stays.
    CheckChangeHelper({});
}

void UITeam::ReadOptions(const UIOptions& options) {
    _closeCallback = options.Get(UIOption::Callback).Get<std::function<void()>>();
    _stageData = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // Without a stage the screen works on the presets of the main stages.
    _contentType = _stageData ? _stageData->contents_type_id : Consts::CONTENTS_TYPE_ID::stage_main;
    _currentPresetIndex =
        options.Get(UIOption::Index).Get(Player().OrganizationInfo.GetPresetIndex(_contentType));
}

void UITeam::Refresh() {
    UIBase::Refresh();
    FirstSetting();
    if (_organizationPopup->ActiveSelf()) _organizationPopup->Refresh();
    if (_quickPopup->ActiveSelf()) _quickPopup->Refresh();
}

void UITeam::Close(bool needCached) {
    Call(_closeCallback);
    UIBase::Close(needCached);
}

void UITeam::SetupStoryTeam() {
    for (const auto& [slot, row] : Tables().Team_Table().GetGroupData(_stageData->stage_team_apply))
        _requiredSarnTids.insert(row->chracter_pc_id);
    // Keeps the selected team itself and edits a copy. The start writes the copy back into this
    // same object, so whoever else holds it sees the new team.
    _storyTeam = Player().OrganizationInfo.SelectedTeam;
    currentSarnTeam = std::make_shared<SarnTeamData>(*_storyTeam);
    // Called just for its toast: the player hears on opening that the team is empty or made up of
    // helpers alone. The result stops nothing here.
    CheckPossibleStart(*currentSarnTeam);
}

void UITeam::FirstSetting() {
    _presetButtons->SetActive(!IsStory());
    SetShown(_formingButtons, !IsStory());
    if (IsStory())
        UpdateUI();
    else
        SetPresetIndex(_currentPresetIndex);
}

void UITeam::SetPresetIndex(int index) {
    const int count = OrganizationInfo::GetContentTeamCount(_contentType);
    // An index out of range falls back to the first preset: with 5 presets, both 7 and -1 give 0.
    _currentPresetIndex = index >= 0 && index < count ? index : 0;
    currentSarnTeam = Player().OrganizationInfo.GetTeam(_contentType, _currentPresetIndex);
    // A preset without a team gets an empty one, as the drawing and the clicks use the team
    // without a null check. It belongs to this screen until SaveCurrentPreset stores it.
    if (!currentSarnTeam) currentSarnTeam = std::make_shared<SarnTeamData>();
    UpdateUI();
}

void UITeam::UpdatePresetCards() {
    const auto presets = Player().OrganizationInfo.GetPreset(_contentType);
    ShowFirst(_presetCards, static_cast<int>(presets.size()));
    // Stops at the shorter of the two lists: 5 presets and 3 cards fill the cards 0 to 2.
    for (int at = 0; at < std::min(std::ssize(presets), std::ssize(_presetCards)); ++at)
        _presetCards[at]->Init(at, *presets[at], at == _currentPresetIndex);
    ExtensionMethod::ToTableText(*_presetNameTMP, "str_ui_line_team", {_currentPresetIndex + 1});
}

void UITeam::StepPreset(int step) {
    const int count = OrganizationInfo::GetContentTeamCount(_contentType);
    // Adding the count keeps the remainder from going negative. Of 5 presets, a step of -1 from 0
    // gives (0 - 1 + 5) % 5 = 4, and a step of 1 from 4 gives 0. This holds for steps down to
    // -count.
    if (count > 0) SetPresetIndex((_currentPresetIndex + step + count) % count);
}

void UITeam::UpdateUI() {
    // An open choice refers to the slots as they were before, so each redraw closes it.
    _storyChoice->Close();
    UpdatePresetCards();
    UpdateTeamSlot();
    // No slot has the index -1, so this takes the highlight off all of them.
    UpdateCharacterSelectSlot(-1);
    SetEventStageInfo();
}

void UITeam::UpdateTeamSlot() {
    TeamRules::ShowPower(*_powerTMP, *currentSarnTeam, _stageData);
    for (const auto& place : _teamSlotParent) {
        // A place asks for the hero of its own SlotIndex, so the order of the places in the layout
        // does not matter.
        place->Slot().SetSlot(currentSarnTeam->SarnInfos.at(place->SlotIndex()), _contentType);
        place->UpdateUI();
    }
}

void UITeam::UpdateCharacterSelectSlot(int index) {
    for (const auto& place : _teamSlotParent) place->UpdateSelectEffect(place->SlotIndex() == index);
}

void UITeam::SetRecommandElemental() {
    const auto styles = _stageData ? _stageData->s_character_style : std::vector<std::string>();
    _recommendObj->SetActive(!styles.empty());
    ShowFirst(_elementalIMGs, static_cast<int>(styles.size()));
    for (std::size_t at = 0; at < std::min(styles.size(), _elementalIMGs.size()); ++at) {
        // A style that is no known attribute becomes `none` but still takes up its icon, which
        // keeps icons and styles in step.
        const auto attribute = Parse<Consts::ATTRIBUTE>(styles[at]).value_or(Consts::ATTRIBUTE::none);
        ExtensionMethod::SarnCharacterPropertyIcon(*_elementalIMGs[at], attribute, 1);
    }
}

void UITeam::SetEventStageInfo() {
    _eventbonusObj->SetActive(_contentType == Consts::CONTENTS_TYPE_ID::event_main);
    // Beyond this line the content is event_main. ReadOptions takes that value from a stage row
    // only, so `_stageData` is not null below.
    if (!_eventbonusObj->ActiveSelf()) return;
    const auto& event = Tables().Event_Story_Table().GetEventData(_stageData->theme_id);
    if (const auto* item = Tables().Item_Table().TryGetData(event.event_bonus_item))
        ExtensionMethod::SetSprite(*_eventItem, item->icon_id);
    _eventBonusTMP->SetText(TeamRules::EventBonusText(event.tid, currentSarnTeam.get()));
}

void UITeam::UpdateChangeTeamSlot(int first, int second) {
    std::swap(currentSarnTeam->SarnInfos.at(first), currentSarnTeam->SarnInfos.at(second));
    // The story branch draws for itself. The other one is drawn by SetPresetIndex at the end of
    // SaveCurrentPreset.
    if (IsStory())
        UpdateUI();
    else
        SaveCurrentPreset(currentSarnTeam);
}

void UITeam::OnClickAutoOrganizationButton() {
    // In the raid each hero fights once.
    const CharacterInfo& roster = Player().CharacterInfo;
    const bool isRaid = _contentType == Consts::CONTENTS_TYPE_ID::total;
    auto heroes = isRaid ? roster.GetCombatSortToAvailable() : roster.GetAllSarn();
    // Replaces the whole preset, including heroes that the player has placed by hand.
    SaveCurrentPreset(ExtensionMethod::GetStrongerCharacterTeam(heroes, TeamRules::SlotCount));
}

void UITeam::SaveCurrentPreset(std::shared_ptr<SarnTeamData> team) {
    // The order counts: the team has to be in place before SaveTeam, which gets just the content
    // and the index, and SetPresetIndex then reads it back for drawing.
    Player().OrganizationInfo.SetTeam(_contentType, _currentPresetIndex, std::move(team));
    Player().OrganizationInfo.SaveTeam(_contentType, _currentPresetIndex, {});
    SetPresetIndex(_currentPresetIndex);
}

void UITeam::OnClickStoryCharacterBtn(const Hero& hero) {
    auto& heroes = currentSarnTeam->SarnInfos;
    // Looks for the id rather than the slot, as the story's version of a hero and the player's own
    // share it. The new version takes over the same slot; if nobody matches, the team stays as it
    // is.
    const auto like =
        std::ranges::find_if(heroes, [&](const Hero& one) { return one && one->Tid == hero->Tid; });
    if (like != heroes.end()) *like = hero;
    UpdateUI();
}

int UITeam::HelperInTeamSlotCount(const SarnInfo& hero) const {
    // A hero who is no helper takes up no helper's place, so he gets 0 even if the team has a
    // helper.
    if (hero.CharacterUseType != CHARACTER_USE_TYPE::Helper) return 0;
    return static_cast<int>(currentSarnTeam->GetHelperTids().size());
}

bool UITeam::IsOrganizable() const {
    if (!_stageData) return true;
    // A single row with `team_add` 1 is enough for a no. Without a stage or without rows the
    // answer is yes.
    for (const auto& [slot, row] : Tables().Team_Table().GetGroupData(_stageData->stage_team_apply))
        if (row->team_add == 1) return false;
    return true;
}

bool UITeam::CheckPossibleStart(const SarnTeamData& team) {
    if (team.HasSarn() && !team.IsOnlyHelper()) return true;
    // The toast tells the two failures apart: a team of helpers alone, or nobody at all.
    Toast(team.HasSarn() ? "str_ui_team_formation_error_02" : "str_ui_part_error_001");
    return false;
}

void UITeam::CheckChangeHelper(std::function<void()> unchanged) {
    using enum TeamRules::HelperVerdict;
    const Hero helper = currentSarnTeam->Helper();
    // The callback holds on to the team and the helper it asked about. If another preset is on
    // show when the verdict comes, the removal still reaches the right team.
    TeamRules::CheckHelper(helper,
                           Guard(this, [=, this, team = currentSarnTeam](TeamRules::HelperVerdict verdict) {
                               // Only this verdict lets the caller's action go on. After any other
                               // the screen is redrawn and the action is dropped, so the player
                               // sees the changed team and has to click again.
                               if (verdict == Stays) return Call(unchanged);
                               if (verdict == Replaced) TeamRules::RemoveHelper(*team, *helper);
                               UpdateUI();
                           }));
}

void UITeam::OnClickSubmit() {
    CheckChangeHelper([this] {
        // The screen may be hidden by the time the verdict comes, and going back then would leave
        // some other screen.
        if (!ActiveInHierarchy() || !CheckPossibleStart(*currentSarnTeam)) return;
        Player().OrganizationInfo.SetLastPreset(_contentType, _currentPresetIndex);
        UIManager::Instance()->GoBack();
    });
}

void UITeam::OnclickStartBattleSceneLoad() {
    OrganizationInfo& teams = Player().OrganizationInfo;
    if (_contentType == Consts::CONTENTS_TYPE_ID::total && currentSarnTeam->IsContainsUsedTotal())
        return Toast("str_content_total_character_error");
    if (IsStory()) {
        // A story insists on a hero in its first slot, while other content asks only that the team
        // is not empty.
        if (!currentSarnTeam->SarnInfos.front()) return Toast("str_ui_formation_error_01");
        *_storyTeam = *currentSarnTeam;
        return UIManager::Instance()->GoBack();
    }
    if (currentSarnTeam->IsEmpty()) return Toast("str_ui_formation_error");
    // Going back waits for the answer to the save, and happens only if this screen is still
    // showing. The last preset is noted below without waiting.
    teams.SavePreset(_contentType, Guard(this, [this](JToken) {
                         if (ActiveInHierarchy()) UIManager::Instance()->GoBack();
                     }));
    teams.SetLastPreset(_contentType, _currentPresetIndex);
}

void UITeam::OnClickTeamSlot(const Hero& hero, int slotIndex) {
    if (IsStory()) return OfferStoryChoice(hero, slotIndex);
    _organizationPopup->Show({_contentType, _currentPresetIndex, TeamRules::EventOf(_stageData)}, slotIndex,
                             hero);
}

void UITeam::OfferStoryChoice(const Hero& hero, int slotIndex) {
    SarnTeamData cast;
    // Builds the story's own cast afresh, since the slot may already hold the player's version of
    // the hero.
    cast.SetStoryTeam(_stageData->stage_team_apply, false);
    const auto lent = std::ranges::find_if(
        cast.SarnInfos, [&](const Hero& one) { return one && hero && one->Tid == hero->Tid; });
    const Hero own = hero ? Player().CharacterInfo.GetSarn(hero->Tid) : nullptr;
    // A choice needs two versions of the same hero, the story's and the player's own. An empty
    // slot ends here too, as `own` is then null.
    if (!own || lent == cast.SarnInfos.end()) return Toast("str_ui_team_story_fixed");
    // Stays lit until a choice is made, as OnClickStoryCharacterBtn redraws and so clears it.
    UpdateCharacterSelectSlot(slotIndex);
    _storyChoice->SetStoryCharacterCell({*lent, own},
                                        [this](const Hero& chosen) { OnClickStoryCharacterBtn(chosen); });
}

void UITeam::OnClickShowQuickPopup() {
    _quickPopup->Show({_contentType, _currentPresetIndex, TeamRules::EventOf(_stageData)});
}

void UITeam::CloseOrgnizationPopup() { _quickPopup->Close(); }

// Lent heroes wear what their owner has given them.
void UITeam::OnClickShowQuickEquipPopup() {
    std::vector<std::string> tids;
    for (const auto& hero : currentSarnTeam->Heroes())
        if (hero->CharacterUseType == CHARACTER_USE_TYPE::None) tids.push_back(hero->Tid);
    // Outside stories the screen opens even with an empty list.
    if (IsStory() && tids.empty()) return Toast("str_ui_team_story_fixed");
    UIManager::Instance()->Show("UIQuickEquipPresetUI", {{UIOption::List, tids}});
}

void UITeam::OnClickOpenTypeInfo() { UIManager::Instance()->Show<UITypeInfoPopup>(); }
