/** One page of rows, drawn by the engine and written by hand. `measure()` answers the times, in milliseconds. */
import '@angular/compiler';
import 'zone.js';
import {
  type ApplicationRef,
  Component,
  type ComponentRef,
  createComponent,
  enableProdMode,
  provideZoneChangeDetection,
  type Type,
} from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideRouter, withDisabledInitialNavigation } from '@angular/router';
import { BehaviorSubject, firstValueFrom } from 'rxjs';
import type { PageDocument } from '#core/domains/page';
import { DomainRegistry } from '#core/domains/registry';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { back, block, page } from '../../builders';
import type { Source } from '../../builders/sources';
import { designSystem } from '../../domain';
import { Stage } from '../../engine/stage';
import type { PreparedWidget } from '../../metadata/prepare';
import { LabelIconGroupV2 } from '../../widgets/rows/label-icon-group-v2/label-icon-group-v2';
import { BareFrame } from '../bare-frame';

export interface Figures {
  readonly byHand: number;
  readonly byEngine: number;
  /** One changed value, by the number of widgets on the page. */
  readonly rebinding: Readonly<Record<number, number>>;
}

declare global {
  interface Window {
    measure?: typeof measure;
    drawList?: typeof drawList;
  }
}

const size = 200;
const sizes = [20, size, 2000];
const row = (index: number) => ({ title: `Account ${index}`, desc: 'Available today', value: `${index}.00` });
const rows = Array.from({ length: Math.max(...sizes) }, (_, index) => new BehaviorSubject(row(index)));

@Component({
  imports: [LabelIconGroupV2],
  template: `
    @for (row of rows; track $index) {
      <lumora-widget-basic-v2-label-icon-group
        [imageIcon]="'wallet'"
        [title]="row.title"
        [desc]="row.desc"
        [value]="row.value"
        (events)="taps = taps + 1"
      />
    }
  `,
})
class ByHand {
  protected readonly rows = rows.slice(0, size).map(({ value }) => value);
  protected taps = 0;
}

/** The engine's hardest case: each widget is a block with a method of its own, here named by its number. */
const pageOf = (length: number): PageDocument =>
  page({
    blocks: Array.from({ length }, (_, index) =>
      block('v2-label-icon-group', {
        from: `Rows:${index}` as Source<ReturnType<typeof row>>,
        set: { imageIcon: 'wallet' },
        on: { labelClicked: back },
      }),
    ),
  });

const list = page({
  blocks: [
    block('v2-label-icon-group', {
      from: 'Rows:all' as Source<readonly ReturnType<typeof row>[]>,
      set: { imageIcon: 'wallet' },
      on: { labelClicked: back },
    }),
  ],
});

let listed = 0;

class Rows {
  readonly all = () => rows.slice(0, listed).map(({ value }) => value);

  constructor() {
    Object.assign(
      this,
      rows.map((values) => () => values),
    );
  }
}

function attach<Page>(app: ApplicationRef, type: Type<Page>): ComponentRef<Page> {
  const made = createComponent(type, { environmentInjector: app.injector });
  document.body.append(made.location.nativeElement as HTMLElement);
  app.attachView(made.hostView);
  return made;
}

/** From the page's id: its preparation counts. */
async function drawByEngine(app: ApplicationRef, pageId: number | 'list'): Promise<ComponentRef<unknown>> {
  const frame = attach(app, BareFrame);
  const { preparedWidgets } = await firstValueFrom(frame.instance.runner.admit(String(pageId)));
  frame.instance.blocks = preparedWidgets as readonly PreparedWidget[];
  return frame;
}

/** Until the browser has laid the page out, with all its widgets. */
async function time(app: ApplicationRef, draw: () => Promise<ComponentRef<unknown>>): Promise<number> {
  await new Promise(requestAnimationFrame);
  const start = performance.now();
  const drawn = await draw();
  app.tick();
  document.body.getBoundingClientRect();
  const taken = performance.now() - start;
  expectText(row(size - 1).title);
  drawn.destroy();
  return taken;
}

/** The scripts' share: laying a longer page out again is the browser's affair. */
async function timeRebinding(app: ApplicationRef, length: number): Promise<number> {
  const changes = 2000;
  const drawn = await drawByEngine(app, length);
  app.tick();
  const start = performance.now();
  for (let change = 1; change <= changes; change++) {
    rows[0]?.next({ ...row(0), value: `${length}/${change}` });
    await Promise.resolve();
    app.tick();
  }
  const taken = performance.now() - start;
  expectText(`${length}/${changes}`);
  drawn.destroy();
  return taken / changes;
}

function expectText(text: string): void {
  if (!document.body.textContent.includes(text)) throw new Error(`"${text}" was not drawn`);
}

async function startApp(): Promise<ApplicationRef> {
  enableProdMode();
  const pages = Object.fromEntries(sizes.map((length) => [length, () => Promise.resolve(pageOf(length))]));
  const own = {
    name: 'benchmark',
    pages: { ...pages, list: () => Promise.resolve(list) },
    providers: { Rows: () => Promise.resolve(Rows) },
  };
  const app = await createApplication({
    providers: [
      provideZoneChangeDetection(),
      provideRouter([], withDisabledInitialNavigation()),
      { provide: DomainRegistry, useValue: new DomainRegistry([designSystem, own]) },
      { provide: Stage, useValue: {} },
    ],
  });
  // There is no bank that could serve a page.
  const lumora = { defaultSchemaStrategy: true };
  app.injector.get(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora }));
  return app;
}

async function measure(): Promise<Figures> {
  const app = await startApp();

  // In turns, so that both meet the same machine. The best run of each is the least disturbed.
  const [byHand, byEngine]: [number[], number[]] = [[], []];
  while (byHand.length < 15) {
    byHand.push(await time(app, () => Promise.resolve(attach(app, ByHand))));
    byEngine.push(await time(app, () => drawByEngine(app, size)));
  }
  const rebinding: Record<number, number> = {};
  for (const length of [size, ...sizes]) rebinding[length] = await timeRebinding(app, length);
  return { byHand: Math.min(...byHand), byEngine: Math.min(...byEngine), rebinding };
}

let listing: Promise<ApplicationRef> | undefined;

/** One block that lists so many rows. Settles once the last is there. The first list has the components compiled. */
async function drawList(length: number): Promise<void> {
  listed = length;
  const app = await (listing ??= startApp());
  const drawn = document.getElementsByTagName('lumora-list-row');
  const wanted = drawn.length + length;
  await drawByEngine(app, 'list');
  app.tick();
  while (drawn.length < wanted) await new Promise(requestAnimationFrame);
}

Object.assign(window, { measure, drawList });
