import type { Operation } from './plugin';

declare global {
  interface Window {
    Zone?: { readonly current: { wrap<F extends CallableFunction>(callback: F, source: string): F } };
  }
}

/**
 * The operation runs its callbacks in the change-detection zone of its caller, so that a screen sees what
 * the answer changed. Pages without the component framework have no zones.
 */
export const reentered =
  <Given extends unknown[], Asked>(operation: Operation<Given, Asked>): Operation<Given, Asked> =>
  (...given) => {
    const zone = window.Zone?.current;
    const bind = (value: unknown) =>
      zone && typeof value === 'function' ? zone.wrap(value, 'phone') : value;
    operation(...(given.map(bind) as Given));
  };
