import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Input,
  type OnChanges,
  type SimpleChanges,
  ViewChild,
  ViewContainerRef,
} from '@angular/core';
import type { PreparedWidget } from '../metadata/prepare';
import type { Values } from './binding';
import { Row } from './row';

/** One item of a list, in whatever view: its widgets are placed once, and rebound in place. */
@Component({
  selector: 'lumora-list-row',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<ng-container #widgets />',
  styles: ':host { display: block; }',
})
export class ListRow implements OnChanges {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  @ViewChild('widgets', { read: ViewContainerRef, static: true }) private container!: ViewContainerRef;
  private row?: Row;

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) item!: Values;
  @Input({ required: true }) index!: number;
  /** Draws the block's widgets of this role, such as "accordionHeader"; without one, those that have none. */
  @Input() widgetRole?: string;
  /** Screen readers pass it by. */
  @Input() unspoken = false;

  ngOnChanges({ item, unspoken }: SimpleChanges): void {
    const { block, container, element, index, widgetRole: role } = this;
    if (item) this.row?.rebind(this.item);
    this.row ??= new Row({ block, container, element, index, role }, this.item);
    if (unspoken) this.row.ariaToggle(this.unspoken);
  }
}
