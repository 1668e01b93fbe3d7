#include "story/player/SequenceManager.h"

#include "engine/base/Log.h"

void SequenceManager::PrePlay() { SetActive(true); }

bool SequenceManager::PlayStory(std::shared_ptr<StoryPlayData> /*data*/, bool /*firstDim*/) {
    NOT_BUILT();
    SetActive(false);
    return false;
}
