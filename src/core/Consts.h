#pragma once

#include "core/consts/App.h"
#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"
#include "core/consts/Screen.h"
#include "core/consts/Story.h"

#include <array>
#include <span>

enum class CharacterState : std::int32_t;

// The vocabulary that the whole game shares: the enumerations of the headers above, whose names and numbers
// stand in design tables, saved settings and server records, and the constants below.
namespace Consts {

using TextList = std::span<const char* const>;

// Keys of the player's options in the preferences.
namespace SettingKey {
inline constexpr const char* ResolutionMobile = "ResolutionMobile";
inline constexpr const char* ResolutionPC = "ResolutionPC";
inline constexpr const char* ScreenMode = "ScreenMode";
inline constexpr const char* Frame = "Frame";
inline constexpr const char* SpecialView = "SpecialView";
inline constexpr const char* Shadow = "Shadow";
inline constexpr const char* Vibration = "Vibration";
inline constexpr const char* AutoTarget = "AutoTarget";
inline constexpr const char* HpBar = "HpBar";
inline constexpr const char* UISoundOption = "UISoundOption";  // a UISETTING_VOLUME_TYPE name follows
inline constexpr const char* CustomLobbySlot = "_customlobbyslot_";
}  // namespace SettingKey

// The two striker slots of a team and the skill slots that they fill.
namespace StrikerData {
inline constexpr int Striker1 = 1;
inline constexpr int Striker2 = 2;
inline constexpr CharacterState StrikerSlot1{19};
inline constexpr CharacterState StrikerSlot2{20};
}  // namespace StrikerData

namespace SkillButton {
inline constexpr const char* SkillButtonOff = "SkillButtonOff";
}

namespace Prologue {
inline constexpr const char* SceneId = "instance_prologue_01";
inline constexpr const char* SceneName = "r_instance_prologue_01";
}  // namespace Prologue

namespace GlobalSound {
inline constexpr const char* GroundInput = "sfx_airborne_fall_to_ground_001";  // a unit lands
}

// The templates of the two aiming indicators.
namespace Indicator {
inline constexpr const char* CircleIndicator = "CircleIndicator";
inline constexpr const char* BoxIndicator = "BoxIndicator";
}  // namespace Indicator

namespace BaseValue {
inline constexpr float Y = 90.0f;
inline constexpr float Gravity = -10.0f;
}  // namespace BaseValue

namespace Potential {
inline constexpr const char* CHARACTER_COIN = "character_coin";
}

namespace QuestValue {
inline constexpr int MaxShowableCount = 5;
}

// Names of the team presets of each content. Contents with strikers keep a striker team beside each preset.
namespace OrganizationType {
inline constexpr std::array<const char*, 10> Stage = {
    "Stage_1",         "Stage_2",         "Stage_3",         "Stage_4",         "Stage_5",
    "Stage_1_Striker", "Stage_2_Striker", "Stage_3_Striker", "Stage_4_Striker", "Stage_5_Striker"};
inline constexpr std::array<const char*, 5> Kkaebi = {"Kkaebi_1", "Kkaebi_2", "Kkaebi_3", "Kkaebi_4",
                                                      "Kkaebi_5"};
inline constexpr std::array<const char*, 5> Manjang = {"Manjang_1", "Manjang_2", "Manjang_3", "Manjang_4",
                                                       "Manjang_5"};
inline constexpr std::array<const char*, 5> Element = {"Element_1", "Element_2", "Element_3", "Element_4",
                                                       "Element_5"};
inline constexpr std::array<const char*, 5> Pvp = {"Pvp_1", "Pvp_2", "Pvp_3", "Pvp_4", "Pvp_5"};
inline constexpr std::array<const char*, 5> Gold = {"Gold_1", "Gold_2", "Gold_3", "Gold_4", "Gold_5"};
inline constexpr std::array<const char*, 5> Dark = {"Dark_1", "Dark_2", "Dark_3", "Dark_4", "Dark_5"};
inline constexpr std::array<const char*, 5> Challenge = {"Challenge_1", "Challenge_2", "Challenge_3",
                                                         "Challenge_4", "Challenge_5"};
inline constexpr std::array<const char*, 5> Total = {"Total_1", "Total_2", "Total_3", "Total_4", "Total_5"};
inline constexpr std::array<const char*, 5> Exp = {"Exp_1", "Exp_2", "Exp_3", "Exp_4", "Exp_5"};
inline constexpr std::array<const char*, 10> EventStory = {
    "EventStory_1",         "EventStory_2",         "EventStory_3",         "EventStory_4",
    "EventStory_5",         "EventStory_1_Striker", "EventStory_2_Striker", "EventStory_3_Striker",
    "EventStory_4_Striker", "EventStory_5_Striker"};
inline constexpr std::array<const char*, 5> Trial = {"Trial_1", "Trial_2", "Trial_3", "Trial_4", "Trial_5"};
inline constexpr std::array<const char*, 5> Position = {"Position_1", "Position_2", "Position_3",
                                                        "Position_4", "Position_5"};
inline constexpr std::array<const char*, 5> RelayBoss = {"RelayBoss_1", "RelayBoss_2", "RelayBoss_3",
                                                         "RelayBoss_4", "RelayBoss_5"};
inline constexpr std::array<const char*, 5> Infinity = {"Infinity_1", "Infinity_2", "Infinity_3",
                                                        "Infinity_4", "Infinity_5"};
}  // namespace OrganizationType

namespace SoundArray {
inline constexpr std::array<const char*, 4> FootBasicSoundArray = {
    "effect_sound_foot_base_01", "effect_sound_foot_base_02", "effect_sound_foot_base_03",
    "effect_sound_foot_base_04"};

// The footstep sounds of a kind of feet; silent feet have none.
TextList GetFootSoundArray(FOOT_TYPE type);
}  // namespace SoundArray

// Collision layers and the layer masks of area searches and of the ray from the pointer to the ground.
namespace Layer {
inline constexpr const char* LayerDetect = "Detect";
inline constexpr const char* LayerDeath = "Death";
inline constexpr const char* LayerMask = "Mask";
inline constexpr const char* LayerRange = "Range";
inline constexpr const char* LayerUnit = "Unit";
inline constexpr const char* LayerUnitTouch = "UnitTouch";
inline constexpr int Ground = 3;
inline constexpr int UI = 5;
inline constexpr int UIModel = 6;
inline constexpr int Detect = 7;
inline constexpr int Death = 8;
inline constexpr int DetectOnlyUnit = 10;
inline constexpr int Unit = 11;
inline constexpr int UnitProjectile = 12;
inline constexpr int ProjectileOnlyCollider = 13;
inline constexpr int GhostUnit = 14;
inline constexpr int GhostUnitOnlyCollider = 16;
inline constexpr int UILobby = 17;
inline constexpr int UIPopup = 22;
inline constexpr int UITop = 23;
inline constexpr int Player = 24;
inline constexpr int Monster = 25;
inline constexpr int LayerMaskUnit = 1 << Unit | 1 << GhostUnit;
inline constexpr int LayerMaskGround = 1 << Ground;
inline constexpr int LayerMaskUnitGround = LayerMaskUnit | LayerMaskGround;
}  // namespace Layer

}  // namespace Consts
