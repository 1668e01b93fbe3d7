#pragma once

#include "combat/units/AIUnit.h"

// A monster that breaks into others when it dies. They are made with it and wait hidden; each appears at its
// point, all after one delay or each after its own.
class SplitUnit final : public AIUnit {
public:
    const std::vector<Ref<AIUnit>>& SplitPrefabs() const { return _splitPrefabs; }

    OPTIONAL_FIELDS(SplitUnit, _splitTr, _splitTids, _splitDelaySeconds, _totalDelaySeconds)

private:
    void SplitInit() override;
    void Split() override;
    // None for a monster that the table doesn't know, or one that this one has come from.
    AIUnit* CreateSplit(const std::string& tid) const;

    std::vector<Ref<Object>> _splitTr;
    std::vector<std::string> _splitTids;
    std::vector<float> _splitDelaySeconds;
    float _totalDelaySeconds = 0;  // above 0, it counts in place of those

    std::vector<std::string> _ancestors;
    std::vector<Ref<AIUnit>> _splitPrefabs;
};
