/*
 * Puts projected content under a title, either in a `details` that starts open or below a plain
 * heading. The content stands once, in a template that both branches insert, since Angular would
 * not project the same content into two places.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { portfolioRoad } from '../road';

/** A part of what the customer reviews, under its title. In digital wealth, he can close it. */
@Component({
  selector: 'review-panel',
  imports: [controls, NgTemplateOutlet],
  template: `
    <ng-template #content>
      <div><ng-content /></div>
    </ng-template>
    @if (canClose) {
      <details open>
        <summary list-row>
          <h2>{{ title }}</h2>
        </summary>
        <ng-container [ngTemplateOutlet]="content" />
      </details>
    } @else {
      <h2>{{ title }}</h2>
      <ng-container [ngTemplateOutlet]="content" />
    }
  `,
  styles: `
    :host,
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class ReviewPanel {
  /**
   * Read once as the panel is created, so a later change of isKrq leaves existing panels as they
   * are.
   */
  protected readonly canClose = portfolioRoad.state.isKrq;
  @Input({ required: true }) title!: string;
}
