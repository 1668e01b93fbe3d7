/*
 * Holds the sets of named values that the rest of the program shares, each declared through the
 * ENUM macro and without logic of its own.
 */
#pragma once

#include "engine/base/Enum.h"

// Where the program runs, which build it is, which languages it speaks and how its assets are grouped.
namespace Consts {

// Spelling differs between similar sets: SOUND_LANGUAGE_TYPE has ko and jp, just like the language
// keys in LocalizeAudioManager's table, while LANGUAGE_TYPE has Ko and Jp. Of EXTRA_SOUND_TYPE,
// ExtraSoundObject acts on master and bg alone.
ENUM(BranchType, Main, Build)
ENUM(BuildPlatform, Android, IOS, Windows)
ENUM(BuildServerType, Test, QA, Live, External)
ENUM(EpicSandboxType, Dev, Stage, Live)
ENUM(NetworkType, BUILD_LOCAL, BUILD_DEV, BUILD_REAL)
ENUM(TableDataType, TABLE_DATA_DEV, TABLE_DATA_LIVE)
ENUM(AddressableGroup, All, Scene, BasePrefab, UIPrefab, ModelAnimator, ModelPrefab, BGMSound, EffectSound,
     CharacterSound, MapSound, SequenceSound, SequenceAnimation, SettingAsset, PCAnimation, MonsterAnimation,
     PCResource, MonsterResource, EfectData, MonsterEffect, CharacterEffect, HitEffect, ObjEffect, UIEffect,
     AreaEnvironment, ContentsEnvironment, PublicEnvironment, SpriteAtlas, SequenceEmotionUI, SequenceFullUI,
     SequencePopupUI, SequencePortraitUI, SequenceBackgroundUI, SequenceEffectUI, BigUI, FontUI, AnimationUI,
     Combat, Nilo, EnvironmentShader, ParticleShader, CharacterShader, OtherShader, BaseTable, SequenceTable)
ENUM(LANGUAGE_TYPE, Ko, Ch, Jp, En, none)
ENUM(TEXT_LANGUAGE_TYPE, Korean, English, Japanese, ChineseSimplified, ChineseTraditional)
ENUM(SOUND_LANGUAGE_TYPE, ko, jp)
ENUM(EXTRA_SOUND_TYPE, master, bg, effect, voice)
ENUM(PROVISION_TYPE, essential, advertising_information, night_advertisement)
ENUM(PUSH_POST_TYPE, p_push_0, p_push_1)

}  // namespace Consts
