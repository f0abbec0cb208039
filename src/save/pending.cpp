// The menu of a save point waits for its shop and its forge.
#include "save/save.h"

void menu_kakin_init(gameSystem&) {}
