import { spawnSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { afterEach, beforeEach, expect, test } from 'vitest';

const project = fileURLToPath(new URL('..', import.meta.url));
let folder = '';

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'morvane-imports-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

function write(files: Record<string, string>): void {
  for (const [file, source] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), source);
  }
}

function run(cwd: string, program: string, ...args: string[]) {
  const { status, stdout, stderr } = spawnSync(
    process.execPath,
    [join(project, program), ...args],
    { cwd, encoding: 'utf8' },
  );
  return { status, output: stdout + stderr };
}

test('an import from above is refused, however it is written', () => {
  write({
    'src/main/index.ts': "import './picker/life/showWindow';",
    'src/main/picker/life/showWindow.ts': "import { send } from '../../hub/send';\nsend();",
    'src/main/picker/life/showWindow.test.ts': "import '../../service/serve';",
    'src/main/hub/type.ts': "import type {\n  Shown,\n} from '../picker/life/showWindow';",
    'src/main/hub/again.ts': "export * from '../picker/life/showWindow';",
    'src/main/hub/later.ts': "const shown = import('../picker/life/showWindow');",
    'src/main/hub/start.ts': "import '../index';",
    'src/main/attic/old.ts': "import '../hub/send';",
    'src/pages/console/editor/list/List.tsx': "import { Row } from '../workbench/Row';",
    'src/pages/console/keys/keys.ts': "import { pick } from '../../picker/state/pick';",
    'src/pages/console/shortcuts/recording/draft.ts': "import '../../shell/TopBar';",
    'src/desktop/recording/play.ts': "import '../../main/hub/send';",
    'src/common/paths.ts': "import { join } from 'node:path';",
  });
  const { status, output } = run(project, 'scripts/checkImports.mjs', folder);
  expect(status).toBe(1);
  expect(output.match(/^src\S+/gm)?.sort()).toEqual([
    'src/common/paths.ts',
    'src/main/attic/old.ts',
    'src/main/hub/again.ts',
    'src/main/hub/later.ts',
    'src/main/hub/start.ts',
    'src/main/hub/type.ts',
    'src/pages/console/editor/list/List.tsx',
    'src/pages/console/keys/keys.ts',
    'src/pages/console/shortcuts/recording/draft.ts',
  ]);
  expect(output).toContain(
    'src/main/hub/type.ts imports src/main/picker/life/showWindow\n  but in src/main, hub may use only shell.',
  );
});

test('the linter refuses a circle of types', () => {
  write({
    'hand.ts': "import type { Arm } from './arm';\n\nexport type Hand = { arm: Arm };\n",
    'arm.ts': "import type { Hand } from './hand';\n\nexport type Arm = { hand: Hand };\n",
  });
  copyFileSync(join(project, 'biome.json'), join(folder, 'biome.json'));
  const { status, output } = run(
    folder,
    'node_modules/@biomejs/biome/bin/biome',
    'lint',
    '--vcs-enabled=false',
  );
  expect(status).toBe(1);
  expect(output).toContain('noImportCycles');
});
