/*
 * Puts the two debugging panels behind tabs, with the WebSocket one open at first. It passes them
 * no props and keeps no state of its own.
 */
import { Tabs, TabsContent, TabsList, TabsTrigger } from '../../ui/Tabs';
import { DeviceSignalSubscriptionPanel } from './DeviceSignalSubscriptionPanel';
import { DeviceSignalWebSocketPanel } from './DeviceSignalWebSocketPanel';

/** For developers: the connections of the device service, and what the keys of the controller do. */
export function DeviceSignalDebugger() {
  // The value ties a trigger to its content, so the two must be changed together, and defaultValue
  // has to name one of them.
  return (
    <section className="flex h-full flex-col gap-3 overflow-y-auto p-4 text-[13px]">
      <h2 className="font-semibold text-base">设备信号调试</h2>
      <Tabs defaultValue="websocket">
        <TabsList>
          <TabsTrigger value="websocket">WebSocket</TabsTrigger>
          <TabsTrigger value="subscription">信号订阅</TabsTrigger>
        </TabsList>
        <TabsContent value="websocket">
          <DeviceSignalWebSocketPanel />
        </TabsContent>
        <TabsContent value="subscription">
          <DeviceSignalSubscriptionPanel />
        </TabsContent>
      </Tabs>
    </section>
  );
}
