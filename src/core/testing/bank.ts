import { TestBed } from '@angular/core/testing';
import { filter, firstValueFrom, from, isObservable, type Observable, of, switchMap } from 'rxjs';
import { expect, onTestFinished, vi } from 'vitest';
import { session } from '#base/session';
import { Profiles } from '#core/app/profiles';
import { BankService } from '#core/calls/bank-service';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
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

/** With the customer's profile. From here on he gives the bank this code wherever it asks for one. */
export async function signOnAt<Beside extends Bank>(bank: Beside, code: string): Promise<Beside> {
  startAppAt(bank);
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  const service = TestBed.inject(BankService);
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockImplementation((body) =>
    from(
      firstValueFrom(service.call('interdiction/start', { body })).then(async ({ challenge }) => {
        const answer = { id: challenge?.id ?? '', code };
        if (answer.id) await firstValueFrom(service.call('interdiction/answer', { body: answer }));
        return true;
      }),
    ),
  );
  return bank;
}

export const behindStepUp = (screen: string, question: () => Observable<unknown>) =>
  TestBed.inject(StepUp)
    .begin({ group: 'authentication', screen })
    .pipe(filter(Boolean), switchMap(question));

/** What the customer asks for or changes. */
export interface Deed {
  readonly ask: () => Plan | Observable<unknown>;
  readonly told: unknown;
  /** Where it shows in the books, and as what. */
  readonly changes?: readonly [look: () => unknown, then: unknown];
}

export async function tryDeed({ ask, told, changes }: Deed): Promise<void> {
  if (changes) expect(changes[0]()).not.toEqual(changes[1]);
  expect(await answerTo(ask())).toMatchObject(told as object);
  if (changes) expect(changes[0]()).toEqual(changes[1]);
}

/** What the bank has said with its yes, or how else it has ended. */
export async function answerTo<Answer = object>(asked: Plan | Observable<unknown>): Promise<Answer> {
  if (isObservable(asked)) return (await firstValueFrom(asked)) as Answer;
  const outcome = await firstValueFrom(new Submission(session.scope).send(asked));
  return (outcome.kind === 'done' ? outcome.reply : outcome) as Answer;
}

/** What a change comes to when the bank says no to this service. All other questions reach the bank. */
export async function endAfterNo(
  bank: Bank,
  service: string,
  change: Plan | Observable<unknown>,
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
