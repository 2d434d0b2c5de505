import { motion } from 'motion/react';
import { ListModeContainer } from './editor/list/ListModeContainer';
import { MappingModulesWorkbench } from './editor/workbench/MappingModulesWorkbench';
import { useWebSocketDeviceKeyTrigger } from './keys/deviceSignals';
import { ResourcesBar } from './shell/ResourcesBar';
import { selectUsedKey } from './shell/selectUsedKey';
import { TopBar } from './shell/TopBar';
import { ViewSwitch } from './shell/ViewSwitch';
import { ViewMode, viewMode } from './shell/viewMode';

/** The place of each view in the stack, of which the window shows one. */
const PAGE_INDEX = { [ViewMode.Dezuder]: 0, [ViewMode.List]: 1 };

export function App() {
  useWebSocketDeviceKeyTrigger({ onSignalTrigger: selectUsedKey });
  return (
    <div className="flex h-full flex-col">
      <TopBar />
      <div className="relative flex min-h-0 grow">
        <ViewSwitch />
        <main className="relative min-w-0 grow overflow-hidden">
          <motion.div
            className="h-full"
            initial={false}
            animate={{ y: `${-100 * PAGE_INDEX[viewMode.value]}%` }}
            transition={{ duration: 0.2, ease: 'easeOut' }}
          >
            <section className="h-full">
              <MappingModulesWorkbench />
            </section>
            <section className="h-full">
              <ListModeContainer />
            </section>
          </motion.div>
        </main>
        <ResourcesBar />
      </div>
    </div>
  );
}
