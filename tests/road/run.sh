#!/usr/bin/env bash
# run.sh ROAD [BUILD]: plays a road with data that an earlier first start has fetched. Pictures lie in BUILD/shots/ROAD;
# with QUICK=1 there are none, and the road takes a second or two.
set -euo pipefail
cd "$(dirname "$0")/../.."
road=$1 build=${2:-build}
fetched=$build/shots/player
rondo=("$build/rondo" ${QUICK:+--quick})
fetch() { "${rondo[@]}" --data "$fetched" --road tests/road/first_start.road --shots "$build/shots/first_start"; }

if [ "$road" = first_start ]; then
    rm -rf "$fetched"
    fetch
    exit
fi
[ "$fetched" -nt "$build/data/archives" ] || { rm -rf "$fetched" && fetch; } # the data may be newer
player=$(mktemp -d)
trap 'rm -rf "$player"' EXIT
[ "$road" = refused_start ] || cp "$fetched"/data*.bin "$player"
rm -rf "$build/shots/$road"
"${rondo[@]}" --data "$player" --road "tests/road/$road.road" --shots "$build/shots/$road"
