/*
 * Lays out facts as rows of label and value, with a button beside those that can be explained. A
 * tap first emits `explained`, then takes one of two ways: a fact with `help` goes out through
 * `helped`, for the parent to act on, and one without it opens the drawer in here with its
 * `about`. Nothing is drawn until the texts are there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import type { Fact } from '../facts';
import { loadTexts } from '../texts';
import { InformationDrawer } from './information-drawer';

/** A few facts, one below the other. A tap on the sign beside one of them says what it means. */
@Component({
  selector: 'bond-facts',
  imports: [AsyncPipe, controls, InformationDrawer],
  template: `
    @if (texts$ | async; as texts) {
      <dl>
        @for (fact of facts; track fact.label) {
          <div>
            <dt>
              {{ fact.label }}
              @if (fact.about ?? fact.help) {
                <button
                  type="button"
                  class="icon-button"
                  [attr.aria-haspopup]="fact.help ? null : 'dialog'"
                  [attr.aria-label]="fillInName(texts.Lbl_About, { fact: fact.label })"
                  (click)="
                    explained.emit(fact.name ?? fact.label);
                    fact.help ? helped.emit(fact.help) : drawer.open(fact)
                  "
                >
                  <line-icon name="info" />
                </button>
              }
            </dt>
            <dd>{{ fact.value }}</dd>
          </div>
        }
      </dl>
      <ebonds-information-drawer #drawer />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    /* Rows bring their own room. */
    :host(:only-child) {
      margin-block: calc(-1 * var(--space-4));
    }

    dl {
      margin: 0;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 var(--space-4);
      padding-block: var(--space-3);
    }

    div + div {
      border-top: var(--hairline) solid var(--line);
    }

    dt {
      display: flex;
      align-items: center;
      color: var(--ink-soft);
    }

    /* As tall as a finger, in a row that is not. */
    button {
      margin-block: calc(-1 * var(--space-3));
    }

    dd {
      margin: 0 0 0 auto;
      font-weight: 600;
      text-align: end;
    }
  `,
})
export class BondFacts {
  protected readonly texts$ = loadTexts('eBondsOrderDetails_100');
  /**
   * A field because the template can only call what its class holds. It puts the fact's label into
   * `Lbl_About`, so that a screen reader tells one button from the next.
   */
  protected readonly fillInName = fillInName;
  /**
   * Labels have to differ within one list, as the rows are tracked by them. Where a fact has both
   * `about` and `help`, `help` wins and the drawer stays shut.
   */
  @Input({ required: true }) facts!: readonly Fact[];
  /** With the name that the bank's reports have for what he wants to understand. */
  @Output() readonly explained = new EventEmitter<string>();
  /** He wants to read of this on the help page. */
  @Output() readonly helped = new EventEmitter<string>();
}
