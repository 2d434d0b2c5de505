import { mkdirSync, mkdtempSync, rmdirSync, watch } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { demonstrateConsole } from './demonstrateConsole';
import { demonstratePicker } from './demonstratePicker';
import { type RunningProgram, startProgram } from './startProgram';

/** Morvane Console at its job: "console" shows the window for the keys, nothing shows a picker. */
const isConsoleWanted = process.argv[2] === 'console';

let program: RunningProgram | undefined;
let isToldToEnd = false;
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => {
    isToldToEnd = true;
    if (program) void program.stop();
    else process.exit(0);
  });
}
try {
  program = await startProgram({
    ...(isConsoleWanted && { MORVANE_CONSOLE: '1' }),
    ...(process.platform === 'linux' && !process.env.DISPLAY && drawPictures()),
  });
  console.log(`Morvane Console runs and listens on port ${program.port}. Ctrl-C ends it.`);
  void program.stopped.then(code => {
    console.log('Morvane Console has ended.');
    process.exit(process.exitCode ?? code ?? 1);
  });
  await (isConsoleWanted ? demonstrateConsole(program) : demonstratePicker(program));
} catch (error) {
  // Whoever ends the program in mid-sentence knows why it says no more.
  if (!isToldToEnd) {
    console.error((error as Error).message);
    process.exitCode = 1;
    await program?.stop();
  }
}

/** The settings with which the program draws its windows without a display. */
function drawPictures(): NodeJS.ProcessEnv {
  console.log('There is no display (DISPLAY is not set): the windows are drawn as pictures.');
  const folder = process.env.MORVANE_PICTURE_FOLDER || makePictureFolder();
  mkdirSync(folder, { recursive: true });
  watch(folder, { persistent: false }, (_event, name) => {
    if (name?.endsWith('.png')) console.log(`Picture of the window: ${resolve(folder, name)}`);
  });
  return { MORVANE_PICTURE_FOLDER: folder };
}

function makePictureFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-pictures-'));
  process.once('exit', () => {
    try {
      rmdirSync(folder);
    } catch {
      // There are pictures in it, and they are for the user.
    }
  });
  return folder;
}
