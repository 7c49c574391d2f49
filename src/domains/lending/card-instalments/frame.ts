/*
 * Holds the outlet for the instalment screens, takes up no box of its own in the layout, and calls
 * stillBackButton once for each frame created.
 */
import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { stillBackButton } from '#core/app/still-back-button';

/** The frame of the screens. */
@Component({
  selector: 'eppbooking',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  styles: ':host { display: contents; }',
})
export class EppBooking {
  constructor() {
    stillBackButton();
  }
}
