import { Directive, Input } from '@angular/core';
import { type EventType, type WidgetEvent } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';

type BubbleEvent = 'closeAlertBox' | 'toolTipEvent';

/** A widget under which its page can open a bubble, and hears what the customer does with it. */
@Directive()
export abstract class AlertingWidget<Type extends EventType> extends LumoraWidgetBase<Type | BubbleEvent> {
  /** The message, and whether it shows. */
  @Input() alertMsg?: string;
  @Input() showAlertBox?: boolean;
  @Input() boxCssClass?: string;
  @Input() arrowCssClass?: string;

  protected hearBubble(event: WidgetEvent<BubbleEvent>): void {
    if (event.type === 'closeAlertBox') this.showAlertBox = false;
    this.report<BubbleEvent>(event.type, event.originalEvent);
  }
}
