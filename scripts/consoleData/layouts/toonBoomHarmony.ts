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

const shortcuts = {
  1: 'Zoom out',
  2: 'Zoom in',
  4: 'Mirror view',
  C: 'Rotate view left',
  V: 'Rotate view right',
  ',': 'Previous frame',
  '.': 'Next frame',
  F: 'Previous drawing',
  G: 'Next drawing',
  'Shift+M': 'Reset view',
  'Alt+B': 'Brush',
  'Alt+/': 'Pencil',
  'Alt+E': 'Eraser',
  'Alt+I': 'Paint',
  'Alt+S': 'Select',
  'Alt+T': 'Cutter',
  'Alt+D': 'Dropper',
  'Shift+T': 'Transform',
  'Alt+O': 'Onion skin',
  F5: 'Extend exposure',
  F6: 'Add keyframe',
  F7: 'Delete keyframe',
};

const drawing = {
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
} satisfies Layout['keys'];

const whole: Layout = { tableId: 10, keys: drawing, shortcuts };

const draw: Layout = {
  tableId: 100401,
  name: 'idPresetDrawing',
  keys: {
    ...drawing,
    'UP+SIDE': 'idCopy',
    'DOWN+SIDE': 'idPaste',
    'LEFT+SIDE': 'idCut',
    'RIGHT+SIDE': 'idSelectAll',
  },
  shortcuts,
};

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

export const toonBoomHarmony = [whole, draw, animate];
