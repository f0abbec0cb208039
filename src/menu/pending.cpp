// Screens that are not built yet: their buttons do nothing.
#include "menu/menu.h"

void menu_forge_init(gameSystem&) {}
