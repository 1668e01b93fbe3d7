#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class ExTMPUI;

// The parts of a counter for how many boxes to open: the number, and what covers its buttons while they can't
// be used.
class UIUseBoxCounter final : public Component {
public:
    Ref<ExTMPUI> _countTMP;
    Ref<Object> _minDimd;
    Ref<Object> _minusDimd;
    Ref<Object> _maxDimd;
    Ref<Object> _plusDimd;
    FIELDS(UIUseBoxCounter, _countTMP, _minDimd, _minusDimd, _maxDimd, _plusDimd)
};
