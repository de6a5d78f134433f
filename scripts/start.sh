#!/bin/sh
# Starts the game.
# large pictures go back to the system as soon as they are done with
export MALLOC_MMAP_THRESHOLD_="${MALLOC_MMAP_THRESHOLD_:-262144}"
exec "$(dirname "$(readlink -f "$0")")/program/Desktop" "$@"
