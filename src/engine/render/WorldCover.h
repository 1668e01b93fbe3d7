#pragma once

#include "engine/object/Component.h"
#include "engine/render/Listed.h"

// Stands on something opaque that fills the whole screen. While one is in sight, nobody sees the world behind
// it, so no camera draws.
class WorldCover final : public Component, public Listed<WorldCover> {};
