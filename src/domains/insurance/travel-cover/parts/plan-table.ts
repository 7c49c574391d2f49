/*
 * Draws a column for each plan, with a radio button, name and premium at its head, and two rows
 * for each benefit: the title across all columns, then the amount by plan. The table doesn't keep
 * the choice. `chosen` comes in, a tap goes out through `choose`, and the parent has to hand the
 * new plan back before its column is marked.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Decimal } from '#base/money';
import { noValue } from '#base/text';
import { fieldId } from '#core/controls/field-id';
import { AppUtils } from '#core/market/app-utils';
import type { Plan, PlansAndCover } from '../records';
import { loadTexts, type Texts } from '../texts';

/** The plans beside each other: what each costs, and what it pays at most. */
@Component({
  selector: 'plan-table',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <table>
          <caption class="visually-hidden">
            {{
              texts.Lbl_Plans
            }}
          </caption>
          <thead>
            <tr>
              @for (plan of cover.plans; track plan.planId) {
                <th scope="col" [class.chosen]="isChosen(plan)">
                  <label>
                    <input
                      type="radio"
                      class="tick-box"
                      [name]="name"
                      [checked]="isChosen(plan)"
                      (change)="choose.emit(plan)"
                    />
                    {{ plan.planName }}
                    <strong>{{ texts.Txt_dollar }}{{ utils.formatAmount(plan.premiumAmount) }}</strong>
                  </label>
                </th>
              }
            </tr>
          </thead>
          @for (benefit of cover.benefits; track benefit.title) {
            <tbody>
              <tr>
                <th [colSpan]="cover.plans.length" scope="rowgroup">
                  <span>{{ benefit.title }}</span>
                </th>
              </tr>
              <tr>
                @for (plan of cover.plans; track plan.planId) {
                  <td [class.chosen]="isChosen(plan)">{{ most(benefit[plan.planId], texts) }}</td>
                }
              </tr>
            </tbody>
          }
        </table>
      </div>
    }
  `,
  styles: `
    /* With large letters the table is wider than the page. What is cut off shows that there is more. */
    div {
      padding-inline: var(--space-2);
      overflow-x: auto;
    }

    table {
      width: max(100%, 14rem);
      border-spacing: 0;
      table-layout: fixed;
      text-align: center;
      font-variant-numeric: tabular-nums;
    }

    label {
      display: grid;
      justify-items: center;
      gap: var(--space-1);
      padding: var(--space-2) 0;
      font-size: min(1rem, 6.5vw);
      cursor: pointer;
    }

    [scope='col'] {
      border-radius: var(--radius-s);
    }

    [scope='rowgroup'] {
      padding-top: var(--space-3);
      border-top: var(--hairline) solid var(--line);
      color: var(--ink-soft);
      font-size: var(--text-s);
      font-weight: 400;
    }

    span {
      position: sticky;
      right: 0;
      left: 0;
      display: inline-block;
      max-width: calc(100vw - 4rem);
    }

    td {
      padding: var(--space-1) 0 var(--space-3);
      font-size: min(var(--text-s), 5.6vw);
      overflow-wrap: anywhere;
    }

    .chosen {
      color: var(--action);
      font-weight: 600;
    }

    th.chosen {
      background: var(--brand-soft);
    }
  `,
})
export class PlanTable {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('da200');
  /**
   * Shared by the radio buttons of this table, which makes them one group for the browser: picking
   * one clears the others. Each table asks for its own name, since two with the same one could
   * clear each other's choice.
   */
  protected readonly name = fieldId();
  /**
   * A benefit holds its amounts under the ids of the plans, so the cell for plan `X` reads
   * `benefit['X']`. Plan ids and benefit titles are also the keys by which the loops track their
   * rows and columns, so neither may repeat within its list.
   */
  @Input({ required: true }) cover!: PlansAndCover;
  /**
   * Undefined as long as nothing is chosen; then no column is marked and no radio button is
   * checked.
   */
  @Input() chosen?: Plan;
  /**
   * Emits the whole plan out of `cover.plans`, not just its id. It follows the browser's `change`
   * event, so setting `chosen` from outside emits nothing.
   */
  @Output() readonly choose = new EventEmitter<Plan>();

  /**
   * Compares ids and not objects, so the choice survives when the plans are loaded again as new
   * objects.
   */
  protected isChosen({ planId }: Plan): boolean {
    return planId === this.chosen?.planId;
  }

  /**
   * A benefit without an amount for the plan shows `noValue`, so the cell isn't left blank.
   * Otherwise the currency text stands directly before the number: `$` and `5,000` give `$5,000`.
   */
  protected most(amount: Decimal | undefined, { Txt_dollar }: Texts['da200']): string {
    return amount ? Txt_dollar + this.utils.formatAmount(amount, 0) : noValue;
  }
}
