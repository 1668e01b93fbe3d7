#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class Image;

// Stands on the pages of a hero whom the player doesn't have yet: which stage brings him, with the way there,
// and how many of his pieces are saved up already.
class UnownedHero final : public Component {
public:
    void Show(const std::string& tid);
    void OnClickGoToStage();

    FIELDS(UnownedHero, _stageText, _pieceIcon, _pieceCount)
    OPTIONAL_FIELDS(UnownedHero, _picture)
    OPERATIONS(UnownedHero, OnClickGoToStage)

private:
    Ref<ExTMPUI> _stageText;
    Ref<Image> _pieceIcon;
    Ref<ExTMPUI> _pieceCount;
    Ref<Image> _picture;  // where the hero himself isn't in sight
    std::string _stageTid;
};
