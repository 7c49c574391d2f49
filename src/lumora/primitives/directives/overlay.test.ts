/*
 * Checks the notices of an overlay's opening and closing, their order and their target. The
 * subscription comes first so that neither is missed, and `detectChanges` is needed because
 * `ngAfterViewInit` sends the first and registers the second.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { NotificationService } from '#core/step-up/notification-service';
import { Overlay } from './overlay';

@Component({ imports: [Overlay], template: '<div lumoraUiuxOverlay></div>' })
class Sheet {}

it('tells of its coming and its going, once each', () => {
  const heard: unknown[] = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code, extras }) =>
    heard.push([code, extras]),
  );
  const sheet = TestBed.createComponent(Sheet);
  sheet.detectChanges();
  const target = (sheet.nativeElement as HTMLElement).firstElementChild;
  sheet.destroy();
  expect(heard).toEqual([
    [9818, { target }],
    [9819, { target }],
  ]);
});
