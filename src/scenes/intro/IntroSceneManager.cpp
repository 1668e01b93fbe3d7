#include "scenes/intro/IntroSceneManager.h"

#include "engine/base/Log.h"

void IntroSceneManager::ShowUITouchToStart(const UIOptions&, const std::string&) { NOT_BUILT(); }
