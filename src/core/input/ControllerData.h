#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"
#include "engine/content/FieldType.h"
#include "engine/input/KeyCode.h"

#include <boost/json/fwd.hpp>

#include <string>
#include <string_view>
#include <vector>

// Up to two keys that do the same.
struct KeyCodeGroup {
    KeyCode KeyCode1 = KeyCode::None;
    KeyCode KeyCode2 = KeyCode::None;

    // The one under which the group is known.
    KeyCode MainKey() const { return KeyCode1 != KeyCode::None ? KeyCode1 : KeyCode2; }
    bool KeyDown() const;         // went down in this frame
    bool KeyDownOnField() const;  // the same, but a click on a widget is meant for that alone
    bool KeyPress() const;        // is held
    bool KeyUp() const;           // went up in this frame
};

// Written as a list: ["W", "UpArrow"].
template <>
struct FieldFormat<KeyCodeGroup> {
    static void Read(const boost::json::value& value, KeyCodeGroup& field, FieldReader& reader);
};

// What can say where to walk.
ENUM(MoveSource, Keys, Joystick, Pad)

// The keys of one kind of controller in battles.
class ControllerData : public Asset {
public:
    // The group of a name, as tutorials know it: "skill1", "dash". None for an unknown name.
    const KeyCodeGroup* GetKeyGroup(std::string_view key) const;
    // Gives a group a name, unless there is one of that name.
    void AddKeyGroup(const std::string& key, const KeyCodeGroup& group);

    // The first that is used counts.
    std::vector<MoveSource> moveBy;
    KeyCodeGroup _moveUp, _moveDown, _moveRight, _moveLeft;
    KeyCodeGroup _skill1, _skill2, _skill3, _skill4, _skill5, _skill6, _skill7, _skill8, _skill9, _skill10,
        _skill11;
    KeyCodeGroup _skill100, _skill101;
    KeyCodeGroup _linkSkill1, _linkSkill2, _linkSkill3, _linkSkill4;
    KeyCodeGroup _dash, _theWorld, _preCharacter, _nextCharacter, _auto;
    KeyCodeGroup _swap;  // held while the right stick picks a hero
    FIELDS(ControllerData, moveBy, _moveUp, _moveDown, _moveRight, _moveLeft, _skill1, _skill2, _skill3,
           _skill4, _skill5, _skill6, _skill7, _skill8, _skill9, _skill10, _skill11, _skill100, _skill101,
           _linkSkill1, _linkSkill2, _linkSkill3, _linkSkill4, _dash, _theWorld, _preCharacter,
           _nextCharacter, _auto, _swap)

private:
    OrderedMap<std::string, KeyCodeGroup> _addedGroups;
};
