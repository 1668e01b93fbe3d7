/*
 * Lets the player choose how each aimed step of a hero's skills is targeted. Show makes sure that
 * the hero's record holds choices, saved ones or those of the table, and then data flows down:
 * ShowSkills lists the skills, MainTabTouch lists the steps of one, SubTabTouch picks a step, and
 * UpdateSettingButton draws its options. The chosen skill and step are kept in _mainState and
 * _step, which tell SettingButtonEvent what to change. Changes go straight into the record; Save
 * stores them, and closing goes back to what is stored.
 */
#include "screens/character/skill/UICustomeSkill.h"

#include "combat/units/AISkillUser.h"
#include "core/text/TextHelpers.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/ui/Canvas.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/SkillCells.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using Consts::SKILL_ACTION_TYPE;
using Consts::SKILL_CATEGORY;
using enum CharacterState;

namespace {

// In the order of the list.
constexpr std::pair<CharacterState, SKILL_CATEGORY> AimedSkills[] = {{Skill1, SKILL_CATEGORY::Normal},
                                                                     {Skill2, SKILL_CATEGORY::ActiveA},
                                                                     {Skill3, SKILL_CATEGORY::ActiveB},
                                                                     {Skill4, SKILL_CATEGORY::Special}};

// Finds the hero's skill of this category and returns all rows of its connect group. A hero
// without a row, or a category without a known skill, gives an empty list, which counts as no
// choice.
RowList<Skill_TableData> StepsOf(const SarnInfo& hero, SKILL_CATEGORY category) {
    const auto* row = hero.Row();
    const auto* skill = row ? Tables().Skill_Table().TryGetData(row->GetSkill(category)) : nullptr;
    return skill ? Tables().Skill_Table().GetConnectSkills(skill->skill_connect_group)
                 : RowList<Skill_TableData>();
}

// The others only follow a step that was aimed.
bool IsAimed(const Skill_TableData& step) {
    return step.skill_atk_type == Consts::SKILL_ATK_TYPE::a_normal ||
           step.skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo;
}

// Not for a normal attack, nor for a skill that begins with the press, which the hero's unit knows.
bool CanStopTime(const SarnInfo& hero, CharacterState slot) {
    // Each link may be missing: the hero's row, the template of its unit, or the skill user on it.
    // The answer is then no, and the option is drawn as not possible.
    const auto unit = hero.Row() ? Assets::Current().Load<Template>(hero.Row()->prefab_name) : nullptr;
    const auto* caster = unit ? unit->Root().Get<AISkillUser>() : nullptr;
    return slot != Skill1 && caster && caster->CanAimInSlowMotion(slot);
}

}  // namespace

bool UICustomeSkill::HasChoice(const std::string& heroTid, SKILL_CATEGORY category) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    // The category must be one of the four in AimedSkills, which also rules out None, and at least
    // one of its steps must be aimed. Show relies on both this and the check for the hero.
    return hero &&
           std::ranges::count(AimedSkills, category, &std::pair<CharacterState, SKILL_CATEGORY>::second) >
               0 &&
           std::ranges::any_of(StepsOf(*hero, category), [](const auto* step) { return IsAimed(*step); });
}

void UICustomeSkill::SetCustomeSkill(SarnInfo& hero, CharacterState slot,
                                     const std::vector<const Skill_TableData*>& steps) {
    OrderedMap<int, SarnInfo::CustomeSkillKeyData> keys;
    // Steps keep their number in the whole skill, even if some are left out. If the steps 0 and 2
    // are aimed and 1 is not, the keys are 0 and 2.
    for (int step = 0; step < std::ssize(steps); ++step)
        if (const Skill_TableData& row = *steps[step]; IsAimed(row))
            keys.Set(step, {row.tid, row.skill_action_type, step});
    hero.CustomeSkillKey.Set(slot, std::move(keys));
}

void UICustomeSkill::Init() {
    // The first call sets the flag and goes on; later ones return here, so the scrolls and cells
    // are set up once.
    if (std::exchange(_isInit, true)) return;
    _mainScroll->Init();
    _subScroll->Init();
    _mainCells = _mainScroll->GetCellToList<CustomeSkillKeyMainCell>();
    _subCells = _subScroll->GetCellToList<CustomeSkillKeySubCell>();
    // The cells are handed the lists here, while these are still empty. ShowSkills and
    // MainTabTouch later clear and refill the same lists rather than pass new ones.
    for (const auto& cell : _mainCells) cell->SetCellData(_mainCellDatas);
    for (const auto& cell : _subCells) cell->SetCellData(_subCellDatas);
}

void UICustomeSkill::Show(const std::string& heroTid, SKILL_CATEGORY category) {
    // From here on the hero is known to exist and the category to be in AimedSkills, so the
    // results below are used without further checks.
    if (!HasChoice(heroTid, category)) return;
    SetActive(true);
    Init();
    _sarnInfo = Player().CharacterInfo.GetSarn(heroTid);
    // With nothing saved, all four skills are filled from the table, not only the one asked for,
    // since the list offers the others as well.
    if (!_sarnInfo->LoadCustomeSkillKey())
        for (const auto& [slot, skill] : AimedSkills)
            SetCustomeSkill(*_sarnInfo, slot, StepsOf(*_sarnInfo, skill));
    const auto* chosen =
        std::ranges::find(AimedSkills, category, &std::pair<CharacterState, SKILL_CATEGORY>::second);
    ShowSkills(chosen->first);
}

void UICustomeSkill::ShowSkills(CharacterState selected) {
    _mainCellDatas.clear();
    int position = 0;
    for (const auto& [slot, skill] : AimedSkills) {
        const auto* steps = _sarnInfo->CustomeSkillKey.Find(slot);
        if (!steps || steps->empty()) continue;
        // The position counts listed skills only. If Skill2 has no aimed steps, Skill3 stands at
        // position 1 and not 2.
        if (slot == selected) position = static_cast<int>(_mainCellDatas.size());
        _mainCellDatas.push_back(std::make_shared<CustomeSkillKeyMainData>(CustomeSkillKeyMainData{
            slot, steps->begin()->second.Tid,
            [this](int index, CharacterState touched) { MainTabTouch(index, touched); }}));
    }
    // The list must be complete by now, as its size sets the number of cells. The touch afterwards
    // marks the chosen one and fills the steps.
    _mainScroll->ActivateCells(static_cast<int>(_mainCellDatas.size()));
    MainTabTouch(position, selected);
}

void UICustomeSkill::MainTabTouch(int position, CharacterState slot) {
    // Set before the steps are touched, because SubTabTouch looks them up by this state.
    _mainState = slot;
    for (const auto& cell : _mainCells) cell->ViewSwitch(cell->DataIndex() == position);
    _subCellDatas.clear();
    for (const auto& [step, key] : _sarnInfo->CustomeSkillKey[slot])
        _subCellDatas.push_back(std::make_shared<CustomeSkillKeySubData>(
            CustomeSkillKeySubData{key.SkillActionType, [this](int index) { SubTabTouch(index); }}));
    _subScroll->ActivateCells(static_cast<int>(_subCellDatas.size()));
    _subScroll->FocusLine(0);
    SubTabTouch(0);
}

void UICustomeSkill::SubTabTouch(int position) {
    for (const auto& cell : _subCells) cell->ViewSwitch(cell->DataIndex() == position);
    const auto& steps = _sarnInfo->CustomeSkillKey[_mainState];
    // A position beyond the list, such as 0 for a skill without steps, leaves the chosen step as
    // it was.
    if (position >= std::ssize(steps)) return;
    // Turns the row in the list into the step's own number: with the keys 0 and 2, row 1 is step
    // 2. SettingButtonEvent needs that number to find the entry.
    const auto& [step, key] = *std::next(steps.begin(), position);
    _step = step;
    UpdateSettingButton(key.SkillActionType);
}

// A skill with an aim of its own leaves no choice.
void UICustomeSkill::UpdateSettingButton(SKILL_ACTION_TYPE aim) {
    // The normal attack can be set whatever its present aim. Other skills can be set only if their
    // aim is one of the tabs; with any other aim, all tabs are closed.
    const bool hasChoice = _mainState == Skill1 || _settingTabs.Contains(aim);
    for (const auto& [type, look] : _settingTabs) {
        const bool isClosed =
            !hasChoice || (type == SKILL_ACTION_TYPE::time_stop && !CanStopTime(*_sarnInfo, _mainState));
        // Exactly one of the three looks applies to a tab: closed, chosen, or open but not chosen.
        // An aim that can't be used is thus drawn as closed even if the record holds it.
        SetShown(look.Diable, isClosed);
        SetShown(look.On, !isClosed && type == aim);
        SetShown(look.Off, !isClosed && type != aim);
        if (look.CanvasGroup) look.CanvasGroup->interactable = !isClosed;
    }
    const auto lines = [](const char* first, const char* second) {
        return ExtensionMethod::ToTableText(first) + "\n" + ExtensionMethod::ToTableText(second);
    };
    // An aim outside these three leaves the text empty, which also clears the lines of the step
    // shown before.
    std::string text;
    if (aim == SKILL_ACTION_TYPE::auto_aim) text = lines("str_ui_skill_custom_07", "str_ui_skill_custom_08");
    if (aim == SKILL_ACTION_TYPE::manual) text = lines("str_ui_skill_custom_09", "str_ui_skill_custom_10");
    if (aim == SKILL_ACTION_TYPE::time_stop) text = lines("str_ui_skill_custom_11", "str_ui_skill_custom_12");
    _subContext->SetText(text);
}

void UICustomeSkill::SettingButtonEvent(SKILL_ACTION_TYPE aim) {
    // Written into the hero's record at once, so moving to another step or skill keeps the change
    // while the window is open.
    _sarnInfo->CustomeSkillKey[_mainState][_step].SkillActionType = aim;
    UpdateSettingButton(aim);
}

void UICustomeSkill::Save() {
    // Stored before the window is hidden, because the closing below reads the stored choice back
    // and would otherwise not find the new one.
    _sarnInfo->SaveCustomeSkillKey();
    SetActive(false);
}

// Runs also when the window goes in another way, such as with its page.
void UICustomeSkill::OnClickCloseAim() {
    SetActive(false);
    // Emptying the field makes a second run harmless, as it finds no hero. The local pointer keeps
    // the record alive for the rest of this one.
    const auto hero = std::exchange(_sarnInfo, nullptr);
    // Without a saved choice, the next battle or the next showing takes the table's again.
    if (hero && RestApiManager::IsInstance() && !hero->LoadCustomeSkillKey()) hero->CustomeSkillKey.clear();
}
