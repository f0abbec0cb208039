// Screens that are not built yet: their buttons do nothing.
#include "menu/menu.h"

void menu_shinjuu_soubi_init(gameSystem&) {}
