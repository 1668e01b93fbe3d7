/*
 * Turns render queues and draw lists into OpenGL calls. A frame is Begin, DrawView for each
 * camera, FinishViews, DrawOnScreen for each list and finally Cover; later steps rely on the
 * program, target and blending that earlier ones leave behind. The world goes to a texture of its
 * own size, which FinishViews brings to the screen. Textures and buffers are made on first use,
 * kept by their source's address and version, and dropped some time after the source is gone. When
 * time is saved, simpler programs and skipped blending take the place of the full ones.
 */
#include "engine/render/Painter.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/object/Object.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Drawing.h"
#include "engine/render/Light.h"
#include "engine/render/ScreenGrab.h"
#include "engine/render/Shaders.h"
#include "engine/render/Volume.h"

#include <epoxy/gl.h>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/type_ptr.hpp>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstddef>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace {

constexpr int MostLights = 8;
// The shadow covers 2 * 18 = 36 units, so one of its 1024 pixels stands for about 0.035 units.
constexpr int ShadowSize = 1024;
constexpr float ShadowRadius = 18;  // how far around the middle of the view things cast shadows

using Time = std::chrono::steady_clock;
float SecondsSince(Time::time_point begun) {
    return std::chrono::duration<float>(Time::now() - begun).count();
}

// The texture units, which Program assigns to its samplers once. PictureUnit also serves for
// uploads, so creating or filling a texture replaces the picture that was bound there.
enum Unit { PictureUnit, ShadowUnit, DepthUnit, GrabUnit };

class Program {
public:
    Program(const char* vertex, const char* fragment, const char* common = "", const char* variant = "")
        : _id(glCreateProgram()) {
        for (const auto& [kind, source] :
             {std::pair(GL_VERTEX_SHADER, vertex), std::pair(GL_FRAGMENT_SHADER, fragment)}) {
            const GLuint shader = glCreateShader(kind);
            // The version line has to be the very first text of a shader, so it leads the parts.
            // The shared functions and the variant precede the source that uses them.
            const char* parts[] = {"#version 300 es\nprecision highp float;\nprecision highp int;\n", common,
                                   variant, source};
            glShaderSource(shader, 4, parts, nullptr);
            glCompileShader(shader);
            glAttachShader(_id, shader);
            // The shader is still attached, so the driver merely marks it and frees it together
            // with the program.
            glDeleteShader(shader);
        }
        glLinkProgram(_id);
        GLint linked = 0;
        glGetProgramiv(_id, GL_LINK_STATUS, &linked);
        // A shader that did not compile also ends up here, because the program then cannot be
        // linked. The problem is logged and the run goes on.
        if (!linked) ReportProblem();
        // Uniforms are set in the program in use, so it has to be chosen before the samplers get
        // their units. The same holds for every later call of Set.
        glUseProgram(_id);
        Set("picture", static_cast<int>(PictureUnit));
        Set("shadow", static_cast<int>(ShadowUnit));
        Set("depth", static_cast<int>(DepthUnit));
        Set("grabbed", static_cast<int>(GrabUnit));
    }
    ~Program() { glDeleteProgram(_id); }
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    void Use() const { glUseProgram(_id); }
    // Names that the program does not use are ignored.
    void Set(const char* name, int value) { glUniform1i(Place(name), value); }
    void Set(const char* name, float value) { glUniform1f(Place(name), value); }
    void Set(const char* name, glm::vec2 value) { glUniform2fv(Place(name), 1, glm::value_ptr(value)); }
    void Set(const char* name, glm::vec3 value) { glUniform3fv(Place(name), 1, glm::value_ptr(value)); }
    void Set(const char* name, glm::vec4 value) { glUniform4fv(Place(name), 1, glm::value_ptr(value)); }
    void Set(const char* name, const glm::mat3& value) {
        glUniformMatrix3fv(Place(name), 1, GL_FALSE, glm::value_ptr(value));
    }
    void Set(const char* name, const glm::mat4& value) {
        glUniformMatrix4fv(Place(name), 1, GL_FALSE, glm::value_ptr(value));
    }
    // The spans must not be empty, as their first element is looked at even when nothing would be
    // sent.
    void Set(const char* name, std::span<const glm::mat4> values) {
        glUniformMatrix4fv(Place(name), static_cast<GLsizei>(values.size()), GL_FALSE,
                           glm::value_ptr(values[0]));
    }
    void Set(const char* name, std::span<const glm::vec3> values) {
        glUniform3fv(Place(name), static_cast<GLsizei>(values.size()), glm::value_ptr(values[0]));
    }
    void Set(const char* name, std::span<const glm::vec4> values) {
        glUniform4fv(Place(name), static_cast<GLsizei>(values.size()), glm::value_ptr(values[0]));
    }

private:
    // Asking the driver for a place is slow, so each name is looked up once. Unknown names are
    // kept too, with the place -1, which the driver silently skips.
    GLint Place(const char* name) {
        for (const auto& [known, place] : _places)
            if (known == name) return place;
        return _places.emplace_back(name, glGetUniformLocation(_id, name)).second;
    }
    void ReportProblem() const {
        std::string text(4096, '\0');
        GLsizei length = 0;
        glGetProgramInfoLog(_id, static_cast<GLsizei>(text.size()), &length, text.data());
        Log::Error("the graphics driver refuses a program: {}", std::string_view(text).substr(0, length));
    }

    GLuint _id;
    std::vector<std::pair<std::string_view, GLint>>
        _places;  // by names that live as long as the program text
};

// Whether the processor draws, for want of a graphics card.
bool DrawsInSoftware() {
    constexpr std::array known{"llvmpipe", "softpipe", "SwiftShader", "Microsoft Basic Render"};
    // Needs a current context; without one the driver returns null, which counts as a real
    // graphics card.
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    return std::ranges::any_of(
        known, [&](std::string_view software) { return renderer.find(software) != renderer.npos; });
}

// Corners and triangles in the driver's memory, with the form of the corners.
struct Geometry {
    GLuint form = 0;
    GLuint corners = 0;
    GLuint triangles = 0;
    float radius = 0;  // of a ball around the origin that has all corners

    Geometry() {
        glGenVertexArrays(1, &form);
        glGenBuffers(1, &corners);
        glGenBuffers(1, &triangles);
    }
    ~Geometry() {
        glDeleteVertexArrays(1, &form);
        glDeleteBuffers(1, &corners);
        glDeleteBuffers(1, &triangles);
    }
    Geometry(const Geometry&) = delete;
    Geometry& operator=(const Geometry&) = delete;

    template <class Corner>
    void Fill(std::span<const Corner> newCorners, std::span<const std::uint32_t> newTriangles, GLenum use) {
        // The form comes first because it remembers which index buffer is bound. It stays bound
        // afterwards, and SetForm as well as a draw call right after Fill depend on that.
        glBindVertexArray(form);
        glBindBuffer(GL_ARRAY_BUFFER, corners);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(newCorners.size_bytes()), newCorners.data(),
                     use);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(newTriangles.size_bytes()),
                     newTriangles.data(), use);
    }
    template <class Corner>
    void Attribute(GLuint place, int numbers, std::size_t offset, GLuint divisor = 0) {
        // Reads from the corner buffer that Fill has just bound. A divisor of 0 moves on with
        // every corner, 1 with every instance.
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, numbers, GL_FLOAT, GL_FALSE, sizeof(Corner),
                              reinterpret_cast<void*>(offset));
        glVertexAttribDivisor(place, divisor);
    }
};

struct ListGeometry : Geometry {
    DrawOrder order;
};

// The pointer merely selects the overload by its type, so callers pass null. Meshes and lists use
// the same places for position, uv and colour, which lets them share vertex shaders; a list leaves
// place 1 without normals.
void SetForm(Geometry& geometry, const Mesh::Vertex*) {
    geometry.Attribute<Mesh::Vertex>(0, 3, offsetof(Mesh::Vertex, position));
    geometry.Attribute<Mesh::Vertex>(1, 3, offsetof(Mesh::Vertex, normal));
    geometry.Attribute<Mesh::Vertex>(2, 2, offsetof(Mesh::Vertex, uv));
    geometry.Attribute<Mesh::Vertex>(3, 4, offsetof(Mesh::Vertex, colour));
}
void SetForm(Geometry& geometry, const DrawList::Vertex*) {
    geometry.Attribute<DrawList::Vertex>(0, 3, offsetof(DrawList::Vertex, position));
    geometry.Attribute<DrawList::Vertex>(2, 2, offsetof(DrawList::Vertex, uv));
    geometry.Attribute<DrawList::Vertex>(3, 4, offsetof(DrawList::Vertex, colour));
}
void SetForm(Geometry& geometry, const QuadRenderer::Quad*) {
    using Quad = QuadRenderer::Quad;
    // A 3 x 3 matrix takes up three places, one for each column: 1, 2 and 3, at 0, 12 and 24 bytes
    // into the shape. Everything advances by quad and not by corner, so the four corners of a quad
    // see the same values.
    constexpr std::size_t shape = offsetof(Quad, shape);
    geometry.Attribute<Quad>(0, 3, offsetof(Quad, position), 1);
    for (int column = 0; column < 3; ++column)
        geometry.Attribute<Quad>(1 + column, 3, shape + column * sizeof(glm::vec3), 1);
    geometry.Attribute<Quad>(4, 4, offsetof(Quad, area), 1);
    geometry.Attribute<Quad>(5, 4, offsetof(Quad, colour), 1);
}

bool HasNoGaps(const Picture& picture) {
    const std::vector<std::uint8_t>& pixels = picture.Pixels();
    for (std::size_t alpha = 3; alpha < pixels.size(); alpha += 4)
        if (pixels[alpha] < 255) return false;
    return true;
}

struct Texture {
    GLuint id = 0;
    std::size_t bytes = 0;
    int shownLast = 0;  // the number of the frame
    bool isInWorld = false;
    bool isOpaque = false;  // only known while time is saved

    Texture() { glGenTextures(1, &id); }
    ~Texture() { glDeleteTextures(1, &id); }
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    void Bind(Unit unit) const {
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, id);
    }
    // Empty pixels to draw to.
    void Reserve(GLenum inner, GLenum outer, GLenum type, glm::ivec2 size) const {
        // The texture stays bound to PictureUnit, and callers go on to set its parameters or copy
        // into it. The filters avoid smaller copies, which do not exist here; with the default
        // filter the texture would count as incomplete.
        Bind(PictureUnit);
        glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(inner), size.x, size.y, 0, outer, type, nullptr);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    }
};

// What was made for the driver from something in memory, for as long as that lives and does not change.
template <class Source, class Made>
class Kept {
public:
    // Returns what belongs to the source, calling fill with true when it is new and with false
    // when the source's version has changed since. The source must not be null, as its version is
    // read.
    template <class Fill>
    Made& Get(const std::shared_ptr<const Source>& source, Fill&& fill) {
        auto& entry = _entries[source.get()];
        // A new object may get the address of a destroyed one. The weak pointer tells them apart:
        // it has expired for the old one, so the entry is made afresh.
        if (!entry.made || entry.source.lock() != source) {
            entry = {source, source->version, std::make_unique<Made>()};
            fill(*entry.made, true);
        } else if (entry.version != source->version) {
            entry.version = source->version;
            fill(*entry.made, false);
        }
        return *entry.made;
    }
    // Says whether something was made at all, not whether it is up to date: a source with a raised
    // version still counts.
    bool Has(const std::shared_ptr<const Source>& source) const {
        const auto found = _entries.find(source.get());
        return found != _entries.end() && found->second.source.lock() == source;
    }
    void DropGone() {
        std::erase_if(_entries, [](const auto& entry) { return entry.second.source.expired(); });
    }
    void Each(const std::function<void(const Made&)>& visit) const {
        for (const auto& entry : _entries) visit(*entry.second.made);
    }
    template <class Rule>
    void DropIf(Rule&& rule) {
        std::erase_if(_entries, [&](const auto& entry) { return rule(*entry.second.made); });
    }

private:
    struct Entry {
        std::weak_ptr<const Source> source;
        std::uint32_t version = 0;
        // Held by pointer, so that references from Get stay valid when the map grows.
        std::unique_ptr<Made> made;
    };

    std::unordered_map<const Source*, Entry> _entries;
};

}  // namespace

struct Painter::Gl {
    Program lit{shaders::MeshVertex, shaders::LitFragment, shaders::Fog, shaders::AnyLit};
    Program flat{shaders::MeshVertex, shaders::FlatFragment, shaders::Fog};
    Program quad{shaders::QuadVertex, shaders::QuadFragment, shaders::Fog};
    Program decal{shaders::MeshVertex, shaders::DecalFragment};
    Program distortMesh{shaders::MeshVertex, shaders::DistortFragment};
    Program distortQuad{shaders::QuadVertex, shaders::DistortFragment};
    Program depthOnly{shaders::MeshVertex, shaders::DepthFragment};
    Program screen{shaders::MeshVertex, shaders::ScreenFragment};
    Program post{shaders::WholeScreenVertex, shaders::PostFragment, shaders::PlainWorld};
    // Only there while time is saved.
    std::optional<Program> litByOne;
    std::optional<Program> litByOneToon;
    std::optional<Program> softPost;

    Kept<Picture, Texture> pictures;
    Kept<Mesh, Geometry> meshes;
    Kept<DrawList, ListGeometry> lists;
    Texture white;
    // For triangles that are handed over anew each time: those of the queue in every view, and the
    // fade in Cover. Its form is set once, in the constructor.
    Geometry stream;
    Geometry quads;

    GLuint repeating = 0;  // samplers: how pictures go on beyond their edges
    GLuint ending = 0;
    // The second target exists for the decals, which read the depth texture while they draw.
    // Reading a texture that is attached to the current target is undefined.
    std::array<GLuint, 4>
        targets{};  // the world, the world without its depth, the shadow, the offscreen screen
    const bool offscreen;
    bool savesTime = false;
    float longestSide = 0;  // that the card allows a texture
    Texture colour;
    Texture depth;
    Texture shadow;
    std::array<Texture, 2> grabbed;  // by GrabMoment
    Texture pixels;                  // the offscreen screen
    glm::ivec2 worldSize{0};
    glm::ivec2 screenSize{0};
    bool worldDrawn = false;
    int frames = 0;
    Counts counts;  // of this frame
    // Takes its value from `offscreen`, which has to be declared further up for that, since
    // members are initialised in the order of their declaration.
    bool waitsForPictures = offscreen;
    float patience = 0;    // seconds that it may still wait for pictures
    float takingOver = 0;  // seconds that this frame has spent on handing over new pictures
    Time::time_point begun = Time::now();
    float slowness = 1;                // 1 at up to 30 frames a second, 2 at 15
    std::vector<const Picture*> late;  // pictures that this frame goes without

    // The view at hand.
    glm::mat4 toClip{1};
    glm::mat4 sight{1};  // `toClip`, or that of the light while its shadow is drawn
    int layerLights = -1;
    int lightCount = 0;  // of that layer

    // By now the programs, textures and buffers among the members have been created, so the
    // context has to be current before a Gl is made.
    explicit Gl(bool offscreen) : offscreen(offscreen) {
        glGetFloatv(GL_MAX_TEXTURE_SIZE, &longestSide);
        constexpr std::uint8_t pixel[] = {255, 255, 255, 255};
        white.Bind(PictureUnit);
        // A single pixel has no smaller copies, so this texture is complete even with samplers
        // that ask for them.
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
        white.isOpaque = true;
        for (const auto& [sampler, wrap] :
             {std::pair(&repeating, GL_REPEAT), std::pair(&ending, GL_CLAMP_TO_EDGE)}) {
            glGenSamplers(1, sampler);
            glSamplerParameteri(*sampler, GL_TEXTURE_WRAP_S, wrap);
            glSamplerParameteri(*sampler, GL_TEXTURE_WRAP_T, wrap);
            glSamplerParameteri(*sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
            glSamplerParameteri(*sampler, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        }

        glGenFramebuffers(static_cast<GLsizei>(targets.size()), targets.data());
        shadow.Reserve(GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, {ShadowSize, ShadowSize});
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        // Reading the shadow then yields the result of a comparison instead of a depth. With
        // linear filters neighbouring results are blended, which softens the shadow's edge.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
        glBindFramebuffer(GL_FRAMEBUFFER, targets[2]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadow.id, 0);

        // The empty fill binds the form and its corner buffer, which SetForm needs. Later fills
        // replace the contents and keep the form.
        stream.Fill<Mesh::Vertex>({}, {}, GL_STREAM_DRAW);
        SetForm(stream, static_cast<const Mesh::Vertex*>(nullptr));
        quads.Fill<QuadRenderer::Quad>({}, {}, GL_STREAM_DRAW);
        SetForm(quads, static_cast<const QuadRenderer::Quad*>(nullptr));

        // Alpha has factors of its own so that an opaque target stays opaque. Drawing 0.5 over 1
        // gives 0.5 + 1 * 0.5 = 1; with the colour's factors it would be 0.25 + 0.5 = 0.75.
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // The world is left-handed: seen from the front, corners run clockwise.
        glFrontFace(GL_CW);
        glDepthFunc(GL_LEQUAL);
    }
    ~Gl() {
        glDeleteFramebuffers(static_cast<GLsizei>(targets.size()), targets.data());
        glDeleteSamplers(1, &repeating);
        glDeleteSamplers(1, &ending);
    }

    GLuint Screen() const { return offscreen ? targets[3] : 0; }
    // Limited to a world as large as the screen; at any other size FinishViews goes without the
    // softening program unless a profile asks for effects, and then uses the ordinary one.
    bool SoftensEdges() const { return savesTime && worldSize == screenSize; }

    void ResizeWorld(glm::ivec2 size) {
        if (size == worldSize) return;
        worldSize = size;
        colour.Reserve(GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, size);
        depth.Reserve(GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, size);
        // Both targets draw into the same colour texture, so what decals add through the second
        // one is part of the first one's picture.
        for (const GLuint target : {targets[0], targets[1]}) {
            glBindFramebuffer(GL_FRAMEBUFFER, target);
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colour.id, 0);
        }
        glBindFramebuffer(GL_FRAMEBUFFER, targets[0]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth.id, 0);
    }

    // Binds a picture for the next draw call, taking it over first if it is new or has changed.
    // Without a picture, or with one that has no pixels, plain white stands in, so programs need
    // no special case.
    const Texture& BindPicture(const std::shared_ptr<const Picture>& picture, GLuint sampler) {
        glBindSampler(PictureUnit, sampler);
        if (!picture || !picture->HasPixels()) {
            white.Bind(PictureUnit);
            return white;
        }
        Texture& shown = pictures.Get(picture, [&](Texture& texture, bool first) {
            const auto begun = Time::now();
            texture.Bind(PictureUnit);
            // Both samplers blend between smaller copies. Where none are made, the highest level
            // is therefore set to 0, or the texture would be incomplete.
            glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture->width, picture->height, 0, GL_RGBA,
                         GL_UNSIGNED_BYTE, picture->Pixels().data());
            // A picture that changes all the time is not worth smaller copies.
            if (first && picture->mipmaps)
                glGenerateMipmap(GL_TEXTURE_2D);
            else
                glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
            texture.bytes = std::size_t(4) * picture->width * picture->height;
            // Looks at the pixels, so it has to come before ForgetPixels. Pictures taken over
            // while time was not being saved remain marked as not opaque until they are filled
            // again.
            texture.isOpaque = savesTime && HasNoGaps(*picture);
            picture->ForgetPixels();
            if (first) takingOver += SecondsSince(begun);
        });
        shown.shownLast = frames;
        // The repeating sampler is the one SetLook uses for things in the world. Once set, the
        // mark stays, and DropOldPictures spares the texture from then on.
        shown.isInWorld |= sampler == repeating;
        shown.Bind(PictureUnit);
        return shown;
    }

    // Closed screens are kept, but of their large pictures only the latest: they can be decoded again.
    void DropOldPictures() {
        // In bytes, at four for each pixel: 512 x 512 pixels make 1,048,576 and already count as
        // large.
        constexpr std::size_t large = 1'000'000, most = 64'000'000;
        std::vector<std::pair<int, std::size_t>> held;
        const auto isLarge = [&](const Texture& texture) {
            return texture.bytes > large && !texture.isInWorld;
        };
        pictures.Each([&](const Texture& texture) {
            if (isLarge(texture)) held.emplace_back(texture.shownLast, texture.bytes);
        });
        // The most recently shown come first. With three pictures of 30 million bytes the sums are
        // 30, 60 and 90 million, so the third is the first one over the limit.
        std::ranges::sort(held, std::greater());
        std::size_t sum = 0;
        const auto first =
            std::ranges::find_if(held, [&](const auto& one) { return (sum += one.second) > most; });
        if (first == held.end()) return;
        // Everything large that was last shown in that frame or earlier goes, but nothing from the
        // last 60 frames, even if those alone exceed the limit. Otherwise pictures still in use
        // would be dropped and taken over again and again.
        const int oldest = std::min(first->first, frames - 60);
        pictures.DropIf(
            [&](const Texture& texture) { return isLarge(texture) && texture.shownLast <= oldest; });
    }

    Geometry& GeometryOf(const std::shared_ptr<const Mesh>& mesh) {
        return meshes.Get(mesh, [&](Geometry& geometry, bool first) {
            geometry.Fill<Mesh::Vertex>(mesh->vertices, mesh->indices,
                                        first ? GL_STATIC_DRAW : GL_DYNAMIC_DRAW);
            if (first) SetForm(geometry, static_cast<const Mesh::Vertex*>(nullptr));
            // Started from zero because a refill may come with a smaller mesh. IsOutOfSight relies
            // on this radius.
            geometry.radius = 0;
            for (const Mesh::Vertex& corner : mesh->vertices)
                geometry.radius = std::max(geometry.radius, glm::length(corner.position));
        });
    }

    void DrawTriangles(std::size_t first, std::size_t count) {
        // The geometry's form must be bound and the program in use. `first` counts indices, while
        // the driver wants bytes: index 6 is byte 24.
        ++counts.calls;
        counts.triangles += count / 3;
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(first * sizeof(std::uint32_t)));
    }
    ListGeometry& GeometryOf(const std::shared_ptr<const DrawList>& list) {
        return lists.Get(list, [&](ListGeometry& geometry, bool first) {
            // Batches may change places on the screen alone, because the boxes are measured in
            // screen pixels. A list in the world keeps its order, since its positions say nothing
            // about where it appears.
            geometry.order =
                DrawOrder(*list, list->onScreen ? std::optional<glm::vec2>(screenSize) : std::nullopt);
            geometry.Fill<DrawList::Vertex>(list->vertices, geometry.order.indices, GL_DYNAMIC_DRAW);
            if (first) SetForm(geometry, static_cast<const DrawList::Vertex*>(nullptr));
        });
    }
    // A widget's new picture may come a few frames late rather than hold up the game. A frame shows all of it
    // or nothing, so that no face stands there before its body.
    bool IsComing(const std::shared_ptr<const Picture>& picture, float seconds) {
        // Handing over a page full of portraits at once takes 50 ms. The first of a frame always comes.
        const float longestTakingOver = 0.008f * slowness;
        // Reports whether a picture has to be left out for now, waiting up to the given seconds
        // for it. Pictures already taken over are not held back, nor is anything while the painter
        // is set to wait.
        if (waitsForPictures || !picture || pictures.Has(picture)) return false;
        // Once a run has gone without this picture, the rest of the frame does too, even if the
        // picture is finished in the meantime.
        if (std::ranges::count(late, picture.get()) > 0) return true;
        const auto begun = Time::now();
        const bool isThere = picture->Prepare(seconds);
        // The time spent waiting is taken from what is left for the whole frame. With 4 ms, a wait
        // of 3 ms leaves 1 ms for all pictures after it.
        patience = std::max(patience - SecondsSince(begun), 0.0f);
        // A finished picture is put off as well once the frame has spent too long on uploads: 8 ms
        // at a slowness of 1, 16 ms at 2. `takingOver` starts each frame at zero, which lets the
        // first one through.
        return !isThere || takingOver > longestTakingOver;
    }
    // Such a background needs no blending, and what it hides then costs a processor no time.
    bool IsOpaque(const DrawList& list, const DrawOrder& order, const DrawOrder::Run& run,
                  const Texture& texture) const {
        // Both the picture and the colour of every corner must be fully opaque, as either alpha
        // could let the background through.
        if (!savesTime || !list.onScreen || !texture.isOpaque) return false;
        const auto corners = std::span(order.indices).subspan(run.firstIndex, run.indexCount);
        return std::ranges::all_of(corners, [&](auto corner) { return list.vertices[corner].colour.a >= 1; });
    }
    // Clipping rectangles count in screen pixels; the target has `scale` times as many.
    void DrawBatches(const std::shared_ptr<const DrawList>& list, glm::vec2 scale) {
        const ListGeometry& geometry = GeometryOf(list);
        glBindVertexArray(geometry.form);
        // All new pictures are decoded at the same time.
        for (const DrawList::Batch& batch : list->batches) IsComing(batch.picture, 0);
        bool clipped = false;
        for (const DrawOrder::Run& run : geometry.order.runs) {
            const DrawList::Batch& batch = list->batches[run.batch];
            if (IsComing(batch.picture, patience)) {
                late.push_back(batch.picture.get());
                continue;
            }
            // The scissor test is switched when a run differs from the one before, so neighbouring
            // runs with clipping need no extra calls.
            if (batch.clip.has_value() != clipped) {
                clipped = !clipped;
                (clipped ? glEnable : glDisable)(GL_SCISSOR_TEST);
            }
            if (batch.clip) {
                const glm::vec2 from = glm::vec2(batch.clip->x, batch.clip->y) * scale;
                // The driver refuses negative sizes, so a rectangle turned inside out becomes
                // empty and hides its run. With a scale of 0.5 the clip (100, 50, 300, 150)
                // becomes 100 x 50 pixels at (50, 25).
                const glm::vec2 size = glm::max(glm::vec2(batch.clip->z, batch.clip->w) * scale - from, 0.0f);
                glScissor(RoundToInt(from.x), RoundToInt(from.y), RoundToInt(size.x), RoundToInt(size.y));
            }
            const Texture& texture = BindPicture(batch.picture, ending);
            const bool isOpaque = IsOpaque(*list, geometry.order, run, texture);
            // Blending is expected to be on when a screen list is drawn; FinishViews sees to that.
            if (isOpaque) glDisable(GL_BLEND);
            DrawTriangles(run.firstIndex, run.indexCount);
            if (isOpaque) glEnable(GL_BLEND);
        }
        if (clipped) glDisable(GL_SCISSOR_TEST);
    }

    // The program has to be in use already. Each one picks from these values what it knows, as
    // unknown names have no effect.
    void SetLook(Program& program, const RenderQueue::Look& look) {
        program.Set("colour", look.colour);
        program.Set("area", look.area);
        program.Set("emission", look.emission);
        program.Set("rim", look.rim);
        program.Set("dissolved", look.dissolved);
        program.Set("flash", look.flash);
        program.Set("distortion", look.distortion);
        program.Set("hole", look.hole);
        program.Set("toon", static_cast<int>(look.toon));
        BindPicture(look.picture, repeating);
    }

    // The mesh itself, once the program knows everything else.
    void DrawMesh(Program& program, const RenderQueue::Item& item) {
        DrawMesh(program, item, item.mesh, item.joints);
    }
    void DrawMesh(Program& program, const RenderQueue::Item& item, const std::shared_ptr<const Mesh>& mesh,
                  std::span<const glm::mat4> joints) {
        const Geometry& geometry = GeometryOf(mesh);
        constexpr float bodyRadius = 3;  // of whatever hangs on joints, with its weapon
        // The joints move the corners away from where the mesh has them, so its own radius says
        // nothing; a fixed ball around the first joint is tested instead. Something jointed that
        // reaches further than 3 units could vanish at the edge of the view.
        if (joints.empty() ? IsOutOfSight(item.toWorld, geometry.radius)
                           : IsOutOfSight(joints.front(), bodyRadius))
            return;
        program.Set("jointed", static_cast<int>(!joints.empty()));
        if (joints.empty()) {
            program.Set("toWorld", item.toWorld);
            // The inverse transpose keeps normals upright on their surface under uneven scaling,
            // where the plain matrix would tilt them.
            program.Set("normalToWorld", glm::inverseTranspose(glm::mat3(item.toWorld)));
        } else {
            program.Set("joints", joints);
        }
        glBindVertexArray(geometry.form);
        DrawTriangles(0, mesh->indices.size());
        // A uniform keeps its value in the program. Loose triangles drawn with the same program
        // later do not set it and would be moved by old joints.
        program.Set("jointed", 0);
    }
    // Whether a ball around the origin of something lies wholly beside the view at hand.
    bool IsOutOfSight(const glm::mat4& toWorld, float radius) const {
        const glm::mat3 axes(toWorld);
        // The longest axis is used, so the ball is large enough under uneven scaling: a radius of
        // 1 with the scale (1, 3, 1) gives 3.
        const float size =
            radius * std::max({glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])});
        // A point is inside the left and right sides while w + x and w - x are not negative in
        // clip space, and likewise for y. As rows of the matrix these sums are planes in the
        // world, whose length is not 1; hence the size is multiplied by it. Near and far planes
        // are not tested, so things behind the camera may pass.
        const glm::mat4 rows = glm::transpose(sight);
        for (const int axis : {0, 1})
            for (const glm::vec4& side : {rows[3] + rows[axis], rows[3] - rows[axis]})
                if (glm::dot(side, toWorld[3]) < -size * glm::length(glm::vec3(side))) return true;
        return false;
    }
    void DrawHidden(const RenderQueue& queue);

    // All programs for lit surfaces.
    template <class Visit>
    void EachLit(const Visit& visit) {
        visit(lit);
        if (litByOne) visit(*litByOne);
        if (litByOneToon) visit(*litByOneToon);
    }
    // Tells them about the lights that shine on a layer.
    void SetLights(int layer, const Light* shadowing);
    Program& LitFor(const RenderQueue::Item& item, const Light* shadowing);
    const Light* DrawShadow(const RenderQueue& queue);
    void DrawItem(const RenderQueue::Item& item, const RenderQueue& queue, const Light* shadowing);
    void DrawDecals(const RenderQueue& queue);
    void Grab(GrabMoment moment, const RenderQueue& queue);
    void DrawDistortions(const RenderQueue& queue);
    void PostProcess(const VolumeProfile& profile);

    // From the world to places in the shadow texture. It keeps its last value when no light casts
    // shadows; `shadowLight` is then -1.
    glm::mat4 toShadow{1};
};

void Painter::Gl::SetLights(int layer, const Light* shadowing) {
    // Items of one layer often follow each other, so nothing is sent again until the layer
    // changes. DrawView resets the layer, because lights may have moved since the last view.
    if (layer == layerLights) return;
    layerLights = layer;
    std::array<glm::vec4, MostLights> places{};
    std::array<glm::vec3, MostLights> colours{};
    int count = 0;
    int shadowLight = -1;
    int living = 0;
    Light::VisitAll([&](const Light& light) {
        if (!light.ActiveAndEnabled()) return;
        // Counted before the layer is checked: the daylight below is for scenes with no active
        // light, not for a layer that the existing lights leave out.
        ++living;
        if (count == MostLights || !(light.layers >> layer & 1)) return;
        // The place among the lights of this layer, not among all. It stays -1 if the shadowing
        // light does not shine here or finds no room among the eight.
        if (&light == shadowing) shadowLight = count;
        // The fourth number tells the kinds apart: 0 for a direction, and one divided by the range
        // for a place, so a range of 10 gives 0.1. The lower limit prevents a division by zero.
        places[count] = light.kind == LightKind::Directional
                            ? glm::vec4(light.GetTransform().Forward(), 0)
                            : glm::vec4(light.GetTransform().Position(), 1 / std::max(light.range, 0.001f));
        colours[count++] = glm::vec3(light.colour) * light.intensity;
    });
    // A scene that nobody has lit yet gets some daylight.
    if (living == 0) {
        places[count] = glm::vec4(SafeNormalize({0.4f, -1, 0.6f}), 0);
        colours[count++] = glm::vec3(0.75f, 0.73f, 0.68f);
    }
    lightCount = count;
    // All lit programs get the lights, since items of one layer may use different ones. This
    // leaves another program in use, so callers have to choose theirs afterwards.
    EachLit([&](Program& program) {
        program.Use();
        program.Set("lightCount", lightCount);
        program.Set("lightPlace", std::span<const glm::vec4>(places));
        program.Set("lightColour", std::span<const glm::vec3>(colours));
        program.Set("shadowLight", shadowLight);
    });
}

Program& Painter::Gl::LitFor(const RenderQueue::Item& item, const Light* shadowing) {
    // Comes first because it sets the `lightCount` that is asked about next.
    SetLights(item.layer, shadowing);
    // The programs for one light are chosen for exactly one light and nothing dissolving. They
    // exist whenever `savesTime` is set, because SaveTime makes them together.
    if (!savesTime || lightCount != 1 || item.look.dissolved > 0) return lit;
    return item.look.toon ? *litByOneToon : *litByOne;
}

// Looks at the middle of the view from the light and notes how far it gets. Only one light casts shadows.
const Light* Painter::Gl::DrawShadow(const RenderQueue& queue) {
    const Light* shadowing = nullptr;
    // With several candidates the last one visited casts the shadow.
    Light::VisitAll([&](const Light& light) {
        if (light.ActiveAndEnabled() && light.shadows && light.kind == LightKind::Directional)
            shadowing = &light;
    });
    if (!shadowing) return nullptr;

    const Transform& camera = queue.GetCamera().GetTransform();
    // The middle lies 18 * 0.8 = 14.4 units before the camera, so most of the shadowed area is in
    // view and a little of it behind.
    const glm::vec3 middle = camera.Position() + camera.Forward() * ShadowRadius * 0.8f;
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(shadowing->GetTransform().Rotation()));
    // The box reaches 54 units to both sides of the middle along the light, so that tall or
    // distant things outside the view still cast their shadows into it.
    const float reach = ShadowRadius * 3;
    const glm::mat4 toLight =
        glm::orthoLH_NO(-ShadowRadius, ShadowRadius, -ShadowRadius, ShadowRadius, -reach, reach) *
        glm::translate(turn, -middle);
    // Clip space runs from -1 to 1, textures and depths from 0 to 1. Halving and then adding 0.5
    // takes -1 to 0 and 1 to 1.
    toShadow =
        glm::translate(glm::mat4(1), glm::vec3(0.5f)) * glm::scale(glm::mat4(1), glm::vec3(0.5f)) * toLight;

    glBindFramebuffer(GL_FRAMEBUFFER, targets[2]);
    glViewport(0, 0, ShadowSize, ShadowSize);
    glClear(GL_DEPTH_BUFFER_BIT);
    depthOnly.Use();
    depthOnly.Set("toClip", toLight);
    // DrawMesh now leaves out what lies beside the light's box instead of what the camera misses.
    // DrawView sets this back before it draws.
    sight = toLight;
    for (const auto& items : {queue.Solid(), queue.Transparent()})
        for (const RenderQueue::Item& item : items)
            if (item.castsShadow && item.mesh)
                DrawMesh(depthOnly, item, item.shadow ? item.shadow : item.mesh, item.joints);
    return shadowing;
}

// What shows through other solid things, in one colour. It stands in the picture before the body itself,
// which then covers all of it that isn't hidden. It is moved towards the camera a little, for the feet in the
// ground.
void Painter::Gl::DrawHidden(const RenderQueue& queue) {
    constexpr float nearer = 0.3f;
    constexpr glm::vec4 throughColour(0.33f, 0.62f, 0.98f, 1);
    const glm::vec3 eye = queue.GetCamera().GetTransform().Position();
    for (const RenderQueue::Item& item : queue.Solid()) {
        if (!item.look.showsThrough || item.joints.empty()) continue;
        // The queue's joints are const and are needed unmoved for the body itself, so a copy is
        // shifted.
        std::vector<glm::mat4> joints(item.joints.begin(), item.joints.end());
        const glm::vec3 shift = SafeNormalize(eye - glm::vec3(joints.front()[3])) * nearer;
        // Multiplied on the left, the shift happens in the world and not along the joint's own
        // axes.
        for (glm::mat4& joint : joints) joint = glm::translate(glm::mat4(1), shift) * joint;
        flat.Use();
        flat.Set("colour", throughColour);
        BindPicture(nullptr, repeating);
        // Passes where something nearer has been drawn already, so the other solids must be there
        // first. No depth is written, and the body is tested later against the same depths as if
        // this had not been drawn.
        glDepthFunc(GL_GREATER);
        glDepthMask(GL_FALSE);
        DrawMesh(flat, item, item.shadow ? item.shadow : item.mesh, joints);
        glDepthMask(GL_TRUE);
        glDepthFunc(GL_LEQUAL);
    }
}

// Draws one item in whichever form it has: quads, a list, a mesh or a stretch of loose triangles.
// Blending factors and depth test are put back at the end, as the next item counts on the usual
// ones.
void Painter::Gl::DrawItem(const RenderQueue::Item& item, const RenderQueue& queue, const Light* shadowing) {
    const bool additive = item.look.surface == Surface::Additive;
    const bool distorts = item.look.distortion > 0;
    if (additive) glBlendFunc(GL_SRC_ALPHA, GL_ONE);
    if (item.look.onTop) glDepthFunc(GL_ALWAYS);
    if (!item.quads.empty()) {
        Program& program = distorts ? distortQuad : quad;
        program.Use();
        SetLook(program, item.look);
        program.Set("onTop", item.look.onTop);
        // Quads that face the camera take over its rotation; others keep the directions of their
        // own shape.
        program.Set("turn", item.facesCamera ? glm::mat3_cast(queue.GetCamera().GetTransform().Rotation())
                                             : glm::mat3(1));
        quads.Fill<QuadRenderer::Quad>(item.quads, {}, GL_STREAM_DRAW);
        // Four corners make a strip of two triangles, repeated for each quad. No index buffer is
        // involved.
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(item.quads.size()));
        ++counts.calls;
        counts.triangles += 2 * item.quads.size();
    } else if (item.list) {
        flat.Use();
        SetLook(flat, item.look);
        flat.Set("toWorld", item.toWorld);
        // The list's clipping rectangles are in screen pixels, but the world's texture may be
        // smaller or larger: 960 pixels for a screen of 1920 give a scale of 0.5.
        DrawBatches(item.list, glm::vec2(worldSize) / glm::vec2(screenSize));
    } else {
        // LitFor may switch programs while it sends the lights, so Use has to follow it. The
        // comparison with Unlit further down relies on the order of Surface, in which the solid
        // kinds come first.
        Program& program = distorts                            ? distortMesh
                           : item.look.surface == Surface::Lit ? LitFor(item, shadowing)
                                                               : flat;
        program.Use();
        SetLook(program, item.look);
        if (item.mesh) {
            // Solid surfaces are seen from their front; a mirrored mesh has it on the other side.
            if (item.look.surface <= Surface::Unlit) glEnable(GL_CULL_FACE);
            glCullFace(glm::determinant(glm::mat3(item.toWorld)) < 0 ? GL_FRONT : GL_BACK);
            DrawMesh(program, item);
            glDisable(GL_CULL_FACE);
        } else {
            // These triangles stand in the world already, in the buffer that DrawView filled from
            // the queue. The matrices are reset because an earlier mesh has left its own in the
            // program.
            program.Set("toWorld", glm::mat4(1));
            program.Set("normalToWorld", glm::mat3(1));
            glBindVertexArray(stream.form);
            DrawTriangles(item.firstIndex, item.indexCount);
        }
    }
    if (item.look.onTop) glDepthFunc(GL_LEQUAL);
    if (additive) glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Painter::Gl::DrawDecals(const RenderQueue& queue) {
    if (queue.Decals().empty()) return;
    // This target has no depth attached, which frees the depth texture for reading. For the same
    // reason there can be no depth test.
    glBindFramebuffer(GL_FRAMEBUFFER, targets[1]);
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    // The far sides of the box are there even when the camera stands inside it.
    glEnable(GL_CULL_FACE);
    glCullFace(GL_FRONT);
    depth.Bind(DepthUnit);
    decal.Use();
    decal.Set("toClip", toClip);
    // Together with the depth this leads from a pixel back to the point of the world seen there,
    // and toBox then to its place inside the decal's box.
    decal.Set("fromClip", glm::inverse(toClip));
    for (const RenderQueue::Item& item : queue.Decals()) {
        SetLook(decal, item.look);
        decal.Set("toBox", glm::inverse(item.toWorld));
        // The queue is const, so a copy gets the box as its mesh. The shape is shared, so its
        // geometry is uploaded once for all decals.
        RenderQueue::Item box = item;
        box.mesh = Mesh::Shape("Box");
        DrawMesh(decal, box);
    }
    glDisable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, targets[0]);
}

// Copies the picture so far, if a grab wants it now and anything would show it.
void Painter::Gl::Grab(GrabMoment moment, const RenderQueue& queue) {
    if (queue.Distorting().empty()) return;
    bool wanted = false;
    ScreenGrab::VisitAll(
        [&](const ScreenGrab& grab) { wanted |= grab.ActiveAndEnabled() && grab.moment == moment; });
    if (!wanted) return;
    // Reserve leaves the texture bound, and the copy goes into it from the current target. It is
    // set up again each time, which also adapts it to a new size of the world.
    grabbed[ToInt(moment)].Reserve(GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, worldSize);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, worldSize.x, worldSize.y);
}

void Painter::Gl::DrawDistortions(const RenderQueue& queue) {
    glDepthMask(GL_FALSE);
    // Each active grab draws the distorting items of its layers with the picture of its own
    // moment. An item whose layer belongs to two grabs is drawn twice.
    ScreenGrab::VisitAll([&](const ScreenGrab& grab) {
        if (!grab.ActiveAndEnabled()) return;
        grabbed[ToInt(grab.moment)].Bind(GrabUnit);
        for (const RenderQueue::Item& item : queue.Distorting())
            if (grab.layers >> item.layer & 1) DrawItem(item, queue, nullptr);
    });
}

void Painter::Gl::PostProcess(const VolumeProfile& profile) {
    // An effect that is switched off is replaced by a default one, so the program needs no
    // switches for it.
    const auto orNeutral = []<class Effect>(const Effect& effect) {
        return effect.active ? effect : Effect();
    };
    Program& program = SoftensEdges() ? *softPost : post;
    program.Use();
    program.Set("contrast", orNeutral(profile.colorAdjustments).contrast);
    program.Set("saturation", orNeutral(profile.colorAdjustments).saturation);
    program.Set("shadows", glm::vec3(orNeutral(profile.splitToning).shadows));
    program.Set("highlights", glm::vec3(orNeutral(profile.splitToning).highlights));
    program.Set("tonemaps", static_cast<int>(profile.tonemapping.active));
    program.Set("vignette", orNeutral(profile.vignette).intensity);
    colour.Bind(PictureUnit);
    // The sampler bound next asks for smaller copies, which this texture lacks; without the limit
    // it would be incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
    glBindSampler(PictureUnit, ending);
    glDisable(GL_BLEND);
    // Nothing is read from buffers: the shader gets three corners without attributes, for a single
    // triangle.
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

Painter::Painter(bool offscreen) : _gl(std::make_unique<Gl>(offscreen)) {
    if (!offscreen && DrawsInSoftware()) SaveTime(true);
}
Painter::~Painter() = default;

void Painter::LetPicturesComeLate() { _gl->waitsForPictures = false; }

// Can be switched at any time. The extra programs are made the first time and kept, and are left
// unused while saving is off.
void Painter::SaveTime(bool saves) {
    Gl& gl = *_gl;
    gl.savesTime = saves;
    for (const GLuint sampler : {gl.repeating, gl.ending})
        glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER,
                            saves ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
    if (!saves || gl.softPost) return;
    gl.litByOne.emplace(shaders::MeshVertex, shaders::LitFragment, shaders::Fog, shaders::LitByOne);
    gl.litByOneToon.emplace(shaders::MeshVertex, shaders::LitFragment, shaders::Fog, shaders::LitByOneToon);
    gl.softPost.emplace(shaders::WholeScreenVertex, shaders::PostFragment, shaders::SoftWorld);
}

const Painter::Counts& Painter::LastFrame() const { return _gl->counts; }

bool Painter::LacksPictures() const { return !_gl->late.empty(); }

void Painter::Begin(glm::ivec2 screen, float scale) {
    // The offscreen texture follows the size of the screen; the previous size is still in
    // `screenSize` at this point, so the comparison has to come before the assignment.
    if (_gl->offscreen && screen != _gl->screenSize) {
        _gl->pixels.Reserve(GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, screen);
        glBindFramebuffer(GL_FRAMEBUFFER, _gl->Screen());
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _gl->pixels.id, 0);
    }
    _gl->screenSize = screen;
    // A world finer than the screen is a luxury that is not worth the time here.
    if (_gl->savesTime) scale = std::min(scale, 1.0f);
    // The world is drawn to a texture, and a wide window has no room for a finer one.
    scale = std::min(scale, _gl->longestSide / static_cast<float>(std::max(screen.x, screen.y)));
    // With a limit of 4096 and a screen 2560 wide, a wished scale of 2 has become 1.6. At least
    // one pixel is kept, since an empty texture cannot be drawn to.
    _gl->ResizeWorld(glm::max(glm::ivec2(glm::vec2(screen) * scale), 1));
    _gl->worldDrawn = false;
    // LastFrame therefore shows the finished frame until the next one begins.
    _gl->counts = {};
    // Where frames are slow, each takes more pictures, or a battle would begin with empty buttons.
    _gl->slowness = std::clamp(30 * SecondsSince(std::exchange(_gl->begun, Time::now())), 1.0f, 10.0f);
    _gl->patience = 0.004f * _gl->slowness;
    _gl->takingOver = 0;
    _gl->late.clear();
    // Looking for things that are gone goes through all entries, so it is done every 120 frames.
    if (++_gl->frames % 120 == 0) {
        _gl->pictures.DropGone();
        _gl->DropOldPictures();
        _gl->meshes.DropGone();
        _gl->lists.DropGone();
    }
}

// Draws one camera's view into the world's texture: shadow, solid things, decals, transparent
// things, distortions. An overlay camera keeps the colours that are there and starts with a fresh
// depth.
void Painter::DrawView(const RenderQueue& queue, const Surroundings& surroundings, float brightness) {
    Gl& gl = *_gl;
    const Camera& camera = queue.GetCamera();
    glEnable(GL_DEPTH_TEST);
    // Clearing obeys the depth mask, so it must be on before DrawShadow and the clearing below.
    glDepthMask(GL_TRUE);
    const Light* shadowing = gl.DrawShadow(queue);

    glBindFramebuffer(GL_FRAMEBUFFER, gl.targets[0]);
    glViewport(0, 0, gl.worldSize.x, gl.worldSize.y);
    glClearColor(camera.background.r, camera.background.g, camera.background.b, 1);
    glClear(GL_DEPTH_BUFFER_BIT | (camera.overlay ? 0 : GL_COLOR_BUFFER_BIT));
    gl.worldDrawn = true;

    gl.stream.Fill<Mesh::Vertex>(queue.Vertices(), queue.Indices(), GL_STREAM_DRAW);
    gl.shadow.Bind(ShadowUnit);
    // Needs to follow DrawShadow, which has set `sight` to the light's view.
    gl.toClip = gl.sight = camera.Projection() * camera.WorldToCamera();
    gl.layerLights = -1;
    // The fourth number switches the fog on or off.
    const glm::vec4 fog(glm::vec3(surroundings.fogColour), surroundings.fog ? 1 : 0);
    // Start and reciprocal length, so the shader can multiply: from 20 to 120 that is 20 and 0.01.
    // The limit avoids a division by zero when both ends meet.
    const glm::vec2 fogRange(surroundings.fogStart,
                             1 / std::max(surroundings.fogEnd - surroundings.fogStart, 0.001f));
    const auto begin = [&](Program& program) {
        program.Use();
        program.Set("toClip", gl.toClip);
        program.Set("eye", camera.GetTransform().Position());
        program.Set("fogColour", fog);
        program.Set("fogRange", fogRange);
        program.Set("fogMode", ToInt(surroundings.fogMode));
    };
    for (Program* program : {&gl.flat, &gl.quad, &gl.distortMesh, &gl.distortQuad}) begin(*program);
    gl.EachLit([&](Program& program) {
        begin(program);
        program.Set("ambient", glm::vec3(surroundings.ambient));
        program.Set("fromAbove", surroundings.flatAmbient ? 0.0f : 0.25f);
        program.Set("brightness", brightness);
        program.Set("toShadow", gl.toShadow);
    });

    glDisable(GL_BLEND);
    const auto drawSolid = [&](bool showsThrough) {
        for (const RenderQueue::Item& item : queue.Solid())
            if (item.look.showsThrough == showsThrough) gl.DrawItem(item, queue, shadowing);
    };
    // The order matters: DrawHidden compares with the depths of the other solids and must be
    // covered by the bodies that follow. Decals need all solid depths, and the first grab should
    // contain everything solid.
    drawSolid(false);
    gl.DrawHidden(queue);
    drawSolid(true);
    gl.DrawDecals(queue);
    gl.Grab(GrabMoment::AfterSolid, queue);
    glEnable(GL_BLEND);
    for (const RenderQueue::Item& item : queue.Transparent()) {
        // Something solid that is fading hides its own far side.
        glDepthMask(item.look.surface <= Surface::Unlit);
        gl.DrawItem(item, queue, shadowing);
    }
    gl.Grab(GrabMoment::AfterTransparent, queue);
    gl.DrawDistortions(queue);
    // DrawDistortions has switched writing off, and the next view has to clear its depth.
    glDepthMask(GL_TRUE);
}

void Painter::FinishViews(const VolumeProfile* profile) {
    Gl& gl = *_gl;
    // Ends the work on the world and prepares the screen. DrawOnScreen and Cover use the target,
    // the blending and the program that are set here, so they must come after it.
    glBindFramebuffer(GL_FRAMEBUFFER, gl.Screen());
    glViewport(0, 0, gl.screenSize.x, gl.screenSize.y);
    glDisable(GL_DEPTH_TEST);
    static const VolumeProfile neutral;
    // Softening happens in the post program, so without a profile a neutral one is used to get
    // there.
    if (!profile && gl.SoftensEdges()) profile = &neutral;
    if (gl.worldDrawn && profile) {
        gl.PostProcess(*profile);
    } else if (gl.worldDrawn) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, gl.targets[0]);
        // Equal sizes are copied pixel by pixel; otherwise the picture is smoothed while it is
        // stretched.
        glBlitFramebuffer(0, 0, gl.worldSize.x, gl.worldSize.y, 0, 0, gl.screenSize.x, gl.screenSize.y,
                          GL_COLOR_BUFFER_BIT, gl.worldSize == gl.screenSize ? GL_NEAREST : GL_LINEAR);
        // The blit needed another target for reading; this makes the screen the one for both
        // again.
        glBindFramebuffer(GL_FRAMEBUFFER, gl.Screen());
    } else {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glEnable(GL_BLEND);
    gl.screen.Use();
    // Pixels with the origin at the bottom left become clip space. The wide depth range keeps
    // tilted or shifted parts of a list from being cut off.
    gl.screen.Set("toClip", glm::ortho(0.0f, static_cast<float>(gl.screenSize.x), 0.0f,
                                       static_cast<float>(gl.screenSize.y), -10000.0f, 10000.0f));
    gl.screen.Set("area", glm::vec4(1, 1, 0, 0));
}

void Painter::DrawOnScreen(const std::shared_ptr<const DrawList>& list) {
    _gl->screen.Set("toWorld", list->transform);
    _gl->DrawBatches(list, glm::vec2(1));
}

void Painter::Cover(glm::vec4 colour) {
    if (colour.a <= 0) return;
    Gl& gl = *_gl;
    const glm::vec2 size = gl.screenSize;
    // Clockwise from the bottom left. The colour is in the corners, and the white picture bound
    // below leaves it unchanged.
    const Mesh::Vertex corners[] = {{{0, 0, 0}, {}, {}, colour},
                                    {{0, size.y, 0}, {}, {}, colour},
                                    {{size, 0}, {}, {}, colour},
                                    {{size.x, 0, 0}, {}, {}, colour}};
    constexpr std::uint32_t triangles[] = {0, 1, 2, 0, 2, 3};
    // Overwrites the last view's loose triangles, which are no longer needed, and leaves the form
    // bound for the draw call.
    gl.stream.Fill<Mesh::Vertex>(corners, triangles, GL_STREAM_DRAW);
    gl.screen.Set("toWorld", glm::mat4(1));
    gl.BindPicture(nullptr, gl.ending);
    gl.DrawTriangles(0, 6);
}
