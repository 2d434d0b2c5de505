/*
 * Binds the controller's controls to functions of a drawing and animation program, in two presets
 * that share most of their bindings. A control holds either an id, which names a function
 * directly, or a key combination, which the shared `shortcuts` table names. Controls that turn
 * hold a pair, the step back or down first.
 */
import type { Layout } from '../layout';

const everywhere = {
  SCROLL: ['1', '2'],
  'SCROLL+SIDE': ['F', 'G'],
  WHEEL: [',', '.'],
  C1: 'idUndo',
  C2: 'idRedoShiftZ',
  TOP_BAR: 'idSpace',
  'KNOB CLICK': 'Shift+T',
  'SCROLL CLICK': 'Shift+M',
  'WHEEL CLICK': '4',
  'SWITCH X2': 'idSave',
} satisfies Layout['keys'];

/**
 * Each combination used in either layout has its entry here, spelled alike: '4' on the wheel click
 * matches the property 4, since property names are strings.
 */
const shortcuts: Layout['shortcuts'] = {
  1: 'idZoomOut',
  2: 'idZoomIn',
  4: 'idFlipCanvas',
  C: 'idRotateLeft',
  V: 'idRotateRight',
  ',': 'idPreviousFrame',
  '.': 'idNextFrame',
  F: 'idPreviousDrawing',
  G: 'idNextDrawing',
  'Shift+M': 'idResetView',
  'Alt+B': 'idBrushTool',
  'Alt+/': 'idDrawingPencil',
  'Alt+E': 'idEraserTool',
  'Alt+I': 'idPaintBucket',
  'Alt+S': 'idSelectionTool',
  'Alt+T': 'idCutterTool',
  'Alt+D': 'idEyedropper',
  'Shift+T': 'idTransform',
  'Alt+O': 'idOnionSkin',
  F5: 'idExtendExposure',
  F6: 'idAddKeyframe',
  F7: 'idDeleteKeyframe',
};

const draw: Layout = {
  tableId: 100401,
  name: 'idPresetDrawing',
  keys: {
    ...everywhere,
    KNOB: ['C', 'V'],
    A: 'Alt+B',
    B: 'Alt+E',
    SIDE: 'Alt+D',
    SWITCH: 'Alt+O',
    UP: 'Alt+/',
    DOWN: 'Alt+I',
    LEFT: 'Alt+S',
    RIGHT: 'Alt+T',
    'UP+TOP_BAR': 'F6',
    'DOWN+TOP_BAR': 'F7',
    'RIGHT+TOP_BAR': 'F5',
    'UP+SIDE': 'idCopy',
    'DOWN+SIDE': 'idPaste',
    'LEFT+SIDE': 'idCut',
    'RIGHT+SIDE': 'idSelectAll',
  },
  shortcuts,
};

/**
 * The entries after the spread replace shared ones: here the wheel steps through drawings, the
 * knob through frames, and SCROLL+SIDE rotates the canvas.
 */
const animate: Layout = {
  tableId: 100402,
  name: 'idPresetAnimation',
  keys: {
    ...everywhere,
    KNOB: [',', '.'],
    WHEEL: ['F', 'G'],
    'SCROLL+SIDE': ['C', 'V'],
    A: 'Alt+B',
    B: 'Alt+S',
    SIDE: 'idHoldShift',
    SWITCH: 'Alt+O',
    UP: 'F6',
    DOWN: 'F7',
    LEFT: 'F5',
    RIGHT: 'idPaste',
    'RIGHT+SIDE': 'idCopy',
  },
  shortcuts,
};

export const toonBoomHarmony = [draw, animate];
