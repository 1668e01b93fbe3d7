/*
 * Declares the one call that registers the audio types.
 */
#pragma once

void RegisterAudioComponents();
