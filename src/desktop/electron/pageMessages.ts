import { ipcMain, type WebContents } from 'electron';
import type { DesktopPage, PageMessages } from '../desktop';
import { createMessageHandlers, settle, settleNow } from '../messageHandlers';
import { ONE_WAY, REQUEST, SYNC } from './transportChannels';

interface PageMessageOptions {
  /** Nothing for what is not a page of ours, or not any more. */
  findPage(sender: WebContents): DesktopPage | undefined;
  log(level: 'error', text: string, error: unknown): void;
}

/** Failures travel as answers: Electron would change their texts, and let a synchronous call wait for ever. */
export function createPageMessages({ findPage, log }: PageMessageOptions): PageMessages {
  const { run, ...handlers } = createMessageHandlers();
  const pageOf = (sender: WebContents): DesktopPage => {
    const page = findPage(sender);
    if (!page) throw new Error('Page is gone');
    return page;
  };

  ipcMain.handle(REQUEST, ({ sender }, channel: string, args: unknown[]) =>
    settle(() => run('request', pageOf(sender), channel, args)),
  );
  ipcMain.on(SYNC, (event, channel: string, args: unknown[]) => {
    event.returnValue = settleNow(() => run('sync', pageOf(event.sender), channel, args));
  });
  ipcMain.on(ONE_WAY, ({ sender }, channel: string, args: unknown[]) => {
    const page = findPage(sender);
    if (!page) return;
    const { error } = settleNow(() => run('oneWay', page, channel, args));
    if (error) log('error', `[desktop] a message of page ${page.id} failed:`, error);
  });
  return handlers;
}
