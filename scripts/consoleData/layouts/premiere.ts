import type { Layout } from '../layout';

const everywhere = {
  SCROLL: 'idScrub',
  'SCROLL+SIDE': 'idTimelineZoom',
  'SCROLL+TOP_BAR': 'idSwitchEdit',
  'SCROLL+A': 'idSwitchMarker',
  'SCROLL+B': 'idScrollHorizontally',
  C1: 'idUndo',
  C2: 'idRedo',
  'SCROLL CLICK': 'idPlayPause',
  'SWITCH X2': 'idSave',
  'SWITCH+UP': 'idProjectPanel',
  'SWITCH+DOWN': 'idTimelinePanel',
  'SWITCH+LEFT': 'idSourceMonitor',
  'SWITCH+RIGHT': 'idProgramMonitor',
  'TOP_BAR X2': 'idMaximizePanel',
};

const shortcuts: Layout['shortcuts'] = {
  J: 'idPlayBackward',
  K: 'idStop',
  L: 'idPlayForward',
  'Shift+J': 'idPlaySlowBackward',
  'Shift+L': 'idPlaySlowForward',
  'Shift+K': 'idPlayAround',
};

const grade = {
  ...everywhere,
  KNOB: 'idExposure',
  WHEEL: 'idContrast',
  'KNOB+SIDE': 'idHighlights',
  'KNOB+TOP_BAR': 'idShadows',
  'KNOB+A': 'idTemperature',
  'KNOB+B': 'idTint',
  'WHEEL+SIDE': 'idWhites',
  'WHEEL+TOP_BAR': 'idBlacks',
  'WHEEL+A': 'idSaturation',
  'WHEEL+B': 'idVibrance',
  A: 'idCopy',
  B: 'idPasteAttributes',
  SIDE: 'idEnableClip',
  TOP_BAR: 'idMatchFrame',
  SWITCH: 'idEffectControls',
  UP: 'idPreviousEdit',
  DOWN: 'idNextEdit',
  LEFT: 'idPreviousFrame',
  RIGHT: 'idNextFrame',
  'KNOB CLICK': 'idZoomToFit',
};

const whole: Layout = { tableId: 3, functions: 'premiere', keys: grade, shortcuts };

const grading: Layout = {
  tableId: 30401,
  name: 'idPresetGrading',
  functions: 'premiere',
  keys: {
    ...grade,
    'KNOB+LEFT': 'idShadowsLuminance',
    'KNOB+UP': 'idMidtonesLuminance',
    'KNOB+RIGHT': 'idHighlightsLuminance',
    'WHEEL+LEFT': 'idShadowsHue',
    'WHEEL+UP': 'idMidtonesHue',
    'WHEEL+RIGHT': 'idHighlightsHue',
    'KNOB+C1': 'idFadedFilm',
    'KNOB+C2': 'idSharpening',
    'WHEEL+C1': 'idVignette',
  },
  shortcuts,
};

/** Playing under one finger, cutting under the next. */
const editing: Layout = {
  tableId: 30402,
  name: 'idPresetEditing',
  functions: 'premiere',
  keys: {
    ...everywhere,
    KNOB: 'idTimelineZoom',
    WHEEL: 'idShuttle',
    'KNOB+SIDE': 'idTrackHeight',
    'KNOB+TOP_BAR': 'idClipVolume',
    'KNOB+A': 'idNudgeClip',
    'KNOB+B': 'idTrimEdit',
    'SCROLL+SIDE': 'idScrubFast',
    'WHEEL+SIDE': 'idHistory',
    A: 'idAddEdit',
    B: 'idRippleDelete',
    SIDE: 'idSelectionTool',
    TOP_BAR: 'idRazorTool',
    SWITCH: 'idSnap',
    UP: 'idMarkIn',
    DOWN: 'idMarkOut',
    LEFT: 'idTrimStart',
    RIGHT: 'idTrimEnd',
    'KNOB CLICK': 'idZoomToFit',
    'WHEEL CLICK': 'idStop',
    'A X2': 'idAddEditAllTracks',
    'B X2': 'idDelete',
    'SIDE X2': 'idTrackSelect',
    'A+UP': 'idInsert',
    'A+DOWN': 'idOverwrite',
    'A+LEFT': 'idLift',
    'A+RIGHT': 'idExtract',
    'B+UP': 'idVideoTransition',
    'B+DOWN': 'idAudioTransition',
    'B+LEFT': 'idSpeedDuration',
    'B+RIGHT': 'idAudioGain',
    'C1+UP': 'idAddMarker',
    'C1+DOWN': 'idClearInOut',
    'C2+UP': 'idExport',
    'C2+DOWN': 'idImport',
  },
  shortcuts,
};

export const premiere = [whole, grading, editing];
