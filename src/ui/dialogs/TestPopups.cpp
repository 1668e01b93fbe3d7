/*
 * Ties each toggle of the test popup to the objects tagged with its name, gathered once on
 * creation, so objects made later are not switched.
 */
#include "ui/dialogs/TestPopups.h"

#include "engine/object/World.h"
#include "engine/ui/Toggle.h"

void UITestPopup::OnCreated() {
    UIPopup::OnCreated();
    OrderedMap<std::string, std::vector<Ref<Object>>> tagged;
    for (const Component* component : World::Current().FindComponents<Component>()) {
        Object& object = component->GetObject();
        auto& same = tagged[object.Tag()];
        // An object turns up once per component; comparing with the last entry drops repeats that
        // come in a row.
        if (same.empty() || same.back() != &object) same.emplace_back(&object);
    }
    for (const auto& toggle : _toggleArr)
        toggle->OnValueChanged.Add(this, [objects = tagged.Get(toggle->Name())](bool on) {
            for (const auto& object : objects)
                if (object) object->SetActive(on);
        });
}
