/*
 * Turns clips in content into data that can be played, and carries out their events. A key is read
 * from a bare list of numbers, and the events of a clip are sorted right after it is read.
 * RaiseEvent then finds the operation on the playing object by its name.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/animation/ClipTime.h"
#include "engine/content/AssetFile.h"
#include "engine/object/ComponentClass.h"

#include <unordered_set>

void AnimationClipAsset::Read(AssetFile& file) {
    file.ReadAll(clip);
    SortEvents(clip);
}

void FieldFormat<AnimationTrack::Key>::Read(const boost::json::value& value, AnimationTrack::Key& field,
                                            FieldReader& reader) {
    std::vector<float> numbers;
    ReadField(value, numbers, reader);
    if (numbers.size() < 2 || numbers.size() > 5)
        return reader.Report("a key of a track is its time and the value");
    field.time = numbers[0];
    // In a new key, [0.5, 1, 2] gives the time 0.5 and the value (1, 2, 0, 0): parts without a
    // number are left as they were.
    for (std::size_t i = 1; i < numbers.size(); ++i) field.value[static_cast<int>(i) - 1] = numbers[i];
}

void RaiseEvent(const AnimationEvent& event, Object& object) {
    for (Component* component : object.Components()) {
        const OperationInfo* operation = component->Class().FindOperation(event.operation);
        if (!operation) continue;
        operation->call(*component, event.argument);
        return;
    }
    // Lives as long as the program, so an event that comes again in each pass of a loop is logged
    // once for an object name and operation.
    static std::unordered_set<std::string> reported;
    if (reported.insert(object.Name() + "." + event.operation).second)
        Log::Error("an animation on \"{}\" calls \"{}\", which no component there has", object.Name(),
                   event.operation);
}
