#!/bin/sh
# Starts the game.
cd "$(dirname "$0")" || exit 1
# large pictures go back to the system as soon as they are done with
export MALLOC_MMAP_THRESHOLD_="${MALLOC_MMAP_THRESHOLD_:-262144}"
exec program/Desktop "$@"
