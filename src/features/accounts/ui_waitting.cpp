/*
 * Makes the progress object's host rotate from Init on.
 */
#include "features/accounts/ui_waitting.h"

#include "app/blocks/behaviours.h"

void UIWaitting::Init() {
    progress->Host().Add<AutoRotateObject>()->Set(1.5f);
}
