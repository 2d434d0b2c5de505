/*
 * Shows the debugger, the subscription panel by itself and a traffic log side by side. The first
 * two get their controllers from the signal that is emitted here, the log gets its entries as
 * props.
 */
import { testTransport } from '../../../../bridge/testTransport';
import { connectedDevicesSignalKey } from '../../../../common/protocol/webSocketServers';
import type { Specimen } from '../../../workbench/specimen';
import { DeviceSignalDebugger } from './DeviceSignalDebugger';
import { DeviceSignalSubscriptionPanel } from './DeviceSignalSubscriptionPanel';
import { TrafficLog } from './TrafficLog';

// Sent once when the module loads, not at each render. The two entries differ in the fields they
// carry: spare has no connection type or model name, desk no sn.
testTransport.emit('IpcSignalUpdated', {
  key: connectedDevicesSignalKey,
  value: {
    desk: { deviceId: 'desk', model: '331', modelName: 'Desk controller', connectionType: 0 },
    spare: { deviceId: 'spare', model: '501', sn: 'A100' },
  },
});

/**
 * The second log entry has raw text alone, so a line without a parsed message can be seen too.
 */
export const DeviceSignalDebuggers: Specimen = () => (
  <div className="flex gap-8 text-[13px]">
    <div className="w-[452px]">
      <DeviceSignalDebugger />
    </div>
    <div className="w-[420px] py-4">
      <DeviceSignalSubscriptionPanel />
    </div>
    <div className="flex w-[420px] flex-col gap-2 py-4">
      <TrafficLog
        entries={[
          {
            id: '1',
            timestamp: 0,
            direction: 'device-to-main',
            deviceId: 'desk',
            message: {
              id: '1',
              timestamp: 0,
              type: 'notification',
              method: 'signal/data',
              params: { shapeId: 4 },
            },
            raw: '{"type":"notification","method":"signal/data","params":{"shapeId":4}}',
          },
          { id: '2', timestamp: 1, direction: 'main-to-device', raw: 'no message' },
        ]}
      />
    </div>
  </div>
);
