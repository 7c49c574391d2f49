import { Directive, Input } from '@angular/core';
import type { EventType } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';

/** What can be said of a whole request, and of each of its steps. */
@Directive()
export abstract class TrackerInputs<Type extends EventType> extends LumoraWidgetBase<Type> {
  /** The title, and the tag that may stand beside it. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() titleCssCls?: string;
  @Input() titleTag?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssCls?: string;
  /** The link. */
  @Input() link?: string;
  @Input() linkVariation?: string;
  @Input() linkCssCls?: string;
  /** The description. */
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssCls?: string;
  /** The box of a document: its name and its icon. */
  @Input() content?: string;
  @Input() docIcon?: string;
  @Input() docIconSize?: string;
  @Input() docIconColor?: string;
  @Input() docIconCssCls?: string;
  @Input() boxCssCls?: string;
}
