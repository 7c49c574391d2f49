/*
 * Draws the icon for one of two kinds of biometrics, by looking up its path in a table and binding
 * that to a single SVG. The colour is that of the surrounding text.
 */
import { Component, Input } from '@angular/core';

export type BiometricKind = 'faceid' | 'touchid';

/** Strokes on a square of 24. */
const drawings: Readonly<Record<BiometricKind, string>> = {
  faceid:
    'M3 8V5a2 2 0 0 1 2-2h3M16 3h3a2 2 0 0 1 2 2v3M21 16v3a2 2 0 0 1-2 2h-3M8 21H5a2 2 0 0 1-2-2v-3M8.5 9v1.5M15.5 9v1.5M12 9v4h-1M8.5 15.5a5 5 0 0 0 7 0',
  touchid:
    'M5 9a8 8 0 0 1 14 0M3.5 14a9 9 0 0 1 .2-2.5M20.5 12v2.5M7 18.5c.6-1.3 1-2.8 1-4.5a4 4 0 0 1 8 0c0 1.8-.2 3.5-.7 5M12 14c0 2.6-.6 5-1.8 7',
};

@Component({
  selector: 'biometric-icon',
  template: '<svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="drawings[kind]" /></svg>',
  styles: `
    svg {
      width: 1.5rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.75;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class BiometricIcon {
  @Input() kind: BiometricKind = 'touchid';
  /**
   * A template reaches only members of its class, so the table is repeated here.
   */
  readonly drawings = drawings;
}
