#pragma once

#include "combat/visuals/BRG_Container.h"
#include "engine/animation/Curve.h"
#include "engine/content/AssetRef.h"

#include <deque>
#include <optional>

class NumberCacheData;
enum class DamageUIType : std::int32_t;

// The numbers that rise from whoever is hurt or healed. They run in real time, so also through a time stop.
// One that would cover another moves aside, or a line higher where many stand.
class BRG_DamageUI final : public Component {
public:
    // Turns the numbers to a camera with these angles.
    void Init(glm::vec3 euler);
    void Display(int damageValue, glm::vec3 position, DamageUIType type);
    int GetCount() const { return _brgContainer ? _brgContainer->Count() : 0; }  // of glyphs

    // For trying it out: a thousand numbers, or one.
    void Test();
    void AddData();

    void OnLateFrame() override;

    OPTIONAL_FIELDS(BRG_DamageUI, _numberCacheData, _material, _baseHight, _addY, _sizeCurve, _lifeTime,
                    _position, _damagePosition, _damageValue)
    OPTIONAL_OPERATIONS(BRG_DamageUI, Test, AddData)

private:
    struct DamageItem {
        float AddX;  // from the number's middle
        glm::vec3 Position;
        glm::mat3 Shape;
        glm::vec4 Uv;
    };

    // A number as the camera sees it.
    struct Standing {
        glm::vec2 Middle;
        glm::vec2 Size;
        float Life = 0;
    };

    void InitIfNeeded();
    glm::vec3 MakeRoom(glm::vec3 position, glm::vec2 size);
    float WayAside(glm::vec2 middle, glm::vec2 size, float direction) const;

    AssetRef<NumberCacheData> _numberCacheData{"NumberCacheData"};
    AssetRef<Material> _material{"fx/Numbers"};
    glm::vec3 _baseHight{0, 2, 0};  // how far a number rises
    float _addY = 0.5f;
    Curve _sizeCurve{{{0, 0.6f}, {0.12f, 1.35f}, {0.3f, 1}, {0.8f, 1}, {1, 0.3f}}};
    float _lifeTime = 0.66667f;
    int _position = 100;  // in the order of drawing
    glm::vec3 _damagePosition{0};
    int _damageValue = 0;

    glm::mat3 _rot{1};
    glm::quat _yaw{1, 0, 0, 0};
    std::optional<BRG_Container<DamageItem>> _brgContainer;
    std::deque<Standing> _standing;
};
