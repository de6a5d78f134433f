-- The game's own scripts: which server is played on, when the login begins, and what happens when the connection is lost.

local Account, Base = LuaInterfaces.AccountInterface, LuaInterfaces.BaseInterface

local SCENE_OR_ENTER, SOCKET, ACCOUNT_OPEN = 2, 7, 9
local CONNECTED, CLOSED_BY_RECONNECT = 0, 30
local RETRY_AFTER = 3000

local retry_at

-- The first argument of the running event. Frames are used again: only their count tells what is there.
local function first_argument()
    local frames = __UI_EVENTS_ARG_TABLE
    local frame = frames[frames.arg_list_index]
    if frame.tab_num > 0 then return frame[1] end
end

local function on_account_open()
    retry_at = nil
    Account.SelectServer(Base.GetGameConfig("GAME_SERVER_IP", "127.0.0.1"), Base.GetGameConfig("GAME_SERVER_PORT", "9100"), "1", tonumber(Base.GetGameConfig("VIEW_MASK", "1")) or 1, 0, "")
end

local function on_enter()
    if first_argument() == true then Account.CallLogin() end
end

-- A reconnect closes the old socket first; trying again because of that would never end.
local function on_socket()
    local code = first_argument()
    if code == CLOSED_BY_RECONNECT then return end
    if code == CONNECTED then
        retry_at = nil
        return
    end
    ShowNetDoing(true)
    retry_at = Base.GetTick() + RETRY_AFTER
end

function Main()
    RegisterEvent(ACCOUNT_OPEN, on_account_open)
    RegisterEvent(SCENE_OR_ENTER, on_enter)
    RegisterEvent(SOCKET, on_socket)
    UpdateBeat:Add(function()
        if retry_at and Base.GetTick() >= retry_at then
            retry_at = nil
            Account.DoReconnect()
        end
    end)
end
