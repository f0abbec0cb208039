// Who paints: without a graphics card the processor does, and each pixel costs it a hundred times as much.
#pragma once

#include <string_view>

namespace engine {

inline bool is_card(std::string_view device_name)
{
    return device_name.find("llvmpipe") == device_name.npos && device_name.find("softpipe") == device_name.npos;
}

}
