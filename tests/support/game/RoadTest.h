#pragma once

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "screens/stage/maps/UIStage.h"
#include "state/Shorthands.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/progress/StageInfo.h"
#include "support/game/StorySkipper.h"
#include "support/game/TapsTest.h"
#include "tables/battle/Stage_Table.h"
#include "ui/SceneManager.h"

// A player in the lobby on his way into stages and back.
class RoadTest : public TapsTest {
protected:
    static const Stage_TableData& Stage(const std::string& tid) {
        return *shorthands::Tables().Stage_Table()[tid];
    }
    static UIStage& Map() { return *UIManager::Instance()->GetUI<UIStage>(); }

    // The stage's own screen, as the way back from a battle opens it.
    void GoTo(const std::string& stageTid) {
        UIManager::Instance()->GoContent(stageTid);
        Rest();
    }

    void ShowStage(const std::string& screen, const std::string& stageTid) {
        UIManager::Instance()->Show(screen, {{UIOption::Tid, stageTid}});
        Rest();
    }

    // Until the next battle has given the player his controls.
    [[nodiscard]] static bool BattleBegins(const Ref<CombatControllerBase>& before = {}) {
        const auto isHeldBy = [&](ControllType holder) {
            const CombatControllerBase* battle = GameManager::CurrentBattle();
            return battle && battle != before && battle->UseController() == holder;
        };
        if (!WaitFor([&] { return isHeldBy(ControllType::StageEnter); })) return false;
        return WaitFor([&] { return isHeldBy(ControllType::CanUse); }) && StorySkipper::WaitForOpening();
    }

    [[nodiscard]] bool Opens(const std::string& screen, float longestSeconds = 20) {
        const bool opened = WaitFor([&] { return InSight(screen); }, longestSeconds);
        Pass(1.5f);
        return opened;
    }
};
