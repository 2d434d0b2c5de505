#!/usr/bin/env node
// Linux has its windows from Chromium, the other systems from Electron.
await import(process.platform === 'linux' ? '../dist/main/index.js' : './startElectron.js');
