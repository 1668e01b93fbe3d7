/*
 * Writes one stat as text: a base value, an optional bonus and an optional next value. The update
 * methods take their numbers from a hero's runtime stats, the character tables or the caller, and
 * most work on the _statApply set in the layout, while those with a stat parameter name the line
 * after that one and leave _statApply alone. GetTotalStatPower and GetBaseStatPower supply the
 * numbers, and ShowBonus and ShowBonusText write the bonus. Only collection lines keep a state
 * between calls, the running _sum, which OnEnabled sets back to zero.
 */
#include "ui/panels/StatText.h"

#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using Consts::OPT_TYPE;
using Consts::STAT_APPLY;

// Enabling starts a new sum, so what a collection line gathered in an earlier showing doesn't leak
// into the next. The "0" covers a line that then receives no value at all.
void StatText::OnEnabled() {
    _statNameTMP->SetText(ExtensionMethod::ToTableText(_statApply));
    _sum = 0;
    if (_contentType == STAT_TEXT_CONTENT::collection) _baseStatPowerTMP->SetText("0");
}

void StatText::ShowAs(STAT_TEXT_CONTENT content, STAT_APPLY stat) {
    _contentType = content;
    // Activation comes before the name, because OnEnabled writes the name of _statApply, which may
    // differ from the stat given here.
    SetActive(true);
    _statNameTMP->SetText(ExtensionMethod::ToTableText(stat));
    ShowBonus(0);
}

// Adds value to _sum and shows the new sum: calls with 5 and then 3 as add_rate read "5%" and then
// "8%". Both types share the one _sum, so a line should get only one of them between two
// enablings. Another type, such as rate, changes neither the sum nor the number.
void StatText::UpdateStat(STAT_APPLY stat, OPT_TYPE type, float value) {
    ShowAs(STAT_TEXT_CONTENT::collection, stat);
    if (type == OPT_TYPE::add_rate) _baseStatPowerTMP->SetText(ToText(_sum += value) + "%");
    if (type == OPT_TYPE::value) _baseStatPowerTMP->SetText(ToText(_sum += value, "N0"));
}

void StatText::UpdateStatToDetailEquipStat(STAT_APPLY stat, OPT_TYPE type, float value) {
    UpdateStat(stat, type == OPT_TYPE::rate ? OPT_TYPE::add_rate : type, value);
}

// Shows both numbers as given, without touching _sum. The sign is written apart from the absolute
// value, so a bonus of -3 with a rate type reads "-3%" and one of 0 reads "+0%".
void StatText::UpdateStat(STAT_APPLY stat, OPT_TYPE type, float base, float bonus) {
    const char* unit = type == OPT_TYPE::rate || type == OPT_TYPE::add_rate ? "%" : "";
    _statNameTMP->SetText(ExtensionMethod::ToTableText(stat));
    _baseStatPowerTMP->SetText(ToText(base) + unit);
    ShowBonusText(Format("{0}{1}{2}", bonus < 0 ? "-" : "+", std::abs(bonus), unit));
}

// The hero must have its RuntimeStat, which is read without a check. A target at or below the
// present level makes next equal to now, which hides the rise layer and spares the computation of
// StatsAtLevel.
void StatText::UpdateLevelUpStat(const SarnInfo& hero, int targetLevel) {
    const float now = GetTotalStatPower(_statApply, *hero.RuntimeStat);
    const float next =
        targetLevel > hero.Level ? GetTotalStatPower(_statApply, *hero.StatsAtLevel(targetLevel)) : now;
    _baseStatPowerTMP->SetText(ToText(now, "0.0"));
    SetShown(_riseStatLayer, next != now);
    if (_nextCustomStatTMP && next != now) _nextCustomStatTMP->SetText(ToText(next, "0.0"));
}

// Stats that the hero's basic set lacks leave the line as it was. The next value adds only the
// whole part of the coming bonus: a basic 100 with a next bonus of 12.7 gives 112.
void StatText::UpdateLimitStat(const SarnInfo& hero) {
    const auto basic = hero.GetCharacterBasicStat();
    if (!basic.Contains(_statApply)) return;
    const float nextBonus = hero.GetBreakthoughStat(hero.Breakthrough() + 1).Get(_statApply);
    _baseStatPowerTMP->SetText(ToText(basic.Get(_statApply) + hero.GetBreakthoughStat().Get(_statApply)));
    if (_nextCustomStatTMP)
        _nextCustomStatTMP->SetText(ToText(basic.Get(_statApply) + std::trunc(nextBonus)));
}

// Each row's stat_multiply is a factor on the hero's table value, not on the step before. With a
// base of 200 and factors of 1.25 now and 1.75 next, now is 250 and next is 350. With showTotal
// the texts read "200" and "350", otherwise "50" and "+ [100]".
void StatText::UpdateAwakenStat(const std::string& tid, int step, bool showTotal) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    const auto rows = Tables().Character_Breakthrough_Table().CharacterBreakthroughDataGroup().Get("base");
    if (!_bonusStatPowerTMP || !hero || rows.empty()) return;
    // A step outside the table is held to its first or last row. The check for empty rows above
    // must come first, as the upper bound would otherwise be -1.
    const auto at = static_cast<std::size_t>(std::clamp(step, 0, static_cast<int>(rows.size()) - 1));
    const float base = hero->GetStat(_statApply);
    const float now = base * rows[at]->stat_multiply;
    // A factor of 0 marks that no further step exists, and the bonus text is then emptied.
    const float nextFactor = at + 1 < rows.size() ? rows[at + 1]->stat_multiply : 0;
    const float next = std::nearbyint(base * nextFactor);
    _baseStatPowerTMP->SetText(ToText(showTotal ? std::trunc(base) : std::nearbyint(now - base)));
    ShowBonusText(nextFactor == 0 ? ""
                  : showTotal     ? ToText(next)
                                  : Format("+ [{0}]", std::nearbyint(next - now)));
}

// Turns the bonus on again, since an earlier ShowBonus may have hidden it.
void StatText::ShowBonusText(std::string text) {
    if (!_bonusStatPowerTMP) return;
    _bonusStatPowerTMP->SetActive(true);
    _bonusStatPowerTMP->SetText(std::move(text));
}

// Replaces the number instead of adding to it, and takes rate where the collection's UpdateStat
// takes add_rate. Other types leave the number unchanged.
void StatText::UpdateStatForUserAbility(STAT_APPLY stat, OPT_TYPE type, float value) {
    ShowAs(STAT_TEXT_CONTENT::userability, stat);
    if (type == OPT_TYPE::rate) _baseStatPowerTMP->SetText(ToText(value) + "%");
    if (type == OPT_TYPE::value) _baseStatPowerTMP->SetText(ToText(value));
}

// The level matters only for a hero without runtime stats, whose total then comes from the table
// row. The bonus is the total minus the base and is shown for an owned hero even when isTotal is
// false, so the line can read as base plus bonus.
void StatText::UpdateUI(const std::string& tid, bool isTotal, int level) {
    const auto* row = Tables().Character_PC_Table().TryGetData(tid);
    if (!row) return;
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    const RuntimeStat* owned = hero ? hero->RuntimeStat.get() : nullptr;
    const float base = GetBaseStatPower(_statApply, tid, false);
    const float total = owned ? GetTotalStatPower(_statApply, *owned) : row->GetStat(_statApply, level);
    const bool isSpeed = _statApply == STAT_APPLY::attack_speed || _statApply == STAT_APPLY::move_speed;
    // Decimals are fixed only for an owned hero's total: two for the speeds, where small
    // differences count, and one for the rest.
    const char* format = !isTotal || !owned ? "" : isSpeed ? "0.00" : "0.0";
    _baseStatPowerTMP->SetText(ToText(isTotal ? total : base, format) +
                               (ExtensionMethod::IsValue(_statApply) ? "" : "%"));
    ShowBonus(owned ? total - base : 0);
}

void StatText::UpdateUI(const RuntimeStat& unit) {
    _baseStatPowerTMP->SetText(ToText(GetTotalStatPower(_statApply, unit)));
    ShowBonus(0);
}

// Rounds before deciding on visibility, so a bonus that rounds to 0 is hidden. Flat stats round
// up, 12.1 to 13, and percentages go to one decimal, 12.34 to 12.3 by way of 123. A bonus of 0 or
// less hides the text, which is how other methods clear it.
void StatText::ShowBonus(float bonus) {
    if (!_bonusStatPowerTMP) return;
    const bool isFlat = ExtensionMethod::IsValue(_statApply);
    bonus = isFlat ? std::ceil(bonus) : std::nearbyint(bonus * 10) / 10;
    _bonusStatPowerTMP->SetActive(bonus > 0);
    _bonusStatPowerTMP->SetText(Format("(+{0}{1})", bonus, isFlat ? "" : "%"));
}

// Shares are scaled to percent here, 0.25 to 25, so callers only append the sign. A stat without a
// case yields 0.
float StatText::GetTotalStatPower(STAT_APPLY stat, const RuntimeStat& unit) {
    using enum STAT_APPLY;
    switch (stat) {
        case TMP: return unit.Max_Dp();
        case hp: return unit.Max_Hp();
        case hp_regen: return unit.Current_Hp_Regen();
        case attack: return unit.Current_Attack();
        case defence: return unit.Current_Defence();
        case attack_speed: return unit.Current_Attack_Speed();
        case move_speed: return unit.Current_Move_Speed();
        case life_steal: return unit.Currnet_Life_Steal();
        case hit_recovery: return unit.Currnet_Hit_Recovery();
        case critical_rate: return unit.Current_Critical_Rate() * 100;
        case critical_damage: return unit.Current_Critlcal_Damage() * 100;
        case critical_resist: return unit.Current_Critical_Resist() * 100;
        case critical_defence: return unit.Current_Critical_Defence() * 100;
        case penetration: return unit.Current_Penetration() * 100;
        case patience: return unit.Current_Patience() * 100;
        case mark_rate: return unit.Current_Mark_Rate() * 100;
        case dodge_rate: return unit.Current_Dodge_Rate() * 100;
        case attribute_defence_red: return unit.Current_Attribute_Defence_Red() * 100;
        case attribute_defence_purple: return unit.Current_Attribute_Defence_Purple() * 100;
        case attribute_defence_blue: return unit.Current_Attribute_Defence_Blue() * 100;
        case attribute_defence_green: return unit.Current_Attribute_Defence_Green() * 100;
        // Attack by attribute is a factor in which 1 means no bonus, so 100 is taken off: 1.5
        // gives 50.
        case attribute_attack_red: return unit.Current_Attribute_Attack_Red() * 100 - 100;
        case attribute_attack_purple: return unit.Current_Attribute_Attack_Purple() * 100 - 100;
        case attribute_attack_blue: return unit.Current_Attribute_Attack_Blue() * 100 - 100;
        case attribute_attack_green: return unit.Current_Attribute_Attack_Green() * 100 - 100;
        default: return 0;
    }
}

// Reads table values without anything the player has gained. With isBoss the monster row replaces
// the hero row even when it is null, so an unknown monster gives 0 and not a hero's value.
float StatText::GetBaseStatPower(STAT_APPLY stat, const std::string& tid, bool isBoss) {
    using enum STAT_APPLY;
    const TableManager& tables = Tables();
    const CharacterTableExtension* row = tables.Character_PC_Table().TryGetData(tid);
    if (isBoss) row = tables.Character_Monster_Table().TryGetData(tid);
    if (!row) return 0;
    switch (stat) {
        case TMP: return static_cast<float>(row->dp_max);
        case hp: return row->hp;
        case hp_regen: return row->hp_regen;
        case attack: return row->attack;
        case defence: return row->defence;
        case attack_speed: return row->attack_speed;
        case move_speed: return row->move_speed;
        case critical_rate: return row->critical_rate;
        case critical_damage: return row->critical_damage;
        case critical_resist: return row->critical_resist;
        case critical_defence: return row->critical_defence;
        case penetration: return row->penetration;
        case patience: return row->patience;
        case mark_rate: return row->mark_rate;
        case dodge_rate: return row->dodge_rate;
        // Stored a hundred times larger than it is shown: 250 becomes 2.5.
        case life_steal: return row->life_steal * 0.01f;
        case attribute_attack_red:
        case attribute_defence_red: return 50;
        default: return 0;
    }
}
