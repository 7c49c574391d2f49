// Components and services are compiled as the tests load them.
import '@angular/compiler';
import 'zone.js';
import 'zone.js/testing';
import { getTestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';
import { provideZoneChangeDetection, NgModule } from '@angular/core';

@NgModule({ providers: [provideZoneChangeDetection()] })
class ZonedTestingModule {}

getTestBed().initTestEnvironment([BrowserTestingModule, ZonedTestingModule], platformBrowserTesting());
