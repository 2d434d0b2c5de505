import { loadSource } from '../../scripts/loadSource.mjs';

// A program of its own with one window, which says so and then waits for its end.
const { startTestDesktop } = await loadSource('tests/desktop/startTestDesktop.ts');
const desktop = await startTestDesktop();
const { page } = await desktop.openPicker();
console.log(
  JSON.stringify({
    userDataFolder: desktop.userDataFolder,
    origin: await desktop.run(page, 'location.origin'),
  }),
);
