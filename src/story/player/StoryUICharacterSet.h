#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <optional>
#include <string>

class SequenceCharacter;
class SequencePlayer;
struct SequenceCharacterData;

// The place of one character on the stage of a story. Each step tells it what changes: the portrait's face
// and clothes, where it stands, how it moves, and whether it comes out of the dark or fades. Without a
// portrait it is empty.
class StoryUICharacterSet final : public Component {
public:
    // Loads the portrait of a key anew.
    void Initialize(const std::string& portraitKey, SequencePlayer& stage);
    void Dispose();

    void SetData(const SequenceCharacterData& data);
    SequenceCharacter* Character() const { return _character; }

    void OnDisabled() override;

private:
    void SetDissolve(int type);
    void CharacterMove(Consts::CHARACTER_POSITION position);
    float Entrance() const;
    void SetPositionX(float x);
    // Passes a value on its way from one to the other, in real time.
    void Slide(RoutineSlot& slot, float from, float to, std::function<void(float value)> apply);

    Ref<SequenceCharacter> _character;
    // What the last step said; it is compared with the next one.
    struct Look {
        int body = 0;
        int custom = 0;
        std::string emotion;
        Consts::CHARACTER_POSITION position{};
    };
    std::optional<Look> _look;
    float _target = 0;  // where the last move leads
    RoutineSlot _move;
    RoutineSlot _dissolve;
};
