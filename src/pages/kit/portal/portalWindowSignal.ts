import { type ReadonlySignal, signal } from '@preact/signals-react';
import type { ReactNode } from 'react';
import type { Size } from '../../../common/geometry';
import type {
  PortalHideOptions,
  PortalPositionOptions,
  PortalShowOptions,
} from '../../../common/portalRecords';

export interface PortalConfig extends Omit<PortalShowOptions, 'requestId'> {
  content?: ReactNode;
  /** A new show may replace one that has not ended. */
  enableReopen?: boolean;
  /** Dims the page meanwhile. Default true. */
  showOverlay?: boolean;
  /** The content alone, without the dialog frame. */
  hideLayout?: boolean;
  /** Ends the portal when its window loses the focus. */
  hideOnClickOutside?: boolean;

  // The dialog frame
  title?: string;
  hideHeader?: boolean;
  hideFooter?: boolean;
  hideCancel?: boolean;
  cancelText?: string;
  confirmText?: string;
}

/** Values by portal key, of the portals that are shown or about to be. */
type PerPortal<Value> = ReadonlySignal<Readonly<Record<string, Value>>>;

/** The portals of one page. */
export interface PortalWindows {
  hasOverlay: ReadonlySignal<boolean>;
  isOpenMap: PerPortal<boolean>;
  alwaysOnTopMap: PerPortal<boolean>;
  sizeMap: PerPortal<Size>;
  parentWindowMap: PerPortal<'parent' | null>;

  /** Answers when the portal has ended: what it ended with, or false. */
  showPortalWindow(key?: string, config?: PortalConfig): Promise<unknown>;
  hidePortalWindow(key: string, options?: PortalHideOptions): void;
  /** Ends the portal with a result for whoever has shown it. */
  endPortalWindow(key: string, result: unknown): void;
  /** These answer whether there was such a window. */
  setAlwaysOnTop(key: string, alwaysOnTop: boolean): Promise<boolean>;
  setSize(key: string, width: number, height: number): Promise<boolean>;
  setPosition(key: string, position: PortalPositionOptions): Promise<boolean>;
  setParentWindow(key: string, parent: 'parent' | null): Promise<boolean>;
  setOverlay(shown: boolean): void;
}

/** Published by the page's `PortalWindowProvider`, so that code outside its subtree reaches it too. */
export const portalWindowSignal = signal<PortalWindows | null>(null);
