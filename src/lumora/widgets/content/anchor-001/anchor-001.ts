/*
 * Draws an index above a list of titled sections and takes the reader to the section whose title
 * equals the tapped text. The section elements stand in the order of `options`, so a position
 * found in the data also finds the element. Index taps run through indexClicked, while taps on
 * entries are reported straight from the template.
 */
import { Component, type ElementRef, Input, type QueryList, ViewChildren } from '@angular/core';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * Without a list the section is only its heading; without a title no index text can match it.
 */
export interface Section {
  readonly title?: string;
  readonly list?: readonly string[];
}

/** A long list in sections, with an index that leads to each. */
@Component({
  selector: 'lumora-widget-basic-anchor-temp-001',
  imports: [basics],
  template: `
    <div [lumoraAria]="a11yAria">
      <div class="lv-cluster">
        @for (text of indexList; track $index) {
          <div
            class="index"
            [class]="hook('div1', $index)"
            (lumoraUiuxActionClick)="indexClicked($event, text)"
          >
            <lumora-uiux-label variation="strong-tap" [contentValue]="text" />
          </div>
        }
      </div>
      @for (one of options; track $index) {
        <section #section tabindex="-1" [class]="optionCssClass">
          <lumora-uiux-label
            class="lv-title lv-note"
            [class]="classes(hook('lbl2', $index), titleCssClass)"
            [contentValue]="one.title"
            [variation]="titleVariation"
            [labelAria]="{ role: 'heading', ariaLevel: 2 }"
          />
          @for (text of one.list; track $index) {
            <div class="entry" [class]="hook('div2', $index)" [taps]="tap('itemClicked', undefined, text)">
              <lumora-uiux-label [class]="textCssClass" [contentValue]="text" [variation]="textVariation" />
            </div>
          }
        </section>
      }
    </div>
  `,
  styles: `
    .index {
      display: grid;
      place-items: center;
      min-width: var(--touch);
      min-height: var(--touch);
      padding-inline: var(--space-2);
      border-radius: var(--radius-m);
      background: var(--brand-soft);
    }

    section {
      padding-top: var(--space-5);
      outline: none;
    }

    .entry {
      padding-block: var(--space-3);
      border-bottom: var(--hairline) solid var(--line);
    }
  `,
})
export class Anchor001 extends LumoraWidgetBase<'indexClicked' | 'itemClicked'> {
  /** Each leads to the section of that title. */
  @Input() indexList?: readonly string[];
  /** The sections. */
  @Input() options?: readonly Section[];
  @Input() optionCssClass?: string;
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  @Input() textVariation?: string;
  @Input() textCssClass?: string;

  protected override readonly hookKey = 'anchor-temp-001';

  /**
   * Holds one element for each entry of `options`, and is empty until the view has been drawn.
   */
  @ViewChildren('section') private readonly sections?: QueryList<ElementRef<HTMLElement>>;

  protected indexClicked(tap: UiuxActionEvent, text: string): void {
    // The first match wins where titles repeat. With no match, or no options, the index is -1 and
    // no element is found, so the scroll and the focus are skipped but the tap is still reported.
    const index = this.options?.findIndex(({ title }) => title === text) ?? -1;
    const section = this.sections?.get(index)?.nativeElement;
    section?.scrollIntoView({ block: 'start' });
    // The section can take the focus because of its tabindex of -1, which keeps it out of the tab
    // order. preventScroll leaves the position that scrollIntoView has just set.
    section?.focus({ preventScroll: true });
    this.report('indexClicked', tap, text);
  }
}
