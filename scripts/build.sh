# build WHAT: builds a solution and the content, and notes when. Sourced by ./play and ./test.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1      # a bare system lacks what languages need
# programs look for .NET where a package puts it; an unpacked one lies elsewhere
dotnet=$(dirname "$(readlink -f "$(command -v dotnet)")")
[ ! -d "$dotnet/host/fxr" ] || export DOTNET_ROOT=${DOTNET_ROOT:-$dotnet}
export VSTEST_TESTHOST_SHUTDOWN_TIMEOUT=20000     # ms in which tests may tidy up, else a tenth of a second

build()
{
    [ -w . ] || { echo "$PWD belongs to $(stat -c %U .): copy it, or ask for the right to write there"; return 1; }
    # its output goes to a file: the compiler's server lives on for minutes, and would keep a pipe open
    mkdir -p build && rm -f build/done && touch build/begun &&
        { dotnet build "$1" "-m:${JOBS:-2}" -v:q --tl:off >build/log 2>&1 || { cat build/log; false; } } &&
        src/Content/bin/Debug/net10.0/Content content build/content &&
        echo "$1" >build/done
}

# stale WHAT: whether a source of it is newer than its last build. The build itself makes folders, so these count from its end.
stale()
{
    local built=
    [ -f build/done ] && read -r built <build/done
    [ "$built" = "$1" ] || [ "$built" = Vodra.slnx ] || return 0
    [ -n "$(find src content scripts Directory.*.props global.json $([ "$1" = Vodra.slnx ] && echo tests benchmarks "$1") \( -name bin -o -name obj \) -prune -o \
        \( -type f -newer build/begun -o -type d -newer build/done \) -print -quit)" ]
}
