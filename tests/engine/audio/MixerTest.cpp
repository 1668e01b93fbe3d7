/*
 * Mixes blocks by hand and checks the samples that come out, with no device. Pure tones make this
 * exact: ToneAt gives each expected sample, and Tone packs the same values into a WAV in memory.
 * Decoding takes real time, so the fixture's Play first lets another mixer wait for it. Jumps are
 * found by comparing the steps between neighbouring samples with the steepest step of the tone
 * itself.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/Decoder.h"
#include "engine/audio/Mixer.h"
#include "engine/content/AssetFile.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <thread>

namespace {

constexpr float Pitch = 375;  // 128 samples a period

std::int16_t ToneAt(float loudness, int sample, int rate = Decoder::Rate) {
    const float periods = Pitch * static_cast<float>(sample) / static_cast<float>(rate);
    return static_cast<std::int16_t>(
        std::lround(32767 * loudness * std::sin(2 * std::numbers::pi_v<float> * periods)));
}

// A tone of whole periods, as a recording with one channel.
std::shared_ptr<AudioClip> Tone(float loudness, int periods, int rate = Decoder::Rate) {
    std::string samples;
    // 75 periods are a whole number of samples at each rate used here, such as 8820 at 44100, so a
    // loop joins without a jump.
    const int count = static_cast<int>(static_cast<float>(periods * rate) / Pitch);
    for (int i = 0; i < count; ++i) {
        const std::int16_t sample = ToneAt(loudness, i, rate);
        samples.append(reinterpret_cast<const char*>(&sample), sizeof(sample));
    }
    const auto number = [](std::size_t value) {
        const auto bits = static_cast<std::uint32_t>(value);
        return std::string(reinterpret_cast<const char*>(&bits), sizeof(bits));
    };
    const auto perSecond = static_cast<std::size_t>(rate);
    AssetFile file("tone", "sounds/tone",
                   "RIFF" + number(36 + samples.size()) + "WAVEfmt " + number(16) +
                       std::string("\1\0\1\0", 4) + number(perSecond) + number(2 * perSecond) +
                       std::string("\2\0\x10\0", 4) + "data" + number(samples.size()) + samples);
    auto clip = std::make_shared<AudioClip>();
    clip->Read(file);
    return clip;
}

class MixerTest : public testing::Test {
protected:
    // Begins at once: another mixer has waited until the clip was decoded.
    std::unique_ptr<PlayingSound> Play(const std::shared_ptr<AudioClip>& clip, float volume = 1,
                                       bool loop = false) {
        if (!clip->decoded) {
            Mixer first;
            // Held until the wait is over, since dropping the handle would end the sound.
            const auto sound = first.Start(clip, 1, false, 0);
            WaitFor(first);
        }
        return mixer.Start(clip, volume, loop, 0);
    }
    // Until something is to be heard.
    static void WaitFor(Mixer& playing) {
        // Starts as zeros, so the loop runs at least once; 10,000 tries of 1 ms give up after ten
        // seconds or more.
        Limiter::Block block{};
        for (int tries = 0; std::ranges::max(block) == 0; ++tries) {
            ASSERT_LT(tries, 10'000);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            playing.Mix(block);
        }
    }
    // The left channel of the next moments; the right one has to be the same.
    std::vector<float> Hear(int blocks) {
        std::vector<float> samples(static_cast<std::size_t>(blocks) * 2 * Limiter::Frames), left;
        mixer.Mix(samples);
        for (std::size_t i = 0; i < samples.size(); i += 2) {
            EXPECT_EQ(samples[i], samples[i + 1]);
            left.push_back(samples[i]);
        }
        return left;
    }
    // The largest step from one sample to the next, beginning with the last one heard.
    float LargestStep(int blocks) {
        float largest = 0;
        // _last is kept between calls, so a jump from one call to the next counts too. Hear alone
        // does not move it on.
        for (const float sample : Hear(blocks))
            largest = std::max(largest, std::abs(sample - std::exchange(_last, sample)));
        return largest;
    }
    // That of a tone by itself.
    static float StepOf(float loudness) {
        // The steepest place of a sine: at 128 samples a period, a loudness of 0.8 gives 0.8 * 2π
        // / 128, about 0.039.
        return loudness * 2 * std::numbers::pi_v<float> * Pitch / Decoder::Rate;
    }

    Mixer mixer;

private:
    float _last = 0;
};

TEST_F(MixerTest, WhatIsNotTooLoudSoundsAsRecorded) {
    const auto sound = Play(Tone(0.9f, 8));
    const std::vector<float> heard = Hear(6);
    // The output comes one block late, and below the limit the values are the recorded ones.
    for (int i = 0; i < 1024; ++i) ASSERT_EQ(heard[Limiter::Frames + i], ToneAt(0.9f, i) / 32768.0f) << i;
    EXPECT_EQ(heard.back(), 0);
}

// It takes a while to decode, and the game may think it over by then.
TEST_F(MixerTest, ANewSoundIsHeardAsSoonAsItCanBe) {
    // The handle is dropped at once, which would end the sound but for LeaveToItsEnd.
    mixer.Start(Tone(0.5f, 8), 1, false, 0)->LeaveToItsEnd();
    WaitFor(mixer);
}

TEST_F(MixerTest, WhatIsPausedBeforeItBeginsIsHeardOnlyAfterwards) {
    const auto sound = Play(Tone(0.5f, 8));
    sound->Update(1, true);
    EXPECT_EQ(std::ranges::max(Hear(6)), 0);
    sound->Update(1, false);
    // Sample 32 is a quarter of a period, the peak: 16384 / 32768 = 0.5.
    EXPECT_EQ(std::ranges::max(Hear(6)), ToneAt(0.5f, 32) / 32768.0f);
}

TEST_F(MixerTest, ManySoundsTogetherAreQuieterButNotCutOff) {
    const auto tone = Tone(0.9f, 20);
    std::vector<std::unique_ptr<PlayingSound>> sounds;
    // Six tones in step add up to 5.4, which has to be brought down to 1.
    for (int i = 0; i < 6; ++i) sounds.push_back(Play(tone));
    const std::vector<float> loud = Hear(10);
    EXPECT_NEAR(std::ranges::max(loud), 1, 0.001f);
    int atTheTop = 0;  // 3 % of a round wave, but most of one that is cut off
    for (const float sample : loud) {
        ASSERT_LE(std::abs(sample), 1.00001f);
        atTheTop += std::abs(sample) > 0.999f;
    }
    EXPECT_LT(atTheTop, std::ssize(loud) / 20);

    Hear(200);  // it has recovered
    const auto alone = Play(Tone(0.5f, 8));
    EXPECT_EQ(std::ranges::max(Hear(6)), ToneAt(0.5f, 32) / 32768.0f);
}

TEST_F(MixerTest, NothingBeginsEndsOrChangesWithALeap) {
    const float allowed = 1.3f * StepOf(0.8f);
    auto tone = Tone(0.8f, 75);
    auto sound = Play(tone, 1, true);
    // The sound has to keep the clip alive by itself.
    tone.reset();
    EXPECT_LT(LargestStep(200), allowed) << "it begins again without a gap";
    for (const auto& [volume, paused] :
         {std::pair(1.0f, true), {1.0f, false}, {0.0f, false}, {0.3f, false}}) {
        sound->Update(volume, paused);
        // 51 blocks are enough for a fade to finish; the 5 after them have to be silent when
        // paused or muted, and just then.
        EXPECT_LT(LargestStep(51), allowed) << volume << paused;
        EXPECT_EQ(LargestStep(5) == 0, paused || volume == 0);
    }
    sound->Update(1, false);
    Hear(51);
    sound.reset();
    EXPECT_LT(LargestStep(51), allowed);
    EXPECT_EQ(LargestStep(5), 0);
}

TEST_F(MixerTest, OtherRatesAreConvertedWithoutAGap) {
    for (const int rate : {32000, 44100}) {
        const auto sound = Play(Tone(0.8f, 75, rate), 1, true);
        // In the second round the first sound is still fading out here. LargestStep(1) then just
        // sets _last, which Hear has left behind.
        Hear(50);
        LargestStep(1);
        EXPECT_LT(LargestStep(200), 1.1f * StepOf(0.8f)) << rate;
    }
}

TEST_F(MixerTest, MusicWaitsForAPlaceAmongTooManySounds) {
    const auto tone = Tone(0.01f, 8);
    std::vector<std::unique_ptr<PlayingSound>> sounds;
    for (int i = 0; i < 100; ++i) sounds.push_back(Play(tone));
    // With 100 sounds playing there is no place left, and Start returns null.
    EXPECT_FALSE(mixer.Start(tone, 1, true, 0));
    // The tones last 1024 samples, so their places are free after this, though their handles are
    // still held.
    Hear(20);
    EXPECT_TRUE(mixer.Start(tone, 1, true, 0));
}

}  // namespace
