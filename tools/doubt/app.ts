/** The whole app, drawn in the test's own page: a customer is signed on, or a visitor has come, and the bank may say one thing otherwise. */
import { setTimeout as pause } from 'node:timers/promises';
import { provideLocationMocks } from '@angular/common/testing';
import { ApplicationRef, ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { config, firstValueFrom, from, noop, of } from 'rxjs';
import { vi } from 'vitest';
import { businessOf } from '#base/business';
import { screenOwner } from '#base/screen-owner';
import { DocumentPicker } from '#business/document-picker';
import { AppService } from '#core/app/app-service';
import { Deeplinks } from '#core/app/deeplinks';
import { Profiles } from '#core/app/profiles';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { ErrorNotices } from '#core/market/error-notices';
import { RuleService } from '#core/market/rule-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { Failures } from '#lumora/engine/failures';
import { LayoutStack } from '#lumora/stack/layout-stack';
import { LumoraService } from '#lumora/stores/lumora-service';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { marketNamed } from '#stand-ins/bank/markets';
import { exec } from '#stand-ins/phone/exec';
import { records } from '#stand-ins/phone/records';
import { exchangeKeys } from '#stand-ins/phone/secrets';
import { PageRequests } from '../../src/app/page-requests';
import { Root } from '../../src/app/root';
import { routesAround } from '../../src/app/routes';
import { beginAnew } from '../testing/session';
import type { Doubt } from './doubts';
import { Line } from './line';
import { prove } from './proving';
import { Screen } from './screen';
import type { Start } from './starts';

/** Milliseconds by the app's own clock after which a page counts as one that waits for ever. */
const patience = 10_000;
/** Three of these are longer than any pause after which the app takes a text for typed. */
const shortWait = 300;

/** At which each walk begins: prices that move with the clock are the same on all of them. */
const now = new Date();

/** Of the test. */
const page = document;

const payslip = { documentName: 'Payslip.pdf', documentBase64String: 'JVBERi0xLjQ=', documentSize: 1 };

/** Until there is all that the app wants to run. */
async function loaded(): Promise<void> {
  let isLoading = true;
  void vi.dynamicImportSettled().then(() => (isLoading = false));
  while (isLoading) {
    // The zone may leave something for its next task. As long as the clock stands still, there would be none.
    const { invoke } = Zone.current.scheduleMacroTask('turn', noop, undefined, noop);
    (invoke as () => void)();
    await pause(1);
  }
}

export class App {
  /** Mistakes in its own code. */
  readonly errors: string[] = [];
  private readonly news: string[] = [];
  /** The page on which he has waited in vain. */
  private givenUp?: string;
  private readonly router = TestBed.inject(Router);
  private readonly framework = TestBed.inject(ApplicationRef);

  private constructor(
    readonly line: Line,
    private readonly bank: BankBeside,
  ) {
    TestBed.inject(LumoraService).toasts.subscribe(({ message }) => this.news.push(message));
    TestBed.inject(ErrorNotices).errors.subscribe(({ customTitle, customMessage, whereToLook }) => {
      const usual = whereToLook ? '(popup: the outcome is unknown)' : '(popup: something has gone wrong)';
      this.news.push(customTitle ?? customMessage ?? usual);
    });
    vi.spyOn(TestBed.inject(Failures), 'log').mockImplementation((_, error) => this.hear(error));
    config.onUnhandledError = (error) => this.hear(error);
    page.body.append(page.createElement('app'));
    this.framework.bootstrap(Root);
  }

  static async start({ way, market }: Start, registry: DomainRegistry, doubt?: Doubt): Promise<App> {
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
    // Else a field that waits for a pause, or a price that is asked for again, would take its time.
    vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
    const isVisitor = way.visitor === 'only';
    const customer = isVisitor ? undefined : (way.customer ?? 'demo');
    const bank = await startBankBeside({ market, customer, signedOn: !isVisitor });
    const line = new Line(bank, doubt);
    startApp().route.mockRestore();
    vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
    vi.stubGlobal('fetch', line.fetch);
    vi.stubGlobal('nativeShell', { exec });
    vi.stubGlobal('open', () => null);
    const kept = new Map<string, unknown>();
    vi.spyOn(records, 'get').mockImplementation((name) => Promise.resolve(kept.get(name)));
    vi.spyOn(records, 'set').mockImplementation((name, value) => Promise.resolve(kept.set(name, value)));
    vi.spyOn(TestBed.inject(StepUp), 'begin').mockImplementation((operation) => from(prove(operation)));
    vi.spyOn(TestBed.inject(DocumentPicker), 'pick').mockReturnValue(of(payslip));
    TestBed.inject(CommonService).setBizInformation(businessOf(marketNamed(market).bizCode));
    await firstValueFrom(TestBed.inject(RuleService).load());
    if (!isVisitor) {
      const profile = await firstValueFrom(TestBed.inject(Profiles).refreshed());
      TestBed.inject(AppStore)._setCustomerProfile(profile);
    }
    await exchangeKeys();
    TestBed.inject(PageRequests).listen();
    TestBed.inject(AppService).subscribeBack();
    line.begin();
    return new App(line, bank);
  }

  /** Leaves the page as it was. */
  async close(): Promise<void> {
    config.onUnhandledError = null;
    beginAnew();
    vi.useRealTimers();
    vi.restoreAllMocks();
    localStorage.clear();
    sessionStorage.clear();
    for (const part of [page.head, page.body]) part.replaceChildren();
    await this.bank.close();
  }

  follow({ key, params, visitor }: Start['way']): void {
    const deeplinks = TestBed.inject(Deeplinks);
    deeplinks.open({ key, params }, visitor !== undefined).catch((error: unknown) => deeplinks.giveUp(error));
  }

  /** By the phone's own button, of which what lies on top hears first. */
  goBack(): void {
    this.screen.top.dispatchEvent(new KeyboardEvent('keydown', { key: 'F2', bubbles: true }));
  }

  get screen(): Screen {
    const address = this.router.url.replace(/\?.*/, '');
    const id = address === '/lumora' && TestBed.inject(LayoutStack).top()?.current()?.page.id;
    return new Screen(id || address, page.body);
  }

  /** What it has said beside its pages since the last question. */
  takeNews(): readonly string[] {
    return this.news.splice(0);
  }

  /** Until nothing is under way any longer. */
  async settle(): Promise<void> {
    const end = Date.now() + patience;
    for (let quiet = 0; quiet < 3;) {
      if (Date.now() >= end) return void (this.givenUp = this.screen.page);
      await loaded();
      this.framework.tick();
      quiet = this.isBusy ? 0 : quiet + 1;
      // What is under way is no faster than usual, and has to come before its time is up.
      await vi.advanceTimersByTimeAsync(this.line.isBusy ? 1 : shortWait);
    }
  }

  /** The legacy pages are none of the container's: he waits for nothing there. */
  private get isBusy(): boolean {
    const { line, router, screen } = this;
    const isDrawing = screenOwner.showsContainer && screen.page !== this.givenUp && screen.isBusy;
    return line.isBusy || router.currentNavigation() !== null || isDrawing;
  }

  /** Not what has become of a call, nor of the pictures and scripts that the page's document looks for. */
  private hear(error: unknown): void {
    if (!(error instanceof Error) || 'code' in error) return;
    if (/^(?:Type|Reference|Range|Syntax)?Error$/.test(error.name))
      this.errors.push(`${error.name}: ${error.message}`);
  }
}
