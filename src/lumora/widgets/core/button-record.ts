import { Directive, type DoCheck, inject, Input } from '@angular/core';
import { Button } from '../../primitives/button/button';
import type { State } from '../../primitives/core/uiux-base';

/** A button, as pages and providers give it to a widget. */
export interface ButtonRecord {
  readonly text?: string;
  readonly variation?: string;
  readonly iconName?: string;
  readonly iconColor?: string;
  readonly state?: State;
  readonly cssClass?: string;
}

/** `[record]` gives a button its caption, look and icon at once. Its state is the widget's business. */
@Directive({
  selector: 'lumora-uiux-v2-button[record], lumora-uiux-button[record]',
  host: { '[class]': 'record?.cssClass' },
})
export class FromRecord implements DoCheck {
  @Input({ required: true }) record?: ButtonRecord;
  /** Holds where the record names no variation. */
  @Input() usualVariation?: string;

  private readonly button = inject(Button);

  // Providers also change a record in place.
  ngDoCheck(): void {
    const { button, record } = this;
    button.text = record?.text;
    button.variation = record?.variation || this.usualVariation;
    button.icon = record?.iconName;
    button.iconColor = record?.iconColor;
  }
}
