/*
 * Turns a table row into the numbers of a run and hands them to all subscribers at once. It has to
 * come before the walls' Play, which starts counting towards the first candy from the number given
 * here.
 */
#include "minigames/flappy/FlappyBirdSetting.h"

#include "tables/content/MinigameRows.h"

void FlappyBirdSetting::SetGameSetting(const Minigame_Flappybird_TableData& row, float sizeScale,
                                       float physicsScale) {
    // The table holds whole numbers: a `wall_time` of 1500 becomes 1.5 seconds.
    constexpr float Percent = 100, Milli = 1000;
    Difficulty = 0;
    PassageSizeDelta = static_cast<float>(row.difficulty_distance) / Percent;
    WallInterval = static_cast<float>(row.wall_time) / Milli;
    Speed = row.move_speed;
    JumpPower = row.jump_length;
    FallSpeed = row.fall_speed;
    Gravity = row.gravi_acc;
    DifficultyScore = {row.difficulty_score_01, row.difficulty_score_02, row.difficulty_score_03,
                       row.difficulty_score_04};
    FirstItemDistance = row.item_period_01;
    ItemDistance = row.item_period_02;
    ItemInvincibleTime = static_cast<float>(row.item_time) / Milli;
    ItemSpeedMultiplier = row.item_move_up;
    SizeScale = sizeScale;
    PhysicsScale = physicsScale;
    // Comes last, so that no subscriber reads a half-filled set.
    NotifyObservers();
}
