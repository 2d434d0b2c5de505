import { category, key, separator, type TableEntry, turn } from '../functionTable';

/** Ids 6001 to 6500. Of the operating system. */
export const system: TableEntry[] = [
  category('idSound', [
    turn(6001, 'idVolume'),
    key(6002, 'idMute'),
    separator,
    key(6003, 'idPlayPause'),
    key(6004, 'idNextTrack'),
    key(6005, 'idPreviousTrack'),
    turn(6006, 'idSwitchTrack'),
  ]),
  category('idScreen', [
    turn(6007, 'idScreenBrightness'),
    key(6008, 'idScreenshot', 'Win+Shift+S', 'Cmd+Shift+4'),
    key(6009, 'idWholeScreenshot', 'Win+PrintScreen', 'Cmd+Shift+3'),
    key(6010, 'idRecordScreen', 'Win+Alt+R', 'Cmd+Shift+5'),
    key(6011, 'idLockScreen', 'Win+L', 'Ctrl+Cmd+Q'),
  ]),
  category('idWindows', [
    turn(6012, 'idSwitchWindow', 'Alt+Shift+Tab\nAlt+Tab', 'Cmd+Shift+Tab\nCmd+Tab'),
    key(6013, 'idNextWindow', 'Alt+Tab', 'Cmd+Tab'),
    key(6014, 'idTaskView', 'Win+Tab', 'Ctrl+Up'),
    key(6015, 'idShowDesktop', 'Win+D', 'F11'),
    key(6016, 'idMinimizeWindow', 'Win+Down', 'Cmd+M'),
    key(6017, 'idMaximizeWindow', 'Win+Up', ''),
    key(6018, 'idQuitProgram', 'Alt+F4', 'Cmd+Q'),
    separator,
    key(6019, 'idWindowLeft', 'Win+Left', ''),
    key(6020, 'idWindowRight', 'Win+Right', ''),
  ]),
  category('idDesktops', [
    turn(6021, 'idSwitchDesktop', 'Ctrl+Win+Left/Right', 'Ctrl+Left/Right'),
    key(6022, 'idNextDesktop', 'Ctrl+Win+Right', 'Ctrl+Right'),
    key(6023, 'idPreviousDesktop', 'Ctrl+Win+Left', 'Ctrl+Left'),
    key(6024, 'idNewDesktop', 'Ctrl+Win+D', ''),
  ]),
  category('idPrograms', [
    key(6025, 'idSystemSearch', 'Win+S', 'Cmd+Space'),
    key(6026, 'idFileManager', 'Win+E', ''),
    key(6027, 'idSystemSettings', 'Win+I', ''),
    key(6028, 'idTaskManager', 'Ctrl+Shift+Esc', 'Cmd+Opt+Esc'),
    key(6029, 'idEmojis', 'Win+.', 'Ctrl+Cmd+Space'),
    key(6030, 'idClipboardHistory', 'Win+V', ''),
    key(6031, 'idRunCommand', 'Win+R', ''),
    key(6032, 'idSystemMenu', 'Win', ''),
  ]),
  category('idMouse', [
    key(6033, 'idLeftClick'),
    key(6034, 'idMiddleClick'),
    key(6035, 'idRightClick'),
    key(6036, 'idDoubleClick'),
    turn(6037, 'idMouseWheel'),
    turn(6038, 'idMouseHorizontal'),
    turn(6039, 'idMouseVertical'),
  ]),
];
