#pragma once

// The programs that draw everything. Each is built from one vertex and one fragment part; the parts meet in
// the values `place`, `facing`, `uv`, `tint`, `inner` and `sunk`.
namespace shaders {

constexpr const char* MeshVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 corner;
layout(location = 3) in vec4 colour;
uniform mat4 toWorld;
uniform mat3 normalToWorld;
uniform mat4 toClip;
uniform vec4 area;
uniform bool jointed;
uniform mat4 joints[32];  // as many as RenderQueue::MostJoints
out vec3 place;
out vec3 facing;
out vec3 inner;
out vec2 uv;
out vec4 tint;
void main() {
    mat4 joint = toWorld;
    if (jointed) joint = joints[int(corner.x)];
    vec4 world = joint * vec4(position, 1.0);
    place = world.xyz;
    facing = jointed ? mat3(joint) * normal : normalToWorld * normal;
    inner = position;
    uv = jointed ? area.zw : corner * area.xy + area.zw;
    tint = colour;
    gl_Position = toClip * world;
}
)";

// One instance is one quad; its four corners follow from their numbers.
constexpr const char* QuadVertex = R"(
layout(location = 0) in vec3 middle;
layout(location = 1) in vec3 shapeX;
layout(location = 2) in vec3 shapeY;
layout(location = 3) in vec3 shapeZ;
layout(location = 4) in vec4 part;
layout(location = 5) in vec4 colour;
uniform mat4 toClip;
uniform mat3 turn;
uniform bool onTop;
out vec3 place;
out vec3 facing;
out vec2 uv;
out vec4 tint;
out float sunk;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    mat3 shape = turn * mat3(shapeX, shapeY, shapeZ);
    place = middle + shape * vec3(corner - 0.5, 0.0);
    float depth = 0.5 * length(vec2(shape[0].y, shape[1].y)) - middle.y;  // below the floor, which is at 0
    sunk = onTop ? 0.0 : clamp(depth, 0.0, max(middle.y, 0.0));
    facing = vec3(0.0, 1.0, 0.0);
    uv = part.xy + part.zw * vec2(corner.x, 1.0 - corner.y);
    tint = colour;
    gl_Position = toClip * vec4(place, 1.0);
}
)";

// One triangle that covers the screen.
constexpr const char* WholeScreenVertex = R"(
out vec2 uv;
void main() {
    uv = 2.0 * vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(2.0 * uv - 1.0, 0.0, 1.0);
}
)";

// Comes before the fragment parts of the world.
constexpr const char* Fog = R"(
uniform vec3 eye;
uniform vec4 fogColour;  // without fog its alpha is 0
uniform vec2 fogRange;   // where it begins, and 1 / how far it reaches from there
uniform int fogMode;     // 1 is linear; from 2 on the power of its distance
vec3 inFog(vec3 colour, vec3 place) {
    float way = max((distance(place, eye) - fogRange.x) * fogRange.y, 0.0);
    float fog = fogMode == 1 ? min(way, 1.0) : 1.0 - exp(-pow(2.0 * way, float(fogMode - 1)));
    return mix(colour, fogColour.rgb, fog * fogColour.a);
}
)";

constexpr const char* FlatFragment = R"(
in vec3 place;
in vec2 uv;
in vec4 tint;
uniform sampler2D picture;
uniform vec4 colour;
out vec4 pixel;
void main() {
    pixel = texture(picture, uv) * tint * colour;
    pixel.rgb = inFog(pixel.rgb, place);
}
)";

// The floor would cut off what reaches below it, so that fades above it.
constexpr const char* QuadFragment = R"(
in vec3 place;
in vec2 uv;
in vec4 tint;
in float sunk;
uniform sampler2D picture;
uniform vec4 colour;
out vec4 pixel;
void main() {
    pixel = texture(picture, uv) * tint * colour;
    if (sunk > 0.0) pixel.a *= smoothstep(0.0, sunk, place.y);
    pixel.rgb = inFog(pixel.rgb, place);
}
)";

constexpr const char* ScreenFragment = R"(
in vec2 uv;
in vec4 tint;
uniform sampler2D picture;
out vec4 pixel;
void main() {
    pixel = texture(picture, uv) * tint;
}
)";

// One of these comes before it. A processor takes time for all that a program might do, so where it draws,
// the commonest surfaces have programs that do less.
constexpr const char* AnyLit = "uniform int lightCount; uniform bool toon; uniform float dissolved;\n";
constexpr const char* LitByOne =
    "const int lightCount = 1; const bool toon = false; const float dissolved = 0.0;\n";
constexpr const char* LitByOneToon =
    "const int lightCount = 1; const bool toon = true; const float dissolved = 0.0;\n";

constexpr const char* LitFragment = R"(
in vec3 place;
in vec3 facing;
in vec3 inner;
in vec2 uv;
in vec4 tint;
uniform sampler2D picture;
uniform highp sampler2DShadow shadow;
uniform vec4 colour;
uniform vec3 emission;
uniform vec3 rim;
uniform float flash;
uniform float brightness;
uniform vec3 ambient;
uniform float fromAbove;
uniform mat4 toShadow;
uniform vec4 lightPlace[8];   // a direction where w is 0, else a place and 1 / range
uniform vec3 lightColour[8];
uniform int shadowLight;      // which light casts the shadow, or -1
out vec4 pixel;

float noise(vec3 cell) {
    return fract(sin(dot(floor(cell), vec3(12.9898, 78.233, 37.719))) * 43758.5453);
}

void main() {
    vec3 glow = emission;
    if (dissolved > 0.0) {
        float left = noise(inner * 14.0) - dissolved;
        if (left < 0.0) discard;
        glow += vec3(1.0, 0.55, 0.2) * step(left, 0.06);
    }
    vec4 surface = texture(picture, uv) * tint * colour;
    vec3 normal = normalize(facing);
    vec3 view = normalize(eye - place);
    vec3 light = ambient * (1.0 + fromAbove * (normal.y - 1.0));
    if (toon) light = mix(ambient, vec3(0.98, 0.88, 0.92), 0.68);
    for (int i = 0; i < lightCount; ++i) {
        vec3 way = lightPlace[i].w == 0.0 ? -lightPlace[i].xyz : lightPlace[i].xyz - place;
        float strength = max(dot(normal, normalize(way)), 0.0);
        // A drawing is lit from the viewer's side too, so that a face is never in the dark.
        if (toon) strength = 0.4 * smoothstep(-0.02, 0.08, dot(normal, normalize(normalize(way) + view)));
        if (lightPlace[i].w > 0.0) {
            float fade = clamp(1.0 - length(way) * lightPlace[i].w, 0.0, 1.0);
            strength *= fade * fade;
        }
        if (i == shadowLight && !toon) {
            vec4 seen = toShadow * vec4(place + normal * 0.04, 1.0);
            if (all(lessThan(abs(seen.xyz - 0.5), vec3(0.5)))) strength *= texture(shadow, seen.xyz);
        }
        light += lightColour[i] * strength;
    }
    float edge = pow(clamp(1.0 - dot(normal, view), 0.0, 1.0), 3.0);
    if (toon) light = min(light, 1.0) + 0.25 * smoothstep(0.3, 0.4, edge) * max(normal.y, 0.0);
    pixel = vec4(surface.rgb * light + glow + rim * edge, surface.a);
    pixel.rgb = mix(pixel.rgb, vec3(1.0), 0.75 * flash);
    pixel.rgb = inFog(pixel.rgb, place);
    // A dimmed scene sinks into night, and the figures stand out from it.
    if (!toon) pixel.rgb *= mix(vec3(0.17, 0.2, 0.34), vec3(1.0), brightness);
}
)";

// Finds what lies behind each pixel of the decal's box and paints what is inside it.
constexpr const char* DecalFragment = R"(
uniform sampler2D picture;
uniform highp sampler2D depth;
uniform vec4 colour;
uniform vec4 area;
uniform mat4 fromClip;
uniform mat4 toBox;
uniform vec3 hole;
out vec4 pixel;
void main() {
    vec2 size = vec2(textureSize(depth, 0));
    vec3 seen = vec3(gl_FragCoord.xy / size, texelFetch(depth, ivec2(gl_FragCoord.xy), 0).r);
    vec4 world = fromClip * vec4(seen * 2.0 - 1.0, 1.0);
    vec3 box = (toBox * vec4(world.xyz / world.w, 1.0)).xyz;
    if (any(greaterThan(abs(box), vec3(0.5)))) discard;
    if (distance(world.xz / world.w, hole.xy) < hole.z) discard;
    vec2 uv = vec2(box.x + 0.5, 0.5 - box.y) * area.xy + area.zw;
    pixel = texture(picture, uv) * colour;
}
)";

// Shows the grabbed picture, pushed away from the middle of the surface as far as that is opaque.
constexpr const char* DistortFragment = R"(
in vec2 uv;
in vec4 tint;
uniform sampler2D picture;
uniform sampler2D grabbed;
uniform vec4 colour;
uniform float distortion;
out vec4 pixel;
void main() {
    float strength = texture(picture, uv).a * tint.a * colour.a;
    vec2 push = vec2(uv.x - 0.5, 0.5 - uv.y) * 2.0 * distortion * strength;
    vec2 here = gl_FragCoord.xy / vec2(textureSize(grabbed, 0));
    pixel = vec4(texture(grabbed, clamp(here - push, 0.001, 0.999)).rgb, min(strength * 8.0, 1.0));
}
)";

// How the world comes to the screen; one of these comes before PostFragment.
constexpr const char* PlainWorld = R"(
uniform sampler2D picture;
vec3 worldAt(vec2 uv) { return textureLod(picture, uv, 0.0).rgb; }
)";

// Softens the steps of edges where the world has one pixel for each of the screen: a pixel on an edge mixes
// with its two neighbours along it. Green stands for brightness.
constexpr const char* SoftWorld = R"(
uniform sampler2D picture;
vec3 worldAt(vec2 uv) {
    ivec2 size = textureSize(picture, 0);
    ivec2 here = clamp(ivec2(uv * vec2(size)), ivec2(1), size - 2);
    float a = texelFetchOffset(picture, here, 0, ivec2(-1, -1)).g;
    float b = texelFetchOffset(picture, here, 0, ivec2(1, -1)).g;
    float c = texelFetchOffset(picture, here, 0, ivec2(-1, 1)).g;
    float d = texelFetchOffset(picture, here, 0, ivec2(1, 1)).g;
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    float least = 0.5 * max(abs(along.x), abs(along.y)) + 0.02;
    ivec2 next = clamp(ivec2(along / least), -1, 1);
    return (texelFetch(picture, here, 0).rgb + texelFetch(picture, here + next, 0).rgb +
            texelFetch(picture, here - next, 0).rgb) / 3.0;
}
)";

// The effects of a VolumeProfile.
constexpr const char* PostFragment = R"(
in vec2 uv;
uniform float contrast;
uniform float saturation;
uniform vec3 shadows;
uniform vec3 highlights;
uniform bool tonemaps;
uniform float vignette;
out vec4 pixel;
void main() {
    vec3 colour = (worldAt(uv) - 0.5) * contrast + 0.5;
    float grey = dot(colour, vec3(0.2126, 0.7152, 0.0722));
    colour = mix(vec3(grey), colour, saturation);
    colour *= 2.0 * mix(shadows, highlights, clamp(grey, 0.0, 1.0));
    if (tonemaps) {
        // From 0.85 on the curve flattens, and reaches white at 1.15.
        vec3 over = clamp(colour - 0.85, 0.0, 0.3);
        colour = min(colour, 0.85) + over - over * over / 0.6;
    }
    vec2 fromMiddle = uv - 0.5;
    pixel = vec4(colour * (1.0 - vignette * smoothstep(0.08, 0.5, dot(fromMiddle, fromMiddle))), 1.0);
}
)";

constexpr const char* DepthFragment = R"(
void main() {}
)";

}  // namespace shaders
