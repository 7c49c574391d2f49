/*
 * Draws options as cards to tick, reading its rows from the grouped choice list it extends and
 * cutting them to the pages opened so far. Nearing the end of the list calls loadMoreEvents, which
 * first opens pages from the options at hand and asks for more only when those are used up. New
 * options pass through lvDataChange, which decides whether the page count stays or goes back to
 * one. What a card reports comes in through cardReported, which adds the row it belongs to.
 */
import { Component, Input } from '@angular/core';
import type { Changes } from '../../../primitives/core/changes';
import { LazyLoad, type LazyLoading } from '../../../primitives/directives/lazy-load';
import { Content001, type ContentLink, type Picture } from '../../content/content-001/content-001';
import { basics } from '../../core/basics';
import type { WidgetEvent } from '../../core/event-types';
import { waitingFor } from '../../core/loading';
import { goesOn, GroupedChoiceList, type Option, type Row } from '../choice-list';

/**
 * The template hands these fields to the card under their own names, but contentVariation and
 * contentLayoutVariation arrive there as variation and layoutVariation.
 */
interface CardOption extends Option {
  readonly title?: string;
  readonly imageSrc?: Picture;
  readonly text?: string;
  readonly link?: string;
  readonly subText?: string;
  readonly textArray?: readonly string[];
  readonly rightIcon?: string;
  readonly contentVariation?: string;
  readonly contentLayoutVariation?: string;
}

/** Cards to choose from: all at once, in groups, or page by page while the customer scrolls. */
@Component({
  selector: 'lumora-widget-basic-v2-paged-option-list',
  imports: [basics, Content001, LazyLoad],
  template: `
    <div [lumoraAria]="a11yAria" [lazyLoad]="hasMorePages || lazyLoad" (loadMoreEvents)="loadMoreEvents()">
      <div class="lv-groups">
        @for (group of groups; track $index) {
          <div class="lv-options" role="group" [attr.aria-label]="group.checkboxGrpTitle">
            @if (group.checkboxGrpTitle) {
              <lumora-uiux-v2-label
                class="lv-title"
                [class]="hook('lbl', $index)"
                [contentValue]="group.checkboxGrpTitle"
              />
            }
            <div class="lv-options lumorav2-multiselect-card" [class]="multiSelectCssClass">
              @for (row of group.rows; track $index) {
                @let option = row.option;
                <lumora-widget-basic-v2-content-template-001
                  [nestedIn]="this"
                  [title]="option?.title"
                  [imageSrc]="option?.imageSrc"
                  [text]="option?.text"
                  [link]="option?.link"
                  [subText]="option?.subText"
                  [textArray]="option?.textArray"
                  [rightIcon]="option?.rightIcon"
                  [checkboxInputs]="row.box ?? {}"
                  [checkboxType]="row.type"
                  [a11yCheckboxId]="row.id"
                  [variation]="option?.contentVariation"
                  [layoutVariation]="option?.contentLayoutVariation"
                  [a11yUIUXAria]="option?.a11yUIUXAria"
                  [shimmerProps]="option ? undefined : placeholder"
                  (events)="cardReported($event, row)"
                />
              }
            </div>
          </div>
        }
      </div>
    </div>
  `,
})
export class PagedOptionListV2 extends GroupedChoiceList<CardOption, 'linkClicked' | 'loadMoreEvents'> {
  /** `options` show page by page, so many to a page; without a number ten. */
  @Input() enableScrollLoading?: boolean;
  /**
   * A 0 gives ten as well; a page of no cards would stay empty however many pages were opened.
   */
  @Input() limiteCounts?: number;
  /** Else `multiSelectOptions` show, with these classes around the cards of a group. */
  @Input() enableMultipleGroup?: boolean;
  @Input() multiSelectCssClass?: string;
  /** The page is asked for more when all rows show and the end comes near. */
  @Input() lazyLoad?: LazyLoading;

  protected override readonly hookKey = 'paged-option-list';
  /**
   * A row without an option gets this as its shimmer, so the card stands in for one that is still
   * loading.
   */
  protected readonly placeholder = waitingFor('title', 'text', 'checkboxInputs');

  /** The last of the pages that show. */
  private currentPage = 1;

  /**
   * Paging wins over groups when both are switched on, because hasMorePages counts the entries of
   * `options` alone.
   */
  protected override get givenGroups() {
    return this.enableMultipleGroup && !this.enableScrollLoading ? super.givenGroups : undefined;
  }

  /**
   * The cut starts at the front, so a further page adds cards at the end and moves none that
   * already show. Without paging the end is Infinity, which keeps the whole list.
   */
  protected override get rows(): Row<CardOption>[] {
    return super.rows.slice(0, this.shownCount);
  }

  /**
   * With 25 options at ten a page this is true on pages one and two and false on page three.
   * Without paging it is false, and the template falls back to `lazyLoad`.
   */
  protected get hasMorePages(): boolean {
    return this.shownCount < (this.options?.length ?? 0);
  }

  /**
   * Four to a page on page three gives 12. The number may pass the length of the list, as slice
   * stops at its end.
   */
  private get shownCount(): number {
    return this.enableScrollLoading ? (this.limiteCounts || 10) * this.currentPage : Infinity;
  }

  /**
   * Only a change of `options` can send the list back to page one; a change of another input
   * leaves the page count alone.
   */
  override lvDataChange(changes: Changes): void {
    super.lvDataChange(changes);
    const change = changes['options'];
    // The customer keeps his place in a list that goes on.
    if (change && !goesOn(this.options, change.previousValue as typeof this.options)) this.currentPage = 1;
  }

  /**
   * The page count must grow before anything is reported, or the page would be asked for rows that
   * are already here.
   */
  protected loadMoreEvents(): void {
    if (this.hasMorePages) this.currentPage++;
    else if (this.all) this.report('loadMoreEvents');
  }

  /**
   * The card's own payload gives index 0 for its one box, so the place in the list has to come
   * from the row.
   */
  protected cardReported(
    event: WidgetEvent<ContentLink | 'checkboxChanged'>,
    { option, index }: Row<CardOption>
  ): void {
    // Whatever link of the card was tapped, it goes out under the one name linkClicked.
    if (event.type === 'checkboxChanged') this.checkboxChanged(index, event.payload.checked);
    else this.report('linkClicked', event.originalEvent, { item: option, index });
  }
}
