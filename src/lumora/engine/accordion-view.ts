/*
 * Lays a list out as groups of accordion items and passes on what the customer toggles.
 * `ngOnChanges` brings flat and grouped lists into one shape, which the template walks. Each
 * item's `toggled` comes back to `report`, which runs the block's event and then tells related
 * accordions through the subject that the items listen to.
 */
import { ChangeDetectionStrategy, Component, inject, Input, type OnChanges } from '@angular/core';
import { memberAt } from '#base/member-at';
import type { PreparedWidget } from '../metadata/prepare';
import { AccordionItem, RelatedAccordions } from './accordion-item';
import type { Values } from './binding';
import { EventRunner } from './event-runner';
import { ListRow } from './list-row';
import type { AccordionGroup, AccordionToggle } from './views';

type Group = AccordionGroup<Values> & {
  readonly header?: Values;
  readonly footer?: Values;
  /** How many entries the groups before it have. */
  readonly first: number;
};

/** A list whose items open. It may come in groups, each with a header and a footer. */
@Component({
  selector: 'lumora-accordion-view',
  imports: [AccordionItem, ListRow],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (heading) {
      <lumora-list-row widgetRole="accordionSectionHeader" [block]="block" [item]="heading" [index]="0" />
    }
    @for (group of groups; track $index; let place = $index) {
      <div [class]="block.accordionGroupSpacedFlag ? 'acrd-gr-spaced' : 'acrd-gr'">
        @if (group.header; as header) {
          <lumora-list-row widgetRole="accordionHeader" [block]="block" [item]="header" [index]="place" />
        }
        @for (item of group.items; track $index) {
          <lumora-widget-accordion-item
            [block]="block"
            [item]="item"
            [index]="group.first + $index"
            (toggled)="report(item, $event)"
          />
        }
        @if (group.footer; as footer) {
          <lumora-list-row widgetRole="accordionFooter" [block]="block" [item]="footer" [index]="place" />
        }
        @if (group.accGrSep) {
          <hr />
        }
      </div>
    }
  `,
  styles: `
    .acrd-gr-spaced + .acrd-gr-spaced {
      margin-top: var(--space-4);
    }

    hr {
      margin: 0;
      border: 0;
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class AccordionView implements OnChanges {
  private readonly runner = inject(EventRunner);
  private readonly related = inject(RelatedAccordions);

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items: readonly Values[] = [];
  /** Fills the widgets above all groups. */
  @Input() heading?: Values;

  protected groups: readonly Group[] = [];

  ngOnChanges(): void {
    // The block may name another member of its groups that asks for a line below them. Whatever
    // its name, the answer ends up as a boolean in `accGrSep`, which the template reads.
    const separator = this.block['layout-lifecycle'].metaBinding?.accordionGroupSeperation ?? 'accGrSep';
    // One entry without an `items` array is enough to make the whole list a single group. An empty
    // list passes as grouped and gives no groups at all.
    const comesInGroups = this.items.every(({ items }) => Array.isArray(items));
    const groups = (comesInGroups ? this.items : [{ items: this.items }]) as readonly Omit<Group, 'first'>[];
    let count = 0;
    this.groups = groups.map((group) => {
      // Indexes run on across groups: with groups of 2 and 3 items, `first` is 0 and then 2, so
      // the second group's items get 2, 3 and 4.
      const first = count;
      count += group.items.length;
      return { ...group, first, accGrSep: Boolean(memberAt(group, separator)) };
    });
  }

  protected report(bindedData: Values, expanded: boolean): void {
    const payload: AccordionToggle<Values> = { isCollapsed: !expanded, bindedData };
    const event = this.block['layout-event'][expanded ? '__accordionExpanded' : '__accordionCollapsed'];
    if (event) this.runner.run(event, { event: { payload } });
    // Sent even when the block has no event for this turn. Without relationships the list is empty
    // and no item reacts; if the block lists its own id, its own items turn as well.
    this.related.next({ ids: this.block.accordionRelationships ?? [], expanded });
  }
}
