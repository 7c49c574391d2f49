/** The test bed of Angular, once for each thread. Components and services are compiled as the tests load them. */
import '@angular/compiler';
import 'zone.js';
import 'zone.js/testing';
import { NgModule, provideZoneChangeDetection } from '@angular/core';
import { getTestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';

// The zone's wrappers lose the methods of observers that are classes, as those of the tests' document are.
for (const name of ['IntersectionObserver', 'MutationObserver'])
  Reflect.set(globalThis, name, Reflect.get(globalThis, `__zone_symbol__${name}`));

@NgModule({ providers: [provideZoneChangeDetection()] })
class ZonedTestingModule {}

getTestBed().initTestEnvironment([BrowserTestingModule, ZonedTestingModule], platformBrowserTesting());
