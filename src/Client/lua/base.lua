-- What every script finds: the game's classes, modules, events, beats and waiting. Returns the functions that the game calls.

local managed, free = ...
local ffi = require("ffi")
local getinfo, sethook = debug.getinfo, debug.sethook

-- ---- the game's classes. A managed function returns true and its results, or false and what went wrong.

local function results(ok, ...)
    if ok then return ... end
    error((...), 2)
end

local function bind(id)
    return function(...) return results(managed(id, ...)) end
end

local read_module, report, equal, is_gone, find_member = bind(0), bind(1), bind(2), bind(3), bind(4)

local function class(path)
    local t = _G
    for part in path:gmatch("[^.]+") do
        if not rawget(t, part) then rawset(t, part, {}) end
        t = rawget(t, part)
    end
    return t
end

local function define(path, name, id) rawset(class(path), name, bind(id)) end

-- What a class offers is asked for when a script first names it: a function, or a variable that is read and written.
local function members(path)
    return setmetatable({}, { __index = function(known, name)
        local id, member = type(name) == "string" and find_member(path, name) or 0, false
        if id > 0 then member = { call = bind(id) }
        elseif id < 0 then member = { get = bind(-id), set = bind(1 - id) } end
        known[name] = member
        return member
    end })
end

local offered = {}

local function register(path)
    local known = members(path)
    offered[path] = known
    setmetatable(class(path), {
        __index = function(_, name)
            local member = known[name]
            if member then return member.call or member.get() end
        end,
        __newindex = function(_, name, value)
            local member = known[name]
            if not member or not member.set then error(path .. " has no variable " .. tostring(name), 2) end
            member.set(value)
        end,
        __call = function(_, ...) return known[".ctor"].call(...) end,
        __metatable = false,
    })
end

-- How objects of a class behave.
local function behaviour(path)
    local known = offered[path] or {}
    return {
        __index = function(object, name)
            local member = known[name]
            if member then return member.call or member.get(object) end
        end,
        __newindex = function(object, name, value)
            local member = known[name]
            if not member or not member.set then error(path .. " has no variable " .. tostring(name), 2) end
            member.set(object, value)
        end,
        __gc = free, __eq = equal, __metatable = false,
    }
end

local function int64(high, low) return ffi.cast("int64_t", high) * 0x100000000LL + ffi.cast("int64_t", low) end

-- ---- what a script may do: files, programs and libraries are reached through the game alone, and nothing runs for ever

local MOST_STEPS, STEPS = 300, 1000000
local steps = 0
jit.off()       -- compiled loops would not count
sethook(function()
    steps = steps + 1
    if steps > MOST_STEPS then error("a script takes too long", 2) end
end, "", STEPS)

local load_text = load
function load(source, name, _, environment) return load_text(source, name, "t", environment or _G) end
loadstring = load
os = { time = os.time, date = os.date, clock = os.clock, difftime = os.difftime }
debug = { traceback = debug.traceback }
io, jit, dofile, loadfile, newproxy, getfenv, setfenv = nil
package.loaded.io, package.loaded.ffi, package.loaded.jit, package.loaded["jit.util"], package.loaded["jit.opt"] = nil
package.loaded.os, package.loaded.debug, package.preload, package.loadlib, package.searchpath = os, debug, {}, nil, nil

-- ---- modules come from the game's script bundles, as source text only

local function load_module(name)
    local source = read_module((name:gsub("%.", "/")))
    if not source then return "\n\tno module '" .. name .. "' in the script bundles" end
    return assert(load_text(source, "@" .. name, "t"))
end

package.loaders = { package.loaders[1], load_module }
package.path, package.cpath = "", ""

local function run(name)
    local chunk = load_module(name)
    if type(chunk) == "string" then error(chunk, 0) end
    return chunk(name)
end

function __G__TRACKBACK__(message) report(debug.traceback(tostring(message), 2)) end

-- ---- events of the interface. Their arguments stand in frames, one for each level of events inside events.

local MAX_FRAMES = 5
local handlers, depth = {}, 0
local frames = { {}, {}, {}, {}, {}, arg_list_index = 1 }
__UI_EVENTS_TABLE, __UI_EVENTS_ARG_TABLE = {}, frames

-- Gives the handler's number, or nothing when the key is no number or the handler no function.
function RegisterEvent(...)
    if select("#", ...) ~= 2 then error("RegisterEvent takes a key and a handler", 2) end
    local key, handler = ...
    key = tonumber(key)
    if not key or type(handler) ~= "function" then return end
    key = math.modf(key)
    local reference = #__UI_EVENTS_TABLE + 1
    __UI_EVENTS_TABLE[reference] = handler
    handlers[key] = handlers[key] or {}
    table.insert(handlers[key], reference)
    return reference
end

-- A handler that fails is reported, and the next one runs.
local function raise(key, ...)
    local list = handlers[key]
    if not list then return end
    if depth == MAX_FRAMES then
        report("event " .. key .. " is too deep inside others")
        return
    end
    depth = depth + 1
    frames.arg_list_index = depth
    local frame, count = frames[depth], select("#", ...)
    for i = 1, count do frame[i] = (select(i, ...)) end
    frame.tab_num = count
    local i = 1
    while list[i] do
        local handler = __UI_EVENTS_TABLE[list[i]]
        if handler then xpcall(handler, __G__TRACKBACK__) end
        i = i + 1
    end
    depth = depth - 1
    frames.arg_list_index = depth
end

local function forget_events() handlers = {} end

function ShowNetDoing(...)
    local count = select("#", ...)
    if count ~= 1 and count ~= 2 then error("invalid arguments to method: WindowUI.ShowNetDoing", 2) end
    local show, kind = ...
    WindowUI.ShowNetDoing(show, kind or NetDoingType.netdoing_http)
end

-- Leaves the table as it is: arguments come in frames.
function UIEventArgs(index, list)
    if not tonumber(index) or type(list) ~= "table" then error("UIEventArgs takes a number and a table", 2) end
end

-- Whether an object is nil or has been destroyed: those compare as different.
function UIEventIsNull(...)
    if select("#", ...) ~= 1 then return true end
    local ok, gone = pcall(is_gone, (...))
    return not ok or gone
end

-- ---- beats: what runs in every frame

local Beat = {}
Beat.__index = Beat

local function new_beat() return setmetatable({}, Beat) end

function Beat:Add(call) self[#self + 1] = call end

function Beat:Remove(call)
    for i = #self, 1, -1 do
        if self[i] == call then table.remove(self, i) return end
    end
end

function Beat:__call(...)
    local i = 1
    while self[i] do
        local call = self[i]
        call(...)
        if self[i] == call then i = i + 1 end
    end
end

UpdateBeat, LateUpdateBeat, FixedUpdateBeat = new_beat(), new_beat(), new_beat()

local function update(delta, unscaled)
    steps = 0
    UpdateBeat(delta, unscaled)
end
local function late_update() LateUpdateBeat() end
local function fixed_update(delta) FixedUpdateBeat(delta) end

-- ---- waiting, inside what StartCoroutine runs

function StartCoroutine(call, ...)
    local routine = coroutine.create(call)
    results(coroutine.resume(routine, ...))
    return routine
end

local stopped = setmetatable({}, { __mode = "k" })

local function resume(routine)
    if not stopped[routine] and coroutine.status(routine) == "suspended" then results(coroutine.resume(routine)) end
end

local function wait_for(beat, done)
    local routine = coroutine.running()
    local function step(delta)
        if not done(delta) then return end
        beat:Remove(step)
        resume(routine)
    end
    beat:Add(step)
    coroutine.yield()
end

local function at_once() return true end

function StopCoroutine(routine) stopped[routine] = true end
function WaitForFrame() wait_for(UpdateBeat, at_once) end

function WaitForSeconds(seconds)
    wait_for(UpdateBeat, function(delta)
        seconds = seconds - delta
        return seconds <= 0
    end)
end

function WaitForFixedUpdate() wait_for(FixedUpdateBeat, at_once) end
function WaitForEndOfFrame() wait_for(LateUpdateBeat, at_once) end

-- An error that comes through the game from another script has its trace already.
local function trace(message)
    message = tostring(message)
    return message:find("\nstack traceback:", 1, true) and message or debug.traceback(message, 2)
end

return trace, define, register, behaviour, int64, run, raise, forget_events, update, late_update, fixed_update
