/** What belongs to the page, which all tests share, begins anew after each. */
import './test-bed';
import { TestBed } from '@angular/core/testing';
import { afterEach } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';

export function beginAnew(): void {
  TestBed.resetTestingModule();
  session.end({ reason: 'endedByBank', by: 'container' });
  session.bankHasHeard();
  screenOwner.giveTo('container');
}

afterEach(beginAnew);
