import { signal } from '@preact/signals-react';

interface AnchorRequest {
  /** Its function is to be brought into view. */
  keyId: number;
  /** Tells one request from the next. */
  token: number;
}

let lastToken = 0;

/** Waits for the panel of built-in functions, which may not be open yet. */
export const builtInFunctionAnchorRequestSignal = signal<AnchorRequest | null>(null);

export function triggerBuiltInFunctionAnchor(keyId: number): void {
  lastToken += 1;
  builtInFunctionAnchorRequestSignal.value = { keyId, token: lastToken };
}

/** With a token only the request that carries it; a newer one stays. */
export function clearBuiltInFunctionAnchorRequest(token?: number): void {
  if (token === undefined || builtInFunctionAnchorRequestSignal.peek()?.token === token) {
    builtInFunctionAnchorRequestSignal.value = null;
  }
}
