// What nearly every source file needs, compiled once. No source file includes this itself.
#include "engine/base/Clock.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Ordered.h"
#include "engine/base/Random.h"
#include "engine/base/Value.h"
#include "engine/object/Object.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>
