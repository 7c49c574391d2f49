/*
 * Leads the customer through the travellers and then to payment, working on the shared
 * travelCoverRoad.state. Who is missing is never stored: missingIn works it out from the trip,
 * isTravelling and others. enterNext puts the first missing age in the form, and save calls it
 * again, so forms follow one another until the party is complete. Only while entered is empty does
 * the template offer the ways to pay. pay then writes payment and source to the state and goes on.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { onlyOne } from '#base/told';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { DirectAsiaService } from '../direct-asia-service';
import { CoverHindrance } from '../parts/cover-hindrance';
import { TravellerForm } from '../parts/traveller-form';
import { getPaymentOptions, hasChoice, type PaymentMethod, type PaymentOption } from '../payment';
import { steps, travelCoverRoad } from '../road';
import { loadTexts } from '../texts';
import {
  type Age,
  canInsureOthers,
  emptyTraveller,
  missingIn,
  othersIn,
  type Traveller,
} from '../travellers';

/** Who travels, and then how it is paid. */
@Component({
  selector: 'enter-travellers',
  imports: [AsyncPipe, controls, CoverHindrance, TravellerForm],
  template: `
    @if (texts$ | async; as texts) {
      @let payWords = payTexts$ | async;
      <zorv-page>
        <page-header [title]="texts.Hdr_Travellers" />
        @if (sources.value?.hindrance; as kind) {
          <cover-hindrance [kind]="kind" />
        } @else if (state.offer; as offer) {
          <main class="page-body">
            <card-section [title]="texts.Txt_policy_holder">
              @let holder = offer.policyHolder;
              <zorv-label-value
                [labelValue]="texts.Txt_traveller_name"
                [contentValue]="joined(' ', holder.firstName, holder.lastName)"
              />
              <zorv-label-value
                [labelValue]="texts.Txt_Resident_status"
                [contentValue]="holder.residentStatus?.value ?? ''"
              />
              <zorv-label-value [labelValue]="texts.Lbl_Traveller_NRIC" [contentValue]="holder.idNumber" />
              <zorv-label-value [labelValue]="texts.Lbl_Traveller_DOB" [contentValue]="showDay(holder.dob)" />
              <zorv-label-value
                [labelValue]="texts.Lbl_Traveller_Gender"
                [contentValue]="holder.gender ? texts[genders[holder.gender]] : ''"
              />
              @if (canInsureOthers(offer)) {
                <div list-row>
                  <zorv-switch
                    [toggleSwitchLabel]="texts.Lbl_IsTravelling"
                    [toggleState]="state.isTravelling"
                    (toggleOutPut)="setTravelling($event.switchState)"
                  />
                </div>
              }
            </card-section>
            @if (others.length || waiting.length) {
              <card-section [title]="texts.Hdr_Others">
                @for (age of ages; track age) {
                  @for (one of othersIn(state, [age]); track one) {
                    <button type="button" list-row (click)="edit(one)">
                      {{ one.firstName }} {{ one.lastName }}
                      <small>{{ one.relationship?.relationshipTypeName }}, {{ showDay(one.dob) }}</small>
                    </button>
                  }
                  @if (waiting.includes(age)) {
                    <button type="button" list-row (click)="enter(age)">
                      {{ texts.Txt_enter_traveler_details }}
                      <small>{{ texts.Txt_Ages[age] }}</small>
                    </button>
                  }
                }
              </card-section>
            }
            <!-- Each gets a form of his own. -->
            @for (one of entered ? [entered] : []; track one) {
              <traveller-form
                [offer]="offer"
                [traveller]="one"
                [isNew]="isNew(one)"
                [takesFocus]="hasBegun"
                (draft)="keepDraft(one, $event)"
                (save)="save(one, $event)"
                (leave)="enterNext()"
              />
            } @empty {
              <card-section [title]="texts.Hdr_Payment">
                @if (sources.value?.found; as list) {
                  @for (option of getPaymentOptions(list); track option.method) {
                    <button type="button" list-row [icon]="icons[option.method]" (click)="pay(option)">
                      {{ payWords?.[option.method] }}
                      @if (!hasChoice(option)) {
                        <small
                          >{{ option.sources[0]?.productName }}
                          {{ option.sources[0]?.displaySourceAccountNumber }}</small
                        >
                      }
                    </button>
                  }
                } @else {
                  <loading-state
                    [of]="sources"
                    [failure]="texts.Txt_unable_to_load"
                    [retry]="texts.Txt_retry"
                  />
                }
              </card-section>
            }
          </main>
        }
      </zorv-page>
    }
  `,
})
export class EnterTravellers {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(DirectAsiaService);
  protected readonly texts$ = loadTexts('da200');
  /**
   * The names of the ways to pay come from two sets of texts. forkJoin gives nothing until both
   * have completed, so the template reads payWords with ?. while the rest of the page already
   * stands.
   */
  protected readonly payTexts$ = forkJoin([loadTexts('da200'), loadTexts('da250')]).pipe(
    map(([own, ofChoice]): Readonly<Record<PaymentMethod, string>> => ({
      card: ofChoice.Btn_InputPayment_CardPay,
      account: own.Btn_InputPayment_AccountPay,
      point: ofChoice.Btn_InputPayment_PointsPay,
    })),
  );
  protected readonly genders = { Male: 'Txt_Male', Female: 'Txt_Female' } as const;
  /**
   * A template sees only members of its class, so the imported functions it calls are held as
   * fields.
   */
  protected readonly getPaymentOptions = getPaymentOptions;
  protected readonly hasChoice = hasChoice;
  protected readonly canInsureOthers = canInsureOthers;
  protected readonly joined = joined;
  protected readonly othersIn = othersIn;
  protected readonly showDay = showDay;
  /**
   * In the order in which missingIn names them, so the list runs the same way as the forms.
   */
  protected readonly ages = ['adult', 'child'] as const;
  protected readonly icons = { card: 'card', account: 'account', point: 'star' } as const;
  /**
   * The road's own object and no copy: what is written here, the review reads. It has to stand
   * above premium, which reads it while the fields are being set up.
   */
  protected readonly state = travelCoverRoad.state;
  /** The route's guard has seen to it that there is one. */
  private readonly premium = this.state.premium as Decimal;
  /** Asked for at once: who can't pay need not say who travels. */
  protected readonly sources = new Loading(() => this.service.getSourceAccounts(this.premium));
  /** In the form. */
  protected entered?: Traveller;
  /** From his first tap on, the customer is led to the form. */
  protected hasBegun = false;

  constructor() {
    // How it is paid is chosen anew, for a price that may be another.
    Object.assign(this.state, { payment: undefined, source: undefined });
    // Before the first drawing, so a complete party sees the ways to pay at once. hasBegun is
    // still false, so a form opened here doesn't take the focus.
    this.enterNext();
  }

  /**
   * Cut anew at each reading. With three adults of whom the policy holder is none, three are
   * listed; once he travels, two. The third stays in state.others and is listed again if he is
   * switched off.
   */
  protected get others(): readonly Traveller[] {
    return othersIn(this.state);
  }

  /** Of whom somebody is missing, but for the one in the form. */
  protected get waiting(): readonly Age[] {
    const { entered } = this;
    // A new traveller in the form needs no button as well: with an adult and a child missing and
    // the adult in the form, only the child's is left. While a saved traveller is being changed,
    // each missing age keeps its button.
    return missingIn(this.state).filter((age) => !(entered && this.isNew(entered) && entered.age === age));
  }

  protected isNew(traveller: Traveller): boolean {
    // Compares objects, not what is in them: a copy of a saved traveller would count as new. So
    // edit and save have to be handed the very object from state.others.
    return !this.state.others.includes(traveller);
  }

  /**
   * Moves the number of other adults by one. With two adults and one other saved, nobody is
   * missing while the policy holder travels; switched off, an adult is, and his form opens. The
   * state has to be set first, since missingIn reads it.
   */
  protected setTravelling(isTravelling: boolean): void {
    this.state.isTravelling = isTravelling;
    // What is half filled in stays, if it is still needed.
    if (!this.entered || !missingIn(this.state).includes(this.entered.age)) this.enterNext();
  }

  protected edit(traveller: Traveller): void {
    // The template tracks the form by this object, so another traveller gets a fresh form. Once it
    // is set, the ways to pay give way to the form.
    this.entered = traveller;
    this.hasBegun = true;
  }

  protected enter(age: Age): void {
    this.edit(this.begun(age));
  }

  /** The form stays until nobody is missing. */
  protected enterNext(): void {
    // Adults come before children. When nobody is missing, age is undefined and so is entered,
    // which brings up the ways to pay.
    const [age] = missingIn(this.state);
    this.entered = age && this.begun(age);
  }

  /** Who looks at another traveller, or at the plans, finds again what he has filled in. */
  private begun(age: Age): Traveller {
    const { draft, trip } = this.state;
    // A draft fits only the same age and cover type: one begun for Family isn't offered for Group,
    // where other relationships are asked for. There is room for one draft only, so a child's
    // replaces an adult's.
    return draft?.age === age && draft.coverType === trip.coverType ? draft : emptyTraveller(age, trip);
  }

  protected keepDraft(before: Traveller, draft: Traveller): void {
    // Changes to a saved traveller aren't kept as a draft, or begun would offer them as somebody
    // new. entered is left alone, so the same form stays on the page while the draft moves on.
    if (this.isNew(before)) this.state.draft = draft;
  }

  protected save(before: Traveller, after: Traveller): void {
    const { others } = this.state;
    // The draft goes together with the saving. Otherwise, with two adults missing, the second form
    // would open with the first one's details. A changed traveller keeps his place in the list,
    // which matters because othersIn takes the first ones.
    if (this.isNew(before)) Object.assign(this.state, { others: [...others, after], draft: undefined });
    else this.state.others = others.map((one) => (one === before ? after : one));
    this.hasBegun = true;
    // Has to come last: it reads the others and the draft just written.
    this.enterNext();
  }

  protected pay(option: PaymentOption): void {
    this.state.payment = option;
    // Also clears a source chosen before. With something to choose it stays undefined, and the
    // next line therefore leads to steps.source; with a single source the customer goes straight
    // to the review.
    this.state.source = hasChoice(option) ? undefined : onlyOne(option.sources);
    this.animation.routingService('forward', '', this.state.source ? steps.review : steps.source);
  }
}
