import { useEffect } from 'react';
import { ListModeContainer } from './editor/list/ListModeContainer';
import { MappingModulesWorkbench } from './editor/workbench/MappingModulesWorkbench';
import { useWebSocketDeviceKeyTrigger } from './keys/deviceSignals';
import { guardDoubleClicks } from './shell/guardDoubleClicks';
import { keepFocus } from './shell/keepFocus';
import { keepQuickDrops } from './shell/keepQuickDrops';
import { ResourcesBar } from './shell/ResourcesBar';
import { selectUsedKey } from './shell/selectUsedKey';
import { TopBar } from './shell/TopBar';
import { ViewStack } from './shell/ViewStack';
import { ViewSwitch } from './shell/ViewSwitch';

export function App() {
  useWebSocketDeviceKeyTrigger({ onSignalTrigger: selectUsedKey });
  useEffect(guardDoubleClicks, []);
  useEffect(keepFocus, []);
  useEffect(keepQuickDrops, []);
  return (
    <div className="flex h-full flex-col">
      <TopBar />
      <div className="relative flex min-h-0 grow">
        <ViewSwitch />
        <ViewStack cards={<MappingModulesWorkbench />} list={<ListModeContainer />} />
        <ResourcesBar />
      </div>
    </div>
  );
}
