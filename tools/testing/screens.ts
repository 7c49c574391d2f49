// Components and services are compiled as the tests load them.
import '@angular/compiler';
import 'zone.js';
import 'zone.js/testing';
import { NgModule, provideZoneChangeDetection } from '@angular/core';
import { getTestBed, TestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';
import { afterEach } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';

// The zone's wrappers lose the methods of observers that are classes, as those of the tests' document are.
for (const name of ['IntersectionObserver', 'MutationObserver'])
  Reflect.set(globalThis, name, Reflect.get(globalThis, `__zone_symbol__${name}`));

@NgModule({ providers: [provideZoneChangeDetection()] })
class ZonedTestingModule {}

getTestBed().initTestEnvironment([BrowserTestingModule, ZonedTestingModule], platformBrowserTesting());
afterEach(() => {
  TestBed.resetTestingModule();
  // They are the page's, which all tests of a file share.
  session.end({ reason: 'endedByBank', by: 'container' });
  session.bankHasHeard();
  screenOwner.giveTo('container');
});
