#pragma once

// What all sounds of the game have in common.
class Audio {
public:
    static float Volume();
    static void SetVolume(float volume);

    // Makes sounds audible. Without speakers, or when there is no sound device, they play silently with the
    // same lengths. Says whether it worked.
    static bool ConnectToSpeakers();
};
