/*
 * Draws one toggle for each name that switchesOn gives for the card and sends the customer's tap
 * to the bank. A tap reaches turn, which notes it in wanted and submits it; a refusal is told at
 * once, and then readAgain fetches the card listing whatever the outcome. Until that reading ends,
 * wanted overrides what the card says and holds the other toggles. The card is an input that is
 * only read here, so a new position has to come in from outside.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card, CardSwitch } from '#business/cards/records';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { SettingsState } from '../card-links';
import { canTurn, CardSwitches, switchesOn } from '../card-switches';
import { dayOf, formatAmt } from '../formats';
import { switchClick, tags } from '../tags';
import { loadSwitchTexts, type SwitchTexts as Texts } from '../texts';

/**
 * Keys into the texts, not the texts themselves. With satisfies, a switch without its three keys
 * or a key that Texts lacks fails to compile, while as const keeps the literal keys for the
 * lookups below.
 */
const labels = {
  contactless: { title: 'Lbl_Contactless', about: 'Txt_Contactless', error: 'Txt_Contactless_ErrorDesc' },
  quickPass: { title: 'Lbl_QuickPass', about: 'Txt_QuickPass', error: 'Txt_QuickPassActivation_ErrorDesc1' },
  overseas: {
    title: 'Lbl_CardOverseasUse',
    about: 'Txt_CardOverseasUse',
    error: 'Txt_CardOverseasUse_Error_Desc',
  },
} as const satisfies Record<CardSwitch, Record<'title' | 'about' | 'error', keyof Texts>>;

/** Where the card works. One change is under way at a time, and however it ends, its switch shows what the bank holds. */
@Component({
  selector: 'switch-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card" [attr.aria-label]="texts.Lbl_Switches">
        @for (name of switchesOn(card); track name) {
          <div>
            <zorv-switch
              [toggleSwitchLabel]="texts[labels[name].title]"
              [toggleState]="isOn(name)"
              [spinnerBtn]="wanted?.name === name"
              [disableSwitch]="isHeld(name)"
              (toggleOutPut)="turn(name, $event.switchState, texts)"
            />
            <small>{{ about(name, texts) }}</small>
          </div>
        }
      </section>
    }
  `,
  styles: `
    section {
      padding-block: 0;
    }

    div {
      padding: var(--space-2) 0 var(--space-3);
    }

    div + div {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class SwitchList {
  private readonly manage = inject(CardManageService);
  private readonly cardSwitches = inject(CardSwitches);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * One submission serves all the switches, so it has to be renewed after each change before
   * another can go through it.
   */
  private readonly change = screenSubmission();
  private readonly features = inject(AppStore).getGlobalConfig().functionsEligible;

  protected readonly texts$ = loadSwitchTexts();
  /**
   * A template reaches only members of its class, hence these two copies of module-level names.
   */
  protected readonly labels = labels;
  protected readonly switchesOn = switchesOn;
  /** From the customer's tap until the bank has said what it holds. */
  protected wanted?: { readonly name: CardSwitch; readonly isOn: boolean };

  @Input({ required: true }) card!: Card;
  @Input({ required: true }) state!: SettingsState;
  /** After a change, the bank could not say how things stand. */
  @Output() readonly lost = new EventEmitter<void>();

  /**
   * The tapped position wins for the switch under way; the rest follow the card. Only 'ON' counts
   * as on, so a card without switches, or one marked 'NOT_ALLOWED', shows off. With overseas 'OFF'
   * and a tap to turn it on, this gives true until wanted is cleared.
   */
  protected isOn(name: CardSwitch): boolean {
    return this.wanted?.name === name ? this.wanted.isOn : this.card.switches?.[name] === 'ON';
  }

  /**
   * The switch under way is not held on its own account, only by canTurn; a second tap on it is
   * stopped in turn instead.
   */
  protected isHeld(name: CardSwitch): boolean {
    const isOtherUnderWay = this.wanted !== undefined && this.wanted.name !== name;
    return isOtherUnderWay || !canTurn(this.card, name, this.state);
  }

  /**
   * The order of the cases matters: a switch that is not allowed says so even if the card has
   * dates abroad, and the dates come before the general text.
   */
  protected about(name: CardSwitch, texts: Texts): string {
    const { switches = {}, contactlessUpperLimit, abroad } = this.card;
    if (switches[name] === 'NOT_ALLOWED') return texts.Txt_NotAllowed;
    if (name === 'overseas' && abroad) {
      const { deStartDate, deEndDate } = abroad;
      // A period may be open-ended; a fixed text then stands where the end date would.
      const end = deEndDate ? dayOf(deEndDate) : texts.Txt_LockCardOverseasUse_Activate_Desc5;
      const start = `${dayOf(deStartDate)}${texts.Txt_LockCardOverseasUse_Activate_Desc3}`;
      return `${texts.Txt_LockCardOverseasUse_Activate_Desc2} ${start} ${end}`;
    }
    // A limit of 0 counts as none, just like a missing one, so no zero amount is shown.
    if (name === 'contactless' && !contactlessUpperLimit) return texts.Txt_Contactless_NoLimit;
    return fillIn(texts[labels[name].about], {
      limit: formatAmt(contactlessUpperLimit, this.utils, this.features),
    });
  }

  protected turn(name: CardSwitch, isOn: boolean, texts: Texts): void {
    // Comes before the analytics and the sending, so a tap made during a change is neither
    // reported nor sent.
    if (this.wanted) return;
    this.wanted = { name, isOn };
    const click = switchClick(this.common.dashboardName, name, isOn);
    // There is no tag for contactless, so turning it goes unreported.
    if (click) this.analytics.triggerSiteCatalyst('ACTION', click);
    this.change.send(this.cardSwitches.turn(this.card, name, isOn)).subscribe((outcome) => {
      // Other outcomes bring no message, but they too are followed by a fresh reading, and wanted
      // stays set until that has ended.
      if (outcome.kind === 'refused') this.tellRefusal(name, outcome.why, texts);
      this.readAgain();
    });
  }

  /**
   * A successful reading settles the change. If it fails, a spent submission may have altered
   * something, so lost is emitted and wanted stays set, which keeps turn from taking further taps.
   */
  private readAgain(): void {
    // The two belong together: clearing wanted lets the next tap in, and that tap goes out through
    // the same submission.
    const settle = () => {
      this.wanted = undefined;
      this.change.renew();
    };
    // The destroyRef is handed over because this runs long after construction, where
    // takeUntilDestroyed could not inject one itself.
    this.manage
      .apiCardListing()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: settle,
        // What was refused or left has changed nothing: the switch goes back to what is known.
        error: () => (this.change.isSpent ? this.lost.emit() : settle()),
      });
  }

  /**
   * Writes title and message onto the failure itself before notifyError gets it, so both have to
   * be set first. The bank's own reason goes before the general text of the switch.
   */
  private tellRefusal(name: CardSwitch, why: CallFailure, texts: Texts): void {
    const customMessage = reasonIn(why) ?? texts[labels[name].error];
    why.customTitle = texts.Lbl_CardOverseasActivation_Error_Title;
    // For want of a network, the popup has its own words.
    if (why.status !== null) why.customMessage = customMessage;
    // For Quick Pass an error page is reported as well. It carries customMessage even when the
    // status is null and the popup was not given it.
    this.utils.notifyError(why);
    if (name !== 'quickPass') return;
    this.analytics.openPage(tags.quickPassError, {
      error_message: customMessage,
      cust_error: `Manage Card|${customMessage}`,
    });
  }
}
