/*
 * Cross-fades music between two channels, of which _current is the one that is heard or fading in.
 * PlayBGM picks the channel and sets the fade's speed, Advance then shifts the shares step by
 * step, and Apply turns them into source volumes. Pausing halts a fade where it stands, and
 * resuming carries it on.
 */
#include "core/audio/BGMData.h"

#include "engine/content/Assets.h"

#include <algorithm>

void BGMData::Channel::Silence() {
    if (source) source->clip = {};
    share = 0;
}

void BGMData::SetSource(AudioSource& source1, AudioSource& source2) {
    _channels[0].source = &source1;
    _channels[1].source = &source2;
    for (AudioSource* source : {&source1, &source2}) source->loop = true;
    Apply();
}

void BGMData::SetVolume(float volume) {
    _volume = volume;
    Apply();
}

void BGMData::Apply() {
    // Three factors: 0.8 for all music, 0.5 for this piece and half way through a fade give 0.2.
    for (const Channel& channel : _channels)
        if (channel.source) channel.source->volume = _volume * channel.volume * channel.share;
}

void BGMData::PlayBGM(const std::string& key, float volume, float crossFade) {
    const auto clip = Assets::Current().Load<AudioClip>(key);
    const auto plays = [&](const Channel& channel) {
        return clip && channel.source && channel.source->clip.Get() == clip && channel.source->IsPlaying();
    };
    const bool fades = _isPlay && crossFade > 0;
    // Stop clears both clips, so without a fade even the piece that plays now starts over, on
    // channel 0.
    if (!fades)
        Stop();
    else if (!plays(_channels[_current]))
        _current = 1 - _current;
    _isPlay = true;
    // A crossFade of 0.2 seconds gives 5 shares a second.
    _fadeSpeed = fades ? 1 / crossFade : 0;
    Channel& next = _channels[_current];
    next.volume = volume;
    // What plays already, or has just begun to fade out, goes on.
    if (!plays(next)) {
        // Only a piece that starts anew gets its share set. If the old piece is asked for again
        // half way through a fade, it rises from 0.5 instead of dropping to 0.
        next.share = fades ? 0 : 1;
        if (next.source) {
            next.source->clip = clip;
            next.source->Play();
        }
    }
    Apply();
}

void BGMData::SetCurrentVolume(float volume) {
    _channels[_current].volume = volume;
    Apply();
}

void BGMData::Stop() {
    for (Channel& channel : _channels) channel.Silence();
    _current = 0;
    _fadeSpeed = 0;
}

void BGMData::Pause() {
    if (!_isPlay) return;
    _isPlay = false;
    for (const Channel& channel : _channels)
        if (channel.source) channel.source->Pause();
}

void BGMData::Resume() {
    if (_isPlay) return;
    _isPlay = true;
    for (const Channel& channel : _channels)
        if (channel.source) channel.source->Resume();
}

void BGMData::Advance(float seconds) {
    if (!_isPlay || _fadeSpeed == 0) return;
    Channel& next = _channels[_current];
    Channel& last = _channels[1 - _current];
    // At speed 5, a step of 0.1 seconds takes the shares from 0 and 1 to 0.5 each; the limits
    // catch a step that goes too far.
    next.share = std::min(next.share + seconds * _fadeSpeed, 1.0f);
    last.share = std::max(last.share - seconds * _fadeSpeed, 0.0f);
    Apply();
    if (next.share < 1) return;
    // Frees the channel for the next piece; this must wait until the new one has its full share.
    last.Silence();
    _fadeSpeed = 0;
}
