/*
 * Plays sounds and music through AudioManager and compares what the speakers note down, as clip
 * name and loudness. Each test writes small clips into a content folder, and time moves in frames
 * of an eighth of a second. Effects are checked by listening for one frame, whereas the music
 * tests read the clips and volumes of the manager's own two sources.
 */
#include "core/audio/AudioManager.h"

#include "app/Registration.h"
#include "core/audio/ExtraSoundObject.h"
#include "engine/audio/AudioSystem.h"
#include "engine/base/Guid.h"
#include "state/GameInfoManager.h"
#include "support/ContentFolder.h"
#include "support/NotingSpeakers.h"
#include "support/Play.h"
#include "support/TestLog.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AudioManagerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    void SetUp() override {
        content.Write("catalogue.json", R"({ "folders": { "sounds": { "type": "AudioClip" } } })");
        // A clip of 0.9 seconds lasts 7.2 frames, so it is over after eight.
        for (const std::string name : {"hit", "shout", "shout_ko", "bgm_lobby", "bgm_MapScene"})
            content.Write("sounds/" + name + ".json", R"({ "length": 0.9 })");
        content.Write("builtin/catalogue.json", R"({ "folders": { "Setting": {} } })");
        content.Write("builtin/Setting/LocalizeAudioManager.json",
                      R"({ "_localizeAudioData": { "shout": { "ko": "shout_ko" } } })");
        ASSERT_TRUE(Assets::Current().OpenFolder(content.Path()));
        AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
        Object::Create("player").Add<GameInfoManager>().InitializeDirect();
        // Initialised last, once the content, the speakers and the player's state are in place.
        audio.InitializeDirect();
    }
    static void Frames(int count) { ::Frames(count, 0.125f); }
    // What is heard from now to the end of the next frame.
    std::vector<std::string> Listen() {
        // Sounds started just before the call are noted during the frame, so clearing here loses
        // none of them.
        heard.clear();
        Frames(1);
        return heard;
    }

    // Declared first because it holds the world in which the objects below are created.
    ContentFolder content;
    std::vector<std::string> heard;
    AudioManager& audio = Object::Create("audio").Add<AudioManager>();
    AudioSource& unit = Object::Create("unit").Add<AudioSource>();
};

TEST_F(AudioManagerTest, SoundsPlayByNameInTheVoiceLanguage) {
    audio.PoolPlayAudio("hit");
    audio.PoolPlayAudio("hit");
    audio.PoolPlayAudio("shout");
    audio.PoolPlayAudio("unknown");
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00", "hit 1.00", "shout_ko 1.00"));
    audio.StopAudio("shout");
    EXPECT_TRUE(audio.GetAudioPoolData("shout")->HasEnded());
    EXPECT_FALSE(audio.GetAudioPoolData("hit")->HasEnded());

    audio.PoolPlayAudio("hit", true);
    // Twenty frames are 2.5 seconds, so only a looping clip can still be playing.
    Frames(20);
    EXPECT_FALSE(audio.GetAudioPoolData("hit")->HasEnded());
    audio.PoolPlayAudio("hit");
    Frames(20);
    EXPECT_TRUE(audio.GetAudioPoolData("hit")->HasEnded()) << "a play without loop ends the loop";
}

TEST_F(AudioManagerTest, WhoeverWaitsForTheEndOfASoundIsCalledOnce) {
    std::string log;
    const auto note = [&](const std::string& text) { return [&log, text] { log += text; }; };
    audio.PlayAudioEndEvent("unknown", note("unknown "));
    audio.PlayAudioEndEvent("hit", note("first "));
    Frames(4);
    audio.PlayAudioEndEvent("hit", note("second "));
    // The first play is over after 0.9 seconds, but now, at 1.25, the second one, begun at 0.5,
    // still runs. Both callbacks wait until no play of the sound is left.
    Frames(6);
    EXPECT_EQ(log, "unknown ");
    audio.PauseAllAudio();
    Frames(10);
    EXPECT_EQ(log, "unknown ") << "paused is not ended";
    audio.UnPauseAllAudio();
    Frames(10);
    EXPECT_EQ(log, "unknown first second ");

    log.clear();
    audio.PlayAudioEndEvent("hit", note("dropped "));
    audio.StopAudioEndEvent("hit");
    audio.PlayAudioEndEvent("hit", note("stopped "));
    audio.StopAudio("hit");
    EXPECT_EQ(log, "") << "a stop is no end";
    Frames(10);
    // A stop does not call back on the spot; the waiting callback comes with the following frames.
    // The one removed by StopAudioEndEvent never comes.
    EXPECT_EQ(log, "stopped ");
    audio.PlayAudioEndEvent("hit", note("forgotten "));
    // This drops the waiting callbacks without calling them.
    audio.AudioCheckStop();
    Frames(10);
    EXPECT_EQ(log, "stopped ");
}

TEST_F(AudioManagerTest, TheMasterFactorReachesPlayersAndSceneSounds) {
    // The component takes a frame to come into effect; after that SetVolume reaches the source at
    // once.
    unit.GetObject().Add<ExtraSoundObject>().Type = Consts::EXTRA_SOUND_TYPE::master;
    Frames(1);
    audio.SetVolume(0.5f);
    EXPECT_EQ(unit.volume, 0.5f);
    audio.PoolPlayAudio("hit");
    EXPECT_THAT(Listen(), ElementsAre("hit 0.50"));
}

TEST_F(AudioManagerTest, CountedSoundsGetQuieterTheMoreOfThemPlay) {
    const std::string plain = NewGuid(), own = NewGuid();
    ASSERT_TRUE(audio.PoolAudioOutSide(plain, AudioPlayType::Instance, {""}, unit));
    ASSERT_TRUE(audio.PoolAudioOutSide(own, AudioPlayType::Cycle, {"hit"}, unit));
    // The same clip is started by name, by clip and as the player's own, and all three share one
    // count. The unknown name adds nothing.
    const auto playThrice = [&] {
        audio.PlayAudioCountCheck(plain, "hit");
        audio.PlayAudioCountCheck(plain, audio.GetAudioCashData("hit"));
        audio.PlayAudioCountCheck(own);
        audio.PlayAudioCountCheck(plain, "unknown");
    };
    playThrice();
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00", "hit 1.00", "hit 1.00")) << "it is not registered yet";
    audio.RegisterCheckPlayCount("hit");
    playThrice();
    // The nth counted play gets 1/n of the loudness: 1, 0.5, 0.33. The three plays from before the
    // registration are still sounding but are not counted.
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00", "hit 0.50", "hit 0.33"));
    // Nine frames after their start the counted plays have ended, so the next one is at full
    // loudness again.
    Frames(8);
    audio.PlayAudioCountCheck(own);
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00"));
}

TEST_F(AudioManagerTest, PlayersChooseAmongTheirClips) {
    ASSERT_TRUE(audio.PoolAudioOutSide("unit", AudioPlayType::Cycle, {"hit", "shout"}, unit));
    // One unknown clip is enough to refuse the whole player, so "other" stays silent below just
    // like "nobody".
    EXPECT_FALSE(audio.PoolAudioOutSide("other", AudioPlayType::Cycle, {"hit", "unknown"}, unit));
    for (const char* handle : {"unit", "unit", "unit", "other", "nobody"}) audio.PlayAudio(handle);
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00", "shout_ko 1.00", "hit 1.00"));

    ASSERT_TRUE(audio.PoolAudioOutSide("unit", AudioPlayType::Pick, {"hit", "shout"}, unit));
    // Pick goes by the name the clip was given, not by that of its translation; names outside the
    // list play nothing.
    for (const char* name : {"shout", "", "other"}) audio.PlayAudio("unit", name);
    EXPECT_THAT(Listen(), ElementsAre("shout_ko 1.00"));

    ASSERT_TRUE(audio.PoolAudioOutSide("unit", AudioPlayType::Direct, {"shout"}, unit));
    audio.PlayAudio("unit");
    audio.PlayAudio("unit");
    EXPECT_THAT(Listen(), ElementsAre("shout_ko 1.00")) << "a voice cuts itself off";
}

TEST_F(AudioManagerTest, ClipsGoWithTheirLastPlayerAndComeBackWhenNeeded) {
    const auto clip = audio.GetAudioCashData("hit");
    audio.PoolPlayAudio("hit");
    audio.PoolAudioOutSide("unit", AudioPlayType::Random, {"hit"}, unit);
    audio.DisposeInstancePool("unit");
    audio.UnuseDipose("hit");
    // Removing the unit's player leaves the one that PoolPlayAudio made, and that keeps the clip
    // loaded.
    EXPECT_EQ(audio.GetAudioCashData("hit"), clip) << "it still has a player";

    audio.PoolAudioOutSide("unit", AudioPlayType::Random, {"hit"}, unit);
    // The second round finds nothing left to dispose of and must do no harm.
    for (int twice = 0; twice < 2; ++twice) audio.DisposeAudio("hit");
    EXPECT_FALSE(audio.GetAudioPoolData("hit") || audio.GetAudioPoolData("unit"));
    audio.PlayAudio("unit");
    EXPECT_THAT(Listen(), IsEmpty());
    // The clip was really let go, so asking for it loads another.
    EXPECT_NE(audio.GetAudioCashData("hit"), clip);
    audio.PoolPlayAudio("hit");
    EXPECT_THAT(Listen(), ElementsAre("hit 1.00"));
}

TEST_F(AudioManagerTest, PausedSoundsEndWithTheirScene) {
    content.world.SetSceneBuilder([](const std::string&, Scene&) { return true; });
    // The manager has to outlive the change of scene, or there would be no pool left to ask.
    content.world.MakePersistent(audio.GetObject());
    content.world.LoadScene("battle");
    Frames(2);
    audio.PoolPlayAudio("hit");
    audio.PauseAllAudio();
    content.world.LoadScene("lobby");
    Frames(2);
    audio.UnPauseAllAudio();
    // Only a quarter of a second was played before the pause, so the sound was ended by the change
    // of scene and did not run out.
    EXPECT_TRUE(audio.GetAudioPoolData("hit")->HasEnded());
}

// Both sources of the music, as "clip loudness".
class MusicTest : public AudioManagerTest {
protected:
    // A source that is not playing shows 0.00, whatever its volume. A clip name with 0.00
    // therefore means paused or silent, and a missing name means that the source has been emptied.
    std::string Music() const {
        std::string text;
        for (const AudioSource* source : audio.GetObject().GetAllInChildren<AudioSource>())
            text += fmt::format("{} {:.2f}, ", source->clip.Key(), source->IsPlaying() ? source->volume : 0);
        return text;
    }
};

TEST_F(MusicTest, OnePieceFadesIntoTheNext) {
    audio.PlayBGM(SceneState::NoneScene);
    EXPECT_EQ(Music(), "bgm_lobby 1.00,  0.00, ") << "nothing plays that could fade out";
    // A fade of 0.5 seconds takes four frames, each moving 0.25 of the loudness from one source to
    // the other.
    audio.PlayBGM("bgm_MapScene", 1, 0.5f);
    Frames(1);
    EXPECT_EQ(Music(), "bgm_lobby 0.75, bgm_MapScene 0.25, ");
    // Fades go by unscaled time and carry on while the game stands still.
    Clock::SetTimeScale(0);
    Frames(1);
    EXPECT_EQ(Music(), "bgm_lobby 0.50, bgm_MapScene 0.50, ");
    audio.PlayBGM("hit", 1, 0.5f);
    Frames(4);
    EXPECT_EQ(Music(), "hit 1.00,  0.00, ") << "a new piece ends the running fade";
    audio.PlayBGM(SceneState::MapScene);
    Frames(4);
    // An unknown piece ends the music instead of leaving the old one playing, and logs an error
    // with its name.
    audio.PlayBGM("unknown", 1, 0);
    EXPECT_EQ(Music(), " 0.00,  0.00, ");
    TestLog::ExpectError("unknown");
}

TEST_F(MusicTest, WhatPlaysOrHasJustBegunToFadeOutGoesOn) {
    audio.PlayBGM(SceneState::LobbyScene);
    Frames(4);
    const AudioSource& lobby = *audio.GetObject().GetAllInChildren<AudioSource>().front();
    const float time = lobby.Time();
    audio.PlayBGM(SceneState::LobbyScene);
    EXPECT_EQ(Music(), "bgm_lobby 1.00,  0.00, ");
    audio.PlayBGM("bgm_MapScene", 1, 0.5f);
    Frames(1);
    audio.PlayBGM(SceneState::LobbyScene);
    EXPECT_EQ(Music(), "bgm_lobby 0.75, bgm_MapScene 0.25, ");
    // The piece is not started again but goes on from where it was. An eighth is exact in binary,
    // so the times can be compared for equality.
    EXPECT_EQ(lobby.Time(), time + 0.125f);
    Frames(2);
    EXPECT_EQ(Music(), "bgm_lobby 1.00,  0.00, ");
}

TEST_F(MusicTest, PausedMusicGoesOnOrIsReplacedAtOnce) {
    audio.PlayBGM(SceneState::LobbyScene);
    audio.PauseBGM();
    EXPECT_EQ(Music(), "bgm_lobby 0.00,  0.00, ");
    audio.ResumeBGM();
    EXPECT_EQ(Music(), "bgm_lobby 1.00,  0.00, ");
    audio.PauseBGM();
    audio.PlayBGM(SceneState::MapScene);
    // Paused music has nothing to fade out, so the new piece starts at full loudness in the same
    // source.
    EXPECT_EQ(Music(), "bgm_MapScene 1.00,  0.00, ");
    audio.StopBGM();
    // Unlike a pause, a stop also takes the clip away.
    EXPECT_EQ(Music(), " 0.00,  0.00, ");
}

TEST_F(MusicTest, EverythingThatPlaysMusicFollowsItsLoudness) {
    audio.PlayBGM(SceneState::LobbyScene);
    audio.SetBgmVolume(0.5f);
    unit.GetObject().Add<ExtraSoundObject>().Type = Consts::EXTRA_SOUND_TYPE::bg;
    Frames(1);
    EXPECT_EQ(unit.volume, 0.5f);
    audio.SetBgmMute(true);
    EXPECT_EQ(Music(), "bgm_lobby 0.00,  0.00, ");
    EXPECT_EQ(unit.volume, 0);
    AudioSource& story = Object::Create("story").Add<AudioSource>();
    audio.SetSequenceSource(story, unit);
    audio.PlaySequenceBGM("bgm_MapScene");
    // A source that joins while the music is muted starts silent.
    EXPECT_EQ(story.volume, 0);
    audio.SetBgmMute(false);
    EXPECT_EQ(Music(), "bgm_lobby 0.50,  0.00, ");
    // Muting keeps the volume of 0.5, which comes back for the late source as well.
    EXPECT_EQ(story.volume, 0.5f);
}

}  // namespace
