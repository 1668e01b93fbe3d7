#pragma once

#include "core/ResourceManager.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

// Base of what hangs before the main camera while a page of the hero's screen is shown.
class CameraProp : public Component {
public:
    // Takes its place at the camera.
    void Hang();
    void Close();

    // Makes it from its template when it is first needed; none where the content has no such template.
    template <class T>
    static T* Needed(Ref<T>& prop, const std::string& key) {
        Object* made = prop ? nullptr : ResourceManager::Instance()->Create(key);
        if (made) prop = made->Get<T>();
        return prop;
    }

    FIELDS(CameraProp, _localPos, _localRot, _localScale)

private:
    glm::vec3 _localPos{0, 0, 3};
    glm::vec3 _localRot{0};
    glm::vec3 _localScale{1};
};
