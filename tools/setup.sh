# What ./play and ./check share: packages, building, and the player's copy of the data.

say() { printf '%s\n' "$*" >&2; }

# Installs what is missing, and says what it is first.
require_packages() {
    local missing=() package
    while read -r package _; do
        case $package in '' | '#'*) continue ;; esac
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done <packages.txt
    [ ${#missing[@]} -gt 0 ] || return 0

    command -v apt-get >/dev/null || {
        say "These Debian packages are missing, and there is no apt-get to install them: ${missing[*]}"
        exit 1
    }
    say "Installing what is missing: ${missing[*]}"
    local root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || { say "Please install them as root, then start again."; exit 1; }
        say "(you may be asked for your password)"
        root=(sudo)
    fi
    "${root[@]}" apt-get update -qq &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" \
            >/dev/null || { say "The packages could not be installed; the lines above tell why."; exit 1; }
}

# All checkouts share what one has compiled and made, in the home folder; where that can't be written, each is alone.
find_cache() {
    local cache=${XDG_CACHE_HOME:-${HOME:-}/.cache} part
    for part in ccache rondo/forge; do
        mkdir -p "$cache/$part" 2>/dev/null && [ -w "$cache/$part" ] || export XDG_CACHE_HOME=$PWD/build/cache
    done
}

# take_turn FOLDER WHY: whoever comes second waits until the first one has let go of the folder.
take_turn() {
    exec 9<"$1"
    flock --nonblock 9 || { say "$2: this one waits."; flock 9; }
}

# build TYPE FOLDER TARGET... [-DOPTION...]
build() {
    local type=$1 folder=$2 targets=() options=() word
    shift 2
    for word; do case $word in -D*) options+=("$word") ;; *) targets+=("$word") ;; esac; done
    find_cache
    mkdir -p "$folder"
    take_turn "$folder" "It is being built already"
    if [ ! -f "$folder/build.ninja" ] || ! grep -q "^CMAKE_BUILD_TYPE:STRING=$type$" "$folder/CMakeCache.txt" ||
        [ ! "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt")" -ef . ]; then # it was moved
        cmake --fresh -G Ninja -S . -B "$folder" -DCMAKE_BUILD_TYPE="$type" "${options[@]}" >"$folder.log" 2>&1 ||
            { cat "$folder.log" >&2; exit 1; }
        rm -f "$folder.log"
    fi
    local how=()
    [ -t 1 ] || how=(-- --quiet) # a terminal shows the progress in one line
    cmake --build "$folder" --target "${targets[@]}" "${how[@]}" || { say "It does not build."; exit 1; }
    exec 9<&-
}

# Changed content reaches a player who has downloaded the older one: archives that differ from the build's go.
refresh_downloaded_data() {
    local players=${XDG_DATA_HOME:-${HOME:-.}/.local/share}/rondo built=build/data/download archive digest
    [ -d "$players" ] || return 0
    for archive in "$players"/data[0-9][0-9].bin; do
        [ -f "$archive" ] || continue
        digest=${archive%.bin}_hs.bin
        cmp -s "$digest" "$(find "$built" -name "$(basename "$digest")" -print -quit)" || rm -f "$archive" "$digest"
    done
}
