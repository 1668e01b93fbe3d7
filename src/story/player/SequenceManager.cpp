#include "story/player/SequenceManager.h"

#include "engine/base/Log.h"

void SequenceManager::PrePlay() { SetActive(true); }

void SequenceManager::PlayStory(std::shared_ptr<StoryPlayData> data, bool /*firstDim*/) {
    NOT_BUILT();
    // A story that can't be shown is over at once, so that nobody waits for its end.
    if (!data) return;
    if (data->OnStoryEnterEvent) data->OnStoryEnterEvent();
    SetActive(false);
    if (data->OnStoryExitEvent) data->OnStoryExitEvent();
}
