#!/bin/bash
# run.sh BUILD_FOLDER [PRELOADED...]: loads the game's library into Java, whose checker watches every use of JNI.
here=$(dirname "$(readlink -f "$0")")
build=$1
preloaded=${*:2}
jdk=/usr/lib/jvm/java-17-openjdk-$(dpkg --print-architecture)/bin
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT
mkdir "$scratch/cwd" && cd "$scratch/cwd" || exit 1
log=$scratch/log

fail() {
    tail -n 40 "$log"
    echo "FAILED: $1"
    exit 1
}

app() {
    LD_PRELOAD=$preloaded ASAN_OPTIONS=detect_leaks=0:handle_segv=0 SDL_AUDIODRIVER=dummy \
        "$jdk/java" -Xcheck:jni -Djava.library.path="$build" -cp "$scratch/classes" "$@" >"$log" 2>&1 || fail "$1 ended badly"
    grep -A8 WARNING "$log" && fail "the checker has warned"
    return 0
}

exports=$(nm -D --defined-only --format=just-symbols "$build/libtavrel.so")
grep -vE '^(Java_|JNI_OnLoad$)' <<<"$exports" >"$log" && fail "these are exported too"
find "$here/java" "$here/../../library/java" -name '*.java' -exec "$jdk/javac" -encoding UTF-8 -d "$scratch/classes" {} + || exit 1

app CallsTooEarly $(grep ^Java_ <<<"$exports")
hasty=$(awk '/^Java_/ { last = $0 } /LocalController::init/ { print last; exit }' "$log")
[ -z "$hasty" ] || fail "$hasty reads the tables before the folders are set, see game/base/JavaEntry.h"

app Plays "$build/assets" "$scratch/data"
grep -q "Jni.recordCmd threw java.lang.IllegalStateException: no room" "$log" || fail "a method that throws is not logged"
grep -q "Device can't be initialised.*no device" "$log" || fail "an initialiser that throws is not logged"
grep '^E ' "$log" | grep -vE "recordCmd threw|Device|can't be launched|can't write to /dev/null/data" && fail "other errors were logged"
[ -z "$(ls -A)" ] || fail "written outside the data folder: $(ls -A); see game/base/JavaEntry.h"
exit 0
