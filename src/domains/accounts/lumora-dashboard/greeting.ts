/*
 * Draws the head of the dashboard from three inputs and holds no state of its own. A tap on the
 * button is reported as 'buttonClicked', and what follows is up to the page that places the
 * widget.
 */
import { Component, Input } from '@angular/core';
import { LumoraWidgetBase } from '#lumora/widgets/core/widget-base';

/** The coloured head of the dashboard: whose money this is, and the way out. */
@Component({
  selector: 'lumora-widget-basic-dashboard-greeting',
  template: `
    <button type="button" (click)="report('buttonClicked')">{{ signOff }}</button>
    <p>{{ greeting }}</p>
    <p class="name">{{ name }}</p>
  `,
  styles: `
    :host {
      padding: calc(var(--space-4) + env(safe-area-inset-top)) var(--space-5) var(--space-5);
      border-radius: 0 0 var(--radius-l) var(--radius-l);
      background: linear-gradient(160deg, var(--brand), var(--action));
      color: var(--on-action);
    }

    button {
      display: block;
      min-height: var(--touch);
      margin: 0 0 var(--space-4) auto;
      padding: 0 var(--space-4);
      border: 1px solid currentcolor;
      border-radius: var(--touch);
      background: none;
      color: inherit;
      cursor: pointer;
    }

    .name {
      min-height: 1.2em;
      font-size: var(--text-xxl);
      font-weight: 600;
      line-height: 1.2;
    }
  `,
})
export class Greeting extends LumoraWidgetBase<'buttonClicked'> {
  @Input() greeting?: string;
  /**
   * Without a name the paragraph is empty, but its min-height of 1.2em equals one line, so nothing
   * below moves when the name arrives.
   */
  @Input() name?: string;
  /** The button's word. */
  @Input() signOff?: string;
}
