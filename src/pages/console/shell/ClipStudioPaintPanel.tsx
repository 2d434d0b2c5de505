/*
 * Draws two rows of buttons, one for the resident picker and one for the temporary one, which open
 * or close a picker through the `api` global. A row hands the same `isResident` to both of its
 * buttons, so that closing aims at the kind that was opened. Opening builds a new config at each
 * click, while closing sends just the flag.
 */
import { getDefaultColorWheelMode } from '../../../common/picker/colorModes';
import { panelSizeToDimensions } from '../../../common/picker/panelSize';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { Button } from '../../kit/Button';
import { ResourcesKey } from '../resources/resources';

/** Opens and closes pickers without a device service, for trials; its words are not translated. */
export function ClipStudioPaintPanel() {
  return (
    <div className="flex flex-col gap-1 p-4">
      <PickerButtons isResident kind="常驻" />
      <PickerButtons isResident={false} kind="临时" />
    </div>
  );
}

function PickerButtons({ isResident, kind }: { isResident: boolean; kind: string }) {
  return (
    <div className="flex gap-1">
      <Button size="sm" onClick={() => openColorPick(isResident)}>
        打开拾色器（{kind}）
      </Button>
      <Button
        size="sm"
        variant="outline"
        className="grow"
        onClick={() => api.colorPick.close(isResident)}
      >
        关闭拾色器（{kind}）
      </Button>
    </div>
  );
}

function openColorPick(isResident: boolean): void {
  api.colorPick.show(createColorPickWindowConfig(isResident));
}

/**
 * The order of the spreads matters: dimensions for size 0 replace defaults of the same name, and
 * the fields named last replace both.
 */
function createColorPickWindowConfig(isResident: boolean): ColorPickWindowConfig {
  return {
    ...DEFAULT_COLOR_PICK_CONFIG,
    ...panelSizeToDimensions(0),
    mode: getDefaultColorWheelMode(ResourcesKey.CSP),
    isResident,
    application: ResourcesKey.CSP,
  };
}
