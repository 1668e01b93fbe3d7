/*
 * Keeps two separate ties, one to a swap cooldown and one to a hero. SetIndex moves the listeners
 * of the cooldown, while ImportPlayer and DisposePlayer move those of the hero and his special
 * skill, so either can change without the other. The events then switch icons and dims on and off.
 * Selection, death and cooldown overlap, so their flags are kept and asked again whenever one of
 * them ends.
 */
#include "combat/battle/hud/PlayerBoxUnSelect.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/KeyHint.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Slider.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void PlayerBoxUnSelect::SetIndex(int index) {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // The exchange stores the new index and yields the old one, so the former cooldown is left
    // before the new one is joined. Setting the same index twice therefore doesn't double the
    // listeners, and an index without a cooldown leaves the box following none.
    if (SwapCoolTime* former = battle.GetSwapCoolTime(std::exchange(_index, index))) {
        former->OnStart.RemoveAll(this);
        former->OnPrograss.RemoveAll(this);
        former->OnEnd.RemoveAll(this);
    }
    if (SwapCoolTime* coolTime = battle.GetSwapCoolTime(index)) {
        coolTime->OnStart.Add(this, &PlayerBoxUnSelect::CoolTimeStart);
        coolTime->OnPrograss.Add(this, &PlayerBoxUnSelect::CoolTimePrograss);
        coolTime->OnEnd.Add(this, &PlayerBoxUnSelect::CoolTimeEnd);
    }
}

bool PlayerBoxUnSelect::ImportPlayer(AIModule& hero) {
    if (_aiModule == &hero) return false;
    // This has to run while _aiModule still names the former hero, because the listeners are taken
    // off him.
    DisposePlayer();
    // Selecting him looks for his box.
    _aiModule = &hero;
    hero.PlayerBoxUnSelect = this;
    hero.AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &PlayerBoxUnSelect::DeathEvent);
    // The event reports later deaths, so the present state is shown by hand. It also clears the
    // dim that a fallen former hero has left.
    ShowDeath(hero.IsDead());
    ShowKey();

    const Role role = JoinTeam(hero);
    // A summon stays tied to the box for his death, but gets no portrait here and no special skill
    // to follow.
    if (role == Role::Summon) return false;
    BindPortrait(hero);
    // BindPortrait has set the plain icon already. A lent hero keeps it, and others get the one of
    // their costume.
    if (const CharacterTableExtension* row = hero.IsLent ? nullptr : hero.CharacterTableData())
        ExtensionMethod::SetSprite(*_characterIcon,
                                   ExtensionMethod::ToCostumeKey(row->char_icon_square_02, row->tid));
    ShowSwapSkill(true);
    FollowSpecialSkill(hero);
    return role == Role::Selected;
}

void PlayerBoxUnSelect::ImportPvpPlayer(AIModule& hero) {
    DisposePlayer();
    BindPortrait(hero);
}

void PlayerBoxUnSelect::BindPortrait(AIModule& hero) {
    Bind(hero);
    if (const CharacterTableExtension* row = hero.CharacterTableData())
        _characterIcon->sprite = ResourceManager::Instance()->GetSprite(row->char_icon_square_02);
    _coolTime->SetText({});
}

void PlayerBoxUnSelect::FollowSpecialSkill(const AIModule& hero) {
    // A hero without this skill leaves null here, which hides the icon and tells DisposePlayer
    // that there is nothing to leave.
    _specialSkill = hero.GetSkillData(CharacterState::Skill4);
    _specialIcon->SetActive(_specialSkill && !_specialSkill->IsCoolTime());
    if (!_specialSkill) return;
    _specialSkill->OnSkillCoolTimeStartEvent.Add(this, [this] { _specialIcon->SetActive(false); });
    _specialSkill->OnSkillCoolTimeEndEvent.Add(this, [this] { _specialIcon->SetActive(true); });
}

void PlayerBoxUnSelect::DisposePlayer() {
    if (SkillData* skill = std::exchange(_specialSkill, nullptr)) {
        skill->OnSkillCoolTimeStartEvent.RemoveAll(this);
        skill->OnSkillCoolTimeEndEvent.RemoveAll(this);
    }
    if (_aiModule) {
        _aiModule->PlayerBoxUnSelect = nullptr;
        _aiModule->RemoveOnCharacterStateChangeEnumEvent(CharacterState::Death, this,
                                                         &PlayerBoxUnSelect::DeathEvent);
    }
    PlayerBoxBase::DisposePlayer();
}

void PlayerBoxUnSelect::ShowKey() {
    if (!_keyHint || !_aiModule) return;
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    const bool swaps = battle.PlayMode() != PlayType::Striker;
    _keyHint->Show(swaps ? battle.GetIndexToChangeKeycode(_aiModule->Index()) : KeyCode::None);
}

void PlayerBoxUnSelect::OnPointerDown(PointerEvent& event) {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (event.button != 0 || !battle || !battle->CanUseController() || !_aiModule || _isDeath) return;
    _isAiming = battle->SelectCharacterSwapSkillDown(_aiModule->Index(), {.pointerId = event.id});
}

void PlayerBoxUnSelect::OnPointerUp(PointerEvent& event) {
    // The button is tested first, so letting go of another one leaves the aim as it is. The flag
    // is cleared even if the hero has gone meanwhile.
    if (event.button == 0 && std::exchange(_isAiming, false) && _aiModule)
        GameManager::CurrentBattle()->SelectCharacterSwapSkillUp(_aiModule->Index());
}

void PlayerBoxUnSelect::Select(bool isSelected) {
    _isSelect = isSelected;
    _swapActiveArrow->SetActive(isSelected);
    ShowSwapSkill(!isSelected);
}

void PlayerBoxUnSelect::ShowSwapSkill(bool canSwap) {
    // One reason is enough to show the mark. When a cooldown ends for the selected hero, canSwap
    // is true but _isSelect keeps the mark on; when he is deselected during a cooldown,
    // IsChangeCoolTime does.
    _unSelect->SetActive(_isSelect || !canSwap || GameManager::CurrentBattle()->IsChangeCoolTime(_index));
}

void PlayerBoxUnSelect::CoolTimeStart(const std::string& seconds) {
    CoolTimePrograss(seconds);
    _coolTime->SetActive(true);
    _coolTimeDim->SetActive(true);
    ShowSwapSkill(false);
}

void PlayerBoxUnSelect::CoolTimePrograss(const std::string& seconds) { _coolTime->SetText(seconds); }

void PlayerBoxUnSelect::CoolTimeEnd() {
    _coolTime->SetActive(false);
    _coolTime->SetText({});
    // For a fallen hero the dim outlasts the cooldown.
    if (!_isDeath) _coolTimeDim->SetActive(false);
    ShowSwapSkill(true);
}

void PlayerBoxUnSelect::ShowDeath(bool isDead) {
    _isDeath = isDead;
    _deathDim->SetActive(isDead);
    if (_deathEffect) _deathEffect->SetEnabled(isDead);
}

void PlayerBoxUnSelect::HitPointUpdate(float weight) { _hitPoint->SetValue(weight); }

void PlayerBoxUnSelect::DeltaPointUpdate(float weight) {
    // The slider is optional, and boxes without one ignore the change.
    if (_doryeokPoint) _doryeokPoint->SetValue(weight);
}

void PlayerBoxUnSelect::SwapPointUpdate(float weight) {
    if (_swapPoint) _swapPoint->SetValue(weight);
}
