#include "combat/battle/script/EventControllerGenPrefab.h"
#include "content/ShippedTables.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/object/Object.h"
#include "engine/object/Scene.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"

#include <gmock/gmock.h>

#include <set>

// What the screens say of a stage's enemies, held against those that its scene brings.
namespace {

using Consts::ATTRIBUTE;
using Consts::CONTENTS_TYPE_ID;

class StageEnemiesTest : public ShippedTables {
protected:
    // The kinds of monsters that a scene brings, with their numbers.
    static std::map<std::string, int> EnemiesIn(const std::string& sceneName) {
        static std::map<std::string, std::map<std::string, int>> known;
        const auto [entry, isNew] = known.try_emplace(sceneName);
        if (!isNew || !Assets::Current().Exists(sceneName)) return entry->second;
        const auto content = Assets::Current().Load<SceneTemplate>(sceneName);
        if (!content) return entry->second;
        Scene scene(sceneName);
        scene.Sleep();
        content->Build(scene);
        for (const Object* root : scene.Roots())
            for (const auto* spawner : root->GetAllInChildren<EventControllerGenPrefab>())
                for (const auto& kind : spawner->GenDataList) entry->second[kind.TableKey] += kind.Count;
        scene.DestroyObjects();
        return entry->second;
    }

    // The stages that a player chooses a team for. The endless road draws its monsters by chance.
    static std::vector<const Stage_TableData*> Stages() {
        std::vector<const Stage_TableData*> stages;
        for (const auto& stage : Tables().Stage_Table().DataArray())
            if (!EnemiesIn(stage.stage_scene).empty() && stage.level_type != Consts::LEVEL_TYPE::guide &&
                stage.contents_type_id != CONTENTS_TYPE_ID::infinity &&
                stage.contents_type_id != CONTENTS_TYPE_ID::prologue)
                stages.push_back(&stage);
        return stages;
    }
};

TEST_F(StageEnemiesTest, AreListedOnTheStagesScreen) {
    EXPECT_GT(Stages().size(), 100u);
    for (const auto* stage : Stages()) {
        std::vector<std::string> kinds;
        for (const auto& [kind, count] : EnemiesIn(stage->stage_scene)) kinds.push_back(kind);
        EXPECT_THAT(stage->enemy_all_info, testing::UnorderedElementsAreArray(kinds)) << stage->tid;
    }
}

// The team's screen recommends the attribute that has the upper hand over the most hit points, unless the
// enemies are so mixed that none has a fifth of them to its favour.
TEST_F(StageEnemiesTest, AreBeatenBestByTheRecommendedAttribute) {
    using enum ATTRIBUTE;
    const std::map<ATTRIBUTE, ATTRIBUTE> beats{{red, green}, {green, purple}, {purple, blue}, {blue, red}};
    for (const auto* stage : Stages()) {
        std::map<ATTRIBUTE, float> hitPoints;
        float all = 0;
        for (const auto& [kind, count] : EnemiesIn(stage->stage_scene)) {
            const auto* monster = Tables().Character_Monster_Table().TryGetData(kind);
            const float share = monster->hp * static_cast<float>(count);
            hitPoints[stage->StageAttribute == none ? monster->attribute : stage->StageAttribute] += share;
            all += share;
        }
        std::vector<std::string> best;
        float most = all / 5;
        for (const auto& [attribute, victim] : beats) {
            const float gain =
                hitPoints[victim] - hitPoints[std::ranges::find(beats, attribute, [](const auto& pair) {
                                                  return pair.second;
                                              })->first];
            if (gain <= most) continue;
            most = gain;
            best = {NameOf(attribute)};
        }
        EXPECT_EQ(stage->s_character_style, best) << stage->tid;
    }
}

}  // namespace
