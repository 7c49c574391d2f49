/**
 * The test bed of Angular. `withTestBed` brings it to the files that need it. Components and services are compiled as
 * these load them.
 */
import '@angular/compiler';
import 'zone.js';
import 'zone.js/testing';
import { NgModule, provideZoneChangeDetection } from '@angular/core';
import { getTestBed, TestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';
import { afterEach } from 'vitest';

// The zone's wrappers lose the methods of observers that are classes, as those of the tests' document are.
for (const name of ['IntersectionObserver', 'MutationObserver'])
  Reflect.set(globalThis, name, Reflect.get(globalThis, `__zone_symbol__${name}`));

@NgModule({ providers: [provideZoneChangeDetection()] })
class ZonedTestingModule {}

getTestBed().initTestEnvironment([BrowserTestingModule, ZonedTestingModule], platformBrowserTesting());
afterEach(() => void TestBed.resetTestingModule());
