/*
 * Draws the line icon of a security feature on a round, tinted ground, with the path taken from a
 * fixed table by name. The sizes are in em, so the picture class enlarges circle and drawing
 * together by raising the font size: with a root size of 16px, 2.5rem is 40px and the circle 110px
 * wide.
 */
import { Component, Input } from '@angular/core';
import type { Feature } from '../security-features';
import type { Biometrics } from '../sign-on-ways';

/**
 * The general biometrics gives way to its concrete kinds. Since drawings is a Record over this
 * type, a new feature without a drawing doesn't compile.
 */
export type Icon = Exclude<Feature, 'biometrics'> | Biometrics;

/**
 * One drawing for both touchId and fingerprint.
 */
const finger =
  'M5 9a8 8 0 0 1 14 0M3.5 14a9 9 0 0 1 .2-2.5M20.5 12v2.5M7 18.5c.6-1.3 1-2.8 1-4.5a4 4 0 0 1 8 0c0 1.8-.2 3.5-.7 5M12 14c0 2.6-.6 5-1.8 7';

/** Strokes on a square of 24. */
const drawings: Readonly<Record<Icon, string>> = {
  faceId:
    'M3 8V5a2 2 0 0 1 2-2h3M16 3h3a2 2 0 0 1 2 2v3M21 16v3a2 2 0 0 1-2 2h-3M8 21H5a2 2 0 0 1-2-2v-3M8.5 9v1.5M15.5 9v1.5M12 9v4h-1M8.5 15.5a5 5 0 0 0 7 0',
  touchId: finger,
  fingerprint: finger,
  push: 'M6 16V10.5a6 6 0 0 1 12 0V16l1.5 2h-15zM10 21h4',
  softToken:
    'M7 5a2 2 0 0 1 2-2h6a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H9a2 2 0 0 1-2-2zM10 11.5h4v3.5h-4zM10.7 11.5V10a1.3 1.3 0 0 1 2.6 0v1.5',
};

/** A feature as a round sign. With the class "picture" it is the picture of a page. */
@Component({
  selector: 'feature-icon',
  template: '<svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="drawings[icon]" /></svg>',
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      width: 2.75em;
      height: 2.75em;
      border-radius: 50%;
      background: var(--brand-soft);
      color: var(--action);
    }

    :host(.picture) {
      justify-self: center;
      font-size: 2.5rem;
    }

    svg {
      width: 1.5em;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.75;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class FeatureIcon {
  @Input({ required: true }) icon!: Icon;
  /**
   * Templates reach only members of the class, so the constant is exposed as a field.
   */
  readonly drawings = drawings;
}
