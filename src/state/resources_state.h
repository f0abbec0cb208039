// Pictures and models that are loaded, and the download of the game's data.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

struct ResourcesState {
    int gamMod;                        // step of the download
    Array<short, 22> archive_parts;    // in how many parts each archive comes
    Array<ObjectId, 125> cobj3d_tbl;   // models, by slot
    Array<bool, 200> isTexLoadSuccess; // textures: 0 to 73 by slot, 74 to 86 system pictures, 100 to 124 models
    Array<int, 200> tex_width, tex_height;
    Array<short, 10008> all_ptn; // four a pattern: x, y, width, height
    Array<short, 2502> all_idx;
    Array<sbyte, 74> img_type_tbl;
};
