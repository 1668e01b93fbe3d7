/*
 * Builds battles and loose gauges in the states worth looking at, and leaves them on screen when a
 * test body ends. TearDown then checks what is in sight and saves it under the test's name, while
 * Take adds pictures of steps on the way. Units, buffs and boss boxes belong to a running battle,
 * so the battle tests open their scene before they add any.
 */
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/UICombatInfinity.h"
#include "combat/battle/hud/UICombatToast.h"
#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "core/GameManager.h"
#include "engine/device/Device.h"
#include "pictures/Pictures.h"
#include "state/Shorthands.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Stage_Table.h"
#include "ui/SceneManager.h"

PICTURE(CombatCanvas) {
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_dedoze_01"}, 1);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    // If combat does not begin within the limit, the test ends here and TearDown takes no picture.
    ASSERT_TRUE(WaitFor([] { return Battle().IsCombat(); }, 60));
    const Buff_TableData* seal = shorthands::Tables().Buff_Table().TryGetData("debuff_vedodudir_passive");
    for (AIModule* monster : LiveMonsters())
        for (int seals = 0; seals < 3; ++seals) monster->AddBuff({.row = seal, .source = monster});
}

PICTURE(CombatCanvasWithEverything) {
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_dedoze_01"}, 12);
    ASSERT_TRUE(Open("CombatScene"));
    AIModule& boss = BringMonster("MN_jangseunggwi_01", {4, 0, 2}, 12);
    Battle().CombatPlayerDisplay()->SetBossBox(boss);
    Pass(6);
    Battle().SelectCharacterSwap(1, false);
    Kill(Hero(2));
    for (const char* tid : {"debuff_bleed_01", "debuff_blindness_01", "buff_guard_01"}) {
        const Buff_TableData* row = shorthands::Tables().Buff_Table().TryGetData(tid);
        // Each unit is its own source, so one loop serves hero and boss alike: three rows on two
        // units, six calls.
        for (AIModule* unit : {&Hero(1), &boss}) unit->AddBuff({.row = row, .source = unit});
    }
    const CombatCanvas& canvas = *Battle().CombatCanvas();
    canvas.UICombatToast->Init("str_ec_kill_boss_01", 0);
    canvas.UICombatInfinity->SetActive(true);
    canvas.UICombatInfinity->Clear("con_road_002");
    canvas.CombatPlayerDisplay->GetCustomUI("CH_dedoze_01")->SetValue(0.6f);
    Battle().TheWorldPointChange(1e6f);
    Battle().StartRoutine(Battle().LeftTimerRoutine(60, {}));
}

PICTURE(CombatCanvasOnAPhone) {
    // Set before the scene opens, so that what is built with the scene already finds Android.
    Device::SetPlatform(DevicePlatform::Android);
    ASSERT_TRUE(Open("r_stage_main_01_01"));
    Battle().CombatPlayerDisplay()->SetBossBox(BringMonster("MN_haetae_01", {4, 0, 1}));
    Pass(2);
    Battle().TheWorldPointChange(1e6f);
    Battle().TheWorldEvent();
}

PICTURE(HeroGauges) {
    for (const std::string hero :
         {"nano_01", "dedoze_01", "rozozo_01", "verorov_01", "reruz_02", "zudur_02", "zaziz_02"}) {
        auto& gauge = Place<CharacterCustomUIBase>(hero + "_CustomUI");
        // The maximum goes in before the value. zudur_02 stands at 64 of 90, nano_01 is full with
        // 6 of 6, and the others show 4 of 6.
        gauge.SetMaxValue(hero == "zudur_02" ? 90 : 6);
        gauge.SetValue(hero == "zudur_02" ? 64 : hero == "nano_01" ? 6 : 4);
    }
    for (const std::string hero : {"ravav_01", "virezid_01", "zuvuze_01"}) {
        auto& slots = Place<SimpleStackCustomUI>(hero + "_CustomUI");
        slots.SetMaxCount(4);
        slots.SetCount(3);
    }
}

PICTURE(PvPCanvas) {
    SceneManager::Instance()->ChangeSceneState(SceneState::PvPScene);
    ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->CombatControllerPvp(); }));
    Pass(10);
}

// What buffs show on a hero and on a tall boss: while they last, and when they tick.
PICTURE(BuffEffects) {
    ASSERT_TRUE(Open("CombatScene"));
    AIModule& boss = BringMonster("MN_jangseunggwi_01", {3, 0, 1});
    Pass(4);
    const auto add = [](AIModule& unit, const char* tid) {
        unit.AddBuff({.row = shorthands::Tables().Buff_Table().TryGetData(tid), .source = &unit});
    };
    for (const char* tid : {"debuff_bleed_01", "debuff_burn_01", "debuff_poison_01", "debuff_shock_01",
                            "buff_seonangnamu_01_wish"}) {
        // Take passes 1 more before it looks, so the picture shows the buff about 2.15 after it
        // was added. It is ended afterwards to keep it out of the next picture.
        add(Hero(0), tid);
        Pass(1.15f);
        Take(tid);
        Hero(0).EndBuff(tid);
        Pass(1);
    }
    // Neither shield is ended: both are there for the closing picture.
    add(Hero(0), "buff_shield_01");
    add(boss, "buff_shield_hp_01");
    Pass(0.5f);
}
