/** The whole app, drawn in the test's own page, as the customer has it before him. */
import { setTimeout as pause } from 'node:timers/promises';
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { config, noop } from 'rxjs';
import { vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { AppService } from '#core/app/app-service';
import { Deeplinks } from '#core/app/deeplinks';
import type { DomainRegistry } from '#core/domains/registry';
import { ErrorNotices } from '#core/market/error-notices';
import { Failures } from '#lumora/engine/failures';
import { LayoutStack } from '#lumora/stack/layout-stack';
import { LumoraService } from '#lumora/stores/lumora-service';
import { PageRequests } from '../../src/app/page-requests';
import { Root } from '../../src/app/root';
import type { Doubt } from './doubts';
import type { Line } from './line';
import { Screen } from './screen';
import type { Start } from './starts';
import { clearAway, surround } from './surroundings';

/** Milliseconds by the app's own clock after which a page counts as one that waits for ever. */
const patience = 10_000;
/** Three of these are longer than any pause after which the app takes a text for typed. */
const shortWait = 300;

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

  private constructor(readonly line: Line) {
    TestBed.inject(LumoraService).toasts.subscribe(({ message }) => this.news.push(message));
    TestBed.inject(ErrorNotices).errors.subscribe(({ customTitle, customMessage, whereToLook }) => {
      const usual = whereToLook ? '(popup: the outcome is unknown)' : '(popup: something has gone wrong)';
      this.news.push(customTitle ?? customMessage ?? usual);
    });
    TestBed.inject(Failures).log = (_, error) => this.hear(error);
    config.onUnhandledError = (error) => this.hear(error);
    document.body.append(document.createElement('app'));
    this.framework.bootstrap(Root);
  }

  static async start(start: Start, registry: DomainRegistry, doubt?: Doubt): Promise<App> {
    const line = await surround(start, registry, doubt);
    TestBed.inject(PageRequests).listen();
    TestBed.inject(AppService).subscribeBack();
    line.begin();
    return new App(line);
  }

  async close(): Promise<void> {
    config.onUnhandledError = null;
    clearAway();
    await this.line.close();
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
    return new Screen(id || address, document.body);
  }

  /** What it has said beside its pages since the last question. */
  takeNews(): readonly string[] {
    return this.news.splice(0);
  }

  /** Until nothing is under way any longer. */
  async settle(): Promise<void> {
    const end = Date.now() + patience;
    for (let quiet = 0; ;) {
      if (Date.now() >= end) return void (this.givenUp = this.screen.page);
      await loaded();
      this.framework.tick();
      quiet = this.isBusy ? 0 : quiet + 1;
      // The third pause may have brought something, too.
      if (quiet > 3) return;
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
