import { getColorPickerComponentWheelStyle } from '../../../../common/picker/componentCatalog';
import { getColorPickerComponentHeight } from '../../../../common/picker/componentSizes';
import type { ColorPickerSizeLevel } from '../../../../common/picker/sizeLevel';
import { COLOR_PICKER_WORKSPACE_COMPONENT_GAP } from '../../components/panel/panelSize';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import type { Home } from '../createHome';

export function TabPanel({
  tab,
  size,
  isShown,
}: {
  home: Home;
  tab: ColorPickerHomeTab;
  size: ColorPickerSizeLevel;
  isShown: boolean;
  reduceMotion: boolean;
}) {
  return (
    <section data-color-picker-tab-panel={tab.tabId} hidden={!isShown}>
      <div className="flex flex-col px-2" style={{ gap: COLOR_PICKER_WORKSPACE_COMPONENT_GAP }}>
        {tab.componentInstances.map(instance => (
          <div
            key={instance.instanceId}
            className="rounded-lg bg-white/10 text-center text-xs"
            style={{
              height: getColorPickerComponentHeight(
                instance.componentType,
                size,
                getColorPickerComponentWheelStyle(instance),
                0,
              ),
            }}
          >
            {instance.componentType}
          </div>
        ))}
      </div>
    </section>
  );
}
