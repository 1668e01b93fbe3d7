#pragma once

#include "combat/projectiles/ProjectileTrigger.h"

#include <optional>
#include <vector>

class Renderer;

// Dims some renderers as a shot nears the end of its range.
struct EndAlpha {
    std::vector<Ref<Renderer>> SubEndAlphaRenderer;
    float UseEndAlphaValue = 0.95f;  // the share of the squared range at which it begins
    float UseEndAlphaValueMax = 1;
    glm::vec2 UseEndAlphaLerp{0, 1};  // the opacity at the end and at the start

    FIELDS(EndAlpha, SubEndAlphaRenderer, UseEndAlphaValue, UseEndAlphaValueMax, UseEndAlphaLerp)

    void UpdateRenderer(float flown) const;
};

// Dims some renderers once a shot has ended.
struct AfterAlpha {
    std::vector<Ref<Renderer>> SubAfterAlphaRenderer;
    float UseAfterAlphaTime = 0.2f;
    glm::vec2 UseAfterAlphaLerp{0, 1};

    FIELDS(AfterAlpha, SubAfterAlphaRenderer, UseAfterAlphaTime, UseAfterAlphaLerp)

    void UpdateRenderer(float localTime) const;
};

// The straight shot: pushed once along its aim, it flies until it touches something or has flown its range.
class HorizontalProjectile : public ProjectileTrigger {
public:
    // It keeps its turn.
    void Hit() override;

    FIELDS(HorizontalProjectile, _noCastObj, _distanceEndHit, _useSubParticle, _subParticles, _useEndAlpha,
           _endAlpha, _useAfterAlpha, _afterAlpha)

protected:
    void ShootEvent() override;
    void PreHit() override;
    void PreHitEvent() override;
    void HitEndEvent() override;
    void MainParticleActive(bool value) override;

    virtual void AddForce();
    // In each physics step of the flight; both are squared.
    virtual void DistanceEvent(float /*distance*/, float /*max*/) {}
    virtual Routine HorizontalRangeCheck();
    virtual Routine EndAlpha();  // the fade after its end

    // Forgets the last shot's contact and fades.
    void ResetFlight();
    void UpdateEndAlpha(float flown) const;
    void UpdateAfterAlpha(float localTime) const;

    bool _distanceEndHit = true;  // it bursts at the end of its range; otherwise it only goes out
    bool _useEndAlpha = false;
    bool _useAfterAlpha = false;  // with it, it flies on while it fades

private:
    bool _noCastObj = false;  // for the played hero it takes aim by itself
    bool _useSubParticle = false;
    std::vector<Ref<Object>> _subParticles;  // in place of the main particle
    std::vector<::EndAlpha> _endAlpha;
    std::vector<AfterAlpha> _afterAlpha;

    RoutineSlot _flight;
    std::optional<glm::vec3> _prePosition;  // where it was a step before it touched something
};
