/*
 * Tells whether either key of a pair went down, is held or went up, reads pairs from lists, and
 * finds a pair by name. A lookup takes added groups first and lets a declared field override them,
 * and adding asks that same lookup, so a field's name can't be taken.
 */
#include "core/input/ControllerData.h"

#include "engine/base/Utf8.h"
#include "engine/content/FieldFormat.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

#include <array>

bool KeyCodeGroup::KeyDown() const { return Input::KeyDown(KeyCode1) || Input::KeyDown(KeyCode2); }
bool KeyCodeGroup::KeyDownOnField() const {
    // Each key is judged by itself: with Mouse0 and K in a group, a click on a widget doesn't
    // count, but K does.
    const auto isDown = [](KeyCode key) {
        const bool mayClick = key == KeyCode::Mouse0;  // widgets take no other button
        return Input::KeyDown(key) && !(mayClick && EventSystem::TopHit(Input::MouseDownPosition(0)));
    };
    return isDown(KeyCode1) || isDown(KeyCode2);
}
bool KeyCodeGroup::KeyPress() const { return Input::KeyHeld(KeyCode1) || Input::KeyHeld(KeyCode2); }
bool KeyCodeGroup::KeyUp() const { return Input::KeyUp(KeyCode1) || Input::KeyUp(KeyCode2); }

void FieldFormat<KeyCodeGroup>::Read(const boost::json::value& value, KeyCodeGroup& field,
                                     FieldReader& reader) {
    std::array<KeyCode, 2> keys{};
    ReadField(value, keys, reader);
    field = {keys[0], keys[1]};
}

const KeyCodeGroup* ControllerData::GetKeyGroup(std::string_view key) const {
    const KeyCodeGroup* found = _addedGroups.Find(key);
    // "linkskill1" is _linkSkill1.
    const std::string lower = ToLower(key);
    VisitFields(*this, [&](std::string_view name, const auto& field) {
        if constexpr (std::is_same_v<decltype(field), const KeyCodeGroup&>)
            if (ToLower(name.substr(1)) == lower) found = &field;
    });
    return found;
}

// "DASH" is refused too, since _dash already answers to it.
void ControllerData::AddKeyGroup(const std::string& key, const KeyCodeGroup& group) {
    if (!GetKeyGroup(key)) _addedGroups.Set(key, group);
}
