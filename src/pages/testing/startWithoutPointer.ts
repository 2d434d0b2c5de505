import { createTestPointer } from '../testPointer';

// Test files share the browser's page, in which the pointer still lies where the last one has left it.
await createTestPointer().moveTo(window.innerWidth + 50, 0);
