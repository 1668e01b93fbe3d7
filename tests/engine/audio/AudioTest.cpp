/*
 * Checks the length of clips and the state of an AudioSource as frames pass, and at the end runs
 * the mixer too. Clips come from bytes in memory, from a recording on disk, or from a bare length,
 * which is enough to time a sound. Time and IsPlaying follow the frames fed to the world, so most
 * tests need no device.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioComponents.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioSystem.h"
#include "engine/content/AssetFile.h"
#include "engine/object/World.h"
#include "support/NotingSpeakers.h"
#include "support/Play.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <thread>

namespace {

// Builds a WAV of silence, one channel with 16 bits a sample, that lasts size / bytesPerSecond
// seconds. The chunk "odd " has one byte and one of padding, since RIFF chunks begin at even
// places; a reader that forgets the padding misses the format behind it.
std::string Wav(std::uint32_t bytesPerSecond, std::uint32_t size) {
    const auto number = [](std::uint32_t value) {
        return std::string(reinterpret_cast<const char*>(&value), 4);
    };
    return "RIFF" + number(0) + "WAVEodd " + number(1) + std::string(2, 0) + "fmt " + number(16) +
           std::string("\1\0\1\0", 4) + number(bytesPerSecond / 2) + number(bytesPerSecond) +
           std::string("\2\0\x10\0", 4) + "data" + number(size) + std::string(size, 0);
}

std::string Beep() {
    // The path is relative, so the tests have to run from the folder that holds tests; a file that
    // cannot be opened gives an empty string.
    std::ifstream file("tests/engine/audio/beep.ogg", std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::shared_ptr<AudioClip> Read(std::string bytes, int problems = 0) {
    AssetFile file("sound", "sounds/sound", std::move(bytes));
    auto clip = std::make_shared<AudioClip>();
    clip->Read(file);
    EXPECT_EQ(file.Problems(), problems);
    return clip;
}

class AudioTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterAudioComponents(); }
    static void Frames(int count) { ::Frames(count, 0.125f); }

    // Has to stand before source: members are initialised in this order, and source is made by
    // Object::Create.
    World world;
    AudioSource& source = Object::Create("source").Add<AudioSource>();
    std::shared_ptr<AudioClip> half = std::make_shared<AudioClip>(0.5f);
    std::shared_ptr<AudioClip> whole = std::make_shared<AudioClip>(1.0f);
};

TEST_F(AudioTest, ClipsKnowTheirLengthWithoutADevice) {
    EXPECT_EQ(Read(Wav(16000, 4000))->Length(), 0.25f);
    EXPECT_EQ(Read(Beep())->Length(), 0.5f);
    EXPECT_EQ(Read(R"({ "length": 2.5 })")->Length(), 2.5f);
    // The data chunk claims some 4 GB that are not there: one problem and a length of 0.
    EXPECT_EQ(Read("RIFF\xFF\xFF\xFF\xFFWAVEdata\xFF\xFF\xFF\xFF", 1)->Length(), 0);
    EXPECT_EQ(Read("OggS" + std::string(100, 0), 1)->Length(), 0);
    TestLog::ExpectError("no WAV");
}

TEST_F(AudioTest, SoundsEndWithTheirLengthInRealTime) {
    Clock::SetTimeScale(0);
    source.clip = half;
    source.Play();
    source.PlayOneShot(whole, 0.5f);
    Frames(3);
    EXPECT_EQ(source.Time(), 0.375f);
    Frames(1);
    // The clip is over after 0.5 seconds and its time is back at 0, while the one-shot of 1 second
    // keeps the source playing until the eighth frame.
    EXPECT_EQ(source.Time(), 0);
    EXPECT_TRUE(source.IsPlaying());
    Frames(3);
    EXPECT_TRUE(source.IsPlaying());
    Frames(1);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, LoopsPausesAndJumps) {
    source.clip = half;
    source.loop = true;
    source.SetTime(0.25f);
    source.Play();
    Frames(3);
    // 0.25 + 0.375 = 0.625, which is 0.125 into the second round.
    EXPECT_EQ(source.Time(), 0.125f);
    source.Pause();
    Frames(3);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.Time(), 0.125f);
    source.Resume();
    for (const bool inBackground : {true, false}) {
        world.NotifyPaused(inBackground);
        Frames(inBackground ? 3 : 0);
        EXPECT_EQ(source.Time(), 0.125f);
    }
    source.loop = false;
    Frames(2);
    EXPECT_TRUE(source.IsPlaying());
    Frames(1);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_EQ(source.Time(), 0);
}

TEST_F(AudioTest, AnotherClipOrHidingEndsTheSound) {
    source.clip = half;
    source.Play();
    source.clip = {};
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    source.PlayOneShot(nullptr);
    EXPECT_FALSE(source.IsPlaying());

    source.clip = whole;
    source.playOnStart = true;
    source.SetActive(false);
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
    source.SetActive(true);
    EXPECT_TRUE(source.IsPlaying());
    source.SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

// As the reply of a server does it.
TEST_F(AudioTest, AShortSoundBeforeALongFrameIsHeard) {
    std::vector<std::string> heard;
    AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
    source.PlayOneShot(half);
    // The frame is longer than the sound of 0.5 seconds, which still has to reach the speakers
    // once before it counts as over.
    world.Frame(0.6f);
    EXPECT_EQ(heard.size(), 1);
    EXPECT_FALSE(source.IsPlaying());
}

// Runs the real mixer over a device that throws the sound away.
TEST_F(AudioTest, TheSpeakersPlayRecordings) {
    // SDL reads this when the audio is opened, so it has to be set before connecting.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Audio::ConnectToSpeakers());
    const auto beep = Read(Beep());
    source.clip = beep;
    source.loop = true;
    source.SetTime(0.1f);
    source.Play();
    for (int i = 0; i < 100; ++i) source.PlayOneShot(i % 2 ? beep : Read(Wav(16000, 4000)));
    for (int i = 0; i < 20; ++i) {
        world.Frame(0.02f);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        if (i == 10) source.Pause();
        if (i == 12) source.Resume();
    }
    source.loop = false;
    Frames(8);
    EXPECT_FALSE(source.IsPlaying());
    // Leaves a sound playing, so that the test is taken down in the middle of it.
    source.Play();
    world.Frame(0.02f);
}

}  // namespace
