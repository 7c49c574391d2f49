/** The app with a customer signed on, or with a visitor, in front of a bank that may say one thing otherwise. */
import { setTimeout as pause } from 'node:timers/promises';
import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { config, firstValueFrom, from, of } from 'rxjs';
import { vi } from 'vitest';
import { businessOf } from '#base/business';
import { DocumentPicker } from '#business/document-picker';
import { Profiles } from '#core/app/profiles';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { rsData } from '#core/calls/reply';
import { PHONE } from '#core/device/phone';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { ErrorNotices } from '#core/market/error-notices';
import { RuleService } from '#core/market/rule-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { Failures } from '#lumora/engine/failures';
import { Shell } from '#lumora/shell/shell';
import { LumoraService } from '#lumora/stores/lumora-service';
import { UndrawnPages } from '#lumora/testing/undrawn-pages';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { codeByMessage, longCodeByMessage } from '#stand-ins/bank/code-by-message';
import { marketNamed } from '#stand-ins/bank/markets';
import { exec } from '#stand-ins/phone/exec';
import { beginAnew } from '../testing/session';
import type { Doubt } from './doubts';
import { Line } from './line';
import type { Start } from './starts';
import { type Texts, textsOf, visitorOn } from './visitor';

/** Milliseconds after which a page counts as one that waits for ever. */
const patience = 10_000;
/** Three of these are longer than any pause after which the app takes a text for typed. */
const shortWait = 300;

/** At which each walk begins. */
const now = new Date();

const document = { documentName: 'Payslip.pdf', documentBase64String: 'JVBERi0xLjQ=', documentSize: 1 };

export class App {
  /** Mistakes in its own code. */
  readonly errors: string[] = [];
  private readonly news: string[] = [];
  /** It has led to a screen that is no design-system page. */
  hasLeft = false;
  readonly pages: UndrawnPages;

  private constructor(
    readonly line: Line,
    private readonly bank: BankBeside,
    /** What its user types in fields of these names. */
    readonly texts: Texts,
  ) {
    TestBed.inject(LumoraService).toasts.subscribe(({ message }) => this.news.push(message));
    TestBed.inject(ErrorNotices).errors.subscribe(({ customTitle, customMessage, whereToLook }) => {
      const usual = whereToLook ? '(popup: the outcome is unknown)' : '(popup: something has gone wrong)';
      this.news.push(customTitle ?? customMessage ?? usual);
    });
    vi.spyOn(TestBed.inject(Failures), 'log').mockImplementation((_, error) => this.hear(error));
    config.onUnhandledError = (error) => this.hear(error);
    this.pages = new UndrawnPages((address) => {
      this.hasLeft = true;
      this.news.push(`(leaves for "${address}")`);
    });
  }

  static async start({ way, market }: Start, registry: DomainRegistry, doubt?: Doubt): Promise<App> {
    beginAnew();
    vi.restoreAllMocks();
    localStorage.clear();
    sessionStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        { provide: DomainRegistry, useValue: registry },
        { provide: PHONE, useExisting: BridgeService },
        // It would draw the sheets.
        { provide: Shell, useValue: {} },
        {
          provide: ErrorHandler,
          useValue: { handleError: (error: unknown) => config.onUnhandledError?.(error) },
        },
      ],
    });
    // Else a field that waits for a pause, or a price that is asked for again, would take its time.
    // And prices, which move with the clock, would differ from walk to walk.
    const toFake = ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] as const;
    vi.useFakeTimers({ now, toFake: [...toFake] });
    const isVisitor = way.visitor === 'only';
    const customer = isVisitor ? undefined : (way.customer ?? 'demo');
    const bank = startAppAt(await startBankBeside({ market, customer, signedOn: !isVisitor }));
    const line = new Line(bank, doubt);
    vi.stubGlobal('fetch', line.fetch);
    vi.stubGlobal('nativeShell', { exec });
    vi.stubGlobal('open', () => null);
    vi.spyOn(TestBed.inject(StepUp), 'begin').mockImplementation((operation) => from(prove(operation)));
    vi.spyOn(TestBed.inject(DocumentPicker), 'pick').mockReturnValue(of(document));
    TestBed.inject(CommonService).setBizInformation(businessOf(marketNamed(market).bizCode));
    await firstValueFrom(TestBed.inject(RuleService).load());
    if (!isVisitor)
      TestBed.inject(AppStore)._setCustomerProfile(
        await firstValueFrom(TestBed.inject(Profiles).refreshed()),
      );
    line.begin();
    return new App(line, bank, isVisitor ? textsOf(bank.customer(visitorOn(way))) : []);
  }

  close(): Promise<void> {
    config.onUnhandledError = null;
    vi.useRealTimers();
    return this.bank.close();
  }

  /** What it has said beside its pages since the last question. */
  takeNews(): readonly string[] {
    return this.news.splice(0);
  }

  /** Until nothing is under way any longer. */
  async settle(): Promise<void> {
    const end = performance.now() + patience;
    for (let quiet = 0; quiet < 3 && performance.now() < end;) {
      this.pages.tick();
      await pause(2);
      quiet = this.line.isBusy || this.pages.isBusy ? 0 : quiet + 1;
      // What is under way is no faster than usual, and has to come before its time is up.
      await vi.advanceTimersByTimeAsync(quiet > 0 ? shortWait : 2);
    }
  }

  /** Not what has become of a call, nor of the pictures and scripts that the page's document looks for. */
  private hear(error: unknown): void {
    if (!(error instanceof Error) || 'code' in error) return;
    if (/^(?:Type|Reference|Range|Syntax)?Error$/.test(error.name))
      this.errors.push(`${error.name}: ${error.message}`);
  }
}

/** The customer gives the bank each code that it asks for, as its message says. */
async function prove(operation: Parameters<StepUp['begin']>[0]): Promise<boolean> {
  const controller = TestBed.inject(AppController);
  const asked = rsData(await firstValueFrom(controller.call('interdiction/start', { body: operation })));
  let { challenge } = asked;
  if (challenge?.type === 'DIGIPASS') {
    const body = { id: challenge.id ?? '', way: 'OTP' } as const;
    ({ challenge } = rsData(await firstValueFrom(controller.call('interdiction/change', { body }))));
  }
  const { id, option } = challenge ?? {};
  const code = option === 'DEFAULT_MFA_OTP_10' ? longCodeByMessage : codeByMessage;
  if (id) rsData(await firstValueFrom(controller.call('interdiction/answer', { body: { id, code } })));
  return true;
}
