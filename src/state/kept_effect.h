// Names an effect that stays until somebody ends it. Once it has ended the name means nothing any more.
#pragma once

struct KeptEffect {
    int serial = 0; // 0: none
    explicit operator bool() const { return serial != 0; }
};
