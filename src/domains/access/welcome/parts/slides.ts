/*
 * Shows the slides in a list that scrolls sideways, with a row of dots below. Each drawing is
 * paired by position with a header and two paragraphs from the texts. The scroll position is the
 * source of truth: swiping updates the current dot through follow, and a tapped dot merely scrolls
 * the list, which then updates the dot in the same way.
 */
import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { Content } from '../texts';

/** One for each slide: strokes on a square of 64. */
const drawings = [
  'M10 20h38a4 4 0 0 1 4 4v22a4 4 0 0 1-4 4H10a4 4 0 0 1-4-4V24a4 4 0 0 1 4-4zM6 30h46M14 13h38a6 6 0 0 1 6 6v20',
  'M12 24h36M38 14l10 10-10 10M52 42H16M26 32 16 42l10 10',
  'M32 8 52 16v14c0 13-8 22-20 26C20 52 12 43 12 30V16zM23 32l7 7 12-13',
  'M12 14h40a4 4 0 0 1 4 4v22a4 4 0 0 1-4 4H30L18 54V44h-6a4 4 0 0 1-4-4V18a4 4 0 0 1 4-4zM20 25h24M20 33h16',
] as const;

/** What the app is good for. Visitors swipe from slide to slide, or take the dots. */
@Component({
  selector: 'welcome-slides',
  template: `
    <ul #list tabindex="0" [attr.aria-label]="texts.Lbl_Slides" (scroll)="follow(list)">
      @for (slide of slides; track slide.header) {
        <li>
          <svg viewBox="0 0 64 64" aria-hidden="true"><path [attr.d]="slide.drawing" /></svg>
          <h2>{{ slide.header }}</h2>
          <p>{{ slide.para1 }}</p>
          <p>{{ slide.para2 }}</p>
        </li>
      }
    </ul>
    <nav>
      @for (slide of slides; track slide.header; let index = $index) {
        <button
          type="button"
          [attr.aria-label]="slide.header"
          [attr.aria-current]="index === shown || null"
          (click)="show(list, index)"
        ></button>
      }
    </nav>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }

    ul {
      display: flex;
      flex: 1;
      margin: 0 calc(-1 * var(--space-5));
      overflow: auto hidden;
      overscroll-behavior-x: contain;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }

    li {
      display: grid;
      flex: 0 0 100%;
      align-content: center;
      gap: var(--space-2);
      padding: var(--space-4) var(--space-5);
      scroll-snap-align: center;
    }

    svg {
      /* On a small phone the main action stays in sight. */
      width: min(7rem, 11dvh);
      margin-bottom: min(var(--space-5), 2dvh);
      fill: none;
      stroke: currentcolor;
      stroke-width: 2.5;
      stroke-linecap: round;
      stroke-linejoin: round;
    }

    h2 {
      font-size: var(--text-xxl);
    }

    nav {
      display: flex;
      /* The first dot stands under the text. */
      margin-left: -0.625rem;
    }

    button {
      width: var(--touch);
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      cursor: pointer;
    }

    button::before {
      content: '';
      display: block;
      width: 0.5rem;
      height: 0.5rem;
      margin: auto;
      border-radius: 50%;
      background: currentcolor;
      opacity: 0.45;
    }

    button[aria-current]::before {
      width: 1.5rem;
      border-radius: 0.25rem;
      opacity: 1;
    }

    :focus-visible {
      outline-color: currentcolor;
      outline-offset: -3px;
    }
  `,
})
export class Slides {
  /**
   * Becomes part of each text key, so both variants need a full set of texts.
   */
  private readonly variant = inject(AppStore).getGlobalConfig().getIsQJVFlow() ? 'QJV' : 'CO';

  @Input({ required: true }) texts!: Content['welcome'];
  shown = 0;

  /**
   * Builds new objects on each read, and the template reads it on each change detection. Tracking
   * by header lets Angular keep the elements all the same, so the headers must differ from one
   * another.
   */
  get slides() {
    return drawings.map((drawing, index) => {
      // Keys count from 1, the array from 0: in the CO variant the first drawing gets
      // Txt_Welcome_CO_Template1_Header. The cast holds for four drawings; a fifth needs its own
      // texts and a wider cast.
      const name = `Txt_Welcome_${this.variant}_Template${(index + 1) as 1 | 2 | 3 | 4}` as const;
      return {
        drawing,
        header: this.texts[`${name}_Header`],
        para1: this.texts[`${name}_Para1`],
        para2: this.texts[`${name}_Para2`],
      };
    });
  }

  follow({ scrollLeft, clientWidth }: Element): void {
    // Counts a slide as wide as the list and takes the nearest. At a width of 400, a scrollLeft of
    // 590 gives 1.475 and so slide 1, while 610 gives 1.525 and so slide 2, counted from 0.
    this.shown = Math.round(scrollLeft / clientWidth);
  }

  /**
   * Leaves shown alone: the scroll events on the way set it. At a width of 400, index 2 scrolls to
   * 800.
   */
  show(list: Element, index: number): void {
    list.scrollTo({ left: index * list.clientWidth, behavior: 'smooth' });
  }
}
