#pragma once

#include "combat/figures/FigureShape.h"
#include "engine/base/Colour.h"
#include "engine/base/Ordered.h"
#include "engine/content/AssetRef.h"

#include <string>
#include <vector>

class FigurePart;

// A joint whose name ends in "R" has a mirrored twin that ends in "L".
struct FigureJoint {
    std::string parent;
    glm::vec3 at{0};
    float scale = 1;
    FIELDS(FigureJoint, parent, at, scale)
};

// Angles by joint: "ArmR". "ArmR.move" shifts the joint and "ArmR.scale" stretches it. What a pose leaves out
// is as in the pose "stand".
using FigurePose = OrderedMap<std::string, glm::vec3>;

// Poses, one after the other.
struct FigureClip {
    std::vector<std::string> poses;
    std::vector<float> times;  // shares of the state; without them the poses are spread evenly
    FIELDS(FigureClip, poses, times)
};

// What a figure looks like and how it moves: other parts, in their order, and over them its own.
struct FigureDesign {
    std::vector<AssetRef<FigurePart>> parts;
    OrderedMap<std::string, Colour> colours;
    OrderedMap<std::string, FigureJoint> joints;               // parents first
    OrderedMap<std::string, std::vector<FigureShape>> shapes;  // by joint
    OrderedMap<std::string, FigurePose> poses;
    OrderedMap<std::string, FigureClip> clips;  // by the animator's state
    // The strikes that take turns for each kind of hit. A strike "chop" goes from the pose "chopReady" to the
    // pose "chop".
    OrderedMap<std::string, std::vector<std::string>> strikes;
    FIELDS(FigureDesign, parts, colours, joints, shapes, poses, clips, strikes)

    // The same without parts: they have been taken in, and the joints have their twins.
    FigureDesign Assembled() const;
    // The joint on the other side; one in the middle is its own twin.
    static std::string TwinOf(std::string joint);
};

// A design in a file of its own, for others to share: a body, a haircut, a weapon.
class FigurePart : public Asset {
public:
    FigureDesign design;

    void Read(AssetFile& file) override;
};
