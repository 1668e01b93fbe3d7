#include "state/GameInfoManager.h"

#include "engine/base/Log.h"

void GameInfoManager::InitializeDirect() {
    RegisterInstance();
    UseCheat = false;
    IsQuit = false;
}

const Stage_TableData* GameInfoManager::GetCurrentStageData() const {
    NOT_BUILT();
    return nullptr;
}

int GameInfoManager::GetAmount(const std::string& /*itemTid*/) const {
    NOT_BUILT();
    return 0;
}

int GameInfoManager::GetCurrency(const std::string& /*itemTid*/) const {
    NOT_BUILT();
    return 0;
}

int GameInfoManager::CheckMainTabIsDisable(const std::string& /*mainTab*/) const {
    NOT_BUILT();
    return 0;
}

std::string GameInfoManager::GetSavedSoundLan() const { return "ko"; }

void GameInfoManager::UpdateSkillInfoDecLocalized() { NOT_BUILT(); }
void GameInfoManager::SetActiveContentReddot() { NOT_BUILT(); }
void GameInfoManager::ClearStageBonus() { NOT_BUILT(); }
