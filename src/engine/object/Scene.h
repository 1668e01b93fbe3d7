#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

class Object;

// A set of object trees that come and go together.
class Scene {
public:
    explicit Scene(std::string name) : _name(std::move(name)) {}
    ~Scene();
    Scene(const Scene&) = delete;
    Scene& operator=(const Scene&) = delete;

    const std::string& Name() const { return _name; }
    std::span<Object* const> Roots() const { return _roots; }

    // In a scene that sleeps nothing is active and no hook runs, so that whole trees can be put together
    // first. Waking it runs the created hooks of all its objects and then the enabled ones.
    void Sleep() { _asleep = true; }
    void Wake();
    void DestroyObjects();

private:
    friend class Object;
    friend class World;

    std::string _name;
    bool _asleep = false;
    std::vector<Object*> _roots;
};

enum class SceneMode { Single, Additive };

// A scene on its way. It is ready at progress 0.9 and then waits until it may take over.
class SceneLoad {
public:
    const std::string& Name() const { return _name; }
    float Progress() const { return _progress; }
    bool Done() const { return _done; }
    // A scene that can't be loaded is done, too.
    bool Failed() const { return _failed; }
    void AllowActivation(bool allowed) { _allowed = allowed; }
    // Gives the load up; it ends as failed. Once the scene has taken over this does nothing.
    void Cancel() { _cancelled = true; }

private:
    friend class World;

    std::string _name;
    SceneMode _mode = SceneMode::Single;
    float _progress = 0;
    bool _allowed = true;
    bool _cancelled = false;
    bool _done = false;
    bool _failed = false;
};
