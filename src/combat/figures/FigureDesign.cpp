/*
 * Flattens a design and the parts it refers to into a single design. TakeIn goes through the parts
 * first, depth first, so what a design says itself comes last and wins. Joints on the right also
 * yield their left twins on the way.
 */
#include "combat/figures/FigureDesign.h"

#include "engine/content/AssetFile.h"
#include "engine/content/FieldFormat.h"

namespace {

void TakeIn(FigureDesign& whole, const FigureDesign& design) {
    for (const AssetRef<FigurePart>& part : design.parts)
        if (part) TakeIn(whole, part->design);

    for (const auto& [name, colour] : design.colours) whole.colours.Set(name, colour);
    for (const auto& [name, clip] : design.clips) whole.clips.Set(name, clip);
    for (const auto& [kind, strikes] : design.strikes) whole.strikes.Set(kind, strikes);
    for (const auto& [name, joint] : design.joints) {
        whole.joints.Set(name, joint);
        // A left joint written out by hand only wins if it comes after its right twin. A joint at
        // (0.2, 1, 0) gives a twin at (-0.2, 1, 0).
        if (name.ends_with('R'))
            whole.joints.Set(FigureDesign::TwinOf(name), {FigureDesign::TwinOf(joint.parent),
                                                          joint.at * glm::vec3(-1, 1, 1), joint.scale});
    }
    // Shapes add up and poses merge by channel, while the entries above are replaced whole.
    for (const auto& [joint, shapes] : design.shapes)
        whole.shapes[joint].insert(whole.shapes[joint].end(), shapes.begin(), shapes.end());
    for (const auto& [name, pose] : design.poses) {
        FigurePose& merged = whole.poses[name];
        for (const auto& [channel, value] : pose) merged.Set(channel, value);
    }
}

}  // namespace

FigureDesign FigureDesign::Assembled() const {
    FigureDesign whole;
    TakeIn(whole, *this);
    return whole;
}

std::string FigureDesign::TwinOf(std::string joint) {
    if (joint.ends_with('R'))
        joint.back() = 'L';
    else if (joint.ends_with('L'))
        joint.back() = 'R';
    return joint;
}

void FigurePart::Read(AssetFile& file) { file.ReadAll(design); }
