/*
 * Follows the damage a unit takes in one exchange and turns it into extra weight, shorter hit
 * recovery and at last super armour. Check moves the status from Ready through Start and End to
 * Super, and ForceStop is the one way back to Ready. Two coroutines end an exchange by time; both
 * use the single runner slot, so starting one replaces the other.
 */
#include "state/stats/CorrectionData.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/YieldWaitCache.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "tables/heroes/CharacterRows.h"

RuntimeStat::CorrectionData::Settings RuntimeStat::CorrectionData::SettingsOf(
    const CharacterTableExtension& row, float maxHp) {
    if (row.weight_correction == 0) return {};
    // The hp columns are shares of maxHp: a start of 0.3 with 1000 hp means 300 damage.
    return {.Weight = row.weight_correction,
            .HitRecovery = row.hit_recovery_correction,
            .StartHp = maxHp * row.correction_start_hp,
            .MaxHp = maxHp * row.correction_max_hp,
            .Duration = row.correction_duration,
            .SuperArmourHp = maxHp * row.super_armour_hp,
            .SuperArmourDuration = row.super_armour_duration};
}

RuntimeStat::CorrectionData::CorrectionData(const Settings& settings, AIModule* aiModule)
    : _settings(settings), _aiModule(aiModule) {}

void RuntimeStat::CorrectionData::EventInit(std::function<void()> saStart, std::function<void()> saEnd,
                                            std::function<void(float)> weightUpdate) {
    if (!Correction()) return;
    _superArmourStart = std::move(saStart);
    _superArmourEnd = std::move(saEnd);
    _weightUpdate = std::move(weightUpdate);
}

void RuntimeStat::CorrectionData::Check(float startHp, float currentHp) {
    if (!Correction() || currentHp >= startHp || _status == Status::Super) return;

    const bool isFirstHit = _status == Status::Ready;
    if (isFirstHit) {
        // Later hits are measured from this hp and ignore the startHp they bring.
        _startHp = startHp;
        _status = Status::Start;
    }
    const float damage = _startHp - currentHp;
    if (_status == Status::Start) {
        const float span = _settings.MaxHp - _settings.StartHp;
        // Thresholds of 300 and 500 with 400 damage give 0.5. Without a span the progress stays 0,
        // so End is never reached.
        SetPrograss(span == 0 ? 0 : (damage - _settings.StartHp) / span);
        // However hard it is, one hit alone is no juggle.
        if (isFirstHit || _prograss < 1) return;
        _status = Status::End;
    }
    CheckSuperArmour(damage);
}

void RuntimeStat::CorrectionData::CheckSuperArmour(float damage) {
    const float span = _settings.SuperArmourHp - _settings.MaxHp;
    // With a second threshold of 500 and a third of 800, 800 damage gives 1 and starts the armour.
    if (span != 0 && (damage - _settings.MaxHp) / span >= 1) {
        _status = Status::Super;
        Run(WaitSuperArmour(shared_from_this()));
        return;
    }
    // A running WaitEnd reads this field each frame, so clearing it prolongs that wait without a
    // restart.
    _quietTime = 0;
    RiseUp();
}

void RuntimeStat::CorrectionData::Attack() {
    if (_status != Status::Ready) ForceStop();
}

void RuntimeStat::CorrectionData::RiseUp() {
    if ((_status == Status::Start || _status == Status::End) && !_runner.Running())
        Run(WaitEnd(shared_from_this()));
}

void RuntimeStat::CorrectionData::ForceStop() {
    // Has to come before the status is reset, or the end callback would be missed.
    if (_status == Status::Super) Call(_superArmourEnd);
    _status = Status::Ready;
    _runner.Stop();
    SetPrograss(0);
}

void RuntimeStat::CorrectionData::SetPrograss(float prograss) {
    _prograss = Clamp01(prograss);
    // Weight 2 at progress 0.5 gives 1.2; at progress 0 the factor is 1.
    Call(_weightUpdate, Get_Weight_Corrention() * 0.2f + 1);
}

void RuntimeStat::CorrectionData::Run(Routine routine) {
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        _runner.Restart(*battle, std::move(routine));
}

Routine RuntimeStat::CorrectionData::WaitEnd(std::shared_ptr<CorrectionData> data) {
    while (data->_quietTime < data->_settings.Duration) {
        co_await NextFrame();
        data->_quietTime += Clock::DeltaTime();
    }
    data->ForceStop();
}

Routine RuntimeStat::CorrectionData::WaitSuperArmour(std::shared_ptr<CorrectionData> data) {
    Call(data->_superArmourStart);
    co_await YieldWaitCache::WaitForSecondsAIModuleIEnumerator(data->_aiModule,
                                                               data->_settings.SuperArmourDuration);
    data->ForceStop();
}
