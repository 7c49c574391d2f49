/*
 * Lists the facts of an order under a heading and explains a chosen one in a question sheet.
 * factsOf makes the list from the item, the texts and the notation, and toHelpPage remembers which
 * fact the sheet is about. An empty title falls back to the order's own description.
 */
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { type Fact, factsOf } from '../facts';
import type { TransactionItem } from '../items';
import { Notation } from '../notation';
import type { Texts } from '../texts';

/** What the order says, with an explanation of what few people know. */
@Component({
  selector: 'order-facts',
  imports: [controls],
  template: `
    <div class="card">
      <h2>{{ title || item.transaction.transactionDescription }}</h2>
      @for (fact of facts; track fact.label) {
        <div class="fact">
          <p>
            <small>{{ fact.label }}</small>
            @for (line of fact.lines; track $index) {
              <span>{{ line }}</span>
            }
          </p>
          @if (fact.help) {
            <button
              type="button"
              class="icon-button"
              [attr.aria-label]="fact.label + ': ' + texts.Btn_Help"
              (click)="toHelpPage(fact)"
            >
              <line-icon name="help" />
            </button>
          }
        </div>
      }
    </div>
    <question-sheet
      [status]="isExplaining"
      [title]="explained?.label ?? ''"
      [text]="explained?.help ? texts.Txt_Help[explained!.help!] : ''"
      [noText]="texts.Btn_Done"
      (no)="isExplaining = false"
    />
  `,
  styles: `
    .fact {
      display: flex;
      justify-content: space-between;
      align-items: center;
    }

    p {
      display: grid;
      gap: 2px;
      padding: var(--space-2) 0;
    }
  `,
})
export class OrderFacts {
  private readonly notation = inject(Notation);
  @Input({ required: true }) item!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
  /** In place of the order's own. */
  @Input() title = '';
  protected isExplaining = false;
  /** Stays while the sheet goes down. */
  protected explained?: Fact;

  /**
   * Built anew on each read, so a new item shows without further steps. The Fact objects differ
   * each time; tracking by label lets Angular keep the rows, which needs labels that are unique
   * within an order.
   */
  protected get facts(): readonly Fact[] {
    return factsOf(this.item, this.texts, this.notation);
  }

  /**
   * A fact's help is a key into Txt_Help, not the text itself. Only facts with such a key have the
   * button that leads here.
   */
  protected toHelpPage(fact: Fact): void {
    this.explained = fact;
    this.isExplaining = true;
  }
}
