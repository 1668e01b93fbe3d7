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

// The team's screen recommends an attribute whose heroes deal at least as much there as those without the
// upper hand, and about as much as those of any other: a fifth more to whom they beat, 56 % less to who beats
// them. On the path of challenge the boss decides, who beats red heroes: fights have shown who wins there.
TEST_F(StageEnemiesTest, AreBeatenWellByTheRecommendedAttribute) {
    using enum ATTRIBUTE;
    const std::map<ATTRIBUTE, std::pair<ATTRIBUTE, ATTRIBUTE>> beatsAndFears{
        {red, {green, blue}}, {green, {purple, red}}, {purple, {blue, green}}, {blue, {red, purple}}};
    for (const auto* stage : Stages()) {
        if (stage->contents_type_id == CONTENTS_TYPE_ID::manjang) {
            EXPECT_THAT(stage->s_character_style, testing::ElementsAre("purple")) << stage->tid;
            continue;
        }
        std::map<ATTRIBUTE, float> hitPoints;
        float all = 0;
        for (const auto& [kind, count] : EnemiesIn(stage->stage_scene)) {
            const auto* monster = Tables().Character_Monster_Table().TryGetData(kind);
            const float share = monster->hp * static_cast<float>(count);
            hitPoints[stage->StageAttribute == none ? monster->attribute : stage->StageAttribute] += share;
            all += share;
        }
        std::map<std::string, float> gains;
        for (const auto& [attribute, others] : beatsAndFears)
            gains[NameOf(attribute)] =
                (0.2f * hitPoints[others.first] - 0.56f * hitPoints[others.second]) / all;
        const float best =
            std::ranges::max_element(gains, {}, &std::pair<const std::string, float>::second)->second;
        for (const std::string& recommended : stage->s_character_style)
            EXPECT_GT(gains[recommended], std::max(best - 0.03f, 0.0f))
                << stage->tid << ": s_character_style recommends " << recommended;
        if (stage->s_character_style.empty()) EXPECT_LT(best, 0.05f) << stage->tid;
    }
}

}  // namespace
