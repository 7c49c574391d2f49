/*
 * Loads a component on demand and renders it once its promise resolves, with no box of its own in
 * the layout. The loader is an input, so it is called on init, when inputs are set.
 */
import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, inject, Input, type OnInit, type Type } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';

/** Something that a screen shows without waiting for it. */
@Component({
  selector: 'lazy-part',
  imports: [AsyncPipe, NgComponentOutlet],
  template: '<ng-container [ngComponentOutlet]="part | async" />',
  styles: ':host { display: contents; }',
})
export class LazyPart implements OnInit {
  private readonly utils = inject(AppUtils);

  @Input({ required: true }) load!: () => Promise<Type<unknown>>;
  part: Promise<Type<unknown> | null> = Promise.resolve(null);

  ngOnInit(): void {
    // A failed load is reported and becomes null, for which the outlet renders nothing, so the
    // screen around it stays usable.
    this.part = this.load().catch((error: object) => {
      this.utils.notifyError(error);
      return null;
    });
  }
}
