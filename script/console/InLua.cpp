/*
 * Keeps a piece of Lua as text. Run with `tables` and `globals`, it prepares the globals for
 * console code and returns four functions that describe values and a thread that stands still. A
 * global that isn't set is looked up as a table name, and the object made for it is stored, so the
 * lookup happens once for each name. setmetatable is replaced there by one that refuses __gc. The
 * library functions are taken into locals first, so that console code which overwrites them later
 * doesn't change what is used here.
 */
#include "console/InLua.h"

// Both printers remember tables already shown, or one that holds itself would never end: for t.a =
// t, tree gives "+a {.}". brief is for one line: {1, x = "y"} becomes "{ 1, x = 'y' }", tables at
// depth 3 show only their tostring, and more than 512 bytes are cut to the first 256. Negative
// places in getlocal are the extra arguments of "...", and names that begin with "(" are Lua's own
// temporaries. value goes through all locals without stopping, since an inner one of the same name
// comes later, then tries upvalues, then the environment.
const char* const partInLua = R"lua(
local tables, globals = ...
local getinfo, getlocal, getupvalue = debug.getinfo, debug.getlocal, debug.getupvalue
local concat, rep, sub, huge = table.concat, string.rep, string.sub, math.huge
local next, type, tostring, rawlen, rawget, rawset = next, type, tostring, rawlen, rawget, rawset

-- item_ItemTemplateVO.getName(31) as in C++, item_ItemTemplateVO[31] for the whole row, and item_ItemTemplateVO.getKeyList()
setmetatable(globals, {__index = function(_, name)
  if type(name) ~= "string" or not tables.has(name) then return nil end
  local found = setmetatable({}, {__index = function(_, what)
    if type(what) == "number" then return tables.row(name, what) end
    if what == "getKeyList" then return function() return tables.keys(name) end end
    return function(key) return tables.cell(name, what, key) end
  end})
  rawset(globals, name, found)
  return found
end})

-- What runs while Lua clears up can't be stopped when it takes too long.
local give = setmetatable
function globals.setmetatable(table, meta)
  if type(meta) == "table" and rawget(meta, "__gc") ~= nil then error("a table here has no __gc", 2) end
  return give(table, meta)
end

-- A line for each entry, those of a table beneath it.
local function tree(value)
  if type(value) ~= "table" then return tostring(value) end
  local shown = {[value] = "."}
  local function entries(t, indent, path)
    local lines = {}
    for key, entry in next, t do
      local name = tostring(key)
      local line = "+" .. name
      if type(entry) ~= "table" then
        line = line .. " [" .. tostring(entry) .. "]"
      elseif shown[entry] then
        line = line .. " {" .. shown[entry] .. "}"
      else
        shown[entry] = path .. "." .. name
        local more = next(t, key) ~= nil and "|" or " "
        line = line .. entries(entry, indent .. more .. rep(" ", #name), shown[entry])
      end
      lines[#lines + 1] = line
    end
    return concat(lines, "\r\n" .. indent)
  end
  return entries(value, "", "")
end

-- In one line, cut off when it gets long
local function brief(value)
  local function quoted(v) return type(v) == "string" and "'" .. v .. "'" or tostring(v) end
  if type(value) ~= "table" then return quoted(value) end
  local shown = {[value] = "."}
  local entries
  local function nested(t, path, depth)
    if shown[t] then return "@" .. shown[t] end
    if depth >= 3 then return tostring(t) end
    shown[t] = path
    return "{ " .. entries(t, path, depth) .. " }"
  end
  function entries(t, path, depth)
    local list, length = {}, rawlen(t)
    for place = 1, length do
      local entry = rawget(t, place)
      list[place] = type(entry) == "table" and nested(entry, path .. ".[" .. place .. "]", depth + 1) or tostring(entry)
    end
    for key, entry in next, t do
      if type(key) ~= "number" or key <= 0 or key > length then
        local name = type(key) == "number" and "[" .. key .. "]" or tostring(key)
        list[#list + 1] = name .. " = " .. (type(entry) == "table" and nested(entry, path .. "." .. name, depth + 1) or quoted(entry))
      end
    end
    return concat(list, ", ")
  end
  local text = entries(value, "", 0)
  return "{ " .. (#text > 512 and sub(text, 1, 256) .. " ...}" or text .. " }")
end

-- Of a function in `code`, a thread that stands still. Level `first` is the one where it stands.

local function frames(code, first)
  local lines = {}
  for level = first, huge do
    local info = getinfo(code, level, "Sl")
    if not info or (info.what == "C" and not getinfo(code, level + 1, "S")) then break end  -- that would be the console itself
    lines[#lines + 1] = "[" .. level - first + 1 .. "] " .. info.short_src .. ":" .. info.currentline
  end
  return concat(lines, "\r\n")
end

local function find(code, level)
  return getinfo(code, level, "uf") or error("there is no such level", 0)
end

local function locals(code, level)
  local info, lines = find(code, level), {}
  local function add(kind, name, value) lines[#lines + 1] = kind .. " " .. name .. " : " .. brief(value) end
  for place = 1, info.nparams do add("P", getlocal(code, level, place)) end
  for place = 1, huge do
    local name, value = getlocal(code, level, -place)
    if not name then break end
    add("P", "[" .. place .. "]", value)
  end
  for place = info.nparams + 1, huge do
    local name, value = getlocal(code, level, place)
    if not name then break end
    if sub(name, 1, 1) ~= "(" then add("L", name, value) end
  end
  for place = 1, info.nups do add("U", getupvalue(info.func, place)) end
  return concat(lines, "\r\n")
end

local function extras(code, level)
  local lines = {}
  for place = 1, huge do
    local name, value = getlocal(code, level, -place)
    if not name then return concat(lines, "\r\n") end
    lines[place] = "[" .. place .. "] : " .. tree(value)
  end
end

local function value(code, level, wanted, environment)
  local info, found = find(code, level), nil
  if wanted == "..." then return extras(code, level) end
  for place = 1, huge do
    local name, held = getlocal(code, level, place)
    if not name then break end
    if name == wanted then found = held end  -- the innermost comes last
  end
  for place = 1, info.nups do
    local name, held = getupvalue(info.func, place)
    if name == wanted then found = found or held end
  end
  return tree(found or environment[wanted])
end

return {tree = tree, frames = frames, locals = locals, value = value}
)lua";
