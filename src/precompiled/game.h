// The same for all that builds on screens and tables.
#include "core/observer.h"
#include "core/rewards.h"
#include "core/timer.h"
#include "platform/screen/widgets.h"
#include "platform/world/tween.h"
#include "precompiled/ground.h"
