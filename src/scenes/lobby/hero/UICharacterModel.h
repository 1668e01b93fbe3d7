#pragma once

#include "scenes/lobby/CameraSetting.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class UICharacterModelObject;

// Holds the model that a hero's screen shows: the lobby's own, or one of those that it has loaded itself.
//
// Options: Tid (a hero to show).
class UICharacterModel final : public UIBase {
public:
    using Action = std::function<void()>;

    void Show(const UIOptions& options) override;
    void SetCamera() const;
    UICharacterModelObject* SelectedObject() const { return _selectedObject; }
    const ::CameraSetting& CameraSetting() const { return _cameraSetting; }

    // These call back once the model is shown.
    void ChangeCharacter(const std::string& tid, const Action& changeSuccessCallback);
    void ChangeModel(UICharacterModelObject& model, const Action& changeSuccessCallback);
    void Select(const std::string& key, const Action& changeSuccessCallback);
    void Load(const std::string& key, std::function<void(UICharacterModelObject&)> callback);
    void DisplayModel();
    void HideModel();

    void Release(const std::string& tid);
    void ReleaseInstance(const std::string& key);
    void Dispose();
    void OnDestroyed() override { Dispose(); }

    // The model's place in the world.
    void ResetModel();
    void Move(glm::vec3 delta);
    void MoveTo(glm::vec3 position);
    void Rotate(glm::vec3 degrees);
    void Rotate(glm::quat rotation);
    void RotateTo(glm::vec3 degrees);
    void RotateTo(glm::quat rotation);

    FIELDS(UICharacterModel, _cameraSetting)

private:
    ::CameraSetting _cameraSetting;
    OrderedMap<std::string, Ref<UICharacterModelObject>> _cachedObject;
    Ref<UICharacterModelObject> _selectedObject;
};
