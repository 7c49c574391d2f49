/** Draws a page's blocks on a stage that only notes what it is asked. */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { vi } from 'vitest';
import type { PageDocument } from '#core/domains/page';
import { DomainRegistry } from '#core/domains/registry';
import { AppUtils } from '#core/market/app-utils';
import { startApp, type World } from '#core/testing/screen';
import { designSystem } from '../domain';
import { Stage } from '../engine/stage';
import type { PreparedWidget } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import { BareFrame } from './bare-frame';
import { Cell, SampleFdm, shelf } from './sample';

/**
 * Wraps a thing as the kind of loader that a domain lists. The promise is already resolved, yet
 * its value still comes a microtask later.
 */
const lazy =
  <Thing>(thing: Thing) =>
  () =>
    Promise.resolve(thing);

/** Starts an app that has the samples and these pages. */
export async function startEngine(pages: Readonly<Record<string, PageDocument>> = {}, world: World = {}) {
  // Each `showSplash` returns this same spy, so a test can tell whether the splash was taken away
  // again.
  const hideSplash = vi.fn();
  const stage = {
    isEmpty: false,
    show: vi.fn<Stage['show']>(),
    stay: vi.fn(),
    back: vi.fn(),
    closeDrawer: vi.fn(),
    leaveRoad: vi.fn(),
    closeAllDrawer: vi.fn(),
    expandAll: vi.fn(),
    showScreen: vi.fn(),
    closeScreens: vi.fn(),
    answer: vi.fn(),
    handlingDeeplinkAndDrop: vi.fn(),
    showSplash: vi.fn(() => hideSplash),
  } satisfies Stage;
  const samples = {
    name: 'samples',
    widgets: { 'test-cell': lazy(Cell) },
    providers: { Sample: lazy(SampleFdm) },
    store: { testShelf: lazy(shelf) },
    pages: Object.fromEntries(Object.entries(pages).map(([id, page]) => [id, lazy(page)])),
  };
  // Has to come before anything is injected: a test module cannot be configured once it has been
  // instantiated.
  TestBed.configureTestingModule({
    providers: [
      { provide: DomainRegistry, useValue: new DomainRegistry([designSystem, samples]) },
      { provide: Stage, useValue: stage },
    ],
  });
  const app = startApp(world);
  // Only watches: without a mock implementation, the spy still calls the real `notifyError`.
  const popup = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  // Brings the slice `testShelf` with its content as well, which is why tests may dispatch to it
  // straight afterwards.
  const sample = (await firstValueFrom(TestBed.inject(FdmApiService).load('Sample'))) as SampleFdm;
  return { ...app, stage, hideSplash, popup, sample };
}

/** Shows the first page. `settle` waits for what is under way, and for its drawing. */
export async function showPage(first: PageDocument, second?: PageDocument) {
  // The second page is only registered, so that a test can go there; without one, the spread adds
  // nothing.
  const app = await startEngine({ 'test-first': first, ...(second && { 'test-second': second }) });
  const fixture = TestBed.createComponent(BareFrame);
  // The runner is the component's own, so the fixture must exist before the page is admitted, and
  // the blocks must be set before `autoDetectChanges` draws for the first time.
  const page = await firstValueFrom(fixture.componentInstance.runner.admit('test-first'));
  fixture.componentInstance.blocks = page.preparedWidgets as readonly PreparedWidget[];
  fixture.autoDetectChanges();

  const element = fixture.nativeElement as HTMLElement;
  // A timer runs after the promise callbacks already queued, and the 10 milliseconds leave room
  // for short timers too.
  const settle = () => new Promise((resolve) => setTimeout(resolve, 10));
  // Looks afresh on each call and leaves out buttons hidden by themselves or by an ancestor. If
  // the first of three is hidden, `tap(0)` clicks the second.
  const buttons = () =>
    [...element.querySelectorAll('button')].filter((one) => !one.closest('.d-none, [hidden]'));
  return {
    ...app,
    fixture,
    element,
    settle,
    /** The texts of the buttons in sight. */
    shown: () => buttons().map(({ textContent }) => textContent),
    async tap(index = 0) {
      // An index beyond the buttons in sight clicks nothing and raises no error.
      buttons()[index]?.click();
      await settle();
    },
    async answer(value: unknown) {
      // Reaches only calls that are already subscribed, so tap first where the tap makes the call.
      app.sample.answers.next(value);
      await settle();
    },
  };
}
