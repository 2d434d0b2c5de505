import type { Layout } from '../layout';

const everywhere = {
  SCROLL: 'idScrub',
  'SCROLL+TOP_BAR': 'idSwitchEdit',
  C1: 'idUndo',
  C2: 'idRedo',
  'SCROLL CLICK': 'idPlayPause',
  'SWITCH+UP': 'idInspector',
  'SWITCH+DOWN': 'idEffectsPanel',
  'SWITCH+LEFT': 'idTimelineIndex',
  'SWITCH+RIGHT': 'idVideoScopes',
  'TOP_BAR X2': 'idFullScreen',
};

const shortcuts: Layout['shortcuts'] = {
  J: 'idPlayBackward',
  K: 'idStop',
  L: 'idPlayForward',
  'Shift+Z': 'idZoomToFit',
  'Shift+1': 'idAddVideoAndAudio',
  'Shift+2': 'idAddVideoOnly',
  'Shift+3': 'idAddAudioOnly',
  'Shift+S': 'idAudioSkimming',
};

const cut = {
  ...everywhere,
  KNOB: 'idTimelineZoom',
  WHEEL: 'idShuttle',
  'KNOB+SIDE': 'idNudgeClip',
  'KNOB+TOP_BAR': 'idClipVolume',
  'SCROLL+SIDE': 'idScrubFast',
  'SCROLL+A': 'idSwitchMarker',
  'WHEEL+SIDE': 'idHistory',
  A: 'idSplitClip',
  B: 'idDelete',
  SIDE: 'idSelectionTool',
  TOP_BAR: 'idBladeTool',
  SWITCH: 'idSnap',
  UP: 'idMarkIn',
  DOWN: 'idMarkOut',
  LEFT: 'idTrimStart',
  RIGHT: 'idTrimEnd',
  'KNOB CLICK': 'idZoomToFit',
  'WHEEL CLICK': 'idStop',
};

const whole: Layout = { tableId: 7, functions: 'final-cut-pro', keys: cut, shortcuts };

const editing: Layout = {
  tableId: 70401,
  name: 'idPresetEditing',
  functions: 'final-cut-pro',
  keys: {
    ...cut,
    'A X2': 'idSplitAll',
    'B X2': 'idReplaceWithGap',
    'SIDE X2': 'idTrimTool',
    'A+UP': 'idConnectClip',
    'A+DOWN': 'idOverwrite',
    'A+LEFT': 'idInsert',
    'A+RIGHT': 'idAppendClip',
    'B+UP': 'idVideoTransition',
    'B+DOWN': 'idFreezeFrame',
    'B+LEFT': 'idRetime',
    'B+RIGHT': 'idEnableClip',
    'C1+UP': 'idAddMarker',
    'C1+DOWN': 'idClearInOut',
    'C2+UP': 'idFavorite',
    'C2+DOWN': 'idFlagReject',
  },
  shortcuts,
};

const grading: Layout = {
  tableId: 70402,
  name: 'idPresetGrading',
  functions: 'final-cut-pro',
  keys: {
    ...everywhere,
    KNOB: 'idExposure',
    WHEEL: 'idSaturation',
    'KNOB+SIDE': 'idShadowsLuminance',
    'KNOB+TOP_BAR': 'idHighlightsLuminance',
    'KNOB+A': 'idMidtonesLuminance',
    'KNOB+B': 'idTemperature',
    'WHEEL+SIDE': 'idShadowsSaturation',
    'WHEEL+TOP_BAR': 'idHighlightsSaturation',
    'WHEEL+A': 'idMidtonesSaturation',
    'WHEEL+B': 'idTint',
    'SCROLL+SIDE': 'idTimelineZoom',
    A: 'idCopy',
    B: 'idPasteEffects',
    SIDE: 'idEnableClip',
    TOP_BAR: 'idColorInspector',
    SWITCH: 'idVideoScopes',
    UP: 'idPreviousEdit',
    DOWN: 'idNextEdit',
    LEFT: 'idBalanceColor',
    RIGHT: 'idMatchColor',
  },
  shortcuts,
};

export const finalCutPro = [whole, editing, grading];
