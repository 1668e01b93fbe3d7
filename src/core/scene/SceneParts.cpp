/*
 * Small scene parts that act once when started or called, with no work of their own in each frame.
 */
#include "core/scene/SceneParts.h"

#include "core/Consts.h"
#include "engine/object/World.h"
#include "engine/ui/EventSystem.h"
#include "ui/SceneManager.h"

void EventSystemSwitcher::OnStarted() {
    // Its own event system is counted too, hence more than 1.
    if (World::Current().FindComponents<EventSystem>().size() > 1) SetActive(false);
}

void QuadMatchCameraSize::Match(float width, float height) {
    if (!_camera || !_camera->orthographic || height <= 0) return;
    // The orthographic size is half the view's height: 5 gives a height of 10, and a film of 1920
    // by 1080 a width of about 17.8.
    const float view = 2 * _camera->orthographicSize;
    GetTransform().SetLocalScale({width / height * view, view, 1});
}

void MapSceneManager::OnGoToStageScene() {
    SceneManager::Instance()->ChangeSceneState(SceneState::NoneScene);
}
