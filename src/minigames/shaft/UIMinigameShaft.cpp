/*
 * Redraws score and hearts from the game manager whenever it raises Changed, so nothing is counted
 * here.
 */
#include "minigames/shaft/UIMinigameShaft.h"

#include "engine/base/Format.h"
#include "engine/object/Object.h"
#include "minigames/shaft/ShaftGameManager.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void UIMinigameShaft::Subscribe(ShaftGameManager& game) { game.Changed.Add(this, &UIMinigameShaft::OnNext); }

void UIMinigameShaft::OnNext(ShaftGameManager& game) {
    UpdateScore(game.Score());
    UpdateHp(game.Hp());
}

void UIMinigameShaft::UpdateScore(int score) { _scoreTmp->SetText(ToText(score)); }

void UIMinigameShaft::UpdateHp(int hp) {
    // With 2 points the images 0 and 1 are shown and the rest hidden; 0 or less hides them all.
    for (int i = 0; i < std::ssize(_hpImages); ++i) SetShown(_hpImages[i], i < hp);
}

void UIMinigameShaft::UpdateTutorial(bool shown) { SetShown(_tutorialObject, shown); }
