#pragma once

// Makes the component classes of this folder and its sub-folders known to the engine.
void RegisterUiFrameComponents();

// The lists of the sub-folders.
void RegisterWidgetComponents();
void RegisterLayoutComponents();
void RegisterListComponents();
void RegisterCommonScreenComponents();
void RegisterDialogComponents();
void RegisterSpeechComponents();
void RegisterToastComponents();
void RegisterCellComponents();
void RegisterPanelComponents();
void RegisterUiEffectComponents();
void RegisterOptionComponents();
