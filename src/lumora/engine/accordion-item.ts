/*
 * Draws one accordion entry: a head row, a preview while it is closed, and a body while it is
 * open. Three things turn it: a tap on the head, a changed `expanded` in its item, and a message
 * on the shared `RelatedAccordions`. All of them end in `turn`, but only a tap emits `toggled`, so
 * an item that follows another accordion sets off no further event.
 */
import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  inject,
  Injectable,
  Input,
  type OnChanges,
  Output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject } from 'rxjs';
import type { PreparedWidget } from '../metadata/prepare';
import { Icon } from '../primitives/icon/icon';
import type { Values } from './binding';
import { ListRow } from './list-row';
import { NestedPage } from './nested-page';
import type { AccordionEntry } from './views';

/** How the accordions of one page follow one another. */
@Injectable()
export class RelatedAccordions extends Subject<{
  readonly ids: readonly string[];
  readonly expanded: boolean;
}> {}

/**
 * Shared by all items, since the ARIA attributes in the template refer to elements by id and need
 * a different one for each item.
 */
let count = 0;

/** One entry of an accordion. Its body is drawn when it first opens, and then keeps what the customer has typed. */
@Component({
  selector: 'lumora-widget-accordion-item',
  imports: [Icon, ListRow, NestedPage],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(click)': 'flip($event)' },
  template: `
    <div class="head">
      <lumora-list-row [id]="id" [block]="block" [item]="item" [index]="index" />
      @if (item.togglable !== false) {
        <button
          type="button"
          class="icon-button"
          [class.visually-hidden]="item.showIcon === false"
          [id]="id + '-button'"
          [attr.aria-label]="block.accordionAria?.ariaLabel"
          [attr.aria-labelledby]="block.accordionAria?.ariaLabel ? id + '-button ' + id : id"
          [attr.aria-expanded]="isOpen()"
        >
          <lumora-uiux-v2-image-loader-component src="c-chevron-down" variation="small" color="UI-5" />
        </button>
      }
    </div>
    @if (!isOpen()) {
      <lumora-list-row widgetRole="preview" [block]="block" [item]="item" [index]="index" />
    }
    @if (isOpen() || wasOpen) {
      <div [hidden]="!isOpen()">
        <lumora-list-row widgetRole="accordionBody" [block]="block" [item]="item" [index]="index" />
        @if (item.accordionBody_layoutName; as body) {
          <div [class]="item.accordionBody_layoutTheme && 'lumora-theme-' + item.accordionBody_layoutTheme">
            <ng-container [nestedPage]="body" [handsDown]="item" />
          </div>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host(:not(:first-of-type)) {
      border-top: var(--hairline) solid var(--line);
    }

    .head {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      align-items: center;
      padding-right: var(--space-1);
    }

    button {
      transition: rotate var(--quick) var(--ease);
    }

    [aria-expanded='true'] {
      rotate: 180deg;
    }
  `,
})
export class AccordionItem implements OnChanges {
  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) item!: Values & AccordionEntry;
  @Input({ required: true }) index!: number;
  /** Whether it is open now. */
  @Output() readonly toggled = new EventEmitter<boolean>();

  protected readonly id = `accordion-head-${count++}`;
  protected readonly isOpen = signal(false);
  protected wasOpen = false;
  /**
   * The `expanded` that the item brought last, which may differ from whether it is open now.
   */
  private said?: boolean;

  constructor() {
    inject(RelatedAccordions)
      .pipe(takeUntilDestroyed())
      .subscribe(({ ids, expanded }) => {
        // The ids name blocks, not entries, so every item of a named block turns. A Subject
        // replays nothing: an item created later does not catch up.
        if (ids.includes(this.block.id)) this.turn(expanded);
      });
  }

  ngOnChanges(): void {
    // Only a changed `expanded` counts. If it was true and the customer has closed the entry, a
    // new item that still says true leaves it closed; one that says false and then another that
    // says true open it again.
    if (this.item.expanded !== this.said) this.turn(Boolean(this.item.expanded));
    this.said = this.item.expanded;
  }

  protected flip({ target, currentTarget }: Event): void {
    // The listener sits on the host, whose first child is `.head`, so taps in the preview or the
    // body toggle nothing.
    const head = (currentTarget as Element).firstElementChild;
    if (this.item.togglable === false || !head?.contains(target as Node)) return;
    // The widget's own controls keep their taps.
    const control = (target as Element).closest('a, button, input, [role="button"]');
    // The chevron's button is a direct child of the head and passes; a control deeper in the row
    // does not.
    if (control && control.parentNode !== head) return;
    this.turn(!this.isOpen());
    this.toggled.emit(this.isOpen());
  }

  private turn(isOpen: boolean): void {
    // Never goes back to false, so closing only hides the body and does not destroy it.
    this.wasOpen ||= isOpen;
    this.isOpen.set(isOpen);
  }
}
