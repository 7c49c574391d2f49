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

// The zone's wrapper loses the methods of an observer that is a class, as that of the tests' document is.
globalThis.MutationObserver = Reflect.get(
  globalThis,
  '__zone_symbol__MutationObserver',
) as typeof MutationObserver;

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
