#pragma once

#include "engine/object/Routine.h"
#include "state/stats/RuntimeStat.h"

#include <functional>
#include <memory>

// Keeps a unit from being juggled for ever. As the damage of one exchange grows from a first threshold to a
// second, the unit gets heavier and recovers from hits sooner; at a third it gets super armour for a while.
// The exchange is over when the unit attacks or dies, after the armour, and after some time without damage.
//
// Its waits run on the battle's controller, so they go on while the unit is hidden.
class RuntimeStat::CorrectionData : public std::enable_shared_from_this<CorrectionData> {
public:
    enum class Status { Ready, Start, End, Super };
    // Thresholds are damage, fixed by the hp that the level alone gives. Durations are seconds.
    struct Settings {
        float Weight = 0;  // 0: the unit has no correction
        float HitRecovery = 0;
        float StartHp = 0;
        float MaxHp = 0;
        float Duration = 0;
        float SuperArmourHp = 0;
        float SuperArmourDuration = 0;
    };

    static Settings SettingsOf(const CharacterTableExtension& row, float maxHp);
    CorrectionData(const Settings& settings, AIModule* aiModule);

    const Settings& GetSettings() const { return _settings; }
    void SetSettings(const Settings& settings) { _settings = settings; }
    bool Correction() const { return _settings.Weight != 0; }
    Status GetStatus() const { return _status; }
    // From the first threshold to the second, 0 to 1.
    float Prograss() const { return _prograss; }
    float Get_Weight_Corrention() const { return _settings.Weight * _prograss; }
    float Get_Hit_Recovery_Corrention() const { return _settings.HitRecovery * _prograss; }

    // `weightUpdate` is given the factor for the unit's animation.
    void EventInit(std::function<void()> saStart, std::function<void()> saEnd,
                   std::function<void(float)> weightUpdate);
    void Check(float startHp, float currentHp);
    void Attack();
    void RiseUp();
    void ForceStop();

private:
    void SetPrograss(float prograss);
    void CheckSuperArmour(float damage);
    void Run(Routine routine);
    // They hold the data, which the stats may replace meanwhile.
    static Routine WaitEnd(std::shared_ptr<CorrectionData> data);
    static Routine WaitSuperArmour(std::shared_ptr<CorrectionData> data);

    Settings _settings;
    Ref<AIModule> _aiModule;
    Status _status = Status::Ready;
    float _prograss = 0;
    float _startHp = 0;  // when the exchange began
    float _quietTime = 0;
    RoutineSlot _runner;
    std::function<void()> _superArmourStart;
    std::function<void()> _superArmourEnd;
    std::function<void(float)> _weightUpdate;
};
