// Components and services are compiled as the tests load them.
import '@angular/compiler';
import 'zone.js';
import 'zone.js/testing';
import { NgModule, provideZoneChangeDetection } from '@angular/core';
import { getTestBed, TestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';
import { afterEach } from 'vitest';

@NgModule({ providers: [provideZoneChangeDetection()] })
class ZonedTestingModule {}

getTestBed().initTestEnvironment([BrowserTestingModule, ZonedTestingModule], platformBrowserTesting());
afterEach(() => TestBed.resetTestingModule());
