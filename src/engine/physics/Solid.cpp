/*
 * Measures gaps, overlaps, casts and ray hits between solids and triangles. Gaps are worked out
 * between cores, by direct formulas for two lines or a line and a triangle and by Bullet's
 * searches otherwise; Rounded then takes the radii off. Cast steps forward until such a gap
 * closes, while rays have formulas of their own. A Contact goes in with the farthest distance
 * allowed and is overwritten only by a meeting within it, so a loop over many triangles ends with
 * the nearest.
 */
#include "engine/physics/Solid.h"

#include "engine/object/Transform.h"
#include "engine/physics/LevelMesh.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa3.h>

#include <glm/geometric.hpp>

namespace {

// Volumes that share less than this only touch.
constexpr float touching = 0.001f;
constexpr int mostSteps = 32;
// A ray that begins this little below a surface begins on it.
constexpr float onSurface = 1e-4f;

btVector3 ToBullet(glm::vec3 v) { return {v.x, v.y, v.z}; }
glm::vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// A volume without its rounding, in the form that the library's distance search asks for.
class Core {
public:
    explicit Core(const Solid& solid) : _solid(&solid) { Place(solid.center); }
    explicit Core(const Triangle& triangle) : _triangle(&triangle) {
        Place((triangle.corners[0] + triangle.corners[1] + triangle.corners[2]) / 3.0f);
    }

    glm::vec3 Center() const { return _center; }
    const btTransform& getWorldTransform() const { return _transform; }
    // The farthest point of the core in a direction, relative to its centre. The rounding stays
    // out despite the name, since Rounded subtracts it later and it would count twice.
    btVector3 getLocalSupportWithMargin(const btVector3& direction) const {
        const glm::vec3 way = FromBullet(direction);
        if (_triangle) {
            const glm::vec3(&corners)[3] = _triangle->corners;
            const float a = glm::dot(corners[0], way), b = glm::dot(corners[1], way),
                        c = glm::dot(corners[2], way);
            return ToBullet(corners[a >= b ? (a >= c ? 0 : 2) : (b >= c ? 1 : 2)] - _center);
        }
        glm::vec3 farthest(0);
        for (int i = 0; i < 3; ++i)
            farthest +=
                _solid->axes[i] * (glm::dot(_solid->axes[i], way) < 0 ? -_solid->half[i] : _solid->half[i]);
        return ToBullet(farthest);
    }

private:
    void Place(glm::vec3 center) {
        _center = center;
        // Without a turn, local and world directions are the same; the solid's axes already carry
        // its rotation.
        _transform.setIdentity();
        _transform.setOrigin(ToBullet(center));
    }

    const Solid* _solid = nullptr;
    const Triangle* _triangle = nullptr;
    glm::vec3 _center{0};
    btTransform _transform;
};

// The gap between two cores.
Gap Search(const Core& a, const Core& b) {
    btGjkEpaSolver3::sResults results;
    // The first search answers for cores that are apart, the second gives the depth of cores that
    // overlap. If both fail, the gap counts as 0 with a normal pointing up.
    const btVector3 guess = ToBullet(a.Center() - b.Center());
    if (!btGjkEpaSolver3_Distance(a, b, guess, results) &&
        !btGjkEpaSolver3_Penetration(a, b, -guess, results))
        return {0, glm::vec3(0, 1, 0), b.Center()};
    return {results.distance, FromBullet(results.normal), FromBullet(results.witnesses[1])};
}

// A line between two points.
struct Line {
    glm::vec3 from;
    glm::vec3 way;

    glm::vec3 At(float share) const { return from + way * share; }
};

// What a ball or capsule is without its rounding.
Line LineOf(const Solid& solid) {
    const glm::vec3 half = solid.axes[1] * solid.half.y;
    return {solid.center - half, half * 2.0f};
}

Gap FromTo(glm::vec3 point, glm::vec3 otherPoint) {
    const glm::vec3 between = point - otherPoint;
    const float distance = glm::length(between);
    // Points that coincide give no direction, so up is taken instead of dividing by 0.
    return {distance, distance > 1e-6f ? between / distance : glm::vec3(0, 1, 0), otherPoint};
}

Gap Search(const Line& a, const Line& b) {
    const glm::vec3 between = a.from - b.from;
    const float aa = glm::dot(a.way, a.way), bb = glm::dot(b.way, b.way), ab = glm::dot(a.way, b.way);
    const float toA = glm::dot(a.way, between), toB = glm::dot(b.way, between);
    // Near 0 for parallel lines, where the search simply begins at the start of a. A ball's line
    // has no length and takes that way too.
    const float apart = aa * bb - ab * ab;
    float onA = apart > 1e-6f * aa * bb ? std::clamp((ab * toB - toA * bb) / apart, 0.0f, 1.0f) : 0;
    const float onB = bb > 0 ? std::clamp((ab * onA + toB) / bb, 0.0f, 1.0f) : 0;
    // Clamping may have moved onB, so the place on a is worked out again. With a from (0,0,0)
    // along (2,0,0) and b from (1,1,0) along (0,2,0), onB goes from -0.5 to 0, onA is 0.5 and the
    // distance 1.
    onA = aa > 0 ? std::clamp((ab * onB - toA) / aa, 0.0f, 1.0f) : 0;
    return FromTo(a.At(onA), b.At(onB));
}

Gap Search(const Line& line, const Triangle& triangle) {
    const glm::vec3(&corners)[3] = triangle.corners;
    const glm::vec3 across = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
    const glm::vec3 normal = SafeNormalize(across);
    // Looks along the normal, so the point may lie at any height. Points on an edge count as over;
    // a triangle without area has nothing over it.
    const auto isOver = [&](glm::vec3 point) {
        for (int i = 0; i < 3; ++i)
            if (glm::dot(glm::cross(corners[(i + 1) % 3] - corners[i], point - corners[i]), across) < 0)
                return false;
        return across != glm::vec3(0);
    };
    const float start = glm::dot(line.from - corners[0], normal), end = start + glm::dot(line.way, normal);
    if (start * end < 0 && isOver(line.At(start / (start - end)))) {
        // It goes through: back to the side on which most of it is.
        const float side = start + end < 0 ? -1.0f : 1.0f;
        // With heights 3 and -1 the line crosses at share 0.75, side is 1 and depth -1: the end
        // below the plane has to be lifted by 1.
        const float depth = std::min(start * side, end * side);
        return {depth, normal * side,
                line.At(start * side < end * side ? 0.0f : 1.0f) - normal * (depth * side)};
    }
    const bool startsNearer = std::abs(start) <= std::abs(end);
    const glm::vec3 nearer = line.At(startsNearer ? 0.0f : 1.0f);
    const float height = startsNearer ? start : end;
    if (start * end >= 0 && isOver(nearer))
        return {std::abs(height), height < 0 ? -normal : normal, nearer - normal * height};
    // The height over the plane falls steadily towards the nearer end or the crossing. If that
    // place is not over the triangle, the line is nearest at an edge.
    Gap nearest{std::numeric_limits<float>::infinity(), {}, {}};
    for (int i = 0; i < 3; ++i) {
        const Gap gap = Search(line, Line{corners[i], corners[(i + 1) % 3] - corners[i]});
        if (gap.distance < nearest.distance) nearest = gap;
    }
    return nearest;
}

Gap Rounded(Gap gap, float radiusA, float radiusB) {
    gap.distance -= radiusA + radiusB;
    // The normal points away from b, so this carries the point from b's core out to its surface.
    gap.point += gap.normal * radiusB;
    return gap;
}

// Moves along a straight way until the gap is closed. Between convex volumes the gap is a convex function of
// the way, so a step that would close it at the present rate never goes too far.
template <class GapAt>
bool Approach(glm::vec3 direction, GapAt gapAt, Contact& contact) {
    float way = 0;
    for (int i = 0; i < mostSteps; ++i) {
        const Gap gap = gapAt(way);
        // The first look asks for real overlap, so a volume that merely touches can still slide
        // along or move away. If it moves inwards instead, the second look reports it.
        if (gap.distance <= (i == 0 ? -touching : 1e-4f)) {
            contact = {way, gap.point, gap.normal};
            return true;
        }
        // How much the gap shrinks per unit of way: at 0.5, a gap of 2 allows a step of 4. At 0 or
        // less the volumes come no closer further on.
        const float closing = -glm::dot(direction, gap.normal);
        if (closing <= 1e-6f) return false;
        way += std::max(gap.distance, 0.0f) / closing;
        if (way > contact.distance) return false;
    }
    return false;
}

template <class Other>
bool CastAt(const Solid& moving, glm::vec3 direction, const Other& other, Contact& contact) {
    Solid at = moving;
    return Approach(
        direction,
        [&](float way) {
            at.center = moving.center + direction * way;
            return Between(at, other);
        },
        contact);
}

// The triangles of a mesh that something may touch on its way.
std::vector<Triangle>& TrianglesNear(const LevelMesh& mesh, const Bounds& bounds) {
    // Kept between calls to save allocations. Each call empties the same list, so a loop over it
    // must end before the next call.
    static std::vector<Triangle> triangles;
    triangles.clear();
    mesh.Collect(bounds, triangles);
    return triangles;
}

// The stretch of a ray inside bounds, as distances along it.
bool Clip(glm::vec3 from, glm::vec3 direction, const Bounds& bounds, float& enter, float& leave,
          int* side = nullptr) {
    // enter and leave come in as the stretch to look at and are narrowed axis by axis; once they
    // cross, the ray misses.
    for (int i = 0; i < 3; ++i) {
        // A ray parallel to these two faces is between them all the way or not at all, and must
        // not divide by 0.
        if (direction[i] == 0) {
            if (from[i] < bounds.low[i] || from[i] > bounds.high[i]) return false;
            continue;
        }
        float near = (bounds.low[i] - from[i]) / direction[i];
        float far = (bounds.high[i] - from[i]) / direction[i];
        if (near > far) std::swap(near, far);
        if (near > enter) {
            enter = near;
            if (side) *side = i;
        }
        leave = std::min(leave, far);
        if (enter > leave) return false;
    }
    return true;
}

bool RayMeetsBall(glm::vec3 from, glm::vec3 direction, glm::vec3 center, float radius, Contact& contact) {
    const glm::vec3 away = from - center;
    const float b = glm::dot(away, direction);
    // The distance of the centre from the ray, worked out so that it stays exact far away.
    const glm::vec3 beside = away - direction * b;
    const float root = radius * radius - glm::dot(beside, beside);
    if (root < 0) return false;
    const float distance = -b - std::sqrt(root);
    // An entry behind the start means that the ray begins inside the ball or past it, which is no
    // meeting.
    if (distance < -onSurface || distance > contact.distance) return false;
    const glm::vec3 point = from + direction * distance;
    contact = {std::max(distance, 0.0f), point, (point - center) / radius};
    return true;
}

bool RayMeetsCapsule(glm::vec3 from, glm::vec3 direction, const Solid& capsule, Contact& contact) {
    const glm::vec3 axis = capsule.axes[1], away = from - capsule.center;
    const float radius = capsule.radius, half = capsule.half.y;
    const glm::vec3 nearest = axis * std::clamp(glm::dot(away, axis), -half, half);
    // Has to come before the parts are tested alone: a ray from the middle along the axis could
    // otherwise enter an end ball that it starts outside of.
    if (glm::length(away - nearest) < radius - onSurface) return false;

    bool meets = false;
    for (const float end : {-half, half}) {
        meets |= RayMeetsBall(from, direction, capsule.center + axis * end, radius, contact);
        if (half == 0) return meets;
    }
    const glm::vec3 acrossRay = direction - axis * glm::dot(direction, axis);
    const glm::vec3 acrossAway = away - axis * glm::dot(away, axis);
    const float speed = glm::length(acrossRay);
    if (speed < 1e-6f) return meets;
    // Seen along the axis the side is a circle, and distances there are the ray's times speed: at
    // 0.5, a meeting 2 across lies 4 along the ray. An end already met has shortened the limit.
    Contact side{contact.distance * speed, {}, {}};
    if (!RayMeetsBall(acrossAway, acrossRay / speed, glm::vec3(0), radius, side)) return meets;
    const float distance = side.distance / speed;
    const glm::vec3 point = from + direction * distance;
    // Past the ends the endless cylinder is no longer the capsule; the end balls have answered
    // there.
    if (std::abs(glm::dot(point - capsule.center, axis)) > half) return meets;
    contact = {distance, point, side.normal};
    return true;
}

bool RayMeetsBox(glm::vec3 from, glm::vec3 direction, const Solid& box, Contact& contact) {
    const glm::mat3 toBox = glm::transpose(box.axes);
    const glm::vec3 start = toBox * (from - box.center), way = toBox * direction;
    // Beginning at -1 lets a start inside the box show as a negative enter, which is refused, and
    // makes sure that an accepted entry has set side.
    float enter = -1, leave = contact.distance;
    int side = 0;
    if (!Clip(start, way, {-box.half, box.half}, enter, leave, &side) || enter < -onSurface) return false;
    contact = {std::max(enter, 0.0f), from + direction * enter,
               box.axes[side] * (way[side] > 0 ? -1.0f : 1.0f)};
    return true;
}

}  // namespace

Bounds Triangle::Reach() const {
    return {glm::min(glm::min(corners[0], corners[1]), corners[2]),
            glm::max(glm::max(corners[0], corners[1]), corners[2])};
}

Bounds Solid::Reach() const {
    if (mesh) return mesh->Reach();
    // Each turned axis adds its share: a cube of half 1 turned by 45 degrees about one axis
    // reaches about 1.41 along the other two.
    const glm::vec3 reach =
        glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z + radius;
    return {center - reach, center + reach};
}

Gap Between(const Solid& a, const Solid& b) {
    // Meshes are not looked at here; Overlap and Cast hand over their triangles one by one.
    const Gap cores = a.IsLine() && b.IsLine() ? Search(LineOf(a), LineOf(b)) : Search(Core(a), Core(b));
    return Rounded(cores, a.radius, b.radius);
}

Gap Between(const Solid& a, const Triangle& b) {
    return Rounded(a.IsLine() ? Search(LineOf(a), b) : Search(Core(a), Core(b)), a.radius, 0);
}

bool Overlap(const Solid& a, const Solid& b) {
    if (a.mesh) return !b.mesh && Overlap(b, a);
    if (b.mesh) {
        for (const Triangle& triangle : TrianglesNear(*b.mesh, a.Reach()))
            if (Between(a, triangle).distance < -touching) return true;
        return false;
    }
    // Most of what a large ball meets has its middle inside it.
    if (const glm::vec3 way = b.center - a.center;
        a.radius > touching && glm::length(way) < a.radius - touching)
        return true;
    return Between(a, b).distance < -touching;
}

bool Cast(const Solid& moving, glm::vec3 direction, const Solid& other, Contact& contact) {
    if (!other.mesh) return CastAt(moving, direction, other, contact);
    bool meets = false;
    // The distance must be finite, since infinity times a direction part of 0 is not a number.
    const Bounds reach = moving.Reach().Moved(direction * contact.distance);
    for (const Triangle& triangle : TrianglesNear(*other.mesh, reach))
        meets |= CastAt(moving, direction, triangle, contact);
    return meets;
}

bool CastRay(glm::vec3 from, glm::vec3 direction, const Solid& other, Contact& contact) {
    if (other.mesh) {
        // Cuts an unlimited ray to the finite stretch inside the mesh's bounds, so that Moved gets
        // a finite way. Distances still count from the ray's own start.
        float enter = 0, leave = contact.distance;
        if (!Clip(from, direction, other.mesh->Reach().Grown(touching), enter, leave)) return false;
        const glm::vec3 start = from + direction * enter;
        const Bounds stretch = Bounds{start, start}.Moved(direction * (leave - enter)).Grown(touching);
        bool meets = false;
        for (const Triangle& triangle : TrianglesNear(*other.mesh, stretch))
            meets |= CastRay(from, direction, triangle, contact);
        return meets;
    }
    return other.IsLine() ? RayMeetsCapsule(from, direction, other, contact)
                          : RayMeetsBox(from, direction, other, contact);
}

bool CastRay(glm::vec3 from, glm::vec3 direction, const Triangle& triangle, Contact& contact) {
    const glm::vec3 a = triangle.corners[1] - triangle.corners[0],
                    b = triangle.corners[2] - triangle.corners[0];
    const glm::vec3 p = glm::cross(direction, b);
    const float determinant = glm::dot(a, p);
    if (std::abs(determinant) < 1e-12f) return false;
    const glm::vec3 s = from - triangle.corners[0];
    const float u = glm::dot(s, p) / determinant;
    const glm::vec3 q = glm::cross(s, a);
    const float v = glm::dot(direction, q) / determinant;
    const float distance = glm::dot(b, q) / determinant;
    // u and v are shares along the edges a and b. For corners (0,0,0), (1,0,0), (0,1,0) and a ray
    // from (0.25,0.25,2) along (0,0,-1), both are 0.25 and the distance is 2.
    if (u < 0 || v < 0 || u + v > 1 || distance < -onSurface || distance > contact.distance) return false;
    const glm::vec3 normal = SafeNormalize(glm::cross(a, b));
    // Both faces can be hit, so the normal is turned to look back along the ray.
    contact = {std::max(distance, 0.0f), from + direction * distance,
               glm::dot(normal, direction) > 0 ? -normal : normal};
    return true;
}
