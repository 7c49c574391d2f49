/**
 * The bridge of pages that the phone shows in a web view of their own. The phone puts a `nativePlugin` there
 * whose members take one JSON text each, and answers through `sendResult`.
 */
interface JsBridge {
  /** Throws when the phone has no member of that name. */
  execute(name: string, args?: readonly unknown[] | null, callback?: LinkoutCallback | null): void;
  /** Called by the phone. Until `canClose` is true, more answers may follow. */
  sendResult(callbackId: string, error: unknown, result: unknown, canClose: boolean): void;
  /** Drops a callback without calling it. */
  close(callbackId: string): void;
}

declare global {
  interface Window {
    jsBridge?: JsBridge;
  }
}

type LinkoutCallback = (error: unknown, result: unknown) => void;

type Plugin = Readonly<Record<string, (request: string) => void>>;

export function makeJsBridge(): JsBridge {
  const callbacks = new Map<string, LinkoutCallback>();
  let counter = 1;
  return {
    execute(name, args, callback) {
      const nativePlugin = window.nativePlugin as Plugin | undefined;
      if (name in Object.prototype || typeof nativePlugin?.[name] !== 'function')
        throw new Error(`Method: ${name} does not exist`);
      const callbackId = callback ? `${name}cb_${counter++}_${Date.now()}` : null;
      if (callback && callbackId) callbacks.set(callbackId, callback);
      nativePlugin[name](JSON.stringify({ callbackId, args: args ?? [] }));
    },
    sendResult(callbackId, error, result, canClose) {
      try {
        callbacks.get(callbackId)?.(error, result);
      } finally {
        if (canClose) callbacks.delete(callbackId);
      }
    },
    close: (callbackId) => void callbacks.delete(callbackId),
  };
}
