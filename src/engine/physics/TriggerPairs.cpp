/*
 * Keeps track of which colliders overlap with at least one trigger among them, and tells their
 * components when that begins or ends. Update has Find build a fresh sorted list, compares it with
 * the last one, and sends the notices for ended pairs before those for new ones. Forget ends the
 * pairs of a single collider at once. A pair's state remembers whether its entry was told, so that
 * only such pairs get a notice of leaving.
 */
#include "engine/physics/TriggerPairs.h"

#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionWorld.h"

namespace {

// Tells the components of a volume's object, and of what carries it, about the other volume.
void TellSide(const Collider& side, Collider& other, void (Component::*notice)(Collider&)) {
    const auto tell = [&](const Object& object) {
        // A notice may add, end or hide components.
        const std::vector<Component*> components(object.Components().begin(), object.Components().end());
        for (Component* component : components)
            if (component->ActiveAndEnabled())
                RunSafely(component->Class().Name(), [&] { (component->*notice)(other); });
    };
    Object* carrier = side.Carrier();
    tell(side.GetObject());
    // A collider on the carrier's own object would otherwise be told twice.
    if (carrier && carrier != &side.GetObject()) tell(*carrier);
}

void TellBoth(Collider& first, Collider& second, void (Component::*notice)(Collider&)) {
    TellSide(first, second, notice);
    TellSide(second, first, notice);
}

}  // namespace

// The same two colliders with a changed _shown count as another pair, so they leave and enter
// again.
bool TriggerPairs::Pair::SameAs(const Pair& other) const {
    return first == other.first && second == other.second && firstShown == other.firstShown &&
           secondShown == other.secondShown;
}

bool TriggerPairs::Pair::ComesBefore(const Pair& other) const {
    return first == other.first ? second->_age < other.second->_age : first->_age < other.first->_age;
}

// Forget empties both sides together, so checking first is enough.
bool TriggerPairs::Pair::StillStands() const {
    return first && first->ActiveAndEnabled() && second->ActiveAndEnabled() && first->_shown == firstShown &&
           second->_shown == secondShown;
}

// Volumes with the same carrier are left out, and so are two that both have none.
bool TriggerPairs::Pair::IsWorthTelling() const { return first->Carrier() != second->Carrier(); }

void TriggerPairs::Find(CollisionWorld& world) {
    _found.clear();
    world.Refresh();
    for (const auto& volume : world.Volumes()) {
        Collider* trigger = volume.collider;
        if (!trigger || !trigger->IsTrigger() || volume.solid.IsEmpty()) continue;
        const LayerMask layers = world.Meeting(trigger->GetObject().Layer());
        for (const int place : world.Near(volume.solid.Reach(), layers, layers)) {
            const auto& near = world.At(place);
            Collider* other = near.collider;
            // The older collider becomes first whichever side finds the pair, so it looks the same
            // in each Update.
            const bool older = other->_age < trigger->_age;
            // Two triggers find each other twice.
            if (other == trigger || (other->IsTrigger() && older)) continue;
            if (!Overlap(volume.solid, near.solid)) continue;
            Collider* first = older ? other : trigger;
            Collider* second = older ? trigger : other;
            _found.push_back({first, second, first->_shown, second->_shown});
        }
    }
    std::sort(_found.begin(), _found.end(), [](const Pair& a, const Pair& b) { return a.ComesBefore(b); });
}

void TriggerPairs::Update(CollisionWorld& world) {
    // Emptied pairs must go before the comparison below, which reads the age of first.
    std::erase_if(_pairs, [](const Pair& pair) { return !pair.first; });
    Find(world);

    std::vector<Pair> left;
    auto now = _found.begin();
    // Both lists are sorted alike, so one walk matches them. A pair found again keeps its state
    // and is not told twice; a told one that is missing goes to left, an ignored one just drops
    // out.
    for (const Pair& pair : _pairs) {
        while (now != _found.end() && now->ComesBefore(pair)) ++now;
        if (now != _found.end() && now->SameAs(pair))
            now->state = pair.state;
        else if (pair.state == Pair::Told)
            left.push_back(pair);
    }
    _pairs.swap(_found);

    for (const Pair& pair : left) TellBoth(*pair.first, *pair.second, &Component::OnTriggerLeft);
    // The notices may destroy colliders, which empties their pairs, but no pair moves meanwhile.
    for (Pair& pair : _pairs) {
        // A pair broken by an earlier notice stays New, and is told by the next Update if that
        // finds it unchanged.
        if (pair.state != Pair::New || !pair.StillStands()) continue;
        // Set before the notices, so that a Forget during them knows that leaving must be told.
        pair.state = pair.IsWorthTelling() ? Pair::Told : Pair::Ignored;
        if (pair.state == Pair::Told) TellBoth(*pair.first, *pair.second, &Component::OnTriggerEntered);
    }
}

void TriggerPairs::Forget(Collider& collider) {
    const Scene& scene = collider.GetObject().GetScene();
    // When the whole scene goes, nobody is told.
    const bool sceneStays = World::Current().FindScene(scene.Name()) == &scene;
    for (Pair& pair : _pairs) {
        if (pair.first != &collider && pair.second != &collider) continue;
        // Emptied in place, not erased, because Update may be walking the list; and before the
        // notice, so that a nested Forget does not tell it again.
        const Pair ended = std::exchange(pair, Pair{});
        if (ended.state != Pair::Told || !sceneStays) continue;
        TellSide(ended.first == &collider ? *ended.second : *ended.first, collider,
                 &Component::OnTriggerLeft);
    }
}
