# build WHAT: builds a solution and the content, and notes when. Sourced by ./play and ./test.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

build()
{
    # its output goes to a file: the compiler's server lives on for minutes, and would keep a pipe open
    mkdir -p build && rm -f build/done && touch build/begun &&
        { dotnet build "$1" "-m:${JOBS:-2}" -v:q --tl:off >build/log 2>&1 || { cat build/log; false; } } &&
        src/Content/bin/Debug/net10.0/Content content build/content &&
        touch build/done
}

# Whether a source is newer than the last build. The build itself makes folders, so these count from its end.
stale()
{
    [ ! -f build/done ] || [ -n "$(find src content scripts Directory.*.props global.json \( -name bin -o -name obj \) -prune -o \
        \( -type f -newer build/begun -o -type d -newer build/done \) -print -quit)" ]
}
