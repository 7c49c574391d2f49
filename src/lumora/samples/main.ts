/**
 * The page of samples, for developers and browser tests: "?group=button" shows one file's, "&theme=brimlow" in a
 * theme. Templates are compiled in the browser, which keeps the build to a second or two.
 */
import '@angular/compiler';
import 'zone.js';
import { type ApplicationRef, provideZoneChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, withDisabledInitialNavigation } from '@angular/router';
import { SamplePage, SHOWN } from './page';
import type { Samples } from './sample';

const files = new Map(
  Object.entries(import.meta.glob<Record<string, Samples>>('../../**/*.samples.ts')).map(([path, load]) => [
    path.replace(/.*\/|\.samples\.ts/g, ''),
    load,
  ]),
);

const asked = new URLSearchParams(location.search);
document.body.classList.add(`lumora-theme-${asked.get('theme') ?? 'default'}`);

let app: ApplicationRef | undefined;

async function show(group?: string): Promise<void> {
  const exported = Object.values((await files.get(group ?? '')?.()) ?? {});
  // A file also exports the components that it makes for its samples.
  const samples = exported.filter((one) => 'cases' in one);
  app?.destroy();
  // The last one has taken its place along.
  if (!document.querySelector('app')) document.body.prepend(document.createElement('app'));
  app = await bootstrapApplication(SamplePage, {
    providers: [
      provideZoneChangeDetection(),
      provideRouter([], withDisabledInitialNavigation()),
      { provide: SHOWN, useValue: { groups: [...files.keys()].sort(), group, samples } },
    ],
  });
}

void show(asked.get('group') ?? undefined);
// Loading the compiler takes longer than most samples do, so tests look at one group after another in the same page.
addEventListener('hashchange', () => {
  const group = location.hash.slice(1);
  if (files.has(group)) void show(group);
});
