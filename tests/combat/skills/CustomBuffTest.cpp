/*
 * Checks when buffs driven by a script are in force, with time passed by hand. Give fills a row,
 * fetches the script for a name, puts the buff on the hero and then hands that buff to the script,
 * so it has to run before InForceAfter. The tests feed the script through its custom bool or
 * value, or through the hero's hit points, and then read OptionActive. The last two watch a
 * changed form and a boss's debuff come to their end.
 */
#include "combat/skills/SkillTest.h"

#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/CustomSkill.h"
#include "combat/visuals/BuffObject.h"
#include "tables/battle/BuffRows.h"

namespace {

class CustomBuffTest : public SkillTest {
protected:
    void SetUp() override {
        SkillTest::SetUp();
        hero = &Played("CH_noa_01");
    }

    // A buff of two seconds and three stacks that is in force as the script of this name says.
    BaseCustomBuff& Give(const char* name, int optionValue = 0) {
        _row.tid = name;
        _row.buff_effect = Consts::BUFF_EFFECT::custom;
        // With 1 the buff ends after its two seconds. With 2 it stays on the hero, and the script
        // switches its effect on and off.
        _row.is_infinity = name == std::string("buff_zuvizedu_special") ? 1 : 2;
        _row.buff_time = 2000;
        _row.buff_time_second = 2;
        _row.reiteration_count = 3;
        _row.option_value = optionValue;
        _row.status_fx = "FX_buff";
        _script = CustomBuffData::GetBasePassiveBuff(name, *hero);
        _buff = hero->AddBuff({.row = &_row, .source = hero, .customBuff = _script});
        _script->AddBuff(_buff, {});
        return *_script;
    }
    bool InForceAfter(float seconds) {
        Pass(seconds);
        EXPECT_EQ(_buff->BuffObject != nullptr, _buff->OptionActive) << "its effect says so";
        return _buff->OptionActive;
    }

    AIUnit* hero = nullptr;

private:
    // Give writes over this one row, so a test can hold one buff from it at a time.
    static inline Buff_TableData _row;  // outlives the world
    std::shared_ptr<BaseCustomBuff> _script;
    Ref<Buff> _buff;
};

// Triggered again at 1.5 s, it is still on at 3 s, and it is off 2.5 s after the second trigger.
TEST_F(CustomBuffTest, ATriggeredOneLastsItsTimeFromTheLastTrigger) {
    BaseCustomBuff& script = Give("buff_dezidev_passive", 100000);
    EXPECT_FALSE(InForceAfter(0.1f));
    script.SetCustomBool(true);
    EXPECT_TRUE(InForceAfter(1.5f));
    script.SetCustomBool(true);
    EXPECT_TRUE(InForceAfter(1.5f));
    EXPECT_FALSE(InForceAfter(1));
}

// It ends at 2 s and rests until 4 s, as 2900 ms count for two whole seconds. The trigger at 3 s
// is lost, not kept for later, and the one at 4.3 s works.
TEST_F(CustomBuffTest, OneWithACooldownRestsForWholeSeconds) {
    BaseCustomBuff& script = Give("buff_zovur_passive", 2900);
    script.SetCustomBool(true);
    EXPECT_TRUE(InForceAfter(1));
    EXPECT_FALSE(InForceAfter(2));
    script.SetCustomBool(true);
    EXPECT_FALSE(InForceAfter(1.3f));
    script.SetCustomBool(true);
    EXPECT_TRUE(InForceAfter(0.1f));
}

TEST_F(CustomBuffTest, OneFollowsTheHitPoints) {
    Give("buff_devorevo_passive", 50);
    hero->SetCurrentHitPoint(hero->MaxHitPoint() * 0.51f);
    EXPECT_TRUE(InForceAfter(0.1f));
    hero->SetCurrentHitPoint(hero->MaxHitPoint() * 0.45f);
    EXPECT_FALSE(InForceAfter(0.1f));
}

// Renewed at 1.5 s, a full stack is still on at 2.5 s, while two stacks have ended at 2 s. Three
// come last because their buff is left in force.
TEST_F(CustomBuffTest, OnlyFullStacksCanBeRenewed) {
    BaseCustomBuff& script = Give("buff_vadodiv_passive");
    for (const int stacks : {2, 3}) {
        for (int i = 0; i < stacks; ++i) script.SetCustomValue(1);
        EXPECT_EQ(script.CustomValue(), stacks);
        EXPECT_TRUE(InForceAfter(1.5f));
        script.SetCustomValue(2);
        EXPECT_EQ(InForceAfter(1), stacks == 3);
    }
}

TEST_F(CustomBuffTest, AChangedFormEndsWithItsBuff) {
    hero->NormalSkills = {Skill1, Skill11};
    const auto special = hero->GetSkillData(Skill4)->shared_from_this();
    const auto form = CustomSkill::Create("CH_zuvizedu_01_skill_special_01", CustomSkill::Owner::Unit);
    form->CustomSkillInit(*hero, special->SkillName(), special);
    Give("buff_zuvizedu_special");
    form->CustomSkillOn();
    // Switched on twice, the form is still undone by a single end of the buff.
    form->CustomSkillOn();
    EXPECT_EQ(hero->SelectNormalSkill(), Skill11);
    EXPECT_FALSE(special->SkillUseData.SkillEnable());

    Pass(2.2f);
    EXPECT_EQ(hero->SelectNormalSkill(), Skill1);
    EXPECT_TRUE(special->SkillUseData.SkillEnable());
}

TEST_F(CustomBuffTest, ABossWithoutDpIsDownUntilItsDebuffEnds) {
    AIUnit& boss = Dummy({0, 0, 30}, "MN_haetae_01");
    boss.DpChange(-boss.MaxDp());
    Pass(0.2f);
    EXPECT_TRUE(boss.GetSubBuffDic(boss.TableKey(), "debuff_defence_groggy"));
    EXPECT_TRUE(WaitFor([&] { return boss.CurrentDp() == boss.MaxDp(); }));
}

}  // namespace
