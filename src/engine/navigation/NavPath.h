#pragma once

#include "engine/navigation/NavGraph.h"

#include <memory>

class dtPathCorridor;

// One walker's place on the graph and its way to somewhere. Without a graph, or off it, ways are straight.
class NavPath {
public:
    NavPath();
    ~NavPath();

    // The walker stands here now; says no when it was taken off its way.
    bool Stand(std::shared_ptr<const NavGraph> graph, glm::vec3 position);
    void Search(glm::vec3 destination);
    void Clear();

    bool Exists() const { return _exists; }
    // It leads all the way to the destination.
    bool IsWhole() const { return _isWhole; }
    glm::vec3 Destination() const { return _destination; }

    struct Ahead {
        glm::vec3 next;
        float remaining;  // a little less than true around many corners
    };
    Ahead LookAhead() const;

    // Goes as far as the graph lets it and says where that is.
    glm::vec3 Move(glm::vec3 way);

private:
    std::shared_ptr<const NavGraph> _graph;
    int _version = 0;
    glm::vec3 _position{0};
    glm::vec3 _destination{0};
    bool _exists = false;
    bool _isWhole = false;
    std::unique_ptr<dtPathCorridor> _corridor;
};
