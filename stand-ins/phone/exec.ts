/*
 * Takes each call of the bridge to the function that answers it, and brings the outcome back
 * through one of two callbacks. The answers of all families are spread into one table, where a
 * later family would win if two used the same key. exec has answer look up the key and run the
 * function, then reports its value or its failure. The listener for back presses is set on the
 * way.
 */
import type { Callback } from '#bridge/core/plugin';
import { balanceView } from './answers/balance-view';
import { barcodes } from './answers/barcodes';
import { browsers } from './answers/browsers';
import { cameras } from './answers/cameras';
import { certificate } from './answers/certificate';
import { content } from './answers/content';
import { customer } from './answers/customer';
import { device } from './answers/device';
import { documents } from './answers/documents';
import { encryption } from './answers/encryption';
import { events } from './answers/events';
import { handOffs } from './answers/hand-offs';
import { identity } from './answers/identity';
import { people } from './answers/people';
import { profiling } from './answers/profiling';
import { push } from './answers/push';
import { qrCodes } from './answers/qr-codes';
import { screen } from './answers/screen';
import { softToken } from './answers/soft-token';
import { storage } from './answers/storage';
import { uploads } from './answers/uploads';
import { webViews } from './answers/web-views';
import { reportBackPresses } from './back-button';

/** What the phone can do, by "Plugin.action". */
export const answers: Readonly<Record<string, unknown>> = {
  ...balanceView,
  ...barcodes,
  ...browsers,
  ...cameras,
  ...certificate,
  ...content,
  ...customer,
  ...device,
  ...documents,
  ...encryption,
  ...events,
  ...handOffs,
  ...identity,
  ...people,
  ...profiling,
  ...push,
  ...qrCodes,
  ...screen,
  ...softToken,
  ...storage,
  ...uploads,
  ...webViews,
};

/** The bridge's way into the phone. Returns at once and answers in a later task. */
export function exec(
  success: Callback<unknown>,
  error: Callback<unknown>,
  service: string,
  action: string,
  args: readonly unknown[],
): void {
  // The listener outlives this call, so success runs again for each press. The action alone
  // decides, whatever the service, and the call still goes on to the table below.
  if (action === 'registerForBackPress') reportBackPresses(() => success?.(undefined));
  if (action === 'unregisterForBackPress') reportBackPresses();
  answer(`${service}.${action}`, args).then(
    (value) => setTimeout(() => success?.(value)),
    (reason: unknown) => {
      // Without an error callback the failure would otherwise pass unnoticed.
      if (!error) console.warn(reason);
      setTimeout(() => error?.(reason instanceof Error ? reason.message : reason));
    },
  );
}

/**
 * Being async, it turns an unknown name or a throwing function into a rejection, so exec reports
 * both in the same way.
 */
async function answer(name: string, args: readonly unknown[]): Promise<unknown> {
  const known = answers[name];
  if (typeof known !== 'function') throw new Error(`The phone has no ${name}`);
  return (await Reflect.apply(known, undefined, args)) as unknown;
}
