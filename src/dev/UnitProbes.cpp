/*
 * Development probes for units: one rebuilds a table of enemy names and aggro in each frame, the
 * other calls TestAerial on units from a routine without end.
 */
#include "dev/UnitProbes.h"

#include "combat/units/AIUnit.h"
#include "engine/object/World.h"

void AggroDisplay::OnFrame() {
    // Cleared before the check for an AIModule, so without one the table is empty and not stale.
    AggroDic.clear();
    const AIModule* unit = Get<AIModule>();
    if (!unit) return;
    for (const AggroTable::Entry& entry : unit->GetTargetObjects().Entries())
        if (entry.unit) AggroDic.Set(entry.unit->Name(), entry.aggro);
}

Routine TestAirBoen::Throw() {
    while (true) {
        co_await Seconds(ff);
        for (AIUnit* unit : World::Current().FindComponents<AIUnit>())
            if (unit->IsInit && !unit->Focurs()) unit->TestAerial();
    }
}
