/*
 * Works out the point at which a tab's first component draws the present colour. The component's
 * type selects a helper, which asks the same layout and position functions that describe the wheel
 * or the plane and answers in coordinates of the component's section. The exported function then
 * moves that point into the workspace content. Null means that there is no such point, and callers
 * have to handle it.
 */
import type { CieLab } from '../../../../common/color/spaces';
import type { Point } from '../../../../common/geometry';
import { LAB_RANGES } from '../../../../workers/lab/labRanges';
import { resolveColorWheelGeometry } from '../../../../workers/wheels/wheelGeometry';
import {
  COLOR_PICKER_WORKSPACE_COMPONENT_HORIZONTAL_INSET,
  getLABLayout,
} from '../../state/looks/sectionSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { getColorWheelLayout, getColorWheelMetrics } from '../../state/looks/wheelLayout';
import {
  getColorPickerComponentWheelMode,
  getColorPickerComponentWheelStyle,
} from '../../state/tabs/componentCatalog';
import { getFirstKnownComponent } from '../../state/tabs/firstKnownComponent';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { type CenterCoordinates, getCenterIndicatorPosition } from '../../wheels/centerArea';
import { getSelectionCirclePosition } from '../../wheels/lab/labPanel';

/** The present colour, as far as it settles where a component shows it. */
export interface PickerAnchorState extends CenterCoordinates {
  lab: CieLab;
  oklab: CieLab;
  /**
   * Selects which of the two colours above counts for the plane; the other is then not read.
   */
  okModeEnabled: boolean;
}

/** In the component's section. */
function getColorWheelPickerAnchor(
  instance: ColorPickerComponentInstance,
  level: ColorPickerSizeLevel,
  state: PickerAnchorState,
): Point {
  const style = getColorPickerComponentWheelStyle(instance);
  const mode = getColorPickerComponentWheelMode(instance);
  // The metrics depend on size and style together, so the layout below must be asked with the same
  // pair.
  const geometry = resolveColorWheelGeometry(getColorWheelMetrics(level, style));
  const { x, y } = getCenterIndicatorPosition(mode, geometry, state);
  // The indicator's position is relative to the canvas, which starts lower than its section.
  return { x, y: getColorWheelLayout(level, style).canvasTop + y };
}

/** In the component's section. */
function getHiddenColorPickerAnchor(
  level: ColorPickerSizeLevel,
  { okModeEnabled, oklab, lab }: PickerAnchorState,
): Point {
  const layout = getLABLayout(level);
  // Colour and range have to change together: the middle lightness is 0.5 in OKLab but 50 in
  // CIELAB, so a mixed pair would put the point far off.
  const { x, y } = okModeEnabled
    ? getSelectionCirclePosition(oklab, LAB_RANGES.oklab, layout)
    : getSelectionCirclePosition(lab, LAB_RANGES.cielab, layout);
  // From the plane to the section. With the inset added later, the middle of a plane 216 px wide
  // comes to x = 16 + 108 = 124.
  return { x: layout.contentOffsetX + x, y: layout.contentOffsetY + y };
}

/**
 * Where the tab's first component shows the present colour, from the top-left corner of the workspace
 * content; a window that opens centred puts this point under the cursor.
 */
export function getColorPickerFirstComponentPickerAnchor(
  tab: ColorPickerHomeTab | undefined,
  level: ColorPickerSizeLevel,
  state: PickerAnchorState,
): Point | null {
  // Without a tab, or without a known first component, this is empty, and so is the anchor.
  const component = tab && getFirstKnownComponent(tab);
  const anchor = component && getAnchorInSection(component, level, state);
  if (!anchor) return null;
  // Only x needs the inset. The first component begins at the top of the content, so its y holds
  // already.
  return { x: anchor.x + COLOR_PICKER_WORKSPACE_COMPONENT_HORIZONTAL_INSET, y: anchor.y };
}

function getAnchorInSection(
  component: ColorPickerComponentInstance,
  level: ColorPickerSizeLevel,
  state: PickerAnchorState,
): Point | null {
  switch (component.componentType) {
    case 'color-wheel':
      return getColorWheelPickerAnchor(component, level, state);
    case 'hidden-color-panel':
      return getHiddenColorPickerAnchor(level, state);
    // Other components, such as sliders, have no single point for the colour here. A new type also
    // ends up here until it gets a case.
    default:
      return null;
  }
}
