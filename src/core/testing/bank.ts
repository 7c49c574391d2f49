import { TestBed } from '@angular/core/testing';
import { firstValueFrom, isObservable, type Observable, of } from 'rxjs';
import { onTestFinished, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { startApp } from './screen';

/** As much of the stand-in bank as the app needs. */
interface Bank {
  readonly token: string;
  readonly fetch: typeof fetch;
  readonly close: () => Promise<void>;
}

/** Starts the app's services in front of this bank, until the test is over. */
export function startAppAt<Beside extends Bank>(bank: Beside): Beside {
  onTestFinished(() => bank.close());
  startApp();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  vi.stubGlobal('fetch', bank.fetch);
  return bank;
}

/** What a change comes to when the bank says no to this service. All other questions reach the bank. */
export async function endAfterNo(
  bank: Bank,
  service: string,
  change: Plan<unknown> | Observable<unknown>,
  no: object = { rs: { success: false } },
): Promise<string> {
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes(service) ? Promise.resolve(Response.json(no)) : bank.fetch(address, request),
  );
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const plan = isObservable(change)
    ? TestBed.inject(Steps)
        .given()
        .request(() => change, { whereToLook: 'settings' })
    : change;
  return (await firstValueFrom(new Submission(session.scope).send(plan))).kind;
}
