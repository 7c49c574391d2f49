/*
 * Draws an event's name, picture and description, with a button under them if wanted. The name is
 * handed to a nested row as its title, and the button's tap is reported as 'buttonClicked'.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';
import { LabelIconGroup } from '../../rows/label-icon-group/label-icon-group';

/** An event that the customer can book. */
@Component({
  selector: 'lumora-widget-basic-evt-sltr-001',
  imports: [basics, LabelIconGroup],
  template: `
    <div class="lumora-nocard lv-options" [class]="eventBackgroundCss" [lumoraAria]="a11yAria">
      @if (eventName) {
        <lumora-widget-basic-label-icon-group titleVariation="strong" [title]="eventName" />
      }
      <lumora-uiux-v2-image *shows="field('imgLink', 'img1')" variation="banner" [image]="imgLink" />
      <lumora-uiux-v2-label *shows="field('eventDesc', 'lbl1')" [contentValue]="eventDesc" />
      @if (hasButton) {
        <lumora-uiux-v2-button
          class="lumora-mt-2"
          [class]="hook('btn1')"
          [text]="buttonText"
          [buttonAria]="ariaOf('buttonText')"
          (action)="report('buttonClicked', $event)"
        />
      }
    </div>
  `,
})
export class EventSelector extends LumoraWidgetBase<'buttonClicked'> {
  /**
   * An empty name leaves out the whole nested row, not just its text.
   */
  @Input() eventName?: string;
  /** Its picture's address. */
  @Input() imgLink?: string;
  @Input() eventDesc?: string;
  /** A button, and its caption. */
  @Input() hasButton?: boolean;
  /**
   * Does not decide whether the button is drawn: `hasButton` does that alone, so a caption without
   * it stays unseen.
   */
  @Input() buttonText?: string;
  /** Further classes of the card. */
  @Input() eventBackgroundCss?: string;

  /**
   * Repeats the end of the component's selector.
   */
  protected override readonly hookKey = 'evt-sltr-001';
}
