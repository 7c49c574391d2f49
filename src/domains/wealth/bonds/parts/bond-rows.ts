/*
 * Draws a row for each bond, in one of two forms. Normally the whole row is a button that emits
 * `choose`; while `isEditing`, it is plain and holds a small button that emits `remove`. The
 * component changes nothing by itself: its parent acts on the events and answers through `bonds`,
 * `removing` and `opened`, the last two matched by `securityCode`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showPercent } from '#base/money';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { BondRecord } from '../../shared/bond-records';
import { loadTexts } from '../texts';
import { aboutBond } from '../search';

/** The bonds of a card, to look at or to take some away. */
@Component({
  selector: 'bond-rows',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (bond of bonds; track bond.securityCode) {
        @let about = aboutBond(bond, texts, utils.format);
        @if (isEditing) {
          <div list-row [spinnerBtn]="bond.securityCode === removing">
            {{ bond.securityName }}
            @if (about) {
              <small>{{ about }}</small>
            }
            <button
              end
              type="button"
              class="icon-button"
              [attr.aria-label]="fillInName(texts.Btn_Remove, { bond: bond.securityName })"
              (click)="remove.emit(bond)"
            >
              <line-icon name="close" />
            </button>
          </div>
        } @else {
          <button
            type="button"
            list-row
            [class.opened]="bond.securityCode === opened"
            (click)="choose.emit(bond)"
          >
            {{ bond.securityName }}
            @if (about) {
              <small>{{ about }}</small>
            }
            @if (bond.yieldToMaturityAskPrice ?? bond.yieldToCallAskPrice; as earned) {
              <span end>
                <strong>{{ showPercent(earned, utils.format, 2) }}</strong>
                <small>{{ texts.Lbl_Yield }}</small>
              </span>
            }
          </button>
        }
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    [end] {
      display: grid;
      justify-items: end;
    }
  `,
})
export class BondRows {
  /**
   * Its `format` goes to both `aboutBond` and `showPercent`.
   */
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eBondsWatchlist_100');
  /**
   * May give nothing for a bond; the small line below the name is then left out.
   */
  protected readonly aboutBond = aboutBond;
  protected readonly fillInName = fillInName;
  /**
   * For the yield to maturity, or for the yield to call where the first is null or undefined. With
   * neither, the row ends without a figure.
   */
  protected readonly showPercent = showPercent;

  /**
   * No two may share a `securityCode`: the rows are tracked by it, and both `removing` and
   * `opened` would mark two at once.
   */
  @Input({ required: true }) bonds!: readonly BondRecord[];
  /**
   * Decides as well which event can come: `choose` only while false, `remove` only while true.
   */
  @Input() isEditing = false;
  /** The code of the bond that is being taken away. */
  @Input() removing?: string;
  /** The code of the bond at which the customer has looked last. */
  @Input() opened?: string;
  @Output() readonly choose = new EventEmitter<BondRecord>();
  /**
   * Just a request: the row stays until `bonds` comes without this one.
   */
  @Output() readonly remove = new EventEmitter<BondRecord>();
}
