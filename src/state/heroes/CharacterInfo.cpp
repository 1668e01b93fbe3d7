#include "state/heroes/CharacterInfo.h"

void CharacterInfo::Add(std::shared_ptr<SarnInfo> hero) {
    const std::string tid = hero->Tid;
    if (_sarnInfoDict.Add(tid, std::move(hero))) OnCharacterAdded.Raise(tid);
}
