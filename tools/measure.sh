#!/usr/bin/env bash
# Measures the real game in a real window, started as the README says: the time from a later start to walking, and the memory while it
# visits every map.
#   tools/measure.sh [ROUNDS]
set -euo pipefail

if [ -z "${MEASURE_SCREEN:-}" ]; then
    export MEASURE_SCREEN=1
    exec xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$0" "$@"
fi

cd "$(dirname "$0")/.."
data=$(mktemp -d) game=
trap 'stop; rm -rf "$data"' EXIT

stop() {
    kill ${game:-$(jobs -p)} 2>/dev/null || true
    wait
    game=
}

tell() { echo "$((($(date +%s%N) - began) / 1000000)) ms: $1"; }

is_amber() {
    read -r red _ blue < <(import -silent -window root -crop "10x6+$1+$2" -resize 1x1! -depth 8 rgb:- | od -An -tu1)
    [ "$red" -gt 170 ] && [ $((red - blue)) -gt 110 ]
}

# The bar of hit points, and the console's button, which goes with its scene.
is_playing() { is_amber 129 50; }
has_console() { is_amber 877 356; }
has_arrived() { ! has_console && is_playing; }

await() {
    local end=$((SECONDS + 100))
    until "$@"; do
        [ $SECONDS -lt $end ] || { echo "Waited in vain: $*" >&2; exit 1; }
        sleep 0.05
    done
}

has_window() { xdotool search --name "Drained Valley" >/dev/null; }

# Any letter ends the first picture.
has_news() { is_amber 855 586 || ! xdotool key x; }

# Clicks through the news, the list of servers and the gate as soon as each is there.
get_in() {
    await has_news
    xdotool mousemove 935 586 click 1
    await is_amber 560 564
    xdotool mousemove 640 564 click 1
    await is_amber 520 626
    xdotool mousemove 640 626 click 1
    await is_playing
}

start() {
    began=$(date +%s%N)
    "$@" --dev --data "$data" >"$data/log.txt" 2>&1 &
    await has_window
    tell "the window is open"
    game=$(pgrep -n -f -- "App --dev --data $data")
    get_in
    tell "the player can walk"
}

visit() {
    xdotool key F1
    await has_console
    xdotool type "map:$1"
    xdotool sleep 1 key Return
    await has_arrived
    xdotool sleep 2
    awk -v map="$1" '{mb[$1] = $2 / 1024} END {printf "map %d: %d MB, at most %d MB\n", map, mb["VmRSS:"], mb["VmHWM:"]}' \
        "/proc/$game/status"
}

printf '%s\n' "server neighbours" enter "gm addBuff:100020" quit "server keeps \"$data/players\"" |
    dotnet run --project tests/Stage -- - >/dev/null
echo "The first start with these saves:"
echo '{"AccountInfo": "Edda"}' >"$data/settings.json"
start dotnet run --project src/App --
stop
echo "A later start:"
start dotnet run --project src/App --
stop
echo "A later start with --no-build:"
start dotnet run --project src/App --no-build --
stop
echo "A later start of the program itself:"
start src/App/bin/Debug/net10.0/App
for _ in $(seq "${1:-2}"); do
    for map in 101 102 103 104 105 106 107 108 109 201 202 301 21000 90 5000 90 5005 90 801 90 901 90; do
        visit $map
    done
done
! grep -E '^Error|^Server:|^Unhandled' "$data/log.txt"
