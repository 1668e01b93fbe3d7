/*
 * Wakes a scene's object trees and destroys them root by root.
 */
#include "engine/object/Scene.h"

#include "engine/object/Object.h"

Scene::~Scene() = default;

void Scene::Wake() {
    _asleep = false;
    Object::UpdateActive(_roots);
}

// Ends only because each DestroyNow takes its object out of _roots.
void Scene::DestroyObjects() {
    while (!_roots.empty()) _roots.front()->DestroyNow();
}
