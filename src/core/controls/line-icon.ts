/*
 * Draws an icon by looking its name up in a table of SVG path data and binding the result to the
 * one path of a fixed 24 by 24 view box. The keys of that table are also the type of the names, so
 * a drawing and its name are added in one place. Size follows the font size and colour follows the
 * text, which lets a host style an icon without touching the drawing.
 */
import { Component, Input } from '@angular/core';

/**
 * Shared by `touchId` and `fingerprint`, so both names show the same picture and a change here
 * alters both. Each `M` lifts the pen, which is how one path element holds several separate
 * strokes.
 */
const finger =
  'M5 9a8 8 0 0 1 14 0M3.5 14a9 9 0 0 1 .2-2.5M20.5 12v2.5M7 18.5c.6-1.3 1-2.8 1-4.5a4 4 0 0 1 8 0c0 1.8-.2 3.5-.7 5M12 14c0 2.6-.6 5-1.8 7';

/** Strokes on a square of 24. */
const drawings = {
  back: 'm15 5-7 7 7 7',
  close: 'm6 6 12 12M18 6 6 18',
  onward: 'm9 5 7 7-7 7',
  backspace: 'M9 5h11a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H9l-6-7zM11 9.5l5 5m0-5-5 5',
  tick: 'm5 12.5 4.5 4.5L19 7.5',
  search: 'm20 20-4.5-4.5M4 10.5a6.5 6.5 0 1 0 13 0 6.5 6.5 0 1 0-13 0',
  scan: 'M4 8V5a1 1 0 0 1 1-1h3M16 4h3a1 1 0 0 1 1 1v3M20 16v3a1 1 0 0 1-1 1h-3M8 20H5a1 1 0 0 1-1-1v-3M8 8h3v3H8zM13.5 8H16v2.5h-2.5zM8 13.5h2.5V16H8zM13.5 13.5v.1M16 16v.1M13.5 16v.1M16 13.5v.1',
  document: 'M14 3H7a1 1 0 0 0-1 1v16a1 1 0 0 0 1 1h10a1 1 0 0 0 1-1V7zM14 3v4h4M9 12h6M9 16h6',
  settings:
    'M4 8h8M17 8h3M4 16h3M12 16h8M12 8a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0M7 16a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0',
  home: 'm3.5 11 8.5-7 8.5 7M6 9.2V20h4.5v-5.5h3V20H18V9.2',
  help: 'M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M9.5 9.5a2.5 2.5 0 1 1 3.6 2.2c-.8.4-1.1.9-1.1 1.8M12 16.5v.1',
  account: 'M4 9.5 12 5l8 4.5zM6.5 12.5V17M12 12.5V17M17.5 12.5V17M4 20h16',
  clock: 'M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M12 7v5l3.5 2',
  card: 'M5 5.5h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2M3 10h18M7 15h3',
  calendar:
    'M5 5.5h14a1 1 0 0 1 1 1V19a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6.5a1 1 0 0 1 1-1M4 10h16M8 3.5v4M16 3.5v4M8 14v.1M12 14v.1M16 14v.1',
  offer: 'M4.5 11v9h15v-9M3 7.5h18V11H3zM12 7.5V20M12 7.5C10 3 6 4 7.5 7.5M12 7.5c2-4.5 6-3.5 4.5 0',
  star: 'm12 4 2.4 5.1 5.6.7-4.1 3.8 1.1 5.5-5-2.7-5 2.7 1.1-5.5L4 9.8l5.6-.7z',
  noStar: 'm12 4 2.4 5.1 5.6.7-4.1 3.8 1.1 5.5-5-2.7-5 2.7 1.1-5.5L4 9.8l5.6-.7zM4 4l16 16',
  plane:
    'M12 3c1 0 1.5 1.2 1.5 2.5V9l7 4.5V15l-7-2v4l2 1.5V20L12 19l-3.5 1v-1.5l2-1.5v-4l-7 2v-1.5l7-4.5V5.5C10.5 4.2 11 3 12 3z',
  train:
    'M7 4h10a1.5 1.5 0 0 1 1.5 1.5V15a2 2 0 0 1-2 2h-9a2 2 0 0 1-2-2V5.5A1.5 1.5 0 0 1 7 4M5.5 11h13M9 14v.1M15 14v.1M8.5 17 6.5 21M15.5 17l2 4',
  cash: 'M4 7h16a1 1 0 0 1 1 1v8a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1V8a1 1 0 0 1 1-1M9.5 12a2.5 2.5 0 1 0 5 0 2.5 2.5 0 1 0-5 0M6 12v.1M18 12v.1',
  transfer: 'M4 8.5h15M15 4.5l4 4-4 4M20 15.5H5M9 11.5l-4 4 4 4',
  phone:
    'M8.5 3h7A1.5 1.5 0 0 1 17 4.5v15a1.5 1.5 0 0 1-1.5 1.5h-7A1.5 1.5 0 0 1 7 19.5v-15A1.5 1.5 0 0 1 8.5 3M11 18h2',
  qrCode:
    'M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4zM7 7v.1M17 7v.1M7 17v.1M14 14h2.5v2.5M20 14v2.5M14 20v-1M17 20h3',
  electricity: 'M13 3 5 14h6l-1 7 8.5-11H12z',
  shield: 'M12 3 5 5.5V11c0 4.6 2.9 8 7 10 4.1-2 7-5.4 7-10V5.5zM9 12l2.2 2.2L15.2 10',
  faceId:
    'M3 8V5a2 2 0 0 1 2-2h3M16 3h3a2 2 0 0 1 2 2v3M21 16v3a2 2 0 0 1-2 2h-3M8 21H5a2 2 0 0 1-2-2v-3M8.5 9v1.5M15.5 9v1.5M12 9v4h-1M8.5 15.5a5 5 0 0 0 7 0',
  touchId: finger,
  fingerprint: finger,
  push: 'M6 16V10.5a6 6 0 0 1 12 0V16l1.5 2h-15zM10 21h4',
  email: 'M4.5 6h15a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-15a1 1 0 0 1-1-1V7a1 1 0 0 1 1-1M4 7l8 6 8-6',
  lock: 'M6.5 11h11a1 1 0 0 1 1 1v7a1 1 0 0 1-1 1h-11a1 1 0 0 1-1-1v-7a1 1 0 0 1 1-1M8 11V8a4 4 0 0 1 8 0v3M12 14.5v2',
  pin: 'M4 7.5h16a1 1 0 0 1 1 1v7a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1v-7a1 1 0 0 1 1-1M7.5 12v.1M12 12v.1M16.5 12v.1',
  copy: 'M9.5 8.5h9a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-9a1 1 0 0 1-1-1v-10a1 1 0 0 1 1-1M5.5 15.5h-1a1 1 0 0 1-1-1v-10a1 1 0 0 1 1-1h9a1 1 0 0 1 1 1v1',
  info: 'M3 12a9 9 0 1 0 18 0 9 9 0 1 0-18 0M12 11v5.5M12 7.6v.1',
  warning: 'M12 4 2.8 20h18.4zM12 10v4.5M12 17v.1',
  wallet:
    'M18 8V5.5a1 1 0 0 0-1-1H5A1.5 1.5 0 0 0 5 8h14a1 1 0 0 1 1 1v9.5a1 1 0 0 1-1 1H5.5a2 2 0 0 1-2-2v-11M16 13.7v.1',
  softToken:
    'M7 5a2 2 0 0 1 2-2h6a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H9a2 2 0 0 1-2-2zM10 11.5h4v3.5h-4zM10.7 11.5V10a1.3 1.3 0 0 1 2.6 0v1.5',
} as const;

/**
 * Follows the keys of the table: a new drawing is a valid name at once, and a misspelt one fails
 * to compile. Renaming a key reaches further than this file, since `KeyPad` passes its own keys
 * `back` and `backspace` straight in as names, and `ListRow` asks for `onward`.
 */
export type IconName = keyof typeof drawings;

/**
 * A small drawing in the colour of the text. With the class "round" it is the sign of a row, with "picture" the
 * picture of a page.
 */
@Component({
  selector: 'line-icon',
  template: '<svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="drawings[name]" /></svg>',
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
    }

    svg {
      width: 1.5em;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.75;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    :host(:is(.round, .picture)) {
      width: 2.75em;
      height: 2.75em;
      border-radius: 50%;
      background: var(--brand-soft);
      color: var(--action);
    }

    :host(.picture) {
      margin: 0 auto;
      font-size: calc(5rem / 2.75);
    }
  `,
})
export class LineIcon {
  /**
   * With `tick`, the path starts at 5,12.5, runs by 4.5,4.5 to 9.5,17 and ends at 19,7.5: small
   * letters count from the last point, capitals from the corner. The svg is hidden from screen
   * readers, so a button that shows nothing but an icon needs a label of its own, as in `KeyPad`.
   */
  @Input({ required: true }) name!: IconName;
  /**
   * A template sees only members of its class, so the table is exposed here; every icon refers to
   * the same object.
   */
  readonly drawings = drawings;
}
