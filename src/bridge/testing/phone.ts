import type { Callback } from '../core/plugin';

/** A phone for tests: it keeps what it is asked, and answers when the test says so. */
export interface Asked {
  readonly name: string;
  readonly args: readonly unknown[];
  readonly success: Callback<unknown>;
  readonly error: Callback<unknown>;
}

export function recordPhone(): Asked[] {
  const asked: Asked[] = [];
  const exec = (
    success: Asked['success'],
    error: Asked['error'],
    service: string,
    action: string,
    args: readonly unknown[],
  ) => void asked.push({ name: `${service}.${action}`, args, success, error });
  Object.assign(globalThis, { nativeShell: { exec } });
  return asked;
}
