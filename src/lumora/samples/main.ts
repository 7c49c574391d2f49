/**
 * The page of samples, for developers and browser tests: "?group=button" shows one file's, "&theme=brimlow" in a
 * theme. Templates are compiled in the browser, which keeps the build to a second or two.
 */
import '@angular/compiler';
import 'zone.js';
import { provideZoneChangeDetection } from '@angular/core';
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

async function start(asked: URLSearchParams): Promise<void> {
  const group = asked.get('group') ?? undefined;
  const exported = Object.values((await files.get(group ?? '')?.()) ?? {});
  // A file also exports the components that it makes for its samples.
  const samples = exported.filter((one) => 'cases' in one);
  document.body.classList.add(`lumora-theme-${asked.get('theme') ?? 'default'}`);
  await bootstrapApplication(SamplePage, {
    providers: [
      provideZoneChangeDetection(),
      provideRouter([], withDisabledInitialNavigation()),
      { provide: SHOWN, useValue: { groups: [...files.keys()].sort(), group, samples } },
    ],
  });
}

void start(new URLSearchParams(location.search));
