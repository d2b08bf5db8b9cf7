#include "save/datasave_manager.h"
