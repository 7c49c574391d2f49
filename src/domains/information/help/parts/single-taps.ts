import { Directive, ElementRef, inject } from '@angular/core';

/** Milliseconds after a tap in which another one is a slip of the finger. */
const slip = 225;

/** Runs on from page to page: what a tap has brought under the finger isn't chosen by its echo. */
// eslint-disable-next-line state/none-in-modules -- A time says nothing of any customer.
let lastTap = -Infinity;

/** Takes one tap where a hurried finger taps twice. */
@Directive({ selector: '[single-taps]' })
export class SingleTaps {
  constructor() {
    const take = (tap: Event) => {
      if (tap.timeStamp - lastTap >= slip) {
        lastTap = tap.timeStamp;
      } else {
        tap.preventDefault();
        tap.stopPropagation();
      }
    };
    // Before the rows inside hear of it.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', take, {
      capture: true,
    });
  }
}
