/** All that the app needs around it in a test's own page: the bank, the phone, a clock that stands still, and who has come. */
import { provideLocationMocks } from '@angular/common/testing';
import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { config, firstValueFrom, from, of } from 'rxjs';
import { vi } from 'vitest';
import { businessOf } from '#base/business';
import { Listeners } from '#base/listeners';
import { DocumentPicker } from '#business/document-picker';
import { Profiles } from '#core/app/profiles';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { connect } from '#core/testing/screen';
import { startBankBeside } from '#stand-ins/bank/beside';
import { marketNamed } from '#stand-ins/bank/markets';
import { exec } from '#stand-ins/phone/exec';
import { records } from '#stand-ins/phone/records';
import { exchangeKeys } from '#stand-ins/phone/secrets';
import { routesAround } from '../../src/app/routes';
import { beginAnew } from '../testing/session';
import type { Doubt } from './doubts';
import { Line } from './line';
import { prove } from './proving';
import type { Start } from './starts';

/** At which each walk begins: prices that move with the clock are the same on all of them. */
const now = new Date();

const payslip = { documentName: 'Payslip.pdf', documentBase64String: 'JVBERi0xLjQ=', documentSize: 1 };

/** A customer is signed on, or a visitor has come. Gives the line to the bank, which may say one thing otherwise. */
export async function surround(
  { way, market }: Start,
  registry: DomainRegistry,
  doubt?: Doubt,
): Promise<Line> {
  TestBed.configureTestingModule({
    rethrowApplicationErrors: false,
    providers: [
      { provide: DomainRegistry, useValue: registry },
      { provide: PHONE, useExisting: BridgeService },
      provideRouter(routesAround(registry.routes)),
      provideLocationMocks(),
      {
        provide: ErrorHandler,
        useValue: { handleError: (error: unknown) => config.onUnhandledError?.(error) },
      },
    ],
  });
  keepStops();
  // Else a field that waits for a pause, or a price that is asked for again, would take its time.
  vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  const isVisitor = way.visitor === 'only';
  const customer = isVisitor ? undefined : (way.customer ?? 'demo');
  const bank = await startBankBeside({ market, customer, signedOn: !isVisitor });
  const line = new Line(bank, doubt);
  connect();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  vi.stubGlobal('fetch', line.fetch);
  // Nothing is sent twice here. For the record of a request that has never reached the bank, the app would wait in vain.
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([]);
  playPhone();
  TestBed.inject(StepUp).begin = (operation) => from(prove(operation));
  TestBed.inject(CommonService).setBizInformation(businessOf(marketNamed(market).bizCode));
  await firstValueFrom(TestBed.inject(RuleService).load());
  if (!isVisitor) {
    const profile = await firstValueFrom(TestBed.inject(Profiles).refreshed());
    TestBed.inject(AppStore)._setCustomerProfile(profile);
  }
  await exchangeKeys();
  return line;
}

/**
 * The stand-in, without the browser's own windows, files and database. What belongs to the app is replaced, not spied on:
 * Vitest keeps whatever it has spied on.
 */
function playPhone(): void {
  const kept = new Map<string, unknown>();
  vi.stubGlobal('nativeShell', { exec });
  vi.stubGlobal('open', () => null);
  vi.spyOn(records, 'get').mockImplementation((name) => Promise.resolve(kept.get(name)));
  vi.spyOn(records, 'set').mockImplementation((name, value) => Promise.resolve(kept.set(name, value)));
  TestBed.inject(DocumentPicker).pick = () => of(payslip);
}

/** The session outlives the app, and would keep all of it by what listens there. */
const stops: (() => void)[] = [];

function keepStops(): void {
  const { add } = Listeners.prototype;
  Listeners.prototype.add = function (listener) {
    const stop = add.call(this, listener);
    stops.push(stop);
    return stop;
  };
  stops.push(() => (Listeners.prototype.add = add));
}

/** Leaves the page as it was. */
export function clearAway(): void {
  beginAnew();
  for (const stop of stops.splice(0)) stop();
  vi.useRealTimers();
  vi.restoreAllMocks();
  localStorage.clear();
  sessionStorage.clear();
  for (const part of [document.head, document.body]) part.replaceChildren();
}
