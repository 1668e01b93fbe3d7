#include "tables/SkillAudioSingle.h"
