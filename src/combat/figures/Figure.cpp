/*
 * Turns a figure's design into joint objects, animation tracks and meshes that are drawn with one
 * matrix for each joint. Whole assembles the design on first use and creates the joints, and the
 * other methods go through it or rely on it having run. Draw fetches meshes shared by figures that
 * look alike, builds the needed detail when it is first asked for, and queues it with the joints'
 * matrices. A joint's position in _joints is its index both in the meshes and in _places, so the
 * two must come from the same order.
 */
#include "combat/figures/Figure.h"

#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/object/World.h"
#include "engine/render/RenderQueue.h"

#include <algorithm>
#include <functional>
#include <unordered_map>

namespace {

const std::string RestingPose = "stand";

// Joins the names from below the root down to the object with slashes, such as "hips/arm" for an
// arm under hips; the root's own name is left out.
std::string PathBelow(const Object& object, const Object& root) {
    const Object* parent = object.Parent();
    return !parent || parent == &root ? object.Name() : PathBelow(*parent, root) + "/" + object.Name();
}

std::size_t ToIndex(FigureDetail detail) { return static_cast<std::size_t>(detail); }

}  // namespace

// By what they look like.
struct Figure::KnownForms final : FrameSystem {
    // Weak, so a set of meshes goes when the last figure that uses it does.
    std::unordered_map<std::size_t, std::weak_ptr<Forms>> byLooks;
    void OnPhase(FramePhase) override {}
};

const FigureDesign& Figure::Whole() {
    if (_whole) return *_whole;
    _whole = design.Assembled();
    for (const auto& [name, joint] : _whole->joints) {
        // A parent is found only if its joint came earlier in the design; otherwise the joint
        // hangs on the figure's own object.
        const Ref<Object>* above = _joints.Find(joint.parent);
        Object& parent = above ? **above : GetObject();
        // The copy of a figure has its joints already.
        Object* object = parent.Find(name);
        if (!object) object = &Object::Create(name, &parent);
        object->SetLayer(GetObject().Layer());
        object->GetTransform().SetLocalPosition(joint.at);
        object->GetTransform().SetLocalScale(glm::vec3(joint.scale));
        _joints.Set(name, object);
    }
    return *_whole;
}

void Figure::Wear(const FigureDesign& costume) {
    design = costume;
    // Without this, Whole would return the old design. The joints are then collected anew, reusing
    // objects of the same name under the same parent, and clearing _forms makes the next Draw look
    // for fitting meshes.
    _whole.reset();
    _joints.clear();
    _forms = nullptr;
    Whole();
}

Object* Figure::Joint(const std::string& name) {
    // Fills _joints if nothing has done so yet.
    Whole();
    return _joints.Get(name);
}

void Figure::OnCreated() {
    if (materials.empty()) materials.push_back(Assets::Current().Load<Material>("Toon"));
    Whole();
}

// Collects the channels of the resting pose and of all poses in the clip, and makes one track for
// each. A channel that just one pose sets thus gets a key at every pose, with the resting value in
// the others. A missing pose is logged and counts as resting.
std::vector<AnimationTrack> Figure::Tracks(const FigureClip& clip, const Object& animator) {
    OrderedSet<std::string> channels;
    const auto take = [&](const std::string& name) {
        const FigurePose* pose = Whole().poses.Find(name);
        if (!pose) return Log::ErrorOnce("the figure {} has no pose \"{}\"", Name(), name);
        for (const auto& [channel, value] : *pose) channels.Add(channel);
    };
    take(RestingPose);
    for (const std::string& pose : clip.poses) take(pose);

    std::vector<AnimationTrack> tracks;
    for (const std::string& channel : channels)
        if (auto track = Track(channel, clip, animator)) tracks.push_back(std::move(*track));
    return tracks;
}

std::optional<AnimationTrack> Figure::Track(const std::string& channel, const FigureClip& clip,
                                            const Object& animator) {
    // "arm.move" belongs to the joint "arm" and moves it; a name without a dot is the joint itself
    // and turns it.
    const std::string name = channel.substr(0, channel.find('.'));
    const FigureJoint* joint = Whole().joints.Find(name);
    if (!joint) return std::nullopt;

    AnimationTrack track;
    track.object = PathBelow(*Joint(name), animator);
    track.kind = channel.ends_with(".move")    ? TrackKind::Position
                 : channel.ends_with(".scale") ? TrackKind::Scale
                                               : TrackKind::Rotation;
    const auto valueIn = [&](const std::string& pose, glm::vec3 fallback) {
        const FigurePose* found = Whole().poses.Find(pose);
        return found ? found->Get(channel, fallback) : fallback;
    };
    // A channel that the resting pose lacks rests at 1 for scale and at 0 for the rest, which
    // leaves the joint as designed.
    const glm::vec3 resting = valueIn(RestingPose, glm::vec3(track.kind == TrackKind::Scale ? 1 : 0));
    // At least 1, so that a clip of a single pose doesn't divide by zero.
    const float last = std::max(static_cast<float>(clip.poses.size()) - 1, 1.0f);
    for (std::size_t i = 0; i < clip.poses.size(); ++i) {
        glm::vec3 value = valueIn(clip.poses[i], resting);
        if (track.kind == TrackKind::Position) value += joint->at;
        if (track.kind == TrackKind::Scale) value *= joint->scale;
        // A strike turns as far as it says, also all the way round; between other poses the short way counts.
        if (track.kind == TrackKind::Rotation && i > 0) {
            const glm::vec3 before(track.keys.back().value);
            // A pose that follows its own "Ready" pose keeps the full difference between the two.
            // If Ready says 350 but was stored as -10, a strike to 710 becomes 710 - 10 - 350 =
            // 350, still a whole turn of 360.
            if (clip.poses[i - 1] == clip.poses[i] + "Ready")
                value += before - valueIn(clip.poses[i - 1], resting);
            else
                value += 360.0f * glm::round((before - value) / 360.0f);
        }
        // Poses without a time of their own are spread evenly: five poses fall on 0, 0.25, 0.5,
        // 0.75 and 1.
        const float time = i < clip.times.size() ? clip.times[i] : static_cast<float>(i) / last;
        track.keys.push_back({time, glm::vec4(value, 0)});
    }
    return track;
}

// A name from the design's colours goes before one that can be parsed as a colour; if neither
// fits, the default Colour is used and the error logged.
glm::vec4 Figure::Paint(const std::string& name) {
    if (const Colour* named = Whole().colours.Find(name)) return *named;
    const auto written = Colour::Parse(name);
    if (!written) Log::ErrorOnce("the figure {} has no colour \"{}\"", Name(), name);
    return written.value_or(Colour{});
}

void Figure::AddShapes(Mesh& mesh, FigureDetail detail) {
    const auto add = [&](const std::string& joint, const FigureShape& shape, bool mirrored) {
        const auto found = std::ranges::find(_joints, joint, [](const auto& entry) { return entry.first; });
        if (found == _joints.end()) return Log::ErrorOnce("the figure {} has no joint \"{}\"", Name(), joint);
        const auto place = static_cast<std::size_t>(std::distance(_joints.begin(), found));
        // Draw sends at most MostJoints matrices, so a shape on a later joint would have none.
        if (place >= RenderQueue::MostJoints)
            return Log::ErrorOnce("the figure {} has too many joints for \"{}\"", Name(), joint);
        shape.AddTo(mesh, Paint(shape.colour), mirrored, place, detail);
    };
    for (const auto& [joint, shapes] : Whole().shapes)
        for (const FigureShape& shape : shapes) {
            add(joint, shape, false);
            // The mirrored copy goes to the twin joint, so that it moves with that one.
            if (shape.mirror) add(FigureDesign::TwinOf(joint), shape, true);
        }
}

// Builds the coarse mesh and takes the bytes of its vertices as the mark of a figure's looks. If a
// living set is known under their hash, that one is shared and the new one dropped; otherwise the
// new one takes the entry, also in place of one that has expired.
std::shared_ptr<Figure::Forms> Figure::FindForms() {
    const auto forms = std::make_shared<Forms>();
    Mesh& coarse = forms->meshes[ToIndex(FigureDetail::Coarse)];
    AddShapes(coarse, FigureDetail::Coarse);
    const std::vector<Mesh::Vertex>& vertices = coarse.vertices;
    const std::string_view looks(reinterpret_cast<const char*>(vertices.data()),
                                 vertices.size() * sizeof(Mesh::Vertex));
    std::weak_ptr<Forms>& known =
        World::Current().System<KnownForms>().byLooks[std::hash<std::string_view>()(looks)];
    if (auto alike = known.lock()) return alike;
    known = forms;
    return forms;
}

std::shared_ptr<const Mesh> Figure::Form(FigureDetail detail) {
    Mesh& mesh = _forms->meshes[ToIndex(detail)];
    // Each detail is built when first needed, by whichever figure asks, for all that share the
    // set.
    if (mesh.vertices.empty()) AddShapes(mesh, detail);
    // Points at the mesh but shares ownership of the whole set, so the mesh outlives a change of
    // costume while someone holds it.
    return {_forms, &mesh};
}

void Figure::Draw(RenderQueue& queue) {
    constexpr float height = 1.8f;
    if (!_forms) _forms = FindForms();
    const auto shadow = Form(FigureDetail::Shadow);
    if (shadow->indices.empty()) return;
    _places.clear();
    // A missing or inactive joint still takes its slot, or later indices would shift. Its zero
    // matrix shrinks its shapes to nothing.
    for (const auto& [name, joint] : _joints)
        _places.push_back(joint && joint->ActiveInHierarchy() ? joint->GetTransform().LocalToWorld()
                                                              : glm::mat4(0));
    _places.resize(std::min(_places.size(), RenderQueue::MostJoints));

    const Camera& camera = queue.GetCamera();
    const float distance = camera.WorldToViewport(GetTransform().Position()).z;
    // Column 1 of the matrix is the figure's up axis, whose length is its scale in the world.
    const float size = height * glm::length(glm::vec3(GetTransform().LocalToWorld()[1]));
    // The lower bound keeps the view size usable for a figure at or behind the camera. At scale 1,
    // a view 3 high gives a share of 0.6 and so Near, one 6 high gives 0.3 and Middle, and one 9
    // high gives 0.2 and Coarse.
    const float share = size / camera.ViewSize(std::max(distance, 0.1f)).y;  // of the height of the screen
    const FigureDetail detail = share > 0.62f   ? FigureDetail::Fine
                                : share > 0.55f ? FigureDetail::Near
                                : share > 0.24f ? FigureDetail::Middle
                                                : FigureDetail::Coarse;
    queue.AddJointed(*this, Form(detail), shadow, _places);
}
