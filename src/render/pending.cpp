#include "render/render.h"

void sjis_tbl_set(gameSystem&) {}
