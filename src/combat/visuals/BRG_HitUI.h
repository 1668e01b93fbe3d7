#pragma once

#include "combat/visuals/BRG_Container.h"
#include "engine/base/Ordered.h"
#include "engine/content/AssetRef.h"

#include <string>

// The kinds of hit marks, by the keys that hit rows name. A mark plays the cells of its sheet row by row.
struct HitCacheData : Asset {
    struct HitData {
        float LifeTime = 1;
        AssetRef<Picture> Texture;
        int Horizental = 1;  // columns of the sheet
        int Vertical = 1;
        glm::vec2 Scale{1};  // in the world
        float Gap = 0;       // seconds for each cell
        bool RandomRotation = false;
        float StartRotation = 0;
        float EndRotation = 0;

        FIELDS(HitData, LifeTime, Texture, Horizental, Vertical, Scale, Gap, RandomRotation, StartRotation,
               EndRotation)
    };

    OrderedMap<std::string, HitData> Data;

    FIELDS(HitCacheData, Data)
};

// The flashes where hits land. They run in real time, and never keep a hit from landing: a kind that is
// unknown or wasn't prepared is reported once and not drawn.
class BRG_HitUI final : public Component {
public:
    // Turns the marks to a camera with these angles; only the first call counts.
    void Init(glm::vec3 euler);
    // Prepares a kind for so many marks at a time, unless it is prepared already.
    void Init(const std::string& key, int itemCount);
    void Display(const std::string& hitValue, glm::vec3 position);
    int GetCount(const std::string& key) const;

    // For trying it out: a thousand marks, or one.
    void Test();
    void AddData();

    void OnLateFrame() override;

    OPTIONAL_FIELDS(BRG_HitUI, _hitCacheData, _material, _zPivot, _position, _hitPosition, _hitValue)
    OPTIONAL_OPERATIONS(BRG_HitUI, Test, AddData)

private:
    struct HitItem {
        glm::vec3 Position;
        float Turn;  // degrees about its own middle
    };
    struct RuntimeData {
        const HitCacheData::HitData* Data;
        BRG_Container<HitItem> BrgContainer;
    };

    AssetRef<HitCacheData> _hitCacheData{"HitCacheData"};
    AssetRef<Material> _material{"fx/HitMark"};
    float _zPivot = -0.8f;  // away from the camera, so that a mark stands before the body that it is on
    int _position = 50;     // in the order of drawing
    glm::vec3 _hitPosition{0};
    std::string _hitValue;

    OrderedMap<std::string, RuntimeData> _runtimeDatas;
    glm::mat3 _rot{1};
    float _scatter = 0;
    bool _isInit = false;
};
