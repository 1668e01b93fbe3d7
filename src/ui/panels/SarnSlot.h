#pragma once

#include "engine/ui/GraphicEffects.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class SarnInfo;

// One of the player's heroes in a team with its main stats, or the plus of an empty place.
class SarnSlot final : public Component {
public:
    void Init(const std::string& tid);
    void UpdateStat(const SarnInfo& hero);
    void ActivateSlot(bool selected);
    void OnClickSlot();
    Object& GetHoverParent() const;
    const std::string& Tid() const { return _tid; }

    FIELDS(SarnSlot, _plusObj, _infoObj, _selectedObj, _gradeImages, _gradeBgImages, _portraitImage,
           _attributeLineImage, _attributeImage, _statPowerTMPArr, _levelTMP, _combatPowerTMP, _gradient,
           _emptyGradient, _mountGradient)
    OPERATIONS(SarnSlot, OnClickSlot)

private:
    Ref<Object> _plusObj;
    Ref<Object> _infoObj;
    Ref<Object> _selectedObj;
    std::vector<Ref<Image>> _gradeImages;
    std::vector<Ref<Image>> _gradeBgImages;
    Ref<Image> _portraitImage;
    Ref<Image> _attributeLineImage;
    Ref<Image> _attributeImage;
    std::vector<Ref<ExTMPUI>> _statPowerTMPArr;  // attack, defence, hp and dp
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _combatPowerTMP;
    Ref<GradientEffect> _gradient;
    std::vector<GradientEffect::Key> _emptyGradient;
    std::vector<GradientEffect::Key> _mountGradient;
    std::string _tid;
};

// The icon of a hero's attribute.
class UIAttributeStat final : public Component {
public:
    void Init(const std::string& characterTid);

    FIELDS(UIAttributeStat, _attributeImage)

private:
    Ref<Image> _attributeImage;
};
